// The recommended teams.
#include "team/recommend/recommend_team_page.h"

#include "engine/ui/label.h"
#include "support/pages_test.h"
#include "support/team_test.h"

namespace {

struct RecommendTeamPageTest : test::WithPages<test::TeamTest> {
  void open() { ccUIManage::f_Open("RecommendTeamPage"); }
  Handle<Node> object(const char* name) { return page("RecommendTeamPage")->f_GetObject(name); }
  std::string title() { return object("LabelTitle")->get<Label>()->text(); }
};

// Both tests look up the page again through object() after each open(), so they do not depend on a
// handle to the page itself.
TEST_F(RecommendTeamPageTest, ThePlayersLeaderIsAmongThem) {
  open();
  // This handle is kept across the second open(), so the same child has to turn active instead of
  // being replaced by a new one.
  const Handle<Node> leader = object("Heroes")->child(0);
  EXPECT_FALSE(leader->active()) << "the server has not sent him yet";
  EXPECT_TRUE(object("Heroes")->child(1)->active());
  ownHeroes({kLeader});
  place(0, kLeader);
  open();
  EXPECT_TRUE(leader->active());
}

TEST_F(RecommendTeamPageTest, GoesOnWithTheTeamThatWasSeenLast) {
  open();
  EXPECT_FALSE(object("BtnLeftDir")->active());
  tap("RecommendTeamPage", "BtnWu");
  // One step to the right after BtnWu reaches the last team, and there the right arrow goes away,
  // as the left one does at the first.
  tap("RecommendTeamPage", "BtnRightDir");
  EXPECT_EQ(title(), "四代都督");
  EXPECT_FALSE(object("BtnRightDir")->active());
  ccUIManage::f_Close("RecommendTeamPage");
  open();
  EXPECT_EQ(title(), "四代都督");
}

}  // namespace
