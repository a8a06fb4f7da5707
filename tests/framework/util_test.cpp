// Numbers, server time, and packed data.
#include <gtest/gtest.h>

#include <numeric>

#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "framework/util/zip_tools.h"

namespace {

// Checks helpers that turn text, times and bytes into one another, mostly at the edges of what
// they accept. Bad numbers and dates become 0, while damaged packed data throws, so callers have
// to treat the two differently. The message boxes hold their receiver and log switch in static
// state, which the test sets back after use. ZipTest builds its inputs from one block of 5000
// bytes and a helper for packed texts.
TEST(MathTest, ReadsNumbersAndReportsWhatIsNone) {
  const LogRecorder log;
  EXPECT_EQ(ccMath::atoi(" -12 "), -12);
  EXPECT_EQ(ccMath::atol("+9000000000"), 9'000'000'000);
  EXPECT_FLOAT_EQ(ccMath::atof("2.5"), 2.5f);
  // Empty text is a quiet 0; the four texts below are 0 too, but each leaves an error.
  EXPECT_EQ(ccMath::atoi(""), 0);
  EXPECT_TRUE(log.errors().empty());
  for (const char* text : {"abc", "12.9", "99999999999", "1 2"}) EXPECT_EQ(ccMath::atoi(text), 0);
  EXPECT_EQ(log.errors().size(), 4u);
  EXPECT_EQ(log.count("数据转换时出错,转换数据：abc "), 1);
  // Cuts at the point, where ccMath::atoi refuses the same text.
  EXPECT_EQ(FrameworkMath::atoi("12.9"), 12);
  // Nothing stands between the two signs, and this empty part is read as 0.
  EXPECT_EQ(ccMath::f_String2ArrayInt("1##3", "#"), (std::vector<int>{1, 0, 3}));
  EXPECT_EQ(ccMath::f_String2ArrayString("a;;b", ";;"), (std::vector<std::string>{"a", "b"}));
}

TEST(MathTest, ServerTimeIsThatOfItsZone) {
  // The zone is eight hours ahead of UTC: 57600 seconds are 16:00 UTC, and 16 + 8 = 24.
  constexpr int64_t kMidnight = 57600;  // 1970-01-02 00:00 there
  EXPECT_EQ(ccMath::time_t2DateTime(kMidnight), (DateTime{1970, 1, 2}));
  EXPECT_EQ(ccMath::DateTime2time_t({1970, 1, 2}), kMidnight);
  EXPECT_EQ(ccMath::f_GetTotalDaysByTime(kMidnight), 1);
  EXPECT_EQ(ccMath::f_GetSecondOfDayByTime(kMidnight), 0);
  // 1970-01-01 was a Thursday.
  EXPECT_EQ(ccMath::f_GetDayOfWeekByTime(0), 4);
  // The digits are read as year, month and day: midnight UTC is 1514764800, less 28800 for the
  // eight hours.
  EXPECT_EQ(ccMath::f_Data2Int(20180101), 1514736000);
  EXPECT_EQ(ccMath::f_Data2Int(0), 0);
  // Too short, 31 February, month 13 and too long: each gives 0, the same as no date.
  for (const int noDay : {2018, 20180231, 20181301, 201801011})
    EXPECT_EQ(ccMath::f_Data2Int(noDay), 0);
}

TEST(MathTest, WritesDurationsAndNumerals) {
  // 90061 is 86400 + 3600 + 60 + 1; the whole day is dropped. The flag adds the leading zeros.
  EXPECT_EQ(ccMath::f_Time_Int2String(90061, true), "01:01:01");
  EXPECT_EQ(ccMath::f_Time_Int2String(307, false), "0:5:7");
  EXPECT_EQ(ccMath::f_Time_Int2String(-1, true), "ERO");
  EXPECT_EQ(ccMath::f_Time_2String(59), "1 分內");
  // Exactly 3600 seconds count as an hour already, and 86400 as a day.
  EXPECT_EQ(ccMath::f_Time_2String(3600), "1 时");
  EXPECT_EQ(ccMath::f_Time_2String(86400), "1 日");
  // A gap inside the number is read as one 零, zeros at the end are not read, and ten keeps its 一.
  // Ten thousands form a group: 1020300 is 102 of them and 300.
  const std::pair<int, const char*> numerals[] = {
      {0, "零"},          {7, "七"},
      {10, "一十"},       {15, "一十五"},
      {105, "一百零五"},  {2020, "二千零二十"},
      {100000, "一十万"}, {1020300, "一百零二万零三百"}};
  for (const auto& [number, text] : numerals) EXPECT_EQ(ccMath::NumberToChinese(number), text);
}

TEST(MathTest, BitsAndLevels) {
  // Gives the values of the set bits, 1 and 4, not their positions.
  EXPECT_EQ(ccMath::f_GetTargetClasses(0b101), (std::vector<int>{1, 4}));
  EXPECT_EQ(ccMath::f_GetToInt32(0), 1);
  EXPECT_EQ(ccMath::f_GetToInt32(11), 512);
  EXPECT_EQ(FrameworkMath::GetNextLevelData(1, 1, 0), (std::array<int, 2>{2, 1}));
  // The input holds backslashes and letters, four characters that become one real line break.
  EXPECT_EQ(ccMath::f_String_rn2n("a\\r\\nb"), "a\nb");
}

TEST(MessageBoxTest, PutsATextTogetherForItsReceiverOnly) {
  std::vector<std::pair<int, std::string>> got;
  // Nobody receives this one, and it is not kept for the receiver registered next.
  MessageBox::ASSERT("无人{0}", 1);
  MessageBox::f_RegLogCall(
      [&](int type, const std::string& text) { got.emplace_back(type, text); });
  MessageBox::ASSERT("对象{0}", "BtnA");
  // Without arguments the text is passed on as it is, braces included.
  MessageBox::DEBUG("原文{0}");
  // Each box has a receiver of its own, so this does not arrive in got.
  MachineMessageBox::ASSERT("别处");
  MessageBox::f_RegLogCall({});
  MessageBox::ASSERT("无人");
  EXPECT_EQ(got, (std::vector<std::pair<int, std::string>>{{1, "对象BtnA"}, {0, "原文{0}"}}));

  const LogRecorder log;
  // With the log open a text needs no receiver; it is logged as an error.
  MachineMessageBox::f_OpenLog();
  MachineMessageBox::ASSERT("回显");
  MachineMessageBox::f_CloseLog();
  EXPECT_EQ(log.errors(), std::vector<std::string>{"回显"});
}

class ZipTest : public testing::Test {
 protected:
  ZipTest() { std::iota(data.begin(), data.end(), 0); }
  // Puts the length in front as seven characters, digits filled up with blanks, and the raw stream
  // after it.
  static ZipTools::Bytes packedText(std::string length, std::string_view text) {
    auto packed =
        ZipTools::ccCompressRaw({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    packed.insert(packed.begin(), length.begin(), length.end());
    return packed;
  }
  ZipTools::Bytes data = ZipTools::Bytes(5000);
};

TEST_F(ZipTest, GivesBackWhatWasPacked) {
  for (const auto& input : {data, ZipTools::Bytes{}}) {
    const auto packed = ZipTools::ccCompress(input);
    EXPECT_EQ(ZipTools::ccUnCompress(packed), input);
    EXPECT_EQ(ZipTools::ccUnCompress(packed, static_cast<int>(packed.size())), input);
  }
  const auto raw = ZipTools::ccCompressRaw(data);
  auto longer = data;
  // Three bytes more are asked for than the stream holds; the rest comes back as zeros.
  longer.resize(data.size() + 3);
  EXPECT_EQ(ZipTools::ccUnCompressRaw(raw, static_cast<int>(longer.size())), longer);
  // Two signs of three bytes each in UTF-8 make the 6.
  EXPECT_EQ(ZipTools::ccUnCompressText(packedText("6      ", "你好")), "你好");
  // A negative length means an empty text here, whereas ccUnCompress throws at one.
  EXPECT_EQ(ZipTools::ccUnCompressText(packedText("-1     ", "你好")), "");
}

TEST_F(ZipTest, RefusesDamagedDataAndImpossibleLengths) {
  const auto packed = ZipTools::ccCompress(data);
  const auto with = [&](std::size_t at, uint8_t byte) {
    auto changed = packed;
    changed[at] = byte;
    return changed;
  };
  // The first four bytes are the length, lowest first: 5000 is 88 13 00 00. Byte 3 therefore makes
  // it negative or huge, and a zero in byte 0 makes it 4864.
  const ZipTools::Bytes broken[] = {
      with(3, 0xFF),                                              // a negative length
      with(3, 0x7F),                                              // two gigabytes
      with(0, 0),                                                 // shorter than the stream
      with(6, static_cast<uint8_t>(~packed[6])),                  // a damaged stream
      {packed.begin(), packed.begin() + std::ssize(packed) / 2},  // cut
      {1, 0, 0},                                                  // no whole length
  };
  for (const auto& input : broken) EXPECT_THROW(ZipTools::ccUnCompress(input), std::runtime_error);
  // Zeros pack very small and this stream is undamaged, so it is the unpacked length alone that is
  // refused.
  const auto bomb = ZipTools::ccCompress(ZipTools::Bytes(33 << 20));
  EXPECT_THROW(ZipTools::ccUnCompress(bomb), std::runtime_error) << "no text is that long";
  EXPECT_THROW(ZipTools::ccUnCompressText(packedText("sieben ", "你好")), std::runtime_error);
  EXPECT_THROW(ZipTools::ccUnCompressTextAt(packed, 10, 1 << 20), std::runtime_error);
}

}  // namespace
