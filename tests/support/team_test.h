// A player with heroes and gear. There is one of each kind, and its id is that of the kind.
#pragma once

#include "cards/card_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/treasure_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/pools_test.h"
#include "team/team_pool.h"

namespace test {

// Plays the server's part: the helpers build records and push them through the socket of their
// command, so the pools change by the same path as in play. As ids equal kinds, a test can pass a
// kind wherever an id is wanted, as in place() and reinforce().
struct TeamTest : PoolsTest {
  using Kinds = std::vector<int>;
  static constexpr int kLeader = 1000;

  // The tutorial is behind him.
  TeamTest() { push(SocketCommand::SC_NewbieStep, std::vector<CMsc_SC_NewbieStep>{{1, {-99, 1}}}); }

  // The record holds kind and level in 16 bits, so both have to stay below 32768.
  static SC_CardInit hero(int kind, int level = 1) {
    return {.id = kind, .tempId = static_cast<int16_t>(kind), .lv = static_cast<int16_t>(level)};
  }
  // Goes out with push()'s default change, Start; a test that needs another, such as Gained,
  // pushes the records itself.
  void ownHeroes(const Kinds& kinds, int level = 1) {
    std::vector<SC_CardInit> heroes;
    for (const int kind : kinds) heroes.push_back(hero(kind, level));
    push(SocketCommand::SC_CardInit, heroes);
  }
  void ownEquips(const Kinds& kinds, int level = 1) {
    std::vector<SC_EquipInfo> equips;
    for (const int kind : kinds)
      equips.push_back({.id = kind, .tempId = kind, .lvIntensify = static_cast<int16_t>(level)});
    push(SocketCommand::SC_EquipInfo, equips);
  }
  void ownTreasures(const Kinds& kinds, int level = 1) {
    std::vector<SC_TreasureInfo> treasures;
    for (const int kind : kinds) {
      treasures.push_back(
          {.id = kind, .tempId = kind, .Num = 1, .lvIntensify = static_cast<int16_t>(level)});
    }
    push(SocketCommand::SC_TreasureInfo, treasures);
  }
  // The hero fights from this place, and wears these by their parts.
  void place(int position, int kind, std::array<int64_t, 6> worn = {}) {
    // Worn pieces are named by id, with 0 for a bare part: {3016, 0, 0, 0, 5004, 0} is a weapon in
    // the first part and a treasure in the fifth.
    push(SocketCommand::SC_FormationInfo,
         std::vector<SC_FormationInfo>{{static_cast<uint8_t>(position), kind, worn}});
  }
  // All six places go out in one record, so those left at 0 are sent as empty.
  void reinforce(std::array<int64_t, 6> kinds) {
    push(SocketCommand::SC_ReinforceInfo, SC_ReinforceInfo{kinds});
  }
  // The stack's id is its kind too, so a second call names the same stack with a new number.
  void ownGoods(int kind, int num) {
    push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{kind, kind, num}});
  }
  // The value is the new amount, not an addition to the old one.
  void own(EM_UserAttr money, int value) {
    push(SocketCommand::SC_UserAttr,
         std::vector<SC_UserAttr>{{static_cast<uint8_t>(money), value}});
  }

  // These can be bound here because the base constructor has already set up the pools.
  CardPool& cards = *pools().m_CardPool;
  TeamPool& team = *pools().m_TeamPool;
};

}  // namespace test
