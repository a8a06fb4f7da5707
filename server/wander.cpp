/*
 * Plays the game by random touches while the local server causes trouble, and throws as soon as
 * the client shows or counts something wrong. Each step may begin or end a trouble, then touches
 * one object, lets time pass and looks at the screen. After some steps a trip ends: the trouble is
 * healed, the way home is found, and what the client knows is compared with the server. One
 * generator with the seed of the command makes all choices, and the last steps are told with the
 * error.
 */
#include "server/wander.h"

#include <deque>
#include <random>
#include <regex>

#include "cards/card_fragment_pool.h"
#include "cards/card_pool.h"
#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/draw/canvas.h"
#include "engine/ui/label.h"
#include "equipment/awaken_equip_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "equipment/treasure_pool.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"
#include "ui/texts/texts.h"

namespace server {

namespace {

constexpr std::size_t kToldSteps = 25;
constexpr int kStepsOfATrip = 60;  // then it goes home
constexpr int kStepsHome = 150;    // more than any way home takes, of a second each
constexpr int kLongestWait = 60;   // seconds; no request takes longer
constexpr double kSettled = 60;    // seconds after which all that was asked is answered or failed
constexpr const char* kHomePage = "MainMenu";
constexpr std::string_view kLeaveTheGame = "BtnExitLogin", kChangeAccount = "BtnSwitchAccount";

// A place of a format that was not filled in, or the name of something instead of its text.
const std::regex kUnfinished(R"(\{\d+(:\w+)?\}|\b[A-Za-z]+_\w+)");
// What people look for when they want to leave, also the login page.
const std::regex kWaysOut(
    "close|return|back|cancel|know|black(?!list)|mask|skip|quit|exit|^BtnLogin$|^BtnBeginGame$",
    std::regex::icase);

// Some experience may come with a new level.
const std::vector<engine::Flow::Words> kTroubles = {{"server", "refuse", "0", "10"},
                                                    {"server", "silent", "on"},
                                                    {"server", "late", "2"},
                                                    {"server", "drop"},
                                                    {"server", "cut"},
                                                    {"server", "garbage"},
                                                    {"server", "hurry"},
                                                    {"server", "expel"},
                                                    {"server", "give", "1", "5", "2000"}};
// heal sends all three, whichever trouble was on, so a new trouble that lasts until it is switched
// off needs its end here.
const std::vector<engine::Flow::Words> kTroubleEnds = {
    {"server", "refuse", "0", "0"}, {"server", "silent", "off"}, {"server", "late", "0"}};

class Wanderer {
 public:
  Wanderer(engine::Flow& flow, LocalServer& server, unsigned seed)
      : flow_(flow), server_(server), random_(seed) {}

  // Trips end at multiples of 60 and at the last step: with 130 steps, after 60, 120 and 130.
  void wander(int steps) {
    for (int step = 1; step <= steps; ++step) {
      trouble();
      act();
      // One pause in ten takes 3 seconds, the others 0 to 0.7, so the next touch may come while a
      // request is still open.
      flow_.pass(chance(10) ? 3 : 0.1 * below(8));
      look();
      if (step % kStepsOfATrip == 0 || step == steps) finishTrip();
    }
  }

  std::string lastSteps() const {
    std::string all;
    for (const std::string& step : steps_) all += "\n    " + step;
    return all;
  }

 private:
  // Gives 0 to count - 1. The count must be above 0, as there is no remainder by 0.
  int below(int count) { return static_cast<int>(random_() % static_cast<unsigned>(count)); }
  bool chance(int percent) { return below(100) < percent; }
  void note(std::string step) {
    // A step repeated at once is kept only once, so that it does not push the others out of the
    // list.
    if (!steps_.empty() && steps_.back() == step) return;
    steps_.push_back(std::move(step));
    if (steps_.size() > kToldSteps) steps_.pop_front();
  }
  static Touches& touches() { return App::get().touches(); }

  // --- What it does ---

