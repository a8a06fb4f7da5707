// Heroes: found, lined up, and raised in every way.
#include <ranges>
#include <set>

#include "cards/card_pool.h"
#include "cards/exchange/exchange.h"
#include "cards/sky_destiny.h"
#include "equipment/recycle/recycling.h"
#include "month/habit.h"
#include "month/team.h"
#include "server/spare.h"
#include "shop/shop_lottery_pool.h"
#include "tables/battle/battle_formations.h"
#include "tables/cards/artifact.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fragment.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/dungeon/tactical.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/game/base_goods.h"
#include "team/card_fate.h"
#include "team/team_red_points.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;

// kHero is compared with iCardType, the other two with iImportant, where a higher number is
// better.
constexpr int kHero = 2, kPurple = 4, kOrange = 5;
constexpr int kArtifacts = 60;  // level
constexpr int kBreakthroughPill = 100, kAwakeningPill = 106, kTacticPage = 132;

// --- Who fights ---

void recruit(Bot& bot) {
  enum Way : uint8_t { kTicket = 1 };
  // This must come first: the loop takes for granted that there is a message for each row of the
  // table.
  bot.look(Command::CS_ShopLotteryInfo);
  for (const ShopLotteryDT* row : tables().m_ShopLotterySC.f_GetAll()) {
    ShopLotteryPoolDT kind;
    kind.iId(row->iId);
    kind.shopLotteryDT = row;
    kind.f_UpdateInfo(*bot.find<SC_ShopLotteryInfo>(row->iId));
    // The free draw is sent with 1 at the end. Those after it are sent with 0, as many as he has
    // tickets.
    if (kind.f_GetFreeLeft(bot.now()) < 0)
      bot.ask(Command::CS_ShopLotteryBuy, row->iId, kTicket, uint8_t{1});
    bot.askOften(bot.goods(kind.f_GetTicket()), Command::CS_ShopLotteryBuy, row->iId, kTicket,
                 uint8_t{0});
  }
  // Goes through all the cards he holds, not just those drawn now.
  for (const SC_CardInit& card : bot.all<SC_CardInit>())
    if (rowOf(card).iCardType == kHero && rowOf(card).iImportant >= kOrange)
      bot.diary.tell(std::string(rowOf(card).szName));
}

// Kinds and not ids, so a second copy of somebody who fights counts as already there.
std::set<int> kindsThatFight(const Bot& bot) {
  std::set<int> kinds;
  for (const auto& hero : heroesOf(bot)) kinds.insert(hero->m_iTempleteId());
  return kinds;
}

// The better ones first; those of whom he has raised somebody already come before others.
std::vector<SC_CardInit> heroesInTurn(const Bot& bot) {
  std::vector<SC_CardInit> heroes = bot.all<SC_CardInit>();
  std::erase_if(heroes, [](const SC_CardInit& card) { return rowOf(card).iCardType != kHero; });
  // Quality decides before level: (5, 30) comes before (5, 1), and that before (4, 80). Equal ones
  // keep the order in which the bot holds them.
  std::ranges::stable_sort(heroes, std::greater(), [](const SC_CardInit& card) {
    return std::pair(rowOf(card).iImportant, card.lv);
  });
  return heroes;
}

void arrange(Bot& bot) {
  constexpr uint8_t kNobody = 8;
  // Each place that is taken stands for itself, the others hold 8. With the first three taken this
  // gives 0, 1, 2, 8, 8, 8. The request goes out just when it differs from what is there.
  SC_ClothArrayInfo array{{kNobody, kNobody, kNobody, kNobody, kNobody, kNobody}};
  for (const SC_FormationInfo& place : bot.all<SC_FormationInfo>())
    if (place.cardId != 0)
      array.eClothArrayTeamPoolID.at(place.eFormationPos) = place.eFormationPos;
  const auto before = bot.find<SC_ClothArrayInfo>();
  if (!before || before->eClothArrayTeamPoolID != array.eClothArrayTeamPoolID)
    bot.ask(Command::CS_FightPos, array);
}

