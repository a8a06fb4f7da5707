#include "activities/activity_page.h"

#include "net/messages/values.h"
#include "playerdata/data_pool.h"
#include "shop/pay/first_recharge_pool.h"

namespace {

constexpr TabKind tab(EM_ActivityType type, int name, const char* view,
                      std::optional<EM_ReddotMsgType> dot = {}, bool (*isThere)() = nullptr) {
  return {static_cast<int>(type), name, view, dot, isThere};
}

// In the order of their buttons.
const std::vector<TabKind> kActivities = {
    tab(EM_ActivityType::FirstRecharge, 1291, "FirstRechargeExample",
        EM_ReddotMsgType::FirstRecharge,
        [] { return pools().m_FirstRechargePool->f_CheckIsOpen(); }),
    tab(EM_ActivityType::VipGift, 1290, "VipGiftExample", EM_ReddotMsgType::VipGift),
    tab(EM_ActivityType::ExchangeCode, 1288, "ExchangeCodeExample"),
};

}  // namespace

ActivityPage::ActivityPage() : TabsPage("UI/UIPrefab/GameMain/Activity", kActivities) {}

void ActivityPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnReturn", this, &ActivityPage::f_GoBack);
}
