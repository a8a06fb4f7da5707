// A hero card; iId is what other tables and the server call its template id.
#pragma once

#include <array>

#include "tables/base/table.h"

struct MagicDT;

struct CardDT : NBaseSCDT {
  RowText szName;
  static constexpr int kLeader = 1;
  int iCardType = 0;       // kLeader stands for the player
  int iImportant = 0;      // quality: 1 white, 2 green, 3 blue, 4 purple, 5 orange, 6 red
  int iCardFightType = 0;  // 1 to 4
  int iCardCamp = 0;       // 1 Wei, 2 Shu, 3 Wu, 4 other heroes
  int iInitAtk = 0, iInitHP = 0, iInitPhyDef = 0, iInitMagDef = 0;  // at level 1
  int iAddAtk = 0, iAddHP = 0, iAddDef = 0, iAddMagDef = 0;  // gained with each further level
  int iCardSoundId = 0;
  int iStatelId1 = 0, iStatelId2 = 0;  // role models; the first that is not 0 counts
  RowText szCardDesc;
  int iSale = 0;
  RowText szModelMagic1, szModelMagic2;  // skills, "11;12;13"; "0" for none
  int iEvolveId = 0;                     // the first breakthrough step, a CardEvolve row

  // The skills of the second list, or of the first when there is no second; null = none.
  std::array<const MagicDT*, 4> m_aMagicDT() const;

  FIELDS(szName, iCardType, iImportant, iCardFightType, iCardCamp, iInitAtk, iInitHP, iInitPhyDef,
         iInitMagDef, iAddAtk, iAddHP, iAddDef, iAddMagDef, iCardSoundId, iStatelId1, iStatelId2,
         szCardDesc, iSale, szModelMagic1, szModelMagic2, iEvolveId)
};
