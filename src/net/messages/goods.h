// Messages that fill the player's bags: cards, goods, equipment, treasures, dresses, and the
// line-up.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/record_codec.h"

// A piece of equipment in another player's line-up.
struct OtherEquipInfo {
  int32_t tempId = 0;  // below 1 = empty slot
  uint8_t stars = 0;
  int16_t lvIntensify = 0;
  int16_t lvRefine = 0;
  FIELDS(tempId, stars, lvIntensify, lvRefine)
};
static_assert(wireSize<OtherEquipInfo> == 9);

// A treasure in another player's line-up.
struct OtherTreasureInfo {
  int32_t tempId = 0;  // below 1 = empty slot
  int16_t lvIntensify = 0;
  int16_t lvRefine = 0;
  FIELDS(tempId, lvIntensify, lvRefine)
};
static_assert(wireSize<OtherTreasureInfo> == 8);

// One slot of the training ground.
struct TariningInfoItem {
  int32_t TimeStamp = 0;  // not 0 while an award waits
  uint8_t awardType = 0;  // an EM_ResourceType
  int32_t awardId = 0;    // 0 = the slot is free
  int32_t Num = 0;
  FIELDS(TimeStamp, awardType, awardId, Num)
};
static_assert(wireSize<TariningInfoItem> == 13);

// What was spent on a piece of equipment so far, given back when it is recycled.
struct SC_EquipCostHistory {
  int64_t totalMoney = 0;
  int32_t totalSycee = 0;
  int32_t totalFragment = 0;
  FIELDS(totalMoney, totalSycee, totalFragment)
};
static_assert(wireSize<SC_EquipCostHistory> == 16);

// What was spent on a card so far, given back when it is recycled.
struct SC_CardCostHistory {
  int32_t totalSkyDestinyItem = 0;
  FIELDS(totalSkyDestinyItem)
};
static_assert(wireSize<SC_CardCostHistory> == 4);

// One card of the player.
struct SC_CardInit {
  int64_t id = 0;
  int16_t tempId = 0;  // template
  int16_t lv = 0;
  int32_t uExp = 0;
  int32_t evolveId = 0;  // breakthrough step
  int16_t lvAwaken = 0;
  int16_t flagAwaken = 0;  // filled awakening slots as four decimal digits
  int16_t uSkyDestinyLv = 0;
  int32_t uSkyDestinyExp = 0;
  int32_t lvArtifact = 0;
  FIELDS(id, tempId, lv, uExp, evolveId, lvAwaken, flagAwaken, uSkyDestinyLv, uSkyDestinyExp,
         lvArtifact)
};
static_assert(wireSize<SC_CardInit> == 34);

// One stack of card fragments.
struct SC_CardFragmentInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t iNum = 0;
  FIELDS(id, tempId, iNum)
};
static_assert(wireSize<SC_CardFragmentInfo> == 16);

// What the tries at a card's next sky-destiny level brought.
struct CMsc_SC_CardSkyDestiny {
  int64_t lCardid = 0;
  int32_t IsSkyUp = 0;              // 1 = the level rose
  int32_t uRealNum = 0;             // tries made
  std::array<uint8_t, 100> bExp{};  // experience of each try
  FIELDS(lCardid, IsSkyUp, uRealNum, bExp)
};
static_assert(wireSize<CMsc_SC_CardSkyDestiny> == 116);

// One stack of the goods bag.
struct SC_ItemInit {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t iNum = 0;
  FIELDS(id, tempId, iNum)
};
static_assert(wireSize<SC_ItemInit> == 16);

// One place of the line-up with its card and what the card wears.
struct SC_FormationInfo {
  uint8_t eFormationPos = 0;
  int64_t cardId = 0;
  std::array<int64_t, 6> equipId{};  // four pieces of equipment, two treasures
  FIELDS(eFormationPos, cardId, equipId)
};
static_assert(wireSize<SC_FormationInfo> == 57);

