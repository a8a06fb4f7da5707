/*
 * Shows the players who ask to join and sends the answer to each. Opening the page and the two
 * update events lead to UpdateGUI, which writes the member count and hands the applicants to the
 * wrap component; that calls f_UpdateByInfo to fill a row. Accept and refuse both end in
 * f_Respond, which checks the player's permission anew before it sends anything. Closing leads
 * back to the hall.
 */
#include "legion/hall/legion_applicant_page.h"

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

LegionPlayerPool& players() {
  return *pools().m_LegionPlayerPool;
}

// Three results have texts of their own here; any other code falls through to the general error
// text.
constexpr auto kTellFailure = [](const Arg& code) {
  if (code.toInt() == eOR_LegionAlreadyIn) return UITool::Ui_Trip("已在军团中");
  if (code.toInt() == eOR_LegionApplyOvertime) return UITool::Ui_Trip("申请已失效");
  if (code.toInt() == eOR_LegionNoMore) return UITool::Ui_Trip("军团成员已满");
  UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
};

}  // namespace

void LegionApplicantPage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  for (const char* button : {"CloseBtn", "MaskClose"})
    f_RegClickEvent(button, this, &LegionApplicantPage::f_Close);
  // Member data counts as well, because the page shows the number of members beside the limit.
  for (const char* event :
       {UIMessageDef::UI_LEGION_APPLICANT_DATA_UPDATE, UIMessageDef::UI_LEGION_MEMBER_DATA_UPDATE})
    uiEvents().f_AddListener(event, {this, &LegionApplicantPage::UpdateGUI});
}

void LegionApplicantPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The rows are filled before the view is reset. The update events call UpdateGUI alone and leave
  // the view as it is.
  UpdateGUI();
  applicants_.f_ResetView();
}

// He came from the hall.
void LegionApplicantPage::f_Close() {
  UI_CLOSE();
  ccUIManage::f_Open("LegionHallPage");
}

void LegionApplicantPage::UpdateGUI() {
  constexpr int kLine = 150, kLines = 6;
  // The limit follows from the legion's level, so it is worked out anew at each redraw.
  const int limit = LegionTool::f_GetMemberLimit(pools().m_LegionInfor->f_getUserLegion()->Lv);
  f_SetText("MemberNum", formatted("[FBBD46]成员数：[-]{0}/{1}", players().m_iMemberNum(), limit));
  f_GetObject("NullTip")->active(players().f_GetApplicantList().empty());
  applicants_.f_Show(kLine, 1, 0, kLines, f_GetObject("LegionApplicantParent"),
                     f_GetObject("LegionApplicantItem"), &players().f_GetApplicantList(),
                     {this, &LegionApplicantPage::f_UpdateByInfo});
}

void LegionApplicantPage::f_UpdateByInfo(Node& row, const Ref& applicant) {
  const BasePlayerPoolDT& player = applicant->PlayerInfo();
  UITool::f_SetPlayer(&row, player);
  setText(row, "Level", formatted("[F5BF3B]等级：[-]{0}", player.m_iLv));
  setText(row, "Power", "[F5BF3B]战斗力：[-]" + UITool::f_CountToChineseStr(player.m_iBattlePower));
  // The buttons keep the id alone, which is all that the request needs.
  const int64_t id = applicant->iId();
  f_RegClickEvent(row.child("BtnAccept"), this, [this, id] { f_Respond(id, true); });
  f_RegClickEvent(row.child("BtnRefuse"), this, [this, id] { f_Respond(id, false); });
}

// Meanwhile he may have lost his post.
void LegionApplicantPage::f_Respond(int64_t userId, bool isAccept) {
  // Without the permission no request goes out, and the page gives way to the hall.
  if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::AcceptApplicant, true))
    return f_Close();
  const auto onDone = [isAccept] { UITool::Ui_Trip(isAccept ? "同意加入" : "拒绝加入"); };
  // The row is not taken out here; the list is drawn again when an update event arrives.
  players().f_LegionRespond(userId, isAccept, f_Wait({this, onDone}, {this, kTellFailure}));
}
