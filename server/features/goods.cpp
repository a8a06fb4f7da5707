// Using and selling goods.
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/base_goods.h"

namespace server {

namespace {

// Values of iEffect in the goods table, so the numbers must stay as they are: Vigour is 2,
// CrusadeToken 3, RandomAward 4 and AwardOfChoice 5.
enum Effect { Energy = 1, Vigour, CrusadeToken, RandomAward, AwardOfChoice, FixedAward = 8 };

constexpr int kUse = 4;  // source of the awards

void raise(Player& player, EM_UserAttr which, int by) {
  player.attribute(which, player.attribute(which) + by);
}

// What one of them does.
void use(Player& player, const BaseGoodsDT& goods, int choice, std::vector<AwardNode>& awards) {
  // For the first three effects iEffectData is the amount to add; for the others it names the
  // award to draw. Those awards are only collected here, and the caller gives them.
  switch (goods.iEffect) {
    case Energy:
      return raise(player, eUserAttr_Energy, goods.iEffectData);
    case Vigour:
      return raise(player, eUserAttr_Vigor, goods.iEffectData);
    case CrusadeToken:
      return raise(player, eUserAttr_CrusadeToken, goods.iEffectData);
    default:
      for (const AwardNode& award : drawAward(player, goods.iEffectData, choice))
        awards.push_back(award);
  }
}

int32_t useGoods(Player& player, ReadBuf& request) {
  const auto stack = player.find<SC_ItemInit>(request.f_ReadLong());
  const int count = request.f_ReadInt();
  const int choice = request.f_ReadInt();
  const BaseGoodsDT* row = stack ? gameData().m_BaseGoodsSC.f_GetSC(stack->tempId) : nullptr;
  // The order matters: take() runs last, so goods without a row or with a count below 1 are
  // refused before anything is taken.
  if (!row || count < 1 || !player.take(EM_ResourceType::Good, stack->tempId, count))
    return eOR_ParamErr;
  std::vector<AwardNode> awards;
  // Each piece is used on its own, so five random ones mean five draws, while the same choice
  // holds for them all.
  for (int i = 0; i < count; ++i) use(player, *row, choice, awards);
  if (!awards.empty()) giveAwards(player, awards, kUse);
  return OR_Succeed;
}

int32_t sellGoods(Player& player, ReadBuf& request) {
  const auto stack = player.find<SC_ItemInit>(request.f_ReadLong());
  const int count = request.f_ReadInt();
  if (!stack || !player.take(EM_ResourceType::Good, stack->tempId, count)) return eOR_ParamErr;
  return OR_Succeed;
}

}  // namespace

void addGoods(Realm& realm) {
  realm.on(SocketCommand::CS_UseItem, useGoods);
  realm.on(SocketCommand::CS_SellItem, sellGoods);
}

}  // namespace server
