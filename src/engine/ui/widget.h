// Base of everything that is drawn: size, tint and its place in the one drawing order.
#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/vec.h"
#include "engine/scene/component.h"

namespace engine {

class Painter;    // draw/painter.h
class Recording;  // draw/recording.h

// Where the object's position lies in the widget's rectangle.
enum class Pivot { Centre, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };
constexpr const char* enumNames(Pivot) {
  return "centre left right top bottom top-left top-right bottom-left bottom-right";
}

// Share of a rectangle that lies left of and below its pivot.
constexpr Vec2 pivotShare(Pivot pivot) {
  constexpr Vec2 kShares[] = {{0.5F, 0.5F}, {0, 0.5F}, {1, 0.5F}, {0.5F, 1}, {0.5F, 0},
                              {0, 1},       {1, 1},    {0, 0},    {1, 0}};
  return kShares[static_cast<int>(pivot)];
}

// Above others is what has the higher sorting order, then the higher panel depth, then the higher
// depth of its own, then what stands later in the tree. The same order decides who is touched.
class Widget : public Component {
 public:
  virtual Vec2 size() const { return size_; }
  virtual void size(Vec2 size) { set(size_, size); }
  float width() const { return size().x; }
  void width(float width) { this->size({width, size().y}); }
  float height() const { return size().y; }
  void height(float height) { this->size({size().x, height}); }
  Pivot pivot() const { return pivot_; }
  void pivot(Pivot pivot) { set(pivot_, pivot); }
  int depth() const { return depth_; }
  void depth(int depth);
  Color color() const { return color_; }  // tint; its alpha fades what is below it too
  void color(Color color);
  float alpha() const { return color_.a; }
  void alpha(float alpha);
  bool visible() const { return visible_; }  // drawn or not, while the object stays active
  void visible(bool visible) { set(visible_, visible); }
  // Added to that of its panel; figures and effects have one of their own.
  virtual int sortingOrder() const { return 0; }
  virtual bool livens() const { return false; }  // moves in most frames

  Rect localRect() const;  // around the object's position, by the pivot
  Rect worldRect() const;  // what it covers on the screen

  // Draws itself in its own coordinates and with its own colour; place, clipping and the fading of
  // what is above it come on top. Called again only after changed().
  virtual void draw(Painter&) {}

  void onFieldsSet() override;

  FIELDS(size_, pivot_, depth_, color_, visible_)

 protected:
  // Sets a field that changes what is drawn.
  template <class T>
  void set(T& field, std::type_identity_t<T> value) {
    if (field == value) return;
    field = std::move(value);
    changed();
  }
  void changed();  // what it draws is out of date

  Vec2 size_{100, 100};
  Pivot pivot_ = Pivot::Centre;
  int depth_ = 0;
  Color color_;
  bool visible_ = true;

 private:
  friend class Canvas;
  std::shared_ptr<Recording> recording_;  // what it drew last
  bool outdated_ = true;
};

}  // namespace engine
