// Fuzz targets: functions that must survive any bytes.
//
// A target is a function in a file of this folder, and a line in targets.def. ./test feeds all of
// them for a few seconds; "build/test/tests/fuzz_tests --seconds 600 packetStream" goes on longer.
// With clang and -DFUZZERS=ON each is a libFuzzer program as well.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

using FuzzInputs = std::vector<std::vector<uint8_t>>;
inline FuzzInputs::value_type bytesOf(std::string_view text) {
  return {text.begin(), text.end()};
}

// For each target its function, and good inputs that the others are made from.
#define TARGET(name)                                      \
  int fuzz_##name(const uint8_t* data, std::size_t size); \
  FuzzInputs good_##name();
#include "targets.def"
#undef TARGET
