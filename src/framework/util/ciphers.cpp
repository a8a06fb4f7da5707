// The scrambler's steps, and DES over the crypto library.
#include "framework/util/ciphers.h"

#include <openssl/evp.h>

#include <cstdint>
#include <memory>

namespace {

constexpr std::u16string_view kScrambleKey = u"桃园结义";

// A byte of a text never becomes zero where the text could end: that would take a unit of 0xD8..,
// which always has another one behind it.
constexpr uint8_t kShift = 0x100 - 0xD8;

// Every third byte of the key, one after the other, put on a byte.
uint8_t keyByte() {
  uint8_t all = 0;
  for (std::size_t i = 0; i < kScrambleKey.size() * 2; i += 3)
    all ^= static_cast<uint8_t>(kScrambleKey[i / 2] >> (i % 2 * 8));
  return all;
}

// Applies a change to the low and the high byte of every unit, and drops zeros from the end.
template <class Low, class High>
std::u16string change(std::u16string_view text, Low low, High high) {
  std::u16string changed;
  for (const char16_t unit : text) {
    const auto newLow = static_cast<uint8_t>(low(static_cast<uint8_t>(unit)));
    const auto newHigh = static_cast<uint8_t>(high(static_cast<uint8_t>(unit >> 8)));
    changed.push_back(static_cast<char16_t>(newHigh << 8 | newLow));
  }
  while (changed.ends_with(u'\0')) changed.pop_back();
  return changed;
}

int shift(uint8_t byte) {
  return byte + kShift;
}
int unshift(uint8_t byte) {
  return byte - kShift;
}

}  // namespace

std::u16string ccCryptogram::EncryptStr(std::u16string_view characters) {
  return change(characters, [](uint8_t byte) { return shift(byte) ^ keyByte(); }, shift);
}
std::u16string ccCryptogram::DecryptStr(std::u16string_view ciphertext) {
  const auto unlock = [](uint8_t byte) { return unshift(byte ^ keyByte()); };
  return change(ciphertext, unlock, unshift);
}
std::u16string ccCryptogram::EncryptStr_fast(std::u16string_view characters) {
  return change(characters, shift, shift);
}
std::u16string ccCryptogram::DecryptStr_fast(std::u16string_view ciphertext) {
  return change(ciphertext, unshift, unshift);
}

std::optional<std::string> ccDesCipher::f_EncryptToHex(std::string_view encryptString,
                                                       std::string_view encryptKey) {
  constexpr std::size_t kBlock = 8;
  if (encryptKey.size() < kBlock) return std::nullopt;
  const std::string vector(encryptKey.substr(0, kBlock));
  // Triple DES with one key three times is DES; the library no longer offers DES by itself.
  const std::string key = vector + vector + vector;

  const auto bytes = [](auto& text) { return reinterpret_cast<unsigned char*>(text.data()); };
  const auto readBytes = [](auto& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
  };
  std::string cipher(encryptString.size() + kBlock, '\0');
  int length = 0, lastLength = 0;
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
      EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  if (!EVP_EncryptInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, readBytes(key),
                          readBytes(vector)) ||
      !EVP_EncryptUpdate(context.get(), bytes(cipher), &length, readBytes(encryptString),
                         static_cast<int>(encryptString.size())) ||
      !EVP_EncryptFinal_ex(context.get(), bytes(cipher) + length, &lastLength))
    return std::nullopt;

  std::string hex;
  for (const char byte : cipher.substr(0, length + lastLength)) {
    constexpr std::string_view kDigits = "0123456789ABCDEF";
    hex += kDigits[static_cast<uint8_t>(byte) >> 4];
    hex += kDigits[byte & 15];
  }
  return hex;
}
