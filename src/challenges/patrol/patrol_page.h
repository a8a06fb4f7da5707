// The map of the lands that are patrolled: the player's own, or those of a friend whom he visits.
#pragma once

#include "challenges/patrol/patrol_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_framwork.h"

class PatrolItem : public Component {
 public:
  void f_UpdateByInfo(const PatrolLandNode& land, int64_t now);

  Handle<Node> m_ClickItem;
  FIELDS(m_ClickItem, m_NameLabel, m_LandIcon, m_RoitTip, m_FightTip, m_AwardTip, m_AddTip,
         m_LockTip, m_LvTip, m_Lv, m_TimeLabel)

 private:
  Handle<Label> m_NameLabel, m_Lv, m_TimeLabel;
  Handle<Sprite> m_LandIcon;
  Handle<Node> m_RoitTip, m_FightTip, m_AwardTip, m_AddTip, m_LockTip, m_LvTip;
};

// Opened with a number above 0, it offers the player's friends at once.
class PatrolPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void f_Update() override;
  void UpdateGUI() override;

 private:
  void f_AskForOwn(bool visits);
  void f_Show(const PatrolPool::Ref& patrol);
  void f_PatrolItemClick(std::size_t index);
  void f_BtnGetAwardOnekey();
  void f_BtnVisitFriend();
  void f_BtnReturnSelf();

  PatrolPool::Ref data_;  // null until the server has told of the player's lands
  int64_t shownAt_ = 0;
};
