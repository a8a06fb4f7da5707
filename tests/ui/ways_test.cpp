// Whether each way in the tables leads to a place that has the thing.
#include <set>

#include "playerdata/award_pool.h"
#include "support/pools_test.h"
#include "tables/activities/signed.h"
#include "tables/base/sc_pool.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/game/get_way.h"
#include "tables/legion/legion_shop.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/reputation_shop.h"
#include "tables/shop/running_man_shop.h"
#include "tables/shop/shop_rand_goods.h"
#include "tables/shop/shop_resource.h"
#include "tables/shop/vip_gift.h"
#include "ui/getway/get_ways.h"

namespace {

using Things = std::set<int>;
using Place = std::pair<std::string_view, int>;  // a page and its tab

// The things of a shop with one thing in each row. The member pointer names the column, since the
// shops call it differently.
template <class Row, class Thing>
Things sold(const TableOf<Row>& shop, Thing thing) {
  Things things;
  for (const Row* row : shop.f_GetAll()) things.insert(row->*thing);
  return things;
}

// Only the id is kept, not type or amount, so a place counts as having a thing whatever number of
// it is given.
void add(Things& things, const AwardList& awards) {
  for (const ResourceCommonDT& award : awards) things.insert(award.mResourceId);
}

// For tables that write several awards into one text, which has to be read before the ids can be
// taken.
template <class Row>
Things given(const TableOf<Row>& table, RowText Row::* awards) {
  Things things;
  for (const Row* row : table.f_GetAll()) add(things, readAwards(row->*awards));
  return things;
}

// What can come out of a draw stands in the award pool, not in a shop table. The pools have to be
// there before this is called.
Things drawn(std::initializer_list<int> awardIds) {
  Things things;
  for (const int id : awardIds) add(things, pools().m_AwardPool->f_GetAwardPoolDTByAwardId(id));
  return things;
}

// All stores share one table, and iSetId tells whose row it is.
Things changing(int store) {
  Things things;
  for (const ShopRandGoodsDT* row : tables().m_ShopRandGoodsSC.f_GetAll())
    if (row->iSetId == store) things.insert(row->iGoodsId);
  return things;
}

// Places whose things stand in tables.
std::map<Place, Things> places() {
  const SC_Pool& all = tables();
  return {
      {{"ShopPage", 1}, drawn({3001, 3002, 3003, 3004})},
      {{"ShopPage", 2}, sold(all.m_ShopResourceSC, &ShopResourceDT::iTempId)},
      {{"ShopCommonPage", 1}, changing(1)},
      {{"ShopCommonPage", 2}, changing(2)},
      {{"ShopMutiCommonPage", 3}, sold(all.m_ReputationShopSC, &ReputationShopDT::iSailResID)},
      {{"ShopMutiCommonPage", 4}, sold(all.m_LegionShopSC, &LegionShopDT::iSailResID)},
      {{"ShopMutiCommonPage", 5}, sold(all.m_RunningManShopSC, &RunningManShopDT::iSailResID)},
      {{"ShopMutiCommonPage", 6}, sold(all.m_BattleFeatShopSC, &BattleFeatShopDT::iSailResID)},
      {{"ShopMutiCommonPage", 7},
       sold(all.m_CrossServerBattleShopSC, &CrossServerBattleShopDT::iResourceId)},
      {{"DungeonChapterPage", 4}, given(all.m_DailyPveGateSC, &DailyPveGateDT::szAward)},
      {{"ActivityPage", 1}, sold(all.m_SignedSC, &SignedDT::iAwardID)},
      {{"ActivityPage", 16}, given(all.m_VipGiftSC, &VipGiftDT::szAward)},
  };
}

// The first tabs of this page lead to stages, which are not listed in places(). Tab 4 is listed
// there and is checked like a shop.
bool isStages(const GetWayDT::Way& way) {
  return way.page == "DungeonChapterPage" && way.tab < 4;
}

// The pools are needed as well as the tables, because places() looks up draws in the award pool.
struct WaysTest : test::PoolsTest {};

TEST_F(WaysTest, EachLeadsWhereTheThingIs) {
  // A way to a piece is also good if it leads to the whole thing: for 1300 a place may have 1300
  // or 2300.
  constexpr int kLastThing = 10'000, kFragment = 1000;  // that many behind its piece
  const std::map<Place, Things> all = places();
  int ways = 0;
  for (int thing = 1; thing < kLastThing; ++thing) {
    const GetWayDT* row = tables().m_GetWaySC.f_GetSC(thing);
    if (!row) continue;
    const std::vector<GetWayPageItem> shown = f_GetWays(thing).value();
    for (const GetWayDT::Way& way : row->ways()) {
      const auto place = all.find({way.page, way.tab});
      const auto isShown = [&](const GetWayPageItem& one) {
        return one.mGetWayID == way.page && one.mParam == way.tab;
      };
      // A stage has to be among the ways that are shown for the thing. A page and tab that
      // places() doesn't know passes unchecked; any other must have the thing or the whole it is a
      // piece of.
      const bool isThere = isStages(way) ? std::ranges::any_of(shown, isShown)
                                         : place == all.end() || place->second.contains(thing) ||
                                               place->second.contains(thing + kFragment);
      ways += place != all.end();
      EXPECT_TRUE(isThere) << row->szResName << ": " << way.name;
    }
  }
  // Because unknown places pass, a renamed page or tab could leave the test with nothing to check.
  // This makes sure that enough ways were really compared.
  EXPECT_GT(ways, 100);
}

}  // namespace
