/*
 * Asks how many pieces of one kind of goods to use, at most as many as the smallest limit allows,
 * and spreads the confirmed number over the stacks with one request for each stack it draws on.
 */
#include "player/use_good_onekey_page.h"

#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/data_pool.h"
#include "ui/ask_in_turn.h"
#include "ui/money.h"
#include "ui/tell_failure.h"

namespace {

// They may lie in several stacks; each is a request of its own.
void useGoods(int goodId, int count) {
  std::vector<RequestStep> steps;
  for (const auto& goods : pools().m_BaseGoodsPool->f_GetAllForData5(goodId)) {
    // count is what still has to be found. For 7 out of stacks of 5 and 8 the loop takes 5 and
    // then 2, and any further stack gives 0 and is skipped.
    const int some = std::min(goods->m_iNum, count);
    if (some == 0) continue;
    count -= some;
    steps.push_back([id = goods->iId(), some](SocketCallbackDT callbacks) {
      pools().m_BaseGoodsPool->f_Use(id, some, 0, std::move(callbacks));
    });
  }
  // Captured after the loop, so missing is what the stacks could not cover: 10 out of stacks of 5
  // and 3 leaves 2. The requests still go out, and the error is told after them.
  const auto used = [missing = count] {
    ccUIManage::GetInstance().f_Redraw();
    if (missing == 0) return;
    UITool::Ui_Trip("出错了");
    MessageBox::ASSERT("一键使用物品,请求使用物品出错");
  };
  f_AskInTurn(std::move(steps), UITool::f_Wait(used, f_TellFailure("请求使用物品出错,code:")));
}

}  // namespace

void UseGoodOnekeyPage::UI_OPEN(const Arg& data) {
  CountWindow::UI_OPEN(data);
  const int goodId = data.toInt();
  if (!tables().m_BaseGoodsSC.f_GetSC(goodId))
    return MessageBox::ASSERT("道具购买使用界面参数为不存在的道具Id:{0}", goodId);
  const int owned = pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(goodId);
  CountRange range{.limits = {{owned, "最多可使用{0}个"}}};
  if (const auto refill = UITool::f_GetRefill(goodId)) {
    const std::string tip = formatted("达到{0}的上限,请先消耗{0}", refill->name);
    range.limits.push_back({refill->pills, tip});
    if (refill->pills == 0) UITool::Ui_Trip(tip);
  }
  // The smallest limit wins: with 12 owned and room for 3, most is 3.
  const int most = std::ranges::min(range.limits, {}, &CountLimit::most).most;
  range.start = range.least = std::min(most, 1);  // with 0 there is nothing to do but to leave
  f_Ask("使用道具", {EM_ResourceType::Good, goodId, 0}, range,
        {[goodId](int count) { useGoods(goodId, count); }});
}
