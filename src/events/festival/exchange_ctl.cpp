/*
 * Draws the tabs where collected things are exchanged, and carries out an exchange when its button
 * is clicked. ExchangeCtl does the drawing and the checks, while its two subclasses fetch offers
 * from their own pools and pass requests on to them. On a click the window is checked first, then
 * what the player lacks, and only then is the pool asked.
 */
#include "events/festival/exchange_ctl.h"

#include "engine/ui/label.h"
#include "events/festival/festival_awards_ctl.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/festival/red_packet_exchange_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "ui/gained.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kRow = 184, kRows = 6;

// Texts of the translation table.
enum Text {
  TooLate = 1474,
  InfoFailed = 1477,
  // The names after it count on from here: Lacks is 1497, Succeeded 1498 and Failed 1499. A new
  // name put between them would shift the texts.
  Made = 1496,
  Lacks,
  Succeeded,
  Failed,
};

}  // namespace

ExchangeCtl::ExchangeCtl() : DataTab(InfoFailed) {}

void ExchangeCtl::f_Draw() {
  std::vector<ExchangeOffer> offers = f_GetOffers();
  // The first offer's end stands for the whole tab. Without offers the 0 makes the label say that
  // it is over.
  LabelTimeLeft->text(f_GetFestivalEnd(offers.empty() ? 0 : offers.front().window.end));
  // Each kind of thing is listed once, however many offers ask for it, with the amount the player
  // has and not the amount needed.
  AwardList owned;
  for (const ExchangeOffer& offer : offers)
    for (const ResourceCommonDT& need : offer.needs) {
      const EM_ResourceType type = need.mResourceType;
      const int id = need.mResourceId;
      if (std::ranges::none_of(owned, [&](const auto& one) { return one.isSame(type, id); }))
        owned.emplace_back(type, id, f_GetResourceHaveNum(type, id));
    }
  GridUtil::f_SetGridView(Owned, OwnedItem, owned, {[](Node& item, const ResourceCommonDT& thing) {
                            UITool::f_SetIncome(&item, thing);
                          }});
  // The offers are moved away here, so the label and the owned things have to be worked out
  // before.
  offers_.f_Show(kRow, 1, 0, kRows, Grid, Item, std::move(offers),
                 {this, &ExchangeCtl::UpdateItem});
}

void ExchangeCtl::UpdateItem(Node& item, const ExchangeOffer& offer) {
  UITool::f_SetItems(item.child("Needs"), offer.needs);
  UITool::f_SetItem(item.child("GoodsItem"), offer.award);
  setText(item, "Num", CommonTools::f_GetTransLanguage(Made, offer.made, offer.most));
  // Just one of the two buttons shows: an offer made 3 times of 5 has Btn, one made 5 times of 5
  // has NoBtn.
  item.child("Btn")->active(offer.isLeft());
  item.child("NoBtn")->active(!offer.isLeft());
  // The handler keeps its own copy of the offer, since a click comes after this call and must not
  // rely on the reference.
  f_RegClickEvent(item.child("Btn"), this, [this, offer] { OnBtnExchangeClick(offer); });
}

void ExchangeCtl::OnBtnExchangeClick(const ExchangeOffer& offer) {
  // Checked again at the click, because the tab may have been left open past the end.
  if (!offer.window.isOpen()) return UITool::Ui_Trip(TooLate);
  std::string missing;
  // Gathers one line for each thing that is short, so the player learns of all of them at once.
  // The number is what is still lacking, not the full price.
  for (const ResourceCommonDT& thing : offer.f_GetMissing())
    missing += (missing.empty() ? "" : "\n") +
               CommonTools::f_GetTransLanguage(Lacks, thing.mName(), thing.mResourceNum);
  if (!missing.empty()) return UITool::Ui_Trip(missing);
  const auto tell = [] { UITool::Ui_Trip(Succeeded); };
  f_Exchange(offer.id, UITool::f_WaitForAwards(*mParentUI, {this, tell}, Failed));
}

// --- What each of them offers ---

std::vector<ExchangeOffer> FestivalExchangeCtl::f_GetOffers() const {
  return pools().m_NewYearActivityPool->f_GetOffers();
}
void FestivalExchangeCtl::f_Ask(SocketCallbackDT callbacks) {
  pools().m_NewYearActivityPool->f_GetNewShop(std::move(callbacks));
}
void FestivalExchangeCtl::f_Exchange(int id, SocketCallbackDT callbacks) const {
  pools().m_NewYearActivityPool->f_GetFestivaExchange(id, std::move(callbacks));
}

std::vector<ExchangeOffer> RedPacketExchangeCtl::f_GetOffers() const {
  return pools().m_RedPacketExchangePool->f_GetOffers();
}
void RedPacketExchangeCtl::f_Ask(SocketCallbackDT callbacks) {
  pools().m_RedPacketExchangePool->f_GetNewShop(std::move(callbacks));
}
void RedPacketExchangeCtl::f_Exchange(int id, SocketCallbackDT callbacks) const {
  pools().m_RedPacketExchangePool->f_Exchange(id, std::move(callbacks));
}
