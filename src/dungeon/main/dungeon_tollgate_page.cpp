/*
 * Shows the stages of one chapter and handles what can be done at the selected one: fight, sweep,
 * reset and open chests. UI_OPEN settles the chapter and the stage and draws at once; later
 * changes only mark the page, and f_Update draws it again. The buttons check what they can on the
 * spot and then send a request through the dungeon pool, with callbacks for success and failure.
 * Nearly everything reads the stage through stage(), so selected_ must remain a valid index of
 * mTollgateList.
 */
#include "dungeon/main/dungeon_tollgate_page.h"

#include "battle/fight.h"
#include "dungeon/main/dungeon_windows.h"
#include "dungeon/main/tollgate_select_item.h"
#include "engine/ui/grid.h"
#include "engine/ui/panel.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "home/guidance/guidance_pool.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/user_data_unit.h"
#include "services/moments.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  NoChapter = 1058,
  Power = 1059,
  FightsLeft = 1060,
  LegendFightsLeft = 1061,
  Rewards = 1062,
  Sweep = 1063,
  NoFights = 1064,
  NoLegendFights = 1065,
  NoSweeps = 1069,
  MoreResets = 1070,
  NoResets = 1071,
  NoSycee = 1072,
  NewDay = 1073,
};

// Of stages that can be won once for all.
constexpr const char* kFightsLeftEver = "剩余次数：{0}/{1}";
constexpr const char* kWonForEver = "该关卡只能通关一次";

constexpr int kPlentyOfResets = 4;  // nobody is told of more
constexpr int kStagesShown = 4;     // at once, in the list

const UserDataUnit& user() {
  return *pools().m_UserData;
}

// The greyed button and its click handler both ask this one rule, so they cannot disagree about
// when sweeping is unlocked.
Unlock sweeping() {
  return {"扫荡", f_GetSysOpenLevel(EM_NeedLevel::SweepLevel), EM_VipPrivilege::Sweep};
}

}  // namespace

void DungeonTollgatePage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/Dungeon/Tex_DungeonTollgate");
  f_RegClickEvent("BackBtn", this, &DungeonTollgatePage::BackBtnHandle);
  f_RegClickEvent("ChallengeBtn", this, &DungeonTollgatePage::f_ChallengeBtnClick);
  f_RegClickEvent("SweepBtn", this, &DungeonTollgatePage::f_SweepBtnClick);
  f_RegClickEvent("ResetBtn", this, &DungeonTollgatePage::f_ResetBtnClick);
  f_RegClickEvent("ClothArrayBtn", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  // Indices count from 0 but the names of the chests from 1: i = 0 belongs to "ChapterBox1".
  for (int i = 0; i < DungeonPoolDT::kStarBoxes; ++i)
    f_RegClickEvent("ChapterBox" + std::to_string(i + 1), this,
                    [this, i] { f_ChapterBoxClick(i); });
  const ccCallback redraw{this, &DungeonTollgatePage::UpdateGUI};
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, redraw);
  uiEvents().f_AddListener(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE, redraw);
}

void DungeonTollgatePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<DungeonTollgatePageParam>();
  mData_ = param ? param->mDungeonPoolDT : nullptr;
  // A chapter without stages counts as none. Otherwise f_GetUsualStage could return 0 - 1 = -1,
  // and stage() would throw on it.
  if (mData_ && mData_->mTollgateList.empty()) mData_ = nullptr;
  f_GetObject("Content")->active(mData_ != nullptr);
  if (!mData_) return MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(NoChapter));
  // Anything outside 0 to count - 1 means that no stage was asked for, including the -1 that
  // f_OpenChapter passes by default.
  const bool isChosen = param->SelectIndex >= 0 && param->SelectIndex < mData_->mTollgateMaxNum();
  selected_ = isChosen ? param->SelectIndex : f_GetUsualStage();
  // Drawn now and not through UpdateGUI, because the scroll position set next belongs to the list
  // built here.
  draw();
  f_UpdateSelectItemScrollBarValue();
  Moments::call(moments().dungeonShown);
}

