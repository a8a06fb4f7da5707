// Bodies of messages, by route mode.
#include "net/codec/message_body.h"

#include <algorithm>

#include "net/codec/socket_buf.h"

namespace {

// Cuts a received body into its parts and joins parts into a body, both led by the same two
// questions about the route mode: how many numbers stand in front, and whether a count follows.
// Cutting goes strictly from front to back through a Cutter, which never reads past the end but
// notes that something was missing, so a short body still yields what is there.
bool hasCount(RouteMode mode) {
  return mode != RouteMode::One && mode != RouteMode::EndString && mode != RouteMode::Buffer;
}

// Takes parts off the front; notes when there is less than asked for.
struct Cutter {
  std::span<const uint8_t> rest;
  bool whole = true;

  int32_t number() {
    int32_t value = 0;
    const auto bytes = elements(1, sizeof(value));
    // A cut that came up short earlier also makes this 0: after an incomplete record the length of
    // an end text reads as 0, and the text stays empty.
    if (whole) std::memcpy(&value, bytes.data(), sizeof(value));
    return value;
  }

  std::span<const uint8_t> elements(int32_t count, std::size_t size) {
    const std::size_t wanted = static_cast<std::size_t>(std::max(count, 0));
    const bool allThere = wanted * size <= rest.size();
    if (!allThere) whole = false;
    // Only whole elements are taken: of 3 records of 8 bytes with 20 bytes left, 20 / 8 = 2
    // records or 16 bytes.
    const auto taken = rest.first((allThere ? wanted : rest.size() / size) * size);
    rest = rest.subspan(taken.size());
    return taken;
  }

  std::span<const uint8_t> bytes(int32_t count) {
    if (count < 0) whole = false;
    return elements(count, 1);
  }
};

}  // namespace

std::size_t leadingValues(RouteMode mode) {
  switch (mode) {
    case RouteMode::List1:
    case RouteMode::Buffer1:
      return 1;
    case RouteMode::List2:
      return 2;
    case RouteMode::List3:
      return 3;
    default:
      return 0;
  }
}

MessageBody cutBody(RouteMode mode, std::size_t recordSize, std::span<const uint8_t> body) {
  MessageBody parts;
  Cutter cutter{body};
  for (std::size_t i = 0; i < leadingValues(mode); ++i) parts.values[i] = cutter.number();
  switch (mode) {
    case RouteMode::Buffer:
      parts.count = static_cast<int32_t>(body.size());
      parts.bytes = body;
      break;
    case RouteMode::Buffer1:
      parts.count = cutter.number();
      parts.bytes = cutter.bytes(parts.count);
      break;
    default:
      // Without a count there is exactly one record. The count stays as announced even when fewer
      // records arrived.
      parts.count = hasCount(mode) ? cutter.number() : 1;
      parts.bytes = cutter.elements(parts.count, recordSize);
  }
  if (mode == RouteMode::EndString) {
    const auto text = cutter.bytes(cutter.number());
    parts.text = {reinterpret_cast<const char*>(text.data()), text.size()};
  }
  parts.whole = cutter.whole;
  return parts;
}

Bytes joinBody(RouteMode mode, const MessageBody& parts) {
  CreateSocketBuf body;
  for (std::size_t i = 0; i < leadingValues(mode); ++i) body.f_Add(parts.values[i]);
  if (hasCount(mode)) body.f_Add(parts.count);
  body.f_Add(parts.bytes);
  if (mode == RouteMode::EndString) body.f_AddEndString(parts.text);
  return body.f_GetBuf();
}
