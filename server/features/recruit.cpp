// Getting heroes: recruiting them, making them of fragments, and exchanging others for them.
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "shop/shop_lottery_pool.h"
#include "tables/base/tables_in_use.h"
#include "tables/card_fragment.h"

namespace server {

namespace {

using enum EM_ResourceType;

// With at most 999 in one request, iNeedNum * count fits into 32 bits for any iNeedNum up to about
// 2.1 million.
constexpr int kMostAtOnce = 999;

int32_t compose(Player& player, ReadBuf& request) {
  const CardFragmentDT* kind = gameData().m_CardFragmentSC.f_GetSC(request.f_ReadInt());
  const int count = request.f_ReadInt();
  if (!kind || count < 1 || count > kMostAtOnce) return eOR_ParamErr;
  player.give(Card, kind->iNewCardId, count);
  return takeCosts(player, {{CardFragment, kind->iId, kind->iNeedNum * count}});
}

// --- Recruiting ---

int32_t tellRecruiting(Player& player, ReadBuf& /*request*/) {
  // A blank record is put only where the player has none for that row, so counters and free times
  // already stored are not reset by asking again.
  for (const ShopLotteryDT* row : gameData().m_ShopLotterySC.f_GetAll())
    if (!player.find<SC_ShopLotteryInfo>(row->iId)) player.put(SC_ShopLotteryInfo{row->iId});
  return OR_Succeed;
}

// One draw in tickets or ingots, ten in tickets or ingots.
enum Way { OneForTickets = 1, OneForSycee, TenForTickets, TenForSycee };

int32_t payForDraws(Player& player, const ShopLotteryPoolDT& kind, Way way) {
  const bool isSycee = way == OneForSycee || way == TenForSycee;
  // This comparison, like those in recruit, relies on both ways for ten standing after both ways
  // for one in the enum.
  const auto mode = way >= TenForTickets ? EM_BuyMode::BuyTen : EM_BuyMode::BuyOne;
  // The second argument steers f_GetCost: 0 for the ingot ways, and kRound, enough for ten draws,
  // for the ticket ways.
  const RecruitCost cost = kind.f_GetCost(mode, isSycee ? 0 : ShopLotteryPoolDT::kRound);
  // The cost must come back in the currency that the request named. Otherwise the request is
  // refused and nothing is taken.
  return cost.isSycee() == isSycee ? takeCosts(player, {cost.price}) : eOR_ParamErr;
}

// The last draw of each round comes from the better pool.
int32_t recruit(Player& player, ReadBuf& request) {
  // The object has a name so that it lives until recruit returns; a temporary would be gone before
  // tables() is called on the next line.
  const TablesInUse ours(gameData());
  const ShopLotteryDT* row = tables().m_ShopLotterySC.f_GetSC(request.f_ReadInt());
  const int way = request.f_ReadByte();
  const bool isFree = request.f_ReadByte() != 0;
  // The range is checked while way is still a plain int, before it is cast to Way for payForDraws.
  if (!row || way < OneForTickets || way > TenForSycee) return eOR_ParamErr;
  SC_ShopLotteryInfo info =
      player.find<SC_ShopLotteryInfo>(row->iId).value_or(SC_ShopLotteryInfo{row->iId});
  ShopLotteryPoolDT kind;
  kind.iId(row->iId);
  kind.shopLotteryDT = row;
  // The pool must have the row and the player's record before it is asked for free time or costs.
  kind.f_UpdateInfo(info);

  const int now = player.realm.clock.seconds();
  if (isFree) {
    // Only a single draw can be free, and only once f_GetFreeLeft is negative; exactly 0 still
    // counts as waiting.
    if (way >= TenForTickets || kind.f_GetFreeLeft(now) >= 0) return eOR_NotyetFreeTime;
    info.lastFreeTime = now;
  } else if (const int32_t paid = payForDraws(player, kind, static_cast<Way>(way));
             paid != OR_Succeed) {
    return paid;
  }
  // This is set after payment, so the price was worked out while the record in kind still had the
  // old value.
  if (!isFree && way == OneForSycee) info.totalHalfTimes = 1;
  const int draws = way >= TenForTickets ? ShopLotteryPoolDT::kRound : 1;
  for (int i = 0; i < draws; ++i) {
    // The count runs on across requests, and free draws count too. With 8 draws behind him, ten
    // more are numbers 9 to 18, and number 10 uses iExtraPoolId. Any ten draws in a row therefore
    // contain exactly one from that pool.
    const bool isLastOfRound = ++info.totalTimes % ShopLotteryPoolDT::kRound == 0;
    for (const auto& [type, id, num] :
         drawAward(player, isLastOfRound ? row->iExtraPoolId : row->iPoolId))
      player.give(static_cast<EM_ResourceType>(type), id, num);
  }
  // info is a copy, so the new counters last only through this put. Each refusal above returns
  // before it and leaves the stored record as it was.
  player.put(info);
  return OR_Succeed;
}

}  // namespace

void addRecruiting(Realm& realm) {
  realm.on(SocketCommand::CS_CardSynthesis, compose);
  realm.on(SocketCommand::CS_ShopLotteryInfo, tellRecruiting);
  realm.on(SocketCommand::CS_ShopLotteryBuy, recruit);
}

}  // namespace server
