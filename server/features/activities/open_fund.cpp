// The opening fund, and the welfare that grows with its buyers. There are more of them every day.
#include <set>

#include "activities/funds/open_serv_fund_pool.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

using Pool = OpenServFundPool;  // the player's client and the server go by the same rules

// One set serves the fund and the welfare alike, as the awards of both are rows of one table and
// differ in their ids.
struct OpenFund {
  bool isBought = false;
  std::set<int32_t> taken;
  FIELDS(isBought, taken)
};

// The number is reckoned from the player's day, and the player's own purchase adds one: on day 3
// it is 105, or 106 for someone who has bought the fund.
int32_t buyers(Player& player) {
  constexpr int32_t kADay = 35;
  return dayOfPlayer(player) * kADay + player.state<OpenFund>().isBought;
}

int32_t tellFund(Player& player, ReadBuf& /*request*/) {
  player.push(SC_QBuyOpenServFund{player.state<OpenFund>().isBought, buyers(player)});
  return OR_Succeed;
}

int32_t tellTaken(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_OpenServFund> taken;
  for (const int32_t award : player.state<OpenFund>().taken) taken.push_back({award});
  player.push(taken, {}, SocketCommand::SC_OpenServFund);
  return OR_Succeed;
}

int32_t buyFund(Player& player, ReadBuf& request) {
  bool& isBought = player.state<OpenFund>().isBought;
  if (isBought) return eOR_TimesLimit;
  if (player.vipLevel() < Pool::kVipNeeded) return eOR_VipLimit;
  if (const int32_t refusal =
          takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, Pool::kPrice}}))
    return refusal;
  // Set only once the costs are paid, so a refused purchase can be tried again. It has to come
  // before tellFund, whose count includes this buyer.
  isBought = true;
  return tellFund(player, request);
}

// Serves both requests. The row must be of the type asked for, or a fund award could be had
// through the welfare request, which does not ask whether the fund was bought.
int32_t takeAward(Player& player, ReadBuf& request, Pool::EM_OpenServFundType type) {
  const OpenServFundDT* award = gameData().m_OpenServFundSC.f_GetSC(request.f_ReadInt());
  if (!award || award->iActType != type) return eOR_ParamErr;
  OpenFund& fund = player.state<OpenFund>();
  // The same column means different things: a number of buyers for the welfare, a player level for
  // the fund. The welfare is open to those without the fund too.
  const bool isReached = type == Pool::OpenWelfare
                             ? buyers(player) >= award->iCondiction
                             : fund.isBought && player.level() >= award->iCondiction;
  if (!isReached) return eOR_NotAllowBuyCond;
  // Comes after the condition, because inserting already marks the award as taken; the other way
  // round, asking too early would use it up.
  if (!fund.taken.insert(award->iId).second) return eOR_TimesLimit;
  // The amount depends on the VIP level at the moment of taking, and a later rise adds nothing to
  // an award already taken.
  player.give(static_cast<EM_ResourceType>(award->iGiftTabID), award->iGiftID,
              Pool::f_GetCount(*award, player.vipLevel()));
  if (type == Pool::OpenWelfare) note(player, Deed::WelfareTaken);
  return tellTaken(player, request);
}

}  // namespace

void addOpenFund(Realm& realm) {
  realm.on(SocketCommand::CS_QBuyOpenServFund, tellFund);
  realm.on(SocketCommand::CS_QueryOpenServFund, tellTaken);
  realm.on(SocketCommand::CS_BuyOpenServFund, buyFund);
  realm.on(SocketCommand::CS_GetOpenServFund, [](Player& player, ReadBuf& request) {
    return takeAward(player, request, Pool::OpenServFund);
  });
  realm.on(SocketCommand::CS_GetAllServFund, [](Player& player, ReadBuf& request) {
    return takeAward(player, request, Pool::OpenWelfare);
  });
}

}  // namespace server