  void act() {
    const Handle<Node> object = choose([](const Node&) { return true; });
    if (!object) return;
    // choose only returns an object that has such a point, and nothing has happened since, so
    // there is a value here.
    const Vec2 at = *pointOf(*object);
    const int kind = below(100);
    if (kind < 70) {
      note("tap " + pathOf(*object));
      touches().tap(at);
    } else if (kind < 80) {
      note("tap twice " + pathOf(*object));
      touches().tap(at);
      touches().tap(at);
    } else if (kind < 86) {
      // The path is taken before time passes, because the object may be gone afterwards.
      note("hold " + pathOf(*object) + " 1.5");
      touches().press(at);
      flow_.pass(1.5);
      touches().release(touches().pointer());
    } else if (kind < 94) {
      // From -600 to 599 across and from -400 to 399 in height.
      const Vec2 way{static_cast<float>(below(1200) - 600), static_cast<float>(below(800) - 400)};
      note(formatted("drag {0} {1} {2}", pathOf(*object), way.x, way.y));
      touches().press(at);
      touches().move(at + way * 0.5F);
      flow_.pass(0.1);
      touches().release(at + way);
    } else {
      // Among them are a number too large for 32 bits, a negative one and a blank. The typed {0}
      // looks like a place not filled in, which is why look passes over labels inside an Input.
      constexpr const char* kTexts[] = {"0", "7", "99999999999", "阿虎", "-1", "[ff0000]{0}", " "};
      const std::string text = kTexts[below(std::size(kTexts))];
      note("tap " + pathOf(*object) + ", type \"" + text + "\"");
      touches().tap(at);
      touches().type(text);
    }
  }

  // One of the objects that can be touched, rather one that was seldom tried; or none.
  template <class Fits>
  Handle<Node> choose(Fits fits) {
    std::vector<Handle<Node>> all;
    // The button that leaves the game is left out here, and so for goHome too.
    for (const engine::TouchArea* area : engine::TouchArea::shown())
      if (area->enabled() && area->node().name() != kLeaveTheGame && fits(area->node()))
        all.emplace_back(&area->node());
    std::shuffle(all.begin(), all.end(), random_);
    // The sort is stable, so objects tried equally often stay in their shuffled order. In the
    // other 40 cases of 100 the counts play no part.
    if (chance(60))
      std::ranges::stable_sort(all, {},
                               [&](const auto& object) { return tried_[pathOf(*object)]; });
    const auto found =
        std::ranges::find_if(all, [](const auto& object) { return pointOf(*object).has_value(); });
    if (found == all.end()) return nullptr;
    // Counted by path, so objects of the same name in the same place of a page share one count.
    ++tried_[pathOf(**found)];
    // Lets look accept the login page until goHome has come back to the main page.
    if ((*found)->name() == kChangeAccount) changesAccount_ = true;
    return *found;
  }

  // Where a touch reaches it: in the middle, or beside what lies on it, such as a large window
  // before a mask. None when it is covered.
  static std::optional<Vec2> pointOf(const Node& object) {
    // These lie on the diagonal from the middle towards the lower left corner: in an area of 200
    // by 100, the first is at 100, 50 and the last at 4, 2.
    constexpr float kPlaces[] = {0.5F, 0.25F, 0.15F, 0.1F, 0.02F};
    const Rect screen = App::get().canvas().visibleArea();
    // The object must have a TouchArea of its own. choose sees to that, and the button in isHome
    // needs one as well.
    const Rect area = object.get<engine::TouchArea>()->rect();
    for (const float place : kPlaces) {
      const Vec2 point = object.toWorld(Vec2{area.left, area.bottom} + area.size() * place).xy();
      if (screen.contains(point) && touches().objectAt(point).get() == &object) return point;
    }
    return {};
  }

  // A button Ok in a node Box of the page Shop gives Shop/Box/Ok. Without a page it is -/Ok,
  // whatever lies above it.
  static std::string pathOf(const Node& object) {
    const Handle<ccUIBase> page = pageOf(object);
    std::string path = object.name();
    for (Handle<Node> at = object.parent(); at && page && at != &page->node(); at = at->parent())
      path = at->name() + "/" + path;
    return (page ? page->node().name() : "-") + "/" + path;
  }
  // The search goes on to the top, so of pages within pages the outermost is given.
  static Handle<ccUIBase> pageOf(const Node& object) {
    Handle<ccUIBase> page = object.get<ccUIBase>();
    for (Handle<Node> at = object.parent(); at; at = at->parent())
      if (const Handle<ccUIBase> found = at->get<ccUIBase>()) page = found;
    return page;
  }

  // --- What the server does meanwhile ---

  void trouble() {
    // No trouble starts while another runs. If step 10 sets the count to 3, step 13 heals before
    // it touches anything.
    if (troubleEnds_ > 0) {
      if (--troubleEnds_ == 0) heal();
    } else if (chance(6)) {
      troubleEnds_ = 1 + below(8);
      // The hours take the place of an order but keep the count, so heal follows here too, though
      // nothing was switched on.
      if (chance(10)) return sleep();
      order(kTroubles[below(static_cast<int>(kTroubles.size()))]);
    }
  }

