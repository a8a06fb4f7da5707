// How the server misbehaves when a test or a flow wants it to.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace server {

struct Faults {
  // --- Game and chat ---
  bool silent = false;  // requests are lost: nothing happens and nothing comes back
  double late = 0;      // seconds by which everything is sent too late
  static constexpr int32_t kAnyCommand = 0;
  // Requests that fail, with the code for each. "Any" are those of players who have logged in.
  std::map<int32_t, int32_t> refused{};
  // The next packet of this command ends half way, and the line with it.
  std::optional<int32_t> cut{};
  bool cutsAnswer = false;   // the same for the first packet that follows the next request
  bool garbageNext = false;  // noise takes the place of the next packet

  // --- HTTP ---
  static constexpr int kCut = 0;      // the download ends half way
  std::map<std::string, int> http{};  // by a part of the address: the status that comes instead
};

}  // namespace server
