/*
 * Keeps the count and today's mark for the two sequences of signs, as the server tells them. The
 * full state comes through OnUserIsSignedCallback, a single new sign through OnUserSignedCallback;
 * both then set the red dot and tell the pages. Sending a sign changes nothing here until its
 * message arrives.
 */
#include "activities/daily/sign_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/row_awards.h"
#include "tables/base/sc_pool.h"

void SignPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_UserSigned, this, &SignPool::OnUserSignedCallback);
  game.f_RegMessage(SocketCommand::SC_IsUserSigned, this, &SignPool::OnUserIsSignedCallback);
}

SignPool::Days SignPool::f_GetSignData(int kind) {
  Days days;
  std::ranges::copy_if(tables().m_SignedSC.f_GetAll(), std::back_inserter(days),
                       [kind](const SignedDT* day) { return day->iType == kind; });
  return days;
}

AwardList SignPool::f_GetAwards(const SignedDT& day) {
  return f_GetRowAwards({{day.iGrandAwardType1, day.iGrandAwardID1, day.iGrandAwardNum1},
                         {day.iGrandAwardType2, day.iGrandAwardID2, day.iGrandAwardNum2},
                         {day.iGrandAwardType3, day.iGrandAwardID3, day.iGrandAwardNum3},
                         {day.iGrandAwardType4, day.iGrandAwardID4, day.iGrandAwardNum4}});
}

void SignPool::OnUserIsSignedCallback(const SC_IsUserSigned& state) {
  signSubType_ = state.iType;
  // The order matters: of() uses the SignType as the index, so the day sign must be first and the
  // grand sign second.
  signs_ = {Signs{state.SignedDayCount, state.Signed == 1},
            Signs{state.GrandSignedDayCount, state.GrandSigned == 1}};
  resetDay_ = state.GrandSignResetTimeStamp;
  CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void SignPool::OnUserSignedCallback(const SC_UserSigned& sign) {
  // In spite of its name, signedMask is used as an index: 0 for the day sign, 1 for the grand
  // sign. Anything beyond is dropped here, as at() would throw.
  if (sign.signedMask >= signs_.size()) return;
  signSubType_ = sign.iType;
  // The count is taken from the message rather than raised by one, so a repeated message does no
  // harm.
  signs_.at(sign.signedMask) = {sign.eSignedCount, true};
  CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

// The day sign alone decides the dot. Before the server has told, it counts as made, which keeps
// the dot off.
void SignPool::CheckRedPoint() const {
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::UserSign,
                                        CheckIsSignToday(SignType::DaySign) ? 0 : 1);
}

void SignPool::f_RequestIsSignToday(SocketCallbackDT callbacks) {
  // Sets the dot from what is known already, without waiting for an answer or for the gate to let
  // a question through.
  CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_IsUserSigned, std::move(answer));
  });
}

void SignPool::f_Sign(SignType type, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_UserSigned, std::move(callbacks), static_cast<int32_t>(type));
}
