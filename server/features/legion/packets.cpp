// Red packets: members give them to each other, and take a share each until they are empty.
#include "server/features/legion/packets.h"

#include "legion/packets/legion_red_packet_pool.h"
#include "server/awards.h"
#include "server/features/legion/news.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

constexpr int kMinute = 60;
constexpr int kSharesADay = 3;

// Its full sum and number of shares come from its kind; only what has gone out is kept here. A
// back above 0 also marks it as closed.
struct Packet {
  int64_t id = 0;
  uint8_t kind = 0;
  int64_t giver = 0;
  int32_t givenAt = 0;
  std::map<int64_t, int16_t> shares{};  // by who has taken them
  int16_t back = 0;                     // sycee that its giver has got back
  FIELDS(id, kind, giver, givenAt, shares, back)

  int sycee() const {  // that nobody can take any more
    // Example: of 200 sycee, 80 are taken in shares and 120 went back, so this gives 200 and
    // nothing remains.
    int sum = back;
    for (const auto& [member, share] : shares) sum += share;
    return sum;
  }
  int left() const {  // shares
    // Closed packets have no shares left, however few were taken. The map holds one entry per
    // member, so its size is the number of shares gone.
    return back > 0 ? 0 : f_GetRedPacketKind(kind).iCount - static_cast<int>(shares.size());
  }
};

// Of one legion.
struct PacketBox {
  // A pointer or reference to one of them holds only until a packet is added or erased.
  std::vector<Packet> packets;
  // Outlives the packets: clearOld leaves it alone, and takePacketsBack removes a giver's entry.
  std::map<int64_t, int32_t> given;  // sycee, by member
  int32_t day = 0;                   // for which is planned what those who are always there give
  FIELDS(packets, given, day)
};
struct PacketBoxes {
  std::map<int64_t, PacketBox> byLegion;
  // One counter for all legions, so an id is not used twice in the realm.
  int64_t lastId = 0;
  FIELDS(byLegion, lastId)
};

// Kept by player, so both limits go on counting when he changes legions. What those who are always
// there give or take is not counted here.
struct PacketsToday {
  int32_t sent = 0, taken = 0;
  FIELDS(sent, taken)
};

struct MemberGives {
  int64_t legion = 0, member = 0;
  FIELDS(legion, member)
};
// One act stands for a chain: memberTakes takes a single share, then plans the same act again.
struct MemberTakes {
  int64_t legion = 0, packet = 0;
  FIELDS(legion, packet)
};

// --- Telling ---

SC_LegionRedPacketInfo infoOf(const Packet& packet, const Player& reader) {
  return {.id = packet.id,
          .type = packet.kind,
          .userId = packet.giver,
          .proc = static_cast<uint8_t>(packet.shares.size()),
          .hasGet = static_cast<int16_t>(packet.sycee()),
          .isGet = packet.shares.contains(reader.id)};
}

// The list is made anew for each reader, because isGet and the two counters sent with it are his
// own: what he has sent today and how many shares he may still take.
void tell(Player& reader, const std::vector<Packet>& packets) {
  std::vector<SC_LegionRedPacketInfo> told;
  for (const Packet& packet : packets) {
    introduce(reader, packet.giver);
    told.push_back(infoOf(packet, reader));
  }
  const PacketsToday& own = today<PacketsToday>(reader);
  reader.push(told, {.values = {own.sent, kSharesADay - own.taken}, .text = {}});
}

void tellMembers(Realm& realm, const Legion& legion, const Packet& packet) {
  for (Player* reader : listenersOf(realm, legion)) tell(*reader, {packet});
}

// --- Giving and taking ---

Packet& give(Realm& realm, const Legion& legion, int64_t giver, EM_RedPacket kind) {
  // Takes no money and tells nobody; that is for the callers. The reference returned points into
  // the vector, so it must be used before another packet is given or cleared.
  PacketBoxes& boxes = realm.state<PacketBoxes>();
  PacketBox& box = boxes.byLegion[legion.id];
  box.given[giver] += f_GetRedPacketKind(static_cast<int>(kind)).iSycee;
  box.packets.push_back({.id = ++boxes.lastId,
                         .kind = static_cast<uint8_t>(kind),
                         .giver = giver,
                         .givenAt = realm.clock.seconds()});
  // Starts the chain by which those who are always there take shares, also for a packet that a
  // player gives.
  soon(realm, MemberTakes{legion.id, boxes.lastId}, 10, kMinute);
  return box.packets.back();
}

