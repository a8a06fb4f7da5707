/*
 * Keeps the state of the daily activities as the server last told it, and answers what can be
 * taken now. Queries pass through a load gate for each question, while requests to take something
 * are sent straight away. Server messages replace the stored records, or set the meal flags, and
 * then tell refreshes the red dots and the windows. f_Init has to run before the first query,
 * since it makes the gates. Several answers also depend on the server's clock, so the dots are
 * checked on a timer as well.
 */
#include "activities/daily/activity_common_data.h"

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/digits.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/row_awards.h"
#include "playerdata/time_window.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/util/row_or_last.h"

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;
constexpr int kNoonHour = 12, kNightHour = 18, kMealHours = 2;

// A question passed to load must stand in this list: f_Init makes the gates from it, and at throws
// for one without a gate.
constexpr SocketCommand kQuestions[] = {SocketCommand::CS_QueryGetPower,
                                        SocketCommand::CS_QueryLuckySymbol,
                                        SocketCommand::CS_QueryWealth,
                                        SocketCommand::CS_QueryActLoginGift,
                                        SocketCommand::CS_QueryActLoginGiftNewServ,
                                        SocketCommand::CS_QueryMonthCard};

}  // namespace

void ActivityCommonData::f_Init() {
  for (const SocketCommand question : kQuestions)
    loaded_.try_emplace(question, LoadGate::Again::NextDay);
  // The check repeats because time alone changes the answers: a meal begins or a visit falls due
  // with no message.
  constexpr int kCheckEvery = 30;
  ccTimeEvent::GetInstance().f_RegEvent(kCheckEvery, true, {},
                                        {this, &ActivityCommonData::f_CheckRedPoint});
}

// The record's type and its place are template arguments, so one body gives a handler for each
// plain message. The news overwrites the whole record; nothing of the old one is merged.
template <class Record, Record ActivityCommonData::* Place>
void ActivityCommonData::keep(const Record& news) {
  this->*Place = news;
  tell();
}

void ActivityCommonData::RegSocketMessage() {
  using enum SocketCommand;
  using Data = ActivityCommonData;
  GameSocket& game = GameSocket::GetInstance();
  // Power has a handler of its own, because its message may change one meal flag and must then
  // leave the other alone.
  game.f_RegMessage(SC_GetPower, this, &Data::onPower);
  // The word struct is needed here: the enumerators brought in by using enum have the names of the
  // message types and hide them.
  game.f_RegMessage(SC_LuckySymbol, this, &Data::keep<struct SC_LuckySymbol, &Data::symbols_>);
  game.f_RegMessage(SC_WealthManInfo, this, &Data::keep<struct SC_WealthManInfo, &Data::wealth_>);
  game.f_RegMessage(SC_ActLoginGift, this, &Data::keep<struct SC_ActLoginGift, &Data::gift_>);
  game.f_RegMessage(SC_ActLoginGiftNewServ, this,
                    &Data::keep<struct SC_ActLoginGiftNewServ, &Data::newGift_>);
  game.f_RegMessage(SC_QueryMonthCard, this, &Data::keep<struct SC_QueryMonthCard, &Data::cards_>);
}

