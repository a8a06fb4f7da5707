// Objects that others may refer to after they are gone, and the handle that notices.
#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>

namespace engine {

// Thrown when something behind a handle is used that is not there any more.
class GoneError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Base of everything that can be referred to by Handle and Callback. Main thread only.
class Tracked {
 public:
  Tracked() = default;
  Tracked(const Tracked&) noexcept {}  // a copy is an object of its own
  Tracked& operator=(const Tracked&) noexcept { return *this; }

  virtual ~Tracked() { expire(); }

  // Shared mark that reads false once the object is gone.
  const std::shared_ptr<bool>& life() const {
    if (!life_) life_ = std::make_shared<bool>(!expired_);
    return life_;
  }

 protected:
  // Lets every handle read as none from now on, before the memory goes.
  void expire() noexcept {
    expired_ = true;
    if (life_) *life_ = false;
  }

 private:
  mutable std::shared_ptr<bool> life_;
  bool expired_ = false;
};

// Refers to an object without keeping it. Reads as none, for ever, once the object is gone.
template <class T>
class Handle {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}
  Handle(T* object) : object_(object) {
    if (object) life_ = object->Tracked::life();  // a derived type may have a life of its own
  }
  template <class D>
    requires std::is_convertible_v<D*, T*>
  Handle(const Handle<D>& other) : object_(other.get()) {
    if (object_) life_ = other.life();
  }

  // The object, or null. Good for the current call only; keep the handle instead.
  T* get() const { return life_ && *life_ ? object_ : nullptr; }
  explicit operator bool() const { return get() != nullptr; }

  // Using a handle that reads as none raises GoneError; the loop logs it and goes on.
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* object = get()) return *object;
    throw GoneError("使用了不存在的对象");
  }

  // The same object as another type, or none.
  template <class D>
  Handle<D> as() const {
    return Handle<D>(dynamic_cast<D*>(get()));
  }

  const std::shared_ptr<bool>& life() const { return life_; }

  friend bool operator==(const Handle& a, const Handle& b) { return a.get() == b.get(); }

 private:
  T* object_ = nullptr;
  std::shared_ptr<bool> life_;
};

}  // namespace engine
