/*
 * Keeps dresses and their wearers in step. Each dress holds the id of its wearer, and f_Relink
 * derives from these ids the dress pointer on the cards. A change of the list relinks first and
 * only then has the attributes and the views refreshed.
 */
#include "cards/fanshionable_dress_pool.h"

#include "cards/card_pool.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "team/team_pool.h"

FanshionableDressPool::FanshionableDressPool()
    : OwnedPool(EM_ResourceType::Fashion, SocketCommand::SC_FashionInfo) {}

void FanshionableDressPool::f_Read(FanshionableDressPoolDT& dress, const SC_FashionInfo& message) {
  dress.m_iTempleteId(message.tempId);
  dress.m_iCaridId = message.equiperId;
}

void FanshionableDressPool::f_ListChanged() {
  f_Relink();
  pools().m_TeamPool->f_AttributesChanged();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
}

void FanshionableDressPool::f_Relink() {
  const CardPool& cards = *pools().m_CardPool;
  // Every card is cleared first, so that a hero whose dress is off or gone keeps no old pointer.
  for (const auto& card : cards.f_GetAll()) card->m_FashionableDressDT = nullptr;
  for (const Ref& dress : f_GetAll()) {
    const auto card = cards.f_GetForId(dress->m_iCaridId);
    if (card && dress->isKnown()) card->m_FashionableDressDT = dress->m_FashionableDressDT();
  }
}

void FanshionableDressPool::f_Equip(int64_t cardId, int64_t dressId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_FashionEquip, std::move(callbacks), dressId, cardId);
}

// The server need not tell of the dress that is off.
void FanshionableDressPool::f_UnEquip(int64_t dressId, SocketCallbackDT callbacks) {
  // The links are renewed before the caller's callback runs, so it already finds the hero without
  // the dress. The dress is looked up again by its id, as it may be gone when the answer comes.
  const auto takenOff = [this, dressId,
                         then = std::move(callbacks.m_ccCallbackSuc)](const Arg& result) {
    if (const Ref dress = f_GetForId(dressId)) dress->m_iCaridId = 0;
    f_ListChanged();
    then(result);
  };
  ask(SocketCommand::CS_FashionUnequip, {{this, takenOff}, std::move(callbacks.m_ccCallbackFail)},
      dressId);
}
