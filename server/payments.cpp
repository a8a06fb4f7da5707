#include "server/payments.h"

#include "server/game_data.h"
#include "server/realm.h"
#include "tables/shop/pccaccy.h"

namespace server {

bool receivePayment(Player& player, int32_t tier) {
  const PccaccyDT* row = gameData().m_PaySC.f_GetSC(tier);
  if (!row) return false;
  constexpr int kSyceeForAYuan = 10;
  const bool isFirst = timesPaid(player, tier) == 0;
  const Payment payment{tier, row->iPccaccyNum, player.realm.clock.seconds()};
  player.state<Payments>().all.push_back(payment);
  player.give(
      EM_ResourceType::Money, eUserAttr_Sycee,
      payment.yuan * kSyceeForAYuan + (isFirst ? row->iFirstPccaccyNum : row->iPresentPccaccyNum));
  player.give(EM_ResourceType::Money, eUserAttr_Vip, payment.yuan * kSyceeForAYuan);
  note(player, Deed::YuanPaid, payment.yuan);
  player.realm.tell(player, payment);
  return true;
}

int timesPaid(Player& player, int32_t tier, int32_t since) {
  return static_cast<int>(std::ranges::count_if(
      player.state<Payments>().all,
      [=](const Payment& payment) { return payment.tier == tier && payment.time >= since; }));
}

int yuanPaid(Player& player, int32_t since, int32_t until) {
  int sum = 0;
  for (const Payment& payment : player.state<Payments>().all)
    if (payment.time >= since && payment.time <= until) sum += payment.yuan;
  return sum;
}

}  // namespace server
