/*
 * Tells a client what its player has, and lets changes to the player be taken back. Lists are kept
 * in kept_ as raw records under their message's number; pushKept sends them, and whatever is sent
 * passes through send, which queues it while the realm is trying something out. tryOut and settle
 * enclose such a try: the first copies the player, the second drops the copy or puts it back.
 */
#include "server/player.h"

#include <stdexcept>

#include "engine/core/callback.h"
#include "server/lines.h"
#include "server/realm.h"

namespace server {

namespace {

constexpr std::size_t kLongestList = 16'000;  // bytes that are sure to fit into a packet

}  // namespace

const MessageInfo& messageOf(const std::type_info& record) {
  const auto carries = [&](const MessageInfo& info) {
    return info.record && *info.record->type == record;
  };
  const std::span<const MessageInfo> all = messageCatalogue();
  if (std::ranges::count_if(all, carries) != 1)
    throw std::logic_error(engine::typeName(record) + " does not tell its message");
  return *std::ranges::find_if(all, carries);
}

void Player::attribute(EM_UserAttr which, int32_t value) {
  role.attr.at(which) = value;
  if (isInGame_) push(SC_UserAttr{static_cast<uint8_t>(which), value});
}

// The removal message is the one with the next number, if it carries stPoolDelData. Having one is
// also what makes a list count as owned in pushKept.
CommandId Player::removalOf(CommandId command) {
  const MessageInfo* next = findMessage(command + 1);
  const bool removes = next && next->record && *next->record->type == typeid(stPoolDelData);
  return removes && next->mode == RouteMode::One ? next->command : CommandId(0);
}

void Player::send(CommandId command, const Bytes& body) const {
  if (realm.held_) return realm.held_->push_back({this, command, body});
  if (Line* line = lineOf(findMessage(command)->connection)) line->send(command, body);
}

void Player::pushKept() const {
  // First everything that can be owned, also when there is none of it: the rest refers to it.
  for (const bool owned : {true, false}) {
    for (const MessageInfo& message : messageCatalogue()) {
      if (!message.record || (removalOf(message.command) != 0) != owned) continue;
      const auto kept = kept_.find(message.command);
      if (kept != kept_.end())
        pushList(message, kept->second.records);
      else if (owned)
        pushList(message, {});
    }
  }
}

void Player::pushList(const MessageInfo& message, std::span<const uint8_t> records) const {
  // Rounded down to whole records: with 24 bytes each, 666 of them fit, which is 15984 bytes.
  const std::size_t most = kLongestList / message.record->size * message.record->size;
  // Runs once for an empty list too, so that the client hears that it is empty.
  do {
    const auto part = records.first(std::min(most, records.size()));
    send(message.command, messageBody(message.command, *message.record, part, {}));
    records = records.subspan(part.size());
  } while (!records.empty());
}

void Player::tryOut() {
  before_ = record();
  states_.tryOut();
}

void Player::settle(bool isKept) {
  states_.settle(isKept);
  // There is no copy of a player who was added during the try.
  if (before_ && !isKept) record() = *before_;
  before_.reset();
}

void Player::adaptLists() {
  for (auto& [command, list] : kept_) {
    const MessageInfo* message = findMessage(command);
    const std::size_t size = message && message->record ? message->record->size : list.recordSize;
    if (size == list.recordSize) continue;
    Bytes records;  // new fields stand behind those that were there
    // A record that grew from 24 to 32 bytes gets 8 zero bytes at its end; one that shrank is cut.
    for (ByteSpan rest = list.records; !rest.empty(); rest = rest.subspan(list.recordSize)) {
      const std::size_t end = records.size() + size;
      const ByteSpan known = rest.first(std::min(size, list.recordSize));
      records.insert(records.end(), known.begin(), known.end());
      records.resize(end);
    }
    list = {size, std::move(records)};
  }
}

}  // namespace server
