// What the canvas draws, in which order, and how little it does when nothing changes.
#include <SDL.h>
#include <SDL_image.h>

#include <chrono>
#include <functional>
#include <numeric>
#include <set>
#include <thread>

#include "engine/core/format.h"
#include "engine/core/utf8.h"
#include "engine/draw/canvas.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/outline.h"
#include "engine/draw/painter.h"
#include "engine/draw/text_metrics.h"
#include "engine/scene/world.h"
#include "engine/service/files.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"
#include "looks/looks.h"
#include "support/support.h"

namespace engine {
namespace {

// Components are 0 or 1 because these come back exactly from eight bits a channel (255 / 255 is
// 1), so that tests may compare them with EXPECT_EQ.
constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// A plain coloured rectangle, or a text or sprite when it has one.
class Tile : public Widget {
 public:
  std::string text, sprite;
  // Counts the calls of draw(), which is how a test tells a widget that was drawn again from one
  // that was merely moved.
  int drawn = 0;
  int ownOrder = 0;
  int sortingOrder() const override { return ownOrder; }
  // A sprite wins over a text, and the box is what remains when both are empty. Text and sprite
  // are plain fields that tell nobody when they are assigned, so a test that changes them later
  // has to report it or change something else as well.
  void draw(Painter& painter) override {
    ++drawn;
    if (!sprite.empty())
      painter.sprite(sprite, localRect(), color());
    else if (text.empty())
      painter.box(localRect(), color());
    else
      painter.text(text, {localRect().left, 0}, {.font = 40, .color = color()});
  }
  FIELDS_AFTER(Widget, text, sprite)
};

// A window paints parts of a shape, in whichever tiles something has changed.
TEST(Outline, CoversTheSameWhereverItIsCut) {
  constexpr int kSide = 120;
  using Picture = std::array<std::array<int, kSide>, kSide>;
  // Cover is added and not set, so that a pixel painted by two areas comes out too high instead of
  // hiding the mistake. The bounds-checked at() throws when a run leaves the picture.
  const auto paint = [](Picture& picture, std::span<const Corner> outline, const SDL_Rect& area) {
    eachRun(outline, area, [&](int x, int y, int count, uint8_t cover) {
      for (; count > 0; --count) picture.at(y).at(x++) += cover;
    });
  };
  // The second number is the area in pixels that lies inside the picture. The first is 50 * 30.5 =
  // 1525; the notched one is a square of 85 * 85 = 7225 less a triangle of 85 * 45 / 2 = 1912.5.
  // The fourth reaches far out, but 60 * 120 = 7200 of it can be seen. The last goes out and back
  // along one line and covers nothing.
  const struct {
    std::vector<Vec2> points;
    float pixels;
  } cases[] = {
      {{{10.5F, 10.25F}, {60.5F, 10.25F}, {60.5F, 40.75F}, {10.5F, 40.75F}}, 1525},
      {{{3, 5}, {103, 8}, {50, 95.5F}}, 4454.5F},                    // flat and steep
      {{{5, 5}, {5, 90}, {90, 90}, {90, 5}, {40, 50}}, 5312.5F},     // notched
      {{{-1e9F, -50}, {60, -50}, {60, 1e9F}, {-1e9F, 1e9F}}, 7200},  // far out on all sides
      {{{20, 20}, {80, 20}, {20, 20}}, 0},
  };
  for (const auto& [points, pixels] : cases) {
    std::vector<Corner> outline;
    std::ranges::transform(points, std::back_inserter(outline), cornerAt);
    Picture whole{}, parts{};
    paint(whole, outline, {0, 0, kSide, kSide});
    // The four parts fill the square without gap or overlap: 37 + 83 wide and 41 high, below them
    // 50 + 70 wide and 79 high. The upright cuts are at different places, so that an edge is cut
    // at more than one column.
    for (const SDL_Rect& part : std::initializer_list<SDL_Rect>{
             {0, 0, 37, 41}, {37, 0, kSide - 37, 41}, {0, 41, 50, 79}, {50, 41, 70, 79}})
      paint(parts, outline, part);
    // Equal to the last unit of cover, because a difference of one would already show as a seam
    // between two tiles.
    EXPECT_EQ(whole, parts);
    // A full pixel counts 255, so the sum divided by 255 is the covered area. One pixel of
    // tolerance is left for rounding along the edges.
    int sum = 0;
    for (const auto& row : whole) sum = std::accumulate(row.begin(), row.end(), sum);
    EXPECT_NEAR(static_cast<float>(sum) / 255, pixels, 1);
  }
}

// Tests build a tree below root, call draw() and then ask at() for colours. What at() returns
// belongs to the last draw(), so a change is not seen there before the next one.
class CanvasTest : public testing::Test {
 protected:
  CanvasTest() { looks::use(); }

