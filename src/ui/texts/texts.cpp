/*
 * Turns the game's numbers into words. Most names come from small range tables that map a run of
 * numbers onto a run of translation ids, all read through one lookup that gives an empty text for
 * unknown numbers. Amounts and times are cut down to their largest units. Failure texts build on
 * each other: a code becomes a reason, and the reason is joined to the words that lead up to it.
 */
#include "ui/texts/texts.h"

#include <algorithm>

#include "cards/card_pool_dt.h"
#include "framework/game/session.h"
#include "framework/util/message_box.h"
#include "net/messages/result_codes.h"
#include "net/messages/values.h"
#include "playerdata/properties/role_property.h"
#include "playerdata/resource_info.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"
#include "tables/shop/pccaccy.h"
#include "tables/util/common_tools.h"

namespace {

// Numbers in a row, whose texts stand in a row in the translation table.
struct Names {
  // Both ends belong to the range, and text is the id for first.
  int first, last;
  int text;
};

constexpr Names kQualities[] = {{1, 7, 1861}};
// Starts at 2, so qualities 1 and 7 have no name here, though kQualities names both.
constexpr Names kEquipColours[] = {{2, 6, 1849}};
constexpr Names kEquipParts[] = {{1, 7, 1854}};
constexpr Names kCamps[] = {{0, 4, 1820}};
constexpr Names kFightTypes[] = {{1, 4, 1825}};
// Relies on the enumerators from Atk to ExpR having the same order as the texts from 1868 on; one
// inserted between them shifts all names behind it.
constexpr Names kProperties[] = {{EM_RoleProperty::Atk, EM_RoleProperty::ExpR, 1868}};
constexpr Names kWeekdays[] = {{0, 6, 1998}};
constexpr Names kFailures[] = {{eOR_LevelLimit, eOR_VipLimit, 1832},
                               {eOR_ItemError, eOR_AwakenEquipError, 1838}};
// Single rows where codes and texts do not run in step.
constexpr Names kFriendFailures[] = {{eOR_UserNotFound, eOR_UserOffline, 2005},
                                     {eOR_PeerInBlack, eOR_PeerInBlack, 2008},
                                     {eOR_InPeerBlack, eOR_InPeerBlack, 2007},
                                     {eOR_FriendListIsFull, eOR_FriendListIsFull, 2009}};
constexpr int kOtherFailure = 1846;

std::string nameOf(std::span<const Names> all, int number) {
  // The first range that holds the number decides. Quality 4 lies in {1, 7, 1861}, which gives
  // text 1861 + 4 - 1 = 1864.
  const auto names = std::ranges::find_if(
      all, [&](const Names& n) { return n.first <= number && number <= n.last; });
  return names == all.end() ? std::string()
                            : CommonTools::f_GetTransLanguage(names->text + number - names->first);
}

constexpr int kTenThousandUnit = 1829, kHundredMillionUnit = 1927;
constexpr int64_t kTenThousand = 10'000, kHundredMillion = 100'000'000;
constexpr int64_t kWrittenInFull = 100'000;  // amounts below this
constexpr int64_t kLongWrittenInFull = 10'000'000;

std::string inTenThousands(int64_t count) {
  // The division drops the remainder, so 129,999 is written as 12 units, never rounded up.
  return std::to_string(count / kTenThousand) + CommonTools::f_GetTransLanguage(kTenThousandUnit);
}

constexpr int kOnline = 1922, kDaysAgo = 1923, kHoursAgo = 1924, kMinutesAgo = 1925,
              kJustNow = 1926;
constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

struct Quality {
  const char* frame;
  const char* colour;
};
// Indexed by quality - 1, so the order matters. The first text ends the sprite name in
// f_GetImporentCase, the second is the colour tag in f_GetImporentForName.
constexpr Quality kQualityLooks[] = {
    {"White", "ffffff"},  {"Green", "3cff00"}, {"Blue", "00b9fd"}, {"Purple", "ff00ff"},
    {"Oragen", "ffa000"}, {"Red", "ff0000"},   {"Gold", "fffc00"},
};
const Quality* lookOf(int quality) {
  const bool isKnown = quality >= 1 && quality <= static_cast<int>(std::size(kQualityLooks));
  return isKnown ? &kQualityLooks[quality - 1] : nullptr;
}

// Whether the property is a share, in hundredths of a percent.
bool isShare(int property) {
  using P = EM_RoleProperty;
  // Compares positions in the enumeration: a property added behind CritR counts as a share unless
  // it is excepted here, as RcvAnger is.
  return (property >= P::AddAtk && property <= P::AddMDef) ||
         (property >= P::CritR && property != P::RcvAnger);
}

// "12.5", "10", "0.05"
std::string hundredths(int64_t value) {
  // Two decimals are always written, so the stripping of zeros stops at the point at the latest
  // and leaves whole digits alone: 1250 gives "12.50", then "12.5"; 1000 gives "10.00", "10." and
  // then "10".
  std::string text = formatted("{0:f2}", static_cast<double>(value) / 100);
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text;
}

}  // namespace

