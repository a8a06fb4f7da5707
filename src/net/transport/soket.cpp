// The two ways of cutting a received stream.
#include "net/transport/soket.h"

#include <utility>

bool ccSoket::Connect(const std::string& strSvrIP, int iPort, RecvCallback func,
                      ccCallback tccCallback, int iTime) {
  // The reader lives in the receiver and keeps an unfinished packet from one piece to the next.
  // Each Connect starts with a new one, so nothing is left over from an earlier connection.
  auto receive = [func = std::move(func),
                  reader = PacketReader()](std::span<const uint8_t> piece) mutable {
    if (!piece.empty()) return reader.read(piece, func);
    reader.end(func);
    return false;
  };
  return connect(strSvrIP, iPort, iTime, std::move(tccCallback), std::move(receive));
}

bool ccBufSoket::Connect(const std::string& strSvrIP, int iPort, RecvCallback func,
                         ccCallback tccCallback, int iRecvBufLen, int iTime) {
  auto receive = [func = std::move(func), size = static_cast<std::size_t>(iRecvBufLen),
                  pending = Bytes()](std::span<const uint8_t> piece) mutable {
    if (piece.empty()) func(LineEnded, {}, {});
    pending.insert(pending.end(), piece.begin(), piece.end());
    std::span<const uint8_t> rest = pending;
    // With records of 8 bytes, 5 pending and 14 new ones make 19: two records go out and 3 bytes
    // stay. iRecvBufLen must be above zero, or rest would never get shorter.
    for (; rest.size() >= size; rest = rest.subspan(size)) func(0, {}, rest.first(size));
    pending.erase(pending.begin(), pending.end() - static_cast<std::ptrdiff_t>(rest.size()));
    return true;
  };
  return connect(strSvrIP, iPort, iTime, std::move(tccCallback), std::move(receive));
}
