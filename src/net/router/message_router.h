// Hands received messages to the code that listens for them.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <typeinfo>
#include <unordered_map>

#include "engine/core/listeners.h"
#include "framework/engine.h"
#include "net/messages/catalogue.h"

// All records of a message, with the numbers in front of them and the text behind:
//   for (const SC_CardInit& card : cards) ...
// It reads them from the message, so it is good for the call only.
template <SockBaseDT T>
class RecordList : public MessageBody {
 public:
  using Record = T;
  explicit RecordList(const MessageBody& body) : MessageBody(body) {}

  struct Iterator {
    using value_type = Record;
    using difference_type = std::ptrdiff_t;
    Record operator*() const {
      Record record;
      wire::read(at, record);
      return record;
    }
    Iterator& operator++() {
      at += wireSize<Record>;
      return *this;
    }
    void operator++(int) { ++*this; }
    friend bool operator==(const Iterator&, const Iterator&) = default;
    const uint8_t* at = nullptr;
  };

  std::size_t size() const { return bytes.size() / wireSize<Record>; }
  bool empty() const { return bytes.empty(); }
  Record operator[](std::size_t index) const {
    return *Iterator{bytes.data() + index * wireSize<Record>};
  }
  Iterator begin() const { return {bytes.data()}; }
  Iterator end() const { return {bytes.data() + bytes.size()}; }
};

// What a listener takes says how it wants the message:
//   void OnAttribute(const SC_UserAttr& attribute);          each record by itself
//   void OnCards(const RecordList<SC_CardInit>& cards);      all of them together
//   void OnFight(const MessageBody& fight);                  the plain bytes
// How the message carries them is known from its command. Listeners may come and go while they are
// called, which counts from the next message, and fall silent with their owner.
class ccSocketMessagePool {
 public:
  explicit ccSocketMessagePool(Connection connection);
  ~ccSocketMessagePool();

  // Raises std::invalid_argument when the command carries other records on this connection.
  template <class Owner, class Class, class Wanted>
  void f_AddListener(CommandId command, Owner* owner, void (Class::*handler)(const Wanted&)) {
    const auto receive = [owner, handler](const MessageBody& body, const bool& isAlive) {
      const auto call = [&](const Wanted& wanted) {
        if (isAlive) (owner->*handler)(wanted);
      };
      if constexpr (SockBaseDT<Wanted>)
        std::ranges::for_each(RecordList<Wanted>(body), call);
      else
        call(Wanted(body));
    };
    route(command, recordOf<Wanted>()).listeners.add({owner->life(), &typeid(*owner), receive});
  }
  // Removes an owner's first listener. False when it has none.
  bool f_RemoveListener(CommandId command, const Tracked& owner);

  // False when nobody has ever listened for the command. A body that is cut off is reported, and
  // reaches nobody.
  bool f_Router(CommandId command, std::span<const uint8_t> body);

 private:
  // A plain call where a Callback would count its users: messages are many.
  struct Listener {
    std::shared_ptr<bool> isAlive;  // the owner's mark
    const std::type_info* ownerType = nullptr;
    std::function<void(const MessageBody& body, const bool& isAlive)> receive{};
    explicit operator bool() const { return *isAlive; }
    friend bool operator==(const Listener& a, const Listener& b) { return a.isAlive == b.isAlive; }
  };
  struct Route {
    const MessageInfo* message;
    ListenerList<Listener, kRouteRule> listeners;
  };

  // The record type that a listener expects; null when it takes any.
  template <class Wanted>
  static const std::type_info* recordOf() {
    if constexpr (SockBaseDT<Wanted>) return &typeid(Wanted);
    if constexpr (requires { typename Wanted::Record; }) return &typeid(typename Wanted::Record);
    return nullptr;
  }
  Route& route(CommandId command, const std::type_info* record);

  std::unordered_map<int32_t, Route> routes_;
  Connection connection_;
};
