/*
 * Keeps the step the player has reached in the tutorial, and has the server remember a resume
 * point. A run begins in f_ChangeGuidanceType or is taken up again by restore(), and f_Enter puts
 * the overlay on the screen. f_Pass moves iGuidanceID_ on and leaves the passed row in unsaved_,
 * where it waits until m_OtherSave_ says that it may be sent. f_Confirm sets that flag when an
 * answer or a finished fight shows that the step has worked, and f_SaveData sends the row.
 */
#include "home/guidance/guidance_pool.h"

#include <algorithm>

#include "battle/battle_config.h"
#include "engine/scene/world.h"
#include "framework/events/engine_root.h"
#include "framework/events/time_event.h"
#include "framework/game/glo_data.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "net/messages/battle.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/game/guidance.h"
#include "tables/game/guidance_team.h"
#include "tables/prefs/local_data_manager.h"
#include "team/team_pool.h"

namespace {

constexpr int kFinished = -99;  // a kind of runs, and so no step
constexpr int kFirstStep = 1;

// --- Steps that stand for others ---

struct Jump {
  // "from" is whatever key follow() is given: a step in the joins and restarts, a level in
  // kOpenedByLevel.
  int from, to;
};

// Where rows that lead back into a run have joined it.
constexpr Jump kJoins[] = {{207, 10},    {210, 50},    {212, 14},   {2903, 2055},
                           {6903, 6010}, {6906, 6000}, {6912, 6060}};
// A player who comes back is at home, from where other rows lead on.
constexpr Jump kFirstLoginRestarts[] = {{5, 200}, {14, 211}, {50, 208}};
// A run kept at 6009 starts again at 6900. When 6902 has been passed, the next step would be 6903,
// which kJoins turns into 6010, just after the one that was kept.
constexpr Jump kRestarts[] = {{2054, 2900}, {6000, 6904}, {6009, 6900}, {6060, 6910}};

constexpr int kNewLevel = 2000;  // shown first, with the page that celebrates the level
constexpr int kOpened = 2001;    // then what the level has opened
// Levels must match exactly: 12 leads to 2012, while 13 stays at 2001.
constexpr Jump kOpenedByLevel[] = {{10, 2004}, {12, 2012}, {20, 2022},
                                   {28, 2031}, {29, 2041}, {32, 2052}};

const GuidanceDT* rowOf(int step) {
  return tables().m_GuidanceSC.f_GetSC(step);
}

// Where nothing else is told it stays at the step.
template <std::size_t N>
int follow(const Jump (&jumps)[N], int step, int key) {
  // A jump to a step without a row counts as no jump.
  const auto* jump = std::ranges::find(jumps, key, &Jump::from);
  return jump != std::end(jumps) && rowOf(jump->to) ? jump->to : step;
}

// --- What the player has done without being told ---

bool hasWeapon() {
  const auto leader = pools().m_TeamPool->f_GetForId(eFormationPos_Main);
  return leader && leader->m_aEqupId.front() != 0;
}

// Tells by its first step whether a run is superfluous: 6040 from the fourth card on, 6000 and
// 6005 once the leader's first equipment slot is filled. Other runs are never known.
bool isKnown(int firstStep) {
  constexpr int kArm[] = {6000, 6005}, kPlaceHeroes = 6040;
  constexpr std::size_t kFewHeroes = 3;
  if (firstStep == kPlaceHeroes) return pools().m_TeamPool->f_GetCards().size() > kFewHeroes;
  return std::ranges::find(kArm, firstStep) != std::end(kArm) && hasWeapon();
}

// What steps ask the server for, beside fights.
constexpr SocketCommand kRequests[] = {SocketCommand::CS_ShopLotteryBuy,
                                       SocketCommand::CS_FormationChangeCard,
                                       SocketCommand::CS_FormationChangeEquip,
                                       SocketCommand::CS_FightPos,
                                       SocketCommand::CS_CardLvUp,
                                       SocketCommand::CS_CardEvolve,
                                       SocketCommand::CS_EquipSynthesis,
                                       SocketCommand::CS_EquipIntensifyOneKey,
                                       SocketCommand::CS_DungeonTollgateBox,
                                       SocketCommand::CS_DungeonChapterBox,
                                       SocketCommand::CS_AwardCenterRecv,
                                       SocketCommand::CS_RunningManChallenge,
                                       SocketCommand::CS_RunningManElite,
                                       SocketCommand::CS_ArenaChallenge};

}  // namespace

// The overlay lives in the world and not in the pool, so it has to be taken down here.
GuidancePool::~GuidancePool() {
  f_End();
}

void GuidancePool::RegSocketMessage() {
  // Until the server reports progress, the first login stands at step 1, with the flag 1 that
  // restore() asks for. As it is the first record, it also comes before other kinds there.
  tNewbieStepArr_ = {{static_cast<uint8_t>(EM_GuidanceType::FirstLogin), {kFirstStep, 1}}};
  IGuidanceID(kFirstStep);
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_NewbieStep, this, &GuidancePool::f_SaveNewbieStep);
  game.f_RegMessage(SocketCommand::CONTROL_CTG_OperateResult, this, &GuidancePool::onResult);
  game.f_RegMessage(SocketCommand::SC_DungeonFinish, this, &GuidancePool::onDungeonFinish);
}

