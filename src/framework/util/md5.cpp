/*
 * Feeds bytes through OpenSSL's MD5 and writes the digest as hexadecimal text. One context carries
 * the state from the constructor through every add to digits, which finishes it.
 */
#include "framework/util/md5.h"

#include <openssl/evp.h>

#include <array>
#include <cstdio>
#include <stdexcept>

// Copies of an Md5 share this context, so bytes added to one count for the other.
Md5::Md5() : context_(EVP_MD_CTX_new(), &EVP_MD_CTX_free) {
  if (EVP_DigestInit_ex(context_.get(), EVP_md5(), nullptr) != 1)
    throw std::runtime_error("no MD5");
}

void Md5::add(std::span<const uint8_t> bytes) {
  EVP_DigestUpdate(context_.get(), bytes.data(), bytes.size());
}

std::string Md5::digits() {
  std::array<uint8_t, EVP_MAX_MD_SIZE> digest{};
  unsigned size = 0;
  EVP_DigestFinal_ex(context_.get(), digest.data(), &size);
  std::string text;
  for (const uint8_t byte : std::span(digest).first(size)) {
    // Room for two digits and the closing zero.
    std::array<char, 3> digits{};
    std::snprintf(digits.data(), digits.size(), "%02x", byte);
    text += digits.data();
  }
  return text;
}

std::string md5(std::span<const uint8_t> bytes) {
  Md5 digest;
  digest.add(bytes);
  return digest.digits();
}
