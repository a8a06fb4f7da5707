// What players have paid. Month cards, funds, discounts, first and festival recharges and VIP
// levels all go by this one record; who has to act on a payment at once: realm.onPayment.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/player.h"

namespace server {

struct Payment {
  int32_t tier = 0;  // row of the table of tiers
  int32_t yuan = 0;
  int32_t time = 0;
  FIELDS(tier, yuan, time)
};

// What the store has told of, and nobody has asked for yet.
struct Orders {
  std::map<std::string, int32_t> open;  // tiers by the store's own ids
  std::vector<std::string> settled;
  FIELDS(open, settled)
};

struct Payments {
  std::vector<Payment> all;  // the first one first
  FIELDS(all)
};

// The money has come in: gives the ingots of that tier with their bonus, and experience for VIP
// levels. Month cards bring their ingots day by day. False when there is no such tier.
bool receivePayment(Player& player, int32_t tier);
// The store says that this order is paid. The money comes in when the client asks for it.
void receiveOrder(Player& player, std::string order, int32_t tier);
const std::vector<Payment>& paymentsOf(Player& player);          // the first one first
int timesPaid(Player& player, int32_t tier, int32_t since = 0);  // UTC seconds
int yuanPaid(Player& player, int32_t since = 0, int32_t end = INT32_MAX);

}  // namespace server
