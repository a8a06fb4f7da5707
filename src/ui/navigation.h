// The ways from one feature to another: one table of what opens when, and one way to go there.
#pragma once

#include <string_view>

#include "framework/ui/ui_base.h"
#include "net/messages/values.h"
#include "playerdata/achievement.h"

// A page that is still locked, or that this client does not have, says so in a tip. All of these
// tell whether the page has been opened.
//
//   UITool::f_GotoPage(*this, Places::kTowerShop);
//
// A new page that opens at a level, or one of whose tabs does, has its line in assembly/ways.cpp.

// One of the tabs of a page, as tables number them.
struct PageTab {
  std::string_view page;
  int tab;
};
namespace Places {
inline constexpr PageTab kDungeon{"DungeonChapterPage", 1}, kRecruiting{"ShopPage", 1},
    kRecharge{"ShowVip", 2}, kHeroShop{"ShopCommonPage", 1}, kAwakenShop{"ShopCommonPage", 2},
    kReputationShop{"ShopMutiCommonPage", 3}, kLegionShop{"ShopMutiCommonPage", 4},
    kTowerShop{"ShopMutiCommonPage", 5}, kBattleFeatShop{"ShopMutiCommonPage", 6},
    kCrossServerShop{"ShopMutiCommonPage", 7}, kVipShop{"ShopMutiCommonPage", 8};
}

namespace UITool {

// The page waits behind the new one until that closes. One that still lies below comes back
// instead, and what has been opened since closes. A page that is given no tab, or one that it does
// not have, begins with its usual one, or the last. What the page shows comes in the data; the tab
// stands beside it all the same. What the server has to be asked for first, as the opponents of the
// arena, the patrol or the legion, the page itself asks for when it opens.
bool f_GotoPage(ccUIBase& from, std::string_view page, int tab = kNone, const Arg& data = {});
inline bool f_GotoPage(ccUIBase& from, const PageTab& place) {
  return f_GotoPage(from, place.page, place.tab);
}
// With a record that says which page is for it.
template <class Record>
  requires requires { Record::kPage; }
bool f_GotoPage(ccUIBase& from, Record record) {
  return f_GotoPage(from, Record::kPage, kNone, std::make_shared<Record>(std::move(record)));
}
// From a window: the page that it lies on waits as well. When the window comes back, its UI_UNHOLD
// has that one follow by f_ShowBelow.
bool f_GotoFromWindow(ccUIBase& window, const Handle<ccUIBase>& below, std::string_view page,
                      int tab = kNone, const Arg& data = {});
void f_ShowBelow();
template <class Record>
bool f_GotoFromWindow(ccUIBase& window, const Handle<ccUIBase>& below, Record record) {
  return f_GotoFromWindow(window, below, Record::kPage, kNone,
                          std::make_shared<Record>(std::move(record)));
}
// The same for windows, which leave what is below them in sight.
bool f_OpenPage(std::string_view page, int tab = kNone, const Arg& data = {});
// Whether a way leads there: the player's level has opened it, and this client has it.
bool f_IsOpenPage(std::string_view page, int tab = kNone);
// The level that opens it, for a player who has not reached it; else 0.
int f_GetOpenLevel(std::string_view page, int tab = kNone);
// "UI/Common/LockSign" on a button that leads there.
void f_SetLock(Node& sign, std::string_view page, int tab = kNone);

// To where a task can be done.
bool f_DailyGoto(ccUIBase& from, EM_DailyTaskCondition task);
bool f_AchievementGoto(ccUIBase& from, EM_AchievementTaskCondition task);

}  // namespace UITool
