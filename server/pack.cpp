/*
 * Puts pieces one behind the other, each after its length in four bytes, and takes them off in
 * that order.
 */
#include "server/pack.h"

#include <algorithm>

namespace server::packing {

namespace {

constexpr std::size_t kLength = sizeof(uint32_t);

}  // namespace

void add(Bytes& to, ByteSpan piece) {
  const auto length = std::bit_cast<std::array<uint8_t, kLength>>(uint32_t(piece.size()));
  to.insert(to.end(), length.begin(), length.end());
  to.insert(to.end(), piece.begin(), piece.end());
}

ByteSpan take(ByteSpan& from) {
  uint32_t length = 0;
  if (from.size() < kLength) return from = {};
  std::memcpy(&length, from.data(), kLength);
  from = from.subspan(kLength);
  // A length beyond the end is cut to what is left.
  const ByteSpan piece = from.first(std::min<std::size_t>(length, from.size()));
  from = from.subspan(piece.size());
  return piece;
}

}  // namespace server::packing
