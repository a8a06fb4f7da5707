// The base of all pages of the game, and of the panels that a page shows in turns.
#pragma once

#include <vector>

#include "framework/ui/ui_base.h"
#include "net/conn/base_socket.h"

class UIFramwork : public ccUIBase {
 public:
  // The kinds of money at the top of a full page, up to five, as prices name them. Named once, when
  // the page is made, they are there whenever the page is; a page that changes them names them
  // anew.
  //   f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  void f_ShowMoney(std::vector<int> listMoneyType);
  // Closes a full page, and the one that waits behind it comes back.
  //   f_RegClickEvent("BtnBack", this, &ShopPage::f_GoBack);
  void f_GoBack();
  // The same for a window: a tap on one of these objects closes it.
  //   f_CloseBy({"BtnClose", "CloseMask"});
  void f_CloseBy(std::initializer_list<const char*> buttons);

  void UI_UPDATE(const Arg& data) override;  // its open panels too
  // A day has begun while the page was there: what is to be said of it, or chosen anew. Everything
  // is drawn after it.
  virtual void f_OnNewDay() {}

  // For a request of this page. Keeps touches away until the answer is there; then comes the step
  // for success or the one for failure, and the page draws itself anew (UpdateGUI). A page that
  // has gone hears of nothing.
  //   pools().m_ShopPool->f_Buy(goodsId, f_Wait({this, &ShopPage::OnBought}, 874));
  SocketCallbackDT f_Wait(ccCallback onSuccess, ccCallback onFail);
  // The same with a tip for failures: a text of the translation table, followed by the server's
  // code when it ends in a colon. Without a text the tip tells what the code means.
  SocketCallbackDT f_Wait(ccCallback onSuccess, int failText = kNone);
  // The same for the numbers that a full page goes by. Without them it could only offer what is not
  // true: it is left again, and the player can try once more.
  SocketCallbackDT f_WaitOrGoBack(int failText = kNone);

 protected:
  void onButtonMissing(std::string_view name) override;

 private:
  friend class SubPanelBase;

  ccCallback tipFor(int failText);

  std::vector<Handle<class SubPanelBase>> panels_;
};

// One of several panels of a page. Its template binds mPanel, what it shows and hides:
//   <node id="TabGift" class="GiftPanel"> <node name="Panel" field="mPanel"> ... </node> </node>
// Its listeners are there only while it is open.
class SubPanelBase : public Component {
 public:
  virtual void f_Init(UIFramwork& parentUI);  // once, by its page; closed from then on
  virtual void f_Open();
  virtual void f_Close();
  // The line was broken, and its data have come anew; only while it is open.
  virtual void f_Renew();
  virtual void f_RegEvent() {}
  virtual void f_UnregEvent() {}

  // Its buttons belong to the page, which handles them like its own.
  template <class Target, class Handler>
  void f_RegClickEvent(const Handle<Node>& object, Target* target, Handler handler, Arg data1 = {},
                       Arg data2 = {}) {
    mParentUI->f_RegClickEvent(object, target, handler, std::move(data1), std::move(data2));
  }
  template <class Target, class Handler>
  void f_RegPressEvent(const Handle<Node>& object, Target* target, Handler handler, Arg data = {}) {
    mParentUI->f_RegPressEvent(object, target, handler, std::move(data));
  }

  Handle<UIFramwork> mParentUI;
  Handle<Node> mPanel;
  FIELDS(mPanel)
};
