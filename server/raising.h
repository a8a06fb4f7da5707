// Requests that raise one thing of a player: a hero, a piece of equipment, a treasure.
#pragma once

#include "server/realm.h"

namespace server {

template <class Record, SockBaseDT Message>
struct Raised {
  Player& player;
  const Record& before;  // as the player's client knows it
  Message& after;        // as it will be
};

// They begin with its id. What refuses them changes nothing.
//   using Piece = Raised<EquipPoolDT, SC_EquipInfo>;
//   int32_t refine(const Piece& piece, ReadBuf& request);
//
//   realm.on(SocketCommand::CS_EquipRefine, raising(refine, eOR_EquipError));
template <class Record, SockBaseDT Message>
Realm::Answer raising(int32_t (*raise)(const Raised<Record, Message>& thing, ReadBuf& request),
                      int32_t notThere) {
  return [=](Player& player, ReadBuf& request) -> int32_t {
    auto after = player.find<Message>(request.f_ReadLong());
    if (!after) return notThere;
    Record before;
    before.iId(after->id);
    before.f_UpdateInfo(*after);
    const int32_t result = raise({player, before, *after}, request);
    if (result == OR_Succeed) player.put(*after);
    return result;
  };
}

}  // namespace server