  // The position counts from the parent, so a tile that is added to the node of another tile moves
  // along with it. The widget belongs to its node, and the reference ends when that node is
  // destroyed.
  Tile& tile(Node& parent, Color color, Vec2 position = {}, Vec2 size = {100, 100}) {
    Tile& made = parent.addChild("tile")->add<Tile>();
    made.color(color);
    made.size(size);
    made.node().position(position);
    return made;
  }

  // What the saved picture shows at a design point.
  Color at(Vec2 point) {
    // Design points have their origin in the middle of the screen and y pointing up, while pixels
    // count from the upper left. The smaller of both ratios is the scale: on 1280 x 960 it is 2/3,
    // so {-955, 535} is read at x = 640 - 636.7, cut to 3, and y = 480 - 356.7, cut to 123.
    const Vec2 size = canvas.screenSize();
    const float scale = std::min(size.x / Canvas::kDesignWidth, size.y / Canvas::kDesignHeight);
    const auto x = static_cast<int>(size.x / 2 + point.x * scale);
    const auto y = static_cast<int>(size.y / 2 - point.y * scale);
    // Rows may be padded, hence the pitch. The step of 3 bytes is what draw() has checked after
    // loading.
    const auto* p = static_cast<const uint8_t*>(picture->pixels) + y * picture->pitch + x * 3;
    return {p[0] / 255.0F, p[1] / 255.0F, p[2] / 255.0F, 1};
  }

  // Goes through a file on purpose, so that the tests see what a saved picture holds and not the
  // inner state of the canvas.
  void draw() {
    const std::string file = folder / "screen.png";
    ASSERT_TRUE(canvas.savePicture(file));
    picture.reset(IMG_Load(file.c_str()));
    ASSERT_TRUE(picture);
    ASSERT_EQ(picture->format->BytesPerPixel, 3);
  }

  // As when it was minimised, or lay below another one.
  static void loseContent(Canvas& window) {
    // Blackens the whole surface behind the canvas's back and then reports it as the system would.
    // A canvas that ignored the event would keep the black, and errorOf() would find it. SDL
    // copies the event into its queue, so the local one may go.
    SDL_FillRect(SDL_GetWindowSurface(window.window()), nullptr, 0);
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&event);
  }
  // How far the colours in a window are from those of a picture that is painted as a whole.
  int errorOf(Canvas& window) {
    // Paints until nothing is left to do, then saves, and begins again if saving has brought
    // something new. The result is the largest difference in any colour channel, from 0 to 255;
    // alpha is left out.
    const std::string file = folder / "whole.png";
    do {
      while (window.update()) window.paint();
      EXPECT_TRUE(window.savePicture(file));
    } while (window.update());  // to save them, large pictures were painted at once
    // Asked for after the updates, since SDL's window surface is no longer valid once the window
    // has changed its size.
    const SDL_Surface& now = *SDL_GetWindowSurface(window.window());
    const Bitmap whole = asBitmap(IMG_Load(file.c_str()));
    int error = 0;
    for (int y = 0; y < now.h; ++y)
      for (int x = 0; x < now.w; ++x)
        for (const int part : {0, 8, 16})
          error = std::max(error, std::abs(static_cast<int>(rowOf(now, y)[x] >> part & 255) -
                                           static_cast<int>(rowOf(*whole, y)[x] >> part & 255)));
    return error;
  }

  // A copy, so that it can be compared with a plain vector of the expected widgets.
  std::vector<Widget*> order() {
    const auto widgets = canvas.order();
    return {widgets.begin(), widgets.end()};
  }

