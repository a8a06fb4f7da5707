// Treasures that nobody needs for a fragment of a better one.
#pragma once

#include "cards/exchange/exchange_page.h"

class TransmigrationTreasurePage : public ExchangePage {
 public:
  TransmigrationTreasurePage() : ExchangePage(Side::Gained, 801) {}
  void f_CustomAwake() override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  AwardList f_GetList() const override { return Exchange::f_GetTreasureFragments(); }
  // The terms follow the fragment on the gained side. While none is chosen its id is 0, and the
  // terms are asked for with that 0.
  ExchangeTerms f_GetTerms() const override {
    return Exchange::f_GetFragmentTerms(chosen(Side::Gained).mResourceId);
  }
  void OnAuto();
  void OnChooseTreasure();
};
