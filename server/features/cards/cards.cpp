// Raising heroes: levels, breakthroughs, awakening, sky destiny, artifacts; and what they wear.
#include "cards/card_pool.h"
#include "cards/sky_destiny.h"
#include "framework/util/math.h"
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/gear_costs.h"
#include "server/raising.h"
#include "tables/cards/artifact.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/card_evolve.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/game/base_goods.h"

namespace server {

namespace {

using enum EM_ResourceType;

constexpr int kCardExp = 6;  // effect of goods from which heroes learn
constexpr int kBreakthroughPill = 100, kAwakeningPill = 106;

using Hero = Raised<CardPoolDT, SC_CardInit>;

// --- Levels ---

// A point of experience costs a coin.
int32_t levelUp(const Hero& hero, ReadBuf& request) {
  // The changes go into card, which is hero.after; before keeps the hero as he was, and the last
  // line compares the two levels.
  const auto& [player, before, card] = hero;
  // Neither the leader nor a hero who has reached the player's own level can learn.
  if (before.isLeader() || card.lv >= player.level()) return eOR_LevelLimit;
  int64_t learnt = 0;
  // A list that can't be read counts as an empty one, and stack id 0 as an empty slot.
  for (const auto& [stackId, count] : request.f_ReadObj<CardFoods>().value_or(CardFoods{}).food) {
    if (stackId == 0) continue;
    const auto stack = player.find<SC_ItemInit>(stackId);
    const BaseGoodsDT* food = stack ? tables().m_BaseGoodsSC.f_GetSC(stack->tempId) : nullptr;
    // The stack tells the kind of the goods, and the count is then taken by that kind. One bad
    // entry ends the whole request with an error.
    if (!food || food->iEffect != kCardExp || !player.take(Good, stack->tempId, count))
      return eOR_ItemError;
    // Widened before the product, so that large counts don't overflow 32 bits.
    learnt += int64_t{food->iEffectData} * count;
  }
  if (learnt > player.attribute(eUserAttr_Money)) return eOR_Money;
  player.take(Money, eUserAttr_Money, static_cast<int32_t>(learnt));
  card.uExp = ccMath::f_ToInt(card.uExp + learnt);
  // One meal can raise several levels. With 270 points and needs of 100 and 150 he rises twice and
  // keeps 20. What is left at the player's level stays with the hero for later.
  while (card.lv < player.level()) {
    const int need = before.CountNeedExp(card.lv);
    // A need of 0 has to stop the loop: it would take nothing away and raise him up to the limit
    // for free.
    if (need == 0 || card.uExp < need) break;
    card.uExp -= need;
    ++card.lv;
  }
  // A request without food succeeds too when points kept from earlier are now enough for a level,
  // as after the player has risen himself.
  return learnt > 0 || card.lv > before.m_iLv ? OR_Succeed : eOR_ItemError;
}

// --- Breakthroughs and awakening ---

// Others of his kind whom nobody has raised; those who fight go last, and leave their place and
// what they wear.
int32_t spendCopies(const Hero& hero, int count) {
  Player& player = hero.player;
  const auto reinforcing = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{}).cardId;
  // From a hero's id to his place in the formation, both for the order in which copies are spent
  // and for clearing the place.
  std::map<int64_t, uint8_t> fighting;
  for (const SC_FormationInfo& place : player.all<SC_FormationInfo>())
    fighting[place.cardId] = place.eFormationPos;
  std::vector<int64_t> copies;
  for (const SC_CardInit& one : player.all<SC_CardInit>()) {
    CardPoolDT copy;
    copy.f_UpdateInfo(one);
    // The raised hero is of the same kind as his copies, so he must be left out by id. Those named
    // in the reinforcing list are not spent either.
    if (one.tempId == hero.after.tempId && one.id != hero.after.id && copy.isUntouched() &&
        std::ranges::find(reinforcing, one.id) == reinforcing.end())
      copies.push_back(one.id);
  }
  // Counted before the first one is removed, and it makes sure that the resize below can only
  // shorten the list.
  if (std::ssize(copies) < count) return eOR_CardError;
  // Those who don't fight move to the front, and the resize keeps the front. If 11 fights, 12 and
  // 13 don't and two are needed, the order becomes 12, 13, 11 and 11 stays.
  std::ranges::stable_partition(copies, [&](int64_t id) { return !fighting.contains(id); });
  copies.resize(static_cast<std::size_t>(count));
  for (const int64_t id : copies) {
    // The place is overwritten with a record that holds its position and defaults otherwise, so it
    // no longer names a hero who is gone.
    if (const auto place = fighting.find(id); place != fighting.end())
      player.put(SC_FormationInfo{.eFormationPos = place->second});
    player.remove<SC_CardInit>(id);
  }
  return OR_Succeed;
}

// Uses the row of the next step for the level, the price and the copies. Copies are looked for
// once coins and pills are paid; the first refusal is the answer.
int32_t evolve(const Hero& hero, ReadBuf& /*request*/) {
  const CardEvolveDT* next = hero.before.m_NextEvolveDT();
  if (!next || hero.after.lv < next->iNeedLv) return eOR_LevelLimit;
  hero.after.evolveId = next->iId;
  const int32_t paid = takeCosts(hero.player, {{Money, eUserAttr_Money, next->iMoney},
                                               {Good, kBreakthroughPill, next->iEvolvePill}});
  return paid == OR_Succeed ? spendCopies(hero, next->iNeedCardNum) : paid;
}

// The four places are decimal digits of flagAwaken, the first place being the thousands: 1010
// means that the first and the third are filled.
int32_t placeAwakenItem(const Hero& hero, ReadBuf& request) {
  constexpr int kDigits[] = {1000, 100, 10, 1};
  const AwakenCardDT* next = hero.before.m_NextAwakenCardDT();
  if (!next || hero.after.lv < next->iCardNeedLv) return eOR_LevelLimit;
  const int items[] = {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4};
  const std::size_t place = request.f_ReadByte();
  // An item id of 0 marks a place that this step doesn't use. A filled place must be refused,
  // since adding again would turn its digit from 1 into 2.
  if (place >= std::size(items) || items[place] == 0 ||
      hero.before.isAwakenPlaced(static_cast<int>(place)))
    return eOR_ParamErr;
  hero.after.flagAwaken = static_cast<int16_t>(hero.after.flagAwaken + kDigits[place]);
  return takeCosts(hero.player, {{AwakenEquip, items[place], 1}});
}

// The leader takes twice the pills, and no copies.
int32_t awaken(const Hero& hero, ReadBuf& /*request*/) {
  const AwakenCardDT* next = hero.before.m_NextAwakenCardDT();
  if (!next || hero.after.lv < next->iCardNeedLv) return eOR_LevelLimit;
  const int items[] = {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4};
  // Places without an item in the row are passed over; the others must all be filled.
  for (int place = 0; place < std::ssize(items); ++place)
    if (items[place] != 0 && !hero.before.isAwakenPlaced(place)) return eOR_AwakenEquipError;
  ++hero.after.lvAwaken;
  // The items belong to the step just made, so the next one begins with empty places.
  hero.after.flagAwaken = 0;
  const bool isLeader = hero.before.isLeader();
  const int32_t paid =
      takeCosts(hero.player, {{Good, kAwakeningPill, next->iNeedGoods * (isLeader ? 2 : 1)},
                              {Money, eUserAttr_Money, next->iNeedMoeny}});
  return paid == OR_Succeed && !isLeader ? spendCopies(hero, next->iNeedCard) : paid;
}

int32_t combineAwakenItem(Player& player, ReadBuf& request) {
  const AwakenEquipDT* item = gameData().m_AwakenEquipSC.f_GetSC(request.f_ReadInt());
  const int count = request.f_ReadInt();
  constexpr int kMostAtOnce = 999;
  // An item without a first part can't be combined. The bounds on count keep the products below
  // positive and limited.
  if (!item || item->iSynthesisId1 == 0 || count < 1 || count > kMostAtOnce) return eOR_ParamErr;
  AwardList costs = {{Money, eUserAttr_Money, item->iMoenyNum * count}};
  // Unused parts have id 0 and are left out. Where a part is needed 3 times, 5 items cost 15 of
  // it.
  for (const auto& [part, num] : {std::pair(item->iSynthesisId1, item->iSynthesisNum1),
                                  std::pair(item->iSynthesisId2, item->iSynthesisNum2),
                                  std::pair(item->iSynthesisId3, item->iSynthesisNum3),
                                  std::pair(item->iSynthesisId4, item->iSynthesisNum4)})
    if (part != 0) costs.emplace_back(AwakenEquip, part, num * count);
  player.give(AwakenEquip, item->iId, count);
  return takeCosts(player, costs);
}

// --- Sky destiny and artifacts ---

// Ends with the try that raises the level.
int32_t tryDestiny(const Hero& hero, ReadBuf& request) {
  const auto& [player, before, card] = hero;
  const int tries = request.f_ReadInt();
  // The row is fetched once for all tries, which works because the loop ends as soon as the level
  // rises.
  const CardSkyDestinyDT* row = SkyDestiny::f_GetNextDT(card.uSkyDestinyLv);
  if (!row) return eOR_LevelLimit;
  if (tries < 1 || tries > SkyDestiny::kMostTries) return eOR_ParamErr;
  CMsc_SC_CardSkyDestiny result{.lCardid = card.id};
  const auto draw = [&player](int first, int last) {
    return std::uniform_int_distribution(first, last)(player.realm.random);
  };
  while (result.uRealNum < tries && !result.IsSkyUp) {
    // The chance goes by the progress before this try's gain.
    const int chance = SkyDestiny::f_GetChance(*row, card.uSkyDestinyExp).percent;
    // An even draw between the smaller and the larger gain; uRealNum is both the count of tries
    // made and the index of the gain in the answer.
    const int gain = draw(0, 1) == 0 ? row->iOnceDown : row->iOnceUp;
    result.bExp.at(static_cast<std::size_t>(result.uRealNum++)) = static_cast<uint8_t>(gain);
    card.uSkyDestinyExp += gain;
    // Full progress raises the level without a roll. Otherwise a roll from 1 to 100 decides: a
    // chance of 5 wins on 1 to 5.
    result.IsSkyUp = card.uSkyDestinyExp >= row->iNeedExp || draw(1, 100) <= chance;
  }
  // Progress starts from 0 on the new level; what went beyond the need is not carried over.
  if (result.IsSkyUp) {
    ++card.uSkyDestinyLv;
    card.uSkyDestinyExp = 0;
  }
  // Tries that were not made cost nothing: of 10 asked, with success on the third and 2 stones a
  // try, 6 stones are due.
  const int stones = row->iGoodsNum * result.uRealNum;
  player.state<SkyStones>().spent[card.id] += stones;
  player.push(result);
  note(player, Deed::CardSky, result.uRealNum);
  return takeCosts(player, {{Good, SkyDestiny::kStone, stones}});
}

// Earlier versions counted a request of a hundred tries as one. A try takes a stone or more: so
// nobody is told less than he has done.
void countEarlierTries(Player& player) {
  // The flag lets this run once for each player. Someone new gets it while nothing is spent yet,
  // so the tries that tryDestiny() notes later are not added a second time.
  SkyStones& stones = player.state<SkyStones>();
  if (std::exchange(stones.areTriesCounted, true)) return;
  int tries = 0;
  // Stones stand in for tries here: three tries at 2 stones each are noted as 6.
  for (const auto& [hero, spent] : stones.spent) tries += spent;
  if (tries > 0) note(player, Deed::CardSky, tries);
}

int32_t tellCosts(Player& player, ReadBuf& request) {
  player.push(SC_CardCostHistory{costOf(player.state<SkyStones>().spent, request.f_ReadLong())});
  return OR_Succeed;
}

// The row is that of the level reached, not of the one left: going from 3 to 4 pays what row 4
// asks. The player's level sets the highest one.
int32_t raiseArtifact(const Hero& hero, ReadBuf& /*request*/) {
  const int level = ++hero.after.lvArtifact;
  const ArtifactDT* row = tables().m_ArtifactSC.f_GetSC(level);
  if (!row || level > CardPool::f_GetArtifactLvMax(hero.player.level())) return eOR_LevelLimit;
  return takeCosts(hero.player, {{Good, row->iItemId, row->iItemNum}});
}

// --- Dresses ---

// A hero wears one at a time.
int32_t putOn(Player& player, ReadBuf& request) {
  auto dress = player.find<SC_FashionInfo>(request.f_ReadLong());
  const int64_t card = request.f_ReadLong();
  if (!dress) return eOR_ParamErr;
  if (!player.find<SC_CardInit>(card)) return eOR_CardError;
  // Whatever the hero wears is taken off first. If it is this same dress, the put below writes it
  // again with him as its wearer. A dress worn by another hero simply moves, since it holds one
  // wearer.
  for (SC_FashionInfo worn : player.all<SC_FashionInfo>()) {
    if (worn.equiperId != card) continue;
    worn.equiperId = 0;
    player.put(worn);
  }
  dress->equiperId = card;
  player.put(*dress);
  return OR_Succeed;
}

// Taking off a dress that nobody wears succeeds and changes nothing.
int32_t takeOff(Player& player, ReadBuf& request) {
  auto dress = player.find<SC_FashionInfo>(request.f_ReadLong());
  if (!dress) return eOR_ParamErr;
  dress->equiperId = 0;
  player.put(*dress);
  return OR_Succeed;
}

}  // namespace

// Handlers that raise one hero are wrapped by raising(), which gives them the Hero; the rest take
// the player and read the request themselves.
void addCards(Realm& realm) {
  realm.onArrival(countEarlierTries);
  realm.on(SocketCommand::CS_CardLvUp, raising(levelUp, eOR_CardError));
  realm.on(SocketCommand::CS_CardEvolve, raising(evolve, eOR_CardError));
  realm.on(SocketCommand::CS_CardAwakenEquip, raising(placeAwakenItem, eOR_CardError));
  realm.on(SocketCommand::CS_CardAwaken, raising(awaken, eOR_CardError));
  realm.on(SocketCommand::CS_AwakenEquipSynthesis, combineAwakenItem);
  realm.on(SocketCommand::CS_CardSkyDestiny, raising(tryDestiny, eOR_CardError));
  realm.on(SocketCommand::CS_CardCostHistory, tellCosts);
  realm.on(SocketCommand::CS_CardArtifactUpgrade, raising(raiseArtifact, eOR_CardError));
  realm.on(SocketCommand::CS_FashionEquip, putOn);
  realm.on(SocketCommand::CS_FashionUnequip, takeOff);
}

}  // namespace server
