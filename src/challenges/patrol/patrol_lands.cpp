/*
 * Keeps the state of a player's lands and turns server messages into states, times and events.
 * PatrolPoolDT finds the land that a message names, frees the one that waited for it, and passes
 * the message on; the land then sets its state, end and patrol type. Events are added one by one
 * and later read for texts and awards. The time questions are answered from the stored begin, end
 * and interval, without asking the server. PatrolSkillNode is a snapshot of a land's skill, taken
 * when it is built.
 */
#include "challenges/patrol/patrol_lands.h"

#include "framework/game/session.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "net/messages/halves.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/challenges/patrol_event.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"

namespace {

constexpr int64_t kMinute = 60, kHour = 3600;

// The row of an id that may be none; one that the table lacks is reported.
template <class Row>
const Row* rowOf(const TableOf<Row>& table, int id, std::string_view missing) {
  // An id of 0 or less means none and gives null in silence; a positive id without a row gives
  // null and a report.
  const Row* row = table.f_GetSC(id);
  if (id > 0 && !row) MessageBox::ASSERT(missing, id);
  return row;
}

int64_t floorDivide(int64_t number, int64_t by) {
  // C++ division rounds toward zero: -7 / 5 is -1. The negative remainder takes off one more,
  // giving -2. This holds for a positive divisor, as used here.
  return number / by - (number % by < 0);
}

}  // namespace

// --- What happens ---

std::string PatrolEventNode::m_szEventDesc() const {
  using Game = GameParamConst;
  // Pacifying comes first, because such an event carries no award of its own. The multiple is
  // named only above 1, and the number beside it is the amount as the server sent it.
  std::string award;
  if (m_iEventId == Game::PatrolEventPacify)
    award = "精力x2";
  else if (m_AwardDt && m_iAwardMultiple > 1)
    award =
        formatted("{0}x{1}({2}倍)", m_AwardDt->mName(), m_AwardDt->mResourceNum, m_iAwardMultiple);
  else if (m_AwardDt)
    award = formatted("{0}x{1}", m_AwardDt->mName(), m_AwardDt->mResourceNum);

  const PatrolEventDT* row = tables().m_PatrolEventSC.f_GetSC(m_iEventId);
  std::string text(row ? row->szDes : RowText());
  text = CommonTools::f_Replace(text, Game::PatrolReplaceCardName, cardName);
  text = CommonTools::f_Replace(text, Game::PatrolReplaceAward, award);
  text = CommonTools::f_Replace(text, Game::PatrolReplaceFriendName,
                                pools().m_GeneralPlayerPool->f_GetName(friendId));
  text =
      CommonTools::f_Replace(text, Game::PatrolReplacePatrolTime, formatted("{0}小时", patrolTime));
  const DateTime time = ccMath::time_t2DateTime(m_iEventTime);
  return formatted("[FF8830][{0:d2}:{1:d2}:{2:d2}][-] {3}", time.hour, time.minute, time.second,
                   text);
}

// --- A land ---

PatrolLandNode::PatrolLandNode(const PatrolLandDT& row)
    : m_Template(&row),
      m_State(row.iUnlock < 1 ? EM_PatrolState::CanAttack : EM_PatrolState::Lock) {}

std::string PatrolLandNode::m_szUnlockLandName() const {
  const PatrolLandDT* before = tables().m_PatrolLandSC.f_GetSC(m_Template->iUnlock);
  return std::string(before ? before->szName : RowText());
}

std::string PatrolLandNode::m_szCardName() const {
  return ResourceCommonDT(EM_ResourceType::Card, m_iCardId, 1).mName();
}

AwardList PatrolLandNode::f_GetAwards() const {
  AwardList awards;
  // Events without an award, such as a pacified riot, add nothing.
  for (const PatrolEventNode& event : m_EventList)
    if (const auto& award = event.m_AwardDt)
      addAward(awards, award->mResourceType, award->mResourceId, award->mResourceNum);
  return awards;
}

std::optional<int64_t> PatrolLandNode::f_GetEventTimeGap(int64_t now) const {
  const int64_t step = m_PatrolTypeTemplate ? m_PatrolTypeTemplate->iEventCD * kMinute : 0;
  const int64_t left = f_GetTimeGap(now);
  if (step <= 0 || left < 0) return std::nullopt;
  // Intervals are counted back from the end. With a step of 600, 1201 seconds left give 1, 1200
  // give 600, and 0 gives 0. Taking 1 off and adding it again keeps the result between 1 and the
  // step, so a moment that falls on an event already points to the next.
  return left == 0 ? 0 : (left - 1) % step + 1;
}

