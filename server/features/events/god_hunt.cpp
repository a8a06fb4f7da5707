// The hunt for a piece of the gods: draws, boxes for their points, and a ranking that pays at the
// end of the month.

#include "events/goddress/god_dress_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/past_months.h"
#include "server/people/others.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

constexpr int kPoints = 10;  // for each draw
// tellHunt sends the score as an int16_t, so a higher one would wrap.
constexpr int32_t kMostPoints = INT16_MAX;

struct GodHunt {  // of a month
  int32_t score = 0;
  std::set<int32_t> boxes;  // taken
  bool isPaid = false;      // for the place in the ranking
  FIELDS(score, boxes, isPaid)
};
// Kept by day: the number decides both the day's limit and the cheaper first draw.
struct GodDraws {
  int32_t times = 0;
  FIELDS(times)
};

// A day longer than there are draws: boxes that are ready can be taken then.
const GodDressDT* eventOf(const Clock& clock) {
  constexpr int64_t kDay = 24 * 3600;
  const auto& rows = gameData().m_GodDressSC.f_GetAll();
  const auto event = std::ranges::find_if(rows, [&](const GodDressDT* row) {
    const TimeWindow draws = GodDressPool::f_GetDrawDays(*row);
    return TimeWindow{draws.begin, draws.end + kDay}.holds(clock.seconds());
  });
  return event == rows.end() ? nullptr : *event;
}

// --- The ranking: of the others the first ones hunt a little every day that has draws ---

int32_t lastDayOfDraws() {
  const auto& events = gameData().m_GodDressSC.f_GetAll();
  if (events.empty()) return 0;
  // The end is the first second after the draws, so one second less falls on their last day: an
  // end at the midnight that begins the 29th gives 28.
  return ccMath::time_t2DateTime(GodDressPool::f_GetDrawDays(*events.front()).end - 1).day;
}

// Scores are computed, not stored: they grow by the day until the last day of draws and fall with
// the id. For the first id zeal is 30, so day 10, if it still has draws, gives 30 * 10 / 4 = 75
// and thus 750 points. From the 31st id on zeal is 0.
int32_t scoreOfOther(int64_t id, int32_t dayOfMonth) {
  constexpr int kHunters = 30;
  const auto zeal = static_cast<int32_t>(std::max<int64_t>(kHunters + kFirstOther - id, 0));
  return zeal * std::min(dayOfMonth, lastDayOfDraws()) / 4 * kPoints;
}

// Since the scores fall with the id, the walk can stop at the first other who is not ahead. An
// equal score does not count as ahead, so the player wins a tie. The result goes no further than
// kLastKnown + 1.
int32_t placeOf(int32_t score, int32_t dayOfMonth) {
  int32_t place = 1;
  while (place <= kLastKnown && scoreOfOther(place, dayOfMonth) > score) ++place;
  return place;
}

SC_GodDressRankInfo rankingOf(Player& player) {
  const int32_t day = ccMath::time_t2DateTime(player.realm.clock.seconds()).day;
  const int32_t score = thisMonth<GodHunt>(player).score;
  // A place of 0 stands for no place, as a player without points is not ranked.
  SC_GodDressRankInfo ranking{.idx = score > 0 ? placeOf(score, day) : 0, .uScore = score};
  int64_t other = kFirstOther;
  for (int32_t place = 1; RankUserInfo & hunter : ranking.m_RankUserInfo) {
    const bool isSelf = place == ranking.idx;
    const int32_t points = isSelf ? score : scoreOfOther(other, day);
    if (points > 0)
      hunter = {static_cast<uint8_t>(place), points,
                isSelf ? std::string(player.role.szRoleName) : nameOfOther(other)};
    // On the player's own row the other waits, so the rest move down one: with the player third,
    // the third other comes on place 4.
    if (!isSelf) ++other;
    ++place;
  }
  return ranking;
}

// A box is known by its position in this list, and GodHunt stores that position, so a change of
// order would change which boxes count as opened.
std::vector<ScoreBox> boxesOf(const GodDressDT& event) {
  return GodDressPool().f_GetBoxes(event);
}

// Those that he has earned and not opened wait for him.
void leaveBoxes(Player& player, const GodDressDT& event, GodHunt& hunt) {
  constexpr int kRow = 19;  // the text of the award centre
  for (int32_t box = 0; const ScoreBox& one : boxesOf(event)) {
    if (hunt.score >= one.need && hunt.boxes.insert(box).second)
      leaveInAwardCentre(player, kRow, {one.need, 0}, drawnThings(player, one.award));
    ++box;
  }
}

