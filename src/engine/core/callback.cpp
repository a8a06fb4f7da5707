// Readable type names.
#include "engine/core/callback.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string typeName(const std::type_info& type) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> demangled(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  // The mangled name stands in when demangling yields null.
  std::string name = demangled ? demangled.get() : type.name();
  for (const std::string_view noise : {"engine::", "(anonymous namespace)::"}) {
    // Each search starts again from the front until no occurrence is left, also inside template
    // arguments: "Box<engine::Arg>" becomes "Box<Arg>".
    for (std::size_t at; (at = name.find(noise)) != std::string::npos;)
      name.erase(at, noise.size());
  }
  return name;
}

}  // namespace engine
