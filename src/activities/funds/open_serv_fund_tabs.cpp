/*
 * Draws two lists of awards from OpenServFundPool, one for the fund and one for the welfare, and
 * sends clicks back to it. Both tabs load through the same f_Load of the pool, turn rows into
 * steps with stepsOf and hand a clicked step to take(). The tabs keep no copy of the pool's data:
 * f_Draw reads it anew, so it can run again after a purchase.
 */
#include "activities/funds/open_serv_fund_tabs.h"

#include "activities/activity_page.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/util/common_tools.h"
#include "ui/money.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  // Names without a number count on from the one above, so SumTaken is 1347 and BuyersNeeded 1356.
  // A name put in between would shift those after it to other texts.
  Buyers = 1346,
  SumTaken,
  SumLeft,
  VipNeeded,
  NotBought = 1351,
  FundNotTaken,
  NoFundInfo,
  WelfareNotTaken,
  NoWelfareInfo,
  BuyersNeeded,
  VipLevel = 1608
};

using Pool = OpenServFundPool;

Pool& pool() {
  return *pools().m_OpenServFundPool;
}

int vipLevel() {
  return pools().m_UserData->m_iVipLv();
}

// Amounts are those of the present VIP level: a fund award of 100 reads 150 at VIP 5, and 200 on
// the first draw after VIP 8 is reached.
std::vector<AwardStep> stepsOf(Pool::EM_OpenServFundType type,
                               std::string (*titleOf)(const OpenServFundDT& award)) {
  std::vector<AwardStep> steps;
  for (const OpenServFundDT* award : Pool::f_GetAwards(type))
    steps.push_back(
        {.id = award->iId,
         .title = titleOf(*award),
         .awards = {{static_cast<EM_ResourceType>(award->iGiftTabID), award->iGiftID,
                     Pool::f_GetCount(*award, vipLevel())}},
         .state = AwardStep::f_GetState(pool().f_IsTaken(*award), pool().f_IsReached(*award))});
  return steps;
}

// A step carries just the id of its row, so the row is looked up again; without a row nothing is
// sent.
void take(const AwardStep& step, SocketCallbackDT callbacks) {
  if (const OpenServFundDT* award = tables().m_OpenServFundSC.f_GetSC(step.id))
    pool().f_Get(*award, std::move(callbacks));
}

}  // namespace

// --- The fund ---

ActOpenServFundCtl::ActOpenServFundCtl() : DataTab(NoFundInfo) {}

void ActOpenServFundCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnBuy, this, &ActOpenServFundCtl::OnBuyClick);
}

void ActOpenServFundCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_Load(std::move(callbacks));
}

void ActOpenServFundCtl::f_Draw() {
  std::vector<AwardStep> steps = stepsOf(Pool::OpenServFund, [](const OpenServFundDT& award) {
    return formatted("主角达到{0}级", award.iCondiction);
  });
  // Without the fund, the steps get this caption in place of the one for their state.
  if (!pool().m_HasBuyOpenServFund())
    for (AwardStep& step : steps) step.button = "未购买";
  Steps->f_Show(std::move(steps),
                {this, [this](const AwardStep& step) { take(step, f_Gain(FundNotTaken)); }});
  BtnBuy->active(!pool().m_HasBuyOpenServFund());
  BtnHasBuy->active(pool().m_HasBuyOpenServFund());
  LabelBuyCount->text(CommonTools::f_GetTransLanguage(Buyers, pool().m_buyFundCount()));
  LabelVip->text(CommonTools::f_GetTransLanguage(VipLevel, vipLevel()));
  drawSums();
}

// Nobody knows at which VIP level an award was taken, so neither sum has what that has added.
void ActOpenServFundCtl::drawSums() {
  // With awards of 100, 200 and 300 and the first one taken, these become 100 and 500, whatever
  // the VIP level.
  int taken = 0, left = 0;
  for (const OpenServFundDT* award : Pool::f_GetAwards(Pool::OpenServFund))
    (pool().f_IsTaken(*award) ? taken : left) += award->iGiftCount;
  LabelGet->text(pool().m_HasBuyOpenServFund()
                     ? CommonTools::f_GetTransLanguage(SumTaken, taken) + "，" +
                           CommonTools::f_GetTransLanguage(SumLeft, left) + "（VIP加成另计）"
                     : CommonTools::f_GetTransLanguage(VipNeeded));
}

void ActOpenServFundCtl::OnBuyClick() {
  // The VIP level is checked before the money, so a player below VIP 2 is told of the level even
  // when short of ingots too.
  if (vipLevel() < Pool::kVipNeeded) return UITool::Ui_Trip(VipNeeded);
  if (UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Sycee, Pool::kPrice}))
    pool().f_BuyServFund(mParentUI->f_Wait({this, &ActOpenServFundCtl::f_Draw}, NotBought));
}

// --- The welfare ---

ActOpenWelfareCtl::ActOpenWelfareCtl() : DataTab(NoWelfareInfo) {}

void ActOpenWelfareCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  // Works just where the tab lies on an ActivityPage; with another parent the cast gives null and
  // the click does nothing.
  f_RegClickEvent(BtnGoto, this, [&parentUI] {
    if (auto* activities = dynamic_cast<ActivityPage*>(&parentUI))
      activities->f_ChooseTab(static_cast<int>(EM_ActivityType::OpenServFund));
  });
}

void ActOpenWelfareCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_Load(std::move(callbacks));
}

void ActOpenWelfareCtl::f_Draw() {
  Steps->f_Show(stepsOf(Pool::OpenWelfare,
                        [](const OpenServFundDT& award) {
                          return CommonTools::f_GetTransLanguage(BuyersNeeded, award.iCondiction);
                        }),
                {this, [this](const AwardStep& step) { take(step, f_Gain(WelfareNotTaken)); }});
  LabelHasGetCount->text(CommonTools::f_GetTransLanguage(Buyers, pool().m_buyFundCount()));
  BtnGoto->active(!pool().m_HasBuyOpenServFund());
}
