// Makes the pools, in an order on which they rely.
#include "playerdata/data_pool.h"

#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/daily/sign_pool.h"
#include "activities/discount/time_discount_pool.h"
#include "activities/funds/open_serv_fund_pool.h"
#include "activities/funds/ten_sycee_pool.h"
#include "activities/funds/week_fund_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "activities/roses/valentines_day_pool.h"
#include "assembly/game_types.h"
#include "battle/record/battle_data_pool.h"
#include "cards/card_fragment_pool.h"
#include "cards/card_pool.h"
#include "cards/fanshionable_dress_pool.h"
#include "challenges/patrol/patrol_pool.h"
#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/tower/running_man_pool.h"
#include "challenges/tower/running_man_shop_pool.h"
#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/dungeon_pool.h"
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "equipment/awaken_equip_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "equipment/treasure_pool.h"
#include "events/festival/consumption_pools.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/festival/new_year_selling_pool.h"
#include "events/festival/new_year_sign_pool.h"
#include "events/festival/recharge_award_pools.h"
#include "events/festival/red_packet_exchange_pool.h"
#include "events/festival/red_packet_task_pool.h"
#include "events/goddress/god_dress_pool.h"
#include "events/seven_activity_task_pool.h"
#include "events/sevenday/every_day_hot_sale_pool.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "events/turntable/turntable_pool.h"
#include "home/broadcast_pool.h"
#include "home/guidance/guidance_pool.h"
#include "home/main_task_pool.h"
#include "home/ranks/rank_list_pool.h"
#include "legion/battle/legion_battle_pool.h"
#include "legion/dungeon/legion_dungeon_pool.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "legion/legion_rank_pool.h"
#include "legion/legion_skill_pool.h"
#include "legion/packets/legion_red_packet_pool.h"
#include "legion/shop/legion_shop_pools.h"
#include "playerdata/award_pool.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "pvp/arena/arena_pool.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "pvp/crossserver/cross_server_battle_pool.h"
#include "services/moments.h"
#include "shop/multi/fixed_shop_pools.h"
#include "shop/pay/first_recharge_pool.h"
#include "shop/pay/recharge_pool.h"
#include "shop/random/shop_store_pool.h"
#include "shop/shop_lottery_pool.h"
#include "shop/shop_resource_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "shop/vip/vip_gift_pool.h"
#include "social/chat/chat_pool.h"
#include "social/friends/friend_pool.h"
#include "social/tasks/task_achv_pool.h"
#include "social/tasks/task_daily_pool.h"
#include "team/battle_form_pool.h"
#include "team/cloth_array_data.h"
#include "team/team_pool.h"
#include "team/visit/view_player_line_up_pool.h"
#include "ui/dialog/dialog_pool.h"
#include "ui/notice/game_notice_pool.h"

// The pool stands in its place before it is set up.
template <class Pool>
void Data_Pool::make(PoolOf<Pool>& place) {
  // Storing the pointer first lets code that f_Init runs find this very pool through pools();
  // stored afterwards, the place would still be empty at that time. The place shares ownership of
  // the pool, and lets go of one that stood there before.
  place.pool_ = std::make_shared<Pool>();
  // Both steps are optional and are chosen while compiling: a pool without an f_Init that can be
  // called with no arguments is just created. Renaming f_Init, or giving it a required parameter,
  // therefore makes the step drop out without an error.
  if constexpr (requires { place->f_Init(); }) place->f_Init();
  // Comes after f_Init, so that messages are registered for a pool that has already been set up.
  if constexpr (requires { place->RegSocketMessage(); }) place->RegSocketMessage();
}