// By chance, but so that enough is left for the others; the last one gets the rest.
int16_t take(Realm& realm, Packet& packet, int64_t member) {
  // Callers must have made sure that a share is left, or the line below divides by 0, and that the
  // member has none yet, or his old share would be overwritten.
  const int sycee = f_GetRedPacketKind(packet.kind).iSycee - packet.sycee(), left = packet.left();
  // Up to just below twice the average: 200 sycee for 10 shares allow 1 to 39. After 39 there are
  // 161 for 9, so at least 1 remains for each as long as there was at least 1 per share before.
  // The last share takes the exact rest, and the packet comes out at its full sum.
  const int share =
      left == 1 ? sycee : std::uniform_int_distribution(1, 2 * sycee / left - 1)(realm.random);
  return packet.shares[member] = static_cast<int16_t>(share);
}

Packet* findPacket(PacketBox& box, int64_t id) {
  const auto found = std::ranges::find(box.packets, id, &Packet::id);
  return found == box.packets.end() ? nullptr : &*found;
}

// What is left of a packet waits for its giver in the award centre.
void giveBack(Realm& realm, const Legion& legion, Packet& packet) {
  constexpr uint8_t kRest = 17;  // row of its table
  // True for an empty packet and for one already given back, so calling this twice pays once.
  if (packet.left() <= 0) return;
  // Has to be worked out before back is set, since sycee() counts back as well.
  const int rest = f_GetRedPacketKind(packet.kind).iSycee - packet.sycee();
  packet.back = static_cast<int16_t>(rest);
  // Those who are always there get nothing back; their packet is just closed.
  if (Player* giver = isOther(packet.giver) ? nullptr : realm.find(packet.giver)) {
    giver->state<Refunds>().sycee += rest;
    leaveInAwardCentre(*giver, kRest, {rest, 0}, {moneyOf(eUserAttr_Sycee, rest)});
  }
  tellMembers(realm, legion, packet);
}

// A packet lasts a day.
void clearOld(Realm& realm, const Legion& legion) {
  std::erase_if(realm.state<PacketBoxes>().byLegion[legion.id].packets, [&](Packet& packet) {
    const bool isOver = realm.clock.seconds() - realm.clock.read(packet.givenAt) >= Clock::kDay;
    // Runs before the packet is erased, as the rest is reckoned from its shares.
    if (isOver) giveBack(realm, legion, packet);
    return isOver;
  });
}

// --- Those who are always there: a few give something each day ---

EM_RedPacket kindOf(int64_t member) {
  constexpr int kSome = 5;
  // By id, so a member gives the same kind each time: 35 gives Packet500, 36 gives Packet200.
  return member % kSome == 0 ? EM_RedPacket::Packet500 : EM_RedPacket::Packet200;
}

void planDay(Realm& realm, const Legion& legion) {
  constexpr std::size_t kGivers = 2, kFirst = 3;  // the chief and his deputies do other things
  PacketBox& box = realm.state<PacketBoxes>().byLegion[legion.id];
  if (!isNewDay(box.day, realm)) return;
  const std::size_t count = legion.members.size();
  // With three members or fewer nobody is picked, which also keeps the modulo below from dividing
  // by 0.
  for (std::size_t i = 0; i < kGivers && count > kFirst; ++i) {
    // Goes round the members after the first three. With 10 members and day 20, i = 0 gives 3 + 20
    // % 7 = 9 and i = 1 gives 3 + 21 % 7 = 3. If a player is picked, nobody gives in his place.
    const int64_t member = legion.members[kFirst + (box.day + i) % (count - kFirst)];
    if (!isOther(member)) continue;
    // The first gives at once, so that tellPackets already finds the packet; the second follows
    // after 1 to 20 minutes.
    if (i == 0)
      give(realm, legion, member, kindOf(member));
    else
      soon(realm, MemberGives{legion.id, member}, kMinute, 20 * kMinute);
  }
}

void memberGives(Realm& realm, const MemberGives& act) {
  // He may have left since this was planned, and then nothing is given.
  const Legion* legion = legionOf(realm, act.member);
  if (legion && legion->id == act.legion)
    tellMembers(realm, *legion, give(realm, *legion, act.member, kindOf(act.member)));
}

// They leave a share for each player who could still come.
void memberTakes(Realm& realm, const MemberTakes& act) {
  const Legion* legion = findLegion(realm, act.legion);
  if (!legion) return;
  Packet* packet = findPacket(realm.state<PacketBoxes>().byLegion[act.legion], act.packet);
  // It may have been cleared meanwhile, which ends the chain.
  if (!packet) return;
  const auto hasNone = [&](int64_t member) { return !packet->shares.contains(member); };
  const auto mayCome = std::ranges::count_if(listenersOf(realm, *legion), [&](const Player* one) {
    return one->id != packet->giver && hasNone(one->id);
  });
  // The first in the order of members who may take one. The giver is passed over here, though a
  // player may take from his own packet in takeOne.
  const auto next = std::ranges::find_if(legion->members, [&](int64_t member) {
    return isOther(member) && member != packet->giver && member != kMissing && hasNone(member);
  });
  // With 3 shares left and 3 players who could come, it stops; with 4 left, one more is taken.
  // Since mayCome is at least 0, take has a share to give. Nothing is planned after a stop, so the
  // chain does not start again for this packet.
  if (packet->left() <= mayCome || next == legion->members.end()) return;
  take(realm, *packet, *next);
  tellMembers(realm, *legion, *packet);
  soon(realm, act, 10, kMinute);
}

