// The skills of the player's lands.
#pragma once

#include "challenges/patrol/patrol_lands.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/window_page.h"

// One row of the skill list. It only draws what it is given; the page ties the click to m_BtnLvUp,
// which is why that handle is public.
class PatrolSkillItem : public Component {
 public:
  void f_UpdateInfo(const PatrolSkillNode& skill, const std::string& icon);

  Handle<Node> m_BtnLvUp;
  FIELDS(m_BtnLvUp, m_LandName, m_LandLv, m_LandIcon, m_SkillDesc, m_StateDesc, m_LvUpCost,
         m_LandTime, m_LockTip, m_LvMaxTip)

 private:
  Handle<Label> m_LandName, m_LandLv, m_SkillDesc, m_StateDesc, m_LandTime;
  Handle<Sprite> m_LandIcon;
  Handle<Node> m_LvUpCost, m_LockTip, m_LvMaxTip;
};

// Keeps no data between draws: each UpdateGUI starts from the pool's record.
class PatrolSkillPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_OnLand(Node& item, const PatrolLandNode& land);
  void f_BtnLvUp(const PatrolSkillNode& skill);
};
