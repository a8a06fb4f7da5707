/*
 * Keeps the line-up as the server tells it and answers who fights, what is worn and how strong it
 * is. Messages bring ids only; f_Relink resolves them through the pools of cards, equipment and
 * treasures and builds the index that the quick questions read. It then renews fates, drops the
 * cached power and reports achievements, before the UI is told. Requests only ask the server, and
 * the line-up changes when its messages arrive.
 */
#include "team/team_pool.h"

#include <ranges>

#include "cards/card_pool.h"
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/treasure_pool.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/properties/gear_property.h"
#include "team/battle_form_pool.h"
#include "team/card_fate.h"

namespace {

constexpr std::size_t kHeroes = 6;

// The places of a hero that hold something, all heroes together.
template <class Piece>
std::vector<std::shared_ptr<Piece>> wornOf(const auto& entries, auto places) {
  // The member pointer picks equipment or treasures; empty places are left out, so positions in
  // the result say nothing about where a piece is worn.
  std::vector<std::shared_ptr<Piece>> worn;
  for (const auto& entry : entries) {
    std::ranges::copy_if((*entry).*places, std::back_inserter(worn),
                         [](const auto& piece) { return piece != nullptr; });
  }
  return worn;
}

}  // namespace

TeamPool::TeamPool() : ListPool(SocketCommand::SC_FormationInfo) {
  addsUnknown = true;
}

void TeamPool::RegSocketMessage() {
  ListPool::RegSocketMessage();
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_ReinforceInfo, this,
                                         &TeamPool::onReinforcements);
}

// --- What the server tells ---

void TeamPool::f_Read(TeamPoolDT& entry, const SC_FormationInfo& message) {
  // Only ids are stored here. The pointers of the record still show the former hero and gear until
  // link resolves them.
  entry.m_iCardId = message.cardId;
  entry.m_aEqupId = message.equipId;
}

// Nobody stands outside the six places.
void TeamPool::f_Take(const Ref& entry, const SC_FormationInfo& message, EM_Change change) {
  // Positions 0 to 5 pass; eFormationPos_Pet, which is 6, and those after it are dropped. The
  // counting of full line-ups against kHeroes builds on this.
  if (message.eFormationPos < kHeroes) ListPool::f_Take(entry, message, change);
}

void TeamPool::onReinforcements(const SC_ReinforceInfo& message) {
  reinforcementIds_ = message.cardId;
  // Relinked before the broadcast, so that listeners already find the new index.
  f_Relink();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
}

void TeamPool::f_ListChanged() {
  f_Relink();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
}

void TeamPool::f_Relink() {
  // The old heroes are kept aside because emptying the index would lose those who leave, and their
  // fates must be renewed too.
  const Cards before = std::move(index_.cards);
  index_ = {};
  for (const Ref& entry : f_GetAll()) link(entry);
  for (std::size_t place = 0; place < reinforcements_.size(); ++place) {
    // An id that the card pool cannot resolve leaves the place null and puts nothing in the index.
    const auto card = pools().m_CardPool->f_GetForId(reinforcementIds_[place]);
    reinforcements_[place] = card;
    if (!card) continue;
    index_.reinforcements.insert(card->iId());
    index_.reinforcingKinds.insert(card->m_iTempleteId());
  }
  // Also of those who have just left.
  for (const auto& card : before) f_UpdateCardFate(*card);
  // Fates wait until the index is complete, because they ask for kinds among all fighters and
  // reinforcements; computed while linking, they would miss the later places. Whoever stays is
  // done twice, with the same result.
  for (const auto& card : index_.cards) f_UpdateCardFate(*card);
  pools().m_TariningAndTacticalPool->f_Relink();
  // Only drops the cached power; it is summed when next asked for.
  f_AttributesChanged();
  tellProgress();
}

