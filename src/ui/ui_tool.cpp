#include "ui/ui_tool.h"

#include "framework/ui/ui_manage.h"
#include "ui/common_tools.h"

namespace {

// Of the translation table.
constexpr int kFailTitle = 1847, kFailWithCode = 1846;

struct CodeTexts {  // codes in a row that have texts in a row
  int first, last, text;
};
constexpr CodeTexts kCodeTexts[] = {{50030, 50035, 1832}, {50040, 50047, 1838}};

}  // namespace

void UITool::Ui_Trip(const std::string& text) {
  ccUIManage::f_Open("LabelTipPage", text);
}

void UITool::f_ShowPopup(const PopupMenuParams& box) {
  ccUIManage::f_Open("PopupMenuPage", std::make_shared<PopupMenuParams>(box));
}

void UITool::UI_ShowFailContent(const std::string& content) {
  f_ShowPopup({.mTitle = CommonTools::f_GetTransLanguage(kFailTitle),
               .mContent = content,
               .mBtn1Label = "确定"});
}

std::string UITool::f_GetError(int code) {
  for (const CodeTexts& codes : kCodeTexts)
    if (code >= codes.first && code <= codes.last)
      return CommonTools::f_GetTransLanguage(codes.text + code - codes.first);
  return CommonTools::f_GetTransLanguage(kFailWithCode) + std::to_string(code);
}

void UITool::f_OpenOrCloseWaitTip(bool isOpen, bool isForce) {
  if (isOpen)
    ccUIManage::f_Open("WaitTipPage", isForce);
  else
    ccUIManage::f_Close("WaitTipPage");
}
