// The digest by which downloaded files are told apart.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

// Of bytes that come piece by piece.
class Md5 {
 public:
  Md5();
  void add(std::span<const uint8_t> bytes);
  std::string digits();  // 32 hexadecimal ones in lower case; nothing is added after that

 private:
  std::shared_ptr<struct evp_md_ctx_st> context_;
};

std::string md5(std::span<const uint8_t> bytes);
