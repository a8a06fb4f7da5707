// The hero cards, and the leader among them.
#include "cards/card_pool.h"

#include "cards/card_fragment_pool.h"
#include "cards/fanshionable_dress_pool.h"
#include "playerdata/award_pool.h"
#include "playerdata/level_up.h"
#include "support/team_test.h"
#include "tables/cards/card_evolve.h"

namespace {

constexpr int kGuoJia = 1100, kCaoCao = 1101, kZhangFei = 1202, kZhaoYun = 1203;

struct CardPoolTest : test::TeamTest {
  void change(const SC_CardInit& card) {
    push(SocketCommand::SC_CardInit, std::vector{card}, EM_Change::Changed);
  }
  std::vector<int> order() {
    // Sorting changes the pool itself, and the kinds are then read in the order it now has.
    cards.f_SortList();
    std::vector<int> kinds;
    for (const auto& card : cards.f_GetAll()) kinds.push_back(card->m_iTempleteId());
    return kinds;
  }
};

TEST_F(CardPoolTest, FollowsTheServer) {
  staticValue().m_curScene = EM_Scene::GameMain;
  // The evolve id is the kind times 100 plus the step: 120203 stands for step 3 of kind 1202,
  // which is where the 3 and the next step 4 below come from.
  SC_CardInit card{7, kZhangFei, 30, 40, kZhangFei * 100 + 3, 5, 1010, 6, 77, 8};
  push(SocketCommand::SC_CardInit, std::vector{card, hero(kCaoCao)}, EM_Change::Gained);
  EXPECT_EQ(cards.listLastAddCardTempID, (std::vector{kZhangFei, kCaoCao}));
  EXPECT_EQ(pools().m_AwardPool->m_GetLoginAward, (AwardList{{EM_ResourceType::Card, kZhangFei, 1},
                                                             {EM_ResourceType::Card, kCaoCao, 1}}));
  const auto zhangFei = cards.f_GetForId(7);
  EXPECT_EQ(zhangFei->m_iFlagAwaken, 1010);
  EXPECT_EQ(zhangFei->m_ArtifactLv, 8);
  EXPECT_EQ(zhangFei->m_iEvolveLv(), 3);
  EXPECT_EQ(zhangFei->m_aCardEvolveDT().size(), 3U);
  EXPECT_EQ(zhangFei->m_NextEvolveDT()->iEvoLv, 4);
  EXPECT_GT(zhangFei->f_GetCardTalent().size(), 3U) << "also of the steps to come";

  // The same card may change its kind, as the leader does with his quality.
  card = {7, kZhaoYun, 31};
  // The handle taken above must see the new kind, so the pool has to update its entry in place
  // rather than replace it. The fresh struct carries no evolve id, which puts the step back to 0
  // and makes 120301 the next row.
  change(card);
  // No card with id 99 is owned. A change to an unknown card is dropped, so the count stays 2 and
  // there is one Zhao Yun, not two.
  change({99, kZhaoYun, 31});
  EXPECT_EQ(cards.f_Count(), 2);
  EXPECT_EQ(cards.f_GetHaveNumByTemplate(kZhaoYun), 1);
  EXPECT_EQ(zhangFei->m_iEvolveLv(), 0);
  EXPECT_EQ(zhangFei->m_NextEvolveDT()->iId, kZhaoYun * 100 + 1);
  EXPECT_EQ(pools().m_AwardPool->m_GetLoginAward.size(), 2U);

  // A number of steps that makes no sense costs neither time nor memory.
  card.evolveId = 2'000'000'000;
  // The steps stop at 12 with no next one, and they are built anew each time: three equal changes
  // must not leave 36.
  for (int i = 0; i < 3; ++i) change(card);
  EXPECT_EQ(zhangFei->m_aCardEvolveDT().size(), 12U);
  EXPECT_EQ(zhangFei->m_NextEvolveDT(), nullptr);
  remove(SocketCommand::SC_CardRemove, 7);
  EXPECT_EQ(cards.f_Count(), 1);
}

TEST_F(CardPoolTest, TheLeaderIsThePlayer) {
  std::vector<int> levels;
  gameEvents().f_AddListener(MessageDef::PlayerLvUpdate,
                             [&](const Arg& level) { levels.push_back(level.toInt()); });
  const UserDataUnit& user = *pools().m_UserData;
  // This is a reference to the stored value, so the checks below see what later pushes put there.
  const auto& pending = staticValue().m_Param<PendingLevelUp>();
  EXPECT_EQ(cards.f_GetRoleJob(), "无");
  ownHeroes({kZhangFei}, 99);
  // A hero at level 99 leaves the player's level at 0; only the leader's card sets it.
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Level), 0);
  ownHeroes({kLeader}, 24);
  EXPECT_EQ(cards.f_GetRoleJob(), "主角1");
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Level), 24);
  EXPECT_FALSE(pending);

  // A level is reached in a fight, and seen after it.
  staticValue().m_curScene = EM_Scene::BattleMain;
  // The energy moves three times before the card arrives. The pending level-up must take 74 and
  // 94, the values around the last change, and not the 80 from the start.
  own(eUserAttr_Energy, 80);
  own(eUserAttr_Energy, 74);
  own(eUserAttr_Energy, 94);
  // The leader's card comes again with the same level 24. That is no level-up, so nothing may be
  // pending yet.
  change(hero(kLeader, 24));
  EXPECT_FALSE(pending);
  change(hero(kLeader, 25));
  ASSERT_TRUE(pending);
  EXPECT_EQ(pending->mOldLevel, 24);
  EXPECT_EQ(pending->mNewLevel, 25);
  EXPECT_EQ(pending->mOldEnergy, 74);
  EXPECT_EQ(pending->mNewEnergy, 94);
  tick();
  // Level 24 was pushed twice but is told once, since the event goes out only when the level
  // differs.
  EXPECT_EQ(levels, (std::vector{24, 25}));
}

