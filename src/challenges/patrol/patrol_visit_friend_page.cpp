/*
 * Shows the pool's list of friends and takes the player to the lands of the one he picks. The
 * opener passes a PatrolVisitFriendParam, which says whose lands are on view and whom to tell of
 * the choice. A click asks the pool for the friend's lands; on success the page closes and hands
 * the id to onVisit. News from the pool redraws the list.
 */
#include "challenges/patrol/patrol_visit_friend_page.h"

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"

namespace {

// Texts of the translation table.
enum Text {
  NoPlayer = 942,
  PacifyTimesLeft = 943,
  AlreadyThere = 944,
  Arrived = 945,
  VisitFailed = 946,
  Level = 947,
};
constexpr int kConquered = 948, kPatrolled = 949, kRiots = 950;

PatrolPool& pool() {
  return *pools().m_PatrolPool;
}

}  // namespace

void PatrolVisitFriendPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("FriendNullTip", this, [] { UITool::f_OpenPage("RecommendFriendPage"); });
  uiEvents().f_AddListener(UIMessageDef::UI_PATROLEVENT_UPDATE,
                           {this, &PatrolVisitFriendPage::UpdateGUI});
}

void PatrolVisitFriendPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<PatrolVisitFriendParam>();
  // The list is drawn even without a parameter, but f_Visit then does nothing.
  if (!param_) MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(NoPlayer));
  UpdateGUI();
  // Done on opening and not in UpdateGUI, so that news does not reset the view under the player's
  // hand.
  friends_.f_ResetView();
}

void PatrolVisitFriendPage::UpdateGUI() {
  constexpr int kLine = 156, kLines = 6;
  f_SetText("PacifyRiotTimes",
            CommonTools::f_GetTransLanguage(PacifyTimesLeft, pool().f_GetPacifyTimesLeft()));
  f_GetObject("FriendNullTip")->active(pool().m_FriendInfoList().empty());
  friends_.f_Show(kLine, 1, 0, kLines, f_GetObject("FriendItemParent"), f_GetObject("FriendItem"),
                  pool().m_FriendInfoList(), {this, &PatrolVisitFriendPage::f_OnFriend});
}

void PatrolVisitFriendPage::f_OnFriend(Node& row, const PatrolFriendInfoPoolDT& one) {
  const auto write = [&row](const char* label, const std::string& text) {
    setText(row, label, text);
  };
  // Somebody not known yet is drawn from a default record, which the const reference keeps alive
  // until the end of the call.
  const BasePlayerPoolDT& player = one.m_PlayerInfo ? *one.m_PlayerInfo : BasePlayerPoolDT();
  UITool::f_SetPlayer(&row, player);
  write("TimeLabel", UITool::f_GetTimeDescFromNow(player.m_iOfflineTime));
  write("UnlockNum", CommonTools::f_GetTransLanguage(kConquered, one.m_iUnlockNum));
  write("PatrolingNum", CommonTools::f_GetTransLanguage(kPatrolled, one.m_iPatrolingNum));
  write("RiotingNum", CommonTools::f_GetTransLanguage(kRiots, one.m_iRiotingNum));
  row.child("RiotingTip")->active(one.m_iRiotingNum > 0);
  // Only the id is kept: the entry belongs to the pool's vector, and a reference to it would not
  // outlast a change there.
  f_RegClickEvent(row.child("BtnVisit"), this, [this, id = one.iId] { f_Visit(id); });
}

void PatrolVisitFriendPage::f_Visit(int64_t friendId) {
  if (!param_) return;
  if (friendId == param_->curUserId) return UITool::Ui_Trip(AlreadyThere);
  const auto arrive = [this, friendId] {
    UITool::Ui_Trip(Arrived);
    UI_CLOSE();
    param_->onVisit(friendId);
  };
  pool().f_PatrolInit(friendId, f_Wait({this, arrive}, f_TellFailure(VisitFailed)));
}
