// A good of the shops that sell for a money of their own: legion and reputation.
#pragma once

#include "tables/base/table.h"

struct StoreGoodDT : NBaseSCDT {
  int iStoreOpenLevel = 0;  // level from which it is offered
  int iStoreTabNo = 0;
  int iSailResTypeID = 0, iSailResID = 0, iSailResCount = 0;  // what is sold
  int iOpenType = 0, iOpenValue = 0;                          // condition that unlocks it
  int iShowPos = 0;
  int iRefreshType = 0, iRefreshTime = 0;
  int iCanBuyTimes = 0, iDiscount = 0;
  // Price: resource type, id and count.
  int iTokenResTableID1 = 0, iTokenResID1 = 0, iTokenResCount1 = 0;
  int iTokenResTableID2 = 0, iTokenResID2 = 0, iTokenResCount2 = 0;  // second part of the price

  FIELDS(iStoreOpenLevel, iStoreTabNo, iSailResTypeID, iSailResID, iSailResCount, iOpenType,
         iOpenValue, iShowPos, iRefreshType, iRefreshTime, iCanBuyTimes, iDiscount,
         iTokenResTableID1, iTokenResID1, iTokenResCount1, iTokenResTableID2, iTokenResID2,
         iTokenResCount2)
};
