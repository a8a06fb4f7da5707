// Raising equipment: strengthening, refining, stars.
#include "equipment/equip_pool_dt.h"
#include "equipment/gear_levels.h"
#include "framework/util/math.h"
#include "playerdata/privileges.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/gear_costs.h"
#include "server/raising.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/game/base_goods.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Piece = Raised<EquipPoolDT, SC_EquipInfo>;

SC_EquipCostHistory& spentOn(const Piece& piece) {
  return piece.player.state<GearCosts>().spent[piece.after.id];
}

constexpr int kAlways = 10'000;  // chances are hundredths of a percent

bool isLucky(Player& player, int chance) {
  // A chance of 1500 is thus 15 percent.
  return happens(player.realm, chance, kAlways);
}

// With luck a step leads two or three levels up.
int levelsOfAStep(Player& player) {
  const int two = player.privilege(EM_VipPrivilege::DoubleStrengthening),
            three = player.privilege(EM_VipPrivilege::TripleStrengthening);
  // The drawn index is the number of extra levels. With 1000 for two and 500 for three, the
  // weights are 8500, 1000 and 500, so 85 percent of steps gain a single level. The two privileges
  // together must not exceed 10,000, or the first weight turns negative.
  return 1 + static_cast<int>(drawByWeight(player.realm, {kAlways - two - three, two, three}));
}

// Step by step, until the level that the player wants is reached.
int32_t strengthen(const Piece& piece, ReadBuf& request) {
  const int16_t wanted = request.f_ReadShort();
  const int most = piece.player.level() * 2, before = piece.before.m_lvIntensify;
  if (piece.before.f_GetEquipIntenCon(wanted - before) <= 0 || wanted > most) return eOR_LevelLimit;
  const LevelNeed need = f_GetEquipIntenNeed(piece.before.m_EquipDT()->iColour);
  int level = before, steps = 0;
  int64_t cost = 0;
  for (; level < wanted; ++steps) {
    // A step is paid at the price of the level it starts from, and levels skipped by luck cost
    // nothing. From 10 to a wanted 15, steps of 2, 1 and 3 lead to 12, 13 and 16 and cost need(10)
    // + need(12) + need(13). The last step may pass the wanted level, but not the cap.
    cost += need(level);
    level = std::min(level + levelsOfAStep(piece.player), most);
  }
  piece.after.lvIntensify = static_cast<int16_t>(level);
  spentOn(piece).totalMoney += static_cast<int>(cost);
  note(piece.player, Deed::EquipStrengthen, wanted - before);  // luck saves steps, not times
  // Tells the paid steps and the levels that luck added: in the case of 10 to 16 in three steps, 3
  // and 3.
  piece.player.push(SC_EquipIntensify{piece.after.id, static_cast<uint8_t>(steps),
                                      static_cast<uint8_t>(level - before - steps)});
  return takeCosts(piece.player, {{Money, eUserAttr_Money, static_cast<int>(cost)}});
}

// --- Refining ---

int32_t refineWith(const Piece& piece, int goodsId, int num) {
  const BaseGoodsDT* stone = tables().m_BaseGoodsSC.f_GetSC(goodsId);
  if (!stone || stone->iEffect != kEquipRefineExp) return eOR_ItemError;
  const LevelNeed need = f_GetEquipRefineNeed(piece.before.m_EquipDT()->iColour);
  SC_EquipInfo& after = piece.after;
  // A need of zero marks the end of the levels, so no stones are used up there.
  if (need(after.lvRefine) == 0) return eOR_LevelLimit;
  // Starts from the piece as changed so far, not as it was before the request, so that several
  // kinds of stones in one request build on each other. The product is taken in 64 bits because a
  // large number of stones could overflow an int.
  const LevelReached reached =
      f_WalkUp({after.lvRefine, after.expRefine}, int64_t{stone->iEffectData} * num, need);
  after.lvRefine = static_cast<int16_t>(reached.level);
  after.expRefine = ccMath::f_ToInt(reached.points);
  note(piece.player, Deed::EquipRefine, num);  // stones that are tapped quickly come together
  return takeCosts(piece.player, {{Good, goodsId, num}});
}

