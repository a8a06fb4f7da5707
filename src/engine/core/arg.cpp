// Comparing arguments.
#include "engine/core/arg.h"

namespace engine {

bool operator==(const Arg& a, const Arg& b) {
  return a.value_ == b.value_;
}

}  // namespace engine
