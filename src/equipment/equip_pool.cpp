/*
 * Keeps the player's equipment, orders it for display and sends the requests to strengthen, refine
 * and star it. Changes to the list are passed on to the team pool. The answers on strengthening
 * and on cost arrive as messages of their own and are stored whole, so each new one replaces the
 * last.
 */
#include "equipment/equip_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"

EquipPool::EquipPool()
    : OwnedPool(EM_ResourceType::Equip, SocketCommand::SC_EquipInfo,
                SocketCommand::SC_EquipRemove) {}

void EquipPool::RegSocketMessage() {
  // The base registers its own messages here; without this call they would be missing.
  OwnedPool::RegSocketMessage();
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_EquipIntensify, this, &EquipPool::onIntensified);
  game.f_RegMessage(SocketCommand::SC_EquipCostHistory, this, &EquipPool::onCost);
}

void EquipPool::f_ListChanged() {
  pools().m_TeamPool->f_Relink();
}

void EquipPool::f_SortList() {
  const TeamPool& team = *pools().m_TeamPool;
  std::ranges::stable_sort(f_GetAll(), std::greater(), [&](const Ref& equip) {
    const bool isWorn = team.f_GetTeamPoolDTForEquip(equip->iId()) != nullptr;
    // Compared from left to right, larger first, and true counts as larger than false. With the
    // same wear and colour, refined 3 and strengthened 10 comes before refined 2 and strengthened
    // 60.
    return std::tuple(isWorn, equip->m_EquipDT()->iColour, equip->m_lvRefine, equip->m_lvIntensify,
                      equip->m_iTempleteId());
  });
}

int EquipPool::f_GetEquipIntenMax() {
  // Two levels of strengthening for each level of the player: 40 allows 80.
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) * 2;
}

// --- Requests ---

void EquipPool::f_LevelUp(int64_t id, int level, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipIntensifyOneKey, std::move(callbacks), id,
      static_cast<int16_t>(level));
}

void EquipPool::f_Refine(int64_t id, int goodsId, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipRefine, std::move(callbacks), id, goodsId, num);
}

void EquipPool::f_EquipOneKeyRefine(int64_t id, const std::vector<std::pair<int, int>>& goods,
                                    SocketCallbackDT callbacks) {
  CreateSocketBuf list;
  // The count goes first, then an id and a number for each kind, so two kinds make five values.
  // The cast fixes its width, as size_t may be wider.
  list.f_Add(static_cast<int32_t>(goods.size()));
  for (const auto& [goodsId, num] : goods) {
    list.f_Add(goodsId);
    list.f_Add(num);
  }
  ask(SocketCommand::CS_EquipRefineOnekey, std::move(callbacks), id, list);
}

void EquipPool::f_EquipUpStar(int64_t id, int upType, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipStarsup, std::move(callbacks), id, static_cast<uint8_t>(upType));
}

void EquipPool::f_GetEquipCostHistory(int64_t id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipCostHistory, std::move(callbacks), id);
}
