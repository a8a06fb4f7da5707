// Events that come and go: the seven days of a new server, festivals, wheels and the hunt of gods.
#include <ranges>

#include "dungeon/dungeon_pool.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/festival/red_packet_task_pool.h"
#include "events/goddress/god_dress_pool.h"
#include "events/seven_activity_task_pool.h"
#include "events/turntable/turntable_pool.h"
#include "month/habit.h"
#include "month/team.h"
#include "playerdata/time_window.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/events/descend_fortune.h"
#include "tables/events/new_year_sycee_consume.h"
#include "tables/events/red_packet_task.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;

// --- The seven days ---

SevenDayStanding standingOf(const Bot& bot) {
  SevenDayStanding standing;
  standing.level = bot.level();
  standing.power = bot.power();
  for (const SC_DungeonChapterInfo& told : bot.all<SC_DungeonChapterInfo>()) {
    DungeonPoolDT chapter(*tables().m_DungeonChapterSC.f_GetSC(told.uChapterId));
    chapter.f_UpdateInfo(told);
    standing.chapters += chapter.m_eType() == EM_DungeonType::Main && chapter.isPassed();
  }
  standing.cards = heroesOf(bot);
  standing.equips = wornBy(bot, &TeamPoolDT::m_aEquipPoolDT);
  standing.treasures = wornBy(bot, &TeamPoolDT::m_aTreamPoolDT);
  return standing;
}

void doSevenDays(Bot& bot) {
  constexpr int kAwardsLast = 10;
  const int day = static_cast<int>(bot.diary.days.size());
  if (day > kAwardsLast) return;
  bot.look(Command::CS_SevenDayTaskInfo);
  std::map<int, int> progress;
  for (const auto& [kind, value] : bot.heard<taskInfo>()) progress[kind] = value;
  const auto taken = bot.heard<taskGain>();
  const SevenDayStanding standing = standingOf(bot);
  for (const SevenActivityTaskDT* task : tables().m_SevenActivityTaskSC.f_GetAll()) {
    if (task->iDayNum > day || std::ranges::count(taken, task->iId, &taskGain::taskID) > 0)
      continue;
    const int own = SevenDayTask::f_GetProgress(*task, standing).value_or(progress[task->itype]);
    if (SevenDayTask::f_IsReached(*task, own)) bot.ask(Command::CS_SevenDayTaskAward, task->iId);
  }
}

// What the day offers for half its price.
void buyHalves(Bot& bot) {
  const auto day = static_cast<uint8_t>(bot.diary.days.size());
  const HalfDiscountDT* row = tables().m_HalfDiscountSC.f_GetSC(day);
  if (!row || bot.hasDoneSoToday()) return;
  if (bot.has(eUserAttr_Sycee) >= HalfDiscountPoolDT{row, 0}.f_GetPrice())
    bot.ask(Command::CS_SevenDayTaskHalfDiscount, day);
}

// --- The festival of the month ---

void takeFestivalAwards(Bot& bot) {
  bot.look(Command::CS_RedPacketTaskInfo);
  std::map<int, int> progress;
  for (const auto& [kind, value] : bot.heard<SC_RedPacketTaskTypeUpdate>()) progress[kind] = value;
  const auto taken = bot.heard<SC_RedPacketTaskInfo>();
  for (const RedPacketTaskDT* task : tables().m_RedPacketTaskSC.f_GetAll())
    if (TimeWindow::ofDays(task->iTimeBegin, task->iTimeEnd).holds(bot.now()) &&
        progress[task->iTaskType] >= task->iConditonParam &&
        std::ranges::count(taken, task->iId, &SC_RedPacketTaskInfo::id) == 0)
      bot.ask(Command::CS_RedPacketTask, task->iId);
}

// What he has spent on other things brings something as well.
void takeSpendingAwards(Bot& bot) {
  bot.look(Command::CS_NewYearSyceeConsumeInfo);
  const auto taken = bot.heard<SC_TotalConsumotion>();
  for (const NewYearSyceeConsumeDT* award : tables().m_NewYearSyceeConsumeSC.f_GetAll()) {
    const TimeWindow window = TimeWindow::ofDays(award->iTimeBegin, award->iTimeEnd);
    const int spent = server::timesOf(bot.player(), server::Deed::SyceeSpent,
                                      server::Clock::dayOf(static_cast<int32_t>(window.begin)));
    if (window.holds(bot.now()) && spent >= award->iCondition &&
        std::ranges::count(taken, award->iId, &SC_TotalConsumotion::m_DTId) == 0)
      bot.ask(Command::CS_NewYearSyceeConsume, award->iId);
  }
}

