/*
 * Keeps each record as packed bytes until it is first asked for, and as a live object from then
 * on. find ties a name to one type, and settle ends what tryOut began.
 */
#include "server/states.h"

#include <stdexcept>

#include "engine/core/callback.h"

namespace server {

std::map<std::string, Bytes> States::packed() const {
  std::map<std::string, Bytes> all;
  for (const auto& [name, entry] : entries_)
    all[name] = entry.state ? entry.pack(entry.state.get()) : entry.packed;
  return all;
}

void States::unpacked(const std::map<std::string, Bytes>& states) {
  entries_.clear();
  for (const auto& [name, packed] : states) entries_[name].packed = packed;
}

void States::settle(bool isKept) {
  isTrying_ = false;
  for (auto at = entries_.begin(); at != entries_.end();) {
    Entry& entry = at->second;
    const bool isTried = std::exchange(entry.isTried, false);
    const std::shared_ptr<void> before = std::exchange(entry.before, nullptr);
    // Without a copy in before, the record was first unpacked during the trial. Its state is
    // dropped, and the untouched bytes in packed serve again.
    if (isTried && !isKept) entry.state = before;
    at = entry.state || !entry.packed.empty() ? std::next(at) : entries_.erase(at);
  }
}

States::Entry& States::find(const std::type_info& type) {
  const std::string name = engine::typeName(type);
  Entry& entry = entries_[name];
  if (entry.type && *entry.type != type)
    throw std::logic_error("two features keep a record of the name " + name);
  entry.type = &type;
  return entry;
}

}  // namespace server
