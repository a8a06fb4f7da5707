// Red dots on the buttons of pages.
#pragma once

#include <vector>

#include "playerdata/reddot_message_pool.h"

namespace UITool {

// The button has one as long as any of these waits. For InitRaddot of a page, which has them drawn
// in UpdateReddotUI.
//   UITool::f_BindReddot(f_GetObject("BtnSign"), {EM_ReddotMsgType::UserSign});
void f_BindReddot(const Handle<Node>& button, const std::vector<EM_ReddotMsgType>& waiting);

}  // namespace UITool