// How many events there have been until then; the last one, when the hero comes back, is number 0.
int64_t PatrolLandNode::eventSteps(int64_t now) const {
  // With a step of 600, 601 seconds before the end give -2, 600 give -1, and the end gives 0. The
  // minimum holds later times at 0, so nothing more falls due after the return. The caller must
  // have made sure of a type and a positive interval.
  return floorDivide(std::min<int64_t>(now - m_iEndTime, 0),
                     m_PatrolTypeTemplate->iEventCD * kMinute);
}

// A second may be passed over between two questions, and the event with it.
bool PatrolLandNode::f_IsEventDue(int64_t now) {
  // Stored before the early return, so the time of the last question is kept up even while no
  // patrol runs.
  const int64_t before = std::exchange(checkedAt_, now);
  if (m_iBeginTime <= 0 || !m_PatrolTypeTemplate || m_PatrolTypeTemplate->iEventCD <= 0)
    return false;
  // If 601 seconds were left at the last question and 599 are now, the number rises from -2 to -1,
  // and the event between them is noticed. The first question looks back a single second. The
  // lower limit, one second before the beginning, keeps earlier time out but lets an event at the
  // very start count.
  return eventSteps(now) > eventSteps(before == 0 ? now - 1 : std::max(before, m_iBeginTime - 1));
}

bool PatrolLandNode::f_IsBack(int64_t now) const {
  // The end may pass before the server reports it, so the clock decides as well. The second of the
  // end itself does not count yet.
  return m_State == EM_PatrolState::GetAward || (m_iEndTime != 0 && m_iEndTime < now);
}

void PatrolLandNode::f_Unlock() {
  // The server may name the land before this one again and again; a land that is already further
  // on must not fall back.
  if (m_State == EM_PatrolState::Lock) m_State = EM_PatrolState::CanAttack;
}

void PatrolLandNode::f_UpdateInfo(const CMsg_SC_PatrolInitNode& message) {
  using enum EM_PatrolState;
  // Both comparisons need the old begin and state, so they come before the fields are overwritten.
  // When a patrol merely ends, the begin is 0 but isAward is set: neither holds, and the events
  // stay for collecting.
  const bool isAnotherPatrol = message.beginTime != 0 && message.beginTime != m_iBeginTime;
  const bool isCollected = m_State == GetAward && message.beginTime == 0 && message.isAward == 0;
  if (isAnotherPatrol || isCollected) m_EventList.clear();

  m_iLv = message.lv;
  m_iTotalHours = message.totalHours;
  m_iCardId = message.cardId;
  // The row itself is not needed here; the call is made for its report of an unknown card.
  rowOf(tables().m_CardSC, message.cardId, "领地巡逻更新不存在的卡牌数据，卡牌Id：{0}");
  m_PatrolTypeTemplate = rowOf(tables().m_PatrolTypeSC, message.patrolId,
                               "领地巡逻更新不存在的巡逻类型数据，巡逻类型Id：{0}");
  m_iBeginTime = message.beginTime;
  isRiot_ = message.isRiot != 0;
  if (message.beginTime != 0) {
    // The type's time is in hours: 4 make 14400 seconds. Without a type the patrol ends where it
    // begins.
    m_iEndTime =
        m_iBeginTime + (m_PatrolTypeTemplate ? m_PatrolTypeTemplate->iTime * kHour : int64_t{0});
    m_State = Patroling;
  } else {
    m_iEndTime = 0;
    m_State = message.isAward != 0 ? GetAward : CanPatrol;
  }
}

