#include "server/awards.h"

#include "framework/util/math.h"
#include "playerdata/game_formula.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/base/tables_in_use.h"

namespace server {

namespace {

enum Draw { Everything = 1, ByWeight, Chosen };

std::size_t drawIndex(Player& player, std::string_view weights) {
  const std::vector<int> all = ccMath::f_String2ArrayInt(weights, ";");
  return std::discrete_distribution<std::size_t>(all.begin(), all.end())(player.realm.random);
}

}  // namespace

std::vector<AwardNode> drawAward(Player& player, int awardId, int choice) {
  const AwardDT* row = gameData().m_AwardSC.f_GetSC(awardId);
  if (!row) return {};
  const std::vector<std::string> lists = ccMath::f_String2ArrayString(row->szAward, "A");
  if (row->iType == ByWeight) return readAwardList(lists.at(drawIndex(player, row->szWeight)));
  std::vector<AwardNode> all;
  for (const std::string& list : lists) {
    const std::vector<AwardNode> more = readAwardList(list);
    all.insert(all.end(), more.begin(), more.end());
  }
  if (row->iType == Chosen) return {all.at(static_cast<std::size_t>(choice - 1))};
  return all;
}

void giveAwards(Player& player, const std::vector<AwardNode>& awards, int source) {
  std::vector<SC_Award> told;
  for (const auto& [type, id, num] : awards) {
    player.give(static_cast<EM_ResourceType>(type), id, num);
    told.push_back({static_cast<uint8_t>(type), id, num});
  }
  player.push(told, {.values = {source}, .text = {}}, SocketCommand::SC_RandAward);
}

void payForFight(Player& player, EM_UserAttr cost, int amount) {
  const TablesInUse ours(gameData());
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
