// Numbers, texts and server time.
#include "framework/util/math.h"

#include <atomic>
#include <cmath>
#include <random>

#include "engine/core/random.h"
#include "framework/util/message_box.h"
#include "framework/util/parse.h"

namespace {

constexpr int kSecondsPerMinute = 60;
constexpr int kSecondsPerHour = 60 * kSecondsPerMinute;
constexpr int kSecondsPerDay = 24 * kSecondsPerHour;
constexpr int kServerZone = 8 * kSecondsPerHour;
constexpr int kFirstWeekday = 4;  // 1970-01-01 was a Thursday

constexpr std::string_view kNoNumber = "数据转换时出错,转换数据：{0}";

template <class Number>
Number parseOrReport(std::string_view text, std::string_view report) {
  if (text.empty()) return 0;
  if (const auto value = parseNumber<Number>(text)) return *value;
  logError(formatted(report, text));
  return 0;
}

template <class Convert>
auto split(std::string_view text, std::string_view sign, Convert convert) {
  std::vector<decltype(convert(text))> parts;
  while (!sign.empty()) {
    const std::size_t end = text.find(sign);
    if (end == std::string_view::npos) break;
    parts.push_back(convert(text.substr(0, end)));
    text.remove_prefix(end + sign.size());
  }
  parts.push_back(convert(text));
  return parts;
}

// A number below 10,000: "三千零五".
std::string chineseGroup(int number) {
  static constexpr const char* kDigits[] = {"零", "一", "二", "三", "四",
                                            "五", "六", "七", "八", "九"};
  static constexpr std::pair<int, const char*> kPlaces[] = {
      {1000, "千"}, {100, "百"}, {10, "十"}, {1, ""}};
  std::string text;
  bool skippedZero = false;
  for (const auto& [place, unit] : kPlaces) {
    const int digit = number / place % 10;
    if (digit == 0) {
      skippedZero = !text.empty();
      continue;
    }
    if (skippedZero) text += kDigits[0];
    skippedZero = false;
    text.append(kDigits[digit]).append(unit);
  }
  return text;
}

}  // namespace

int ccMath::atoi(std::string_view ppSQL) {
  return parseOrReport<int>(ppSQL, "数据转换时出错,转换数据：{0} 不是整数");
}
int64_t ccMath::atol(std::string_view ppSQL) {
  return parseOrReport<int64_t>(ppSQL, kNoNumber);
}
float ccMath::atof(std::string_view ppSQL) {
  return parseOrReport<float>(ppSQL, kNoNumber);
}

std::vector<std::string> ccMath::f_String2ArrayString(std::string_view ppSQL,
                                                      std::string_view strSign) {
  return split(ppSQL, strSign, [](std::string_view part) { return std::string(part); });
}
std::vector<int> ccMath::f_String2ArrayInt(std::string_view ppSQL, std::string_view strSign) {
  return split(ppSQL, strSign, &ccMath::atoi);
}
std::vector<float> ccMath::f_String2ArrayFloat(std::string_view ppSQL, std::string_view strSign) {
  return split(ppSQL, strSign, &ccMath::atof);
}

DateTime ccMath::time_t2DateTime(int64_t iTime) {
  return fromSeconds(iTime + kServerZone);
}
int64_t ccMath::DateTime2time_t(const DateTime& time) {
  return toSeconds(time) - kServerZone;
}

int64_t ccMath::f_Data2Int(int Time) {
  if (Time == 0) return 0;
  constexpr int kFirst = 1000'01'01, kLast = 9999'12'31;
  const DateTime day{Time / 10000, Time / 100 % 100, Time % 100};
  if (Time < kFirst || Time > kLast || fromSeconds(toSeconds(day)) != day) {
    MessageBox::ASSERT("时间错误 {0}", Time);
    return 0;
  }
  return DateTime2time_t(day);
}

