#include "ui/navigation.h"

#include "framework/ui/ui_manage.h"
#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "team/team_places.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kAnyTab = kNone;
constexpr int kNotThere = 1931;  // tip for a page that this client does not have

// What has to be open for a page or for one of its tabs, and the tip for who is not there yet.
struct Gate {
  std::string_view page;
  int tab;
  EM_NeedLevel system;
  int tip;
  int fixedLevel = 0;         // of what the game parameters do not tell
  bool isForMembers = false;  // of a legion; then the level does not count

  int level() const { return fixedLevel ? fixedLevel : f_GetSysOpenLevel(system); }
  bool isLocked() const {
    return isForMembers ? !pools().m_LegionInfor->f_IsMember()
                        : pools().m_UserData->f_GetProperty(eUserAttr_Level) < level();
  }
};

using enum EM_NeedLevel;
constexpr Gate kGates[] = {
    {"DungeonChapterPage", 2, DungeonEliteLevel, 1934},
    {"DungeonChapterPage", 3, LegendLevel, 1935},
    {"DungeonChapterPage", 4, DailyPveLevel, 1049},
    {"DungeonChapterPage", 6, RebelArmyLevel, 1936},
    {"DungeonChapterPage", 10, ArenaLevel, 1929},
    {"DungeonChapterPage", 12, RebelArmyLevel, 1936},
    {"DungeonChapterPage", 15, GrabTreasureLevel, 1937},
    {"DungeonChapterPage", 16, GrabTreasureLevel, 1937},
    {"DungeonChapterPage", 18, RunningManLvel, 1938},
    {"DungeonChapterPage", 19, RunningManLvel, 1938},
    {"ArenaPage", kAnyTab, ArenaLevel, 1929},
    {"CrossServerBattlePage", kAnyTab, CrossServerBattle, 1011},
    {"GrabTreasurePage", kAnyTab, GrabTreasureLevel, 1937},
    {"TransmigrationTreasurePage", kAnyTab, TransmigrationTreasure, 779},
    {"RunningManPage", kAnyTab, RunningManLvel, 1938},
    {"PatrolPage", kAnyTab, PatrolLevel, 1939},
    {"TariningPage", kAnyTab, TariningLevel, 2160},
    {"RebelArmy", kAnyTab, RebelArmyLevel, 1936},
    {"LegionListPage", kAnyTab, LegionLevel, 16},
    {"TaskPage", kAnyTab, {}, 5, GameParamConst::TaskLvLimit},
    {"NewYearActPage", kAnyTab, Festivals, 4},
    {"ValentinesDayPage", kAnyTab, Festivals, 4},
    {"CardChangePage", kAnyTab, TransmigrationCard, 2},
    {"BattleFormPage", kAnyTab, BattleFormLevel, 1940},
    {"TreasureBagPage", kAnyTab, OpenTreasureLevel, 273},
    {"TreasureManage", kAnyTab, OpenTreasureLevel, 273},
    {"CardProperty", 3, CardAwaken, 271},
    {"CardProperty", 4, CardSky, 270},
    {"EquipManage", 2, EquipRefine, 275},
    {"EquipManage", 3, EquipUpStar, 8},
    {"ShopCommonPage", 2, AwakeShopLevel, 1210},
    {"ShopMutiCommonPage", 3, ArenaLevel, 1942},
    {"ShopMutiCommonPage", 4, LegionLevel, 1215},
    {.page = "ShopMutiCommonPage", .tab = 4, .system = {}, .tip = 1214, .isForMembers = true},
    {"ShopMutiCommonPage", 5, RunningManLvel, 1943},
    {"ShopMutiCommonPage", 6, RebelArmyLevel, 1941},
    {"ShopMutiCommonPage", 7, CrossServerBattle, 1213},
};

