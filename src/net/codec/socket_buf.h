// Writes the body of a request field by field, and reads a received buffer the same way.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "net/codec/record_codec.h"

// A number of the width that its type has on the wire.
template <class T>
concept WireNumber = (std::integral<T> && !std::same_as<T, bool>) || std::same_as<T, float>;

// A text that takes exactly this many bytes: cut to whole characters, or filled up with zeros.
struct FixedField {
  std::string_view text;
  int length;
};
// A text with its length in front.
struct EndString {
  std::string_view text;
};

class CreateSocketBuf {
 public:
  // Each of these appends at the end and returns the new length.
  template <WireNumber T>
  int f_Add(T number) {
    return append(&number, sizeof(T));
  }
  template <SockBaseDT T>
  int f_Add(const T& record) {
    return f_Add(StructCodec::RecordToBytes(record));
  }
  int f_Add(std::span<const uint8_t> aData) { return append(aData.data(), aData.size()); }
  int f_Add(const CreateSocketBuf& other) { return f_Add(other.f_GetBuf()); }
  // The bytes of the text alone, without a length or an end.
  int f_Add(std::string_view text) { return append(text.data(), text.size()); }
  int f_Add(std::string_view text, int iTextBufLen) { return f_Add(FixedField{text, iTextBufLen}); }
  int f_Add(const FixedField& field);
  int f_AddEndString(std::string_view text) { return f_Add(EndString{text}); }
  int f_Add(const EndString& end);

  Bytes f_GetBuf() const { return bytes_; }
  int f_GetLen() const { return static_cast<int>(bytes_.size()); }
  // Overwrites the 4 bytes at iPos. Returns the length, or -909 when they are not all there.
  int f_Update(int iPos, int32_t iData);
  void f_Reset() { bytes_.clear(); }

  // Masks bytes with the four of a key in turn; doing it again takes the mask off.
  static Bytes f_Encrypt(Bytes aData, int32_t iKey);
  // Masked, then packed; and the way back.
  static Bytes f_EnZip(Bytes aData, int32_t iKey);
  static Bytes f_DeUnZip(std::span<const uint8_t> aData, int32_t iKey);

 private:
  int append(const void* data, std::size_t size);

  Bytes bytes_;
};

// Every read moves on by what it read. A number past the end raises std::out_of_range.
class ReadBuf {
 public:
  void f_Reset() { *this = {}; }
  // Reads the first iLen bytes of a buffer, which must outlive the reader.
  void f_Save(std::span<const uint8_t> tBuf, int iLen);

  uint8_t f_ReadByte() { return number<uint8_t>(); }
  char f_ReadChat() { return number<char>(); }
  int16_t f_ReadShort() { return number<int16_t>(); }
  int32_t f_ReadInt() { return number<int32_t>(); }
  float f_ReadFloat() { return number<float>(); }
  int64_t f_ReadLong() { return number<int64_t>(); }
  // Nothing when the record is not all there; moves on by its size all the same.
  template <SockBaseDT T>
  std::optional<T> f_ReadObj() {
    const std::size_t start = position_;
    position_ += wireSize<T>;
    return StructCodec::BytesToRecordAt<T>(bytes_, start);
  }
  // Nothing, and no move, when the bytes are not all there.
  std::optional<Bytes> f_ReadBuf(int iLen);
  std::optional<Bytes> f_ReadBufToEnd();
  // The next bytes as "41-42-43".
  std::string f_ReadString(int iLen);

 private:
  template <WireNumber T>
  T number() {
    T value;
    std::memcpy(&value, take(sizeof(T)).data(), sizeof(T));
    return value;
  }
  bool has(std::size_t size) const;
  std::span<const uint8_t> take(std::size_t size);

  std::span<const uint8_t> bytes_;
  std::size_t position_ = 0;
};
