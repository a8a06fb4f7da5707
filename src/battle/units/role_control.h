// Somebody who takes part in a fight: a hero or a monster on the field.
#pragma once

#include <memory>
#include <vector>

#include "battle/attack/attack_machine.h"
#include "battle/units/buf_controll.h"
#include "battle/units/char_action_controller.h"
#include "battle/units/hp_mp_panel.h"

struct FashionableDressDT;
struct RoleModelDT;

enum class EM_Factions { ePlayer_A, eEnemy_B };

struct RoleControlDT {
  int64_t m_iId = 0;
  const RoleModelDT* m_RoleModelDT = nullptr;
  const FashionableDressDT* m_FashionableDressDT = nullptr;  // null = none
  std::vector<int> m_aModelMagic;                            // the skills of slots 1 to 4
  int m_EM_FormationPos = 0;                                 // 0 to 5
  EM_Factions m_EM_Factions = EM_Factions::ePlayer_A;
  int64_t m_iMaxHp = 0;
  int64_t m_iHp = 0;  // 0 or less = dead
};

class RoleControl : public Component {
 public:
  // Stands at its place, with full hit points, and looks at the other side.
  void f_Create(RoleControlDT data, const Handle<Node>& model, Vec3 Pos);
  void f_Destory();

  const RoleControlDT& m_RoleControlDT() const { return data_; }
  int64_t m_iId() const { return data_.m_iId; }
  int f_GetModelId() const;
  bool f_CheckIsDie() const { return data_.m_iHp <= 0; }
  bool isFalling() const;  // it has been killed, and is gone soon
  Handle<Node> f_GetModel() const;
  const std::shared_ptr<RoleAttack>& f_GetRoleAttack() const { return attacks_.f_GetRoleAttack(); }

  // --- Fighting ---
  // Plays one attack of the record and calls back when it is over.
  void f_Attacking(std::shared_ptr<RoleAttack> attack, Callback<> ended);
  // Hit points change: damage is below 0. Only a fatal blow kills. bIsLastTurn: the player does not
  // watch; the bars change, and that is all.
  void f_BeAttack(int iHp, int iCriticalHit, bool bIsLastTurn);

  // --- Where it is, and what can be seen of it ---
  Vec3 f_GetHome() const { return home_; }
  void f_GoHome();  // at once
  void f_Stand();   // unless it attacks
  void f_PlayStand() { action_->f_PlayStand(); }
  void f_PlaySkill(int index) { action_->f_PlaySkill(index); }
  void f_SetAlpha(float alpha) { node().get<Widget>()->alpha(alpha); }
  float f_GetTimeScale() const;

  // --- Who lies above whom ---
  void f_SetDepthForOther();
  void f_SetDepthForAttack();
  void f_SetDepthForBeAttack();

  // --- What floats over it, and what surrounds it ---
  void f_SetMP(int anger, int change, EM_BattleMpType type);
  void f_ShowHpPanel() { hpMpPanel().f_ShowBars(true); }
  void f_UnShowHpPanel();
  void f_UpdateBuf(int iBufEffect);
  void f_ShowBuf() { bufs_.f_ShowBuf(); }
  void f_UnShowBuf() { bufs_.f_UnShowBuf(); }

  void onFrame() override;

  Handle<Node> m_BufParent;
  FIELDS(m_BufParent)

 private:
  HpMpPanel& hpMpPanel();
  float hpShare() const;
  int placeDepth() const;  // the places stand in lines of three; the last is nearest to who watches
  void orderAroundModel();
  void Callback_StartDie();

  RoleControlDT data_;
  Vec3 home_;
  Handle<CharActionController> action_;
  BufControll bufs_;
  AttackMachine attacks_{*this};
  Handle<HpMpPanel> hpMpPanel_;  // made when there is something to show for the first time
  bool paused_ = false;
};
