/*
 * Keeps one record for each row of the gift table and fills in the purchase counts when the
 * server's message comes. The counts, together with the player's VIP level and sycee, give the
 * number for the red dot.
 */
#include "shop/vip/shop_gift_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/digits.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/vip_privilege.h"

void ShopGiftPool::f_Init() {
  // The order of the table has to stay, as the message names packs by position alone.
  for (const ShopGiftDT* row : tables().m_ShopGiftSC.f_GetAll()) {
    const auto gift = std::make_shared<ShopGiftPoolDT>();
    gift->iId(row->iId);
    gift->m_shopGiftDT = row;
    f_Save(gift);
  }
}

void ShopGiftPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_ShopGiftInfo, this,
                                         &ShopGiftPool::OnGiftInfoCallback);
}

// Each of the 16 digits is the number of purchases of a pack, the first of the first one.
void ShopGiftPool::OnGiftInfoCallback(const SC_ShopGiftInfo& gifts) {
  constexpr int kDigits = 16;
  // Stops at the shorter of the two, so records beyond the sixteenth keep their count.
  for (int i = 0; i < std::min(kDigits, f_Count()); ++i)
    f_GetAll()[i]->m_buyTimes = f_GetDigit(gifts.buyMask, kDigits, i);
  CheckRedDot();
}

void ShopGiftPool::f_GetNewShop(SocketCallbackDT callbacks) {
  // Done on every call, since the gate may not ask again and then no message would refresh the
  // dot.
  CheckRedDot();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_ShopGiftInfo, std::move(answer));
  });
}

void ShopGiftPool::f_Buy(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ShopGiftBuy, std::move(callbacks), id);
}

int ShopGiftPool::f_GetWaiting(int firstLevel, int lastLevel) const {
  const UserDataUnit& user = *pools().m_UserData;
  int waiting = 0;
  // Levels without a pack are skipped. A range such as 0 to -1 is empty and gives 0.
  for (int level = firstLevel; level <= lastLevel; ++level)
    if (const Ref gift = f_GetForVip(level); gift && !gift->isSoldOut())
      waiting += user.m_iVipLv() >= gift->m_shopGiftDT->iVipLimit &&
                 user.f_GetProperty(eUserAttr_Sycee) > gift->m_shopGiftDT->iNewNum;
  return waiting;
}

void ShopGiftPool::CheckRedDot() const {
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::ShopGiftBuy,
                                        f_GetWaiting(0, VipPrivilegeDT::kTopLevel));
}