void TeamPool::link(const Ref& entry) {
  // Without a card the place is missing from the card index, but its gear is still linked below.
  entry->m_CardPoolDT = pools().m_CardPool->f_GetForId(entry->m_iCardId);
  if (const auto& card = entry->m_CardPoolDT) {
    index_.places[card->iId()] = entry;
    index_.cards.push_back(card);
    index_.kinds.insert(card->m_iTempleteId());
  }
  // Both kinds share one array of ids: equipment takes indexes 0 to 3, treasures start at 4. The
  // right treasure, i = 1, thus reads index 5.
  const auto wear = [&](auto& places, std::size_t first, const auto& pool, Places& index) {
    for (std::size_t i = 0; i < places.size(); ++i) {
      const int64_t id = entry->m_aEqupId[first + i];
      places[i] = pool.f_GetForId(id);
      // The id is indexed even if its pool has no piece for it yet. Zero is left out, or all empty
      // places would share one key and a search for 0 would find a hero.
      if (id != 0) index[id] = entry;
    }
  };
  wear(entry->m_aEquipPoolDT, 0, *pools().m_EquipPool, index_.equips);
  wear(entry->m_aTreamPoolDT, entry->m_aEquipPoolDT.size(), *pools().m_TreasurePool,
       index_.treasures);
}

// What achievements ask of the line-up. The lowest level counts when all places are taken.
void TeamPool::tellProgress() const {
  using enum EM_AchievementTaskCondition;
  // Five heroes give 0 whatever their levels; six with levels 30 to 80 give 30. The test also
  // keeps min from an empty range, which it does not allow.
  const auto lowest = [this](auto level) {
    if (index_.cards.size() < kHeroes) return 0;
    return std::ranges::min(index_.cards | std::views::transform([level](const auto& card) {
                              return std::invoke(level, *card);
                            }));
  };
  const auto heroesWith = [this](EM_EquipPart first, EM_EquipPart last) {
    return static_cast<int>(std::ranges::count_if(f_GetAll(), [&](const Ref& entry) {
      const auto ids = entry->m_aEqupId.begin();
      // Parts count from 1 and both ends are included: weapon 1 to belt 4 searches indexes 0 to 3,
      // the treasures 5 and 6 search 4 and 5. Finding no 0 means that all of them are filled.
      return std::find(ids + first - 1, ids + last, 0) == ids + last;
    }));
  };
  f_TaskAchvUpdateProgress(eAchv_Formation6CardLv, lowest(&CardPoolDT::m_iLv));
  f_TaskAchvUpdateProgress(eAchv_Formation6CardEvolve, lowest(&CardPoolDT::m_iEvolveLv));
  f_TaskAchvUpdateProgress(eAchv_Formation6CardAwaken, lowest(&CardPoolDT::m_iLvAwaken));
  f_TaskAchvUpdateProgress(eAchv_4EquipFormationCards,
                           heroesWith(eEquipPart_Weapon, eEquipPart_Belt));
  f_TaskAchvUpdateProgress(eAchv_2TreasureFormationCards,
                           heroesWith(eEquipPare_MagicLeft, eEquipPare_MagicRight));
}

// --- Who and what is in it ---

TeamPool::Equips TeamPool::f_GetEquips() const {
  return wornOf<EquipPoolDT>(f_GetAll(), &TeamPoolDT::m_aEquipPoolDT);
}

TeamPool::Treasures TeamPool::f_GetTreasures() const {
  return wornOf<TreasurePoolDT>(f_GetAll(), &TeamPoolDT::m_aTreamPoolDT);
}

std::shared_ptr<CardPoolDT> TeamPool::f_GetFormationPosCardPoolDT(EM_FormationPos position) const {
  const Ref entry = f_GetForId(position);
  return entry ? entry->m_CardPoolDT : nullptr;
}

TeamPool::Ref TeamPool::find(const Places& places, int64_t id) {
  const auto found = places.find(id);
  return found == places.end() ? nullptr : found->second;
}

// --- Strength ---

