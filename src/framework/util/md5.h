// The digest by which downloaded files are told apart.
#pragma once

#include <cstdint>
#include <span>
#include <string>

// 32 hexadecimal digits in lower case.
std::string md5(std::span<const uint8_t> bytes);