// Pages that want to be told a tab that they have.
struct Tabs {
  std::string_view page;
  int first, last;
  int usual;  // none = the page knows itself
};
constexpr Tabs kTabs[] = {
    {"ShopPage", 1, 2, 1},
    {"ShopCommonPage", 1, 2, 1},
    {"DungeonChapterPage", 1, 23, 1},
    {"ShopMutiCommonPage", 3, 8, 6},
    {"ActivityPage", 1, 18, kNone},
    {"LineUpPage", eFormationPos_Main, eFormationPos_Reinforce, kNone},
};

const Gate* lockedGate(std::string_view page, int tab) {
  const auto gate = std::ranges::find_if(kGates, [&](const Gate& g) {
    return g.page == page && (g.tab == kAnyTab || g.tab == tab) && g.isLocked();
  });
  return gate == std::end(kGates) ? nullptr : gate;
}

int usualTab(std::string_view page, int tab) {
  const auto tabs = std::ranges::find(kTabs, page, &Tabs::page);
  if (tabs == std::end(kTabs)) return tab == 0 ? kNone : tab;
  return tabs->first <= tab && tab <= tabs->last ? tab : tabs->usual;
}

bool open(ccUIBase* from, std::string_view page, int tab, const Arg& data) {
  tab = usualTab(page, tab);
  int tip = 0, level = 0;
  if (const Gate* gate = lockedGate(page, tab)) {
    tip = gate->tip;
    level = gate->level();
  } else if (!ccUIManage::GetInstance().f_CheckHave(page)) {
    tip = kNotThere;
  }
  if (tip != 0) {
    UITool::Ui_Trip(tip, level);
    return false;
  }
  // Who goes to a page that still lies below comes back to it: there is one way home from there.
  const Handle<ccUIBase> there = ccUIManage::GetInstance().f_GetUIHandler(page);
  if (from && there && there->f_IsOpen() && there->place() < from->place()) {
    ccUIManage::f_Close(std::exchange(from, nullptr)->m_strMonoName());
    ccUIManage::GetInstance().f_ComeBackTo(*there);
  }
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (from) waiting.f_Hold(*from);
  const bool isOpen = ccUIManage::f_Open(page, data.isNone() && tab != kNone ? Arg(tab) : data);
  if (!isOpen && from) waiting.f_UnHold();
  return isOpen;
}

// Where a task can be done.
template <class Task>
struct Errand {
  Task task;
  std::string_view page;
  int tab = kNone;
};

template <class Task, std::size_t Count>
bool go(ccUIBase& from, const Errand<Task> (&errands)[Count], Task task) {
  const auto errand = std::ranges::find(errands, task, &Errand<Task>::task);
  return errand != std::end(errands) && UITool::f_GotoPage(from, errand->page, errand->tab);
}

using Daily = EM_DailyTaskCondition;
constexpr Errand<Daily> kDailyErrands[] = {
    {Daily::MainTollgate, "DungeonChapterPage", 1},
    {Daily::LegendTollgate, "DungeonChapterPage", 3},
    {Daily::RunningMan, "RunningManPage"},
    {Daily::Arena, "ArenaPage"},
    {Daily::TreasureSynthesis, "GrabTreasurePage"},
    {Daily::EquipIntensify, "EquipBagPage"},
    {Daily::TreasureIntensify, "TreasureBagPage"},
    {Daily::Train, ""},  // there is nowhere to go
    {Daily::EquipRefine, "EquipBagPage"},
    {Daily::SendVigor2Friend, "FriendPage"},
    {Daily::ShopBattleGeneral, "ShopPage", 1},
    {Daily::ShopGodGeneral, "ShopPage", 1},
    {Daily::CrusadeRebel, "RebelArmy"},
    {Daily::ShareCrusadeRebel, "RebelArmy"},
    {Daily::ShopVigorPill, "ShopPage", 2},
    {Daily::ShopEnergyPill, "ShopPage", 2},
    {Daily::HelpAgainstRiot, "PatrolPage", 1},
    {Daily::Patrol, "PatrolPage"},
    {Daily::EliteTollgate, "DungeonChapterPage", 2},
    {Daily::DailyTollgate, "DungeonChapterPage", 4},
    {Daily::CardLevelUp, "CardBagPage"},
    {Daily::CardEnvolveUp, "CardBagPage"},
    {Daily::EquipRefine2, "EquipBagPage"},
    {Daily::TreasureRefine, "LineUpPage", eFormationPos_Main},
    {Daily::CardSky, "CardBagPage"},
    {Daily::CardAwake, "CardBagPage"},
    {Daily::CardUpStar, "LineUpPage", eFormationPos_Main},
    {Daily::BattleForm, "BattleFormPage"},
    {Daily::Reinforce, "LineUpPage", eFormationPos_Reinforce},
    {Daily::MainCardLvUp, "DungeonChapterPage", 1},  // he rises with the player, by fights
};

