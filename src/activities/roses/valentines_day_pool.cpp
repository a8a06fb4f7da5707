/*
 * Holds the state of the rose event as the server last sent it, and gathers the awards that a gift
 * of roses brings. A state message replaces the whole of state_ and tells the pages, whereas award
 * messages are added to a list one by one without a broadcast; the page reads that list in its own
 * callback.
 */
#include "activities/roses/valentines_day_pool.h"

#include <string>

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "net/messages/common.h"
#include "playerdata/time_window.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"

void ValentinesDayPool::RegSocketMessage() {
  using enum SocketCommand;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SC_ValentineSendRoseInit, this, &ValentinesDayPool::_AddMessage);
  game.f_RegMessage(SC_ValentineSendRoseRet, this, &ValentinesDayPool::_AddAward);
}

void ValentinesDayPool::_AddMessage(const SC_ValentineSendRoseInit& state) {
  state_ = state;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void ValentinesDayPool::_AddAward(const SC_CenterAwardNode& award) {
  addAward(m_ValentinesDayAwardList, static_cast<EM_ResourceType>(award.uType), award.uId,
           award.uNum);
}

int ValentinesDayPool::f_GetParam(const GameParamDT* row, int box) {
  if (!row) return 0;
  // at() throws for a box outside 0 to 3 instead of reading past the four parameters.
  return std::array{row->iParam1, row->iParam2, row->iParam3, row->iParam4}.at(
      static_cast<std::size_t>(box));
}

bool ValentinesDayPool::f_IsTaken(int flags, int box) {
  const std::string digits = std::to_string(flags);
  const auto place = static_cast<std::size_t>(box);
  return place < digits.size() && digits[place] == '1';
}

int64_t ValentinesDayPool::f_GetEnd() const {
  const GameParamDT* days = tables().m_GameParamSC.f_GetSC(Days);
  return days ? TimeWindow::ofDay(days->iParam2) : 0;
}

void ValentinesDayPool::f_ValentinesInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ValentineSendRoseInit, std::move(callbacks));
}

void ValentinesDayPool::f_ValentinesSendRose(int lady, int roses, SocketCallbackDT callbacks) {
  // _AddAward adds to this list, so it has to be emptied before the request, or the awards of the
  // last gift would show again among the new ones.
  m_ValentinesDayAwardList.clear();
  // The lady goes out as her place, 0 to 3, which fits one byte; a card id such as 1119 would not.
  ask(SocketCommand::CS_ValentineSendRose, std::move(callbacks), static_cast<uint8_t>(lady),
      static_cast<int32_t>(roses));
}

void ValentinesDayPool::f_ValentinesGetBox(int box, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ValentineSendRoseBoxAward, std::move(callbacks), static_cast<uint8_t>(box));
}
