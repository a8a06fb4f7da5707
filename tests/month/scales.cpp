/*
 * Finds the first recorded day on which the player's heroes win most fights against a group of
 * enemies, and writes it as a line of text. weighEnemies walks three tables and hands the enemies
 * to one Scales object, which searches the diary and gathers the lines in table order. That object
 * keeps only a reference to the days, so the diary must outlive it.
 */
#include "month/scales.h"

#include "framework/util/math.h"
#include "support/strength.h"
#include "tables/base/sc_pool.h"
#include "tables/challenges/patrol_land.h"
#include "tables/challenges/running_man_tollgate.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/dungeon/dungeon_tollgate.h"

namespace month {

namespace {

class Scales {
 public:
  explicit Scales(const Diary& diary) : days_(diary.days) {}

  void put(const std::string& name, const server::Side& enemies) {
    // A binary search: days without most wins must come before days with them, or the day found
    // may not be the first.
    const auto day = std::ranges::partition_point(
        days_, [&](const Day& one) { return !test::winsMostly(one.heroes, enemies); });
    text_ += name +
             (day == days_.end() ? " later"
                                 : " day " + std::to_string(day->number) + ", power " +
                                       std::to_string(static_cast<int>(
                                           day->power * test::partNeeded(day->heroes, enemies)))) +
             "\n";
  }
  const std::string& text() const { return text_; }

 private:
  const std::vector<Day>& days_;
  std::string text_;
};

}  // namespace

std::string weighEnemies(const Diary& diary) {
  Scales scales(diary);
  for (const DungeonChapterDT* chapter : tables().m_DungeonChapterSC.f_GetAll())
    for (const int id : ccMath::f_String2ArrayInt(chapter->szTollgateId, ";"))
      scales.put("stage " + std::to_string(id),
                 server::monsters(ccMath::f_String2ArrayInt(
                     tables().m_DungeonTollgateSC.f_GetSC(id)->szMonsterId, ";")));
  for (const PatrolLandDT* land : tables().m_PatrolLandSC.f_GetAll())
    scales.put("land " + std::to_string(land->iId), server::monstersOf(*land));
  // Counts up from 1 and ends at the first id without a row.
  for (int id = 1; const RunningManTollgateDT* floor = tables().m_RunningManTollgateSC.f_GetSC(id);
       ++id)
    scales.put("tower " + std::to_string(id), server::monstersOf(*floor));
  return scales.text();
}

}  // namespace month
