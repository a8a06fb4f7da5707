// Awards that a table's row names in columns of their own: a type, an id and a number for each.
#pragma once

#include <array>
#include <initializer_list>

#include "playerdata/award.h"

//   f_GetRowAwards({{gift.iType1, gift.iID1, gift.iCount1}, {gift.iType2, gift.iID2, ...}})
inline AwardList f_GetRowAwards(std::initializer_list<std::array<int, 3>> columns) {
  AwardList awards;
  for (const auto& [type, id, num] : columns)
    if (type > 0 && num > 0) awards.emplace_back(static_cast<EM_ResourceType>(type), id, num);
  return awards;
}
