// Names, amounts and times as pages write them.
#include "ui/texts/texts.h"

#include "framework/game/session.h"
#include "playerdata/properties/role_property.h"
#include "support/app_test.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/pccaccy.h"
#include "tables/util/common_tools.h"

namespace {

// The tables are loaded before each test, as names and prices are partly taken from them.
struct TextsTest : test::AppTest {
  TextsTest() { test::loadTables(); }
};

TEST_F(TextsTest, NumbersOutsideTheirRangeHaveNoName) {
  struct Case {
    std::string (*name)(int);
    int first, last;
    const char* firstName;
    const char* lastName;
  };
  // First and last are the ends of the range that has names. The numbers just outside are asked
  // for too, so the functions have to bear 0, and -1 where the range begins at 0.
  for (const Case& c : {Case{UITool::f_GetImportantColorName, 1, 7, "白色", "金色"},
                        Case{UITool::f_GetEquipColur, 2, 6, "绿色", "红色"},
                        Case{UITool::f_GetEquipPart, 1, 7, "武器", "经验法宝"},
                        Case{UITool::f_GetCardCamp, 0, 4, "主角", "群雄"},
                        Case{UITool::f_GetSpriteNameByCampName, 1, 4, "Icon_Wei", "Icon_Qun"},
                        Case{UITool::f_GetCardFightType, 1, 4, "物攻", "防御"},
                        Case{UITool::f_GetProName, 1, 31, "攻击", "经验加成"},
                        Case{UITool::f_DayOfWeek2String, 0, 6, "周日", "周六"}}) {
    EXPECT_EQ(c.name(c.first), c.firstName);
    EXPECT_EQ(c.name(c.last), c.lastName);
    // Joined, the two are empty only if both are.
    EXPECT_EQ(c.name(c.first - 1) + c.name(c.last + 1), "") << c.firstName;
  }
}

TEST_F(TextsTest, QualityColoursNamesAndFrames) {
  session().m_szRoleName = "阿虎";
  EXPECT_EQ(UITool::f_GetImporentForName(4, "体力丹"), "[ff00ff]体力丹[-]");
  // 主角2 is no name to show: the player's own name takes its place, in the colour of the quality.
  EXPECT_EQ(UITool::f_GetImporentForName(5, "主角2"), "[ffa000]" + asWritten("阿虎") + "[-]");
  // For a quality without a colour the whole text is empty, name included.
  EXPECT_EQ(UITool::f_GetImporentForName(8, "体力丹"), "");
  EXPECT_EQ(UITool::f_GetImporentCase(5), "Icon_Oragen");
  // Unlike the names, a frame without a quality keeps its prefix and is not empty.
  EXPECT_EQ(UITool::f_GetImporentCase(0), "Icon_");
}

TEST_F(TextsTest, SharesArePercentages) {
  using P = EM_RoleProperty;
  struct Case {
    int property, value;
    const char* text;
  };
  // Shares are kept in hundredths of a percent: 1250 is 12.5% and 5 is 0.05%, without zeros at the
  // end. Other properties, such as MDef or Anger, are plain numbers and stay as they are.
  for (const Case& c :
       {Case{P::MDef, 1250, "1250"}, Case{P::AddAtk, 1250, "12.5%"}, Case{P::AddMDef, 300, "3%"},
        Case{P::Anger, 300, "300"}, Case{P::CritR, 1000, "10%"}, Case{P::RcvHpR, 5, "0.05%"},
        Case{P::RcvAnger, 50, "50"}, Case{P::ExpR, 50, "0.5%"}})
    EXPECT_EQ(UITool::f_GetPercentagePro(c.property, c.value), c.text) << c.property;
}

TEST_F(TextsTest, LargeAmountsAreShort) {
  struct Case {
    int64_t amount;
    const char *shorter, *longer, *money;
  };
  // Amounts are cut, never rounded up: 9,999,999 is 999万. The longer form writes all digits up to
  // 10,000,000, where the others shorten from 100,000 on. Money never uses 亿, so 123,456,789
  // becomes 12345万 there. In 100,050,000 the 5万 after the 亿 are left out, except for money.
  for (const Case& c :
       {Case{-5, "-5", "-5", "-5"}, Case{99'999, "99999", "99999", "99999"},
        Case{100'000, "10万", "100000", "10万"}, Case{9'999'999, "999万", "9999999", "999万"},
        Case{10'000'000, "1000万", "1000万", "1000万"}, Case{100'050'000, "1亿", "1亿", "10005万"},
        Case{123'456'789, "1亿2345万", "1亿2345万", "12345万"}}) {
    EXPECT_EQ(UITool::f_CountToChineseStr(c.amount), c.shorter);
    EXPECT_EQ(UITool::f_CountToChineseStr2(c.amount), c.longer);
    EXPECT_EQ(UITool::f_GetMoney(c.amount), c.money);
  }
  // The language is set by a static call and not put back here, so this stands after the cases
  // that need the other characters.
  CommonTools::f_SetLanguage(1);
  EXPECT_EQ(UITool::f_CountToChineseStr(123'456'789), "1億2345萬");
}

TEST_F(TextsTest, PricesHaveWordsOfTheirOwn) {
  // The discount is given in percent and written in tenths: 75 becomes 7.5, and 80 becomes 8
  // without a zero behind the point.
  EXPECT_EQ(UITool::f_GetDiscount(75) + " " + UITool::f_GetDiscount(80) + " " +
                UITool::f_GetDiscount(5) + " " + UITool::f_GetDiscount(100),
            "7.5 8 0.5 10");
  // The expected names are built from the rows, so other prices in the table don't break the test.
  // Tier 1 is named by its price, tier 3 by ten times that number.
  const auto& tiers = tables().m_PaySC;
  EXPECT_EQ(UITool::f_GetPayName(*tiers.f_GetSC(1)),
            formatted("{0}元月卡", tiers.f_GetSC(1)->iPccaccyNum));
  EXPECT_EQ(UITool::f_GetPayName(*tiers.f_GetSC(3)),
            formatted("{0}元宝", tiers.f_GetSC(3)->iPccaccyNum * 10));
}

TEST_F(TextsTest, TellsHowLongAgoSomethingWas) {
  constexpr int kNow = 1'700'000'000;
  session().m_iNewServerTime(kNow);
  // Counts back from the time the session reports, which is the clock that matters here, and not
  // from the constant.
  const int now = session().f_GetServerTime();
  struct Case {
    int secondsAgo;
    const char* text;
  };
  // Both sides of each step are tried, and only whole units count: 3659 seconds are one hour,
  // 86,399 still 23 hours. A moment in the future counts as just now.
  for (const Case& c : {Case{-30, "刚刚"}, Case{59, "刚刚"}, Case{60, "1分钟前"},
                        Case{3659, "1小时前"}, Case{86'399, "23小时前"}, Case{86'400, "1天前"}})
    EXPECT_EQ(UITool::f_GetTimeDescFromNow(now - c.secondsAgo), c.text);
  // Zero is not read as a moment long ago but means that somebody is online.
  EXPECT_EQ(UITool::f_GetTimeDescFromNow(0), "在线");
}

TEST_F(TextsTest, TellsWhyTheServerRefused) {
  EXPECT_EQ(UITool::f_GetError(50032), "元宝不足");
  EXPECT_EQ(UITool::f_GetError(50047), "领悟道具不存在或数量不足");
  // A code without a text of its own is shown by its number, so a player can still report it.
  EXPECT_EQ(UITool::f_GetError(50038), "操作失败：50038");
  EXPECT_EQ(UITool::f_GetFriendServerResultDesc("阿虎", 60002), "阿虎在你的黑名单中");
  EXPECT_EQ(UITool::f_GetFriendServerResultDesc("阿虎", 60003), "你在阿虎的黑名单中");
  // Codes that need no friend's name get the general text.
  EXPECT_EQ(UITool::f_GetFriendServerResultDesc("阿虎", 60005), UITool::f_GetError(60005));
}

}  // namespace
