/*
 * Runs a Bout on the realm's random numbers and hands back its result. fight also flattens the
 * finished bout into bytes, packs them and sends them to the player, while fightUnseen sends
 * nothing.
 */
#include "server/fight/fight.h"

#include "framework/util/math.h"
#include "framework/util/zip_tools.h"
#include "server/fight/bout.h"
#include "server/realm.h"

namespace server {

namespace {

// Roles come first, then each turn with its attacks, each attack with its hits. Every level is
// announced by a count before it, so the order must stay, and the bout must have run.
Bytes recordOf(const Bout& bout) {
  CreateSocketBuf record;
  for (const stRoleInfor& role : bout.roles()) record.f_Add(role);
  record.f_Add(stFightInfor{.iMaxTurn = static_cast<int>(bout.turns().size()), .iWaves = 1});
  for (int number = 0; const Bout::Turn& turn : bout.turns()) {
    record.f_Add(stTurnInfor{.m_iCurTurns = ++number, .iAttacks = static_cast<int>(turn.size())});
    for (const Bout::Attack& attack : turn) {
      record.f_Add(attack.head);
      for (const stBeAttackInfor& hit : attack.hits) record.f_Add(hit);
    }
  }
  return record.f_GetBuf();
}

}  // namespace

FightResult fight(Player& player, const Side& own, const Side& enemies) {
  Bout bout(player.realm.random, own, enemies);
  const FightResult result = bout.run();
  const Bytes record = recordOf(bout);
  const Bytes packed = ZipTools::ccCompressRaw(record);
  // The size before packing goes along with the packed bytes and their own count.
  player.send(SocketCommand::SC_FightRet,
              joinBody(RouteMode::Buffer1, {.values = {ccMath::f_ToInt(record.size())},
                                            .count = ccMath::f_ToInt(packed.size()),
                                            .bytes = packed}));
  return result;
}

FightResult fightUnseen(Player& player, const Side& own, const Side& enemies) {
  return Bout(player.realm.random, own, enemies).run();
}

}  // namespace server
