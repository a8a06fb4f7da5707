// A skill.
#pragma once

#include "tables/base/table.h"

// Holds one skill as a flat row: its main values first, then two extra effects and two buffs as
// numbered groups of columns. NBaseSC::loadRow fills it, and CardDT::m_aMagicDT later hands out
// pointers to such rows, looked up by id.
struct MagicDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iLv = 0;
  RowText szReadme;
  int iClass = 0, iMp = 0;
  int iGroupHero1 = 0, iGroupHero2 = 0, iGroupHero3 = 0;  // the heroes of a joint skill; 0 = none
  int iUseLv = 0, iHit = 0, iCrit = 0;
  int iTarget = 0, iTargetPos = 0, iTartgetNum = 0;
  int iType = 0, iFp = 0, iFate = 0, iGod = 0, iHp = 0;
  // Stays text, so loading neither parses nor checks it as a number.
  RowText szSpellDamage;
  // Two extra effects.
  int iExtRand1 = 0, iExtTarget1 = 0, iExtTargetPos1 = 0, iExtTartgetNum1 = 0, iExtType1 = 0,
      iExtData11 = 0, iExtData12 = 0;
  int iExtRand2 = 0, iExtTarget2 = 0, iExtTargetPos2 = 0, iExtTargetNum2 = 0, iExtType2 = 0,
      iExtData21 = 0, iExtData22 = 0;
  // Two buffs that it lays.
  int iBufId1 = 0, iBufRand1 = 0, iBufTarget1 = 0, iBufTargetPos1 = 0, iBufTargetNum1 = 0,
      iBufLive1 = 0;
  int iBufId2 = 0, iBufRand2 = 0, iBufTarget2 = 0, iBufTargetPos2 = 0, iBufTargetNum2 = 0,
      iBufLive2 = 0;

  // This order, not that of the declarations, decides which column lands in which field. With iId
  // a row needs 47 fields; a shorter one raises in RowReader and is skipped, while surplus fields
  // at the end are ignored.
  FIELDS(szName, iLv, szReadme, iClass, iMp, iGroupHero1, iGroupHero2, iGroupHero3, iUseLv, iHit,
         iCrit, iTarget, iTargetPos, iTartgetNum, iType, iFp, iFate, iGod, iHp, szSpellDamage,
         iExtRand1, iExtTarget1, iExtTargetPos1, iExtTartgetNum1, iExtType1, iExtData11, iExtData12,
         iExtRand2, iExtTarget2, iExtTargetPos2, iExtTargetNum2, iExtType2, iExtData21, iExtData22,
         iBufId1, iBufRand1, iBufTarget1, iBufTargetPos1, iBufTargetNum1, iBufLive1, iBufId2,
         iBufRand2, iBufTarget2, iBufTargetPos2, iBufTargetNum2, iBufLive2)
};
