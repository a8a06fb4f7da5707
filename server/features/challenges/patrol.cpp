// The patrols: lands that players conquer, what befalls the heroes there, and riots, which friends
// calm.
#include "challenges/patrol/patrol_pool.h"

#include "net/messages/goods.h"
#include "net/messages/halves.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/friends.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/today.h"
#include "tables/challenges/patrol_event.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Event = CMsg_SC_PatrolEventInfoNode;

constexpr int kMinute = 60, kHour = 3600;
// The finds are the ids from 2 to 9, drawn evenly, and the same id picks the row with the odds of
// doubling.
constexpr int kSetsOut = 1, kFirstFind = 2, kLastFind = 9, kComesBack = 10, kRiot = 100;  // events
constexpr int kCalm = GameParamConst::PatrolEventPacify;
constexpr int kFindsForARiot = 12;  // so many there are on average

// A conquered land.
struct Land {
  // Three fields tell how far a patrol is. While it is under way beginTime is not 0; once it is
  // over beginTime is 0 and isAward is 1; cardId stays set until the award is collected, and keeps
  // both hero and land busy until then.
  CMsg_SC_PatrolInitNode state;
  std::vector<Event> events;  // of the patrol there
  int32_t next = 0;           // when something happens again
  FIELDS(state, events, next)
};

struct Lands {
  std::map<int32_t, Land> conquered;
  int32_t period = 0;  // in which those of somebody who is always there set out
  FIELDS(conquered, period)
};

// Friends come to each other's lands.
struct Patrols {
  std::map<int64_t, Lands> players;
  FIELDS(players)
};

struct RiotsCalmed {
  int32_t times = 0;
  FIELDS(times)
};

// The row is not checked, so patrolId must name one. Ask this only of a land from which somebody
// has set out.
const PatrolTypeDT& typeOf(const Land& land) {
  return *gameData().m_PatrolTypeSC.f_GetSC(land.state.patrolId);
}

int32_t endOf(const Land& land) {
  return land.state.beginTime + typeOf(land).iTime * kHour;
}

// uniform_int_distribution requires that the lower bound is not above the upper one, so drawing
// between 5 and 3 gives 5.
int drawn(Realm& realm, int least, int most) {
  return std::uniform_int_distribution(least, std::max(least, most))(realm.random);
}

// --- What befalls a hero ---

Event& add(Land& land, int32_t time, int event) {
  // The index is the size before the event is added, so the first gets 0. The reference returned
  // holds only until the next event is added, which may move the vector.
  return land.events.emplace_back(Event{.idx = static_cast<uint8_t>(land.events.size()),
                                        .uTime = static_cast<uint32_t>(time),
                                        .eventId = static_cast<uint8_t>(event)});
}

// collect() reads these fields back in the same sense. Events that bring nothing keep awardNum at
// 0 and may use the parameters for something else, as calm() does.
void award(Event& event, const AwardNode& award) {
  event.awardNum = award.num;
  event.uParam0 = award.type;
  event.uParam1 = award.id;
}

// Luck may double what he finds, and so may the skill of the land.
void find(Realm& realm, Land& land, int32_t time) {
  const int kind = drawn(realm, kFirstFind, kLastFind);
  const PatrolLandDT* row = gameData().m_PatrolLandSC.f_GetSC(land.state.landId);
  const std::vector<AwardNode> finds = readAwardList(row->szPatrolAwardShow);
  Event& event = add(land, time, kind);
  award(event, finds.at(drawn(realm, 0, static_cast<int>(finds.size()) - 1)));

  constexpr int kPercent = 100, kTenThousand = 10'000, kTens = 10;
  const int byLuck =
      happens(realm, gameData().m_PatrolEventSC.f_GetSC(kind)->iDoubleOdds, kPercent) ? 1 : 0;
  int bySkill = 0;
  // Only the row for this land at its present level gets to draw.
  for (const PatrolLandSkillDT* skill : gameData().m_PatrolLandSkillSC.f_GetAll())
    if (skill->iLandId == land.state.landId && skill->iLv == land.state.lv &&
        happens(realm, skill->iOdds, kTenThousand))
      bySkill = skill->iMulti - 1;
  // The bonuses are added, not multiplied. With an iMulti of 3 bySkill is 2; together with luck 10
  // pieces become 10 * (1 + 1 + 2) = 40, and uParam2 is 21.
  event.awardNum *= 1 + byLuck + bySkill;
  event.uParam2 = bySkill * kTens + byLuck;
}