using Achievement = EM_AchievementTaskCondition;
constexpr Errand<Achievement> kAchievementErrands[] = {
    {Achievement::eAchv_Level, "DungeonChapterPage", 1},
    {Achievement::eAchv_MainTollgateStars, "DungeonChapterPage", 1},
    {Achievement::eAchv_Power, "LineUpPage", eFormationPos_Main},
    {Achievement::eAchv_Formation6CardLv, "LineUpPage", eFormationPos_Main},
    {Achievement::eAchv_Formation6CardEvolve, "LineUpPage", eFormationPos_Main},
    {Achievement::eAchv_RunningManStars, "RunningManPage"},
    {Achievement::eAchv_VipLv, "ShowVip", 2},
    {Achievement::eAchv_HelpAgainstRiot, "PatrolPage", 1},
    {Achievement::eAchv_Patrol, "PatrolPage"},
    {Achievement::eAchv_CrusadeRebel, "RebelArmy"},
    {Achievement::eAchv_EliteTollgateStars, "DungeonChapterPage", 2},
    {Achievement::eAchv_Formation6CardAwaken, "LineUpPage", eFormationPos_Main},
    {Achievement::eAchv_EliteChapters, "DungeonChapterPage", 2},
    {Achievement::eAchv_4EquipFormationCards, "LineUpPage", eFormationPos_Main},
    {Achievement::eAchv_2TreasureFormationCards, "LineUpPage", eFormationPos_Main},
};

}  // namespace

bool UITool::f_GotoPage(ccUIBase& from, std::string_view page, int tab, const Arg& data) {
  return open(&from, page, tab, data);
}

bool UITool::f_GotoFromWindow(ccUIBase& window, const Handle<ccUIBase>& below,
                              std::string_view page, int tab, const Arg& data) {
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (below) waiting.f_Hold(*below);
  const bool isOpen = f_GotoPage(window, page, tab, data);
  if (!isOpen && below) waiting.f_UnHold();
  return isOpen;
}

void UITool::f_ShowBelow() {
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (waiting.f_GetHoldNum() > 0) waiting.f_UnHold();
}

bool UITool::f_OpenPage(std::string_view page, int tab, const Arg& data) {
  return open(nullptr, page, tab, data);
}

bool UITool::f_IsOpenPage(std::string_view page, int tab) {
  return !lockedGate(page, usualTab(page, tab)) && ccUIManage::GetInstance().f_CheckHave(page);
}

int UITool::f_GetOpenLevel(std::string_view page, int tab) {
  const Gate* gate = lockedGate(page, usualTab(page, tab));
  return gate && !gate->isForMembers ? gate->level() : 0;
}

void UITool::f_SetLock(Node& sign, std::string_view page, int tab) {
  constexpr int kOpensAt = 8;
  const int level = f_GetOpenLevel(page, tab);
  sign.active(!f_IsOpenPage(page, tab));
  setText(sign, "When", level > 0 ? CommonTools::f_GetTransLanguage(kOpensAt, level) : "未开启");
}

bool UITool::f_DailyGoto(ccUIBase& from, EM_DailyTaskCondition task) {
  return go(from, kDailyErrands, task);
}

bool UITool::f_AchievementGoto(ccUIBase& from, EM_AchievementTaskCondition task) {
  return go(from, kAchievementErrands, task);
}
