/*
 * Wires the buttons of the home page from the rows of homeButtons() and keeps them in step with
 * level, day and events. onStart registers clicks and listeners, onShow asks the pools for news,
 * and showEvents sets the locks and hides or shows the buttons that come and go. A click runs
 * open, which reads the row's step flags; greet may open one page unasked when its conditions
 * hold.
 */
#include "home/home_buttons.h"

#include <algorithm>

#include "engine/ui/grid.h"
#include "engine/ui/sprite.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "home/guidance/guidance_pool.h"
#include "home/main_menu.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/money.h"
#include "ui/navigation.h"

bool HomeButtons::f_IsOpen(std::string_view button) {
  const auto found = std::ranges::find(homeButtons(), button, &HomeButton::name);
  // A name without a row counts as open, so a button that is wired elsewhere, such as one that
  // unfolds a menu, is not held back.
  return found == homeButtons().end() || UITool::f_IsOpenPage(found->page, found->tab);
}

void HomeButtons::onStart() {
  // The handlers keep references to the rows, so homeButtons() has to return storage that outlives
  // the page.
  for (const HomeButton& button : homeButtons())
    page().f_RegClickEvent(button.name, this, [this, &button] { open(button); });
  page().f_RegClickEvent("BtnAddMoney", this, [] { UITool::f_GetMore(eUserAttr_Money); });
  page().f_RegClickEvent("BtnAddEnergy", this, [] { UITool::f_GetMore(eUserAttr_Energy); });
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateSevenBtn, {this, &HomeButtons::showEvents});
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateSevenBtn, {this, &HomeButtons::greet});
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &HomeButtons::showEvents});
  for (const char* news :
       {MessageDef::TheNextDay, MessageDef::TheHourHasCome, MessageDef::PlayerLvUpdate})
    gameEvents().f_AddListener(news, {this, &HomeButtons::showEvents});
  pools().m_SevenActivityTaskPool->f_GetOpenTime();
}

// The god of wealth comes by himself, once in a game.
void HomeButtons::greet() {
  constexpr int kGodOfWealth = 10;  // tab
  NewYearActivityPool& festival = *pools().m_NewYearActivityPool;
  const bool hasJustCome = pools().m_SevenActivityTaskPool->f_GetDay() < 2;  // he has enough to see
  // Leaving here marks nothing, so a later event or onShow tries again.
  if (hasJustCome || festival.m_bIsShowOnePage || festival.m_bMammonSendGiftIsGet() ||
      !festival.f_GetGift() || !page().f_IsOpen() || pools().m_GuidancePool->IsEnter())
    return;
  festival.m_bIsShowOnePage = true;  // also when the page fails
  UITool::f_GotoPage(page(), "NewYearActPage", kGodOfWealth);
}

void HomeButtons::onShow() {
  pools().m_NewYearActivityPool->f_MammonSendGiftNewInfo({{this, &HomeButtons::greet}, {}});
  pools().m_AwardPool->f_AwardCenter({this, &HomeButtons::showEvents});
  showEvents();
}

void HomeButtons::showEvents() {
  for (const HomeButton& button : homeButtons()) {
    if (const Handle<Node> lock = page().f_GetObject(button.name)->child("Locked")) {
      UITool::f_SetLock(*lock, button.page, button.tab);
      // Read after f_SetLock, so that picture and lock agree.
      lock->parent()->get<Picture>()->grey(lock->active());
    }
    if (!button.isThere) continue;
    const Handle<Node> object = page().f_GetObject(button.name);
    object->active(button.isThere());
    if (const Handle<Layout> row = object->parent()->get<Layout>()) row->layOutSoon();
  }
}

void HomeButtons::open(const HomeButton& button) const {
  // The flags are tested one by one: Hold and Menus together, 3, fold up the menus and then go to
  // the page.
  if (button.steps & HomeButton::Menus) page().OnContentReverseFinish();
  if (button.steps & HomeButton::Hold)
    UITool::f_GotoPage(page(), button.page, button.tab);
  else
    UITool::f_OpenPage(button.page, button.tab);
}

MainMenu& HomeButtons::page() const {
  return *node().getAbove<MainMenu>();
}