// Builds the pools of one player from nothing. It is run from the list that registerPlayerData
// fills, and can run again and again: the same Data_Pool is emptied and refilled, and one pool is
// completely set up before the next is created.
void Data_Pool::f_InitPool() {
  // A reference, because the one object behind pools() has to change. A copy would be filled and
  // thrown away while everyone else went on with the old pools.
  Data_Pool& all = pools();
  // Emptying all places before the first make, instead of replacing them one by one, means that a
  // pool which looks too far down finds an empty place and not old data. While m_CardPool is set
  // up, for example, m_TeamPool is still empty.
  all = {};  // nothing of the last account is left
  // While a pool is set up it can use those above it.
  make(all.m_UserData);
  // A new pool belongs below each pool that its f_Init or RegSocketMessage reads. A pool of
  // Data_Pool without a line in this list is not filled by this function, and stays empty after
  // the reset above.
  make(all.m_CardPool);
  make(all.m_BaseGoodsPool);
  make(all.m_CardFragmentPool);
  make(all.m_ShopResourcePool);
  make(all.m_ShopLotteryPool);
  make(all.m_TeamPool);
  make(all.m_ClosethArrayData);
  make(all.m_ViewPlayerLineUpPool);
  make(all.m_DungeonPool);
  make(all.m_AwardPool);
  make(all.m_EquipPool);
  make(all.m_EquipFragmentPool);
  make(all.m_TreasurePool);
  make(all.m_TreasureFragmentPool);
  make(all.m_AwakenEquipPool);
  make(all.m_GeneralPlayerPool);
  make(all.m_FriendPool);
  make(all.m_BattleFormPool);
  make(all.m_BattleDataPool);
  make(all.m_GrabTreasurePool);
  make(all.m_GameNoticePool);
  make(all.m_FanshionableDressPool);
  make(all.m_BlockWordPool);
  make(all.m_DialogPool);
  // From here on a pool can reach the red dots during its own setup. For those above, from
  // m_UserData to m_DialogPool, this place is still empty at that time, so their setup must do
  // without it.
  make(all.m_ReddotMessagePool);
  make(all.m_LegionSkillPool);
  // The pools from m_LegionPlayerPool down can ask about membership while they are set up;
  // m_LegionSkillPool, one line up, cannot.
  make(all.m_LegionInfor);
  make(all.m_LegionPlayerPool);
  make(all.m_LegionRankPool);
  make(all.m_LegionRedPacketPool);
  make(all.m_LegionDungeonPool);
  make(all.m_LegionBattlePool);
  make(all.m_ShopLegionPool);
  make(all.m_ShopTimeLimitPool);
  make(all.m_MainTaskPool);
  make(all.m_GuidancePool);
  make(all.m_BroadcastPool);
  make(all.m_BroadcastNoticePool);
  make(all.m_SevenActivityTaskPool);
  make(all.m_EveryDayHotSalePool);
  make(all.m_HistoryConstPool);
  make(all.m_TotalConsumptionPool);
  make(all.m_SingleRechargePool);
  make(all.m_MutiRechargePool);
  make(all.m_NewYearActivityPool);
  make(all.m_NewYearSellingPool);
  make(all.m_NewYearSignPool);
  make(all.m_RedPacketExchangePool);
  make(all.m_RedPacketTaskPool);
  make(all.m_SkyFortunePool);
  make(all.m_GodDressPool);
  make(all.m_TurntablePool);
  make(all.m_RankListPool);
  make(all.m_DailyPveInfoPool);
  make(all.m_TariningAndTacticalPool);
  make(all.m_PatrolPool);
  make(all.m_RebelArmyPool);
  make(all.m_RunningManPool);
  make(all.m_RunningManShopPool);
  make(all.m_ChatPool);
  make(all.m_TaskDailyPool);
  make(all.m_TaskAchvPool);
  make(all.m_ArenaPool);
  make(all.m_CrossServerBattlePool);
  make(all.m_CardBattlePool);
  make(all.m_RechargePool);
  make(all.m_FirstRechargePool);
  make(all.m_ShopGiftPool);
  make(all.m_VipGiftPool);
  make(all.m_ShopStorePool);
  make(all.m_shopReputationPool);
  make(all.m_CrossServerBattleShopPool);
  make(all.m_ActivityCommonData);
  make(all.m_SignPool);
  make(all.m_OnlineAwardPool);
  make(all.m_OpenServFundPool);
  make(all.m_TenSyceePool);
  make(all.m_WeekFundPool);
  make(all.m_RankGiftPool);
  make(all.m_TimeDiscountPool);
  // Being last, it can use each pool above in its setup, but none of them can use it in theirs.
  make(all.m_ValentinesDayPool);
}

// Only adds to two lists and makes no pool itself. It is meant to be called once: a second call
// would add both entries again, and a change of player would then build all the pools twice.
void registerPlayerData() {
  moments().playerChanges.push_back(&Data_Pool::f_InitPool);
  // What the buttons of the next scene show is counted there.
  moments().sceneEnds.push_back([] {
    // The pool is looked up when the scene ends and not captured here, because f_InitPool puts a
    // new one in its place. The check covers a scene that ends before the pools have been made.
    if (pools().m_ReddotMessagePool) pools().m_ReddotMessagePool->f_Clear();
  });
}
