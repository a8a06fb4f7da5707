/*
 * Works out what a thing has cost from its record, the tables and the server's counts, and turns
 * that into awards. Experience is rebuilt as the points within the current level plus the cost of
 * the levels below it, then split into the goods that bring it. Recycling and rebirth share
 * addMaterials for heroes, and addStones and addSpent for equipment; recycling adds a payment for
 * the thing itself. The records are read and not changed.
 */
#include "equipment/recycle/returns.h"

#include <limits>

#include "cards/card_pool_dt.h"
#include "cards/sky_destiny.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/gear_levels.h"
#include "equipment/treasure_pool_dt.h"
#include "net/messages/goods.h"
#include "tables/cards/artifact.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fragment.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/equipment/treasure_refine_consume.h"
#include "tables/game/base_goods.h"

namespace {

using enum EM_ResourceType;

// Goods.
constexpr int kBreakthroughPill = 100, kTreasurePill = 105, kAwakeningPill = 106, kRedEssence = 110,
              kRedToken = 111;

constexpr int kRed = 6;

// Drops amounts of zero or less, so the callers can pass what they have counted without testing
// it.
void add(AwardList& awards, EM_ResourceType type, int id, int64_t num) {
  if (num > 0) addAward(awards, type, id, num);
}

// Experience as the things that bring it, the largest first; what is left over is lost.
void addExp(AwardList& awards, int64_t exp, const std::vector<ResourceCommonDT>& sources) {
  // A source may be used without a practical limit, and counts[i] belongs to sources[i]. With
  // goods of 20,000, 10,000 and 5,000, an experience of 37,000 becomes one of each, and 2,000 are
  // lost.
  std::vector<PointItem> items;
  for (const ResourceCommonDT& source : sources)
    items.push_back({source.mResourceNum, std::numeric_limits<int>::max()});
  const std::vector<int> counts = f_SplitPoints(exp, items, Remainder::Dropped);
  for (std::size_t i = 0; i < sources.size(); ++i)
    add(awards, sources[i].mResourceType, sources[i].mResourceId, counts[i]);
}

// --- Heroes ---

// Further cards of his own that have gone into him.
int copiesIn(const CardPoolDT& card) {
  if (card.isLeader()) return 0;
  int copies = 0;
  for (const CardEvolveDT* step : card.m_aCardEvolveDT()) copies += step->iNeedCardNum;
  for (int level = 1; level <= card.m_iLvAwaken; ++level)
    if (const AwakenCardDT* row = tables().m_AwakenCardSC.f_GetSC(level)) copies += row->iNeedCard;
  return copies;
}

// Levels start at 1, so a hero at level 3 gives the cost of levels 1 and 2 plus his points. The
// leader gives 0, and so neither experience goods nor the coins for them.
int64_t expOf(const CardPoolDT& card) {
  if (card.isLeader()) return 0;
  return card.m_iExp +
         f_GetWayCost(1, card.m_iLv, [&](int level) { return card.CountNeedExp(level); });
}

// Of the levels that are done, and those that are in their places for the next one.
AwardList awakenItemsOf(const CardPoolDT& card) {
  AwardList items;
  // The loop goes one level further than the hero has come. At awakening level 3, rows 1 to 3
  // count in full, and row 4 only with the places he has already filled; without a row 4 it ends
  // there.
  for (int level = 1; level <= card.m_iLvAwaken + 1; ++level) {
    const AwakenCardDT* row = tables().m_AwakenCardSC.f_GetSC(level);
    if (!row) break;
    const int places[] = {row->iEquipID1, row->iEquipID2, row->iEquipID3, row->iEquipID4};
    for (int place = 0; place < static_cast<int>(std::size(places)); ++place)
      if (places[place] != 0 && (level <= card.m_iLvAwaken || card.isAwakenPlaced(place)))
        addAward(items, AwakenEquip, places[place], 1);
  }
  std::ranges::sort(items, std::greater(), &ResourceCommonDT::mResourceId);
  return items;
}

void addMaterials(AwardList& awards, const CardPoolDT& card, int skyStones) {
  constexpr int kExpGoods = 127;  // the smallest of three
  int pills = 0, awakeningPills = 0;
  int64_t money = expOf(card);  // a coin was paid for each point
  for (const CardEvolveDT* step : card.m_aCardEvolveDT()) pills += step->iEvolvePill;
  for (int level = 1; level <= card.m_iLvAwaken; ++level) {
    const AwakenCardDT* row = tables().m_AwakenCardSC.f_GetSC(level);
    if (!row) break;
    // The leader's awakening takes twice the goods of the row, but the same money.
    awakeningPills += row->iNeedGoods * (card.isLeader() ? 2 : 1);
    money += row->iNeedMoeny;
  }
  addExp(awards, expOf(card),
         {{Good, kExpGoods + 2, 20'000}, {Good, kExpGoods + 1, 10'000}, {Good, kExpGoods, 5'000}});
  add(awards, Good, kBreakthroughPill, pills);
  add(awards, Good, kAwakeningPill, awakeningPills);
  for (const ResourceCommonDT& item : awakenItemsOf(card)) awards.push_back(item);
  add(awards, Money, eUserAttr_Money, money);
  for (int level = 1; level <= card.m_ArtifactLv; ++level)
    if (const ArtifactDT* row = tables().m_ArtifactSC.f_GetSC(level))
      add(awards, Good, row->iItemId, row->iItemNum);
  add(awards, Good, SkyDestiny::kStone, skyStones);
}

// --- Equipment ---

void addStones(AwardList& awards, const EquipPoolDT& equip) {
  std::vector<ResourceCommonDT> stones;
  for (const int id : f_GetRefineStones())
    stones.emplace_back(Good, id, tables().m_BaseGoodsSC.f_GetSC(id)->iEffectData);
  std::ranges::reverse(stones);
  const LevelNeed need = f_GetEquipRefineNeed(equip.m_EquipDT()->iColour);
  // Refining starts at level 0, so the way is counted from there, while heroes and treasures count
  // theirs from 1.
  addExp(awards, equip.m_iexpRefine + f_GetWayCost(0, equip.m_lvRefine, need), stones);
}

void addSpent(AwardList& awards, const EquipPoolDT& equip, const SC_EquipCostHistory& spent) {
  constexpr int kItsFragments = 1000;  // their id is that of the piece and so much
  add(awards, Money, eUserAttr_Money, spent.totalMoney);
  add(awards, Money, eUserAttr_Sycee, spent.totalSycee);
  add(awards, EquipFragment, equip.m_iTempleteId() + kItsFragments, spent.totalFragment);
}

}  // namespace

// The quality is the index of the payment and must lie within 0 to 7. The hero counts as one card,
// and so does each copy that went into him: quality 5 with two copies gives 16,000 * 3 = 48,000.
AwardList Returns::CardRecycle(const CardPoolDT& card, int skyStones) {
  constexpr int kSouls[] = {0, 0, 160, 400, 2200, 16'000, 48'000, 0};
  constexpr int kTokens = 30;
  const int quality = card.m_CardDT()->iImportant;
  AwardList awards;
  add(awards, Money, eUserAttr_GeneralSoul, int64_t{kSouls[quality]} * (1 + copiesIn(card)));
  addMaterials(awards, card, skyStones);
  add(awards, Good, kRedToken, quality == kRed ? kTokens : 0);
  return awards;
}

// The hero himself stays, so only the further cards come back, as fragments: three copies at 30
// fragments each give 90. Without a fragment row the amount is 0 and add drops it.
AwardList Returns::CardRebirth(const CardPoolDT& card, int skyStones) {
  const CardFragmentDT* fragments = tables().m_CardFragmentSC.f_GetSC(card.m_iTempleteId());
  AwardList awards;
  add(awards, CardFragment, card.m_iTempleteId(),
      fragments ? int64_t{copiesIn(card)} * fragments->iNeedNum : 0);
  addMaterials(awards, card, skyStones);
  return awards;
}

// Prestige depends on the colour alone, not on how far the piece was raised: colour 5 gives
// 20,000, colour 6 gives 30,000 and 40 essence besides.
AwardList Returns::EquipRecyle(const EquipPoolDT& equip, const SC_EquipCostHistory& spent) {
  constexpr int kPrestige[] = {0, 0, 80, 1000, 5000, 20'000, 30'000, 0};
  constexpr int kEssence = 40;
  const int quality = equip.m_EquipDT()->iColour;
  AwardList awards;
  add(awards, Money, eUserAttr_Prestige, kPrestige[quality]);
  addStones(awards, equip);
  add(awards, Good, kRedEssence, quality == kRed ? kEssence : 0);
  addSpent(awards, equip, spent);
  return awards;
}

AwardList Returns::EquipRebirth(const EquipPoolDT& equip, const SC_EquipCostHistory& spent) {
  AwardList awards;
  addStones(awards, equip);
  addSpent(awards, equip, spent);
  return awards;
}

AwardList Returns::TreasureRebirth(const TreasurePoolDT& treasure) {
  const LevelNeed need = f_GetTreasureIntenNeed(treasure.m_TreasureDT()->iImportant);
  const int64_t exp = treasure.m_ExpIntensify + f_GetWayCost(1, treasure.m_lvIntensify, need);
  int64_t money = exp;  // a coin was paid for each point
  AwardList awards;
  // A copy whose refining level is moved along, because the table row is looked up through the
  // record's own level. For a treasure at refining level 3 it visits 0, 1 and 2, while the real
  // record stays as it is.
  TreasurePoolDT step = treasure;
  for (step.m_lvRefine = 0; step.m_lvRefine < treasure.m_lvRefine; ++step.m_lvRefine) {
    const TreasureRefineConsumeDT* row = step.f_GetTreasureRefinePillNum();
    if (!row) break;
    add(awards, Treasure, treasure.m_iTempleteId(), row->iTreasureNum);
    add(awards, Good, kTreasurePill, row->iRefineNum);
    money += row->iGoldNum;
  }

  std::vector<ResourceCommonDT> food;
  for (const TreasureDT* row : tables().m_TreasureSC.f_GetAll())
    if (row->isOnlyFood()) food.emplace_back(Treasure, row->iId, row->iExp);
  std::ranges::stable_sort(food, std::greater(), &ResourceCommonDT::mResourceNum);
  // The coins below are paid for the full experience, including the part that this split loses.
  addExp(awards, exp, food);
  add(awards, Money, eUserAttr_Money, money);
  return awards;
}
