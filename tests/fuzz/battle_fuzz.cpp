// What a server may record of a fight.
#include "../support/fight_record.h"
#include "battle/record/create_attack_buf.h"
#include "fuzz.h"

// Reads any bytes as a fight record and takes the attacks out of each turn until none is left. It
// aborts when an attack lists more entries than the whole input has room for, which would mean
// that a count was believed unchecked.
int fuzz_fightRecord(const uint8_t* data, std::size_t size) {
  CreateAttackBuf record;
  record.f_Create({data, size});
  for (int i = 0; i < record.f_GetMaxTurn(); ++i)
    while (const auto attack = record.f_GetBattleTurn(i)->f_GetCurRoleAttack())
      if (size < attack->m_aData.size() * wireSize<stBeAttackInfor>) std::abort();
  return 0;
}

FuzzInputs good_fightRecord() {
  test::FightRecord fight;
  fight.roles[0] = {1, 0, 1201, 0, 1000, 0};
  fight.roles[6] = {2, 1, 1202, 0, 1000, 0};
  fight.turns = {{{{1, 120111, 6, 4}, {{2, 2, -300, 3, 0, 0}, {1, 0, 50}}}, {{2}, {}}},
                 {{{2, 120211, 28, 1}, {{1, 99, -700}}}}};
  return {fight.bytes()};
}