void PatrolLandNode::f_AddEvent(const CMsg_SC_PatrolEventInfoNode& message) {
  constexpr int kBySkill = 10;  // the tens tell what the skill adds, the ones what luck does
  // Card name and duration are copied from the land as it is now, so its own message has to be
  // handled before its events. The texts then stay right when another hero goes later.
  PatrolEventNode event{.m_iEventTime = message.uTime,
                        .m_iEventId = message.eventId,
                        .cardName = m_szCardName(),
                        .patrolTime = m_PatrolTypeTemplate ? m_PatrolTypeTemplate->iTime : 0};
  if (message.eventId == GameParamConst::PatrolEventPacify) {
    // Here both parameters together make the friend's id; in the branch below they carry the kind
    // and id of the award.
    event.friendId = f_TwoInt2Long(message.uParam0, message.uParam1);
  } else if (message.awardNum != 0) {
    const auto type = static_cast<EM_ResourceType>(message.uParam0 & 0xFF);
    event.m_AwardDt = ResourceCommonDT(type, message.uParam1, message.awardNum);
    // For 12 this is 1 + 2 + 1 = 4, with a part from the skill; for 3 it is 0 + 3 + 1 = 4 without
    // one; 0 leaves the single award.
    event.m_iAwardMultiple = message.uParam2 / kBySkill + message.uParam2 % kBySkill + 1;
    event.m_bIsSkillDouble = message.uParam2 >= kBySkill;
  }
  if (!tables().m_PatrolEventSC.f_GetSC(message.eventId))
    MessageBox::ASSERT("服务器发送不存在的巡逻事件Id, Id:{0}", int{message.eventId});
  // An index that the list already has is overwritten, so an event sent twice appears once. Other
  // events go to the end.
  if (message.idx < m_EventList.size())
    m_EventList[message.idx] = std::move(event);
  else
    m_EventList.push_back(std::move(event));
}

// --- Its skill ---

namespace {

const PatrolLandSkillDT* skillOf(int landId, int level) {
  for (const PatrolLandSkillDT* row : tables().m_PatrolLandSkillSC.f_GetAll())
    if (row->iLandId == landId && row->iLv == level) return row;
  return nullptr;
}

// Takes the level of the land's last row, which relies on the table listing a land's levels in
// rising order. A land without rows gives 0.
int highestLevelOf(int landId) {
  int level = 0;
  for (const PatrolLandSkillDT* row : tables().m_PatrolLandSkillSC.f_GetAll())
    if (row->iLandId == landId) level = row->iLv;
  return level;
}

}  // namespace

// Members are initialised in the order of their declaration, and the later ones read m_iLvMax and
// m_iLv, so those two have to stand before them. At the highest level the row of the next level is
// that same level's row. The lock compares states by their order in the enum.
PatrolSkillNode::PatrolSkillNode(const PatrolLandNode& land)
    : m_LandTemplate(land.m_Template),
      m_iLvMax(highestLevelOf(land.m_iTemplateId())),
      m_iLv(std::min(land.m_iLv, m_iLvMax)),
      m_Template(skillOf(land.m_iTemplateId(), m_iLv)),
      m_LvUpTemplate(skillOf(land.m_iTemplateId(), std::min(m_iLv + 1, m_iLvMax))),
      m_iTotalTime(land.m_iTotalHours),
      m_bIsLock(land.m_State < EM_PatrolState::CanPatrol) {
  // The level shown is already limited; the report gives the one that the server sent.
  if (land.m_iLv > m_iLvMax)
    MessageBox::ASSERT("领地巡逻 技能等级超过最大等级，landId:{0}Lv:{1}", land.m_iTemplateId(),
                       land.m_iLv);
}

// --- All lands ---

PatrolPoolDT::PatrolPoolDT(int64_t userId) {
  iId(userId);
  for (const PatrolLandDT* row : tables().m_PatrolLandSC.f_GetAll())
    m_PatrolLands.emplace_back(*row);
}

bool PatrolPoolDT::m_bIsSelf() const {
  return iId() == session().m_iUserId;
}

// Null for an unknown id. The pointer leads into the player's own list, so changes through it are
// seen by everyone who reads that land.
PatrolLandNode* PatrolPoolDT::f_GetPatrolLandNode(int landId) {
  const auto land = std::ranges::find(m_PatrolLands, landId, &PatrolLandNode::m_iTemplateId);
  return land == m_PatrolLands.end() ? nullptr : &*land;
}

bool PatrolPoolDT::f_HasLand(EM_PatrolState state) const {
  return std::ranges::find(m_PatrolLands, state, &PatrolLandNode::m_State) != m_PatrolLands.end();
}

// A land that is named has been conquered, which opens the way to another one.
void PatrolPoolDT::f_UpdateLandInfo(const CMsg_SC_PatrolInitNode& message) {
  PatrolLandNode* land = f_GetPatrolLandNode(message.landId);
  if (!land) return MessageBox::ASSERT("领地巡逻更新不存在的数据,LandId:{0}", message.landId);
  // Looks the other way round, for the land whose iUnlock names this one; the first found is
  // freed, and the last land of a chain finds none.
  const auto next = std::ranges::find(m_PatrolLands, message.landId, [](const PatrolLandNode& one) {
    return one.m_Template->iUnlock;
  });
  if (next != m_PatrolLands.end()) next->f_Unlock();
  land->f_UpdateInfo(message);
}