// Whoever is better than the weakest takes his place.
void lineUp(Bot& bot) {
  for (const SC_CardInit& hero : heroesInTurn(bot)) {
    // Asked anew for each hero, as the change before may have brought in the same kind.
    if (kindsThatFight(bot).contains(hero.tempId)) continue;
    // Place 0 is the leader's and is not looked at below, so 0 can mean that nobody is weaker.
    uint8_t weakest = 0;
    int quality = rowOf(hero).iImportant;
    for (uint8_t place = 1; place < places(bot); ++place) {
      const auto entry = bot.find<SC_FormationInfo>(place);
      // A place without a hero counts as 0 and so is filled before any other. For a hero of
      // quality 5 and places with 4, 0 and 3, the second of them is chosen.
      const auto card = entry ? bot.find<SC_CardInit>(entry->cardId) : std::nullopt;
      const int own = card ? rowOf(*card).iImportant : 0;
      if (own < quality) weakest = place, quality = own;
    }
    // Heroes come in falling quality, so where this one finds no weaker place, those after him
    // can't either.
    if (weakest == 0) break;
    // If somebody of the same kind reinforces, he is taken out first, with 0 in his place, so that
    // the kind isn't in both.
    const auto reinforcing = bot.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{}).cardId;
    for (uint8_t i = 0; i < reinforcing.size(); ++i)
      if (const auto card = bot.find<SC_CardInit>(reinforcing.at(i));
          card && card->tempId == hero.tempId)
        bot.ask(Command::CS_ReinforceFight, i, int64_t{0});
    bot.ask(Command::CS_FormationChangeCard, weakest, hero.id);
  }
  // Done even if nobody changed, since the order of places may still differ from the wanted one.
  arrange(bot);
}

// Fates that heroes who fight have while all of these are with them.
int countFates(const std::vector<TeamPoolDT>& places, const std::set<int>& kinds) {
  int count = 0;
  // The place is passed along so that fates that ask for things can be judged too; kinds answers
  // for heroes.
  for (const TeamPoolDT& place : places)
    for (const CardFate& fate : f_GetCardFates(place.m_CardPoolDT->m_iTempleteId(), &place,
                                               [&](int kind) { return kinds.contains(kind); }))
      count += fate.isOk;
  return count;
}

// All whom these fates ask for, beside things.
std::set<int> companionsOf(const std::vector<TeamPoolDT>& places) {
  std::set<int> kinds;
  // Just the rows of the fates matter here, not whether they are fulfilled, so neither a place nor
  // a test is given.
  for (const TeamPoolDT& place : places)
    for (const CardFate& fate : f_GetCardFates(place.m_CardPoolDT->m_iTempleteId(), nullptr, {}))
      for (const int kind : f_GetFateGoods(*fate.row)) kinds.insert(kind);
  return kinds;
}

// Those with whom most fates come true.
std::vector<int64_t> bestReinforcements(const Bot& bot) {
  const std::vector<TeamPoolDT> places = server::heroesOf(bot.player());
  const std::vector<SC_CardInit> heroes = heroesInTurn(bot);
  const std::set<int> companions = companionsOf(places);
  std::set<int> present = kindsThatFight(bot);
  std::vector<int64_t> best;
  // Filled one place at a time: each choice counts as present for the next, and is not revised
  // later.
  for (int place = eReinforcePos_B1; place <= eReinforcePos_B6; ++place) {
    // Ends at the first place that his level doesn't open yet.
    if (bot.level() < f_GetReinforcePosOpenLevel(static_cast<EM_ReinforcePos>(place))) break;
    const int fatesNow = countFates(places, present);
    // Starting below 0 lets the first candidate in even when no fate comes true. Only more fates
    // replace him, so the better hero wins a tie. With 3, 5 and 5 fates the second is chosen.
    int most = -1;
    SC_CardInit next;
    for (const SC_CardInit& hero : heroes) {
      if (present.contains(hero.tempId)) continue;
      std::set<int> with = present;
      with.insert(hero.tempId);
      // Counting fates is the long part. A kind that no fate asks for can't change the number, so
      // the present one is used for it.
      const int fates = companions.contains(hero.tempId) ? countFates(places, with) : fatesNow;
      if (fates > most) most = fates, next = hero;
    }
    // Nobody is left whose kind isn't present already.
    if (most < 0) break;
    present.insert(next.tempId);
    best.push_back(next.id);
  }
  return best;
}

void reinforce(Bot& bot) {
  const std::vector<int64_t> best = bestReinforcements(bot);
  // A function and not a value, because each request below may change who is there.
  const auto now = [&] { return bot.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{}).cardId; };
  for (uint8_t place = 0; place < best.size(); ++place) {
    // It matters who reinforces, not at which place. With A, B and C wanted and C, X and nobody
    // there, C stays, A replaces X, and B takes the third place.
    if (std::ranges::count(best, now().at(place)) > 0) continue;
    const auto next = std::ranges::find_if(
        best, [&](int64_t hero) { return std::ranges::count(now(), hero) == 0; });
    bot.ask(Command::CS_ReinforceFight, place, *next);
  }
}

