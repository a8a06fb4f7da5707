// Tabs where the player gives what he has collected for something better.
#pragma once

#include "events/festival/exchange_offer.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/tabs/data_tab.h"

// The template is UI/Festival/Exchange.
class ExchangeCtl : public DataTab {
 public:
  ExchangeCtl();

  FIELDS_AFTER(DataTab, LabelTimeLeft, Owned, OwnedItem, Grid, Item)

 protected:
  virtual std::vector<ExchangeOffer> f_GetOffers() const = 0;
  virtual void f_Exchange(int id, SocketCallbackDT callbacks) const = 0;

 private:
  void f_Draw() override;
  void UpdateItem(Node& item, const ExchangeOffer& offer);
  void OnBtnExchangeClick(const ExchangeOffer& offer);

  Handle<Label> LabelTimeLeft;
  Handle<Node> Owned, OwnedItem;  // how much of everything he has that is asked for
  Handle<Node> Grid, Item;
  UIWrapComponent offers_;
};

class FestivalExchangeCtl : public ExchangeCtl {
  std::vector<ExchangeOffer> f_GetOffers() const override;
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Exchange(int id, SocketCallbackDT callbacks) const override;
};

class RedPacketExchangeCtl : public ExchangeCtl {
  std::vector<ExchangeOffer> f_GetOffers() const override;
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Exchange(int id, SocketCallbackDT callbacks) const override;
};
