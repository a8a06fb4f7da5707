// The event bus: listeners by event name, and broadcasts that are queued or delivered at once.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/listeners.h"
#include "framework/engine.h"

// Listeners are called in the order of adding; one that was added twice is called twice. They may
// add, remove and broadcast while they run, and fall silent with their owner.
//   bus.f_AddListener("TheNextDay", {this, &SignPool::OnNextDay});
class ccMessagePoolV2 {
 public:
  void f_AddListener(std::string_view eventType, ccCallback handler);
  // Removes all listeners of the event, unless one is added to it before the next update.
  void f_RemoveListener(std::string_view eventType);
  // Removes the first equal one. False when the event is known and has no such listener.
  bool f_RemoveListener(std::string_view eventType, const ccCallback& handler);

  // Delivered in the next update. The length of the queue, or 0 when nobody listens.
  int f_Broadcast(std::string_view eventType, Arg data = {});
  // The same, unless the event is queued already: for redraws, one of which is enough.
  void f_BroadcastOnce(std::string_view eventType);
  // Delivered now. How many listeners the event had.
  int f_ForceBroadcast(std::string_view eventType, const Arg& data = {});

  // Once a fixed step, by the owner: delivers the queue, with what its listeners broadcast.
  void f_Update();
  // Forgets all listeners. What is queued still reaches those that it was sent to.
  void f_Clear();

 private:
  struct Event {
    ListenerList<ccCallback, kBusRule> listeners;
    bool removed = false;
  };
  struct QueuedBroadcast {
    std::shared_ptr<Event> event;
    Arg data;
  };

  // The event as long as somebody may listen to it.
  std::shared_ptr<Event> find(std::string_view eventType) const;
  static void deliver(Event& event, const Arg& data);

  std::map<std::string, std::shared_ptr<Event>, std::less<>> events_;
  std::deque<QueuedBroadcast> queue_;
};
