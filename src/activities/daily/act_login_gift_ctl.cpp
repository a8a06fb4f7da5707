/*
 * Shows a run of login gifts as a list of steps and sends the player's request for the next one.
 * f_Ask loads the state of the tab's kind, f_Draw builds the steps from that state and the gift
 * rows, and OnGetClick sends a request that names the kind but no day. The kind also decides how
 * endText finds the end of the run.
 */
#include "activities/daily/act_login_gift_ctl.h"

#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "playerdata/time_window.h"
#include "tables/util/common_tools.h"

namespace {

// Texts of the translation table.
enum Text { EndsAt = 1336, Taken, NotTaken, NoInfo };

constexpr int kDay = 24 * 3600;

ActivityCommonData& data() {
  return *pools().m_ActivityCommonData;
}

}  // namespace

ActLoginGiftCtl::ActLoginGiftCtl(ActivityCommonData::GiftKind kind)
    : DataTab(NoInfo), kind_(kind) {}

void ActLoginGiftCtl::f_Ask(SocketCallbackDT callbacks) {
  data().f_QueryLoginGift(kind_, std::move(callbacks));
}

void ActLoginGiftCtl::f_Draw() {
  const int taken = data().LoginGiftDay(kind_);
  std::vector<AwardStep> steps;
  for (const ActLoginGiftDT* gift : ActivityCommonData::f_GetGifts(kind_)) {
    // A gift's day is its place in the list, so the order of the rows matters.
    const int day = static_cast<int>(steps.size()) + 1;
    const bool isNext = day == taken + 1 && !data().LoginGiftIsGet(kind_);
    // The count stops at the step's own day: with 2 taken, day 1 reads 1/1 and day 5 reads 2/5.
    steps.push_back({.id = day,
                     .title = formatted("第{0}天  {1}", day, gift->szName),
                     .note = CommonTools::f_GetTransLanguage(Taken) +
                             formatted("{0}/{1}", std::min(day, taken), day),
                     .awards = ActivityCommonData::f_GetAwards(*gift),
                     .state = AwardStep::f_GetState(day <= taken, isNext)});
  }
  Steps->f_Show(std::move(steps), {this, &ActLoginGiftCtl::OnGetClick});
  LabelActTime->text(endText());
}

// Nothing for gifts that go on and on.
std::string ActLoginGiftCtl::endText() const {
  constexpr int kFarAway = 100 * kDay;
  const int64_t now = BaseSocket::f_GetServerTime();
  int64_t end = 0;
  if (kind_ == ActivityCommonData::kNewServer) {
    const int64_t left =
        ActivityCommonData::kNewServerDays + 1 - int64_t{data().LoginGiftOpenSevDayNewServ()};
    // Counts from today's midnight: on the last day left is 1, which gives the coming midnight.
    end = now - ccMath::f_GetSecondOfDayByTime(now) + left * kDay;
  } else if (const auto gifts = ActivityCommonData::f_GetGifts(kind_); !gifts.empty()) {
    end = TimeWindow::ofTexts(gifts.front()->szStartTime, gifts.front()->szEndTime).end;
  }
  if (end == 0 || end > now + kFarAway) return "";
  const DateTime date = ccMath::time_t2DateTime(end);
  return CommonTools::f_GetTransLanguage(EndsAt, date.year, date.month, date.day, date.hour);
}

void ActLoginGiftCtl::OnGetClick() {
  data().f_GetLoginGift(kind_, f_Gain(NotTaken));
}
