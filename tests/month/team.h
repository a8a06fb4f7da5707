// The player's heroes and what they wear, as his client knows them.
#pragma once

#include "month/bot.h"
#include "tables/cards/card.h"
#include "team/team_pool_dt.h"

namespace month {

inline int places(const Bot& bot) {
  using enum EM_NeedLevel;
  int count = 1;
  for (const EM_NeedLevel place : {OpenTwoCardLevel, OpenThereCardLevel, OpenFourCardLevel,
                                   OpenFiveCardLevel, OpenSixCardLevel})
    count += bot.isOpen(place);
  return count;
}

inline std::vector<std::shared_ptr<CardPoolDT>> heroesOf(const Bot& bot) {
  std::vector<std::shared_ptr<CardPoolDT>> heroes;
  for (const TeamPoolDT& place : server::heroesOf(bot.player()))
    heroes.push_back(place.m_CardPoolDT);
  return heroes;
}

// All pieces of equipment, or all treasures, that somebody wears.
template <class Pieces>
auto wornBy(const Bot& bot, Pieces TeamPoolDT::* pieces) {
  std::vector<typename Pieces::value_type> worn;
  for (const TeamPoolDT& place : server::heroesOf(bot.player()))
    for (const auto& piece : place.*pieces)
      if (piece) worn.push_back(piece);
  return worn;
}

// The record of something that he owns.
template <class Owned, class Message>
Owned known(const Message& message) {
  Owned one;
  one.iId(message.id);
  one.f_UpdateInfo(message);
  return one;
}

inline const CardDT& rowOf(const SC_CardInit& card) {
  return *tables().m_CardSC.f_GetSC(card.tempId);
}

// New ones of the same kind, which a hero's breakthroughs and awakenings take.
inline int copiesOf(const Bot& bot, const CardPoolDT& hero) {
  int count = 0;
  for (const SC_CardInit& one : bot.all<SC_CardInit>())
    count += one.tempId == hero.m_iTempleteId() && one.id != hero.iId() &&
             known<CardPoolDT>(one).isUntouched();
  return count;
}

// Silver that he keeps for the next breakthrough, when it lacks nothing else.
int savings(const Bot& bot);
void openPacks(Bot& bot);  // in his bag
// Heroes and equipment, of all fragments that are enough.
void combineHeroes(Bot& bot);
void combinePieces(Bot& bot);
// Has things recycled.
void giveUp(Bot& bot, EM_ResourceType type, const std::vector<int64_t>& ids);

}  // namespace month