void DungeonTollgatePage::f_Update() {
  // News can mark the page while it has no chapter; without the test for mData_, draw() would read
  // through null.
  if (mData_ && isOutdated_) draw();
}

void DungeonTollgatePage::BackBtnHandle() {
  // The chapter goes along to the page below, so that DungeonChapterPage can turn its map to it.
  ccUIManage::f_Close(m_strMonoName());
  ccUIHoldPool::GetInstance().f_UnHold(mData_);
}

// The one that has to be passed next. When all are, the last one that can be fought again.
int DungeonTollgatePage::f_GetUsualStage() const {
  const int count = mData_->mTollgateMaxNum();
  // The number of passed stages is also the index of the next: after 3 passed stages, 0 to 2 are
  // done and 3 is due.
  if (mData_->mTollgatePassNum < count) return mData_->mTollgatePassNum;
  const bool hasBoss =
      mData_->m_eType() == EM_DungeonType::Legend && count > GameParamConst::LegendDungeonRestIdx;
  // With 4 stages, all passed, this gives index 3, or 2 in a legend chapter whose last stage is
  // the boss.
  return count - (hasBoss ? 2 : 1);
}

void DungeonTollgatePage::f_SelectItemClik(int index) {
  // The stage that is due may be chosen as well as those passed: with 3 passed, 0 to 3 are
  // accepted and 4 is refused.
  if (mData_->mTollgatePassNum < index) return UITool::Ui_Trip("未开放");
  selected_ = index;
  // Only a redraw is asked for. The scroll bar is set on opening alone, so a tap does not move the
  // list under the player's finger.
  UpdateGUI();
}

// Puts the selected stage at the lower end of the visible part. With 10 stages and index 6, hidden
// is 6 and before is 3, so the bar stands at 0.5. The division cannot meet zero: selected_ is
// below the count, so hidden is at least as large as before, which is positive there. For the same
// reason the value stays at or below 1.
void DungeonTollgatePage::f_UpdateSelectItemScrollBarValue() {
  const int hidden = mData_->mTollgateMaxNum() - kStagesShown;
  const int before = selected_ + 1 - kStagesShown;
  f_GetObject<ScrollView>("SelectItemScrollView")->reset();
  f_GetObject<Slider>("SelectItemScrollBar")
      ->value(before <= 0 ? 0 : static_cast<float>(before) / static_cast<float>(hidden));
}

void DungeonTollgatePage::f_OnNewDay() {
  UITool::Ui_Trip(NewDay);
}

// --- What is seen ---

void DungeonTollgatePage::draw() {
  constexpr Vec2 kLower{0, -60};
  // Cleared before the drawing, so that an UpdateGUI called in the course of it still leads to
  // another pass.
  isOutdated_ = false;
  const bool isLegend = mData_->m_eType() == EM_DungeonType::Legend;
  f_SetText("Title", mData_->m_ChapterTemplate->szChapterName);
  f_GetObject("MoveItem")->position(isLegend ? kLower : Vec2{});
  f_GetObject("NormalShow")->active(!isLegend);
  f_GetObject("LegendShow")->active(isLegend);
  f_UpdateTollgateInfo();
  f_UpdateSelectItem();
  f_UpdateMode();
  if (!isLegend) f_UpdateChapterBoxs();
}

