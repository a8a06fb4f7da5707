// The file that keeps what a realm knows. It tells its version and its digest, so that what later
// versions cannot read, or a disk has damaged, is noticed: it is set aside then, never overwritten,
// and the copy of the last but one, "….before", takes its place.
#pragma once

#include <filesystem>
#include <vector>

#include "server/pack.h"

namespace server {

struct SavedRealm {
  int64_t nextId = 0;
  Bytes states;
  std::vector<Bytes> players;
  FIELDS(nextId, states, players)
};

struct RealmRead {
  Bytes realm;          // a packed SavedRealm; empty when there is none, or none that can be read
  std::string trouble;  // what the player has to know, empty when all went well
};
// Raises std::runtime_error when a file is not ours to read, or cannot be read nor set aside.
RealmRead readRealm(const std::filesystem::path& file);
// False, and the last one is still there, when the disk does not take it.
bool writeRealm(const std::filesystem::path& file, ByteSpan realm);

}  // namespace server
