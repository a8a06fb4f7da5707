// The wheel of fortune, which multiplies a stake, and the turntable with its pot.
#include "events/skyfortune/sky_fortune_pool.h"
#include "events/turntable/turntable_pool.h"
#include "framework/util/math.h"
#include "playerdata/time_window.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/game_data.h"
#include "server/people/others.h"
#include "server/today.h"
#include "tables/activities/open_sky_fortune_time.h"
#include "tables/events/turntable_box.h"

namespace server {

namespace {

// Both lists of winners are capped at this. Asking for a list fills it with drawn winners up to
// half of it, which is 10.
constexpr std::size_t kRecords = 20;  // winners that are told
constexpr int kWhole = 100;

int64_t anybody(Realm& realm) {
  return std::uniform_int_distribution(kFirstOther, kLastKnown)(realm.random);
}

// The last one first.
template <class Record>
void keep(std::vector<Record>& records, Record record) {
  records.insert(records.begin(), std::move(record));
  // One record comes in per call, so dropping one from the back, the oldest, is enough to hold the
  // limit.
  if (records.size() > kRecords) records.pop_back();
}

// Of ingots that are won, those up to the stake have only come back.
void takeStakeBack(Player& player, int stake, int won) {
  // A stake of 100 that wins 150 adds 100 here, and one that wins 30 adds 30: the gain beyond the
  // stake is no refund.
  player.state<Refunds>().sycee += std::min(stake, won);
}

// --- The wheel of fortune ---

struct Spins {
  // Spins made today, and so also the index of the row that the next one uses.
  int32_t times = 0;
  FIELDS(times)
};
struct FortuneRecord {
  std::string name;
  // The multiplier in hundredths, not a count: 150 pays one and a half times the stake.
  int16_t times = 0;
  FIELDS(name, times)
};
struct FortuneRecords {
  std::vector<FortuneRecord> all;
  FIELDS(all)
};

bool isWheelOpen(const Clock& clock) {
  // One row whose days hold the present moment is enough; without rows the wheel stays shut.
  return std::ranges::any_of(
      gameData().m_OpenSkyFortuneTimeSC.f_GetAll(), [&](const OpenSkyFortuneTimeDT* row) {
        return TimeWindow::ofDays(row->iOpenTime, row->iEndTime).holds(clock.seconds());
      });
}

int16_t spin(Realm& realm, const DescendFortuneDT& row) {
  const std::vector<int> multipliers = SkyFortunePool::f_GetMultipliers(row);
  const std::vector<int> weights = ccMath::f_String2ArrayInt(row.szWeight, ";");
  // The drawn index comes from the weights, so both lists of a row have to run in parallel. An
  // index beyond the multipliers makes at() throw.
  return static_cast<int16_t>(multipliers.at(drawByWeight(realm, weights)));
}

FortuneRecord drawWinner(Realm& realm, const DescendFortuneDT& row) {
  return {nameOfOther(anybody(realm)), spin(realm, row)};
}

int32_t tellWheel(Player& player, ReadBuf& /*request*/) {
  player.push(
      SC_DescendFortuneInfo{static_cast<uint8_t>(today<Spins>(player).times), dayOfPlayer(player)});
  return OR_Succeed;
}

int32_t turnWheel(Player& player, ReadBuf& /*request*/) {
  if (!isWheelOpen(player.realm.clock)) return eOR_OutOfTimeRange;
  const auto& rows = gameData().m_DescendFortuneSC.f_GetAll();
  int32_t& times = today<Spins>(player).times;
  // Each row within the player's VIP level grants one spin: with rows for levels 0, 0, 1 and 2, a
  // player of level 1 has three. The count of spins then picks the row, which fits only while the
  // rows are ordered by rising iVip.
  const auto granted = std::ranges::count_if(
      rows, [&](const DescendFortuneDT* row) { return row->iVip <= player.vipLevel(); });
  if (times >= granted) return eOR_TimesLimit;
  const DescendFortuneDT& row = *rows.at(static_cast<std::size_t>(times));
  const int16_t won = spin(player.realm, row);
  // Whole ingots, rounded down: a stake of 55 at 150 gives 8250 / 100 = 82.
  const int sycee = row.iParam * won / kWhole;
  takeStakeBack(player, row.iParam, sycee);  // first, so that only what is lost counts as spent
  if (const int32_t refusal = takeCosts(player, {moneyOf(eUserAttr_Sycee, row.iParam)}))
    return refusal;
  // Raised after the stake is taken, so a refused payment does not use up the spin.
  ++times;
  player.push(SC_DescendFortune{won});
  player.give(EM_ResourceType::Money, eUserAttr_Sycee, sycee);
  std::vector<FortuneRecord>& records = player.realm.state<FortuneRecords>().all;
  constexpr int kOthers = 2;  // who have turned it meanwhile
  // They go in before the player's own record, which thus ends up in front. Their multipliers come
  // from the first row, whichever one the player had.
  for (int i = 0; i < kOthers; ++i) keep(records, drawWinner(player.realm, *rows.front()));
  keep(records, {std::string(player.role.szRoleName), won});
  return OR_Succeed;
}

int32_t tellWinners(Player& player, ReadBuf& /*request*/) {
  Realm& realm = player.realm;
  std::vector<FortuneRecord>& records = realm.state<FortuneRecords>().all;
  const auto& rows = gameData().m_DescendFortuneSC.f_GetAll();
  // Drawn winners go to the back, behind those already there, and stay in the realm's state, so
  // whoever asks next sees them too. Without rows nothing is drawn, because front() needs one.
  while (records.size() < kRecords / 2 && !rows.empty())
    records.push_back(drawWinner(realm, *rows.front()));
  std::vector<SC_DescendForuneRecord> told;
  for (const auto& [name, times] : records) told.push_back({name, times});
  player.push(told);
  return OR_Succeed;
}

// --- The turntable ---

struct TableWin {
  std::string name;
  // The id of the prize row and the final amount: a share of the pot keeps its value here when the
  // pot changes later.
  int32_t prize = 0, num = 0;
  FIELDS(name, prize, num)
};
struct Turntable {
  int32_t pot = 10'000;  // ingots
  std::vector<TableWin> wins;
  FIELDS(pot, wins)
};
struct TableDraws {  // of a week
  int32_t times = 0;
  // Ids of the box rows, not their places in the table.
  std::set<int32_t> boxes;  // taken
  FIELDS(times, boxes)
};

int32_t beginOfWeek(const Clock& clock) {
  constexpr int kWeek = 7, kSunday = 0;
  const int weekday = ccMath::f_GetDayOfWeekByTime(clock.seconds());
  // Goes back to Monday, with Sunday counted as the seventh day. If day 100 is a Wednesday, 100 -
  // 3 + 1 = 98; for the Sunday after it, 104 - 7 + 1 = 98 as well.
  return Clock::beginOf(clock.day() - (weekday == kSunday ? kWeek : weekday) + 1);
}

int32_t tellTable(Player& player, ReadBuf& /*request*/) {
  Realm& realm = player.realm;
  Turntable& table = realm.state<Turntable>();
  const auto& prizes = gameData().m_TurntableLotterySC.f_GetAll();
  while (table.wins.size() < kRecords / 2 && !prizes.empty()) {
    // These prizes are picked evenly, without the weights of a real draw, and nothing leaves the
    // pot for them.
    const auto prize =
        std::uniform_int_distribution<std::size_t>(0, prizes.size() - 1)(realm.random);
    const TurntableLotteryDT& won = *prizes[prize];
    const bool isShare = won.iAwardType == static_cast<int>(EM_ResourceType::Money);
    table.wins.push_back({nameOfOther(anybody(realm)), won.iId,
                          isShare ? table.pot * won.iAwardNum / kWhole : won.iAwardNum});
  }
  std::vector<TurntableLotteryInfo> told;
  // A win whose prize row is not found is left out, as its type and id come from that row.
  for (const auto& [name, id, num] : table.wins)
    if (const TurntableLotteryDT* prize = gameData().m_TurntableLotterySC.f_GetSC(id))
      told.push_back({.uType = prize->iAwardType,
                      .uId = prize->iAwardId,
                      .uNum = num,
                      .iServerId = 1,
                      .tempId = id,
                      .szRoleName = name});
  player.push(told, {{table.pot, beginOfWeek(realm.clock)}});
  return OR_Succeed;
}

int32_t tellTableBoxes(Player& player, ReadBuf& /*request*/) {
  enum State : uint8_t { Locked, Taken, Ready };
  const TableDraws& draws = thisWeek<TableDraws>(player);
  SC_TurntableBoxInfo told{.uLotteryTime = draws.times};
  for (std::size_t box = 0; const TurntableBoxDT* row : gameData().m_TurntableBoxSC.f_GetAll()) {
    // The message has a fixed number of places, so rows beyond them are not told.
    if (box == told.uState.size()) break;
    // Taken is checked first: a taken box has reached its count too and would otherwise show as
    // ready again.
    told.uState.at(box++) = draws.boxes.contains(row->iId) ? Taken
                            : draws.times >= row->iCount   ? Ready
                                                           : Locked;
  }
  player.push(told);
  return OR_Succeed;
}

// Draws one row by weight, hands it out at once and returns what was given. Draws that follow each
// other are linked through the pot.
TurntableLottery drawPrize(Player& player) {
  Turntable& table = player.realm.state<Turntable>();
  const TurntableLotteryDT& prize =
      *drawRows(player.realm, gameData().m_TurntableLotterySC.f_GetAll(), 1,
                &TurntableLotteryDT::iWeight)
           .at(0);
  const auto type = static_cast<EM_ResourceType>(prize.iAwardType);
  int32_t num = prize.iAwardNum;
  // For money the row holds a percentage, which num swaps for the amount. With 10000 in the pot
  // and 5 in the row, 500 are won and 9500 stay, so a second such draw brings 475.
  if (type == EM_ResourceType::Money) table.pot -= num = table.pot * num / kWhole;
  player.give(type, prize.iAwardId, num);
  if (prize.ibBoardcast != 0)
    keep(table.wins, {std::string(player.role.szRoleName), prize.iId, num});
  return {prize.iId, num};
}

int32_t drawAtTable(Player& player, ReadBuf& request) {
  constexpr int kTen = 10, kPotShare = 2;  // half of what is paid
  const bool isTen = request.f_ReadByte() != 0;
  const int price = TurntablePool::f_GetPrice(isTen);
  if (price <= 0) return eOR_ParamErr;
  if (const int32_t refusal = takeCosts(player, {moneyOf(eUserAttr_Sycee, price)})) return refusal;
  // Paid in before the draws, so the player can win some of it himself: of a price of 100, 50 go
  // in.
  player.realm.state<Turntable>().pot += price / kPotShare;
  // Read after the payment, so that the difference after the draws is what they brought, not
  // lowered by the price.
  const int left = player.attribute(eUserAttr_Sycee);
  std::vector<TurntableLottery> draws;
  for (int i = 0; i < (isTen ? kTen : 1); ++i) draws.push_back(drawPrize(player));
  takeStakeBack(player, price, player.attribute(eUserAttr_Sycee) - left);
  thisWeek<TableDraws>(player).times += isTen ? kTen : 1;
  player.push(draws);
  // Told after the draws and the count, so the player gets the new box states and then the new
  // pot. Neither call reads the request.
  tellTableBoxes(player, request);
  return tellTable(player, request);
}

int32_t openTableBox(Player& player, ReadBuf& request) {
  const auto& rows = gameData().m_TurntableBoxSC.f_GetAll();
  const int box = request.f_ReadInt();  // counted from 1
  // Has to come before the index is formed: for 0, the unsigned subtraction below would wrap round
  // to a huge one.
  if (box < 1 || box > std::ssize(rows)) return eOR_ParamErr;
  const TurntableBoxDT& row = *rows[static_cast<std::size_t>(box) - 1];
  TableDraws& draws = thisWeek<TableDraws>(player);
  if (draws.times < row.iCount) return eOR_ParamErr;
  // Checks and marks in one step, as insert() reports whether the id was new. It stands before the
  // award, so a repeated request brings no second one.
  if (!draws.boxes.insert(row.iId).second) return eOR_TimesLimit;
  giveAwards(player, drawAward(player, row.iBoxId));
  return tellTableBoxes(player, request);
}

}  // namespace

// The handlers are local to this file, so a new one is reached only once it is tied to its command
// here.
void addWheels(Realm& realm) {
  realm.on(SocketCommand::CS_DescendFortuneInfo, tellWheel);
  realm.on(SocketCommand::CS_DescendFortune, turnWheel);
  realm.on(SocketCommand::CS_DescendForuneRecord, tellWinners);
  realm.on(SocketCommand::CS_TurntableInfo, tellTable);
  realm.on(SocketCommand::CS_TurntableLottery, drawAtTable);
  realm.on(SocketCommand::CS_TurntableBoxInfo, tellTableBoxes);
  realm.on(SocketCommand::CS_TurntableBox, openTableBox);
}

}  // namespace server
