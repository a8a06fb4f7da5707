/*
 * Sells silver for ingots at the price of the next table row and hands out boxes for the number of
 * buys made today. f_Draw takes count, price and box states from the common data, and the two
 * click handlers check the same data again before they send anything. A box is first shown in an
 * award page, and the request for it goes out from that page's callback.
 */
#include "activities/daily/act_lucky_symbol_ctl.h"

#include "activities/daily/activity_common_data.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/activities/act_lucky_level_config.h"
#include "tables/base/sc_pool.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  MoreWithVip = 1310,
  NoMore,
  // A name without a number follows the one before it, so Taken is 1314 and Promise 1320. A name
  // put in between shifts the ones after it up to the next given number.
  Help = 1313,
  Taken,
  BoxTitle,
  Gained,
  NotBought,
  NotOpened,
  NoInfo,
  Promise
};

using enum EM_ResourceType;
constexpr int kBoxes = ActivityCommonData::kSymbolBoxes;
constexpr int kBoxEvery = ActivityCommonData::kSymbolsABox;

ActivityCommonData& data() {
  return *pools().m_ActivityCommonData;
}

int mostToday() {
  return GetTimesByVip(EM_VipPrivilege::LuckySymbols, pools().m_UserData->m_iVipLv());
}

int silver() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Money);
}

}  // namespace

ActLuckySymbolCtl::ActLuckySymbolCtl() : DataTab(NoInfo) {}

void ActLuckySymbolCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(m_BtnLuckySymbol, this, &ActLuckySymbolCtl::OnLuckySymbolClick);
  f_RegClickEvent(BtnHelp, this, [] {
    ccUIManage::f_Open("CommonHelpPage", CommonTools::f_GetTransLanguage(Help));
  });
  // The box number is captured by value, since the handler runs long after the loop has ended.
  for (int box = 0; box < kBoxes; ++box)
    f_RegClickEvent(Boxes->child(box), this, [this, box] { OnGetClick(box); });
}

void ActLuckySymbolCtl::f_Ask(SocketCallbackDT callbacks) {
  data().f_QueryLuckySymbolInfo(std::move(callbacks));
}

void ActLuckySymbolCtl::f_Draw() {
  const int bought = data().ActLuckySymbolBuyTimes();
  const ActLuckySymbolDT* next = data().f_GetNextSymbol();
  // A missing row counts as price 0, which shows the free label and hides the price.
  const int price = next ? next->iBuyPrice : 0;
  m_LabelFree->active(price < 1);
  Price->active(price > 0);
  UITool::f_SetPrice(Price, {Money, eUserAttr_Sycee, price});
  LabelTimes->text(formatted("今日次数：{0}/{1}", bought, mostToday()));
  const ActLuckyLevelConfigDT* promise =
      tables().m_ActLuckyLevelConfigSC.f_GetSC(pools().m_UserData->f_GetProperty(eUserAttr_Level));
  m_LabelGetMoneyHint->text(promise ? CommonTools::f_GetTransLanguage(Promise, promise->iCoinCost)
                                    : "");
  // The cast comes before the division, which would otherwise cut each unfinished share to 0.
  SliderProgress->value(static_cast<float>(bought) / (kBoxes * kBoxEvery));
  for (int box = 0; box < kBoxes; ++box) {
    using enum EM_BoxGetState;
    const int needed = (box + 1) * kBoxEvery;
    // Taken is asked first, because a taken box has enough buys as well and would show as ready
    // again.
    const EM_BoxGetState state = data().f_IsSymbolBoxTaken(box) ? AlreadyGet
                                 : bought >= needed             ? CanGet
                                                                : Lock;
    UITool::f_SetBox(Boxes->child(box), EM_BoxType::Task, state, formatted("{0}次", needed), true);
  }
}

void ActLuckySymbolCtl::OnLuckySymbolClick() {
  const ActLuckySymbolDT* next = data().f_GetNextSymbol();
  // The daily limit comes before the price, so a player who has used it up is not told about
  // missing ingots.
  if (data().ActLuckySymbolBuyTimes() >= mostToday()) {
    constexpr int kHighestVip = 15;
    const bool hasMore = mostToday() < GetTimesByVip(EM_VipPrivilege::LuckySymbols, kHighestVip);
    return UITool::Ui_Trip(hasMore ? MoreWithVip : NoMore);
  }
  if (next && !UITool::f_IsEnough({Money, eUserAttr_Sycee, next->iBuyPrice})) return;
  // The silver is noted before the request, and the tip shows the difference at the time of the
  // answer: 500 before and 800 after reads 300.
  const auto tell = [before = silver()] { UITool::Ui_Trip(Gained, silver() - before); };
  data().f_LuckySymbolInfo(mParentUI->f_Wait({this, tell}, NotBought));
}

void ActLuckySymbolCtl::OnGetClick(int box) {
  if (data().f_IsSymbolBoxTaken(box)) return UITool::Ui_Trip(Taken);
  const int needed = (box + 1) * kBoxEvery;
  // The row whose id is the needed number of buys holds the awards of the box, in the same table
  // that gives the prices.
  const ActLuckySymbolDT* row = tables().m_ActLuckySymbolSC.f_GetSC(needed);
  if (!row) return;
  const auto open = [this, box] {
    ccUIManage::f_Close(AwardGetSubPageParam::kPage);
    data().f_LuckySymbolGet(box, f_Gain(NotOpened));
  };
  // A box that is not ready opens too, but locked, so its awards can be looked at beforehand.
  const bool isReady = data().ActLuckySymbolBuyTimes() >= needed;
  ccUIManage::f_Open(
      AwardGetSubPageParam{.m_eGetState = isReady ? EM_BoxGetState::CanGet : EM_BoxGetState::Lock,
                           .m_szTitle = CommonTools::f_GetTransLanguage(BoxTitle),
                           .m_szContent = formatted("今日招财{0}次可领取", needed),
                           .m_AwardList = ActivityCommonData::f_GetAwards(*row),
                           .m_Callback_Click = {this, open}});
}
