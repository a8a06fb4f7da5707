// Where requests arrive: lets players in, has them answered, and says how each request ended.
#pragma once

#include <cstdint>
#include <span>

#include "server/faults.h"
#include "server/lines.h"
#include "server/realm.h"

namespace server {

class Desk {
 public:
  // Clients of another version are turned away.
  Desk(Realm& realm, Faults& faults, int version, uint16_t chatPort)
      : realm_(realm), faults_(faults), version_(version), chatPort_(chatPort) {}

  void request(Line& line, int32_t command, std::span<const uint8_t> body);
  void ended(const Line& line);

 private:
  int32_t answer(Line& line, int32_t command, ReadBuf& request);
  int32_t createAccount(ReadBuf& request);
  Player* addAccount(const std::string& name, std::string_view password);
  int32_t login(Line& line, int32_t command, ReadBuf& request);
  void enter(Line& line, Player& player);  // whoever else has this account has to leave
  int32_t loginToChat(Line& line, ReadBuf& request);
  void sendResult(Line& line, int32_t command, int32_t result) const;
  void startGame(Player& player);

  Realm& realm_;
  Faults& faults_;
  const int version_;
  const uint16_t chatPort_;
  int64_t accountsUntil_ = 0;  // Clock::running() when all that were made lately are worked off
};

}  // namespace server
