#include "home/guidance/guidance_commands.h"

#include <stdexcept>

#include "engine/app/in_sight.h"
#include "engine/app/touches.h"
#include "home/guidance/guidance_manage.h"
#include "tables/game/guidance.h"

void addGuidanceCommands(Flow& flow) {
  flow.addCommand("guide", [&flow](const Flow::Words& words) {
    Handle<GuidanceManage> overlay;
    flow.waitUntil("GuidanceArr", [&] {
      overlay = App::get().world().findFirst<GuidanceManage>();
      return overlay && overlay->button();
    });
    const std::string said(overlay->step()->szText);
    if (words.size() > 1 && said != words[1]) throw std::runtime_error("引导说的是：" + said);
    const std::optional<Vec2> point = touchPoint(*overlay->button());
    if (!point) throw std::runtime_error("箭头所指的按钮碰不到：" + said);
    App::get().touches().tap(*point);
  });
}
