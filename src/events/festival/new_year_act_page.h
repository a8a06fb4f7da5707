// The festivals: a tab for each of those that take place.
#pragma once

#include "ui/tabs/tabs_page.h"

// As tables and other pages number them.
enum class EM_NewYearActType {
  RedPacketExchange,
  RedPacketTask,
  NewYearSelling,
  MammonSendGifts,
  ValentinesDay,
  DogStep,
  RecruitGift,
  SingleRecharge,
  MutiRecharge,
  TotalConst,
  MammonSendGiftsNew,
  NewYearSign,
  FestivalExchange,
};

// Opened with one of them, or without at the first.
class NewYearActPage : public TabsPage {
 public:
  NewYearActPage();
  void f_CustomAwake() override;

 protected:
  explicit NewYearActPage(const std::vector<TabKind>& kinds);
  std::string f_GetTabName(const TabKind& kind) const override;
};

// Those that once were, and have no way in from the game: for the gallery.
class OldFestivalsPage : public NewYearActPage {
 public:
  OldFestivalsPage();
};