int ccMath::f_GetTotalDaysByTime(int64_t time) {
  return static_cast<int>((time + kServerZone) / kSecondsPerDay);
}
int ccMath::f_GetDayOfWeekByTime(int64_t time) {
  return (f_GetTotalDaysByTime(time) + kFirstWeekday) % 7;
}
int ccMath::f_GetSecondOfDayByTime(int64_t time) {
  return static_cast<int>((time + kServerZone) % kSecondsPerDay);
}

std::string ccMath::f_Time_Int2String(int iSecTime, bool bAddZero) {
  if (iSecTime < 0) return "ERO";
  return formatted(bAddZero ? "{0:d2}:{1:d2}:{2:d2}" : "{0}:{1}:{2}",
                   iSecTime % kSecondsPerDay / kSecondsPerHour,
                   iSecTime % kSecondsPerHour / kSecondsPerMinute, iSecTime % kSecondsPerMinute);
}

std::string ccMath::f_Time_2String(int iSecTime) {
  if (iSecTime >= kSecondsPerDay) return formatted("{0} 日", iSecTime / kSecondsPerDay);
  if (iSecTime >= kSecondsPerHour) return formatted("{0} 时", iSecTime / kSecondsPerHour);
  if (iSecTime >= kSecondsPerMinute) return formatted("{0} 分", iSecTime / kSecondsPerMinute);
  return "1 分內";
}

int ccMath::f_CreateKeyId() {
  static int iKeyIndex = 100'000;
  return ++iKeyIndex;
}

std::string ccMath::NumberToChinese(int number) {
  constexpr int kGroup = 10'000;
  static constexpr const char* kUnits[] = {"", "万", "亿"};
  if (number <= 0) return "零";
  std::string text;
  for (int group = 0; number > 0; ++group, number /= kGroup) {
    const int part = number % kGroup;
    if (part == 0) continue;
    const bool zeroBefore = part < kGroup / 10 && number >= kGroup;
    text = (zeroBefore ? "零" : "") + chineseGroup(part) + kUnits[group] + text;
  }
  return text;
}

std::string ccMath::f_String_rn2n(std::string text) {
  static constexpr std::string_view kWritten = "\\r\\n";
  for (std::size_t at = 0; (at = text.find(kWritten, at)) != std::string::npos; ++at)
    text.replace(at, kWritten.size(), "\n");
  return text;
}

int ccMath::f_GetToInt32(int iPos) {
  return 1 << (std::clamp(iPos, 1, 10) - 1);
}

std::vector<int> ccMath::f_GetTargetClasses(int iData) {
  std::vector<int> classes;
  auto bits = static_cast<uint32_t>(iData);
  for (int position = 1; bits != 0; ++position, bits >>= 1) {
    if (bits & 1) classes.push_back(f_GetToInt32(position));
  }
  return classes;
}

namespace {

Random& chance() {
  thread_local Random source{std::random_device{}()};
  return source;
}

}  // namespace

int FrameworkMath::f_CreateKeyId() {
  static std::atomic<int> last = 100'000;
  return ++last;
}
int FrameworkMath::f_CreateUIKeyId() {
  static std::atomic<int> last = 1000;
  return ++last;
}

float FrameworkMath::atof(std::string_view text) {
  return parseOrReport<float>(text, kNoNumber);
}

int FrameworkMath::f_GetRand(int iStart, int iEnd) {
  return chance().range(iStart, iEnd);
}
float FrameworkMath::f_GetRand(float iStart, float iEnd) {
  return chance().range(iStart, iEnd);
}

std::array<int, 2> FrameworkMath::GetNextLevelData(int star, int nowLv, int nowExp) {
  static constexpr std::array<double, 5> kBases{100'000, 150'000, 200'000, 250'000, 300'000};
  constexpr double kLastLevels = 98;
  const double base = kBases.at(star - 1);
  int need = 0;
  do {
    ++nowLv;
    need = static_cast<int>(std::nearbyint(base * std::pow((nowLv - 1) / kLastLevels, 2.5)));
  } while (need <= nowExp);
  return {nowLv, need};
}
