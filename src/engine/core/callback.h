// Callbacks that can be compared, and that fall silent when their owner is gone.
#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <memory>
#include <string>
#include <tuple>
#include <typeinfo>
#include <utility>

#include "engine/core/tracked.h"

namespace engine {

// Readable name of a type, for log lines.
std::string typeName(const std::type_info& type);

namespace detail {

template <class F, class Tuple, std::size_t... I>
constexpr bool takes(std::index_sequence<I...>) {
  return std::invocable<F, std::tuple_element_t<I, Tuple>...>;
}

template <std::size_t N, class F, class Tuple>
void callLeading(F& f, Tuple& args) {
  if constexpr (takes<F&, Tuple>(std::make_index_sequence<N>{})) {
    [&]<std::size_t... I>(std::index_sequence<I...>) {
      f(std::get<I>(args)...);
    }(std::make_index_sequence<N>{});
  } else {
    static_assert(N > 0, "the handler does not take the leading arguments of this callback");
    callLeading<N - 1>(f, args);
  }
}

}  // namespace detail

// A handler for the arguments A. A handler may take fewer of them, from the front.
//   Callback<const Arg&>(this, &ShopPage::OnBought)   equal when target and method are equal
//   Callback<const Arg&>(this, [this] { redraw(); })  equal to its own copies only
//   Callback<const Arg&>([] { ... })                  without an owner, never falls silent
template <class... A>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class C, class... P>
    requires std::derived_from<T, C> && std::derived_from<T, Tracked>
  Callback(T* target, void (C::*method)(P...)) : owner_(target->life()), target_(target) {
    static_assert(sizeof(method) <= sizeof(method_));
    std::memcpy(method_.data(), &method, sizeof(method));
    ownerType_ = &typeid(*target);
    invoke_ = [](const Callback& self, A... args) {
      void (C::*call)(P...);
      std::memcpy(&call, self.method_.data(), sizeof(call));
      auto bound = [object = static_cast<C*>(static_cast<T*>(self.target_)), call](P... p) {
        (object->*call)(std::forward<P>(p)...);
      };
      std::tuple<A...> all(std::forward<A>(args)...);
      detail::callLeading<sizeof...(A)>(bound, all);
    };
  }

  template <class T, class F>
    requires std::derived_from<T, Tracked> && (!std::is_member_function_pointer_v<F>)
  Callback(T* owner, F function) : Callback(std::move(function)) {
    owner_ = owner->life();
    ownerType_ = &typeid(*owner);
  }

  template <class F>
    requires(!std::same_as<std::remove_cvref_t<F>, Callback>) && std::is_class_v<F>
  Callback(F function) : closure_(std::make_shared<F>(std::move(function))) {
    target_ = closure_.get();
    invoke_ = [](const Callback& self, A... args) {
      std::tuple<A...> all(std::forward<A>(args)...);
      detail::callLeading<sizeof...(A)>(*static_cast<F*>(self.target_), all);
    };
  }

  // Does nothing when empty or when the owner is gone. What the handler raises comes out here.
  void operator()(A... args) const {
    if (!*this) return;
    const Callback keep = *this;  // a handler may drop the callback it runs in
    keep.invoke_(keep, std::forward<A>(args)...);
  }

  // False when empty or when the owner is gone.
  explicit operator bool() const { return invoke_ && (!owner_ || *owner_); }

  // Type of the owner, for log lines; empty without one.
  std::string ownerName() const { return ownerType_ ? typeName(*ownerType_) : std::string(); }

  friend bool operator==(const Callback& a, const Callback& b) {
    // A new object may stand where one has gone; the owners' marks tell them apart.
    return a.target_ == b.target_ && a.method_ == b.method_ && a.owner_ == b.owner_;
  }

 private:
  using Invoke = void (*)(const Callback&, A...);

  Invoke invoke_ = nullptr;
  std::shared_ptr<bool> owner_;
  void* target_ = nullptr;
  std::array<std::byte, 2 * sizeof(void*)> method_{};
  std::shared_ptr<void> closure_;
  const std::type_info* ownerType_ = nullptr;
};

}  // namespace engine
