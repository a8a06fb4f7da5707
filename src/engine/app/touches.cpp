// Finds the object that a touch meets, and tells its takers what happens to it.
#include "engine/app/touches.h"

#include <SDL.h>

#include <algorithm>

#include "engine/core/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

namespace engine {

namespace {

constexpr float kDragThreshold = 12;
constexpr double kDoubleClick = 0.35;
constexpr double kTooltipAfter = 0.8;  // seconds that the pointer rests on an object

// Shift changes what these do. With others it is often still held from the last character.
constexpr SDL_Keycode kShifted[] = {SDLK_TAB,   SDLK_SPACE, SDLK_LEFT,
                                    SDLK_RIGHT, SDLK_HOME,  SDLK_END};

// "Ctrl+A", "Shift+Left", "Return".
KeyName nameOf(const SDL_Keysym& key) {
  KeyName name = SDL_GetKeyName(key.sym);
  if (key.sym == SDLK_KP_ENTER) name = "Return";
  if (key.sym == SDLK_AC_BACK) name = "Escape";
  if ((key.mod & KMOD_SHIFT) && std::ranges::find(kShifted, key.sym) != std::end(kShifted))
    name = "Shift+" + name;
  if (key.mod & KMOD_ALT) name = "Alt+" + name;
  if (key.mod & (KMOD_CTRL | KMOD_GUI)) name = "Ctrl+" + name;
  return name;
}

// What one component raises is logged with its name; the others hear of the event all the same.
template <class T, class Call>
void tell(const Handle<T>& component, Call&& call) {
  if (component)
    guarded(typeName(typeid(*component)) + " (" + component->name() + ")",
            [&] { call(*component); });
}

template <class Call>
void tellTakers(const Handle<Node>& object, Call&& call) {
  if (!object) return;
  for (const Handle<TouchTaker>& taker : object->all<TouchTaker>()) tell(taker, call);
}

bool passesDrags(const Handle<Node>& object) {
  return std::ranges::all_of(object->all<TouchTaker>(),
                             [](const auto& taker) { return taker->passesDrags(); });
}

// Enabled scroll views on and above an object, innermost first.
std::vector<Handle<ScrollView>> scrollViewsAbove(Handle<Node> object) {
  std::vector<Handle<ScrollView>> all;
  if (!object || !passesDrags(object)) return all;
  for (; object; object = object->parent())
    if (const Handle<ScrollView> view = object->get<ScrollView>(); view && view->enabled())
      all.push_back(view);
  return all;
}

}  // namespace

Touches::Touches(World& world) : world_(world) {
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else long ones come in pieces
  startInputMethod();
}

Handle<Node> Touches::objectAt(Vec2 point, const Node* except) const {
  struct Hit {
    Node* object;
    bool hasWidget;
    bool placed = false;
  };
  std::vector<Hit> hits;
  for (const TouchArea* area : TouchArea::shown()) {
    Node& object = area->node();
    if (area->enabled() && !(except && object.isBelow(*except)) && area->contains(point))
      hits.push_back({&object, object.has<Widget>()});
  }
  if (hits.size() == 1) return hits.front().object;

  // An object without a widget lies where the lowest widget below it does, but under that.
  Node* top = hits.empty() ? nullptr : hits.front().object;
  for (const Widget* widget : world_.canvas().order()) {
    const Widget* at = nullptr;
    for (Hit& hit : hits) {
      if (hit.placed) continue;
      hit.placed =
          hit.hasWidget ? &widget->node() == hit.object : widget->node().isBelow(*hit.object);
      if (!hit.placed || (at == widget && top->isBelow(*hit.object))) continue;
      top = hit.object;
      at = widget;
    }
  }
  return top;
}

void Touches::press(Vec2 point) {
  if (pressed_) release(pointer_);
  hover(objectAt(point));
  pointer_ = pressedAt_ = point;
  pressed_ = true;
  touched_ = hovered_;
  restsSince_ = world_.clock().realTime();
  const bool goesOn = isButtonOfField(touched_);
  select(goesOn ? nullptr : touched_);  // what is being composed is taken over
  if (goesOn) select(field_);
  held_ = scrollViewsAbove(touched_);
  for (const Handle<ScrollView>& view : held_) view->press();
  tellTakers(touched_, [](TouchTaker& taker) { taker.onPress(true); });
}

void Touches::move(Vec2 point) {
  const Vec2 delta = point - std::exchange(pointer_, point);
  if (!pressed_) return hover(objectAt(point));
  if (!dragging_ && (point - pressedAt_).length() > kDragThreshold) startDrag();
  if (!dragging_) return;
  tellTakers(touched_, [&](TouchTaker& taker) { taker.onDrag(delta); });
  tell(scrolled_, [&](ScrollView& view) { view.drag(delta); });
  if (touched_ && !scrolled_) dragOver(objectAt(point, touched_.get()));
}

void Touches::release(Vec2 point) {
  if (!pressed_) return;
  if (point != pointer_) move(point);
  pressed_ = false;
  showTooltip(nullptr);
  tellTakers(touched_, [](TouchTaker& taker) { taker.onPress(false); });
  for (const Handle<ScrollView>& view : std::exchange(held_, {}))
    tell(view, [](ScrollView& released) { released.release(); });
  if (std::exchange(dragging_, false))
    endDrag();
  else if (touched_ && touched_->activeInScene())
    click();
  touched_ = nullptr;
  followField();
}

void Touches::startDrag() {
  dragging_ = true;
  showTooltip(nullptr);
  const auto fits = [&](const Handle<ScrollView>& view) {
    return view && view->movesAlong(pointer_ - pressedAt_);
  };
  const auto view = std::ranges::find_if(held_, fits);
  scrolled_ = view != held_.end() ? *view : nullptr;
  tellTakers(touched_, [](TouchTaker& taker) { taker.onDragStart(); });
}

void Touches::dragOver(const Handle<Node>& object) {
  if (object == draggedOver_) return;
  const Handle<Node> left = std::exchange(draggedOver_, object);
  tellTakers(left, [&](TouchTaker& taker) { taker.onDragOut(*touched_); });
  tellTakers(object, [&](TouchTaker& taker) { taker.onDragOver(*touched_); });
}

void Touches::endDrag() {
  scrolled_ = nullptr;
  const Handle<Node> target = std::exchange(draggedOver_, nullptr);
  if (touched_) tellTakers(target, [&](TouchTaker& taker) { taker.onDrop(*touched_); });
  tellTakers(touched_, [](TouchTaker& taker) { taker.onDragEnd(); });
}

// Between the things of a list lies what is behind it, such as a page on which a tap anywhere leads
// on.
void Touches::clickBehindList() {
  while (touched_ && touched_->has<ScrollView>() && !touched_->has<TouchTaker>())
    touched_ = objectAt(pointer_, touched_.get());
}

void Touches::click() {
  clickBehindList();
  const double now = world_.clock().realTime();
  const bool twice = clicked_ == touched_ && now - clickedAt_ < kDoubleClick;
  clicked_ = twice ? nullptr : touched_;
  clickedAt_ = now;
  tellTakers(touched_, [](TouchTaker& taker) { taker.onClick(); });
  if (twice) tellTakers(touched_, [](TouchTaker& taker) { taker.onDoubleClick(); });
}

void Touches::hover(const Handle<Node>& object) {
  if (object == hovered_) return;
  showTooltip(nullptr);
  restsSince_ = world_.clock().realTime();
  const Handle<Node> left = std::exchange(hovered_, object);
  tellTakers(left, [](TouchTaker& taker) { taker.onHover(false); });
  tellTakers(object, [](TouchTaker& taker) { taker.onHover(true); });
}

void Touches::showTooltip(const Handle<Node>& object) {
  if (object == tooltip_) return;
  const Handle<Node> hidden = std::exchange(tooltip_, object);
  tellTakers(hidden, [](TouchTaker& taker) { taker.onTooltip(false); });
  tellTakers(object, [](TouchTaker& taker) { taker.onTooltip(true); });
}

void Touches::wheel(Vec2 point, float delta) {
  const Handle<Node> object = objectAt(point);
  tellTakers(object, [&](TouchTaker& taker) { taker.onScroll(delta); });
  const std::vector<Handle<ScrollView>> views = scrollViewsAbove(object);
  const auto view = std::ranges::find_if(views, [](const auto& v) { return !v->contentFits(); });
  if (view != views.end()) (*view)->scroll(delta);
}

void Touches::select(Handle<Node> object) {
  if (object == selected_) return;
  const Handle<Node> left = std::exchange(selected_, object);
  if (isWriting()) {
    field_ = selected_;
    isCovered_ = false;
  }
  tellTakers(left, [](TouchTaker& taker) { taker.onSelect(false); });
  tellTakers(object, [](TouchTaker& taker) { taker.onSelect(true); });
  startInputMethod();
}

bool Touches::isWriting() const {
  return selected_ && selected_->has<Input>();
}

// A press on it is one more way to end a line, as the return key is.
bool Touches::isButtonOfField(const Handle<Node>& object) const {
  return object && field_ && button_ == object;
}

void Touches::refuses(bool refuses) {
  if (!std::exchange(refuses_, refuses) && refuses) refused_();
}

// A field that something has come to lie above, such as a question or the mask over a request,
// gets the keyboard back once that has gone.
void Touches::followField() {
  if (selected_ && !selected_->activeInScene()) select(nullptr);
  if (!field_ || !field_->activeInScene()) isCovered_ = false;
  if (isCovered_ ? isWriting() : !field_ || selected_ != field_) return;
  if (reaches(*field_) != isCovered_) return;
  isCovered_ = !isCovered_;
  select(isCovered_ ? nullptr : field_);
}

bool Touches::reaches(const Node& object, const Node* except) const {
  const Handle<TouchArea> area = object.get<TouchArea>();
  return area && objectAt(object.toWorld(area->rect().centre()).xy(), except).get() == &object;
}

// Input fields that a touch would reach, from the top left to the bottom right.
std::vector<Node*> Touches::fields(const Node* except) const {
  std::vector<std::pair<Vec2, Node*>> found;
  for (const TouchArea* area : TouchArea::shown()) {
    Node& object = area->node();
    if (object.has<Input>() && reaches(object, except))
      found.emplace_back(object.toWorld(area->rect().centre()).xy(), &object);
  }
  std::ranges::sort(found, {},
                    [](const auto& field) { return std::pair(-field.first.y, field.first.x); });
  std::vector<Node*> fields;
  for (const auto& [centre, object] : found) fields.push_back(object);
  return fields;
}

// The next one, or the one before; behind the last comes the first.
void Touches::selectField(int further) {
  const std::vector<Node*> all = fields();
  if (all.empty()) return;
  const int count = static_cast<int>(all.size());
  const auto at = std::ranges::find(all, selected_.get());
  const int next = at == all.end() ? 0 : static_cast<int>(at - all.begin()) + further;
  select(all[(next + count) % count]);
}

void Touches::key(const KeyName& key) {
  keys_.push_back({key, isWriting()});
  if (key == "Tab") return selectField(1);
  if (key == "Shift+Tab") return selectField(-1);
  tellTakers(selected_, [&](TouchTaker& taker) { taker.onKey(key); });
  if (key != "Return") return;
  tellTakers(selected_, [](TouchTaker& taker) { taker.onSubmit(); });
  followField();
}

bool Touches::keyPressed(std::string_view key) const {
  return std::ranges::find(keys_, key, &Key::name) != keys_.end();
}

bool Touches::commandPressed(std::string_view key) const {
  return std::ranges::any_of(keys_, [&](const Key& k) { return k.name == key && !k.isWritten; });
}

void Touches::type(std::string_view text) {
  if (selected_) tell(selected_->get<Input>(), [&](Input& input) { input.type(text); });
}

void Touches::frame() {
  keys_.clear();
  followField();
  placeInputMethod();
  if (hovered_ && !dragging_ && world_.clock().realTime() - restsSince_ > kTooltipAfter)
    showTooltip(hovered_);
}

// The system's input method, or the keyboard on the screen, comes up for input fields only. Each
// one begins anew: what was being composed in the last one has been taken over there.
void Touches::startInputMethod() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  SDL_StopTextInput();
  placeInputMethod();
  if (isWriting()) SDL_StartTextInput();
}