TEST_F(CardPoolTest, SortsByUseAndQuality) {
  ownHeroes({kGuoJia, kCaoCao, kZhangFei, kZhaoYun, 1102, kLeader, 9999});
  place(0, kLeader);
  place(1, kZhaoYun);
  reinforce({0, 0, kGuoJia, 0, 0, 0});
  // Those in the line-up come first, then Guo Jia from the reinforcements, then the heroes without
  // a place, with kind 9999 at the very end.
  EXPECT_EQ(order(), (std::vector{kLeader, kZhaoYun, kGuoJia, kCaoCao, 1102, kZhangFei, 9999}));
}

TEST_F(CardPoolTest, ArtifactsGrowWithThePlayer) {
  // Each row holds the player's level, the highest artifact level and the player level that raises
  // it next. The rows stand on both sides of a step, such as 59 and 60, and a next level of 0
  // means there is no further step.
  for (const auto& [level, top, next] : std::vector<std::array<int, 3>>{{1, 0, 60},
                                                                        {59, 0, 60},
                                                                        {60, 30, 65},
                                                                        {64, 30, 65},
                                                                        {65, 40, 70},
                                                                        {70, 50, 0},
                                                                        {99, 50, 0}}) {
    EXPECT_EQ(CardPool::f_GetArtifactLvMax(level), top) << level;
    EXPECT_EQ(CardPool::f_GetArtifactUpgradeNeedRoleLv(level), next) << level;
  }
}

TEST_F(CardPoolTest, ADressHasOneWearer) {
  staticValue().m_curScene = EM_Scene::GameMain;
  const auto dressOf = [&](int kind) {
    const FashionableDressDT* dress = cards.f_GetForId(kind)->m_FashionableDressDT;
    return dress ? dress->iId : 0;
  };
  const auto wears = [&](int64_t dress, int kind, int64_t wearer, EM_Change change) {
    push(SocketCommand::SC_FashionInfo, std::vector<SC_FashionInfo>{{dress, kind, 0, wearer}},
         change);
  };
  // The dress arrives before its wearer is owned. The link has to be made once the hero comes,
  // whichever of the two is first.
  wears(1, 1050, kZhangFei, EM_Change::Start);
  ownHeroes({kZhangFei, kZhaoYun});
  wears(2, 1051, 0, EM_Change::Gained);
  EXPECT_EQ(dressOf(kZhangFei), 1050);
  // Zhang Fei's dress goes to Zhao Yun before Zhang Fei gets the other one. Taking the first off
  // must not leave him bare once the second is on.
  wears(1, 1050, kZhaoYun, EM_Change::Changed);
  wears(2, 1051, kZhangFei, EM_Change::Changed);
  EXPECT_EQ(dressOf(kZhangFei), 1051);
  EXPECT_EQ(dressOf(kZhaoYun), 1050);
  // A wearer of 0 means nobody, so the dress comes off but stays in the pool.
  wears(1, 1050, 0, EM_Change::Changed);
  EXPECT_EQ(dressOf(kZhaoYun), 0);
  EXPECT_EQ(pools().m_FanshionableDressPool->f_Count(), 2);
  EXPECT_EQ(pools().m_AwardPool->m_GetLoginAward.back(),
            (ResourceCommonDT{EM_ResourceType::Fashion, 1051, 1}));
}

TEST_F(CardPoolTest, ARedDotCountsWhatFragmentsMake) {
  CardFragmentPool& fragments = *pools().m_CardFragmentPool;
  const auto own = [&](std::vector<SC_CardFragmentInfo> stacks) {
    push(SocketCommand::SC_CardFragmentInfo, stacks, EM_Change::Gained);
    return dots(EM_ReddotMsgType::CardBag_Fragment);
  };
  // Both stacks are one short of the 50 and 80 their heroes take, and 500 fragments of kind 9999
  // make nothing.
  EXPECT_EQ(own({{1, kGuoJia, 49}, {2, kCaoCao, 79}, {3, 9999, 500}}), 0);
  EXPECT_EQ(own({{1, kGuoJia, 50}}), 1);
  // The second stack of Guo Jia holds only 3 and adds no dot of its own; the two dots are stack 1
  // and Cao Cao's 80.
  EXPECT_EQ(own({{2, kCaoCao, 80}, {4, kGuoJia, 3}}), 2);
  EXPECT_EQ(fragments.f_GetHaveNumByTemplate(kGuoJia), 53);
  // Back at 79 the dot is withdrawn, so the count follows losses as well as gains.
  EXPECT_EQ(own({{2, kCaoCao, 79}}), 1);
  fragments.f_SortList();
  EXPECT_EQ(fragments.f_GetAll().front()->iId(), 1) << "it makes a card, though a lesser one";
  EXPECT_EQ(fragments.f_GetAll().back()->iId(), 3);
  remove(SocketCommand::SC_CardFragmentRemove, 1);
  // The empty push changes no stack and serves only to read the dots.
  EXPECT_EQ(own({}), 0);
}

}  // namespace
