// Small helpers of all features: texts by their id, dates from tables, percentages, name lengths.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "framework/engine.h"

class CommonTools {
 public:
  // The text of the translation table in the player's language, with what it says of these values.
  static std::string f_GetTransLanguage(int textId);
  template <class First, class... More>
  static std::string f_GetTransLanguage(int textId, const First& first, const More&... more) {
    return formatted(f_GetTransLanguage(textId), first, more...);
  }
  // For all texts that are shown from now on: 0 = simplified Chinese, 1 = traditional.
  static void f_SetLanguage(int language);

  // --- Dates; those of the game are at UTC+8 ---
  static DateTime f_GetDateTimeByTimeStr(std::string_view time);   // "yyyyMMdd"
  static DateTime f_GetDateTimeByTimeStr2(std::string_view time);  // "yyyyMMddHHmm"
  // Whether the server's time lies between two "yyyyMMdd".
  static bool f_CheckTime(std::string_view start, std::string_view end);
  // Whether the device's time has passed a "yyyyMMddHHmm".
  static bool f_CheckServerTimeOpen(std::string_view openTime);
  // Of two server times: the same day of the calendar.
  static bool f_CheckSameDay(int64_t time1, int64_t time2);
  static std::string f_GetStringBySecond(int seconds);  // "08:05:09", hours without an end

  // --- Shares in ten-thousandths: 100 is 1% ---
  static int64_t f_GetPercentValueTenThousand(int64_t value, int tenThousandths);  // so much more
  static std::string f_GetPercentStrTenThousandStr(int tenThousandths);            // "12.3%"

  // Tables write "【x】" for a value that changes; the same for any other such mark.
  static std::string f_Replace(std::string text, std::string_view mark, std::string_view value);
  // One character a line, for upright titles.
  static std::string f_GetVerticleStr(std::string_view str);
  // How wide a name is: 2 for a Chinese character, 1 for a letter. With isNeedCheckSpecialNum -1
  // for one that holds a blank, another sign, or something that cannot be seen.
  static int f_CheckLength(std::string_view Name, bool isNeedCheckSpecialNum);
};