  // The order of these members matters: the canvas needs the folder, and the world needs clock,
  // types, templates and canvas. They are destroyed in reverse, so the world goes while its canvas
  // is still there.
  test::TempFolder folder;
  Clock clock = Clock::simulated(0);
  ComponentTypes types;
  Templates templates{{}};
  // The temporary folder is its sole asset folder, so a test can offer a sprite by writing a file
  // there.
  Canvas canvas{{.title = "", .window = false, .assetFolders = {folder.path()}}};
  World world{clock, types, templates, canvas};
  Node& root = world.root();
  std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture{nullptr, SDL_FreeSurface};
};

TEST_F(CanvasTest, OrdersBySortingThenPanelThenDepthThenTree) {
  Node& high = *root.addChild("high");
  high.add<Panel>().sortingOrder(1);
  Tile& inHigh = tile(high, kRed);
  Node& deep = *root.addChild("deep");
  deep.add<Panel>().depth(5);
  Tile& inDeep = tile(deep, kRed);
  // A panel inside another counts from there.
  Node& inner = *deep.addChild("inner");
  inner.add<Panel>().depth(1);
  Tile& inInner = tile(inner, kRed);
  Tile& plain = tile(root, kRed);
  Tile& lifted = tile(root, kRed);
  lifted.depth(3);
  Tile& last = tile(root, kRed);
  // Plain and last share depth 0 and stay in tree order, lifted follows with depth 3. Then come
  // the panels: deep with 5, inner with 5 + 1 = 6. The sorting order of 1 puts inHigh above them
  // whatever their depths are.
  EXPECT_EQ(order(), (std::vector<Widget*>{&plain, &last, &lifted, &inDeep, &inInner, &inHigh}));

  // Each line touches another rule. The inactive tile drops out in spite of its new depth, the
  // tile's own order of 2 beats the 1 of the high panel, and with both depths at 0 the move to the
  // last sibling puts plain behind lifted.
  last.depth(4);
  inDeep.ownOrder = 2;
  last.node().active(false);
  plain.node().siblingIndex(root.childCount() - 1);
  lifted.depth(0);
  EXPECT_EQ(order(), (std::vector<Widget*>{&lifted, &plain, &inInner, &inHigh, &inDeep}));
}

TEST_F(CanvasTest, ClipsFadesAndMirrors) {
  Node& window = *root.addChild("window");
  Panel& outer = window.add<Panel>();
  // Reaches from -100 to 100 both ways. The inner one is centred at x = 100 and reaches from 0 to
  // 200 and from -50 to 50, so the overlap is bounded by the outer panel at the right and by the
  // inner one elsewhere.
  outer.clipSize({200, 200});
  Node& inner = *window.addChild("inner");
  inner.position({100, 0, 0});
  inner.add<Panel>().clipSize({200, 100});
  tile(inner, kGreen, {}, {1000, 1000});  // seen where both panels let it: 0 to 100, -50 to 50
  Tile& faded = tile(root, kRed, {-500, 0});
  faded.alpha(0.5F);
  // A child of the faded tile with a full colour of its own: it shows at {-500, 200} and has to
  // take over the alpha of 0.5 from its parent.
  tile(faded.node(), kBlue, {0, 200});
  Node& turned = *root.addChild("turned");
  // Half a turn about the upright axis mirrors x, so that the tile at -500 appears at +500.
  turned.rotation({0, 180, 0});
  tile(turned, kBlue, {-500, 0});

  draw();
  // Nothing covers this point, so it gives the background that the checks below compare with and
  // blend against.
  const Color ground = at({900, 500});
  EXPECT_EQ(at({50, 0}), kGreen);
  EXPECT_EQ(at({95, 45}), kGreen);
  for (const Vec2 outside : {Vec2{-5, 0}, Vec2{105, 0}, Vec2{50, 55}})
    EXPECT_EQ(at(outside), ground);
  EXPECT_EQ(at({500, 0}), kBlue);
  // Half of the tile's 1 and half of the ground. The tolerance of 0.01 is about two and a half
  // steps of 255, enough for rounding.
  EXPECT_NEAR(at({-500, 0}).r, (1 + ground.r) / 2, 0.01F);
  EXPECT_NEAR(at({-500, 200}).b, (1 + ground.b) / 2, 0.01F);
}

TEST_F(CanvasTest, DrawsAnewOnlyWhatChanged) {
  Tile& first = tile(root, kRed);
  Tile& second = tile(first.node(), kGreen, {200, 0});
  EXPECT_TRUE(canvas.update());
  canvas.paint();
  EXPECT_FALSE(canvas.update());

  // Moves the child too, from 200 to 300, since its position counts from the parent.
  first.node().position({100, 0, 0});
  EXPECT_TRUE(canvas.update());
  canvas.paint();
  draw();
  EXPECT_EQ(at({300, 0}), kGreen);
  // One call for each tile, both from the first update: a move reuses what was drawn, though the
  // picture has to be painted again.
  EXPECT_EQ(first.drawn + second.drawn, 2);

  second.color(kBlue);
  draw();
  EXPECT_EQ(at({300, 0}), kBlue);
  // A new colour calls draw() on the tile that has it and leaves its parent alone.
  EXPECT_EQ(first.drawn, 1);
  EXPECT_EQ(second.drawn, 2);

  second.node().destroy();
  EXPECT_TRUE(canvas.update());
  draw();
  EXPECT_NE(at({300, 0}), kBlue);
}

TEST_F(CanvasTest, TextIsAsWideAsMeasured) {
  const struct {
    std::string text;
    float narrow = 1;  // as on something that turns
  } cases[] = {{"关羽"}, {"HMH"}, {"等级12，张飞"}, {"等级12，张飞", 0.4F}};
  for (const auto& [text, narrow] : cases) {
    // With a size of 0 the left edge of the tile is its own position, so the text begins at x =
    // -300.
    Tile& label = tile(root, {1, 1, 1, 1}, {-300, 0}, {0, 0});
    label.text = text;
    label.node().scale({narrow, 1, 1});
    draw();
    // A column counts as lit when one of its 60 points around the middle line is brighter than
    // half. The text is white, so green does as well as any other channel.
    const auto isLit = [&](float x) {
      for (float y = -30; y < 30; ++y)
        if (at({x, y}).g > 0.5F) return true;
      return false;
    };
    // Both ends move inward from well outside the text, and stop at each other if nothing was
    // drawn at all.
    float left = -340, right = 600;
    while (left < right && !isLit(left)) ++left;
    while (left < right && !isLit(right)) --right;
    // The measured width knows nothing of the node's scale, which is why it is multiplied here.
    const float width = TextMetrics::get().width(text, 40) * narrow;
    EXPECT_GE(left, -300) << text;
    EXPECT_LE(right, -300 + width) << text;
    EXPECT_NEAR(right - left, width, 14) << text;  // characters leave some room at their sides
    // Otherwise the next case would find the characters of this one.
    label.node().destroy();
  }
}

TEST_F(CanvasTest, FitsTheDesignAreaIntoAnyScreen) {
  // The scale is the smaller one of 1280 / 1920 and 960 / 1080, so 2/3. The width fits exactly,
  // and in height 960 / (2/3) = 1440 units can be seen instead of 1080.
  canvas.resize(1280, 960);
  EXPECT_EQ(canvas.visibleArea(), Rect::around({}, {1920, 1440}));
  EXPECT_EQ(canvas.fromScreen({0, 0}), (Vec2{-960, 720}));
  EXPECT_EQ(canvas.fromScreen({1280, 480}), (Vec2{960, 0}));
  // Lies in the upper left corner of the design area, with its top at 540. So 535 is red and 545,
  // which is visible on this screen but beyond the area, is not.
  tile(root, kRed, {-910, 490});
  draw();
  EXPECT_EQ(picture->w, 1280);
  EXPECT_EQ(at({-955, 535}), kRed);
  EXPECT_NE(at({-955, 545}), kRed);
}

TEST_F(CanvasTest, SpritesWithoutPictureAreDrawnFromTheirNames) {
  const Vec2 corner{-955, 715};  // beyond the design area
  canvas.resize(1280, 960);
  draw();
  const Color ground = at({0, 0});
  Tile& sprite = tile(root, {1, 1, 1, 1}, {}, {100, 100});
  for (const std::string name :
       {"Btn_Ok", "Btn_Close", "Frame_Row", "Frame_Whatever", "Bar_Red", "Star", "Icon_Sycee",
        "Icon_关羽", "Item_青龙刀", "10023", "Mask", "Bg_Home", "UI/Arena/Texture_ArenaBg"}) {
    sprite.sprite = name;
    // Assigning the name alone is not noticed. Switching alpha between 1 and 0.99 changes the
    // colour in each round, and so the tile is drawn anew.
    sprite.color(sprite.color().withAlpha(sprite.alpha() == 1 ? 0.99F : 1));
    draw();
    EXPECT_NE(at({0, 0}), ground) << name;
    EXPECT_EQ(at(corner), ground) << name;
    EXPECT_NE(canvas.pictureSize(name), Vec2()) << name;
  }
  // The tile still has the last name of the list, a background. At the size of the design area it
  // has to fill the rest of the screen too.
  sprite.size({Canvas::kDesignWidth, Canvas::kDesignHeight});
  draw();
  EXPECT_NE(at(corner), ground);
  for (const std::string name : {"Unknown", "Unknown_Btn_Ok"}) {
    sprite.sprite = name;
    // Grows by one unit so that the new name is noticed. The tile covers the middle, so seeing the
    // ground there means that nothing was drawn.
    sprite.size(sprite.size() + Vec2{1, 1});
    draw();
    EXPECT_EQ(at({0, 0}), ground) << name;
  }
}

TEST_F(CanvasTest, DrawingsAreSpritesOfTheSizeThatIsAsked) {
  // A hill, half transparent: where the pieces that it is filled with meet, nothing may show.
  ASSERT_TRUE(files::writeText(folder / "Sprites/Land/Hill.txt",
                               "bone root 0,0\npart hill on root 1\n"
                               "  spot ff0000/50 -80,-80! 0,80 80,-80!\n"));
  draw();
  const Color ground = at({0, 0});
  Tile& sprite = tile(root, {1, 1, 1, 1}, {}, {400, 400});
  // The bare file name is enough, without the folder Land or the ending.
  sprite.sprite = "Hill";
  draw();
  const Color hill = at({0, 0});
  EXPECT_GT(hill.r, 0.4F);
  // Walks down the middle in steps of one unit. Where two pieces overlapped, half transparent red
  // would lie twice and be stronger; a gap would let the ground through.
  for (float y = -150; y <= 140; ++y) EXPECT_NEAR(at({0, y}).r, hill.r, 0.02F) << y;
  // All three points are within the 400 x 400 of the sprite, but above the hill, beside its slope
  // and below its foot.
  for (const Vec2 beside : {Vec2{0, 170}, Vec2{140, 100}, Vec2{0, -170}})
    EXPECT_EQ(at(beside), ground);
  // Another path before the name leads to the same drawing, as the last part is what counts.
  EXPECT_EQ(canvas.pictureSize("UI/Path/Hill"), Vec2(100, 100));
}

TEST_F(CanvasTest, AnOutlineSurroundsItsCharacterEvenly) {
  constexpr int kOutline = 5;
  const GlyphPicture plain = drawGlyph(U'口', 80, true);
  const GlyphPicture wide = outlined(plain, kOutline);
  ASSERT_TRUE(wide.bitmap);
  // The picture grows by the outline on each side: left becomes smaller, while top counts upwards
  // and becomes larger.
  EXPECT_EQ(wide.left, plain.left - kOutline);
  EXPECT_EQ(wide.top, plain.top + kOutline);
  // Along its middle row, from the first covered pixel to the last.
  const auto stretch = [](const SDL_Surface& picture) {
    // Alpha is in the upper eight bits, and half covered counts as covered. The searches have no
    // bound, so the row must hold at least one such pixel.
    const uint32_t* row = rowOf(picture, picture.h / 2);
    int first = 0, last = picture.w - 1;
    while (row[first] >> 24 < 128) ++first;
    while (row[last] >> 24 < 128) --last;
    return std::pair(first, last);
  };
  const auto [first, last] = stretch(*plain.bitmap);
  const auto [wideFirst, wideLast] = stretch(*wide.bitmap);
  // The wide picture starts 5 pixels earlier and so does its outline, which leaves the first index
  // as it was. The last one moves by 5 for the shifted start and 5 for the outline at the right,
  // 10 in all.
  EXPECT_NEAR(wideFirst, first, 1);
  EXPECT_NEAR(wideLast, last + 2 * kOutline, 1);
  // The character is a hollow box, and an outline of 5 must not fill its inside.
  EXPECT_EQ(rowOf(*wide.bitmap, wide.bitmap->h / 2)[wide.bitmap->w / 2] >> 24, 0U);
}

// A picture of four colours: red and green above, blue and white below.
std::vector<uint8_t> quarters() {
  constexpr int kSize = 100;
  std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture{
      SDL_CreateRGBSurfaceWithFormat(0, kSize, kSize, 32, SDL_PIXELFORMAT_ARGB8888),
      SDL_FreeSurface};
  int number = 0;
  for (const uint32_t color : {0xffff0000, 0xff00ff00, 0xff0000ff, 0xffffffff}) {
    // The remainder gives the column and the quotient the row: number 3 is 1 and 1, so the quarter
    // at 50, 50.
    const SDL_Rect quarter{number % 2 * kSize / 2, number / 2 * kSize / 2, kSize / 2, kSize / 2};
    SDL_FillRect(picture.get(), &quarter, color);
    ++number;
  }
  // As large as the unpacked pixels, far more than four plain areas need as PNG. It is cut to the
  // written length below.
  std::vector<uint8_t> png(kSize * kSize * 4);
  SDL_RWops* file = SDL_RWFromMem(png.data(), static_cast<int>(png.size()));
  // The 0 keeps the stream open, because its position is still needed to learn the length.
  IMG_SavePNG_RW(picture.get(), file, 0);
  png.resize(static_cast<std::size_t>(SDL_RWtell(file)));
  SDL_RWclose(file);
  return png;
}

TEST_F(CanvasTest, PicturesAreTurnedStretchedAndMirrored) {
  constexpr Color kWhite{1, 1, 1, 1};
  ASSERT_TRUE(canvas.addPicture("Quarters", quarters()));
  draw();
  Tile& sprite = tile(root, kWhite, {}, {100, 100});
  sprite.sprite = "Quarters";
  // A quarter turn goes against the clock: green moves from the upper right to the upper left, red
  // from there to the lower left. The last case mirrors and stretches at once, so left and right
  // change places.
  const struct {
    Vec3 rotation;
    Vec2 scale;
    Color shown[4];  // at the upper left, upper right, lower left and lower right
  } cases[] = {{{}, {1, 1}, {kRed, kGreen, kBlue, kWhite}},
               {{0, 0, 90}, {1, 1}, {kGreen, kWhite, kRed, kBlue}},
               {{0, 180, 0}, {2.3F, 0.9F}, {kGreen, kRed, kWhite, kBlue}}};
  for (const auto& one : cases) {
    sprite.node().rotation(one.rotation);
    sprite.node().scale({one.scale.x, one.scale.y, 1});
    canvas.changed(sprite);
    draw();
    // The middle of a quarter of the 100 x 100 tile is 25 from its centre. With the last scale
    // this becomes 57.5 and 22.5.
    const Vec2 off{25 * one.scale.x, 25 * one.scale.y};
    const Vec2 points[] = {{-off.x, off.y}, {off.x, off.y}, {-off.x, -off.y}, {off.x, -off.y}};
    for (int i = 0; i < 4; ++i)
      EXPECT_EQ(at(points[i]), one.shown[i])
          << "case " << &one - cases << ", quarter " << i << ": " << at(points[i]).r << ' '
          << at(points[i]).g << ' ' << at(points[i]).b;
  }
}

// In a window several threads paint, and large pictures come later; what is saved is complete.
TEST_F(CanvasTest, AWindowShowsWhatIsSavedWithoutOne) {
  // Lets SDL open windows on a machine without a display. It has to be set before the canvas is
  // made.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .assetFolders = {}});
  // The same world is handed from one canvas to the other. The file's bytes are read at once, so
  // both may use one name.
  const auto pictureOf = [&](Canvas& of) {
    of.show(&world);
    EXPECT_TRUE(of.update());
    of.paint();
    EXPECT_TRUE(of.savePicture(folder / "picture.png"));
    return files::read(folder / "picture.png");
  };
  tile(root, kGreen, {}, {1900, 1000}).sprite = "Frame_Window";
  tile(root, kRed, {100, 200}, {700, 300}).node().rotation({0, 0, 30});
  tile(root, kBlue, {-300, -100}).text = "关羽";
  Tile& shrunk = tile(root, {1, 1, 1, 1}, {500, -300});
  shrunk.sprite = "Icon_关羽";
  shrunk.node().scale({0.7F, 0.7F, 1});
  const auto saved = pictureOf(canvas);  // painted for the first time
  // Compares whole files, so a single pixel that differs is enough to fail.
  EXPECT_EQ(pictureOf(window), saved);
}

// SDL's own renderer stands for a card here: it draws the same triangles.
TEST_F(CanvasTest, AGraphicsCardShowsWhatTheProcessorDoes) {
  // 800 units long and 18 high at its blunt end, running to a point: a shape whose edges are
  // nearly flat.
  struct Needle : Tile {
    void draw(Painter& painter) override {
      painter.polygon(std::array{Vec2{-400, -9}, Vec2{400, 0}, Vec2{-400, 9}}, color());
    }
  };
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  // Must be set while the canvas is made, and is taken back right after, so that later windows
  // choose as usual.
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
  Canvas card({.title = "", .width = 960, .height = 540, .assetFolders = {}});
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, nullptr);
  // Both pictures must have the same size, as they are compared block by block.
  canvas.resize(960, 540);
  tile(root, {1, 1, 1, 1}, {}, {1500, 900}).sprite = "Frame_Window";
  Node& list = *root.addChild("list");
  list.add<Panel>().clipSize({500, 300});
  tile(list, kRed, {200, 100}, {400, 300}).node().rotation({0, 0, 30});
  tile(root, kBlue, {-300, -100}).text = "关羽张飞";
  root.addChild("needle")->add<Needle>().color(kBlue);
  draw();
  // The fixture gives its picture away here, so at() must not be used again before another draw().
  const Bitmap processor = asBitmap(picture.release());
  card.show(&world);
  ASSERT_TRUE(card.savePicture(folder / "card.png"));
  const Bitmap drawn = asBitmap(IMG_Load((folder / "card.png").c_str()));
  // It is a pixel off here and there, so that small blocks are compared.
  constexpr int kBlock = 30;
  // The mean of one channel in a block. Dividing twice by 30 is dividing by its 900 pixels, and
  // 960 x 540 is exactly 32 x 18 blocks, so no block reaches over the edge.
  const auto sumOf = [](const Bitmap& of, int left, int top, int part) {
    int sum = 0;
    for (int y = top; y < top + kBlock; ++y)
      for (int x = left; x < left + kBlock; ++x) sum += rowOf(*of, y)[x] >> part & 255;
    return sum / kBlock / kBlock;
  };
  for (int y = 0; y < drawn->h; y += kBlock)
    for (int x = 0; x < drawn->w; x += kBlock)
      for (const int part : {0, 8, 16})
        ASSERT_NEAR(sumOf(drawn, x, y, part), sumOf(processor, x, y, part), 20) << x << ", " << y;
}

