// How fast message records are decoded.
#include "bench.h"
#include "net/messages/goods.h"

namespace {

// Measured against memcpy of the same bytes, which is the least that any decoding costs. The
// target of the copy is allocated beforehand, so its time holds no allocation.
void decodeCards(benchmark::State& state) {
  constexpr std::size_t kCards = 100000;
  const Bytes wire(kCards * wireSize<SC_CardInit>, 7);
  Bytes copy(wire.size());
  std::vector<SC_CardInit> cards;
  compare(
      state, [&] { StructCodec::BytesToRecords(wire, cards); }, "a plain copy",
      [&] { std::memcpy(copy.data(), wire.data(), wire.size()); });
}
BENCHMARK(decodeCards)->Name("Decode 100,000 card records");

}  // namespace
