// The legion: what a member gives and takes there.

#include "net/messages/legion.h"
#include "legion/battle/legion_battle_rules.h"
#include "legion/dungeon/legion_dungeon_rules.h"
#include "legion/legion_skill_pool.h"
#include "legion/legion_tool.h"
#include "legion/offering/legion_boxes.h"
#include "legion/packets/legion_red_packet_pool.h"
#include "month/habit.h"
#include "tables/legion/legion_skill.h"

namespace month {

namespace {

using Command = LegionSocketCmd;

// Asks anew at each call, so the answer isn't one from before an earlier request. A legionId of 0
// means that he is in no legion.
CMsg_GTC_UserLegionInit ownPlace(Bot& bot) {
  bot.look(Command::CS_UserLegionInit);
  return bot.toldOne<CMsg_GTC_UserLegionInit>();
}

constexpr int kLevelsOfADoor = 5;  // from which on legions take people, as their manifestos say

// He leaves a small one for one that fights others, as soon as such a one takes him.
void moveOn(Bot& bot) {
  constexpr int kFights = LegionBattleRules::kLevel;
  if (bot.level() < kFights * kLevelsOfADoor || !bot.look(Command::CS_LegionInit)) return;
  // The search doesn't follow at once: join returns with this call and looks for another in a
  // later run.
  if (bot.toldOne<SC_LegionInit>().level < kFights) bot.ask(Command::CS_LegionQuit);
}

// Asks the best of those that take people of his level.
void join(Bot& bot) {
  constexpr int kPages = 2;
  const auto place = ownPlace(bot);
  if (place.legionId != 0) return moveOn(bot);
  // After ioTime he has to wait longer than this before he asks again.
  if (bot.now() - place.ioTime <= LegionConst::LEGION_JOIN_AGAIN_TIME_DIS) return;
  bot.look(Command::CS_LegionApplyList);
  const auto asked = bot.heard<CMsg_LongNode>(Command::SC_LegionApplyList);
  // Requests still open count towards the most he may have.
  int left = LegionConst::LEGION_SELF_APPLY_MAX_NUM - static_cast<int>(asked.size());
  for (int page = 1; page <= kPages; ++page) {
    bot.look(Command::CR_LegionInfo, page);
    // Taken in the order in which they are told. A bot of level 23 asks legions up to level 4, as
    // 4 * 5 is 20. Only a request that succeeds uses up one of those left.
    for (const auto& legion : bot.heard<CMsg_RTC_LegionInfo>(Command::RC_LegionInfo))
      if (left > 0 && legion.lv * kLevelsOfADoor <= bot.level() &&
          std::ranges::count(asked, legion.id, &CMsg_LongNode::value1) == 0)
        left -= bot.ask(Command::CS_LegionApply, legion.id);
  }
}

void offer(Bot& bot) {
  enum Kind : uint8_t { kSilver = 1, kIngots };
  const auto place = ownPlace(bot);
  if (place.legionId == 0) return;
  bot.look(Command::CS_LegionInit);
  // A SacrificeType of 0 means that he hasn't offered yet. With 20 ingots or more he gives those,
  // else silver.
  if (place.SacrificeType == 0)
    bot.ask(Command::CS_LegionSacrifice, bot.has(eUserAttr_Sycee) >= 20 ? kIngots : kSilver);
  const auto [progress, level, exp] = bot.toldOne<SC_LegionInit>();
  // Each decimal digit of SacrificeAward stands for a box, the thousands for the first. In 1010
  // the first and third are taken. This holds for up to four boxes; at a fifth the digit would be
  // 0 and could not divide.
  int16_t digit = 1000;
  for (uint8_t number = 1; const LegionBox& box : f_GetLegionBoxes(level).all) {
    const bool isTaken = place.SacrificeAward / digit % 10 != 0;
    // A box that needs 0 is not a real one and is passed over.
    if (box.iNeedNum > 0 && progress >= box.iNeedNum && !isTaken)
      bot.ask(Command::CS_LegionSacrificeAward, number);
    ++number;
    digit /= 10;
  }
}

void learnSkills(Bot& bot) {
  if (ownPlace(bot).legionId == 0) return;
  bot.look(Command::CS_LegionSkillInfo);
  const auto limits = bot.toldOne<SC_LegionLimitSkillInfo>().lvLimitArray;
  // Skills count from 1, their limits from 0.
  for (uint8_t skill = 1; skill <= limits.size(); ++skill) {
    int level = bot.find<SC_LegionPersionSkillInfo>(skill).value_or(SC_LegionPersionSkillInfo{}).lv;
    for (; level < limits.at(skill - 1); ++level) {
      const LegionSkillDT* next = LegionSkillPool::f_GetLegionSkillDT(skill, level + 1);
      constexpr int kPart = 4;  // of his contribution; the rest is for the shop
      // The contribution is read at each step, so the share shrinks as he spends. From 1000 with a
      // steady price of 100 he buys seven times and stops at 300, which is less than four prices.
      if (!next || bot.has(eUserAttr_LegionContribution) < next->iLevelUpCost * kPart) break;
      // A refusal ends the habit, while too little contribution just leads on to the next skill.
      if (!bot.ask(Command::CS_LegionSkillUp, skill)) return;
    }
  }
}

void openCampBoxes(Bot& bot, int chapter) {
  for (int camp = 1; camp <= LegionDungeonRules::kCamps; ++camp) {
    // Read from the chapter told last, so the caller must have looked at this very chapter before.
    // A camp with hp left is not beaten and has no boxes to open yet.
    if (bot.toldOne<CMsg_GTC_LegionDungeonInitChapter>().hpKillerNode.at(camp - 1).hp > 0) continue;
    const int key = LegionDungeonRules::f_GetKey(chapter, camp);
    bot.look(Command::CS_LegionDungeonInitTollgate, key);
    const auto opened = bot.heard<CMsg_AwardInfoNode>();
    // One box for each member and camp: if his id is among those who opened one, the camp is done.
    if (std::ranges::count(opened, bot.player().id, &CMsg_AwardInfoNode::userId) > 0) continue;
    int boxes = 0;
    for (const auto& award :
         LegionDungeonRules::f_GetBoxAwards(LegionDungeonRules::f_GetTollgate(chapter, camp)))
      boxes += award.boxes;
    // The first box that nobody has opened: with 1 and 2 gone he asks for 3. He doesn't try
    // another if that is refused.
    for (int box = 1; box <= boxes; ++box)
      if (std::ranges::count(opened, box, &CMsg_AwardInfoNode::idx) == 0) {
        bot.ask(Command::CS_LegionDungeonTollgateAward, key, static_cast<uint8_t>(box));
        break;
      }
  }
}

void fightForLegion(Bot& bot) {
  namespace Rules = LegionDungeonRules;
  if (ownPlace(bot).legionId == 0) return;
  bot.look(Command::CS_LegionDungeonInitFiniChapter);
  // One answer holds three things: the current chapter, the last one passed, and the list of
  // finished ones.
  const int chapter = bot.toldValue(Command::SC_LegionDungeonInitFiniChapter, 0);
  const int passed = bot.toldValue(Command::SC_LegionDungeonInitFiniChapter, 1);
  const auto finished = bot.told<CMsg_ByteNode>(Command::SC_LegionDungeonInitFiniChapter);
  for (const CMsg_ByteNode& one : finished) {
    bot.look(Command::CS_LegionDungeonInitChapter, one.value1);
    openCampBoxes(bot, one.value1);
  }
  // Awards are taken in order from the one after the last he has, and a refusal ends it.
  for (int next = ownPlace(bot).uDungeonAwardChaper + 1; next <= passed; ++next)
    if (!bot.ask(Command::CS_LegionDungeonChapterAward, static_cast<uint8_t>(next))) break;
  // The loop over finished chapters has left another one as the last told, so the current one is
  // asked for again before the fights.
  bot.look(Command::CS_LegionDungeonInitChapter, static_cast<uint8_t>(chapter));
  while (Rules::f_IsOpen(bot.now()) && bot.toldOne<CMsg_GTC_LegionDungeonTimes>().uTimes <
                                           Rules::kTries + Rules::f_GetRegained(bot.now())) {
    const auto camps = bot.toldOne<CMsg_GTC_LegionDungeonInitChapter>().hpKillerNode;
    // Attacks the first camp that still stands. Tries and hp are read again at each turn, so he
    // moves on when it falls.
    const auto camp = std::ranges::find_if(camps, [](const auto& one) { return one.hp > 0; });
    if (camp == camps.end()) break;
    if (!bot.ask(Command::CS_LegionDungeonChallenge,
                 static_cast<uint8_t>(camp - camps.begin() + 1)))
      break;
  }
  // The fights may have beaten a camp. The chapter is taken from the last message, as it need not
  // be the one they began with.
  openCampBoxes(bot, bot.toldOne<CMsg_GTC_LegionDungeonInitChapter>().chapId);
}

void takePackets(Bot& bot) {
  if (ownPlace(bot).legionId == 0) return;
  bot.look(Command::CS_LegionRedPacketInfo);
  int left = bot.toldValue(Command::SC_LegionRedPacketInfo, 1);
  for (const SC_LegionRedPacketInfo& packet : bot.heard<SC_LegionRedPacketInfo>()) {
    const int shares = f_GetRedPacketKind(packet.type).iCount;
    if (left <= 0) return;
    // Left out are packets he has had and those whose shares are all gone. A refused request
    // doesn't count against what is left.
    if (!packet.isGet && packet.proc < shares)
      left -= bot.ask(Command::CS_LegionReceiveRedPacket, packet.id);
  }
}

void fightLegions(Bot& bot) {
  namespace Rules = LegionBattleRules;
  enum State { Fighting = 3 };
  const Rules::Window battle = Rules::f_GetWindow(bot.now());
  // He must have joined more than kMembersSince before the battle begins, else he takes no part.
  const auto place = ownPlace(bot);
  if (place.legionId == 0 || !battle.holds(bot.now()) ||
      place.ioTime + Rules::kMembersSince >= battle.begin)
    return;
  bot.look(SocketCommand::CS_LegionBattleInit);
  const auto state = bot.toldOne<CMsg_SC_LegionBattleInit>();
  if (state.state != Fighting || bot.toldOne<CMsg_SC_LegionBattleInfo>().enemyLegionId == 0) return;
  int left = Rules::kTries - state.myChallengeTimes;
  // Goes down from the left gate to the inside, and asks for the defenders of each gate just
  // before he fights there.
  for (int gate = eLegionGate_Left; gate >= eLegionGate_Inside && left > 0; --gate) {
    bot.look(SocketCommand::CS_LegionBattleDefenceList, 1, gate);
    const auto defenders = bot.heard<CMsg_SC_LegionBattleDefenceNode>();
    // At most one attack on each defender in a run, for one star more than he has lost so far.
    // Those at kStars have nothing left to win.
    for (uint8_t i = 0; i < defenders.size() && left > 0; ++i)
      if (defenders[i].uStar < Rules::kStars)
        left -= bot.ask(SocketCommand::CS_LegionBattleChallenge, gate, i,
                        static_cast<uint8_t>(defenders[i].uStar + 1));
  }
}

}  // namespace

Habits legionHabits() {
  using enum EM_NeedLevel;
  // Those after the first do nothing while he is in no legion, so joining stands before them.
  return {{"joining a legion", LegionLevel, join},
          {"offerings", LegionLevel, offer},
          {"legion skills", LegionLevel, learnSkills},
          {"legion dungeon", LegionLevel, fightForLegion},
          {"red packets", LegionLevel, takePackets},
          {"battle of the legions", LegionLevel, fightLegions}};
}

}  // namespace month
