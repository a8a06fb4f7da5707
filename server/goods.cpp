// What players own and spend: stacks that hold a number, and single pieces.
#include "net/messages/goods.h"

#include "framework/util/math.h"
#include "legion/legion_skill_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/equipment/treasure.h"

namespace server {

namespace {

// Looks for the stack of this kind and writes it back with the new count. A refusal returns false
// before anything is stored, and a stack that comes to 0 is removed instead of kept. With 5 held,
// by = -5 leaves 0 and removes the stack, while by = -6 gives -1 and changes nothing.
template <class Stack>
bool changeStack(Player& player, int32_t kind, int64_t by) {
  Stack stack;
  for (const Stack& one : player.all<Stack>()) {
    if (one.tempId == kind) stack = one;
  }
  // These names refer to the fields of stack itself, so assigning to them changes what is put
  // below. It works for a type with just these three fields in this order.
  auto& [id, tempId, count] = stack;
  const int64_t left = count + by;
  if (left < 0) return false;
  if (id == 0) id = player.newId();
  tempId = kind;
  count = ccMath::f_ToInt(left);
  if (count > 0) {
    player.put(stack);
  } else {
    player.remove<Stack>(id);
  }
  return true;
}

// Here by counts records: a piece added or taken is one with its own id. With three of a kind, by
// = -2 removes the first two that the player's list gives, and by = -4 is refused because 3 - 4 is
// below 0.
template <class Piece>
bool changePieces(Player& player, int32_t kind, int64_t by) {
  std::vector<Piece> pieces = player.all<Piece>();
  std::erase_if(pieces, [kind](const Piece& piece) { return piece.tempId != kind; });
  if (std::ssize(pieces) + by < 0) return false;
  // The check above keeps the index within pieces.
  for (int i = 0; i < -by; ++i) player.remove<Piece>(pieces[i].id);
  for (int i = 0; i < by; ++i) {
    Piece piece{.id = player.newId(), .tempId = static_cast<decltype(Piece::tempId)>(kind)};
    // Decided at compile time for the type of Piece, so that one template also serves types that
    // lack some of these fields.
    if constexpr (requires { piece.lv; }) piece.lv = 1;
    if constexpr (requires { piece.lvIntensify; }) piece.lvIntensify = 1;
    if constexpr (requires { piece.Num; }) piece.Num = 1;
    player.put(piece);
  }
  return true;
}

// Those that are only fed to others lie together.
bool changeTreasures(Player& player, int32_t kind, int64_t by) {
  const TreasureDT* row = gameData().m_TreasureSC.f_GetSC(kind);
  if (!row || !row->isOnlyFood()) return changePieces<SC_TreasureInfo>(player, kind, by);
  const std::vector<SC_TreasureInfo> all = player.all<SC_TreasureInfo>();
  const auto same = std::ranges::find(all, kind, &SC_TreasureInfo::tempId);
  SC_TreasureInfo stack =
      same != all.end() ? *same
                        : SC_TreasureInfo{.id = player.newId(), .tempId = kind, .lvIntensify = 1};
  if (stack.Num + by < 0) return false;
  stack.Num = ccMath::f_ToInt(stack.Num + by);
  stack.Num > 0 ? player.put(stack) : player.remove<SC_TreasureInfo>(stack.id);
  return true;
}

// Gives a copy, so a change to the leader takes effect when the card is put back. Without a
// matching card it is a default one.
SC_CardInit leaderOf(const Player& player) {
  for (const SC_CardInit& card : player.all<SC_CardInit>()) {
    if (card.tempId == player.attribute(eUserAttr_MainCard)) return card;
  }
  return {};
}

// What his legion has taught him adds to all that he learns.
int withBonus(const Player& player, int experience) {
  const auto [skill, level] = player.find<SC_LegionPersionSkillInfo>(LegionSkillPool::kExpSkill)
                                  .value_or(SC_LegionPersionSkillInfo{});
  return experience +
         GameFormula::f_Exp2AddExp(experience, LegionSkillPool::f_GetLegionSkillDT(skill, level));
}

// The leader's experience is the player's.
bool learn(Player& player, int64_t experience) {
  SC_CardInit leader = leaderOf(player);
  PlayerLevelInfo level;
  level.f_UpdateInfo(leader.lv, leader.uExp);
  level.f_AddExp(withBonus(player, ccMath::f_ToInt(experience)));
  leader.lv = static_cast<int16_t>(level.m_iAddLv());
  leader.uExp = level.m_iAddExp();
  // Has to come before the put: level() reads the stored leader, so afterwards the difference
  // would be 0. From level 10 to 12 it notes 2.
  const int gained = leader.lv - player.level();
  player.put(leader);
  if (gained > 0) note(player, Deed::LevelGained, gained);
  return true;
}

const std::map<EM_UserAttr, Deed> kSpending = {
    {eUserAttr_Sycee, Deed::SyceeSpent},       {eUserAttr_Energy, Deed::EnergySpent},
    {eUserAttr_Fame, Deed::FameSpent},         {eUserAttr_BattleFeat, Deed::FeatsSpent},
    {eUserAttr_Prestige, Deed::PrestigeSpent}, {eUserAttr_GeneralSoul, Deed::GeneralSoulsSpent},
};

// Sycee that was refunded earlier does not count as spent a second time. With 30 refunded and 50
// spent, 20 are noted and no refund is left; with 50 refunded and 30 spent, nothing is noted and
// 20 remain for the next time.
void noteSpending(Player& player, EM_UserAttr which, int amount) {
  const auto spent = kSpending.find(which);
  if (spent == kSpending.end()) return;
  if (which == eUserAttr_Sycee) {
    int32_t& refunded = player.state<Refunds>().sycee;
    const int again = std::min(refunded, amount);
    refunded -= again;
    amount -= again;
  }
  if (amount > 0) note(player, spent->second, amount);
}

bool changeAttribute(Player& player, int32_t id, int64_t by) {
  const auto which = static_cast<EM_UserAttr>(id);
  if (which == eUserAttr_Exp) return learn(player, by);
  const int64_t left = player.attribute(which) + by;
  if (left < 0) return false;
  player.attribute(which, ccMath::f_ToInt(left));
  if (by < 0) noteSpending(player, which, static_cast<int>(-by));
  return true;
}

using enum EM_ResourceType;

const std::map<EM_ResourceType, bool (*)(Player&, int32_t id, int64_t by)> kChanges = {
    {Money, changeAttribute},
    {Good, changeStack<SC_ItemInit>},
    {AwakenEquip, changeStack<SC_AwakenEquipInfo>},
    {Card, changePieces<SC_CardInit>},
    {CardFragment, changeStack<SC_CardFragmentInfo>},
    {Equip, changePieces<SC_EquipInfo>},
    {EquipFragment, changeStack<SC_EquipFragmentInfo>},
    {Treasure, changeTreasures},
    {TreasureFragment, changeStack<SC_TreasureFragmentInfo>},
    {Fashion, changePieces<SC_FashionInfo>},
};

}  // namespace

// A type that kChanges does not list makes at() throw std::out_of_range; false means that the
// player has too little.
bool Player::change(EM_ResourceType type, int32_t id, int64_t by) {
  return kChanges.at(type)(*this, id, by);
}

int Player::level() const {
  return leaderOf(*this).lv;
}

int Player::vipLevel() const {
  return f_GetVipLv(attribute(eUserAttr_Vip));
}

int Player::privilege(int which) const {
  return GetTimesByVip(which, vipLevel());
}

}  // namespace server
