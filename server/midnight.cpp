/*
 * Checks that a page left open while something happens ends up showing the same as after a new
 * login. For a chosen place it opens the page from home, lets midnight pass or breaks the line,
 * collects the text of the visible labels, logs in again, opens the place anew and compares. Then
 * the page's other tabs go through the same trial. The trials run in order on one flow and share
 * its client and server, so a trial has to finish at the home page, where the next one starts.
 * Differences are gathered and thrown as one error at the end.
 */
#include "server/midnight.h"

#include <regex>
#include <set>

#include "cards/card_box.h"
#include "cards/card_pool.h"
#include "engine/app/app.h"
#include "engine/app/in_sight.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "equipment/equip_pool.h"
#include "equipment/gear_boxes.h"
#include "equipment/treasure_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "home/home_buttons.h"
#include "services/sdk/sdk_types.h"
#include "ui/navigation.h"
#include "ui/tabs/tabs_page.h"
#include "ui/ways.h"

namespace server {

namespace {

constexpr const char* kHomePage = "MainMenu";
constexpr double kAnswered = 1;  // seconds after which a page shows what it has asked for
constexpr double kRenewed = 3;   // and after which a day has begun

// What counts down says something else each second.
const std::regex kTimes(R"(\d+:\d\d(:\d\d)?|\d+ *(分|秒|时|小时))");
// News, and what others do meanwhile.
const std::regex kOthers(
    "Ticker|Notice|Broadcast|LabelTip|Chat|MemberRows|NewsRows|Legion.*ExpSlider");

using Texts = std::map<std::string, std::string>;  // what stands where

struct Place {
  std::string page = kHomePage;
  int tab = kNone;
  std::vector<std::string> taps = {};  // that lead on from there
  auto operator<=>(const Place&) const = default;
};

// Pages about a hero or a piece, each with the number of its tabs.
const std::map<std::string_view, int> kOfAThing{
    {CardBox::kPage, 8}, {EquipBox::kPage, 4}, {TreasureBox::kPage, 3}};

// With the first that the player has got; none when he has none.
template <class Box, class Pool, class... More>
Arg boxOf(const Pool& pool, More... more) {
  const auto& all = pool.f_GetAll();
  // The lowest id gives the same piece before and after the new login, whatever order the pool
  // has.
  const auto first = std::ranges::min_element(all, {}, [](const auto& one) { return one->iId(); });
  return first == all.end() ? Arg() : Arg(std::make_shared<Box>(*first, more...));
}
Arg thingFor(const Place& place) {
  const auto& [page, tab, taps] = place;
  if (page == CardBox::kPage)
    return boxOf<CardBox>(*pools().m_CardPool, CardBox::OpenType::Bag,
                          static_cast<CardBox::BoxType>(tab));
  if (page == EquipBox::kPage)
    return boxOf<EquipBox>(*pools().m_EquipPool, static_cast<EquipBox::BoxTye>(tab));
  return boxOf<TreasureBox>(*pools().m_TreasurePool, static_cast<TreasureBox::BoxType>(tab));
}

// Those that the game's lists name.
std::set<Place> places() {
  std::set<Place> all{{kHomePage}};
  const auto add = [&all](std::string_view page, int tab) { all.insert({std::string(page), tab}); };
  for (const HomeButton& button : homeButtons()) add(button.page, button.tab);
  // Pages about a thing are left out here, since the next loop adds their tabs.
  for (const PageGate& gate : pageGates())
    if (!kOfAThing.contains(gate.page)) add(gate.page, gate.tab);
  for (const auto& [page, tabs] : kOfAThing)
    for (int tab = 0; tab < tabs; ++tab) add(page, tab);
  for (const PageTabs& tabs : pageTabs())
    for (int tab = tabs.first; tab <= tabs.last; ++tab) add(tabs.page, tab);
  return all;
}

// Those that a step of a flow means.
std::vector<Place> placesOf(const engine::Flow::Words& words) {
  // words[0] is the command. A slash in the next word means a path of taps that starts at the home
  // page.
  if (words.size() > 1 && words[1].find('/') != std::string::npos)
    return {{.taps = {words.begin() + 1, words.end()}}};
  // Two numbers choose a part of all places: 2 3 takes places 2, 5, 8 and so on, and 3 3 takes 3,
  // 6, 9. One word is a page's name, and with none all are taken, because any number % 1 is 0.
  const bool isPart = words.size() > 2;
  const auto part = isPart ? static_cast<int>(engine::Flow::number(words, 1)) : 1;
  const auto parts = isPart ? static_cast<int>(engine::Flow::number(words, 2)) : 1;
  std::vector<Place> chosen;
  for (int number = 0; const Place& place : places())
    if ((words.size() != 2 || place.page == words[1]) && ++number % parts == part % parts)
      chosen.push_back(place);
  return chosen;
}

// Finds pages that show something else than after a new start.
class Comparison {
 public:
  Comparison(engine::Flow& flow, LocalServer& server) : flow_(flow), server_(server) {}

