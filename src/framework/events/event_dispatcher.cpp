// Dispatch to the handlers of one event.
#include "framework/events/event_dispatcher.h"

void FLEventDispatcher::AddEventListener(std::string eventType, ccCallback handler) {
  listeners_.add({std::move(eventType), std::move(handler)});
}

void FLEventDispatcher::RemoveEventListener(std::string eventType, ccCallback handler) {
  listeners_.remove({std::move(eventType), std::move(handler)});
}

bool FLEventDispatcher::DispatchEvent(std::string_view eventType, const Arg& oData) {
  bool isFine = true;
  listeners_.forEach([&](const Listener& listener) {
    // One list serves all events, so each dispatch passes over the listeners of the others.
    if (listener.eventType != eventType) return;
    // The handler runs before its result is combined, so one failure does not keep the rest from
    // being called.
    isFine &= guarded(listener.handler.ownerName(), [&] { listener.handler(oData); });
  });
  return isFine;
}
