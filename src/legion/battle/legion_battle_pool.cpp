/*
 * Keeps what the server has told about the battle: its state, both cities, the table of pairs and
 * the result of the last attack. Requests go out through ask, and the handlers registered in
 * RegSocketMessage store what comes in. News of the cities is then broadcast, and pages read it
 * from here. Questions of time are answered by the rules, from the server's clock and the signup
 * time in init_.
 */
#include "legion/battle/legion_battle_pool.h"

#include <numeric>

#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "legion/legion_infor.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/empty_for_answer.h"
#include "playerdata/time_window.h"

namespace Rules = LegionBattleRules;

namespace {

void tellPages() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE);
}

// Entry 0 belongs to gate 1. Only the counts are overwritten; lists of defenders that were loaded
// before stay as they are.
void count(LegionBattlePoolDT& side,
           const std::array<CMsg_SC_LegionBattleGateNode, Rules::kGates>& gates) {
  for (std::size_t i = 0; i < gates.size(); ++i) {
    side.gates[i].m_iMemberNum = gates[i].memberNum;
    side.gates[i].m_iStarNum = gates[i].starNum;
  }
}

}  // namespace

int LegionBattlePoolDT::m_iStarNum() const {
  return std::accumulate(
      gates.begin(), gates.end(), 0,
      [](int sum, const LegionBattleGateNode& gate) { return sum + gate.m_iStarNum; });
}

void LegionBattlePool::f_Init() {
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionBattlePool::forget});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &LegionBattlePool::onLineBack});
}

void LegionBattlePool::RegSocketMessage() {
  using Command = SocketCommand;
  using Pool = LegionBattlePool;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(Command::SC_LegionBattleInit, this, &Pool::f_OnLegionBattleInit);
  game.f_RegMessage(Command::SC_LegionBattleView, this, &Pool::f_OnLegionBattleView);
  game.f_RegMessage(Command::SC_LegionBattleChallengeRet, this,
                    &Pool::f_OnLegionBattleChallengeRet);
  game.f_RegMessage(Command::SC_LegionBattleTable, this, &Pool::f_OnLegionBattleTable);
  // This one is registered with the chat socket, unlike the four above.
  ChatSocket::GetInstance().f_RegMessage(Command::SC_LegionBattleDefenceList, this,
                                         &Pool::f_OnLegionBattleDefenceList);
}

// Clearing isAsked_ keeps onLineBack from asking about a battle that is no longer the player's.
// The table of pairs stays, with the time it was loaded.
void LegionBattlePool::forget() {
  init_ = {};
  own_ = enemy_ = {};
  isAsked_ = false;
}

// An attack may have counted whose answer was lost with the line.
void LegionBattlePool::onLineBack() {
  // Repeats just what was asked before: the state, and the gates whose defenders are known. With
  // two gates loaded, that makes three requests.
  if (!isAsked_) return;
  f_LegionBattleInit({});
  for (const bool isOwn : {true, false})
    for (int gate = 1; gate <= Rules::kGates; ++gate)
      if (!f_GetSide(isOwn).f_GetGateNode(gate).m_DefenderNodes.empty())
        f_LegionBattleDefenceList(isOwn, gate, {});
}

// --- How it stands ---

Rules::Window LegionBattlePool::f_GetBattleTime() const {
  // The signup time decides too: a legion that is not in the running battle gets the next one.
  return Rules::f_GetWindow(BaseSocket::f_GetServerTime(), init_.lastApplyTime);
}

bool LegionBattlePool::f_IsInBattleTime() const {
  const int64_t now = BaseSocket::f_GetServerTime();
  const Rules::Window battle = f_GetBattleTime();
  // Tells the session when this answer will change: at the beginning, or one second after the end,
  // which still belongs to the battle. The rules give no battle that is already over, so these two
  // cases are enough.
  session().f_HoldsUntil(now < battle.begin ? battle.begin : battle.end + 1);
  return battle.holds(now);
}

bool LegionBattlePool::f_IsMatching() const {
  const auto state = static_cast<EM_LegionBattleState>(init_.state);
  return state == EM_LegionBattleState::Init || state == EM_LegionBattleState::Matching;
}

void LegionBattlePool::f_CheckState() {
  const int64_t now = BaseSocket::f_GetServerTime();
  // Takes the window that holds for everybody, because the legion's own signup time may not be
  // known before this request is answered.
  if (pools().m_LegionInfor->f_IsMember() && Rules::f_GetWindow(now).holds(now))
    f_LegionBattleInit({});
}