std::string UITool::f_GetImportantColorName(int quality) {
  return nameOf(kQualities, quality);
}

std::string UITool::f_GetImporentForName(int quality, std::string_view name) {
  const Quality* look = lookOf(quality);
  if (!look || name.empty()) return "";
  const bool isLeader = name == "主角1" || name == "主角2";
  return formatted("[{0}]{1}[-]", look->colour,
                   isLeader ? asWritten(session().m_szRoleName) : name);
}

std::string UITool::f_GetImporentCase(int quality) {
  const Quality* look = lookOf(quality);
  // An unknown quality leaves the bare prefix "Icon_".
  return std::string("Icon_") + (look ? look->frame : "");
}

std::string UITool::f_GetCardName(const CardPoolDT& card) {
  const int steps = card.m_iEvolveLv();
  const std::string name = f_GetResourceInfo(EM_ResourceType::Card, card.m_iTempleteId()).name;
  return f_GetImporentForName(card.m_CardDT()->iImportant,
                              steps > 0 ? formatted("{0}+{1}", name, steps) : name);
}

std::string UITool::f_GetCardCamp(int camp) {
  return nameOf(kCamps, camp);
}

std::string UITool::f_GetSpriteNameByCampName(int camp) {
  constexpr const char* kSprites[] = {"", "Icon_Wei", "Icon_Shu", "Icon_Wu", "Icon_Qun"};
  // Camp 0 and numbers outside the table give an empty sprite name.
  return camp > 0 && camp < static_cast<int>(std::size(kSprites)) ? kSprites[camp] : "";
}

std::string UITool::f_GetCardFightType(int fightType) {
  return nameOf(kFightTypes, fightType);
}

std::string UITool::f_GetEquipPart(int part) {
  return nameOf(kEquipParts, part);
}

std::string UITool::f_GetEquipColur(int quality) {
  return nameOf(kEquipColours, quality);
}

std::string UITool::f_GetProName(int property) {
  return nameOf(kProperties, property);
}

std::string UITool::f_GetPercentagePro(int property, int64_t value) {
  return isShare(property) ? hundredths(value) + "%" : std::to_string(value);
}

std::string UITool::f_GetAddProperty(int property, int64_t value) {
  const bool isPlain = property <= EM_RoleProperty::MDef || property == EM_RoleProperty::Anger;
  return isPlain ? std::to_string(value)
                 : CommonTools::f_GetPercentStrTenThousandStr(static_cast<int>(value));
}

std::string UITool::f_CountToChineseStr(int64_t count) {
  if (count < kWrittenInFull) return std::to_string(count);
  if (count < kHundredMillion) return inTenThousands(count);
  // What is left below 100,000 is dropped: 123,456,789 leaves 23,456,789 and gives "1亿2345万", but
  // 100,050,000 gives just "1亿".
  const int64_t rest = count % kHundredMillion;
  return std::to_string(count / kHundredMillion) +
         CommonTools::f_GetTransLanguage(kHundredMillionUnit) +
         (rest < kWrittenInFull ? "" : inTenThousands(rest));
}

std::string UITool::f_CountToChineseStr2(int64_t count) {
  // 9,999,999 keeps all its digits, 10,000,000 becomes "1000万".
  return count < kLongWrittenInFull ? std::to_string(count) : f_CountToChineseStr(count);
}

std::string UITool::f_GetMoney(int64_t amount) {
  return amount < kWrittenInFull ? std::to_string(amount) : inTenThousands(amount);
}

std::string UITool::f_GetExp(int exp, int more) {
  return more > 0 ? formatted("{0}[FFF700FF]（+{1}）", exp, more) : std::to_string(exp);
}

