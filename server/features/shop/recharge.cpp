// Recharging: what players have paid, and the orders of the store that are still to be settled.
// Without a store a tier costs nothing, once a day.
#include "net/messages/shop.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/shop/pccaccy.h"

namespace server {

namespace {

using Record = CMsg_SC_PccaccyRecordInfoNode;

// The tiers taken without a store. They are reached through today, so each can be taken again the
// next day.
struct FreeTiers {
  std::vector<int32_t> taken;
  FIELDS(taken)
};

Record recordOf(const Payment& payment) {
  return {static_cast<uint8_t>(payment.tier), payment.time};
}

void tellTimes(Player& player) {
  SC_RechargeHistory history;
  auto node = history.nodes.begin();
  // The message has a fixed number of nodes. Tiers beyond that number are left out, and nodes
  // without a tier keep their initial values.
  for (const PccaccyDT* tier : gameData().m_PaySC.f_GetAll())
    if (node != history.nodes.end()) *node++ = {tier->iId, timesPaid(player, tier->iId)};
  player.push(history);
}

void tellAll(Player& player) {
  tellTimes(player);
  std::vector<Record> payments;
  std::ranges::transform(paymentsOf(player), std::back_inserter(payments), recordOf);
  player.push(payments);

  std::vector<CMsg_SC_UnsettledPccaccyNode> orders;
  // Open orders are kept by their id with the tier as value, while the message wants the tier
  // first.
  for (const auto& [order, tier] : player.state<Orders>().open) orders.push_back({tier, order});
  // The list of payments is pushed even when it is empty, that of orders only when there are some.
  if (!orders.empty()) player.push(orders);
}

int32_t rechargeWithoutStore(Player& player, ReadBuf& request) {
  const int32_t tier = request.f_ReadInt();
  std::vector<int32_t>& taken = today<FreeTiers>(player).taken;
  if (std::ranges::count(taken, tier) > 0) return eOR_TimesLimit;
  taken.push_back(tier);
  return receivePayment(player, tier) ? OR_Succeed : eOR_ParamErr;
}

struct OrderId {
  FixedText<33> text;
  FIELDS(text)
};

// Who asks once more has missed the answer.
int32_t settle(Player& player, ReadBuf& request) {
  // A request that cannot be read becomes an empty OrderId and is then looked up like any other.
  const std::string order = request.f_ReadObj<OrderId>().value_or(OrderId()).text;
  Orders& orders = player.state<Orders>();
  // This check has to come before the search in open: a settled order is no longer there, and a
  // repeated request would get an error instead of success.
  if (std::ranges::count(orders.settled, order) > 0) return OR_Succeed;
  const auto paid = orders.open.find(order);
  if (paid == orders.open.end()) return eOR_ParamErr;
  // The tier is copied first, because erase makes the iterator invalid.
  const int32_t tier = paid->second;
  orders.open.erase(paid);
  // The order changes lists before the payment is received, so the same order cannot be paid out
  // twice.
  orders.settled.push_back(order);
  return receivePayment(player, tier) ? OR_Succeed : eOR_ParamErr;
}

}  // namespace

void addRecharging(Realm& realm) {
  realm.onArrival(tellAll);
  // The answers below push nothing themselves. After a payment the client gets the new totals from
  // here, then the one payment as a list of its own.
  realm.onPayment([](Player& player, const Payment& payment) {
    tellTimes(player);
    player.push(std::vector{recordOf(payment)});
  });
  realm.on(SocketCommand::CS_Recharge, rechargeWithoutStore);
  realm.on(SocketCommand::CS_PaySDK, settle);
}

}  // namespace server
