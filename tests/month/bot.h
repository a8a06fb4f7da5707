// A player who comes twice a day and never recharges: what he has, and what he asks for. What
// he does with it are his habits.
#pragma once

#include "month/diary.h"
#include "month/link.h"
#include "playerdata/award.h"
#include "playerdata/privileges.h"
#include "server/fight/side.h"
#include "tables/base/sc_pool.h"

namespace month {

class Bot : public Link {
 public:
  using Link::Link;

  Diary diary;
  // A newcomer reads and looks, and does the same thing only so long.
  struct Pace {
    int tap = 2, fight = 28;  // seconds
    int patience = INT_MAX;   // fights
    int minutes = INT_MAX;    // of a day, until he begins no further fight
  } pace;

  // --- What he has ---
  int level() const { return player().level(); }
  int power() const { return server::battlePower(player()); }
  bool isOpen(EM_NeedLevel system) const { return level() >= f_GetSysOpenLevel(system); }
  int has(EM_UserAttr money) const { return player().attribute(money); }
  int goods(int kind) const;
  int64_t stackOf(int kind) const;  // 0 = he has none
  bool canPay(const AwardList& price) const;
  template <SockBaseDT Record>
  std::vector<Record> all() const {
    return player().all<Record>();
  }
  template <SockBaseDT Record>
  std::optional<Record> find(int64_t key = 0) const {
    return player().find<Record>(key);
  }

  // --- What he does ---
  // Has himself told something; true when he was.
  template <class... Values>
  bool look(CommandId command, const Values&... values) {
    return note(command, request(command, values...));
  }
  // Asks for what his client offers him; true when it was done.
  template <class... Values>
  bool ask(CommandId command, const Values&... values) {
    const Belongings before = belongings();
    const int fights = fightsSeen();
    const int32_t result = request(command, values...);
    const bool isDone = note(command, result, fightsSeen() - fights);
    if (isDone) account(before);
    return isDone;
  }
  // Again and again, so many times at most, until it is refused. Gives how often it was done.
  template <class... Values>
  int askOften(int most, CommandId command, const Values&... values) {
    int times = 0;
    while (times < most && ask(command, values...)) ++times;
    return times;
  }

  bool isTimeUp() const { return diary.days.back().minutes() >= pace.minutes; }
  // For what can be done once a day: his present habit has been followed today.
  bool hasDoneSoToday() { return diary.work().done > 0; }

  // --- Fights ---
  // His force compared with theirs: above 1 he mostly wins.
  double odds(const server::Side& enemies) const;
  // Whether he tries a fight: not before he is stronger than when he lost it for the last time.
  bool dares(const std::string& fight) const;
  void remember(const std::string& fight, bool isWon);

 private:
  using Belongings = std::map<int, int>;  // money and goods, by their kinds
  Belongings belongings() const;
  bool note(CommandId command, int32_t result, int fights = 0);
  void account(const Belongings& before);
  double progress() const;  // his level, with the part of the next one

  struct Defeats {
    int power = 0, times = 0;
  };
  std::map<std::string, Defeats> defeats_;
  double progress_ = 1;  // when he has last looked
};

}  // namespace month
