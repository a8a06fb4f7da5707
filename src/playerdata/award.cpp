#include "playerdata/award.h"

#include <algorithm>

#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "framework/util/parse.h"

namespace {

auto find(AwardList& awards, EM_ResourceType type, int id) {
  return std::ranges::find_if(
      awards, [&](const ResourceCommonDT& award) { return award.isSame(type, id); });
}

// None when it is not three numbers.
std::optional<ResourceCommonDT> readAward(const std::string& text) {
  const std::vector<std::string> parts = ccMath::f_String2ArrayString(text, ";");
  if (parts.size() != 3) return std::nullopt;
  const auto type = parseNumber<int>(parts[0]);
  const auto id = parseNumber<int>(parts[1]);
  const auto num = parseNumber<int>(parts[2]);
  if (!type || !id || !num) return std::nullopt;
  return ResourceCommonDT(static_cast<EM_ResourceType>(*type), *id, *num);
}

}  // namespace

void addAward(AwardList& awards, EM_ResourceType type, int id, int num) {
  const auto same = find(awards, type, id);
  if (same == awards.end())
    awards.emplace_back(type, id, num);
  else
    same->mResourceNum += num;
}

AwardList readAwards(std::string_view text, std::string_view source, AwardList awards) {
  std::string list(text);
  std::ranges::replace(list, 'A', '#');
  for (const std::string& part : ccMath::f_String2ArrayString(list, "#")) {
    const std::optional<ResourceCommonDT> award = readAward(part);
    if (!award) {
      MessageBox::ASSERT("解析 奖励字符串 出错 {0}", source);
    } else if (award->mResourceType != EM_ResourceType{} &&
               find(awards, award->mResourceType, award->mResourceId) == awards.end()) {
      awards.push_back(*award);
    }
  }
  return awards;
}