// What it offers stands below the field, where the text goes on; also when the field moves.
void Touches::placeInputMethod() {
  const Handle<Input> input = selected_ ? selected_->get<Input>() : nullptr;
  if (!input || !SDL_WasInit(SDL_INIT_VIDEO)) return;
  const Canvas& canvas = world_.canvas();
  const Rect seen = canvas.visibleArea();
  Rect field = selected_->get<Widget>() ? selected_->get<Widget>()->worldRect() : Rect{};
  field.left = input->typesAt().x;
  const float scale = canvas.screenSize().x / seen.width();
  const SDL_Rect pixels{static_cast<int>((field.left - seen.left) * scale),
                        static_cast<int>((seen.top - field.top) * scale),
                        std::max(static_cast<int>(field.width() * scale), 1),
                        static_cast<int>(field.height() * scale)};
  const std::array place{pixels.x, pixels.y, pixels.w, pixels.h};
  if (std::exchange(typesAt_, place) != place) SDL_SetTextInputRect(&pixels);
}

void Touches::compose(const char* text) {
  if (selected_) tell(selected_->get<Input>(), [&](Input& input) { input.composing(text); });
}

// A key that is held goes on for who writes, but it submits nothing again and again.
void Touches::keyDown(const SDL_KeyboardEvent& pressed) {
  const KeyName name = nameOf(pressed.keysym);
  if (pressed.repeat == 0 || (isWriting() && name != "Return")) key(name);
}

