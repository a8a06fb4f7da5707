// Where resource iId can be obtained: up to five pages, each with its argument and words.
#pragma once

#include "tables/base/table.h"

// One flat row for a resource. A page takes four members with the same closing digit: page,
// argument, name and description, so page 3 is szGetWayGoPage3 with iParam3, szGetWayName3 and
// szGetWayDesc3. A page left at its defaults has empty texts and argument 0.
struct GetWayDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iResType = 0;
  std::string szResName;
  std::string szGetWayGoPage1;
  int iParam1 = 0;
  std::string szGetWayName1, szGetWayDesc1;
  std::string szGetWayGoPage2;
  int iParam2 = 0;
  std::string szGetWayName2, szGetWayDesc2;
  std::string szGetWayGoPage3;
  int iParam3 = 0;
  std::string szGetWayName3, szGetWayDesc3;
  std::string szGetWayGoPage4;
  int iParam4 = 0;
  std::string szGetWayName4, szGetWayDesc4;
  std::string szGetWayGoPage5;
  int iParam5 = 0;
  std::string szGetWayName5, szGetWayDesc5;
  std::string szRemarks;

  // Names the members in the order of their declaration; iId is absent because it comes from the
  // base.
  FIELDS(iResType, szResName, szGetWayGoPage1, iParam1, szGetWayName1, szGetWayDesc1,
         szGetWayGoPage2, iParam2, szGetWayName2, szGetWayDesc2, szGetWayGoPage3, iParam3,
         szGetWayName3, szGetWayDesc3, szGetWayGoPage4, iParam4, szGetWayName4, szGetWayDesc4,
         szGetWayGoPage5, iParam5, szGetWayName5, szGetWayDesc5, szRemarks)
};
using GetWaySC = TableOf<GetWayDT>;
