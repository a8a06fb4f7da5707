/*
 * Keeps a record of each player's payments and answers from it how often and how much he has paid.
 * receiveOrder only notes that an order is paid; receivePayment books the money, gives the goods
 * and tells the realm.
 */
#include "server/payments.h"

#include "server/game_data.h"
#include "server/realm.h"
#include "tables/game/game_param.h"
#include "tables/shop/pccaccy.h"

namespace server {

bool receivePayment(Player& player, int32_t tier) {
  const PccaccyDT* row = gameData().m_PaySC.f_GetSC(tier);
  if (!row) return false;
  constexpr int kSyceeForAYuan = 90;  // of the game parameters
  const GameParamDT* rate = gameData().m_GameParamSC.f_GetSC(kSyceeForAYuan);
  // Without the parameter row a yuan is worth 10 ingots, so 6 yuan make 60.
  const int worth = row->iPccaccyNum * (rate ? rate->iParam1 : 10);
  // Has to be asked before the payment joins the record, or no payment would count as the first.
  const bool isFirst = timesPaid(player, tier) == 0;
  const Payment payment{tier, row->iPccaccyNum, player.realm.clock.seconds()};
  player.state<Payments>().all.push_back(payment);
  if (!row->isMonthCard())
    player.give(EM_ResourceType::Money, eUserAttr_Sycee,
                worth + (isFirst ? row->iFirstPccaccyNum : row->iPresentPccaccyNum));
  player.give(EM_ResourceType::Money, eUserAttr_Vip, worth);
  note(player, Deed::YuanPaid, payment.yuan);
  player.realm.tell(player, payment);
  return true;
}

void receiveOrder(Player& player, std::string order, int32_t tier) {
  Orders& orders = player.state<Orders>();
  // An order that is already settled does not open again when it is reported once more.
  if (std::ranges::count(orders.settled, order) == 0) orders.open[std::move(order)] = tier;
}

const std::vector<Payment>& paymentsOf(Player& player) {
  return player.state<Payments>().all;
}

int timesPaid(Player& player, int32_t tier, int32_t since) {
  return static_cast<int>(std::ranges::count_if(paymentsOf(player), [=](const Payment& payment) {
    return payment.tier == tier && payment.time >= since;
  }));
}

// The end itself is not included, so spans that adjoin count no payment twice.
int yuanPaid(Player& player, int32_t since, int32_t end) {
  int sum = 0;
  for (const Payment& payment : paymentsOf(player))
    if (payment.time >= since && payment.time < end) sum += payment.yuan;
  return sum;
}

}  // namespace server
