// Takes what the store says of payments to the game server, until the server has confirmed each.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "services/sdk/sdk_types.h"

// One request is on its way at a time. An order of the store is settled once, however often it is
// told of. One that the server does not know in the end is given up here; the server lists it again
// at the next login, when the money has come in.
class PaySettlement : public Tracked {
 public:
  struct Order {
    EM_PccaccyResult kind{};  // Success, UnsettledPay or Whitelist; others settle by themselves
    int tier = 0;
    std::string id{};  // the store's; empty without one
    int checks = 0;
  };

  // How it reaches clock, server and player. Results are eMsgOperateResults.
  struct World {
    std::function<void(double seconds, ccCallback then)> after;
    std::function<void(const Order& order, ccCallback answer)> ask;
    std::function<void(const Order& order, int result)> over;  // settled, or given up
  };
  explicit PaySettlement(World world) : world_(std::move(world)) {}

  void f_Add(Order order);
  // The player is kept waiting: for all but what the store has just told, which goes on by itself.
  bool f_IsAwaited() const;

 private:
  void checkLater(const std::shared_ptr<Order>& order);
  void askNext();
  void onAnswer(const std::shared_ptr<Order>& order, int result);

  World world_;
  std::vector<std::shared_ptr<Order>> open_;
  std::deque<std::shared_ptr<Order>> due_;
  std::set<std::string> settled_;
  bool isAsking_ = false;
};
