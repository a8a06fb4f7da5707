// Goods of the bag.
#pragma once

#include "tables/base/table.h"

struct BaseGoodsDT : NBaseSCDT {
  RowText szName;
  int iIcon = 0;
  int iImportant = 0;  // quality, 1 white to 7 gold
  RowText szReadme;
  int iPileQuantity = 0;
  int iCanUse = 0;  // which button the bag offers: use or go to
  RowText szURL;    // caption and target of the go-to button
  int iUI = 0;
  // What using them does: 1 energy, 2 vigour, 3 crusade tokens, 4 random reward, 5 reward of
  // choice, 6 card experience, 7 refining experience, 8 fixed reward.
  int iEffect = 0;
  int iEffectData = 0;  // how much of it
  int iPriority = 0;    // order in the bag, lowest first

  FIELDS(szName, iIcon, iImportant, szReadme, iPileQuantity, iCanUse, szURL, iUI, iEffect,
         iEffectData, iPriority)
};
