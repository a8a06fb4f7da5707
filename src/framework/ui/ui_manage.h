// Knows every page by name, makes it when it is first needed, and throws it away when it has been
// closed for long.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "framework/ui/ui_base.h"

//   ccUIManage::f_Open("ShopPage", goodsId);
//   ccUIManage::GetInstance().f_SendMsg("ShopPage", BaseUIMessageDef::UI_HOLD);
class ccUIManage : public Component {
 public:
  static ccUIManage& GetInstance();

  // --- Pages ---
  // A page's name, its template, and the scene object below which it is put. False without a
  // parent.
  bool f_RegProfab(std::string strProfab, std::string strFullPath, std::string strParent);
  // Sends a command to a page; one that is not there is made first. False when that has failed.
  bool f_SendMsg(std::string_view strName, std::string_view strMessageType, const Arg& oData = {});
  static bool f_Open(std::string_view strName, const Arg& oData = {}) {
    return GetInstance().f_SendMsg(strName, BaseUIMessageDef::UI_OPEN, oData);
  }
  // With a record that says which page is for it:
  //   ccUIManage::f_Open(SellPageParam{.goods = {EM_ResourceType::Good, 105, 20}});
  template <class Record>
    requires requires { Record::kPage; }
  static bool f_Open(Record record) {
    return f_Open(Record::kPage, std::make_shared<Record>(std::move(record)));
  }
  // One that is not there is not made for this.
  static void f_Close(std::string_view strName) {
    ccUIManage& pages = GetInstance();
    if (pages.f_GetUIHandler(strName)) pages.f_SendMsg(strName, BaseUIMessageDef::UI_CLOSE);
  }
  Handle<ccUIBase> f_GetUIHandler(std::string_view strUIName) const;  // none when it is not there
  bool f_CheckUIIsOpen(std::string_view strUIName) const;
  // Whether it can be opened: tables may name pages that this client does not have.
  bool f_CheckHave(std::string_view strUIName) const;
  // Closes a page and opens another one where it was: what lies above stays there.
  void f_Replace(ccUIBase& page, std::string_view strName);
  // Closes what was opened after this page, and forgets what waits since then.
  void f_ComeBackTo(const ccUIBase& page);
  bool f_UnRegUI(std::string_view strName);  // commands no longer reach the page
  bool f_UnRegUI(const ccUIBase& page) { return f_UnRegUI(page.m_strMonoName()); }
  // Called whenever a page has come, gone, or given way to another one.
  void f_RegPageChange(Callback<> changed) { pagesChanged_ = std::move(changed); }
  // What they show has come anew: sends UI_UPDATE to all of them with the event that says why, the
  // upper ones first. A window that offered something is gone before what it lies on is drawn.
  void f_Renew(const Arg& news = {});
  // Pages in sight draw themselves anew: something that lay above them has changed what they show.
  void f_Redraw();
  // Forgets all pages, for a new scene.
  void f_Clear();

  // --- What the player touches ---
  // The click guard: this object alone can be clicked, as long as it can be seen and the callback's
  // owner is there. The callback is called after it.
  void f_SetCurClickButton(Handle<Node> button, Callback<> clicked);
  void f_UnSetCurClickButton() { f_SetCurClickButton({}, {}); }
  // Called with every click that is answered: what pages need not do themselves.
  void f_RegClick(Callback<> clicked) { clicked_ = std::move(clicked); }
  // Called with the seconds when nothing has been touched for longer than this; then again.
  void f_RegClickSleep(int iSecond, ccCallback tccCallback);
  void f_UnRegClickSleep() { sleepCallback_ = {}; }

  // --- Called by pages and their objects ---
  void registerPage(ccUIBase& page);  // the first of a name stays
  int newPlace() { return ++lastPlace_; }
  void opened(ccUIBase& page);
  void changed() { pagesChanged_(); }
  bool touched(const Node& object);  // true when it may answer
  bool isAwaited(const Node& object) const { return awaited_.get() == &object; }
  void clicked(bool isAwaited);  // its answer is given

  void onCreate() override;

 private:
  struct UITemplate {
    std::string path;
    std::string parentName;
    Handle<Node> parent;  // found at the first use
  };

  Handle<ccUIBase> load(std::string_view name);
  void throwAway(Handle<ccUIBase> page);
  void sweep();
  void countIdle();
  bool isKept(const ccUIBase& page) const;

  std::map<std::string, UITemplate, std::less<>> templates_;
  std::map<std::string, Handle<ccUIBase>, std::less<>> pages_;
  std::vector<Handle<ccUIBase>> opened_;  // each page once
  std::vector<Handle<ccUIBase>> loaded_;  // made from templates, in their order
  int lastPlace_ = 0;
  Callback<> pagesChanged_;
  Handle<Node> awaited_;  // none = everything may be clicked
  Callback<> awaitedClicked_, clicked_;
  ccCallback sleepCallback_;
  int sleepAfter_ = 0;
  int idleSeconds_ = 0;
};

// The pages that wait behind a full-screen one, the last one on top. They come back to where they
// were between the others.
class ccUIHoldPool {
 public:
  static ccUIHoldPool& GetInstance();

  void f_Hold(ccUIBase& page);
  // Brings the top page back, whatever goes wrong in it. False when it is gone; it then stays where
  // it is. An empty stack is an error.
  bool f_UnHold(const Arg& oData = {});
  // The same for the one that gave way to the page at this place. Others may lie above that page,
  // and have given way to pages of their own.
  bool f_UnHoldBelow(int place);
  void f_ClearHold() { held_.clear(); }
  void f_DelLastHold();
  void f_DelHold(std::string_view strName);  // the oldest of that name
  void f_DelHold(const ccUIBase& page);      // each time that it waits
  void f_DelAbove(int place);                // all that were opened later
  int f_GetHoldNum() const { return static_cast<int>(held_.size()); }
  bool holds(const ccUIBase& page) const;

 private:
  struct Held {
    Handle<ccUIBase> page;
    int place;
  };
  bool bringBack(std::vector<Held>::iterator which, const Arg& data);

  std::vector<Held> held_;
};
