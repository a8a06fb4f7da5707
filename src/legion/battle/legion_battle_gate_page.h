// A gate with those who defend it, and the attack on one of them.
#pragma once

#include "legion/battle/legion_battle_pool.h"
#include "ui/ui_framwork.h"
#include "ui/window_page.h"

struct LegionBattleGatePageParam {
  static constexpr const char* kPage = "LegionBattleGatePage";
  bool m_bSelfLegion = false;  // of the player's own city
  int m_iGate = 0;             // an EM_LegionGate
};

class LegionBattleGatePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_UpdateDefender(const Handle<Node>& item, const LegionBattleGateDefenderNode& defender);
  void f_OnGateItemClick(int index);

  LegionBattleGatePageParam param_;
  std::array<int64_t, 7> shown_{};  // whose figures stand there
};

// How many stars the player wants to win: the more, the harder his enemy fights.
struct LegionBattleChallengePageParam {
  static constexpr const char* kPage = "LegionBattleChallengePage";
  int m_iGate = 0;
  int m_iIdx = 0;  // of the one who defends it, from 0
};

class LegionBattleChallengePage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  const LegionBattleGateDefenderNode* f_GetDefender() const;  // null when he has gone
  void f_Challenge(int stars);
  void f_OnFailed(int code);

  LegionBattleChallengePageParam param_;
};
