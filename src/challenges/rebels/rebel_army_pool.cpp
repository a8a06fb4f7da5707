/*
 * Keeps the rebel armies by the id of their finder, the player's standing in the crusade and the
 * result of his last fight. Requests go out through ask, and what the server sends comes back
 * through the handlers set in RegSocketMessage. A new list or a new standing is stored first, then
 * the red dots are counted, then the pages are told to redraw. found_ and isSeen_ steer the dot
 * for waiting armies, and isLoaded_ tells whether a standing has ever come.
 */
#include "challenges/rebels/rebel_army_pool.h"

#include "challenges/rebels/rebel_rules.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/challenges/exploit_award.h"

namespace {

constexpr uint8_t kAsk = 1;  // the body of a request that has nothing to say

ReddotMessagePool& dots() {
  return *pools().m_ReddotMessagePool;
}

void redraw() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

}  // namespace

void RebelArmyPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &RebelArmyPool::askAnew});
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &RebelArmyPool::askAnew});
}

void RebelArmyPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::RC_CrusadeRebelList, this, &RebelArmyPool::SaveRebels);
  game.f_RegMessage(SocketCommand::SC_CrusadeRebelTrigger, this,
                    &RebelArmyPool::CrusadeRebelTrigger);
  game.f_RegMessage(SocketCommand::SC_CrusadeRebelInit, this, &RebelArmyPool::RebelInit);
  game.f_RegMessage(SocketCommand::SC_CrusadeRebelRet, this, &RebelArmyPool::f_RebelArmyFinish);
  // Both rankings are heard on the chat socket, although their commands belong to SocketCommand.
  chat.f_RegMessage(SocketCommand::SC_CrusadeRebelExploitRank, this, &RebelArmyPool::onExploitRank);
  chat.f_RegMessage(SocketCommand::SC_CrusadeRebelDmgRank, this, &RebelArmyPool::onDmgRank);
}

// --- Armies ---

std::vector<RebelArmyPool::Ref> RebelArmyPool::f_GetShown() const {
  constexpr std::size_t kPlaces = 2;
  std::vector<Ref> shown = f_GetAll();
  // This works on a copy, so the pool keeps those that have fled. Beaten ones stay in the result,
  // and the page marks them.
  std::erase_if(shown, [](const Ref& rebel) { return rebel->hasFled(); });
  // Stable, so the others keep the pool's order. With finders 7, 9 and the player himself as 5,
  // the order becomes 5, 7, 9, and the cut to two leaves 5 and 7.
  std::ranges::stable_partition(
      shown, [](const Ref& rebel) { return rebel->iId() == session().m_iUserId; });
  shown.resize(std::min(shown.size(), kPlaces));
  return shown;
}

// Those that the server does not name any more have been beaten, also for who looks at one.
void RebelArmyPool::SaveRebels(const RecordList<RebelInfo>& rebels) {
  // Walks over a copy, because f_Delete changes the pool's own list inside the loop.
  for (const Ref& kept : List(f_GetAll())) {
    const auto isKept = [&](const RebelInfo& rebel) { return rebel.discovererId == kept->iId(); };
    if (std::ranges::any_of(rebels, isKept)) continue;
    // Whoever still holds this Ref shares the record, and sees isKilled() turn true even though
    // the pool lets go of it.
    kept->hpPercent = 0;
    f_Delete(kept->iId());
  }
  for (const RebelInfo& rebel : rebels) SaveRebel(rebel);
  showWaiting();
  redraw();
}

// A known army is changed in place, so Refs held elsewhere see the new values. A new one gets its
// id before f_Save, as the pool finds it by that.
void RebelArmyPool::SaveRebel(const RebelInfo& rebel) {
  Ref kept = f_GetForId(rebel.discovererId);
  if (!kept) {
    kept = std::make_shared<RebelArmyPoolDT>();
    kept->iId(rebel.discovererId);
    f_Save(kept);
  }
  kept->ITempleteId = rebel.uDeployId;
  kept->m_RevelLv = rebel.uRebelLv;
  kept->m_Color = rebel.color;
  kept->m_EndTime = rebel.EndTime;
  // Keeps the value in 0 to 100: 120 becomes 100, and -5 becomes 0, which counts as killed.
  kept->hpPercent = std::clamp(rebel.hpPercent, 0, 100);
}

void RebelArmyPool::CrusadeRebelTrigger(const RebelInfo& rebel) {
  // Only the latest find is kept here, while found_ counts them all: after two finds the dot has 2
  // and tRebelInfo the second. The army joins the pool only with the next list.
  tRebelInfo = rebel;
  ++found_;
  showWaiting();
}

// --- The player and the others ---