// The best dress that nobody wears is for the leader.
void wearDress(Bot& bot) {
  // The leader's place must be known by now, as it is used without a check.
  const int64_t leader = bot.find<SC_FormationInfo>()->cardId;
  const auto qualityOf = [](const SC_FashionInfo& dress) {
    return tables().m_FashionableDressSC.f_GetSC(dress.tempId)->iImportant;
  };
  const auto dresses = bot.all<SC_FashionInfo>();
  // Chosen among all the dresses he has. If the best is on the leader already, nothing is asked.
  const auto best = std::ranges::max_element(dresses, {}, qualityOf);
  if (best != dresses.end() && best->equiperId != leader)
    bot.ask(Command::CS_FashionEquip, best->id, leader);
}

// Those whom he will never need, once all places are taken.
void giveUpHeroes(Bot& bot) {
  constexpr int kAll = 6;
  if (std::ssize(heroesOf(bot)) < kAll) return;
  // Those who fight are spared by kind, so their copies stay for breakthroughs and awakening.
  // Those who reinforce are spared by id, so further copies of them can go.
  std::set<int> needed = kindsThatFight(bot);
  const auto reinforcing = bot.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{}).cardId;
  std::vector<int64_t> spare;
  for (const SC_CardInit& card : heroesInTurn(bot))
    if (rowOf(card).iImportant <= kPurple && !needed.contains(card.tempId) &&
        std::ranges::find(reinforcing, card.id) == reinforcing.end())
      spare.push_back(card.id);
  giveUp(bot, EM_ResourceType::Card, spare);
}

// Copies of those who don't fight, for copies of one who does.
void exchangeHeroes(Bot& bot) {
  const std::set<int> fighting = kindsThatFight(bot);
  std::map<int, std::vector<int64_t>> spare;
  for (const SC_CardInit& card : bot.all<SC_CardInit>())
    if (!fighting.contains(card.tempId) && server::isSpare(bot.player(), card))
      spare[card.tempId].push_back(card.id);
  // The first exchange that fits ends the whole habit, so at most one is asked for in a run, and
  // the lists gathered above aren't used after it.
  for (const auto& [kind, copies] : spare) {
    const ExchangeTerms terms = Exchange::f_GetCardTerms(kind);
    if (terms.iCost == 0 || std::ssize(copies) < terms.iCost || !bot.canPay(terms.szCost)) continue;
    for (int camp = 1; camp <= 4; ++camp)
      for (const ResourceCommonDT& hero : Exchange::f_GetTransmigrationCampArr(kind, camp))
        if (fighting.contains(hero.mResourceId))
          return void(bot.ask(Command::CS_CardTransmigration, hero.mResourceId, terms.iCost,
                              copies[0], copies[1]));
  }
}

// --- What they learn ---

bool lacksOnlySilver(const Bot& bot, const CardPoolDT& hero, const CardEvolveDT& next) {
  // Copies are not asked of the leader. Both breakThrough and savings rely on this, so what is
  // saved for is just what can then be bought.
  return hero.m_iLv >= next.iNeedLv && bot.goods(kBreakthroughPill) >= next.iEvolvePill &&
         (hero.isLeader() || copiesOf(bot, hero) >= next.iNeedCardNum);
}

void breakThrough(Bot& bot) {
  for (const auto& hero : heroesOf(bot))
    if (const CardEvolveDT* next = hero->m_NextEvolveDT())
      if (lacksOnlySilver(bot, *hero, *next) && bot.has(eUserAttr_Money) >= next->iMoney)
        bot.ask(Command::CS_CardEvolve, hero->iId());
}

