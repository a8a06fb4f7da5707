/*
 * Fills the level-up window from the LevelUpPageParam it is opened with and from the systems that
 * the level opens. The growth figures come from the parameter; the systems go by f_GetToldLevel()
 * of the guidance pool, both for the texts and for the page a tap leads to. That tap closes the
 * window and goes on from the highest page still open.
 */
#include "home/level_up_page.h"

#include "engine/scene/world.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "framework/util/message_box.h"
#include "home/guidance/guidance_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/level_up.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/open_systems.h"

namespace {

// kEarlier is 2163, the entry after kNew.
enum Text { kNew = 2162, kEarlier };  // of the translation table

// What the player sees below this and all other windows.
Handle<ccUIBase> topPage(const World& world) {
  Handle<ccUIBase> top;
  for (const Handle<Node>& object : world.find("GameMain")->children()) {
    const Handle<ccUIBase> page = object->get<ccUIBase>();
    // Of two pages with the same place the first one found stays; the result is null when none is
    // open.
    if (page && page->f_IsOpen() && (!top || page->place() > top->place())) top = page;
  }
  return top;
}

}  // namespace

void LevelUpPage::f_InitMessage() {
  UIFramwork::f_InitMessage();
  f_CloseBy({"BlackBG"});
  f_RegClickEvent("SpriNorLv", this, &LevelUpPage::OnBtnGoToPage);
}

void LevelUpPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto levelUp = data.object<LevelUpPageParam>();
  if (!levelUp) return MessageBox::ASSERT("LevelUpPage 必须传入 LevelUpPageParam");
  showGrowth("Level", levelUp->mOldLevel, levelUp->mNewLevel);
  showGrowth("Energy", levelUp->mOldEnergy, levelUp->mNewEnergy);
  showGrowth("Vigor", levelUp->mOldVigor, levelUp->mNewVigor);
  // A new level may leave these values as they were: 30 to 30 hides the part, 30 to 35 shows it
  // with a growth of 5.
  f_GetObject("AddEnergyRoot")->active(levelUp->mNewEnergy > levelUp->mOldEnergy);
  f_GetObject("AddVigorRoot")->active(levelUp->mNewVigor > levelUp->mOldVigor);
  showOpened();
  f_GetObject<Tween>("TexLevelUp")->restart();
}

void LevelUpPage::showGrowth(const std::string& value, int before, int now) {
  f_GetObject<Label>("Old" + value)->text(std::to_string(before));
  f_GetObject<Label>("New" + value)->text(std::to_string(now));
  f_GetObject<Label>("Add" + value)->text(std::to_string(now - before));
}

void LevelUpPage::showOpened() {
  const int level = pools().m_GuidancePool->f_GetToldLevel();
  const UITool::OpenSystems systems = UITool::f_GetCurLevelOpenSystemDes(level);
  f_GetObject("SpriNorLv")->active(!systems.opened.empty());
  f_SetText("LabelHasOpen", systems.opened);
  // With a told level of 12 and systems that opened at 10, the title is the kEarlier text with 10
  // handed to it.
  f_SetText("LabelHasOpenTitle", systems.openedAt == level
                                     ? CommonTools::f_GetTransLanguage(kNew)
                                     : CommonTools::f_GetTransLanguage(kEarlier, systems.openedAt));
  f_GetObject("SpriNextLv")->active(!systems.next.empty());
  f_SetText("LabelNextOpen", systems.next);
  f_SetText("LabelNextOpenTitle", "等级" + std::to_string(systems.nextLevel) + "将开启：");
  f_GetObject<Grid>("OpenGrid")->layOut();
}

void LevelUpPage::OnBtnGoToPage() {
  // Closed before topPage is asked, which could otherwise count this window among the open ones.
  UI_CLOSE();
  const int level = pools().m_GuidancePool->f_GetToldLevel();
  const UITool::OpenSystems systems = UITool::f_GetCurLevelOpenSystemDes(level);
  if (const Handle<ccUIBase> from = topPage(world()); from && systems.page)
    UITool::f_GotoPage(*from, systems.page, systems.tab);
}