// It paints only what has changed, which must not be seen.
TEST_F(CanvasTest, AWindowShowsEveryChange) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .width = 1000, .height = 700, .assetFolders = {}});
  // A world of its own, made with the window as its canvas, so no show() is needed.
  World shown{clock, types, templates, window};
  ASSERT_TRUE(window.addPicture("Quarters", quarters()));
  tile(shown.root(), kBlue, {}, {1500, 900});
  Node& list = *shown.root().addChild("list");
  Panel& panel = list.add<Panel>();
  panel.clipSize({500, 300});
  Tile& inList = tile(list, {1, 1, 1, 1}, {13, 7}, {700, 200});
  inList.sprite = "Quarters";
  Tile& plain = tile(shown.root(), kRed.withAlpha(0.7F), {-300, 100}, {333, 77});
  Tile& words = tile(shown.root(), kGreen, {100, 200});
  words.text = "关羽";
  // The changes build on one another, each meeting the finished picture of the one before. The
  // empty one comes first and checks the first painting. No entry may use the plain tile after the
  // one that destroys it.
  const std::vector<std::function<void()>> changes{
      [] {},
      [&] { plain.node().position({-290.4F, 120}); },
      [&] { plain.node().rotation({0, 0, 33}); },
      [&] { inList.node().rotation({0, 0, 10}); },
      [&] { panel.clipOffset({40, 30}); },
      [&] { inList.node().scale({0.3F, 1.7F, 1}); },
      [&] { plain.color(kGreen); },
      [&] { plain.alpha(0.3F); },
      [&] {
        // The text is a plain field, so the window has to be told.
        words.text = "张飞大战吕布";
        window.changed(words);
      },
      [&] { words.node().siblingIndex(0); },
      [&] { window.addPicture("Quarters", quarters()); },
      [&] { window.resize(900, 800); },
      [&] { loseContent(window); },
      [&] { plain.node().destroy(); },
      [&] { list.active(false); }};
  for (const auto& change : changes) {
    change();
    EXPECT_EQ(errorOf(window), 0) << "change " << &change - changes.data();
  }
}

