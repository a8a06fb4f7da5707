/*
 * Holds the one set of looks, made at first use.
 */
#include "engine/draw/looks.h"

namespace engine {

Looks& Looks::get() {
  static Looks looks;
  return looks;
}

}  // namespace engine
