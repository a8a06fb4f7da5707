/*
 * Carries a player's requests straight to the server's desk and gathers what it tells. send drops
 * the old answer and hands the desk one of his two lines; what comes back over them reaches hear,
 * which keeps it both as the latest news of its command and as part of the current answer. Time
 * moves only through waitUntil, on the clock that the realm shares.
 */
#include "month/link.h"

#include "net/messages/common.h"
#include "server/game_data.h"

namespace month {

namespace {

constexpr int kVersion = 1;
constexpr const char* kRole = "平常人";

}  // namespace

Link::Link(uint32_t seed, int32_t now, const std::filesystem::path& file)
    : realm_(clock_, file), desk_(realm_, faults_, kVersion, 0) {
  clock_.follow(milliseconds_);
  clock_.set(now);
  server::setMonth(clock_.month());
  realm_.random.seed(seed);
  realm_.isGuided = false;
}

void Link::waitUntil(int32_t time) {
  constexpr int kThousand = 1000;
  if (time <= now()) return;
  // Widened before multiplying: in 32 bits a wait of more than 2,147,483 seconds, some 24 days,
  // would overflow.
  milliseconds_ += int64_t{time - now()} * kThousand;
  clock_.follow(milliseconds_);
}

void Link::come() {
  if (player_) return realm_.arrive(*player_);
  constexpr int kMan = 1, kServer = 1;
  const FixedField account{kAccount, kNameBytes}, password{kPassword, kNameBytes};
  request(SocketCommand::CS_UserLogin, 0, kServer, kVersion, 0, 0, account, password);
  if (toldOne<CMsg_GTC_LoginRelt>().m_result == eOR_CreateAndLogin)
    request(SocketCommand::CS_RoleDIY, kMan, FixedField{kRole, kNameBytes});
  // Found by name, so the role must exist by now. The chat login needs its id.
  player_ = realm_.findRole(kRole);
  request(ChatSocketCommand::CR_Login, player_->id, toldOne<SC_RelationServer>().iLoginToken);
}

int32_t Link::send(CommandId command, const Bytes& body) {
  const MessageInfo* info = findMessage(command);
  // Set before the desk runs, because hear accepts only a result for this command. If none comes,
  // -1 remains.
  result_ = {command, -1};
  answer_.clear();
  desk_.request(info->connection == Connection::Chat ? chat_ : game_, command, body);
  return result_.iResult;
}

int Link::toldValue(CommandId command, int place) const {
  const MessageInfo* info = findMessage(command);
  const auto news = news_.find(command);
  return news == news_.end()
             ? 0
             : cutBody(info->mode, info->record->size, news->second).values.at(place);
}

void Link::hear(CommandId command, std::span<const uint8_t> body) {
  fightsSeen_ += command == CommandId(SocketCommand::SC_FightRet);
  const Bytes& news = news_[command] = Bytes(body.begin(), body.end());
  answer_.emplace_back(command, news);
  if (command == CommandId(SocketCommand::CONTROL_CTG_OperateResult)) {
    const auto result = toldOne<stGameCommandReturn>(command);
    if (result.iCommand == result_.iCommand) result_ = result;
  }
}

}  // namespace month