void ActivityCommonData::tell() {
  // The dots are set before the broadcast, so whoever listens to it finds them up to date.
  f_CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void ActivityCommonData::load(SocketCommand question, SocketCallbackDT callbacks) {
  f_CheckRedPoint();
  // The gate gets the sending as a function and passes in the callbacks to use. The question is
  // copied, so the function does not lean on this call's arguments.
  loaded_.at(question).f_Load(std::move(callbacks), [question](SocketCallbackDT answer) {
    ask(question, std::move(answer));
  });
}

void ActivityCommonData::f_QueryAll() {
  for (const SocketCommand question : kQuestions) load(question, {});
}

void ActivityCommonData::f_CheckRedPoint() {
  using enum EM_ReddotMsgType;
  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  const auto show = [&](EM_ReddotMsgType type, bool waits) {
    // A dot is set just when it has to change, so the repeated checks do not set it again and
    // again.
    if ((dots.f_GetNum(type) > 0) != waits) dots.f_MsgSet(type, waits ? 1 : 0);
  };
  show(BanQuet, f_CanEat());
  const ActLuckySymbolDT* symbol = f_GetNextSymbol();
  // No row means no dot, and a price below 1 means that the next symbol is free.
  show(LuckySymbolFree, symbol && symbol->iBuyPrice < 1);
  show(EM_ReddotMsgType::WealthMan, isWealthWaiting());
  show(LoginGift, isGiftWaiting(kForAll));
  show(LoginGiftNewServ, isGiftWaiting(kNewServer));
  show(MonthCardGet, m_MonthCardIsCanGet(Card25) || m_MonthCardIsCanGet(Card50));
}

// --- The banquet ---

ActivityCommonData::Meal ActivityCommonData::f_GetMeal(int64_t serverTime) {
  // Whole hours decide: 13:59 gives hour 13 and is still noon, 14:00 is no meal. The night meal
  // runs from 18:00 up to 20:00 in the same way.
  const int hour = ccMath::f_GetSecondOfDayByTime(serverTime) / kHour;
  const auto isFrom = [hour](int begin) { return hour >= begin && hour < begin + kMealHours; };
  return isFrom(kNoonHour) ? Meal::Noon : isFrom(kNightHour) ? Meal::Night : Meal::None;
}

int64_t ActivityCommonData::f_GetNextMeal(int64_t serverTime) {
  const int second = ccMath::f_GetSecondOfDayByTime(serverTime);
  // A meal that has begun is no longer the next one: at 12:00 sharp the answer is 18:00. At 20:00
  // it is noon tomorrow, second 86400 + 43200 of today, 16 hours ahead.
  const int next = second < kNoonHour * kHour    ? kNoonHour * kHour
                   : second < kNightHour * kHour ? kNightHour * kHour
                                                 : kDay + kNoonHour * kHour;
  return serverTime - second + next;
}

bool ActivityCommonData::f_CanEat() const {
  const int64_t now = BaseSocket::f_GetServerTime();
  const Meal meal = f_GetMeal(now);
  // Said on both answers, as a no runs out too: at 11:40 it holds until 12:00, when the noon meal
  // begins.
  session().f_HoldsUntil(now - now % kHour + kHour);  // meals begin and end with an hour
  return (meal == Meal::Noon && !isEatNoon) || (meal == Meal::Night && !isEatNight);
}

// Either what the meal of this hour was like, or which ones have been taken.
void ActivityCommonData::onPower(const SC_GetPower& news) {
  // The numbers count on from 3, so BothTaken is 4, NightTaken 5 and NoneTaken 6. Other values,
  // such as 2, leave both flags as they are.
  enum { Plain, WithSycee, NoonTaken = 3, BothTaken, NightTaken, NoneTaken };
  const int state = news.IsGetSycee;
  if (state == Plain || state == WithSycee) {
    const Meal meal = f_GetMeal(BaseSocket::f_GetServerTime());
    // A meal just eaten sets its own flag and keeps the other. The meal is judged by the clock
    // when the message arrives, and outside the meal hours neither flag is set.
    isEatNoon |= meal == Meal::Noon;
    isEatNight |= meal == Meal::Night;
  } else if (state >= NoonTaken && state <= NoneTaken) {
    // This news covers both meals, so the flags are assigned and can be cleared: 5 gives noon open
    // and night taken, 6 opens both.
    isEatNoon = state == NoonTaken || state == BothTaken;
    isEatNight = state == NightTaken || state == BothTaken;
  }
  tell();
}

void ActivityCommonData::f_GetPowerInfo(SocketCallbackDT callbacks) {
  load(SocketCommand::CS_QueryGetPower, std::move(callbacks));
}

void ActivityCommonData::f_Eat(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GetPower, std::move(callbacks));
}

// --- The lucky symbol ---