// Up to his own level, as far as stones and silver go.
void teach(Bot& bot) {
  for (const auto& hero : heroesOf(bot)) {
    if (hero->isLeader() || hero->m_iLv >= bot.level()) continue;
    // What is missing up to his own level, less what the hero has already. At level 10 with 50
    // points, a goal of 12 and steps of 100 and 120, it is 170.
    int64_t need = -hero->m_iExp;
    for (int lv = hero->m_iLv; lv < bot.level(); ++lv) need += hero->CountNeedExp(lv);
    // Negative when he has less than his savings. The clamp below then makes the number of stones
    // 0.
    int64_t silver = bot.has(eUserAttr_Money) - savings(bot);
    CardFoods foods;
    for (auto* food = foods.food.data(); const int kind : {116, 127, 128, 129}) {
      const int effect = tables().m_BaseGoodsSC.f_GetSC(kind)->iEffectData;
      // A point of experience costs one silver. The need is rounded up and the silver down: for
      // 170 points, stones of 50 and 160 silver, 4 are needed but 3 can be paid for. The clamp
      // then keeps to what is in the bag, and to 0 once the need is met.
      const int64_t wanted = std::min((need + effect - 1) / effect, silver / effect);
      const int num = static_cast<int>(std::clamp<int64_t>(wanted, 0, bot.goods(kind)));
      if (num == 0) continue;
      need -= int64_t{num} * effect;
      silver -= int64_t{num} * effect;
      *food++ = {bot.stackOf(kind), num};
    }
    const bool hasLearnt = hero->m_iExp >= hero->CountNeedExp(hero->m_iLv);  // by former stones
    if (hasLearnt || foods.food.front().num > 0) bot.ask(Command::CS_CardLvUp, hero->iId(), foods);
  }
}

void raiseDestiny(Bot& bot) {
  // There must be at least one hero who fights, as min needs something to choose from.
  const auto lowest = std::ranges::min(heroesOf(bot), {}, &CardPoolDT::uSkyDestinyLv);
  const CardSkyDestinyDT* next = SkyDestiny::f_GetNextDT(lowest->uSkyDestinyLv);
  // Rounded down: 47 stones at 10 a try are 4 tries. Without a next step it is 0, and nothing is
  // asked.
  const int tries = next ? bot.goods(SkyDestiny::kStone) / next->iGoodsNum : 0;
  if (tries > 0)
    bot.ask(Command::CS_CardSkyDestiny, lowest->iId(), std::min(tries, SkyDestiny::kMostTries));
}

int awakenItems(const Bot& bot, int kind) {
  const auto bag = bot.all<SC_AwakenEquipInfo>();
  const auto stack = std::ranges::find(bag, kind, &SC_AwakenEquipInfo::tempId);
  return stack == bag.end() ? 0 : stack->num;
}

// He makes one of others when he has none.
bool hasAwakenItem(Bot& bot, int kind) {
  if (awakenItems(bot, kind) > 0) return true;
  const AwakenEquipDT& item = *tables().m_AwakenEquipSC.f_GetSC(kind);
  const std::pair<int, int> parts[] = {{item.iSynthesisId1, item.iSynthesisNum1},
                                       {item.iSynthesisId2, item.iSynthesisNum2},
                                       {item.iSynthesisId3, item.iSynthesisNum3},
                                       {item.iSynthesisId4, item.iSynthesisNum4}};
  // A part with id 0 is unused and counts as there. The parts themselves are not made from others.
  const bool hasAll = std::ranges::all_of(parts, [&](const auto& part) {
    return part.first == 0 || awakenItems(bot, part.first) >= part.second;
  });
  // An item without a first part can't be made. Without this check its four unused parts would
  // pass for complete.
  return item.iSynthesisId1 != 0 && hasAll && bot.has(eUserAttr_Money) >= item.iMoenyNum &&
         bot.ask(Command::CS_AwakenEquipSynthesis, kind, 1);
}

void awaken(Bot& bot) {
  for (const auto& hero : heroesOf(bot)) {
    const AwakenCardDT* next = hero->m_NextAwakenCardDT();
    if (!next || hero->m_iLv < next->iCardNeedLv) continue;
    const int items[] = {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4};
    bool isReady = true;
    // A missing item doesn't end the loop, so the others are still put in place now. isReady stays
    // true only if each place that needs an item has it, from before or by this loop.
    for (uint8_t place = 0; place < std::size(items); ++place)
      if (items[place] != 0 && !hero->isAwakenPlaced(place))
        isReady &= hasAwakenItem(bot, items[place]) &&
                   bot.ask(Command::CS_CardAwakenEquip, hero->iId(), place);
    // The leader pays double the pills, and no copies: 40 where another hero pays 20.
    const int pills = next->iNeedGoods * (hero->isLeader() ? 2 : 1);
    if (isReady && bot.goods(kAwakeningPill) >= pills &&
        bot.has(eUserAttr_Money) >= next->iNeedMoeny &&
        (hero->isLeader() || copiesOf(bot, *hero) >= next->iNeedCard))
      bot.ask(Command::CS_CardAwaken, hero->iId());
  }
}

