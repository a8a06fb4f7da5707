// Makes a fuzz target a program of libFuzzer's.
#include "fuzz.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, std::size_t size) {
  return FUZZ_TARGET(data, size);
}