RoleProperty TeamPool::f_GetCardAllProperty(CardPoolDT& card) const {
  const Ref place = f_GetTeamPoolDTForCard(card.iId());
  // Stands in for a hero outside the line-up, who is then reckoned without gear. It must outlive
  // the reference below.
  const TeamPoolDT nothing;
  const TeamPoolDT& worn = place ? *place : nothing;
  return RolePropertyTools::f_Disp(card, worn.m_aEquipPoolDT,
                                   pools().m_BattleFormPool->iDestinyProgress(),
                                   worn.m_aTreamPoolDT, index_.cards);
}

int TeamPool::f_GetTotalBattlePower() {
  // Holds until f_AttributesChanged drops it; whatever alters attributes has to call that, or the
  // old sum is returned.
  if (power_) return *power_;
  int64_t sum = 0;
  // What somebody gives to the others is known once he was summed himself.
  for (bool isSettled = false; !isSettled;) {
    // Summing a hero may change his m_OtherProperty, which those summed before him have not seen.
    // So the pass is repeated, with a fresh sum, until one leaves all of them unchanged: if the
    // third hero changes in pass one, pass two counts him for the first as well, and is the last
    // if nothing changes again.
    isSettled = true;
    sum = 0;
    for (const auto& card : index_.cards) {
      const OtherProperty before = card->m_OtherProperty;
      sum += RolePropertyTools::f_GetBattlePower(f_GetCardAllProperty(*card));
      // One change is enough to make the pass unsettled; later heroes cannot undo that.
      isSettled = isSettled && before == card->m_OtherProperty;
    }
  }
  // The sum is kept in 64 bits and narrowed only here.
  power_ = ccMath::f_ToInt(sum);
  f_TaskAchvUpdateProgress(EM_AchievementTaskCondition::eAchv_Power, *power_);
  return *power_;
}

int TeamPool::f_GetMasterLevel(EM_Master master, EM_FormationPos position) const {
  const Ref entry = f_GetForId(position);
  if (!entry) {
    MessageBox::ASSERT("错误，未找到该位置卡牌装备信息");
    return -1;
  }
  const std::optional<int> level =
      f_GetLevelForMaster(master, entry->m_aEquipPoolDT, entry->m_aTreamPoolDT);
  // Differs from 0, which means that the level is known but no row is reached.
  if (!level) return -1;
  // Counts the rows of this master up to the level: rows at 10, 20 and 30 with level 25 give 2.
  return static_cast<int>(std::ranges::count_if(tables().m_MasterSC.f_GetAll(), [&](auto* row) {
    return row->isOf(master) && row->iLv <= *level;
  }));
}

void TeamPool::f_UpdateCardFate(CardPoolDT& card) const {
  // The place is null for reinforcements as well, since only fighters have one.
  card.m_aFateList = f_GetCardFates(card.m_iTempleteId(), f_GetTeamPoolDTForCard(card.iId()).get(),
                                    [this](int kind) { return f_CheckHaveCardForTemp(kind); });
}

// --- Requests ---

void TeamPool::f_ChangeTeamCard(EM_FormationPos position, int64_t cardId,
                                SocketCallbackDT callbacks) {
  // Nothing is altered here; the pool changes once the server sends the new formation.
  ask(SocketCommand::CS_FormationChangeCard, std::move(callbacks), static_cast<uint8_t>(position),
      cardId);
}

void TeamPool::f_ChangeTeamEquip(EM_FormationPos position, int64_t id, EM_EquipPart part,
                                 SocketCallbackDT callbacks) {
  // Parts below 5 go out as equipment, 5 and 6 as treasures, so the order of EM_EquipPart decides
  // the command.
  const SocketCommand command = part < eEquipPare_MagicLeft
                                    ? SocketCommand::CS_FormationChangeEquip
                                    : SocketCommand::CS_FormationChangeTreasure;
  ask(command, std::move(callbacks), static_cast<uint8_t>(position), id,
      static_cast<uint8_t>(part));
}

void TeamPool::f_ChangeReinforce(EM_ReinforcePos position, int64_t cardId,
                                 SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ReinforceFight, std::move(callbacks), static_cast<uint8_t>(position),
      cardId);
}
