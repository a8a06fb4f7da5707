// Writes the record of a fight by hand.
#pragma once

#include <array>
#include <vector>

#include "framework/util/zip_tools.h"
#include "net/codec/socket_buf.h"
#include "net/messages/battle.h"

namespace test {

//   FightRecord fight;
//   fight.roles[0] = {.m_iId = 1, .m_iTempId = 1201, .m_iMaxHp = 1000};
//   fight.turns = {{{{1, 120111, eStay_BeforeB, 2}, {{6, 0, -300, 1}}}}};
struct FightRecord {
  struct Attack {
    stAttackInfor head;
    std::vector<stBeAttackInfor> hits;
  };
  using Turn = std::vector<Attack>;

  std::array<stRoleInfor, 12> roles{};
  std::vector<Turn> turns;

  // All twelve roles go first, also the empty ones, then the number of turns; each turn tells how
  // many attacks follow, and each attack how many hits.
  Bytes bytes() const {
    CreateSocketBuf record;
    for (const stRoleInfor& role : roles) record.f_Add(role);
    record.f_Add(stFightInfor{static_cast<int32_t>(turns.size()), 1});
    int32_t number = 0;
    for (const Turn& turn : turns) {
      record.f_Add(stTurnInfor{++number, static_cast<int32_t>(turn.size())});
      for (const Attack& attack : turn) {
        // The count is set in a copy from the hits that are really there, so whatever a test wrote
        // in iHits does not matter.
        stAttackInfor head = attack.head;
        head.iHits = static_cast<int32_t>(attack.hits.size());
        record.f_Add(head);
        for (const stBeAttackInfor& hit : attack.hits) record.f_Add(hit);
      }
    }
    return record.f_GetBuf();
  }

  // The body of the message that brings it.
  static Bytes message(const Bytes& record) {
    // Both sizes go ahead of the packed bytes, the unpacked one first.
    const Bytes packed = ZipTools::ccCompressRaw(record);
    CreateSocketBuf body;
    body.f_Add(static_cast<int32_t>(record.size()));
    body.f_Add(static_cast<int32_t>(packed.size()));
    body.f_Add(packed);
    return body.f_GetBuf();
  }
};

}  // namespace test
