// The two month cards: ingots every day for whoever has recharged for one.
#include "activities/daily/activity_common_data.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/game/game_name_param.h"

namespace server {

namespace {

constexpr int kCards = 2, kLasts = 30;  // days, from the day of the payment on

struct Cards {
  std::array<int32_t, kCards> endDays{};  // the first ones without it
  FIELDS(endDays)
};
struct CardsTaken {
  std::array<int32_t, kCards> times{};
  FIELDS(times)
};

int32_t daysLeft(Player& player, std::size_t card) {
  return std::max(player.state<Cards>().endDays.at(card) - player.realm.clock.day(), 0);
}

void tellCards(Player& player) {
  const auto& taken = today<CardsTaken>(player).times;
  player.push(SC_QueryMonthCard{daysLeft(player, 0), taken[0], daysLeft(player, 1), taken[1]});
}

// A card that is bought again lasts the longer.
void extend(Player& player, const Payment& payment) {
  if (payment.tier < 1 || payment.tier > kCards) return;
  int32_t& end = player.state<Cards>().endDays.at(static_cast<std::size_t>(payment.tier - 1));
  end = std::max(end, player.realm.clock.day()) + kLasts;
  tellCards(player);
}

int32_t payToday(Player& player, ReadBuf& request) {
  const int number = request.f_ReadByte();
  if (number < 1 || number > kCards) return eOR_ParamErr;
  const auto card = static_cast<std::size_t>(number - 1);
  const GameNameParamDT* row = gameData().m_GameNameParamSC.f_GetSC(number);
  int32_t& taken = today<CardsTaken>(player).times.at(card);
  if (daysLeft(player, card) == 0 || !row) return eOR_NotAllowBuyCond;
  if (std::exchange(taken, 1) > 0) return eOR_TimesLimit;
  giveAwards(player, readAwardList(row->szParam1));
  tellCards(player);
  return OR_Succeed;
}

}  // namespace

void addMonthCards(Realm& realm) {
  realm.onPayment(extend);
  realm.on(SocketCommand::CS_QueryMonthCard, [](Player& player, ReadBuf& /*request*/) {
    tellCards(player);
    return OR_Succeed;
  });
  realm.on(SocketCommand::CS_GetMonthCardSycee, payToday);
}

}  // namespace server
