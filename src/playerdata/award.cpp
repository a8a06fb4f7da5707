/*
 * Builds lists of awards in which type and id together identify an entry: adding sums the amounts
 * of equal entries, whereas reading from text keeps the first.
 */
#include "playerdata/award.h"

#include <algorithm>

#include "framework/util/math.h"
#include "tables/game/award.h"

namespace {

auto find(AwardList& awards, EM_ResourceType type, int id) {
  return std::ranges::find_if(
      awards, [&](const ResourceCommonDT& award) { return award.isSame(type, id); });
}

}  // namespace

ResourceCommonDT moneyOf(int kind, int num) {
  constexpr int kFirstGood = 100;
  // One number range covers both types: 99 is still Money, 100 is already Good.
  return {kind < kFirstGood ? EM_ResourceType::Money : EM_ResourceType::Good, kind, num};
}

void addAward(AwardList& awards, EM_ResourceType type, int id, int64_t num) {
  // An equal entry grows instead of being doubled. Its sum is made in 64 bits before f_ToInt
  // narrows it.
  const auto same = find(awards, type, id);
  if (same == awards.end())
    awards.emplace_back(type, id, ccMath::f_ToInt(num));
  else
    same->mResourceNum = ccMath::f_ToInt(same->mResourceNum + num);
}

void addAwards(AwardList& awards, const AwardList& more) {
  for (const ResourceCommonDT& award : more)
    addAward(awards, award.mResourceType, award.mResourceId, award.mResourceNum);
}

AwardList readAwards(std::string_view text, std::string_view source, AwardList awards) {
  std::string list(text);
  // An A separates like a #, so both spellings reach the parser alike.
  std::ranges::replace(list, 'A', '#');
  for (const auto& [number, id, num] : readAwardList(list, source)) {
    const auto type = static_cast<EM_ResourceType>(number);
    // Type 0 is skipped, and entries already in the list passed in count as first.
    if (number != 0 && find(awards, type, id) == awards.end()) awards.emplace_back(type, id, num);
  }
  return awards;
}
