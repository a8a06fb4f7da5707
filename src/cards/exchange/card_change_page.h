// Heroes that nobody needs for one of the same rank.
#pragma once

#include "cards/exchange/exchange_page.h"

class CardChangePage : public ExchangePage {
 public:
  CardChangePage() : ExchangePage(Side::Spent, 1197) {}
  void f_CustomAwake() override;
  void UpdateGUI() override;

 private:
  AwardList f_GetList() const override { return Exchange::f_GetSpareCards(); }
  ExchangeTerms f_GetTerms() const override {
    return Exchange::f_GetCardTerms(chosen(Side::Spent).mResourceId);
  }
  void OnCamp(Node& button, const Arg& camp);

  int camp_ = 0;  // whose heroes were looked at last
};
