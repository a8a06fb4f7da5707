/*
 * Sends a typed gift code to the award pool and shows the outcome. SendCode trims the text and
 * starts the request; one of the two callbacks then ends it, either opening the awards gained or
 * telling why the code was refused.
 */
#include "activities/exchange_code_ctl.h"

#include "engine/ui/touch.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/texts/texts.h"
#include "ui/texts/trimmed.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table. Those of the codes that say what is wrong follow each other.
constexpr int kFirstReason = 1368, kOtherReason = 1373, kTypeCode = 1374;

}  // namespace

void ExchangeCodeCtl::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  f_RegClickEvent(BtnConfirm, this, &ExchangeCodeCtl::SendCode);
}

void ExchangeCodeCtl::f_Open() {
  SubPanelBase::f_Open();
  // What was typed at an earlier opening is not kept.
  InputValue->text("");
}

void ExchangeCodeCtl::SendCode() {
  const std::string code = trimmed(InputValue->text());
  // A field of nothing but blanks counts as empty too, and no request is sent.
  if (code.empty()) return UITool::Ui_Trip(kTypeCode);
  pools().m_AwardPool->f_ExchangeCode(
      code, mParentUI->f_Wait({this, &ExchangeCodeCtl::OnUserSignSucCallback},
                              {this, &ExchangeCodeCtl::OnUserSignFailCallback}));
}

void ExchangeCodeCtl::OnUserSignSucCallback() {
  InputValue->text("");
  const AwardList& awards =
      pools().m_AwardPool->f_GetAwardPoolDTByType(EM_AwardSource::eAward_Cdkey);
  // An accepted code without awards to show opens no window.
  if (!awards.empty()) ccUIManage::f_Open(GainAwardShowParam{awards});
}

// A refused one stays, to be corrected or written over.
void ExchangeCodeCtl::OnUserSignFailCallback(const Arg& code) {
  const int result = code.toInt();
  // The codes in this range map onto texts in turn: eOR_CdkeyInvalid gives 1368, the next one
  // 1369. There is room for five before 1373, the text for the other failures.
  if (result >= eOR_CdkeyInvalid && result <= eOR_CdkeyNotOpen) {
    InputValue->suggest(InputValue->text());
    return UITool::Ui_Trip(kFirstReason + result - eOR_CdkeyInvalid);
  }
  UITool::Ui_Trip(UITool::f_GetFailure(kOtherReason, result));
}
