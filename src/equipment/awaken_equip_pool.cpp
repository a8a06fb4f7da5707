#include "equipment/awaken_equip_pool.h"

#include "net/conn/game_socket.h"

AwakenEquipPool::AwakenEquipPool()
    : StackPool(EM_ResourceType::AwakenEquip, SocketCommand::SC_AwakenEquipInfo,
                SocketCommand::SC_AwakenEquipRemove) {}

void AwakenEquipPool::f_Equip(int64_t cardId, int place, SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_CardAwakenEquip, std::move(callbacks), cardId,
                                  static_cast<uint8_t>(place));
}

void AwakenEquipPool::f_Sythe(int templateId, int num, SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_AwakenEquipSynthesis, std::move(callbacks),
                                  templateId, num);
}

void AwakenEquipPool::f_Sell(int64_t id, int num, SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_AwakenEquipSell, std::move(callbacks), id, num);
}
