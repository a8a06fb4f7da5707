#include "framework/util/md5.h"

#include <openssl/evp.h>

#include <array>
#include <cstdio>

std::string md5(std::span<const uint8_t> bytes) {
  std::array<uint8_t, EVP_MAX_MD_SIZE> digest{};
  unsigned size = 0;
  if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, EVP_md5(), nullptr) != 1) {
    throw std::runtime_error("no MD5");
  }
  std::string text;
  for (const uint8_t byte : std::span(digest).first(size)) {
    std::array<char, 3> digits{};
    std::snprintf(digits.data(), digits.size(), "%02x", byte);
    text += digits.data();
  }
  return text;
}
