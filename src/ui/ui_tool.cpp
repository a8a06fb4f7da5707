/*
 * Shows tips and failure boxes, and wraps the two callbacks of a request so that the mask, the
 * award pool and the caller's step get the answer in a fixed order. The shared Answers hold the
 * number of awaited answers and a flag that silences Ui_Trip and UI_ShowFailContent while a step
 * hears of a broken line.
 */
#include "ui/ui_tool.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/popups/params.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kFailTitle = 1847;  // of the translation table

struct Answers {
  int awaited = 0;
  bool isLost = false;  // while a page hears that the line took its answer along
};
Answers& answers() {
  return App::get().single<Answers>();
}

}  // namespace

void UITool::Ui_Trip(const std::string& text) {
  if (answers().isLost) return;
  ccUIManage::f_Open("LabelTipPage", text);
}

void UITool::UI_ShowFailContent(const std::string& content) {
  if (answers().isLost) return;
  ccUIManage::f_Open(PopupMenuParams{.mTitle = CommonTools::f_GetTransLanguage(kFailTitle),
                                     .mContent = content,
                                     .mBtn1Label = "确定"});
}

void UITool::f_OpenOrCloseWaitTip(bool isOpen, bool isForce) {
  constexpr const char* kMask = "WaitTipPage";
  int& awaited = answers().awaited;
  if (!ccUIManage::GetInstance().f_CheckUIIsOpen(kMask)) awaited = 0;  // it went with its scene
  // Two requests bring the count to 2; the first answer leaves 1 and the mask stays, the second
  // leaves 0 and closes it. One close too many leaves it at 0.
  awaited = std::max(0, awaited + (isOpen ? 1 : -1));
  if (isOpen)
    ccUIManage::f_Open(kMask, isForce);
  else if (awaited == 0)
    ccUIManage::f_Close(kMask);
}

SocketCallbackDT UITool::f_Wait(ccCallback onSuccess, ccCallback onFail) {
  f_OpenOrCloseWaitTip(true);
  const bool hasPlayer{pools().m_AwardPool};  // not before the login
  if (hasPlayer) pools().m_AwardPool->f_BeginRequest();
  const auto answered = [hasPlayer](ccCallback step) {
    return ccCallback([=](const Arg& code) {
      f_OpenOrCloseWaitTip(false);
      const bool isLost = code.toInt() == OR_Error_Disconnect;
      if (isLost) {
        // Has to come before isLost is set, or Ui_Trip would swallow this tip as well.
        Ui_Trip(f_GetError(OR_Error_Disconnect));
        if (hasPlayer) pools().m_AwardPool->f_LoseAnswer();
      }
      answers().isLost = isLost;
      guarded(step.ownerName(), [&] { step(code); });
      answers().isLost = false;
    });
  };
  return {answered(std::move(onSuccess)), answered(std::move(onFail))};
}
