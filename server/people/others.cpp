#include "server/people/others.h"

#include "playerdata/privileges.h"
#include "server/game_data.h"
#include "server/people/looks.h"
#include "server/people/outfit.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/battle/battle_formations.h"
#include "tables/cards/card.h"
#include "tables/game/rand_name.h"

namespace server {

namespace {

struct Other {
  const char* name;
  int16_t level;
};

constexpr Other kOthers[] = {
    {"长坂一骑", 99}, {"铜雀春深", 97}, {"卧龙岗上", 96}, {"月下独酌", 94}, {"江东水师", 93},
    {"青衫故人", 91}, {"白马银枪", 90}, {"醉里挑灯", 88}, {"半壁江山", 87}, {"赤壁东风", 85},
    {"虎牢关主", 84}, {"一蓑烟雨", 82}, {"剑胆琴心", 80}, {"关山月", 78},   {"七步成诗", 76},
    {"洛水之畔", 74}, {"风起陇西", 72}, {"铁甲依旧", 70}, {"雪夜访友", 68}, {"许都闲人", 66},
    {"丞相没睡", 64}, {"子龙别跑", 62}, {"北境之狼", 60}, {"青梅煮酒", 58}, {"小乔初嫁", 56},
    {"隔壁黄忠", 54}, {"夜归人", 52},   {"佛系主公", 50}, {"南阳老农", 47}, {"阳春白面", 44},
    {"柳絮因风", 41}, {"瓜洲渡口", 38}, {"爱吃桃子", 35}, {"萌萌貂蝉", 33}, {"每天很困", 31},
    {"荆州吃货", 29}, {"桃花岛民", 27}, {"不想早起", 25}, {"迷路斥候", 23}, {"五谷丰登", 21},
    {"刘家小妹", 19}, {"糖醋里脊", 17}, {"张三疯了", 15}, {"城门守卫", 13}, {"初来乍到", 11},
    {"刚满十级", 10}, {"新手求带", 8},  {"路过酱油", 6},
};
static_assert(std::size(kOthers) == kLastKnown - kFirstOther + 1);
constexpr int16_t kHighest = 90, kLowest = 6;  // levels of those whom nobody knows

// Heroes who belong together: those of the strong, and those whom everybody finds early.
struct Company {
  int16_t strong[5];
  int16_t early[5];
};
constexpr Company kCompanies[] = {
    {{1101, 1102, 1115, 1103, 1100}, {1109, 1110, 1111, 1104, 1119}},
    {{1201, 1200, 1204, 1202, 1203}, {1207, 1210, 1211, 1217, 1206}},
    {{1304, 1300, 1301, 1305, 1302}, {1308, 1309, 1310, 1303, 1306}},
    {{1402, 1409, 1417, 1405, 1404}, {1403, 1410, 1411, 1416, 1405}},
};

constexpr int16_t kStrong = 18;  // from this level on
constexpr int16_t kAwakes = 50;  // each level beyond this one is one of awakening

constexpr EM_NeedLevel kPlaces[] = {
    EM_NeedLevel::OpenTwoCardLevel, EM_NeedLevel::OpenThereCardLevel,
    EM_NeedLevel::OpenFourCardLevel, EM_NeedLevel::OpenFiveCardLevel,
    EM_NeedLevel::OpenSixCardLevel};

// Weeks since somebody has come here.
int ageOf(const Realm& realm) {
  constexpr int kWeek = 7;
  const auto& players = realm.players();
  return players.empty() || !players.front()->hasRole()
             ? 0
             : std::max(dayOfPlayer(*players.front()) - 1, 0) / kWeek;
}

// Most are as far as somebody who plays every day; those whom everybody knows have raised more, and
// refine what they wear a little further each week, as long as the best of them can.
Outfit outfitOf(int16_t card, int16_t level, uint8_t position, bool isKnown, int weeks) {
  constexpr int kMostWeeks = 10, kWeeksForAPiece = 2;
  Outfit outfit = ordinaryOutfit(card, level, position);
  if (!isKnown) return outfit;
  const int refined = std::min(weeks, kMostWeeks);
  outfit.card.lvAwaken = static_cast<int16_t>(std::max(level - kAwakes, 0));
  outfit.piece.lvRefine = static_cast<int16_t>(outfit.piece.lvRefine + refined / kWeeksForAPiece);
  outfit.treasure.lvIntensify = level;
  int16_t& treasures = outfit.treasure.lvRefine;
  if (treasures > 0) treasures = static_cast<int16_t>(treasures + refined);  // else they cannot be
  return outfit;
}

// The man or the woman, of the quality to which the stars that he has lit have raised him.
int16_t leaderOf(const Player& other, int sex) {
  const int lit = other.find<SC_BattleForm>()->id;
  int quality = 4;  // purple, as everybody begins
  for (const BattleFormationsDT* star : gameData().m_BattleFormationsSC.f_GetAll())
    if (star->iId <= lit) quality = std::max(quality, star->iRoleQuality);
  return static_cast<int16_t>(leaderCard(sex, quality)->iId);
}

// No two of them have the same first and last part. On other servers these come again, with another
// one between them.
std::string randomName(std::size_t number) {
  const auto& rows = gameData().m_RandNameSC.f_GetAll();
  const std::size_t count = rows.size(), round = number / count;
  const bool isMan = round % 2 == 0;
  const RandNameDT& first = *rows[number % count];
  const std::size_t server = number / kLastOther;
  const RandNameDT& middle = *rows[((number + round) * 7 + server * 3) % count];
  const RandNameDT& last = *rows[(number + round / 2) % count];
  return std::string(first.szName1) + std::string(middle.szName2) +
         std::string(isMan ? last.szNameM : last.szNameW);
}

const std::map<std::string, int64_t, std::less<>>& idsByName() {
  static const auto ids = [] {
    std::map<std::string, int64_t, std::less<>> all;
    for (int64_t id = kFirstOther; id <= 2 * kLastOther; ++id) all.emplace(nameOfOther(id), id);
    return all;
  }();
  return ids;
}

}  // namespace

std::string nameOfOther(int64_t id) {
  return id <= kLastKnown ? kOthers[id - kFirstOther].name : randomName(id - kLastKnown - 1);
}

int16_t levelOfOther(int64_t id) {
  if (id <= kLastKnown) return kOthers[id - kFirstOther].level;
  return static_cast<int16_t>(kHighest - (id - kLastKnown - 1) * (kHighest - kLowest + 1) /
                                             (kLastOther - kLastKnown));
}

int64_t otherCalled(std::string_view name) {
  const auto found = idsByName().find(name);
  return found != idsByName().end() && isOther(found->second) ? found->second : 0;
}

bool isNameOfOthers(std::string_view name) {
  return idsByName().contains(name);
}

std::unique_ptr<Player> makeOther(Realm& realm, int64_t id) {
  const int number = static_cast<int>(id - kFirstOther);
  const int16_t level = levelOfOther(id);
  auto other = std::make_unique<Player>(realm);
  other->id = id;
  other->role.szRoleName = nameOfOther(id);
  giveStudies(*other, level);
  const int16_t leader = leaderOf(*other, number % 2);
  other->attribute(eUserAttr_MainCard, leader);
  constexpr int kPurses = 7, kLevelsOfAVip = 10;  // one of seven has never paid
  const int vip = level / kLevelsOfAVip * (kPurses - 1 - number % kPurses) / (kPurses - 1);
  other->attribute(eUserAttr_Vip, vip == 0 ? 0 : f_GetVipNeedExp(vip - 1));
  const bool isKnown = id <= kLastKnown;
  const int weeks = ageOf(realm);
  place(*other, 0, outfitOf(leader, level, 0, isKnown, weeks));

  // Rivals in the arena stand up to 20 places apart, members of a legion 36. They differ, too.
  constexpr int kApart = 20, kOfAFace = 9;
  const Company& company = kCompanies[(number + number / kApart) % std::size(kCompanies)];
  const auto& heroes = level >= kStrong ? company.strong : company.early;
  const int first = level >= kStrong ? number / 3 : 0;  // everybody has his own order
  for (uint8_t position = 1; position <= std::size(kPlaces); ++position)
    if (level >= f_GetSysOpenLevel(kPlaces[position - 1]))
      place(*other, position,
            outfitOf(heroes[(first + position - 1) % std::size(heroes)], level, position, isKnown,
                     weeks));
  const bool hasAll = level >= f_GetSysOpenLevel(EM_NeedLevel::OpenSixCardLevel);
  const std::size_t faces = hasAll ? std::size(heroes) : 3;
  other->state<Looks>().face = heroes[number / kOfAFace % faces];
  return other;
}

}  // namespace server
