// What a server may send.
#include "fuzz.h"
#include "net/messages/catalogue.h"
#include "net/messages/common.h"
#include "net/transport/packet_reader.h"
#include "net/transport/socket_client.h"

// Feeds raw bytes to the packet reader and to the message printer, and supplies well-formed inputs
// for both. The stream is read twice, whole by one reader and in pieces of up to 100 bytes by
// another, so packets cut at awkward places are covered too. Nothing is compared: an input passes
// when the calls return.
int fuzz_packetStream(const uint8_t* data, std::size_t size) {
  const std::span stream(data, size);
  std::size_t bytes = 0;
  const RecvCallback count = [&](int, const RecvHead&, std::span<const uint8_t> body) {
    for (const uint8_t byte : body) bytes += byte;
  };
  PacketReader whole, inPieces;
  whole.read(stream, count);
  for (std::size_t at = 0; at < size; at += 100) {
    // The last piece is cut to what is left: 250 bytes are read as 100, 100 and 50.
    if (!inPieces.read(stream.subspan(at, std::min<std::size_t>(100, size - at)), count)) break;
  }
  return 0;
}

FuzzInputs good_packetStream() {
  const Bytes body = messageBody(SocketCommand::SC_UserLogin, CMsg_GTC_LoginRelt{});
  return {SocketClient::f_CreateSocketPack(30002, body, 6, 8),
          SocketClient::f_CreateSocketPack(30000, {}, 6, 8)};
}

// The first two bytes choose a message, the third a form; the rest is the body.
int fuzz_messageBodies(const uint8_t* data, std::size_t size) {
  if (size < 3) return 0;
  const auto messages = messageCatalogue();
  // Low byte first: 1 and 2 give 513, which the remainder brings within the catalogue.
  const MessageInfo& message = messages[(data[0] + 256u * data[1]) % messages.size()];
  if (!message.record) return 0;
  const RouteMode mode = kRouteModes[data[2] % std::size(kRouteModes)];
  printBody(mode, *message.record, {data + 3, size - 3});
  return 0;
}

FuzzInputs good_messageBodies() {
  FuzzInputs inputs;
  const auto messages = messageCatalogue();
  for (std::size_t i = 0; i < messages.size(); ++i) {
    if (!messages[i].record) continue;
    const auto* mode = std::ranges::find(kRouteModes, messages[i].mode);
    const Bytes records(3 * messages[i].record->size);
    Bytes& input = inputs.emplace_back();
    // The index is split the way fuzz_messageBodies puts it together: 300 would become 44 and 1.
    input = {static_cast<uint8_t>(i), static_cast<uint8_t>(i / 256),
             static_cast<uint8_t>(mode - kRouteModes)};
    const Bytes body = joinBody(*mode, {.count = 3, .bytes = records, .text = "三国"});
    input.insert(input.end(), body.begin(), body.end());
  }
  return inputs;
}
