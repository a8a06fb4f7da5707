/*
 * Adds the flow command that waits for the tutorial's button, checks what is said and what is
 * covered, then taps it; a failed check throws.
 */
#include "home/guidance/guidance_commands.h"

#include <stdexcept>

#include "engine/app/app.h"
#include "engine/app/in_sight.h"
#include "engine/app/touches.h"
#include "engine/scene/world.h"
#include "home/guidance/guidance_manage.h"
#include "tables/game/guidance.h"

void addGuidanceCommands(Flow& flow) {
  constexpr double kRests = 0.5;  // seconds, until a page has opened
  flow.addCommand("guide", [&flow](const Flow::Words& words) {
    Handle<GuidanceManage> overlay;
    flow.waitUntil("GuidanceArr", [&] {
      overlay = App::get().world().findFirst<GuidanceManage>();
      return overlay && overlay->button();
    });
    const std::string said(overlay->step()->szText);
    if (words.size() > 1 && said != words[1]) throw std::runtime_error("引导说的是：" + said);
    flow.pass(kRests);
    // Things are measured one at a time, as a span of one, so that the message can name what is
    // covered. What is worth less than 1 may be hidden.
    for (const Seen& thing : thingsInSight(overlay->node()))
      if (thing.worth >= 1 && overlay->place().hidden({&thing, 1}) > 0)
        throw std::runtime_error("引导遮住了：" +
                                 std::string(thing.text.empty() ? "人物的脸" : thing.text));
    const std::optional<Vec2> point = touchPoint(*overlay->button());
    if (!point) throw std::runtime_error("箭头所指的按钮碰不到：" + said);
    App::get().touches().tap(*point);
  });
}
