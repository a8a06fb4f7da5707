// Layouts: a grid puts its children into equal cells, a table one behind the other by their sizes.
#pragma once

#include <vector>

#include "engine/ui/widget.h"

namespace engine {

// What grids and tables have in common. Hidden children take no place.
class Layout : public Component {
 public:
  bool enabled() const { return enabled_; }  // off: lays out only when told to do it at once
  void enabled(bool enabled) { enabled_ = enabled; }
  Pivot pivot() const { return pivot_; }  // where the object lies in the whole of its children
  void pivot(Pivot pivot) { pivot_ = pivot; }
  void layOut();      // at once
  void layOutSoon();  // before the next frame is drawn

  void onShow() override;  // lays out when switched on

  FIELDS(enabled_, pivot_)

 protected:
  virtual void place(const std::vector<Handle<Node>>& children) = 0;

 private:
  bool enabled_ = true;
  Pivot pivot_ = Pivot::TopLeft;
  bool waiting_ = false;
};

// Left to right, then down.
class Grid : public Layout {
 public:
  // perLine: 0 = one endless line; cell: its size
  FIELDS_AFTER(Layout, perLine_, cell_)

 protected:
  void place(const std::vector<Handle<Node>>& children) override;

 private:
  int perLine_ = 0;
  Vec2 cell_{200, 200};
};

class Table : public Layout {
 public:
  Vec2 size() const { return size_; }  // of all children after the last layout

  // padding: around each child; columns 0 = all in one row
  FIELDS_AFTER(Layout, columns_, padding_)

 protected:
  void place(const std::vector<Handle<Node>>& children) override;

 private:
  int columns_ = 1;
  Vec2 padding_;
  Vec2 size_;
};

}  // namespace engine
