/*
 * Shows the two meals and lets the player eat, with ActivityCommonData as the shared state: f_Ask
 * requests it, f_Draw reads it, and the button sends the request to eat. The countdown gets f_Draw
 * as its callback, so the tab can redraw itself.
 */
#include "activities/daily/act_ban_quet_ctl.h"

#include "activities/daily/activity_common_data.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/countdown.h"

namespace {

// Texts of the translation table.
enum Text { Until = 1304, NoInfo = 1306, NotEaten = 1309 };

using Meal = ActivityCommonData::Meal;

ActivityCommonData& data() {
  return *pools().m_ActivityCommonData;
}

// Eaten goes before running: a meal already eaten while it is still on shows as eaten. If neither
// holds, the empty text clears what an earlier draw left.
void drawMeal(const Handle<Node>& card, bool isEaten, bool isNow) {
  setText(card, "State", isEaten ? "已享用" : isNow ? "[2f7d32]正在开宴[-]" : "");
  card->child("Picture")->get<Sprite>()->grey(isEaten);
}

}  // namespace

ActBanQuetCtl::ActBanQuetCtl() : DataTab(kNone) {}

void ActBanQuetCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(&m_BtnEat->node(), this, &ActBanQuetCtl::OnBtnEatClick);
}

void ActBanQuetCtl::f_Ask(SocketCallbackDT callbacks) {
  data().f_GetPowerInfo(std::move(callbacks));
}

void ActBanQuetCtl::f_Draw() {
  // One reading of the server's time serves both the current meal and the next, so the two can't
  // straddle a boundary.
  const int64_t now = BaseSocket::f_GetServerTime();
  const Meal meal = ActivityCommonData::f_GetMeal(now);
  drawMeal(Noon, data().isEatNoon, meal == Meal::Noon);
  drawMeal(Night, data().isEatNight, meal == Meal::Night);
  const bool canEat = data().f_CanEat();
  m_BtnEat->enabled(canEat);
  m_TimeLeft->active(!canEat);
  UITool::f_CountDown(m_TimeLeft, canEat ? 0 : ActivityCommonData::f_GetNextMeal(now),
                      CommonTools::f_GetTransLanguage(Until) + " {0}",
                      {this, &ActBanQuetCtl::f_Draw});
}

void ActBanQuetCtl::OnBtnEatClick() {
  data().f_Eat(
      f_Gain(NotEaten, {{EM_ResourceType::Money, eUserAttr_Energy, ActivityCommonData::kEnergy}}));
}
