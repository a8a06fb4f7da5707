// What a client may ask of the local server.
#include "fuzz.h"
#include "net/codec/socket_buf.h"
#include "server/realm.h"

namespace {

constexpr int32_t kNoon = 1'780'286'400;  // of a Monday, when most things are open

// Every request there is, each with so many numbers of this kind.
Bytes everythingAsks(int32_t number) {
  constexpr int kNumbers = 8;
  CreateSocketBuf body, input;
  for (int i = 0; i < kNumbers; ++i) body.f_Add(number);
  for (const MessageInfo& message : messageCatalogue()) {
    if (message.record) continue;
    input.f_Add(int32_t{message.command});
    input.f_Add(static_cast<int32_t>(body.f_GetBuf().size()));
    input.f_Add(body.f_GetBuf());
  }
  return input.f_GetBuf();
}

}  // namespace

// Requests one after another: command, length, body.
int fuzz_requests(const uint8_t* data, std::size_t size) {
  constexpr int kLeader = 1000;
  server::Clock clock;
  clock.set(kNoon);
  server::Realm realm(clock, {});
  realm.isRich = true;
  server::Player& player = realm.addPlayer("tiger");
  player.role.szRoleName = "阿虎";
  player.role.attr[eUserAttr_MainCard] = kLeader;
  realm.furnish(player);
  ReadBuf input;
  input.f_Save({data, size}, static_cast<int>(size));
  try {
    for (;;) {
      const CommandId command = input.f_ReadInt();
      const auto body = input.f_ReadBuf(input.f_ReadInt());
      if (!body) continue;
      realm.carryOut(command, [&] {
        ReadBuf request;
        request.f_Save(*body, static_cast<int>(body->size()));
        return realm.answer(player, command, request);
      });
    }
  } catch (const std::out_of_range&) {
  }
  return 0;
}

FuzzInputs good_requests() {
  constexpr int32_t kByteEach = 0x01010101;  // 1, where a request reads single bytes
  return {everythingAsks(1),
          everythingAsks(2),
          everythingAsks(kByteEach),
          everythingAsks(-1),
          everythingAsks(std::numeric_limits<int32_t>::min()),
          everythingAsks(std::numeric_limits<int32_t>::max())};
}