// What goes round is painted from kept pictures after a while, above a ground that is kept too.
TEST_F(CanvasTest, AWindowShowsWhatGoesRoundAsItIs) {
  struct Dancer : Tile {
    // Also a plain field, which is why the loop below reports the dancer in each step.
    float turn = 0;
    bool livens() const override { return true; }
    void draw(Painter& painter) override {
      // Turns what is painted until pop() and not the node, so the widget itself changes with each
      // step.
      painter.push(Matrix::place({}, turn, {1, 1}));
      for (const float size : {190.0F, 150.0F, 110.0F})
        painter.box(Rect::around({}, {size, size / 2}), color().withAlpha(size / 200), size / 5);
      painter.glow({40, 40}, 60, kGreen);
      painter.text("舞", {-20, 0}, {.font = 40, .color = kRed, .outline = kGreen});
      painter.pop();
    }
  };
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .width = 1000, .height = 700, .assetFolders = {}});
  World shown{clock, types, templates, window};
  Tile& ground = tile(shown.root(), kBlue, {}, {700, 400});
  Dancer& dancer = shown.root().addChild("dancer")->add<Dancer>();
  tile(shown.root(), kRed.withAlpha(0.5F), {50, 0}, {60, 300});
  // The turn goes through 0, 30 and 60 degrees, so each comes back four times and can be taken
  // from what was kept. At step 7 the ground gets another colour and at step 9 the window another
  // size, after which old pictures would be wrong.
  for (int step = 0; step < 12; ++step) {
    if (step == 7) ground.color(kGreen);
    if (step == 9) window.resize(900, 800);
    dancer.turn = static_cast<float>(step % 3 * 30);
    window.changed(dancer);
    // Two steps of 255 are allowed, unlike the exact comparison for things that stand still.
    EXPECT_LE(errorOf(window), 2) << "step " << step;
  }
}

