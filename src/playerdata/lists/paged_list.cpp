/*
 * Keeps a list that grows page by page and begins anew when its rule calls it old. Callers queue
 * while a page is on its way, and only the first one's call sends a request.
 */
#include "playerdata/lists/paged_list.h"

#include "tables/util/common_tools.h"

PageRule::Freshness PageRule::forSeconds(int seconds) {
  return [seconds](int then, int now) { return now - then <= seconds; };
}

PageRule::Freshness PageRule::forThisHour() {
  constexpr int kHour = 3600;
  // Clock hours count, not the time between: 3599 and 3600 are a second apart and yet not the same
  // hour.
  return [](int then, int now) { return then / kHour == now / kHour; };
}

PageRule::Freshness PageRule::forToday() {
  return [](int then, int now) { return CommonTools::f_CheckSameDay(then, now); };
}

bool PagedListBase::isOld() const {
  const auto now = static_cast<int>(BaseSocket::f_GetServerTime());
  // A clock behind the start would give a negative age, which forSeconds takes for fresh.
  const bool isSetBack = now < begunAt_;
  return begunAt_ == 0 || isSetBack || !rule_.isFresh(begunAt_, now);
}

bool PagedListBase::isOver() const {
  return begunAt_ == 0 || (!rule_.lastsWhileRead && isOld());
}

bool PagedListBase::f_HasMore() const {
  // Only full pages promise more: at 10 rows a page, 20 rows after 2 pages may go on, 17 do not.
  return isOver() || (pages_ < rule_.pages && count() == pages_ * rule_.rows);
}

void PagedListBase::load(Answer answer, bool isMissing, bool beginsAnew) {
  if (!waiting_.empty()) return waiting_.push_back(std::move(answer));
  isNew_ = beginsAnew;
  if (isNew_) {
    // The age counts from the request. If that fails, pages_ stays 0, and f_First asks again
    // although the list is not old.
    begunAt_ = BaseSocket::f_GetServerTime();
    pages_ = 0;
    cut(0);
  } else if (!isMissing) {
    return answer(OR_Succeed, false);
  }
  waiting_.push_back(std::move(answer));
  ask_(pages_, {{this, &PagedListBase::onLoaded}, {this, &PagedListBase::onFailed}});
}

void PagedListBase::onLoaded(const Arg& result) {
  ++pages_;
  tell(result);
}

// What has come of the page will come again with it.
void PagedListBase::onFailed(const Arg& result) {
  cut(pages_ * rule_.rows);
  tell(result);
}

void PagedListBase::tell(const Arg& result) {
  for (const Answer& answer : std::exchange(waiting_, {})) answer(result.toInt(), isNew_);
}
