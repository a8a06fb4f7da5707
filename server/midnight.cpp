#include "server/midnight.h"

#include <regex>
#include <set>

#include "cards/card_box.h"
#include "cards/card_pool.h"
#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "equipment/equip_pool.h"
#include "equipment/gear_boxes.h"
#include "equipment/treasure_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "home/home_buttons.h"
#include "services/sdk/sdk_types.h"
#include "ui/navigation.h"
#include "ui/ways.h"

namespace server {

namespace {

constexpr const char* kHomePage = "MainMenu";
constexpr double kAnswered = 1;  // seconds after which a page shows what it has asked for
constexpr double kRenewed = 3;   // and after which a day has begun

// What counts down says something else each second.
const std::regex kTimes(R"(\d+:\d\d(:\d\d)?|\d+ *(分|秒|时|小时))");
// News, and what others do meanwhile.
const std::regex kOthers("Ticker|Notice|LabelTip|Chat");

using Place = std::pair<std::string, int>;         // a page, and its tab or none
using Texts = std::map<std::string, std::string>;  // what stands where

// Pages about a hero or a piece, each with the number of its tabs.
const std::map<std::string_view, int> kOfAThing{
    {CardBox::kPage, 8}, {EquipBox::kPage, 4}, {TreasureBox::kPage, 3}};

// With the first that the player has got; none when he has none.
template <class Box, class Pool, class... More>
Arg boxOf(const Pool& pool, More... more) {
  const auto& all = pool.f_GetAll();
  const auto first = std::ranges::min_element(all, {}, [](const auto& one) { return one->iId(); });
  return first == all.end() ? Arg() : Arg(std::make_shared<Box>(*first, more...));
}
Arg thingFor(const Place& place) {
  const auto& [page, tab] = place;
  if (page == CardBox::kPage)
    return boxOf<CardBox>(*pools().m_CardPool, CardBox::OpenType::Bag,
                          static_cast<CardBox::BoxType>(tab));
  if (page == EquipBox::kPage)
    return boxOf<EquipBox>(*pools().m_EquipPool, static_cast<EquipBox::BoxTye>(tab));
  return boxOf<TreasureBox>(*pools().m_TreasurePool, static_cast<TreasureBox::BoxType>(tab));
}

// Those that the game's lists name.
std::set<Place> places() {
  std::set<Place> all{{kHomePage, kNone}};
  for (const HomeButton& button : homeButtons()) all.emplace(button.page, button.tab);
  for (const PageGate& gate : pageGates())
    if (!kOfAThing.contains(gate.page)) all.emplace(gate.page, gate.tab);
  for (const auto& [page, tabs] : kOfAThing)
    for (int tab = 0; tab < tabs; ++tab) all.emplace(page, tab);
  for (const PageTabs& tabs : pageTabs())
    for (int tab = tabs.first; tab <= tabs.last; ++tab) all.emplace(tabs.page, tab);
  return all;
}

// Finds pages that show something else than after a new start.
class Comparison {
 public:
  Comparison(engine::Flow& flow, LocalServer& server) : flow_(flow), server_(server) {}

  void overMidnight(const Place& place) {
    constexpr int kBefore = 10;  // seconds
    Clock& clock = server_.clock();
    const int32_t midnight = Clock::beginOf(clock.day() + 1);
    clock.set(midnight - kBefore);
    if (!open(place)) return goHome();  // it may have led on to another one
    flow_.waitUntil("midnight", [&] { return session().f_GetServerTime() >= midnight; });
    flow_.pass(kRenewed);
    withNewStart(place);
  }
  // The line breaks before the page has heard anything of what it asks.
  void overBrokenLine(const Place& place) {
    constexpr double kBack = 15;  // seconds after which the line is
    setSilent(true);
    const bool isThere = open(place);
    setSilent(false);
    server_.dropLines();
    flow_.pass(kBack);
    // Some cannot do without an answer, and go back.
    if (isThere && pages().f_CheckUIIsOpen(place.first))
      withNewStart(place);
    else
      goHome();
  }
  const std::vector<std::string>& differences() const { return differences_; }

 private:
  static ccUIManage& pages() { return ccUIManage::GetInstance(); }

  void withNewStart(const Place& place) {
    const Texts left = texts();
    startAnew();
    open(place);
    compare(place, left, texts());
    goHome();
  }

  void setSilent(bool isSilent) {
    server_.with([=](Inside inside) { inside.faults.silent = isSilent; });
  }

  bool open(const Place& place) {
    const auto& [page, tab] = place;
    const bool isOfAThing = kOfAThing.contains(page);
    const Arg thing = isOfAThing ? thingFor(place) : Arg();
    if (isOfAThing && thing.isNone()) return false;
    if (page != kHomePage &&
        (!UITool::f_IsOpenPage(page, tab) ||
         !UITool::f_GotoPage(*pages().f_GetUIHandler(kHomePage), page, tab, thing)))
      return false;
    flow_.pass(kAnswered);
    return pages().f_CheckUIIsOpen(page);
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
      if (!std::regex_search(path, kOthers))
        all[path] += std::regex_replace(label->text(), kTimes, "…") + " ";
    }
    return all;
  }

  void compare(const Place& place, const Texts& left, const Texts& fresh) {
    const auto tell = [&](const std::string& path, const std::string& was, const std::string& is) {
      differences_.push_back(formatted("{0} {1}: {2}\n      \"{3}\", 重新登录后 \"{4}\"",
                                       place.first, place.second, path, was, is));
    };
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
  const auto add = [&](const char* name, void (Comparison::*happens)(const Place&)) {
    flow.addCommand(name, [&flow, &server, happens](const engine::Flow::Words& words) {
      Comparison comparison(flow, server);
      const bool isPart = words.size() > 2;
      const auto part = isPart ? static_cast<int>(engine::Flow::number(words, 1)) : 1;
      const auto parts = isPart ? static_cast<int>(engine::Flow::number(words, 2)) : 1;
      int number = 0;
      for (const Place& place : places())
        if ((words.size() != 2 || place.first == words[1]) && ++number % parts == part % parts)
          (comparison.*happens)(place);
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
