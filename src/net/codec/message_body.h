// The forms in which a message carries its records, and how a body is cut up and put together.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

#include "net/codec/record_codec.h"

// How a body is laid out: leading numbers, a count, then records back to back.
enum class RouteMode : int {
  One = 0,          // one record
  Each = 1,         // count, records; handed over one by one
  List0 = 100,      // count, records
  List1 = 10,       // number, count, records
  List2 = 20,       // two numbers, count, records
  List3 = 30,       // three numbers, count, records
  EndString = -99,  // one record, then a text with its length in front
  Buffer = 99,      // bytes as they are
  Buffer1 = 992,    // number, count of bytes, bytes
};

inline constexpr RouteMode kRouteModes[] = {
    RouteMode::One,   RouteMode::Each,      RouteMode::List0,  RouteMode::List1,  RouteMode::List2,
    RouteMode::List3, RouteMode::EndString, RouteMode::Buffer, RouteMode::Buffer1};

// How many numbers stand in front of the count.
std::size_t leadingValues(RouteMode mode);

// The parts of a body. They point into it.
struct MessageBody {
  std::array<int32_t, 3> values{};   // leading numbers
  int32_t count = 0;                 // records, or bytes, that the body announces
  std::span<const uint8_t> bytes{};  // the whole records that are there, or the plain bytes
  std::string_view text{};
  bool whole = true;  // false when the body ends before what it announces
};

MessageBody cutBody(RouteMode mode, std::size_t recordSize, std::span<const uint8_t> body);
Bytes joinBody(RouteMode mode, const MessageBody& parts);
