// The frame of the bags, seen in that of the heroes.
#include "bags/bag_page.h"

#include "cards/card_fragment_pool.h"
#include "engine/ui/sprite.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "tables/shop/vip_privilege.h"

namespace {

using Texts = std::vector<std::string>;
using enum EM_ReddotMsgType;

constexpr int kGuoJia = 1100, kCaoCao = 1101, kZhangFei = 1202, kHuangyueying = 1217;

struct BagTest : test::WithPages<test::TeamTest> {
  // The scene is set before a test opens its first page.
  BagTest() { staticValue().m_curScene = EM_Scene::GameMain; }

  // The kind is both the id and the template id of the entry, so one kind always means one and the
  // same entry.
  void ownFragments(int kind, int num, EM_Change change = EM_Change::Gained) {
    push(SocketCommand::SC_CardFragmentInfo, std::vector<SC_CardFragmentInfo>{{kind, kind, num}},
         change);
  }
  Handle<Node> object(const char* id) const { return page("CardBagPage")->f_GetObject(id); }
  // The rows that can be seen, in the order of the list.
  std::vector<Handle<Node>> rows(const char* list) const {
    // The grid keeps rows it does not need at the moment as inactive children, so counting
    // children alone would give too many.
    std::vector<Handle<Node>> rows = object(list)->get<BagList>()->grid->children();
    std::erase_if(rows, [](const Handle<Node>& row) { return !row->active(); });
    return rows;
  }
  std::string capacity() const {
    return object("BagCapacity")->child("Label")->get<Label>()->text();
  }
};

// The heroes are received in another order than they are shown: first the leader, then the other
// hero in the field, then the reinforcement, then the rest. Two rows carry names of their own by
// which the tutorial can find them.
TEST_F(BagTest, ShowsThePoolInItsOrderAndFollowsIt) {
  ownHeroes({kZhangFei, kHuangyueying, kCaoCao, kLeader}, 80);
  place(0, kLeader);
  place(1, kZhangFei);
  reinforce({kHuangyueying});
  ccUIManage::f_Open("CardBagPage");
  const auto cards = rows("CardDragObj");
  ASSERT_EQ(cards.size(), 4U);
  Texts tutorial, marks;
  for (const Handle<Node>& row : cards) {
    tutorial.push_back(row->name());
    marks.push_back(row->child("Tab")->get<Sprite>()->sprite());
  }
  EXPECT_EQ(tutorial, (Texts{"Zhu", "CardItem", "Huangyueying", "CardItem"}));
  EXPECT_EQ(marks, (Texts{"Icon_InField", "Icon_InField", "Icon_partner", ""}));

  // Another page lies above it; afterwards a reused row has its own name back.
  page("CardBagPage")->UI_HOLD();
  // The third row was Huangyueying's and now serves Cao Cao. Had it kept the old name, the
  // tutorial would point at the wrong hero. The page is held during the removal and catches up
  // when it is released.
  remove(SocketCommand::SC_CardRemove, kHuangyueying);
  page("CardBagPage")->UI_UNHOLD();
  EXPECT_EQ(rows("CardDragObj").size(), 3U);
  EXPECT_EQ(rows("CardDragObj")[2]->name(), "CardItem");
}

TEST_F(BagTest, TellsHowFullItIsAndWhenThereIsNothing) {
  // The room comes from the tables, so the test holds for whatever size they give.
  const int room = tables().m_VipPrivilegeSC.f_GetSC(7)->iLv(0);
  ccUIManage::f_Open("CardBagPage");
  const auto isEmpty = [&](const char* list) {
    return object(list)->get<BagList>()->none->active();
  };
  EXPECT_TRUE(isEmpty("CardDragObj"));
  std::vector<SC_CardInit> many;
  // Same hero each time, but every one needs an id of its own to count as a separate card.
  for (int i = 0; i < room; ++i) many.push_back({.id = i + 1, .tempId = kGuoJia, .lv = 1});
  push(SocketCommand::SC_CardInit, many);
  ccUIManage::f_Open("CardBagPage");
  EXPECT_FALSE(isEmpty("CardDragObj"));
  // Exactly full is still shown in the first colour; one hero more, as below, changes it. The bag
  // can hold more than its room.
  EXPECT_EQ(capacity(), formatted("背包容量：[27cc42]{0}/{0}", room));
  push(SocketCommand::SC_CardInit, std::vector{hero(kCaoCao)}, EM_Change::Gained);
  page("CardBagPage")->UI_UNHOLD();
  EXPECT_EQ(capacity(), formatted("背包容量：[ef3612]{0}/{1}", room + 1, room));

  tap("CardBagPage", "Btn_FragmentPage");
  EXPECT_TRUE(isEmpty("FragmentDragObj"));
  EXPECT_FALSE(object("BagCapacity")->active()) << "it does not count fragments";
}

TEST_F(BagTest, NewsAreSeenWithTheirTab) {
  ownHeroes({kLeader}, 80);
  push(SocketCommand::SC_CardInit, std::vector{hero(kCaoCao)}, EM_Change::Gained);
  // Sixty pieces are enough to make this hero, which gives the fragment tab a second reason for
  // its dot. Seeing the tab clears the news but not that reason.
  ownFragments(kGuoJia, 60);
  ASSERT_GT(dots(CardBagNewGoods), 0);
  ASSERT_GT(dots(CardFragmentBagNewGoods), 0);
  ccUIManage::f_Open("CardBagPage");
  const auto hasDot = [&](const char* tab) {
    // A tab without a mark counts as one without a dot.
    const Handle<Node> mark = object(tab)->child("Reddot");
    return mark && mark->active();
  };
  EXPECT_EQ(dots(CardBagNewGoods), 0);
  EXPECT_FALSE(hasDot("Btn_CardPage"));
  EXPECT_TRUE(hasDot("Btn_FragmentPage"));
  tap("CardBagPage", "Btn_FragmentPage");
  EXPECT_EQ(dots(CardFragmentBagNewGoods), 0);
  EXPECT_TRUE(hasDot("Btn_FragmentPage")) << "a hero can be made";

  // The pieces arrive while their tab is open, so leaving it must not bring the news back.
  ownFragments(kZhangFei, 1);
  tap("CardBagPage", "Btn_CardPage");
  EXPECT_EQ(dots(CardFragmentBagNewGoods), 0) << "they came while the player was looking";
}

TEST_F(BagTest, BeginsWithTheTabThatIsAskedFor) {
  ownHeroes({kLeader}, 80);
  ownFragments(kGuoJia, 49);
  ownFragments(kZhangFei, 50);
  ccUIManage::f_Open("CardBagPage", 1);
  ASSERT_EQ(rows("FragmentDragObj").size(), 2U);
  const auto first = rows("FragmentDragObj")[0], second = rows("FragmentDragObj")[1];
  // The row that can be made into a hero comes first, with its button and no tip about missing
  // pieces; the other offers the way to get more.
  EXPECT_TRUE(first->child("BtnSynthesis")->active());
  EXPECT_FALSE(first->child("LackOfTip")->active());
  EXPECT_FALSE(second->child("BtnSynthesis")->active());
  EXPECT_TRUE(second->child("BtnGet")->active());
  // The fragment tab was open just before, so this shows that an unknown index goes back to the
  // first tab instead of keeping the last one.
  ccUIManage::f_Open("CardBagPage", 7);
  EXPECT_TRUE(object("CardDragObj")->active()) << "there is no such tab";
}

}  // namespace
