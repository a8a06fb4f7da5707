/*
 * Computes the dungeon's hours, the next chapter and what camps hold from a given time or Way and
 * the tables, and keeps no state between calls. The times all start from the second of the day
 * that ccMath makes of a server time. For camps, f_GetTollgate leads from chapter and number to a
 * row, which f_GetHp and f_GetBoxAwards follow into the tables of monsters and chests.
 */
#include "legion/dungeon/legion_dungeon_rules.h"

#include "framework/util/math.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/monster.h"
#include "tables/legion/legion_chapter.h"
#include "tables/legion/legion_tollgate.h"
#include "tables/legion/legion_tollgate_box.h"

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;
constexpr int kPace = 2 * kHour;  // from one further try to the next

}  // namespace

namespace LegionDungeonRules {

bool f_IsOpen(int64_t time) {
  const int hour = ccMath::f_GetSecondOfDayByTime(time) / kHour;
  return kOpens <= hour && hour < kCloses;
}

bool f_IsOver(int64_t time) {
  return ccMath::f_GetSecondOfDayByTime(time) >= kCloses * kHour;
}

int f_GetRegained(int64_t time) {
  constexpr int kMost = (kCloses - kOpens) * kHour / kPace;
  // The clamp keeps the count at 0 before opening and at 6 (12 hours by steps of 2) after closing.
  // At 15:30, 5.5 hours have gone by since 10:00, which makes 2.
  return std::clamp((ccMath::f_GetSecondOfDayByTime(time) - kOpens * kHour) / kPace, 0, kMost);
}

int64_t f_GetNextTry(int64_t time) {
  // Counts from midnight, not from kOpens; both fall on the same even hours only while kOpens is a
  // multiple of kPace. At 15:30 the result is 16:00, and at 16:00 sharp it is 18:00.
  return time + kPace - ccMath::f_GetSecondOfDayByTime(time) % kPace;
}

int64_t f_GetMidnight(int64_t time) {
  return time + kDay - ccMath::f_GetSecondOfDayByTime(time);
}

int f_GetLastChapter() {
  const auto& chapters = tables().m_LegionChapterSC.f_GetAll();
  // Takes the last row for the highest number, so the table has to be in ascending order.
  return chapters.empty() ? 0 : chapters.back()->iId;
}

int f_GetNextChapter(const Way& way) {
  if (way.passed == 0) return way.current;
  // Must come before the limits below: a repeat holds whatever the level allows. Otherwise, with 5
  // passed, a limit of 8 gives 6 and a limit of 5 gives 5 again.
  if (way.isBack) return way.passed;
  if (way.passed >= f_GetLastChapter()) return way.current;
  return way.passed < way.limit ? way.passed + 1 : way.passed;
}

const LegionTollgateDT& f_GetTollgate(int chapter, int camp) {
  // Static, so that the reference returned for an unknown camp stays valid after the call.
  static const LegionTollgateDT none;
  const LegionChapterDT* row = tables().m_LegionChapterSC.f_GetSC(chapter);
  if (!row || camp < 1 || camp > kCamps) return none;
  const int ids[kCamps] = {row->iTollgateId1, row->iTollgateId2, row->iTollgateId3,
                           row->iTollgateId4};
  const LegionTollgateDT* found = tables().m_LegionTollgateSC.f_GetSC(ids[camp - 1]);
  return found ? *found : none;
}

int64_t f_GetHp(const LegionTollgateDT& camp) {
  int64_t hp = 0;
  for (const int id : {camp.iMonster1, camp.iMonster2, camp.iMonster3, camp.iMonster4,
                       camp.iMonster5, camp.iMonster6})
    if (const MonsterDT* monster = tables().m_MonsterSC.f_GetSC(id)) hp += monster->iHp;
  return hp;
}

std::vector<BoxAward> f_GetBoxAwards(const LegionTollgateDT& camp) {
  const LegionTollgateBoxDT* row = tables().m_LegionTollgateBoxSC.f_GetSC(camp.iId);
  if (!row) return {};
  const int all[][4] = {
      {row->iAwardType1, row->iAwardId1, row->iAwardNum1, row->iGenCount1},
      {row->iAwardType2, row->iAwardId2, row->iAwardNum2, row->iGenCount2},
      {row->iAwardType3, row->iAwardId3, row->iAwardNum3, row->iGenCount3},
      {row->iAwardType4, row->iAwardId4, row->iAwardNum4, row->iGenCount4},
      {row->iAwardType5, row->iAwardId5, row->iAwardNum5, row->iGenCount5},
      {row->iAwardType6, row->iAwardId6, row->iAwardNum6, row->iGenCount6},
  };
  std::vector<BoxAward> awards;
  for (int number = 0; const auto& [type, id, num, boxes] : all) {
    // Empty slots are counted too, so a number names the slot in the table: with slots 1 and 3
    // filled, the awards are 1 and 3, not 1 and 2.
    ++number;
    if (type != 0) awards.push_back({number, {static_cast<EM_ResourceType>(type), id, num}, boxes});
  }
  return awards;
}

}  // namespace LegionDungeonRules