TEST_F(CanvasTest, AWindowIsPaintedAgainWhenALargePictureHasCome) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .assetFolders = {}});
  window.show(&world);
  tile(root, {1, 1, 1, 1}, {}, {1920, 1080}).sprite = "Bg_Paper";
  while (window.update()) window.paint();
  const auto start = std::chrono::steady_clock::now();
  // The picture comes at a time of its own, so the test keeps asking, with a limit of 30 seconds
  // instead of waiting forever.
  while (!window.update() && std::chrono::steady_clock::now() - start < std::chrono::seconds(30))
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  // The loop has asked already and not painted, so the answer must still be yes. It turns to no
  // after paint().
  EXPECT_TRUE(window.update());
  window.paint();
  EXPECT_FALSE(window.update());
}

// Nothing is painted for the sizes that the window has while its corner is dragged.
TEST_F(CanvasTest, AWindowShowsItsPicturesStretchedUntilItsCornerIsLetGo) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .width = 600, .height = 400, .assetFolders = {}});
  window.show(&world);
  tile(root, {1, 1, 1, 1}, {}, {1920, 1080}).sprite = "Frame_Window";
  tile(root, kRed, {-900, 0}).text = "三国";
  EXPECT_EQ(errorOf(window), 0);
  // Counts the different colours in the middle row. An emptied window would have a single one, a
  // stretched picture keeps most of them.
  const auto looks = [&] {  // from side to side
    const SDL_Surface& now = *SDL_GetWindowSurface(window.window());
    std::set<uint32_t> colours;
    for (int x = 0; x < now.w; ++x) colours.insert(rowOf(now, now.h / 2)[x]);
    return colours.size();
  };
  const std::size_t before = looks();
  for (int step = 1; step <= 10; ++step) {
    // From 580 x 405 to 400 x 450, so the shape changes as well as the size.
    SDL_SetWindowSize(window.window(), 600 - 20 * step, 400 + 5 * step);
    EXPECT_TRUE(window.update());
    window.paint();
    EXPECT_GT(looks(), before / 2) << "step " << step;
  }
  // Updating until nothing is left ends with a picture painted for the final size, no longer a
  // stretched one.
  EXPECT_EQ(errorOf(window), 0);
}

