// A player as the server knows them, and the way to tell their client something.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "net/messages/catalogue.h"
#include "net/messages/common.h"
#include "net/messages/values.h"
#include "server/states.h"

namespace server {

class Line;
class Realm;

// The one message that carries such records; raises std::logic_error when there are several.
const MessageInfo& messageOf(const std::type_info& record);

template <SockBaseDT Record>
const MessageInfo& messageOf() {
  static const MessageInfo& message = messageOf(typeid(Record));
  return message;
}

// Records of one kind, back to back as they travel.
struct KeptList {
  std::size_t recordSize = 0;
  Bytes records;
  FIELDS(recordSize, records)
};

class Player {
 public:
  explicit Player(Realm& realm) : realm(realm) {}

  Realm& realm;
  int64_t id = 0;
  CMsg_GTC_AccountLoginRelt role;  // name and attributes
  bool hasRole() const { return !role.szRoleName.empty(); }
  int32_t attribute(EM_UserAttr which) const { return role.attr.at(which); }
  void attribute(EM_UserAttr which, int32_t value);
  int level() const;  // the leader's
  int vipLevel() const;
  int privilege(int which) const;  // what it is worth at his VIP level

  // --- Awards and prices ---
  void give(EM_ResourceType type, int32_t id, int32_t count) { change(type, id, count); }
  // False, and nothing is gone, when there is not enough.
  bool take(EM_ResourceType type, int32_t id, int32_t count) {
    return count >= 0 && change(type, id, -int64_t{count});
  }

  // --- Telling ---
  // Records go out in the message that carries them; name it where several do.
  template <SockBaseDT Record>
  void push(const Record& record, CommandId command = messageOf<Record>().command) {
    send(command, messageBody(command, record));
  }
  template <SockBaseDT Record>
  void push(const std::vector<Record>& records, const BodyExtras& extras = {},
            CommandId command = messageOf<Record>().command) {
    send(command, messageBody(command, std::span(records), extras));
  }
  void send(CommandId command, const Bytes& body) const;

  // --- Keeping ---
  // What is put here the client is told when a game starts, and during one at once. A message with
  // a list keeps one record for each value of their first field: an id, a place, a kind.
  template <SockBaseDT Record>
  void put(const Record& record) {
    std::vector<Record> records = all<Record>();
    const auto same = std::ranges::find(records, keyOf(record), keyOf<Record>);
    const bool isNew = same == records.end();
    isNew ? records.push_back(record) : void(*same = record);
    keep(records);
    if (isInGame_) push(std::vector{record}, {{isNew ? kGained : kChanged}});
  }
  // The same for a record that several messages carry, each of them alone.
  template <SockBaseDT Record>
  void put(const Record& record, CommandId command) {
    kept_[command] = {wireSize<Record>, StructCodec::RecordsToBytes(std::span(&record, 1))};
    if (isInGame_) push(record, command);
  }
  // Takes it from the list and from the client's.
  template <SockBaseDT Record>
  void remove(int64_t key) {
    std::vector<Record> records = all<Record>();
    std::erase_if(records, [key](const Record& record) { return keyOf(record) == key; });
    keep(records);
    if (isInGame_) push(stPoolDelData{key}, removalOf(messageOf<Record>().command));
  }
  template <SockBaseDT Record>
  std::vector<Record> all() const {
    std::vector<Record> records;
    if (const auto kept = kept_.find(messageOf<Record>().command); kept != kept_.end())
      StructCodec::BytesToRecords(kept->second.records, records);
    return records;
  }
  // The one of this key. Messages without a list have a single record, and no keys.
  template <SockBaseDT Record>
  std::optional<Record> find(int64_t key = 0) const {
    const std::vector<Record> records = all<Record>();
    const auto found = std::ranges::find(records, key, keyOf<Record>);
    return found == records.end() ? std::nullopt : std::optional(*found);
  }
  int64_t newId() { return ++lastId_; }
  int32_t leftAt() const { return game_ ? 0 : leftAt_; }  // 0 = he is there
  bool isInChat() const { return chat_ != nullptr; }

  // What a feature knows of the player beyond that, in a record of its own; realm.h shows one.
  template <class State>
  State& state() {
    return states_.get<State>();
  }

  // Until all is settled, what happens to him can be taken back.
  void tryOut();
  void settle(bool isKept);

  // What the file keeps.
  FIELDS(id, account_, password_, role, lastId_, kept_, states_, leftAt_)

 private:
  friend class Realm;
  friend class Desk;

  // What a list that a client gets is about.
  enum ListKind : int32_t { kStart = 0, kGained = 1, kChanged = 2 };

  template <SockBaseDT Record>
  static int64_t keyOf(const Record& record) {
    return messageOf<Record>().mode == RouteMode::One ? 0 : firstNumber(record);
  }
  template <SockBaseDT Record>
  void keep(const std::vector<Record>& records) {
    kept_[messageOf<Record>().command] = {wireSize<Record>,
                                          StructCodec::RecordsToBytes(std::span(records))};
  }
  bool change(EM_ResourceType type, int32_t id, int64_t by);
  // All of him beside his states.
  auto record() { return std::tie(id, account_, password_, role, kept_, lastId_); }

  // The message that takes something from this one's list; 0 = none does.
  static CommandId removalOf(CommandId command);
  // None while the client has no such connection.
  Line* lineOf(Connection side) const { return side == Connection::Chat ? chat_ : game_; }
  void pushKept() const;
  void pushList(const MessageInfo& message, std::span<const uint8_t> records) const;
  void adaptLists();  // that an earlier version has kept

  std::string account_;
  std::string password_;              // its hash
  std::map<int32_t, KeptList> kept_;  // by the message that carries them
  States states_;
  int64_t lastId_ = 0;
  std::optional<std::tuple<int64_t, std::string, std::string, CMsg_GTC_AccountLoginRelt,
                           std::map<int32_t, KeptList>, int64_t>>
      before_;
  uint64_t chatToken_ = 0;
  bool isEntering_ = false;  // logged in, and the game has not started yet
  bool isInGame_ = false;    // the client has been told all that starts a game
  int32_t leftAt_ = 0;       // while he is there the hour that has begun last
  Line* game_ = nullptr;
  Line* chat_ = nullptr;
};

}  // namespace server
