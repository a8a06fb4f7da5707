// The one place where the player's state lives between the server's messages.
//
//   #include "playerdata/base_goods_pool.h"   the pool that you use
//   #include "playerdata/data_pool.h"
//
//   const int pills = pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(kEnergyPill);
//   for (const auto& goods : pools().m_BaseGoodsPool->f_GetAll()) ...
//
// A new pool has its line below, and one in assembly/pools.cpp; list_pool.h tells how it is
// written.
#pragma once

#include <memory>

#include "framework/engine.h"

// A pool, or none before it is made. Using one that is not there raises GoneError; ask for it first
// where that may happen:
//   if (pools().m_ArenaPool) ...
template <class Pool>
class PoolOf {
 public:
  explicit operator bool() const { return pool_ != nullptr; }
  Pool* operator->() const { return &**this; }
  Pool& operator*() const {
    if (!pool_) throw GoneError(typeName(typeid(Pool)) + " 还没有建立");
    return *pool_;
  }

 private:
  friend class Data_Pool;
  std::shared_ptr<Pool> pool_;
};

class Data_Pool {
 public:
  // Makes all pools anew: when the tables are there, and when another account plays.
  static void f_InitPool();

  PoolOf<class UserDataUnit> m_UserData;
  PoolOf<class CardPool> m_CardPool;
  PoolOf<class BaseGoodsPool> m_BaseGoodsPool;
  PoolOf<class CardFragmentPool> m_CardFragmentPool;
  PoolOf<class ShopResourcePool> m_ShopResourcePool;
  PoolOf<class ShopLotteryPool> m_ShopLotteryPool;
  PoolOf<class TeamPool> m_TeamPool;
  PoolOf<class ClothArrayData> m_ClosethArrayData;
  PoolOf<class ViewPlayerLineUpPool> m_ViewPlayerLineUpPool;
  PoolOf<class DungeonPool> m_DungeonPool;
  PoolOf<class AwardPool> m_AwardPool;
  PoolOf<class EquipPool> m_EquipPool;
  PoolOf<class EquipFragmentPool> m_EquipFragmentPool;
  PoolOf<class TreasurePool> m_TreasurePool;
  PoolOf<class TreasureFragmentPool> m_TreasureFragmentPool;
  PoolOf<class AwakenEquipPool> m_AwakenEquipPool;
  PoolOf<class GeneralPlayerPool> m_GeneralPlayerPool;
  PoolOf<class FriendPool> m_FriendPool;
  PoolOf<class BattleFormPool> m_BattleFormPool;
  PoolOf<class BattleDataPool> m_BattleDataPool;
  PoolOf<class GrabTreasurePool> m_GrabTreasurePool;
  PoolOf<class GameNoticePool> m_GameNoticePool;
  PoolOf<class FanshionableDressPool> m_FanshionableDressPool;
  PoolOf<class BlockWordPool> m_BlockWordPool;
  PoolOf<class DialogPool> m_DialogPool;
  PoolOf<class ReddotMessagePool> m_ReddotMessagePool;
  PoolOf<class LegionSkillPool> m_LegionSkillPool;
  PoolOf<class MainTaskPool> m_MainTaskPool;
  PoolOf<class GuidancePool> m_GuidancePool;
  PoolOf<class BroadcastPool> m_BroadcastPool;
  PoolOf<class BroadcastNoticePool> m_BroadcastNoticePool;
  PoolOf<class SevenActivityTaskPool> m_SevenActivityTaskPool;
  PoolOf<class RankListPool> m_RankListPool;
  PoolOf<class DailyPveInfoPool> m_DailyPveInfoPool;
  PoolOf<class TariningAndTacticalPool> m_TariningAndTacticalPool;
  PoolOf<class RunningManPool> m_RunningManPool;
  PoolOf<class RunningManShopPool> m_RunningManShopPool;
  PoolOf<class PatrolPool> m_PatrolPool;
  PoolOf<class RebelArmyPool> m_RebelArmyPool;

  // --- Shops and recharging ---
  PoolOf<class ShopGiftPool> m_ShopGiftPool;
  PoolOf<class ShopStorePool> m_ShopStorePool;
  PoolOf<class ShopReputationPool> m_shopReputationPool;
  PoolOf<class RechargePool> m_RechargePool;
  PoolOf<class VipGiftPool> m_VipGiftPool;
  PoolOf<class FirstRechargePool> m_FirstRechargePool;
  PoolOf<class MutiRechargePool> m_MutiRechargePool;
  PoolOf<class SingleRechargePool> m_SingleRechargePool;
  PoolOf<class EveryDayHotSalePool> m_EveryDayHotSalePool;

  // --- Against other players ---
  PoolOf<class ArenaPool> m_ArenaPool;
  PoolOf<class CrossServerBattlePool> m_CrossServerBattlePool;
  PoolOf<class CrossServerBattleShopPool> m_CrossServerBattleShopPool;
  PoolOf<class CardBattlePool> m_CardBattlePool;

  // --- The legion ---
  PoolOf<class LegionInfor> m_LegionInfor;
  PoolOf<class LegionPlayerPool> m_LegionPlayerPool;
  PoolOf<class LegionRankPool> m_LegionRankPool;
  PoolOf<class LegionRedPacketPool> m_LegionRedPacketPool;
  PoolOf<class LegionDungeonPool> m_LegionDungeonPool;
  PoolOf<class LegionBattlePool> m_LegionBattlePool;
  PoolOf<class ShopLegionPool> m_ShopLegionPool;
  PoolOf<class ShopTimeLimitPool> m_ShopTimeLimitPool;

  // --- Friends and tasks ---
  PoolOf<class ChatPool> m_ChatPool;
  PoolOf<class TaskDailyPool> m_TaskDailyPool;
  PoolOf<class TaskAchvPool> m_TaskAchvPool;

  // --- Activities ---
  PoolOf<class ActivityCommonData> m_ActivityCommonData;
  PoolOf<class SignPool> m_SignPool;
  PoolOf<class RankGiftPool> m_RankGiftPool;
  PoolOf<class OnlineAwardPool> m_OnlineAwardPool;
  PoolOf<class OpenServFundPool> m_OpenServFundPool;
  PoolOf<class WeekFundPool> m_WeekFundPool;
  PoolOf<class TenSyceePool> m_TenSyceePool;
  PoolOf<class TimeDiscountPool> m_TimeDiscountPool;
  PoolOf<class ValentinesDayPool> m_ValentinesDayPool;

  // --- Festivals ---
  PoolOf<class HistoryConstPool> m_HistoryConstPool;
  PoolOf<class NewYearActivityPool> m_NewYearActivityPool;
  PoolOf<class NewYearSellingPool> m_NewYearSellingPool;
  PoolOf<class NewYearSignPool> m_NewYearSignPool;
  PoolOf<class TotalConsumptionPool> m_TotalConsumptionPool;
  PoolOf<class SkyFortunePool> m_SkyFortunePool;
  PoolOf<class GodDressPool> m_GodDressPool;
  PoolOf<class RedPacketExchangePool> m_RedPacketExchangePool;
  PoolOf<class RedPacketTaskPool> m_RedPacketTaskPool;
  PoolOf<class TurntablePool> m_TurntablePool;

 private:
  template <class Pool>
  static void make(PoolOf<Pool>& place);
};

// Those of the running application.
Data_Pool& pools();
