// Counts frames and what is on the screen.
#include "framework/ui/game_static.h"

#include "engine/app/app.h"
#include "engine/draw/canvas.h"
#include "engine/ui/figure.h"

void ccGameStatic::onCreate() {
  constexpr Vec2 kOffset{10, -5}, kSize{400, 300};
  constexpr int kAboveAll = 1'000'000;
  const Rect screen = App::get().canvas().visibleArea();
  const Handle<Node> object = node().addChild("Statistics");
  object->worldPosition(Vec2{screen.left, screen.top} + kOffset);
  label_ = &object->add<Label>();
  label_->pivot(Pivot::TopLeft);
  label_->align(Align::Left);
  label_->size(kSize);
  label_->depth(kAboveAll);
}

// The text is made anew only when the countdown runs out; then the sums start from zero.
void ccGameStatic::onFrame() {
  const Clock& clock = world().clock();
  countdown_ -= clock.frameTime();
  // At time scale 1 a frame of 0.02 s adds 50. A frame time of zero would divide by zero, so such
  // a frame adds nothing, but it still counts in frames_.
  if (clock.frameTime() > 0) rates_ += clock.timeScale() / clock.frameTime();
  ++frames_;
  if (countdown_ > 0) return;
  label_->text(count());
  countdown_ = updateInterval;
  rates_ = 0;
  frames_ = 0;
}

std::string ccGameStatic::count() const {
  constexpr int kVertices = 4, kTriangles = 2;
  int effects = 0, figures = 0, others = 0;
  for (const Widget* widget : App::get().canvas().order()) {
    if (dynamic_cast<const Effect*>(widget)) ++effects;
    ++(dynamic_cast<const Figure*>(widget) ? figures : others);
  }
  // An effect is in this sum as well, as a figure or as another widget. Ten widgets with three
  // figures give 40 vertices and 20 triangles, m 14 and s 6.
  const int all = figures + others;
  // A line that is switched off stays empty, so that the others keep their places.
  std::string text;
  const auto line = [&](bool isShown, std::string_view pattern, auto... values) {
    if (isShown) text += formatted(pattern, values...);
    text += "\n";
  };
  // onFrame raises frames_ before it calls this, so the divisor is at least 1.
  line(isFpsShown, "FPS: {0:f2}", rates_ / frames_);
  line(isPaticleCountShown, "Paticle count: {0}", effects);
  line(isVerticesShown, "vertices: {0}", all * kVertices);
  line(isTrianglesShown, "triangles: {0}(m: {1}; s: {2})", all * kTriangles, others * kTriangles,
       figures * kTriangles);
  line(isMeshesShown, "meshes: {0}", all);
  return text;
}
