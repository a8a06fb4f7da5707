/*
 * Shows one of four lists at a time, drawn from the friend pool, with buttons that act on the
 * player of a row. Choosing a tab sets mCurPageType_, paints what the pool already has and then
 * has the pool load the list. When the pool changes it broadcasts UI_FRIENDDATA_UPDATE, which
 * leads back to UpdateGUI, so the row handlers do not repaint anything themselves. Their requests
 * go through f_Wait, and the outcome is told as a short text.
 */
#include "social/friends/friend_page.h"

#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "social/friends/player_row.h"
#include "ui/ask_in_turn.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"

namespace {

using enum EM_FriendListType;

// Texts of the translation table.
constexpr int kNewDay = 1164, kGiven = 1165, kGiveFailed = 1166, kReceivedAll = 1167,
              kNothingWaits = 1168, kVigorIsFull = 1169, kReceived = 1170, kReceiveFailed = 1171,
              kHeardAgain = 1173, kDisblackFailed = 1174, kReplied = 1175, kHeIsBlack = 1176,
              kIAmBlack = 1177, kFriendsAreFull = 1178, kNobodyAsks = 1179, kAllReplied = 1180;

struct Tab {
  EM_FriendListType type;
  const char* button;
  int emptyButton, emptyTitle;  // texts; 0 = none
};
// Recommend has no entry here, and f_UpdateByType and UpdateGUI use what they find without a
// check, so mCurPageType_ must be one of these four types. The blacklist has no texts for an empty
// list, hence its zeros.
constexpr Tab kTabs[] = {{Friend, "FriendBtn", 1158, 1161},
                         {Vigor, "VigorBtn", 1159, 1162},
                         {Apply, "FriendApplyBtn", 1160, 1163},
                         {Blacklist, "BlacklistBtn", 0, 0}};

FriendPool& pool() {
  return *pools().m_FriendPool;
}

// Serves the single reply and the end of f_OnekeyAgreeBtn; codes beyond these three get the
// general error text.
std::string replyFailure(int code) {
  switch (code) {
    case eOR_PeerInBlack:
      return CommonTools::f_GetTransLanguage(kHeIsBlack);
    case eOR_InPeerBlack:
      return CommonTools::f_GetTransLanguage(kIAmBlack);
    case eOR_FriendListIsFull:
      return CommonTools::f_GetTransLanguage(kFriendsAreFull);
    default:
      return UITool::f_GetError(code);
  }
}

}  // namespace

void FriendPage::f_CustomAwake() {
  constexpr int kHost = 1100;  // the hero who stands beside the lists
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Vigor});
  UITool::f_CreateRole(f_GetObject("ModelParent"), kHost);
  for (const Tab& tab : kTabs)
    f_RegClickEvent(tab.button, this, [this, type = tab.type] { f_UpdateByType(type); });
  f_RegClickEvent("BackBtn", this, &FriendPage::f_GoBack);
  f_RegClickEvent("RecommendBtn", this, [] { UITool::f_OpenPage("RecommendFriendPage"); });
  f_RegClickEvent("AddBtn", this, [] { UITool::f_OpenPage("AddFriendPage"); });
  f_RegClickEvent("OnekeyRecvVigorBtn", this, [this] { f_RecvVigor(0); });
  f_RegClickEvent("OnekeyAgreeBtn", this, &FriendPage::f_OnekeyAgreeBtn);
  f_RegClickEvent("NullDataBtn", this, &FriendPage::f_NullDataBtnHandle);
  uiEvents().f_AddListener(UIMessageDef::UI_FRIENDDATA_UPDATE, {this, &FriendPage::UpdateGUI});
}

void FriendPage::InitRaddot() {
  // The numbers behind both dots are set by the pool in changed, whatever tab is open.
  UITool::f_BindReddot(f_GetObject("VigorBtn"), {EM_ReddotMsgType::FriendVigor});
  UITool::f_BindReddot(f_GetObject("FriendApplyBtn"), {EM_ReddotMsgType::FriendApply});
}

void FriendPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::FriendVigor);
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::FriendApply);
}

void FriendPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_UpdateByType(Friend);
}

void FriendPage::f_UpdateByType(EM_FriendListType type) {
  mCurPageType_ = type;
  f_GetObject<Toggle>(std::ranges::find(kTabs, type, &Tab::type)->button)->on(true);
  UpdateGUI();
  rows_.f_ResetView();
  // The vigour list is made of the friends from whom a gift waits, so without the friends it would
  // stay empty whatever gifts came. This request has no callback; f_Wait goes with the tab's own
  // list.
  if (type == Vigor) pool().f_ExecuteAfterInit(Friend, {});
  pool().f_ExecuteAfterInit(type, f_Wait({}));
}

void FriendPage::UpdateGUI() {
  constexpr int kLine = 150, kLines = 7;
  // The pool's broadcast may also come while the page is closed.
  if (!f_IsOpen()) return;
  const GeneralPlayerPool::List players = pool().f_GetDataListByType(mCurPageType_);
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("FriendItemParent"), f_GetObject("FriendItem"),
               players, {this, &FriendPage::f_UpdateItem});
  f_SetText("FriendNumLabel",
            formatted("{0}/{1}", pool().mHaveFriendNum(), GameParamConst::FriendMaxNum));
  f_SetText("VigorRecvNum",
            formatted("{0}/{1}", pool().mRecvVigorNum(), GameParamConst::RecvVigorMaxNum));

  const Tab& tab = *std::ranges::find(kTabs, mCurPageType_, &Tab::type);
  f_GetObject("NullDataSubPanel")->active(players.empty() && tab.emptyTitle != 0);
  // Leaves before text 0 is looked up; the panel has been hidden above.
  if (tab.emptyTitle == 0) return;
  f_SetText("NullDataTitle", CommonTools::f_GetTransLanguage(tab.emptyTitle));
  f_SetText("NullDataBtnLabel", CommonTools::f_GetTransLanguage(tab.emptyButton));
}

void FriendPage::f_UpdateItem(Node& row, const Player& player) {
  const int64_t id = player->iId();
  const FriendVigorInfo vigor = pool().f_GetVigor(id);
  const std::string lastSeen = UITool::f_GetTimeDescFromNow(player->m_iOfflineTime);
  // Serves the handlers that take just a player's id. The click keeps the id by value, so it does
  // not depend on the row or on the player reference.
  const auto act = [this, id](auto handler) {
    return Callback<>(this, [=, this] { (this->*handler)(id); });
  };
  const auto reply = [this, id](bool accept) {
    return Callback<>(this, [=, this] { f_Reply(id, accept); });
  };
  switch (mCurPageType_) {
    case Friend:
      return f_ShowPlayerRow(
          *this, row, player, lastSeen,
          {vigor.mCanDonateVigor ? PlayerRowButton{"赠送", "Green", act(&FriendPage::f_SendVigor)}
                                 : PlayerRowButton{"已赠送", "", {}}});
    case Vigor:
      return f_ShowPlayerRow(*this, row, player, UITool::f_GetTimeDescFromNow(vigor.mDonateTime),
                             {{"领取", "Green", act(&FriendPage::f_RecvVigor)}});
    case Apply:
      return f_ShowPlayerRow(*this, row, player, lastSeen,
                             {{"同意", "Green", reply(true)}, {"拒绝", "Plain", reply(false)}});
    default:
      return f_ShowPlayerRow(*this, row, player, lastSeen,
                             {{"移出", "Plain", act(&FriendPage::f_Disblacklist)}});
  }
}

void FriendPage::f_NullDataBtnHandle() {
  // Gifts come from friends, so the empty vigour list leads to the friends; the other tabs that
  // show this button lead to the proposals.
  if (mCurPageType_ == Vigor) return f_UpdateByType(Friend);
  UITool::f_OpenPage("RecommendFriendPage");
}

