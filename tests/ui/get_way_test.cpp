// Where something can be obtained, who can go there, and the way back.
#include "ui/getway/get_way_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "playerdata/privileges.h"
#include "services/static_value.h"
#include "support/destination_test.h"

namespace {

using enum EM_ResourceType;

// kNothing is an id for which no way is expected, see TheWindowClosesWhenNobodyKnows.
constexpr int kSilver = 8, kMagicSoul = 10, kFame = 11, kNothing = 999'999;

struct GetWayTest : test::DestinationTest {
  GetWayTest() {
    addPage("GameMain/Bag/CardBagPage");
    addPage("GameMain/Arena/ArenaPage");
    addPage("GameMain/Dungeon/DungeonTollgatePage");
    // Level 80 is enough for the arena to be open. Tests of a lock lower it themselves.
    level(80);
  }
  // So many stages of the first chapters of each kind.
  void pass(int chapters, uint8_t stages) {
    // Chapters count from 0, so pass(1, 6) reports six stages in the first chapter of each kind
    // and pass(2, 6) adds the second. They go out in one message, as changes.
    std::vector<SC_DungeonChapterInfo> passed;
    for (const auto& chapter : pools().m_DungeonPool->f_GetAll())
      if (chapter->mIndex < chapters)
        passed.push_back({.uChapterId = static_cast<int>(chapter->iId()), .uTollgates = stages});
    push(SocketCommand::SC_DungeonChapter, passed, EM_Change::Changed);
  }
  Handle<ccUIBase> page(const char* name) { return ccUIManage::GetInstance().f_GetUIHandler(name); }
  // asking is the page on whose behalf the window opens. It is hidden and brought back together
  // with the window.
  void open(EM_ResourceType type, int id, const Handle<ccUIBase>& asking = {}) {
    ccUIManage::f_Open(GetWayPageParam{type, id, asking});
  }
  // The button belongs to the first way in the list, so a test that taps it goes wherever that way
  // leads.
  Handle<Node> goButton() {
    const auto list = page("GetWayPage")->f_GetObject("GetWay")->getBelow<Grid>();
    return list->node().child(0)->child("SprGoto");
  }
};

TEST_F(GetWayTest, StagesThatDropItAreListedOneByOne) {
  // The ways are fetched anew at each call, because a copy taken earlier keeps the isOpen of its
  // time.
  const auto open = [] {
    return std::ranges::count_if(*f_GetWays(kMagicSoul), &GetWayPageItem::isOpen);
  };
  const std::vector<GetWayPageItem> ways = *f_GetWays(kMagicSoul);
  ASSERT_GT(ways.size(), 2);
  EXPECT_TRUE(ways[0].mDecri.starts_with("[")) << ways[0].mDecri;
  EXPECT_EQ(open(), 0);
  pass(1, 6);
  const auto inFirstChapter = open();
  EXPECT_GT(inFirstChapter, 0);
  pass(2, 6);
  // The second chapter must add open stages to those of the first, so the flag belongs to the
  // stage and not to the whole list.
  EXPECT_GT(open(), inFirstChapter);
  // Ways that are open stand before those that are not.
  EXPECT_TRUE(std::ranges::is_partitioned(*f_GetWays(kMagicSoul), &GetWayPageItem::isOpen));
}

TEST_F(GetWayTest, OtherPlacesOpenAsTheirPagesDo) {
  const std::vector<GetWayPageItem> ways = *f_GetWays(kSilver);
  ASSERT_EQ(ways.size(), 3);
  EXPECT_EQ(ways[0].mGetWayName, "招财符");
  EXPECT_EQ(ways[2].mGetWayName, "日常副本");
  EXPECT_TRUE(f_GetWays(kFame)->at(0).isOpen);
  // One level below the arena's own, its way closes, while at level 80 it was open.
  level(f_GetSysOpenLevel(EM_NeedLevel::ArenaLevel) - 1);
  EXPECT_FALSE(f_GetWays(kFame)->at(0).isOpen);
}

TEST_F(GetWayTest, TheWindowClosesWhenNobodyKnows) {
  open(Good, kNothing);
  // The player gets a tip instead of an empty window.
  EXPECT_EQ(happened(), "暂无获取途径");
  EXPECT_FALSE(page("GetWayPage")->f_IsOpen());
}

TEST_F(GetWayTest, WhoAskedIsThereAgainAfterwards) {
  ccUIManage::f_Open("CardBagPage");
  const Handle<ccUIBase> bag = page("CardBagPage");
  open(Money, kFame, bag);
  // The search is noted by hand here, so that the test can follow when it is kept and when it is
  // dropped.
  staticValue().m_Param<GetWayToBattleParam>() = {EM_GetWayToBattle::CardBag, Money, kFame};
  // This empties the record, so that the next happened() tells only of the tap.
  happened();
  const auto isShown = [&](const char* name) { return page(name)->m_Panel()->active(); };
  const auto search = [] { return staticValue().m_Param<GetWayToBattleParam>().em_GetWayToBattle; };
  app.turn(0.1);
  app.touches().tap(goButton()->worldPosition().xy());
  EXPECT_EQ(happened(), "ArenaPage");
  // Both the bag and the window wait while the arena is there, not just the window that was
  // tapped.
  EXPECT_FALSE(isShown("CardBagPage") || isShown("GetWayPage"));
  EXPECT_EQ(search(), EM_GetWayToBattle::CardBag) << "it is taken up again after a fight";
  // The same window is used for silver while its state for fame is waiting. Coming back must
  // restore the fame.
  open(Money, kSilver);  // meanwhile something else is missing
  ccUIManage::f_Close("GetWayPage");
  // A single call brings back both pages, since they were put aside in one step.
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_TRUE(isShown("CardBagPage") && isShown("GetWayPage"));
  // The title names fame again and not the silver asked for in between.
  EXPECT_EQ(page("GetWayPage")->f_GetObject("GoodTitle")->child("Name")->get<Label>()->text(),
            "[ffa000]声望[-]");
  EXPECT_EQ(ccUIHoldPool::GetInstance().f_GetHoldNum(), 0);
  ccUIManage::f_Close("GetWayPage");
  // Closed for good, the window ends the search, so nothing is left to be taken up after a later
  // fight.
  EXPECT_EQ(search(), EM_GetWayToBattle::None);
}

}  // namespace
