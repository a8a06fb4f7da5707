#include "server/realm.h"

#include <algorithm>

#include "server/features/features.h"

namespace server {

namespace {

constexpr int64_t kFirstPlayer = 100001;

// The first player that this holds for, or none.
template <class Players, class Holds>
Player* findIf(const Players& players, Holds holds) {
  const auto found = std::ranges::find_if(players, [&](const auto& one) { return holds(*one); });
  return found == players.end() ? nullptr : found->get();
}

}  // namespace

Realm::Realm(Clock& clock) : clock(clock), lastId_(kFirstPlayer) {
  addFeatures(*this);
}

void Realm::on(CommandId request, Answer answer) {
  answers_[request] = std::move(answer);
}

void Realm::onNewPlayer(std::function<void(Player&)> furnish) {
  furnishers_.push_back(std::move(furnish));
}

Player* Realm::find(int64_t id) const {
  return findIf(players_, [=](const Player& player) { return player.id == id; });
}

Player* Realm::findRole(std::string_view name) const {
  return findIf(players_, [=](const Player& player) { return player.role.szRoleName == name; });
}

Player* Realm::findAccount(std::string_view account) const {
  return findIf(players_, [=](const Player& player) { return player.account_ == account; });
}

Player& Realm::addPlayer(std::string account) {
  players_.push_back(std::make_unique<Player>());
  Player& player = *players_.back();
  player.id = lastId_++;
  player.account_ = std::move(account);
  return player;
}

int32_t Realm::answer(Player& player, CommandId command, ReadBuf& request) const {
  const auto found = answers_.find(command);
  return found == answers_.end() ? OR_Succeed : found->second(player, request);
}

void Realm::furnish(Player& player) const {
  for (const auto& furnish : furnishers_) furnish(player);
}

}  // namespace server
