// Packets from a stream.
#include "net/transport/packet_reader.h"

namespace {

void handOver(std::span<const uint8_t> packet, const RecvCallback& func) {
  const auto length = static_cast<int>(packet.size());
  const auto tail = StructCodec::BytesToRecord<PacketHeadTail>(packet);
  // The inner length must cover the head and fit into the bytes that came. A failure costs this
  // packet only, since read finds the next one by the outer length.
  if (!tail || tail->wLen < PacketConst::HEADLEN || tail->wLen > length) {
    func(PacketMalformed, {}, {});
    return;
  }
  const RecvHead head = StructCodec::TailToRecvHead(*tail);
  func(length, head, packet.subspan(PacketConst::HEADLEN, head.iBodyLen));
}

}  // namespace

bool PacketReader::read(std::span<const uint8_t> piece, const RecvCallback& func) {
  pending_.insert(pending_.end(), piece.begin(), piece.end());
  std::span<const uint8_t> rest = pending_;
  while (rest.size() >= PacketConst::GETLEN) {
    uint16_t length = 0;
    std::memcpy(&length, rest.data(), sizeof(length));
    // Checked before waiting for the body, or a wrong length would make pending_ grow in vain.
    if (length > PacketConst::MAXRECVLEN) {
      func(PacketCutOff, {}, {});
      return false;
    }
    const std::size_t whole = PacketConst::GETLEN + length;
    if (rest.size() < whole) break;
    handOver(rest.subspan(PacketConst::GETLEN, length), func);
    rest = rest.subspan(whole);
  }
  // Drops what was handed over and keeps the start of an unfinished packet. The bodies given to
  // func pointed into pending_, so this has to come after the loop.
  pending_.erase(pending_.begin(), pending_.end() - static_cast<std::ptrdiff_t>(rest.size()));
  return true;
}

void PacketReader::end(const RecvCallback& func) const {
  func(pending_.empty() ? LineEnded : PacketCutOff, {}, {});
}
