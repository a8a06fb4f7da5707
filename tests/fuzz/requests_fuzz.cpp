// What a client may ask of the local server.
#include "fuzz.h"
#include "packets.h"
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
    addPacket(input, message.command, body.f_GetBuf());
  }
  return input.f_GetBuf();
}

}  // namespace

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
  forEachPacket(data, size, [&](CommandId command, const auto& body) {
    realm.carryOut(command, [&] {
      ReadBuf request;
      request.f_Save(body, static_cast<int>(body.size()));
      return realm.answer(player, command, request);
    });
  });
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