void DungeonTollgatePage::f_UpdateTollgateInfo() {
  const DungeonTollgatePoolDT& stage = this->stage();
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  f_SetText("StageName", row.szTollgateName);
  f_SetText("Desc", row.szTollgateDesc);
  f_SetText("FightValue",
            CommonTools::f_GetTransLanguage(
                Power, UITool::f_CountToChineseStr(row.iFightValue),
                UITool::f_CountToChineseStr(pools().m_TeamPool->f_GetTotalBattlePower())));
  f_SetText("CostInfo", std::to_string(row.iEnergyCost));
  f_SetText("CountInfo", stage.m_bResetByNextDay()
                             ? CommonTools::f_GetTransLanguage(FightsLeft, stage.f_GetLeftTimes(),
                                                               row.iCountLimit)
                             : formatted(kFightsLeftEver, stage.f_GetLeftTimes(), row.iCountLimit));
  f_SetText("LegendLabel",
            CommonTools::f_GetTransLanguage(LegendFightsLeft, dungeon.mDungeonLegendLeftTimes(),
                                            dungeon.mDungeonLegendLimit()));
  f_SetText("RewardInfo", CommonTools::f_GetTransLanguage(Rewards));
  f_SetText("SweepBtnLabel",
            CommonTools::f_GetTransLanguage(Sweep, dungeon.f_GetSweepCount(stage)));
  // Reset and sweep exclude each other: one needs a stage with no fights left, the other a stage
  // that has some. Legend stages get neither. Sweeping also asks for enough stars from earlier
  // fights.
  const bool isUsedUp = stage.f_GetLeftTimes() == 0;
  f_GetObject("ResetBtn")->active(isUsedUp && !stage.isLegend());
  f_GetObject("SweepBtn")
      ->active(!isUsedUp && !stage.isLegend() &&
               stage.mStarNum >= GameParamConst::StarNumPreTollgate);
  // Greying does not hide the button; f_SweepBtnClick asks the same rule again before it does
  // anything.
  UITool::f_GreyUntil(*f_GetObject("SweepBtn"), sweeping());
  // Has to follow the active() calls above, since they decide which buttons need a place in the
  // row.
  f_GetObject<Layout>("BtnContentItemGrid")->layOut();
  UITool::f_SetItems(f_GetObject("AwardGrid"),
                     pools().m_AwardPool->f_GetAwardPoolDTByAwardId(row.iPond),
                     UITool::EM_CommonItemShowType::Icon);
}

void DungeonTollgatePage::f_UpdateSelectItem() {
  // Runs for each stage at each redraw. The click handlers keep the index and not the reference to
  // the stage, and look the stage up when they are called.
  const auto show = [this](Node& item, const DungeonTollgatePoolDT& stage) {
    const int index = stage.mIndex;
    const auto widget = item.get<TollgateSelectItem>();
    item.name("SelectItem" + std::to_string(index));
    widget->f_Init(*mData_, stage, index == selected_);
    f_RegClickEvent(&item, this, [this, index] { f_SelectItemClik(index); });
    f_RegClickEvent(widget->f_GetBox(), this, [this, index] { f_TaskBoxClickHandle(index); });
  };
  GridUtil::f_SetGridView(f_GetObject("SelectItemGrid"), f_GetObject("SelectItem"),
                          mData_->mTollgateList, {this, show});
}

void DungeonTollgatePage::f_UpdateMode() {
  const DungeonTollgateDT& row = *stage().mTollgateTemplate;
  f_SetText("ModeDialog", row.szModeDialog);
  // std::exchange stores the new id and returns the old one, so the figure is built again only
  // when the model differs. Redraws after a mere change of numbers leave it standing.
  if (std::exchange(shownMode_, row.iModeId) != row.iModeId)
    UITool::f_CreateRole(f_GetObject("ModeParent"), HeroLook::ofModel(row.iModeId));
}

void DungeonTollgatePage::f_UpdateChapterBoxs() {
  const DungeonPoolDT& chapter = *mData_;
  float reached = 0;
  for (int i = 0; i < DungeonPoolDT::kStarBoxes; ++i) {
    const ScoreBox box = chapter.f_GetStarBox(i);
    const bool isTaken = box.state == EM_BoxGetState::AlreadyGet;
    UITool::f_SetBox(f_GetObject("ChapterBox" + std::to_string(i + 1)), EM_BoxType::Chapter,
                     box.state, isTaken ? "" : std::to_string(box.need), true);
    // The last chest whose need is met wins, which relies on needs that rise from chest to chest.
    // The slider thus moves by whole chests: with needs of 10, 20 and 30, 25 stars give reached =
    // 2 and the bar stands at two thirds. Being a float, reached also keeps the division below
    // from dropping the fraction.
    if (chapter.mStarNum >= box.need) reached = static_cast<float>(i + 1);
  }
  f_SetText("ChapterBoxLabel", formatted("{0}/{1}", chapter.mStarNum, chapter.f_GetMaxStarNum()));
  f_GetObject<Slider>("ChapterBoxSlider")->value(reached / DungeonPoolDT::kStarBoxes);
}