void payForMonth(Player& player) {
  constexpr int kRow = 12;  // the text of the award centre
  const auto& rows = gameData().m_GodDressSC.f_GetAll();
  forPastMonth<GodHunt>(player, [&](int32_t /*month*/, GodHunt& hunt) {
    // isPaid is set in the same test that reads it, so a second run pays nothing more.
    if (rows.empty() || hunt.score == 0 || std::exchange(hunt.isPaid, true)) return;
    leaveBoxes(player, *rows.front(), hunt);
    // Uses the others' final scores, whatever today's date is.
    const int32_t place = placeOf(hunt.score, lastDayOfDraws());
    for (const GodRankData& band : GodDressPool::f_GetRankAwards(*rows.front()))
      if (band.m_BeginRank <= place && place <= band.m_End_Rank)
        leaveInAwardCentre(player, kRow, {place, 0}, band.m_ResourceCommonDTList);
  });
}

// --- Answers ---

void tellBoxes(Player& player, const GodDressDT& event) {
  enum State : uint8_t { Locked, Taken, Ready };
  const GodHunt& hunt = thisMonth<GodHunt>(player);
  SC_GodDressBox told;
  for (int32_t box = 0; const ScoreBox& one : boxesOf(event)) {
    // Taken is asked first, as an opened box still has the score for Ready.
    told.uBoxState.at(static_cast<std::size_t>(box)) = hunt.boxes.contains(box) ? Taken
                                                       : hunt.score >= one.need ? Ready
                                                                                : Locked;
    ++box;
  }
  player.push(told);
}

int32_t tellHunt(Player& player, const GodDressDT& event) {
  player.push(SC_GodDressInfo{static_cast<int16_t>(thisMonth<GodHunt>(player).score),
                              static_cast<int16_t>(today<GodDraws>(player).times)});
  tellBoxes(player, event);
  player.push(rankingOf(player));
  return OR_Succeed;
}

int32_t tell(Player& player, ReadBuf& /*request*/) {
  const GodDressDT* event = eventOf(player.realm.clock);
  return event ? tellHunt(player, *event) : eOR_OutOfTimeRange;
}

int32_t draw(Player& player, ReadBuf& request) {
  constexpr int kTen = 10, kFirstOfDay = 10;
  const GodDressDT* event = eventOf(player.realm.clock);
  const int id = request.f_ReadShort(), kind = request.f_ReadByte();
  // eventOf also finds the event on the day after, so the draw days are checked again here.
  if (!event || event->iId != id ||
      !GodDressPool::f_GetDrawDays(*event).holds(player.realm.clock.seconds()))
    return eOR_OutOfTimeRange;
  if (kind != 1 && kind != 2) return eOR_ParamErr;
  const int times = kind == 2 ? kTen : 1;
  int32_t& drawn = today<GodDraws>(player).times;
  // Ten draws count as ten: with a limit of 50 and 45 drawn, only single draws still pass.
  if (drawn + times > event->iBuyTimes) return eOR_TimesLimit;
  // The first draw of a day costs a tenth: 200 becomes 20. Ten at once cost iTenPrice, first or
  // not.
  const int one = drawn == 0 ? event->iOnePrice / kFirstOfDay : event->iOnePrice;
  const int price = times == 1 ? one : event->iTenPrice;
  if (const int32_t refusal = takeCosts(player, {moneyOf(eUserAttr_Sycee, price)})) return refusal;
  const std::vector<SC_CenterAwardNode> awards = giveDrawn(player, event->iBuyAward, times);
  drawn += times;
  int32_t& score = thisMonth<GodHunt>(player).score;
  score = std::min(score + times * kPoints, kMostPoints);
  player.push(awards, {}, SocketCommand::SC_GodDressBuy);
  return tellHunt(player, *event);
}

int32_t openBox(Player& player, ReadBuf& request) {
  const GodDressDT* event = eventOf(player.realm.clock);
  if (!event) return eOR_OutOfTimeRange;
  const std::vector<ScoreBox> boxes = boxesOf(*event);
  const uint8_t box = request.f_ReadByte();
  if (box >= boxes.size()) return eOR_ParamErr;
  GodHunt& hunt = thisMonth<GodHunt>(player);
  if (hunt.score < boxes[box].need) return eOR_ParamErr;
  // Marked only once the score suffices, so a refusal leaves the box to be opened later.
  if (!hunt.boxes.insert(box).second) return eOR_TimesLimit;
  giveAwards(player, drawAward(player, boxes[box].award));
  tellBoxes(player, *event);
  return OR_Succeed;
}

}  // namespace

void addGodHunt(Realm& realm) {
  realm.payWhenDue(payForMonth);
  realm.on(SocketCommand::CS_GodDressInfo, tell);
  realm.on(SocketCommand::CS_GodDressBuy, draw);
  realm.on(SocketCommand::CS_GodDressBox, openBox);
}

}  // namespace server
