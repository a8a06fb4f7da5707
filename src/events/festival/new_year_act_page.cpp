/*
 * Describes the festival page as two static lists of tabs and hands one of them to TabsPage. A
 * tab's row joins its number, the table row of its name, its view and, for current festivals, a
 * test that looks into a pool. Those tests run when they are called, not when the lists are built,
 * so the answers follow whatever the pools hold by then. The queries sent by f_QueryFestivals
 * bring several of these pools up to date.
 */
#include "events/festival/new_year_act_page.h"

#include "events/festival/consumption_pools.h"
#include "events/festival/festivals.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/festival/new_year_selling_pool.h"
#include "events/festival/new_year_sign_pool.h"
#include "events/festival/recharge_award_pools.h"
#include "events/festival/red_packet_exchange_pool.h"
#include "events/festival/red_packet_task_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_name_param.h"

namespace {

// The cast is needed because a scoped enum does not turn into an int by itself. The test is a
// plain function pointer, so only lambdas without captures fit; they have to reach their data
// through pools().
constexpr TabKind tab(EM_NewYearActType type, EM_GameNameParamType name, const char* view,
                      std::optional<EM_ReddotMsgType> dot = {}, bool (*isThere)() = nullptr) {
  return {static_cast<int>(type), name, view, dot, isThere};
}

// One award with an open window is enough. A pool without awards gives false, so a festival whose
// table is empty counts as absent.
bool isAnyOpen(const FestivalAwardPool& pool) {
  return std::ranges::any_of(pool.f_GetAll(),
                             [](const auto& award) { return award->window().isOpen(); });
}

// In the order of their buttons.
const std::vector<TabKind> kFestivals = {
    tab(EM_NewYearActType::RedPacketExchange, RedPacketExchangeName, "RedPacketExchangeExample",
        EM_ReddotMsgType::RedPacketExchange,
        [] { return !pools().m_RedPacketExchangePool->f_GetOffers().empty(); }),
    tab(EM_NewYearActType::RedPacketTask, RedPacketTaskName, "RedPacketTaskExample",
        EM_ReddotMsgType::RedPacketTask,
        [] { return !pools().m_RedPacketTaskPool->f_GetTasks().empty(); }),
    tab(EM_NewYearActType::NewYearSelling, NewYearSellingName, "NewYearSellingPage",
        EM_ReddotMsgType::NewYearSelling,
        [] { return !pools().m_NewYearSellingPool->f_GetOffered().empty(); }),
    tab(EM_NewYearActType::RecruitGift, RecruitGiftName, "NewYearRecruitGiftExample",
        EM_ReddotMsgType::RecruitGift,
        [] { return !pools().m_RedPacketTaskPool->f_GetRecruitGifts().empty(); }),
    tab(EM_NewYearActType::SingleRecharge, SingleRechargeName, "SingleRechargeExample",
        EM_ReddotMsgType::SingleRecharge, [] { return isAnyOpen(*pools().m_SingleRechargePool); }),
    tab(EM_NewYearActType::MutiRecharge, MutiRechargeName, "MutiRechargeExample",
        EM_ReddotMsgType::MutiRecharge, [] { return isAnyOpen(*pools().m_MutiRechargePool); }),
    tab(EM_NewYearActType::TotalConst, TotalConstName, "TotalConsumptionPage",
        EM_ReddotMsgType::TotalConst, [] { return isAnyOpen(*pools().m_TotalConsumptionPool); }),
    tab(EM_NewYearActType::MammonSendGiftsNew, MammonSendGiftsNewName, "MammonSendGiftsPage2",
        EM_ReddotMsgType::MammonSendGifts,
        [] { return pools().m_NewYearActivityPool->f_GetGift() != nullptr; }),
    tab(EM_NewYearActType::NewYearSign, NewYearSignName, "NewYearSignExample",
        EM_ReddotMsgType::NewYearSign, [] { return isAnyOpen(*pools().m_NewYearSignPool); }),
    tab(EM_NewYearActType::FestivalExchange, FestivalExchange, "FestivalExchange", {},
        [] { return !pools().m_NewYearActivityPool->f_GetOffers().empty(); }),
};

// These rows carry neither a dot nor a test, so no pool is asked whether they take place. The
// MammonSendGifts row shares its name with the newer tab in kFestivals but has a type and a view
// of its own.
const std::vector<TabKind> kOldFestivals = {
    tab(EM_NewYearActType::RedPacketExchange, RedPacketExchangeName, "RedPacketExchangeExample"),
    tab(EM_NewYearActType::MammonSendGifts, MammonSendGiftsNewName, "MammonSendGiftsPage"),
    tab(EM_NewYearActType::DogStep, DogStepName, "DogNewYearPage"),
};

}  // namespace

// Only kFestivals is asked; the old festivals never make the entry appear.
bool f_IsOpenNewYearAct() {
  return TabsPage::f_HasTabs(kFestivals);
}

void f_QueryFestivals() {
  pools().m_SingleRechargePool->f_QueryInfo({});
  pools().m_MutiRechargePool->f_QueryInfo({});
  pools().m_TotalConsumptionPool->f_QueryInfo({});
  pools().m_RedPacketTaskPool->f_QueryInfo({});
  pools().m_NewYearSignPool->f_QueryInfo({});
  // Neither of these two pools sets its dot when the answer to a query is stored, so both are
  // counted here, once the shop's answer is in. The sign-in, recharge and task pools do it in
  // their own message handlers.
  const auto count = [] {
    pools().m_NewYearSellingPool->f_CheckRedPoint();
    pools().m_RedPacketExchangePool->f_CheckRedPoint();
  };
  pools().m_NewYearSellingPool->f_GetNewShop({count, {}});
}

NewYearActPage::NewYearActPage() : NewYearActPage(kFestivals) {}

NewYearActPage::NewYearActPage(const std::vector<TabKind>& kinds)
    : TabsPage("UI/UIPrefab/GameMain/NewYearAct", kinds) {}

OldFestivalsPage::OldFestivalsPage() : NewYearActPage(kOldFestivals) {}

void NewYearActPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnReturn", this, &NewYearActPage::f_GoBack);
}

// kind.name is the id of a row in the name table. A missing row gives an empty name instead of a
// null access.
std::string NewYearActPage::f_GetTabName(const TabKind& kind) const {
  const GameNameParamDT* name = tables().m_GameNameParamSC.f_GetSC(kind.name);
  return name ? std::string(name->szParam1) : "";
}