// --- Fights ---

void DungeonTollgatePage::f_ChallengeBtnClick() {
  const DungeonTollgatePoolDT& stage = this->stage();
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  DungeonPool& dungeon = *pools().m_DungeonPool;
  // The fights left at this stage come first, then the energy, and for legend fights the allowance
  // that the dungeon pool keeps for them. Nothing is sent until all of these hold. The text for a
  // used-up stage depends on whether its fights come back the next day.
  if (stage.f_GetLeftTimes() == 0)
    return stage.m_bResetByNextDay() ? UITool::Ui_Trip(NoFights) : UITool::Ui_Trip(kWonForEver);
  if (!UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Energy, row.iEnergyCost})) return;
  if (stage.isLegendFight() && dungeon.mDungeonLegendLeftTimes() == 0)
    return UITool::Ui_Trip(NoLegendFights);
  dungeon.f_DungeonChallenge(
      row.iId, f_Fight(*this, stage.f_GetFight(), f_TellFailure("DungeonChallenge Error! code:")));
}

void DungeonTollgatePage::f_SweepBtnClick() {
  if (!UITool::f_IsUnlocked(sweeping())) return;
  const DungeonTollgatePoolDT& stage = this->stage();
  DungeonPool& dungeon = *pools().m_DungeonPool;
  const int times = dungeon.f_GetSweepCount(stage);
  // A count of 0 has two cases. Without fights left the player is told so. Otherwise f_IsEnough is
  // called for its effect alone, with the energy of a single fight, and its result is dropped.
  if (times == 0) {
    if (stage.f_GetLeftTimes() == 0) return UITool::Ui_Trip(NoSweeps);
    UITool::f_IsEnough(
        {EM_ResourceType::Money, eUserAttr_Energy, stage.mTollgateTemplate->iEnergyCost});
    return;
  }
  // The result is fetched inside the callback, because it belongs to the answer and not to the
  // moment of sending.
  const auto show = [&dungeon] {
    ccUIManage::f_Open(DungeonSweepPageParam{dungeon.f_GetSweepResult()});
  };
  dungeon.f_DungeonSweep(stage, times,
                         f_Wait({this, show}, f_TellFailure("DungeonSweep Error! code:")));
}

// Offers a reset while the VIP level still allows one, and otherwise says which level would allow
// more. The price depends on the resets already used: with 3 allowed and 1 used, it is
// f_TollgateResetCost(1), and the window is told that 2 are left.
void DungeonTollgatePage::f_ResetBtnClick() {
  const int vip = user().m_iVipLv(), allowed = GetTimesByVip(EM_VipPrivilege::StageResets, vip);
  const int resets = stage().mResetTimes;
  if (resets < allowed) {
    const int price = GameFormula::f_TollgateResetCost(resets);
    ccUIManage::f_Open(ResetLevelWindowParam{
        .m_OnConfirmCallback = {this, &DungeonTollgatePage::OnConfirmResetClick},
        .obj = price,
        .m_WasteSyceeCount = price,
        .m_LeftFreshTimes = allowed - resets});
    return;
  }
  // Looks for the lowest higher level that grants more. If level 3 and level 4 both allow 2 resets
  // and level 5 allows 3, a player of level 3 is pointed to 5. The limit is tested first, so
  // GetTimesByVip is not asked beyond the highest level; if no level is better, next ends one
  // above it.
  int next = vip + 1;
  while (next <= GameParamConst::VipLvMaxNuM &&
         GetTimesByVip(EM_VipPrivilege::StageResets, next) <= allowed)
    ++next;
  if (allowed >= kPlentyOfResets || next > GameParamConst::VipLvMaxNuM)
    return UITool::Ui_Trip(NoResets);
  UITool::Ui_Trip(MoreResets, next, GetTimesByVip(EM_VipPrivilege::StageResets, next));
}

