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

// The mask is there until the last answer is: nobody should ask for something again meanwhile.
void beginWait() {
  const bool isWaiting = ccUIManage::GetInstance().f_CheckUIIsOpen("WaitTipPage");
  answers().awaited = isWaiting ? answers().awaited + 1 : 1;  // it may have gone with its scene
  UITool::f_OpenOrCloseWaitTip(true);
}
void endWait() {
  if (--answers().awaited <= 0) UITool::f_OpenOrCloseWaitTip(false);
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
  if (isOpen)
    ccUIManage::f_Open("WaitTipPage", isForce);
  else
    ccUIManage::f_Close("WaitTipPage");
}

SocketCallbackDT UITool::f_Wait(ccCallback onSuccess, ccCallback onFail) {
  beginWait();
  const bool hasPlayer{pools().m_AwardPool};  // not before the login
  if (hasPlayer) pools().m_AwardPool->f_BeginRequest();
  const auto answered = [hasPlayer](ccCallback step) {
    return ccCallback([=](const Arg& code) {
      endWait();
      const bool isLost = code.toInt() == OR_Error_Disconnect;
      if (isLost) {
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
