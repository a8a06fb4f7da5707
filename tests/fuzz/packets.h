// Inputs of packets one after another: command, length, body.
#pragma once

#include <stdexcept>

#include "net/codec/socket_buf.h"

// Writes packets into a buffer and walks through them again. The walk has no count to go by: it
// ends when something throws std::out_of_range, as at a cut-off packet. A body that f_ReadBuf does
// not return is passed over.
inline void addPacket(CreateSocketBuf& input, int32_t command, const Bytes& body) {
  input.f_Add(command);
  input.f_Add(static_cast<int32_t>(body.size()));
  input.f_Add(body);
}

// onPacket(command, body)
void forEachPacket(const uint8_t* data, std::size_t size, auto onPacket) {
  ReadBuf input;
  input.f_Save({data, size}, static_cast<int>(size));
  try {
    for (;;) {
      const int32_t command = input.f_ReadInt();
      if (const auto body = input.f_ReadBuf(input.f_ReadInt())) onPacket(command, *body);
    }
  } catch (const std::out_of_range&) {
  }
}
