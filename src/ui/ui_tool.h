// What pages of all features tell the player. More of UITool: painters.h, texts.h, navigation.h.
#pragma once

#include <string>

#include "ui/popups/params.h"

namespace UITool {

// A short text that floats up and fades.
void Ui_Trip(const std::string& text);
// A box with one or two buttons:
//   UITool::f_ShowPopup({.mTitle = "退出军团",
//                        .mContent = "确定要退出吗？",
//                        .mBtn1Label = "确定",
//                        .mBtn1ClickHandle = {this, &LegionPage::OnQuit},
//                        .mBtn2Label = "取消"});
void f_ShowPopup(const PopupMenuParams& box);
// A longer text in such a box, with a button to close it.
void UI_ShowFailContent(const std::string& content);
// Nothing can be touched while the server works. What tells so comes after a second, or at once.
void f_OpenOrCloseWaitTip(bool isOpen, bool isForce = false);

}  // namespace UITool
