// Another player's page: what it refuses by itself, and what the server is asked.
#include "playerdata/general_player_pool.h"
#include "social/friends/friend_pool.h"
#include "support/team_test.h"
#include "support/tips_test.h"

namespace {

using enum ChatSocketCommand;

// Presses the buttons of another player's page and compares the tip that appears. The lists of
// friends, applications and blocked players are filled by pushes, and the page consults them
// before a request is sent. Further tests change those lists while the page is open or after the
// line was broken, where old entries must not linger.
constexpr int64_t kSelf = 100'001, kBull = 7, kDragon = 8;

struct OtherPlayersTest : test::WithTips<test::TeamTest> {
  OtherPlayersTest() {
    // The page tells the player's own entry from others by this id, so it is set before any page
    // opens.
    session().m_iUserId = kSelf;
    // press looks the players up by id, so their views have to be in the pool first.
    for (const int64_t id : {kSelf, kBull, kDragon})
      push(RC_UserView, ::RC_UserView{id, {.m_szName = id == kBull ? "阿牛" : "阿龙"}});
  }
  void befriend(int64_t first, int count) {
    std::vector<::RC_InitFriend> friends;
    // The ids run upwards from the first, so a block that starts at 1000 stays clear of the three
    // named players.
    for (int i = 0; i < count; ++i) friends.push_back({first + i, {}, {}});
    push(RC_InitFriend, friends, EM_Change::Gained);
  }
  void list(ChatSocketCommand which, int64_t player, EM_Change change = EM_Change::Gained) {
    push(which, std::vector{stPoolDelData{player}}, change);
  }
  // What a tap on the button tells; empty = the server is asked, or the player whether he means it.
  std::string press(int64_t player, const char* button) {
    // Opened anew for each press, so that the page shows the lists as they are now.
    ccUIManage::f_Open("LookPlayerInfoPage", pools().m_GeneralPlayerPool->f_GetForId(player));
    tap("LookPlayerInfoPage", button);
    return tip();
  }

  FriendPool& friends = *pools().m_FriendPool;
};

TEST_F(OtherPlayersTest, NobodyIsAskedInVain) {
  EXPECT_EQ(press(kSelf, "AddFriendBtn"), "不能加自己为好友");
  list(RC_InitFriendApply, kBull);
  EXPECT_EQ(press(kBull, "AddFriendBtn"), "阿牛在好友申请中");
  EXPECT_EQ(press(kBull, "BlacklistBtn"), "阿牛在好友申请中");
  // The test does not withdraw the application, yet from here on the answer names the blacklist.
  list(RC_InitBlack, kBull);
  EXPECT_EQ(press(kBull, "AddFriendBtn"), "阿牛在黑名单内");
  EXPECT_EQ(press(kBull, "BlacklistBtn"), "阿牛已经在黑名单内");
  // A hundred friends are the limit, and when one leaves below, the place can be filled at once.
  befriend(1000, 100);
  EXPECT_EQ(press(kDragon, "AddFriendBtn"), "您的好友人数已满，不可添加");
  remove(RC_RemoveFriend, 1000);
  EXPECT_EQ(press(kDragon, "AddFriendBtn"), "");
}

TEST_F(OtherPlayersTest, HeMayHaveLeftWhileHisPageIsOpen) {
  befriend(kBull, 1);
  ccUIManage::f_Open("LookPlayerInfoPage", pools().m_GeneralPlayerPool->f_GetForId(kBull));
  // For somebody who is a friend already the button to add him is hidden.
  EXPECT_FALSE(page("LookPlayerInfoPage")->f_GetObject("AddFriendBtn")->active());
  remove(RC_RemoveFriend, kBull);
  // The button still stands there from when he was a friend. The list is consulted again at the
  // tap, so a tip appears instead of the question whether to delete him.
  tap("LookPlayerInfoPage", "DeleteFriendBtn");
  EXPECT_FALSE(isOpen("PopupMenuPage"));
  EXPECT_TRUE(isOpen("LabelTipPage"));
}

TEST_F(OtherPlayersTest, ListsThatComeAnewForgetWhoHasGone) {
  // Marks the next list as a new one. The first push after it replaces what was there, and further
  // pushes add to it until the line breaks again.
  gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack);
  push(RC_InitFriend, std::vector<::RC_InitFriend>{{kBull, {}, {}}});
  push(RC_InitFriend, std::vector<::RC_InitFriend>{{kDragon, {}, {.iLv = 9}}});
  EXPECT_TRUE(friends.f_CheckIsFriend(kBull)) << "it may come in pieces";
  // The friend's record carries his view, so the level reaches the general pool as well; the
  // constructor had sent none.
  EXPECT_EQ(pools().m_GeneralPlayerPool->f_GetForId(kDragon)->m_iLv, 9);
  gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack);
  push(RC_InitFriend, std::vector<::RC_InitFriend>{{kDragon, {}, {}}});
  EXPECT_FALSE(friends.f_CheckIsFriend(kBull));
  list(RC_InitFriendApply, kBull);
  // The same command serves for both directions, and the change that comes with it decides whether
  // the player is entered or taken out.
  list(RC_InitFriendApply, kBull, EM_Change::Removed);
  EXPECT_FALSE(friends.f_CheckIsInApplyList(kBull));
}

}  // namespace
