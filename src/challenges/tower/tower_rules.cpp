/*
 * Turns table rows and a number of stars, a rate or a place into rewards, values and texts.
 * f_GetPassDesc takes its number from f_GetGrade; the others stand alone. Nothing is kept between
 * calls.
 */
#include "challenges/tower/tower_rules.h"

#include <algorithm>

#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "tables/challenges/running_man_buff.h"
#include "tables/challenges/running_man_chapter.h"
#include "tables/challenges/running_man_tollgate.h"

namespace {

// By the kinds of conditions, from 1.
constexpr const char* kPassTypeDescs[] = {"敌方全灭{0}", "在{0}回合内获胜", "我方总血量高于{0}%",
                                          "我方死亡人数不超过{0}人"};
constexpr int kAllFell = 1;  // has no number
constexpr int kFewFall = 4;

// Runs parallel to kCritRates: a rate and its text share an index, so both lists have to change
// together.
constexpr const char* kCritDescs[] = {"", "[F5BF3D]（暴击）[-]", "[F5BF3D]（小暴击）[-]",
                                      "[F5BF3D]（大暴击）[-]", "[F5BF3D]（幸运暴击）[-]"};

}  // namespace

// Stars are clamped first: 0 or a lost run's negative number reads the first grade, 5 the third. A
// column such as "10;8;6" gives 8 for 2 stars, so it needs a number for each grade.
TowerRules::Grade TowerRules::f_GetGrade(const RunningManTollgateDT& stage, int stars) {
  const auto index = static_cast<std::size_t>(std::clamp(stars, 1, kGrades)) - 1;
  const auto numberOf = [index](std::string_view numbers) {
    return ccMath::f_String2ArrayInt(numbers, ";").at(index);
  };
  return {numberOf(stage.szPassParams), numberOf(stage.szMoneys), numberOf(stage.szPrests)};
}

std::string TowerRules::f_GetPassDesc(const RunningManTollgateDT& stage, int stars) {
  const int type = stage.iPassType;
  if (type < 1 || type > static_cast<int>(std::size(kPassTypeDescs))) {
    MessageBox::ASSERT("过关斩将类型描述数据出错 {0}", type);
    return "";
  }
  const int param = f_GetGrade(stage, stars).param;
  // A limit of 0 gets its own wording instead of "no more than 0".
  if (type == kFewFall && param == 0) return "无人阵亡";
  return formatted(kPassTypeDescs[type - 1], type == kAllFell ? "" : std::to_string(param));
}

std::string TowerRules::f_GetCritDesc(int rate) {
  const auto* found = std::ranges::find(kCritRates, rate);
  // 160 is found at index 3 and takes the text there; a rate not listed gives an empty text.
  return found == std::end(kCritRates) ? "" : kCritDescs[found - std::begin(kCritRates)];
}

int TowerRules::f_GetBoxAward(const RunningManChapterDT& chapter, int stars) {
  // The highest threshold is tested first: 7 stars miss 9 and take iBox6, and 2 stars get 0.
  if (stars >= 9) return chapter.iBox9;
  if (stars >= 6) return chapter.iBox6;
  return stars >= 3 ? chapter.iBox3 : 0;
}

int TowerRules::f_GetBuffValue(const RunningManBuffDT& buff, int place) {
  switch (place) {
    case 1:
      return buff.iValue1;
    case 2:
      return buff.iValue2;
    case 3:
      return buff.iValue3;
    default:
      return 0;
  }
}