std::string UITool::f_GetDiscount(int hundredths) {
  // The last digit goes behind the point unless it is 0: 75 gives "7.5", 70 gives "7".
  const std::string whole = std::to_string(hundredths / 10);
  return hundredths % 10 == 0 ? whole : formatted("{0}.{1}", whole, hundredths % 10);
}

std::string UITool::f_GetPayName(const PccaccyDT& tier) {
  constexpr int kMonthCard = 1992, kSycee = 1993;
  constexpr int kSyceeOfAYuan = 90, kUsually = 10;  // the row that tells it
  // A month card shows the tier's number as it is; other tiers multiply it by the rate, so 30 at a
  // rate of 10 gives 300. Without the table row the usual rate applies.
  if (tier.isMonthCard()) return CommonTools::f_GetTransLanguage(kMonthCard, tier.iPccaccyNum);
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(kSyceeOfAYuan);
  return CommonTools::f_GetTransLanguage(kSycee,
                                         tier.iPccaccyNum * (row ? row->iParam1 : kUsually));
}

std::string UITool::f_GetTimeDescFromNow(int serverTime) {
  const auto ago = [](int text, int64_t number = 0) {
    return CommonTools::f_GetTransLanguage(text, number);
  };
  // Has to come before the subtraction, which would make 0 a time many years ago.
  if (serverTime == 0) return ago(kOnline);
  const int64_t passed = session().f_GetServerTime() - serverTime;
  // The largest unit that fits is taken and rounded down: 7,199 seconds are 1 hour. A time
  // slightly ahead of the server's clock falls through to the last text.
  if (passed >= kDay) return ago(kDaysAgo, passed / kDay);
  if (passed >= kHour) return ago(kHoursAgo, passed / kHour);
  if (passed >= kMinute) return ago(kMinutesAgo, passed / kMinute);
  return ago(kJustNow);
}

std::string UITool::f_DayOfWeek2String(int weekday) {
  return nameOf(kWeekdays, weekday);
}

std::string UITool::f_GetError(int resultCode) {
  const std::string reason = f_GetReason(resultCode);
  // f_GetReason returns the bare number when it has no words, and that is how an unknown code is
  // recognised; only then are the general words put before it.
  return reason == std::to_string(resultCode)
             ? CommonTools::f_GetTransLanguage(kOtherFailure) + reason
             : reason;
}

std::string UITool::f_GetReason(int resultCode) {
  // Answered before the lookup, as the request may have succeeded although the connection broke.
  if (resultCode == OR_Error_Disconnect) return "网络中断，恢复后可看到是否成功";
  const std::string reason = nameOf(kFailures, resultCode);
  return reason.empty() ? std::to_string(resultCode) : reason;
}

std::string UITool::f_GetFailure(std::string text, int resultCode) {
  const std::string reason = f_GetReason(resultCode);
  constexpr std::string_view kPlace = "{0}", kCode = "code:";
  // The place goes first, so that "code:" in front of it becomes the end that is tested next.
  if (text.ends_with(kPlace)) text.resize(text.size() - kPlace.size());
  // With words for the reason, "购买失败,code:{0}" loses "code:" and the comma and gets a colon. With
  // an unknown code 57 it stays "购买失败,code:57".
  if (text.ends_with(kCode) && reason != std::to_string(resultCode)) {
    text.resize(text.size() - kCode.size());
    if (text.ends_with(',')) text.pop_back();
    // The wide comma takes several bytes, so pop_back would cut it apart.
    if (text.ends_with("，")) text.resize(text.size() - std::string_view("，").size());
    if (!text.ends_with("：")) text += "：";
  }
  return text + reason;
}

std::string UITool::f_GetFailure(int text, int resultCode) {
  std::string failure = CommonTools::f_GetTransLanguage(text);
  constexpr std::string_view kLeadsUp[] = {":", "：", "{0}"};
  // The ":" also covers texts that end with "code:". For other endings the result code is not
  // shown at all.
  const bool tellsReason =
      std::ranges::any_of(kLeadsUp, [&](std::string_view end) { return failure.ends_with(end); });
  return tellsReason ? f_GetFailure(std::move(failure), resultCode) : failure;
}

std::string UITool::f_GetFriendServerResultDesc(std::string_view player, int resultCode) {
  const std::string failure = nameOf(kFriendFailures, resultCode);
  // The friend texts are patterns that take the player's name; codes without one fall back to the
  // general error, which does not mention him.
  return failure.empty() ? f_GetError(resultCode) : formatted(failure, player);
}
