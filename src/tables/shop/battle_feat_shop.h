// A good of the battle-feat shop.
#pragma once

#include "tables/base/table.h"

struct BattleFeatShopDT : NBaseSCDT {
  int iStoreOpenLevel = 0;
  int iSailResTypeID = 0, iSailResID = 0, iSailResCount = 0;  // what is sold
  int iOpenValue = 0;  // player level from which it is listed
  int iShowPos = 0;
  // Price: resource type, id and count.
  int iTokenResTableID1 = 0, iTokenResID1 = 0, iTokenResCount1 = 0;
  int iTokenResTableID2 = 0, iTokenResID2 = 0, iTokenResCount2 = 0;  // second part of the price

  FIELDS(iStoreOpenLevel, iSailResTypeID, iSailResID, iSailResCount, iOpenValue, iShowPos,
         iTokenResTableID1, iTokenResID1, iTokenResCount1, iTokenResTableID2, iTokenResID2,
         iTokenResCount2)
};