void calm(Player& owner, Land& land, int32_t time, const Player& helper) {
  constexpr int kVigor = 2;  // which the friend gives him, as the event says
  // Vigor goes to real players only; the others who are always there get none.
  if (!isOther(owner.id)) owner.give(Money, eUserAttr_Vigor, kVigor);
  land.state.isRiot = 0;
  Event& event = add(land, time, kCalm);
  const auto [low, high] = f_Long2TwoInt(helper.id);
  event.uParam0 = low;
  event.uParam1 = high;
}

void comeBack(Realm& realm, Land& land, int32_t time) {
  const PatrolTypeDT& type = typeOf(land);
  award(add(land, time, kComesBack), {static_cast<int>(CardFragment), land.state.cardId,
                                      drawn(realm, type.iMinFragment, type.iMaxFragment)});
  // These hours add up over all patrols of the land, and upgrade() asks for them.
  land.state.totalHours += type.iTime;
  // Clearing beginTime is what ends the loop in passTime. A riot that nobody has calmed ends with
  // the patrol.
  land.state.beginTime = land.state.isRiot = 0;
  land.state.isAward = 1;
}

// A riot lasts until the next friend passes by who is always there. Those of others wait for the
// player.
void happen(Player& owner, Land& land, int32_t time) {
  // The kind of event follows from its time: the first falls on the start, the last exactly on the
  // end, and chance decides only between them.
  if (time == land.state.beginTime) return void(add(land, time, kSetsOut));
  if (time == endOf(land)) return comeBack(owner.realm, land, time);
  const std::vector<Player*> friends = actingFriendsOf(owner);
  // Without friends who could calm a riot none breaks out, so each event is a find. The same holds
  // for the lands of others, whose riots sendOthers sets.
  if (isOther(owner.id) || friends.empty()) return find(owner.realm, land, time);
  if (land.state.isRiot != 0) {
    // The number of events so far picks the friend: with 7 events and 3 friends it is the one at
    // index 1.
    calm(owner, land, time, *friends[land.events.size() % friends.size()]);
  } else if (happens(owner.realm, 1, kFindsForARiot)) {
    add(land, time, kRiot);
    land.state.isRiot = 1;
  } else {
    find(owner.realm, land, time);
  }
}

// At least a minute, for with a pause of 0 the loop in passTime would never move on.
int32_t pauseOf(const Land& land) {
  return std::max(typeOf(land).iEventCD, 1) * kMinute;
}

// When the clock was set back, all of a patrol moves with it.
void putRight(const Clock& clock, Land& land) {
  // The old value is kept to measure the shift. If next goes from 5000 back to 3800, the start and
  // each event move back by 1200 too, so happen() can still compare times with the start and the
  // end.
  const int32_t next = land.next;
  if (!clock.putRight(land.next, pauseOf(land))) return;
  land.state.beginTime -= next - land.next;
  for (Event& event : land.events) event.uTime -= static_cast<uint32_t>(next - land.next);
}

void passTime(Player& owner, Land& land) {
  if (land.state.beginTime != 0) putRight(owner.realm.clock, land);
  // Everything due since the last look is made up for, each event at its own time. A patrol that
  // nobody has looked at for hours is therefore complete as soon as somebody asks.
  while (land.state.beginTime != 0 && land.next <= owner.realm.clock.seconds()) {
    // Both are worked out before happen(), which may clear beginTime, after which the end could no
    // longer be told.
    const int32_t end = endOf(land), pause = pauseOf(land);
    happen(owner, land, land.next);
    // The last pause is cut short so that the end is met exactly. With an end after 3600 seconds
    // and a pause of 2400, events fall on 0, 2400 and 3600.
    land.next = std::min(land.next + pause, end);
  }
}

void setOut(Player& owner, Land& land, int32_t hero, int32_t type, int32_t time) {
  land.state.cardId = hero;
  land.state.patrolId = type;
  // Hero and type must be set before passTime, which reads the row of the type. As next equals the
  // start, setting out is the first event and happens at once.
  land.state.beginTime = land.next = time;
  passTime(owner, land);
}

