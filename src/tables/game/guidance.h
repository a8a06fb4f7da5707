// A step of the tutorial.
#pragma once

#include "tables/base/table.h"

struct GuidanceDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iTeam = 0;  // the run it belongs to
  // Page, path of the object below its "Panel", and button to tap,
  // "MainMenu;Root/Bottom;BtnCard".
  RowText szBtnName;
  RowText szArrPos;  // "0" = no arrow
  int iArrSide = 0;
  RowText szTextPos;
  int iParticle = 0;
  RowText szText;  // beside the arrow
  // Step to come back to when the player leaves here; 0 = nothing new, -99 = the run is over.
  int iSave = 0;
  int iDelay = 0;   // seconds before the dialogue starts
  int iDialog = 0;  // its first line, a GuidanceDialog row; 0 = none

  FIELDS(iTeam, szBtnName, szArrPos, iArrSide, szTextPos, iParticle, szText, iSave, iDelay, iDialog)
};
