/*
 * Shows the legions a player can ask to join, or the one he searched for, and sends members on to
 * their own legion. Opening loads the legion data, then his applications, and then fills the list.
 * List rows and the search result are drawn by the same method, which also hangs the apply and
 * cancel actions on their buttons. Membership can change at any moment, so it is tested on
 * opening, after loading, on coming back from behind another page and on each update of his
 * legion.
 */
#include "legion/list/legion_list_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_player_pool.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  NameHint = 427,
  NameEmpty,
  NameBlocked,
  NameShort,
  NameLong,
  MostApplications = 434,
  JustLeft,
  AlreadyAsked,
  NotAsked = 438,
  Asked = 440,
  AskingFailed,
  TakingBackFailed,
  NotFound,
  SearchFailed,
  Chief = 446,
  Members,
  TakenBack = 1556,
};

// The same byte limits as for founding, so a text that could not be a name is refused before a
// request is sent.
constexpr LegionTextRule kSearched = {.least = LegionConst::LEGION_NAME_BYTE_MIN_NUM,
                                      .most = LegionConst::LEGION_NAME_BYTE_MAX_NUM,
                                      .empty = NameEmpty,
                                      .tooShort = NameShort,
                                      .tooLong = NameLong,
                                      .blocked = NameBlocked};

LegionInfor& legions() {
  return *pools().m_LegionInfor;
}

}  // namespace

void LegionListPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  f_RegClickEvent("BackBtn", this, &LegionListPage::f_GoBack);
  f_RegClickEvent("LegionCreateBtn", this, [] { ccUIManage::f_Open("LegionCreatePage"); });
  f_RegClickEvent("SearchBtn", this, &LegionListPage::f_Search);
  f_RegClickEvent("ReturnListBtn", this, [this] { f_SetSearching(false); });
  f_GetObject<Input>("SearchInput")->placeholder(CommonTools::f_GetTransLanguage(NameHint));
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_SELf_LEGION_APPLY_LIST_UPDATE,
                           {this, &LegionListPage::UpdateGUI});
  // He may be let in while he looks.
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, [this] {
                              // The listener outlives a single showing of the page. When the page
                              // is not open nothing happens here, and UI_OPEN or UI_UNHOLD makes
                              // the same test later.
                              if (!f_IsOpen() || !legions().f_IsMember()) return;
                              // A chief has got here by founding, not by being let in, so he is
                              // not welcomed.
                              if (pools().m_LegionPlayerPool->m_iSelfPos() != eLegion_Chief)
                                UITool::Ui_Trip("申请已通过，欢迎加入军团！");
                              f_EnterLegion();
                            }});
}

void LegionListPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject<Input>("SearchInput")->text("");
  f_SetSearching(false);
  if (legions().f_IsMember()) return f_EnterLegion();
  // Runs after success and after failure alike, so the page is never left without its next step.
  // Membership is tested again because it may only be known once the data is there.
  const auto next = [this] { legions().f_IsMember() ? f_EnterLegion() : f_ShowList(); };
  legions().f_ExecuteAfterLegionInit(UITool::f_Wait({this, next}, {this, next}));
}

void LegionListPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (legions().f_IsMember()) f_EnterLegion();
}

// The page that waits behind this one waits behind the legion now. Whether he founds one is no
// question any more.
void LegionListPage::f_EnterLegion() {
  // Questions and the founding window go first, since they would otherwise stay above the legion's
  // page.
  f_DropLegionQuestions();
  ccUIManage::f_Close("LegionCreatePage");
  ccUIManage::GetInstance().f_Replace(*this, "LegionMenuPage");
}

void LegionListPage::f_ShowList() {
  const auto show = [this] {
    // Sorting comes before the view is opened, so that the view starts with the final order.
    legions().f_SortLegionList();
    view_.f_Open(legions().f_GetLegionList(), f_GetObject("LegionListParent"),
                 f_GetObject("LegionListItem"));
  };
  // The applications are fetched first because the buttons of a row depend on them. If that fails,
  // the list is shown all the same.
  legions().f_ExecuteAfterApplyList(UITool::f_Wait({this, show}, {this, show}));
}

void LegionListPage::f_SetSearching(bool isSearching) {
  isSearching_ = isSearching;
  f_GetObject("LegionListPanel")->active(!isSearching);
  f_GetObject("LegionSearchPanel")->active(isSearching);
  // Redraws after the switch, so a search result is written into its panel as soon as that is
  // shown.
  UpdateGUI();
}

void LegionListPage::UpdateGUI() {
  view_.f_UpdateView();
  // The search item is only filled while searching; at other times there may be no legion found to
  // read from.
  if (isSearching_)
    f_UpdateByInfo(*f_GetObject("LegionSearchItem"), legions().m_SearchLegionInfo());
}

