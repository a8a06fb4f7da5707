/*
 * Founds the first legions from a fixed list and answers who belongs to which, with what rights
 * and how strong they are. All legions live in the realm's Legions state, and the pointers handed
 * out point into it. What counts for one day is reached through dayOf, which starts it anew when
 * the day has changed; contributions and level rises go through it for that reason.
 */
#include "server/people/legions.h"

#include <algorithm>

#include "legion/offering/legion_boxes.h"
#include "legion/skills/legion_skill_limits.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/people/others.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/legion/legion_level.h"

namespace server {

namespace {

struct First {
  const char* name;
  uint8_t icon, level;
  int members;
  const char* notice;
};
constexpr First kFirst[] = {
    {"虎豹骑", 202, 9, 40, "每日祭天不可缺席，军团战全员参战！"},
    {"白马义从", 205, 8, 38, "义之所至，生死相随。"},
    {"江东子弟", 201, 8, 36, "祭天后记得领取宝箱。"},
    {"西凉铁骑", 206, 7, 36, "铁骑所向，不问归途。"},
    {"无当飞军", 208, 7, 34, "先祭天，再出征。"},
    {"陷阵营", 207, 6, 32, "陷阵之志，有死无生！"},
    {"先登死士", 203, 6, 30, "人人争先，个个当先。"},
    {"桃园义士", 203, 5, 30, "不求同年同月同日生，但求天天来祭天。"},
    {"青州营", 204, 4, 28, "有事在军团里说一声，大家帮忙。"},
    {"丹阳精兵", 204, 3, 26, ""},
    {"益州义从", 207, 2, 24, "新人多多学习军团技能。"},
    {"荆襄乡勇", 208, 1, 22, "人少心齐，一起慢慢变强。"},
};
constexpr int kLegions = std::size(kFirst);
constexpr int kKnownMembers = 3;   // whom everybody knows; those with the lowest levels are in none
constexpr int kLevelsOfADoor = 5;  // the stronger the legion, the higher the levels that it lets in
// Each legion of the list is founded a week after the one before it.
constexpr int32_t kFirstFounding = 1'750'000'000, kWeek = 7 * 24 * 3600;

// The strong have found each other: everybody is a little weaker than the one before.
std::vector<int64_t> membersOf(int legion) {
  constexpr int kApart = 3;
  std::vector<int64_t> members;
  // The known ones are dealt out in threes from the top: legion 0 gets the first three, legion 1
  // the next three.
  const int64_t chief = kFirstOther + int64_t{legion} * kKnownMembers;
  for (int i = 0; i < kKnownMembers; ++i) members.push_back(chief + i);
  // Each legion starts at its own offset and moves on by 12 or 36, both multiples of kLegions, so
  // nobody lands in two legions.
  int64_t next = kLastKnown + 1 + legion;
  while (levelOfOther(next) > levelOfOther(chief)) next += kLegions;
  while (std::ssize(members) < kFirst[legion].members) {
    members.push_back(next);
    next += int64_t{kLegions} * kApart;
  }
  return members;
}

std::string manifestoOf(const First& legion) {
  return formatted("{0}级以上的将军请进", legion.level * kLevelsOfADoor);
}

// One chapter of the dungeon lies before them.
int16_t stageAt(int legionLevel) {
  constexpr int kStagesOfAChapter = 10, kLastCamp = 4;
  const int open = gameData().m_LegionLevelSC.f_GetSC(legionLevel)->iDungeonChapter;
  // With chapter 3 open this is 2 * 10 + 4 = 24; with only the first one open nothing has fallen
  // yet.
  return static_cast<int16_t>(open == 1 ? 0 : (open - 1) * kStagesOfAChapter + kLastCamp);
}

// As far as its level allows.
void openSkills(Legion& legion) {
  // Skills are numbered from 1, while the array begins at 0.
  for (int skill = 1; uint8_t& limit : legion.skillLimits)
    limit = static_cast<uint8_t>(f_GetSkillLimit(legion.level, skill++).iSkillLimit);
}

// That of those who are always there hardly changes, and is much the same at the same level.
int64_t powerAtLevelOf(Realm& realm, int64_t other) {
  // Kept as long as the program runs, by level and not by id: the first one asked for at a level
  // stands for all others of that level.
  static std::map<int16_t, int64_t> powers;
  const auto [power, isNew] = powers.try_emplace(levelOfOther(other));
  if (isNew) power->second = battlePower(*makeOther(realm, other));
  return power->second;
}

}  // namespace

std::map<int64_t, Legion> Legions::firstLegions() {
  std::map<int64_t, Legion> all;
  for (int number = 0; const First& first : kFirst) {
    // Ids begin at 1, so 0 can mean none, and contributionOf knows the first legions by ids up to
    // kLegions.
    Legion legion{.id = number + 1,
                  .name = first.name,
                  .manifesto = manifestoOf(first),
                  .notice = first.notice,
                  .icon = first.icon,
                  .level = first.level,
                  .exp = LegionTool::f_GetLvUpExpValue(first.level - 1),
                  .foundedAt = kFirstFounding + number * kWeek,
                  .members = membersOf(number),
                  .stage = stageAt(first.level)};
    // membersOf puts three known members in front, so these two are there.
    legion.deputies = {legion.members[1], legion.members[2]};
    openSkills(legion);
    all[legion.id] = std::move(legion);
    ++number;
  }
  return all;
}

bool isOfFirstLegions(std::string_view text) {
  return std::ranges::any_of(kFirst, [text](const First& one) {
    return text == one.name || text == one.notice || text == manifestoOf(one);
  });
}

bool Legion::isFull() const {
  // Also true when there are more members than the limit.
  return std::ssize(members) >= LegionTool::f_GetMemberLimit(level);
}

Legion* findLegion(Realm& realm, int64_t id) {
  auto& all = realm.state<Legions>().byId;
  const auto found = all.find(id);
  return found == all.end() ? nullptr : &found->second;
}

Legion* legionOf(Realm& realm, int64_t member) {
  // Looks through the members of one legion after another, so the cost grows with all members of
  // the realm.
  for (auto& [id, legion] : realm.state<Legions>().byId)
    if (std::ranges::find(legion.members, member) != legion.members.end()) return &legion;
  return nullptr;
}

Legion* legionOf(Player& player) {
  return legionOf(player.realm, player.id);
}

EM_LegionPostionEnum postOf(const Legion& legion, int64_t member) {
  // The chief is asked for first, so he stays chief even if he is among the deputies. Somebody who
  // is no member counts as a normal one.
  if (member == legion.chief()) return eLegion_Chief;
  return legion.deputies.contains(member) ? eLegion_Deputy : eLegion_Normal;
}

bool mayDo(Player& player, EM_LegionOperateType what) {
  const Legion* legion = legionOf(player);
  return legion && LegionTool::f_IsEnoughPermission(what, false, postOf(*legion, player.id));
}

int doorOf(const Legion& legion) {
  // The level stands only in the text: manifestoOf writes 45 for a legion of level 9. Whoever
  // changes that wording has to keep it readable for f_GetLeastLevel.
  return LegionTool::f_GetLeastLevel(legion.manifesto);
}

LegionDay& dayOf(const Realm& realm, Legion& legion) {
  // The number is carried over while all else is cleared, since it tells which day this is.
  if (isNewDay(legion.lastDay, legion.dayBefore, &LegionDay::number, realm))
    legion.lastDay = {.number = legion.lastDay.number};
  return legion.lastDay;
}

int32_t contributionToday(const Realm& realm, Legion& legion, int64_t member) {
  const auto& all = dayOf(realm, legion).contributed;
  // Looks without adding, so asking leaves no entry of 0 behind.
  const auto found = all.find(member);
  return found == all.end() ? 0 : found->second;
}

void contribute(Player& member, Legion& legion, int32_t amount) {
  // The total and today's share are booked for everybody; the currency to spend goes only to
  // players who are not among the others.
  legion.contributions[member.id] += amount;
  dayOf(member.realm, legion).contributed[member.id] += amount;
  if (!isOther(member.id))
    member.give(EM_ResourceType::Money, eUserAttr_LegionContribution, amount);
}

void raiseLevel(const Realm& realm, Legion& legion) {
  LegionDay& day = dayOf(realm, legion);
  // The first is read before the level goes up in the second, so their order matters.
  const LegionBoxes before = f_GetLegionBoxes(legion.level),
                    after = f_GetLegionBoxes(++legion.level);
  day.hasRisen = true;
  // If a chest needed 20 and now needs 30, a progress of 25 rises to 30.
  for (std::size_t i = 0; i < after.all.size(); ++i)  // what was open stays open
    if (day.progress >= before.all[i].iNeedNum)
      day.progress = std::max(day.progress, after.all[i].iNeedNum);
  if (isOther(legion.chief())) openSkills(legion);
}

int32_t contributionOf(const Legion& legion, int64_t member) {
  constexpr int32_t kForALevel = 120;
  const auto since = legion.contributions.find(member);
  // In a first legion, one of the others at level 60 begins with 60 * 120 = 7200, and what he has
  // given since is added.
  return (legion.id <= kLegions && isOther(member) ? levelOfOther(member) * kForALevel : 0) +
         (since == legion.contributions.end() ? 0 : since->second);
}

int64_t powerOf(Realm& realm, const Legion& legion) {
  int64_t sum = 0;
  // A member whom the realm does not find adds nothing.
  for (const int64_t member : legion.members) {
    if (isOther(member))
      sum += powerAtLevelOf(realm, member);
    else if (const Player* player = realm.find(member))
      sum += battlePower(*player);
  }
  return sum;
}

// In the order of the members, so a chief who logs in comes first.
std::vector<Player*> listenersOf(Realm& realm, const Legion& legion) {
  std::vector<Player*> listeners;
  for (const int64_t member : legion.members)
    if (Player* player = isOther(member) ? nullptr : realm.find(member))
      listeners.push_back(player);
  return listeners;
}

}  // namespace server
