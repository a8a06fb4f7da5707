#include "ui/ui_tool.h"

#include "framework/ui/ui_manage.h"
#include "tables/util/common_tools.h"
#include "ui/popups/params.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kFailTitle = 1847;  // of the translation table

// While a page hears that the line took its answer along.
struct LostAnswer {
  bool isTold = false;
};
bool& isAnswerLost() {
  return App::get().single<LostAnswer>().isTold;
}

}  // namespace

void UITool::Ui_Trip(const std::string& text) {
  if (isAnswerLost()) return;
  ccUIManage::f_Open("LabelTipPage", text);
}

void UITool::UI_ShowFailContent(const std::string& content) {
  if (isAnswerLost()) return;
  ccUIManage::f_Open(PopupMenuParams{.mTitle = CommonTools::f_GetTransLanguage(kFailTitle),
                                     .mContent = content,
                                     .mBtn1Label = "确定"});
}

void UITool::f_OpenOrCloseWaitTip(bool isOpen, bool isForce) {
  if (isOpen)
    ccUIManage::f_Open("WaitTipPage", isForce);
  else
    ccUIManage::f_Close("WaitTipPage");
}

SocketCallbackDT UITool::f_Wait(ccCallback onSuccess, ccCallback onFail) {
  f_OpenOrCloseWaitTip(true);
  const auto answered = [](ccCallback step) {
    return ccCallback([=](const Arg& code) {
      f_OpenOrCloseWaitTip(false);
      const bool isLost = code.toInt() == OR_Error_Disconnect;
      if (isLost) Ui_Trip(f_GetError(OR_Error_Disconnect));
      isAnswerLost() = isLost;
      guarded(step.ownerName(), [&] { step(code); });
      isAnswerLost() = false;
    });
  };
  return {answered(std::move(onSuccess)), answered(std::move(onFail))};
}
