// Values as bytes that later versions still read: numbers, texts, lists, maps, and records with a
// field list, in any mixture.
//
// A record names its fields. One that is new keeps its default when it was not there yet, one that
// is gone is passed over, and a number may become wider.
#pragma once

#include <charconv>
#include <concepts>
#include <map>
#include <ranges>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/core/fields.h"
#include "net/codec/record_codec.h"

namespace server {

using ByteSpan = std::span<const uint8_t>;

namespace packing {

// Pieces lie one behind the other, each with its length in front.
void add(Bytes& to, ByteSpan piece);
// Takes the first one off; an empty one when none is there.
ByteSpan take(ByteSpan& from);

inline ByteSpan bytesOf(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string_view textOf(ByteSpan bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

template <class T>
concept Number = std::is_arithmetic_v<T>;
template <class T>
concept Text = std::convertible_to<const T&, std::string_view>;
template <class T>
concept Pair = requires(T value) { value.first, value.second; };

// What a container holds, to be filled before it is put there.
template <class T>
struct Filled {
  using Type = T;
};
template <class Key, class Value>
struct Filled<std::pair<const Key, Value>> {
  using Type = std::pair<Key, Value>;
};

}  // namespace packing

template <class T>
Bytes pack(const T& value) {
  using namespace packing;
  Bytes bytes;
  if constexpr (std::is_enum_v<T>) {
    return pack(static_cast<std::underlying_type_t<T>>(value));
  } else if constexpr (Number<T>) {
    char digits[32];
    bytes.assign(digits, std::to_chars(std::begin(digits), std::end(digits), +value).ptr);
  } else if constexpr (std::same_as<T, Bytes>) {
    return value;
  } else if constexpr (Text<T>) {
    const ByteSpan text = bytesOf(value);
    bytes.assign(text.begin(), text.end());
  } else if constexpr (engine::HasFields<T>) {
    engine::forEachField(value, [&bytes](std::string_view name, const auto& field) {
      add(bytes, bytesOf(name));
      add(bytes, pack(field));
    });
  } else if constexpr (Pair<T>) {
    add(bytes, pack(value.first));
    add(bytes, pack(value.second));
  } else {
    for (const auto& element : value) add(bytes, pack(element));
  }
  return bytes;
}

template <class T>
void unpack(ByteSpan from, T& value) {
  using namespace packing;
  if constexpr (std::is_enum_v<T>) {
    auto number = static_cast<std::underlying_type_t<T>>(value);
    unpack(from, number);
    value = static_cast<T>(number);
  } else if constexpr (std::same_as<T, bool>) {
    value = textOf(from) != "0";
  } else if constexpr (Number<T>) {
    const std::string_view digits = textOf(from);
    std::from_chars(digits.data(), digits.data() + digits.size(), value);
  } else if constexpr (std::same_as<T, Bytes>) {
    value.assign(from.begin(), from.end());
  } else if constexpr (Text<T>) {
    value = textOf(from);
  } else if constexpr (engine::HasFields<T>) {
    std::map<std::string_view, ByteSpan> fields;
    while (!from.empty()) {
      const std::string_view name = textOf(take(from));
      fields[name] = take(from);
    }
    engine::forEachField(value, [&fields](std::string_view name, auto& field) {
      if (const auto found = fields.find(name); found != fields.end()) unpack(found->second, field);
    });
  } else if constexpr (Pair<T>) {
    unpack(take(from), value.first);
    unpack(take(from), value.second);
  } else if constexpr (requires { value.clear(); }) {
    value.clear();
    while (!from.empty()) {
      typename Filled<std::ranges::range_value_t<T>>::Type element{};
      unpack(take(from), element);
      value.insert(value.end(), std::move(element));
    }
  } else {
    for (auto& element : value)
      if (!from.empty()) unpack(take(from), element);
  }
}

}  // namespace server
