// The engine's own components under the tags that templates use.
#include "engine/ui/types.h"

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/scene/component_type.h"
#include "engine/ui/figure.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "engine/ui/tween.h"

namespace engine {

namespace {

// Gives a field the keyboard as soon as it is seen, as in a window with no other one.
struct Ready : Component {
  void onShow() override { App::get().touches().select(&node()); }
};

}  // namespace

void registerEngineTypes(ComponentTypes& types) {
  for (const char* plain : {"scene", "node"}) types.add<>(plain);
  types.add<Panel>("page");
  types.add<Widget>("area");
  types.add<TouchArea>("solid");
  types.add<Label>("label");
  types.add<Sprite>("sprite");
  types.add<Texture>("texture");
  types.add<TouchArea, Widget>("touch");
  types.add<Sprite, Button>("button");
  types.add<Sprite, Toggle>("toggle");
  types.add<Sprite, Slider>("slider");
  types.add<Sprite, Input>("input");
  types.add<Ready>("ready");
  types.add<Panel>("panel");
  types.add<TouchArea, Panel, ScrollView>("scroll");
  types.add<Grid>("grid");
  types.add<Table>("table");
  types.add<Draggable>("draggable");
  types.add<Figure>("figure");
  types.add<Effect>("effect");
  types.add<Tween>("tween");
  types.add<TweenGroup>("tween-group");
}

}  // namespace engine
