// A queue that several threads may use at once.
#pragma once

#include <deque>
#include <mutex>
#include <optional>
#include <utility>

// First in, first out. It never waits for items; the reader polls with TryDequeue.
template <class T>
class ConcurrentQueue {
 public:
  void Enqueue(T item) {
    const std::lock_guard lock(mutex_);
    items_.push_back(std::move(item));
  }

  // The oldest item, or none.
  std::optional<T> TryDequeue() {
    const std::lock_guard lock(mutex_);
    if (items_.empty()) return std::nullopt;
    std::optional<T> item(std::move(items_.front()));
    items_.pop_front();
    return item;
  }

  int Count() const {
    const std::lock_guard lock(mutex_);
    return static_cast<int>(items_.size());
  }

  void Clear() {
    const std::lock_guard lock(mutex_);
    items_.clear();
  }

 private:
  mutable std::mutex mutex_;
  std::deque<T> items_;
};
