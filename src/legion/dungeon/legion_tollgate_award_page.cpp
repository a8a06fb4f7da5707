/*
 * Draws two windows for a chapter, one where the player opens a chest and one that counts what is
 * left in the chests, on a common base with a tab per camp. UI_OPEN fixes the chapter in mCurInfo,
 * a tab sets mCurType, and both then redraw through the virtual UpdateGUI, which reads camps and
 * chests from the pool. A click on a chest passes local checks before the request goes out, and a
 * refusal comes back to f_OnFailed.
 */
#include "legion/dungeon/legion_tollgate_award_page.h"

#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/dungeon/legion_dungeon_page.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "tables/legion/legion_tollgate.h"
#include "ui/countdown.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace Rules = LegionDungeonRules;

namespace {

// Texts of the translation table.
enum Text {
  BeganAnew = 685,
  // Entries without a number count on from the one above, so GoneIn is 686 and OpeningFailed 695.
  // A new entry in between would shift those that follow it.
  GoneIn,
  AreGone,
  BeatFirst,
  OnlyOne,
  IsOpened,
  Opened,
  CameLater,
  SomebodyWasFaster,
  NoneLeft,
  OpeningFailed,
  QueryFailed = 697,
};

LegionDungeonPool& pool() {
  return *pools().m_LegionDungeonPool;
}

std::string tabOf(int camp) {
  return "SelectBtn" + std::to_string(camp);
}

}  // namespace

// --- What both have in common ---

void LegionCampsPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  for (int camp = 1; camp <= Rules::kCamps; ++camp)
    f_RegClickEvent(tabOf(camp), this, [this, camp] {
      // Set before the redraw, since f_GetCamp and f_GetBoxes pick the camp by it. The list goes
      // back to its start last, when it already holds the new camp's rows.
      mCurType = camp;
      UpdateGUI();
      f_ToStart();
    });
  // News can arrive before the window has ever been given a chapter, which is why each UpdateGUI
  // here first checks mCurInfo. The call is virtual, so the derived window redraws as a whole.
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, &LegionCampsPage::UpdateGUI});
}

void LegionCampsPage::f_OnNewDay() {
  UITool::Ui_Trip(BeganAnew);
  UI_CLOSE();
}

void LegionCampsPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Null when the pool does not know the chapter; UpdateGUI then draws nothing.
  mCurInfo = pool().f_GetForId(data.toInt());
  mCurType = 1;
  f_GetObject<Toggle>(tabOf(mCurType))->on(true);
  UpdateGUI();
  f_ToStart();
}

void LegionCampsPage::UpdateGUI() {
  if (!mCurInfo) return;
  for (const LegionTollgatePoolDT& camp : mCurInfo->mTollgates) {
    const Handle<Node> tab = f_GetObject(tabOf(camp.mCamp));
    const std::string name(camp.mTollgateTemplate->szName);
    setText(*tab, "Label", name);
    // The label exists twice, once on the tab and once under "On", and both need the same name.
    setText(tab->child("On"), "Label", name);
  }
  UITool::f_CountDown(f_GetObject("TimeTip"), Rules::f_GetMidnight(BaseSocket::f_GetServerTime()),
                      CommonTools::f_GetTransLanguage(GoneIn));
}

// Camps count from 1 and the array from 0, so camp 4 is element 3. Callers must have made sure
// that mCurInfo is set.
const LegionTollgatePoolDT& LegionCampsPage::f_GetCamp() const {
  return mCurInfo->mTollgates.at(static_cast<std::size_t>(mCurType - 1));
}

LegionTollgateBoxes& LegionCampsPage::f_GetBoxes() const {
  return pool().f_GetBoxes(mCurInfo->mChapterId(), mCurType);
}

// --- Chests ---

void LegionTollgateAwardPage::f_CustomAwake() {
  LegionCampsPage::f_CustomAwake();
  f_RegClickEvent("AwardPreviewBtn", this, [this] {
    if (mCurInfo) ccUIManage::f_Open("LegionTollgateAwardPreviewPage", mCurInfo->mChapterId());
  });
}

