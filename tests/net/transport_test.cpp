// Connections over TCP, and the packets in their streams.
#include "net/transport/packet_queue.h"
#include "net/transport/soket.h"
#include "support/peer.h"

namespace {

// Checks the way of a packet from the stream to the code that takes it. PacketReader finds packets
// in pieces of a stream, ccSoket connects, sends and passes received packets to a callback, and
// PacketQueue holds them until a test drains it. ccBufSoket does the same for records of a fixed
// size. Connection results arrive separately from packets, so the tests keep calling f_Update
// until one is there.
constexpr int kTime = 2000;

Bytes packet(int32_t command, const Bytes& body) {
  return SocketClient::f_CreateSocketPack(command, body, 6, 8);
}

// What a receiver was told: the command of each packet, or an error.
struct Heard {
  std::vector<int> told;
  std::vector<std::size_t> sizes;
  // The callback holds a pointer to this object, so a Heard must stay where it is while a reader
  // may call it. Errors are negative and go into told without a size, which keeps sizes to real
  // packets.
  RecvCallback callback = [this](int result, const RecvHead& head, std::span<const uint8_t> body) {
    told.push_back(result < 0 ? result : head.iPackType);
    if (result >= 0) sizes.push_back(body.size());
  };
};

TEST(PacketReader, FindsThePacketsOfAStreamHoweverItIsCut) {
  Bytes stream;
  // 20464 is the longest body the reader takes; the next test shows that 20465 is refused.
  for (const auto& [command, size] : {std::pair(1, 0), {2, 5}, {3, 20464}, {4, 1}}) {
    const Bytes next = packet(command, Bytes(static_cast<std::size_t>(size)));
    stream.insert(stream.end(), next.begin(), next.end());
  }
  // A packet has 18 bytes besides its body, so pieces of 1 and 17 bytes cut through the heads as
  // well as the bodies, while the last piece holds several packets at once.
  for (const std::size_t piece : {std::size_t{1}, std::size_t{17}, stream.size()}) {
    Heard heard;
    PacketReader reader;
    for (std::size_t at = 0; at < stream.size(); at += piece) {
      const auto rest = std::span(stream).subspan(at);
      EXPECT_TRUE(reader.read(rest.first(std::min(piece, rest.size())), heard.callback));
    }
    reader.end(heard.callback);
    EXPECT_EQ(heard.told, (std::vector{1, 2, 3, 4, int{LineEnded}})) << piece;
    EXPECT_EQ(heard.sizes, (std::vector<std::size_t>{0, 5, 20464, 1}));
  }
}

TEST(PacketReader, SkipsMalformedPacketsAndStopsAtOnesThatAreTooLong) {
  Bytes tooShort = packet(1, {});
  // The first byte gives the length without two bytes of its own: 17 bytes remain after pop_back,
  // hence 15. The length thus agrees with the data, and the reader can find the next packet
  // although this one is too short for a head.
  tooShort[0] = 15;
  tooShort.pop_back();
  Bytes bodyTooLong = packet(2, Bytes(3)), bodyNegative = packet(3, Bytes(3));
  bodyTooLong[6] = 20;  // one more than there is
  // The length at offset 6 counts 16 bytes on top of the body. For a body of 3 it is 19, so 20
  // claims 4 bytes and 15 claims -1.
  bodyNegative[6] = 15;
  Heard heard;
  PacketReader reader;
  for (const Bytes& next : {tooShort, bodyTooLong, bodyNegative, packet(4, {})}) {
    EXPECT_TRUE(reader.read(next, heard.callback));
  }
  // A malformed packet is reported and skipped, and read goes on returning true. A packet that is
  // too long ends the reading, which false tells the caller.
  EXPECT_FALSE(reader.read(packet(5, Bytes(20465)), heard.callback));
  constexpr int kMalformed = PacketMalformed;
  EXPECT_EQ(heard.told, (std::vector{kMalformed, kMalformed, kMalformed, 4, int{PacketCutOff}}));
}

// A connection whose packets and results are written down.
struct TransportTest : testing::Test, Tracked {
  test::Peer peer;
  PacketQueue queue;
  std::atomic<int> errors = 0;
  std::atomic<int> lastError = 0;
  std::vector<bool> results;
  // Declared last and therefore destroyed first, while the queue and the counters that its
  // callback writes to still exist.
  ccSoket client;

