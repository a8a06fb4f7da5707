/*
 * Draws two month cards side by side, each with its title, daily award and days left, and offers
 * to buy it or to take today's award. Buying leads to the recharge page, while taking sends a
 * request through the common data. Both cards share drawCard, which is told them apart by the card
 * value.
 */
#include "activities/daily/act_month_card_ctl.h"

#include "activities/daily/activity_common_data.h"
#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_name_param.h"
#include "tables/shop/pccaccy.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

// Texts of the translation table.
enum Text { FirstTitle = 1357, SecondTitle, DaysLeft, Runs, NotTaken, NoInfo };

using Month = ActivityCommonData::MonthCard;

ActivityCommonData& data() {
  return *pools().m_ActivityCommonData;
}

void drawCard(const Handle<Node>& view, Month card) {
  // The card's value is the row id in both tables, so a change to the enum needs matching rows.
  const PccaccyDT* tier = tables().m_PaySC.f_GetSC(card);
  const GameNameParamDT* pay = tables().m_GameNameParamSC.f_GetSC(card);
  const AwardList daily = pay ? readAwards(pay->szParam1) : AwardList{};
  const int left = data().f_GetRemainDay(card);
  const bool isBought = data().m_MonthCardIsBuy(card), canGet = data().m_MonthCardIsCanGet(card);
  setText(view, "Title",
          CommonTools::f_GetTransLanguage(card == Month::Card25 ? FirstTitle : SecondTitle,
                                          tier ? tier->iPccaccyNum : 0));
  setText(view, "Award",
          daily.empty() ? "" : formatted("每日{0}{1}", daily[0].mResourceNum, daily[0].mName()));
  setText(view, "Time", isBought ? CommonTools::f_GetTransLanguage(DaysLeft, left) : "");
  // Just one of the three shows: an unbought card can be bought, a bought one has its award either
  // waiting or taken. This holds because canGet implies isBought.
  view->child("BtnBuy")->active(!isBought);
  view->child("BtnGet")->active(canGet);
  view->child("HasGet")->active(isBought && !canGet);
}

}  // namespace

ActMonthCardCtl::ActMonthCardCtl() : DataTab(NoInfo) {}

void ActMonthCardCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  for (const auto& [view, card] : {std::pair(First, Month::Card25), {Second, Month::Card50}}) {
    f_RegClickEvent(view->child("BtnBuy"), this,
                    [this] { UITool::f_GotoPage(*mParentUI, Places::kRecharge); });
    // The card is copied into the handler, as the pair it comes from is gone after the loop.
    f_RegClickEvent(view->child("BtnGet"), this,
                    [this, card = card] { data().f_GetMonthCardSycee(card, f_Gain(NotTaken)); });
  }
}

void ActMonthCardCtl::f_Ask(SocketCallbackDT callbacks) {
  data().f_QueryMonthCard(std::move(callbacks));
}

void ActMonthCardCtl::f_Draw() {
  drawCard(First, Month::Card25);
  drawCard(Second, Month::Card50);
}
