// The dungeon of a legion: its members wear its camps down together, from ten to ten, and share
// what lies behind them.
#include "legion/dungeon/legion_dungeon_rules.h"

#include "net/messages/legion.h"
#include "playerdata/privileges.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/features/legion/for_members.h"
#include "server/features/legion/news.h"
#include "server/features/legion/own_legion.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/today.h"
#include "tables/legion/legion_chapter.h"
#include "tables/legion/legion_level.h"
#include "tables/legion/legion_tollgate.h"

namespace server {

namespace {

namespace Rules = LegionDungeonRules;
using Command = LegionSocketCmd;

// Splits keys and a legion's stage. The tens are the chapter, the last digit is a camp or a count
// of them: 32 is camp 2 of chapter 3, or two camps fallen there.
constexpr int kTen = 10;

struct OpenedBox {
  int64_t player = 0;
  uint8_t award = 0;  // by its number
  FIELDS(player, award)
};

struct Camp {
  int64_t damage = 0;
  int64_t killer = 0;
  int32_t fallenAt = 0;  // 0 = it stands
  std::map<uint8_t, OpenedBox> boxes{};
  FIELDS(damage, killer, fallenAt, boxes)

  // Of the life that its soldiers have together.
  int64_t leftOf(int64_t full) const {
    // A standing camp has at least 1 left, so that 0 can mean fallen to attack and tellChapter.
    return fallenAt != 0 ? 0 : std::max(full - damage, int64_t{1});
  }
};

// What one legion does on one day. No timer moves it: dungeonOf brings it up to the present
// whenever a member asks something. Camps get their entry on first use, standing and unhurt.
struct Dungeon {
  int32_t day = 0;
  uint8_t chapter = 1;
  bool isBack = false;  // its chief wants the furthest one again
  int32_t strikes = 0;  // of those who are always there, today
  std::vector<uint8_t> finished{};
  std::map<int32_t, Camp> camps{};  // by Rules::f_GetKey
  FIELDS(day, chapter, isBack, strikes, finished, camps)

