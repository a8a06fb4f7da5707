// Who is whose friend, and who is not heard any more.
#include "server/people/friends.h"
#include "server/people/looks.h"
#include "support/realm_test.h"

namespace {

using enum ChatSocketCommand;
using FriendsTest = test::RealmTest;

// Player 6 is a friend from the start; 5 is not, and has to be asked.
constexpr int64_t kAlwaysThere = 5, kFriend = 6;

TEST_F(FriendsTest, EndWhenOneIsNotHeardAnyMore) {
  EXPECT_EQ(ask(CR_ApplyFriend, player().id), eOR_ParamErr);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), eOR_UserNotFound);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), eOR_UserNotFound) << "he is still thinking";
  // Lets the others give the answers that they are still thinking about; until then a request
  // makes no friendship.
  realm.hurry();
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), OR_Succeed);
  // Shutting someone out also ends the friendship, so there is nothing left to remove, and he
  // can't be asked again while he is shut out.
  EXPECT_EQ(ask(CR_Black, kAlwaysThere), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, kAlwaysThere), eOR_UserNotFound);
  EXPECT_EQ(ask(CR_ApplyFriend, kAlwaysThere), eOR_PeerInBlack);
}

// The name of the first of those who are always there.
TEST_F(FriendsTest, ComeByNameAndByThemselves) {
  // The return type is a reference, so each call looks at the present state and not at a copy.
  const auto relations = [&]() -> auto& { return player().state<server::Relations>(); };
  const auto byName = [&](std::string_view name) {
    return ask(CR_ApplyFriendByName, SC_ReturnRandRoleName{.szRoleName = name});
  };
  EXPECT_EQ(byName("无此人"), eOR_UserNotFound);
  EXPECT_EQ(byName(""), eOR_ParamErr);
  EXPECT_EQ(byName("長坂一騎"), OR_Succeed) << "that is how others read his name";
  realm.hurry();
  EXPECT_TRUE(relations().friends.contains(1));

  // Logging in is what brings a stranger to ask, once time has been hurried on.
  server::note(player(), server::Deed::Login);
  realm.hurry();
  ASSERT_EQ(relations().asking.size(), 1U);
  const int64_t stranger = *relations().asking.begin();
  // 0 means that he is here now.
  EXPECT_EQ(server::awaySince(*realm.find(stranger)), 0);
  EXPECT_EQ(ask(CR_ReplyFriend, stranger, uint8_t{1}), OR_Succeed);
  // The first answer used up the request, so a second finds no one.
  EXPECT_EQ(ask(CR_ReplyFriend, stranger, uint8_t{1}), eOR_UserNotFound);
  EXPECT_TRUE(relations().friends.contains(stranger));
}

TEST_F(FriendsTest, GiveEachOtherVigourOnceADay) {
  constexpr int kDay = 24 * 3600;
  const auto vigour = [&] { return player().attribute(eUserAttr_Vigor); };
  clock.set(1'700'000'000);
  player().attribute(eUserAttr_Vigor, 5);
  EXPECT_EQ(ask(CR_SendVigor, kAlwaysThere), eOR_UserNotFound) << "he is no friend";
  EXPECT_EQ(ask(CR_SendVigor, kFriend), OR_Succeed);
  EXPECT_EQ(ask(CR_SendVigor, kFriend), eOR_TimesLimit);
  // He has sent nothing back yet; his gift comes with the hurry() below.
  EXPECT_EQ(ask(CR_RecvVigor, kFriend), eOR_TimesLimit);
  realm.hurry();
  // The id 0 takes the gifts of all friends at once. There is one, so 5 becomes 6.
  EXPECT_EQ(ask(CR_RecvVigor, int64_t{0}), OR_Succeed);
  EXPECT_EQ(vigour(), 6);
  realm.hurry();
  // The gift of this day has been taken, and hurrying brings no second one before the next day.
  EXPECT_EQ(ask(CR_RecvVigor, kFriend), eOR_TimesLimit);
  clock.set(1'700'000'000 + kDay);
  EXPECT_EQ(ask(CR_SendVigor, kFriend), OR_Succeed);
  realm.hurry();
  // The new day's gift is waiting by now, and is removed together with the friend.
  EXPECT_EQ(ask(CR_RemoveFriend, kFriend), OR_Succeed);
  EXPECT_EQ(ask(CR_RecvVigor, int64_t{0}), eOR_TimesLimit) << "his gift is gone with him";
}

TEST_F(FriendsTest, OtherPeopleAreAskedFirst) {
  // An added player, unlike those who are always there, has to answer himself, so asking him
  // succeeds without making him a friend.
  const int64_t other = realm.addPlayer("bull").id;
  EXPECT_EQ(ask(CR_ApplyFriend, other), OR_Succeed);
  EXPECT_EQ(ask(CR_RemoveFriend, other), eOR_UserNotFound);
}

}  // namespace