void Touches::event(const SDL_Event& event) {
  const auto point = [&](int x, int y) {
    return world_.canvas().fromScreen({static_cast<float>(x), static_cast<float>(y)});
  };
  switch (event.type) {
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST && pressed_) {
        // Another program hears how the touch ends: here nothing is clicked or dropped.
        if (touched_) dragOver(nullptr);
        if (!dragging_)
          tellTakers(std::exchange(touched_, nullptr),
                     [](TouchTaker& taker) { taker.onPress(false); });
        release(pointer_);
      }
      if (event.window.event == SDL_WINDOWEVENT_LEAVE && !pressed_) hover(nullptr);
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (world_.canvas().showsLastFrame()) break;  // nobody has seen yet what lies there
      if (event.button.button == SDL_BUTTON_LEFT) press(point(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) release(point(event.button.x, event.button.y));
      break;
    case SDL_MOUSEMOTION:
      move(point(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEWHEEL:
      wheel(pointer_, event.wheel.preciseY);
      break;
    case SDL_KEYDOWN:
      keyDown(event.key);
      break;
    case SDL_TEXTINPUT:
      type(event.text.text);
      break;
    case SDL_TEXTEDITING:
      compose(event.edit.text);
      break;
    case SDL_TEXTEDITING_EXT:
      compose(event.editExt.text);
      SDL_free(event.editExt.text);
      break;
    default:
      break;
  }
}

}  // namespace engine
