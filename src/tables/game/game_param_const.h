// Values of the game that are not in its tables.
#pragma once

#include <string_view>

// Each member is static constexpr, so it is read without an object, can stand in constant
// expressions and needs no definition in a .cpp file. The string_views refer to literals, which
// live as long as the program.
struct GameParamConst {
  // --- The player ---
  static constexpr int RoleNameByteMinNum = 4, RoleNameByteMaxNum = 14;
  static constexpr int RenameSycee = 500;  // what a new name costs
  static constexpr int PlayerRoleId = 99999;
  static constexpr int ManCardId = 1000, WomanCardId = 1001;  // the leader's cards
  static constexpr int VipLvMaxNuM = 15;
  static constexpr int EnergyMax = 500, VigorMax = 200;
  static constexpr int VigorEcoverLimit = 30;
  static constexpr int EnergyGoodId = 200, VigorGoodId = 201, CrusadeToken = 202;

  // --- Friends and arena ---
  static constexpr int FriendMaxNum = 100, RecvVigorMaxNum = 100;
  static constexpr int RecommendRefreshInterval = 10;
  static constexpr int ArenaVigorCost = 2, ArenaWinFame = 50, ArenaLoseFame = 30;

  // --- Stages ---
  static constexpr int StarNumPreTollgate = 3, TollgateSweepMaxNum = 5;
  static constexpr int LegendDungeonRestIdx = 4;
  static constexpr int RMTollgateNumPreChap = 3, RMModeNumPreTollgate = 3, RMEliteTimesLimit = 3;
  // Nothing separates the two places, so filling in 1 and 23 gives "Dialog123", just as 12 and 3
  // would.
  static constexpr std::string_view DialogTollgateIdx = "Dialog{0}{1}";

  // --- Tasks and artifacts ---
  static constexpr int TaskLvLimit = 10, TaskBoxMaxNum = 5;
  static constexpr int TaskTeamCheckNum = 6, TaskEquipCheckNum = 4, TaskTreasureCheckNum = 2;
  static constexpr int ArtifactLvPreStep = 10;

  // --- Patrol ---
  static constexpr int PatrolEventPacify = 101;
  // No marker is part of another, since the closing bracket follows "x" at once in the first, so
  // filling one in leaves the others whole. The brackets take three bytes each in UTF-8: the first
  // marker is 7 bytes long, not 3.
  static constexpr std::string_view PatrolReplaceCardName = "【x】", PatrolReplaceAward = "【x1】",
                                    PatrolReplaceFriendName = "【x2】",
                                    PatrolReplacePatrolTime = "【x3】";

  // --- Texts of tables ---
  static constexpr std::string_view ReplaceFlag = "【x】", ReplaceFlag2 = "【x1】";
  static constexpr std::string_view StringToIntSign = ";";

  static constexpr std::string_view UILayerName = "UI";
};
