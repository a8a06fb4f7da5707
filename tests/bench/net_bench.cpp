// How fast received packets reach the code that listens for them.
#include "bench.h"
#include "net/messages/common.h"
#include "net/messages/goods.h"
#include "net/router/message_router.h"
#include "net/transport/packet_queue.h"
#include "net/transport/socket_client.h"

namespace {

// What a running game hears most: attributes, cards and goods that changed, and results.
class Player : public Tracked {
 public:
  // Each command gets its own method, and the router passes it the body as typed records.
  explicit Player(ccSocketMessagePool& router) {
    router.f_AddListener(SocketCommand::SC_UserAttr, this, &Player::OnAttribute);
    router.f_AddListener(SocketCommand::SC_CardInit, this, &Player::OnCards);
    router.f_AddListener(SocketCommand::SC_ItemInfo, this, &Player::OnGoods);
    router.f_AddListener(SocketCommand::CONTROL_CTG_OperateResult, this, &Player::OnResult);
  }
  // Every method adds a field of its records here, so that the bodies are read and not just
  // delivered.
  int64_t sum = 0;

 private:
  void OnAttribute(const SC_UserAttr& attribute) { sum += attribute.iValue; }
  void OnCards(const RecordList<SC_CardInit>& cards) {
    for (const SC_CardInit& card : cards) sum += card.id;
  }
  void OnGoods(const RecordList<SC_ItemInit>& goods) {
    for (const SC_ItemInit& item : goods) sum += item.iNum;
  }
  void OnResult(const stGameCommandReturn& result) { sum += result.iResult; }
};

// Lists of a few records each, then the result that ends a request.
std::vector<std::pair<int32_t, Bytes>> commonMessages() {
  // Default values will do, as the benchmark needs only the size and number of the records.
  const std::vector<SC_UserAttr> attributes(3);
  const std::vector<SC_CardInit> cards(5);
  const std::vector<SC_ItemInit> goods(5);
  // The number is the command under which the router looks for listeners.
  return {{30022, messageBody<SC_UserAttr>(30022, attributes)},
          {30100, messageBody<SC_CardInit>(30100, cards)},
          {30200, messageBody<SC_ItemInit>(30200, goods)},
          {30017, messageBody(30017, stGameCommandReturn{})}};
}

void routePackets(benchmark::State& state) {
  constexpr std::size_t kPackets = PacketQueue::kMostPackets;
  const auto messages = commonMessages();
  // Pushing, packing and copying all use this order: packets 0, 4, 8 and so on are attributes,
  // each followed by cards, goods and a result.
  const auto eachPacket = [&](auto visit) {
    for (std::size_t i = 0; i < kPackets; ++i) visit(messages[i % messages.size()]);
  };
  PacketQueue queue;
  ccSocketMessagePool router(Connection::Game);
  Player player(router);
  const auto route = [&] {
    queue.drain(
        [&](int32_t command, std::span<const uint8_t> body) { router.f_Router(command, body); });
  };

  Bytes packets;
  eachPacket([&](const auto& message) {
    const Bytes packet = SocketClient::f_CreateSocketPack(message.first, message.second, 0, 0);
    packets.insert(packets.end(), packet.begin(), packet.end());
  });
  // Allocated ahead, so that the timed copy contains no allocation.
  Bytes copies(packets.size());
  const auto copy = [&] {
    std::size_t at = 0;
    eachPacket([&](const auto& message) {
      // Header and body together must match the length of the packed message, or the offsets would
      // drift away from the packets.
      const std::size_t size = PacketConst::GETWAYHEADLEN + message.second.size();
      std::memcpy(copies.data() + at, packets.data() + at, size);
      at += size;
    });
  };

  // One second is just a starting bound, which faster rounds replace.
  double routing = 1, copying = 1;
  for ([[maybe_unused]] const auto turn : state) {
    // Filling the queue stays outside both measurements; route then drains it for the next round.
    eachPacket([&](const auto& message) { queue.push(message.first, message.second); });
    routing = std::min(routing, secondsOf(route));
    copying = std::min(copying, secondsOf(copy));
  }
  // Seconds shared among the packets: 0.01 s for 100,000 of them gives 100.
  state.counters["nanoseconds each"] = routing / kPackets * 1e9;
  // Copying the same traffic on the same machine is the yardstick, which makes the figure less
  // dependent on the processor.
  state.counters["times a plain copy"] = routing / copying;
}
BENCHMARK(routePackets)->Name("Route 100,000 packets");

}  // namespace
