// Achievements: how far a player is in each line, and what its goals pay.
#include "net/messages/friends.h"
#include "playerdata/achievement.h"
#include "playerdata/lists/list_pool.h"
#include "server/awards.h"
#include "server/features/challenges/tower.h"
#include "server/features/dungeon/dungeon.h"
#include "server/fight/side.h"
#include "server/realm.h"
#include "social/tasks/task_rules.h"
#include "tables/social/task_achievement.h"

namespace server {

namespace {

using Heroes = std::vector<TeamPoolDT>;

// One number for each kind is enough, because goals are paid in order: the last one paid tells
// which is next.
struct Achievements {
  std::map<int32_t, int32_t> last;  // whose awards were taken, by kind
  FIELDS(last)
};

// --- How he stands ---

// Of the six; 0 while there are fewer.
int lowest(const Player& player, int (*level)(const CardPoolDT& card)) {
  constexpr std::size_t kAll = 6;
  const Heroes heroes = heroesOf(player);
  // With empty places the lowest level has no meaning, and std::ranges::min must not be given an
  // empty range.
  if (heroes.size() < kAll) return 0;
  const auto of = [level](const TeamPoolDT& hero) { return level(*hero.m_CardPoolDT); };
  // The min compares heroes by the projected level and yields the hero, so the level is read once
  // more from the result. Levels of 40, 35 and 52 among the six can give no more than 35.
  return of(std::ranges::min(heroes, {}, of));
}

// Counts the heroes who have no empty slot among the given pieces. The member pointer lets the
// same code serve equipment and treasures, whose containers differ in type.
template <class Pieces>
int heroesWithAll(const Player& player, Pieces TeamPoolDT::* pieces) {
  return static_cast<int>(std::ranges::count_if(heroesOf(player), [&](const TeamPoolDT& hero) {
    return std::ranges::all_of(hero.*pieces, [](const auto& piece) { return piece != nullptr; });
  }));
}

// Works out how far the player is from his present state; nothing is stored here. Heroes that
// leave the formation or lose a piece can therefore lower it again, while goals already paid stay
// paid in Achievements.
int standing(Player& player, EM_AchievementTaskCondition kind) {
  switch (kind) {
    using enum EM_AchievementTaskCondition;
    case eAchv_Level:
      return player.level();
    case eAchv_MainTollgateStars:
      return progressIn(player, EM_DungeonType::Main).stars;
    case eAchv_Power:
      return battlePower(player);
    case eAchv_Formation6CardLv:
      return lowest(player, [](const CardPoolDT& card) { return card.m_iLv; });
    case eAchv_Formation6CardEvolve:
      return lowest(player, [](const CardPoolDT& card) { return card.m_iEvolveLv(); });
    case eAchv_RunningManStars:
      return bestStars(player);
    case eAchv_VipLv:
      return player.vipLevel();
    case eAchv_HelpAgainstRiot:
      // This kind and the two others that use timesOf go by counted deeds. They are the same three
      // that kCountedHere lists for the client.
      return timesOf(player, Deed::RiotCalmed);
    case eAchv_Patrol:
      return timesOf(player, Deed::Patrol);
    case eAchv_CrusadeRebel:
      return timesOf(player, Deed::RebelAttack);
    case eAchv_EliteTollgateStars:
      return progressIn(player, EM_DungeonType::Elite).stars;
    case eAchv_Formation6CardAwaken:
      return lowest(player, [](const CardPoolDT& card) { return card.m_iLvAwaken; });
    case eAchv_EliteChapters:
      return progressIn(player, EM_DungeonType::Elite).passedChapters;
    case eAchv_4EquipFormationCards:
      return heroesWithAll(player, &TeamPoolDT::m_aEquipPoolDT);
    case eAchv_2TreasureFormationCards:
      return heroesWithAll(player, &TeamPoolDT::m_aTreamPoolDT);
  }
  // A number from the client that is no known kind ends here and counts as no progress.
  return 0;
}

// --- Answers ---

using enum EM_AchievementTaskCondition;

// Those of which the client hears only from here.
constexpr std::pair<Deed, EM_AchievementTaskCondition> kCountedHere[] = {
    {Deed::RiotCalmed, eAchv_HelpAgainstRiot},
    {Deed::Patrol, eAchv_Patrol},
    {Deed::RebelAttack, eAchv_CrusadeRebel},
};

// Sends one line for each kind: its number, a count, and the last goal paid. The count is 0 for
// kinds outside kCountedHere, even if the player has progress there, so it must not be read as his
// standing.
void tell(Player& player, const std::vector<EM_AchievementTaskCondition>& kinds) {
  std::vector<SC_TaskAchievementInfo> lines;
  for (const EM_AchievementTaskCondition kind : kinds) {
    const auto number = static_cast<uint8_t>(kind);
    const auto counted = std::ranges::find(kCountedHere, kind,
                                           &std::pair<Deed, EM_AchievementTaskCondition>::second);
    // The lookup by [number] adds an entry of 0 for a kind without awards. pay treats such an
    // entry like a missing one.
    lines.push_back({number,
                     counted == std::end(kCountedHere) ? 0 : timesOf(player, counted->first),
                     player.state<Achievements>().last[number]});
  }
  player.push(lines, {{static_cast<int32_t>(EM_Change::Changed)}, {}});
}

int32_t tellAll(Player& player, ReadBuf& /*request*/) {
  std::vector<EM_AchievementTaskCondition> kinds;
  // The loop needs the kinds to be numbered without gaps, from eAchv_Level to
  // eAchv_2TreasureFormationCards. A kind added outside these two would not be told.
  for (int kind = static_cast<int>(eAchv_Level);
       kind <= static_cast<int>(eAchv_2TreasureFormationCards); ++kind)
    kinds.push_back(static_cast<EM_AchievementTaskCondition>(kind));
  tell(player, kinds);
  return OR_Succeed;
}

// The client names only the kind. Which goal is meant follows from the last one paid, so goals
// cannot be skipped, and a player who has reached several asks once for each.
int32_t pay(Player& player, ReadBuf& request) {
  const uint8_t number = request.f_ReadByte();
  const auto kind = static_cast<EM_AchievementTaskCondition>(number);
  const auto last = player.state<Achievements>().last.find(number);
  const TaskAchievementDT* goal = TaskRules::f_GetNextAchievement(
      number, last == player.state<Achievements>().last.end() ? 0 : last->second);
  // All three conditions give the same error: no further goal, a level below the one that opens
  // it, or progress that falls short. A standing equal to iConditionParam is enough.
  if (!goal || player.level() < goal->iOpenLv || standing(player, kind) < goal->iConditionParam)
    return eOR_ParamErr;
  // The goal is recorded before its awards are given, so tell below already sends it as the last
  // one.
  player.state<Achievements>().last[number] = goal->iId;
  giveAwards(player, drawAward(player, goal->iAwardId));
  tell(player, {kind});
  return OR_Succeed;
}

}  // namespace

void addAchievements(Realm& realm) {
  // Keeps the client's counts fresh without being asked. Deeds that are not in kCountedHere send
  // nothing.
  realm.onDeed([](Player& player, Deed deed, int) {
    for (const auto& [counted, kind] : kCountedHere)
      if (counted == deed) tell(player, {kind});
  });
  realm.on(SocketCommand::CS_TaskAchievement, tellAll);
  realm.on(SocketCommand::CS_TaskAchievementAward, pay);
}

}  // namespace server
