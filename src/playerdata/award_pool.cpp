/*
 * Turns award rows of the tables into lists, keeps what the server's award messages bring, and
 * gathers what the player gains. RegSocketMessage ties the messages to their handlers: given
 * awards are kept by source, while those of the award centre become the pool's own records and are
 * told to the callback of f_AwardCenter. Gains enter through f_AddAward into two lists with
 * separate lives, one emptied before a request and one that can outlast a broken line.
 */
#include "playerdata/award_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/reddot_message_pool.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/game/award.h"
#include "tables/pvp/arena_rank_award.h"

namespace {

// The dot of the bag in which a gain is found.
struct NewGoodsDot {
  EM_ResourceType type;
  EM_ReddotMsgType dot;
  EM_NeedLevel system{};  // none = open from the start
};

// A type that is missing here, such as Money, raises no dot; f_AddAward still counts it.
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

// The id travels along as the source, so that a report about a bad text names its row.
AwardList rowAwards(int awardId, AwardList awards = {}) {
  const AwardDT* row = tables().m_AwardSC.f_GetSC(awardId);
  return readAwards(row ? row->szAward : "", "奖励Id = " + std::to_string(awardId),
                    std::move(awards));
}

}  // namespace

void AwardPool::RegSocketMessage() {
  using enum SocketCommand;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SC_RandAward, this, &AwardPool::Callback_SocketData_AwardUpdate);
  game.f_RegMessage(SC_AwardCenter, this, &AwardPool::addCenterAward);
  game.f_RegMessage(SC_AwardCenterRemove, this, &AwardPool::removeCenterAward);
}

AwardList AwardPool::f_GetAwardPoolDTByAwardId(int awardId, int num) const {
  AwardList awards = rowAwards(awardId);
  // With num = 3 an entry of 20 becomes 60. The product is an int and has to fit into one.
  for (ResourceCommonDT& award : awards) award.mResourceNum *= num;
  return awards;
}

AwardList AwardPool::f_GetAwardPoolDTByAwardId(const ResourceCommonDT& first, int awardId) const {
  return rowAwards(awardId, {first});
}

AwardList AwardPool::f_GetArenaRankAward(int rank) const {
  AwardList awards;
  // Both ends belong to the range, so rank 10 falls into a row of 1 to 10. A rank that no row
  // covers gets an empty list.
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
  // Only the fame depends on the result, 50 or 30; money and experience follow from the level and
  // the 2 vigour.
  return {{Money, eUserAttr_Money, GameFormula::f_VigorCost2Money(level, kVigour)},
          {Money, eUserAttr_Exp, GameFormula::f_VigorCost2Exp(level, kVigour)},
          {Money, eUserAttr_Fame, isWon ? kFame : kFameOfLoser}};
}

const AwardList& AwardPool::f_GetAwardPoolDTByType(EM_AwardSource source) const {
  // Has to outlive the call, since a reference is returned. A stored list is replaced by the next
  // message of its source, so copy what must last.
  static const AwardList none;
  const auto given = bySource_.find(source);
  return given == bySource_.end() ? none : given->second;
}

void AwardPool::Callback_SocketData_AwardUpdate(const RecordList<SC_Award>& awards) {
  const auto source = static_cast<EM_AwardSource>(awards.values[0]);
  const bool isSweep = source == EM_AwardSource::eAward_Sweep;
  AwardList given;
  // A sweep adds up equal things, 3 and 2 of one good becoming a single 5; other sources keep both
  // entries as they were sent.
  for (const auto& [type, id, num] : awards) {
    if (isSweep)
      addAward(given, static_cast<EM_ResourceType>(type), id, num);
    else
      given.emplace_back(static_cast<EM_ResourceType>(type), id, num);
  }
  // Sweeps pile up in m_SweepAwards and do not enter bySource_, so f_GetAwardPoolDTByType finds
  // nothing for eAward_Sweep.
  if (isSweep)
    m_SweepAwards.push_back(std::move(given));
  else
    bySource_[source] = std::move(given);
}

// --- The award centre ---

void AwardPool::f_AwardCenter(ccCallback back) {
  constexpr int kAll = 1;
  // Stored before sending, because addCenterAward calls it for each award that comes. A later
  // caller replaces it.
  ShowAward_ = std::move(back);
  GameSocket::GetInstance().f_SendBuf(SocketCommand::CS_AwardCenter, kAll);
}

void AwardPool::addCenterAward(const SC_CenterAward& message) {
  const auto award = std::make_shared<AwardPoolDT>();
  award->iId(message.id);
  award->m_CenterAwardType = message.CenterAwardType;
  award->m_Param = message.Param;
  for (const auto& [type, id, num] : message.nodes)
    if (type != 0) award->m_Goods.emplace_back(static_cast<EM_ResourceType>(type), id, num);
  f_Save(award, true);
  f_SortId();  // one may come before the list of those that wait was asked for
  ShowAward_(true);
}

void AwardPool::f_Get(int64_t id, SocketCallbackDT callbacks) {
  m_GetLoginAward.clear();
  // The record is not deleted here; that happens when the server's message reaches
  // removeCenterAward.
  const auto taken = [this, then = std::move(callbacks.m_ccCallbackSuc)](const Arg& result) {
    ShowAward_(true);
    then(result);
  };
  // When the line breaks nobody knows whether it was taken: the list has to come anew.
  const auto refused = [this, then = std::move(callbacks.m_ccCallbackFail)](const Arg& result) {
    if (result.toInt() == OR_Error_Disconnect) {
      f_Clear();
      ShowAward_(true);
      f_AwardCenter(ShowAward_);
    }
    then(result);
  };
  ask(SocketCommand::CS_AwardCenterRecv, {{this, taken}, {this, refused}}, id);
}

void AwardPool::f_ExchangeCode(std::string_view code, SocketCallbackDT callbacks) {
  constexpr int kCodeLength = 65;
  ask(SocketCommand::CS_CdkeyAward, std::move(callbacks), FixedField{code, kCodeLength});
}

// --- What the player gains ---

void AwardPool::f_BeginRequest() {
  // While a lost answer is still untaken, a new request must not wipe what has gathered for
  // f_TakeLost.
  if (!isAnswerLost_) sinceRequest_.clear();
}

AwardList AwardPool::f_TakeLost() {
  // Flag and list are emptied as they are read, so a second call gives an empty list.
  return std::exchange(isAnswerLost_, false) ? std::exchange(sinceRequest_, {}) : AwardList();
}

void AwardPool::f_AddAward(EM_ResourceType type, int id, int64_t num) {
  // Gains in other scenes, and numbers of 0 or less, count in neither list and raise no dot.
  if (staticValue().m_curScene != EM_Scene::GameMain || num <= 0) return;
  addAward(m_GetLoginAward, type, id, num);
  addAward(sinceRequest_, type, id, num);
  for (const NewGoodsDot& bag : kNewGoodsDots) {
    if (bag.type == type && f_GetIsOpensystem(bag.system))
      pools().m_ReddotMessagePool->f_MsgAdd(bag.dot);
  }
}
