/*
 * Drives a loop of requests. SendOneKey() ends it when the treasure can be made, refills vigour
 * when that is short, or asks for another grab; the results are shown row by row, and then the
 * loop begins again. Index_ tells how much of the pool's growing list has been shown. run_ exists
 * while the loop goes on: it holds back the close buttons, and the callbacks are tied to it.
 */
#include "equipment/grab/one_key_grab_treasure_page.h"

#include "engine/ui/label.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "playerdata/player_level_info.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "tables/game/game_param_const.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kNoFragment = 788, kComplete = 789, kNoRefill = 790, kNoGrab = 791;

constexpr int kVigorPill = GameParamConst::VigorGoodId;

GrabTreasurePool& grabs() {
  return *pools().m_GrabTreasurePool;
}

}  // namespace

void OneKeyGrabTreasurePage::f_CustomAwake() {
  for (const char* button : {"CloseBtn", "Alphe"})
    f_RegClickEvent(button, this, &OneKeyGrabTreasurePage::OnClose);
  UITool::f_SetIconSprite(f_GetObject("GoodsIcon"), EM_ResourceType::Good, kVigorPill);
}

void OneKeyGrabTreasurePage::UI_OPEN(const Arg& data) {
  GrabResultsPage::UI_OPEN(data);
  cancel(showing_);
  // Has to precede the first request, since the rows reckon from the level before the first fight.
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo();
  // Emptied together with Index_: results of an earlier series would otherwise be shown again as
  // new ones.
  grabs().m_GrabTreasureOneKeyResult.clear();
  Index_ = 0;
  f_GetObject("SucDesc")->active(false);
  showGoods();
  // Must exist before SendOneKey(), because f_Answer() ties its callbacks to the object inside.
  run_.emplace();
  SendOneKey();
}

void OneKeyGrabTreasurePage::UI_CLOSE(const Arg& data) {
  GrabResultsPage::UI_CLOSE(data);
  run_.reset();
  cancel(showing_);
}

void OneKeyGrabTreasurePage::OnClose() {
  if (!run_) UI_CLOSE();
}

void OneKeyGrabTreasurePage::showGoods() {
  f_SetText("ResidueNum", std::to_string(f_GetResourceHaveNum(EM_ResourceType::Good, kVigorPill)));
}

// --- The run ---

void OneKeyGrabTreasurePage::SendOneKey() {
  const int treasure = grabs().curSelectTreasure;
  // Checked before vigour, so that no pill is used up once the fragments suffice.
  if (pools().m_TreasureFragmentPool->f_CheckTreasureCanMixMaxCount(treasure) > 0)
    return f_Finish();
  if (pools().m_UserData->f_GetProperty(eUserAttr_Vigor) < GrabTreasurePool::kVigorCost)
    return refillVigor();
  grabs().f_GrabTreasureOneKey(treasure, f_Answer(&OneKeyGrabTreasurePage::OnGrabbed, kNoGrab));
}

SocketCallbackDT OneKeyGrabTreasurePage::f_Answer(void (OneKeyGrabTreasurePage::*onSuccess)(),
                                                  int failText) {
  const auto fail = [this, failText](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetFailure(failText, code.toInt()));
    run_.reset();
  };
  return UITool::f_Wait({&*run_, [this, onSuccess] { (this->*onSuccess)(); }}, {&*run_, fail});
}

void OneKeyGrabTreasurePage::refillVigor() {
  const auto pills = pools().m_BaseGoodsPool->f_GetForData5(kVigorPill);
  // Without permission or without pills the series simply ends; the rows stay, and the page can
  // now be closed.
  if (!grabs().mbIsAutoGoods || !pills) return run_.reset();
  // One pill at a time: OnRefilled() goes back to SendOneKey(), which checks the vigour anew.
  pools().m_BaseGoodsPool->f_Use(pills->iId(), 1, 0,
                                 f_Answer(&OneKeyGrabTreasurePage::OnRefilled, kNoRefill));
}

void OneKeyGrabTreasurePage::OnRefilled() {
  showGoods();
  SendOneKey();
}

// A success that has brought nothing would go on for ever.
void OneKeyGrabTreasurePage::OnGrabbed() {
  // With three rows shown and still three results in the list, nothing new has come; a fourth
  // result would be shown.
  if (Index_ == grabs().m_GrabTreasureOneKeyResult.size()) return run_.reset();
  showing_ = run(f_ShowNewResults());
}

Routine OneKeyGrabTreasurePage::f_ShowNewResults() {
  const std::vector<OneKeyFragmentInfo>& results = grabs().m_GrabTreasureOneKeyResult;
  while (Index_ < results.size()) {
    // A copy, because the list may grow and move its elements during the wait. Index_ has already
    // advanced when the text is made, so the first row reads 第1次.
    const OneKeyFragmentInfo grab = results[Index_++];
    f_AddResult({.times = formatted("第{0}次", Index_),
                 .fragment = grab.treaFragId,
                 .noFragment = CommonTools::f_GetTransLanguage(kNoFragment),
                 .isWon = grab.star > 0,
                 .award = f_GetGrabAward(grab.awardNode)});
    co_await seconds(kShowTime);
  }
  SendOneKey();
}

void OneKeyGrabTreasurePage::f_Finish() {
  const ResourceCommonDT treasure(EM_ResourceType::Treasure, grabs().curSelectTreasure, 1);
  f_GetObject("SucDesc")->active(true);
  setText(f_GetObject("SucDesc"), "Label",
          CommonTools::f_GetTransLanguage(
              kComplete, UITool::f_GetImporentForName(treasure.mImportant(), treasure.mName())));
  run_.reset();
}
