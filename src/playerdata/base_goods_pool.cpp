/*
 * Keeps the goods bag on top of StackPool, which is told here the type and the two messages it
 * works with. The hooks f_Changed and f_ListChanged pass changes on to the pages and to the red
 * point of the battle formation, while f_Use and f_Sell only send requests.
 */
#include "playerdata/base_goods_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "team/battle_form_pool.h"

namespace {

// Their number stands on pages that show the player's own values.
constexpr int kShownGoods[] = {100, 105, 106, 108, 109, 110, 111, 203, 206, 207};

}  // namespace

BaseGoodsPool::BaseGoodsPool()
    : StackPool(EM_ResourceType::Good, SocketCommand::SC_ItemInfo, SocketCommand::SC_ItemRemove) {}

void BaseGoodsPool::f_SortList() {
  // Lowest priority first; goods of equal priority keep their order, as the sort is stable.
  std::ranges::stable_sort(f_GetAll(), {},
                           [](const Ref& goods) { return goods->m_BaseGoodsDT()->iPriority; });
}

std::vector<int> BaseGoodsPool::f_GetGoodsForEffect(int effect) {
  std::vector<int> ids;
  for (const BaseGoodsDT* row : tables().m_BaseGoodsSC.f_GetAll())
    if (row->iEffect == effect) ids.push_back(row->iId);
  std::ranges::sort(ids);
  return ids;
}

void BaseGoodsPool::f_Changed(const Ref& goods, EM_Change /*change*/) {
  if (std::ranges::find(kShownGoods, goods->m_iTempleteId()) != std::end(kShownGoods))
    uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void BaseGoodsPool::f_ListChanged() {
  pools().m_BattleFormPool->CheckRedPoint();
}

void BaseGoodsPool::f_Use(int64_t id, int num, int choice, SocketCallbackDT callbacks) {
  // Has to come before the request, or gains of earlier actions would mix with those of this use.
  pools().m_AwardPool->m_GetLoginAward.clear();
  ask(SocketCommand::CS_UseItem, std::move(callbacks), id, num, choice);
}

void BaseGoodsPool::f_Sell(int64_t id, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SellItem, std::move(callbacks), id, num);
}
