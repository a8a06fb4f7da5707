// A player whose pools a test fills as the server does.
#pragma once

#include "framework/game/events.h"
#include "framework/game/session.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "services/static_value.h"
#include "support/app_test.h"

namespace test {

struct PoolsTest : AppTest {
  PoolsTest() {
    loadTables();
    Data_Pool::f_InitPool();
  }

  void push(CommandId command, const Bytes& body) { socketOf(command).route(command, body); }
  // Sends one record, or a list of them with its kind of change.
  template <SockBaseDT Record>
  void push(CommandId command, const Record& record) {
    push(command, messageBody(command, record));
  }
  template <SockBaseDT Record>
  void push(CommandId command, const std::vector<Record>& records,
            EM_Change change = EM_Change::Start) {
    const BodyExtras extras{.values = {static_cast<int32_t>(change)}, .text = {}};
    socketOf(command).route(command, messageBody(command, std::span(records), extras));
  }
  void remove(CommandId command, int64_t id) { push(command, stPoolDelData{id}); }
  // Ends a request on the game's connection.
  static void answer(CommandId request, int32_t result = OR_Succeed) {
    GameSocket::GetInstance().answer(request, result);
  }

  // What the game takes for the server's time; it runs a little behind what the server says.
  static void time(int64_t now) {
    const auto hear = [](int64_t time) { session().m_iNewServerTime(static_cast<int>(time)); };
    hear(now);
    hear(now + (now - session().f_GetServerTime()));
  }

  // What a red dot counts.
  static int dots(EM_ReddotMsgType dot) { return pools().m_ReddotMessagePool->f_GetNum(dot); }

  // Delivers what was broadcast.
  static void tick() {
    gameEvents().f_Update();
    uiEvents().f_Update();
  }
  // Counts the redraws of an event from now on.
  std::shared_ptr<int> countRedraws(const char* event) {
    auto count = std::make_shared<int>(0);
    uiEvents().f_AddListener(event, [count] { ++*count; });
    return count;
  }
};

}  // namespace test
