/*
 * Keeps what the server has told about the fund and works out from it which awards are open.
 * Answers come in through the handlers set up in RegSocketMessage, which change taken_ or state_
 * and then call tell() to set both red dots and wake the pages. Requests for buying or taking
 * leave taken_ and state_ alone until an answer arrives.
 */
#include "activities/funds/open_serv_fund_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

void OpenServFundPool::RegSocketMessage() {
  using enum SocketCommand;
  GameSocket& game = GameSocket::GetInstance();
  // Both kinds of award share one handler and one set, which works because their rows share one
  // table and its ids.
  for (const SocketCommand awards : {SC_OpenServFund, SC_AllServFund})
    game.f_RegMessage(awards, this, &OpenServFundPool::onTaken);
  game.f_RegMessage(SC_BuyOpenServFund, this, &OpenServFundPool::onState);
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, [this] { f_Load({}); }});
}

// --- Awards ---

OpenServFundPool::Awards OpenServFundPool::f_GetAwards(EM_OpenServFundType type) {
  Awards awards;
  std::ranges::copy_if(tables().m_OpenServFundSC.f_GetAll(), std::back_inserter(awards),
                       [type](const OpenServFundDT* award) { return award->iActType == type; });
  // Stable, so rows with the same condition keep the order in which f_GetAll gives them.
  std::ranges::stable_sort(awards, {}, &OpenServFundDT::iCondiction);
  return awards;
}

int OpenServFundPool::f_GetCount(const OpenServFundDT& award, int vipLevel) {
  constexpr int kHalfMore = 5, kTwice = 8;
  // Multiplies before it divides: 25 becomes 75 / 2 = 37 at VIP 5 to 7, rounded down, and 50 from
  // VIP 8 on. Welfare awards stay at 25.
  if (award.iActType != OpenServFund || vipLevel < kHalfMore) return award.iGiftCount;
  return vipLevel < kTwice ? award.iGiftCount * 3 / 2 : award.iGiftCount * 2;
}

bool OpenServFundPool::f_IsReached(const OpenServFundDT& award) const {
  // Welfare depends on the number of buyers alone; the player need not be one of them.
  if (award.iActType == OpenWelfare) return m_buyFundCount() >= award.iCondiction;
  return m_HasBuyOpenServFund() &&
         pools().m_UserData->f_GetProperty(eUserAttr_Level) >= award.iCondiction;
}

int OpenServFundPool::waiting(EM_OpenServFundType type) const {
  return static_cast<int>(std::ranges::count_if(
      f_GetAwards(type),
      [this](const OpenServFundDT* award) { return f_IsReached(*award) && !f_IsTaken(*award); }));
}

// --- What the server says ---

void OpenServFundPool::onTaken(const RecordList<SC_OpenServFund>& awards) {
  // Ids are added and not cleared, so repeats do no harm.
  for (const SC_OpenServFund& award : awards) taken_.insert(award.GiftId);
  tell();
}

void OpenServFundPool::onState(const SC_QBuyOpenServFund& state) {
  state_ = state;
  tell();
}

// Before it is known what has been taken, nothing waits.
void OpenServFundPool::tell() const {
  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  const bool isKnown = awardsLoaded_.f_IsLoaded();
  dots.f_MsgSet(EM_ReddotMsgType::ActOpenServFund, isKnown ? waiting(OpenServFund) : 0);
  dots.f_MsgSet(EM_ReddotMsgType::ActOpenWelfare, isKnown ? waiting(OpenWelfare) : 0);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

// --- Requests ---

// There may be more buyers at any time.
void OpenServFundPool::f_Load(SocketCallbackDT callbacks) {
  // Two requests in a row: the gate gets the caller's failure callback, but its success leads
  // here, where the buyers are asked for with the caller's own callbacks.
  const auto loadState = [callbacks] { ask(SocketCommand::CS_QBuyOpenServFund, callbacks); };
  awardsLoaded_.f_Load(
      {{this, loadState}, callbacks.m_ccCallbackFail},
      [](SocketCallbackDT answer) { ask(SocketCommand::CS_QueryOpenServFund, std::move(answer)); });
}

void OpenServFundPool::f_BuyServFund(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_BuyOpenServFund, std::move(callbacks));
}

void OpenServFundPool::f_Get(const OpenServFundDT& award, SocketCallbackDT callbacks) {
  ask(award.iActType == OpenWelfare ? SocketCommand::CS_GetAllServFund
                                    : SocketCommand::CS_GetOpenServFund,
      std::move(callbacks), static_cast<int32_t>(award.iId));
}
