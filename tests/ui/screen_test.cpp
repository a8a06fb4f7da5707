// Pages on screens of another shape, also when a window changes it.
#include "ui/screen_adaptive.h"

#include "engine/draw/canvas.h"
#include "support/app_test.h"
#include "ui/types.h"

namespace {

using ScreenTest = test::AppTest;

// The types have to be known before the nodes are made, because the template names them in its
// class attributes.
TEST_F(ScreenTest, PagesFillWhatIsLeftOver) {
  registerUiTypes(app.types());
  const Handle<Node> made = make(
      "<node>"
      "<sprite name='Bg' size='1920 1080' class='ScreenAdaptive' m_type='background' scale='2'/>"
      "<node name='Buttons' class='ScreenAdaptive'/>"
      "<node name='List' class='ScreenAdaptive' m_type='drag-scroll-vertical'>"
      "<scroll name='View' size='900 600'/></node>"
      "<node name='Corner' pos='900 500' class='ScreenEdge' edge='top-right'/></node>");
  struct Case {
    int width, height;
    float ground, listHeight;
    Vec3 corner;
  };
  // At 1280x960 the page is 1920 wide and 1440 high in its own units. Ground and list grow by 1440
  // / 1080 = 4/3, and the corner moves up by half of the extra 360, from 500 to 680. At 2400x1080
  // the extra 480 lie at the sides, so the corner goes from 900 to 1140.
  for (const Case& c :
       {Case{1920, 1080, 2, 600, {900, 500}}, Case{1280, 960, 2 * 4 / 3.0F, 800, {900, 680}},
        Case{2400, 1080, 2.5F, 600, {1140, 500}}, Case{960, 540, 2, 600, {900, 500}}}) {
    // The same nodes go through all sizes, so each must be worked out from the original measures,
    // not from the last result.
    app.canvas().resize(c.width, c.height);
    app.turn(0.1);
    EXPECT_NEAR(made->child("Bg")->scale().x, c.ground, 0.01) << c.width;
    EXPECT_EQ(made->child("Buttons")->scale(), Vec3(1, 1, 1));
    EXPECT_NEAR(made->find("List/View")->get<Panel>()->clipSize().y, c.listHeight, 0.5);
    EXPECT_NEAR((made->child("Corner")->position() - c.corner).length(), 0, 0.5) << c.width;
  }
}

}  // namespace