void LegionTollgateAwardPage::UpdateGUI() {
  constexpr int kLine = 176, kInALine = 7, kWide = 170, kLines = 6;
  if (!mCurInfo) return;
  LegionCampsPage::UpdateGUI();
  for (const LegionTollgatePoolDT& camp : mCurInfo->mTollgates)
    LegionDungeon::f_SetHp(f_GetObject("Hp" + std::to_string(camp.mCamp)), camp.mHp, camp.mHpMax,
                           "");
  // The countdown that the base has just set is shown only while this player can still open a
  // chest of the chosen camp.
  f_GetObject("TimeTip")->active(f_CheckBoxValid());
  f_GetObject("NullTip")->active(!f_GetCamp().f_IsBeaten());
  boxes_.f_Show(kLine, kInALine, kWide, kLines, f_GetObject("AwardItemParent"),
                f_GetObject("AwardItem"), f_GetBoxes().boxes,
                {this, &LegionTollgateAwardPage::f_UpdateBox},
                {this, &LegionTollgateAwardPage::f_BoxClick});
}

// The same three conditions that f_BoxClick checks one by one to name the reason; a new condition
// belongs in both.
bool LegionTollgateAwardPage::f_CheckBoxValid() const {
  return pool().f_IsOpenForChests(mCurInfo->mChapterId()) && f_GetCamp().f_IsBeaten() &&
         f_GetBoxes().canOpen;
}

void LegionTollgateAwardPage::f_UpdateBox(Node& item, const LegionTollgateBox& box) {
  // The award, not the player's id, decides whether a chest is drawn as open, because the cell
  // below needs its content.
  const bool isOpened = box.m_cAwardTemplate.has_value();
  item.child("Closed")->active(!isOpened);
  item.child("Cell")->active(isOpened);
  setText(item, "Index", isOpened ? "" : std::to_string(box.m_iIdx));
  setText(item, "Player", pools().m_GeneralPlayerPool->f_GetName(box.m_iGetPlayer));
  if (isOpened) UITool::f_SetItem(item.child("Cell"), box.m_cAwardTemplate->thing);
}

void LegionTollgateAwardPage::f_BoxClick(Node& /*item*/, const LegionTollgateBox& box) {
  const int chapter = mCurInfo->mChapterId();
  // From the general to the particular: chapter, camp, player, chest. The player is told of the
  // first obstacle only, and no request is sent.
  if (!pool().f_IsOpenForChests(chapter)) return UITool::Ui_Trip(AreGone);
  if (!f_GetCamp().f_IsBeaten())
    return UITool::Ui_Trip(BeatFirst, std::string(f_GetCamp().mTollgateTemplate->szName));
  if (!f_GetBoxes().canOpen) return UITool::Ui_Trip(OnlyOne);
  if (box.m_iGetPlayer != 0) return UITool::Ui_Trip(IsOpened);
  pool().f_TollgateAward(chapter, mCurType, box.m_iIdx,
                         f_Wait({this, [] { UITool::Ui_Trip(Opened); }},
                                {this, [this](const Arg& code) { f_OnFailed(code.toInt()); }}));
}

// Who comes too late sees who has been faster.
void LegionTollgateAwardPage::f_OnFailed(int code) {
  if (code == eOR_LegionTollgateBoxTimeErr) return UITool::Ui_Trip(CameLater);
  if (code == eOR_TimesLimit) return UITool::Ui_Trip(NoneLeft);
  // Other codes end here with the general text. Only a chest that somebody else has opened goes
  // on, as only then is the list on the screen known to be out of date.
  if (code != eOR_LegionTollgateBoxOpened)
    return UITool::Ui_Trip(UITool::f_GetFailure(OpeningFailed, code));
  UITool::Ui_Trip(SomebodyWasFaster);
  // Asks for this one camp again, so that the pool learns which chests are taken.
  pool().f_InitTollgate(f_GetCamp(), f_Wait({}, QueryFailed));
}

// --- What they hold ---

void LegionTollgateAwardPreviewPage::UpdateGUI() {
  constexpr int kLine = 210, kInALine = 3, kWide = 260, kLines = 4;
  if (!mCurInfo) return;
  LegionCampsPage::UpdateGUI();
  awards_.f_Show(kLine, kInALine, kWide, kLines, f_GetObject("AwardCountItemParent"),
                 f_GetObject("AwardCountItem"), f_GetBoxes().awards,
                 {this, &LegionTollgateAwardPreviewPage::f_UpdateAward});
}

void LegionTollgateAwardPreviewPage::f_UpdateAward(Node& item,
                                                   const LegionDungeonRules::BoxAward& award) {
  // The chests known to be opened with this award come off its total: 5 chests with 2 opened show
  // 3/5. The result never goes below 0.
  const int left = std::max(award.boxes - f_GetBoxes().f_GetOpened(award.number), 0);
  UITool::f_SetItem(item.child("Cell"), award.thing);
  setText(item, "Count", formatted("数量：{0}/{1}", left, award.boxes));
}