// --- Whose lands they are ---

// Those who are always there set out twice a day, each time on another two lands of three. There
// are always riots somewhere.
void sendOthers(Player& owner, Lands& lands) {
  constexpr int kPeriod = 12 * kHour, kType = 13, kLevelsForALand = 15, kThird = 3;
  const int32_t period = owner.realm.clock.seconds() / kPeriod;
  // The stored period is replaced at the first call in a new one; later calls in the same period
  // leave the lands alone.
  if (std::exchange(lands.period, period) == period) return;
  lands.conquered.clear();
  const std::vector<SC_CardInit> heroes = owner.all<SC_CardInit>();  // the leader first
  std::size_t next = static_cast<std::size_t>(period);
  for (const PatrolLandDT* row : gameData().m_PatrolLandSC.f_GetAll()) {
    const auto number = std::ssize(lands.conquered);
    // One land for each 15 levels begun: at level 40 the numbers 0, 1 and 2 pass, and number 3
    // stops at 45.
    if (number * kLevelsForALand >= owner.level()) break;
    Land& land = lands.conquered[row->iId];
    land.state = {.landId = row->iId, .lv = owner.level() / kLevelsForALand / 2};
    // Owner, period and number together choose the land that rests, so it is another one in the
    // next period. Whoever has only a leader sends nobody.
    if ((owner.id + period + number) % kThird == 0 || heroes.size() < 2) continue;
    // Index 0, the leader, is left out. With 5 heroes and period 7 the first land gets 1 + 7 % 4 =
    // 4 and the next one 1 + 8 % 4 = 1. The start lies at the beginning of the period, so events
    // since then are filled in at once.
    setOut(owner, land, heroes[1 + next++ % (heroes.size() - 1)].tempId, kType, period * kPeriod);
    // Set after setOut, whose passing of time could clear it. A remainder of 1 also means that the
    // first land is not the one that rests, which needs 0.
    land.state.isRiot = number == 0 && (owner.id + period) % kThird == 1;
  }
}

// The way to anybody's lands, which brings them up to date first. A player seen for the first time
// gets an empty entry.
Lands& landsOf(Player& owner) {
  Lands& lands = owner.realm.state<Patrols>().players[owner.id];
  if (isOther(owner.id)) sendOthers(owner, lands);
  for (auto& [id, land] : lands.conquered) passTime(owner, land);
  return lands;
}

// Null when the player has not conquered it.
Land* landOf(Player& owner, int32_t id) {
  auto& lands = landsOf(owner).conquered;
  const auto land = lands.find(id);
  return land == lands.end() ? nullptr : &land->second;
}

// Whom a request names: 0 is the player himself; null is nobody whom he may visit.
Player* ownerOf(Player& player, int64_t id) {
  if (id == 0 || id == player.id) return &player;
  const std::vector<Player*> friends = friendsOf(player);
  const auto found = std::ranges::find(friends, id, &Player::id);
  return found == friends.end() ? nullptr : *found;
}

// --- Telling ---

std::array<int32_t, 3> headOf(const Player& owner, int32_t land = 0) {
  const auto [low, high] = f_Long2TwoInt(owner.id);
  return {low, high, land};
}

void tellLand(Player& reader, const Player& owner, const Land& land) {
  reader.push(std::vector{land.state}, {.values = headOf(owner), .text = {}});
}

// The land first: it may have been the last event.
void tellEvents(Player& reader, const Player& owner, const Land& land, std::size_t known) {
  tellLand(reader, owner, land);
  // The reader says how many events he has. After an award was collected that may be more than
  // there are, so it is capped: 9 known of 0 sends an empty list.
  const auto first = land.events.begin() + std::min(known, land.events.size());
  reader.push(std::vector<Event>(first, land.events.end()),
              {.values = headOf(owner, land.state.landId), .text = {}});
}

void tellRiotsCalmed(Player& player) {
  player.push(CMsg_SC_PatrolPacify{today<RiotsCalmed>(player).times});
}