  void order(const engine::Flow::Words& words) {
    std::string all;
    for (const std::string& word : words) all += word + " ";
    // Noted before it is carried out, so that an order that throws is among the last steps.
    note(all);
    flow_.step(words);
  }

  // The phone lay in a pocket.
  void sleep() {
    const int hours = 1 + below(20);
    note(formatted("{0} hours later", hours));
    // Only ever forward, by up to 20 hours, so midnight may pass and daily counts begin anew.
    server_.clock().set(server_.clock().seconds() + int64_t{hours} * 3600);
  }

  void heal() {
    // finishTrip may call this while a trouble still runs. Were the count kept, it would run on
    // into the next trip.
    troubleEnds_ = 0;
    for (const engine::Flow::Words& end : kTroubleEnds) order(end);
  }

  // --- What must not happen ---

  void look() {
    flow_.checkErrors();
    if (!changesAccount_ && App::get().world().sceneName() == "LoginScene")
      fail("玩家被送回了登录页");
    for (const auto& label : App::get().world().findAll<Label>()) {
      const std::string& text = label->text();
      // Each form of kUnfinished contains a { or a _, so a text without both cannot match and is
      // spared the slower regular expression.
      if (text.find_first_of("{_") == text.npos || !label->node().activeInScene()) continue;
      // Finds "{0}", "{1:D2}" and "Shop_Title", but not "{name}".
      if (!std::regex_search(text, kUnfinished)) continue;
      if (!label->node().getAbove<engine::Input>())
        fail(pathOf(label->node()) + " 的文字是 \"" + label->text() + "\"");
    }
  }

  // Pages that have been there for a second. Those that only float by have nothing to touch. The
  // mask over a request says nothing at first, and goHome counts how long it stays.
  void checkPages() {
    for (const auto& page : App::get().world().findAll<ccUIBase>()) {
      if (!page->isOpened() || !page->node().getBelow<engine::TouchArea>(false)) continue;
      if (page->node().name() == "WaitTipPage") continue;
      const std::vector<Handle<Label>> labels = page->node().allBelow<Label>(false);
      // This is also true when there are no labels, so a page that can be touched but has no label
      // at all fails as well.
      if (std::ranges::all_of(labels, [](const auto& label) { return label->text().empty(); }))
        fail(page->node().name() + " 是空的");
    }
  }

  // The order matters: a silent server would keep goHome waiting, open requests would make the two
  // sides differ, and compare reads labels of the main page.
  void finishTrip() {
    heal();
    goHome();
    flow_.pass(kSettled);
    look();
    compare();
  }

  static bool isHome() {
    const Handle<ccUIBase> home = ccUIManage::GetInstance().f_GetUIHandler(kHomePage);
    const Handle<Node> way = home ? home->f_GetObject("Btn_Dungeon") : nullptr;
    // Something that covers the button leaves it without a point, so a main page behind another
    // window is not home yet.
    return way && way->activeInScene() && pointOf(*way);
  }

  void goHome() {
    note("goes home");
    int waits = 0;
    // Each round lets one second pass, so both step and waits count seconds.
    for (int step = 0; !isHome(); ++step) {
      if (step > kStepsHome) fail("回不到主页");
      // Only an unbroken wait counts: one round without the mask starts again from 0.
      waits = ccUIManage::GetInstance().f_CheckUIIsOpen("WaitTipPage") ? waits + 1 : 0;
      if (waits > kLongestWait) fail("一直在等待服务器");
      Handle<Node> way =
          choose([](const Node& object) { return ccUIManage::GetInstance().isAwaited(object); });
      // Some pages want something else first, such as a card to be turned.
      if (!way && !chance(25))
        way = choose([](const Node& object) { return std::regex_search(object.name(), kWaysOut); });
      // Reached when nothing is awaited and either no way out can be touched or the draw of 25 in
      // 100 skipped looking for one. If this finds nothing either, only time passes.
      if (!way) way = choose([](const Node&) { return true; });
      if (way) {
        note("tap " + pathOf(*way));
        touches().tap(*pointOf(*way));
      }
      flow_.pass(1);
      look();
      checkPages();
    }
    // Not before home is reached, as the way there may lead through the login page.
    changesAccount_ = false;
  }

