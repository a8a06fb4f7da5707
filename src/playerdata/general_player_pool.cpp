/*
 * Keeps one record for each player heard of and answers questions about them, at once when enough
 * is known, otherwise when the chat server has told it. f_ReadInfor stores an open question and
 * sends it; onBase and onExtra fill the record first and then let answer() serve those who wait.
 * Open questions survive a broken line and are sent again afterwards.
 */
#include "playerdata/general_player_pool.h"

#include "cards/card_pool.h"
#include "framework/game/session.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/cards/fashionable_dress.h"
#include "team/team_pool.h"

namespace {

constexpr int kBoyCard = 1000, kGirlCard = 1001;

}  // namespace

// --- A player ---

int BasePlayerPoolDT::m_CardId() const {
  // Values above 1 are card ids already: 0 gives 1000, 1 gives 1001, and 1205 stays 1205.
  if (m_iSex == 0) return kBoyCard;
  return m_iSex == 1 ? kGirlCard : m_iSex;
}

// Raises no step, because a new record starts at Base.
void BasePlayerPoolDT::f_SaveBase(const UserView& view) {
  m_szName = view.m_szName.view();
  m_iSex = view.uSex;
  m_iFrameId = view.uFrameId;
  m_iVip = view.uVipLv;
}

void BasePlayerPoolDT::f_SaveExtrend(const UserExtra& extra) {
  m_szLegion = extra.szLegionName.view();
  m_iLv = extra.iLv;
  m_iBattlePower = extra.iBattlePower;
  m_iOfflineTime = extra.offlineTime;
  knows(EM_ReadPlayerStep::Extend1);
}

void BasePlayerPoolDT::f_SaveLegion(int post, int todayContribution, int totalContribution) {
  m_iLegionPostion = post;
  m_iTodayContri = todayContribution;
  m_iTotalContri = totalContribution;
  knows(EM_ReadPlayerStep::Extend2);
}

// --- All of them ---

void GeneralPlayerPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::RC_UserView, this, &GeneralPlayerPool::onBase);
  chat.f_RegMessage(ChatSocketCommand::RC_UserExtra, this, &GeneralPlayerPool::onExtra);
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &GeneralPlayerPool::onLineBack});
}

void GeneralPlayerPool::f_ReadInfor(int64_t userId, EM_ReadPlayerStep step, Receive receive) {
  // Runs even when the answer is known already, so that an older question with the same callback
  // cannot deliver another player later.
  std::erase_if(questions_, [&](const Question& one) { return one.receive == receive; });
  const Ref known = f_GetForId(userId);
  if (known && known->m_eReadPlayerStep() >= step) return receive(known);
  questions_.push_back({userId, step, std::move(receive)});
  ask(questions_.back());
}

void GeneralPlayerPool::ask(const Question& question) {
  ChatSocket::GetInstance().f_SendBuf(ChatSocketCommand::CR_UserExtra, question.userId,
                                      static_cast<uint8_t>(question.step));
}

// The line may have taken answers along.
void GeneralPlayerPool::onLineBack() {
  // Questions whose callback is no longer set are dropped instead of being sent again.
  std::erase_if(questions_, [](const Question& one) { return !one.receive; });
  std::ranges::for_each(questions_, ask);
}

std::string GeneralPlayerPool::f_GetName(int64_t userId) const {
  // The player's own name comes from the session, so it needs no record in the pool.
  if (userId == session().m_iUserId) return asWritten(session().m_szRoleName);
  const Ref player = f_GetForId(userId);
  return player ? asWritten(player->m_szName) : "";
}

GeneralPlayerPool::Ref GeneralPlayerPool::f_AddPlayer(int64_t userId, const UserView& view) {
  Ref player = f_GetForId(userId);
  if (!player) {
    player = std::make_shared<BasePlayerPoolDT>();
    player->iId(userId);
    // An existing record is updated in place, so whoever holds a Ref to it sees the new values.
    f_Save(player);
  }
  player->f_SaveBase(view);
  // Serves only questions for Base; those for more stay open until onExtra.
  answer(player, EM_ReadPlayerStep::Base);
  return player;
}

GeneralPlayerPool::Ref GeneralPlayerPool::f_GetSelf() {
  const UserDataUnit& user = *pools().m_UserData;
  // The remainder fits m_CardId(): main card 1000 gives 0 and 1001 gives 1. A worn dress replaces
  // it below with its own id.
  UserView view{.uSex = user.f_GetProperty(eUserAttr_MainCard) % 2,
                .uVipLv = static_cast<uint8_t>(user.m_iVipLv()),
                .m_szName = user.m_szRoleName()};
  if (const CardPool::Ref leader = pools().m_CardPool->f_GetPlayerRolePoolDT()) {
    view.uFrameId = static_cast<uint8_t>(leader->m_CardDT()->iImportant);
    if (leader->m_FashionableDressDT) view.uSex = leader->m_FashionableDressDT->iId;
  }
  Ref self = f_AddPlayer(session().m_iUserId, view);
  // The legion's name is handed back to its own record, since f_SaveExtrend overwrites it and
  // would otherwise leave it empty.
  self->f_SaveExtrend({.iLv = static_cast<int16_t>(user.f_GetProperty(eUserAttr_Level)),
                       .iBattlePower = pools().m_TeamPool->f_GetTotalBattlePower(),
                       .szLegionName = self->m_szLegion});
  return self;
}

void GeneralPlayerPool::onBase(const RC_UserView& player) {
  f_AddPlayer(player.id, player.m_UserView);
}

void GeneralPlayerPool::onExtra(const RC_UserExtra& extra) {
  const Ref player = f_GetForId(extra.id);
  if (!player) return MessageBox::ASSERT("没有这位玩家 {0}", extra.id);
  player->f_SaveExtrend(extra.m_UserExtra);
  // The record itself may still stand at Extend1, as only f_SaveLegion lifts it to Extend2; a
  // later question for Extend2 is then sent again.
  answer(player, EM_ReadPlayerStep::Extend2);  // the server has no more to say
}

void GeneralPlayerPool::answer(const Ref& player, EM_ReadPlayerStep told) {
  // Collected first and called afterwards, because a receiver may call f_ReadInfor, which changes
  // questions_.
  std::vector<Question> asked;
  std::erase_if(questions_, [&](const Question& one) {
    if (one.userId != player->iId() || one.step > told) return false;
    asked.push_back(one);
    return true;
  });
  for (const Question& one : asked) one.receive(player);
}
