/*
 * Turns rows of the award table into things, gives these to players, and takes what things cost.
 * drawAward() reads and draws a row; drawnThings() and giveDrawn() build on it, the one to list
 * the things, the other to hand them over at once. What is given goes through Player::give(), and
 * costs go through Player::take(), whose refusal becomes a result code.
 */
#include "server/awards.h"

#include "framework/util/math.h"
#include "net/messages/result_codes.h"
#include "playerdata/properties/game_formula.h"
#include "server/chance.h"
#include "server/game_data.h"

namespace server {

namespace {

// The numbers are those that iType has in the table. A type other than ByWeight and Chosen brings
// everything.
enum Draw { Everything = 1, ByWeight, Chosen };

int32_t shortageOf(const ResourceCommonDT& cost) {
  using enum EM_ResourceType;
  constexpr std::pair<EM_ResourceType, int32_t> kCodes[] = {
      {Good, eOR_ItemError},         {AwakenEquip, eOR_AwakenEquipError},
      {Card, eOR_CardError},         {CardFragment, eOR_CardFragmentError},
      {Equip, eOR_EquipError},       {EquipFragment, eOR_EquipFragmentError},
      {Treasure, eOR_TreasureError}, {TreasureFragment, eOR_TreasureFragmentError},
  };
  // These share one resource type and differ by id, so they are told apart before the search,
  // which goes by type alone.
  if (cost.isSame(Money, eUserAttr_Sycee)) return eOR_Sycee;
  if (cost.isSame(Money, eUserAttr_Money)) return eOR_Money;
  if (cost.isSame(Money, eUserAttr_Energy)) return eOR_Energy;
  const auto code =
      std::ranges::find(kCodes, cost.mResourceType, &std::pair<EM_ResourceType, int32_t>::first);
  return code == std::end(kCodes) ? eOR_ResLimit : code->second;
}

}  // namespace

// An unknown award brings nothing. Otherwise the text is cut at each "A" into lists, of which
// ByWeight takes one whole list; its weights stand in the order of the lists.
std::vector<AwardNode> drawAward(Player& player, int awardId, int choice) {
  const AwardDT* row = gameData().m_AwardSC.f_GetSC(awardId);
  if (!row) return {};
  const std::vector<std::string> lists = ccMath::f_String2ArrayString(row->szAward, "A");
  if (row->iType == ByWeight)
    return readAwardList(
        lists.at(drawByWeight(player.realm, ccMath::f_String2ArrayInt(row->szWeight, ";"))));
  std::vector<AwardNode> all;
  for (const std::string& list : lists) {
    const std::vector<AwardNode> more = readAwardList(list);
    all.insert(all.end(), more.begin(), more.end());
  }
  // The choice counts through all lists joined: with lists of two and three things, 3 is the first
  // of the second list. A choice of 0 or beyond the end makes at() throw.
  if (row->iType == Chosen) return {all.at(static_cast<std::size_t>(choice - 1))};
  return all;
}

AwardList drawnThings(Player& player, int awardId) {
  AwardList things;
  for (const auto& [type, id, num] : drawAward(player, awardId))
    things.emplace_back(static_cast<EM_ResourceType>(type), id, num);
  return things;
}

void giveAwards(Player& player, const std::vector<AwardNode>& awards, int source) {
  std::vector<SC_Award> told;
  for (const auto& [type, id, num] : awards) {
    player.give(static_cast<EM_ResourceType>(type), id, num);
    told.push_back({static_cast<uint8_t>(type), id, num});
  }
  if (source != 0) player.push(told, {.values = {source}, .text = {}}, SocketCommand::SC_RandAward);
}

void giveAwards(Player& player, const AwardList& awards) {
  for (const ResourceCommonDT& award : awards)
    player.give(award.mResourceType, award.mResourceId, award.mResourceNum);
}

// Each draw stands for itself, and equal things are not added up: what comes twice is listed
// twice.
std::vector<SC_CenterAwardNode> giveDrawn(Player& player, int awardId, int draws) {
  std::vector<SC_CenterAwardNode> given;
  for (int i = 0; i < draws; ++i)
    for (const auto& [type, id, num] : drawAward(player, awardId)) {
      player.give(static_cast<EM_ResourceType>(type), id, num);
      given.push_back({static_cast<uint8_t>(type), id, num});
    }
  return given;
}

// Stops at the first cost that is short. Those before it have been taken by then and are not given
// back here.
int32_t takeCosts(Player& player, const AwardList& costs) {
  for (const ResourceCommonDT& cost : costs) {
    if (!player.take(cost.mResourceType, cost.mResourceId, cost.mResourceNum))
      return shortageOf(cost);
  }
  return OR_Succeed;
}

void payForFight(Player& player, EM_UserAttr cost, int amount) {
  // Read before the experience is given, so that money and experience both go by the level at
  // which the fight was paid.
  const int level = player.level();
  const bool isEnergy = cost == eUserAttr_Energy;
  using namespace GameFormula;
  player.take(EM_ResourceType::Money, cost, amount);
  player.give(EM_ResourceType::Money, eUserAttr_Money,
              isEnergy ? f_EnergyCost2Money(level, amount) : f_VigorCost2Money(level, amount));
  player.give(EM_ResourceType::Money, eUserAttr_Exp,
              isEnergy ? f_EnergyCost2Exp(level, amount) : f_VigorCost2Exp(level, amount));
}

}  // namespace server
