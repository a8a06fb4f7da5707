// Packs and unpacks buffers as zlib streams.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "framework/engine.h"

// Unpacking raises std::runtime_error when the stream is damaged, cut, longer than stated, or when
// the stated length cannot come from it or is beyond anything of the game. What a shorter stream
// leaves over is zero.
class ZipTools {
 public:
  using Bytes = std::vector<uint8_t>;

  // The unpacked length in 4 bytes, little-endian, then the stream.
  static Bytes ccCompress(std::span<const uint8_t> input);
  // iSize: where the packed data ends, counted from the start of the input.
  static Bytes ccUnCompress(std::span<const uint8_t> input, int iSize = kNone);

  // The stream alone; whoever unpacks it knows the length.
  static Bytes ccCompressRaw(std::span<const uint8_t> input);
  static Bytes ccUnCompressRaw(std::span<const uint8_t> input, int iBufSize);

  // The unpacked length in 7 decimal digits, then the stream of a text. Empty when it is negative.
  static std::string ccUnCompressText(std::span<const uint8_t> input);
  static std::string ccUnCompressTextAt(std::span<const uint8_t> bBuf, int iMovePos, int iDataLen);
};
