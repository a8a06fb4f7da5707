// Delivery of broadcasts.
#include "framework/events/message_pool.h"

#include <algorithm>

void ccMessagePoolV2::f_Clear() {
  // Queued broadcasts share ownership of their events, which therefore outlive the map's entries.
  events_.clear();
}

void ccMessagePoolV2::f_AddListener(std::string_view eventType, ccCallback handler) {
  auto found = events_.find(eventType);
  if (found == events_.end()) found = events_.emplace(eventType, std::make_shared<Event>()).first;
  // Takes back a removal that is still pending, and with it the earlier listeners are heard again.
  found->second->removed = false;
  found->second->listeners.add(std::move(handler));
}

void ccMessagePoolV2::f_RemoveListener(std::string_view eventType) {
  // Only a mark, as the list may be in the middle of a delivery; f_Update erases the entry.
  if (const auto event = find(eventType)) event->removed = true;
}

bool ccMessagePoolV2::f_RemoveListener(std::string_view eventType, const ccCallback& handler) {
  const auto found = events_.find(eventType);
  return found == events_.end() || found->second->listeners.remove(handler);
}

int ccMessagePoolV2::f_Broadcast(std::string_view eventType, Arg data) {
  auto event = find(eventType);
  if (!event) return 0;
  queue_.push_back({std::move(event), std::move(data)});
  return static_cast<int>(queue_.size());
}

void ccMessagePoolV2::f_BroadcastOnce(std::string_view eventType) {
  const auto event = find(eventType);
  // Compares the event and not its data, so one queued by f_Broadcast counts as well.
  if (event && std::ranges::find(queue_, event, &QueuedBroadcast::event) == queue_.end())
    queue_.push_back({event, {}});
}

int ccMessagePoolV2::f_ForceBroadcast(std::string_view eventType, const Arg& data) {
  const auto event = find(eventType);
  if (!event) return 0;
  // Counted first, since the listeners may add or remove others while they run.
  const auto listeners = static_cast<int>(event->listeners.size());
  deliver(*event, data);
  return listeners;
}

void ccMessagePoolV2::f_Update() {
  while (!queue_.empty()) {
    // Taken out before delivery, because listeners may append to the queue. The loop runs until it
    // is empty, so listeners must not keep broadcasting in a circle.
    const QueuedBroadcast broadcast = std::move(queue_.front());
    queue_.pop_front();
    if (!broadcast.event->removed) deliver(*broadcast.event, broadcast.data);
  }
  // Last, so that a listener added during the deliveries can still save its event.
  std::erase_if(events_, [](const auto& entry) {
    return entry.second->removed || entry.second->listeners.empty();
  });
}

std::shared_ptr<ccMessagePoolV2::Event> ccMessagePoolV2::find(std::string_view eventType) const {
  const auto found = events_.find(eventType);
  return found == events_.end() || found->second->removed ? nullptr : found->second;
}

void ccMessagePoolV2::deliver(Event& event, const Arg& data) {
  event.listeners.forEach(
      [&](const ccCallback& handler) { guarded(handler.ownerName(), [&] { handler(data); }); });
}