int32_t tellLands(Player& player, ReadBuf& request) {
  Player* owner = ownerOf(player, request.f_ReadLong());
  if (!owner) return eOR_UserNotFound;
  std::vector<CMsg_SC_PatrolInitNode> lands;
  for (const auto& [id, land] : landsOf(*owner).conquered) lands.push_back(land.state);
  player.push(lands, {.values = headOf(*owner), .text = {}});
  tellRiotsCalmed(player);
  return OR_Succeed;
}

int32_t tellEventsOfOne(Player& player, ReadBuf& request) {
  Player* owner = ownerOf(player, request.f_ReadLong());
  const Land* land = owner ? landOf(*owner, request.f_ReadInt()) : nullptr;
  if (!land) return eOR_ParamErr;
  tellEvents(player, *owner, *land, request.f_ReadByte());
  return OR_Succeed;
}

int32_t tellEventsOfAll(Player& player, ReadBuf& request) {
  Player* owner = ownerOf(player, request.f_ReadLong());
  if (!owner) return eOR_ParamErr;
  for (const PatrolLandDT* row : gameData().m_PatrolLandSC.f_GetAll()) {
    // The request holds one byte for each row of the table, conquered or not, so it is read before
    // the land is looked up; otherwise the bytes after it would go to the wrong lands.
    const std::size_t known = request.f_ReadByte();
    if (const Land* land = landOf(*owner, row->iId)) tellEvents(player, *owner, *land, known);
  }
  return OR_Succeed;
}

int32_t tellFriends(Player& player, ReadBuf& /*request*/) {
  std::vector<CMsg_RC_FriendPatrolNode> told;
  for (Player* one : friendsOf(player)) {
    introduce(player, *one);
    CMsg_RC_FriendPatrolNode& node = told.emplace_back(CMsg_RC_FriendPatrolNode{.userId = one->id});
    for (const auto& [id, land] : landsOf(*one).conquered) {
      node.landNum += 1;
      node.patrolNum += land.state.beginTime != 0;
      node.riotNum += land.state.isRiot;
    }
  }
  player.push(told);
  return OR_Succeed;
}

// --- What players do ---

int32_t challenge(Player& player, ReadBuf& request) {
  const PatrolLandDT* row = gameData().m_PatrolLandSC.f_GetSC(request.f_ReadInt());
  // A land can be conquered once, and only after the one that unlocks it, if its row names one.
  if (!row || landOf(player, row->iId) || (row->iUnlock > 0 && !landOf(player, row->iUnlock)))
    return eOR_ParamErr;
  const FightResult result = fight(player, lineUp(player), monstersOf(*row));
  player.push(CMsg_SC_PatrolChallengeRet{result.isWon});
  // A lost fight is still a request that was answered properly, so it is no error.
  if (!result.isWon) return OR_Succeed;
  giveAwards(player, readAwardList(row->szPassAward));
  // The entry comes to be here, and its existence is what marks the land as conquered.
  Land& land = landsOf(player).conquered[row->iId];
  land.state.landId = row->iId;
  tellLand(player, player, land);
  return OR_Succeed;
}

// A hero can only be in one place.
bool isFree(Player& player, int32_t hero) {
  const auto is = [hero](const SC_CardInit& card) { return card.tempId == hero; };
  // This also finds a hero who is back but whose award has not been collected.
  const auto patrols = [hero](const auto& land) { return land.second.state.cardId == hero; };
  return std::ranges::any_of(player.all<SC_CardInit>(), is) &&
         std::ranges::none_of(landsOf(player).conquered, patrols);
}

int32_t begin(Player& player, ReadBuf& request) {
  Land* land = landOf(player, request.f_ReadInt());
  const int32_t hero = request.f_ReadInt();
  const PatrolTypeDT* type = gameData().m_PatrolTypeSC.f_GetSC(request.f_ReadInt());
  // A cardId means that a patrol is under way or its award still waits, and either keeps the next
  // one from setting out.
  if (!land || !type || land->state.cardId != 0) return eOR_ParamErr;
  if (!isFree(player, hero)) return eOR_CardError;
  if (player.vipLevel() < type->iNeedVip) return eOR_VipLimit;
  // Paid after all the other checks, so a refused request costs nothing.
  if (const int32_t refusal = takeCosts(player, {moneyOf(type->iCoinId, type->iCoinNum)}))
    return refusal;
  setOut(player, *land, hero, type->iId, player.realm.clock.seconds());
  if (type->iCoinId == eUserAttr_Sycee) note(player, Deed::PatrolForSycee);
  tellEvents(player, player, *land, 0);
  return OR_Succeed;
}