  bool connect(int port, int time = kTime, const std::string& address = "127.0.0.1") {
    const auto receive = [this](int result, const RecvHead& head, std::span<const uint8_t> body) {
      if (result > 0) return queue.push(head.iPackType, body);
      // The code is stored before the counter rises, so a test that has waited for errors > 0
      // finds the matching lastError.
      lastError = result;
      ++errors;
    };
    return client.Connect(address, port, receive, {this, &TransportTest::onResult}, time);
  }
  void onResult(const Arg& result) { results.push_back(result.toBool()); }
  bool hasResult() {
    return test::comesTrue([this] {
      client.f_Update();
      return !results.empty();
    });
  }
  // Longer than anything may still be on its way.
  void expectNoMore() {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    client.f_Update();
    EXPECT_EQ(results.size(), 1u);
  }
};

TEST_F(TransportTest, CarriesPacketsBothWaysUntilThePeerEndsIt) {
  ASSERT_TRUE(connect(peer.port()));
  EXPECT_FALSE(connect(peer.port())) << "one attempt at a time";
  ASSERT_TRUE(test::comesTrue([this] { return peer.accept(); }));
  ASSERT_TRUE(hasResult());
  EXPECT_EQ(results, std::vector{true});
  EXPECT_TRUE(client.f_TestSocket());

  // The result is the size of the whole packet: 10 bytes of body and 18 around it.
  EXPECT_EQ(client.f_SendBuf(10002, Bytes(10), 6, 8), 28);
  EXPECT_EQ(peer.receive().command, 10002);

  peer.send(packet(30017, Bytes(100)));
  ASSERT_TRUE(test::comesTrue([this] { return !queue.empty(); }));
  queue.drain([](int32_t command, std::span<const uint8_t> received) {
    EXPECT_EQ(command, 30017);
    EXPECT_EQ(received.size(), 100u);
  });

  peer.drop();
  ASSERT_TRUE(test::comesTrue([this] { return errors > 0; }));
  EXPECT_EQ(lastError, LineEnded);
  EXPECT_FALSE(client.f_TestSocket());
  EXPECT_EQ(client.f_Send(packet(1, {})), SOCKET_ERROR);
  client.Close();
  // Closing a line that the peer has already ended must not report a second error.
  EXPECT_EQ(errors, 1);
  EXPECT_TRUE(connect(peer.port())) << "it can be used again";
}

TEST(PacketQueue, MakesTheSenderWaitUntilThereIsRoomOrNobodyWantsMore) {
  PacketQueue queue;
  std::atomic<int> sent = 0;
  std::thread sender([&] {
    // sent rises only after push returns, so it stands still at kMostPackets while the next push
    // waits. The 3000 packets must be at least twice that limit, or the second wait below could
    // not succeed.
    for (; sent < 3000; ++sent) queue.push(sent, Bytes(10));
  });
  int next = 0;
  const auto take = [&](int32_t command, std::span<const uint8_t>) { EXPECT_EQ(command, next++); };
  EXPECT_TRUE(test::comesTrue([&] { return sent == int{PacketQueue::kMostPackets}; }));
  queue.drain(take);
  EXPECT_EQ(next, int{PacketQueue::kMostPackets});
  EXPECT_TRUE(test::comesTrue([&] { return sent == 2 * int{PacketQueue::kMostPackets}; }));
  // close() has to come before join(): it releases the waiting push, and later ones no longer
  // wait. What was still queued is dropped, so the queue ends up empty.
  queue.close();
  sender.join();
  EXPECT_TRUE(queue.empty());
}

TEST_F(TransportTest, EveryFailedAttemptHasOneResult) {
  // An address that is refused at once returns false and leaves no result; the single false
  // expected below comes from the closed port alone.
  EXPECT_FALSE(connect(peer.port(), kTime, "localhost"));

  constexpr int kClosedPort = 1;
  ASSERT_TRUE(connect(kClosedPort));
  ASSERT_TRUE(hasResult());
  EXPECT_EQ(results, std::vector{false});
  expectNoMore();

  // A server that takes no more connections does not answer at all.
  test::Peer full(0);
  // These two attempts take up what room the peer has, so that the client's own attempt hangs
  // until its time runs out.
  ccSoket first, second;
  const ccCallback ignored([] {});
  first.Connect("127.0.0.1", full.port(), {}, ignored, kTime);
  second.Connect("127.0.0.1", full.port(), {}, ignored, kTime);
  // hasResult() is satisfied by an old entry, so the earlier failure has to go before the next
  // wait.
  results.clear();
  ASSERT_TRUE(connect(full.port(), 100));
  EXPECT_TRUE(client.isConnecting());
  ASSERT_TRUE(hasResult());
  EXPECT_EQ(results, std::vector{false});
  EXPECT_TRUE(connect(peer.port()));
  // Closed before its result was fetched, this attempt must leave none; the one entry is still the
  // timeout.
  client.Close();
  expectNoMore();
}

TEST_F(TransportTest, EndsTheConnectionWhenThePeerTakesNoMore) {
  ASSERT_TRUE(connect(peer.port()));
  ASSERT_TRUE(test::comesTrue([this] { return peer.accept(); }));
  ASSERT_TRUE(hasResult());
  const Bytes big = packet(1, Bytes(PacketConst::MAXBODYLEN));
  const auto start = std::chrono::steady_clock::now();
  int sent = 0;
  while (sent >= 0) sent = client.f_Send(big);
  EXPECT_EQ(sent, SOCKET_SEND_FAIL);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(30));
  EXPECT_FALSE(client.f_TestSocket());
  EXPECT_TRUE(packet(1, Bytes(PacketConst::MAXBODYLEN + 1)).empty());
}

TEST_F(TransportTest, ReceivesRecordsOfAFixedSize) {
  ccBufSoket records;
  const auto receive = [this](int result, const RecvHead&, std::span<const uint8_t> record) {
    // Here 0 marks a record, whereas ccSoket reports packets with a result above 0. The first byte
    // serves as the command, to tell the records apart.
    result == 0 ? queue.push(record[0], record) : void(lastError = result);
  };
  ASSERT_TRUE(records.Connect("127.0.0.1", peer.port(), receive, {this, &TransportTest::onResult},
                              100, kTime));
  ASSERT_TRUE(test::comesTrue([this] { return peer.accept(); }));
  ASSERT_TRUE(test::comesTrue([&] {
    records.f_Update();
    return records.f_TestSocket();
  }));
  Bytes stream(250, 1);
  // 250 bytes make one record of ones, one of twos and 50 bytes left over, which are not delivered
  // when the line ends.
  std::fill(stream.begin() + 100, stream.end(), 2);
  peer.send(stream);
  peer.drop();
  ASSERT_TRUE(test::comesTrue([this] { return lastError == LineEnded; }));
  std::vector<int> received;
  queue.drain([&](int32_t first, std::span<const uint8_t> record) {
    received.push_back(first);
    EXPECT_EQ(record.size(), 100u);
  });
  EXPECT_EQ(received, (std::vector{1, 2}));
}

}  // namespace
