/*
 * Turns an award text into nodes in the order of the text: the list is cut at "#" and each part at
 * ";", so "1;7;100#2;5;1" gives {1, 7, 100} and {2, 5, 1}.
 */
#include "tables/game/award.h"

#include <optional>

#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "framework/util/parse.h"

namespace {

// None when it is not three numbers.
std::optional<AwardNode> readNode(std::string_view text) {
  const std::vector<std::string> parts = ccMath::f_String2ArrayString(text, ";");
  // A part is taken whole or not at all: "1;7" has two fields and yields nothing, not a node with
  // a count of 0.
  if (parts.size() != 3) return std::nullopt;
  const auto type = parseNumber<int>(parts[0]);
  const auto id = parseNumber<int>(parts[1]);
  const auto num = parseNumber<int>(parts[2]);
  if (!type || !id || !num) return std::nullopt;
  return AwardNode{*type, *id, *num};
}

}  // namespace

std::vector<AwardNode> readAwardList(std::string_view list, std::string_view source) {
  std::vector<AwardNode> awards;
  for (const std::string& part : ccMath::f_String2ArrayString(list, "#")) {
    if (const std::optional<AwardNode> award = readNode(part))
      awards.push_back(*award);
    else
      MessageBox::ASSERT("解析 奖励字符串 出错 {0}", source);
  }
  return awards;
}
