// What members offer each day, and the chests that this opens for all of them.
#include "server/features/legion/offerings.h"

#include "legion/offering/legion_boxes.h"
#include "net/messages/legion.h"
#include "server/awards.h"
#include "server/features/legion/membership.h"
#include "server/features/legion/news.h"
#include "server/features/legion/own_legion.h"
#include "server/game_data.h"
#include "server/people/others.h"
#include "server/people/soon.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/legion/legion_sacrifice.h"

namespace server {

namespace {

constexpr int kMinute = 60, kHour = 3600;

// Holds ids and no pointers, because the legion or the membership may be gone when it falls due;
// comeAndOffer looks both up again.
struct MemberOffers {
  int64_t legion = 0, member = 0;
  FIELDS(legion, member)
};

LegionBoxes boxesOf(const Legion& legion) {
  return f_GetLegionBoxes(legion.level);
}

// A chief who is always there raises the level as soon as he can, and lets more people in: the new
// level's last chest asks for it.
void grow(Realm& realm, Legion& legion) {
  constexpr int kStrangers = 4;
  const int needed = LegionTool::f_GetLvUpExpValue(legion.level);
  // A needed value of 0 has to stop here, since no exp is below it and the level would go up with
  // each offering. With a player as chief nothing is raised.
  if (!isOther(legion.chief()) || needed == 0 || legion.exp < needed) return;
  // One level at most per offering, even if exp would reach further; the next offering asks again.
  raiseLevel(realm, legion);
  letStrangersIn(realm, legion, kStrangers);
}

// Shared by players and those who are always there. It neither takes costs nor checks whether he
// has offered today, so callers do that first.
void offer(Player& member, Legion& legion, const LegionSacrificeDT& kind) {
  LegionDay& day = dayOf(member.realm, legion);
  // Capped at what the chests of the present level need: 95 and an offering of 10 stay at 100 if
  // iMax is 100. Exp and contribution below are added in full. The level may rise only after this,
  // in grow.
  day.progress = std::min(day.progress + kind.iSacrificeNum, boxesOf(legion).iMax);
  legion.exp += kind.iSacrificeExpNum;
  contribute(member, legion, kind.iSacrificeContributeNum);
  grow(member.realm, legion);
}

// --- Those who are always there: each has his hour, and his way ---

const LegionSacrificeDT& kindOf(int64_t member) {
  constexpr int kKinds = 3;
  // Rows 1 to 3, by level: level 7 gives 7 % 3 + 1 = 2.
  return *gameData().m_LegionSacrificeSC.f_GetSC(levelOfOther(member) % kKinds + 1);
}

bool hasOffered(const Realm& realm, int64_t member) {
  constexpr int kHours = 24, kApart = 7;
  const int hour = (realm.clock.seconds() + Clock::kHomeZone) % Clock::kDay / kHour;
  // Multiplying by 7 spreads neighbouring levels over the day: level 5 gives 35 % 24 = 11, so he
  // counts as having been there from 12 o'clock on, while level 6 gives 18 and counts from 19. In
  // the hour after midnight nobody does.
  return levelOfOther(member) * kApart % kHours < hour;
}

void offerForOther(Realm& realm, Legion& legion, int64_t member) {
  if (Player* player = realm.find(member)) offer(*player, legion, kindOf(member));
}

void tellMembers(Realm& realm, Legion& legion, int64_t member) {
  for (Player* reader : listenersOf(realm, legion)) tellMember(*reader, legion, member);
}

// Once a day, when the first player looks: some have been there already, the others come soon.
void planDay(Player& player) {
  Legion* legion = legionOf(player);
  // The exchange sets the flag and returns the old one, so a second call on the same day ends
  // here.
  if (!legion || std::exchange(dayOf(player.realm, *legion).isPlanned, true)) return;
  const std::vector<int64_t> members = legion->members;  // others may join meanwhile
  for (const int64_t member : members) {
    // Players are left to offer for themselves, and whoever has contributed today is passed over,
    // so that nobody offers twice.
    if (!isOther(member) || member == kMissing ||
        contributionToday(player.realm, *legion, member) > 0)
      continue;
    if (hasOffered(player.realm, member)) {
      offerForOther(player.realm, *legion, member);
      tellMembers(player.realm, *legion, member);
    } else {
      letOffer(player.realm, *legion, member);
    }
  }
}

void comeAndOffer(Realm& realm, const MemberOffers& act) {
  Legion* legion = legionOf(realm, act.member);
  // He may have left, or joined another legion, since this was planned.
  if (!legion || legion->id != act.legion) return;
  if (contributionToday(realm, *legion, act.member) > 0) return;  // it is another day
  offerForOther(realm, *legion, act.member);
  tellOfferings(realm, *legion);
  tellMembers(realm, *legion, act.member);
}

// --- The player ---

int32_t tellProgress(Player& player, ReadBuf& /*request*/) {
  Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  // Comes before the push, so that the progress, level and exp sent include the offerings it has
  // just made.
  planDay(player);
  player.push(SC_LegionInit{static_cast<uint8_t>(dayOf(player.realm, *legion).progress),
                            legion->level, legion->exp});
  return OR_Succeed;
}

int32_t makeOffering(Player& player, ReadBuf& request) {
  const LegionSacrificeDT* kind = gameData().m_LegionSacrificeSC.f_GetSC(request.f_ReadByte());
  Legion* legion = legionOf(player);
  if (!kind || !legion) return kind ? eOR_LegionNone : eOR_ParamErr;
  // Kept by player and not by legion, so changing legions on the same day gives no second
  // offering.
  Offering& own = today<Offering>(player);
  if (own.kind != 0) return eOR_TimesLimit;
  // The last check that can refuse: once he has paid, the offering is recorded and counted without
  // another way out.
  if (const int32_t refusal = takeCosts(player, {moneyOf(kind->iCostType, kind->iCostCount)}))
    return refusal;
  own.kind = static_cast<uint8_t>(kind->iId);
  offer(player, *legion, *kind);
  constexpr Deed kKinds[] = {Deed::SmallOffering, Deed::MiddleOffering, Deed::GreatOffering};
  note(player, Deed::LegionOffering);
  // The ids of the kinds must run from 1 to 3, as they index this array: kind 2 notes
  // MiddleOffering.
  note(player, kKinds[own.kind - 1]);
  tellOwnPlace(player);
  tellOfferings(player.realm, *legion);
  tellMembers(player.realm, *legion, player.id);
  return OR_Succeed;
}

int32_t openBox(Player& player, ReadBuf& request) {
  constexpr int16_t kFirst = 1000, kTen = 10;
  const std::size_t number = request.f_ReadByte();
  Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  // The chests are those of the legion's level at this moment. Progress is shared by the legion,
  // but what has been taken is noted for each player.
  const LegionBoxes boxes = boxesOf(*legion);
  if (number < 1 || number > boxes.all.size()) return eOR_ParamErr;
  const LegionBox& box = boxes.all[number - 1];
  // A chest that needs 0 is refused, or it would be open with no progress at all.
  if (box.iNeedNum == 0 || dayOf(player.realm, *legion).progress < box.iNeedNum)
    return eOR_ParamErr;
  int16_t digit = kFirst;
  // Chest 1 keeps 1000, chest 2 gets 100, chest 3 gets 10 and chest 4 gets 1. There is no digit
  // for a fifth.
  for (std::size_t i = 1; i < number; ++i) digit /= kTen;
  int16_t& taken = today<Offering>(player).boxes;
  // With 1010 taken, chest 2 gives 1010 / 100 % 10 = 0 and is free, and the sum becomes 1110;
  // chest 3 gives 101 % 10 = 1 and is refused.
  if (taken / digit % kTen != 0) return eOR_TimesLimit;
  taken = static_cast<int16_t>(taken + digit);
  player.give(box.award.mResourceType, box.award.mResourceId, box.award.mResourceNum);
  tellOwnPlace(player);
  return OR_Succeed;
}

}  // namespace

void letOffer(Realm& realm, const Legion& legion, int64_t member) {
  // Between half a minute and 25 minutes. That can run past midnight, which is why comeAndOffer
  // looks at the day's contribution again.
  soon(realm, MemberOffers{legion.id, member}, kMinute / 2, 25 * kMinute);
}

void addLegionOfferings(Realm& realm) {
  realm.on(LegionSocketCmd::CS_LegionInit, tellProgress);
  realm.on(LegionSocketCmd::CS_LegionSacrifice, makeOffering);
  realm.on(LegionSocketCmd::CS_LegionSacrificeAward, openBox);
  whenDue<MemberOffers>(realm, [&realm](const MemberOffers& act) { comeAndOffer(realm, act); });
}

}  // namespace server
