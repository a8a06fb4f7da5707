// Forwards what a person does to an object: to callbacks, or as a command to a page.
#pragma once

#include "engine/scene/node.h"
#include "engine/ui/touch.h"
#include "framework/engine.h"

// The object that was touched and the values of the event. A handler may take fewer of them.
using VoidDelegate = Callback<Node&>;
using VoidDelegateV2 = Callback<Node&, const Arg&, const Arg&>;
using BoolDelegate = Callback<Node&, bool>;
using FloatDelegate = Callback<Node&, float>;
using VectorDelegate = Callback<Node&, Vec2>;
using ObjectDelegate = Callback<Node&, Node&>;
using KeyCodeDelegate = Callback<Node&, const KeyName&>;

// Clicks and presses are signs of life of the player, and pass the page manager's click guard. An
// object has one handler for each of them; a new one takes the old one's place.
class ccUIEventListener : public TouchTaker {
 public:
  // That of the object, added when it has none.
  static ccUIEventListener& Get(Node& object);

  // The handler gets the object and the two values.
  void f_RegClick(VoidDelegateV2 callback, Arg data1 = {}, Arg data2 = {});
  // The handler gets the object, whether it is pressed now, and the value.
  void f_RegPress(VoidDelegateV2 callback, Arg data1 = {});

  // Where a click without a handler goes: a command to a page. Templates can set it:
  //   <button class="ccUIEventListener" m_strRecvMonoName="ShopPage" m_strMsgType="UI_OPEN"/>
  std::string m_strRecvMonoName, m_strMsgType;
  Arg m_oData;
  FIELDS(m_strRecvMonoName, m_strMsgType)

  // Handlers of the other events.
  VoidDelegate submitted, doubleClicked, dragStarted, dragEnded;
  BoolDelegate hovered, selected, tooltipShown;
  FloatDelegate scrolled;
  VectorDelegate dragged;
  ObjectDelegate draggedOver, draggedOut, dropped;
  KeyCodeDelegate keyPressed;

  void onClick() override;
  void onPress(bool pressed) override;
  void onSubmit() override { submitted(node()); }
  void onDoubleClick() override { doubleClicked(node()); }
  void onHover(bool over) override { hovered(node(), over); }
  void onSelect(bool on) override { selected(node(), on); }
  void onScroll(float delta) override { scrolled(node(), delta); }
  void onDragStart() override { dragStarted(node()); }
  void onDrag(Vec2 delta) override { dragged(node(), delta); }
  void onDragOver(Node& other) override { draggedOver(node(), other); }
  void onDragOut(Node& other) override { draggedOut(node(), other); }
  void onDragEnd() override { dragEnded(node()); }
  void onDrop(Node& other) override { dropped(node(), other); }
  void onKey(const KeyName& key) override { keyPressed(node(), key); }
  void onTooltip(bool show) override { tooltipShown(node(), show); }

 private:
  struct Handler {
    VoidDelegateV2 callback;
    Arg data1, data2;
  };

  Handler click_, press_;
  bool isPressed_ = false;
};
