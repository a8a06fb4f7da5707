// Parsing of numbers, server time, Chinese numerals, ids, chances and small geometry.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "framework/engine.h"

namespace engine {
class Node;
}

// Texts that are no number are reported to the engine log and read as 0; an empty one is just 0.
//
// Server time is seconds since 1970-01-01 00:00 UTC. Dates and days are those of UTC+8, whatever
// the device is set to.
class ccMath {
 public:
  // --- Texts to numbers ---
  static int atoi(std::string_view ppSQL);
  static int64_t atol(std::string_view ppSQL);
  static float atof(std::string_view ppSQL);
  // Cut at every separator; empty parts are kept.
  static std::vector<std::string> f_String2ArrayString(std::string_view ppSQL,
                                                       std::string_view strSign);
  static std::vector<int> f_String2ArrayInt(std::string_view ppSQL, std::string_view strSign);
  static std::vector<float> f_String2ArrayFloat(std::string_view ppSQL, std::string_view strSign);

  // --- Server time ---
  static DateTime time_t2DateTime(int64_t iTime);
  static int64_t DateTime2time_t(const DateTime& time);
  static int64_t f_Time_String2Int(int year, int month, int day, int hour, int minute, int second) {
    return DateTime2time_t({year, month, day, hour, minute, second});
  }
  // The start of a day written as yyyymmdd; 0 when there is no such day.
  static int64_t f_Data2Int(int Time);
  static int f_GetTotalDaysByTime(int64_t time);
  static int f_GetDayOfWeekByTime(int64_t time);  // 0 = Sunday
  static int f_GetSecondOfDayByTime(int64_t time);

  // --- Durations ---
  // "1:2:3", or "01:02:03" with bAddZero; whole days are left out.
  static std::string f_Time_Int2String(int iSecTime, bool bAddZero);
  // The largest unit alone: "3 日", "5 时", "10 分"; "1 分內" for less than a minute.
  static std::string f_Time_2String(int iSecTime);

  // --- Numbers and texts ---
  // The nearest number that fits, for sums of what others send.
  static int f_ToInt(int64_t number) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(number, Limits::min(), Limits::max()));
  }
  static int f_CreateKeyId();
  static std::string NumberToChinese(int number);  // 15 = "一十五"
  static std::string NumberToChinese(std::string_view number) {
    return NumberToChinese(atoi(number));
  }
  static int f_GetStringBytesLength(std::string_view text) { return static_cast<int>(text.size()); }
  static bool f_CheckStringHaveSign(std::string_view text, std::string_view sign) {
    return text.find(sign) != std::string_view::npos;
  }
  static std::string f_CheckStringIsEmptyOrNone(std::string_view str, std::string_view defaultStr) {
    return std::string(str.empty() ? defaultStr : str);
  }
  // "\r\n" written out in four characters becomes a line feed.
  static std::string f_String_rn2n(std::string text);
  // The value of a class bit, counted from 1: 1, 2, 4 ... 512.
  static int f_GetToInt32(int iPos);
  static std::vector<int> f_GetTargetClasses(int iData);

  // --- Chances: whole ranges exclude their end, others include it ---
  static int f_GetRand(int iStart, int iEnd);
  static float f_GetRand(float iStart, float iEnd);
  static bool f_CheckRandIsOK_0_1(float fRand) { return fRand >= 1 || f_GetRand(0.f, 1.f) < fRand; }
  static bool f_CheckRandIsOK_0_100(int iRand) { return iRand > 99 || f_GetRand(0, 100) < iRand; }
  // A place in the square of this half width around Pos, at its height.
  static Vec3 f_GetRandIsPosRang(Vec3 Pos, float fRandRange);

  // --- Places ---
  // 1 when the second pair lies closer together than the first, -1 when further apart.
  static int isEnlarge(Vec2 oldP1, Vec2 oldP2, Vec2 newP1, Vec2 newP2);
  // fSy is the ellipse's height as a share of its width.
  static bool PointIsInEllipse(float fTestX, float fTestY, float fX, float fY, float fR, float fSy);
  // 1 = Pos1 lies left of Pos2, 0 = neither, -1 = right.
  static int f_CheckPointIsLeftRight(Vec3 Pos1, Vec3 Pos2);
  // Which way Pos2 lies from Pos1, in the codes of the walking animations; -1 = the same place.
  static int f_CheckPointIsWay(Vec3 Pos1, Vec3 Pos2);
  static float f_Angle2X(Vec3 Pos);
  static float f_Angle_360(Vec3 from, Vec3 to);
  // The place of something of the scene among the pages, which lie in the same plane.
  static Vec3 f_WorldPos2UiPos(Vec3 pos) { return {pos.x, pos.y, 0}; }
  // The corners of the panel of a UI root, from bottom left, clockwise.
  static std::array<Vec3, 4> f_GetUiCameraSize(const Node& uiRoot);
};

// What the framework itself needs; its ids are its own.
class FrameworkMath {
 public:
  static int f_CreateKeyId();    // timers and work queues, from 100001
  static int f_CreateUIKeyId();  // dispatchers and pages, from 1001
  static int atoi(std::string_view text) { return static_cast<int>(atof(text)); }  // "12.9" = 12
  static float atof(std::string_view text);
  static int f_GetRand(int iStart, int iEnd);
  static float f_GetRand(float iStart, float iEnd);
  // The next level that needs more than this experience, and what it needs. Stars are 1 to 5.
  static std::array<int, 2> GetNextLevelData(int star, int nowLv, int nowExp);
};

class CheckEro {
 public:
  static bool f_CheckId(int64_t iId) { return iId > 0; }
};
