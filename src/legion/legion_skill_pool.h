// The nine skills of a legion, and how far the player has learned them.
#pragma once

#include "net/messages/legion.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/properties/role_property.h"

struct LegionSkillDT;

struct LegionSkillPoolDT : BasePoolDT<int64_t> {
  int m_SkillLevel = 0;                            // the player's; 0 = not learned
  int m_SkillLevelMax = 0;                         // what the legion allows; 0 = not opened
  const LegionSkillDT* m_LegionSkillDT = nullptr;  // the player's level
};

class LegionSkillPool : public BasePool<LegionSkillPoolDT> {
 public:
  static constexpr int kExpSkill = 9;  // gives more experience

  void f_Init() override;
  void RegSocketMessage() override;

  // Null when a skill has no such level.
  static const LegionSkillDT* f_GetLegionSkillDT(int skillType, int skillLevel);
  // What the learned skills add to every hero.
  RoleProperty f_GetLegionSkillAddProperty() const;

  // --- Requests ---
  void f_QueryInfo(SocketCallbackDT callbacks);
  void f_OpenSkill(int skillType, SocketCallbackDT callbacks);  // or raises its limit
  void f_UpSkill(int skillType, SocketCallbackDT callbacks);    // or learns it

 private:
  void forgetLimits();
  void onStartGame(const basicNode1& message);
  void onLimits(const SC_LegionLimitSkillInfo& limits);
  void onLevel(const RecordList<SC_LegionPersionSkillInfo>& skills);
};
