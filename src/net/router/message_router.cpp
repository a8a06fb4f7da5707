// Finding the listeners of a message.
#include "net/router/message_router.h"

#include <stdexcept>
#include <string>

ccSocketMessagePool::ccSocketMessagePool(Connection connection) : connection_(connection) {}

ccSocketMessagePool::~ccSocketMessagePool() = default;

// Both f_AddListener and the table of routes depend on this check. A null record, from a listener
// that wants plain bytes, matches any record type, but the message itself must still have one:
// f_Router reads message->record without asking again.
ccSocketMessagePool::Route& ccSocketMessagePool::route(CommandId command,
                                                       const std::type_info* record) {
  const MessageInfo* message = findMessage(command, connection_);
  if (!message || !message->record || (record && *record != *message->record->type)) {
    throw std::invalid_argument(std::to_string(command) + " does not carry " +
                                (record ? typeName(*record) : "anything"));
  }
  // try_emplace leaves an existing route as it is, so a second listener joins the first one's
  // list.
  return routes_.try_emplace(command, Route{message, {}}).first->second;
}

bool ccSocketMessagePool::f_RemoveListener(CommandId command, const Tracked& owner) {
  const auto found = routes_.find(command);
  // Listeners compare by the owner's mark alone, so one made of nothing but that mark finds the
  // entry.
  return found != routes_.end() && found->second.listeners.remove({owner.life()});
}

bool ccSocketMessagePool::f_Router(CommandId command, std::span<const uint8_t> body) {
  const auto found = routes_.find(command);
  if (found == routes_.end()) return false;
  auto& [message, listeners] = found->second;
  const MessageBody parts = cutBody(message->mode, message->record->size, body);
  if (!parts.whole) {
    logError(std::string(message->name) + " 的内容不完整，长度 " + std::to_string(body.size()));
    return true;
  }
  listeners.forEach([&](const Listener& listener) {
    try {
      listener.receive(parts, *listener.isAlive);
    } catch (...) {
      // Caught for each listener separately, so that one that throws does not keep the message
      // from those after it.
      guarded(typeName(*listener.ownerType), [] { throw; });
    }
  });
  return true;
}
