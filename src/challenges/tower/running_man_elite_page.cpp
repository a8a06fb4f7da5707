/*
 * Shows the elite stages in a scrolling list, with the details of the chosen one beside it, and
 * lets the player fight it or buy more fights for the day. Opening picks the stage the player has
 * got to; a click on an unlocked row changes the choice and redraws. The counters, locks and
 * records belong to the pool, and the page keeps only the chosen stage and the model on display.
 */
#include "challenges/tower/running_man_elite_page.h"

#include "battle/fight.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/properties/game_formula.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

namespace {

RunningManPool& tower() {
  return *pools().m_RunningManPool;
}

}  // namespace

void RunningManElitePage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("Texture_BG"),
                        "UI/TextureRemove/Challenge/Texture_RunningManElite");
  f_CloseBy({"MaskClose", "BtnClose"});
  f_RegClickEvent("BtnClothArray", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("BtnChallenge", this, &RunningManElitePage::f_BtnChallenge);
  f_RegClickEvent("BtnBuyTimes", this, &RunningManElitePage::f_BtnBuyTimes);
}

void RunningManElitePage::UI_OPEN(const Arg& data) {
  constexpr int kShown = 3;
  mData_ = tower().f_GetCurElitePoolDt();
  // There is no current stage while the player has not yet passed a chapter of the tower, as the
  // pool then looks for id 0.
  if (!mData_) return MessageBox::ASSERT("过关斩将精英关卡尚未开启");
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  list_.f_ResetView();
  // Scrolling comes after UpdateGUI, which fills the list. The row is the id less one, so stage 5
  // is row 4; this counts on ids that run from 1 without gaps.
  list_.f_ViewGotoRealIdx(static_cast<int>(mData_->iId()) - 1, kShown);
}

void RunningManElitePage::UpdateGUI() {
  if (!mData_) return;
  const RunningManEliteDT& row = *mData_->m_Template;
  f_SetText("TollgateName", row.szName);
  f_SetText("FirstAwardLabel", std::to_string(row.iAwardFirst));
  f_SetText("EliteTimesLabel", formatted("今日挑战次数：{0}", tower().m_iEliteLeftTimes()));
  f_GetObject("PassedTip")->active(tower().m_bIsPassed(*mData_));
  UITool::f_SetItems(f_GetObject("PassAwardGrid"), readAwards(row.szAward));
  // The exchange stores the new model and yields the old one, so the figure is built again only
  // when the model changes and not on each redraw.
  if (std::exchange(role_, row.iShowMonster) != row.iShowMonster)
    UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(row.iShowMonster));
  showList();
}

void RunningManElitePage::showList() {
  constexpr int kPitch = 230, kWidth = 800, kRows = 10;
  const auto show = [this](Node& item, const RunningManPool::Elite& stage) {
    item.name("Elite" + std::to_string(stage->iId()));
    // Comparing pointers is enough, because the chosen stage is one of the pool's own records and
    // not a copy.
    item.get<RunningManEliteItem>()->f_UpdateByInfo(*stage, stage == mData_);
  };
  const auto choose = [this](Node& /*item*/, const RunningManPool::Elite& stage) {
    f_EliteItemClickHandle(stage);
  };
  list_.f_Show(kPitch, 1, kWidth, kRows, f_GetObject("EliteItemParent"), f_GetObject("EliteItem"),
               &tower().m_EliteList(), {this, show}, {this, choose});
}

void RunningManElitePage::f_EliteItemClickHandle(const RunningManPool::Elite& stage) {
  // The lock text is empty for an open stage; otherwise it names what has to be won first and
  // completes the message. The earlier choice then stays.
  const std::string before = tower().f_GetEliteLock(*stage);
  if (!before.empty()) return UITool::Ui_Trip("先通关" + before);
  mData_ = stage;
  UpdateGUI();
}

void RunningManElitePage::f_BtnChallenge() {
  if (tower().m_iEliteLeftTimes() < 1) return UITool::Ui_Trip("今日挑战次数已达上限！");
  const RunningManEliteDT& row = *mData_->m_Template;
  // An elite stage belongs to no chapter, so its id fills both places of the fight's description.
  const BattleCommonConfig fight{EM_Fight_Enum::eFight_RunningManElite, row.iId, row.iId};
  tower().f_RunningManElite(row.iId,
                            f_Fight(*this, fight, f_TipFailure("过关斩将精英挑战失败，code：")));
}

void RunningManElitePage::f_BtnBuyTimes() {
  const int bought = tower().m_iEliteBuyTimes(), limit = tower().m_iEliteBuyTimesLimit();
  if (bought >= limit) return UITool::Ui_Trip("今日购买次数已达上限！");
  // The price follows from the number already bought, so it has to be worked out again for each
  // purchase.
  const int price = GameFormula::f_RMEliteBuyTimesCost(bought);
  if (!UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Sycee, price})) return;
  const auto buy = [this] {
    tower().f_RunningManEliteTimes(f_Wait({}, f_TipFailure("购买次数出错：")));
  };
  ccUIManage::f_Open(PopupMenuParams{
      .mTitle = "系统提示",
      .mContent =
          formatted("确定花费{0}元宝购买一次挑战次数\n剩余购买{1}次", price, limit - bought),
      .mBtn1Label = "确定",
      .mBtn1ClickHandle = {this, buy},
      .mBtn2Label = "取消"});
}

void RunningManEliteItem::f_UpdateByInfo(const RunningManElitePoolDT& stage, bool isChosen) {
  // One text decides the whole look of the lock: if it is empty the icon keeps its colours and the
  // lock is hidden, otherwise the icon is grey and the text goes into the description.
  const std::string before = tower().f_GetEliteLock(stage);
  const int icon = HeroLook::ofModel(stage.m_Template->iShowMonster).icon;
  mSelectItem->active(isChosen);
  mIcon->sprite(UITool::f_GetIconSprite(icon));
  mIcon->grey(!before.empty());
  mTollgateName->text(stage.m_Template->szName);
  mLockObj->active(!before.empty());
  mLockDesc->text(before.empty() ? "" : formatted("通关{0}开启", before));
}
