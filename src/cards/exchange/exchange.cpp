/*
 * Finds what the player can give away and what it brings, from the pools and the two exchange
 * tables. The lists count spare copies by kind, and f_Send picks the single copies from the pool
 * when the exchange is made. The same isSpare check serves both, so the copies sent are of the
 * sort that was counted.
 */
#include "cards/exchange/exchange.h"

#include "cards/card_pool.h"
#include "equipment/treasure_pool.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/transmigration_card.h"
#include "tables/equipment/transmigration_treasure.h"

namespace {

using enum EM_ResourceType;

bool isSpare(const CardPoolDT& card) {
  constexpr bool kMayFight = false;
  return CardPool::f_IsSpare(card, kMayFight);
}
bool isSpare(const TreasurePoolDT& treasure) {
  return TreasurePool::f_IsSpare(treasure);
}

template <class Pool>
AwardList countSpare(Pool& pool, EM_ResourceType type) {
  AwardList kinds;
  // Sorted first, because the kinds are listed in the order in which the pool yields them.
  pool.f_SortList();
  for (const auto& one : pool.f_GetAll())
    if (one->isKnown() && isSpare(*one)) addAward(kinds, type, one->m_iTempleteId(), 1);
  return kinds;
}

template <class Pool>
CreateSocketBuf spareIds(const Pool& pool, const ResourceCommonDT& spent) {
  CreateSocketBuf ids;
  // The count goes down for matching spare copies alone, as it is tested last: with 3 wanted and 5
  // spare, the first 3 ids are sent.
  int left = spent.mResourceNum;
  for (const auto& one : pool.f_GetAll())
    if (one->m_iTempleteId() == spent.mResourceId && isSpare(*one) && left-- > 0)
      ids.f_Add(one->iId());
  return ids;
}

}  // namespace

AwardList Exchange::f_GetSpareCards() {
  AwardList heroes = countSpare(*pools().m_CardPool, Card);
  std::erase_if(heroes, [](const ResourceCommonDT& hero) {
    // A hero without a row has cost 0 and drops out; at a cost of 3, one with 2 spare copies does
    // too.
    const int copies = f_GetCardTerms(hero.mResourceId).iCost;
    return copies == 0 || hero.mResourceNum < copies;
  });
  return heroes;
}

AwardList Exchange::f_GetSpareTreasures(const ExchangeTerms& terms) {
  constexpr int kOrange = 5, kOnlyFood = 5002;
  AwardList treasures = countSpare(*pools().m_TreasurePool, Treasure);
  std::erase_if(treasures, [&](const ResourceCommonDT& treasure) {
    return treasure.mResourceNum < terms.iCost || treasure.mImportant() != kOrange ||
           treasure.mResourceId == kOnlyFood;
  });
  return treasures;
}

ExchangeTerms Exchange::f_GetCardTerms(int cardId) {
  const TransmigrationCardDT* row = tables().m_TransmigrationCardSC.f_GetSC(cardId);
  return row ? ExchangeTerms{row->iCost, readAwards(row->szCost, "TransmigrationCard")}
             : ExchangeTerms();
}

AwardList Exchange::f_GetTransmigrationCampArr(int cardId, int camp) {
  const TransmigrationCardDT* row = tables().m_TransmigrationCardSC.f_GetSC(cardId);
  // Camps are parted by # and their heroes by a semicolon, so with "1101;1102#1201" camp 2 gives
  // hero 1201. A camp beyond the list gives nothing, and ids without a card row are left out.
  const auto camps =
      ccMath::f_String2ArrayString(row ? std::string_view(row->szCardTempId) : "", "#");
  AwardList heroes;
  if (camp < 1 || camp > std::ssize(camps)) return heroes;
  for (const int id : ccMath::f_String2ArrayInt(camps[static_cast<std::size_t>(camp - 1)], ";"))
    if (tables().m_CardSC.f_GetSC(id)) heroes.emplace_back(Card, id, 1);
  return heroes;
}

AwardList Exchange::f_GetTreasureFragments() {
  AwardList fragments;
  for (const TransmigrationTreasureDT* row : tables().m_TransmigrationTreasureSC.f_GetAll())
    fragments.emplace_back(TreasureFragment, row->iId, 1);
  return fragments;
}

ExchangeTerms Exchange::f_GetFragmentTerms(int fragmentId) {
  const TransmigrationTreasureDT* row = tables().m_TransmigrationTreasureSC.f_GetSC(fragmentId);
  return row ? ExchangeTerms{row->iCost, readAwards(row->szCost, "TransmigrationTreasure")}
             : ExchangeTerms();
}

void Exchange::f_CheckTransTreasureRedPoint() {
  int most = 0;  // copies of a treasure
  // A cost of 1 lets in every treasure that has a spare copy and passes the other filters.
  for (const ResourceCommonDT& spare : f_GetSpareTreasures({.iCost = 1}))
    most = std::max(most, spare.mResourceNum);
  // Copies of different treasures don't add up: with 2 of one and 4 of another, most is 4, and a
  // fragment that costs 5 is out of reach. Money isn't looked at here.
  const auto isPossible = [most](const ResourceCommonDT& fragment) {
    return f_GetFragmentTerms(fragment.mResourceId).iCost <= most;
  };
  const bool waits = most > 0 && std::ranges::any_of(f_GetTreasureFragments(), isPossible);
  // Sent also as 0, which takes the mark back.
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::TransmigrationTreasure, waits ? 1 : 0);
}

void Exchange::f_Send(const ResourceCommonDT& spent, int gainedId, SocketCallbackDT callbacks) {
  const bool isHero = spent.mResourceType == Card;
  ask(isHero ? SocketCommand::CS_CardTransmigration : SocketCommand::CS_TreasureTransmigration,
      std::move(callbacks), gainedId, spent.mResourceNum,
      isHero ? spareIds(*pools().m_CardPool, spent) : spareIds(*pools().m_TreasurePool, spent));
}
