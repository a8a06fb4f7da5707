/*
 * Runs the two tabs with a daily gift: it shows the gift and lets the player take it.
 * MammonGiftsCtl draws and handles the button, while the subclasses answer what the gift is,
 * whether it was taken and how to ask for it. Both read and write the same NewYearActivityPool, so
 * the tabs hold no state about the gift themselves.
 */
#include "events/festival/mammon_gifts_ctl.h"

#include "events/festival/new_year_activity_pool.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kEnds = 1492, kInfoFailed = 1477, kGetFailed = 1480;  // texts

NewYearActivityPool& pool() {
  return *pools().m_NewYearActivityPool;
}

}  // namespace

MammonGiftsCtl::MammonGiftsCtl() : DataTab(kInfoFailed) {}

void MammonGiftsCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(GetGoodsBtn, this, &MammonGiftsCtl::OnGetGoods);
}

void MammonGiftsCtl::f_Open() {
  // Set before the tab opens, so whatever opening sets off already finds it true.
  pool().m_bIsShowOnePage = true;
  DataTab::f_Open();
}

void MammonGiftsCtl::f_Draw() {
  OverTime->text(f_GetEnd());
  UITool::f_SetItems(Gift, f_GetAwards());
  // The button needs a gift that is not taken and a time at which it can be. Outside that time an
  // untaken gift shows neither the button nor GetGood.
  GetGoodsBtn->active(!f_IsGot() && f_CanGet());
  GetGood->active(f_IsGot());
}

void MammonGiftsCtl::OnGetGoods() {
  f_Get(f_Gain(kGetFailed));
}

// --- Another gift each day ---

AwardList MammonSendGiftsPage2::f_GetAwards() const {
  // There may be no gift, and then the list is empty.
  const MammonSendGiftDT* gift = pool().f_GetGift();
  return gift ? readAwards(gift->szAwardId) : AwardList();
}
bool MammonSendGiftsPage2::f_IsGot() const {
  return pool().m_bMammonSendGiftIsGet();
}
std::string MammonSendGiftsPage2::f_GetEnd() const {
  const DateTime day = ccMath::time_t2DateTime(pool().f_GetLastGiftDay());
  return CommonTools::f_GetTransLanguage(kEnds, day.year, day.month, day.day);
}
void MammonSendGiftsPage2::f_Ask(SocketCallbackDT callbacks) {
  pool().f_MammonSendGiftNewInfo(std::move(callbacks));
}
void MammonSendGiftsPage2::f_Get(SocketCallbackDT callbacks) const {
  pool().f_MammonSendGiftGet2(std::move(callbacks));
}

// --- The same each day ---

AwardList MammonSendGiftsPage::f_GetAwards() const {
  return pool().f_GetDailyGift();
}
bool MammonSendGiftsPage::f_IsGot() const {
  return pool().f_IsDailyGiftGot();
}
// Only this tab limits the time; the other keeps the default, which is true at any hour.
bool MammonSendGiftsPage::f_CanGet() const {
  return pool().f_IsDailyGiftTime();
}
void MammonSendGiftsPage::f_Ask(SocketCallbackDT callbacks) {
  pool().f_MammonSendGiftInfo(std::move(callbacks));
}
void MammonSendGiftsPage::f_Get(SocketCallbackDT callbacks) const {
  pool().f_MammonSendGiftGet(std::move(callbacks));
}
