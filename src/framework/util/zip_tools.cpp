// The three packed forms, over zlib.
#include "framework/util/zip_tools.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

#include "framework/util/parse.h"

namespace {

using Bytes = ZipTools::Bytes;

constexpr std::size_t kLengthBytes = 4;
constexpr std::size_t kTextLengthDigits = 7;
constexpr int64_t kMostPerByte = 1032;    // deflate cannot yield more from a byte
constexpr int64_t kMostBytes = 32 << 20;  // fifty times the game's tables, which are the longest

// A part of the input, or an error when it does not lie inside.
std::span<const uint8_t> part(std::span<const uint8_t> input, int64_t from, int64_t length) {
  // The sum is made in 64 bits, so two large int values cannot overflow and slip past the check.
  if (from < 0 || length < 0 || from + length > static_cast<int64_t>(input.size()))
    throw std::runtime_error("压缩数据不完整");
  return input.subspan(from, length);
}

void packInto(Bytes& output, std::span<const uint8_t> input) {
  const std::size_t start = output.size();
  uLongf length = compressBound(input.size());
  // Room for the worst case is made behind what the output already holds, such as the length
  // prefix, and cut to the real size after packing.
  output.resize(start + length);
  compress2(output.data() + start, &length, input.data(), input.size(), Z_BEST_COMPRESSION);
  output.resize(start + length);
}

template <class Buffer>
Buffer unpack(std::span<const uint8_t> stream, int64_t length) {
  // The stated length is checked before memory is reserved for it. A stream of 10 bytes may claim
  // at most 10320; from 32514 bytes on, kMostBytes is the limit.
  const auto most = std::min(static_cast<int64_t>(stream.size()) * kMostPerByte, kMostBytes);
  if (length < 0 || length > most)
    throw std::runtime_error(formatted("压缩数据的长度错误 {0}", length));
  Buffer output(length, 0);
  uLongf unpacked = length;
  auto* const target = reinterpret_cast<uint8_t*>(output.data());
  // This also fails when the stream holds more than the stated length, as the target is then too
  // small.
  if (uncompress(target, &unpacked, stream.data(), stream.size()) != Z_OK)
    throw std::runtime_error("压缩数据已损坏");
  return output;
}

}  // namespace

Bytes ZipTools::ccCompress(std::span<const uint8_t> input) {
  Bytes output;
  // The lowest byte comes first: a length of 300 is written as 2C 01 00 00.
  for (std::size_t i = 0; i < kLengthBytes; ++i)
    output.push_back(static_cast<uint8_t>(input.size() >> (8 * i)));
  packInto(output, input);
  return output;
}

Bytes ZipTools::ccUnCompress(std::span<const uint8_t> input, int iSize) {
  // The 4 length bytes count towards iSize, so 20 leaves 16 for the stream. Bytes behind that are
  // ignored.
  if (iSize != kNone) input = part(input, 0, iSize);
  const auto prefix = part(input, 0, kLengthBytes);
  uint32_t length = 0;
  for (std::size_t i = 0; i < kLengthBytes; ++i)
    length |= static_cast<uint32_t>(prefix[i]) << (8 * i);
  // Read as signed, a length of 2^31 or more turns negative, and unpack refuses it.
  return unpack<Bytes>(input.subspan(kLengthBytes), static_cast<int32_t>(length));
}

Bytes ZipTools::ccCompressRaw(std::span<const uint8_t> input) {
  Bytes output;
  packInto(output, input);
  return output;
}

Bytes ZipTools::ccUnCompressRaw(std::span<const uint8_t> input, int iBufSize) {
  return unpack<Bytes>(input, iBufSize);
}

std::string ZipTools::ccUnCompressText(std::span<const uint8_t> input) {
  const auto digits = part(input, 0, kTextLengthDigits);
  // Both "0000120" and "    120" give 120, since parseNumber drops blanks and accepts leading
  // zeros.
  const auto length =
      parseNumber<int>({reinterpret_cast<const char*>(digits.data()), digits.size()});
  if (!length) throw std::runtime_error("压缩文本的长度不是数字");
  // A length such as "-000001" ends here, before the stream is looked at.
  if (*length < 0) return {};
  return unpack<std::string>(input.subspan(kTextLengthDigits), *length);
}

std::string ZipTools::ccUnCompressTextAt(std::span<const uint8_t> bBuf, int iMovePos,
                                         int iDataLen) {
  // iDataLen covers the 7 digits as well as the stream, and a range outside the buffer raises an
  // error.
  return ccUnCompressText(part(bBuf, iMovePos, iDataLen));
}
