// Red dots: how much waits for the player behind each button.
#pragma once

#include <map>
#include <vector>

#include "engine/scene/node.h"
#include "framework/engine.h"

// What may wait.
enum class EM_ReddotMsgType {
  TaskPage_Daily,
  TaskPage_Achievement,
  EquipBag_Fragment,
  CardBag_Fragment,
  BattleForm_CanAct,
  NorAdmiralFree,
  GenAdmiralFree,
  ShopGiftBuy,
  FirstRecharge,
  ChatWordNewMsg,
  ChatLegionNewMsg,
  ChatTeamNewMsg,
  ChatPrivateNewMsg,
  FriendVigor,
  FriendApply,
  RunningManEliteLeftTimes,
  TreasureCanFix,
  DailyPve,
  LegendHavaTimes,
  UserSign,
  GrandSign,
  BanQuet,
  LuckySymbolFree,
  WealthMan,
  LoginGift,
  LoginGiftNewServ,
  MonthCardGet,
  RankGiftBuy,
  ActOpenServFund,
  ActOpenWelfare,
  OnlineAward,
  SkyFortune,
  CardBagNewGoods,
  EquipBagNewGoods,
  GoodsBagNewGoods,
  AwakenBagNewGoods,
  TreasureBagNewGoods,
  CardFragmentBagNewGoods,
  EquipFragmentBagNewGoods,
  TreasureFragmentBagNewGoods,
  LegionApplicantList,
  LegionChapetAward,
  LegionRedPacket,
  PatrolGetAward,
  RebelArmy,
  SevenDayTask,
  SingleRecharge,
  MutiRecharge,
  RedPacketTask,
  RecruitGift,
  RedPacketExchange,
  TotalConst,
  NewYearSelling,
  MammonSendGifts,
  NewYearSign,
  TenSycee,
  VipGift,
  RebelArmyAward,
  WeekFund,
  TariningGetAward,
  TransmigrationTreasure,
  TacticalStdySkill,
};

// Pools count, and buttons show it; a page binds them in InitRaddot and has them drawn in
// UpdateReddotUI. What is bound ends with the button and with its page.
//   auto& dots = *pools().m_ReddotMessagePool;
//   dots.f_Reg(EM_ReddotMsgType::UserSign, f_GetObject("BtnSign"), {this, &ActivityPage::OnDot});
//   dots.f_ForceUpdateUI(EM_ReddotMsgType::UserSign);
class ReddotMessagePool : public Tracked {
 public:
  // --- Buttons ---
  // The callback gets the count whenever it may have changed. A button that is bound as a group
  // stands for all its kinds together: the last callback gets 99 when any of them waits, else 0.
  void f_Reg(EM_ReddotMsgType type, Handle<Node> object, ccCallback show, bool isGroup = false);
  // Takes back the first such binding.
  void f_UnReg(EM_ReddotMsgType type, const Handle<Node>& object, bool isGroup = false);

  // --- Counts ---
  void f_MsgAdd(EM_ReddotMsgType type) { f_MsgSet(type, counts_[type] + 1); }
  void f_MsgSubtract(EM_ReddotMsgType type) { f_MsgSet(type, std::max(counts_[type] - 1, 0)); }
  void f_MsgReset(EM_ReddotMsgType type) { f_MsgSet(type, 0); }
  void f_MsgSet(EM_ReddotMsgType type, int count);
  int f_GetNum(EM_ReddotMsgType type) const;
  // The later a dot was lit, the higher; 0 = never. What was lit last stands first in lists.
  int f_GetLitOrder(EM_ReddotMsgType type) const;
  void f_ForceUpdateUI(EM_ReddotMsgType type);

  // Forgets counts and buttons, not the order; with every change of the scene.
  void f_Clear();

 private:
  struct Binding {
    Handle<Node> object;
    ccCallback show;
    std::vector<EM_ReddotMsgType> types;  // of a group; else one
    bool isGroup = false;

    bool shows(EM_ReddotMsgType type) const;
    bool isGone() const { return !object || !show; }
  };

  std::vector<Binding> bindings_;
  std::map<EM_ReddotMsgType, int> counts_;
  std::vector<EM_ReddotMsgType> lit_;  // the last one behind the others
};
