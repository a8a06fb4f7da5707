/*
 * Shows the record of another player and offers friendship, the blacklist, private chat and a look
 * at his formation. The friend, blacklist and chat handlers first test a list of hindrances and
 * tell the first that applies. Deleting and blacklisting then ask for confirmation in a popup,
 * while a friend request goes out at once. A request that succeeds closes the page with a tip, and
 * one that fails leaves it open. The handlers read mData_, so UI_OPEN has to set it before a
 * button is used.
 */
#include "player/look_player_info_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "social/chat/chat_param.h"
#include "social/friends/friend_pool.h"
#include "team/visit/view_player_line_up_param.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

void LookPlayerInfoPage::f_CustomAwake() {
  using Page = LookPlayerInfoPage;
  f_CloseBy({"MaskClose"});
  f_RegClickEvent("DeleteFriendBtn", this, &Page::f_DeleteFriendBtnHandle);
  f_RegClickEvent("AddFriendBtn", this, &Page::f_AddFriendBtnHandle);
  f_RegClickEvent("BlacklistBtn", this, &Page::f_BlacklistBtnHandle);
  f_RegClickEvent("PrivateChatBtn", this, &Page::f_PrivateChatBtnHandle);
  f_RegClickEvent("LookFormationBtn", this, &Page::f_LookFormationBtnHandle);
  f_RegClickEvent("BattleBtn", this, [] { UITool::Ui_Trip("切磋待开发"); });
}

void LookPlayerInfoPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  mData_ = data.object<BasePlayerPoolDT>();
  // An argument of another kind or none gives no record. The page is closed at once, since the
  // labels below and the later handlers read from it.
  if (!mData_) {
    MessageBox::ASSERT("LookPlayerInfoPage 必须传入BasePlayerPoolDT参数");
    return UI_CLOSE();
  }
  const BasePlayerPoolDT& player = *mData_;
  UITool::f_SetPlayer(f_GetObject("Head"), player);
  f_SetText("LevelLabel", std::to_string(player.m_iLv));
  f_SetText("PowerLabel", UITool::f_CountToChineseStr(player.m_iBattlePower));
  // An empty legion name means that he belongs to none, and the label says so.
  f_SetText("GuildLabel", player.m_szLegion.empty() ? "未加入军团" : asWritten(player.m_szLegion));
  f_SetText("VipLabel", formatted("VIP {0}", player.m_iVip));
  f_SetText("UserIdLabel", std::to_string(player.iId()));

  const bool isFriend = pools().m_FriendPool->f_CheckIsFriend(player.iId());
  f_GetObject("DeleteFriendBtn")->active(isFriend);
  f_GetObject("AddFriendBtn")->active(!isFriend);
  // Has to follow the two calls above: they hide one button and show the other, and the grid is
  // arranged for that result.
  f_GetObject<Layout>("BtnGrid")->layOut();
}

// The caller works out each condition while it builds the list, so none may rely on an earlier one
// being false. The order decides just which tip is shown: in f_AddFriendBtnHandle a friend who is
// also blacklisted is reported as already a friend.
bool LookPlayerInfoPage::isHindered(std::initializer_list<Hindrance> hindrances) const {
  const auto* found = std::ranges::find_if(hindrances, &Hindrance::isThere);
  if (found == hindrances.end()) return false;
  // Texts without {0} get the name as well and do not use it.
  UITool::Ui_Trip(formatted(found->text, asWritten(mData_->m_szName)));
  return true;
}

// The question takes the player's name at {0}. act hangs on the confirm button, and the cancel
// button carries no handler, so declining sends no request.
void LookPlayerInfoPage::askWhether(const char* question, void (LookPlayerInfoPage::*act)()) {
  ccUIManage::f_Open(PopupMenuParams{.mTitle = "系统提示",
                                     .mContent = formatted(question, asWritten(mData_->m_szName)),
                                     .mBtn1Label = "确定",
                                     .mBtn1ClickHandle = {this, act},
                                     .mBtn2Label = "取消"});
}

