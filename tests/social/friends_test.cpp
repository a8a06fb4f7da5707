// Friends and the vigour that they give each other, whatever comes first.
#include "net/conn/chat_socket.h"
#include "playerdata/reddot_message_pool.h"
#include "social/friends/friend_pool.h"
#include "support/team_test.h"

namespace {

using enum ChatSocketCommand;
using enum EM_FriendListType;

constexpr int kNow = 1'700'000'000;
constexpr uint8_t kGiven = 0, kWaiting = 1, kTaken = 3;

struct FriendsTest : test::TeamTest {
  FriendsTest() { time(kNow); }

  // An awaySince of 0 is somebody who is here now; otherwise it is the second since when he has
  // been away.
  void befriend(int64_t id, int power, int awaySince = 0) {
    push(RC_InitFriend,
         std::vector<::RC_InitFriend>{
             {id, {.m_szName = "友" + std::to_string(id)}, {0, power, awaySince, {}}}},
         EM_Change::Gained);
  }
  void gift(uint8_t flag, int64_t id, EM_Change change = EM_Change::Gained) {
    push(RC_VigorHistory, std::vector<CMsg_RTC_VigorHistory>{{flag, id, kNow}}, change);
  }
  std::vector<int64_t> list(EM_FriendListType type) {
    std::vector<int64_t> ids;
    for (const auto& player : friends.f_GetDataListByType(type)) ids.push_back(player->iId());
    return ids;
  }
  static void answer(ChatSocketCommand command, int32_t result = OR_Succeed) {
    ChatSocket::GetInstance().answer(CommandId(command), result);
  }

  FriendPool& friends = *pools().m_FriendPool;
};

TEST_F(FriendsTest, StandInTheOrderOfUse) {
  befriend(1, 500);
  befriend(2, 900, kNow - 60);
  befriend(3, 700);
  // Those who are here come first, the stronger before the weaker; friend 2 is the strongest but
  // away. A friend who has had his gift goes behind the others, even behind the one who is away.
  EXPECT_EQ(list(Friend), (std::vector<int64_t>{3, 1, 2}));
  gift(kGiven, 3);
  EXPECT_EQ(list(Friend), (std::vector<int64_t>{1, 2, 3})) << "he has had his gift";
  EXPECT_TRUE(friends.f_CheckIsIn(Friend, "友2"));
  EXPECT_FALSE(friends.f_CheckIsIn(Friend, "友"));
}

// Many that come together are drawn once.
TEST_F(FriendsTest, TellPagesOnce) {
  const auto redraws = countRedraws(UIMessageDef::UI_FRIENDDATA_UPDATE);
  for (int id = 1; id <= 100; ++id) befriend(id, id);
  // A hundred messages have asked for a redraw, and the tick makes a single one of them. A hundred
  // friends also fill the list.
  tick();
  EXPECT_EQ(*redraws, 1);
  EXPECT_TRUE(friends.f_CheckIsFull());
}

TEST_F(FriendsTest, GiftsMayBeKnownBeforeTheirGivers) {
  // A gift from a stranger is kept but shows nowhere; it enters the list and lights the dot when
  // its giver becomes a friend.
  gift(kWaiting, 1);
  EXPECT_TRUE(list(Vigor).empty());
  EXPECT_EQ(dots(EM_ReddotMsgType::FriendVigor), 0);
  befriend(1, 500);
  EXPECT_EQ(list(Vigor), (std::vector<int64_t>{1}));
  EXPECT_EQ(dots(EM_ReddotMsgType::FriendVigor), 1);

  gift(kTaken, 1, EM_Change::Changed);
  // The server tells a running total, so the last gain is the difference: 5 - 3 = 2.
  push(RC_RelationUser, CMsg_RTC_RelationUser{3});
  push(RC_RelationUser, CMsg_RTC_RelationUser{5});
  EXPECT_EQ(friends.f_GetLastGain(), 2);
  EXPECT_EQ(dots(EM_ReddotMsgType::FriendVigor), 0);

  gift(kGiven, 1);
  gift(kWaiting, 1);
  remove(RC_RemoveFriend, 1);
  befriend(1, 500);
  EXPECT_TRUE(list(Vigor).empty()) << "it is gone with the friend";

  gift(kWaiting, 1);
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  tick();
  EXPECT_TRUE(friends.f_GetVigor(1).mCanDonateVigor);
  EXPECT_EQ(dots(EM_ReddotMsgType::FriendVigor), 0);
  EXPECT_EQ(friends.mRecvVigorNum(), 0);
}

TEST_F(FriendsTest, AListThatDidNotComeIsAskedForAgain) {
  int answered = 0;
  const auto load = [&] {
    // The first callback adds 1 and the second, for a failure, 10, so the sum tells which has run:
    // 10 after the refusal, nothing new while a request is under way, then 11 when the list comes
    // and 12 at once, as it is already there.
    friends.f_ExecuteAfterInit(Apply, {[&] { ++answered; }, [&] { answered += 10; }});
  };
  load();
  answer(CR_InitFriendApply, eOR_ParamErr);
  EXPECT_EQ(answered, 10);
  load();
  EXPECT_EQ(answered, 10) << "on its way";
  answer(CR_InitFriendApply);
  load();
  EXPECT_EQ(answered, 12);
}

TEST_F(FriendsTest, ProposalsLeaveOutWhomOneKnows) {
  befriend(1, 500);
  for (const int64_t id : {2, 3, 4}) push(RC_UserView, ::RC_UserView{id, {.m_szName = "某"}});
  push(RC_InitBlack, std::vector<stPoolDelData>{{2}}, EM_Change::Gained);
  int answered = 0;
  const auto refresh = [&] { friends.f_RefreshRecommendData({[&] { ++answered; }, {}}, true); };
  refresh();
  // Of these, 0 is no known player, 1 is a friend and 2 is on the blacklist; those who are left
  // keep the server's order.
  push(RC_RecomFriend, CMsg_RTC_RecomFriend{{4, 0, 1, 2, 3}});
  answer(CR_RecomFriend);
  EXPECT_EQ(list(Recommend), (std::vector<int64_t>{4, 3}));
  EXPECT_EQ(friends.f_GetRefreshWait(), 10);
  // Within the ten seconds the callback runs at once, with the list that is already there.
  refresh();
  EXPECT_EQ(answered, 2) << "without asking";
  time(session().f_GetServerTime() - 8 * 3600);
  EXPECT_EQ(friends.f_GetRefreshWait(), 0) << "the clock was set back";

  friends.f_ApplyFriend(4, {});
  // Somebody leaves the proposals once the server accepts the application; after this refusal both
  // are still there.
  answer(CR_ApplyFriend, eOR_FriendListIsFull);
  EXPECT_EQ(list(Recommend).size(), 2U);
  friends.f_ApplyFriend(4, {});
  answer(CR_ApplyFriend);
  EXPECT_EQ(list(Recommend), (std::vector<int64_t>{3}));
}

}  // namespace
