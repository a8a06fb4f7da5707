/*
 * Lights the red dots of the home page from counts in the pools. Each HomeDot row ties a button to
 * message types and perhaps a check of its own; the callback of a message type repaints its row,
 * while a new day, hour, level, server opening day or payment runs onShow, which asks all queries
 * and repaints all rows. A menu button carries a dot for the rows it unfolds.
 */
#include "home/home_dots.h"

#include <algorithm>
#include <string_view>

#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_base.h"
#include "home/home_buttons.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "shop/pay/recharge_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "ui/painters.h"

namespace {

// A button that does not lead anywhere yet stays dark, whatever waits behind it.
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
  for (const char* news :
       {MessageDef::TheNextDay, MessageDef::TheHourHasCome, MessageDef::PlayerLvUpdate})
    gameEvents().f_AddListener(news, {this, &HomeDots::onShow});
  // Some hang on the day on which the server was opened, and are known before that.
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateSevenBtn,
                           {this, [this] {
                              const int opened = pools().m_SevenActivityTaskPool->OpenSeverTime();
                              if (std::exchange(serverOpened_, opened) != opened) onShow();
                            }});
  // Awards for recharging wait on several pages, and he pays above all of them. What he can buy
  // goes by the money that he has left.
  payments_ = pools().m_RechargePool->f_GetPayRecordCount();
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR,
                           {this, [this] {
                              // With 3 payments known, an event that finds 4 recounts everything
                              // and the next one with 4 does not. CheckRedDot runs either way, as
                              // spending money leaves the count alone.
                              const int count = pools().m_RechargePool->f_GetPayRecordCount();
                              if (std::exchange(payments_, count) != count) onShow();
                              pools().m_ShopGiftPool->CheckRedDot();
                            }});
}

void HomeDots::onShow() {
  // Asked first, so that counts which change at once are in the dots drawn below.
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
        // All rows of the menu are looked at, not just this one: if it goes dark while another is
        // lit, the menu keeps its dot.
        return other.menu == dot.menu && isLit(other);
      }));
}
