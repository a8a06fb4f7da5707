// The player's own record: level, money, energy and the like.
#pragma once

#include <string>

#include "framework/game/session.h"
#include "net/conn/base_socket.h"
#include "net/messages/common.h"
#include "net/messages/values.h"
#include "playerdata/properties/base_property.h"
#include "playerdata/properties/role_property.h"

struct LegionSkillDT;

// Whenever a number changes, pages hear UIMessageDef::UI_UPDATE_USERINFOR, once for all that came
// together.
//   const int money = pools().m_UserData->f_GetProperty(eUserAttr_Money);
class UserDataUnit : public BaseProperty<32>, public Tracked {
 public:
  void RegSocketMessage();

  // --- Numbers, by EM_UserAttr ---
  int f_GetProperty(int iIndex) const;
  int m_iVipLv() const;
  // Level and experience are those of the leader's card; the card pool tells them.
  void f_UpdateLeader(int level, int exp);
  float mExpPercent() const;  // of the way to the next level; 1 at the top
  // As they were before a level-up that is told now: only what comes together with it is its gain.
  int mOldEnergyValue() const;
  int mOldVigorValue() const;

  // --- What features tell of him ---
  struct Learned {
    RoleProperty property;                 // what every hero of his has more
    const LegionSkillDT* ofExp = nullptr;  // gives more experience
  };
  Learned m_Learned;     // the skills of legions, which stay his
  int m_iTaskScore = 0;  // today's, of the daily tasks

  // --- Who it is ---
  int64_t m_iUserId() const { return session().m_iUserId; }
  const std::string& m_szRoleName() const { return session().m_szRoleName; }
  int m_iServerId() const { return session().m_iServerId; }
  const std::string& m_strServerName() const { return session().m_strServerName; }
  const char* m_szSexDesc() const;  // "男" or "女"
  int m_CreateTime() const { return createTime_; }

  // --- When a point of these came back for the last time, in server seconds ---
  int m_lastEnergyRestoreTime() const { return energyTime_; }
  int m_lastVigorRestoreTime() const { return vigorTime_; }
  int m_lastCrusadeRestoreTime() const { return crusadeTime_; }
  void InitDataDefault();  // the game has been entered

  // --- Requests ---
  void f_ChangeName(std::string_view name, SocketCallbackDT callbacks);
  void f_RequestNewName(int sex, ccCallback receiveName);  // 0 = male, 1 = female
  void f_SendReport(std::string_view message);

 private:
  void onLogin(const CMsg_GTC_AccountLoginRelt& role);
  void onAttributes(const RecordList<SC_UserAttr>& attributes);
  void onRandomName(const SC_ReturnRandRoleName& reply);
  void onEnergyTime(const SC_RestoreTime& time) { energyTime_ = time.RestoreTime; }
  void onVigorTime(const SC_RestoreTime& time) { vigorTime_ = time.RestoreTime; }
  void onCrusadeTime(const SC_RestoreTime& time) { crusadeTime_ = time.RestoreTime; }
  void change(EM_UserAttr which, int value);
  void noteEnergy(EM_UserAttr which, int value);
  bool isJustTold() const;
  void tellGain(EM_UserAttr which, int value) const;
  void tellVipLevel() const;

  int level_ = 0, exp_ = 0;
  int oldEnergy_ = 0, oldVigor_ = 0;
  double toldAt_ = -1;  // of energy and vigor
  int createTime_ = 0;
  int energyTime_ = 0, vigorTime_ = 0, crusadeTime_ = 0;
  ccCallback receiveName_;
};