void LegionListPage::f_UpdateByInfo(Node& row, const Ref& legion) {
  const auto write = [&](const char* label, const std::string& text) { setText(row, label, text); };
  row.child("Icon")->get<Sprite>()->sprite(UITool::f_GetIconSprite(legion->Icon));
  write("Level", std::to_string(legion->Lv));
  write("Name", asWritten(legion->LegionName));
  write("Chief", CommonTools::f_GetTransLanguage(
                     Chief, pools().m_GeneralPlayerPool->f_GetName(legion->MasterUserId)));
  write("Members", CommonTools::f_GetTransLanguage(Members, legion->MemberNum,
                                                   LegionTool::f_GetMemberLimit(legion->Lv)));
  write("Manifesto", legion->Manifesto.empty() ? LegionConst::LEGION_MANIFESTO_DEFAULT_VALUE
                                               : asWritten(legion->Manifesto));
  // These three values decide what a row offers. Not full and already asked gives only the cancel
  // button, even if his level is too low. Not full, not asked and level too low gives only the tip
  // with the level needed.
  const bool isFull = legion->f_IsFull(), isAsked = legions().f_CheckIsApplying(legion->iId());
  const bool takesHim = legion->f_Takes(pools().m_UserData->f_GetProperty(eUserAttr_Level));
  // The least level is taken out of the manifesto text, so it has no field of its own in the
  // legion's data.
  write("FullTip",
        isFull ? "已满员" : formatted("需{0}级", LegionTool::f_GetLeastLevel(legion->Manifesto)));
  row.child("FullTip")->active(isFull || (!takesHim && !isAsked));
  row.child("BtnCancel")->active(!isFull && isAsked);
  row.child("BtnApply")->active(takesHim && !isAsked);
  // Set anew at each drawing, because the same row can be drawn for another legion later. The
  // handlers hold their own copy of the reference, not the parameter, which is gone by the time of
  // a click.
  f_RegClickEvent(row.child("BtnCancel"), this, [this, legion] { f_Disapply(*legion); });
  f_RegClickEvent(row.child("BtnApply"), this, [this, legion] { f_Apply(*legion); });
}

void LegionListPage::f_Search() {
  const Handle<Input> input = f_GetObject<Input>("SearchInput");
  std::string name = input->text();
  const bool isGood = f_CheckLegionText(name, kSearched);
  // Written back before the result is looked at, so the player sees the text as the check has left
  // it.
  input->text(name);
  if (!isGood) return;
  legions().f_LegionSearch(name, f_Wait({this, [this] { f_SetSearching(true); }},
                                        {this, [](const Arg& code) {
                                           if (code.toInt() == eOR_LegionNotFound)
                                             return UITool::Ui_Trip(NotFound);
                                           f_TipFailure(SearchFailed)(code);
                                         }}));
}

void LegionListPage::f_Apply(const LegionInfoPoolDT& legion) {
  // Tested on the client before anything is sent. Reaching the limit is already too many: with
  // exactly LEGION_SELF_APPLY_MAX_NUM open applications no further one goes out.
  if (legions().m_iSelfApplyLegionNum() >= LegionConst::LEGION_SELF_APPLY_MAX_NUM)
    return UITool::Ui_Trip(MostApplications, LegionConst::LEGION_SELF_APPLY_MAX_NUM);
  if (!legions().f_IsJoinAgainTime()) return UITool::Ui_Trip(JustLeft);
  if (legions().f_CheckIsApplying(legion.iId())) return UITool::Ui_Trip(AlreadyAsked);
  legions().f_LegionApply(
      legion.iId(), f_Wait({this, [] { UITool::Ui_Trip(Asked); }}, f_OnRefused(AskingFailed)));
}

void LegionListPage::f_Disapply(const LegionInfoPoolDT& legion) {
  if (!legions().f_CheckIsApplying(legion.iId())) return UITool::Ui_Trip(NotAsked);
  legions().f_LegionDisapply(legion.iId(), f_Wait({this, [] { UITool::Ui_Trip(TakenBack); }},
                                                  f_OnRefused(TakingBackFailed)));
}

// One that is gone does not stay on the list, and one that is full by now is shown so.
ccCallback LegionListPage::f_OnRefused(int text) {
  return {this, [this, text](const Arg& code) {
            const bool isFull = code.toInt() == eOR_LegionNoMore;
            // Other failures are only told. The two codes that are left mean that the list shown
            // is out of date.
            if (!isFull && code.toInt() != eOR_LegionNotFound) return f_TipFailure(text)(code);
            isFull ? UITool::Ui_Trip("军团成员已满") : UITool::Ui_Trip(NotFound);
            // Must come before f_ShowList, which would otherwise show the old entries again.
            legions().f_GetLegionList().f_Forget();
            f_ShowList();
          }};
}
