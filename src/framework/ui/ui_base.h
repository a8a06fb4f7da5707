// Base of every page.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "framework/events/dispatcher_mono.h"
#include "framework/ui/ui_commands.h"
#include "framework/ui/ui_event_listener.h"

// A page is an object whose child "Panel" holds all that can be seen of it. It is made from its
// template at the first command, then opened, held and closed by showing and hiding the Panel.
// Everything that is bound to a page ends with it: clicks, timers, listeners, requests.
// The page opened last lies above the others below its root, with kPageOrders sorting orders for
// its figures and effects. One whose template gives it a sortingOrder stays at that. A page that
// fails while it is made or opened is thrown away.
//
//   class ShopPage : public ccUIBase {
//     void f_CustomAwake() override {
//       f_RegClickEvent("BtnClose", this, &ShopPage::OnClose);
//       f_RegClickEvent("BtnBuy", this, &ShopPage::OnBuy, goodsId);
//     }
//     void UI_OPEN(const Arg& data) override {
//       ccUIBase::UI_OPEN(data);
//       f_GetObject<Label>("Title")->text("商店");
//     }
//     void OnClose();
//     void OnBuy(Node& button, const Arg& goodsId);
//   };
//
// Rows and tabs may derive from it too. One that stands in the Panel of a page is part of that page
// and gets no commands of its own.
class ccUIBase : public FLEventDispatcherMono, public ListedObjects {
 public:
  static constexpr int kPageOrders = 1000;

  // --- What a page does when; overrides of the commands call the base, which shows and hides ---
  virtual void f_CustomAwake() {}  // once, when the page is made
  virtual void f_InitMessage();    // then: binds the commands
  virtual void InitRaddot() {}     // then: binds red dots
  virtual void UI_OPEN(const Arg& data = {});
  virtual void UI_CLOSE(const Arg& data = {});
  virtual void UI_HOLD(const Arg& data = {});    // something full-screen opens above it
  virtual void UI_UNHOLD(const Arg& data = {});  // and is gone again; draws the page anew
  // What the page shows has come anew, since the line was broken or a day has begun; the data may
  // name the event. What the player has chosen, and not asked for yet, may no longer hold:
  // overrides forget it, then the base draws the page. One that waits behind another page does so
  // when it comes back.
  virtual void UI_UPDATE(const Arg& data = {});
  virtual void UpdateReddotUI() {}  // each time it is shown
  virtual void f_Update() {}        // every fixed step while it is open
  virtual void On_Destory() {}      // before it is thrown away, long after its closing
  virtual void InitGUI() {}         // for the page's own use
  virtual void UpdateGUI() {}       // draws what it shows

  // --- Its objects, by the ids of its template; none when there is no such object ---
  Handle<Node> f_GetObject(std::string_view strName) const;
  template <class T>
  Handle<T> f_GetObject(std::string_view strName) const {
    const Handle<Node> object = f_GetObject(strName);
    return object ? object->get<T>() : nullptr;
  }

  // What a label of the page says: f_SetText("Title", "商店"). For rows there is setText of
  // label.h.
  void f_SetText(std::string_view strName, std::string text) const;

  // --- Clicks and presses; the object is named, or given ---
  // The handler takes nothing, the object, or the object and the values.
  template <class Where, class Target, class Handler>
  void f_RegClickEvent(const Where& object, Target* target, Handler handler, Arg data1 = {},
                       Arg data2 = {}) {
    f_RegClickEvent(object, VoidDelegateV2(target, handler), std::move(data1), std::move(data2));
  }
  void f_RegClickEvent(std::string_view name, VoidDelegateV2 callback, Arg data1 = {},
                       Arg data2 = {});
  void f_RegClickEvent(const Handle<Node>& object, VoidDelegateV2 callback, Arg data1 = {},
                       Arg data2 = {});
  // The handler takes the object, whether it is pressed now, and the value.
  template <class Where, class Target, class Handler>
  void f_RegPressEvent(const Where& object, Target* target, Handler handler, Arg data1 = {}) {
    f_RegPressEvent(object, VoidDelegateV2(target, handler), std::move(data1));
  }
  void f_RegPressEvent(std::string_view name, VoidDelegateV2 callback, Arg data1 = {});
  void f_RegPressEvent(const Handle<Node>& object, VoidDelegateV2 callback, Arg data1 = {});
  // Both take the object's click and its press handler away.
  void f_UnRegClickEvent(std::string_view name) { f_UnRegClickEvent(f_GetObject(name)); }
  void f_UnRegClickEvent(const Handle<Node>& object);
  void f_UnRegPressEvent(std::string_view name) { f_UnRegClickEvent(name); }
  void f_UnRegPressEvent(const Handle<Node>& object) { f_UnRegClickEvent(object); }

  // --- State ---
  bool f_IsOpen();
  Handle<Node> m_Panel() const { return panel_; }
  // For a page that shows nothing itself: it counts as open.
  void f_SetNoPanelUI() { hasNoPanel_ = true; }
  const std::string& f_GetEro() const { return lastError_; }  // the last thing that went wrong

  // --- Called by the page manager ---
  // Seconds since its last closing, or a negative number while it is not closed.
  double closedFor() const;
  bool isMade() const { return isMade_; }                                     // without an error
  bool isOpened() const { return place_ > 0 && panel_ && panel_->active(); }  // by a command
  int place() const { return place_; }  // pages that were opened later have a higher one
  void place(int place) { place_ = place; }
  void show();                         // in its place between the others
  void f_Renew(const Arg& news = {});  // sends UI_UPDATE, at once or when it comes back

  void f_Create() override;
  void onCreate() final;
  void onStep() final;

 protected:
  // A click was to be bound to an object that the template lacks.
  virtual void onButtonMissing(std::string_view name);

 private:
  bool isPartOfPage() const;
  // The Panel, or none after an error line that this does not work.
  Handle<Node> panelFor(std::string_view what);
  void report(LogKind kind, std::string text);

  std::map<std::string, Handle<Node>, std::less<>> objects_;
  mutable std::set<std::string, std::less<>> missing_;
  Handle<Node> panel_;
  bool hasNoPanel_ = false;
  bool comesToFront_ = false;
  bool isMade_ = false;
  int place_ = 0;  // 0 = never opened
  bool isClosed_ = false;
  bool isOutdated_ = false;  // UI_UPDATE waits for its return
  Arg news_;                 // with this
  double closedAt_ = 0;
  std::string lastError_;
};
