#include "server/realm.h"

#include <algorithm>

#include "engine/service/files.h"
#include "server/features/features.h"

namespace server {

namespace {

// A player in the file; what they keep follows.
struct SavedPlayer {
  int64_t id = 0;
  FixedText<128> account{};
  FixedText<128> password{};
  CMsg_GTC_AccountLoginRelt role{};
  int64_t lastId = 0;
  int32_t kept = 0;
  FIELDS(id, account, password, role, lastId, kept)
};

struct SavedRecords {
  int32_t command = 0;
  int32_t size = 0;
  FIELDS(command, size)
};

// The first player that this holds for, or none.
template <class Players, class Holds>
Player* findIf(const Players& players, Holds holds) {
  const auto found = std::ranges::find_if(players, [&](const auto& one) { return holds(*one); });
  return found == players.end() ? nullptr : found->get();
}

}  // namespace

Realm::Realm(Clock& clock, std::filesystem::path file) : clock(clock), file_(std::move(file)) {
  addFeatures(*this);
  load();
}

void Realm::on(CommandId request, Answer answer) {
  answers_[request] = std::move(answer);
}

void Realm::onNewPlayer(std::function<void(Player&)> furnish) {
  furnishers_.push_back(std::move(furnish));
}

void Realm::every(int seconds, std::function<void()> happens) {
  recurring_.push_back({seconds, std::move(happens), clock.seconds() + seconds});
}

void Realm::passTime() {
  const int32_t now = clock.seconds();
  for (Recurring& one : recurring_) {
    const bool wasSetBack = one.due > now + one.seconds;
    if (now < one.due && !wasSetBack) continue;
    one.due = now + one.seconds;
    one.happens();
  }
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
  Player& player = *players_.emplace_back(std::make_unique<Player>(*this));
  player.id = nextId_++;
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

void Realm::clear() {
  players_.clear();
  save();
}

void Realm::save() const {
  if (file_.empty()) return;
  CreateSocketBuf content;
  for (const auto& player : players_) {
    content.f_Add(SavedPlayer{player->id, player->account_, player->password_, player->role,
                              player->lastId_, static_cast<int32_t>(player->kept_.size())});
    for (const auto& [command, records] : player->kept_) {
      content.f_Add(SavedRecords{command, static_cast<int32_t>(records.size())});
      content.f_Add(records);
    }
  }
  engine::files::write(file_, content.f_GetBuf());
}

void Realm::load() {
  const Bytes content = engine::files::read(file_).value_or(Bytes());
  ReadBuf buf;
  buf.f_Save(content, static_cast<int>(content.size()));
  while (const auto saved = buf.f_ReadObj<SavedPlayer>()) {
    Player& player = addPlayer(saved->account);
    player.id = saved->id;
    nextId_ = saved->id + 1;
    player.password_ = saved->password;
    player.role = saved->role;
    player.lastId_ = saved->lastId;
    player.isInGame_ = true;  // for a client that comes back without having left
    for (int i = 0; i < saved->kept; ++i) {
      const auto records = buf.f_ReadObj<SavedRecords>();
      if (!records) return;
      player.kept_[records->command] = buf.f_ReadBuf(records->size).value_or(Bytes());
    }
  }
}

}  // namespace server
