// Dispatch to the handlers of one event.
#include "framework/events/event_dispatcher.h"

bool FLEventDispatcher::DispatchEvent(std::string_view eventType, const Arg& oData) {
  bool isFine = true;
  listeners_.forEach([&](const Listener& listener) {
    if (listener.eventType != eventType) return;
    isFine &= guarded(listener.handler.ownerName(), [&] { listener.handler(oData); });
  });
  return isFine;
}
