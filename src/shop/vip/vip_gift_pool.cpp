/*
 * Holds one flag, whether today's gift is taken, and derives the red dot from it. The server's
 * message and the change of day both go through take, so flag and dot change together; a new VIP
 * level recomputes the dot alone.
 */
#include "shop/vip/vip_gift_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/vip_gift.h"

void VipGiftPool::f_Init() {
  // A new day clears the flag at once, without waiting for the server.
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, [this] { take(false); }});
  gameEvents().f_AddListener(MessageDef::PlayerVipUpdate, {this, &VipGiftPool::CheckRedPoint});
}

void VipGiftPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_VipGiftInfo, this,
                                         &VipGiftPool::OnInfoCallback);
}

void VipGiftPool::f_RequestInfo(SocketCallbackDT callbacks) {
  // On the first load this is left to the answer, which sets the dot through take.
  if (loaded_.f_IsLoaded()) CheckRedPoint();  // other scenes have forgotten it
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_VipGiftInfo, std::move(answer));
  });
}

void VipGiftPool::f_GetAward(int vipLevel, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_VipGift, std::move(callbacks), static_cast<uint8_t>(vipLevel));
}

void VipGiftPool::take(bool isTaken) {
  isTaken_ = isTaken;
  CheckRedPoint();
}

void VipGiftPool::CheckRedPoint() {
  // A level without a row in the table has no gift, so the dot stays off.
  const bool hasGift = tables().m_VipGiftSC.f_GetSC(pools().m_UserData->m_iVipLv()) != nullptr;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::VipGift, hasGift && !isTaken_ ? 1 : 0);
}
