#include "playerdata/award_pool.h"

#include "boot/static_value.h"
#include "playerdata/data_pool.h"
#include "playerdata/game_formula.h"
#include "playerdata/list_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/arena_rank_award.h"
#include "tables/award.h"
#include "tables/base/sc_pool.h"

namespace {

// The dot of the bag in which a gain is found.
struct NewGoodsDot {
  EM_ResourceType type;
  EM_ReddotMsgType dot;
  EM_NeedLevel system{};  // none = open from the start
};

constexpr NewGoodsDot kNewGoodsDots[] = {
    {EM_ResourceType::Good, EM_ReddotMsgType::GoodsBagNewGoods},
    {EM_ResourceType::AwakenEquip, EM_ReddotMsgType::AwakenBagNewGoods},
    {EM_ResourceType::Card, EM_ReddotMsgType::CardBagNewGoods},
    {EM_ResourceType::CardFragment, EM_ReddotMsgType::CardFragmentBagNewGoods},
    {EM_ResourceType::Equip, EM_ReddotMsgType::EquipBagNewGoods},
    {EM_ResourceType::EquipFragment, EM_ReddotMsgType::EquipFragmentBagNewGoods},
    {EM_ResourceType::Treasure, EM_ReddotMsgType::TreasureBagNewGoods,
     EM_NeedLevel::OpenTreasureLevel},
    {EM_ResourceType::TreasureFragment, EM_ReddotMsgType::TreasureFragmentBagNewGoods,
     EM_NeedLevel::OpenTreasureLevel},
};

AwardList rowAwards(int awardId, AwardList awards = {}) {
  const AwardDT* row = tables().m_AwardSC.f_GetSC(awardId);
  return readAwards(row ? row->szAward : "", "奖励Id = " + std::to_string(awardId),
                    std::move(awards));
}

}  // namespace

void AwardPool::RegSocketMessage() {
  socketOf(SocketCommand::SC_RandAward)
      .f_RegMessage(SocketCommand::SC_RandAward, this, &AwardPool::Callback_SocketData_AwardUpdate);
}

AwardList AwardPool::f_GetAwardPoolDTByAwardId(int awardId, int num) const {
  AwardList awards = rowAwards(awardId);
  for (ResourceCommonDT& award : awards) award.mResourceNum *= num;
  return awards;
}

AwardList AwardPool::f_GetAwardPoolDTByAwardId(const ResourceCommonDT& first, int awardId) const {
  return rowAwards(awardId, {first});
}

AwardList AwardPool::f_GetArenaRankAward(int rank) const {
  AwardList awards;
  for (const ArenaRankAwardDT* row : tables().m_ArenaRankAwardSC.f_GetAll()) {
    if (row->iMin <= rank && rank <= row->iMax)
      awards = readAwards(row->szAward, "排名奖励 = " + std::to_string(rank), std::move(awards));
  }
  return awards;
}

AwardList AwardPool::f_GetArenaAwardByResult(bool isWon) const {
  constexpr int kVigour = 2;
  constexpr int kFame = 50, kFameOfLoser = 30;
  const int level = staticValue().m_Param<PlayerLevelInfo>().m_iAddLv();
  using enum EM_ResourceType;
  return {{Money, eUserAttr_Money, GameFormula::f_VigorCost2Money(level, kVigour)},
          {Money, eUserAttr_Exp, GameFormula::f_VigorCost2Exp(level, kVigour)},
          {Money, eUserAttr_Fame, isWon ? kFame : kFameOfLoser}};
}

const AwardList& AwardPool::f_GetAwardPoolDTByType(EM_AwardSource source) const {
  static const AwardList none;
  const auto given = bySource_.find(source);
  return given == bySource_.end() ? none : given->second;
}

void AwardPool::Callback_SocketData_AwardUpdate(const RecordList<SC_Award>& awards) {
  const auto source = static_cast<EM_AwardSource>(awards.values[0]);
  const bool isSweep = source == EM_AwardSource::eAward_Sweep;
  AwardList given;
  for (const auto& [type, id, num] : awards) {
    if (isSweep)
      addAward(given, static_cast<EM_ResourceType>(type), id, num);
    else
      given.emplace_back(static_cast<EM_ResourceType>(type), id, num);
  }
  if (isSweep)
    m_SweepAwards.push_back(std::move(given));
  else
    bySource_[source] = std::move(given);
}

void AwardPool::f_AddAward(EM_ResourceType type, int id, int64_t num) {
  if (staticValue().m_curScene != EM_Scene::GameMain || num <= 0) return;
  addAward(m_GetLoginAward, type, id, num);
  for (const NewGoodsDot& bag : kNewGoodsDots) {
    if (bag.type == type && f_GetIsOpensystem(bag.system))
      pools().m_ReddotMessagePool->f_MsgAdd(bag.dot);
  }
}
