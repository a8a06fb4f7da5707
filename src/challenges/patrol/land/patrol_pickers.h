// The windows in which a patrol is put together: who goes, in what way, and how long.
#pragma once

#include <set>

#include "challenges/patrol/patrol_lands.h"
#include "engine/ui/label.h"
#include "tables/cards/card.h"
#include "team/lineup/picker_page.h"
#include "ui/window_page.h"

// The callbacks get what was chosen. Who closes a window chooses nothing.

struct PatrolSelectCardParam {
  static constexpr const char* kPage = "PatrolSelectCardPage";
  std::set<int> patrolingCardId = {};  // they cannot go
  Callback<int> callback_SelectCard = {};
};

struct PatrolSelectTypeParam {
  static constexpr const char* kPage = "PatrolSelectTypePage";
  Callback<EM_PatrolType> m_SureCallback = {};
};

struct PatrolSelectTimeParam {
  static constexpr const char* kPage = "PatrolSelectTimePage";
  EM_PatrolType patrolType{};
  Callback<int> callback_SelectBtn = {};  // hours
};

// The heroes whom the player owns, but for the leader.
class PatrolSelectCardPage : public PickerPage {
 public:
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // others may have set out

 private:
  void f_OnCard(Node& row, const CardDT* const& card);

  std::shared_ptr<PatrolSelectCardParam> param_;
};

class PatrolSelectTypePage : public WindowPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void f_Choose(const PatrolTypeDT& type);

  std::shared_ptr<PatrolSelectTypeParam> param_;
};

class PatrolSelectTimePage : public WindowPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void f_OnTime(Node& item, const PatrolTypeDT* const& type);

  std::shared_ptr<PatrolSelectTimeParam> param_;
};
