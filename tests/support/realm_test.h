// A player on the local server, and his requests: one that is refused has changed nothing.
#pragma once

#include "net/messages/goods.h"
#include "server/realm.h"
#include "support/support.h"

namespace test {

// Tests put state straight into the player with give(), add() and reachLevel(), or send a request
// through ask() and then read the state back with card() and have().
struct RealmTest : testing::Test {
  server::Clock clock;
  // Takes the clock, so the clock has to be declared above it: members are built in this order and
  // destroyed in reverse.
  server::Realm realm{clock, {}};

  RealmTest() {
    constexpr int kLeader = 1000;
    loadTables();
    server::Player& made = realm.addPlayer("tiger");
    made.role.szRoleName = "阿虎";
    made.role.attr[eUserAttr_MainCard] = kLeader;
    realm.furnish(made);
  }
  server::Player& player() { return *realm.players().front(); }
  void give(EM_ResourceType type, int id, int count) { player().give(type, id, count); }
  // Bypasses requests: the card goes straight into the player's data under a fresh id, which
  // card() later takes.
  int64_t add(int kind, int16_t level) {
    const SC_CardInit card{
        .id = player().newId(), .tempId = static_cast<int16_t>(kind), .lv = level};
    player().put(card);
    return card.id;
  }
  // A new piece of this kind: its id.
  template <class Thing>
  int64_t own(EM_ResourceType type, int kind) {
    give(type, kind, 1);
    // Takes the last entry for the new one, so it counts on give() appending.
    return player().all<Thing>().back().id;
  }
  void reachLevel(int16_t level) {
    SC_CardInit leader = player().all<SC_CardInit>().front();
    leader.lv = level;
    player().put(leader);
  }
  // value() throws when there is no such card, so a wrong id ends the test.
  SC_CardInit card(int64_t id) { return player().find<SC_CardInit>(id).value(); }
  // Looks at the first stack of the kind only.
  int have(int kind) {  // of these goods
    for (const SC_ItemInit& stack : player().all<SC_ItemInit>())
      if (stack.tempId == kind) return stack.iNum;
    return 0;
  }

  void emptyAwardCentre() {
    // Takes a fresh id as the upper bound and tries each one down to 1, so ids that name no award
    // are asked for too and may be refused.
    for (int64_t id = player().newId(); id > 0; --id) ask(SocketCommand::CS_AwardCenterRecv, id);
  }

  // The values are written in the order given, so their types and order have to be those of the
  // request's fields.
  template <class... Values>
  int32_t ask(CommandId command, const Values&... values) {
    CreateSocketBuf body;
    (body.f_Add(values), ...);
    // Packed before the request runs, so that a refusal can be compared with it byte for byte.
    const Bytes sent = body.f_GetBuf(), before = server::pack(player());
    const int32_t result = realm.carryOut(command, [&] {
      ReadBuf request;
      request.f_Save(sent, static_cast<int>(sent.size()));
      return realm.answer(player(), command, request);
    });
    if (result != OR_Succeed) {
      EXPECT_EQ(server::pack(player()), before);
    }
    return result;
  }
};

}  // namespace test
