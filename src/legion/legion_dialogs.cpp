/*
 * Holds the steps that the legion pages share: a question with two buttons, the check of a text
 * before it is sent, and the display of experience. Each works on its arguments and the data
 * pools, and keeps no state of its own.
 */
#include "legion/legion_dialogs.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "legion/legion_infor.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "ui/popups/params.h"
#include "ui/texts/trimmed.h"
#include "ui/ui_tool.h"

void f_AskInLegion(const LegionQuestion& question, ccCallback onYes) {
  ccUIManage::f_Open(PopupMenuParams{.mTitle = CommonTools::f_GetTransLanguage(question.title),
                                     .mContent = question.content,
                                     .mBtn1Label = CommonTools::f_GetTransLanguage(question.yes),
                                     .mBtn1ClickHandle = std::move(onYes),
                                     .mBtn2Label = CommonTools::f_GetTransLanguage(question.no)});
}

bool f_CheckLegionText(std::string& text, const LegionTextRule& rule) {
  constexpr const char* kMark = "#";  // stands between the texts of a legion when they travel
  // Written back to the caller's string, even when the text is then refused.
  text = trimmed(text);
  const int length = ccMath::f_GetStringBytesLength(text);
  // Generic because a tip may be a table number or a ready text.
  const auto refuse = [](const auto& tip) {
    UITool::Ui_Trip(tip);
    return false;
  };
  if (text.empty()) return refuse(rule.empty);
  if (!pools().m_BlockWordPool->f_CheckValidity(text)) return refuse(rule.blocked);
  if (ccMath::f_CheckStringHaveSign(text, kMark)) return refuse("不能使用符号“#”");
  if (length < rule.least) return refuse(rule.tooShort);
  // The limit itself is allowed. A rule must set "most": its default of 0 refuses any text that is
  // not empty.
  return length <= rule.most || refuse(rule.tooLong);
}

void f_ShowLegionExp(const Handle<Node>& progress) {
  const LegionInfoPoolDT& legion = *pools().m_LegionInfor->f_getUserLegion();
  const int needed = LegionTool::f_GetLvUpExpValue(legion.Lv);
  // A need of 0 marks the highest level: the bar is full, the text ends in "max", and the division
  // is avoided. Otherwise 30 of 120 gives 0.25 and "30/120".
  progress->get<Slider>()->value(needed == 0 ? 1 : float(legion.Exp) / needed);
  setText(*progress, "Text",
          formatted("{0}/{1}", legion.Exp, needed == 0 ? "max" : std::to_string(needed)));
}
