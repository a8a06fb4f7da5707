// A good of the tower shop.
#pragma once

#include "tables/base/table.h"

struct RunningManShopDT : NBaseSCDT {
  int iStoreOpenLevel = 0;  // player level from which it is listed
  int iStoreTabNo = 0;
  int iSailResTypeID = 0, iSailResID = 0, iSailResCount = 0;  // what is sold
  int iOpenType = 0, iOpenValue = 0;  // condition that unlocks it; type 6 goes into the second list
  int iRefreshType = 0;               // 0 = the purchases are never forgotten
  int iCanBuyTimes = 0, iDiscount = 0;
  // Price: resource type, id and count.
  int iTokenResTableID1 = 0, iTokenResID1 = 0, iTokenResCount1 = 0;
  int iTokenResTableID2 = 0, iTokenResID2 = 0, iTokenResCount2 = 0;  // second part of the price

  FIELDS(iStoreOpenLevel, iStoreTabNo, iSailResTypeID, iSailResID, iSailResCount, iOpenType,
         iOpenValue, iRefreshType, iCanBuyTimes, iDiscount, iTokenResTableID1, iTokenResID1,
         iTokenResCount1, iTokenResTableID2, iTokenResID2, iTokenResCount2)
};
