// What every command carries: for log lines, for the local server, and for tests.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "net/codec/message_body.h"
#include "net/codec/record_text.h"
#include "net/messages/commands.h"

// The connections that carry a command.
enum class Connection : uint8_t { Game = 1, Chat = 2, Both = 3 };

// A record type for code that knows it only by its message.
struct RecordType {
  const std::type_info* type;
  std::size_t size;                            // on the wire
  std::string (*print)(const uint8_t* bytes);  // the record that lies here
};

template <SockBaseDT T>
inline constexpr RecordType recordType = {&typeid(T), wireSize<T>, [](const uint8_t* bytes) {
                                            T record;
                                            wire::read(bytes, record);
                                            return printRecord(record);
                                          }};

struct MessageInfo {
  CommandId command;
  std::string_view name;
  Connection connection;
  Connection answeredOn = connection;  // the result of a request, and the lists that belong to it
  RouteMode mode = RouteMode::One;
  const RecordType* record = nullptr;  // none for what the client only sends
};

std::span<const MessageInfo> messageCatalogue();
// Null when nothing of the kind is known.
const MessageInfo* findMessage(CommandId command, Connection connection = Connection::Both);
const MessageInfo* findMessage(std::string_view name);

// A body in one line: its leading numbers, its records, its text.
std::string printBody(RouteMode mode, const RecordType& record, std::span<const uint8_t> body);

// What stands in a body beside its records.
struct BodyExtras {
  std::array<int32_t, 3> values{};
  std::string_view text{};
};

// The body in which a command carries records, as its receiver expects it. Raises
// std::invalid_argument when the command carries others.
Bytes messageBody(CommandId command, const RecordType& record, std::span<const uint8_t> records,
                  const BodyExtras& extras);

template <SockBaseDT T>
Bytes messageBody(CommandId command, std::span<const T> records, const BodyExtras& extras = {}) {
  return messageBody(command, recordType<T>, StructCodec::RecordsToBytes(records), extras);
}
template <SockBaseDT T>
Bytes messageBody(CommandId command, const T& record, const BodyExtras& extras = {}) {
  return messageBody(command, std::span(&record, 1), extras);
}
