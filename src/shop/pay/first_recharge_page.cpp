/*
 * Shows one award at a time, the first in the table that is not taken, and lets the player pay for
 * it or take it. Nothing is remembered between calls: drawing and taking both find the award anew
 * through f_Next, so they follow what the pool knows at that moment.
 */
#include "shop/pay/first_recharge_page.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "shop/pay/first_recharge_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/windows/params.h"

namespace {

enum Text {
  LoadingFailed = 1381,
  TakingFailed = 1382,
  Condition = 1383,
};
constexpr int kHero = 1302;

}  // namespace

void FirstRechargePage::f_CustomAwake() {
  f_CloseBy({"BtnReturn", "BlackBg"});
  f_RegClickEvent("BtnGoRecharge", this, [this] { UITool::f_GotoPage(*this, Places::kRecharge); });
  f_RegClickEvent("BtnGetAward", this, &FirstRechargePage::f_Take);
  if (const CardDT* hero = tables().m_CardSC.f_GetSC(kHero))
    UITool::f_CreateRole(f_GetObject("ModelPoint"), HeroLook::ofCard(*hero));
}

void FirstRechargePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Draws from what the pool already holds, before the answer to the query is there.
  UpdateGUI();
  pools().m_FirstRechargePool->f_QueryInfo(f_Wait({}, LoadingFailed));
}

// Goes by table order, ready or not. If the first is taken and the second is not, the second is
// shown even when a later one could be taken.
const FirstRechargeDT* FirstRechargePage::f_Next() {
  const auto& awards = tables().m_FirstRechargeSC.f_GetAll();
  const auto next = std::ranges::find_if(awards, [](const FirstRechargeDT* award) {
    return !pools().m_FirstRechargePool->isTaken(*award);
  });
  return next == awards.end() ? nullptr : *next;
}

// Just one of the three is on. For an award at 100, 60 paid shows the way to recharge, 100 paid
// the button to take it, and once all are taken only the note remains.
void FirstRechargePage::UpdateGUI() {
  const FirstRechargeDT* next = f_Next();
  const bool isReady = next && pools().m_FirstRechargePool->isReady(*next);
  f_GetObject("BtnGoRecharge")->active(next && !isReady);
  f_GetObject("BtnGetAward")->active(isReady);
  f_GetObject("HasGetAward")->active(!next);
  f_SetText("Condition", next ? CommonTools::f_GetTransLanguage(Condition, next->iCondition) : "");
  UITool::f_SetItems(f_GetObject("ItemGridParent"), next ? readAwards(next->szAward) : AwardList());
}

void FirstRechargePage::f_Take() {
  const FirstRechargeDT* award = f_Next();
  if (!award) return;
  // Read before asking: once the award counts as taken, f_Next gives the one after it.
  const auto show = [awards = readAwards(award->szAward)] {
    ccUIManage::f_Open(GainAwardShowParam{awards});
  };
  pools().m_FirstRechargePool->f_GetAward(award->iId, f_Wait({this, show}, TakingFailed));
}
