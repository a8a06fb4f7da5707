// What an award or a box may hold.
#pragma once

#include <vector>

#include "tables/base/table.h"

struct AwardDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iType = 0;
  RowText szWeight;
  RowText szAward;  // lists "type;id;count#type;id;count", the lists separated by "A"

  FIELDS(iType, szWeight, szAward)
};

// So many of one thing: a resource type, and an id of that type.
struct AwardNode {
  int type = 0, id = 0, num = 0;
};
// Reads one list. What makes no sense is reported, with the words that tell where the text comes
// from, and left out.
std::vector<AwardNode> readAwardList(std::string_view list, std::string_view source = {});
