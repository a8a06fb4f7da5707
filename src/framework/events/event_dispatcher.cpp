// Dispatch to the handlers of one event.
#include "framework/events/event_dispatcher.h"

void FLEventDispatcher::DispatchEvent(std::string_view eventType, const Arg& oData) {
  listeners_.forEach([&](const Listener& listener) {
    if (listener.eventType != eventType) return;
    guarded(listener.handler.ownerName(), [&] { listener.handler(oData); });
  });
}
