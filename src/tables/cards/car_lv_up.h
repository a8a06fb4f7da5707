// The experience that leads to level iId from the level below.
#pragma once

#include <algorithm>

#include "tables/base/table.h"

struct CarLvUpDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iCardType = 0;  // what the leader needs
  int iAtk = 0, iAnergy = 0;
  // What a hero of that quality needs.
  int iWhiteCard = 0, iGreenCard = 0, iBlueCard = 0, iPurpleCard = 0, iOragenCard = 0, iRedCard = 0;
  int iCard(int quality) const {
    const int values[] = {0,           iWhiteCard,  iGreenCard, iBlueCard,
                          iPurpleCard, iOragenCard, iRedCard,   0};
    return values[std::clamp(quality, 0, 7)];
  }

  FIELDS(iCardType, iAtk, iAnergy, iWhiteCard, iGreenCard, iBlueCard, iPurpleCard, iOragenCard,
         iRedCard)
};
