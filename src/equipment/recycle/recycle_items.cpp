/*
 * Lists what can be recycled or reborn from the hero, equipment and treasure pools, and adds up
 * what it brings. A list is built by sorting a pool, keeping what passes isOffered and turning the
 * records into plain RecycleItems, which hold an id and no pointer to the record. The returns are
 * worked out later from those ids: the server is asked about one item after the other, and after
 * an answer the record is looked up afresh, as it may have gone in the meantime.
 */
#include "equipment/recycle/recycle_items.h"

#include "cards/card_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/recycle/recycling.h"
#include "equipment/recycle/returns.h"
#include "equipment/treasure_pool.h"
#include "playerdata/data_pool.h"
#include "tables/cards/awaken_card.h"
#include "team/team_pool.h"
#include "ui/ask_in_turn.h"

namespace {

using enum EM_ResourceType;
using Mode = EM_RecyleOrRebirth;

constexpr int kBlue = 3;

RecycleItem itemOf(const CardPoolDT& card) {
  constexpr int kStars = 6;
  return {.id = card.iId(),
          .thing = {Card, card.m_iTempleteId(), 0},
          .level = card.m_iLv,
          .step = card.m_iEvolveLv(),
          .stars = card.m_iLvAwaken / AwakenCardDT::kLevelsOfAStar,
          .allStars = card.m_iLvAwaken > 0 ? kStars : 0};
}
RecycleItem itemOf(const EquipPoolDT& equip) {
  return {.id = equip.iId(),
          .thing = {Equip, equip.m_iTempleteId(), 0},
          .level = equip.m_lvIntensify,
          .step = equip.m_lvRefine,
          .stars = equip.m_sstars,
          .allStars = equip.m_iMaxStars()};
}
RecycleItem itemOf(const TreasurePoolDT& treasure) {
  return {.id = treasure.iId(),
          .thing = {Treasure, treasure.m_iTempleteId(), 0},
          .level = treasure.m_lvIntensify,
          .step = treasure.m_lvRefine};
}

// The stones of his sky destiny are counted by the server.
bool hasReturns(const CardPoolDT& card) {
  // The stones are passed as 0 because their number is not known before the server answers, so the
  // level and experience of sky destiny are tested by themselves.
  return card.uSkyDestinyLv > 0 || card.uSkyDestinyExp > 0 ||
         !Returns::CardRebirth(card, 0).empty();
}

// The leader is tested before the team, so that his place in it does not keep him from rebirth; he
// cannot be recycled. Others must be out of both the team and the reinforcements.
bool isOffered(const CardPoolDT& card, Mode mode) {
  const TeamPool& team = *pools().m_TeamPool;
  const bool isRebirth = mode == Mode::CardRebirth;
  if (card.isLeader()) return isRebirth && hasReturns(card);
  if (team.f_CheckInTeamByKeyId(card.iId()) || team.f_CheckInReinforce(card.iId())) return false;
  return !isRebirth || hasReturns(card);
}
// Strengthening counts as raised from level 2, refining and stars from 1. A raised piece of colour
// 3 can be recycled but is not offered for rebirth, which takes colour 4 and up.
bool isOffered(const EquipPoolDT& equip, Mode mode) {
  if (pools().m_TeamPool->f_GetTeamPoolDTForEquip(equip.iId())) return false;
  const bool isRaised = equip.m_lvRefine > 0 || equip.m_iexpRefine > 0 || equip.m_sstars > 0 ||
                        equip.m_sexpStars > 0 || equip.m_lvIntensify > 1;
  return mode == Mode::EquipRecyle || (isRaised && equip.m_EquipDT()->iColour > kBlue);
}
bool isOffered(const TreasurePoolDT& treasure, Mode) {
  return !pools().m_TeamPool->f_GetTeamPoolDTForTreasure(treasure.iId()) &&
         !TreasurePool::f_IsSpare(treasure);
}

// Each pool has the best first.
template <class Pool>
RecycleItems offeredOf(Pool& pool, Mode mode) {
  pool.f_SortList();
  RecycleItems items;
  for (const auto& one : pool.f_GetAllKnown())
    if (isOffered(*one, mode)) items.push_back(itemOf(*one));
  std::ranges::reverse(items);
  return items;
}

// What one of them brings, once the server has told what it has cost. What has gone brings nothing.
AwardList returnsOf(Mode mode, int64_t id) {
  const CardPool& cards = *pools().m_CardPool;
  const EquipPool& equips = *pools().m_EquipPool;
  const auto of = [id](const auto& pool, auto returns, const auto&... spent) {
    const auto thing = pool.f_GetForId(id);
    return thing ? returns(*thing, spent...) : AwardList();
  };
  switch (mode) {
    case Mode::CardRecyle:
      return of(cards, Returns::CardRecycle, cards.m_SkyDestinyCost());
    case Mode::CardRebirth:
      return of(cards, Returns::CardRebirth, cards.m_SkyDestinyCost());
    case Mode::EquipRecyle:
      return of(equips, Returns::EquipRecyle, equips.m_EquipCostHistory());
    case Mode::EquipRebirth:
      return of(equips, Returns::EquipRebirth, equips.m_EquipCostHistory());
    case Mode::TreasureRebirth:
      return of(*pools().m_TreasurePool, Returns::TreasureRebirth);
    case Mode::None:
      break;
  }
  return {};
}

// Treasures have nothing to ask for, so the success callback runs at once, within this call.
void askCosts(const RecycleItem& item, SocketCallbackDT callbacks) {
  if (item.thing.mResourceType == Card)
    return pools().m_CardPool->f_GetCardSkyNum(item.id, std::move(callbacks));
  if (item.thing.mResourceType == Equip)
    return pools().m_EquipPool->f_GetEquipCostHistory(item.id, std::move(callbacks));
  callbacks.m_ccCallbackSuc(OR_Succeed);
}

}  // namespace

RecycleItems f_GetRecycleItems(Mode mode) {
  switch (mode) {
    case Mode::EquipRecyle:
    case Mode::EquipRebirth:
      return offeredOf(*pools().m_EquipPool, mode);
    case Mode::CardRecyle:
    case Mode::CardRebirth:
      return offeredOf(*pools().m_CardPool, mode);
    case Mode::TreasureRebirth:
      return offeredOf(*pools().m_TreasurePool, mode);
    case Mode::None:
      break;
  }
  return {};
}

RecycleItems f_GetAutoItems(Mode mode) {
  if (f_IsRebirth(mode)) return {};
  RecycleItems items = f_GetRecycleItems(mode);
  std::erase_if(items, [](const RecycleItem& item) { return item.thing.mImportant() > kBlue; });
  // The list begins with the least precious, so the cut keeps those: of eight that are left five
  // stay, of three all three.
  items.resize(std::min(items.size(), kMostRecycled));
  return items;
}

void f_AskReturns(Mode mode, const RecycleItems& items, std::shared_ptr<AwardList> returns,
                  SocketCallbackDT callbacks) {
  std::vector<RequestStep> steps;
  for (const RecycleItem& item : items) {
    // The captures are copies, so item and list last until the answer, which may come after this
    // function has returned.
    steps.push_back([=](SocketCallbackDT next) {
      const auto add = [=, then = next.m_ccCallbackSuc](const Arg& result) {
        // The cost getters take no id, so what they hold must be read for this item before then()
        // lets the next question go out.
        addAwards(*returns, returnsOf(mode, item.id));
        then(result);
      };
      askCosts(item, {add, next.m_ccCallbackFail});
    });
  }
  f_AskInTurn(std::move(steps), std::move(callbacks));
}
