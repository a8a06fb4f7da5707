// Awards and prices: things with a number, and the texts in which tables write them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/engine.h"
#include "net/messages/values.h"

// So many of one thing that can be gained, owned or paid.
struct ResourceCommonDT : Shared {
  ResourceCommonDT() = default;
  ResourceCommonDT(EM_ResourceType type, int id, int num)
      : mResourceType(type), mResourceId(id), mResourceNum(num) {}

  EM_ResourceType mResourceType{};
  int mResourceId = 0;  // of its kind: a row of the type's table, or an EM_UserAttr
  int mResourceNum = 0;

  // --- How the player knows it; nothing much when the tables do not ---
  std::string mName() const;
  int mIcon() const;
  int mImportant() const;  // quality, 1 white to 7 gold
  std::string mDesc() const;

  bool isSame(EM_ResourceType type, int id) const {
    return mResourceType == type && mResourceId == id;
  }
  friend bool operator==(const ResourceCommonDT& a, const ResourceCommonDT& b) {
    return a.isSame(b.mResourceType, b.mResourceId) && a.mResourceNum == b.mResourceNum;
  }
};

using AwardList = std::vector<ResourceCommonDT>;

// Prices name a kind of money by one number: an EM_UserAttr, or a good that is spent like money.
ResourceCommonDT moneyOf(int kind, int num);

// Adds the number to that of the same thing in the list, or puts the thing at its end.
void addAward(AwardList& awards, EM_ResourceType type, int id, int64_t num);
void addAwards(AwardList& awards, const AwardList& more);  // each of them

// Reads "type;id;number#type;id;number". Tables may write several such lists with an "A" between
// them. Of a thing that stands there twice only the first counts; what makes no sense is reported,
// with the words that tell where the text comes from, and left out.
AwardList readAwards(std::string_view text, std::string_view source = {}, AwardList awards = {});
