/*
 * Keeps the player's attributes in step with the server and answers for them. A login brings the
 * values all at once, later messages go one by one through change(); both tell the gains before
 * they store anything, since a gain is the difference from the old value. Level, experience and
 * task score have fields of their own, which f_GetProperty reads instead of the base's store.
 * Energy and vigor also keep their earlier values for a second, so that a page can show what a
 * level-up added.
 */
#include "playerdata/user_data_unit.h"

#include "engine/app/app.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"

namespace {

constexpr int kReportLength = 256;

// What comes and goes by itself, or is not owned at all, is no gain.
bool isGain(EM_UserAttr which) {
  // What is not listed here counts as a gain, so a new attribute that refills by itself needs a
  // case.
  switch (which) {
    case eUserAttr_MainCard:
    case eUserAttr_IconFrame:
    case eUserAttr_CardPower:
    case eUserAttr_Level:
    case eUserAttr_Vip:
    case eUserAttr_Vigor:
    case eUserAttr_Energy:
      return false;
    default:
      return true;
  }
}

}  // namespace

void UserDataUnit::RegSocketMessage() {
  using enum SocketCommand;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SC_UserAttrInit, this, &UserDataUnit::onLogin);
  game.f_RegMessage(SC_UserAttr, this, &UserDataUnit::onAttributes);
  game.f_RegMessage(SC_CrusadeTokenTime, this, &UserDataUnit::onCrusadeTime);
  game.f_RegMessage(SC_EnergyTime, this, &UserDataUnit::onEnergyTime);
  game.f_RegMessage(SC_VigorTime, this, &UserDataUnit::onVigorTime);
  game.f_RegMessage(SC_ReturnRandRoleName, this, &UserDataUnit::onRandomName);
}

// --- Numbers ---

int UserDataUnit::f_GetProperty(int iIndex) const {
  // A server message with one of these three does not change what is returned here: level and
  // experience wait for f_UpdateLeader.
  switch (iIndex) {
    case eUserAttr_Level:
      return level_;
    case eUserAttr_Exp:
      return exp_;
    case eUserAttr_TaskScore:
      return m_iTaskScore;
    default:
      return BaseProperty::f_GetProperty(iIndex);
  }
}

int UserDataUnit::m_iVipLv() const {
  return f_GetVipLv(f_GetProperty(eUserAttr_Vip));
}

void UserDataUnit::f_UpdateLeader(int level, int exp) {
  level_ = level;
  exp_ = exp;
}

float UserDataUnit::mExpPercent() const {
  return f_GetExpPercent(level_, exp_);
}

void UserDataUnit::onLogin(const CMsg_GTC_AccountLoginRelt& role) {
  createTime_ = role.createTime;
  // The position in the array is the attribute's number. This has to run before f_Copy, which
  // replaces the values that tellGain subtracts.
  for (int which = 0; const int value : role.attr)
    tellGain(static_cast<EM_UserAttr>(which++), value);
  f_Copy(role.attr);
  session().m_szRoleName = role.szRoleName.view();
  tellVipLevel();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void UserDataUnit::onAttributes(const RecordList<SC_UserAttr>& attributes) {
  for (const auto& [which, value] : attributes) change(static_cast<EM_UserAttr>(which), value);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void UserDataUnit::change(EM_UserAttr which, int value) {
  // The first two steps read the old value and must come before the update; the VIP level is
  // worked out from the new one and must come after.
  if (which == eUserAttr_Energy || which == eUserAttr_Vigor) noteEnergy(which, value);
  tellGain(which, value);
  f_UpdateProperty(which, value);
  if (which == eUserAttr_Vip) tellVipLevel();
}

// A new level gives nothing of what a fight has cost before it.
void UserDataUnit::noteEnergy(EM_UserAttr which, int value) {
  // With 50 energy, a fight that costs 10 sends 40, which becomes the old value. If a level-up
  // raises it to 90 within a second, the old value stays 40 and the gain shown is 50, not 40. A
  // rise that comes later than that starts afresh from the values of that moment.
  const bool isSpent = value < f_GetProperty(which);
  if (isSpent || !isJustTold()) {
    oldEnergy_ = f_GetProperty(eUserAttr_Energy);
    oldVigor_ = f_GetProperty(eUserAttr_Vigor);
  }
  if (isSpent) (which == eUserAttr_Energy ? oldEnergy_ : oldVigor_) = value;
  toldAt_ = App::get().clock().realTime();
}

bool UserDataUnit::isJustTold() const {
  constexpr double kTogether = 1;  // seconds
  // toldAt_ starts at -1, so even at clock time 0 the difference is a full second and nothing
  // counts as just told.
  return App::get().clock().realTime() - toldAt_ < kTogether;
}

int UserDataUnit::mOldEnergyValue() const {
  return isJustTold() ? oldEnergy_ : f_GetProperty(eUserAttr_Energy);
}

int UserDataUnit::mOldVigorValue() const {
  return isJustTold() ? oldVigor_ : f_GetProperty(eUserAttr_Vigor);
}

void UserDataUnit::tellGain(EM_UserAttr which, int value) const {
  // The difference is taken in 64 bits, as that of two ints may not fit into one. A loss is passed
  // on as a negative number.
  if (isGain(which))
    pools().m_AwardPool->f_AddAward(EM_ResourceType::Money, which,
                                    int64_t{value} - f_GetProperty(which));
}

void UserDataUnit::tellVipLevel() const {
  f_TaskAchvUpdateProgress(EM_AchievementTaskCondition::eAchv_VipLv, m_iVipLv());
  gameEvents().f_Broadcast(MessageDef::PlayerVipUpdate, m_iVipLv());
}

// --- Who it is ---

const char* UserDataUnit::m_szSexDesc() const {
  return f_GetProperty(eUserAttr_MainCard) % 2 == 0 ? "男" : "女";
}

void UserDataUnit::InitDataDefault() {
  // One time from the server is enough to leave both as they are; the present only fills in when
  // neither has come.
  if (energyTime_ != 0 || vigorTime_ != 0) return;
  energyTime_ = vigorTime_ = session().f_GetServerTime();
}

// --- Requests ---

void UserDataUnit::f_ChangeName(std::string_view name, SocketCallbackDT callbacks) {
  // The name is copied because the view may be gone when the answer comes. The session takes it
  // only on success, and before the caller's callback, which can thus read the new name.
  const auto accepted = [name = std::string(name),
                         then = std::move(callbacks.m_ccCallbackSuc)](const Arg& result) {
    session().m_szRoleName = name;
    then(result);
  };
  ask(SocketCommand::CS_ChangeName, {{this, accepted}, std::move(callbacks.m_ccCallbackFail)},
      FixedField{name, kNameBytes});
}

void UserDataUnit::f_RequestNewName(int sex, ccCallback receiveName) {
  // There is room for one receiver: a second request before the reply replaces the first one's.
  receiveName_ = std::move(receiveName);
  GameSocket::GetInstance().f_SendBuf(SocketCommand::CS_QueryRandRoleName, sex);
}

void UserDataUnit::onRandomName(const SC_ReturnRandRoleName& reply) {
  receiveName_(reply.szRoleName.view());
}

void UserDataUnit::f_SendReport(std::string_view message) {
  GameSocket::GetInstance().f_SendBuf(SocketCommand::CS_UserReport,
                                      FixedField{message, kReportLength});
}
