// Signing in: an award for each day on which the player comes, and better ones for days on which he
// recharges.
#include "activities/daily/sign_pool.h"
#include "server/awards.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

constexpr uint8_t kSequence = 1;  // of the table

// Kept in the player's lasting state, not by day or month, so the count runs on over month ends
// until signedDays() sets it back.
struct SignedDays {
  uint8_t count = 0;  // a sequence begins anew behind its last day
  FIELDS(count)
};
struct GrandSignedDays {  // this one with each month
  uint8_t count = 0;
  FIELDS(count)
};
// Fetched through today<>, so both flags stand for the current day; each kind of signing has its
// own.
struct SignsToday {
  bool day = false, grand = false;
  FIELDS(day, grand)
};

SignPool::Days sequence() {
  return SignPool::f_GetSignData(kSequence);
}

// Gives a reference, so sign() raises the stored count through it. A full count is set back once a
// new day is unsigned: with 30 days in the sequence it stays at 30 for the rest of the last day,
// and the first call on the next day makes it 0.
uint8_t& signedDays(Player& player) {
  uint8_t& count = player.state<SignedDays>().count;
  if (count >= sequence().size() && !today<SignsToday>(player).day) count = 0;
  return count;
}

// Gives the first day of the next month as a number YYYYMMDD. The clock counts months as year * 12
// plus a month from 0: December 2024 is 24299, the next is 24300, so 2025 and 0 give 20250101.
int32_t nextMonth(const Player& player) {
  constexpr int kMonths = 12;
  const int32_t month = player.realm.clock.month() + 1;
  return (month / kMonths * 100 + month % kMonths + 1) * 100 + 1;
}

int32_t tellSigns(Player& player, ReadBuf& /*request*/) {
  const SignsToday& signs = today<SignsToday>(player);
  player.push(SC_IsUserSigned{.iType = kSequence,
                              .Signed = signs.day,
                              .GrandSigned = signs.grand,
                              .SignedDayCount = signedDays(player),
                              .GrandSignedDayCount = thisMonth<GrandSignedDays>(player).count,
                              .GrandSignResetTimeStamp = nextMonth(player)});
  return OR_Succeed;
}

void payForDay(Player& player, const SignedDT& day) {
  const int times = SignPool::f_IsDoubled(day, player.vipLevel()) ? 2 : 1;
  player.give(static_cast<EM_ResourceType>(day.iAwardType), day.iAwardID, day.iAwardNum * times);
}

int32_t sign(Player& player, ReadBuf& request) {
  const auto type = static_cast<SignType>(request.f_ReadInt());
  if (type != SignType::DaySign && type != SignType::GrandSign) return eOR_ParamErr;
  const bool isGrand = type == SignType::GrandSign;
  const int yuan = timesOn(player, Deed::YuanPaid, player.realm.clock.day());
  if (isGrand && yuan < SignPool::kRecharge) return eOR_NotAllowBuyCond;
  // Must come before today's flag is set: signedDays() starts a finished sequence anew only while
  // the day is unsigned.
  uint8_t& count = isGrand ? thisMonth<GrandSignedDays>(player).count : signedDays(player);
  SignsToday& signs = today<SignsToday>(player);
  const SignPool::Days days = sequence();
  // A full count is refused before the exchange, so it leaves the flag as it was. The exchange
  // sets the flag and tells whether it was set already.
  if (count >= days.size() || std::exchange(isGrand ? signs.grand : signs.day, true))
    return eOR_TimesLimit;
  // The count of days signed is also the index of the next one: 0 takes the first day.
  const SignedDT& day = *days[count];
  isGrand ? giveAwards(player, SignPool::f_GetAwards(day)) : payForDay(player, day);
  ++count;
  player.push(SC_UserSigned{kSequence, count, static_cast<uint8_t>(type)});
  return OR_Succeed;
}

}  // namespace

void addSigns(Realm& realm) {
  realm.on(SocketCommand::CS_IsUserSigned, tellSigns);
  realm.on(SocketCommand::CS_UserSigned, sign);
}

}  // namespace server