// The home page shows a way there while the legion fights.
void LegionBattlePool::f_OnLegionBattleInit(const CMsg_SC_LegionBattleInit& init) {
  init_ = init;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UpdateSevenBtn);
}

void LegionBattlePool::f_OnLegionBattleView(const CMsg_SC_LegionBattleInfo& view) {
  const LegionInfor& legions = *pools().m_LegionInfor;
  // The message names only the enemy, so the own side is filled from the legion's data. Pages are
  // told last, when both sides are complete.
  own_.m_lLegionId = legions.m_iLegionId();
  own_.m_szLegionName = legions.f_getUserLegion()->LegionName;
  enemy_.m_lLegionId = view.enemyLegionId;
  enemy_.m_szLegionName = view.szEnemyLegionName.view();
  count(own_, view.selfBattleInfo);
  count(enemy_, view.enemyBattleInfo);
  tellPages();
}

void LegionBattlePool::f_OnLegionBattleDefenceList(
    const RecordList<CMsg_SC_LegionBattleDefenceNode>& defenders) {
  const int gate = defenders.values[1];
  // Must come before f_GetGateNode, which raises std::out_of_range for a gate outside 1 to 4.
  if (gate < 1 || gate > Rules::kGates) return MessageBox::ASSERT("try get invalid gate node");
  LegionBattleGateNode& node = f_GetSide(defenders.values[0] == 0).f_GetGateNode(gate);
  // The answer replaces the old list, so pointers to its defenders must not be kept across
  // messages.
  node.m_DefenderNodes.clear();
  for (const auto& [userId, stars] : defenders)
    node.m_DefenderNodes.push_back({userId, std::min<int>(stars, Rules::kStars)});
  tellPages();
}

// The number of stars means something only while m_bIsFinished is set; the next attack clears that
// flag before it is sent.
void LegionBattlePool::f_OnLegionBattleChallengeRet(const CMsg_ByteNode& stars) {
  m_bIsFinished = true;
  m_iChallengeRet = std::min<int>(stars.value1, Rules::kStars);
}

// --- Who fights whom ---

void LegionBattlePool::f_OnLegionBattleTable(
    const RecordList<CMsg_SC_LegionBattleTabeNode>& pairs) {
  period_ = pairs.values[0];
  listTime_ = pairs.values[1];
  // Parts are appended, and the index runs on: after a first part of 10 pairs the next one starts
  // at 10.
  for (const auto& [ret, nameA, nameB] : pairs)
    table_.push_back({static_cast<int>(table_.size()), static_cast<EM_LegionTableRet>(ret),
                      std::string(nameA.view()), std::string(nameB.view())});
}

// --- Requests ---

void LegionBattlePool::f_LegionBattleInit(SocketCallbackDT callbacks) {
  // Set on sending and not on the answer, so that a request lost with the line is repeated as
  // well.
  isAsked_ = true;
  ask(SocketCommand::CS_LegionBattleInit, std::move(callbacks));
}

void LegionBattlePool::f_LegionBattleApply(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_LegionBattleApply, std::move(callbacks));
}

void LegionBattlePool::f_LegionBattleDefenceList(bool isOwn, int gate, SocketCallbackDT callbacks) {
  // The side travels as 0 for the own city and 1 for the enemy's, as f_OnLegionBattleDefenceList
  // reads it back.
  ask(SocketCommand::CS_LegionBattleDefenceList, std::move(callbacks), int32_t{!isOwn}, gate);
}

void LegionBattlePool::f_LegionBattleChallenge(int gate, int defender, int stars,
                                               SocketCallbackDT callbacks) {
  m_bIsFinished = false;
  ask(SocketCommand::CS_LegionBattleChallenge, std::move(callbacks), gate,
      static_cast<uint8_t>(defender), static_cast<uint8_t>(stars));
}

void LegionBattlePool::f_LegionBattleTable(SocketCallbackDT callbacks) {
  constexpr int kFresh = 30;  // seconds
  // A fresh table is reported as success at once, before this function returns.
  if (f_GetPauseLeft(loadedAt_, kFresh) > 0) return callbacks.m_ccCallbackSuc(OR_Succeed);
  // The time is taken on success alone, so after a failure the table can be asked for again
  // without delay. The caller's callback is copied and runs after that.
  const auto loaded = [this, done = callbacks.m_ccCallbackSuc](const Arg& result) {
    loadedAt_ = BaseSocket::f_GetServerTime();
    done(result);
  };
  // It may come in several parts.
  ask(SocketCommand::CS_LegionBattleTable,
      f_EmptyForAnswer(*this, table_, {{this, loaded}, callbacks.m_ccCallbackFail}));
}