  // Each of them has a page left open, and how it shows then is compared. Its other tabs follow.
  using Trial = void (Comparison::*)(const Place&);
  void tryTabs(Trial happens, const Place& place) {
    (this->*happens)(place);
    // The trial ends at home, so the place is opened again to read the names of its other tabs.
    // They are collected before goHome leaves the page, and each is then tried as one more tap on
    // the same place.
    const auto others = open(place) ? otherTabs(place) : std::vector<std::string>();
    goHome();
    for (const std::string& other : others) {
      Place tab = place;
      tab.taps.push_back(other);
      (this->*happens)(tab);
    }
  }

  void overMidnight(const Place& place) {
    constexpr int kBefore = 10;  // seconds
    Clock& clock = server_.clock();
    // The start of the next day. The clock is set ten seconds before it, so the page has to be
    // open by then.
    const int32_t midnight = Clock::beginOf(clock.day() + 1);
    clock.set(midnight - kBefore);
    if (!open(place)) return goHome();  // it may have led on to another one
    // Asks the client's session and not the server's clock, because the client has to have passed
    // midnight.
    flow_.waitUntil("midnight", [&] { return session().f_GetServerTime() >= midnight; });
    flow_.pass(kRenewed);
    withNewStart(place);
  }
  // The line breaks before the page has heard anything of what it asks.
  void overBrokenLine(const Place& place) {
    constexpr double kBack = 15;  // seconds after which the line is
    // Silence begins just before the step that opens the page, so earlier steps still get their
    // answers and the page's own requests are thrown away.
    const bool isThere = open(place, [this] { setSilent(true); });
    const Handle<ccUIBase> page = topPage();
    // Has to end before the line is dropped, or the client would come back to a server that still
    // ignores it.
    setSilent(false);
    server_.dropLines();
    flow_.pass(kBack);
    // Some cannot do without an answer, and go back.
    if (isThere && page && topPage() == page)
      withNewStart(place);
    else
      goHome();
  }
  const std::vector<std::string>& differences() const { return differences_; }

 private:
  static ccUIManage& pages() { return ccUIManage::GetInstance(); }

  void withNewStart(const Place& place) {
    const Texts left = texts();
    const Handle<TabsPage> page = topTabs();
    const int tab = page ? page->f_Tab() : kNone;
    startAnew();
    open(place);
    if (const Handle<TabsPage> now = topTabs(); now && tab != kNone && now->f_Tab() != tab) {
      now->f_ChooseTab(tab);  // the first one hangs on which red dot was lit last
      flow_.pass(kAnswered);
    }
    compare(place, left, texts());
    goHome();
  }

  void setSilent(bool isSilent) {
    server_.with([=](Inside inside) { inside.faults.silent = isSilent; });
  }

  // The last step is that which opens it.
  bool open(const Place& place, const std::function<void()>& beforeLastStep = {}) {
    // Calls beforeLastStep once, ahead of the final step. Without taps that is step(0), before the
    // page opens; with two taps it is step(2), before the second tap.
    const auto step = [&](std::size_t number) {
      if (number == place.taps.size() && beforeLastStep) beforeLastStep();
    };
    step(0);
    if (!openPage(place)) return false;
    for (std::size_t i = 0; i < place.taps.size(); ++i) {
      const Handle<Node> target = engine::findShown(App::get().world().roots(), place.taps[i]);
      if (!target) return false;
      engine::bringInSight(*target);
      if (!engine::touchPoint(*target)) return false;
      step(i + 1);
      flow_.step({"tap", place.taps[i]});
      flow_.pass(kAnswered);
    }
    return true;
  }
  // False when the player has no such thing, the game does not lead him to the page or it did not
  // stay open; tryTabs then looks for no other tabs.
  bool openPage(const Place& place) {
    const auto& [page, tab, taps] = place;
    if (page == kHomePage) return true;
    const bool isOfAThing = kOfAThing.contains(page);
    const Arg thing = isOfAThing ? thingFor(place) : Arg();
    if (isOfAThing && thing.isNone()) return false;
    if (!UITool::f_IsOpenPage(page, tab) ||
        !UITool::f_GotoPage(*pages().f_GetUIHandler(kHomePage), page, tab, thing))
      return false;
    flow_.pass(kAnswered);
    return pages().f_CheckUIIsOpen(page);
  }