// Who stands where in a fight.
struct SC_ClothArrayInfo {
  std::array<uint8_t, 6> eClothArrayTeamPoolID{};  // line-up place by position, 8 = empty
  FIELDS(eClothArrayTeamPoolID)
};
static_assert(wireSize<SC_ClothArrayInfo> == 6);

// One card of another player's line-up.
struct OtherCardInfo {
  int16_t tempId = 0;
  int16_t lv = 0;
  int32_t evolveId = 0;  // below 1 = none
  int16_t lvAwaken = 0;
  std::array<OtherEquipInfo, 4> otherEquipInfo{};
  std::array<OtherTreasureInfo, 2> otherTreasureInfo{};
  FIELDS(tempId, lv, evolveId, lvAwaken, otherEquipInfo, otherTreasureInfo)
};
static_assert(wireSize<OtherCardInfo> == 62);

// One piece of the player's equipment.
struct SC_EquipInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  uint8_t stars = 0;
  int16_t expStars = 0;  // towards the next star
  int16_t lucky = 0;     // luck of the next star-up
  int16_t lvIntensify = 0;
  int16_t lvRefine = 0;
  int32_t expRefine = 0;
  FIELDS(id, tempId, stars, expStars, lucky, lvIntensify, lvRefine, expRefine)
};
static_assert(wireSize<SC_EquipInfo> == 25);

// One stack of equipment fragments.
struct SC_EquipFragmentInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t num = 0;
  FIELDS(id, tempId, num)
};
static_assert(wireSize<SC_EquipFragmentInfo> == 16);

// How strengthening a piece in one go went.
struct SC_EquipIntensify {
  int64_t id = 0;
  uint8_t realTimes = 0;  // times strengthened
  uint8_t critTimes = 0;  // how many of them were lucky
  FIELDS(id, realTimes, critTimes)
};
static_assert(wireSize<SC_EquipIntensify> == 10);

// One treasure of the player.
struct SC_TreasureInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t Num = 0;
  int16_t lvIntensify = 0;
  int32_t expIntensify = 0;
  int16_t lvRefine = 0;
  FIELDS(id, tempId, Num, lvIntensify, expIntensify, lvRefine)
};
static_assert(wireSize<SC_TreasureInfo> == 24);

// One stack of treasure fragments.
struct SC_TreasureFragmentInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t num = 0;
  FIELDS(id, tempId, num)
};
static_assert(wireSize<SC_TreasureFragmentInfo> == 16);

// One stack of awakening equipment.
struct SC_AwakenEquipInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t num = 0;
  FIELDS(id, tempId, num)
};
static_assert(wireSize<SC_AwakenEquipInfo> == 16);

// How far the player is on the path of destiny.
struct SC_BattleForm {
  int32_t id = 0;
  FIELDS(id)
};
static_assert(wireSize<SC_BattleForm> == 4);

// The cards that stand by as reinforcements.
struct SC_ReinforceInfo {
  std::array<int64_t, 6> cardId{};  // by EM_ReinforcePos, 0 = empty
  FIELDS(cardId)
};
static_assert(wireSize<SC_ReinforceInfo> == 48);

// One dress of the player.
struct SC_FashionInfo {
  int64_t id = 0;
  int32_t tempId = 0;
  int32_t limitTime = 0;
  int64_t equiperId = 0;  // card that wears it, 0 = none
  FIELDS(id, tempId, limitTime, equiperId)
};
static_assert(wireSize<SC_FashionInfo> == 24);

// The whole training ground.
struct TariningInfo {
  int32_t TariningTime = 0;  // trainings done today
  std::array<TariningInfoItem, 20> m_TariningInfo{};
  FIELDS(TariningTime, m_TariningInfo)
};
static_assert(wireSize<TariningInfo> == 264);

// The tactics that were studied, and who uses which.
struct TacticalInfo {
  int32_t maxFormatId = 0;              // highest tactic studied, 0 = none
  std::array<uint8_t, 6> formatInfo{};  // tactic 1 to 10 by position, 0 = none
  FIELDS(maxFormatId, formatInfo)
};
static_assert(wireSize<TacticalInfo> == 10);