void FriendPage::f_OnNewDay() {
  if (mCurPageType_ == Friend || mCurPageType_ == Vigor) UITool::Ui_Trip(kNewDay);
  pool().f_ExecuteAfterInit(Vigor, {});
}

// --- Vigour ---

void FriendPage::f_SendVigor(int64_t friendId) {
  pool().f_SendVigor(friendId,
                     f_Wait({this, [] { UITool::Ui_Trip(kGiven); }}, f_TellFailure(kGiveFailed)));
}

void FriendPage::f_RecvVigor(int64_t friendId) {
  // Checked before anything is sent, for a single gift as for all of them (0). The first hit
  // decides: with the number of gifts reached and nothing waiting, the player reads kReceivedAll.
  if (pool().f_CheckRecvVigorIsFull()) return UITool::Ui_Trip(kReceivedAll);
  if (pool().f_GetDataListByType(Vigor).empty()) return UITool::Ui_Trip(kNothingWaits);
  if (pools().m_UserData->f_GetProperty(eUserAttr_Vigor) >= GameParamConst::VigorEcoverLimit)
    return UITool::Ui_Trip(kVigorIsFull);
  // f_GetLastGain is read when the answer comes, not when the button is pressed.
  const auto tellGain = [] { UITool::Ui_Trip(kReceived, pool().f_GetLastGain()); };
  pool().f_RecvVigor(friendId, f_Wait({this, tellGain}, f_TellFailure(kReceiveFailed)));
}

// --- Who is heard, and who becomes a friend ---

void FriendPage::f_Disblacklist(int64_t playerId) {
  pool().f_Disblacklist(playerId, f_Wait({this, [] { UITool::Ui_Trip(kHeardAgain); }},
                                         f_TellFailure(kDisblackFailed)));
}

void FriendPage::f_Reply(int64_t playerId, bool accept) {
  // A refusal needs no room, so a full list stops only an acceptance.
  if (accept && pool().f_CheckIsFull()) return UITool::Ui_Trip(kFriendsAreFull);
  const auto fail = [](const Arg& code) { UITool::Ui_Trip(replyFailure(code.toInt())); };
  pool().f_ReplyFriend(playerId, accept,
                       f_Wait({this, [] { UITool::Ui_Trip(kReplied); }}, {this, fail}));
}

// One who cannot be accepted does not keep the others waiting; the player hears of him at the end.
void FriendPage::f_OnekeyAgreeBtn() {
  // A list of its own, since the pool's set of askers may change while the replies are still going
  // out.
  const GeneralPlayerPool::List asking = pool().f_GetDataListByType(Apply);
  if (asking.empty()) return UITool::Ui_Trip(kNobodyAsks);
  if (pool().f_CheckIsFull()) return UITool::Ui_Trip(kFriendsAreFull);
  // Shared, because the steps and tell may run after this function has returned.
  const auto refusal = std::make_shared<int>(OR_Succeed);
  std::vector<RequestStep> replies;
  for (const Player& player : asking)
    replies.push_back([id = player->iId(), refusal](SocketCallbackDT next) {
      // Turns a failure into OR_Succeed for the chain, so that the next reply is sent. If the
      // second of three fails with eOR_PeerInBlack, the third is still answered and tell shows the
      // text of kHeIsBlack; if the third fails as well, his code takes its place.
      const auto goOn = [refusal, step = next.m_ccCallbackSuc](const Arg& code) {
        *refusal = code.toInt();
        step(OR_Succeed);
      };
      pool().f_ReplyFriend(id, true, {next.m_ccCallbackSuc, goOn});
    });
  const auto tell = [refusal] {
    UITool::Ui_Trip(*refusal == OR_Succeed ? CommonTools::f_GetTransLanguage(kAllReplied)
                                           : replyFailure(*refusal));
  };
  f_AskInTurn(std::move(replies), f_Wait({this, tell}));
}
