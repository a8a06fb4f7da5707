/*
 * Fills messages about legions from the state as it stands and pushes them to players, so a change
 * has to be made before the matching call here. The functions for one reader do the writing; those
 * for a whole legion loop over listenersOf and reuse them or push a short list of ids. Messages
 * name players by id, so introduce runs first for a chief, a member or an applicant whose details
 * the reader needs.
 */
#include "server/features/legion/news.h"

#include "net/messages/legion.h"
#include "server/features/legion/own_legion.h"
#include "server/people/looks.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

using Command = LegionSocketCmd;

CMsg_RTC_LegionInfo infoOf(const Legion& legion) {
  return {.id = legion.id,
          .chiefId = legion.chief(),
          .foundTime = legion.foundedAt,
          .iconId = legion.icon,
          .lv = legion.level,
          .exp = legion.exp,
          .memNum = static_cast<uint8_t>(legion.members.size())};
}

}  // namespace

// The change travels as the third value, after two zeros.
BodyExtras listOf(EM_Change change) {
  return {.values = {0, 0, static_cast<int32_t>(change)}, .text = {}};
}

void tellOwnPlace(Player& player) {
  // Without a legion he gets id 0 and eLegion_NONE; his offering and chapter awards are his own
  // and are sent all the same.
  const Legion* legion = legionOf(player);
  const Offering& offering = today<Offering>(player);
  player.push(CMsg_GTC_UserLegionInit{
      .legionId = legion ? legion->id : 0,
      .pos = static_cast<uint8_t>(legion ? postOf(*legion, player.id) : eLegion_NONE),
      .ioTime = player.state<LegionChange>().at,
      .SacrificeType = offering.kind,
      .SacrificeAward = offering.boxes,
      .uDungeonAwardChaper = player.state<ChapterAwards>().taken});
}

void tellLegion(Player& reader, const Legion& legion, CommandId command) {
  // One string carries three texts in this order: name "A", manifesto "B" and an empty notice give
  // "A#B#".
  const std::string text = legion.name + "#" + legion.manifesto + "#" + legion.notice;
  introduce(reader, legion.chief());
  reader.push(std::vector{infoOf(legion)}, {.text = text}, command);
}

void tellMember(Player& reader, Legion& legion, int64_t member) {
  Player* player = reader.realm.find(member);
  if (!player) return;
  introduce(reader, *player);
  reader.push(CMsg_RTC_UserLegion{.userId = member,
                                  .legionId = legion.id,
                                  .uPos = static_cast<uint8_t>(postOf(legion, member)),
                                  .todayContri = contributionToday(reader.realm, legion, member),
                                  .totalContri = contributionOf(legion, member)});
}

void tellLegionChanged(Realm& realm, const Legion& legion) {
  for (Player* reader : listenersOf(realm, legion)) tellLegion(*reader, legion);
}

void tellMemberChanged(Realm& realm, Legion& legion, int64_t member, EM_Change change) {
  for (Player* reader : listenersOf(realm, legion)) {
    // The details go ahead of the id that refers to them. For a removed member the id alone is
    // enough.
    if (change != EM_Change::Removed) tellMember(*reader, legion, member);
    reader->push(std::vector{CMsg_LongNode{member}}, listOf(change), Command::RC_LegionMemInit);
  }
}

void tellOfferings(Realm& realm, Legion& legion) {
  const auto progress = static_cast<uint8_t>(dayOf(realm, legion).progress);
  for (Player* reader : listenersOf(realm, legion))
    reader->push(SC_LegionInit{progress, legion.level, legion.exp});
}

void tellApplicant(Realm& realm, const Legion& legion, int64_t applicant, EM_Change change) {
  for (Player* reader : listenersOf(realm, legion)) {
    // Asked per reader at the time of sending, so a changed post counts at once.
    if (!mayDo(*reader, EM_LegionOperateType::ApplicantList)) continue;
    introduce(*reader, applicant);
    reader->push(std::vector{CMsg_LongNode{applicant}}, listOf(change),
                 Command::RC_LegionApplicantList);
  }
}

}  // namespace server
