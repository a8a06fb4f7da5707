/*
 * Offers four tabs and shows the panel of one of them, from which the player goes on to a chapter.
 * Clicks pass the level check in SelectBtnHandle, then f_UpdateByDungeonType opens the chosen
 * panel and closes the others. Opening with the data of a fight goes straight on to its chapter
 * and stage. The field tab_ is null until the first opening; afterwards news and returns use it to
 * find the map to refresh.
 */
#include "dungeon/main/dungeon_chapter_page.h"

#include "dungeon/main/chapter_map.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "services/moments.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

// One of the four buttons at the side, and the panel that it shows.
struct DungeonTab {
  EM_Fight_Enum type;
  const char* button;
  const char* panel;
  EM_NeedLevel system = {};  // none = open from the start
  int tip = 0;               // text for who is not there yet
};

namespace {

using enum EM_Fight_Enum;

// Tabs are told apart by address, so hand on references to these entries, not copies. The first
// entry is also the fallback for unknown numbers.
constexpr DungeonTab kTabs[] = {
    {eFight_DungeonMain, "MainLineBtn", "MainLinePanel"},
    {eFight_DungeonElite, "EliteBtn", "ElitePanel", EM_NeedLevel::DungeonEliteLevel, 1047},
    {eFight_Legend, "FamousGeneralBtn", "FamousGeneralPanel", EM_NeedLevel::LegendLevel, 1048},
    {eFight_DailyPve, "DailyPveBtn", "DailyPvePanel", EM_NeedLevel::DailyPveLevel, 1049},
};

constexpr int kLockedChapter = 1046, kNoStages = 1054;  // texts

const DungeonTab& tabOf(int type) {
  const auto* tab = std::ranges::find(kTabs, static_cast<EM_Fight_Enum>(type), &DungeonTab::type);
  return tab == std::end(kTabs) ? kTabs[0] : *tab;
}

}  // namespace

void DungeonChapterPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BackBtn", this, &DungeonChapterPage::f_GoBack);
  for (const DungeonTab& tab : kTabs) {
    f_GetObject<SubPanelBase>(tab.panel)->f_Init(*this);
    // The handler outlives the loop, but tab refers to an entry of kTabs, which has static
    // storage, so the reference stays valid.
    f_RegClickEvent(tab.button, this, [this, &tab] { SelectBtnHandle(tab); });
  }
  uiEvents().f_AddListener(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE,
                           {this, &DungeonChapterPage::onNews});
}

void DungeonChapterPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("DailyPveBtn"), {EM_ReddotMsgType::DailyPve});
  UITool::f_BindReddot(f_GetObject("FamousGeneralBtn"), {EM_ReddotMsgType::LegendHavaTimes});
}

void DungeonChapterPage::UpdateReddotUI() {
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  dungeon.f_CheckLegionRedDot();
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::DailyPve);
  UITool::f_UpdateReddot(f_GetObject("MainLineBtn"), dungeon.f_CheckMainDungeonBoxGetRedPoint());
  UITool::f_UpdateReddot(f_GetObject("EliteBtn"), dungeon.f_CheckEliteDungeonBoxGetRedPoint());
}

void DungeonChapterPage::UpdateGUI() {
  for (const DungeonTab& tab : kTabs)
    UITool::f_SetLock(*f_GetObject(tab.button)->child("Locked"), "DungeonChapterPage",
                      static_cast<int>(tab.type));
}

void DungeonChapterPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  // This way skips the level check of SelectBtnHandle and the dungeonShown call below; the stage
  // page makes that call itself once it shows a chapter.
  if (const auto fight = data.object<Battle2MenuProcessParam>()) return returnFrom(*fight);
  // Sets tab_ and a visible panel before the wanted tab is tried. If that one is still locked,
  // SelectBtnHandle only shows its tip and the main line stays open.
  f_UpdateByDungeonType(kTabs[0]);
  SelectBtnHandle(tabOf(data.toInt()));
  Moments::call(moments().dungeonShown);
}

void DungeonChapterPage::returnFrom(const Battle2MenuProcessParam& fight) {
  const std::vector<Arg>& place = fight.m_Params;  // kind of fight, chapter, stage
  if (place.size() < 3) return f_UpdateByDungeonType(kTabs[0]);
  f_UpdateByDungeonType(tabOf(place[0].toInt()));
  // For daily stages the tab is the goal; the other two parameters are not read as chapter and
  // stage.
  if (tab_->type == eFight_DailyPve) return;
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  const DungeonPool::Ref chapter = dungeon.f_GetForId(place[1].toInt());
  if (!chapter || dungeon.f_CheckChapterLockState(*chapter)) return UITool::Ui_Trip(kLockedChapter);
  const DungeonTollgatePoolDT* stage = chapter->f_GetTollgateData(place[2].toInt());
  // A stage that is not found becomes -1, and the stage page then picks its usual one.
  f_OpenChapter(chapter, stage ? stage->mIndex : -1);
}

// While a chapter lies above it, the way back brings it up to date.
void DungeonChapterPage::onNews() {
  // The listener is registered on waking, so news can arrive before UI_OPEN has set tab_.
  if (!f_IsOpen()) return;
  if (const auto map = f_GetObject<ChapterMap>(tab_->panel)) map->f_Return(nullptr);
  UpdateReddotUI();
}

void DungeonChapterPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  // A stage page that is left by its back button hands over its chapter here, and the map turns to
  // it.
  if (const auto map = f_GetObject<ChapterMap>(tab_->panel))
    map->f_Return(data.object<DungeonPoolDT>());
}

void DungeonChapterPage::SelectBtnHandle(const DungeonTab& tab) {
  if (!f_GetIsOpensystem(tab.system))
    return UITool::Ui_Trip(tab.tip, f_GetSysOpenLevel(tab.system));
  // A click on the tab already shown does nothing, so its map is not opened again and keeps its
  // place.
  if (&tab != tab_) f_UpdateByDungeonType(tab);
}

void DungeonChapterPage::f_UpdateByDungeonType(const DungeonTab& tab) {
  tab_ = &tab;
  for (const DungeonTab& one : kTabs) {
    const bool isChosen = &one == &tab;
    f_GetObject(one.button)->child("SelectIcon")->active(isChosen);
    const Handle<SubPanelBase> panel = f_GetObject<SubPanelBase>(one.panel);
    if (isChosen)
      panel->f_Open();
    else
      panel->f_Close();
  }
}

void DungeonChapterPage::f_OpenChapter(const DungeonPool::Ref& chapter, int tollgateIdx) {
  // The chapter reference and the index are copied into the callback, because it runs only when
  // the answer has come.
  const auto open = [this, chapter, tollgateIdx] {
    UITool::f_GotoPage(*this, DungeonTollgatePageParam{chapter, tollgateIdx});
  };
  pools().m_DungeonPool->f_DungeonTollgate(chapter, f_Wait({this, open}, f_TellFailure(kNoStages)));
}
