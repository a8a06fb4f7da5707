/*
 * Checks the helpers that turn ids, times, numbers and names into what the player reads, or into a
 * yes or no. Texts by id come from the tables, so these must be loaded first, and the chosen
 * language then decides both those texts and how other writing is shown. Tests about time set the
 * clock that the helper reads, which is the session's in one case and the device's in another.
 * Most of the remaining checks sit on either side of a limit.
 */
#include "tables/util/common_tools.h"

#include "engine/draw/writing.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "support/app_test.h"
#include "ui/texts/language_setting.h"

namespace {

using CommonToolsTest = test::AppTest;

TEST_F(CommonToolsTest, TextsComeInThePlayersLanguage) {
  test::loadTables();
  EXPECT_EQ(CommonTools::f_GetTransLanguage(1832), "等级不足");
  CommonTools::f_SetLanguage(1);
  EXPECT_EQ(CommonTools::f_GetTransLanguage(1832), "等級不足");
  // Some words change as a whole and not character by character, as 只读 does when it becomes 唯讀.
  // Others show a character that must stay, such as 征 both alone and within a longer word.
  const std::pair<const char*, const char*> kShown[] = {
      {"[ff0000]武将信息[-]", "[ff0000]武將資訊[-]"},
      {"刷新令，高级类型", "刷新令，高級類型"},
      {"背包与突破表", "背包與突破表"},
      {"征", "征"},
      {"征讨令", "征討令"},
      {"副本里，祭天后，割须", "副本裡，祭天後，割鬚"},
      {"磁盘是只读的", "磁盤是唯讀的"}};
  for (const auto& [written, shown] : kShown) {
    EXPECT_EQ(writing().shown(written), shown);
    EXPECT_EQ(writing().shown(shown), shown) << "what is traditional already stays so";
  }
  const Handle<Label> label = make("<label/>")->get<Label>();
  // asWritten marks a part that must not be converted, such as a player's name. The label gives
  // its text back without the marks and unconverted.
  label->text("信息：" + asWritten("信息员"));
  EXPECT_EQ(label->text(), "信息：信息员");
  // The mark may be nested, and it must end where the name ends: the same two characters are
  // converted before and after it, but not inside.
  EXPECT_EQ(writing().shown("信息：" + asWritten(asWritten("信息员")) + "信息"), "資訊：信息员資訊")
      << "nobody is called so";
  // The game's own names are converted even when they are marked. The whole marked text must
  // match, so 长坂 alone stays as it was written.
  writing().knowsOurs([](std::string_view text) { return text == "长坂一骑"; });
  EXPECT_EQ(writing().shown(asWritten("长坂一骑") + asWritten("长坂")), "長坂一騎长坂");
  EXPECT_EQ(CommonTools::f_GetTransLanguage(999999), "翻译表文本错误");
}

TEST_F(CommonToolsTest, LabelsOfTemplatesHaveTextsByTheirId) {
  test::loadTables();
  app.types().add<LanguageSetting>("LanguageSetting");
  const auto shown = [&](const char* text) {
    const Handle<Node> made = make(text);
    // The text is read after a turn of the app, so that the component has had the chance to put it
    // in.
    app.turn(0.1);
    return made->has<Label>() ? made->get<Label>()->text() : "";
  };
  EXPECT_EQ(shown("<label class='LanguageSetting' textId='1832' text='x'/>"), "等级不足");
  EXPECT_EQ(shown("<label class='LanguageSetting' textId='999999' text='x'/>"), "x");
  EXPECT_EQ(shown("<label class='LanguageSetting' text='x'/>"), "x");
  EXPECT_EQ(shown("<node class='LanguageSetting' textId='1832'/>"), "");
  // The errors come in the order of the calls above, and the first, good label adds none. In the
  // other cases the written text stays.
  EXPECT_EQ(log.errors(),
            (std::vector<std::string>{"翻译文本数据为空,id:999999", "翻译文本id数据异常",
                                      "该物体没有UILabel组件"}));
}

TEST_F(CommonToolsTest, DaysChangeAtMidnight) {
  // A day has 86,400 seconds, so 86,399 after midnight is its last one. Below, a single second
  // apart is already another day.
  const int midnight = static_cast<int>(ccMath::f_Data2Int(20260101));
  EXPECT_TRUE(CommonTools::f_CheckSameDay(midnight, midnight + 86'399));
  EXPECT_FALSE(CommonTools::f_CheckSameDay(midnight - 1, midnight));
}

TEST_F(CommonToolsTest, PeriodsEndAtMidnightOfTheirLastDay) {
  const auto isDue = [](int time) {
    session().m_iNewServerTime(time + 5);  // the game's time runs five seconds late
    return CommonTools::f_CheckTime("20260101", "20260103");
  };
  const int start = static_cast<int>(ccMath::f_Data2Int(20260101));
  const int end = static_cast<int>(ccMath::f_Data2Int(20260103));
  // Both ends are outside: the period begins one second after the first midnight and is over at
  // the second. The end is the midnight at which 3 January begins, so nothing of that day belongs
  // to it.
  EXPECT_FALSE(isDue(start));
  EXPECT_TRUE(isDue(start + 1));
  EXPECT_TRUE(isDue(end - 1));
  EXPECT_FALSE(isDue(end));
}

TEST_F(CommonToolsTest, ServersOpenByTheDevicesClock) {
  // One second past 10:30 on the device's clock, so a server that opens at 10:30 is open and one
  // that opens at 10:31 is not.
  app.clock().setUtcSeconds(ccMath::f_Time_String2Int(2026, 1, 1, 10, 30, 1));
  EXPECT_TRUE(CommonTools::f_CheckServerTimeOpen("202601011030"));
  EXPECT_FALSE(CommonTools::f_CheckServerTimeOpen("202601011031"));
}

TEST_F(CommonToolsTest, WritesNumbers) {
  EXPECT_EQ(CommonTools::f_GetStringBySecond(59), "00:00:59");
  // Hours are not turned into days: 360,000 / 3,600 = 100, and the field simply grows wider.
  EXPECT_EQ(CommonTools::f_GetStringBySecond(360'000), "100:00:00");
  EXPECT_EQ(CommonTools::f_GetPercentStrTenThousandStr(1234), "12.3%");
  // Adds 100 ten-thousandths, which is one percent: 999 + 9.99 = 1008.99, and the fraction is cut
  // off, not rounded.
  EXPECT_EQ(CommonTools::f_GetPercentValueTenThousand(999, 100), 1008);
}

TEST_F(CommonToolsTest, UprightTitlesHaveOneCharacterALine) {
  // Splits by characters and not by bytes, since a Chinese character takes several bytes in UTF-8.
  // There is no line break after the last one.
  EXPECT_EQ(CommonTools::f_GetVerticleStr("神装A"), "神\n装\nA");
  EXPECT_EQ(CommonTools::f_GetVerticleStr(""), "");
}

TEST_F(CommonToolsTest, NamesAreAsWideAsTheyLook) {
  // A Chinese character is as wide as two letters, so the width is 1 + 1 + 2 = 4. A result of -1
  // means that the name is refused because of a blank in it.
  EXPECT_EQ(CommonTools::f_CheckLength("ab虎", true), 4);
  EXPECT_EQ(CommonTools::f_CheckLength("a b", true), -1);
  EXPECT_EQ(CommonTools::f_CheckLength("a b", false), 3);
  // Blanks other than the common space are refused too: one without any width, a wide one, and a
  // filler that counts as a letter but shows nothing.
  for (const char* unseen : {"曹\u200b操", "曹\u3000操", "\u3164\u3164"})
    EXPECT_EQ(CommonTools::f_CheckLength(unseen, true), -1) << unseen;
}

}  // namespace
