/*
 * Joins the store, the game server and the player's screen around a PaySettlement. f_Pay opens the
 * store, whose result comes back as an event to the Desk. Orders listed by the server are held
 * until the main menu is there, then settled the same way. The Desk keeps the state of one account
 * and is replaced when the player changes.
 */
#include "shop/pay/payments.h"

#include "engine/app/app.h"
#include "framework/events/time_event.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/game_socket.h"
#include "net/messages/shop.h"
#include "services/moments.h"
#include "services/sdk/sdk_component.h"
#include "shop/pay/pay_mask_page.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/pccaccy.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using Kind = EM_PccaccyResult;
using Order = PaySettlement::Order;
using Listed = CMsg_SC_UnsettledPccaccyNode;

enum Text { OrdersWait = 46, Unit = 1455 };

std::string nameOf(int tier) {
  const PccaccyDT* row = tables().m_PaySC.f_GetSC(tier);
  return row ? UITool::f_GetPayName(*row) : "";
}

// A whitelist order is asked for by its tier, the others by the store's order id. Success and
// failure share one callback, because PaySettlement judges the result code itself.
void ask(const Order& order, const ccCallback& answer) {
  constexpr int kOrderLength = 33;
  GameSocket& game = GameSocket::GetInstance();
  if (order.kind == Kind::Whitelist)
    game.f_Ask(SocketCommand::CS_Recharge, {answer, answer}, order.tier);
  else
    game.f_Ask(SocketCommand::CS_PaySDK, {answer, answer}, FixedField{order.id, kOrderLength});
}

// A reached limit is told alike for all kinds. Other failures differ: a free order has failed for
// good, while a paid one is only not confirmed yet, so the player is told that the next login
// checks again.
std::string resultText(const Order& order, int result) {
  const bool isFree = order.kind == Kind::Whitelist;
  if (result == OR_Succeed && isFree) return "充值成功";
  if (result == OR_Succeed)
    return formatted(order.kind == Kind::Success ? "{0}充值成功" : "成功处理充值 {0}",
                     nameOf(order.tier));
  if (result == eOR_TimesLimit) return "今日已充值过该档位，请明日再来";
  if (isFree && result == OR_Error_Disconnect) return UITool::f_GetReason(result);  // who knows
  return isFree ? "充值失败：" + UITool::f_GetReason(result)
                : formatted("{0}尚未到账，重新登录后将再次确认", nameOf(order.tier));
}

// What goes on for the account in use.
class Desk : public Tracked {
 public:
  Desk() {
    gameEvents().f_AddListener(MessageDef::SDK_PAY_RESULT, {this, &Desk::onStore});
    GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_UnsettledPay, this, &Desk::onListed);
  }

  void settleListed() {
    if (listed_.empty()) return;
    UITool::Ui_Trip(OrdersWait, listed_.size());
    // The list is emptied before the first order is added, so a further call cannot add the same
    // orders again.
    for (Order& order : std::exchange(listed_, {})) add(std::move(order));
  }

 private:
  void add(Order order) {
    settlement_.f_Add(std::move(order));
    // Needed even if the order was turned away or is already over, since f_Add can finish its
    // first request before it returns.
    showMask();
  }

  // Results of every kind pass through here. One that the settlement does not take still reaches
  // showMask, which removes the mask that f_Pay put up unless another order keeps the player
  // waiting.
  void onStore(const Arg& result) {
    if (const auto paid = result.object<SDKPccaccyResult>())
      add({paid->m_Result(), paid->m_PayTemplateId(), paid->m_OrderId()});
  }

  void onListed(const RecordList<Listed>& orders) {
    for (const Listed& order : orders)
      listed_.push_back({Kind::UnsettledPay, order.payId, order.szSerial});
    // It may wait behind another page, such as the one where he pays.
    if (ccUIManage::GetInstance().f_GetUIHandler("MainMenu")) settleListed();
  }

  // The order has already left the settlement, so the mask now depends on the remaining ones
  // alone.
  void onOver(const Order& order, int result) {
    showMask();
    UITool::Ui_Trip(resultText(order, result));
    ccUIManage::GetInstance().f_Redraw();  // he may have paid for what lies below
  }

  // This mask has no time limit, so it stays until a later call finds nothing awaited. Orders of
  // kind Success do not hold it up.
  void showMask() const {
    if (settlement_.f_IsAwaited())
      ccUIManage::f_Open(PccaccyMaskParams{"确定订单中"});
    else
      ccUIManage::f_Close(PccaccyMaskParams::kPage);
  }

  PaySettlement settlement_{
      {.after =
           [](double seconds, ccCallback then) {
             ccTimeEvent::GetInstance().f_RegEvent(seconds, false, {}, std::move(then));
           },
       .ask = ask,
       .over = [this](const Order& order, int result) { onOver(order, result); }}};
  std::vector<Order> listed_;
};

// Empty until the first change of player, hence the test in f_SettleListed.
std::shared_ptr<Desk>& desk() {
  return App::get().single<std::shared_ptr<Desk>>();
}

}  // namespace

// The store takes a moment to come up: a second tap would be a second order.
void Payments::f_Pay(const PccaccyDT& tier) {
  constexpr float kStoreComes = 3;  // seconds; it need not tell that it is there
  const std::string name = UITool::f_GetPayName(tier);
  ccUIManage::f_Open(PccaccyMaskParams{"正在前往支付……", kStoreComes});
  // The amount is in hundredths and the price in whole units: a tier of 6 gives 600 and 6. The
  // tier's id goes along twice, as the goods id and as text in the extras.
  storeSDK().f_Pccaccy({.iGoodsId = tier.iId,
                        .strGoodsName = name,
                        .fAmount = tier.iPccaccyNum * 100.0,
                        .strCPOrderId = SDKComponent::f_CreateCPOrderId(),
                        .strExtras = std::to_string(tier.iId),
                        .fPrice = static_cast<float>(tier.iPccaccyNum),
                        .strUnit = CommonTools::f_GetTransLanguage(Unit),
                        .strDescription = name});
}

void Payments::f_SettleListed() {
  if (desk()) desk()->settleListed();
}

void registerPayments() {
  // The new Desk is built before the old one is let go. Orders that the old one still held are not
  // handed over.
  moments().playerChanges.push_back([] { desk() = std::make_shared<Desk>(); });
}