  static Handle<ccUIBase> topPage() {
    Handle<ccUIBase> top;
    for (const auto& page : App::get().world().findAll<ccUIBase>())
      if (page->isOpened() && (!top || page->place() > top->place())) top = page;
    return top;
  }

  static Handle<TabsPage> topTabs() {
    const Handle<ccUIBase> top = topPage();
    return top ? top->node().get<TabsPage>() : nullptr;
  }

  // What they are called; none where each tab is a place of its own.
  static std::vector<std::string> otherTabs(const Place& place) {
    const Handle<ccUIBase> top = topPage();
    if (!top || kOfAThing.contains(place.page)) return {};
    std::vector<std::string> tabs;
    const auto add = [&](const Node& tab) {
      tabs.push_back(top->m_strMonoName() + "/" + tab.name());
    };
    // Takes toggles that belong to a group and are off: the one that is on has been tried with the
    // place itself.
    for (const Handle<engine::Toggle>& tab : top->node().allBelow<engine::Toggle>())
      if (tab->node().activeInScene() && tab->group() != 0 && !tab->on()) add(tab->node());
    const auto isListed = [&](const PageTabs& page) { return page.page == place.page; };
    // Pages in pageTabs() have their tabs as places already. For others the tab buttons are read,
    // without the one whose BtnBgDown is active.
    if (topTabs() && std::ranges::none_of(pageTabs(), isListed))
      for (const Handle<Node>& tab : top->f_GetObject("ActBtnItemParent")->children())
        if (tab->active() && !tab->child("BtnBgDown")->active()) add(*tab);
    return tabs;
  }

  void goHome() {
    const Handle<ccUIBase> home = pages().f_GetUIHandler(kHomePage);
    pages().f_ComeBackTo(*home);
    if (!home->isOpened()) home->UI_UNHOLD();
    ccUIHoldPool::GetInstance().f_ClearHold();
    flow_.pass(kAnswered);
  }

  void startAnew() {
    gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::LoginOut);
    flow_.step({"wait", "LoginPage"});
    flow_.step({"tap", "LoginPage/BtnLogin"});
    flow_.step({"wait", "scene", "GameMain"});
    flow_.pass(kAnswered);
    goHome();
  }

  static Texts texts() {
    Texts all;
    for (const auto& label : App::get().world().findAll<engine::Label>()) {
      if (!label->node().activeInScene() || label->text().empty()) continue;
      std::string path = label->node().name();
      for (Handle<engine::Node> at = label->node().parent(); at; at = at->parent())
        path = at->name() + "/" + path;
      // Labels with the same path are joined, so none hides another. Times become the same mark:
      // 1:05:09 and 0:59:58 both read …, and a countdown is no difference.
      if (!std::regex_search(path, kOthers))
        all[path] += std::regex_replace(label->text(), kTimes, "…") + " ";
    }
    return all;
  }

  void compare(const Place& place, const Texts& left, const Texts& fresh) {
    const auto tell = [&](const std::string& path, const std::string& was, const std::string& is) {
      std::string way = formatted("{0} {1}", place.page, place.tab);
      for (const std::string& step : place.taps) way += " " + step;
      differences_.push_back(
          formatted("{0}: {1}\n      \"{2}\", 重新登录后 \"{3}\"", way, path, was, is));
    };
    // Text that is gone or has changed, then text that is new. A side without the path is told as
    // an empty string.
    for (const auto& [path, text] : left)
      if (const auto now = fresh.find(path); now == fresh.end() || now->second != text)
        tell(path, text, now == fresh.end() ? "" : now->second);
    for (const auto& [path, text] : fresh)
      if (!left.contains(path)) tell(path, "", text);
  }

  engine::Flow& flow_;
  LocalServer& server_;
  std::vector<std::string> differences_;
};

}  // namespace

void addMidnightCommand(engine::Flow& flow, LocalServer& server) {
  const auto add = [&](const char* name, Comparison::Trial happens) {
    // The command keeps references to flow and server, so both must outlive it. happens is copied,
    // as it is a parameter that ends with add.
    flow.addCommand(name, [&flow, &server, happens](const engine::Flow::Words& words) {
      Comparison comparison(flow, server);
      for (const Place& place : placesOf(words)) comparison.tryTabs(happens, place);
      // Looked at after all places were tried, so one difference does not hide those that follow.
      if (comparison.differences().empty()) return;
      std::string all = "谁一直开着游戏，看到的和重新登录后不一样：";
      for (const std::string& one : comparison.differences()) all += "\n    " + one;
      throw std::runtime_error(all);
    });
  };
  add("midnight", &Comparison::overMidnight);
  add("interrupt", &Comparison::overBrokenLine);
}

}  // namespace server