int32_t collect(Player& player, ReadBuf& request) {
  Land* land = landOf(player, request.f_ReadInt());
  if (!land || land->state.isAward == 0) return eOR_ParamErr;
  // The list is emptied as it is handed out, so nothing can be collected twice and the next patrol
  // starts with index 0.
  for (const Event& event : std::exchange(land->events, {}))
    if (event.awardNum > 0)
      player.give(static_cast<EM_ResourceType>(event.uParam0), event.uParam1, event.awardNum);
  land->state.isAward = 0;
  // This frees the hero for isFree and the land for begin.
  land->state.cardId = 0;
  tellLand(player, player, *land);
  return OR_Succeed;
}

int32_t upgrade(Player& player, ReadBuf& request) {
  Land* land = landOf(player, request.f_ReadInt());
  if (!land) return eOR_ParamErr;
  for (const PatrolLandSkillDT* next : gameData().m_PatrolLandSkillSC.f_GetAll()) {
    // The row of the level to be reached is sought: a land at level 2 needs the one with iLv 3. At
    // the highest level there is none, and the loop runs out into the refusal.
    if (next->iLandId != land->state.landId || next->iLv != land->state.lv + 1) continue;
    if (land->state.totalHours < next->iNeedTime) return eOR_ParamErr;
    if (const int32_t refusal = takeCosts(player, {{Money, eUserAttr_Sycee, next->iCostSycee}}))
      return refusal;
    ++land->state.lv;
    tellLand(player, player, *land);
    return OR_Succeed;
  }
  return eOR_ParamErr;
}

int32_t pacify(Player& player, Player& owner, Land& land) {
  int32_t& times = today<RiotsCalmed>(player).times;
  if (times >= PatrolPool::m_iPacifyTimesLimit) return eOR_TimesLimit;
  if (land.state.isRiot == 0) return eOR_ParamErr;
  ++times;
  calm(owner, land, player.realm.clock.seconds(), player);
  giveAwards(player, readAwardList(PatrolPool::kPacifyAward));
  // calm() has just added its event at the end, so all but that one count as known.
  tellEvents(player, owner, land, land.events.size() - 1);
  tellRiotsCalmed(player);
  note(player, Deed::RiotCalmed);
  return OR_Succeed;
}

int32_t pacifyOne(Player& player, ReadBuf& request) {
  Player* owner = ownerOf(player, request.f_ReadLong());
  // Nobody calms riots in his own lands.
  Land* land = owner && owner != &player ? landOf(*owner, request.f_ReadInt()) : nullptr;
  return land ? pacify(player, *owner, *land) : eOR_ParamErr;
}

// As many as the day allows; refused when there is none.
int32_t pacifyAll(Player& player, ReadBuf& /*request*/) {
  int32_t result = eOR_ParamErr;
  // Riots left after the limit is reached are refused by pacify() without any change, and one
  // success is enough for the whole request to succeed.
  for (Player* owner : friendsOf(player))
    for (auto& [id, land] : landsOf(*owner).conquered)
      if (land.state.isRiot != 0 && pacify(player, *owner, land) == OR_Succeed) result = OR_Succeed;
  return result;
}

}  // namespace

// No timer is set for patrols: they move on when a request leads to landsOf.
void addPatrols(Realm& realm) {
  realm.on(SocketCommand::CS_PatrolInit, tellLands);
  realm.on(SocketCommand::CS_PatrolChallenge, challenge);
  realm.on(SocketCommand::CS_PatrolEvent, tellEventsOfOne);
  realm.on(SocketCommand::CS_PatrolBegin, begin);
  realm.on(SocketCommand::CS_PatrolPacify, pacifyOne);
  realm.on(SocketCommand::CS_PatrolUpgrade, upgrade);
  realm.on(SocketCommand::CS_PatrolAward, collect);
  realm.on(SocketCommand::CS_PatrolPacifyOnekey, pacifyAll);
  realm.on(SocketCommand::CS_PatrolEventEx, tellEventsOfAll);
  realm.on(ChatSocketCommand::CR_FriendsPatrol, tellFriends);
}

}  // namespace server