  bool isOpen(int of) const {
    return of == chapter || std::ranges::find(finished, of) != finished.end();
  }
};

struct LegionDungeons {
  std::map<int64_t, Dungeon> byLegion;
  std::map<int64_t, Dungeon> before;  // of the day before that one
  FIELDS(byLegion, before)
};

struct DungeonTries {
  uint8_t used = 0, bought = 0;
  FIELDS(used, bought)
};

int limitOf(const Legion& legion) {
  return gameData().m_LegionLevelSC.f_GetSC(legion.level)->iDungeonChapter;
}

// Its stage is a chapter, and how many camps have fallen there.
int passedBy(const Legion& legion) {
  // A chapter counts as passed when all its camps have fallen. With more than one camp to a
  // chapter, stage 31 gives 3 - 1 = 2, and stage 0 gives 0 rather than -1.
  return legion.stage % kTen == Rules::kCamps ? legion.stage / kTen
                                              : std::max(legion.stage / kTen - 1, 0);
}

// --- Chests ---

// Each award is in as many of them as its table says.
uint8_t drawBoxAward(Realm& realm, int key, const Camp& camp) {
  // The weight of an award is the number of its chests still closed: with 3 of one and 1 of
  // another, and one of the first opened, the weights are 2 and 1. The caller must make sure that
  // a chest is still closed, or all weights are 0.
  const auto awards = Rules::f_GetBoxAwards(Rules::f_GetTollgate(key / kTen, key % kTen));
  std::vector<int> left;
  for (const Rules::BoxAward& award : awards) {
    const auto isSame = [&](const auto& box) { return box.second.award == award.number; };
    left.push_back(award.boxes - static_cast<int>(std::ranges::count_if(camp.boxes, isSame)));
  }
  return static_cast<uint8_t>(awards[drawByWeight(realm, left)].number);
}

int countBoxes(int key) {
  int count = 0;
  for (const auto& award : Rules::f_GetBoxAwards(Rules::f_GetTollgate(key / kTen, key % kTen)))
    count += award.boxes;
  return count;
}

bool hasOpened(const Camp& camp, int64_t member) {
  return std::ranges::any_of(camp.boxes,
                             [=](const auto& box) { return box.second.player == member; });
}

// --- Blows ---

void fall(Legion& legion, Dungeon& dungeon, Camp& camp, int64_t killer, int32_t at) {
  const int chapter = dungeon.chapter;
  camp.killer = killer;
  camp.fallenAt = at;
  // Counted after fallenAt is set, so that this camp is included. Both callers pass a camp that
  // still stood, so a chapter gets into finished just once a day.
  int fallen = 0;
  for (int i = 1; i <= Rules::kCamps; ++i)
    fallen += dungeon.camps[Rules::f_GetKey(chapter, i)].fallenAt != 0;
  // The stage does not go down: the second camp of chapter 3 makes 32, but a legion that went back
  // there from 41 keeps 41.
  legion.stage = std::max(legion.stage, static_cast<int16_t>(Rules::f_GetKey(chapter, fallen)));
  if (fallen < Rules::kCamps) return;
  dungeon.finished.push_back(dungeon.chapter);
  // The next chapter opens on the same day, unless the legion's level or the table ends here. Then
  // this one stays, with no camp left that attack or strikeForOthers could hit.
  if (chapter < std::min(limitOf(legion), Rules::f_GetLastChapter())) ++dungeon.chapter;
}

// Whoever is always there strikes the first camp that stands, and takes his chests.
void strikeForOthers(Realm& realm, Legion& legion, Dungeon& dungeon, int64_t member, double part,
                     int32_t at) {
  // He takes one chest from each fallen camp where he has none yet. This comes before his blow, so
  // a camp that he fells now waits until his next turn.
  for (auto& [key, camp] : dungeon.camps) {
    if (camp.fallenAt == 0 || hasOpened(camp, member)) continue;
    const int boxes = countBoxes(key);
    if (std::ssize(camp.boxes) >= boxes) continue;  // those who have left took theirs
    // Starts at a random chest and goes on to the next closed one, from the last back to 1: of 5
    // chests, 5 % 5 + 1 = 1. Without the check above this would not end once all are open.
    auto box = static_cast<uint8_t>(std::uniform_int_distribution(1, boxes)(realm.random));
    while (camp.boxes.contains(box)) box = static_cast<uint8_t>(box % boxes + 1);
    camp.boxes[box] = {member, drawBoxAward(realm, key, camp)};
  }
  for (int i = 1; i <= Rules::kCamps; ++i) {
    Camp& camp = dungeon.camps[Rules::f_GetKey(dungeon.chapter, i)];
    if (camp.fallenAt != 0) continue;
    const LegionTollgateDT& row = Rules::f_GetTollgate(dungeon.chapter, i);
    const int64_t full = Rules::f_GetHp(row);
    // The blow is a share of the full life, however little is left, and any excess is lost. It
    // brings the plain contribution, and no exp for the legion.
    camp.damage += static_cast<int64_t>(static_cast<double>(full) * part);
    legion.contributions[member] += row.iContri;
    if (camp.damage >= full) fall(legion, dungeon, camp, member, at);
    return;
  }
}

// Every few minutes one of them does. Enough of them take a chapter within a day by themselves, and
// there is something left to fight until late in the evening.
void letOthersFight(Realm& realm, Legion& legion, Dungeon& dungeon) {
  // With twelve hours open there are 43200 / 240 = 180 blows a day. If a chapter had 4 camps, 20
  // such members would take 4 / 176 of a camp with each blow, so a camp would fall at the 44th or,
  // through rounding, the 45th, and the chapter within the 180. Ten members strike half as hard.
  constexpr int kHour = 3600, kPace = 240, kEnough = 20;
  constexpr double kBlowsOfADay = (Rules::kCloses - Rules::kOpens) * kHour / kPace;
  std::vector<int64_t> others;
  std::ranges::copy_if(legion.members, std::back_inserter(others),
                       [](int64_t one) { return isOther(one) && one != kMissing; });
  const double part = std::min(static_cast<double>(others.size()) / kEnough, 1.0) * Rules::kCamps /
                      (kBlowsOfADay - Rules::kCamps);  // for what the last blow at each has wasted
  const int32_t begin = Clock::beginOf(dungeon.day) + Rules::kOpens * kHour;
  const int32_t end = Clock::beginOf(dungeon.day) + Rules::kCloses * kHour;
  // Whole steps of four minutes since the opening, so 600 seconds give 2. Before the opening it is
  // not above 0 and nobody strikes; after closing it grows no more.
  const int due = (std::min(realm.clock.seconds(), end) - begin) / kPace;
  // Strikes go up even when there is nobody to strike, so members who come later do not make up
  // for lost blows. Each blow carries the time of its own step, not that of the request, because
  // openBox compares fallenAt with the time of joining.
  for (; dungeon.strikes < due; ++dungeon.strikes)
    if (!others.empty())
      strikeForOthers(realm, legion, dungeon,
                      others[static_cast<std::size_t>(dungeon.strikes) % others.size()], part,
                      begin + dungeon.strikes * kPace);
}

// As it is now.
Dungeon& dungeonOf(Realm& realm, Legion& legion) {
  Dungeon& dungeon = realm.state<LegionDungeons>().byLegion[legion.id];
  // The old day has to be fought out before it is replaced: its blows can still raise
  // legion.stage, from which passedBy is worked out for the next chapter.
  if (dungeon.day != 0) letOthersFight(realm, legion, dungeon);  // to the end of its last day
  if (isNewDay(dungeon, realm.state<LegionDungeons>().before[legion.id], &Dungeon::day, realm)) {
    const int next = Rules::f_GetNextChapter({.current = dungeon.chapter,
                                              .passed = passedBy(legion),
                                              .limit = limitOf(legion),
                                              .isBack = dungeon.isBack});
    // Camps, strikes, finished chapters and chests, opened or not, start empty. The chief's wish
    // stays.
    dungeon = {.day = dungeon.day, .chapter = static_cast<uint8_t>(next), .isBack = dungeon.isBack};
  }
  letOthersFight(realm, legion, dungeon);
  return dungeon;
}

// --- Telling ---

void tellTries(Player& player) {
  const DungeonTries& tries = today<DungeonTries>(player);
  player.push(CMsg_GTC_LegionDungeonTimes{tries.used, tries.bought});
}

void tellProgress(Player& player, const Legion& legion, const Dungeon& dungeon) {
  std::vector<CMsg_ByteNode> finished;
  for (const uint8_t chapter : dungeon.finished) finished.push_back({chapter});
  player.push(finished, {.values = {dungeon.chapter, passedBy(legion), dungeon.isBack}, .text = {}},
              Command::SC_LegionDungeonInitFiniChapter);
}

// What was passed on another day is empty.
void tellChapter(Player& player, Dungeon& dungeon, int chapter) {
  CMsg_GTC_LegionDungeonInitChapter told{.chapId = static_cast<uint8_t>(chapter)};
  for (int i = 1; CMsg_HpKillerNode & node : told.hpKillerNode) {
    if (dungeon.isOpen(chapter)) {
      const Camp& camp = dungeon.camps[Rules::f_GetKey(chapter, i)];
      node = {camp.leftOf(Rules::f_GetHp(Rules::f_GetTollgate(chapter, i))), camp.killer};
      introduce(player, camp.killer);
    }
    ++i;
  }
  player.push(told);
}

// --- Answers ---

using Answer = int32_t (*)(Player& player, Legion& legion, Dungeon& dungeon, ReadBuf& request);

// Each request of the dungeon goes through here. forMembers turns away whoever is in no legion,
// then dungeonOf catches up, so an answer already sees the blows of the others.
Realm::Answer withDungeon(Answer answer) {
  return forMembers([answer](Player& player, Legion& legion, ReadBuf& request) {
    return answer(player, legion, dungeonOf(player.realm, legion), request);
  });
}

int32_t askProgress(Player& player, Legion& legion, Dungeon& dungeon, ReadBuf& /*request*/) {
  tellProgress(player, legion, dungeon);
  tellTries(player);
  return OR_Succeed;
}

int32_t askChapter(Player& player, Legion& /*legion*/, Dungeon& dungeon, ReadBuf& request) {
  const int chapter = request.f_ReadByte();
  if (chapter < 1 || chapter > dungeon.chapter) return eOR_ParamErr;
  tellChapter(player, dungeon, chapter);
  return OR_Succeed;
}

// They are as worn as their camp.
Side guardsOf(const LegionTollgateDT& row, int64_t left, int64_t full) {
  Side side = monstersOf(row);
  // Each guard keeps the same share of his life as the camp: with 500 of 1000 left, 300 becomes
  // 150. It multiplies first because 500 / 1000 is 0 in whole numbers.
  for (Fighter& guard : side)
    guard.role.m_iMaxHp = std::max<int64_t>(guard.role.m_iMaxHp * left / full, 1);
  return side;
}

// Who takes a fiftieth of it has all the extra contribution.
int contributionFor(const LegionTollgateDT& row, int64_t damage, int64_t full, bool isKill) {
  constexpr int kGoodPart = 50;
  // A hundredth, such as 10,000 of 1,000,000, brings half of kExtraContri. The division needs a
  // full above 0, which attack has checked.
  const auto extra = static_cast<int>(
      std::min<int64_t>(Rules::kExtraContri * kGoodPart * damage / full, Rules::kExtraContri));
  return row.iContri + extra + (isKill ? row.iKillContri : 0);
}

int32_t attack(Player& player, Legion& legion, Dungeon& dungeon, ReadBuf& request) {
  // The chapter is copied because fall may move dungeon.chapter on, while the members are told
  // below about the camps of the chapter that was fought in.
  const int number = request.f_ReadByte(), chapter = dungeon.chapter;
  const int32_t now = player.realm.clock.seconds();
  if (!Rules::f_IsOpen(now)) return eOR_OutOfTimeRange;
  DungeonTries& tries = today<DungeonTries>(player);
  if (tries.used >= Rules::kTries + tries.bought + Rules::f_GetRegained(now)) return eOR_TimesLimit;
  const LegionTollgateDT& row = Rules::f_GetTollgate(chapter, number);
  const int64_t full = Rules::f_GetHp(row);
  if (full == 0) return eOR_ParamErr;
  Camp& camp = dungeon.camps[Rules::f_GetKey(chapter, number)];
  const int64_t left = camp.leftOf(full);
  if (left == 0) return eOR_ParamErr;

  ++tries.used;
  const FightResult result = fight(player, lineUp(player), guardsOf(row, left, full));
  // A lost fight cannot bring the camp down: with 100 left, damage of 130 counts as 99 and 1
  // stays. A win takes all that was left, whatever the fight counted.
  const int64_t damage = result.isWon ? left : std::min(result.damage, left - 1);
  camp.damage += damage;
  if (result.isWon) {
    fall(legion, dungeon, camp, player.id, now);
    legion.exp += row.iFiniExp;
  }
  const int contribution = contributionFor(row, damage, full, result.isWon);
  contribute(player, legion, contribution);
  player.push(
      CMsg_GTC_LegionDungeonChallengeRet{damage, contribution, result.isWon ? row.iFiniExp : 0});
  tellTries(player);
  for (Player* reader : listenersOf(player.realm, legion)) {
    tellMember(*reader, legion, player.id);
    tellProgress(*reader, legion, dungeon);
    tellChapter(*reader, dungeon, chapter);
  }
  return OR_Succeed;
}

void tellBoxes(Player& player, int key, const std::map<uint8_t, OpenedBox>& boxes) {
  std::vector<CMsg_AwardInfoNode> opened;
  for (const auto& [number, box] : boxes) {
    introduce(player, box.player);
    opened.push_back({number, box.player, box.award});
  }
  player.push(opened, {.values = {key}, .text = {}});
}

int32_t askBoxes(Player& player, Legion& /*legion*/, Dungeon& dungeon, ReadBuf& request) {
  const int key = request.f_ReadInt();
  if (!dungeon.isOpen(key / kTen)) return eOR_OutOfTimeRange;
  tellBoxes(player, key, dungeon.camps[key].boxes);
  return OR_Succeed;
}

int32_t openBox(Player& player, Legion& /*legion*/, Dungeon& dungeon, ReadBuf& request) {
  const int key = request.f_ReadInt();
  const uint8_t number = request.f_ReadByte();
  if (!dungeon.isOpen(key / kTen) || number < 1 || number > countBoxes(key)) return eOR_ParamErr;
  Camp& camp = dungeon.camps[key];
  if (camp.fallenAt == 0) return eOR_ParamErr;
  const Clock& clock = player.realm.clock;
  // The time of the player's last joining or leaving counts, so whoever joined after the camp fell
  // gets nothing from it.
  if (clock.read(player.state<LegionChange>().at) > clock.read(camp.fallenAt))
    return eOR_LegionTollgateBoxTimeErr;
  if (hasOpened(camp, player.id)) return eOR_TimesLimit;
  if (camp.boxes.contains(number)) return eOR_LegionTollgateBoxOpened;
  // Drawn before the chest is entered, so that drawBoxAward counts the earlier ones alone. The
  // number comes from the same table that is searched below, so the find there has a hit.
  const OpenedBox box{player.id, drawBoxAward(player.realm, key, camp)};
  camp.boxes[number] = box;
  const auto awards = Rules::f_GetBoxAwards(Rules::f_GetTollgate(key / kTen, key % kTen));
  const auto& thing = std::ranges::find(awards, int{box.award}, &Rules::BoxAward::number)->thing;
  player.give(thing.mResourceType, thing.mResourceId, thing.mResourceNum);
  tellBoxes(player, key, {{number, box}});
  return OR_Succeed;
}

int32_t takeChapterAward(Player& player, Legion& legion, Dungeon& /*dungeon*/, ReadBuf& request) {
  const int chapter = request.f_ReadByte();
  // Awards are taken in order and once each: after 2, chapter 3 alone is accepted, and not before
  // the legion has passed it, on whatever day. The count belongs to the player, not to the legion.
  uint8_t& taken = player.state<ChapterAwards>().taken;
  const LegionChapterDT* row = gameData().m_LegionChapterSC.f_GetSC(chapter);
  if (!row || chapter != taken + 1 || chapter > passedBy(legion)) return eOR_ParamErr;
  ++taken;
  giveAwards(player, readAwards(row->szAward, "LegionChapter"));
  tellOwnPlace(player);
  return OR_Succeed;
}

int32_t chooseChapter(Player& player, Legion& legion, Dungeon& dungeon, ReadBuf& request) {
  const bool isBack = request.f_ReadByte() != 0;
  if (!mayDo(player, EM_LegionOperateType::SetResetDungeonChapter)) return eOR_LegionRankLimit;
  // Today's chapter stays as it is; dungeonOf looks at the wish when the next day begins.
  dungeon.isBack = isBack;
  for (Player* reader : listenersOf(player.realm, legion)) tellProgress(*reader, legion, dungeon);
  return OR_Succeed;
}

// Nobody pays for what he can fight nobody with today.
bool canStillFight(const Player& player, Dungeon& dungeon) {
  bool isStanding = false;
  for (int i = 1; i <= Rules::kCamps; ++i)
    isStanding |= dungeon.camps[Rules::f_GetKey(dungeon.chapter, i)].fallenAt == 0;
  return isStanding && !Rules::f_IsOver(player.realm.clock.seconds());
}

int32_t buyTries(Player& player, Legion& /*legion*/, Dungeon& dungeon, ReadBuf& request) {
  const int count = request.f_ReadByte();
  DungeonTries& tries = today<DungeonTries>(player);
  if (count < 1) return eOR_ParamErr;
  if (!canStillFight(player, dungeon)) return eOR_OutOfTimeRange;
  // A request beyond the privilege is refused whole: with 3 allowed and 2 bought, 2 more are not
  // cut down to 1. The sum is an int, so it cannot wrap before the check.
  if (tries.bought + count > player.privilege(EM_VipPrivilege::LegionFights)) return eOR_TimesLimit;
  const int cost = LegionTool::f_GetBuyDungeonTimesSyceeCost(tries.bought, count);
  if (const int32_t refusal = takeCosts(player, {moneyOf(eUserAttr_Sycee, cost)})) return refusal;
  tries.bought = static_cast<uint8_t>(tries.bought + count);
  tellTries(player);
  return OR_Succeed;
}

}  // namespace

void addLegionDungeon(Realm& realm) {
  realm.on(Command::CS_LegionDungeonInitFiniChapter, withDungeon(askProgress));
  realm.on(Command::CS_LegionDungeonInitChapter, withDungeon(askChapter));
  realm.on(Command::CS_LegionDungeonChallenge, withDungeon(attack));
  realm.on(Command::CS_LegionDungeonInitTollgate, withDungeon(askBoxes));
  realm.on(Command::CS_LegionDungeonTollgateAward, withDungeon(openBox));
  realm.on(Command::CS_LegionDungeonChapterAward, withDungeon(takeChapterAward));
  realm.on(Command::CS_LegionDungeonReset, withDungeon(chooseChapter));
  realm.on(Command::CS_LegionDungeonTimes, withDungeon(buyTries));
}

}  // namespace server
