// Who is whose friend, and who is not heard any more.
#include "support/realm_test.h"

namespace {

using enum ChatSocketCommand;
using FriendsTest = test::RealmTest;

constexpr int64_t kAlwaysThere = 5;

TEST_F(FriendsTest, EndWhenOneIsNotHeardAnyMore) {
  EXPECT_EQ(ask(CR_ApplyFriend, player().id), eOR_ParamErr);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), eOR_UserNotFound);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_Black, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), eOR_UserNotFound);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), eOR_PeerInBlack);
}

TEST_F(FriendsTest, OtherPeopleAreAskedFirst) {
  const int64_t other = realm.addPlayer("bull").id;
  EXPECT_EQ(ask(CR_ApplyFriend, other), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, other), eOR_UserNotFound);
}

}  // namespace