TEST_F(CanvasTest, APageIsSeenWhenAllOfItIsThere) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .width = 640, .height = 360, .assetFolders = {}});
  World page{clock, types, templates, window};
  tile(page.root(), kRed, {}, {1920, 1080});
  EXPECT_EQ(errorOf(window), 0);
  // The bytes of the whole surface, so that two moments are equal just when nothing at all has
  // changed on it.
  const auto shown = [&] {
    const SDL_Surface& now = *SDL_GetWindowSurface(window.window());
    const auto* pixels = static_cast<const char*>(now.pixels);
    return std::string(pixels, pixels + static_cast<std::ptrdiff_t>(now.pitch) * now.h);
  };
  // Starts with the old page, which therefore counts as one of the two pictures allowed in the
  // end.
  std::set<std::string> seen{shown()};
  tile(page.root(), {1, 1, 1, 1}, {}, {1500, 900}).sprite = "Frame_Window";
  window.comesWhole(8);
  // Seven frames, fewer than the 8 given to comesWhole(). Whatever is visible after each is
  // collected, so a page with half of its parts would be a third picture.
  for (int frame = 0; frame < 7; ++frame) {
    window.update();
    window.paint();
    seen.insert(shown());
  }
  EXPECT_EQ(errorOf(window), 0);
  seen.insert(shown());
  EXPECT_EQ(seen.size(), 2U) << "the frame before, and the whole page";
}

