// What counts for the tasks of the seven days. Client and server go by the same rules: the one
// shows what is done, the other checks it.
#pragma once

#include <array>
#include <optional>

#include "tables/events/seven_activity_task.h"
#include "team/team_pool.h"

// The kinds of tasks, as tables and messages number them.
enum class EM_eSevenDay : uint8_t {
  // --- Worked out from what the player is and has ---
  Login = 1,
  Days_Recharge_X,
  Lv_X,
  FightPower_X,
  MainPve_X,
  Battle_X_Card,
  Battle_X_Card_Q_X,
  Battle_X_CardWear_Q_X,
  Battle_X_WearEquip_X,
  Battle_X_WearRefine_X,
  Battle_X_MagicStren_X,
  Battle_X_MagicRefine_X,
  WearEquip_Refine_X,
  LifStar_X = 36,
  LifStar_Max = 37,
  Magic_Refine_Max = 43,
  Recharge_X = 45,
  MonthCard = 64,

  // --- Told by the server ---
  FightGeneral_Draw_X = 14,
  GodGeneral_Draw_X,
  Arena_Rank_X,
  Card_Fit_X,
  Card_DiamondFit_X,
  Magic_Synthesis_X,
  Magic_Synthesis_Q_X,
  Through_Rank_X,
  Through_Reset_X,
  Through_Star_X,
  Legion_Make = 25,
  Legion_Publicity_H,
  Legion_Publicity_M,
  Legion_Publicity_L,
  FightGeneral_Shop_Refresh_X,
  FightGeneral_Shop_Buy_X,
  Arena_Shop_Consume_X,
  Rebels_Shop_Consume_X,
  God_Shop_Consume_X,
  Shop_Sycee_Consume_X,
  MainCard_Advanced_X,
  Crusade_Buy = 38,
  Rebels_Dam_Max,
  Rebels_Exploits_X,
  Patrol_H_X,
  Patrol_X,
  ThroughShop_Consume_X = 44,
  Treasure_Grab_X = 46,
  MainPve_Win_X,
  Arena_Win_X,
  ElitePve_Fight_X,
  High_CardDraw10_X = 52,
  PluginLv_X,
  BattleCard_Advance_X,
  SendEngery_X,
  Rebels_Attack_X,
  MainPve_Star_X,
  ElitePve_Clearance_X,
  ElitePve_Star_X,
  Rebels_Beat_X,
  AllServ_Welfare_X,
  Login_Count,
  Treasure_Syn_Purple = 65,
  Treasure_Syn_Orange,
};

// What the first kinds ask of a player; looked up once for all tasks.
struct SevenDayStanding {
  static constexpr int kDays = 7;

  int level = 0, power = 0;
  int chapters = 0;  // of the main dungeon that he has passed
  TeamPool::Cards cards;
  TeamPool::Equips equips;
  TeamPool::Treasures treasures;
  int yuan = 0;  // that he has paid altogether
  std::array<int, kDays> yuanOfDay{};
  std::array<bool, 2> hasMonthCard{};
};

struct SevenDayTask {
  // How far he is; none for the kinds of which the server tells.
  static std::optional<int> f_GetProgress(const SevenActivityTaskDT& row,
                                          const SevenDayStanding& standing);
  static int f_GetAim(const SevenActivityTaskDT& row);
  static bool f_IsReached(const SevenActivityTaskDT& row, int progress);
  // Whoever has once been there has it done, though he may fall back: ranks.
  static bool f_IsRank(const SevenActivityTaskDT& row);
  static constexpr int kNoRank = 100'000;  // behind everybody: 0 would be the best of all
};
