// The one listener list that may change while it is being called.
#pragma once

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <list>
#include <type_traits>
#include <utility>

namespace engine {

// When a removed handler is called for the last time.
enum class Removal {
  Now,            // skipped at once, also in the walk that is running
  AfterWalk,      // the running walk still reaches it
  AfterNextWalk,  // the same, and one removed between two walks is reached by the next one
};

// What a front of the list promises about changes.
struct ListenerRule {
  bool addedRunsNow;  // an addition is reached by the running walk, else from the next one
  Removal removal;
  bool keepsDuplicates;  // the same handler added twice is called twice
};

// Event bus: an event's listeners see additions and removals at once.
inline constexpr ListenerRule kBusRule{true, Removal::Now, true};
// Timers: one that is registered in a tick is counted in it, one that is removed is gone at once.
inline constexpr ListenerRule kTimerRule = kBusRule;
// Direct dispatcher: changes are applied between two dispatches.
inline constexpr ListenerRule kDispatchRule{false, Removal::AfterNextWalk, false};
// Message routers and command returns: changes count from the next message.
inline constexpr ListenerRule kRouteRule{false, Removal::AfterWalk, true};

template <class Handler, ListenerRule Rule>
class ListenerList {
 public:
  // False when the rule keeps no duplicates and the handler is there already, or is still to be
  // called a last time.
  bool add(Handler handler) {
    const auto isDue = [&](const Entry& e) { return e.removedIn > walk_ && e.handler == handler; };
    if (!Rule.keepsDuplicates && std::ranges::any_of(entries_, isDue)) return false;
    tidy();
    entries_.push_back({std::move(handler), walk_ + 1});
    return true;
  }

  // Removes the first equal handler that is still wanted; false when there is none.
  bool remove(const Handler& handler) {
    for (Entry& entry : entries_) {
      if (entry.removedIn != kNever || !(entry.handler == handler)) continue;
      const bool between = depth_ == 0 && Rule.removal == Removal::AfterNextWalk;
      entry.removedIn = between ? walk_ + 1 : walk_;
      tidy();
      return true;
    }
    return false;
  }

  void clear() {
    for (Entry& entry : entries_) entry.removedIn = std::min(entry.removedIn, walk_);
    tidy();
  }

  bool contains(const Handler& handler) const {
    return std::ranges::any_of(entries_, [&](const Entry& entry) {
      return entry.removedIn == kNever && entry.handler == handler;
    });
  }

  std::size_t size() const { return std::ranges::count(entries_, kNever, &Entry::removedIn); }
  bool empty() const { return size() == 0; }

  // Calls visit(handler) for each listener in the order of adding. Walks may nest.
  template <class Visit>
  void forEach(Visit&& visit) {
    const std::size_t thisWalk = ++walk_;
    const Depth depth(*this);
    for (const Entry& entry : entries_) {
      if (!Rule.addedRunsNow && entry.firstWalk > thisWalk) continue;
      if (entry.removedIn != kNever || isGone(entry)) {
        isUntidy_ = true;
        if (Rule.removal == Removal::Now || entry.removedIn < thisWalk) continue;
      }
      visit(entry.handler);
    }
  }

 private:
  static constexpr std::size_t kNever = static_cast<std::size_t>(-1);
  struct Entry {
    Handler handler;
    std::size_t firstWalk = 0;
    std::size_t removedIn = kNever;
  };
  struct Depth {
    explicit Depth(ListenerList& list) : list(list) { ++list.depth_; }
    ~Depth() {
      --list.depth_;
      if (list.isUntidy_) list.tidy();
    }
    ListenerList& list;
  };

  // A callback whose owner is gone.
  static bool isGone(const Entry& entry) {
    if constexpr (std::is_class_v<Handler> && std::constructible_from<bool, const Handler&>)
      return !static_cast<bool>(entry.handler);
    return false;
  }

  void tidy() {
    isUntidy_ = depth_ > 0;
    if (isUntidy_) return;
    std::erase_if(entries_,
                  [&](const Entry& entry) { return isGone(entry) || entry.removedIn <= walk_; });
  }

  std::list<Entry> entries_;  // they stay where they are while they are called
  std::size_t walk_ = 0;
  std::size_t depth_ = 0;
  bool isUntidy_ = false;  // something may be taken out after the walk
};

}  // namespace engine
