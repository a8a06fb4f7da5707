/*
 * Turns the tree of a world into a flat list of places, each with its matrix, alpha and clip
 * worked out, and a second list of widgets in painting order. Changes only leave marks: on a
 * widget, on a moved place, or on the whole order. update() works these off, lets outdated widgets
 * draw into their recordings and tells whether a new frame is needed. paint() then plays the
 * recordings on the screen, using the lists as they stand, so update() has to come first.
 */
#include "engine/draw/canvas.h"

#include "engine/core/log.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recording.h"
#include "engine/draw/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/panel.h"

namespace engine {

namespace {

// Large enough to stand for no clipping at all.
constexpr float kEverywhere = 1e9F;
constexpr float kDegree = 0.017453292519943295F;

// Flattens the turns in depth into the matrix: 60 degrees about y halves the width, as the cosine
// is 0.5, and 180 degrees gives -1, the mirror image.
Matrix placement(const Node& node) {
  const Vec3 turn = node.rotation();
  Matrix matrix = Matrix::place(node.position().xy(), turn.z, node.scale().xy());
  // Turning about y or x narrows what is seen of it on a flat screen, and half a turn mirrors it.
  if (turn.y != 0) matrix.xx *= std::cos(turn.y * kDegree), matrix.xy *= std::cos(turn.y * kDegree);
  if (turn.x != 0) matrix.yx *= std::cos(turn.x * kDegree), matrix.yy *= std::cos(turn.x * kDegree);
  return matrix;
}

}  // namespace

// Places lie in tree order, parents before children, so an object and all below it fill one
// unbroken stretch. For a root at 0, its child at 1, a grandchild at 2 and another child at 3, the
// first child's end is 3.
struct Canvas::Place {
  Node* node = nullptr;
  int above = -1;  // its parent's place
  int end = 0;     // the first place that is not below it
  Panel* panel = nullptr;
  Widget* widget = nullptr;  // the first one of the object: its alpha fades what is below
  Matrix matrix;
  // The first goes to the object's own recordings, the second is what its children start from.
  float alpha = 1, alphaBelow = 1;
  Rect clip{-kEverywhere, -kEverywhere, kEverywhere, kEverywhere};
  int sortingOrder = 0, panelDepth = 0;
};

Canvas::Canvas(Options options) : screen_(std::make_unique<Screen>(std::move(options))) {}

// Stands here because Screen has to be a complete type where its unique_ptr is destroyed.
Canvas::~Canvas() = default;

void Canvas::show(World* world) {
  world_ = world;
  reordered_ = true;
}

// Needs both marks: update() skips the whole search without the canvas's own, and skips this
// widget without the other.
void Canvas::changed(Widget& widget) {
  widget.outdated_ = true;
  outdated_ = true;
}

void Canvas::moved(Node& object) {
  if (reordered_) return;  // everything gets its place anew
  const int place = object.canvasPlace_;
  // An object keeps its old number when it is no longer listed, and that number may by now belong
  // to another. So the place must point back to this very object.
  if (place < 0 || place >= std::ssize(places_) || places_[place].node != &object) return;
  // Leaves out repeats only when they follow each other. Others merely cost a second calculation.
  if (moved_.empty() || moved_.back() != place) moved_.push_back(place);
}

void Canvas::reordered() {
  reordered_ = true;
}

void Canvas::arrange() {
  if (reordered_) {
    reordered_ = false;
    places_.clear();
    order_.clear();
    if (world_) {
      // Listed before kept_, so widgets under kept_ get the higher tree places.
      list(*world_->root_, -1);
      list(*world_->kept_, -1);
    }
    // Needs the finished list, since the ranks are read from the places.
    rank();
    outdated_ = unpainted_ = true;
  } else {
    // Parents have lower numbers, so each place finds its parent's already renewed. If a child was
    // noted before its parent, the parent's turn does it again. The painting order is not renewed
    // here: a change of sorting order or depth has to go through reordered().
    for (const int top : moved_)
      for (int i = top; i < places_[top].end; ++i) place(i);
    unpainted_ = unpainted_ || !moved_.empty();
  }
  // Holds numbers of places, which mean nothing after a rebuild, so it is emptied on both ways.
  moved_.clear();
}

void Canvas::list(Node& node, int above) {
  // Leaves out everything below as well, whether or not the children are active themselves.
  if (!node.active_) return;
  const int index = static_cast<int>(places_.size());
  node.canvasPlace_ = index;
  // This reference is good only until the children are listed, because the vector may then move.
  // That is why end is set through the index below. The matrix and clip given here are overwritten
  // by place().
  Place& added =
      places_.emplace_back(Place{.node = &node, .above = above, .matrix = {}, .clip = {}});
  for (const auto& component : node.components_) {
    if (component->type_->isWidget) {
      auto* widget = static_cast<Widget*>(component.get());
      order_.push_back(widget);
      if (!added.widget) added.widget = widget;
    } else if (component->type_->isPanel) {
      added.panel = static_cast<Panel*>(component.get());
    }
  }
  // Has to come before the children, which build on this result.
  place(index);
  for (const auto& child : node.children_) list(*child, index);
  places_[index].end = static_cast<int>(places_.size());
}

void Canvas::place(std::size_t index) {
  // Serves as the parent of the topmost objects: full alpha, no clipping, order 0.
  static const Place kScreen;
  Place& place = places_[index];
  const Place& above = place.above < 0 ? kScreen : places_[place.above];
  place.matrix = above.matrix * placement(*place.node);
  place.alpha = above.alphaBelow;
  place.clip = above.clip;
  place.sortingOrder = above.sortingOrder;
  place.panelDepth = above.panelDepth;
  if (const Panel* panel = place.panel) {
    // Alphas multiply on the way down: 0.5 from above and a panel of 0.5 give 0.25, and a widget
    // of 0.5 leaves 0.125 for the children.
    place.alpha *= panel->alpha();
    place.sortingOrder += panel->sortingOrder();
    place.panelDepth += panel->depth();
    // Needs the finished matrix. The clip stays an upright rectangle, so a turned panel cuts at
    // the box around its corners. Nested panels can only narrow it.
    if (panel->clips())
      place.clip = place.clip.common(
          panel->clipRect().in([&](Vec2 corner) { return place.matrix.apply(corner); }));
  }
  place.alphaBelow = place.widget ? place.alpha * place.widget->alpha() : place.alpha;
}

void Canvas::rank() {
  std::vector<std::pair<Rank, Widget*>> ranks;
  ranks.reserve(order_.size());
  for (Widget* widget : order_) {
    const int inTree = widget->node().canvasPlace_;
    const Place& place = places_[inTree];
    ranks.push_back(
        {{place.sortingOrder + widget->sortingOrder(), place.panelDepth, widget->depth(), inTree},
         widget});
  }
  // Leaves the pointer out of the comparison, so addresses have no say. Widgets of one object with
  // equal depths tie, and the stable sort keeps them in the order of their components.
  const auto rankOf = [](const auto& entry) { return entry.first; };
  if (std::ranges::is_sorted(ranks, {}, rankOf)) return;
  std::ranges::stable_sort(ranks, {}, rankOf);
  std::ranges::transform(ranks, order_.begin(), [](const auto& entry) { return entry.second; });
}

bool Canvas::update() {
  arrange();
  if (outdated_) {
    // Marks are cleared before drawing, here and for each widget, so a change reported while a
    // widget draws is kept for the next update().
    outdated_ = false;
    for (std::size_t i = 0; i < order_.size(); ++i) {
      Widget& widget = *order_[i];
      if (!widget.outdated_) continue;
      widget.outdated_ = false;
      unpainted_ = true;
      if (!widget.recording_) widget.recording_ = std::make_shared<Recording>();
      // Also happens for a widget that is not visible; its empty recording makes draw() pass over
      // it.
      widget.recording_->clear();
      guarded(widget.name(), [&] {
        if (widget.visible()) widget.draw(*widget.recording_);
      });
    }
  }
  if (screen_->exposed()) unpainted_ = true;
  // Stays true over further calls until paint() has run.
  return unpainted_;
}

void Canvas::paint() {
  // Cleared even without a window, or update() would ask for a frame for ever.
  unpainted_ = false;
  if (!screen_->window()) return;
  draw(false);
  screen_->present();
}

void Canvas::comesWhole(int mostFrames) {
  screen_->comesWhole(mostFrames);
}

bool Canvas::showsLastFrame() const {
  return screen_->showsLastFrame();
}

void Canvas::draw(bool toSave) {
  screen_->begin(toSave);
  for (const Widget* widget : order_) {
    const Place& place = places_[widget->node().canvasPlace_];
    // Skips what would leave no trace, including widgets that have not been recorded yet.
    if (place.alpha <= 0 || !widget->recording_ || widget->recording_->steps().empty()) continue;
    if (widget->livens()) screen_->groundEnds();
    screen_->clip(place.clip);
    screen_->play(*widget->recording_, place.matrix, place.alpha);
  }
}

bool Canvas::savePicture(const std::filesystem::path& pngFile) {
  // Brings recordings and places up to date for the file. The mark for the window stays set, so
  // its own frame still follows.
  update();
  if (!screen_->draws()) return false;
  draw(true);
  return screen_->save(pngFile);
}

void Canvas::windowIcon(std::string_view look) {
  screen_->icon(look);
}

std::span<Widget* const> Canvas::order() {
  // Makes pending changes count first. The span is good only until the order is built anew.
  arrange();
  return order_;
}

SDL_Window* Canvas::window() const {
  return screen_->window();
}

Vec2 Canvas::screenSize() const {
  return screen_->size();
}

void Canvas::resize(int width, int height) {
  screen_->resize(width, height);
  // The places stay as they are; only the frame has to be painted again.
  unpainted_ = true;
}

Rect Canvas::visibleArea() const {
  return screen_->visibleArea();
}

Vec2 Canvas::fromScreen(Vec2 pixel) const {
  return screen_->fromPixel(pixel);
}

bool Canvas::addPicture(std::string name, std::span<const uint8_t> content) {
  // Set whatever add() returns, since recordings already made may use this name.
  unpainted_ = true;
  return screen_->pictures().add(std::move(name), content);
}

bool Canvas::hasPicture(std::string_view name) const {
  return screen_->pictures().has(name);
}

Vec2 Canvas::pictureSize(std::string_view name) const {
  return screen_->pictures().size(name);
}

}  // namespace engine
