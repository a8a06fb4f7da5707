// Making a role: a name nobody has, and what everyone starts with. Later another name, and reports.
#include "server/awards.h"
#include "server/chance.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"

namespace server {

namespace {

constexpr int kBoyCard = 1000;  // and the girl's follows it
constexpr int kMaySpeak = 11;   // VIP experience, without which clients do not let him chat
constexpr int kTries = 20;      // before a name gets a number

constexpr const char* kFamilyNames[] = {"赵", "马", "关", "张", "黄", "陆", "周", "甘",
                                        "徐", "韩", "庞", "姜", "邓", "郭", "荀", "凌"};
constexpr const char* kBoyNames[] = {"云飞", "子龙", "承志", "文远", "伯言", "长风",
                                     "景明", "思远", "元直", "孟起", "公瑾", "奉孝"};
constexpr const char* kGirlNames[] = {"月英", "婉儿", "芷兰", "若雪", "青鸾", "凝霜",
                                      "采薇", "玉瑶", "素心", "明珠", "云裳", "灵犀"};

std::string freeName(Realm& realm, bool girl) {
  for (int tries = 1;; ++tries) {
    std::string name = pick(realm, kFamilyNames);
    name += girl ? pick(realm, kGirlNames) : pick(realm, kBoyNames);
    if (tries > kTries) name += std::to_string(tries);
    if (!realm.findRole(name)) return name;
  }
}

int32_t sendFreeName(Player& player, ReadBuf& request) {
  const bool girl = request.f_ReadInt() == 1;
  player.push(SC_ReturnRandRoleName{freeName(player.realm, girl)});
  return OR_Succeed;
}

// Nobody can look like another one, or like nobody.
bool isGoodName(const std::optional<SC_ReturnRandRoleName>& name) {
  return name && !name->szRoleName.empty() &&
         CommonTools::f_CheckLength(name->szRoleName.view(), true) > 0;
}

int32_t makeRole(Player& player, ReadBuf& request) {
  Realm& realm = player.realm;
  const int girl = request.f_ReadInt() == 1;
  const auto name = request.f_ReadObj<SC_ReturnRandRoleName>();
  if (!isGoodName(name) || player.hasRole()) return eOR_ParamErr;
  if (realm.findRole(name->szRoleName)) return eOR_DuplicateRoleName;
  player.role = {
      .createTime = realm.clock.seconds(), .loginDays = 1, .szRoleName = name->szRoleName};
  auto& attributes = player.role.attr;
  attributes[eUserAttr_MainCard] = kBoyCard + girl;
  attributes[eUserAttr_Sycee] = 100;
  attributes[eUserAttr_Money] = 10'000;
  attributes[eUserAttr_Vip] = kMaySpeak;
  realm.furnish(player);
  return OR_Succeed;
}

int32_t changeName(Player& player, ReadBuf& request) {
  const auto name = request.f_ReadObj<SC_ReturnRandRoleName>();
  if (!isGoodName(name)) return eOR_ParamErr;
  if (player.realm.findRole(name->szRoleName)) return eOR_DuplicateRoleName;
  const int32_t refusal =
      takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, GameParamConst::RenameSycee}});
  if (refusal == OR_Succeed) player.role.szRoleName = name->szRoleName;
  return refusal;
}

struct Report {
  FixedText<256> text;
  FIELDS(text)
};

// Whoever runs the server finds them in its log.
int32_t takeReport(Player& player, ReadBuf& request) {
  const auto report = request.f_ReadObj<Report>();
  if (!report) return eOR_ParamErr;
  logInfo(formatted("玩家{0}报告：{1}", player.role.szRoleName.view(), report->text.view()));
  return OR_Succeed;
}

// The day on which he has made his role, if the clock has been behind it since.
struct FirstDay {
  int32_t before = 0;      // 0 = it is the role's own
  bool isGuessed = false;  // the clock had lost its time
  FIELDS(before, isGuessed)
};

// His first week begins now when he has made it while the clock was ahead. If that was right after
// all, and the clock is only behind, the old day comes back with it.
void putFirstDayRight(Player& player) {
  const Clock& clock = player.realm.clock;
  if (clock.isLost() || !player.hasRole()) return;
  auto& [before, isGuessed] = player.state<FirstDay>();
  int32_t& first = player.role.createTime;
  const int32_t now = clock.seconds(), told = first;
  if (std::exchange(isGuessed, false) || first < Clock::kThisGame) {
    first = now;  // nobody knew what day it was
  } else if (before != 0 && now >= before) {
    // The day after is no better: what he has done since then would not count.
    if (const int32_t made = std::exchange(before, 0); made >= first + Clock::kDay) first = made;
  } else if (before != 0 && now >= first + Clock::kDay) {
    before = 0;  // the clock has gone on from there: it was ahead
  } else if (first > now) {
    if (before == 0) before = first;
    first = now;
  }
  if (first != told) player.push(player.role);
}

}  // namespace

void addRoles(Realm& realm) {
  realm.onNewPlayer(
      [](Player& player) { player.state<FirstDay>().isGuessed = player.realm.clock.isLost(); });
  realm.payWhenDue(putFirstDayRight);
  realm.on(SocketCommand::CS_QueryRandRoleName, sendFreeName);
  realm.on(SocketCommand::CS_RoleDIY, makeRole);
  realm.on(SocketCommand::CS_ChangeName, changeName);
  realm.on(SocketCommand::CS_UserReport, takeReport);
}

}  // namespace server
