/*
 * Takes a name from the input field, turns down what can be seen to fail, and sends the rest to
 * the friend pool. The answer comes to tell, for success and failure alike, which shows it and
 * keeps it beside the name, so that the same name gets the same answer again without a request.
 */
#include "social/friends/add_friend_page.h"

#include "engine/ui/touch.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "social/friends/friend_pool.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

struct Fault {
  bool isThere;
  const char* text;  // with his name
};

// What can be known without the server.
std::string faultOf(const std::string& name) {
  using enum EM_FriendListType;
  const FriendPool& friends = *pools().m_FriendPool;
  // Counts bytes, not characters: a Chinese one takes three in UTF-8.
  const bool isName = name.size() >= GameParamConst::RoleNameByteMinNum &&
                      name.size() <= GameParamConst::RoleNameByteMaxNum;
  const Fault faults[] = {
      {!isName, "好友名字过长或过短"},
      {name == pools().m_UserData->m_szRoleName(), "不能加自己为好友"},
      {friends.f_CheckIsIn(Blacklist, name), "{0}在你的黑名单中"},
      {friends.f_CheckIsIn(Apply, name), "{0}在好友申请中"},
      {friends.f_CheckIsIn(Friend, name), "{0}已经是你的好友"},
      {friends.f_CheckIsFull(), "您的好友人数已满，不可添加"},
  };
  // The first fault that holds is told, so their order matters: when the list is full, the name of
  // somebody already on it gets the text about him and not the one about the full list.
  const auto* fault = std::ranges::find_if(faults, &Fault::isThere);
  return fault == std::end(faults) ? "" : formatted(fault->text, asWritten(name));
}

}  // namespace

void AddFriendPage::f_CustomAwake() {
  f_RegClickEvent("AddSureBtn", this, &AddFriendPage::f_AddFriendSure);
  f_CloseBy({"AddCancelBtn", "MaskClose"});
}

void AddFriendPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject<Input>("NameInput")->text("");
  // Opening the page anew forgets the last name, so the server can be asked about it again.
  mLastInputValue_.clear();
}

void AddFriendPage::f_AddFriendSure() {
  const Handle<Input> input = f_GetObject<Input>("NameInput");
  std::string name = input->text();
  if (!pools().m_BlockWordPool->f_CheckValidity(name)) {
    input->text(name);
    return UITool::Ui_Trip("含有敏感内容");
  }
  if (const std::string fault = faultOf(name); !fault.empty()) return UITool::Ui_Trip(fault);
  // Nobody is asked twice for the same.
  if (name == mLastInputValue_) return tell(mLastResult_);
  mLastInputValue_ = name;
  const ccCallback answered{this, [this](const Arg& code) { tell(code.toInt()); }};
  pools().m_FriendPool->f_ApplyFriendByName(name, f_Wait(answered, answered));
}

void AddFriendPage::tell(int result) {
  mLastResult_ = result;
  UITool::Ui_Trip(result == OR_Succeed
                      ? "好友请求已发送，请等待回复"
                      : UITool::f_GetFriendServerResultDesc(asWritten(mLastInputValue_), result));
  if (result == OR_Error_Disconnect) mLastInputValue_.clear();  // it may work the next time
}