// --- Runs ---

void GuidancePool::f_Enter() {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  // The step has to be set before this is called, since nothing is put up for a step without a
  // row. A player exactly at the end level still gets the overlay.
  if (!gloData().glo_StarGuidance || IsEnter() || !m_GuidanceDT() ||
      level > f_GetSysOpenLevel(EM_NeedLevel::GuidanceEndLevel))
    return;
  overlay_ = App::get().world().create("GamePrefab/Guidance", EngineRoot::Get(), "Guidance");
}

void GuidancePool::f_End() {
  if (overlay_) overlay_->destroy();
}

void GuidancePool::f_ChangeGuidanceType(EM_GuidanceType tType) {
  if (!gloData().glo_StarGuidance || IsEnter() || f_GetProgress(tType) == kFinished) return;
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  const auto happened = [&](const GuidanceTeamDT& run) {
    switch (tType) {
      case EM_GuidanceType::UpLevel:
        return run.iCondition == level;
      case EM_GuidanceType::GetAward:
        return run.iCondition == condition_;
      case EM_GuidanceType::OutDungeon:
        return run.iCondition == staticValue().m_Param<BattleCommonConfig>().m_iTollgateId;
      default:
        return tType == EM_GuidanceType::RebelArmy;
    }
  };
  for (const GuidanceTeamDT* run : tables().m_GuidanceTeamSC.f_GetAll()) {
    if (run->iTrigger != static_cast<int>(tType) || !happened(*run)) continue;
    // Progress counts for OutDungeon alone: when 210 is kept, a run from 208 is past, but one from
    // 210 is not. The first run that matches decides, so a past or known one ends the search.
    const bool isPast =
        tType == EM_GuidanceType::OutDungeon && run->iGuidanceId < f_GetProgress(tType);
    if (isPast || isKnown(run->iGuidanceId)) return;
    type_ = tType;
    // Used up, so that the same award does not start its run again until it is set anew.
    condition_ = 0;
    IGuidanceID(run->iGuidanceId);
    const GuidanceDT* first = m_GuidanceDT();
    // The run's own first row is saved before step 2000 is put in front of it, so the server never
    // gets the celebration as a resume point.
    if (first && tType != EM_GuidanceType::GetAward) f_ChangeSave(*first);
    toldLevel_ = level;
    if (tType == EM_GuidanceType::UpLevel && rowOf(kNewLevel)) IGuidanceID(kNewLevel);
    return f_Enter();
  }
}

void GuidancePool::f_Skip() {
  const GuidanceDT* last = m_GuidanceDT();
  while (last && rowOf(last->iId + 1)) last = rowOf(last->iId + 1);
  // Rows are followed by consecutive ids, so the last one is where the numbers break off. Its
  // resume point goes out without waiting for any confirmation.
  if (last) f_ChangeSave(*last);
  IGuidanceID(last && last->iSave != 0 && type_ != EM_GuidanceType::FirstLogin ? last->iSave
                                                                               : kFinished);
  f_End();
}

void GuidancePool::f_GiveUp() {
  const bool isAtHome = staticValue().m_curScene == EM_Scene::GameMain;
  // Skipping could replace the row in unsaved_ and lose its resume point, so a step that still
  // waits for the server keeps the run alive.
  if (isAtHome && type_ != EM_GuidanceType::FirstLogin && !f_GetUnconfirmed()) f_Skip();
}

int GuidancePool::f_GetToldLevel() const {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  return toldLevel_ > 0 && iGuidanceID_ == kNewLevel ? toldLevel_ : level;
}

// --- Steps ---

const GuidanceDT* GuidancePool::m_GuidanceDT() const {
  return rowOf(iGuidanceID_);
}

// Once m_OtherSave_ is set the row merely waits to be sent, and is not offered to the player
// again.
const GuidanceDT* GuidancePool::f_GetUnconfirmed() const {
  return m_OtherSave_ ? nullptr : unsaved_;
}

void GuidancePool::f_Pass(const GuidanceDT& step) {
  const bool isRepeated = &step == f_GetUnconfirmed();
  // A repeated step lies behind iGuidanceID_, which moved on when it was first passed. It is let
  // through to be saved again, while other earlier steps change nothing.
  if (!isRepeated && step.iId < iGuidanceID_) return;
  if (!isRepeated) {
    if (f_GetUnconfirmed()) f_Confirm();  // it is not offered any more, and so must have been done
    IGuidanceID(step.iId + 1);
  }
  f_SaveNewbie(step);
}

