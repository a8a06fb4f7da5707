#include "home/home_dots.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/daily/sign_pool.h"
#include "activities/funds/open_serv_fund_pool.h"
#include "activities/funds/ten_sycee_pool.h"
#include "activities/funds/week_fund_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "cards/card_fragment_pool.h"
#include "challenges/patrol/patrol_pool.h"
#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/tower/running_man_pool.h"
#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/dungeon_pool.h"
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "events/festival/festivals.h"
#include "events/seven_activity_task_pool.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_base.h"
#include "home/home_buttons.h"
#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "shop/pay/first_recharge_pool.h"
#include "shop/pay/payments.h"
#include "shop/shop_lottery_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "shop/vip/vip_gift_pool.h"
#include "social/chat/chat_pool.h"
#include "social/friends/friend_pool.h"
#include "social/tasks/task_achv_pool.h"
#include "social/tasks/task_daily_pool.h"
#include "team/battle_form_pool.h"
#include "team/team_red_points.h"
#include "ui/painters.h"

namespace {

bool isLit(const HomeDot& dot) {
  const bool waits = std::ranges::any_of(dot.waiting, [](EM_ReddotMsgType type) {
    return pools().m_ReddotMessagePool->f_GetNum(type) > 0;
  });
  return (waits || (dot.alsoWaits && dot.alsoWaits())) && HomeButtons::f_IsOpen(dot.button);
}

}  // namespace

void HomeDots::onStart() {
  const Handle<ccUIBase> page = node().getAbove<ccUIBase>();
  for (const HomeDot& dot : homeDots())
    for (const EM_ReddotMsgType type : dot.waiting)
      pools().m_ReddotMessagePool->f_Reg(type, page->f_GetObject(dot.button),
                                         {this, [this, &dot] { show(dot); }}, true);
  const auto look = [this] {
    if (node().activeInScene()) onShow();
  };
  for (const char* news : {MessageDef::TheNextDay, MessageDef::PlayerLvUpdate})
    gameEvents().f_AddListener(news, {this, look});
}

void HomeDots::onShow() {
  for (const auto ask : homeQueries()) ask();
  for (const HomeDot& dot : homeDots()) show(dot);
}

void HomeDots::show(const HomeDot& dot) const {
  const Handle<ccUIBase> page = node().getAbove<ccUIBase>();
  const auto set = [&](std::string_view button, bool isShown) {
    UITool::f_UpdateReddot(page->f_GetObject(button), isShown ? 1 : 0);
  };
  set(dot.button, isLit(dot));
  if (dot.menu.empty()) return;
  set(dot.menu, std::ranges::any_of(homeDots(), [&](const HomeDot& other) {
        return other.menu == dot.menu && isLit(other);
      }));
}