SocketCallbackDT LookPlayerInfoPage::thenLeave(const char* done, const char* failed) {
  // done is captured as a bare pointer and read when the answer comes, so it has to outlive the
  // request, as the string literals passed here do.
  return f_Wait({this, [this, done] { leave(done); }}, f_TellFailure(failed));
}

void LookPlayerInfoPage::leave(const char* tip) {
  UI_CLOSE();
  UITool::Ui_Trip(tip);
}

void LookPlayerInfoPage::f_LookFormationBtnHandle() {
  ccUIManage::f_Open(ViewPlayerLineUpPageParam{mData_->iId(), mData_->m_szName});
}

void LookPlayerInfoPage::f_PrivateChatBtnHandle() {
  const int64_t id = mData_->iId();
  if (isHindered({{id == session().m_iUserId, "不能和自己私聊"},
                  {pools().m_FriendPool->f_CheckIsInBlackList(id), "{0}在黑名单内"}}))
    return;
  // The id was read into a local beforehand, so opening the chat does not need the record of a
  // page that has just closed.
  UI_CLOSE();
  ccUIManage::f_Open(ChatParam{id});
}

// --- Friends ---

void LookPlayerInfoPage::f_DeleteFriendBtnHandle() {
  const int64_t id = mData_->iId();
  // UI_OPEN alone sets which button is visible, so the friendship is tested again at the click,
  // when it may have changed.
  if (isHindered({{!pools().m_FriendPool->f_CheckIsFriend(id), "{0}不是你的好友"},
                  {id == session().m_iUserId, "删除好友不能对自己操作"}}))
    return;
  askWhether("是否和{0}断交，你们的友谊真的走到尽头了吗？",
             &LookPlayerInfoPage::f_SureDeleteFriend);
}

void LookPlayerInfoPage::f_SureDeleteFriend() {
  pools().m_FriendPool->f_RemoveFriend(mData_->iId(),
                                       thenLeave("删除成功", "删除好友失败，code："));
}

void LookPlayerInfoPage::f_AddFriendBtnHandle() {
  FriendPool& friends = *pools().m_FriendPool;
  const int64_t id = mData_->iId();
  if (isHindered({{friends.f_CheckIsFriend(id), "{0}已经是你的好友"},
                  {id == session().m_iUserId, "不能加自己为好友"},
                  {friends.f_CheckIsFull(), "您的好友人数已满，不可添加"},
                  {friends.f_CheckIsInBlackList(id), "{0}在黑名单内"},
                  {friends.f_CheckIsInApplyList(id), "{0}在好友申请中"}}))
    return;
  // No question comes first here. The failure has a handler of its own instead of the one in
  // thenLeave, because its text is chosen by the code and names the player.
  friends.f_ApplyFriend(id, f_Wait({this, [this] { leave("好友请求已发送，请等待回复"); }},
                                   {this, &LookPlayerInfoPage::f_AddFriendFail}));
}

void LookPlayerInfoPage::f_AddFriendFail(const Arg& code) {
  UITool::Ui_Trip(UITool::f_GetFriendServerResultDesc(asWritten(mData_->m_szName), code.toInt()));
}

void LookPlayerInfoPage::f_BlacklistBtnHandle() {
  const FriendPool& friends = *pools().m_FriendPool;
  // Being a friend is no hindrance here, but a pending application is.
  if (isHindered({{friends.f_CheckIsInBlackList(mData_->iId()), "{0}已经在黑名单内"},
                  {friends.f_CheckIsInApplyList(mData_->iId()), "{0}在好友申请中"}}))
    return;
  askWhether("是否要将{0}拉入黑名单？拉入黑名单后，你无法收到对方的聊天信息和邮件。",
             &LookPlayerInfoPage::f_SureBlacklist);
}

void LookPlayerInfoPage::f_SureBlacklist() {
  // Runs after the player has confirmed in the popup. Success closes this page, and failure tells
  // the code.
  pools().m_FriendPool->f_Blacklist(mData_->iId(), thenLeave("拉黑成功", "拉黑失败，code："));
}
