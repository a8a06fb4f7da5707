// What the tests of several folders need.
#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <vector>

#include "engine/service/temp_folder.h"

namespace test {

using engine::TempFolder;

// Fills tables() with the sample game data, once for all tests of a program.
void loadTables();
// The table file that the build packs from it.
std::vector<uint8_t> tableFile();

}  // namespace test
