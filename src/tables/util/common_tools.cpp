/*
 * Helpers that turn table values and plain numbers into what the game shows or tests: texts,
 * times, shares and name lengths. The script choice lives in writing(): f_SetLanguage sets it and
 * f_GetTransLanguage asks for it at each call, so a text fetched earlier keeps its script. Both
 * time parsers share readTime and differ only in how many digits they want.
 */
#include "tables/util/common_tools.h"

#include <cctype>
#include <cmath>

#include "engine/app/app.h"
#include "engine/core/utf8.h"
#include "engine/draw/writing.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "tables/base/sc_pool.h"
#include "tables/game/translate_language.h"

namespace {

constexpr int kTenThousand = 10'000;

// Reads "yyyyMMddHHmm", or as much of it as the length says.
DateTime readTime(std::string_view text, std::size_t length) {
  DateTime time;
  // Too short a text gives a default time after the assert; too long a one is only reported, and
  // the surplus is ignored.
  if (text.size() < length) {
    MessageBox::ASSERT("时间格式错误：{0}", text);
    return time;
  }
  if (text.size() > length) MessageBox::DEBUG("时间格式超长：{0}", text);
  constexpr std::size_t kYearDigits = 4;
  time.year = ccMath::atoi(text.substr(0, kYearDigits));
  std::size_t at = kYearDigits;
  for (int* part : {&time.month, &time.day, &time.hour, &time.minute}) {
    // With length 8 the loop ends after the day, leaving hour and minute at their defaults; with
    // 12 it fills all four.
    if (at >= length) break;
    *part = ccMath::atoi(text.substr(at, 2));
    at += 2;
  }
  return time;
}

}  // namespace

void CommonTools::f_SetLanguage(int language) {
  writing().traditional(language == 1);
}

std::string CommonTools::f_GetTransLanguage(int textId) {
  const TranslateLanguageDT* row = tables().m_TranslateLanguageSC.f_GetSC(textId);
  if (!row) return "翻译表文本错误";
  return writing().traditional() ? row->szComplexFont : row->szChinese;
}

DateTime CommonTools::f_GetDateTimeByTimeStr(std::string_view time) {
  return readTime(time, std::string_view("yyyyMMdd").size());
}

DateTime CommonTools::f_GetDateTimeByTimeStr2(std::string_view time) {
  return readTime(time, std::string_view("yyyyMMddHHmm").size());
}

// Both ends are excluded.
bool CommonTools::f_CheckTime(std::string_view start, std::string_view end) {
  const int64_t now = session().f_GetServerTime();
  return ccMath::DateTime2time_t(f_GetDateTimeByTimeStr(start)) < now &&
         now < ccMath::DateTime2time_t(f_GetDateTimeByTimeStr(end));
}

bool CommonTools::f_CheckServerTimeOpen(std::string_view openTime) {
  return ccMath::DateTime2time_t(f_GetDateTimeByTimeStr2(openTime)) <
         App::get().clock().utcSeconds();
}

bool CommonTools::f_CheckSameDay(int64_t time1, int64_t time2) {
  return ccMath::f_GetTotalDaysByTime(time1) == ccMath::f_GetTotalDaysByTime(time2);
}

// Hours do not wrap into days: 90061 seconds give "25:01:01".
std::string CommonTools::f_GetStringBySecond(int seconds) {
  return formatted("{0:d2}:{1:d2}:{2:d2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// The share is added on top of the value and the result rounded down: 200 with 2500 gives 250, and
// 3 gives 3.
int64_t CommonTools::f_GetPercentValueTenThousand(int64_t value, int tenThousandths) {
  const float share = static_cast<float>(tenThousandths) / kTenThousand + 1;
  return static_cast<int64_t>(std::floor(static_cast<float>(value) * share));
}

std::string CommonTools::f_GetPercentStrTenThousandStr(int tenThousandths) {
  return formatted("{0:f1}%", tenThousandths / 100.0);
}

std::string CommonTools::f_Replace(std::string text, std::string_view mark,
                                   std::string_view value) {
  // Steps past the inserted value, so a mark inside it is not replaced again: "x" to "xx" turns
  // "axb" into "axxb". The mark must not be empty.
  for (std::size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size())
    text.replace(at, mark.size(), value);
  return text;
}

std::string CommonTools::f_GetVerticleStr(std::string_view str) {
  std::string upright;
  while (!str.empty()) {
    const std::string_view rest = str;
    // Shortens str by one character; the difference in size is that character's byte count, so it
    // is copied whole.
    takeCharacter(str);
    if (!upright.empty()) upright += '\n';
    upright += rest.substr(0, rest.size() - str.size());
  }
  return upright;
}

// Counts width, not characters: ASCII is 1, anything else 2, so "ab中" gives 4 and an empty name 0.
// With the check on, -1 means a refused name.
int CommonTools::f_CheckLength(std::string_view Name, bool isNeedCheckSpecialNum) {
  if (isNeedCheckSpecialNum && typedLine(Name) != Name) return -1;
  int length = 0;
  while (!Name.empty()) {
    const char32_t character = takeCharacter(Name);
    const bool isPlain = character < 0x80;
    // Of ASCII only letters and digits pass; characters beyond it are not tested here.
    if (isPlain && isNeedCheckSpecialNum && !std::isalnum(static_cast<int>(character))) return -1;
    length += isPlain ? 1 : 2;
  }
  return length;
}
