// The activities: what each day brings, a tab for each.
#pragma once

#include "ui/tabs/tabs_page.h"

// As tables and other pages number them.
enum class EM_ActivityType {
  DaySignIn = 1,
  GrandSignIn = 2,
  Banquet = 3,
  LuckySymbol = 4,
  WealthMan = 6,
  LoginGift = 7,
  OpenServFund = 8,
  OpenWelfare = 9,
  MonthCard = 10,
  OnlineAward = 11,
  SkyFortune = 12,
  LoginGiftNewServ = 13,
  ExchangeCode = 14,
  TenSycee = 15,
  VipGift = 16,
  FirstRecharge = 17,
  WeekFund = 18,
};

// The tabs that the game offers nowhere, to look at.
class ActivityGallery : public TabsPage {
 public:
  ActivityGallery();
  void f_CustomAwake() override;
};

// Opened with one of them, or without at the first.
class ActivityPage : public TabsPage {
 public:
  ActivityPage();
  void f_CustomAwake() override;
};
