// Bodies of requests and received buffers, byte by byte.
#include "net/codec/socket_buf.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/utf8.h"
#include "framework/util/zip_tools.h"

// The f_Add overloads end here. As the new length comes back, the length before an append is the
// position to hand to f_Update later.
int CreateSocketBuf::append(const void* data, std::size_t size) {
  const auto* bytes = static_cast<const uint8_t*>(data);
  bytes_.insert(bytes_.end(), bytes, bytes + size);
  return f_GetLen();
}

int CreateSocketBuf::f_Add(const FixedField& field) {
  const auto length = static_cast<std::size_t>(field.length);
  // Taken before the text goes in, because the cut text may be shorter: 10 bytes and a field of 4
  // with "abc" reach 13, and the resize to 14 adds one zero.
  const std::size_t end = bytes_.size() + length;
  f_Add(engine::cutToBytes(field.text, length));
  bytes_.resize(end);
  return f_GetLen();
}

int CreateSocketBuf::f_Add(const EndString& end) {
  // Counts bytes, not characters, and takes 4 itself: "abc" needs 7 in all.
  f_Add(static_cast<int32_t>(end.text.size()));
  return f_Add(end.text);
}

int CreateSocketBuf::f_Update(int iPos, int32_t iData) {
  constexpr int kOutside = -909;
  // The sum is 64 bits wide, so an iPos near the top of int cannot wrap. With 10 bytes, 6 is the
  // last position accepted.
  if (iPos < 0 || iPos + static_cast<int64_t>(sizeof(iData)) > f_GetLen()) return kOutside;
  std::memcpy(bytes_.data() + iPos, &iData, sizeof(iData));
  return f_GetLen();
}

Bytes CreateSocketBuf::f_Encrypt(Bytes aData, int32_t iKey) {
  // The key's bytes in memory order, lowest first: 0x01020304 masks with 04, 03, 02, 01, then 04
  // again.
  const auto key = std::bit_cast<std::array<uint8_t, sizeof(iKey)>>(iKey);
  for (std::size_t i = 0; i < aData.size(); ++i) aData[i] ^= key[i % key.size()];
  return aData;
}

Bytes CreateSocketBuf::f_EnZip(Bytes aData, int32_t iKey) {
  return ZipTools::ccCompress(f_Encrypt(std::move(aData), iKey));
}

Bytes CreateSocketBuf::f_DeUnZip(std::span<const uint8_t> aData, int32_t iKey) {
  return f_Encrypt(ZipTools::ccUnCompress(aData), iKey);
}

void ReadBuf::f_Save(std::span<const uint8_t> tBuf, int iLen) {
  const auto length = static_cast<std::size_t>(std::max(iLen, 0));
  // Set before the throw, so the reader then still holds what is there; a negative iLen leaves it
  // empty.
  bytes_ = tBuf.first(std::min(length, tBuf.size()));
  position_ = 0;
  if (length > tBuf.size()) {
    throw std::length_error("数据长度错误 " + std::to_string(iLen) + ">" +
                            std::to_string(tBuf.size()));
  }
}

bool ReadBuf::has(std::size_t size) const {
  // f_ReadObj can move position_ past the end; the first test keeps the subtraction from wrapping
  // to a huge size.
  return position_ <= bytes_.size() && size <= bytes_.size() - position_;
}

std::span<const uint8_t> ReadBuf::take(std::size_t size) {
  if (!has(size)) throw std::out_of_range("读Buf越界");
  position_ += size;
  return bytes_.subspan(position_ - size, size);
}

std::optional<Bytes> ReadBuf::f_ReadBuf(int iLen) {
  take(0);  // raises when the position is past the end already
  if (iLen < 0 || !has(static_cast<std::size_t>(iLen))) return std::nullopt;
  const auto bytes = take(static_cast<std::size_t>(iLen));
  return Bytes(bytes.begin(), bytes.end());
}

std::optional<Bytes> ReadBuf::f_ReadBufToEnd() {
  take(0);
  return f_ReadBuf(static_cast<int>(bytes_.size() - position_));
}

std::string ReadBuf::f_ReadString(int iLen) {
  constexpr char kDigits[] = "0123456789ABCDEF";
  if (!has(0)) throw std::out_of_range("读Buf String 越界 iLen超长");
  // Gives the complaint back as text and leaves position_ alone.
  if (iLen < 0 || !has(static_cast<std::size_t>(iLen))) {
    return "读Buf String 越界 iLen超长 " + std::to_string(static_cast<int64_t>(position_) + iLen) +
           ">" + std::to_string(bytes_.size());
  }
  std::string text;
  for (const uint8_t byte : take(static_cast<std::size_t>(iLen))) {
    if (!text.empty()) text += '-';
    text += {kDigits[byte >> 4], kDigits[byte & 15]};
  }
  return text;
}
