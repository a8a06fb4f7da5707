// Turns message records into their bytes on the wire and back, from their field lists.
#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <type_traits>
#include <vector>

#include "engine/core/fields.h"

using Bytes = std::vector<uint8_t>;

// A message record: a plain value that lists its fields.
template <class T>
concept SockBaseDT =
    engine::HasFields<T> && std::is_trivially_copyable_v<T> && std::is_standard_layout_v<T>;

namespace wire {

static_assert(std::endian::native == std::endian::little, "numbers travel little-endian");

template <class T>
struct IsArray : std::false_type {};
template <class T, std::size_t N>
struct IsArray<std::array<T, N>> : std::true_type {};

// Neighbouring fields that lie alike in memory and on the wire, where there is no padding.
struct Run {
  std::size_t memory = 0;
  std::size_t wire = 0;
  std::size_t size = 0;
};

// How a record is moved between the two, worked out by the compiler: in as few copies as possible.
struct Layout {
  static constexpr std::size_t kMostRuns = 64;

  std::array<Run, kMostRuns> runs{};
  std::size_t count = 0;
  std::size_t size = 0;  // on the wire

  // The fields of a T that lies at this place in memory.
  template <class T>
  constexpr void add(std::size_t memory) {
    if constexpr (engine::HasFields<T>) {
      engine::forEachFieldOffset<T>(
          [&]<class Field>(std::size_t offset) { add<Field>(memory + offset); });
    } else if constexpr (IsArray<T>::value) {
      using Element = typename T::value_type;
      for (std::size_t i = 0; i < std::tuple_size_v<T>; ++i) {
        add<Element>(memory + i * sizeof(Element));
      }
    } else {
      static_assert(!std::is_same_v<T, bool>, "a flag travels as a number");
      addPlain(memory, sizeof(T));
    }
  }

 private:
  constexpr void addPlain(std::size_t memory, std::size_t bytes) {
    const bool follows = count > 0 && runs[count - 1].memory + runs[count - 1].size == memory;
    if (!follows) runs[count++] = {memory, size, 0};
    runs[count - 1].size += bytes;
    size += bytes;
  }
};

template <class T>
consteval Layout layoutOf() {
  Layout layout;
  layout.add<T>(0);
  return layout;
}

template <class T>
inline constexpr Layout layout = layoutOf<T>();

// Calls copy(memory, wire, size) for each run, with numbers that the compiler knows.
template <class T, class Copy>
inline void eachRun(Copy copy) {
  [&]<std::size_t... I>(std::index_sequence<I...>) {
    (copy(layout<T>.runs[I].memory, layout<T>.runs[I].wire, layout<T>.runs[I].size), ...);
  }(std::make_index_sequence<layout<T>.count>());
}

// Neither checks bounds: the caller has made sure of wireSize<T> bytes.
template <class T>
inline void read(const uint8_t* from, T& record) {
  auto* to = reinterpret_cast<uint8_t*>(&record);
  eachRun<T>([=](std::size_t memory, std::size_t wire, std::size_t size) {
    std::memcpy(to + memory, from + wire, size);
  });
}

template <class T>
inline void write(uint8_t* to, const T& record) {
  const auto* from = reinterpret_cast<const uint8_t*>(&record);
  eachRun<T>([=](std::size_t memory, std::size_t wire, std::size_t size) {
    std::memcpy(to + wire, from + memory, size);
  });
}

}  // namespace wire

// Bytes that a record takes on the wire.
template <SockBaseDT T>
inline constexpr std::size_t wireSize = wire::layout<T>.size;

// The first number of a record: an id, a place, a kind. Lists hold one record for each.
template <SockBaseDT T>
int64_t firstNumber(const T& record) {
  std::optional<int64_t> first;
  engine::forEachField(record, [&]<class Field>(std::string_view, const Field& field) {
    if constexpr (std::is_integral_v<Field>) first = first.value_or(field);
  });
  return first.value_or(0);
}

namespace StructCodec {

template <SockBaseDT T>
Bytes RecordsToBytes(std::span<const T> records) {
  Bytes bytes(records.size() * wireSize<T>);
  uint8_t* to = bytes.data();
  for (const T& record : records) {
    wire::write(to, record);
    to += wireSize<T>;
  }
  return bytes;
}

template <SockBaseDT T>
Bytes RecordToBytes(const T& record) {
  return RecordsToBytes(std::span(&record, 1));
}

// The record at this offset, or nothing when the bytes end before it does.
template <SockBaseDT T>
std::optional<T> BytesToRecordAt(std::span<const uint8_t> bytes, std::size_t offset) {
  if (offset > bytes.size() || bytes.size() - offset < wireSize<T>) return std::nullopt;
  std::optional<T> record(std::in_place);
  wire::read(bytes.data() + offset, *record);
  return record;
}

template <SockBaseDT T>
std::optional<T> BytesToRecord(std::span<const uint8_t> bytes) {
  return BytesToRecordAt<T>(bytes, 0);
}

// All whole records that lie back to back in these bytes; reuses the list's memory.
template <SockBaseDT T>
void BytesToRecords(std::span<const uint8_t> bytes, std::vector<T>& records) {
  records.resize(bytes.size() / wireSize<T>);
  const uint8_t* from = bytes.data();
  for (T& record : records) {
    wire::read(from, record);
    from += wireSize<T>;
  }
}

}  // namespace StructCodec