void raiseArtifact(Bot& bot) {
  const auto lowest = std::ranges::min(heroesOf(bot), {}, &CardPoolDT::m_ArtifactLv);
  // One step in a run, for the lowest one. There may be no row after the last level, so it is
  // checked before its costs are read.
  const ArtifactDT* next = tables().m_ArtifactSC.f_GetSC(lowest->m_ArtifactLv + 1);
  if (next && lowest->m_ArtifactLv < CardPool::f_GetArtifactLvMax(bot.level()) &&
      bot.goods(next->iItemId) >= next->iItemNum)
    bot.ask(Command::CS_CardArtifactUpgrade, lowest->iId());
}

void lightFormation(Bot& bot) {
  const auto canLight = [&] {
    // Read again at each turn, so the loop below goes on from the formation just lit. It ends when
    // no row is left, the goods run short or a request is refused.
    const int next = bot.find<SC_BattleForm>().value_or(SC_BattleForm{}).id + 1;
    const BattleFormationsDT* row = tables().m_BattleFormationsSC.f_GetSC(next);
    return row && bot.goods(row->iActivePorpID) >= row->iActivePorpCount;
  };
  while (canLight() && bot.ask(Command::CS_BattleFormation)) {
  }
}

void studyTactics(Bot& bot) {
  // This copy is from before the study, so the new tactic is counted in below with + 1.
  const TacticalInfo known = bot.find<TacticalInfo>().value_or(TacticalInfo{});
  const TacticalDT* next = tables().m_TacticalSC.f_GetSC(known.maxFormatId + 1);
  if (!next || bot.goods(kTacticPage) < next->iNeedConsume) return;
  bot.ask(Command::CS_TacticalStudy);
  std::array<uint8_t, 6> used{};
  // The first six tactics at most, in order. With 3 known before, the study makes it 4, and the
  // slots become 1, 2, 3, 4, 0, 0.
  for (uint8_t i = 0; i < std::min<std::size_t>(used.size(), known.maxFormatId + 1); ++i)
    used.at(i) = i + 1;
  if (used != known.formatInfo)
    bot.ask(Command::CS_TacticalUse, used[0], used[1], used[2], used[3], used[4], used[5]);
}

}  // namespace

void combineHeroes(Bot& bot) {
  for (const SC_CardFragmentInfo& part : bot.all<SC_CardFragmentInfo>()) {
    const CardFragmentDT* row = tables().m_CardFragmentSC.f_GetSC(part.tempId);
    // Rounded down, so what is not enough for one more hero stays in the bag.
    if (part.iNum >= row->iNeedNum)
      bot.ask(Command::CS_CardSynthesis, part.tempId, part.iNum / row->iNeedNum);
  }
}

void giveUp(Bot& bot, EM_ResourceType type, const std::vector<int64_t>& ids) {
  // Sent in lots that fit into one request. If a lot were 5, then 12 ids would go as 5, 5 and 2.
  // An empty list sends nothing. The ids must be of the type given.
  for (std::size_t first = 0; first < ids.size(); first += kMostRecycled) {
    Recycled things;
    std::ranges::copy(std::span(ids).subspan(first) | std::views::take(kMostRecycled),
                      things.ids.begin());
    bot.ask(Command::CS_Recycle, static_cast<uint8_t>(type), things);
  }
}

// The price of the cheapest breakthrough that lacks nothing but silver, or 0 if there is none.
// Teaching, strengthening and feeding leave this much alone. With 5000 and 3000 it is 3000.
int savings(const Bot& bot) {
  int least = 0;
  for (const auto& hero : heroesOf(bot))
    if (const CardEvolveDT* next = hero->m_NextEvolveDT())
      if (lacksOnlySilver(bot, *hero, *next))
        least = least == 0 ? next->iMoney : std::min(least, next->iMoney);
  return least;
}

Habits heroHabits() {
  // Breakthroughs stand before hero levels and take their silver first, if the habits are followed
  // in this order.
  return {{"recruiting", 1, recruit},
          {"heroes of fragments", 1, combineHeroes},
          {"line-up", 1, lineUp},
          {"reinforcements", OpenReinforceLevel, reinforce},
          {"dresses", 1, wearDress},
          {"exchanging heroes", TransmigrationCard, exchangeHeroes},
          {"heroes given up", 1, giveUpHeroes},
          {"breakthroughs", 1, breakThrough},
          {"hero levels", 1, teach},
          {"battle formation", BattleFormLevel, lightFormation},
          {"sky destiny", CardSky, raiseDestiny},
          {"awakening", CardAwaken, awaken},
          {"artifacts", kArtifacts, raiseArtifact},
          {"tactics", TariningLevel, studyTactics}};
}

}  // namespace month