void DungeonTollgatePage::OnConfirmResetClick(const Arg& price) {
  if (user().f_GetProperty(eUserAttr_Sycee) < price.toInt()) return UITool::Ui_Trip(NoSycee);
  // Success needs no step of its own here: the listeners set in f_CustomAwake mark the page for
  // redrawing when news arrives.
  pools().m_DungeonPool->f_DungeonReset(stage().mTollgateTemplate->iId,
                                        f_Wait({}, f_TellFailure("DungeonReset Error! code:")));
}

// --- Chests ---

// The window with the chest gives way to what was in it.
ccCallback DungeonTollgatePage::gained(int awardId) {
  // The award id is copied when the request is sent, so the callback does not depend on what is
  // selected or drawn by the time it runs.
  return {this, [this, awardId] {
            ccUIManage::f_Close(BoxGetSubPageParam::kPage);
            ccUIManage::f_Open(
                GainAwardShowParam{pools().m_AwardPool->f_GetAwardPoolDTByAwardId(awardId), this});
          }};
}

// Chapter chests are numbered from 1 in the window and in the request, so index 2 is handed over
// as 3.
void DungeonTollgatePage::f_ChapterBoxClick(int index) {
  const ScoreBox box = mData_->f_GetStarBox(index);
  ccUIManage::f_Open(
      BoxGetSubPageParam{.mBoxId = box.award,
                         .mBoxIdx = index + 1,
                         .mExtradInfo = std::to_string(box.need),
                         .mBoxType = EM_BoxType::Chapter,
                         .mBoxState = box.state,
                         .mClickHandle = {this, &DungeonTollgatePage::DungeonChapterBox_GetClick},
                         .mNeedHoldUI = this});
}

void DungeonTollgatePage::DungeonChapterBox_GetClick(const Arg& boxIdx) {
  const int number = boxIdx.toInt();
  pools().m_DungeonPool->f_DungeonChapterBox(
      mData_->m_ChapterTemplate->iId, number,
      f_Wait(gained(mData_->f_GetStarBox(number - 1).award),
             f_TellFailure("DungeonChapterBox Error! code:")));
}

// Unlike the chapter chests, these pass the plain index from 0, which f_TaskBoxGetHandle uses
// directly on mTollgateList. The chest belongs to the row that was tapped, which need not be the
// selected stage.
void DungeonTollgatePage::f_TaskBoxClickHandle(int index) {
  const DungeonTollgatePoolDT& stage = mData_->mTollgateList.at(index);
  pools().m_GuidancePool->Condition(stage.mTollgateTemplate->iBoxId);
  ccUIManage::f_Open(
      BoxGetSubPageParam{.mBoxId = stage.mTollgateTemplate->iBoxId,
                         .mBoxIdx = index,
                         .mExtradInfo = std::string(stage.mTollgateTemplate->szTollgateName),
                         .mBoxType = EM_BoxType::Tollgate,
                         .mBoxState = stage.f_GetBoxState(),
                         .mClickHandle = {this, &DungeonTollgatePage::f_TaskBoxGetHandle},
                         .mNeedHoldUI = this});
}

void DungeonTollgatePage::f_TaskBoxGetHandle(const Arg& index) {
  const DungeonTollgatePoolDT& stage = mData_->mTollgateList.at(index.toInt());
  // A refusal must also close the chest window, because gained() does so only on success. The
  // usual message is prepared here and called with the code before the window goes.
  const auto refuse = [tell = f_TellFailure("关卡宝箱领取奖励失败，失败Code:")](const Arg& code) {
    MessageBox::ASSERT("GetTollgateBoxAwardFail. Fail Code:{0}", code.toInt());
    tell(code);
    ccUIManage::f_Close(BoxGetSubPageParam::kPage);
  };
  pools().m_DungeonPool->f_DungeonTollgateBox(
      stage, f_Wait(gained(stage.mTollgateTemplate->iBoxId), {this, refuse}));
}
