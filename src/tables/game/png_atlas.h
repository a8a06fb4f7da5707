// An atlas of icons and the ids it holds.
#pragma once

#include "tables/base/table.h"

struct PngAtlasDT : NBaseSCDT {
  int iStartId = 0, iEndId = 0;  // both included
  int iAbId = 0;
  RowText szFileName;  // the bundle's name without "_png.bytes"

  FIELDS(iStartId, iEndId, iAbId, szFileName)
};
using PngAtlasSC = TableOf<PngAtlasDT>;
