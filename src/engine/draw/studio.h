// Paints pictures beside the game, one after the other, so that processors are left for it.
#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/draw/renderer.h"

namespace engine {

class Studio {
 public:
  using Paint = std::function<Bitmap()>;
  class Order {
   public:
    explicit Order(Paint paint) : paint_(std::move(paint)) {}
    bool isDone() const { return isDone_; }
    Bitmap picture() const { return picture_; }  // once it is done

   private:
    friend class Studio;
    Paint paint_;
    Bitmap picture_;
    std::atomic<bool> isDone_ = false;
  };

  // Whoever lets go of it before its turn has cancelled it.
  std::shared_ptr<Order> order(Paint paint);

 private:
  void work(const std::stop_token& stop);

  std::mutex mutex_;
  std::condition_variable_any ordered_;
  std::deque<std::weak_ptr<Order>> orders_;
  std::jthread thread_;  // begins with the first order
};

}  // namespace engine
