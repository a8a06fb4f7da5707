// Who belongs to which legion: founding, joining, leaving, and the posts there.
#include "server/features/legion/membership.h"

#include "engine/core/utf8.h"
#include "engine/draw/writing.h"
#include "net/messages/legion.h"
#include "playerdata/privileges.h"
#include "server/awards.h"
#include "server/features/legion/battle.h"
#include "server/features/legion/news.h"
#include "server/features/legion/offerings.h"
#include "server/features/legion/own_legion.h"
#include "server/features/legion/packets.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"
#include "server/realm.h"
#include "ui/texts/trimmed.h"

namespace server {

namespace {

using enum EM_LegionOperateType;
using Command = LegionSocketCmd;
using Const = LegionConst;

constexpr int kMinute = 60;

// Texts as requests bring them.
template <std::size_t N>
struct Typed {
  // N is the room for the text in the request. How long the text may be is for isGoodText to say.
  FixedText<N> text{};
  FIELDS(text)
};

// Those who are always there decide after a while, and come to those who found a legion.
struct ChiefDecides {
  // Ids and not pointers: before the plan is due the legion may be gone or the player may have
  // moved, so decide looks both up again.
  int64_t legion = 0, player = 0;
  FIELDS(legion, player)
};
struct StrangerApplies {
  int64_t legion = 0;
  FIELDS(legion)
};

// --- Coming and going ---

void takeApplicationsBack(Realm& realm, int64_t player) {
  for (auto& [id, legion] : realm.state<Legions>().byId)
    if (legion.applicants.erase(player) > 0)
      tellApplicant(realm, legion, player, EM_Change::Removed);
}

void moved(Player& player) {
  // This time starts the wait in whyNotJoin, and keeps a newcomer from the chests of camps that
  // fell before he joined.
  player.state<LegionChange>().at = player.realm.clock.seconds();
  tellOwnPlace(player);
}

void refuse(Realm& realm, Legion& legion, int64_t id) {
  legion.applicants.erase(id);
  tellApplicant(realm, legion, id, EM_Change::Removed);
  if (Player* refused = realm.find(id))
    refused->push(std::vector{CMsg_LongNode{legion.id}}, listOf(EM_Change::Removed),
                  Command::SC_LegionApplyList);
}

// Callers make sure that there is room and that he is in no legion. The chief is the first of the
// members, so the first to join a new legion leads it. His applications go before he comes in,
// those to other legions too, so that nobody can accept him a second time.
void join(Realm& realm, Legion& legion, int64_t id) {
  takeApplicationsBack(realm, id);
  legion.members.push_back(id);
  tellMemberChanged(realm, legion, id, EM_Change::Gained);
  tellLegionChanged(realm, legion);
  if (isOther(id))
    letOffer(realm, legion, id);
  else
    moved(*realm.find(id));
  // A legion that has become full keeps no applicants. Each refuse erases one, so this ends. It
  // takes the id by value, because the element in the set is gone after the erase.
  while (legion.isFull() && !legion.applicants.empty())
    refuse(realm, legion, *legion.applicants.begin());
}

// Takes his post, contributions and packets out of the legion along with him. It checks nothing
// itself: quit turns the chief away beforehand, and kickOut asks subordinateOf. A player is told
// his own place last, when he is already out.
void leave(Realm& realm, Legion& legion, int64_t id) {
  std::erase(legion.members, id);
  legion.deputies.erase(id);
  legion.contributions.erase(id);
  dayOf(realm, legion).contributed.erase(id);
  takePacketsBack(realm, legion, id);
  tellMemberChanged(realm, legion, id, EM_Change::Removed);
  tellLegionChanged(realm, legion);
  if (!isOther(id)) moved(*realm.find(id));
}

int32_t whyNotJoin(Player& player) {
  if (legionOf(player)) return eOR_LegionAlreadyIn;
  const Clock& clock = player.realm.clock;
  // The wait runs from the last joining or leaving, and at exactly its end the player is still
  // refused. OR_Succeed has to be 0, since callers take any other value as a refusal.
  const int32_t since = clock.seconds() - clock.read(player.state<LegionChange>().at);
  return since <= Const::LEGION_JOIN_AGAIN_TIME_DIS ? eOR_LegionApplyOvertime : OR_Succeed;
}

// --- Those who are always there ---

void decide(Realm& realm, const ChiefDecides& act) {
  Legion* legion = findLegion(realm, act.legion);
  Player* player = realm.find(act.player);
  // If he has withdrawn or joined elsewhere since, his application is gone and nothing happens.
  // The level is checked below because apply lets players of any level ask.
  if (!legion || !player || !legion->applicants.contains(act.player)) return;
  if (player->level() >= doorOf(*legion) && !legion->isFull())
    return join(realm, *legion, act.player);
  refuse(realm, *legion, act.player);
}

// Somebody who is in no legion, may be in one, and is about as far as its chief.
int64_t findStranger(Realm& realm, const Legion& legion) {
  constexpr int kTries = 100, kLevels = 15;
  const Player* chief = realm.find(legion.chief());
  const int least = f_GetSysOpenLevel(EM_NeedLevel::LegionLevel);
  // It tries 100 random ids at most, so it ends even when hardly anybody is free; 0 then means
  // nobody. With a chief of level 40 and a least level of 30, levels 30 to 55 will do.
  for (int i = 0; chief && i < kTries; ++i) {
    const int64_t id = std::uniform_int_distribution(kLastKnown + 1, kLastOther)(realm.random);
    const int level = levelOfOther(id);
    if (level >= least && std::abs(level - chief->level()) <= kLevels && !legionOf(realm, id))
      return id;
  }
  return 0;
}

void applyToFounder(Realm& realm, const StrangerApplies& act) {
  constexpr std::size_t kWaiting = 5;
  Legion* legion = findLegion(realm, act.legion);
  // No new plan is made here, so the visits end when the legion is gone or one of the others leads
  // it. lead starts them again when a player takes over.
  if (!legion || isOther(legion->chief())) return;
  // Nobody applies while the legion is full or five are waiting, but the next visit is planned all
  // the same, so applicants come again once there is room.
  const int64_t id =
      legion->isFull() || legion->applicants.size() >= kWaiting ? 0 : findStranger(realm, *legion);
  if (id != 0 && legion->applicants.insert(id).second)
    tellApplicant(realm, *legion, id, EM_Change::Gained);
  soon(realm, act, 3 * kMinute, 10 * kMinute);
}

// A player's legion, however he has come to lead it.
void inviteStrangers(Realm& realm, const Legion& legion) {
  // Three rows of visits run side by side, each planning its own next one in applyToFounder. This
  // function is called at each arrival of a member, so a legion with a plan left gets no more, or
  // the rows would multiply. That is looked up once before the loop, so the first of the three
  // does not stop the other two.
  constexpr int kStrangers = 3;
  const auto& planned = realm.state<Plans<StrangerApplies>>().all;
  const bool isPlanned =
      std::ranges::any_of(planned, [&](const auto& plan) { return plan.act.legion == legion.id; });
  for (int i = 0; i < kStrangers && !isPlanned && !isOther(legion.chief()); ++i)
    soon(realm, StrangerApplies{legion.id}, kMinute / 2, 5 * kMinute);
}

// --- What players ask ---

int32_t tellOwn(Player& player, ReadBuf& /*request*/) {
  tellOwnPlace(player);
  return OR_Succeed;
}

// In the order of LegionInfor::f_SortLegionList; page 0 is the player's own legion.
int32_t tellLegions(Player& player, ReadBuf& request) {
  const int32_t page = request.f_ReadInt();
  if (page == 0) {
    const Legion* own = legionOf(player);
    if (own) tellLegion(player, *own);
    return own ? OR_Succeed : eOR_LegionNone;
  }
  std::vector<const Legion*> all;
  for (const auto& [id, legion] : player.realm.state<Legions>().byId) all.push_back(&legion);
  // False sorts before true: first come the legions he has applied to, then those that would take
  // him, then the higher level, the older one and the smaller id. The id settles ties, so the
  // order does not shift between pages.
  std::ranges::sort(all, {}, [&player](const Legion* legion) {
    const bool takesHim = player.level() >= doorOf(*legion) && !legion->isFull();
    return std::tuple(!legion->applicants.contains(player.id), !takesHim, -legion->level,
                      legion->foundedAt, legion->id);
  });
  // Pages count from 1: with 10 to a page, page 2 starts at index 10. A negative page becomes a
  // huge number as uint32_t, lies behind the end and lists nothing.
  const auto first = std::size_t{static_cast<uint32_t>(page) - 1} * Const::LEGION_LIST_NUM_PRE_PAGE;
  for (std::size_t i = first; i < all.size() && i < first + Const::LEGION_LIST_NUM_PRE_PAGE; ++i)
    tellLegion(player, *all[i]);
  return OR_Succeed;
}

int32_t search(Player& player, ReadBuf& request) {
  const auto name = request.f_ReadObj<Typed<Const::LEGION_NAME_BYTE_NUM>>();
  if (!name || name->text.empty()) return eOR_ParamErr;
  // All names are compared with the text as typed before its simplified form gets a turn, and the
  // first hit is the whole answer. An empty text is refused above because it would be found in
  // every name.
  for (const std::string& part : {std::string(name->text), engine::simplified(name->text)}) {
    for (const auto& [id, legion] : player.realm.state<Legions>().byId) {
      if (legion.name.find(part) == std::string::npos) continue;
      tellLegion(player, legion, Command::RC_LegionSearchByName);
      return OR_Succeed;
    }
  }
  return eOR_LegionNotFound;
}

int32_t listApplications(Player& player, ReadBuf& /*request*/) {
  std::vector<CMsg_LongNode> asked;
  for (const auto& [id, legion] : player.realm.state<Legions>().byId)
    if (legion.applicants.contains(player.id)) asked.push_back({id});
  player.push(asked, listOf(EM_Change::Start), Command::SC_LegionApplyList);
  return OR_Succeed;
}

int32_t listMembers(Player& player, ReadBuf& /*request*/) {
  Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  std::vector<CMsg_LongNode> members;
  for (const int64_t member : legion->members) {
    tellMember(player, *legion, member);
    members.push_back({member});
  }
  player.push(members, listOf(EM_Change::Start), Command::RC_LegionMemInit);
  return OR_Succeed;
}

int32_t listApplicants(Player& player, ReadBuf& /*request*/) {
  // mayDo has to be false for whoever is in no legion, since the result of legionOf is used
  // unchecked afterwards, here and in the other answers that ask mayDo first.
  if (!mayDo(player, ApplicantList)) return eOR_LegionRankLimit;
  std::vector<CMsg_LongNode> applicants;
  for (const int64_t id : legionOf(player)->applicants) {
    Player* applicant = player.realm.find(id);
    if (!applicant) continue;
    introduce(player, *applicant);
    applicants.push_back({id});
  }
  player.push(applicants, listOf(EM_Change::Start), Command::RC_LegionApplicantList);
  return OR_Succeed;
}

// --- Founding and joining ---

bool isGoodText(std::string_view text, int most, int least = 1) {
  // Lengths are in bytes, and a Chinese character takes three of them in UTF-8. Text that cleaning
  // would change, such as a name with a space at its end, is refused and not corrected.
  const auto length = static_cast<int>(text.size());
  return length >= least && length <= most && text.find('#') == std::string_view::npos &&
         trimmed(typedLine(text)) == text;
}

int32_t found(Player& player, ReadBuf& request) {
  const uint8_t icon = request.f_ReadByte();
  request.f_ReadByte();  // the frame, of which there is only one
  const auto name = request.f_ReadObj<Typed<Const::LEGION_NAME_BYTE_NUM>>();
  if (!name || std::ranges::find(Const::LEGION_ICON_LIST, icon) == Const::LEGION_ICON_LIST.end() ||
      !isGoodText(name->text, Const::LEGION_NAME_BYTE_MAX_NUM, Const::LEGION_NAME_BYTE_MIN_NUM))
    return eOR_ParamErr;
  Realm& realm = player.realm;
  auto& [all, lastId] = realm.state<Legions>();
  if (const int32_t refusal = whyNotJoin(player)) return refusal;
  if (player.vipLevel() < Const::LEGION_CREATE_VIPLV) return eOR_VipLimit;
  if (std::ranges::any_of(all, [&](const auto& one) { return name->text == one.second.name; }))
    return eOR_LegionDuplicateName;
  const ResourceCommonDT cost(EM_ResourceType::Money, eUserAttr_Sycee, Const::LEGION_CREATE_COST);
  // Paid after all other checks, so a founding that is refused costs nothing.
  if (const int32_t refusal = takeCosts(player, {cost})) return refusal;

  constexpr int32_t kPlenty = 20'000;
  // Ids go up and are not used again, so a plan made for a dissolved legion cannot reach a newer
  // one.
  Legion& legion = all[++lastId];
  legion.id = lastId;
  legion.name = name->text;
  legion.icon = icon;
  legion.exp = realm.isRich ? kPlenty : 0;
  legion.foundedAt = realm.clock.seconds();
  // join tells of the legion, so its fields are filled in before. It also makes the player its
  // chief, whom inviteStrangers looks at next.
  join(realm, legion, player.id);
  inviteStrangers(realm, legion);
  return OR_Succeed;
}

int32_t apply(Player& player, ReadBuf& request) {
  Realm& realm = player.realm;
  Legion* legion = findLegion(realm, request.f_ReadLong());
  if (!legion) return eOR_LegionNotFound;
  if (const int32_t refusal = whyNotJoin(player)) return refusal;
  if (legion->isFull()) return eOR_LegionNoMore;
  // Applications are kept by the legions, so his are counted over all of them. If the limit were
  // 3, the fourth would be refused.
  const auto asked = std::ranges::count_if(realm.state<Legions>().byId, [&](const auto& one) {
    return one.second.applicants.contains(player.id);
  });
  if (asked >= Const::LEGION_SELF_APPLY_MAX_NUM) return eOR_LegionNoMoreApply;
  if (!legion->applicants.insert(player.id).second) return eOR_ParamErr;
  player.push(std::vector{CMsg_LongNode{legion->id}}, listOf(EM_Change::Gained),
              Command::SC_LegionApplyList);
  tellApplicant(realm, *legion, player.id, EM_Change::Gained);
  // A chief who is always there answers after 20 seconds to 2 minutes. A player who leads uses
  // respond instead.
  if (isOther(legion->chief())) soon(realm, ChiefDecides{legion->id, player.id}, 20, 2 * kMinute);
  return OR_Succeed;
}

int32_t disapply(Player& player, ReadBuf& request) {
  Legion* legion = findLegion(player.realm, request.f_ReadLong());
  if (!legion) return eOR_LegionNotFound;
  // A ChiefDecides that is already planned stays, and finds no application when it is due, unless
  // the player has applied again.
  if (legion->applicants.erase(player.id) == 0) return eOR_ParamErr;
  player.push(std::vector{CMsg_LongNode{legion->id}}, listOf(EM_Change::Removed),
              Command::SC_LegionApplyList);
  tellApplicant(player.realm, *legion, player.id, EM_Change::Removed);
  return OR_Succeed;
}

int32_t respond(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  const bool isAccepted = request.f_ReadByte() != 0;
  if (!mayDo(player, AcceptApplicant)) return eOR_LegionRankLimit;
  Realm& realm = player.realm;
  Legion& legion = *legionOf(player);
  if (!legion.applicants.contains(id)) return eOR_LegionApplyOvertime;
  if (isAccepted && legion.isFull()) return eOR_LegionNoMore;
  (isAccepted ? join : refuse)(realm, legion, id);
  return OR_Succeed;
}

// --- Leaving ---

int32_t quit(Player& player, ReadBuf& /*request*/) {
  Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  // A chief has to hand over or dissolve the legion instead.
  if (legion->chief() == player.id) return eOR_LegionRankLimit;
  leave(player.realm, *legion, player.id);
  return OR_Succeed;
}

int32_t dissolve(Player& player, ReadBuf& /*request*/) {
  if (!mayDo(player, DissolveLegion)) return eOR_LegionRankLimit;
  Legion& legion = *legionOf(player);
  if (std::ssize(legion.members) > Const::LEGION_DISSOLVE_MEMBER_LIMIT) return eOR_ParamErr;
  if (isAtWar(player.realm, legion)) return eOR_LegionInBattle;
  // The order matters. Packets end while the legion still exists, and the members are collected
  // before the erase, after which the reference must not be used. moved comes last, so that each
  // is told his place when the legion is gone.
  endPackets(player.realm, legion);
  const std::vector<Player*> members = listenersOf(player.realm, legion);
  player.realm.state<Legions>().byId.erase(legion.id);
  for (Player* member : members) moved(*member);
  return OR_Succeed;
}

// --- Posts ---

// Whom such a request names: somebody below the player in his legion; else null.
struct Subordinate {
  Legion* legion;
  int64_t id;
};
std::optional<Subordinate> subordinateOf(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  Legion* legion = legionOf(player);
  if (!legion || legion != legionOf(player.realm, id)) return {};
  // A smaller post is a higher one. Equal posts are refused too, so nobody can name himself.
  if (postOf(*legion, player.id) >= postOf(*legion, id)) return {};
  return Subordinate{legion, id};
}

// Standing above the member is enough here, while appoint, dismiss and handOver also ask for the
// chief.
int32_t kickOut(Player& player, ReadBuf& request) {
  const auto member = subordinateOf(player, request);
  if (!member) return eOR_LegionRankLimit;
  leave(player.realm, *member->legion, member->id);
  return OR_Succeed;
}

// Unlike moved, this leaves the time of the last change alone, so a new post starts no wait and
// costs nobody his chests.
void postChanged(Realm& realm, Legion& legion, int64_t member) {
  tellMemberChanged(realm, legion, member, EM_Change::Changed);
  if (!isOther(member)) tellOwnPlace(*realm.find(member));
}

int32_t appoint(Player& player, ReadBuf& request) {
  const auto member = subordinateOf(player, request);
  if (!member || member->legion->chief() != player.id) return eOR_LegionRankLimit;
  auto& deputies = member->legion->deputies;
  if (deputies.size() >= Const::LEGION_DEPUTY_MAX_NUM) return eOR_LegionNoMore;
  if (!deputies.insert(member->id).second) return eOR_ParamErr;
  postChanged(player.realm, *member->legion, member->id);
  return OR_Succeed;
}

int32_t dismiss(Player& player, ReadBuf& request) {
  const auto member = subordinateOf(player, request);
  if (!member || member->legion->chief() != player.id) return eOR_LegionRankLimit;
  if (member->legion->deputies.erase(member->id) == 0) return eOR_ParamErr;
  postChanged(player.realm, *member->legion, member->id);
  return OR_Succeed;
}

// The one before is a member like any other from then on.
void lead(Realm& realm, Legion& legion, int64_t chief) {
  // Read before the list changes, since the first member is the chief: if 3 takes over from 1 in
  // {1, 2, 3}, the list becomes {3, 1, 2}. A deputy who rises gives up that post, which leaves
  // room for another.
  const int64_t before = legion.chief();
  std::erase(legion.members, chief);
  legion.members.insert(legion.members.begin(), chief);
  legion.deputies.erase(chief);
  postChanged(realm, legion, before);
  postChanged(realm, legion, chief);
  tellLegionChanged(realm, legion);
  inviteStrangers(realm, legion);
}

int32_t handOver(Player& player, ReadBuf& request) {
  const auto member = subordinateOf(player, request);
  if (!member || member->legion->chief() != player.id) return eOR_LegionRankLimit;
  lead(player.realm, *member->legion, member->id);
  return OR_Succeed;
}

int32_t impeach(Player& player, ReadBuf& /*request*/) {
  Legion* legion = legionOf(player);
  const Player* chief = legion ? player.realm.find(legion->chief()) : nullptr;
  if (!chief || chief == &player) return eOR_LegionRankLimit;
  // 0 means that the chief is not away. Any other member may take his place once he has been gone
  // for longer than the limit, and pays after all checks are done.
  const int32_t away = awaySince(*chief);
  if (away == 0 || player.realm.clock.seconds() - away <= Const::LEGION_IMPEACH_TIME_DIS)
    return eOR_LegionImpeachErr;
  const ResourceCommonDT cost(EM_ResourceType::Money, eUserAttr_Sycee, Const::LEGION_IMPEACH_COST);
  if (const int32_t refusal = takeCosts(player, {cost})) return refusal;
  lead(player.realm, *legion, player.id);
  return OR_Succeed;
}

// --- What its leaders write ---

template <std::size_t N>
Realm::Answer writing(std::string Legion::* place, EM_LegionOperateType what, int most) {
  // Makes the answer for one text of the legion: place says which text, what is the right needed,
  // and most is its limit in bytes.
  return [=](Player& player, ReadBuf& request) -> int32_t {
    const auto text = request.f_ReadObj<Typed<N>>();
    if (!mayDo(player, what)) return eOR_LegionRankLimit;
    if (!text || !isGoodText(text->text, most)) return eOR_ParamErr;
    Legion& legion = *legionOf(player);
    legion.*place = text->text;
    tellLegionChanged(player.realm, legion);
    return OR_Succeed;
  };
}

int32_t levelUp(Player& player, ReadBuf& /*request*/) {
  if (!mayDo(player, LevelUpLegion)) return eOR_LegionRankLimit;
  Legion& legion = *legionOf(player);
  // 0 means that there is no higher level to reach.
  const int needed = LegionTool::f_GetLvUpExpValue(legion.level);
  if (needed == 0 || legion.exp < needed) return eOR_LegionExpLimit;
  raiseLevel(player.realm, legion);
  tellLegionChanged(player.realm, legion);
  tellOfferings(player.realm, legion);
  return OR_Succeed;
}

}  // namespace

// Unlike quit, this lets a chief go too. It does nothing for a player without a legion.
void leaveLegion(Player& player) {
  if (Legion* legion = legionOf(player)) leave(player.realm, *legion, player.id);
}

void letStrangersIn(Realm& realm, Legion& legion, int count) {
  // One place stays free: with room for 20 it stops at 19. A round that finds nobody still counts,
  // so fewer than count may join.
  const int places = LegionTool::f_GetMemberLimit(legion.level) - 1;
  for (int i = 0; i < count && std::ssize(legion.members) < places; ++i)
    if (const int64_t id = findStranger(realm, legion)) join(realm, legion, id);
}

void addLegions(Realm& realm) {
  realm.on(Command::CS_UserLegionInit, tellOwn);
  realm.on(Command::CR_LegionInfo, tellLegions);
  realm.on(Command::CR_LegionSearchByName, search);
  realm.on(Command::CS_LegionApplyList, listApplications);
  realm.on(Command::CR_LegionMemInit, listMembers);
  realm.on(Command::CS_LegionApplicantList, listApplicants);
  realm.on(Command::CS_LegionFound, found);
  realm.on(Command::CS_LegionApply, apply);
  realm.on(Command::CS_LegionDisapply, disapply);
  realm.on(Command::CS_LegionRespond, respond);
  realm.on(Command::CS_LegionQuit, quit);
  realm.on(Command::CS_LegionDissolve, dissolve);
  realm.on(Command::CS_LegionKickout, kickOut);
  realm.on(Command::CS_LegionAppoint, appoint);
  realm.on(Command::CS_LegionDismiss, dismiss);
  realm.on(Command::CS_LegionHandover, handOver);
  realm.on(Command::CS_LegionImpeach, impeach);
  realm.on(Command::CS_Manifesto,
           writing<40>(&Legion::manifesto, SetManifesto, Const::LEGION_MANIFESTO_BYTE_LIMIT));
  realm.on(Command::CS_Notice,
           writing<80>(&Legion::notice, SetNotice, Const::LEGION_NOTICE_BYTE_LIMIT));
  realm.on(Command::CS_LegionUpLevel, levelUp);
  realm.onArrival([&realm](Player& player) {
    if (const Legion* legion = legionOf(player)) inviteStrangers(realm, *legion);
  });
  realm.payWhenDue([&realm](Player& player) {
    if (realm.clock.putRight(player.state<LegionChange>().at)) tellOwnPlace(player);
  });
  // Each kind of act that is handed to soon needs its whenDue here, which leads it to the function
  // that carries it out.
  whenDue<ChiefDecides>(realm, [&realm](const ChiefDecides& act) { decide(realm, act); });
  whenDue<StrangerApplies>(realm,
                           [&realm](const StrangerApplies& act) { applyToFounder(realm, act); });
}

}  // namespace server