int32_t refine(const Piece& piece, ReadBuf& request) {
  const int goodsId = request.f_ReadInt(), num = request.f_ReadInt();
  return num > 0 ? refineWith(piece, goodsId, num) : eOR_ParamErr;
}

int32_t refineAtOnce(const Piece& piece, ReadBuf& request) {
  // Stays the answer when the request names no kinds, or only kinds with a number of zero.
  int32_t result = eOR_ParamErr;
  for (int kinds = request.f_ReadInt(); kinds > 0; --kinds) {
    const int goodsId = request.f_ReadInt(), num = request.f_ReadInt();
    if (num == 0) continue;
    result = num > 0 ? refineWith(piece, goodsId, num) : eOR_ParamErr;
    // The first refusal ends the loop and becomes the answer for the whole request.
    if (result != OR_Succeed) break;
  }
  return result;
}

// --- Stars ---

// A try that fails brings luck for the next ones.
void tryStar(const Piece& piece, const EquipUpStarDT& star) {
  constexpr int kLuck = 15;
  SC_EquipInfo& after = piece.after;
  if (!isLucky(piece.player, piece.before.f_GetStarSucRate())) {
    after.lucky += kLuck;
    return;
  }
  // Reached only by a try that worked. A second draw decides whether its experience is multiplied:
  // a basic 10 with a result of 2 gives 20.
  const int times = isLucky(piece.player, star.iCriticalHitsOdds) ? star.iCriticalHitsResult : 1;
  after.expStars = static_cast<int16_t>(after.expStars + star.iBasicExp * times);
  if (after.expStars < star.iUpExp) return;
  ++after.stars;
  // Experience beyond the need is not carried over: 95 + 10 against a need of 100 gives the star
  // and leaves 0. Luck is cleared only here, so it outlasts a successful try that doesn't yet
  // complete the star.
  after.expStars = after.lucky = 0;
}

int32_t upStar(const Piece& piece, ReadBuf& request) {
  enum Payment { kSilver = 1, kIngots, kFragments };
  // The row of the next star holds the prices and odds for getting there; without one, the piece
  // is at its end.
  const EquipUpStarDT* star = piece.before.f_GetStar(piece.before.m_sstars + 1);
  if (!star || piece.before.m_sstars >= piece.before.m_iMaxStars()) return eOR_LevelLimit;
  ResourceCommonDT cost;
  switch (request.f_ReadByte()) {
    case kSilver:
      cost = {Money, eUserAttr_Money, star->iSilverNum1};
      spentOn(piece).totalMoney += cost.mResourceNum;
      break;
    case kIngots:
      cost = {Money, eUserAttr_Sycee, star->iGoldNum2};
      spentOn(piece).totalSycee += cost.mResourceNum;
      break;
    case kFragments:
      cost = {EquipFragment, star->iDebrisId, star->iDebrisNum};
      spentOn(piece).totalFragment += cost.mResourceNum;
      break;
    default:
      return eOR_ParamErr;
  }
  // A price of zero means that this star can't be had with the chosen payment. Without this check
  // the try would be free.
  if (cost.mResourceNum == 0) return eOR_ParamErr;
  tryStar(piece, *star);
  // The price is due whether the try worked or not.
  return takeCosts(piece.player, {cost});
}

int32_t tellCosts(Player& player, ReadBuf& request) {
  player.push(costOf(player.state<GearCosts>().spent, request.f_ReadLong()));
  return OR_Succeed;
}

}  // namespace

// raising() makes request handlers of the functions that work on a piece. tellCosts() changes
// nothing, so it is registered as it is and reads the id of the piece itself.
void addEquipment(Realm& realm) {
  realm.on(SocketCommand::CS_EquipIntensifyOneKey, raising(strengthen, eOR_EquipError));
  realm.on(SocketCommand::CS_EquipRefine, raising(refine, eOR_EquipError));
  realm.on(SocketCommand::CS_EquipRefineOnekey, raising(refineAtOnce, eOR_EquipError));
  realm.on(SocketCommand::CS_EquipStarsup, raising(upStar, eOR_EquipError));
  realm.on(SocketCommand::CS_EquipCostHistory, tellCosts);
}

}  // namespace server
