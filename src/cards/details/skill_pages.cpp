/*
 * Fills two small windows from what they are opened with: one from a SkillInfoPageParam, one from
 * a plain text. Each asserts and leaves its labels alone when the argument is of another kind.
 */
#include "cards/details/skill_pages.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/util/message_box.h"
#include "legion/members_only.h"
#include "ui/texts/texts.h"

void SkillInfoPage::f_CustomAwake() {
  f_CloseBy({"BlackBG", "BtnClose"});
  f_ForMembersOnly(*this);
}

void SkillInfoPage::UI_OPEN(const Arg& data) {
  constexpr int kTopQuality = 6;
  UIFramwork::UI_OPEN(data);
  const auto skill = data.object<SkillInfoPageParam>();
  if (!skill) return MessageBox::ASSERT("SkillInfoPage 必须传入 SkillInfoPageParam");
  // An icon id from 1 to 6 doubles as the quality: 4 gives the border and name colour of quality
  // 4, while 23 falls back to 6. The icon sprite is named after the id in both cases.
  const bool isQuality = skill->iconId >= 1 && skill->iconId <= kTopQuality;
  const int quality = isQuality ? skill->iconId : kTopQuality;
  f_GetObject<Sprite>("Icon_Border")->sprite(UITool::f_GetImporentCase(quality));
  f_GetObject<Sprite>("Icon")->sprite(std::to_string(skill->iconId));
  f_SetText("LabelName", UITool::f_GetImporentForName(quality, skill->mSkillName));
  f_SetText("LabelLevel", skill->mCurLevelName);
  f_SetText("LabelContent", skill->mContent);
}

void SkillIntroDetailPage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
}

void SkillIntroDetailPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  if (!data.isText()) return MessageBox::ASSERT("SkillIntroDetailPage 参数必须传入字符串");
  f_SetText("LabelContent", data.text());
}
