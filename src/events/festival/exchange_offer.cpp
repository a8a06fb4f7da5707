/*
 * Works out what an offer still lacks: needing 10 of a thing and having 4 lists it with 6, and
 * having 10 or more leaves it out.
 */
#include "events/festival/exchange_offer.h"

#include "playerdata/have_num.h"

AwardList ExchangeOffer::f_GetMissing() const {
  AwardList missing;
  for (const ResourceCommonDT& need : needs) {
    const int lacks =
        need.mResourceNum - f_GetResourceHaveNum(need.mResourceType, need.mResourceId);
    if (lacks > 0) missing.emplace_back(need.mResourceType, need.mResourceId, lacks);
  }
  return missing;
}
