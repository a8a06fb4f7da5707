// How pages fill screens of another shape than the one they are laid out for.
#pragma once

#include "engine/ui/widget.h"
#include "framework/engine.h"

// Does its work when it is made, and again when the window has changed its shape.
class FollowsScreen : public Component {
 public:
  virtual void f_RunScript() = 0;
  void onCreate() override;
  void onFrame() final;

 private:
  Rect seen_;
};

enum class ScreenAdaptiveType { Background, Function, DragScrollVertical };
constexpr const char* enumNames(ScreenAdaptiveType) {
  return "background function drag-scroll-vertical";
}

// background: covers the whole screen. function: stays as it is. drag-scroll-vertical: the scroll
// view below it gets the height that a narrower screen has to spare.
//   <sprite sprite="Bg_Hall" class="ScreenAdaptive" m_type="background"/>
class ScreenAdaptive : public FollowsScreen {
 public:
  void f_RunScript() override;
  void onCreate() override;

  ScreenAdaptiveType m_type = ScreenAdaptiveType::Function;
  FIELDS(m_type)

 private:
  Vec3 awakeScale_;
  Vec2 scrollSize_;
};

// Keeps its object as far from an edge or corner of the screen as it is from that of the design
// area.
//   <node class="ScreenEdge" edge="top-left"> <button .../> </node>
class ScreenEdge : public FollowsScreen {
 public:
  void f_RunScript() override;
  void onCreate() override;

  Pivot edge = Pivot::Top;
  FIELDS(edge)

 private:
  Vec3 place_;
};
