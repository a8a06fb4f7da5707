// A festival's exchange: some things for another one.
#pragma once

#include "playerdata/award.h"
#include "playerdata/time_window.h"

struct ExchangeOffer {
  int id = 0;
  AwardList needs;
  ResourceCommonDT award;
  int made = 0, most = 0;  // how often the player has taken it, and may
  TimeWindow window;

  bool isLeft() const { return made < most; }
  // What he is short of; nothing when he has all of it.
  AwardList f_GetMissing() const;
};

// Those of a pool that can be taken these days.
template <class Records>
std::vector<ExchangeOffer> openOffers(const Records& records) {
  std::vector<ExchangeOffer> offers;
  for (const auto& record : records)
    if (ExchangeOffer offer = record->f_GetOffer(); offer.window.isOpen())
      offers.push_back(std::move(offer));
  return offers;
}
