/*
 * Answers questions about posts, rights, levels and prices, mostly from fixed arrays and the level
 * table. The arrays are indexed by the numbers of the enums in the header, so an enum and its
 * array have to change together. Only f_IsEnoughPermission looks at the player's own state, and it
 * alone may show a tip.
 */
#include "legion/legion_tool.h"

#include <charconv>

#include "legion/legion_player_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_level.h"
#include "ui/ui_tool.h"

namespace {

struct Post {
  const char *name, *flag;
};
// Indexed by post; the first entry also names whatever is no post at all.
constexpr Post kPosts[] = {{"暂无职位", ""},
                           {"军团长", "Icon_ChiefFlag"},
                           {"副团长", "Icon_DeputyFlag"},
                           {"成员", "Icon_NormalFlag"}};

// The lowest post that may do it, by EM_LegionOperateType.
constexpr EM_LegionPostionEnum kLowestPosts[] = {
    eLegion_Deputy,  // ApplicantList
    eLegion_Deputy,  // AcceptApplicant
    eLegion_Deputy,  // DisacceptApplicant
    eLegion_Chief,   // DissolveLegion
    eLegion_Deputy,  // SetNotice
    eLegion_Deputy,  // SetManifesto
    eLegion_Deputy,  // OpenOrUpSkill
    eLegion_Chief,   // SetResetDungeonChapter
    eLegion_Chief,   // LevelUpLegion
    eLegion_Deputy,  // LegionBattleSignUp
};

// By the post of who does it, and of whom he does it to. A chief looks by a tap on the head alone:
// his row is full.
constexpr int kDeeds[][eLegion_Normal + 1] = {
    {},
    {0, 0, eDeed_Depose | eDeed_HandOver | eDeed_KickOut,
     eDeed_Appoint | eDeed_HandOver | eDeed_KickOut},
    {0, eDeed_Look | eDeed_Impeach, eDeed_Look, eDeed_Look | eDeed_KickOut},
    {0, eDeed_Look | eDeed_Impeach, eDeed_Look, eDeed_Look},
};

// Each costs more than the one before.
int costOfTimes(int bought, int more) {
  int cost = 0;
  // The price rises with each try: after 2 bought, 3 more cost 30 + 40 + 50 = 120. Zero or fewer
  // tries cost nothing.
  for (int i = 1; i <= more; ++i) cost += (bought + i) * LegionConst::LEGION_BUY_TIMES_SYCEE;
  return cost;
}

}  // namespace

std::string LegionTool::f_GetPosDesc(int pos) {
  return pos > eLegion_NONE && pos <= eLegion_Normal ? kPosts[pos].name : kPosts[0].name;
}

std::string LegionTool::f_GetPosFlagName(int pos) {
  // Clamping keeps the index inside the array: 7 becomes 3 and gets the flag of an ordinary
  // member, -1 becomes 0 and gets none.
  return kPosts[std::clamp<int>(pos, eLegion_NONE, eLegion_Normal)].flag;
}

bool LegionTool::f_IsEnoughPermission(EM_LegionOperateType type, bool showTip, int legionPos) {
  const auto number = static_cast<std::size_t>(type);
  if (number >= std::size(kLowestPosts)) return true;
  if (legionPos == eLegion_NONE) legionPos = pools().m_LegionPlayerPool->m_iSelfPos();
  // Smaller is higher, so a deputy (2) passes where the lowest post is 2 and fails where it is 1.
  const bool isAllowed = legionPos <= kLowestPosts[number];
  if (!isAllowed && showTip)
    UITool::Ui_Trip(kLowestPosts[number] == eLegion_Chief ? "只有军团长可操作"
                                                          : "只有军团长或者副军团可操作");
  return isAllowed;
}

int LegionTool::f_GetDeeds(int ownPos, int otherPos) {
  const auto isPost = [](int pos) { return pos >= eLegion_NONE && pos <= eLegion_Normal; };
  // Both posts are tested because they index the array directly. A chief facing an ordinary member
  // gets 2 + 8 + 16 = 26.
  return isPost(ownPos) && isPost(otherPos) ? kDeeds[ownPos][otherPos] : 0;
}

int LegionTool::f_GetLvUpExpValue(int lv) {
  // The experience needed stands in the row of the level it leads to: for level 3 it is read from
  // row 4. The highest level has no next row and gives 0.
  const LegionLevelDT* next = tables().m_LegionLevelSC.f_GetSC(lv + 1);
  return next ? next->iExp : 0;
}

int LegionTool::f_GetMemberLimit(int lv) {
  const LegionLevelDT* level = tables().m_LegionLevelSC.f_GetSC(lv);
  return level ? level->iCountMax : 0;
}

int LegionTool::f_GetChapterLimit(int lv) {
  const LegionLevelDT* level = tables().m_LegionLevelSC.f_GetSC(lv);
  return level ? level->iDungeonChapter : 0;
}

int LegionTool::f_GetLeastLevel(std::string_view manifesto) {
  const std::string_view before = manifesto.substr(0, manifesto.find("级以上"));
  // Finds where the digits right before the phrase begin. In "欢迎30级以上" the two characters take 6
  // bytes, so the number starts at 6. If the text before is all digits, npos + 1 wraps to 0, which
  // is its start.
  const std::size_t number = before.find_last_not_of("0123456789") + 1;
  int level = 0;
  // Both are equal only when the phrase is missing, and then digits at the end of the text are no
  // level. Without digits before the phrase, or with a number too large for an int, from_chars
  // leaves the 0 as it is.
  if (before != manifesto)
    std::from_chars(before.data() + number, before.data() + before.size(), level);
  return level;
}

int LegionTool::f_GetBuyDungeonTimesSyceeCost(int curTimes, int buyTimes) {
  return costOfTimes(curTimes, buyTimes);
}

int LegionTool::f_GetBuyBattleTimesSyceeCost(int curTimes, int buyTimes) {
  return costOfTimes(curTimes, buyTimes);
}
