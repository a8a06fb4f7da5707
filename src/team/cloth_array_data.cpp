/*
 * Holds the array of fighting places as the server last told it. After construction only onArray
 * writes array_; CheckClothArray fills gaps in a copy, and CommitData sends an array without
 * storing it.
 */
#include "team/cloth_array_data.h"

#include "dungeon/training/tarining_and_tactical_pool.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "team/team_pool.h"

void ClothArrayData::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_FightPos, this,
                                         &ClothArrayData::onArray);
}

void ClothArrayData::onArray(const SC_ClothArrayInfo& message) {
  std::ranges::transform(message.eClothArrayTeamPoolID, array_.begin(), [](uint8_t place) {
    // Numbers beyond the last assist place count as nobody.
    return place <= eFormationPos_Assist5 ? static_cast<EM_FormationPos>(place)
                                          : eFormationPos_INVALID;
  });
  // Set before the others are told, so that they find the new array.
  isKnown_ = true;
  pools().m_TariningAndTacticalPool->f_Relink();
  pools().m_TeamPool->f_AttributesChanged();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_ClothArrayChanged);
}

void ClothArrayData::CommitData(const Array& array, SocketCallbackDT callbacks) const {
  // Until the first onArray nothing is sent, so an array built on the empty start cannot replace
  // the server's.
  if (!isKnown_ || array == array_) return callbacks.m_ccCallbackSuc(OR_Succeed);
  SC_ClothArrayInfo message;
  std::ranges::transform(array, message.eClothArrayTeamPoolID.begin(),
                         [](EM_FormationPos place) { return static_cast<uint8_t>(place); });
  ask(SocketCommand::CS_FightPos, std::move(callbacks), message);
}

ClothArrayData::Array ClothArrayData::CheckClothArray() const {
  Array array = array_;
  for (const auto& entry : pools().m_TeamPool->f_GetAll()) {
    // Those already placed stay; the others take the first free place in the pool's order, or none
    // if all are taken.
    if (std::ranges::find(array, entry->m_eFormationPos()) != array.end()) continue;
    const auto free = std::ranges::find(array, eFormationPos_INVALID);
    if (free != array.end()) *free = entry->m_eFormationPos();
  }
  return array;
}
