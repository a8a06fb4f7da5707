// Where one feature leads to another: what opens when, and where a task can be done.
#include "ui/ways.h"

#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "tables/game/game_param_const.h"
#include "team/team_places.h"

namespace {

// The table below keeps the address of this function and not its answer, so membership is read at
// the time of the call and follows the player in and out of a legion. It goes straight through
// m_LegionInfor, so Data_Pool::f_InitPool must have run before it is called.
bool isInLegion() {
  return pools().m_LegionInfor->f_IsMember();
}

using enum EM_NeedLevel;
// Each row ties a page, or one tab of it, to a condition and a tip. A tab number means something
// only together with its page: 3 needs LegendLevel in DungeonChapterPage but CardAwaken in
// CardProperty. The tip belongs to the row and not to the system, as ArenaLevel has 1929 for
// ArenaPage and 1942 for a shop tab. Two rows name no system: TaskPage gives a game parameter
// instead, and the second row for tab 4 of ShopMutiCommonPage asks isInLegion, so that level and
// membership each have their own tip.
constexpr PageGate kGates[] = {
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
    {"ArenaPage", kNone, ArenaLevel, 1929},
    {"CrossServerBattlePage", kNone, CrossServerBattle, 1011},
    {"GrabTreasurePage", kNone, GrabTreasureLevel, 1937},
    {"TransmigrationTreasurePage", kNone, TransmigrationTreasure, 779},
    {"RunningManPage", kNone, RunningManLvel, 1938},
    {"PatrolPage", kNone, PatrolLevel, 1939},
    {"TariningPage", kNone, TariningLevel, 2160},
    {"RebelArmy", kNone, RebelArmyLevel, 1936},
    {"LegionListPage", kNone, LegionLevel, 16},
    {"TaskPage", kNone, {}, 5, GameParamConst::TaskLvLimit},
    {"NewYearActPage", kNone, Festivals, 4},
    {"ValentinesDayPage", kNone, Festivals, 4},
    {"CardChangePage", kNone, TransmigrationCard, 2},
    {"BattleFormPage", kNone, BattleFormLevel, 1940},
    {"TreasureBagPage", kNone, OpenTreasureLevel, 273},
    {"TreasureManage", kNone, OpenTreasureLevel, 273},
    {"CardProperty", 3, CardAwaken, 271},
    {"CardProperty", 4, CardSky, 270},
    {"EquipManage", 2, EquipRefine, 275},
    {"EquipManage", 3, EquipUpStar, 8},
    {"ShopCommonPage", 2, AwakeShopLevel, 1210},
    {"ShopMutiCommonPage", 3, ArenaLevel, 1942},
    {"ShopMutiCommonPage", 4, LegionLevel, 1215},
    {.page = "ShopMutiCommonPage", .tab = 4, .system = {}, .tip = 1214, .isOpen = isInLegion},
    {"ShopMutiCommonPage", 5, RunningManLvel, 1943},
    {"ShopMutiCommonPage", 6, RebelArmyLevel, 1941},
    {"ShopMutiCommonPage", 7, CrossServerBattle, 1213},
};

// The tabs that the other tables here name for these pages lie within the first two numbers of the
// row: DungeonChapterPage is used from 1 to 19 and has 1 and 23, ShopMutiCommonPage from 3 to 7
// and has 3 and 8. Keep to that when adding a gate or an errand. LineUpPage counts by formation
// position, not by plain numbers.
constexpr PageTabs kTabs[] = {
    {"ShopPage", 1, 2, 1},
    {"ShopCommonPage", 1, 2, 1},
    {"DungeonChapterPage", 1, 23, 1},
    {"ShopMutiCommonPage", 3, 8, 6},
    {"ActivityPage", 1, 18, kNone},
    {"LineUpPage", eFormationPos_Main, eFormationPos_Reinforce, kNone},
};

using Daily = EM_DailyTaskCondition;
// Each condition comes once, while many share a page. A number after the page picks a tab or
// position, as for LegendTollgate, which leads to tab 3 of DungeonChapterPage, the one that kGates
// ties to LegendLevel. An errand can thus lead to a place that is not open yet.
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
// Built like the daily table, but each row here has a page. Achievements about the cards in the
// formation lead to the main position of LineUpPage.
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

// The spans returned by these four functions only point at the tables. They stay valid because the
// arrays last as long as the program, and they keep the order of the rows.
std::span<const PageGate> pageGates() {
  return kGates;
}

std::span<const PageTabs> pageTabs() {
  return kTabs;
}

// The enum is part of the row type, so a daily condition cannot be looked up among the
// achievements by mistake.
std::span<const Errand<EM_DailyTaskCondition>> dailyErrands() {
  return kDailyErrands;
}

std::span<const Errand<EM_AchievementTaskCondition>> achievementErrands() {
  return kAchievementErrands;
}
