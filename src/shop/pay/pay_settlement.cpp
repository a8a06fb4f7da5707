/*
 * Carries each order from f_Add to its end. checkLater waits as long as the order's kind demands
 * and queues it in due_, askNext sends one request at a time, and onAnswer either plans another
 * check or reports the order as over.
 */
#include "shop/pay/pay_settlement.h"

#include <algorithm>

#include "net/messages/result_codes.h"

namespace {

// Seconds before each time that the server is asked for an order.
const std::vector<double>& waitsOf(EM_PccaccyResult kind) {
  // The store may tell the game server later than it tells us.
  static const std::vector<double> paid = {0.1, 5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 5};
  // The number of waits is also the number of tries: a listed order is asked for at once, then
  // after 3, 5 and 15 more seconds, and given up after the fourth refusal.
  static const std::vector<double> listed = {0, 3, 5, 15}, free = {0}, none;
  switch (kind) {
    case EM_PccaccyResult::Success:
      return paid;
    case EM_PccaccyResult::UnsettledPay:
      return listed;
    case EM_PccaccyResult::Whitelist:
      return free;
    default:
      return none;
  }
}

}  // namespace

void PaySettlement::f_Add(Order order) {
  const bool isKnown =
      settled_.contains(order.id) || std::ranges::any_of(open_, [&](const auto& o) {
        // Orders without an id cannot be told apart, so they are never taken for duplicates.
        return !order.id.empty() && o->id == order.id;
      });
  if (isKnown || waitsOf(order.kind).empty()) return;
  open_.push_back(std::make_shared<Order>(std::move(order)));
  checkLater(open_.back());
}

bool PaySettlement::f_IsAwaited() const {
  return std::ranges::any_of(
      open_, [](const auto& order) { return order->kind != EM_PccaccyResult::Success; });
}

void PaySettlement::checkLater(const std::shared_ptr<Order>& order) {
  // In range because f_Add turns away kinds without waits and onAnswer stops at the last one.
  const double wait = waitsOf(order->kind)[order->checks];
  const auto isDue = [this, order] {
    due_.push_back(order);
    askNext();
  };
  wait == 0 ? isDue() : world_.after(wait, {this, isDue});
}

void PaySettlement::askNext() {
  if (isAsking_ || due_.empty()) return;
  isAsking_ = true;
  const std::shared_ptr<Order> order = due_.front();
  due_.pop_front();
  world_.ask(*order, {this, [this, order](const Arg& result) { onAnswer(order, result.toInt()); }});
}

void PaySettlement::onAnswer(const std::shared_ptr<Order>& order, int result) {
  // Must come first, or askNext would return at once and the queue would stand still.
  isAsking_ = false;
  ++order->checks;
  const bool isSettled = result == OR_Succeed;
  if (!isSettled && order->checks < static_cast<int>(waitsOf(order->kind).size())) {
    checkLater(order);
  } else {
    if (isSettled && !order->id.empty()) settled_.insert(order->id);
    // Removed before over is called, so that f_IsAwaited no longer counts it there.
    std::erase(open_, order);
    world_.over(*order, result);
  }
  askNext();
}
