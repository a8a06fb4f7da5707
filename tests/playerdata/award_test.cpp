// Awards: their texts, the server's lists, and what the player gains.
#include "playerdata/award_pool.h"

#include "framework/util/message_box.h"
#include "playerdata/player_level_info.h"
#include "playerdata/reddot_message_pool.h"
#include "support/pools_test.h"

namespace {

using enum EM_ResourceType;

// Checks how award texts become lists, what the tables yield, and how the pool keeps the lists
// that the server sends. The fixture counts the calls to MessageBox's log, so a test can tell an
// entry that was dropped with a report from one dropped silently. Server messages go in through
// push and answer, and the tests then read the pool.
struct AwardTest : test::PoolsTest {
  AwardTest() {
    MessageBox::f_RegLogCall([this](int, const std::string&) { ++reports; });
  }
  // The registered handler points to this fixture, so it has to be replaced before the fixture is
  // gone.
  ~AwardTest() override { MessageBox::f_RegLogCall({}); }

  AwardPool& awards = *pools().m_AwardPool;
  int reports = 0;
};

TEST_F(AwardTest, ReadsTheTextsOfTables) {
  struct Case {
    const char* text;
    AwardList awards;
    int reports;
  };
  // Entries are kind;id;number, separated by #. A second entry of the same kind and id is dropped,
  // not added, and kind 0 is skipped; neither is reported. An empty text, an empty entry after the
  // last #, a missing field and a field that is no number cost one report each. A space before a
  // number does no harm.
  for (const Case& c : std::vector<Case>{
           {"2;101;5#4;1001;1A2;101;3#1;8;1000",
            {{Good, 101, 5}, {Card, 1001, 1}, {Money, 8, 1000}},
            0},
           {"2;101;5#2;101;7", {{Good, 101, 5}}, 0},
           {"2;101;5#6;101;7", {{Good, 101, 5}, {Equip, 101, 7}}, 0},
           {"2;101;5#", {{Good, 101, 5}}, 1},
           {"0;5;5", {}, 0},
           {"2;101#2;x;1#2;7; 3", {{Good, 7, 3}}, 2},
           {"", {}, 1},
       }) {
    reports = 0;
    EXPECT_EQ(readAwards(c.text), c.awards) << c.text;
    EXPECT_EQ(reports, c.reports) << c.text;
  }
}

TEST_F(AwardTest, KnowsWhatTheTablesPromise) {
  // Row 1301: 4;1416;1#1;7;100#2;100;50#2;206;5#1;8;50000
  const AwardList box = awards.f_GetAwardPoolDTByAwardId(1301, 3);
  EXPECT_EQ(box.front(), (ResourceCommonDT{Card, 1416, 3}));
  // The second argument multiplies each number: 3 times 50000 is 150000.
  EXPECT_EQ(box.back(), (ResourceCommonDT{Money, 8, 150'000}));
  const AwardList behind = awards.f_GetAwardPoolDTByAwardId({Money, 7, 9}, 1301);
  // The row has five entries of its own, and its 1;7;100 gives way to the resource put in front.
  // That leaves 1 + 4 entries, and the number in front stays 9.
  EXPECT_EQ(behind.size(), 5U);
  EXPECT_EQ(behind.front(), (ResourceCommonDT{Money, 7, 9}));
  EXPECT_TRUE(awards.f_GetAwardPoolDTByAwardId(999'999).empty());
  EXPECT_EQ(awards.f_GetArenaRankAward(4).front(), (ResourceCommonDT{Money, 11, 1200}));
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo(30, 0);
  EXPECT_EQ(awards.f_GetArenaAwardByResult(false),
            (AwardList{{Money, 8, 660}, {Money, 5, 600}, {Money, 11, 30}}));
}

TEST_F(AwardTest, KeepsTheServersListsBySource) {
  const std::vector<SC_Award> given{{2, 101, 1}, {2, 101, 2}, {4, 7, 1}};
  const auto push = [&](EM_AwardSource source) {
    // The lambda hides the fixture's push, so the call names the class. The source of the awards
    // travels in the argument otherwise used for the kind of change.
    AwardTest::push(SocketCommand::SC_RandAward, given, static_cast<EM_Change>(source));
  };
  push(EM_AwardSource::eAward_UseItem);
  push(EM_AwardSource::eAward_UseItem);
  push(EM_AwardSource::eAward_Sweep);
  // The second list replaces the first and its entries stay apart: appending would give 6, merging
  // 2. A sweep does merge, so 1 and 2 of good 101 become 3.
  EXPECT_EQ(awards.f_GetAwardPoolDTByType(EM_AwardSource::eAward_UseItem).size(), 3U);
  EXPECT_TRUE(awards.f_GetAwardPoolDTByType(EM_AwardSource::eAward_Cdkey).empty());
  EXPECT_EQ(awards.m_SweepAwards, (std::vector<AwardList>{{{Good, 101, 3}, {Card, 7, 1}}}));
}

TEST_F(AwardTest, TheAwardCentreKeepsEachAwardOnce) {
  int told = 0;
  awards.f_AwardCenter([&told] { ++told; });
  for (const int id : {5, 6, 5}) {
    // The empty node in the middle is left out of the award's goods. Id 5 comes twice, which calls
    // the listener again but adds no second award.
    push(SocketCommand::SC_AwardCenter,
         SC_CenterAward{.id = id, .CenterAwardType = 9, .nodes = {{{2, 101, id}, {}, {1, 8, 7}}}});
  }
  EXPECT_EQ(told, 3);
  ASSERT_EQ(awards.f_Count(), 2);
  EXPECT_EQ(awards.f_GetForId(5)->m_Goods, (AwardList{{Good, 101, 5}, {Money, 8, 7}}));
  // Removing the unknown id 9 changes nothing, and removals do not call the listener.
  for (const int id : {5, 9}) push(SocketCommand::SC_AwardCenterRemove, stDelData{id});
  EXPECT_EQ(awards.f_Count(), 1);
  EXPECT_EQ(told, 3);

  // Whether it was taken is not known when the line breaks: the list comes anew.
  for (const auto& [result, left] : {std::pair(eOR_ParamErr, 1), {OR_Error_Disconnect, 0}}) {
    // The order of the two cases matters: the refusal leaves award 6 in place, so the disconnect
    // still has something to clear.
    awards.f_Get(6, {});
    answer(SocketCommand::CS_AwardCenterRecv, result);
    EXPECT_EQ(awards.f_Count(), left);
  }
}

TEST_F(AwardTest, GainsAreMergedByKindAndId) {
  awards.f_AddAward(Card, 101, 1);
  EXPECT_TRUE(awards.m_GetLoginAward.empty()) << "not on the main scene";
  staticValue().m_curScene = EM_Scene::GameMain;
  awards.f_AddAward(Card, 101, 1);
  awards.f_AddAward(Good, 101, 2);
  awards.f_AddAward(Good, 101, 3);
  awards.f_AddAward(Good, 101, 0);
  awards.f_AddAward(Good, 101, -2);
  // The card and the good share id 101 but stay apart, since the kind counts too. The good's 2 and
  // 3 add up to 5; 0 and -2 are ignored.
  EXPECT_EQ(awards.m_GetLoginAward, (AwardList{{Card, 101, 1}, {Good, 101, 5}}));
  // Treasures have no dot before their system opens.
  awards.f_AddAward(Treasure, 1, 1);
  const auto& dots = *pools().m_ReddotMessagePool;
  EXPECT_EQ(dots.f_GetNum(EM_ReddotMsgType::CardBagNewGoods), 1);
  // The dot counts gains, not pieces: two calls added goods, so it shows 2 and not 5.
  EXPECT_EQ(dots.f_GetNum(EM_ReddotMsgType::GoodsBagNewGoods), 2);
  EXPECT_EQ(dots.f_GetNum(EM_ReddotMsgType::TreasureBagNewGoods), 0);
}

TEST_F(AwardTest, EverythingHasANameAndAnIcon) {
  // Needed for card 1000 below, whose name is the player's own.
  session().m_szRoleName = "阿虎";
  for (const ResourceCommonDT& award : readAwards("1;8;1#2;101;1#3;2101;1#4;1100;1#5;1100;1#6;3000;"
                                                  "1#7;4000;1#8;5008;1#9;6041;1#10;1050;1")) {
    EXPECT_FALSE(award.mName().empty()) << int(award.mResourceType);
    EXPECT_GT(award.mIcon(), 0) << int(award.mResourceType);
  }
  EXPECT_EQ(ResourceCommonDT(Card, 1000, 1).mName(), asWritten("阿虎"));
  EXPECT_EQ(reports, 0);
  EXPECT_EQ(ResourceCommonDT(Money, 9, 1).mName(), "金币");
  EXPECT_EQ(ResourceCommonDT(Money, 77, 1).mName(), "其他货币");
  // The last two names, for money 9 and the unknown money 77, bring the two reports; nothing
  // before them did.
  EXPECT_EQ(reports, 2);
}

}  // namespace
