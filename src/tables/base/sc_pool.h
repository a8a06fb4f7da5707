// The registry of all game-data tables: tables().m_CardSC.f_GetSC(1001)
//
// Whoever uses a table includes its own header, such as "tables/cards/card.h"; this one knows them
// by name only.
#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

// Owns the game's tables and gives each a typed public reference. While an SC_Pool is constructed,
// add() makes one empty table per reference member and, where a name is passed, enters it in
// byBlock_. A later load keeps the file's text in texts_ and fills the tables block by block
// through that map, so that rows can point into the text. The references stay bound to the same
// tables from construction on; only the rows arrive with the load.
class NBaseSC;
template <class Row>
class TableOf;

// The order of the members matters. They are initialised from top to bottom, and each add() in the
// list below already writes to tables_ and byBlock_, so these containers must stay declared above
// the first table.
class SC_Pool {
  // Makes the table that a member below refers to.
  struct Adder {
    // Table is deduced from the reference being initialised, so the declared type of a member
    // alone decides which class is made. The result refers to a table on the heap, so it outlives
    // this temporary Adder.
    template <class Table>
    operator Table&() const;
    SC_Pool& pool;
    // Becomes the key in byBlock_ without being copied, so it must view characters that last as
    // long as the pool, as string literals do.
    std::string_view block;
  };
  // The table is filled from the block of this name; without a name the table file cannot reach it.
  Adder add(std::string_view block = {}) { return {*this, block}; }

  void keep(std::unique_ptr<NBaseSC> table, std::string_view block);
  // Takes the text by value so that it can be moved into texts_ without another copy.
  void load(std::vector<uint8_t> text);
  // The text must be a view into texts_, since the rows read from it go on pointing there.
  void loadBlocks(std::string_view text);

  // Each load adds an element, and the earlier ones stay because older rows may still point into
  // them. They are dropped only when a load fails before one has succeeded.
  std::deque<std::vector<uint8_t>> texts_;  // what the rows point into
  // Holds pointers, so growth of the vector moves those and not the tables that the members below
  // refer to.
  std::vector<std::unique_ptr<NBaseSC>> tables_;
  // Does not own its tables. One that was added without a name is missing here, so neither loading
  // nor the clearing after a failed load touches it.
  std::map<std::string_view, NBaseSC*> byBlock_;
  // Set after the first complete load and never set back. It also tells load whether a failure may
  // still clear the rows.
  bool loaded_ = false;

 public:
  // Defined in the .cpp with the destructor: making the tables needs their full types, and
  // deleting them through unique_ptr needs that of NBaseSC, which are only declared here.
  SC_Pool();
  ~SC_Pool();

  // Reads the whole table file. A damaged one raises, and another can be loaded in its place.
  void f_LoadSC(std::span<const uint8_t> bData);
  // The same for its unpacked text.
  void loadText(std::string_view text) { load({text.begin(), text.end()}); }
  // Stays true when a later load raises, so it does not tell whether the latest file was read.
  bool f_CheckLoadSuc() const { return loaded_; }
  // The tables that the file fills, by the name of their block.
  const std::map<std::string_view, NBaseSC*>& blocks() const { return byBlock_; }

