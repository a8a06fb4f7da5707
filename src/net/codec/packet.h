// The head of every packet, and how a packet is put together.
//
//   length word | var | length | host command | command | body
#pragma once

#include <cstdint>
#include <span>

#include "net/codec/record_codec.h"

namespace PacketConst {

inline constexpr int GETLEN = 2;                          // the length word
inline constexpr int GETWAYHEADLEN = 18;                  // the whole head
inline constexpr int HEADLEN = 16;                        // the head after the length word
inline constexpr int MAXBODYLEN = 65535 - GETWAYHEADLEN;  // the length word has 16 bits
inline constexpr int MAXRECVLEN = 20480;  // after the length word; servers keep to it

}  // namespace PacketConst

struct PacketHead {
  uint16_t wTemp = 0;  // bytes after this field
  int32_t byVar = 0;
  int32_t wLen = 0;  // the same number again
  int32_t byHostCmd = 0;
  int32_t wAssistantCmd = 0;  // the command
  FIELDS(wTemp, byVar, wLen, byHostCmd, wAssistantCmd)
};
static_assert(wireSize<PacketHead> == PacketConst::GETWAYHEADLEN);

// What follows the length word of a received packet.
struct PacketHeadTail {
  int32_t byVar = 0;
  int32_t wLen = 0;
  int32_t byHostCmd = 0;
  int32_t wAssistantCmd = 0;
  FIELDS(byVar, wLen, byHostCmd, wAssistantCmd)
};
static_assert(wireSize<PacketHeadTail> == PacketConst::HEADLEN);

// What the receiver of a packet needs of its head.
struct RecvHead {
  int32_t iBodyLen = 0;
  int32_t iPackType = 0;  // the command
};

namespace StructCodec {

// Only the lower 16 bits of a command are sent.
PacketHead MakeHead(int32_t command, int32_t serverType, int32_t var);
// Fills in the lengths. Empty, with an error line, when the body is too long for a packet.
Bytes PackHeadAndBody(PacketHead head, std::span<const uint8_t> body);
RecvHead TailToRecvHead(const PacketHeadTail& tail);

}  // namespace StructCodec
