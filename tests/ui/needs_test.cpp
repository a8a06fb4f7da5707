// What somebody is told, or shown, who lacks something.
#include "ui/needs.h"

#include "support/destination_test.h"

namespace {

using enum EM_ResourceType;

// kTooFewPills and kNeedsLevel are ids of tips, while kPill and kGuanYu are things one can lack.
constexpr int kPill = 100, kTooFewPills = 149, kNeedsLevel = 148, kGuanYu = 1201;

struct NeedsTest : test::DestinationTest {
  NeedsTest() {
    addPage("GameMain/CardProperty/CardProperty");
    addPage("CommonUI/GetWayPage");
    // The needs are checked on behalf of an open page, and happened() then clears the record of
    // its opening.
    ccUIManage::f_Open("CardProperty");
    happened();
  }
  std::string check(std::initializer_list<UITool::Need> needs) {
    const bool hasAll = UITool::f_HasAll(*page("CardProperty"), needs);
    return (hasAll ? "ok" : "") + happened();
  }
};

TEST_F(NeedsTest, TheFirstThingThatIsMissingCounts) {
  // A Need carries isMet as a value, so the needs are built anew for each check and see what he
  // owns by then.
  const auto silver = [] { return UITool::f_Cost({Money, eUserAttr_Money, 500}); };
  const auto pills = [] { return UITool::f_Cost({Good, kPill, 3}, kTooFewPills); };
  const auto level = [](int lv) {
    return UITool::Need{.isMet = lv >= 26, .tip = kNeedsLevel, .tipValue = 26};
  };
  // Nothing is met, but only the silver counts. It has no tip of its own, so the player is shown
  // where to get it.
  EXPECT_EQ(check({silver(), pills(), level(1)}), "GetWayPage");
  own(eUserAttr_Money, 500);
  // The pills come with a tip, which takes the place of that window.
  EXPECT_EQ(check({silver(), pills(), level(1)}), "领悟丹不足");
  push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{1, kPill, 3}});
  // tipValue fills the gap in the text of the tip.
  EXPECT_EQ(check({silver(), pills(), level(1)}), "武将等级需达到26级");
  EXPECT_EQ(check({silver(), pills(), level(26)}), "ok");
  // A need can also be given directly: unmet and with something wanted, it leads to the same
  // window.
  EXPECT_EQ(check({{.isMet = false, .wanted = {Card, kGuanYu, 2}}}), "GetWayPage");
}

}  // namespace
