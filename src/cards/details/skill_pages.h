// Two small windows that tell what a skill does.
#pragma once

#include "ui/ui_framwork.h"

// A skill of the legion, with its level.
struct SkillInfoPageParam {
  static constexpr const char* kPage = "SkillInfoPage";
  int iconId = 0;  // 1 to 6 also tell its quality
  std::string mSkillName = {};
  std::string mCurLevelName = {};
  std::string mContent = {};
};

class SkillInfoPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};

// A skill of a hero, as one text:
//   ccUIManage::f_Open("SkillIntroDetailPage", CardTexts::f_GetSkill(skill));
class SkillIntroDetailPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};
