// What the small numbers in messages and tables stand for.
#pragma once

#include <cstdint>

// A number that the server keeps of a player; the index in the list of attributes.
enum EM_UserAttr : int32_t {
  eUserAttr_None = 0,
  eUserAttr_MainCard = 1,  // template id of the leader: odd = female
  eUserAttr_IconFrame = 2,
  eUserAttr_CardPower = 3,
  eUserAttr_Level = 4,  // the leader's own level and experience count, not these two
  eUserAttr_Exp = 5,
  eUserAttr_Vip = 6,  // experience, of which the VIP level follows
  eUserAttr_Sycee = 7,
  eUserAttr_Money = 8,
  eUserAttr_Gold = 9,
  eUserAttr_GodSoul = 10,
  eUserAttr_Fame = 11,
  eUserAttr_BattleFeat = 12,
  eUserAttr_GeneralSoul = 13,
  eUserAttr_Prestige = 14,
  eUserAttr_Vigor = 15,
  eUserAttr_Energy = 16,
  eUserAttr_CrusadeToken = 17,
  eUserAttr_LegionContribution = 18,
  eUserAttr_CrossServerScore = 19,
  eUserAttr_TaskScore = 999,  // today's; never sent
};

// What an award or a price consists of.
enum class EM_ResourceType : int32_t {
  Money = 1,  // its id is an EM_UserAttr
  Good = 2,
  AwakenEquip = 3,
  Card = 4,
  CardFragment = 5,
  Equip = 6,
  EquipFragment = 7,
  Treasure = 8,
  TreasureFragment = 9,
  Fashion = 10,
};

// What a daily task asks for.
enum class EM_DailyTaskCondition : int32_t {
  MainTollgate = 1,
  LegendTollgate = 2,
  RunningMan = 3,
  Arena = 4,
  TreasureSynthesis = 5,
  EquipIntensify = 6,
  TreasureIntensify = 7,
  Train = 8,
  EquipRefine = 9,
  SendVigor2Friend = 10,
  ShopBattleGeneral = 11,
  ShopGodGeneral = 12,
  CrusadeRebel = 13,
  ShareCrusadeRebel = 14,
  ShopVigorPill = 15,
  ShopEnergyPill = 16,
  HelpAgainstRiot = 17,
  Patrol = 18,
  EliteTollgate = 19,
  DailyTollgate = 20,
  CardLevelUp = 21,
  CardEnvolveUp = 22,
  EquipRefine2 = 23,
  TreasureRefine = 24,
  CardSky = 25,
  CardAwake = 26,
  CardUpStar = 27,
  BattleForm = 28,
  Reinforce = 29,
  MainCardLvUp = 30,
};
