// Recruiting heroes, and exchanging heroes and treasures for others.
#include "cards/exchange/exchange.h"
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/spare.h"
#include "shop/shop_lottery_pool.h"
#include "tables/cards/card.h"
#include "tables/equipment/treasure.h"

namespace server {

namespace {

using enum EM_ResourceType;

// --- Recruiting ---

void putFreeDrawsRight(Player& player) {
  // A record is put back only where putRight() reports true for its time.
  for (SC_ShopLotteryInfo& info : player.all<SC_ShopLotteryInfo>())
    if (player.realm.clock.putRight(info.lastFreeTime)) player.put(info);
}

// Adds a fresh record for each kind the player has none of; those he has keep their counts and
// times.
int32_t tellRecruiting(Player& player, ReadBuf& /*request*/) {
  for (const ShopLotteryDT* row : gameData().m_ShopLotterySC.f_GetAll())
    if (!player.find<SC_ShopLotteryInfo>(row->iId)) player.put(SC_ShopLotteryInfo{row->iId});
  return OR_Succeed;
}

// One draw in tickets or ingots, ten in tickets or ingots.
enum Way { OneForTickets = 1, OneForSycee, TenForTickets, TenForSycee };

// The second argument steers the price: 0 asks for one in ingots, a full round for one in tickets.
// If the price still comes out in the other currency, this kind can't be paid in the way asked
// for, and the request is refused.
int32_t payForDraws(Player& player, const ShopLotteryPoolDT& kind, Way way) {
  const bool isSycee = way == OneForSycee || way == TenForSycee;
  const auto mode = way >= TenForTickets ? EM_BuyMode::BuyTen : EM_BuyMode::BuyOne;
  const RecruitCost cost = kind.f_GetCost(mode, isSycee ? 0 : ShopLotteryPoolDT::kRound);
  return cost.isSycee() == isSycee ? takeCosts(player, {cost.price}) : eOR_ParamErr;
}

// The last draw of each round comes from the better pool.
int32_t recruit(Player& player, ReadBuf& request) {
  const ShopLotteryDT* row = tables().m_ShopLotterySC.f_GetSC(request.f_ReadInt());
  const int way = request.f_ReadByte();
  const bool isFree = request.f_ReadByte() != 0;
  // The range is checked on the plain number, before it is cast to a Way.
  if (!row || way < OneForTickets || way > TenForSycee) return eOR_ParamErr;
  SC_ShopLotteryInfo info =
      player.find<SC_ShopLotteryInfo>(row->iId).value_or(SC_ShopLotteryInfo{row->iId});
  ShopLotteryPoolDT kind;
  kind.iId(row->iId);
  kind.shopLotteryDT = row;
  // The kind needs its row and the player's record before it can tell a price or the time left
  // until a free draw.
  kind.f_UpdateInfo(info);

  const int now = player.realm.clock.seconds();
  if (isFree) {
    // Single draws alone can be free, and the time left must be below 0; exactly 0 is still too
    // early.
    if (way >= TenForTickets || kind.f_GetFreeLeft(now) >= 0) return eOR_NotyetFreeTime;
    info.lastFreeTime = now;
  } else if (const int32_t paid = payForDraws(player, kind, static_cast<Way>(way));
             paid != OR_Succeed) {
    return paid;
  }
  // Set after paying, so the price of this draw was still worked out from the old value. Free
  // draws and tickets leave it alone.
  if (!isFree && way == OneForSycee) info.totalHalfTimes = 1;
  const int draws = way >= TenForTickets ? ShopLotteryPoolDT::kRound : 1;
  for (int i = 0; i < draws; ++i) {
    // The total runs on over requests and is raised before the test. With rounds of ten and 7
    // draws behind him, the third from now is the better one, and ten at once hold exactly one
    // such draw wherever they start.
    const bool isLastOfRound = ++info.totalTimes % ShopLotteryPoolDT::kRound == 0;
    for (const auto& [type, id, num] :
         drawAward(player, isLastOfRound ? row->iExtraPoolId : row->iPoolId))
      player.give(static_cast<EM_ResourceType>(type), id, num);
  }
  // The counts changed in a copy, so they must be stored once all draws are done.
  player.put(info);
  constexpr int kNormal = 1;  // row of the recruiting table
  const bool isSuperior = row->iId != kNormal;
  note(player, isSuperior ? Deed::SuperiorRecruit : Deed::NormalRecruit, draws);
  if (isSuperior && draws > 1) note(player, Deed::SuperiorTen);
  return OR_Succeed;
}

// --- Exchanges ---

// Takes the spare copies that a request names. Gives their kind; 0 when one is none, or another.
template <class Piece>
int takeCopies(Player& player, ReadBuf& request, int count) {
  // Each piece is removed as soon as it has passed, so an id named twice isn't found the second
  // time and gives 0. A count below 1 gives 0 as well.
  int kind = 0;
  for (int i = 0; i < count; ++i) {
    const auto piece = player.find<Piece>(request.f_ReadLong());
    if (!piece || !isSpare(player, *piece)) return 0;
    if (i > 0 && piece->tempId != kind) return 0;
    kind = piece->tempId;
    player.remove<Piece>(piece->id);
  }
  return kind;
}

int32_t exchangeHeroes(Player& player, ReadBuf& request) {
  // The order of reading matters: the target and the count come first, then takeCopies() reads
  // that many ids.
  const int target = request.f_ReadInt(), count = request.f_ReadInt();
  const int kind = takeCopies<SC_CardInit>(player, request, count);
  if (kind == 0) return eOR_CardError;
  const ExchangeTerms terms = Exchange::f_GetCardTerms(kind);
  const CardDT* hero = tables().m_CardSC.f_GetSC(target);
  // What is offered depends on the kind given away and on the camp of the hero wanted. An unknown
  // target leaves the list empty and is refused below.
  const AwardList offered =
      hero ? Exchange::f_GetTransmigrationCampArr(kind, hero->iCardCamp) : AwardList();
  const bool isOffered =
      std::ranges::find(offered, ResourceCommonDT(Card, target, 1)) != offered.end();
  // The count must match the terms exactly; more copies than needed are refused too.
  if (!isOffered || count != terms.iCost) return eOR_ParamErr;
  player.give(Card, target, 1);
  return takeCosts(player, terms.szCost);
}

int32_t exchangeTreasures(Player& player, ReadBuf& request) {
  constexpr int kOrange = 5;
  const int fragment = request.f_ReadInt(), count = request.f_ReadInt();
  const TreasureDT* kind =
      tables().m_TreasureSC.f_GetSC(takeCopies<SC_TreasureInfo>(player, request, count));
  if (!kind || kind->iImportant != kOrange) return eOR_TreasureError;
  // Here the terms go by the fragment wanted, while heroes go by the kind given away. A cost of 0
  // means that there is no such exchange.
  const ExchangeTerms terms = Exchange::f_GetFragmentTerms(fragment);
  if (terms.iCost == 0 || count != terms.iCost) return eOR_ParamErr;
  player.give(TreasureFragment, fragment, 1);
  return takeCosts(player, terms.szCost);
}

}  // namespace

void addRecruiting(Realm& realm) {
  realm.payWhenDue(putFreeDrawsRight);
  realm.on(SocketCommand::CS_CardTransmigration, exchangeHeroes);
  realm.on(SocketCommand::CS_TreasureTransmigration, exchangeTreasures);
  realm.on(SocketCommand::CS_ShopLotteryInfo, tellRecruiting);
  realm.on(SocketCommand::CS_ShopLotteryBuy, recruit);
}

}  // namespace server
