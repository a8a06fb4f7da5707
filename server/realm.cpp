/*
 * Runs the server's rules: features register their handlers here, and requests, arrivals and timed
 * events call them. Requests go through carryOut and automatic events through attempt, and both
 * end in tryOut, which copies the state, holds back all messages, and then either keeps everything
 * and sends them or restores the copies. The whole realm is packed into one block of bytes, which
 * save writes only when it differs from the last one written.
 */
#include "server/realm.h"

#include <algorithm>

#include "engine/core/log.h"
#include "net/messages/result_codes.h"
#include "server/features/features.h"
#include "server/game_data.h"
#include "server/people/others.h"
#include "server/realm_file.h"
#include "server/today.h"
#include "tables/base/tables_in_use.h"

namespace server {

namespace {

// A login that creates the account also counts as success, so what it changed is kept.
bool isAccepted(int32_t result) {
  return result == OR_Succeed || result == eOR_CreateAndLogin;
}

// The first player that this holds for, or none.
template <class Players, class Holds>
Player* findIf(const Players& players, Holds holds) {
  const auto found = std::ranges::find_if(players, [&](const auto& one) { return holds(*one); });
  return found == players.end() ? nullptr : found->get();
}

}  // namespace

Realm::Realm(Clock& clock, std::filesystem::path file) : clock(clock), file_(std::move(file)) {
  addFeatures(*this);
  RealmRead read = readRealm(file_);
  trouble_ = std::move(read.trouble);
  saved_ = std::move(read.realm);
  if (saved_.empty()) return;
  restore(saved_);
  for (const auto& player : players_) clock.knows(player->leftAt_);
  for (const auto& player : players_) {
    player->adaptLists();
    player->isInGame_ = true;  // for a client that comes back without having left
    if (player->leftAt_ == 0) player->leftAt_ = clock.seconds();  // earlier versions did not know
    clock.read(player->leftAt_);
  }
}

void Realm::on(CommandId request, Answer answer) {
  answers_[request] = std::move(answer);
}

void Realm::after(CommandId request, std::function<void(Player&)> happens) {
  // One request can have several followers, which run in the order they were added, while on()
  // lets a later answer replace the earlier one.
  followers_.emplace(request, std::move(happens));
}

void Realm::onNewPlayer(std::function<void(Player&)> furnish) {
  furnishers_.push_back(std::move(furnish));
}

void Realm::onArrival(std::function<void(Player&)> tell) {
  greetings_.push_back(std::move(tell));
}

// Calls pay on arrival and then every minute for those who are there, so pay itself has to find
// out whether anything is due.
void Realm::payWhenDue(std::function<void(Player&)> pay) {
  constexpr int kMinute = 60;
  onArrival(pay);
  every(kMinute, [this, pay = std::move(pay)] {
    for (const auto& player : players_)
      if (player->leftAt() == 0) pay(*player);
  });
}

void Realm::onDeed(std::function<void(Player&, Deed, int)> happens) {
  deedListeners_.push_back(std::move(happens));
}

void Realm::onPayment(std::function<void(Player&, const Payment&)> happens) {
  paymentListeners_.push_back(std::move(happens));
}

void Realm::asTimePasses(std::function<void(int32_t)> happens) {
  plans_.push_back(std::move(happens));
}

void Realm::every(int seconds, std::function<void()> happens) {
  recurring_.push_back({seconds, std::move(happens), clock.seconds() + seconds});
}

void Realm::passTime() {
  const int32_t now = clock.seconds();
  // Frees the others, so a pointer to one of them that came from find must not be held across this
  // call.
  if (isNewDay(othersDay_, *this)) others_.clear();
  for (Recurring& one : recurring_) {
    // With 60 seconds and due at 1000, a clock set back to 900 gives 1000 > 960: it happens now
    // and is due again at 960, instead of waiting for the old time.
    const bool wasSetBack = one.due > now + one.seconds;
    if (now < one.due && !wasSetBack) continue;
    // Set before the attempt, so that an event that fails waits for its next turn. Turns that were
    // missed are not made up for.
    one.due = now + one.seconds;
    attempt(one.happens);
  }
  // Not wrapped in attempt, because whenDue attempts each act by itself. Tries must not be nested:
  // the inner one would settle and send what the outer one may still have to take back.
  for (const auto& happens : plans_) happens(now);
}

void Realm::hurry() {
  for (const auto& happens : plans_) happens(std::numeric_limits<int32_t>::max());
}

void Realm::arrive(Player& player) {
  for (const auto& tell : greetings_) attempt([&] { tell(player); });
}

void Realm::tell(Player& player, Deed deed, int times) const {
  for (const auto& happens : deedListeners_) happens(player, deed, times);
}

void Realm::tell(Player& player, const Payment& payment) const {
  for (const auto& happens : paymentListeners_) happens(player, payment);
}

Player* Realm::find(int64_t id) {
  if (id < kFirstOther || id > kLastOther)
    return findIf(players_, [=](const Player& player) { return player.id == id; });
  std::unique_ptr<Player>& other = others_[id];
  if (!other) other = makeOther(*this, id);
  return other.get();
}

Player* Realm::findRole(std::string_view name) {
  const auto isCalled = [=](const Player& player) { return player.role.szRoleName == name; };
  Player* player = findIf(players_, isCalled);
  // Players come first when a name is looked up. For an unknown name otherCalled gives 0, which is
  // outside the others' range, so find searches the players again.
  return player ? player : find(otherCalled(name));
}

std::vector<Player*> Realm::everybody() {
  std::vector<Player*> all;
  for (const auto& player : players_)
    if (player->hasRole()) all.push_back(player.get());
  for (int64_t id = kFirstOther; id <= kLastKnown; ++id) all.push_back(find(id));
  return all;
}

Player* Realm::findAccount(std::string_view account) const {
  return findIf(players_, [=](const Player& player) { return player.account_ == account; });
}

Player& Realm::addPlayer(std::string account) {
  Player& player = *players_.emplace_back(std::make_unique<Player>(*this));
  player.id = nextId_++;
  player.account_ = std::move(account);
  return player;
}

int32_t Realm::answer(Player& player, CommandId command, ReadBuf& request) const {
  const auto found = answers_.find(command);
  const auto [first, last] = followers_.equal_range(command);
  if (found == answers_.end() && first == last)
    engine::logWarning("本地服务器：请求 " + std::to_string(command) + " 没有人回答");
  // A request that has only followers counts as successful. Followers run after OR_Succeed alone,
  // so not after eOR_CreateAndLogin.
  const int32_t result = found == answers_.end() ? OR_Succeed : found->second(player, request);
  if (result != OR_Succeed) return result;
  std::for_each(first, last, [&](const auto& follower) { follower.second(player); });
  return OR_Succeed;
}

void Realm::furnish(Player& player) const {
  for (const auto& furnish : furnishers_) furnish(player);
}

void Realm::clear() {
  players_.clear();
  states_ = {};
  save();
}

int32_t Realm::carryOut(CommandId request, const std::function<int32_t()>& answer) {
  return tryOut("请求 " + std::to_string(request), [&] {
    const int32_t result = answer();
    // Saving is part of the try: when the file cannot be written, the result becomes OR_Fail, the
    // changes are taken back and the client hears nothing of them.
    return isAccepted(result) && !save() ? OR_Fail : result;
  });
}

void Realm::attempt(const std::function<void()>& happens) {
  tryOut("自动发生的事", [&] {
    happens();
    return OR_Succeed;
  });
}

int32_t Realm::tryOut(const std::string& name, const std::function<int32_t()>& work) {
  setMonth(clock.month());
  const TablesInUse ours(gameData());
  const std::size_t players = players_.size();
  const int64_t nextId = nextId_;
  states_.tryOut();
  for (const auto& player : players_) player->tryOut();
  held_.emplace();
  // Remains the result when the work throws, so that an exception undoes everything as a refusal
  // does.
  int32_t result = eOR_ParamErr;
  try {
    result = work();
  } catch (const std::exception& error) {
    engine::logWarning("本地服务器：" + name + " 有误，" + error.what());
  }
  // Empties held_ before anything is sent, as send would otherwise queue the messages again. When
  // the try is not kept they are dropped, for they may point to players who are removed below.
  const std::vector<News> news = *std::exchange(held_, std::nullopt);
  const bool isKept = isAccepted(result);
  if (!isKept) {
    players_.resize(players);
    nextId_ = nextId;
  }
  states_.settle(isKept);
  for (const auto& player : players_) player->settle(isKept);
  if (!isKept) return result;
  for (const auto& [player, command, body] : news) player->send(command, body);
  return result;
}

Bytes Realm::content() const {
  SavedRealm saved{nextId_, pack(states_), {}};
  for (const auto& player : players_) saved.players.push_back(pack(*player));
  return pack(saved);
}

void Realm::restore(ByteSpan content) {
  SavedRealm saved;
  unpack(content, saved);
  unpack(saved.states, states_);
  while (players_.size() < saved.players.size()) addPlayer("");
  players_.resize(saved.players.size());
  // Only after the players are there, because addPlayer counts nextId_ up.
  nextId_ = saved.nextId;
  for (std::size_t i = 0; i < players_.size(); ++i) unpack(saved.players[i], *players_[i]);
}

bool Realm::save() {
  if (file_.empty()) return true;
  Bytes now = content();
  if (now == saved_) return true;
  if (!writeRealm(file_, now)) return false;
  // Replaced only after a successful write, so that a failed one is tried again at the next save.
  saved_ = std::move(now);
  return true;
}

}  // namespace server
