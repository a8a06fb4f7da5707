// The shop of the legions: goods for contribution, and six special ones a day that the members
// share.
#include "net/messages/shop.h"
#include "server/game_data.h"
#include "server/people/legions.h"
#include "server/sales.h"
#include "tables/legion/legion_shop.h"
#include "tables/legion/legion_shop_time_limit.h"

namespace server {

namespace {

// Answers a member's requests about his legion's shop, both for ordinary goods and for the day's
// specials. Ordinary goods go through tellPurchases and sell, with LegionShop as the type that
// their counts are kept under. For specials, specialsFor picks the rows, and sellSpecial picks
// them again before it trades. It then raises two counts, the player's own and the one that the
// realm keeps for his whole legion.
struct LegionShop : Purchases {};
struct LegionSpecials : Purchases {};

// What the members of each legion have bought today, all together.
struct LegionPurchases {
  // By the legion's id, then by the id of the special's row. The realm holds it, so members of one
  // legion use up the same count.
  std::map<int64_t, std::map<int32_t, int32_t>> byLegion;
  FIELDS(byLegion)
};

int32_t askGoods(Player& player, ReadBuf& /*request*/) {
  if (!legionOf(player)) return eOR_LegionNone;
  return tellPurchases<LegionShop, SC_QueryLegionShop>(player, gameData().m_LegionShopSC);
}

int32_t sellGoods(Player& player, ReadBuf& request) {
  constexpr int kLegionLevel = 5;  // what unlocks it
  const LegionShopDT* row = gameData().m_LegionShopSC.f_GetSC(request.f_ReadShort());
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  // The level counts only for rows that open by it: one with an iOpenValue of 6 refuses a legion
  // of level 5.
  if (row && row->iOpenType == kLegionLevel && row->iOpenValue > legion->level)
    return eOR_LevelLimit;
  return sell<LegionShop, SC_QueryLegionShop>(player, row, 1);
}

// --- Special goods ---

// Other ones each day, of those that the legion's level allows.
std::vector<const LegionShopTimeLimitDT*> specialsFor(const Realm& realm, const Legion& legion) {
  constexpr std::size_t kPlaces = 6;
  std::vector<const LegionShopTimeLimitDT*> all;
  // Ids have to run from 1 without a gap, as the first missing one ends the search.
  for (int id = 1; const auto* row = gameData().m_LegionShopTimeLimitSC.f_GetSC(id); ++id)
    if (row->iTroopsLevel <= legion.level) all.push_back(row);
  // This also keeps an empty list away from the modulo below, and a short one from being padded
  // with null pointers by resize.
  if (all.size() <= kPlaces) return all;
  // The window moves on by one row a day. With 10 rows, day 23 starts at index 3 and shows 3 to 8,
  // and day 27 shows 7, 8, 9, 0, 1, 2. A legion that rises a level may get more rows, which
  // changes the modulus and so can change the choice within the day.
  std::ranges::rotate(all, all.begin() + realm.clock.day() % std::ssize(all));
  all.resize(kPlaces);
  return all;
}

SC_LegionShopTimeLimitInfo countOf(Player& player, const Legion& legion, int32_t id) {
  return {.id = static_cast<int16_t>(id),
          .pbuyTime = today<LegionSpecials>(player).bought[id],
          .abuyTime = today<LegionPurchases>(player.realm).byLegion[legion.id][id]};
}

int32_t askSpecials(Player& player, ReadBuf& /*request*/) {
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  std::vector<SC_LegionShopTimeLimitInfo> told;
  for (const auto* row : specialsFor(player.realm, *legion))
    told.push_back(countOf(player, *legion, row->iId));
  player.push(told);
  return OR_Succeed;
}

int32_t sellSpecial(Player& player, ReadBuf& request) {
  const int id = request.f_ReadInt();
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  const auto specials = specialsFor(player.realm, *legion);
  const auto found = std::ranges::find(specials, id, &LegionShopTimeLimitDT::iId);
  // An id that is not among today's rows for this legion's level ends here, whatever the client
  // still shows.
  if (found == specials.end()) return eOR_ParamErr;
  const LegionShopTimeLimitDT& row = **found;
  int32_t& own = today<LegionSpecials>(player).bought[id];
  int32_t& all = today<LegionPurchases>(player.realm).byLegion[legion->id][id];
  if (own >= row.iCanBuyTimes || all >= row.iBuyTimesOfTroops) return eOR_SellOut;
  const auto thing = [](int type, int what, int num) {
    return ResourceCommonDT(static_cast<EM_ResourceType>(type), what, num);
  };
  const Sale sale{.id = id,
                  .thing = thing(row.iSailResTypeID, row.iSailResID, row.iSailResCount),
                  .price = {thing(row.iBuyResTypeID, row.iBuyResID, row.iBuyDiscount)}};
  // Both counts rise only after the trade has gone through, so a refusal uses up nothing.
  if (const int32_t refusal = trade(player, sale, 1)) return refusal;
  ++own;
  ++all;
  player.push(std::vector{countOf(player, *legion, id)});
  return OR_Succeed;
}

}  // namespace

void addLegionShop(Realm& realm) {
  realm.on(LegionSocketCmd::CS_LegionShopInfo, askGoods);
  realm.on(LegionSocketCmd::CS_LegionShop, sellGoods);
  realm.on(LegionSocketCmd::CS_LegionShopTimeLimitIDInfo, askSpecials);
  realm.on(LegionSocketCmd::CS_LegionShopTimeLimit, sellSpecial);
}

}  // namespace server
