// What all features of the legion agree on: its numbers, its posts, and who may do what.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

struct LegionConst {
  // --- Founding, joining, leaving ---
  static constexpr int LEGION_CREATE_COST = 50000;  // sycee
  static constexpr int LEGION_CREATE_VIPLV = 11;
  static constexpr int LEGION_SELF_APPLY_MAX_NUM = 5;       // legions that somebody may ask at once
  static constexpr int LEGION_JOIN_AGAIN_TIME_DIS = 86400;  // seconds after he has left one
  static constexpr int LEGION_DISSOLVE_MEMBER_LIMIT = 10;   // members
  static constexpr int LEGION_DEPUTY_MAX_NUM = 2;
  static constexpr int LEGION_IMPEACH_COST = 500;         // sycee
  static constexpr int LEGION_IMPEACH_TIME_DIS = 432000;  // seconds for which the chief was away

  // --- Its list ---
  static constexpr int LEGION_LIST_TIME_DIS = 30;  // seconds for which it is good
  static constexpr int LEGION_LIST_NUM_PRE_PAGE = 10;

  // --- Texts, in bytes ---
  static constexpr int LEGION_NAME_BYTE_MIN_NUM = 4, LEGION_NAME_BYTE_MAX_NUM = 18;
  static constexpr int LEGION_NOTICE_BYTE_LIMIT = 78, LEGION_MANIFESTO_BYTE_LIMIT = 38;
  static constexpr int LEGION_NAME_BYTE_NUM = 20;  // the field that a name travels in
  static constexpr const char* LEGION_NOTICE_DEFAULT_VALUE = "军团长很懒，什么都没有写";
  static constexpr const char* LEGION_MANIFESTO_DEFAULT_VALUE = "欢迎加入我们";

  // Its flags, as icons.
  static constexpr std::array<uint8_t, 8> LEGION_ICON_LIST = {201, 202, 203, 204,
                                                              205, 206, 207, 208};

  static constexpr int LEGION_BUY_TIMES_SYCEE = 10;  // more for each further try of a day
};

// The smaller, the higher.
enum EM_LegionPostionEnum {
  eLegion_NONE,  // in no legion, or not known yet
  eLegion_Chief,
  eLegion_Deputy,
  eLegion_Normal,
};

// What not every member may do.
enum class EM_LegionOperateType {
  ApplicantList,
  AcceptApplicant,
  DisacceptApplicant,
  DissolveLegion,
  SetNotice,
  SetManifesto,
  OpenOrUpSkill,
  SetResetDungeonChapter,
  LevelUpLegion,
  LegionBattleSignUp,
};

// What members do with each other; several of them together.
enum EM_LegionMemberDeed {
  eDeed_Look = 1,
  eDeed_Appoint = 2,   // as a deputy
  eDeed_Depose = 4,    // who is one
  eDeed_HandOver = 8,  // the legion
  eDeed_KickOut = 16,
  eDeed_Impeach = 32,
};

namespace LegionTool {

// --- Posts ---
std::string f_GetPosDesc(int pos);
std::string f_GetPosFlagName(int pos);  // its sprite
// Whether somebody of this post may do it; without one it is the player himself. What this client
// does not know the server decides. The tip tells who may.
//   if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::SetNotice, true)) return;
bool f_IsEnoughPermission(EM_LegionOperateType type, bool showTip, int legionPos = eLegion_NONE);
// What a member of one post may do with somebody else of the other post.
int f_GetDeeds(int ownPos, int otherPos);

// --- Levels; 0 for one that is not there ---
int f_GetLvUpExpValue(int lv);  // the experience that leads beyond it
int f_GetMemberLimit(int lv);
int f_GetChapterLimit(int lv);  // of its dungeon

// The level that a legion asks for in its manifesto: "30级以上的将军请进". 0 = none.
int f_GetLeastLevel(std::string_view manifesto);

// --- Further tries in the legion's dungeon and in its battle, after so many that were bought ---
int f_GetBuyDungeonTimesSyceeCost(int curTimes, int buyTimes);
int f_GetBuyBattleTimesSyceeCost(int curTimes, int buyTimes);

}  // namespace LegionTool
