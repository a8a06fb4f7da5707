// A player's way to a server in the same process: real requests to its desk, and all that it tells.
// There is no network between them, and time passes only as the player spends it, so that a month
// takes seconds and goes the same way each time.
#pragma once

#include <filesystem>
#include <map>
#include <vector>

#include "net/codec/socket_buf.h"
#include "net/messages/activity.h"
#include "net/messages/battle.h"
#include "net/messages/goods.h"
#include "server/desk.h"

namespace month {

// When he comes into the game: a Monday and the first of a month, at 8.
inline constexpr int32_t kFirstMorning = 1'780'272'000;
inline constexpr const char *kAccount = "player", *kPassword = "secret";

class Link {
 public:
  // His account is saved in that file, if there is one.
  Link(uint32_t seed, int32_t now, const std::filesystem::path& file = {});

  // Makes an account when he comes for the first time. Later the server greets him without asking
  // for his password: that would take longer than all that he does on a day.
  void come();
  server::Player& player() const { return *player_; }

  int32_t now() const { return clock_.seconds(); }
  void waitUntil(int32_t time);
  void pass(int seconds) { waitUntil(now() + seconds); }

  // Sends a request with these values; those of an enumeration as the number behind it. Gives the
  // code of its result.
  template <class... Values>
  int32_t request(CommandId command, const Values&... values) {
    CreateSocketBuf body;
    (body.f_Add(plain(values)), ...);
    return send(command, body.f_GetBuf());
  }

  // What the last message of a command has told; nothing when none has come.
  template <SockBaseDT Record>
  std::vector<Record> told(CommandId command = server::messageOf<Record>().command) const {
    const auto news = news_.find(command);
    return news == news_.end() ? std::vector<Record>() : recordsOf<Record>(command, news->second);
  }
  // The same for one that carries a single record.
  template <SockBaseDT Record>
  Record toldOne(CommandId command = server::messageOf<Record>().command) const {
    const std::vector<Record> records = told<Record>(command);
    return records.empty() ? Record{} : records.front();
  }
  // A number that stood in front of its records.
  int toldValue(CommandId command, int place) const;
  // All of a kind that came with the answer to the last request.
  template <SockBaseDT Record>
  std::vector<Record> heard(CommandId command = server::messageOf<Record>().command) const {
    std::vector<Record> all;
    for (const auto& [one, body] : answer_)
      if (one == command)
        for (const Record& record : recordsOf<Record>(command, body)) all.push_back(record);
    return all;
  }
  int fightsSeen() const { return fightsSeen_; }

 private:
  // The player's end of a connection.
  struct Ear : server::Line {
    Ear(Connection side, Link& link) : Line(side, server::Socket()), link(link) {}
    void send(CommandId command, std::span<const uint8_t> body) override {
      link.hear(command, body);
    }
    Link& link;
  };

  template <class Value>
  static auto plain(const Value& value) {
    if constexpr (std::is_enum_v<Value>)
      return static_cast<std::underlying_type_t<Value>>(value);
    else
      return value;
  }
  template <SockBaseDT Record>
  static std::vector<Record> recordsOf(CommandId command, const Bytes& body) {
    std::vector<Record> records;
    StructCodec::BytesToRecords(cutBody(findMessage(command)->mode, wireSize<Record>, body).bytes,
                                records);
    return records;
  }
  int32_t send(CommandId command, const Bytes& body);
  void hear(CommandId command, std::span<const uint8_t> body);

  server::Clock clock_;
  int64_t milliseconds_ = 1;  // of the simulated clock, which the server's follows
  server::Faults faults_;
  server::Realm realm_;
  server::Desk desk_;
  Ear game_{Connection::Game, *this}, chat_{Connection::Chat, *this};
  server::Player* player_ = nullptr;

  std::map<int32_t, Bytes> news_;  // the last of each command
  std::vector<std::pair<CommandId, Bytes>> answer_;
  stGameCommandReturn result_;
  int fightsSeen_ = 0;
};

}  // namespace month