TEST_F(CanvasTest, ManyNewCharactersComeOneFrameAfterTheOther) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Canvas window({.title = "", .assetFolders = {}});
  window.show(&world);
  Tile& page = tile(root, kRed);
  // A thousand different characters in a row, so none can be reused from an earlier one.
  for (char32_t character = U'一'; character < U'一' + 1000; ++character)
    appendCharacter(page.text, character);
  int frames = 0;
  for (; window.update(); ++frames) window.paint();
  // With everything done in the first frame this would be 1, and that frame would be a long one.
  EXPECT_GT(frames, 1);
}

TEST_F(CanvasTest, BrokenPicturesAreRefused) {
  const std::vector<uint8_t> noPicture(100, 7);
  EXPECT_FALSE(canvas.addPicture("Icon_1", noPicture));
  // A refused picture must not leave its name behind.
  EXPECT_FALSE(canvas.hasPicture("Icon_1"));
  EXPECT_EQ(canvas.pictureSize("nothing"), Vec2());
}

// A few bytes may state a picture of many gigabytes.
TEST_F(CanvasTest, HugePicturesAreNotEvenUnpacked) {
  const auto add = [this](std::string_view content) {
    return canvas.addPicture("x",
                             {reinterpret_cast<const uint8_t*>(content.data()), content.size()});
  };
  using namespace std::string_literals;
  // The suffix s keeps the zero bytes; as a plain C string the text would end at the first of
  // them. These are headers alone, with no pixels after them, so a refusal has to come from the
  // size that they state.
  const std::string png = "\x89PNG\r\n\x1A\n\0\0\0\rIHDR"s;
  const std::string jpeg = "\xFF\xD8\xFF\xE0\0\4ab\xFF\xC2\0\x11\b"s;
  const std::string svg =
      "<svg xmlns='http://www.w3.org/2000/svg' width='{0}' height='9'>"
      "<svg width='30000' height='30000'/></svg>";
  EXPECT_FALSE(add(png + "\0\1\0\0\0\1\0\0\b\2\0\0\0"s));
  EXPECT_FALSE(add(jpeg + "\xFF\xFF\xFF\xFF\1"s));
  // Refused for its stated width, though it is just 9 high. The same text with a width of 8 is
  // accepted below, so the huge rectangle inside does not matter.
  EXPECT_FALSE(add(formatted(svg, 5000)));
  EXPECT_TRUE(add(formatted(svg, 8)));
  EXPECT_LE(canvas.pictureSize("x").x, 8);
}

}  // namespace
}  // namespace engine
