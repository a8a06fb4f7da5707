// Direct events: handlers by event name, called at once.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/listeners.h"
#include "framework/engine.h"

// A handler added or removed while events are dispatched counts from the next dispatch of any
// event, and one that is removed between two dispatches is called by the next one for the last
// time. Adding a handler twice changes nothing.
class FLEventDispatcher {
 public:
  void AddEventListener(std::string eventType, ccCallback handler);
  void RemoveEventListener(std::string eventType, ccCallback handler);
  // False when a handler has failed, which the log tells.
  bool DispatchEvent(std::string_view eventType, const Arg& oData = {});

 private:
  struct Listener {
    std::string eventType;
    ccCallback handler;
    explicit operator bool() const { return static_cast<bool>(handler); }
    friend bool operator==(const Listener&, const Listener&) = default;
  };
  ListenerList<Listener, kDispatchRule> listeners_;
};
