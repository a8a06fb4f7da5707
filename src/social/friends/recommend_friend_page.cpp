/*
 * Lists the players whom the friend pool proposes and sends them requests. Opening draws what the
 * pool holds and then asks it for proposals without force, while RefreshBtn asks with force. The
 * lists themselves stay in the pool: its update event leads back to UpdateGUI, which reads them
 * anew.
 */
#include "social/friends/recommend_friend_page.h"

#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "social/friends/friend_pool.h"
#include "social/friends/player_row.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kAsked = 1003, kFriendsAreFull = 1178;  // texts of the translation table

FriendPool& pool() {
  return *pools().m_FriendPool;
}

}  // namespace

void RecommendFriendPage::f_CustomAwake() {
  f_RegClickEvent("RefreshBtn", this, [this] { refresh(true); });
  f_CloseBy({"MaskClose"});
  // The event and the timer are set up here and not on opening, so both handlers test f_IsOpen
  // first.
  uiEvents().f_AddListener(UIMessageDef::UI_FRIENDDATA_UPDATE,
                           {this, &RecommendFriendPage::UpdateGUI});
  every(1, 1, {this, &RecommendFriendPage::showWait});
}

void RecommendFriendPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  refresh(false);
}

void RecommendFriendPage::refresh(bool force) {
  // The rows go back to their start only when the request succeeds.
  pool().f_RefreshRecommendData(f_Wait({this, [this] { rows_.f_ResetView(); }}), force);
}

void RecommendFriendPage::UpdateGUI() {
  constexpr int kLine = 150, kLines = 6;
  if (!f_IsOpen()) return;
  const GeneralPlayerPool::List players = pool().f_GetDataListByType(EM_FriendListType::Recommend);
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("RecommendItemParent"),
               f_GetObject("RecommendItem"), players,
               {this, &RecommendFriendPage::f_UpdateRecommendItem});
  f_GetObject("NobodyLeft")->active(players.empty());
  showWait();
}

// Others are proposed every few seconds only.
void RecommendFriendPage::showWait() {
  if (!f_IsOpen()) return;
  const int wait = pool().f_GetRefreshWait();
  // With 7 seconds left the grey button stands there and counts; at 0 RefreshBtn takes its place.
  f_GetObject("RefreshBtn")->active(wait == 0);
  f_GetObject("RefreshGrayBtn")->active(wait > 0);
  f_SetText("RefreshGrayBtnLabel", formatted("{0}秒后可换", wait));
}

void RecommendFriendPage::f_UpdateRecommendItem(Node& row, const GeneralPlayerPool::Ref& player) {
  // Holds its own Ref, because the tap comes long after this call.
  const auto apply = [this, player] { f_RecommendItemApplyBtn(player); };
  f_ShowPlayerRow(*this, row, player, UITool::f_GetTimeDescFromNow(player->m_iOfflineTime),
                  {{"加好友", "Green", {this, apply}}});
}

void RecommendFriendPage::f_RecommendItemApplyBtn(const GeneralPlayerPool::Ref& player) {
  // A full list is refused here, without asking the server.
  if (pool().f_CheckIsFull()) return UITool::Ui_Trip(kFriendsAreFull);
  // Both answers carry the name with them, as they come after this function has returned.
  const auto asked = [name = asWritten(player->m_szName)] { UITool::Ui_Trip(kAsked, name); };
  const auto refused = [name = asWritten(player->m_szName)](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetFriendServerResultDesc(name, code.toInt()));
  };
  pool().f_ApplyFriend(player->iId(), f_Wait({this, asked}, {this, refused}));
}
