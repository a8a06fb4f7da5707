/*
 * Keeps what the server tells of the card battle: the cards dealt, the line-up, the rivals and the
 * result of the last fight. Requests only send; the state changes when the matching message
 * arrives and its handler, registered in RegSocketMessage, stores it. Card ids are turned into
 * table rows on the way in and back into ids on the way out. The phase of the day is not stored
 * but worked out from the server's clock and the game parameters each time it is asked for, so it
 * needs no timer.
 */
#include "pvp/cardbattle/card_battle_pool.h"

#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "pvp/servers.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/game/game_param.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kMinute = 60, kHour = 3600;
constexpr int32_t kNothing = 0;  // the body of a request that has nothing to say

// Rows of the game parameters.
constexpr int kWeekdays = 76, kApplyTime = 77, kBattleTime = 78;

GameSocket& game() {
  return GameSocket::GetInstance();
}

int64_t startOfDay() {
  const int64_t now = BaseSocket::f_GetServerTime();
  // Taken from the server's clock, so that a wrong clock on the device does not shift the phases.
  return now - ccMath::f_GetSecondOfDayByTime(now);
}

struct Hours {
  int hour, minute, minutes;  // from then on so long
};

// The usual hours stand in only when the whole row is absent; a row that is there is used as it
// is, zeros included.
Hours hoursOf(int row, Hours usual) {
  const GameParamDT* param = tables().m_GameParamSC.f_GetSC(row);
  return param ? Hours{param->iParam1, param->iParam2, param->iParam3} : usual;
}

// 0 = Sunday; without a row it is every day.
std::vector<int> openWeekdays() {
  const GameParamDT* param = tables().m_GameParamSC.f_GetSC(kWeekdays);
  if (!param) return {0, 1, 2, 3, 4, 5, 6};
  std::vector<int> days = {param->iParam1, param->iParam2, param->iParam3, param->iParam4};
  // A negative number marks an unused column: 1, 3, 5, -1 opens on Monday, Wednesday and Friday.
  std::erase_if(days, [](int day) { return day < 0; });
  return days;
}

CardBattleCloth clothOf(const std::array<int32_t, 6>& cards) {
  CardBattleCloth cloth{};
  // An id without a row in the table gives null, which is how an empty place is kept throughout.
  std::ranges::transform(cards, cloth.begin(),
                         [](int32_t card) { return tables().m_CardSC.f_GetSC(card); });
  return cloth;
}

// Midnight at the end of the day reads 24:00.
std::string clockText(int64_t time) {
  // Counted from the start of today instead of read as a time of day, which would give 0:00 for
  // the coming midnight. There 86400 / 3600 gives 24 and the rest 0.
  const int64_t seconds = time - startOfDay();
  return formatted("{0}:{1:d2}", seconds / kHour, seconds % kHour / kMinute);
}

}  // namespace

void CardBattlePool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &CardBattlePool::startDay});
}

void CardBattlePool::RegSocketMessage() {
  game().f_RegMessage(SocketCommand::SC_CrossCardBattleInfor, this, &CardBattlePool::onInfo);
  game().f_RegMessage(SocketCommand::SC_CrossCardBattleRandCard, this, &CardBattlePool::onTeam);
  game().f_RegMessage(SocketCommand::SC_CrossCardBattleFormation, this, &CardBattlePool::onCloth);
  game().f_RegMessage(SocketCommand::SC_CrossCardBattlePlayer, this, &CardBattlePool::onEnemies);
  game().f_RegMessage(SocketCommand::SC_CrossCardBattleResult, this, &CardBattlePool::onResult);
}

void CardBattlePool::startDay() {
  info_.iWinningTimes = info_.iLostingTimes = 0;
}

// --- When it takes place ---

CardBattlePool::Times CardBattlePool::f_GetTimes() {
  const int64_t midnight = startOfDay();
  // The third number is a length in minutes, not an end. Without rows, lining up runs from 9:00
  // for 535 minutes to 17:55, and the battle from 18:00 for 360 minutes to midnight.
  const Hours apply = hoursOf(kApplyTime, {9, 0, 535}), battle = hoursOf(kBattleTime, {18, 0, 360});
  const int64_t applyBegin = midnight + apply.hour * kHour + apply.minute * kMinute;
  const int64_t battleBegin = midnight + battle.hour * kHour + battle.minute * kMinute;
  return {applyBegin, applyBegin + apply.minutes * kMinute, battleBegin,
          battleBegin + battle.minutes * kMinute};
}

