/*
 * Registers one callback per message type for the same button, each drawing the dot from the count
 * it is handed.
 */
#include "ui/red_dots.h"

#include "playerdata/data_pool.h"
#include "ui/painters.h"

void UITool::f_BindReddot(const Handle<Node>& button,
                          const std::vector<EM_ReddotMsgType>& waiting) {
  const auto show = [button](const Arg& count) { f_UpdateReddot(button, count.toInt()); };
  for (const EM_ReddotMsgType type : waiting)
    pools().m_ReddotMessagePool->f_Reg(type, button, {&*button, show}, true);
}
