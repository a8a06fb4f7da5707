/*
 * Fills the list of legion members and carries out what the player picks in a row. A redraw hands
 * the pool's member list to the wrap component, which calls back f_UpdateByInfo to fill a row;
 * there a bit mask, worked out from the player's own post and the member's, decides which buttons
 * show. A click goes through the button table to its handler, which checks what the client can
 * know by itself, asks for confirmation where the step is grave, and sends the request through the
 * player pool. The handlers do not touch the list afterwards: LegionHallPage redraws the panel
 * when member data changes.
 */
#include "engine/ui/grid.h"
#include "framework/ui/ui_manage.h"
#include "legion/hall/legion_hall_page.h"
#include "legion/legion_dialogs.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

// A button in the row of a member, for who may do that with him.
struct MemberButton {
  const char* name;
  // One bit, tested against the mask of permitted deeds, so a button shows when its bit is set.
  EM_LegionMemberDeed deed;
  void (HallMemberSubPanel::*act)(const LegionPlayerPoolDT& member);

  // The table is a static member, not a free array, because its initialiser names private methods
  // of HallMemberSubPanel and only this struct is a friend there.
  static const MemberButton all[6];
};
const MemberButton MemberButton::all[] = {
    {"BtnLook", eDeed_Look, &HallMemberSubPanel::f_Look},
    {"BtnAppoint", eDeed_Appoint, &HallMemberSubPanel::f_Appoint},
    {"BtnDepose", eDeed_Depose, &HallMemberSubPanel::f_Depose},
    {"BtnHandOver", eDeed_HandOver, &HallMemberSubPanel::f_HandOver},
    {"BtnKickOut", eDeed_KickOut, &HallMemberSubPanel::f_KickOut},
    {"BtnImpeach", eDeed_Impeach, &HallMemberSubPanel::f_Impeach},
};

namespace {

// Texts of the translation table.
enum Text {
  // Entries without a number count on from the one above: ChiefStays is 549, LeavingFailed 567.
  // One put in between shifts the rest up to the next entry with its own number, and they would
  // then show the wrong texts.
  IsHimself = 548,
  ChiefStays,
  SureToLeave,
  LeaveTitle,
  LeaveYes,
  LeaveNo,
  SureToKick,
  KickTitle,
  KickYes,
  KickNo,
  MostDeputies,
  SureToDepose,
  PostTitle,
  PostYes,
  PostNo,
  SureToHandOver,
  ChiefIsThere,
  NoSyceeToImpeach,
  SureToImpeach,
  LeavingFailed,
  Kicked = 569,
  KickingFailed,
  Appointed = 572,
  AppointingFailed,
  Deposed = 575,
  DeposingFailed,
  HandedOver = 578,
  HandingOverFailed,
  Impeached = 581,
  ImpeachingFailed,
  Level = 584,
  Power,
  Contribution,
  DayContribution,
};

LegionPlayerPool& players() {
  return *pools().m_LegionPlayerPool;
}

// Keeps the number by value, since the callback runs after the handler that made it has returned.
ccCallback tip(int text) {
  return [text] { UITool::Ui_Trip(text); };
}

}  // namespace

// The base draws the rows through f_Update before the view is reset. Later updates skip the reset,
// so a change of data does not do it while the player is reading.
void HallMemberSubPanel::f_Open() {
  HallSubPanel::f_Open();
  members_.f_ResetView();
}

void HallMemberSubPanel::f_Update() {
  constexpr int kLine = 150, kLines = 6;
  members_.f_Show(kLine, 1, 0, kLines, mLegionMemberParent, mLegionMemberItem,
                  &players().f_GetAll(), {this, &HallMemberSubPanel::f_UpdateByInfo});
}

void HallMemberSubPanel::f_UpdateByInfo(Node& row, const Ref& member) {
  const BasePlayerPoolDT& player = member->PlayerInfo();
  const auto write = [&row](const char* label, int text, int value) {
    setText(row, label, CommonTools::f_GetTransLanguage(text, value));
  };
  UITool::f_SetPlayer(&row, player);
  row.child("PosFlag")->get<Sprite>()->sprite(
      LegionTool::f_GetPosFlagName(player.m_iLegionPostion));
  setText(row, "Time", UITool::f_GetTimeDescFromNow(player.m_iOfflineTime));
  setText(
      row, "Power",
      CommonTools::f_GetTransLanguage(Power, UITool::f_CountToChineseStr(player.m_iBattlePower)));
  write("Contribution", Contribution, player.m_iTotalContri);
  write("DayContribution", DayContribution, player.m_iTodayContri);

  // His own row gets the mask 0, which hides all six buttons of the table and leaves BtnExit
  // alone. In other rows it is the reverse: BtnExit is hidden and the mask decides.
  const bool isSelf = member->iId() == session().m_iUserId;
  const int deeds =
      isSelf ? 0 : LegionTool::f_GetDeeds(players().m_iSelfPos(), player.m_iLegionPostion);
  const Handle<Node> buttons = row.child("BtnGrid");
  for (const MemberButton& button : MemberButton::all) {
    const Handle<Node> object = buttons->child(button.name);
    // Set both ways, on and off, so a row that showed another member before does not keep his
    // buttons.
    object->active((deeds & button.deed) != 0);
    // The member handle is copied, as the parameter ends with this call while the click comes
    // later. The button may be held by reference because the table is static.
    f_RegClickEvent(object, this, [this, member, &button] { (this->*button.act)(*member); });
  }
  buttons->child("BtnExit")->active(isSelf);
  f_RegClickEvent(buttons->child("BtnExit"), this, &HallMemberSubPanel::f_Quit);
  // Comes after the last button is switched on or off, so that the layout works with the final
  // set.
  buttons->get<Layout>()->layOut();
  f_RegClickEvent(row.child("Head"), this, [this, member] { f_Look(*member); });
}

