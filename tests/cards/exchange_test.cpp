// Exchanging spare heroes and treasures: what counts as spare, and what the page lets through.
#include "cards/exchange/exchange.h"

#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"
#include "support/tips_test.h"
#include "tables/cards/transmigration_card.h"

namespace {

using enum EM_ResourceType;

constexpr int kZhangFei = 1202, kZhaoYun = 1203, kGuanYu = 1201;

// Copies come in as an SC_CardInit push, so Exchange judges them by the fields of their records.
// The page is worked by taps at the world position of an object; CardChangePage has to be open for
// that, as part() looks the objects up there.
struct ExchangeTest : test::WithTips<test::TeamTest> {
  // Copies of a hero; their ids are those of the kind, and 10,000 more for each.
  void ownCopies(int kind, int num) {
    std::vector<SC_CardInit> copies;
    // With kind 1202 and num 3 the ids are 1202, 11202 and 21202. The fields not named here keep
    // their defaults, which together with level 1 makes a copy untouched.
    for (int i = 0; i < num; ++i)
      copies.push_back({.id = kind + i * 10'000, .tempId = static_cast<int16_t>(kind), .lv = 1});
    push(SocketCommand::SC_CardInit, copies);
  }
  Handle<Node> part(const char* id) const { return page("CardChangePage")->f_GetObject(id); }
  void press(const Handle<Node>& object) { tap(object->worldPosition().xy()); }
  using test::WithPages<test::TeamTest>::tap;
  std::string side(const char* id) const { return part(id)->child("Name")->get<Label>()->text(); }
};

TEST_F(ExchangeTest, OnlyUntouchedCopiesAreSpare) {
  ownHeroes({kLeader}, 80);
  ownCopies(kZhangFei, 4);
  ownCopies(kZhaoYun, 1);
  // Zhao Yun's one copy is untouched too, but a single one is not listed.
  EXPECT_EQ(Exchange::f_GetSpareCards(), (AwardList{{Card, kZhangFei, 4}}));
  place(0, kZhangFei);
  // The first copy, whose id equals its kind, stands in the team and the second reinforces it, so
  // 2 of the 4 are left.
  reinforce({kZhangFei + 10'000});
  EXPECT_EQ(Exchange::f_GetSpareCards(), (AwardList{{Card, kZhangFei, 2}}));
  const SC_CardInit one{.id = kZhangFei + 20'000, .tempId = kZhangFei, .lv = 1};
  SC_CardInit taught = one, armed = one;
  // Each record is raised in one way only, taught by experience and armed by its artifact. Either
  // one takes away copy 21202, and 31202 alone is too few to be listed.
  taught.uExp = armed.lvArtifact = 1;
  for (const SC_CardInit& raised : {taught, armed}) {
    push(SocketCommand::SC_CardInit, std::vector{raised}, EM_Change::Changed);
    EXPECT_TRUE(Exchange::f_GetSpareCards().empty());
  }
}

TEST_F(ExchangeTest, TreasuresThatOnlyFeedOthersAreNone) {
  constexpr int kFood = 5002, kLamp = 5013;
  // The second treasure has the negated id, so that the two are separate entries of one kind. The
  // food is tried first, while no dot is there yet that could hide a wrong one.
  const auto ownTwo = [&](int kind) {
    push(SocketCommand::SC_TreasureInfo,
         std::vector<SC_TreasureInfo>{{.id = kind, .tempId = kind, .Num = 1, .lvIntensify = 1},
                                      {.id = -kind, .tempId = kind, .Num = 1, .lvIntensify = 1}});
    Exchange::f_CheckTransTreasureRedPoint();
    return dots(EM_ReddotMsgType::TransmigrationTreasure);
  };
  EXPECT_EQ(ownTwo(kFood), 0);
  EXPECT_EQ(ownTwo(kLamp), 1);
  // Two lamps are enough for a cost of 2 but not for 3. The two foods are still owned here, and
  // the list leaves them out.
  EXPECT_EQ(Exchange::f_GetSpareTreasures({.iCost = 2}), (AwardList{{Treasure, kLamp, 2}}));
  EXPECT_TRUE(Exchange::f_GetSpareTreasures({.iCost = 3}).empty());
}

TEST_F(ExchangeTest, OthersAreOfTheSameQuality) {
  constexpr int kCamps = 4;
  int heroes = 0;
  for (const TransmigrationCardDT* row : tables().m_TransmigrationCardSC.f_GetAll()) {
    const ResourceCommonDT spent{Card, row->iId, row->iCost};
    for (int camp = 1; camp <= kCamps; ++camp)
      for (const ResourceCommonDT& other : Exchange::f_GetTransmigrationCampArr(row->iId, camp)) {
        EXPECT_EQ(other.mImportant(), spent.mImportant()) << spent.mName() << other.mName();
        ++heroes;
      }
  }
  // Without this the test would also pass if each list came back empty and nothing was compared.
  EXPECT_GT(heroes, 100);
}

TEST_F(ExchangeTest, ThePageAsksForBothSidesAndTheMoney) {
  ownHeroes({kLeader}, 80);
  ownCopies(kZhangFei, 2);
  ccUIManage::f_Open("CardChangePage");
  tap("CardChangePage", "BtnChange");
  EXPECT_EQ(tip(), "请先选择要消耗的武将和目标武将");
  press(part("ListParent")->child(0));
  EXPECT_EQ(side("Spent"), "[ffa000]张飞[-] x2");
  tap("CardChangePage", "BtnShu");
  press(part("WindowParent")->child(0));
  EXPECT_EQ(side("Gained"), "[ffa000]赵云[-]");
  // A request that went out is known by the WaitTipPage it opens; otherwise the tip tells what was
  // short. The prices are 500 and 2000, and having exactly that much is enough.
  const auto exchange = [&](int sycee, int souls) {
    own(eUserAttr_Sycee, sycee);
    own(eUserAttr_GeneralSoul, souls);
    tap("CardChangePage", "BtnChange");
    return isOpen("WaitTipPage") ? "sent" : tip();
  };
  EXPECT_EQ(exchange(499, 1999), "元宝和将魂不足");
  EXPECT_EQ(exchange(499, 2000), "元宝不足");
  EXPECT_EQ(exchange(500, 1999), "将魂不足");
  // This case has to be the last: the page that waits stays open until the answer below, and a
  // further call would read "sent" whatever the money.
  EXPECT_EQ(exchange(500, 2000), "sent");

  answer(SocketCommand::CS_CardTransmigration, eOR_CardError);
  EXPECT_EQ(tip(), "武将不存在或数量不足");
  EXPECT_EQ(side("Gained"), "[ffa000]赵云[-]") << "the choice stays";
  press(part("ListParent")->child(0));
  EXPECT_EQ(side("Gained"), "") << "it goes with what is spent";
}

struct ExchangeRequestTest : test::RequestTest {};

TEST_F(ExchangeRequestTest, NamesTheCopiesThatAreSpent) {
  push(SocketCommand::SC_CardInit,
       std::vector<SC_CardInit>{{.id = 1, .tempId = kZhangFei, .lv = 2},
                                {.id = 2, .tempId = kZhangFei, .lv = 1},
                                {.id = 3, .tempId = kZhangFei, .lv = 1},
                                {.id = 4, .tempId = kZhangFei, .lv = 1}});
  // The bytes are little-endian: B1-04 is 1201, the hero wanted, then comes the count 2, then the
  // ids 2 and 3 in eight bytes each. Copy 1 is passed over for its level 2, and copy 4 is not
  // needed.
  EXPECT_EQ(sent([] { Exchange::f_Send({Card, kZhangFei, 2}, kGuanYu, {}); }),
            "10111 B1-04-00-00-02-00-00-00-02-00-00-00-00-00-00-00-03-00-00-00-00-00-00-00");
}

}  // namespace
