// How the server misbehaves when a test or a flow wants it to.
#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace server {

struct Faults {
  // --- Game and chat ---
  bool silent = false;  // requests are lost: nothing happens and nothing comes back
  double late = 0;      // seconds by which everything is sent too late
  std::map<int32_t, int32_t> refused{};  // requests that fail, with the code for each
  bool cutNext = false;                  // the next packet ends half way, and the line with it
  bool garbageNext = false;              // noise takes the place of the next packet

  // --- HTTP, by the beginning of an address ---
  std::map<std::string, int> status{};  // answered with this instead
  std::map<std::string, bool> cut{};    // the download ends half way
};

}  // namespace server