void GuidancePool::IGuidanceID(int step) {
  // iGuidanceID_ still holds the old step here, and f_GetToldLevel relies on that. If the run was
  // told at level 10 and the player has reached 11 since, passing 2000 still leads to 2004.
  if (step == kOpened) step = follow(kOpenedByLevel, step, f_GetToldLevel());
  iGuidanceID_ = follow(kJoins, step, step);
}

// --- What the server keeps ---

// A resume point that is a step waits until the server has agreed to what the passed one led to.
void GuidancePool::f_SaveNewbie(const GuidanceDT& passed) {
  if (passed.iSave == 0 || passed.iSave == passed.iId) return;
  unsaved_ = &passed;
  // A resume point without a row, such as kFinished, goes out at once.
  m_OtherSave_ = !rowOf(passed.iSave);
  f_SaveData();
}

// Unlike f_SaveNewbie it also saves a row that names itself, and waits for no confirmation.
void GuidancePool::f_ChangeSave(const GuidanceDT& passed) {
  if (passed.iSave == 0) return;
  unsaved_ = &passed;
  m_OtherSave_ = true;
  f_SaveData();
}

// One request at a time, and nobody waits for it. After a refusal it goes out again, slowly.
void GuidancePool::f_SaveData() {
  constexpr double kTryAgain = 15;  // seconds
  if (isSaving_ || !unsaved_ || !m_OtherSave_) return;
  // isSave_ stays set when isSaving_ is cleared. From then on f_SaveNewbieStep only stores what
  // comes in, and does not move the run under way.
  isSaving_ = isSave_ = true;
  const auto saved = [this, asked = unsaved_] {
    isSaving_ = false;
    // A newer row may have taken the place while the request was out. It stays, and the next call
    // sends it if it is confirmed.
    if (unsaved_ == asked) unsaved_ = nullptr;
    f_SaveData();
  };
  const auto refused = [this] {
    // isSaving_ stays set during the wait, so no other call sends earlier. Afterwards the row that
    // is then in unsaved_ goes out.
    ccTimeEvent::GetInstance().f_RegEvent(kTryAgain, false, {}, {this, [this] {
                                                                   isSaving_ = false;
                                                                   f_SaveData();
                                                                 }});
  };
  // The step travels in 16 bits, so resume points must not exceed 32767.
  const CMsc_SC_NewbieStep step{static_cast<uint8_t>(unsaved_->iTeam),
                                {static_cast<int16_t>(unsaved_->iSave), 1}};
  ask(SocketCommand::CS_SetNewbieStep, {{this, saved}, {this, refused}}, step);
}

void GuidancePool::onResult(const stGameCommandReturn& result) {
  const auto command = static_cast<SocketCommand>(result.iCommand);
  const bool isOurs = std::ranges::find(kRequests, command) != std::end(kRequests);
  if (isOurs && result.iResult == OR_Succeed) f_Confirm();
}

void GuidancePool::onDungeonFinish(const SC_DungeonFinishInfo& fight) {
  // A fight without stars confirms nothing, and its step is offered once more.
  if (fight.starNum > 0) f_Confirm();
}

void GuidancePool::f_Confirm() {
  // With nothing in unsaved_ this has no effect, since the next row to be saved sets the flag
  // anew.
  m_OtherSave_ = true;
  f_SaveData();
}

int GuidancePool::f_GetProgress(EM_GuidanceType type) const {
  const auto found =
      std::ranges::find(tNewbieStepArr_, static_cast<int>(type), &CMsc_SC_NewbieStep::idx);
  // A kind without a record counts as 0, which lies before every real step.
  return found == tNewbieStepArr_.end() ? 0 : found->value.front();
}

void GuidancePool::f_SaveNewbieStep(const RecordList<CMsc_SC_NewbieStep>& steps) {
  for (const CMsc_SC_NewbieStep& step : steps) {
    const auto known = std::ranges::find(tNewbieStepArr_, step.idx, &CMsc_SC_NewbieStep::idx);
    if (known == tNewbieStepArr_.end())
      tNewbieStepArr_.push_back(step);
    else
      *known = step;
  }
  if (!isSave_ && !IsEnter()) restore();
}

// Goes on with the first kind that has begun and not ended.
void GuidancePool::restore() {
  const auto isLeft = [](const CMsc_SC_NewbieStep& kind) { return rowOf(kind.value.front()); };
  const auto left = std::ranges::find_if(tNewbieStepArr_, isLeft);
  if (left == tNewbieStepArr_.end()) return IGuidanceID(kFinished);
  const auto [step, isKept] = left->value;
  type_ = static_cast<EM_GuidanceType>(left->idx);
  if (type_ != EM_GuidanceType::FirstLogin) return IGuidanceID(follow(kRestarts, step, step));
  // Kept at 14, the first login goes on at 211, and 212 then joins 14 again. With any flag but 1
  // it counts as finished.
  IGuidanceID(isKept == 1 ? follow(kFirstLoginRestarts, step, step) : kFinished);
  LocalDataManager::f_SetLocalData(LocalDataType::FirstGuidance, iGuidanceID_);
}
