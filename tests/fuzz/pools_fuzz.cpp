// What a server may tell of a player.
#include "engine/app/app.h"
#include "engine/service/files.h"
#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "fuzz.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/messages/goods.h"
#include "packets.h"
#include "playerdata/lists/list_pool.h"
#include "server/game_data.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "team/team_pool.h"

namespace {

// A client on its main scene, which has been told nothing yet.
void start() {
  // Made by the first input and never deleted, so one app serves all inputs of the process.
  static engine::App& app = *new engine::App([] {
    engine::AppOptions options;
    options.window = options.draws = false;
    options.simulatedClock = true;
    options.dataFolder = std::filesystem::temp_directory_path() / "three-kingdoms-fuzz";
    return options;
  }());
  if (!tables().f_CheckLoadSuc())
    tables().f_LoadSC(engine::files::read(server::kTableFile).value());
  (void)app;
  // Sockets and pools start over for each input, so that what one input told does not decide how
  // the next one ends.
  GameSocket::Destroy();
  ChatSocket::Destroy();
  Data_Pool::f_InitPool();
  staticValue().m_curScene = EM_Scene::GameMain;
}

// Packs all the records into the body of a single packet.
template <SockBaseDT Record>
void add(CreateSocketBuf& input, CommandId command, const std::vector<Record>& records) {
  addPacket(input, command, messageBody(command, std::span(records)));
}

// Every message there is, all numbers being this one.
Bytes everythingIs(int32_t number) {
  CreateSocketBuf input;
  for (const MessageInfo& message : messageCatalogue()) {
    if (!message.record) continue;
    Bytes record(message.record->size);
    // The remainder and the product come before the shift: i = 5 shifts by 8 and takes the second
    // byte. So the record is filled with the number over and over, low byte first.
    for (std::size_t i = 0; i < record.size(); ++i)
      record[i] = static_cast<uint8_t>(number >> i % sizeof(number) * 8);
    addPacket(input, message.command,
              messageBody(message.command, *message.record, record,
                          {.values = {number, number, number}, .text = {}}));
  }
  return input.f_GetBuf();
}

}  // namespace

int fuzz_pools(const uint8_t* data, std::size_t size) {
  start();
  // Commands outside the catalogue are passed over. The others are routed in the order of the
  // input, so a later packet meets what the earlier ones left in the pools.
  forEachPacket(data, size, [](CommandId command, const auto& body) {
    if (findMessage(command)) socketOf(command).route(command, body);
  });
  // The results are dropped. These calls and the two updates make the game work with whatever the
  // packets have left behind.
  pools().m_TeamPool->f_GetTotalBattlePower();
  pools().m_SevenActivityTaskPool->f_IsOpen();
  uiEvents().f_Update();
  gameEvents().f_Update();
  return 0;
}

FuzzInputs good_pools() {
  using enum SocketCommand;
  CreateSocketBuf all, gains;
  add(all, SC_CardInit,
      std::vector<::SC_CardInit>{{1, 1000, 60, 5, 100003, 3, 1000, 2, 7, 10}, {2, 1200, 50}});
  add(all, SC_EquipInfo, std::vector<::SC_EquipInfo>{{3, 3000, 2, 10, 0, 50, 5}, {4, 3001, 1}});
  add(all, SC_TreasureInfo, std::vector<::SC_TreasureInfo>{{5, 5004, 1, 10, 7, 3}});
  // The numbers fit the records above: 1 and 2 begin the cards, 3 and 4 the equipment, 5 the
  // treasure.
  add(all, SC_FormationInfo, std::vector<::SC_FormationInfo>{{0, 1, {3, 4, 0, 0, 5, 0}}, {1, 2}});
  add(all, SC_UserAttr, std::vector<::SC_UserAttr>{{7, 100}, {15, 30}});
  add(gains, SC_ItemInfo, std::vector<SC_ItemInit>{{1, 100, 5}, {2, 109, 99}});
  add(gains, SC_CardFragmentInfo, std::vector<::SC_CardFragmentInfo>{{1, 1100, 50}});
  add(gains, SC_RandAward, std::vector<SC_Award>{{2, 100, 5}});
  add(gains, SC_ItemRemove, std::vector<stPoolDelData>{{1}});
  // With -1 each byte of a record is 255; the other two numbers are the ends of the 32-bit range.
  return {all.f_GetBuf(), gains.f_GetBuf(), everythingIs(-1),
          everythingIs(std::numeric_limits<int32_t>::min()),
          everythingIs(std::numeric_limits<int32_t>::max())};
}
