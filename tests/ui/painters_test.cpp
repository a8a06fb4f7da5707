// What the painters put into the shared templates.
#include "ui/painters.h"

#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "support/team_test.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/game/game_param_const.h"
#include "ui/ui_framwork.h"

namespace {

using enum EM_ResourceType;
using UITool::EM_CommonItemShowType;

constexpr int kEnergyPill = 200, kGuanYu = 1201;

// A page that only notes the name of the thing it was opened with. The note is static because the
// UI manager makes the page itself, so the test holds no handle to the instance.
struct DetailPage : UIFramwork {
  static inline std::string shown;
  void UI_OPEN(const Arg& data) override { shown = data.object<ResourceCommonDT>()->mName(); }
};

// Each test builds a template under the world's root, lets a painter fill it and reads the result
// back by child name. The names asked for here are thus the ones the painters and templates have
// to agree on.
struct PaintersTest : test::TeamTest {
  Handle<Node> part(const char* name) { return app.world().create(name, app.world().root()); }
  static std::string text(const Handle<Node>& cell, const char* name) {
    return cell->child(name)->get<Label>()->text();
  }
  static std::string sprite(const Handle<Node>& cell, const char* name) {
    return cell->child(name)->get<Sprite>()->sprite();
  }
};

TEST_F(PaintersTest, AThingHasIconFrameNameAndNumber) {
  const Handle<Node> cell = part("UI/Common/ItemCell");
  // 万 stands for 10,000 and the rest is cut off, so 123,456 has to read 12万.
  UITool::f_SetItem(cell, {Money, eUserAttr_Sycee, 123'456});
  EXPECT_EQ(sprite(cell, "Icon"), "Icon_Sycee");
  EXPECT_EQ(sprite(cell, "Border"), "Icon_Gold");
  EXPECT_EQ(text(cell, "Name"), "[fffc00]元宝[-]");
  EXPECT_EQ(text(cell, "Num"), "12万");
  // The same cell is painted again, now as a bare icon. Name and number of the first thing have to
  // be emptied, or a reused cell would go on showing them.
  UITool::f_SetItem(cell, {Money, eUserAttr_Money, 5}, EM_CommonItemShowType::Icon);
  EXPECT_EQ(sprite(cell, "Border"), "Icon_White");
  EXPECT_EQ(text(cell, "Name") + text(cell, "Num"), "");
}

TEST_F(PaintersTest, ChestsShowWhetherTheyCanBeTaken) {
  using enum EM_BoxGetState;
  const Handle<Node> box = part("UI/Common/Box");
  // Puts icon, red dot and effect into one string, so that each state is checked whole, including
  // what must not be there. The dot is tested for null first because a box may not have one yet;
  // the effect is expected in every box.
  const auto look = [&](EM_BoxGetState state) {
    UITool::f_SetBox(box, EM_BoxType::Chapter, state, "12", true);
    const Handle<Node> dot = box->child("Reddot");
    return (box->active() ? sprite(box, "Icon") : "none") + (dot && dot->active() ? " dot" : "") +
           (box->child("ReadyEffect")->active() ? " shines" : "");
  };
  EXPECT_EQ(look(Lock), "Icon_Box");
  EXPECT_EQ(look(CanGet), "Icon_BoxOpen dot shines");
  // Comes after CanGet on the same box, so it also shows that dot and effect are switched off
  // again.
  EXPECT_EQ(look(AlreadyGet), "Icon_BoxGet");
  EXPECT_EQ(look(Invalid), "none");
  // The need is the text "12" handed to f_SetBox; the star before it has a colour of its own,
  // which ends before the number.
  EXPECT_EQ(text(box, "Need"), "[f8dd9a]★[-]12");
}

TEST_F(PaintersTest, OnlyFragmentsAreMarked) {
  const Handle<Node> icon = make("<sprite/>");
  // Counts only active children, so a mark may be hidden or removed when the icon turns into
  // something whole.
  const auto marks = [&](EM_ResourceType type, int id) {
    UITool::f_SetIconSprite(icon, type, id);
    return std::ranges::count_if(icon->children(), [](const auto& mark) { return mark->active(); });
  };
  EXPECT_EQ(marks(Card, kGuanYu), 0);
  EXPECT_EQ(marks(EquipFragment, 4000), 1);
  EXPECT_EQ(marks(CardFragment, 1300), 1);
  // The first check again, now on an icon that was a fragment just before: the mark must not stay.
  EXPECT_EQ(marks(Card, kGuanYu), 0);
}

TEST_F(PaintersTest, IconsWithoutARowLookAlike) {
  EXPECT_EQ(UITool::f_GetIconSprite(7), "Icon_Sycee");
  // An id like this still has to give a sprite name, not an empty one.
  EXPECT_EQ(UITool::f_GetIconSprite(123'456'789), "Item_物");
}

TEST_F(PaintersTest, ATapTellsMoreUnlessThePageHasItsOwn) {
  app.types().add<DetailPage>("DetailPage");
  app.world().root().addChild("CommonUI");
  app.templates().add("Detail", "<page class='DetailPage'><node name='Panel'/></page>");
  // Ties the name under which the page is opened to the small template above, with CommonUI as its
  // parent. Type, parent and template are set up before the first tap, which is when the page is
  // needed.
  ccUIManage::GetInstance().f_RegProfab("ResourceCommonItemDetailPage", "Detail", "CommonUI");
  const Handle<Node> cell = part("UI/Common/ItemCell");
  // Empties the note before each tap, so an empty answer means that this tap opened no page. The
  // turn lets the freshly painted cell take effect before the middle of the screen, where it lies,
  // is touched.
  const auto tap = [&] {
    DetailPage::shown = "";
    app.turn(0.1);
    app.touches().tap({});
    return DetailPage::shown;
  };
  UITool::f_SetItem(cell, {Money, eUserAttr_Sycee, 1});
  EXPECT_EQ(tap(), "元宝");
  int own = 0;
  ccUIEventListener::Get(*cell).f_RegClick([&own](Node&) { ++own; });
  // Painting again after the cell got its own click handler must neither replace that handler nor
  // open the detail page beside it. The count of exactly one shows that it ran, and ran once.
  UITool::f_SetItem(cell, {Money, eUserAttr_Money, 1});
  EXPECT_EQ(tap(), "");
  EXPECT_EQ(own, 1);
}

TEST_F(PaintersTest, AFewThingsStandInTheMiddle) {
  const Handle<Node> list = part("UI/Common/AwardList");
  // Paints the list with count copies of one award and returns where the visible cells stand.
  // Hidden cells are left out, since a shorter list may keep the cells of a longer one.
  const auto places = [&](std::size_t count) {
    UITool::f_SetItems(list, AwardList(count, {Good, kEnergyPill, 1}));
    std::vector<float> shown;
    for (const Handle<Node>& cell : list->child("Grid")->children())
      if (cell->active()) shown.push_back(cell->worldPosition().x);
    return shown;
  };
  const std::vector<float> many = places(9);
  ASSERT_EQ(many.size(), 9);
  // Three after nine on the same list: six cells have to go, and the rest must move in from the
  // left edge to the middle.
  const std::vector<float> few = places(3);
  ASSERT_EQ(few.size(), 3);
  EXPECT_LT(many[0], few[0]);
  // With three cells the second is the middle one, so it has to stand at x = 0, give or take one
  // unit.
  EXPECT_NEAR(few[1], 0, 1);
}

TEST_F(PaintersTest, WhatIsMissingIsRed) {
  // The player owns 12 pills. Needing 12 is therefore just enough, and needing 13 is the first
  // amount that is missing.
  push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{1, kEnergyPill, 12}});
  const Handle<Node> label = make("<label/>"), price = part("UI/Common/Price");
  EXPECT_TRUE(UITool::f_SetHaveNum(label, {Good, kEnergyPill, 12}));
  EXPECT_EQ(label->get<Label>()->text(), "12/12");
  EXPECT_FALSE(UITool::f_SetHaveNum(label, {Good, kEnergyPill, 13}));
  // Only the owned number turns red here, not the needed one. A price, below, shows no owned
  // number and turns red as a whole.
  EXPECT_EQ(label->get<Label>()->text(), "[cf3a26]12[-]/13");
  own(eUserAttr_Sycee, 100);
  UITool::f_SetPrice(price, {Money, eUserAttr_Sycee, 100});
  EXPECT_EQ(text(price, "Num"), "100");
  UITool::f_SetPrice(price, {Money, eUserAttr_Sycee, 101});
  EXPECT_EQ(text(price, "Num"), "[cf3a26]101[-]");
}

TEST_F(PaintersTest, AHeroTakesThePlaceOfAnother) {
  ownHeroes({kLeader});
  const Handle<Node> point = make("<node/>");
  // Paints a hero onto the one shared point and returns its figure, or an empty text when none
  // stands there. At most one child may be left, so each call also checks that the hero before was
  // taken away. It has to be EXPECT: ASSERT returns nothing and can't be used in a lambda with a
  // result.
  const auto figure = [&](const HeroLook& hero) {
    UITool::f_CreateRole(point, hero);
    EXPECT_LE(point->childCount(), 1);
    return point->childCount() == 0 ? "" : point->child(0)->get<Figure>()->figure();
  };
  const std::string leader = figure(kLeader);
  EXPECT_NE(figure(kGuanYu), leader);
  // This id stands for the player's own hero, which is why the leader had to be owned first.
  EXPECT_EQ(figure(GameParamConst::PlayerRoleId), leader);
  CardPoolDT dressed;
  dressed.m_iTempleteId(kLeader);
  // The card keeps the leader's id and only wears a dress, so a different figure can come from the
  // dress alone.
  dressed.m_FashionableDressDT = tables().m_FashionableDressSC.f_GetSC(1050);
  EXPECT_NE(figure(dressed), leader);
  EXPECT_EQ(figure(dressed), figure(1050)) << "an id without a card is that of a dress";
  // Neither a card nor a dress: nothing is made, and the dressed figure from the line before is
  // gone too.
  EXPECT_EQ(figure(999), "");
}

TEST_F(PaintersTest, StarsAndRedDotsAreThereWhileTheyMeanSomething) {
  const Handle<Node> stars = make("<node><sprite/><sprite/><sprite/></node>");
  // One star of two on three sprites: the first is full, the second empty, the third hidden. The
  // next call has to bring the hidden one back.
  UITool::f_UpdateStarNum(stars, 1, 2);
  EXPECT_EQ(stars->child(0)->get<Sprite>()->sprite(), "Icon_RMStar");
  EXPECT_EQ(stars->child(1)->get<Sprite>()->sprite(), "Icon_RMStar2");
  EXPECT_FALSE(stars->child(2)->active());
  UITool::f_UpdateStarNum(stars, 3);
  EXPECT_TRUE(stars->child(2)->active());

  const Handle<Node> button = make("<button sprite='Btn_Ok'/>");
  // Without a dot there is nothing to hide, so a count of zero must not create one.
  UITool::f_UpdateReddot(button, 0);
  EXPECT_EQ(button->childCount(), 0);
  // The order matters: 2 makes the dot, 0 hides it, and 1 has to show the same dot again instead
  // of adding a second.
  for (const int count : {2, 0, 1}) {
    UITool::f_UpdateReddot(button, count);
    EXPECT_EQ(button->child("Reddot")->active(), count > 0);
    EXPECT_EQ(button->childCount(), 1);
  }
}

TEST_F(PaintersTest, EffectsEndWithTheirTimeOrTheirPoint) {
  const Handle<Node> point = make("<area size='116 116'/>");
  const Handle<Effect> brief = UITool::f_CreateEffect(point, "zhandoushengli_star_01", {.life = 1});
  // The second call takes the place of the first. After 1.2 seconds the brief effect, with its
  // life of 1, is gone too, so exactly one child is left.
  UITool::f_SetEquipEffect(point, 7);
  UITool::f_SetEquipEffect(point, 4);
  app.turns(1.2);
  EXPECT_FALSE(brief);
  ASSERT_EQ(point->childCount(), 1);
  EXPECT_EQ(point->child("effect")->get<Effect>()->effect(), "biankuangliuguang_zi");
  // Zero means no effect, and the one that is there is removed at once, without a turn in between.
  UITool::f_SetEquipEffect(point, 0);
  EXPECT_EQ(point->childCount(), 0);
  // The handle outlives its node. Asking for an effect on it must give an empty handle and not
  // fail.
  point->destroy();
  EXPECT_FALSE(UITool::f_CreateEffect(point, "zhandoushengli_star_01"));
}

}  // namespace
