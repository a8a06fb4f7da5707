// A label that counts down to a time of the server, as long as it is seen.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/node.h"
#include "framework/engine.h"

namespace UITool {

// "{0}" is the time that is left: "3天 08:05:09". When none is left, the step follows, once;
// without one its page is renewed, as on a new day. Called again, the label counts down to
// something else; to 0 it stops.
//   UITool::f_CountDown(f_GetObject("LabelTime"), offer.endTime, "剩余时间：{0}", {this,
//   &OfferPage::UpdateGUI});
void f_CountDown(const Handle<Node>& label, int64_t end, std::string text, ccCallback onOver = {});

}  // namespace UITool