  // The client has heard of everything by now.
  void compare() {
    server_.with([&](Inside inside) {
      Player* player = inside.realm.find(pools().m_UserData->m_iUserId());
      if (!player) fail("服务器不认识这个玩家");
      // Both ends are included, so an attribute added between them is compared without a change
      // here.
      for (int which = eUserAttr_MainCard; which <= eUserAttr_CrossServerScore; ++which) {
        if (which == eUserAttr_Level || which == eUserAttr_Exp) continue;
        const int ours = pools().m_UserData->f_GetProperty(which);
        const int theirs = player->attribute(static_cast<EM_UserAttr>(which));
        if (ours != theirs)
          fail(formatted("属性 {0}：客户端 {1}，服务器 {2}", which, ours, theirs));
      }
      checkShown("LabelMoneyCount", player->attribute(eUserAttr_Money));
      checkShown("LabelSyceeCount", player->attribute(eUserAttr_Sycee));
      const auto num = [](const auto& owned) { return owned.m_iNum; };
      const Data_Pool& ours = pools();
      compare("道具", *player, *ours.m_BaseGoodsPool, &SC_ItemInit::iNum, num);
      compare("武将碎片", *player, *ours.m_CardFragmentPool, &SC_CardFragmentInfo::iNum, num);
      compare("装备碎片", *player, *ours.m_EquipFragmentPool, &SC_EquipFragmentInfo::num, num);
      compare("法宝碎片", *player, *ours.m_TreasureFragmentPool, &SC_TreasureFragmentInfo::num,
              num);
      compare("领悟道具", *player, *ours.m_AwakenEquipPool, &SC_AwakenEquipInfo::num, num);
      compare("武将等级", *player, *ours.m_CardPool, &SC_CardInit::lv, &CardPoolDT::m_iLv);
      compare("武将天命", *player, *ours.m_CardPool, &SC_CardInit::uSkyDestinyExp,
              &CardPoolDT::uSkyDestinyExp);
      compare("装备强化", *player, *ours.m_EquipPool, &SC_EquipInfo::lvIntensify,
              &EquipPoolDT::m_lvIntensify);
      compare("法宝强化", *player, *ours.m_TreasurePool, &SC_TreasureInfo::lvIntensify,
              &TreasurePoolDT::m_lvIntensify);
      compare("阵容", *player, *ours.m_TeamPool, &SC_FormationInfo::cardId, &TeamPoolDT::m_iCardId);
    });
  }

  static void checkShown(const char* label, int amount) {
    // Relies on goHome having just succeeded: the page is used without asking whether it is there.
    const Handle<ccUIBase> home = ccUIManage::GetInstance().f_GetUIHandler(kHomePage);
    const std::string shown = home->f_GetObject<Label>(label)->text();
    // The label holds text, so the server's amount goes through the formatter before they are
    // compared.
    if (shown != UITool::f_CountToChineseStr2(amount))
      fail(formatted("主页的 {0} 是 {1}，服务器有 {2}", label, shown, amount));
  }

  // A number of each record, which is 0 where there is no such record.
  template <class Message, class Value, class Pool, class Ours>
  void compare(const char* what, const Player& player, const Pool& pool, Value Message::* theirs,
               Ours ours) {
    // The server's numbers are added and the client's subtracted. With 5 against 3 of one id, 2
    // remain; a record of 4 that only the client has leaves -4. A record with 0 equals a missing
    // one.
    std::map<int64_t, int64_t> more;
    for (const Message& message : player.all<Message>())
      more[firstNumber(message)] += message.*theirs;
    // std::invoke takes a pointer to a member as well as a function, and the callers pass both.
    for (const auto& record : pool.f_GetAll()) more[record->iId()] -= std::invoke(ours, *record);
    for (const auto& [id, by] : more)
      if (by != 0) fail(formatted("{0} {1}：服务器比客户端多 {2}", what, id, by));
  }

  [[noreturn]] static void fail(const std::string& what) { throw std::runtime_error(what); }

  engine::Flow& flow_;
  LocalServer& server_;
  std::mt19937 random_;
  std::deque<std::string> steps_;
  std::map<std::string, int> tried_;
  int troubleEnds_ = 0;  // after so many steps; 0 = there is none
  bool changesAccount_ = false;
};

}  // namespace

void addWanderCommand(engine::Flow& flow, LocalServer& server) {
  // Both are captured by reference, so flow and server must live as long as the command can be
  // called. "wander 7 300" takes 300 steps with seed 7.
  flow.addCommand("wander", [&](const engine::Flow::Words& words) {
    const int seed = static_cast<int>(engine::Flow::number(words, 1));
    Wanderer wanderer(flow, server, static_cast<unsigned>(seed));
    try {
      wanderer.wander(static_cast<int>(engine::Flow::number(words, 2)));
    } catch (const std::exception& error) {
      // Adds the steps here, while the wanderer that holds them still exists. Errors raised by
      // flow or server calls on the way get them too.
      throw std::runtime_error(error.what() + std::string("\n  最后几步：") + wanderer.lastSteps());
    }
  });
}

}  // namespace server
