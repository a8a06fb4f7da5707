// How pages fill screens of another shape than the one they are laid out for.
#pragma once

#include "engine/draw/canvas.h"
#include "engine/ui/widget.h"
#include "framework/engine.h"

// How the screen differs from the design size. The canvas shows all of the design area on every
// screen; what is left over lies above and below it, or at its sides.
class ScreenControl {
 public:
  static ScreenControl& Instance();

  void f_InitScreenDesign(float DesignScreenWidth, float DesignScreenHeight);
  float mScaleRatio() const;     // wider than the design: by how much, else 1
  float mFunctionRatio() const;  // narrower: the share of the width that is left, else 1
  float mWidthRatio() const;
  float mHeghtRatio() const;

 private:
  float shapeRatio() const;

  Vec2 design_{Canvas::kDesignWidth, Canvas::kDesignHeight};
};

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
