// Recycled lists: which record stands where, after every kind of movement.
#include <numeric>

#include "support/app_test.h"
#include "ui/lists/grid_util.h"
#include "ui/lists/ui_wrap_component.h"

namespace {

constexpr int kItemSize = 100, kExtraSize = 300;

struct WrapTest : test::AppTest, Tracked {
  std::vector<int> records;
  UIWrapComponent list;
  Handle<ScrollView> scroll;
  Handle<Node> grid;
  int filled = 0, clicked = -1;

  void fill(Node& item, const int& record) {
    ++filled;
    item.child("Text")->get<Label>()->text(std::to_string(record));
  }
  void click(Node&, const int& record) { clicked = record; }

  void show(int count, int perLine = 1, int lines = 8, const std::string& attributes = "") {
    records.resize(count);
    std::iota(records.begin(), records.end(), 0);
    const std::string text = "<node><scroll name='View' size='600 500' " + attributes +
                             "><grid name='Grid'/></scroll><touch name='Item' size='90 90' "
                             "hidden='true'><label name='Text'/></touch></node>";
    const Handle<Node> made = make(text.c_str());
    scroll = made->child("View")->get<ScrollView>();
    grid = made->find("View/Grid");
    list.f_Show(kItemSize, perLine, kExtraSize, lines, grid, made->child("Item"), &records,
                {this, &WrapTest::fill}, {this, &WrapTest::click});
    app.turn(0.1);
  }
  // What can be seen, from the top left on: the rows whose middle lies in the window.
  std::vector<int> seen() const {
    const Rect window = scroll->node().get<Panel>()->clipRect();
    std::map<std::pair<float, float>, int> byPlace;
    for (const Handle<Node>& item : grid->children()) {
      const Vec2 place = scroll->node().toLocal(item->worldPosition()).xy();
      if (item->active() && window.contains(place))
        byPlace[{-place.y, place.x}] = std::stoi(item->child("Text")->get<Label>()->text());
    }
    std::vector<int> all;
    for (const auto& [place, record] : byPlace) all.push_back(record);
    return all;
  }
};
using Seen = std::vector<int>;

TEST_F(WrapTest, RowsFollowTheView) {
  show(1000);
  EXPECT_EQ(seen(), (Seen{0, 1, 2, 3, 4}));
  EXPECT_EQ(grid->childCount(), 8);
  scroll->moveBy({0, 300});
  EXPECT_EQ(seen(), (Seen{3, 4, 5, 6, 7}));
  scroll->moveBy({0, 50'000});  // far in one step, as a scroll bar can do it
  EXPECT_EQ(seen(), (Seen{503, 504, 505, 506, 507}));
  scroll->moveBy({0, -50'300});
  EXPECT_EQ(seen(), (Seen{0, 1, 2, 3, 4}));
  EXPECT_EQ(grid->childCount(), 8);
}

TEST_F(WrapTest, OneStepFillsOnlyWhatComesIn) {
  show(1000);
  scroll->moveBy({0, 300});
  filled = 0;
  scroll->moveBy({0, 100});
  EXPECT_EQ(filled, 1);
}

TEST_F(WrapTest, TheEndOfTheListIsTheEndOfTheWay) {
  show(20);
  scroll->moveBy({0, 5'000});
  app.turns(3);
  EXPECT_EQ(seen(), (Seen{}));  // nobody pulls it back before it is let go
  scroll->restrictAtOnce();
  EXPECT_EQ(seen(), (Seen{15, 16, 17, 18, 19}));
  records.resize(7);
  list.f_UpdateView();
  app.turns(3);
  EXPECT_EQ(seen(), (Seen{2, 3, 4, 5, 6}));
}

TEST_F(WrapTest, SurplusRowsHide) {
  show(3);
  EXPECT_EQ(seen(), (Seen{0, 1, 2}));
  list.f_UpdateList(Seen{7, 8, 9, 10});
  EXPECT_EQ(seen(), (Seen{0, 1, 2})) << "nothing is redrawn yet";
  list.f_UpdateView();
  EXPECT_EQ(seen(), (Seen{7, 8, 9, 10}));
  list.f_UpdateList(Seen{});
  list.f_UpdateView();
  EXPECT_EQ(seen(), (Seen{}));
}

TEST_F(WrapTest, ShowsTheLineOfARecord) {
  struct Case {
    int perLine, record, perView;
    Seen seen;
  };
  for (const Case& c : {Case{1, 50, 5, {46, 47, 48, 49, 50}}, Case{1, 50, 1, {50, 51, 52, 53, 54}},
                        Case{1, 2, 5, {0, 1, 2, 3, 4}}, Case{1, 99, 1, {95, 96, 97, 98, 99}},
                        Case{2, 7, 4, {4, 5, 6, 7, 8, 9, 10, 11, 12, 13}},
                        Case{2, 99, 10, {90, 91, 92, 93, 94, 95, 96, 97, 98, 99}}}) {
    list = {};
    show(100, c.perLine);
    list.f_ViewGotoRealIdx(c.record, c.perView);
    EXPECT_EQ(seen(), c.seen) << c.record << " of " << c.perView;
  }
  list.f_ResetView();
  EXPECT_EQ(seen().front(), 0);
}

TEST_F(WrapTest, LinesRunAwayFromWhereTheContentsStart) {
  struct Case {
    const char* attributes;
    Vec2 second, third;  // two in a line
  };
  constexpr float kLine = kItemSize, kSlot = kExtraSize;
  for (const Case& c : {Case{"way='vertical'", {kSlot, 0}, {0, -kLine}},
                        Case{"way='horizontal'", {0, -kSlot}, {kLine, 0}},
                        Case{"way='vertical' pivot='bottom-right'", {-kSlot, 0}, {0, kLine}},
                        Case{"way='horizontal' pivot='bottom-right'", {0, kSlot}, {-kLine, 0}}}) {
    list = {};
    show(100, 2, 8, c.attributes);
    EXPECT_EQ(grid->child("0")->position(), Vec3());
    EXPECT_EQ(grid->child("1")->position(), Vec3(c.second)) << c.attributes;
    EXPECT_EQ(grid->child("10")->position(), Vec3(c.third)) << "names are sorted as texts";
  }
}

TEST_F(WrapTest, ClicksTellTheRecord) {
  show(100);
  scroll->moveBy({0, 1'000});
  app.turn(0.1);
  app.touches().tap(grid->child("3")->worldPosition().xy());
  EXPECT_EQ(clicked, 11);
}

TEST_F(WrapTest, AListNeedsAWayToScroll) {
  show(10, 1, 8, "way='free'");
  EXPECT_EQ(log.count("UIWrapBase Exist Error!"), 1);
  list.f_UpdateView();
  list.f_ViewGotoRealIdx(3, 2);
  EXPECT_EQ(grid->childCount(), 0);
  grid->destroy();
  list.f_ResetView();  // a list whose objects have gone stays silent
}

TEST_F(WrapTest, AGridThatIsRedrawnShowsOnlyItsNewRows) {
  static int shown = 0;
  struct Row : Component {
    void onShow() override { ++shown; }
  };
  app.types().add<Row>("Row");
  const Handle<Node> made =
      make("<node><grid name='Grid'/><node name='Item' class='Row' hidden='true'/></node>");
  const auto rowsShownFor = [&](int count) {
    shown = 0;
    GridUtil::f_SetGridView(made->child("Grid"), made->child("Item"), std::vector<int>(count));
    return shown;
  };
  EXPECT_EQ(rowsShownFor(2), 2);
  EXPECT_EQ(rowsShownFor(3), 1);
  EXPECT_EQ(rowsShownFor(1), 0);
  EXPECT_FALSE(made->child("Grid")->child(1)->active());
}

}  // namespace