bool ActivityCommonData::f_IsTaken(int flags, int box) {
  // The flags are one number with a digit for each box, where 1 stands for taken.
  return f_GetDigit(flags, kSymbolBoxes, box) == 1;
}

AwardList ActivityCommonData::f_GetAwards(const ActLuckySymbolDT& box) {
  return f_GetRowAwards({{box.iRewardType1, box.iRewardId1, box.iRewardCount1},
                         {box.iRewardType2, box.iRewardId2, box.iRewardCount2}});
}

const ActLuckySymbolDT* ActivityCommonData::f_GetNextSymbol() const {
  // Row n has the price of buy n, so after 5 buys row 6 is next, and past the end of the table the
  // last row goes on. The sum is made in 64 bits so that the largest count cannot overflow.
  return f_GetRowOrLast(tables().m_ActLuckySymbolSC, ccMath::f_ToInt(int64_t{symbols_.Count} + 1));
}

void ActivityCommonData::f_QueryLuckySymbolInfo(SocketCallbackDT callbacks) {
  load(SocketCommand::CS_QueryLuckySymbol, std::move(callbacks));
}

void ActivityCommonData::f_LuckySymbolInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_LuckySymbol, std::move(callbacks));
}

void ActivityCommonData::f_LuckySymbolGet(int box, SocketCallbackDT callbacks) {
  // Boxes count from 0 here but from 1 in the message: box 0 is sent as 1.
  ask(SocketCommand::CS_GetTreasureBox, std::move(callbacks), static_cast<uint8_t>(box + 1));
}

// --- The wealth man ---

// Those of yesterday count as well, when there were three and they have not filled a bowl.
int ActivityCommonData::f_GetVisits(const SC_WealthManInfo& info) {
  // With three visits a day, 3 yesterday without a bowl and 2 today make 5. With 2 yesterday, or a
  // bowl taken then, just today's 2 count.
  const bool goesOn = info.yesterdayTimeCount >= kVisits && info.yesterdayBoxCount == 0;
  return info.todayTimeCount + (goesOn ? info.yesterdayTimeCount : 0);
}

bool ActivityCommonData::f_IsBowlFull(const SC_WealthManInfo& info) {
  // Six visits take two days at three a day, and a bowl taken today keeps it from being full
  // again.
  return f_GetVisits(info) >= kVisitsABowl && info.todayBoxCount == 0;
}

int ActivityCommonData::f_GetFortune(const WealthManDT& row, int visits) {
  // The share of one visit is cut to a whole number before it is multiplied: a total of 600 over
  // six visits gives 400 after four, and a total of 100 gives 16 a visit, 96 after six.
  return visits * (row.iTotalRewardCount / kVisitsABowl);
}

const WealthManDT* ActivityCommonData::f_GetWealthMan() const {
  return f_GetRowOrLast(tables().m_WealthManSC, pools().m_UserData->f_GetProperty(eUserAttr_Level));
}

int ActivityCommonData::WealthTotalFortune() const {
  const WealthManDT* row = f_GetWealthMan();
  return row ? f_GetFortune(*row, WealthTotalTimes()) : 0;
}

bool ActivityCommonData::isWealthWaiting() const {
  // A full bowl is enough by itself; a visit counts only while today has one left and its time has
  // come.
  return WealthBoxCanGet() || (WealthDayTimes() < kVisits && session().f_IsPast(f_GetNextVisit()));
}

void ActivityCommonData::f_QueryWealthManInfo(SocketCallbackDT callbacks) {
  load(SocketCommand::CS_QueryWealth, std::move(callbacks));
}

void ActivityCommonData::f_WealthManGet(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GetWealth, std::move(callbacks));
}

void ActivityCommonData::f_WealthManFortune(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GetWealthFortune, std::move(callbacks));
}

// --- Login gifts ---

ActivityCommonData::Gifts ActivityCommonData::f_GetGifts(GiftKind kind) {
  return f_GetGifts(kind, BaseSocket::f_GetServerTime());
}