CardBattlePool::EM_CardBattleState CardBattlePool::f_GetState() const {
  using enum EM_CardBattleState;
  const int64_t now = BaseSocket::f_GetServerTime();
  const int64_t opened = pools().m_SevenActivityTaskPool->OpenSeverTime();
  // Whole calendar days count, not spans of 24 hours: a server opened late in the evening is one
  // day old after midnight.
  const int age = ccMath::f_GetTotalDaysByTime(now) - ccMath::f_GetTotalDaysByTime(opened);
  // An opening time of 0 is not known yet; taken as a date it would make the server look decades
  // old and let everybody in.
  if (opened == 0 || age < OpenDayLimit) return Invalid;
  const std::vector<int> weekdays = openWeekdays();
  if (std::ranges::find(weekdays, ccMath::f_GetDayOfWeekByTime(now)) == weekdays.end())
    return Invalid;
  const Times times = f_GetTimes();
  if (now < times.applyBegin) return Invalid;
  // Both ends belong to their phase. With the usual hours 17:55:00 is still for lining up,
  // 17:55:01 to 17:59:59 lies between, and 18:00:00 is battle. The checks build on each other, so
  // their order must stay.
  if (now <= times.applyEnd) return InApply;
  if (now < times.battleBegin) return BetweenApplyBattle;
  return now <= times.battleEnd ? InBattle : Invalid;
}

std::string CardBattlePool::f_GetOpenText() {
  const Times times = f_GetTimes();
  std::string days;
  for (const int weekday : openWeekdays())
    days += (days.empty() ? "" : "、") + UITool::f_DayOfWeek2String(weekday);
  // A row names four days at most, so this happens only when there is none.
  if (openWeekdays().size() == 7) days = "每日";
  // One more than the limit, since the day of opening has age 0 in f_GetState but is called the
  // first day here.
  return formatted("开服第{0}天起，{1}{2}-{3}", OpenDayLimit + 1, days,
                   clockText(times.battleBegin), clockText(times.battleEnd));
}

// --- The player ---

bool CardBattlePool::f_HasCloth() const {
  // One hero is enough to count as lined up; that all six places are filled is asked for by the
  // panel before sending.
  return std::ranges::any_of(cloth_, [](const CardDT* hero) { return hero != nullptr; });
}

void CardBattlePool::f_CardBattleInit(SocketCallbackDT callbacks) {
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_CrossCardBattleInfor, std::move(answer), kNothing);
  });
}

// Each card once, whatever the server deals.
void CardBattlePool::onTeam(const CMsg_SC_CrossCardBattleRandCard& cards) {
  teamTime_ = BaseSocket::f_GetServerTime();
  team_.clear();
  for (const int32_t id : cards.aRandCardTempId) {
    const CardDT* card = tables().m_CardSC.f_GetSC(id);
    // Ids that the table does not know are left out too, so the team can be smaller than the deal:
    // 11, 12, 11 gives two cards, in the order in which they came.
    if (card && std::ranges::find(team_, card) == team_.end()) team_.push_back(card);
  }
}

void CardBattlePool::onCloth(const CMsg_SC_CrossCardBattleFormation& formation) {
  clothTime_ = BaseSocket::f_GetServerTime();
  cloth_ = clothOf(formation.aCardTempId);
}

void CardBattlePool::f_RefreshCardTeam(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CrossCardRandCard, std::move(callbacks), kNothing);
}

void CardBattlePool::f_SetClothArray(const CardBattleCloth& cloth, SocketCallbackDT callbacks) {
  CMsg_SC_CrossCardBattleFormation formation;
  // The opposite of clothOf: an empty place goes out as 0. cloth_ is not touched here and changes
  // only when onCloth receives the line-up from the server.
  std::ranges::transform(cloth, formation.aCardTempId.begin(),
                         [](const CardDT* hero) { return hero ? hero->iId : 0; });
  ask(SocketCommand::CS_CrossCardSaveFormation, std::move(callbacks), formation);
}

// --- Rivals ---

// A page may still show those who have just gone: their records stay with it.
void CardBattlePool::onEnemies(const CMsg_SC_CrossCardBattlePlayer& players) {
  enemyTime_ = BaseSocket::f_GetServerTime();
  enemies_.clear();
  for (const CMsg_SC_CrossUser& player : players.aPlayer) {
    // A user id of 0 marks an unused seat in the message; without this check it would appear as a
    // rival without a name.
    if (player.userId == 0) continue;
    enemies_.push_back(std::make_shared<CardBattleEnemyPoolDT>(
        CardBattleEnemyPoolDT{.iId = player.userId,
                              .ServerName = f_GetServerName(player.iServerId),
                              .PlayerName = std::string(player.szRoleName.view()),
                              .m_Cloth = clothOf(player.aFormation)}));
  }
}

void CardBattlePool::f_RefreshEnemyList(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CrossCardRandUser, std::move(callbacks), kNothing);
}

void CardBattlePool::f_ChallengeEnemy(int64_t enemyId, SocketCallbackDT callbacks) {
  // Cleared before asking, so that the result of the last fight cannot be taken for that of this
  // one.
  result_.reset();
  ask(SocketCommand::CS_CrossCardBattle, std::move(callbacks), enemyId);
}

// It ends the request, if its own result has not done so already.
void CardBattlePool::onResult(const CMsg_SC_CrossCardBattleResult& result) {
  // Stored before the request is ended, because the callbacks that run then may already want to
  // read it.
  result_ = result;
  // The answer is filed under the command that was sent, not the one this message came with, since
  // the request is waiting under its own.
  game().answer(CommandId(SocketCommand::CS_CrossCardBattle), result.iOperateResult);
}
