// What the game and the chat server know: the players, and the answer to each request.
//
// A feature has a file of its own in features/ with one function, which features.cpp calls:
//
//   void addTutorial(Realm& realm) {
//     realm.on(SocketCommand::CS_SetNewbieStep, [](Player& player, ReadBuf& request) {
//       const auto step = request.f_ReadObj<CMsc_SC_NewbieStep>();
//       if (!step) return eOR_ParamErr;
//       player.put(*step);
//       return OR_Succeed;
//     });
//   }
//
// It answers what the feature's main flow needs, and keeps only the state that these answers need.
// What its handler pushes goes out first, then the result that it returns. A request that nothing
// answers simply succeeds.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <random>
#include <string_view>
#include <vector>

#include "net/codec/socket_buf.h"
#include "net/messages/result_codes.h"
#include "server/clock.h"
#include "server/player.h"

namespace server {

class Realm {
 public:
  // Returns an eMsgOperateResult. Reading past the end of a request refuses it.
  using Answer = std::function<int32_t(Player& player, ReadBuf& request)>;

  // Players are saved in this file, and found there again; without one they last as long as the
  // server does.
  Realm(Clock& clock, std::filesystem::path file);

  // --- For features ---
  void on(CommandId request, Answer answer);
  // Gives a player who has just made a role what everyone starts with.
  void onNewPlayer(std::function<void(Player& player)> furnish);
  // Happens again and again while somebody is there, for the first time after so many seconds.
  void every(int seconds, std::function<void()> happens);
  // Whether new players start far up, with plenty of everything.
  bool isRich = false;

  Clock& clock;
  std::mt19937 random{1};  // every run goes the same way

  // --- Players ---
  Player* find(int64_t id) const;
  Player* findRole(std::string_view name) const;
  Player* findAccount(std::string_view account) const;
  Player& addPlayer(std::string account);
  const std::vector<std::unique_ptr<Player>>& players() const { return players_; }
  void clear();

  // --- For the desk ---
  int32_t answer(Player& player, CommandId command, ReadBuf& request) const;
  void furnish(Player& player) const;
  void passTime();
  void save() const;

 private:
  struct Recurring {
    int seconds;
    std::function<void()> happens;
    int32_t due;
  };

  void load();

  std::map<int32_t, Answer> answers_;
  std::vector<std::function<void(Player&)>> furnishers_;
  std::vector<Recurring> recurring_;
  std::vector<std::unique_ptr<Player>> players_;
  int64_t nextId_ = 100001;  // never given twice, so that features may keep things by it
  const std::filesystem::path file_;
};

}  // namespace server
