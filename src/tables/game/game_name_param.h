// Names that events show, by EM_GameNameParamType.
#pragma once

#include "tables/base/table.h"

// The values count on from 1, so MothCard50 is 2 and FestivalExchange 14; a name put in between
// would shift the later ones to other rows.
enum EM_GameNameParamType {
  MothCard25 = 1,
  MothCard50,
  RedPacketExchangeName,
  RedPacketTaskName,
  NewYearSellingName,
  ValentinesDayName,
  DogStepName,
  RecruitGiftName,
  SingleRechargeName,
  MutiRechargeName,
  TotalConstName,
  MammonSendGiftsNewName,
  NewYearSignName,
  FestivalExchange
};

struct GameNameParamDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szParam1, szParam2;

  FIELDS(szParam1, szParam2)
};
