// The catalogue of messages, made from the lists of commands.
#include "net/messages/catalogue.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/core/callback.h"
#include "net/messages/activity.h"
#include "net/messages/arena.h"
#include "net/messages/battle.h"
#include "net/messages/common.h"
#include "net/messages/friends.h"
#include "net/messages/goods.h"
#include "net/messages/legion.h"
#include "net/messages/shop.h"

namespace {

using enum Connection;

#define REQUEST(id, name, ...) {id, #name, __VA_ARGS__},
// The lists give a bare mode name, which is qualified here; the connection fills two neighbouring
// fields.
#define MESSAGE(id, name, connection, mode, Record) \
  {id, #name, connection, connection, RouteMode::mode, &recordType<Record>},
// With no record named here, messageBody refuses such a command.
#define KNOWN(id, name) {id, #name, Both},

// Order counts: where entries tie, both lookups return the one listed first.
constexpr MessageInfo kCatalogue[] = {
#include "net/messages/chat_commands.def"
#include "net/messages/legion_commands.def"
#include "net/messages/socket_commands.def"
};

#undef REQUEST
#undef MESSAGE
#undef KNOWN

}  // namespace

std::span<const MessageInfo> messageCatalogue() {
  return kCatalogue;
}

const MessageInfo* findMessage(CommandId command, Connection connection) {
  // Built once, on the first call; its pointers stay valid because the array is static.
  static const auto byNumber = [] {
    std::multimap<int32_t, const MessageInfo*> all;  // each connection can have its own
    for (const MessageInfo& info : messageCatalogue()) all.emplace(info.command, &info);
    return all;
  }();
  const auto [first, last] = byNumber.equal_range(command);
  // Connections are compared as bits, so an entry for Both matches either one. Equal keys keep the
  // order of the catalogue.
  const auto found = std::find_if(first, last, [connection](const auto& one) {
    return (static_cast<int>(one.second->connection) & static_cast<int>(connection)) != 0;
  });
  return found == last ? nullptr : found->second;
}

const MessageInfo* findMessage(std::string_view name) {
  const auto* found = std::ranges::find(kCatalogue, name, &MessageInfo::name);
  return found == std::end(kCatalogue) ? nullptr : found;
}

// Two records after one leading value of 7 print as "7 2: first second", then any text.
std::string printBody(RouteMode mode, const RecordType& record, std::span<const uint8_t> body) {
  const MessageBody parts = cutBody(mode, record.size, body);
  std::string text;
  for (std::size_t i = 0; i < leadingValues(mode); ++i) {
    text += std::to_string(parts.values[i]) + ' ';
  }
  text += std::to_string(parts.count) + ':';
  // The two buffer modes show only the count, not their bytes.
  if (mode != RouteMode::Buffer && mode != RouteMode::Buffer1) {
    // Steps by whole records, so the size must be above 0.
    for (std::size_t at = 0; at < parts.bytes.size(); at += record.size) {
      text += ' ' + record.print(parts.bytes.data() + at);
    }
  }
  if (!parts.text.empty()) text.append(" ").append(parts.text);
  if (!parts.whole) text += " (cut off)";
  return text;
}

Bytes messageBody(CommandId command, const RecordType& record, std::span<const uint8_t> records,
                  const BodyExtras& extras) {
  const MessageInfo* info = findMessage(command);
  // Throws for an unknown command, one without a record, or one whose record is of another type; a
  // wrong layout is never sent to joinBody.
  if (!info || !info->record || *info->record->type != *record.type) {
    throw std::invalid_argument(std::to_string(command) + " does not carry " +
                                engine::typeName(*record.type));
  }
  // The count comes from the length: 24 bytes of 8-byte records make 3. Pass whole records only.
  return joinBody(info->mode, {.values = extras.values,
                               .count = static_cast<int32_t>(records.size() / record.size),
                               .bytes = records,
                               .text = extras.text});
}
