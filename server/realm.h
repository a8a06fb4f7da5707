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
// What its handler pushes goes out first, then the result that it returns. A handler that refuses,
// or fails half way, has changed and told nothing. A request that nothing answers succeeds, and the
// log names it. Formulas of the client work there too: tables() are the server's own.
//
// What the client is told at the start of a game is kept as the messages that tell it: player.put.
// Whatever else a feature has to know lies in a record of its own, which stands in its file:
//
//   struct Patrol {
//     int32_t freeAt = 0;
//     std::map<int32_t, int32_t> landLevels;
//     FIELDS(freeAt, landLevels)
//   };
//   player.state<Patrol>().landLevels[land] += 1;
//
// It is there as soon as it is asked for, and saved with the player under the names of the type and
// of its fields; pack.h says what fields can be. Fields may come and go: players of earlier
// versions are still read. What all players share, such as legions, lies in realm.state<Legions>().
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
#include "server/deeds.h"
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
  // Happens whenever such a request has succeeded, before the player hears of it.
  void after(CommandId request, std::function<void(Player& player)> happens);
  // Gives a player who has just made a role what everyone starts with.
  void onNewPlayer(std::function<void(Player& player)> furnish);
  // Happens whenever a player comes into the game, or back after a broken line: to tell him what
  // has to be worked out then. What never changes by itself is told by player.put.
  void onArrival(std::function<void(Player& player)> tell);
  // Looks for what has fallen due by the clock: when a player comes, and each minute while he is
  // there.
  void payWhenDue(std::function<void(Player& player)> pay);
  // Happens when something is written into the ledger of deeds.h, and when a payment has come in.
  void onDeed(std::function<void(Player& player, Deed deed, int times)> happens);
  void onPayment(std::function<void(Player& player, const struct Payment& payment)> happens);
  // Happens again and again while somebody is there, for the first time after so many seconds.
  void every(int seconds, std::function<void()> happens);
  // Called all the time, with the second up to which everything has to be done; see people/soon.h.
  void asTimePasses(std::function<void(int32_t until)> happens);
  // Whether new players start far up, with plenty of everything.
  bool isRich = false;
  // Whether they are led through the tutorial.
  bool isGuided = true;

  Clock& clock;
  std::mt19937 random{1};  // tests go the same way each time; LocalServer is told otherwise

  template <class State>
  State& state() {
    return states_.get<State>();
  }

  // --- Players ---
  Player* find(int64_t id);
  Player* findRole(std::string_view name);
  Player* findAccount(std::string_view account) const;
  Player& addPlayer(std::string account);
  const std::vector<std::unique_ptr<Player>>& players() const { return players_; }
  // Together with the best known of people/others.h. find and findRole know all of those.
  std::vector<Player*> everybody();
  void clear();

  // What has happened to the saved players, for those who play; empty when all is well.
  const std::string& trouble() const { return trouble_; }

  // --- For the desk ---
  int32_t answer(Player& player, CommandId command, ReadBuf& request) const;
  void furnish(Player& player) const;
  void arrive(Player& player);
  void tell(Player& player, Deed deed, int times) const;
  void tell(Player& player, const Payment& payment) const;
  void passTime();
  void hurry();  // whatever is planned happens now
  // Has a request answered for good: what it changes is saved before anyone is told of it. When it
  // is refused, or cannot be saved, everything is as it was before.
  int32_t carryOut(CommandId request, const std::function<int32_t()>& answer);
  // The same for what happens by itself, which is saved with the next request. When it fails, all
  // else goes on.
  void attempt(const std::function<void()>& happens);

 private:
  friend class Player;

  struct Recurring {
    int seconds;
    std::function<void()> happens;
    int32_t due;
  };

  struct News {
    const Player* player;
    CommandId command;
    Bytes body;
  };

  int32_t tryOut(const std::string& name, const std::function<int32_t()>& work);
  Bytes content() const;
  void restore(ByteSpan content);
  bool save();  // when something has changed

  std::map<int32_t, Answer> answers_;
  std::multimap<int32_t, std::function<void(Player&)>> followers_;
  std::vector<std::function<void(Player&)>> furnishers_;
  std::vector<std::function<void(Player&)>> greetings_;
  std::vector<std::function<void(Player&, Deed, int)>> deedListeners_;
  std::vector<std::function<void(Player&, const Payment&)>> paymentListeners_;
  std::vector<Recurring> recurring_;
  std::vector<std::function<void(int32_t)>> plans_;
  std::vector<std::unique_ptr<Player>> players_;
  std::map<int64_t, std::unique_ptr<Player>> others_;  // made when somebody asks for them
  int32_t othersDay_ = 0;                              // on which they are
  States states_;
  int64_t nextId_ = 100001;  // never given twice, so that features may keep things by it
  std::optional<std::vector<News>> held_;  // back, while a request is carried out
  const std::filesystem::path file_;
  Bytes saved_;
  std::string trouble_;
};

}  // namespace server
