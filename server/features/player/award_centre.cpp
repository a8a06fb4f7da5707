// The award centre, which keeps awards until the player takes them, and gift codes.
#include <set>

#include "playerdata/award_pool.h"
#include "server/awards.h"
#include "server/realm.h"

namespace server {

namespace {

// What waits for a player.
struct AwardCentre {
  // In the order in which they came. Each has an id of its own, by which the client asks for it.
  std::vector<SC_CenterAward> awards;
  FIELDS(awards)
};

// The gift codes that he has used.
struct UsedCodes {
  // Kept by player, so a code that one has used still works for another.
  std::set<std::string> codes;
  FIELDS(codes)
};

struct GiftCode {
  FixedText<65> text;
  FIELDS(text)
};

// For trying them out, with their rows of the award table.
const std::map<std::string, int, std::less<>> kCodes = {{"SANGUO666", 1302}, {"SANGUO888", 1303}};

using enum EM_ResourceType;

constexpr SC_CenterAwardNode node(EM_ResourceType type, int id, int num) {
  return {static_cast<uint8_t>(type), id, num};
}

// By the rows of the award-centre table.
const SC_CenterAward kWelcome{
    .CenterAwardType = 13,
    .nodes = {node(Money, eUserAttr_Sycee, 100), node(Good, 200, 2), node(Good, 116, 20)}};
// Rich players have some of each sort, to see them all.
const SC_CenterAward kMore[] = {
    {.CenterAwardType = 1,
     .Param = {4, 0},
     .nodes = {node(Money, eUserAttr_Fame, 1200), node(Money, eUserAttr_Money, 50'000)}},
    {.CenterAwardType = 2, .Param = {3, 4}, .nodes = {node(Money, eUserAttr_BattleFeat, 300)}},
    {.CenterAwardType = 3, .Param = {7, 0}, .nodes = {node(Money, eUserAttr_BattleFeat, 500)}},
    {.CenterAwardType = 32,
     .Param = {1, 5},
     .nodes = {node(Good, 361, 1), node(CardFragment, 1217, 10), node(Money, eUserAttr_Sycee, 50),
               node(Good, 206, 1)}},
};

// The award comes by value, so the constants above stay without an id. The reference that it
// returns points into the vector and holds only until the next award is added or one is removed.
const SC_CenterAward& keep(Player& player, SC_CenterAward award) {
  award.id = player.newId();
  return player.state<AwardCentre>().awards.emplace_back(award);
}

void welcome(Player& player) {
  keep(player, kWelcome);
  if (!player.realm.isRich) return;
  for (const SC_CenterAward& award : kMore) keep(player, award);
}

// One message for each award; they stay here until giveAward removes them.
int32_t tellAwards(Player& player, ReadBuf& /*request*/) {
  for (const SC_CenterAward& award : player.state<AwardCentre>().awards) player.push(award);
  return OR_Succeed;
}

int32_t giveAward(Player& player, ReadBuf& request) {
  std::vector<SC_CenterAward>& awards = player.state<AwardCentre>().awards;
  const auto award = std::ranges::find(awards, request.f_ReadLong(), &SC_CenterAward::id);
  if (award == awards.end()) return eOR_ParamErr;
  // Places of type 0 are empty and give nothing.
  for (const auto& [type, id, num] : award->nodes)
    if (type != 0) player.give(static_cast<EM_ResourceType>(type), id, num);
  // This has to come before the erase, which would leave the iterator without an award to read the
  // id from. Once it is gone, asking for the same id again gets eOR_ParamErr.
  player.push(stDelData{award->id});
  awards.erase(award);
  return OR_Succeed;
}

int32_t redeemCode(Player& player, ReadBuf& request) {
  const auto code = request.f_ReadObj<GiftCode>();
  // A request that cannot be read and a code that nobody knows end in the same refusal.
  const auto award = code ? kCodes.find(code->text.view()) : kCodes.end();
  if (award == kCodes.end()) return eOR_CdkeyInvalid;
  // The insertion is check and record in one: it fails if the code is there already. Unknown codes
  // never get this far, so the set holds only keys of kCodes.
  if (!player.state<UsedCodes>().codes.insert(award->first).second) return eOR_CdkeyUserLimit;
  giveAwards(player, drawAward(player, award->second),
             static_cast<int>(EM_AwardSource::eAward_Cdkey));
  return OR_Succeed;
}

}  // namespace

void leaveInAwardCentre(Player& player, uint8_t row, std::array<int32_t, 2> values,
                        const AwardList& awards) {
  const SC_CenterAward empty{.CenterAwardType = row, .Param = values};
  // Only the inner loop moves i on, and each round of the outer one fills one award. If an award
  // had four places, ten things would become three awards of 4, 4 and 2, all with the same row and
  // values. An empty list leaves nothing.
  for (std::size_t i = 0; i < awards.size();) {  // more of them than one can hold are several
    SC_CenterAward award = empty;
    for (auto* place = award.nodes.begin(); i < awards.size() && place != award.nodes.end(); ++i)
      *place++ = node(awards[i].mResourceType, awards[i].mResourceId, awards[i].mResourceNum);
    player.push(keep(player, award));
  }
}

void addAwardCentre(Realm& realm) {
  realm.onNewPlayer(welcome);
  realm.on(SocketCommand::CS_AwardCenter, tellAwards);
  realm.on(SocketCommand::CS_AwardCenterRecv, giveAward);
  realm.on(SocketCommand::CS_CdkeyAward, redeemCode);
}

}  // namespace server