void exchangePackets(Bot& bot) {
  bot.look(Command::CS_FestivalExchangeInfo);
  std::map<int, int> made;
  for (const auto& [id, times] : bot.heard<CMsg_SC_FestivalExchange>()) made[id] = times;
  for (const FestivalExchangeDT* row :
       tables().m_FestivalExchangeSC.f_GetAll() | std::views::reverse) {
    FestivalExchangePoolDT exchange;
    exchange.m_Template = row;
    exchange.m_iBuyTimes = made[row->iId];
    for (ExchangeOffer offer = exchange.f_GetOffer();
         offer.window.holds(bot.now()) && offer.isLeft() && bot.canPay(offer.needs); ++offer.made)
      if (!bot.ask(Command::CS_FestivalExchange, row->iId)) break;
  }
}

void meetGodOfWealth(Bot& bot) {
  if (bot.hasDoneSoToday() || bot.level() < NewYearActivityPool::kMammonMinLevel) return;
  bot.look(Command::CS_MammonGiftInfo);
  const auto [gift, isTaken] = bot.toldOne<SC_MammonGiftInfo>();
  if (gift != 0 && !isTaken) bot.ask(Command::CS_MammonGiftAward);
}

void takeSteps(Bot& bot) {
  bot.look(Command::CS_NewYearStepInfo);
  while (bot.toldOne<SC_NewYearStepInfo>().uScore >= NewYearActivityPool::kStepCost)
    if (!bot.ask(Command::CS_NewYearStep)) return;
}

// --- Ingots at stake ---

// The cheap spins that everybody has.
void turnWheel(Bot& bot) {
  constexpr int kFree = 2;
  bot.look(Command::CS_DescendFortuneInfo);
  for (int spins = bot.toldOne<SC_DescendFortuneInfo>().num; spins < kFree; ++spins)
    if (bot.has(eUserAttr_Sycee) < tables().m_DescendFortuneSC.f_GetSC(spins + 1)->iParam ||
        !bot.ask(Command::CS_DescendFortune))
      return;
}

// The first draw of a day costs a tenth.
void huntGods(Bot& bot) {
  enum Draw : uint8_t { kOne = 1 };
  enum Box : uint8_t { kLocked, kTaken };
  const auto& events = tables().m_GodDressSC.f_GetAll();
  const auto event = std::ranges::find_if(events, [&](const GodDressDT* one) {
    return GodDressPool::f_GetDrawDays(*one).holds(bot.now());
  });
  if (event == events.end() || !bot.look(Command::CS_GodDressInfo)) return;
  if (bot.toldOne<SC_GodDressInfo>().uTodayScore == 0 &&
      bot.has(eUserAttr_Sycee) >= (*event)->iOnePrice / 10)
    bot.ask(Command::CS_GodDressBuy, static_cast<int16_t>((*event)->iId), kOne);
  for (uint8_t box = 0; const uint8_t state : bot.toldOne<SC_GodDressBox>().uBoxState) {
    if (state > kTaken) bot.ask(Command::CS_GodDressBox, box);
    ++box;
  }
}

// A draw a day, and the boxes of the week.
void drawAtTurntable(Bot& bot) {
  enum State : uint8_t { kReady = 2 };
  constexpr uint8_t kOne = 0;
  if (bot.hasDoneSoToday() || bot.has(eUserAttr_Sycee) < TurntablePool::f_GetPrice(false)) return;
  if (!bot.ask(Command::CS_TurntableLottery, kOne)) return;
  for (int box = 1; const uint8_t state : bot.toldOne<SC_TurntableBoxInfo>().uState) {
    if (state == kReady) bot.ask(Command::CS_TurntableBox, box);
    ++box;
  }
}

}  // namespace

Habits eventHabits() {
  return {{"seven days", 1, doSevenDays},
          {"half prices", 1, buyHalves},
          {"festival", Festivals, takeFestivalAwards},
          {"awards for spending", Festivals, takeSpendingAwards},
          {"festival exchange", Festivals, exchangePackets},
          {"god of wealth", Festivals, meetGodOfWealth},
          {"festival steps", Festivals, takeSteps},
          {"wheel of fortune", 1, turnWheel},
          {"hunt of gods", 1, huntGods},
          {"turntable", 1, drawAtTurntable}};
}

}  // namespace month
