/*
 * Paints orders one at a time on a single thread. The queue holds them weakly, so one that its
 * caller dropped while it waited is skipped.
 */
#include "engine/draw/studio.h"

namespace engine {

std::shared_ptr<Studio::Order> Studio::order(Paint paint) {
  auto order = std::make_shared<Order>(std::move(paint));
  const std::lock_guard lock(mutex_);
  orders_.push_back(order);
  if (!thread_.joinable())
    thread_ = std::jthread([this](const std::stop_token& stop) { work(stop); });
  ordered_.notify_one();
  return order;
}

void Studio::work(const std::stop_token& stop) {
  std::unique_lock lock(mutex_);
  while (ordered_.wait(lock, stop, [this] { return !orders_.empty(); }) && !stop.stop_requested()) {
    const std::shared_ptr<Order> order = orders_.front().lock();
    orders_.pop_front();
    if (!order) continue;
    lock.unlock();
    order->picture_ = order->paint_();
    // Set after the picture, so whoever sees it true can read that without the lock.
    order->isDone_ = true;
    lock.lock();
  }
}

}  // namespace engine
