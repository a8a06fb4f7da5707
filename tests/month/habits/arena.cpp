// Fights against other players: of this server in the arena, and of all others.

#include "net/messages/arena.h"
#include "month/habit.h"
#include "net/messages/friends.h"
#include "tables/cards/card.h"
#include "tables/game/game_param_const.h"
#include "tables/pvp/cross_server_battle_title.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;

// The first place of those that he can win; 0 = there is none.
int rivalsPlace(const Bot& bot, int ownPlace) {
  // The first ten places are open only to those who stand at 20 or better. From place 25 he can
  // pick 11 but not 10, and without a place of his own, which is 0, none of the first ten.
  constexpr int kTop = 10, kClose = 20;
  constexpr double kWeaker = 0.95;
  std::map<int64_t, int> powers;
  // The list of places has no powers, so they are gathered by player id first.
  for (const auto& [id, extra] : bot.heard<RC_UserExtra>()) powers[id] = extra.iBattlePower;
  int best = 0;
  for (const auto& [id, place] : bot.heard<CMsg_RTC_ArenaListNode>()) {
    const bool isAllowed = place > kTop || (ownPlace != 0 && ownPlace <= kClose);
    const bool isBetter = ownPlace == 0 || place < ownPlace;
    // A rival must have less than 95 % of his power: with 10000 that is below 9500. One whose
    // power was not told counts as 0. Of those that remain the smallest number wins, since place 1
    // is the top.
    if (id != bot.player().id && isAllowed && isBetter && powers[id] < bot.power() * kWeaker &&
        (best == 0 || place < best))
      best = place;
  }
  return best;
}

// A few fights each time, as long as there is somebody to beat.
void fightInArena(Bot& bot) {
  constexpr int kFights = 3;
  for (int i = 0; i < kFights && bot.has(eUserAttr_Vigor) >= GameParamConst::ArenaVigorCost; ++i) {
    // Asked for again before each fight, because a win can change his place and with it the
    // rivals.
    bot.look(Command::CS_ArenaList);
    const int place = rivalsPlace(bot, bot.toldOne<CMsg_SC_Arena>().uRank);
    if (place == 0 || !bot.ask(Command::CS_ArenaChallenge, place)) return;
    // A lost fight brings no award to choose, but counts as one of the three.
    if (!bot.toldOne<CMsg_SC_ArenaRet>().isWin) continue;
    ++bot.diary.work().won;
    bot.ask(Command::CS_ArenaChooseAward);
  }
}

void fightBetweenServers(Bot& bot) {
  bot.look(Command::CS_CrossBattleInfor);
  // The attempts left are read from the latest answer each time round; a refusal ends the loop,
  // which might otherwise go on with the same number.
  while (bot.toldOne<CMsg_SC_CrossBattleInfor>().iLeftTimes > 0) {
    if (!bot.ask(Command::CS_CrossBattle)) return;
    bot.diary.work().won += bot.toldOne<CMsg_SC_CrossBattleResult>().iResult != 0;
  }
  const int title = bot.toldOne<CMsg_SC_CrossBattleInfor>().iCrossLv;
  // Told after each visit, but the diary keeps a title only the first time.
  bot.diary.tell(std::string(tables().m_CrossServerBattleTitleSC.f_GetSC(title)->szName));
}

// The best six that he was dealt.
void lineUpCards(Bot& bot) {
  auto dealt = bot.toldOne<CMsg_SC_CrossCardBattleRandCard>().aRandCardTempId;
  // Stable, so cards of equal worth stay in the order in which they were dealt. At least as many
  // must have been dealt as the formation has places, because that many are copied.
  std::ranges::stable_sort(dealt, std::greater(), [](int32_t card) {
    return tables().m_CardSC.f_GetSC(card)->iImportant;
  });
  CMsg_SC_CrossCardBattleFormation formation;
  std::ranges::copy_n(dealt.begin(), std::ssize(formation.aCardTempId),
                      formation.aCardTempId.begin());
  bot.ask(Command::CS_CrossCardSaveFormation, formation);
}

void fightWithCards(Bot& bot) {
  constexpr int kOpens = 7;  // days after he has come
  // More than seven days in the diary means from the eighth on. That is why the habit is listed
  // from level 1: days open it, not levels.
  if (std::ssize(bot.diary.days) <= kOpens || !bot.look(Command::CS_CrossCardBattleInfor)) return;
  // A first place of 0 means that no cards are lined up yet; a formation that stands is kept.
  if (bot.toldOne<CMsg_SC_CrossCardBattleFormation>().aCardTempId.front() == 0) lineUpCards(bot);
  while (bot.toldOne<CMsg_SC_CrossCardBattleInfor>().iBattleTimes > 0) {
    // Each fight needs a rival drawn anew, whose id then goes into the request.
    if (!bot.look(Command::CS_CrossCardRandUser) ||
        !bot.ask(Command::CS_CrossCardBattle,
                 bot.toldOne<CMsg_SC_CrossCardBattlePlayer>().aPlayer.front().userId))
      return;
    bot.diary.work().won += bot.toldOne<CMsg_SC_CrossCardBattleResult>().iResult != 0;
  }
}

}  // namespace

// wonEachWeek() finds the fights by these names, for the report and for decidedWeeks(), so they
// have to change together.
Habits arenaHabits() {
  return {{"arena", ArenaLevel, fightInArena},
          {"battle between servers", CrossServerBattle, fightBetweenServers},
          {"card battle", 1, fightWithCards}};
}

}  // namespace month
