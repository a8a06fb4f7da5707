/*
 * Receives what clients send and answers it: accounts and logins here, the rest through the realm
 * once a player is known. A request is answered, then its result is sent, and then the game starts
 * for a player who is entering and has a role. Line and player know each other: the line holds the
 * player's id, the player points to his game and chat lines. enter(), loginToChat() and ended()
 * keep both sides in step.
 */
#include "server/desk.h"

#include <stdexcept>

#include <sodium.h>

#include "engine/core/log.h"

namespace server {

namespace {

constexpr uint32_t kThisMachine = 0x0100007F;  // 127.0.0.1, its first part in the lowest byte
// Hashing a password takes a while on purpose, in which everybody else waits.
constexpr int kMostNewAccounts = 10;           // at once
constexpr int64_t kForAnotherAccount = 3'000;  // milliseconds until one more can be made
constexpr int kMostGuesses = 5;                // wrong passwords on one line
constexpr int32_t kHour = 3600;

// --- What clients send before they are players ---

struct CreateRequest {
  int32_t version = 0;
  NameText name{};
  NameText password{};
  FIELDS(version, name, password)
};

// Stands before the body of both kinds of login, and is read before it is known which one follows.
struct LoginHead {
  int32_t again = 0;  // 1 = the game has started on this client
  int32_t serverId = 0;
  int32_t version = 0;
  FIELDS(again, serverId, version)
};

struct LoginRequest {
  std::array<int32_t, 2> unused{};
  NameText name{};
  NameText password{};
  FIELDS(unused, name, password)
};

struct ChannelLoginRequest {
  FixedText<64> userId{};
  FixedText<32> flag{};
  FixedText<64> device{};
  FixedText<64> token{};
  FIELDS(userId, flag, device, token)
};

struct ChatLoginRequest {
  int64_t userId = 0;
  uint64_t token = 0;
  FIELDS(userId, token)
};

std::string hashOf(std::string_view password) {
  // It may be called again and then gives 1, so only a negative result is a failure.
  if (sodium_init() < 0) throw std::runtime_error("sodium");
  std::string hash(crypto_pwhash_STRBYTES, '\0');
  if (crypto_pwhash_str(hash.data(), password.data(), password.size(),
                        crypto_pwhash_OPSLIMIT_INTERACTIVE,
                        crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0)
    throw std::bad_alloc();
  return hash;
}

// Made when passwords were kept with less care.
bool isWeak(const std::string& hash) {
  return crypto_pwhash_str_needs_rehash(hash.c_str(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                                        crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0;
}

// The hash carries its own salt and cost, so one made with an older cost can still be checked.
bool fits(const std::string& hash, std::string_view password) {
  return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

template <SockBaseDT Record>
void send(Line& line, CommandId command, const Record& record) {
  line.send(command, messageBody(command, record));
}

constexpr CommandId kPing = SocketCommand::PING;
constexpr CommandId kCreate = SocketCommand::CS_UserCreate;
constexpr CommandId kLogin = SocketCommand::CS_UserLogin;
constexpr CommandId kChannelLogin = SocketCommand::CS_UserLoginChannel;
constexpr CommandId kFreeName = SocketCommand::CS_QueryRandRoleName;
constexpr CommandId kMakeRole = SocketCommand::CS_RoleDIY;
constexpr CommandId kChatLogin = ChatSocketCommand::CR_Login;

// All that somebody can ask for who is nobody in the game yet.
bool leadsToRole(int32_t command) {
  return command == kFreeName || command == kMakeRole;
}

}  // namespace

// The order matters: the client hears the result before the game's data follow, and the player is
// looked up again at the end because a login has only just set him.
void Desk::request(Line& line, int32_t command, std::span<const uint8_t> body) {
  realm_.passTime();
  // To the hour, or each request would write the file.
  if (Player* player = realm_.find(line.player))
    player->leftAt_ = realm_.clock.seconds() / kHour * kHour;
  // A command that is unknown on this side of the connection gets a line in the log but no answer.
  if (!findMessage(command, line.side)) {
    return engine::logWarning("本地服务器：请求 " + std::to_string(command) + " 走错了连接");
  }
  if (command == kPing) {
    // Pings return here, before the faults, so an ordered cut waits for a real request.
    return send(line, SocketCommand::PING_Reps, basicNode1{realm_.clock.seconds()});
  }
  if (std::exchange(faults_.cutsAnswer, false)) faults_.cut = Faults::kAnyCommand;
  ReadBuf request;
  request.f_Save(body, static_cast<int>(body.size()));
  const int32_t result = realm_.carryOut(command, [&] {
    const auto refused = faults_.refused.find(command);
    return refused == faults_.refused.end() ? answer(line, command, request) : refused->second;
  });
  sendResult(line, command, result);
  // Counts wrong passwords alone. The fifth closes the line, after its result has been sent.
  if (result == OR_Error_Password && ++line.guesses >= kMostGuesses) line.close();
  Player* player = realm_.find(line.player);
  // A new player stays entering until his role is made; then the request that made it starts his
  // game.
  if (player && player->isEntering_ && player->hasRole()) startGame(*player);
}

void Desk::ended(const Line& line) {
  Player* player = realm_.find(line.player);
  if (!player) return;
  // The player may have moved to another line by now. An old one that ends late must not take the
  // new one from him.
  if (player->game_ == &line) {
    player->game_ = nullptr;
    player->leftAt_ = realm_.clock.seconds();
  }
  if (player->chat_ == &line) player->chat_ = nullptr;
}

// Whoever is not logged in gets no further than the first three commands, and without a role there
// are only the two of leadsToRole().
int32_t Desk::answer(Line& line, int32_t command, ReadBuf& request) {
  if (command == kCreate) return createAccount(request);
  if (command == kLogin || command == kChannelLogin) return login(line, command, request);
  if (command == kChatLogin) return loginToChat(line, request);
  Player* player = realm_.find(line.player);
  if (!player) return OR_Error_NoAccount;
  if (!player->hasRole() && !leadsToRole(command)) return eOR_NotUserRecord;
  // Looked up after the logins have been dealt with, so a refusal of everything still lets players
  // log in.
  const auto refused = faults_.refused.find(Faults::kAnyCommand);
  return refused == faults_.refused.end() ? realm_.answer(*player, command, request)
                                          : refused->second;
}

int32_t Desk::createAccount(ReadBuf& request) {
  const auto wanted = request.f_ReadObj<CreateRequest>();
  if (!wanted || wanted->name.empty()) return eOR_ParamErr;
  if (realm_.findAccount(wanted->name)) return OR_Error_AccountRepetition;
  return addAccount(wanted->name, wanted->password) ? OR_Succeed : eOR_InCoolingTime;
}

// None while too many have just been made.
Player* Desk::addAccount(const std::string& name, std::string_view password) {
  const int64_t now = realm_.clock.running();
  // Each account moves accountsUntil_ on by three seconds, and it may be 27 seconds ahead. From
  // rest, ten are made at once, which puts it 30 seconds ahead; the eleventh has to wait three
  // seconds.
  const int64_t latest = now + (kMostNewAccounts - 1) * kForAnotherAccount;
  if (accountsUntil_ > latest) return nullptr;
  // After a quiet time it counts from now, so unused time doesn't save up for more than ten.
  accountsUntil_ = std::max(accountsUntil_, now) + kForAnotherAccount;
  Player& player = realm_.addPlayer(name);
  player.password_ = hashOf(password);
  return &player;
}

// Both kinds of login end up with a name, which finds the account or makes one.
int32_t Desk::login(Line& line, int32_t command, ReadBuf& request) {
  const auto head = request.f_ReadObj<LoginHead>();
  if (!head) return eOR_ParamErr;
  if (head->version != version_) return OR_Error_VersionNotMatch;

  std::string name, password;
  if (command == kLogin) {
    const LoginRequest wanted = request.f_ReadObj<LoginRequest>().value();
    name = wanted.name;
    password = wanted.password;
  } else {
    const ChannelLoginRequest wanted = request.f_ReadObj<ChannelLoginRequest>().value();
    // The flag is part of the name, so the same user id under two flags makes two accounts: user 7
    // of flag a is "a/7".
    name = std::string(wanted.flag) + "/" + std::string(wanted.userId);
  }
  if (name.empty()) return eOR_ParamErr;

  // A name that nobody has yet makes a new account.
  Player* player = realm_.findAccount(name);
  if (!player) {
    player = addAccount(name, password);
    if (!player) return eOR_InCoolingTime;
  } else if (!fits(player->password_, password)) {
    return OR_Error_Password;
  } else if (isWeak(player->password_)) {
    // The password has just proved right and is at hand in clear, so its hash can be renewed at
    // today's cost.
    player->password_ = hashOf(password);
  }
  enter(line, *player);
  // A client that starts afresh is told once more to enter the game; one that comes back after a
  // lost connection is not.
  if (!head->again) player->isInGame_ = false;
  return player->hasRole() ? OR_Succeed : eOR_CreateAndLogin;
}

void Desk::enter(Line& line, Player& player) {
  // Has to come first. If the same player logs in again on this line, it frees his game line, and
  // he is not sent away from his own connection below.
  ended(line);  // for whoever was here before
  if (player.game_) {
    // The reason is sent before the line is closed, so that the other client can tell it.
    send(*player.game_, SocketCommand::SC_Kickout, basicNode1{OR_Error_ElseWhereLogin});
    player.game_->close();
    if (player.chat_) player.chat_->close();
  }
  player.game_ = &line;
  // Leads request() to startGame() once there is a role.
  player.isEntering_ = true;
  line.player = player.id;
}

int32_t Desk::loginToChat(Line& line, ReadBuf& request) {
  const auto wanted = request.f_ReadObj<ChatLoginRequest>();
  Player* player = wanted ? realm_.find(wanted->userId) : nullptr;
  // 0 means that no token has been made yet, so it must not match a 0 that a client sends.
  if (!player || player->chatToken_ == 0 || wanted->token != player->chatToken_) return OR_Fail;
  player->chat_ = &line;
  line.player = player->id;
  return realm_.answer(*player, kChatLogin, request);
}

// Account creation and the logins have answers of their own. Everything else gets the common one,
// which names the command; making a role gets both.
void Desk::sendResult(Line& line, int32_t command, int32_t result) const {
  if (command == kCreate) {
    send(line, SocketCommand::SC_UserCreate, CMsg_AccountCreateRelt{result});
  } else if (command == kLogin || command == kChannelLogin) {
    send(line, SocketCommand::SC_UserLogin,
         CMsg_GTC_LoginRelt{.m_PlayerId = line.player,
                            .m_result = result,
                            .m_iServerTime = realm_.clock.seconds()});
  } else if (command == kChatLogin) {
    send(line, ChatSocketCommand::RC_Login, CMsg_GTC_ChatLoginRelt{result});
  } else {
    if (command == kMakeRole) send(line, SocketCommand::SC_RoleDIY, SC_RoleDIY{result});
    const Player* player = realm_.find(line.player);
    // The answer may belong on the player's other line, and is dropped if he has none there.
    // request() has already made sure that findMessage() finds this command.
    Line* answering = player ? player->lineOf(findMessage(command, line.side)->answeredOn) : &line;
    const stGameCommandReturn answer{command, result};
    if (answering) send(*answering, SocketCommand::CONTROL_CTG_OperateResult, answer);
  }
}

// The role goes first, then what was kept, then where to chat and with which token; entering the
// game is told last, when all that has been sent.
void Desk::startGame(Player& player) {
  player.isEntering_ = false;
  const bool hasStarted = std::exchange(player.isInGame_, true);
  player.push(player.role);
  player.pushKept();
  // Made once and then kept, so it stays the same when the player logs in again.
  if (player.chatToken_ == 0) player.chatToken_ = realm_.random();
  player.push(SC_RelationServer{kThisMachine, chatPort_, player.chatToken_});
  realm_.arrive(player);
  if (!hasStarted) player.push(basicNode1{}, SocketCommand::SC_RoleEnterGame);
}

}  // namespace server
