/*
 * Keeps the player's hero cards, answers questions about them and sends the requests that change
 * them. Changes from the server arrive in f_Changed, which notes new kinds and, for the leader,
 * carries his level and experience over to the user data and tells the rest of the client. Results
 * of sky destiny come as messages of their own and are kept here until the next one replaces them.
 */
#include "cards/card_pool.h"

#include "cards/fanshionable_dress_pool.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/level_up.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"

namespace {

// From which level of the player on artifacts can reach which one.
struct ArtifactLvLimitData {
  int RoleLv, ArtifactLvMax;
};
// Must stay sorted by RoleLv, as both the walk and the binary search below rely on it.
constexpr ArtifactLvLimitData kArtifactLimits[] = {{60, 30}, {65, 40}, {70, 50}};

void tellLevelUp(int before, int now) {
  const UserDataUnit& user = *pools().m_UserData;
  LevelUpPageParam levelUp;
  levelUp.mOldLevel = before, levelUp.mNewLevel = now;
  levelUp.mOldEnergy = user.mOldEnergyValue();
  levelUp.mNewEnergy = user.f_GetProperty(eUserAttr_Energy);
  levelUp.mOldVigor = user.mOldVigorValue();
  levelUp.mNewVigor = user.f_GetProperty(eUserAttr_Vigor);
  f_TellLevelUp(levelUp);
}

void followLeader(const CardPoolDT& leader) {
  UserDataUnit& user = *pools().m_UserData;
  // Read before f_UpdateLeader, because afterwards the old level is gone.
  const int before = user.f_GetProperty(eUserAttr_Level);
  const int now = leader.m_iLv;
  user.f_UpdateLeader(now, leader.m_iExp);
  // Sent before the levels are compared, since experience alone can have changed.
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
  if (now == before) return;
  gameEvents().f_Broadcast(MessageDef::PlayerLvUpdate, now);
  f_TaskAchvUpdateProgress(EM_AchievementTaskCondition::eAchv_Level, now);
  // A level of 0 before means that the leader was not known yet, so his first arrival is no
  // level-up.
  if (before != 0 && now > before) tellLevelUp(before, now);
}

}  // namespace

CardPool::CardPool()
    : OwnedPool(EM_ResourceType::Card, SocketCommand::SC_CardInit, SocketCommand::SC_CardRemove) {}

void CardPool::RegSocketMessage() {
  OwnedPool::RegSocketMessage();
  GameSocket& game = GameSocket::GetInstance();
  // The answers to f_CardSky and f_GetCardSkyNum come through these two handlers. Each keeps only
  // the latest result, whichever card it was for.
  game.f_RegMessage(SocketCommand::SC_CardSkyDestiny, this, &CardPool::onSkyDestiny);
  game.f_RegMessage(SocketCommand::SC_CardCostHistory, this, &CardPool::onCost);
}

// --- What the server tells ---

void CardPool::f_Changed(const Ref& card, EM_Change change) {
  if (change == EM_Change::Removed) return;
  // Whatever is neither removed nor merely changed counts as an arrival. The list grows until
  // somebody empties it.
  if (change != EM_Change::Changed) listLastAddCardTempID.push_back(card->m_iTempleteId());
  if (card->isLeader()) followLeader(*card);
}

void CardPool::f_ListChanged() {
  pools().m_FanshionableDressPool->f_Relink();
  pools().m_TeamPool->f_Relink();
}

// --- Questions ---

CardPool::Ref CardPool::f_GetPlayerRolePoolDT() const {
  const auto leader = std::ranges::find_if(f_GetAll(), &CardPoolDT::isLeader);
  return leader == f_GetAll().end() ? nullptr : *leader;
}

std::string CardPool::f_GetRoleJob() const {
  const Ref leader = f_GetPlayerRolePoolDT();
  return leader ? leader->m_CardDT()->szName : "无";
}

bool CardPool::f_CheckHasCardLeft() const {
  const TeamPool& team = *pools().m_TeamPool;
  return std::ranges::any_of(f_GetAll(), [&](const Ref& card) {
    // Goes by kind, not by card: a second copy of a hero who is in the team doesn't count as left.
    return card->isKnown() && !team.f_CheckHaveCardForTemp(card->m_iTempleteId());
  });
}

bool CardPool::f_IsSpare(const CardPoolDT& card, bool mayFight) {
  const TeamPool& team = *pools().m_TeamPool;
  // A reinforcement is refused in either case; mayFight only lifts the check for the team.
  return card.isUntouched() && !team.f_CheckInReinforce(card.iId()) &&
         (mayFight || !team.f_CheckInTeamByKeyId(card.iId()));
}

int CardPool::f_GetSpareNum(int templateId, bool mayFight) const {
  return static_cast<int>(std::ranges::count_if(f_GetAll(), [&](const Ref& card) {
    return card->m_iTempleteId() == templateId && f_IsSpare(*card, mayFight);
  }));
}

int CardPool::f_GetArtifactLvMax(int roleLv) {
  int top = 0;
  for (const auto& [level, artifactTop] : kArtifactLimits) {
    // At level 67 the rows for 60 and 65 apply and the later one wins, which gives 40. Below 60 it
    // stays 0.
    if (level <= roleLv) top = artifactTop;
  }
  return top;
}

int CardPool::f_GetArtifactUpgradeNeedRoleLv(int roleLv) {
  // Finds the first row strictly above the level: 65 and 67 both give 70, while 70 gives 0.
  const auto next =
      std::ranges::upper_bound(kArtifactLimits, roleLv, {}, &ArtifactLvLimitData::RoleLv);
  return next == std::end(kArtifactLimits) ? 0 : next->RoleLv;
}

void CardPool::f_SortList() {
  const TeamPool& team = *pools().m_TeamPool;
  // Everything sorts downwards, so the kind is negated to put lower ids first among equals. Copies
  // of one kind that are alike in the rest keep their order.
  std::ranges::stable_sort(f_GetAll(), std::greater(), [&](const Ref& card) {
    return std::tuple(card->isLeader(), team.f_CheckInTeamByKeyId(card->iId()),
                      team.f_CheckInReinforce(card->iId()), card->m_CardDT()->iImportant,
                      -card->m_iTempleteId());
  });
}

// --- Requests ---

void CardPool::f_LevelUp(int64_t cardId, const CardFoods& foods, SocketCallbackDT callbacks) {
  // All four places of foods are sent; those not filled are zero by default.
  ask(SocketCommand::CS_CardLvUp, std::move(callbacks), cardId, foods);
}

void CardPool::f_Sell(int64_t cardId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SellCard, std::move(callbacks), cardId);
}

void CardPool::f_Evolve(int64_t cardId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardEvolve, std::move(callbacks), cardId);
}

void CardPool::f_CardAwaken(int64_t cardId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardAwaken, std::move(callbacks), cardId);
}

void CardPool::f_CardArtifactUpgrade(int64_t cardId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardArtifactUpgrade, std::move(callbacks), cardId);
}

void CardPool::f_CardSky(int64_t cardId, int tries, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardSkyDestiny, std::move(callbacks), cardId, tries);
}

void CardPool::f_GetCardSkyNum(int64_t cardId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardCostHistory, std::move(callbacks), cardId);
}
