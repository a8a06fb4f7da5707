// What a table file may hold.
#include "framework/util/zip_tools.h"
#include "fuzz.h"
#include "tables/base/sc_pool.h"

namespace {

// Feeds bytes to the table loader by two ways: as a table file through f_LoadSC and as plain text
// through loadText. One sample text starts both, compressed for the first. A std::runtime_error is
// an accepted answer to bad input; other exceptions get out.
const std::string kText =
    "GameParam1#QW1@,2@,3@,4@,5|2@,@,x@,-4@,99999999999#1SD#SetEquip1#QW1@,甲@,1@,2@,3@,4@,0@,0@,0"
    "@,0@,0@,0@,0@,0#1SD#TranslateLanguage1#QW1@,a@,一/n二@,@,|#1SD#Pay1#QW";

}  // namespace

int fuzz_tableFile(const uint8_t* data, std::size_t size) {
  try {
    SC_Pool().f_LoadSC({data, size});
  } catch (const std::runtime_error&) {
    return 0;
  }
  return 0;
}

FuzzInputs good_tableFile() {
  return {ZipTools::ccCompress(bytesOf(kText))};
}

int fuzz_tableText(const uint8_t* data, std::size_t size) {
  try {
    SC_Pool().loadText({reinterpret_cast<const char*>(data), size});
  } catch (const std::runtime_error&) {
    return 0;
  }
  return 0;
}

FuzzInputs good_tableText() {
  return {bytesOf(kText)};
}
