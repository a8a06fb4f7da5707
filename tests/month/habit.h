// What the player does each day, a habit for each feature:
//
//   void sign(Bot& bot) {
//     bot.look(SocketCommand::CS_IsUserSigned);
//     if (!bot.toldOne<SC_IsUserSigned>().Signed) bot.ask(SocketCommand::CS_UserSigned, kDaySign);
//   }
//   Habits activityHabits() {
//     return {{"signs", 1, sign}, ...
//
// A habit knows what the client knows, and asks for what the client offers. The first time it comes
// to something is something new in the diary, which also has what it earns, spends and takes of the
// player's time each day. One that comes to nothing in a month fails the test, and so does one that
// is refused again and again.
#pragma once

#include "month/bot.h"

namespace month {

struct Habit {
  using Act = void (*)(Bot& bot);
  Habit(const char* name, int level, Act act) : name(name), level(level), act(act) {}
  Habit(const char* name, EM_NeedLevel system, Act act)
      : Habit(name, f_GetSysOpenLevel(system), act) {}

  const char* name;
  int level;  // from which on the client has it
  Act act;
};
using Habits = std::vector<Habit>;

// --- How he spends what he has; after everything that brings something ---
Habits heroHabits();
Habits gearHabits();

// --- What he does in the order of a session ---
Habits awardHabits();
Habits activityHabits();
Habits eventHabits();
Habits friendHabits();
Habits legionHabits();
Habits dungeonHabits();
Habits challengeHabits();
Habits arenaHabits();
Habits shopHabits();

Habits allHabits();
void follow(Bot& bot, const Habits& habits);
void grow(Bot& bot);  // by heroes and gear
// The next stage of the main dungeon, or one where stars are missing; false when he has no energy
// left, or can win nothing more.
bool fightOnce(Bot& bot);
void openChests(Bot& bot);  // of all chapters and their stages

// A month of such days, and one of somebody who has ten minutes a day. With a file for it his
// account is kept there; somebody may look at it each evening, when he has done all that he does.
using Evening = std::function<void(const Bot& bot)>;
Diary play(int days, uint32_t seed, const std::filesystem::path& file = {},
           const Evening& evening = {});
Diary playTenMinutesADay(int days, uint32_t seed);

}  // namespace month