// --- The player ---

int32_t tellPackets(Player& player, ReadBuf& /*request*/) {
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  planDay(player.realm, *legion);
  tell(player, player.realm.state<PacketBoxes>().byLegion[legion->id].packets);
  return OR_Succeed;
}

int32_t giveOne(Player& player, ReadBuf& request) {
  const uint8_t kind = request.f_ReadByte();
  const Legion* legion = legionOf(player);
  const int sycee = f_GetRedPacketKind(kind).iSycee;
  // A kind with no sycee counts as unknown and is refused before anything is paid.
  if (!legion || sycee == 0) return legion ? eOR_ParamErr : eOR_LegionNone;
  PacketsToday& own = today<PacketsToday>(player);
  if (own.sent >= LegionRedPacketPool::m_DaySendPacketTimes) return eOR_TimesLimit;
  if (const int32_t refusal = takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, sycee}}))
    return refusal;
  // Counted after payment, so a refusal does not use up one of the day's packets.
  ++own.sent;
  const Packet& packet = give(player.realm, *legion, player.id, static_cast<EM_RedPacket>(kind));
  player.push(SC_LegionAwardRedPacket{kind});
  tellMembers(player.realm, *legion, packet);
  return OR_Succeed;
}

int32_t takeOne(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  PacketsToday& own = today<PacketsToday>(player);
  if (own.taken >= kSharesADay) return eOR_TimesLimit;
  // Looks in his own legion's box, so the id of another legion's packet finds nothing.
  Packet* packet = findPacket(player.realm.state<PacketBoxes>().byLegion[legion->id], id);
  if (!packet || packet->left() <= 0) return eOR_OutOfTimeRange;
  if (packet->shares.contains(player.id)) return eOR_ParamErr;
  // All refusals lie above this line. The count goes up before tellMembers, which sends him the
  // shares he has left today.
  ++own.taken;
  const int16_t share = take(player.realm, *packet, player.id);
  player.give(EM_ResourceType::Money, eUserAttr_Sycee, share);
  // A share of his own packet is money coming back to him, so it is added to Refunds just as
  // giveBack does with a rest.
  if (packet->giver == player.id) player.state<Refunds>().sycee += share;
  player.push(SC_LegionReceiveRedPacket{id, share});
  tellMembers(player.realm, *legion, *packet);
  return OR_Succeed;
}

int32_t tellGivers(Player& player, ReadBuf& /*request*/) {
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  std::vector<SC_LegionRedPacketRank> givers;
  // Goes out in the order of member ids, not of the sums.
  for (const auto& [member, sycee] : player.realm.state<PacketBoxes>().byLegion[legion->id].given) {
    introduce(player, member);
    givers.push_back({member, sycee});
  }
  player.push(givers);
  return OR_Succeed;
}

}  // namespace

void takePacketsBack(Realm& realm, const Legion& legion, int64_t giver) {
  PacketBox& box = realm.state<PacketBoxes>().byLegion[legion.id];
  // His sum leaves the ranking. His packets stay listed, closed by giveBack, until clearOld finds
  // them a day old.
  box.given.erase(giver);
  for (Packet& packet : box.packets)
    if (packet.giver == giver) giveBack(realm, legion, packet);
}

void endPackets(Realm& realm, const Legion& legion) {
  auto& boxes = realm.state<PacketBoxes>().byLegion;
  // Must run while the legion still has its members, since giveBack tells them, and before the box
  // with the shares is erased.
  for (Packet& packet : boxes[legion.id].packets) giveBack(realm, legion, packet);
  boxes.erase(legion.id);
}

void addLegionPackets(Realm& realm) {
  // Old packets are cleared on this path, for the whole legion of the player concerned and not
  // just for those he gave.
  realm.payWhenDue([&realm](Player& player) {
    if (const Legion* legion = legionOf(player)) clearOld(realm, *legion);
  });
  realm.on(LegionSocketCmd::CS_LegionRedPacketInfo, tellPackets);
  realm.on(LegionSocketCmd::CS_LegionAwardRedPacket, giveOne);
  realm.on(LegionSocketCmd::CS_LegionReceiveRedPacket, takeOne);
  realm.on(LegionSocketCmd::CS_LegionRankList, tellGivers);
  whenDue<MemberGives>(realm, [&realm](const MemberGives& act) { memberGives(realm, act); });
  whenDue<MemberTakes>(realm, [&realm](const MemberTakes& act) { memberTakes(realm, act); });
}

}  // namespace server