ActivityCommonData::Gifts ActivityCommonData::f_GetGifts(GiftKind kind, int64_t serverTime) {
  Gifts gifts;
  // Gifts of a new server pass whatever their times say, while the others must have a window that
  // holds now. The table's order is kept, as the place in the list is taken for the day.
  for (const ActLoginGiftDT* gift : tables().m_ActLoginGiftSC.f_GetAll())
    if (gift->itype == kind &&
        (kind == kNewServer ||
         TimeWindow::ofTexts(gift->szStartTime, gift->szEndTime).holds(serverTime)))
      gifts.push_back(gift);
  return gifts;
}

AwardList ActivityCommonData::f_GetAwards(const ActLoginGiftDT& gift) {
  return f_GetRowAwards({{gift.iType1, gift.iID1, gift.iCount1},
                         {gift.iType2, gift.iID2, gift.iCount2},
                         {gift.iType3, gift.iID3, gift.iCount3},
                         {gift.iType4, gift.iID4, gift.iCount4}});
}

SC_ActLoginGift ActivityCommonData::giftOf(GiftKind kind) const {
  // The two messages are different types with the same content, so the new server's is rebuilt as
  // the other. The values go in by position and must follow the order of the fields.
  return kind == kForAll ? gift_ : SC_ActLoginGift{newGift_.totalDay, newGift_.isGetActLoginGift};
}

bool ActivityCommonData::isGiftWaiting(GiftKind kind) const {
  const int day = LoginGiftOpenSevDayNewServ();
  // The gifts of a new server count from its first day up to kNewServerDays; before and after that
  // nothing waits, even if some were left.
  if (kind == kNewServer && (day < 1 || day > kNewServerDays)) return false;
  // With 7 gifts, 6 taken still leave one waiting, and 7 leave none.
  return !LoginGiftIsGet(kind) && LoginGiftDay(kind) < static_cast<int>(f_GetGifts(kind).size());
}

void ActivityCommonData::f_QueryLoginGift(GiftKind kind, SocketCallbackDT callbacks) {
  // Each kind has its own question, and so its own gate: loading one does not load the other.
  load(kind == kForAll ? SocketCommand::CS_QueryActLoginGift
                       : SocketCommand::CS_QueryActLoginGiftNewServ,
       std::move(callbacks));
}

void ActivityCommonData::f_GetLoginGift(GiftKind kind, SocketCallbackDT callbacks) {
  ask(kind == kForAll ? SocketCommand::CS_ActLoginGift : SocketCommand::CS_ActLoginGiftNewServ,
      std::move(callbacks));
}

// --- The month cards ---

int ActivityCommonData::f_GetRemainDay(MonthCard card) const {
  return card == Card25 ? cards_.remainDays25 : cards_.remainDays50;
}

bool ActivityCommonData::m_MonthCardIsCanGet(MonthCard card) const {
  // An award count below 1 means that today's has not been paid; a card that is not bought has
  // nothing to give, whatever the count.
  return m_MonthCardIsBuy(card) && (card == Card25 ? cards_.awardTimes25 : cards_.awardTimes50) < 1;
}

void ActivityCommonData::f_QueryMonthCard(SocketCallbackDT callbacks) {
  load(SocketCommand::CS_QueryMonthCard, std::move(callbacks));
}

// No message has to tell that it has paid today.
void ActivityCommonData::f_GetMonthCardSycee(MonthCard card, SocketCallbackDT callbacks) {
  // The success callback is wrapped so that the payment is noted here first. The caller's part
  // then already finds the card as taken when it draws.
  const auto paid = [this, card, then = std::move(callbacks.m_ccCallbackSuc)](const Arg& result) {
    (card == Card25 ? cards_.awardTimes25 : cards_.awardTimes50) = 1;
    f_CheckRedPoint();
    then(result);
  };
  // Just the success half was moved out above, so the failure half can still be passed on
  // unchanged.
  ask(SocketCommand::CS_GetMonthCardSycee, {{this, paid}, callbacks.m_ccCallbackFail},
      static_cast<uint8_t>(card));
}
