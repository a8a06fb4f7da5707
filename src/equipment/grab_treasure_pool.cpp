/*
 * Sends the requests about grabbing and keeps what the server answers. The results arrive as
 * messages of their own, which RegSocketMessage() ties to the handlers, so it has to run before
 * the first request. Pages read the stored results once their success callback is called.
 */
#include "equipment/grab_treasure_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"

void GrabTreasurePool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_GrabTreasureInfo, this, &GrabTreasurePool::onRobots);
  game.f_RegMessage(SocketCommand::SC_GrabTreasure, this, &GrabTreasurePool::onGrab);
  game.f_RegMessage(SocketCommand::SC_GrabTreasureSweep, this, &GrabTreasurePool::onSweep);
  game.f_RegMessage(SocketCommand::SC_GrabTreasureOneKey, this, &GrabTreasurePool::onOneKey);
}

void GrabTreasurePool::f_RequestRobotInfo(int fragmentId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GrabTreasureInfo, std::move(callbacks), static_cast<int16_t>(fragmentId));
}

void GrabTreasurePool::f_GrabTreasure(int fragmentId, int robotIndex, SocketCallbackDT callbacks) {
  // Dropped first, so that the result of the previous fight cannot be taken for that of this one.
  grab_.reset();
  ask(SocketCommand::CS_GrabTreasure, std::move(callbacks), static_cast<int16_t>(fragmentId),
      static_cast<uint8_t>(robotIndex));
}

void GrabTreasurePool::f_GrabTreasureSweep(int fragmentId, int robotIndex,
                                           SocketCallbackDT callbacks) {
  // onSweep() appends one fight per message, so the previous sweep has to go first.
  sweep_.clear();
  ask(SocketCommand::CS_GrabTreasureSweep, std::move(callbacks), static_cast<int16_t>(fragmentId),
      static_cast<uint8_t>(robotIndex));
}

void GrabTreasurePool::f_GrabTreasureOneKey(int treasureId, SocketCallbackDT callbacks) {
  // Leaves the result list alone: a series takes several such requests, and the page that runs it
  // empties the list at the start.
  ask(SocketCommand::CS_GrabTreasureOneKey, std::move(callbacks), treasureId);
}

void GrabTreasurePool::f_TreasureSynthes(int treasureId, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TreasureSynthesisOnKey, std::move(callbacks), treasureId, num);
}
