/*
 * Takes a message typed by the player, checks it, and then either sends it and closes the page or
 * keeps the page open with a tip.
 */
#include "player/bug_report_page.h"

#include "engine/ui/touch.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/ui_tool.h"

void BugReportPage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
  f_RegClickEvent("BtnConfirm", this, &BugReportPage::OnBtnConfirmClick);
}

void BugReportPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject<Input>("InputMessage")->text("");
}

void BugReportPage::OnBtnConfirmClick() {
  const Handle<Input> input = f_GetObject<Input>("InputMessage");
  std::string message = input->text();
  if (message.empty()) return UITool::Ui_Trip("消息不能为空！");
  if (!pools().m_BlockWordPool->f_CheckValidity(message)) {
    // The field gets the string back as the check left it, and the page stays open so that the
    // player can edit it.
    input->text(message);
    return UITool::Ui_Trip("含有敏感内容");
  }
  pools().m_UserData->f_SendReport(message);
  UITool::Ui_Trip("消息已发送给服务器");
  UI_CLOSE();
}
