// What features keep on the server for themselves: one record of each type, found by its type and
// saved under its name.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeinfo>
#include <utility>

#include "server/pack.h"

namespace server {

class States {
 public:
  // Made on first use. Raises std::logic_error when two features have a type of this name.
  template <class State>
  State& get() {
    Entry& entry = find(typeid(State));
    if (isTrying_ && !std::exchange(entry.isTried, true) && entry.state)
      entry.before = std::make_shared<State>(*static_cast<const State*>(entry.state.get()));
    if (!entry.state) {
      auto state = std::make_shared<State>();
      unpack(entry.packed, *state);
      entry.state = std::move(state);
      entry.pack = [](const void* kept) { return server::pack(*static_cast<const State*>(kept)); };
    }
    return *static_cast<State*>(entry.state.get());
  }

  // From here on whatever is asked for may be taken back: it is copied first.
  void tryOut() { isTrying_ = true; }
  // Ends that. All stays as it is now, or is as it was before.
  void settle(bool isKept);

  // For the file. What nobody has asked for stays as it was read.
  std::map<std::string, Bytes> packed() const;
  void unpacked(const std::map<std::string, Bytes>& states);

 private:
  struct Entry {
    Bytes packed;
    const std::type_info* type = nullptr;
    std::shared_ptr<void> state;
    Bytes (*pack)(const void* state) = nullptr;
    bool isTried = false;
    std::shared_ptr<void> before{};  // none = nobody had asked for it yet
  };
  Entry& find(const std::type_info& type);

  std::map<std::string, Entry> entries_;
  bool isTrying_ = false;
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
