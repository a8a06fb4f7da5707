/*
 * Lets a member make one of three offerings and open the chests that the legion's common progress
 * unlocks. Everything visible is drawn again from the legion's data on opening, on a choice and on
 * the two update events. The chosen kind is kept in curSacrificeType, but an offering already made
 * overrides it. Offering and opening a chest both ask for the progress again after their own
 * request.
 */
#include "legion/offering/legion_sacrifice.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "legion/members_only.h"
#include "legion/offering/legion_boxes.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_sacrifice.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  // The names of the three figures are 704, 705 and 706, found by adding the kind to the first.
  // The number after them is taken by another text, so a fourth kind would not fit in.
  FirstNpc = 704,
  ChooseFirst = 707,
  OfferedAlready,
  Offered,
  OfferingFailed,
  Progress = 712,
  People,
  NotThatFar,
  Taken,
};

// Both count from 1, as in the names of the nodes, while the array of chests counts from 0.
constexpr int kKinds = 3, kBoxes = 4;

LegionInfor& legions() {
  return *pools().m_LegionInfor;
}

const LegionSacrificeDT* rowOf(int kind) {
  return tables().m_LegionSacrificeSC.f_GetSC(kind);
}

LegionBoxes boxes() {
  return f_GetLegionBoxes(legions().f_getUserLegion()->Lv);
}

EM_BoxGetState stateOf(int box, int needed) {
  // Taken is tested first, since the progress of a chest taken stays reached and it would look
  // ready again. A chest that needs 0 stays locked.
  if (legions().f_IsBoxTaken(box)) return EM_BoxGetState::AlreadyGet;
  const bool isReady = needed > 0 && legions().m_iSacrifice() >= needed;
  return isReady ? EM_BoxGetState::CanGet : EM_BoxGetState::Lock;
}

std::string nameOf(const char* what, int number) {
  return what + std::to_string(number);
}

}  // namespace

void LegionSacrifice::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  f_RegClickEvent("BackBtn", this, &LegionSacrifice::f_GoBack);
  f_RegClickEvent("SureBtn", this, &LegionSacrifice::f_Offer);
  for (int kind = 1; kind <= kKinds; ++kind)
    f_RegClickEvent(nameOf("SacrificeTypeItem", kind), this,
                    [this, kind] { f_OnSacrificeSelectBtn(kind); });
  for (int box = 1; box <= kBoxes; ++box)
    f_RegClickEvent(f_GetObject(nameOf("divide", box))->child("Box"), this,
                    [this, box] { f_ShowBox(box); });
  // The first event touches the progress and the legion's level, the second the count of members
  // who have offered.
  for (const char* event :
       {UIMessageDef::UI_SELF_LEGION_INFO_UPDATE, UIMessageDef::UI_LEGION_MEMBER_DATA_UPDATE})
    uiEvents().f_AddListener(event, {this, &LegionSacrifice::UpdateGUI});
}

void LegionSacrifice::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  curSacrificeType = 1;
  // Draws what is known at once; the request that follows brings it up to date.
  UpdateGUI();
  legions().f_SendSacrificeInfo(f_Wait({}));
}

// --- What is seen ---

void LegionSacrifice::UpdateGUI() {
  // Has to run before the cards are drawn. If kind 2 has been offered and he clicks 3, the choice
  // is set back to 2 here, and the cards never show 3 as chosen.
  if (const int offered = legions().m_iSacrificeType(); offered != 0) curSacrificeType = offered;
  f_ShowProgress();
  for (int kind = 1; kind <= kKinds; ++kind) f_ShowKind(kind);
  f_GetObject("SureBtn")->active(legions().m_iSacrificeType() == 0);
  f_GetObject("AlreadyTip")->active(legions().m_iSacrificeType() != 0);

  const LegionSacrificeDT* row = rowOf(curSacrificeType);
  if (!row) return;
  f_SetText("NpcName", CommonTools::f_GetTransLanguage(FirstNpc + curSacrificeType - 1));
  f_SetText("NpcText",
            std::string(legions().m_iSacrificeType() == 0 ? row->szNotText : row->szAlreadyText));
  // The exchange stores the new figure and gives back the old one, so the model is only built
  // again when it changes, not at every update.
  if (std::exchange(shownNpc_, row->iNpc) != row->iNpc)
    UITool::f_CreateRole(f_GetObject("NpcPos"), HeroLook::ofModel(row->iNpc), 1);
}

