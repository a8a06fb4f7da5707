// Puts packets together.
#include "net/codec/packet.h"

#include <string>

#include "engine/core/log.h"

namespace StructCodec {

// Builds a packet from a head made by MakeHead and a body, and turns the head of a received one
// into body length and command.
PacketHead MakeHead(int32_t command, int32_t serverType, int32_t var) {
  return {.byVar = var, .byHostCmd = serverType, .wAssistantCmd = command & 0xFFFF};
}

Bytes PackHeadAndBody(PacketHead head, std::span<const uint8_t> body) {
  if (body.size() > PacketConst::MAXBODYLEN) {
    engine::logError("A body of " + std::to_string(body.size()) + " bytes does not fit a packet");
    return {};
  }
  // For 100 bytes of body both lengths are 116, and the packet has 118 with its length word.
  head.wTemp = static_cast<uint16_t>(PacketConst::HEADLEN + body.size());
  head.wLen = head.wTemp;
  Bytes packet = RecordToBytes(head);
  packet.insert(packet.end(), body.begin(), body.end());
  return packet;
}

RecvHead TailToRecvHead(const PacketHeadTail& tail) {
  return {.iBodyLen = tail.wLen - PacketConst::HEADLEN, .iPackType = tail.wAssistantCmd};
}

}  // namespace StructCodec
