// What features keep on the server for themselves: one record of each type, found by its type and
// saved under its name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeinfo>

#include "server/pack.h"

namespace server {

class States {
 public:
  // Made on first use. Raises std::logic_error when two features have a type of this name.
  template <class State>
  State& get() {
    Entry& entry = find(typeid(State));
    if (!entry.state) {
      auto state = std::make_shared<State>();
      unpack(entry.packed, *state);
      entry.state = std::move(state);
      entry.pack = [](const void* kept) { return server::pack(*static_cast<const State*>(kept)); };
    }
    return *static_cast<State*>(entry.state.get());
  }

  // For the file. What nobody has asked for stays as it was read.
  std::map<std::string, Bytes> packed() const;
  void unpacked(const std::map<std::string, Bytes>& states);

 private:
  struct Entry {
    Bytes packed;
    const std::type_info* type = nullptr;
    std::shared_ptr<void> state;
    Bytes (*pack)(const void* state) = nullptr;
  };
  Entry& find(const std::type_info& type);

  std::map<std::string, Entry> entries_;
};

inline Bytes pack(const States& states) {
  return pack(states.packed());
}
inline void unpack(ByteSpan from, States& states) {
  std::map<std::string, Bytes> packed;
  unpack(from, packed);
  states.unpacked(packed);
}

}  // namespace server