void LegionSacrifice::f_ShowProgress() {
  const LegionPlayerPool& players = *pools().m_LegionPlayerPool;
  const LegionInfoPoolDT& legion = *legions().f_getUserLegion();
  f_SetText("LegionName", asWritten(legion.LegionName));
  f_SetText("LegionLv", formatted("{0}级", legion.Lv));
  f_ShowLegionExp(f_GetObject("LegionExpSlider"));
  const LegionBoxes all = boxes();
  const int progress = legions().m_iSacrifice();
  // Without a table row iMax is 0, and the division is left out. The cast keeps the fraction,
  // which whole numbers would lose.
  const auto share = [&](int part) { return all.iMax == 0 ? 0.0F : float(part) / all.iMax; };
  f_GetObject<Slider>("SacrificeSlider")->value(share(progress));
  f_SetText("sacrificeNum", CommonTools::f_GetTransLanguage(Progress, progress));
  f_SetText("sacrificePeople",
            CommonTools::f_GetTransLanguage(People, players.m_iTodayContriMemberNum(),
                                            players.m_iMemberNum()));
  const float width = f_GetObject<Sprite>("SacrificeSlider")->size().x;
  for (int box = 1; box <= kBoxes; ++box) {
    const int needed = all.all[box - 1].iNeedNum;
    const Handle<Node> mark = f_GetObject(nameOf("divide", box));
    // Marks stand on the bar where their progress lies: with iMax 200, a need of 50 and a bar 600
    // wide, the mark goes to 150. Its height is kept.
    mark->position({share(needed) * width, mark->position().y, 0});
    const EM_BoxGetState state = stateOf(box, needed);
    UITool::f_SetBox(mark->child("Box"), EM_BoxType::Task, state, std::to_string(needed),
                     state == EM_BoxGetState::CanGet);
  }
}

void LegionSacrifice::f_ShowKind(int kind) {
  const LegionSacrificeDT* row = rowOf(kind);
  const Handle<Node> card = f_GetObject(nameOf("SacrificeTypeItem", kind));
  // A kind that the table does not know hides its card, and nothing more is read.
  card->active(row != nullptr);
  if (!row) return;
  const bool isOffered = legions().m_iSacrificeType() == kind;
  setText(*card, "Name", row->szName);
  setText(*card, "Progress", formatted("[F5BF3D]祭天进度[-]+{0}", row->iSacrificeNum));
  setText(*card, "LegionExp", formatted("[F5BF3D]军团经验[-]+{0}", row->iSacrificeExpNum));
  setText(*card, "LegionContri",
          formatted("[F5BF3D]军团贡献[-]+{0}", row->iSacrificeContributeNum));
  card->child("Cost")->active(!isOffered);
  UITool::f_SetPrice(card->child("Cost"), moneyOf(row->iCostType, row->iCostCount));
  card->child("AlreadyTip")->active(isOffered);
  // The mark of choice gives way to the tip that it has been offered, so a card does not show
  // both.
  card->child("SelectTip")->active(!isOffered && curSacrificeType == kind);
}

// --- Offering ---

void LegionSacrifice::f_OnSacrificeSelectBtn(int kind) {
  curSacrificeType = kind;  // what has been offered stays chosen
  UpdateGUI();
}

void LegionSacrifice::f_Offer() {
  const LegionSacrificeDT* row = rowOf(curSacrificeType);
  if (!row) return UITool::Ui_Trip(ChooseFirst);
  // One offering of any kind bars the others, not just a second of the same kind.
  if (legions().m_iSacrificeType() != 0) return UITool::Ui_Trip(OfferedAlready);
  if (!UITool::f_IsEnough(moneyOf(row->iCostType, row->iCostCount))) return;
  legions().f_SendSacrifice(curSacrificeType,
                            f_Wait({this, [] { UITool::Ui_Trip(Offered); }}, OfferingFailed));
  // Sent right after the offering, without waiting for its answer.
  legions().f_SendSacrificeInfo({});  // a server need not tell by itself how far that has led
}

// --- Chests ---

void LegionSacrifice::f_ShowBox(int box) {
  const LegionBox found = boxes().all[box - 1];
  // No need means that there is no chest to show, as with a level missing from the table.
  if (found.iNeedNum == 0) return;
  // The state is fixed when the window opens. The handler keeps only the number of the chest, and
  // f_TakeBox looks the rest up again.
  ccUIManage::f_Open(
      AwardGetSubPageParam{.m_eGetState = stateOf(box, found.iNeedNum),
                           .m_szTitle = found.szName,
                           .m_szContent = formatted("祭天进度达到{0}可领取", found.iNeedNum),
                           .m_AwardList = {found.award},
                           .m_Callback_Click = {this, [this, box] { f_TakeBox(box); }}});
}

void LegionSacrifice::f_TakeBox(int box) {
  const LegionBox found = boxes().all[box - 1];
  // Tested again on the click, by the legion's level and progress of that moment, which need not
  // be those the window was opened with.
  if (legions().m_iSacrifice() < found.iNeedNum) return UITool::Ui_Trip(NotThatFar);
  // The award is copied, since the answer comes when the local chest is gone. The offer is closed
  // before the window with the gain is opened.
  const auto onTaken = [award = found.award] {
    ccUIManage::f_Close(AwardGetSubPageParam::kPage);
    UITool::Ui_Trip(Taken);
    ccUIManage::f_Open(GainAwardShowParam{{award}});
  };
  legions().f_SendGetBox(box, f_Wait({this, onTaken}));
  legions().f_SendSacrificeInfo({});
}
