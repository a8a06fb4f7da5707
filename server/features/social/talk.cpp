/*
 * Picks a sentence for a speaker to say in the world or legion channel, or as an answer to
 * somebody. For the two channels, fixed lines are filtered by the speaker's level and the hour,
 * while a second list of news is built from the state of the realm: meals, battles, arena places,
 * open stages and legions. Both lists go to choose, which now and then prefers news and passes
 * over what its channel still remembers as said. That memory lies in the realm's state, one for
 * each kind of channel. Answers skip all this and are drawn directly.
 */
#include "server/features/social/talk.h"

#include <algorithm>

#include "activities/daily/activity_common_data.h"
#include "framework/util/math.h"
#include "legion/battle/legion_battle_rules.h"
#include "legion/offering/legion_boxes.h"
#include "server/chance.h"
#include "server/features/pvp/arena.h"
#include "server/game_data.h"
#include "tables/dungeon/daily_pve_info.h"

namespace server {

namespace {

constexpr int kHour = 3600;

// Who would say so: at these levels, from one hour to another.
struct Saying {
  const char* text;
  // Levels include both ends, hours exclude the last: 6 to 10 holds from 6:00 until 9:59. A span
  // cannot run over midnight, because no hour is both at least 22 and below 5; it takes two lines,
  // one up to 24 and one from 0.
  int fromLevel = 1, toLevel = 100;
  int fromHour = 0, toHour = 24;
};
using Texts = std::vector<std::string>;

// For each speaker and hour at least one line has to fit, because choose goes on until it finds
// one. Those without limits see to that for levels 1 to 100, so some of them must stay, here and
// in the lines for legions.
constexpr Saying kWorldLines[] = {
    // --- Those who have just come ---
    {"新手求问，体力先刷哪一章？", 1, 20},
    {"求好友，每天送精力", 1, 30},
    {"刚进游戏，选错主角还能改吗#14@", 1, 12},
    {"原来装备要先强化啊……我光身子打了三章", 1, 20},
    {"有没有肯收新人的军团？我天天上线", 8, 24},
    {"攒了一晚上招募令，全是紫将，我去洗洗手#8@", 5, 35},
    {"夺宝第一次抢到碎片，手都在抖#3@", 8, 25},
    {"才发现凑齐缘分能加这么多，之前白打了", 10, 40},
    // --- Those in the middle of it ---
    {"精英副本第三章怎么过？", 18, 40},
    {"卡了两天的关，把前排换成肉盾就过了", 15, 60},
    {"过关斩将又差一颗星……", 12, 80},
    {"过关斩将的祝福，你们先选攻击还是先选生命？", 12, 80},
    {"天命石一口气全砸下去，一级没升#12@", 18, 90},
    {"巡逻派出去十二个小时，人是回来了，碎片就带回来三块", 15, 60},
    {"有没有人一起讨伐叛军？#3@", 20, 100},
    {"全力一击留到中午再用，只费一枚征讨令", 20, 100},
    {"叛军就剩一丝血跑了，谁懂啊#9@", 20, 100},
    {"跨服演武遇到个叫不出名字的，把我打得叫不出声", 24, 100},
    {"斗将发的二十张牌里，一张红的都没有", 24, 100},
    {"法宝终于集齐了#2@", 20, 70},
    {"突破丹都喂给谁了？我先喂给了关羽", 20, 80},
    {"援军记得放满，不上阵也能激活缘分", 20, 100},
    {"虎牢关的吕布也太强了吧#6@", 10, 40},
    // --- Those who have been there for long ---
    {"红将碎片还差四片，就差四片", 40, 100},
    {"领悟道具比红将还难凑，有同感的举手", 40, 100},
    {"吕布配貂蝉，打不打得过另说，看着舒服#5@", 35, 100},
    {"当年谁第一个抽到的橙将是黄忠？我，到现在还在阵上", 45, 100},
    {"七级的时候觉得三十级就毕业了，哈哈哈哈#16@", 50, 100},
    {"声望先换突破丹还是攒着换红将碎片？这问题我想了三个月", 50, 100},
    {"谁有打三国鼎立那一章的阵容，借我抄抄", 50, 100},
    // --- Everybody ---
    {"抽到关羽了！#1@", 10, 100},
    {"今天的日常任务做完了，收工", 5, 100},
    {"大家的主力都是哪一国的？"},
    {"蜀国缘分好凑，吴国治疗厚，我全都要", 20, 100},
    {"没有华佗的日子，全靠少挨打", 20, 100},
    {"银币怎么花得比挣得还快#7@"},
    {"早啊各位将军，先签到再上班#1@", 1, 100, 6, 10},
    {"开会中，别回我消息，手机静音刷副本", 1, 100, 9, 18},
    {"午休二十分钟，够清一管体力了", 1, 100, 12, 14},
    {"下班路上，地铁一站一场竞技场", 10, 100, 17, 20},
    {"孩子睡了，终于轮到我上阵了", 1, 100, 21, 24},
    {"说好十点睡的，怎么又打了一章#13@", 1, 100, 22, 24},
    {"这个点还没下线的，都是狠人", 1, 100, 0, 5},
};
constexpr Saying kLegionLines[] = {
    {"今天祭天了吗？"},
    {"我祭过天了，接力棒交给你们"},
    {"兄弟们，加油#1@"},
    {"谁有空帮我打一下叛军？", 20},
    {"军团副本还有次数的，别浪费了", 1, 100, 10, 22},
    {"副本宝箱开出好东西了，果然早来的有肉吃", 1, 100, 11, 24},
    {"军团商店的限购又被抢光了，你们都不睡觉的吗#7@"},
    {"有人发红包吗？没有的话……那我再等等#4@"},
    {"军团技能你们先学哪个？我先学的第一个，省心"},
    {"今天有点忙，祭完天就下，回头补聊"},
    {"贡献攒够了，去换青龙偃月刀碎片#2@"},
    {"咱们军团谁的战力最高？出来让我膜拜一下"},
    {"副本里刚才那最后一下是我打的，记一下"},
    {"新来的别客气，有不懂的就在这里问"},
    {"我先睡了，城门交给你们了#13@", 1, 100, 22, 24},
    {"吃饭去了，有叛军喊我", 20, 100, 11, 20},
};
constexpr const char* kAnswers[] = {
    "你好啊，将军#1@",
    "正要下线吃饭，回来再聊",
    "好的，没问题",
    "哈哈，彼此彼此#2@",
    "有空一起讨伐叛军",
    "承蒙关照",
    "收到！",
    "在打副本，打完这把回你",
    "这个我也不太懂，问问世界频道？",
    "行，听你的#15@",
    "等我两分钟，体力快满了",
};

int hourOf(int64_t time) {
  // Division drops the minutes: 45000 seconds into the day, half past twelve, give 12.
  return ccMath::f_GetSecondOfDayByTime(time) / kHour;
}

template <std::size_t Count>
Texts fitting(const Saying (&lines)[Count], const Realm& realm, const Player& speaker) {
  const int level = speaker.level(), hour = hourOf(realm.clock.seconds());
  Texts texts;
  for (const Saying& line : lines)
    if (line.fromLevel <= level && level <= line.toLevel && line.fromHour <= hour &&
        hour < line.toHour)
      texts.emplace_back(line.text);
  return texts;
}

// --- What really happens ---

void addMeal(Texts& news, int64_t now) {
  using Meals = ActivityCommonData;
  // Three cases: a meal is on now, one begins within the hour, or there is nothing to say. At
  // 11:20 with a meal at 12:00, 2400 seconds are left and the news names 12.
  const int64_t next = Meals::f_GetNextMeal(now);
  if (Meals::f_GetMeal(now) != Meals::Meal::None)
    news.emplace_back("铜雀台正开宴，还没赴宴的快去领体力");
  else if (next - now <= kHour)
    news.push_back(formatted("{0}点铜雀台开宴，又能领体力了", hourOf(next)));
}

void addBattle(Texts& news, int64_t now) {
  // A battle is announced up to three hours ahead: at 17:30 one that begins at 20:00 is 9000
  // seconds away, within the 10800.
  const auto battle = LegionBattleRules::f_GetWindow(now);
  if (battle.holds(now))
    news.emplace_back("军团战打着呢，还有次数的快上");
  else if (battle.begin - now <= 3 * kHour)
    news.push_back(formatted("今天{0}点军团战，都别迟到", hourOf(battle.begin)));
}

void addArena(Texts& news, Realm& realm, const Player& speaker) {
  constexpr int kTop = 10;
  // One of the first ten places is drawn anew each time, so the news varies. Nothing is said if
  // the realm finds no holder, or if the speaker would be talking about himself.
  const int place = std::uniform_int_distribution(1, kTop)(realm.random);
  if (const Player* holder = realm.find(holderOf(realm, place)); holder && holder != &speaker)
    news.push_back(
        formatted("竞技场第{0}名是{1}，谁去会会？", place, holder->role.szRoleName.view()));
  // Players of the realm are named whatever their place; 0 means that they have none.
  for (const auto& player : realm.players())
    if (const int32_t own = arenaPlacesOf(*player).now; own != 0)
      news.push_back(
          formatted("{0}在竞技场第{1}名，谁先追上？", player->role.szRoleName.view(), own));
}

// One of those that are open today, and the same all day.
void addStage(Texts& news, int64_t now) {
  const int weekday = ccMath::f_GetDayOfWeekByTime(now);
  Texts open;
  for (const DailyPveInfoDT* row : gameData().m_DailyPveInfoSC.f_GetAll()) {
    // Puts the seven separate columns into an array, so that the weekday, from 0 to 6, can choose
    // among them.
    const int days[] = {row->iOpen0, row->iOpen1, row->iOpen2, row->iOpen3,
                        row->iOpen4, row->iOpen5, row->iOpen6};
    if (days[weekday] != 0) open.emplace_back(row->szName);
  }
  const auto day = static_cast<std::size_t>(Clock::dayOf(static_cast<int32_t>(now)));
  // The test also keeps the remainder from dividing by zero. With three stages open, day 20 takes
  // index 2, the third, and day 21 the first.
  if (!open.empty())
    news.push_back(formatted("今天{0}开着，体力给它留一点", open[day % open.size()]));
}

// --- Nobody repeats what was said lately ---

struct WorldTalk {
  Texts said;
  FIELDS(said)
};
// Same fields as WorldTalk, but a type of its own, since the realm finds its state by type. All
// legions share this one memory.
struct LegionTalk {
  Texts said;
  FIELDS(said)
};

std::string choose(Realm& realm, Texts& said, const Texts& lines, const Texts& news) {
  constexpr int kNews = 3, kOutOf = 10;
  const auto isNew = [&said](const std::string& text) {
    return std::ranges::find(said, text) == said.end();
  };
  Texts fresh;
  // In three cases of ten news is tried first. If there is none, or all of it was said already,
  // the loop below falls back on the lines.
  if (happens(realm, kNews, kOutOf)) std::ranges::copy_if(news, std::back_inserter(fresh), isNew);
  while (fresh.empty()) {
    std::ranges::copy_if(lines, std::back_inserter(fresh), isNew);
    // When every line was said, the older half is forgotten and the search repeats. Rounding up
    // matters: of five entries three go, and of a single one that one, so the memory always
    // shrinks until a line is free again.
    if (fresh.empty()) said.erase(said.begin(), said.begin() + (std::ssize(said) + 1) / 2);
  }
  const auto last = static_cast<int>(fresh.size()) - 1;
  // Remembers the sentence and returns a copy of it. As only sentences not in the memory get here,
  // it holds none twice.
  return said.emplace_back(fresh.at(std::uniform_int_distribution(0, last)(realm.random)));
}

}  // namespace

std::string worldTalk(Realm& realm, const Player& speaker) {
  const int32_t now = realm.clock.seconds();
  Texts news;
  addMeal(news, now);
  addBattle(news, now);
  addArena(news, realm, speaker);
  addStage(news, now);
  // Goes through all legions, so a rise is news for everybody in the world channel, not just for
  // its members.
  for (auto& [id, legion] : realm.state<Legions>().byId)
    if (dayOf(realm, legion).hasRisen)
      news.push_back(formatted("{0}升到{1}级了，恭喜恭喜", legion.name, legion.level));
  return choose(realm, realm.state<WorldTalk>().said, fitting(kWorldLines, realm, speaker), news);
}

std::string legionTalk(Realm& realm, Legion& legion, const Player& speaker) {
  const LegionDay& day = dayOf(realm, legion);
  // What the last box still needs. With a maximum of 100 and a progress of 70 the sentence says
  // 30; at 0 or below it says that all are open.
  const int left = f_GetLegionBoxes(legion.level).iMax - day.progress;
  Texts news = {left <= 0 ? "祭天的宝箱全开了，快去领"
                          : formatted("祭天还差{0}点就能开最后一个宝箱了", left)};
  if (day.hasRisen) news.push_back(formatted("军团升到{0}级了，大家辛苦#2@", legion.level));
  addMeal(news, realm.clock.seconds());
  // Below this level a legion hears nothing of battles.
  if (legion.level >= LegionBattleRules::kLevel) addBattle(news, realm.clock.seconds());
  return choose(realm, realm.state<LegionTalk>().said, fitting(kLegionLines, realm, speaker), news);
}

std::string answerTalk(Realm& realm) {
  // Neither filtered nor remembered, so the same answer may come twice in a row.
  return pick(realm, kAnswers);
}

}  // namespace server