// --- What is done with him ---

void HallMemberSubPanel::f_Look(const LegionPlayerPoolDT& member) {
  // BtnLook is hidden in his own row, but a click on the head leads here from there too.
  if (member.iId() == session().m_iUserId) return UITool::Ui_Trip(IsHimself);
  // Without player info nothing opens and no tip is shown.
  if (member.m_PlayerInfo) UITool::f_OpenPage("LookPlayerInfoPage", 0, member.m_PlayerInfo);
}

void HallMemberSubPanel::f_Quit() {
  // A chief gets a tip in place of the question; the post has to pass to somebody else before he
  // can leave.
  if (players().m_iSelfPos() == eLegion_Chief) return UITool::Ui_Trip(ChiefStays);
  // The success callback is empty, so only a failure is told.
  const auto quit = [this] {
    players().f_LegionQuit(mParentUI->f_Wait({}, f_TipFailure(LeavingFailed)));
  };
  f_AskInLegion({LeaveTitle, CommonTools::f_GetTransLanguage(SureToLeave), LeaveYes, LeaveNo},
                {this, quit});
}

void HallMemberSubPanel::f_KickOut(const LegionPlayerPoolDT& member) {
  // Takes the id, not the member: the answer to the question comes after this call, when the
  // reference may no longer hold. f_Depose and f_HandOver do the same.
  const auto kick = [this, id = member.iId()] {
    players().f_LegionKickout(id, mParentUI->f_Wait(tip(Kicked), f_TipFailure(KickingFailed)));
  };
  f_AskInLegion(
      {KickTitle,
       CommonTools::f_GetTransLanguage(SureToKick, asWritten(member.PlayerInfo().m_szName)),
       KickYes, KickNo},
      {this, kick});
}

void HallMemberSubPanel::f_Appoint(const LegionPlayerPoolDT& member) {
  // Checked before the request, so that a full set of deputies costs no round trip. Appointing is
  // sent at once, without a question.
  if (players().m_iDeputyNum() >= LegionConst::LEGION_DEPUTY_MAX_NUM)
    return UITool::Ui_Trip(MostDeputies, LegionConst::LEGION_DEPUTY_MAX_NUM);
  players().f_LegionAppoint(member.iId(),
                            mParentUI->f_Wait(tip(Appointed), f_TipFailure(AppointingFailed)));
}

void HallMemberSubPanel::f_Depose(const LegionPlayerPoolDT& member) {
  const auto depose = [this, id = member.iId()] {
    players().f_LegionDimiss(id, mParentUI->f_Wait(tip(Deposed), f_TipFailure(DeposingFailed)));
  };
  f_AskInLegion(
      {PostTitle,
       CommonTools::f_GetTransLanguage(SureToDepose, asWritten(member.PlayerInfo().m_szName)),
       PostYes, PostNo},
      {this, depose});
}

void HallMemberSubPanel::f_HandOver(const LegionPlayerPoolDT& member) {
  const auto handOver = [this, id = member.iId()] {
    players().f_LegionHandover(id,
                               mParentUI->f_Wait(tip(HandedOver), f_TipFailure(HandingOverFailed)));
  };
  f_AskInLegion({PostTitle, CommonTools::f_GetTransLanguage(SureToHandOver), PostYes, PostNo},
                {this, handOver});
}

// Only a chief who has been away for long.
void HallMemberSubPanel::f_Impeach(const LegionPlayerPoolDT& member) {
  constexpr int kCost = LegionConst::LEGION_IMPEACH_COST;
  // A moment, not a duration: the time away is the server's time less this. Zero stands for
  // somebody who is online.
  const int64_t away = member.PlayerInfo().m_iOfflineTime;
  // Exactly LEGION_IMPEACH_TIME_DIS is still too short; it takes at least one unit more.
  if (away == 0 || BaseSocket::f_GetServerTime() - away <= LegionConst::LEGION_IMPEACH_TIME_DIS)
    return UITool::Ui_Trip(ChiefIsThere);
  // A balance equal to the cost is enough. Nothing is deducted here.
  if (pools().m_UserData->f_GetProperty(eUserAttr_Sycee) < kCost)
    return UITool::Ui_Trip(NoSyceeToImpeach, kCost);
  // The request carries no id, so the member serves only for the check of his absence above.
  const auto impeach = [this] {
    players().f_LegionImpeach(mParentUI->f_Wait(tip(Impeached), f_TipFailure(ImpeachingFailed)));
  };
  f_AskInLegion({PostTitle, CommonTools::f_GetTransLanguage(SureToImpeach, kCost), PostYes, PostNo},
                {this, impeach});
}