  // To trace one line: add("AwakenCard") returns an Adder with this pool and that name; binding
  // the reference converts it, with Table as TableOf<AwakenCardDT>; the conversion makes the
  // table, and keep() stores it in tables_ and under "AwakenCard" in byBlock_. The word struct in
  // the template argument also declares the row type, in the global namespace, so no header is
  // needed here.
  TableOf<struct AwakenCardDT>& m_AwakenCardSC = add("AwakenCard");
  TableOf<struct CardFragmentDT>& m_CardFragmentSC = add("CardFragment");
  TableOf<struct CardDT>& m_CardSC = add("Card");
  TableOf<struct CarLvUpDT>& m_CarLvUpSC = add("CarLvUp");
  TableOf<struct MagicDT>& m_MagicSC = add("Magic");
  TableOf<struct BaseGoodsDT>& m_BaseGoodsSC = add("BaseGoods");
  TableOf<struct ShopResourceDT>& m_ShopResourceSC = add("ShopResource");
  TableOf<struct CardEvolveDT>& m_CardEvolveSC = add("CardEvolve");
  TableOf<struct PngAtlasDT>& m_PngAtlasSC = add("PngAtlas");
  TableOf<struct DungeonChapterDT>& m_DungeonChapterSC = add("DungeonChapter");
  TableOf<struct DungeonTollgateDT>& m_DungeonTollgateSC = add("DungeonTollgate");
  TableOf<struct MonsterDT>& m_MonsterSC = add("Monster");
  TableOf<struct RoleModelDT>& m_RoleModelSC = add("RoleModel");
  TableOf<struct EquipDT>& m_EquipSC = add("Equip");
  TableOf<struct EquipConsumeDT>& m_EquipConsumeSC = add("EquipConsume");
  TableOf<struct EquipFragmentsDT>& m_EquipFragmentsSC = add("EquipFragments");
  TableOf<struct EquipIntensifyConsumeDT>& m_EquipIntensifyConsumeSC = add("EquipIntensifyConsume");
  TableOf<struct MasterDT>& m_MasterSC = add("Master");
  TableOf<struct EquipUpStarDT>& m_EquipUpStarSC = add("EquipUpStar");
  TableOf<struct ShopLotteryDT>& m_ShopLotterySC = add("ShopLottery");
  TableOf<struct AwardDT>& m_AwardSC = add("Award");
  TableOf<struct ShopGiftDT>& m_ShopGiftSC = add("ShopGift");
  TableOf<struct TreasureDT>& m_TreasureSC = add("Treasure");
  TableOf<struct TreasureFragmentsDT>& m_TreasureFragmentsSC = add("TreasureFragments");
  TableOf<struct TreasureRefineConsumeDT>& m_TreasureRefineConsumeSC = add("TreasureRefineConsume");
  TableOf<struct TreasureSkillDT>& m_TreasureSkillSC = add("TreasureSkill");
  TableOf<struct TreasureUpConsumeDT>& m_TreasureUpConsumeSC = add("TreasureUpConsume");
  TableOf<struct ShopRandDT>& m_ShopRandSC = add("ShopRand");
  TableOf<struct ShopRandGoodsDT>& m_ShopRandGoodsSC = add("ShopRandGoods");
  TableOf<struct GameParamDT>& m_GameParamSC = add("GameParam");
  TableOf<struct DungeonDialogDT>& m_DungeonDialogSC = add("DungeonDialog");
  TableOf<struct SignedDT>& m_SignedSC = add("Signed");
  TableOf<struct AwakenEquipDT>& m_AwakenEquipSC = add("AwakenEquip");
  TableOf<struct TaskAchievementDT>& m_TaskAchievementSC = add("TaskAchievement");
  TableOf<struct TaskBoxDT>& m_TaskBoxSC = add("TaskBox");
  TableOf<struct TaskDailyDT>& m_TaskDailySC = add("TaskDaily");
  TableOf<struct VipPrivilegeDT>& m_VipPrivilegeSC = add("VipPrivilege");
  // The block is found by the string alone: here it is "Pay", though the row type is called
  // PccaccyDT.
  TableOf<struct PccaccyDT>& m_PaySC = add("Pay");
  TableOf<struct AwardCentreDT>& m_AwardCentreSC = add("AwardCentre");
  TableOf<struct ActLuckyLevelConfigDT>& m_ActLuckyLevelConfigSC = add("ActLuckyLevelConfig");
  TableOf<struct ActLuckySymbolDT>& m_ActLuckySymbolSC = add("ActLuckySymbol");
  TableOf<struct RankGiftDT>& m_RankGiftSC = add("RankGift");
  TableOf<struct BattleFormationsDT>& m_BattleFormationsSC = add("BattleFormations");
  TableOf<struct WealthManDT>& m_WealthManSC = add("WealthMan");
  TableOf<struct CardFateDT>& m_CardFateSC = add("CardFate");
  TableOf<struct CardFateDataDT>& m_CardFateDataSC = add("CardFateData");
  TableOf<struct ActLoginGiftDT>& m_ActLoginGiftSC = add("ActLoginGift");
  TableOf<struct OpenServFundDT>& m_OpenServFundSC = add("OpenServFund");
  TableOf<struct RebelArmyDT>& m_RebelArmySC = add("RebelArmy");
  TableOf<struct RebelArmyDeployDT>& m_RebelArmyDeploySC = add("RebelArmyDeploy");
  TableOf<struct ReputationShopDT>& m_ReputationShopSC = add("ReputationShop");
  TableOf<struct ArenaMatchDT>& m_ArenaMatchSC = add("ArenaMatch");
  TableOf<struct ArenaRankAwardDT>& m_ArenaRankAwardSC = add("ArenaRankAward");
  TableOf<struct ExploitAwardDT>& m_ExploitAwardSC = add("ExploitAward");
  TableOf<struct ExploitLvDT>& m_ExploitLvSC = add("ExploitLv");
  TableOf<struct RebelArmyRankAwardDT>& m_RebelArmyRankAwardSC = add("RebelArmyRankAward");
  TableOf<struct DailyPveGateDT>& m_DailyPveGateSC = add("DailyPveGate");
  TableOf<struct DailyPveInfoDT>& m_DailyPveInfoSC = add("DailyPveInfo");
  TableOf<struct CardTalentDT>& m_CardTalentSC = add("CardTalent");
  TableOf<struct DiscountPropDT>& m_DiscountPropSC = add("DiscountProp");
  TableOf<struct DiscountRechargeDT>& m_DiscountRechargeSC = add("DiscountRecharge");
  TableOf<struct DiscountAllServDT>& m_DiscountAllServSC = add("DiscountAllServ");
  // A class of its own in place of a plain TableOf. It still has to derive from NBaseSC, because
  // keep() takes the table as a unique_ptr to that base.
  class SetEquipSC& m_SetEquipSC = add("SetEquip");
  TableOf<struct RunningManChapterDT>& m_RunningManChapterSC = add("RunningManChapter");
  TableOf<struct RunningManTollgateDT>& m_RunningManTollgateSC = add("RunningManTollgate");
  TableOf<struct RandNameDT>& m_RandNameSC = add("RandName");
  TableOf<struct RunningManBuffDT>& m_RunningManBuffSC = add("RunningManBuff");
  TableOf<struct RunningManEliteDT>& m_RunningManEliteSC = add("RunningManElite");
  TableOf<struct RunningManShopDT>& m_RunningManShopSC = add("RunningManShop");
  TableOf<struct CardSkyDestinyDT>& m_CardSkyDestinySC = add("CardSkyDestiny");
  TableOf<struct GetWayDT>& m_GetWaySC = add("GetWay");
  TableOf<struct PatrolEventDT>& m_PatrolEventSC = add("PatrolEvent");
  TableOf<struct PatrolLandSkillDT>& m_PatrolLandSkillSC = add("PatrolLandSkill");
  TableOf<struct PatrolLandDT>& m_PatrolLandSC = add("PatrolLand");
  TableOf<struct PatrolTypeDT>& m_PatrolTypeSC = add("PatrolType");
  TableOf<struct GuidanceDT>& m_GuidanceSC = add("Guidance");
  TableOf<struct GuidanceDialogDT>& m_GuidanceDialogSC = add("GuidanceDialog");
  TableOf<struct GuidanceTeamDT>& m_GuidanceTeamSC = add("GuidanceTeam");
  TableOf<struct OnlineAwardDT>& m_OnlineAwardSC = add("OnlineAward");
  TableOf<struct BattleFeatShopDT>& m_BattleFeatShopSC = add("BattleFeatShop");
  TableOf<struct DescendFortuneDT>& m_DescendFortuneSC = add("DescendFortune");
  TableOf<struct SevenActivityTaskDT>& m_SevenActivityTaskSC = add("SevenActivityTask");
  TableOf<struct EveryDayHotSaleDT>& m_EveryDayHotSaleSC = add("EveryDayHotSale");
  TableOf<struct HalfDiscountDT>& m_HalfDiscountSC = add("HalfDiscount");
  TableOf<struct BufDT>& m_BufSC = add("Buf");
  // No block name, so the table file cannot fill it: a block called "ServerInfor" would only be
  // logged as unused. Its rows also survive a failed first load, which clears just the tables in
  // byBlock_.
  class ServerInforSC& m_ServerInforSC = add();
  // Also without a block. Note the capital C in the member's name, which the row type does not
  // have.
  TableOf<struct RedPacketExchangeDT>& m_RedPacketExChangeSC = add();
  TableOf<struct FashionableDressDT>& m_FashionableDressSC = add("FashionableDress");
  TableOf<struct NewYearSellingDT>& m_NewYearSellingSC = add("NewYearSelling");
  TableOf<struct RedPacketTaskDT>& m_RedPacketTaskSC = add("RedPacketTask");
  // Another table that loading passes by, unlike its NewYear neighbours.
  TableOf<struct NewYearStepDT>& m_NewYearStepSC = add();
  TableOf<struct NewYearSingleRechargeAwardDT>& m_NewYearSingleRechargeAwardSC =
      add("NewYearSingleRechargeAward");
  TableOf<struct NewYearMultiRechargeAwardDT>& m_NewYearMultiRechargeAwardSC =
      add("NewYearMultiRechargeAward");
  TableOf<struct NewYearSyceeConsumeDT>& m_NewYearSyceeConsumeSC = add("NewYearSyceeConsume");
  TableOf<struct MammonSendGiftDT>& m_MammonSendGiftSC = add("MammonSendGift");
  TableOf<struct NewYearSignDT>& m_NewYearSignSC = add("NewYearSign");
  TableOf<struct SyceeAwardDT>& m_SyceeAwardSC = add("SyceeAward");
  TableOf<struct ArtifactDT>& m_ArtifactSC = add("Artifact");
  TableOf<struct VipGiftDT>& m_VipGiftSC = add("VipGift");
  TableOf<struct FirstRechargeDT>& m_FirstRechargeSC = add("FirstRecharge");
  TableOf<struct RecommendTeamDT>& m_RecommendTeamSC = add("RecommendTeam");
  TableOf<struct GameNameParamDT>& m_GameNameParamSC = add("GameNameParam");
  TableOf<struct WeekFundDT>& m_WeekFundSC = add("WeekFund");
  TableOf<struct OpenSkyFortuneTimeDT>& m_OpenSkyFortuneTimeSC = add("OpenSkyFortuneTime");
  TableOf<struct CrossServerBattleTitleDT>& m_CrossServerBattleTitleSC =
      add("CrossServerBattleTitle");
  TableOf<struct CrossServerBattleZoneDT>& m_CrossServerBattleZoneSC = add("CrossServerBattleZone");
  TableOf<struct CrossServerBattleShopDT>& m_CrossServerBattleShopSC = add("CrossServerBattleShop");
  TableOf<struct TacticalDT>& m_TacticalSC = add("Tactical");
  TableOf<struct TransmigrationCardDT>& m_TransmigrationCardSC = add("TransmigrationCard");
  TableOf<struct TransmigrationTreasureDT>& m_TransmigrationTreasureSC =
      add("TransmigrationTreasure");
  TableOf<struct GodDressDT>& m_GodDressSC = add("GodDress");
  TableOf<struct GodDressRankAwardDT>& m_GodDressRankAwardSC = add("GodDressRankAward");
  TableOf<struct GodDressBoxDT>& m_GodDressBoxSC = add("GodDressBox");
  TableOf<struct FestivalExchangeDT>& m_FestivalExchangeSC = add("FestivalExchange");
  TableOf<struct TurntableLotteryDT>& m_TurntableLotterySC = add("TurntableLottery");
  TableOf<struct TurntableBoxDT>& m_TurntableBoxSC = add("TurntableBox");
  TableOf<struct VERManageDT>& m_VERManageSC = add("VERManage");
  // Its own class like m_ServerInforSC, but with a block, so loadBlocks fills it through the
  // NBaseSC pointer like the others.
  class TranslateLanguageSC& m_TranslateLanguageSC = add("TranslateLanguage");
  TableOf<struct LegionLevelDT>& m_LegionLevelSC = add("LegionLevel");
  TableOf<struct LegionAwardDT>& m_LegionAwardSC = add("LegionAward");
  TableOf<struct LegionSacrificeDT>& m_LegionSacrificeSC = add("LegionSacrifice");
  TableOf<struct LegionShopDT>& m_LegionShopSC = add("LegionShop");
  TableOf<struct LegionShopTimeLimitDT>& m_LegionShopTimeLimitSC = add("LegionShopTimeLimit");
  TableOf<struct LegionSkillDT>& m_LegionSkillSC = add("LegionSkill");
  TableOf<struct LegionChapterDT>& m_LegionChapterSC = add("LegionChapter");
  TableOf<struct LegionTollgateBoxDT>& m_LegionTollgateBoxSC = add("LegionTollgateBox");
  // A new table needs a line in this list and its header included in sc_pool.cpp. Its place among
  // the tables only changes the order in which they are made, but its block name must be unique,
  // since byBlock_ keeps one table per name.
  TableOf<struct LegionTollgateDT>& m_LegionTollgateSC = add("LegionTollgate");
};

// The one registry of the game.
SC_Pool& tables();
