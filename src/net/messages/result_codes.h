// What a request or a login came to.
#pragma once

#include <cstdint>

// The servers may send numbers that are not listed here.
enum eMsgOperateResult : int32_t {
  // Any failure
  OR_Succeed = 0,
  // Each number is written out because servers send these values. An enumerator without one would
  // take its predecessor's value plus one, so inserting or reordering a line could silently change
  // what a received code means.
  OR_Fail = 1,
  OR_SocketConnectFail = 2,
  OR_VerFail = 3,
  OR_ScFail = 4,
  OR_ResourceFail = 5,

  // Accounts
  OR_Error_NoAccount = 21,
  // The count jumps from 21 to 23; without the explicit number this would become 22.
  OR_Error_NameRepetition = 23,
  OR_Error_AccountOnline = 24,

  // Made up by the client when a connection fails
  OR_Error_WIFIConnectTimeOut = 993,
  // These share one int32_t space with the servers' codes, so a new local code needs a number that
  // no server result uses.
  OR_Error_ConnectTimeOut = 994,
  OR_Error_CreateAccountTimeOut = 995,
  OR_Error_LoginTimeOut = 996,
  OR_Error_ExitGame = 997,
  OR_Error_ServerOffLine = 998,
  OR_Error_Disconnect = 999,

  // Accounts, names and versions
  OR_Error_Default = 10000,
  // Distinct from OR_Error_Default: a comparison with 10000 does not match 50001, so code that
  // handles both must test both.
  eOR_Default = 50001,
  OR_Error_AccountRepetition = 50002,
  OR_Error_Password = 50003,
  OR_Error_ElseWhereLogin = 50004,
  OR_Error_SeverMaintain = 50005,
  OR_Error_VersionNotMatch = 50006,
  eOR_CreateAndLogin = 50007,
  eOR_IP_Forbidden = 50008,
  eOR_Account_Forbidden = 50009,
  eOR_DuplicateRoleName = 50021,

  // Levels, limits and goods
  eOR_LevelLimit = 50030,
  eOR_TimesLimit = 50031,
  eOR_Sycee = 50032,
  eOR_Money = 50033,
  eOR_Energy = 50034,
  eOR_VipLimit = 50035,
  // 50036 and 50037 have no name here, so a received 50036 matches no enumerator and needs a
  // fallback.
  eOR_ResLimit = 50038,
  eOR_SellOut = 50039,
  eOR_ItemError = 50040,
  eOR_CardError = 50041,
  eOR_CardFragmentError = 50042,
  eOR_EquipError = 50043,
  eOR_EquipFragmentError = 50044,
  eOR_TreasureError = 50045,
  eOR_TreasureFragmentError = 50046,
  eOR_AwakenEquipError = 50047,
  eOR_NotyetFreeTime = 50048,
  eOR_OutOfTimeRange = 50050,
  eOR_InCoolingTime = 50051,
  eOR_NotDT = 50052,
  eOR_NotUserRecord = 50053,
  eOR_NotAllowBuyCond = 50054,
  eOR_ParamErr = 50057,

  // Friends and names of friends
  cOR_Error_StringLength = 50058,
  cOR_Error_AddSelf = 50059,
  cOR_Error_AddRepeat = 50060,
  cOR_Error_AddNumFull = 50061,
  cOR_Error_InApplyList = 50062,
  cOR_Error_InBlacklist = 50063,

  // Other players
  eOR_UserNotFound = 60000,
  eOR_UserOffline = 60001,
  eOR_PeerInBlack = 60002,
  // This name and the previous one differ only in word order, yet they are separate results, 60002
  // and 60003; swapping them still compiles.
  eOR_InPeerBlack = 60003,
  eOR_FriendListIsFull = 60004,

  // Legions
  eOR_LegionAlreadyIn = 61000,
  eOR_LegionNone = 61001,
  eOR_LegionDuplicateName = 61002,
  eOR_LegionNoMore = 61003,
  eOR_LegionNoMoreApply = 61004,
  eOR_LegionNotFound = 61005,
  eOR_LegionApplyOvertime = 61006,
  eOR_LegionImpeachErr = 61007,
  eOR_LegionRankLimit = 61008,
  eOR_LegionExpLimit = 61009,
  eOR_LegionContriLimit = 61010,
  eOR_LegionTollgateBoxTimeErr = 61011,
  eOR_LegionTollgateBoxOpened = 61012,
  eOR_LegionInBattle = 61013,
  eOR_LegionEnemyBusy = 61014,
  eOR_LegionBattleStar = 61015,
  eOR_LegionMenNotEnough = 61016,
  eOR_LegionBattleInvalidMen = 61017,

  // Gift codes
  eOR_CdkeyInvalid = 62000,
  eOR_CdkeyTimesLimit = 62001,
  eOR_CdkeyUserLimit = 62002,
  eOR_CdkeyTimeout = 62003,
  eOR_CdkeyNotOpen = 62004,

  // Battles between servers
  eOR_CrossBattleTims = 62005,
  // The numbering runs on from the gift codes: 62004 and 62006 both give 62 when divided by 1000,
  // so the thousands alone can't tell the two groups apart.
  eOR_CrossBattleBuy = 62006,
  eOR_CrossCardBattleNoRegedit = 62009,
  eOR_CrossCardBattleIsResult = 62010,
  eOR_CrossBattleRandUserEro = 62011,
};
