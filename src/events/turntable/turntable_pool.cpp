/*
 * Holds what the server has told about a lottery and sends the requests for more. Answers do not
 * come back through the getters' callers but through the handlers that RegSocketMessage registers;
 * these overwrite the fields that the getters read. News of the pot and of the boxes also queues a
 * redraw on the UI bus, while the result of a draw is only stored, for whoever sent the request to
 * pick up. Prizes, prices and the counts for the boxes come from the tables.
 */
#include "events/turntable/turntable_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/events/turntable_box.h"
#include "tables/game/game_param.h"

namespace {

constexpr int kTurntable = 79;  // row of the game parameters

// Without the row, a default GameParamDT stands in, so callers can read its fields without a test
// for null.
const GameParamDT& params() {
  static const GameParamDT none;
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(kTurntable);
  return row ? *row : none;
}

// The server has numbers of its own for this.
EM_BoxGetState stateOf(uint8_t told) {
  using enum EM_BoxGetState;
  // The position is the server's number, so the order matters: 0 gives Lock, 2 gives CanGet, and 3
  // or more Invalid.
  constexpr std::array kStates{Lock, AlreadyGet, CanGet};
  return told < kStates.size() ? kStates.at(told) : Invalid;
}

}  // namespace

void TurntablePool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_TurntableInfo, this, &TurntablePool::CallbackscTurntableInfo);
  game.f_RegMessage(SocketCommand::SC_TurntableLottery, this,
                    &TurntablePool::CallbackscTurntableLottery);
  game.f_RegMessage(SocketCommand::SC_TurntableBoxInfo, this,
                    &TurntablePool::CallbackscTurntableBox);
  for (const char* news : {MessageDef::TheLineIsBack, MessageDef::TheNextDay})
    gameEvents().f_AddListener(news, {this, &TurntablePool::askAnew});
}

void TurntablePool::askAnew() {
  if (begin_ == 0) return;  // nobody has looked at it
  // No callbacks are needed here: the handlers broadcast the redraws themselves.
  f_QueryTurntableInfo({});
  f_QueryTurntableBoxInfo({});
}

// --- The table ---

const std::vector<const TurntableLotteryDT*>& TurntablePool::f_GetPrizes() {
  return tables().m_TurntableLotterySC.f_GetAll();
}

int TurntablePool::f_GetPrice(bool isTen) {
  return isTen ? params().iParam2 : params().iParam1;
}

// Widened before the multiplication, which would overflow an int from 596524 hours on. A start of
// 1000 and 48 hours give 1000 + 172800 = 173800.
int64_t TurntablePool::f_GetEnd() const {
  constexpr int kHour = 3600;
  return begin_ + int64_t{params().iParam3} * kHour;
}

std::vector<ScoreBox> TurntablePool::f_GetBoxes() const {
  std::vector<ScoreBox> boxes;
  // Rows and states are paired by position: boxes.size() is the index of the next state. Rows
  // beyond the last state are left out.
  for (const TurntableBoxDT* row : tables().m_TurntableBoxSC.f_GetAll())
    if (boxes.size() < boxes_.uState.size())
      boxes.push_back({row->iBoxId, row->iCount, stateOf(boxes_.uState.at(boxes.size()))});
  return boxes;
}

// --- What the server tells ---

void TurntablePool::CallbackscTurntableInfo(const RecordList<TurntableLotteryInfo>& records) {
  pot_ = records.values[0];
  begin_ = records.values[1];
  records_.clear();
  for (const TurntableLotteryInfo& record : records) records_.push_back(record);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_TurntablePage_UpdateRecord);
}

void TurntablePool::CallbackscTurntableLottery(const RecordList<TurntableLottery>& draws) {
  won_.clear();
  for (const auto& [id, sycee] : draws) {
    const TurntableLotteryDT* prize = tables().m_TurntableLotterySC.f_GetSC(id);
    if (!prize) continue;
    // The slot is the prize's position among all rows, so the third row gives 2. It is set only by
    // the first draw whose prize is known, and has a meaning only while won_ is not empty.
    if (won_.empty())
      firstSlot_ =
          static_cast<int>(std::ranges::find(f_GetPrizes(), prize) - f_GetPrizes().begin());
    const auto type = static_cast<EM_ResourceType>(prize->iAwardType);
    // For money the server names the sum; other prizes take their number from the table.
    won_.emplace_back(type, prize->iAwardId,
                      type == EM_ResourceType::Money ? sycee : prize->iAwardNum);
  }
}

void TurntablePool::CallbackscTurntableBox(const SC_TurntableBoxInfo& boxes) {
  boxes_ = boxes;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_TurntablePage_UpdateBoxInfo);
}

// --- Requests ---

void TurntablePool::f_QueryTurntableInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TurntableInfo, std::move(callbacks));
}

void TurntablePool::f_QueryTurntableBoxInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TurntableBoxInfo, std::move(callbacks));
}

void TurntablePool::f_QueryLotteryDraw(bool isTen, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TurntableLottery, std::move(callbacks), static_cast<uint8_t>(isTen));
}

void TurntablePool::f_QueryTurntableBox(int index, SocketCallbackDT callbacks) {
  // Callers count boxes from 0, the message from 1.
  ask(SocketCommand::CS_TurntableBox, std::move(callbacks), index + 1);
}