void RebelArmyPool::RebelInit(const SC_CrusadeRebelInit& state) {
  tRebelInit_ = state;
  isLoaded_ = true;
  using enum EM_ReddotMsgType;
  // Adds to the number that is there, and so builds on the reset that goes before the request.
  dots().f_MsgSet(RebelArmyAward, dots().f_GetNum(RebelArmyAward) + countAwards());
  redraw();
}

int RebelArmyPool::countAwards() const {
  const auto awards =
      RebelRules::f_GetExploitAwards(pools().m_UserData->f_GetProperty(eUserAttr_Level));
  int count = 0;
  // The place in the list for the player's level is also the place in the flags, from 0. With
  // requirements 100, 200 and 500, merit 200 and the first award taken, the count is 1: the second
  // is just reached.
  for (std::size_t place = 0; place < awards.size(); ++place)
    count += awards[place]->iRequirement <= tRebelInit_.uExploit &&
             !RebelRules::f_IsTaken(tRebelInit_.uAwardFlag, place);
  return count;
}

void RebelArmyPool::f_RebelArmyFinish(const SC_RebelArmyFinish& result) {
  mRebelArmyFinish = result;
  // Set after the result is stored, so that whoever sees it finds the new result.
  isFinish = true;
}

// A fight may have been fought whose result was lost with the line; and merits are those of a day.
void RebelArmyPool::askAnew() {
  // Before the first standing has come there is nothing to refresh.
  if (!isLoaded_) return;
  f_CrusadeRebelInit({});
  f_CrusadeRebelList({});
}

// --- Red dots ---

void RebelArmyPool::f_CheckRedPoint() {
  showWaiting();
  // Below the required level nothing is asked for, but the dot has been counted already.
  if (!f_GetIsOpensystem(EM_NeedLevel::RebelArmyLevel)) return;
  // The list is asked for only until the first standing is in, the standing at each check.
  if (!isLoaded_) f_CrusadeRebelList({});
  f_CrusadeRebelInit({});
}

void RebelArmyPool::f_Seen() {
  found_ = 0;
  // Nothing in this class sets it back: from now on only new finds raise the dot. showWaiting
  // reads both values, so it comes last.
  isSeen_ = true;
  showWaiting();
}

// Whoever comes into the game has not looked yet: then those that wait for him count as well.
void RebelArmyPool::showWaiting() const {
  const bool canFight = !isSeen_ && pools().m_UserData->f_GetProperty(eUserAttr_CrusadeToken) > 0;
  const auto waiting = std::ranges::count_if(
      f_GetAll(), [](const Ref& rebel) { return !rebel->isKilled() && !rebel->hasFled(); });
  // With 1 find, 2 armies waiting and tokens in hand, the dot has 3 before the first look. Without
  // tokens it has 1, and after the look 0.
  dots().f_MsgSet(EM_ReddotMsgType::RebelArmy, found_ + (canFight ? static_cast<int>(waiting) : 0));
}

// --- Requests ---

void RebelArmyPool::f_CrusadeRebelInit(SocketCallbackDT callbacks) {
  // Clears the old count, as RebelInit adds the new one to what it finds.
  dots().f_MsgReset(EM_ReddotMsgType::RebelArmyAward);
  ask(SocketCommand::CS_CrusadeRebelInit, std::move(callbacks), kAsk);
}

void RebelArmyPool::f_CrusadeRebelList(SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_CrusadeRebelList, std::move(callbacks), kAsk);
}

void RebelArmyPool::f_CrusadeRebelRank(EM_RebelRank rank, SocketCallbackDT callbacks) {
  ask(rank == EM_RebelRank::DPS ? SocketCommand::CS_CrusadeRebelDmgRank
                                : SocketCommand::CS_CrusadeRebelExploitRank,
      std::move(callbacks), kAsk);
}

void RebelArmyPool::CR_CrusadeRebel(int64_t discovererId, bool isAllOut,
                                    SocketCallbackDT callbacks) {
  // Cleared before asking, so that the result of the fight before is not taken for this one.
  isFinish = false;
  ask(ChatSocketCommand::CR_CrusadeRebel, std::move(callbacks), session().m_iUserId, discovererId,
      static_cast<uint8_t>(isAllOut));
}

// What is left is counted when the server tells what has been taken.
void RebelArmyPool::f_CrusadeRebelExploitAward(int idx, SocketCallbackDT callbacks) {
  dots().f_MsgReset(EM_ReddotMsgType::RebelArmyAward);
  ask(SocketCommand::CS_CrusadeRebelExploitAward, std::move(callbacks), static_cast<uint8_t>(idx));
}

// No id goes along here, while CR_CrusadeRebel names the finder.
void RebelArmyPool::f_CrusadeRebelShare(SocketCallbackDT callbacks) {
  constexpr int32_t kNothing = 0;
  ask(SocketCommand::CS_CrusadeRebelShare, std::move(callbacks), kNothing);
}
