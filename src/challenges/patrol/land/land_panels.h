// The three faces of a land's page: before it is conquered, while nobody patrols, and while
// somebody does.
#pragma once

#include "challenges/patrol/land/patrol_land_page.h"
#include "engine/ui/label.h"

// Its guard, and what is won with it.
class CanAttackPanel : public PatrolLandPanel {
 public:
  void f_Init(UIFramwork& parentUI) override;

 private:
  void f_Start() override;
  void f_BtnChallenge();
};

// How long a patrol may last.
class PatrolTypeTimeItem : public Component {
 public:
  void f_UpdateInfo(const PatrolTypeDT& type, bool isChosen);

  Handle<Node> ClickItem;
  FIELDS(ClickItem, m_SelectIcon, m_Desc)

 private:
  Handle<Node> m_SelectIcon;
  Handle<Label> m_Desc;
};

// Who will patrol there, in what way, and how long. What is chosen stays here until he sets out.
class CanPatrolPanel : public PatrolLandPanel {
 public:
  void f_Init(UIFramwork& parentUI) override;

 private:
  void f_Start() override;
  void f_UpdateCard(int cardId);
  void f_UpdateByPatrolType(const PatrolTypeDT* type);
  void f_BtnSelectCard();
  void f_BtnSelectType();
  void f_BtnBeginPatrol();

  int cardId_ = 0;
  const PatrolTypeDT* curPatrolTypeDt_ = nullptr;
};

// What has befallen the hero, and what he has found.
class PatrolingPanel : public PatrolLandPanel {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Refresh() override;
  void f_UpdateTime() override;

 private:
  void f_Start() override;
  void f_BtnGetAward();
  void f_BtnPacifyRiot();

  int64_t shownAt_ = 0;
};
