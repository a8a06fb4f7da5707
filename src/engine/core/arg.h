// The one argument type of callbacks, events and page openings.
#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <variant>

#include "engine/core/tracked.h"

namespace engine {

// Base of shared records that can be read back as one of their base types.
struct Shared {
  virtual ~Shared() = default;
};

// Nothing, a bool, an integer, a double, a text, a shared object or a handle.
// Reading it as something else gives the "none" of that kind; it never raises.
class Arg {
 public:
  Arg() = default;
  Arg(std::nullptr_t) {}
  template <std::same_as<bool> B>  // a pointer is no bool
  Arg(B value) : value_(value) {}
  template <class T>
    requires(std::integral<T> && !std::same_as<T, bool>)
  Arg(T value) : value_(static_cast<int64_t>(value)) {}
  template <class E>
    requires std::is_enum_v<E>
  Arg(E value) : value_(static_cast<int64_t>(value)) {}
  Arg(double value) : value_(value) {}
  Arg(float value) : value_(static_cast<double>(value)) {}
  Arg(std::string value) : value_(std::move(value)) {}
  Arg(std::string_view value) : value_(std::string(value)) {}
  Arg(const char* value) : value_(std::string(value)) {}

  // A shared object. Types derived from Shared can be read as any of their bases.
  template <class T>
  Arg(std::shared_ptr<T> object) {
    if (object) value_ = Object(std::move(object));
  }
  template <class T>
    requires std::derived_from<T, Tracked>
  Arg(Handle<T> object) {
    if (object) value_ = Handle<Tracked>(object);
  }
  // A row that lives as long as the process, such as a row of a game-data table.
  template <class T>
    requires T::livesForever
  Arg(const T* row) {
    if (row) value_ = Object(std::shared_ptr<const T>(std::shared_ptr<void>(), row));
  }

  bool isNone() const { return std::holds_alternative<std::monostate>(value_); }
  bool isBool() const { return std::holds_alternative<bool>(value_); }
  bool isInt() const { return std::holds_alternative<int64_t>(value_); }
  bool isDouble() const { return std::holds_alternative<double>(value_); }
  bool isText() const { return std::holds_alternative<std::string>(value_); }

  bool toBool(bool none = false) const { return read<bool>(none); }
  int toInt(int none = 0) const { return static_cast<int>(read<int64_t>(none)); }
  int64_t toLong(int64_t none = 0) const { return read<int64_t>(none); }
  // An integer can be read as a double too.
  double toDouble(double none = 0) const {
    return isInt() ? static_cast<double>(toLong()) : read<double>(none);
  }
  template <class E>
    requires std::is_enum_v<E>
  E toEnum(E none = E{}) const {
    return static_cast<E>(read<int64_t>(static_cast<int64_t>(none)));
  }
  const std::string& text() const {
    static const std::string none;
    const auto* value = std::get_if<std::string>(&value_);
    return value ? *value : none;
  }

  // The shared object as a T, or null when it is none.
  template <class T>
  std::shared_ptr<T> object() const {
    const Object* held = std::get_if<Object>(&value_);
    if (!held) return nullptr;
    if constexpr (std::derived_from<std::remove_const_t<T>, Shared>) {
      if (!held->shared || (held->isConst && !std::is_const_v<T>)) return nullptr;
      return std::dynamic_pointer_cast<T>(std::const_pointer_cast<Shared>(held->shared));
    } else {
      if (*held->type != typeid(T) || (held->isConst && !std::is_const_v<T>)) return nullptr;
      return std::static_pointer_cast<T>(std::const_pointer_cast<void>(held->plain));
    }
  }

  // The row that was handed over as a plain pointer, or null.
  template <class T>
  const T* row() const {
    return object<const T>().get();
  }

  // The scene object, component or page behind a handle, or none.
  template <class T>
  Handle<T> handle() const {
    return read<Handle<Tracked>>({}).template as<T>();
  }

  // Equal kind and value; objects are compared by identity.
  friend bool operator==(const Arg& a, const Arg& b);

 private:
  struct Object {
    template <class T>
    explicit Object(std::shared_ptr<T> object)
        : plain(object), type(&typeid(T)), isConst(std::is_const_v<T>) {
      if constexpr (std::derived_from<std::remove_const_t<T>, Shared>) shared = std::move(object);
    }
    friend bool operator==(const Object& a, const Object& b) { return a.plain == b.plain; }
    std::shared_ptr<const void> plain;
    std::shared_ptr<const Shared> shared;
    const std::type_info* type;
    bool isConst;
  };

  template <class T>
  T read(T none) const {
    const T* value = std::get_if<T>(&value_);
    return value ? *value : none;
  }

  std::variant<std::monostate, bool, int64_t, double, std::string, Object, Handle<Tracked>> value_;
};

}  // namespace engine
