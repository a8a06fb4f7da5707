// Cuts a received stream of bytes into packets.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "net/codec/packet.h"

// What a receiver is told instead of a packet.
enum RecvError : int {
  LineEnded = -99,       // between two packets
  PacketCutOff = -98,    // within a packet, or one is longer than allowed: nothing more comes
  PacketMalformed = -96  // its lengths do not fit together; the next one may be good
};

// Gets the length of each packet with its head and body, or a RecvError. The body is good for the
// call only. Runs on the receive thread.
using RecvCallback =
    std::function<void(int iResult, const RecvHead& stHead, std::span<const uint8_t> bytes)>;

class PacketReader {
 public:
  // Takes the next piece of the stream and hands over every packet that it completes. False when
  // there is no telling any more where packets begin.
  bool read(std::span<const uint8_t> piece, const RecvCallback& func);
  void end(const RecvCallback& func) const;

 private:
  std::vector<uint8_t> pending_;
};
