#include "home/guidance/guidance_manage.h"

#include <algorithm>
#include <limits>

#include "engine/app/in_sight.h"
#include "engine/scene/world.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "home/guidance/guidance_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/guidance.h"
#include "tables/game/guidance_dialog.h"
#include "tables/util/common_tools.h"
#include "ui/dialog/dialog_line.h"
#include "ui/popups/params.h"

namespace {

constexpr int kInterrupts = 90000;  // the dialogue row with their names
// Rows from here on are shown whenever their page lies above the others: a new level, something
// that was won. They are hints: they change nothing in the run, and guard nothing.
constexpr int kAside = 100;

// In seconds.
constexpr double kLookEvery = 0.17;
constexpr double kSettled = 0.7;   // by then a page that leads on has come
constexpr double kAnswered = 2.5;  // and what the server is asked for when a page opens
constexpr double kPatience = 8;    // what appears later comes with a page
constexpr double kNever = std::numeric_limits<double>::max();

const GuidanceDT* rowOf(int step) {
  return tables().m_GuidanceSC.f_GetSC(step);
}

// The one that the server has not agreed to comes once more.
const GuidanceDT* dueStep() {
  const GuidancePool& pool = *pools().m_GuidancePool;
  const GuidanceDT* asked = pool.f_GetUnconfirmed();
  return asked ? asked : pool.m_GuidanceDT();
}

// Whether it asks the server for something, which is not to happen twice.
bool isRequest(const GuidanceDT& step) {
  return step.iSave != step.iId && rowOf(step.iSave);
}

}  // namespace

void GuidanceManage::onCreate() {
  if (const GuidanceDialogDT* row = tables().m_GuidanceDialogSC.f_GetSC(kInterrupts))
    szCheckUi_ = ccMath::f_String2ArrayString(row->szDialog, ";");
  mArr->f_Hide();
  ccUIManage::GetInstance().f_RegPageChange({this, &GuidanceManage::onPagesChanged});
  onPagesChanged();
}

void GuidanceManage::onDestroy() {
  if (scrollView_) scrollView_->enabled(true);
}

// --- When it looks ---

void GuidanceManage::onPagesChanged() {
  changedAt_ = world().clock().realTime();
  nextLook_ = 0;
}

void GuidanceManage::onStep() {
  if (shown_ && !mArr->f_Follow()) onPagesChanged();
  const double now = world().clock().realTime();
  if (now < nextLook_) return;
  nextLook_ = now < changedAt_ + kPatience ? now + kLookEvery : kNever;
  lookUp();
}

void GuidanceManage::lookUp() {
  const bool isFree = !isInterrupted();
  mEsc->active(isFree);
  if (isFree) placeEsc();
  const std::optional<Shown> next = isFree ? f_FindStep() : std::nullopt;
  // Who has done a step unasked finds nothing there, also no way out of nothing.
  const GuidanceDT* due = dueStep();
  const bool isSettled = world().clock().realTime() > changedAt_ + kSettled;
  if (!next && due && f_IsPageOpen(*due) && isSettled) mEsc->active(false);
  if (next && next == shown_) return void(nextLook_ = kNever);
  release();
  if (next && !f_PlayDialog(*next)) show(*next);
  if (!next && isFree && nextLook_ == kNever) pools().m_GuidancePool->f_GiveUp();
}

// In the bar at the top, beside the tabs and titles that some pages have there.
void GuidanceManage::placeEsc() {
  constexpr float kPlaces[] = {-236, 10, -342};
  const std::vector<Seen> seen = thingsInSight(node());
  float least = std::numeric_limits<float>::max();
  const Rect now = shownRect(*mEsc);
  const Vec3 at = mEsc->position();
  for (const float x : kPlaces) {
    const float moved = x - at.x;
    const float hidden =
        hiddenBelow({now.left + moved, now.bottom, now.right + moved, now.top}, seen);
    if (hidden < least) mEsc->position({x, at.y, 0});
    least = std::min(hidden, least);
  }
}

bool GuidanceManage::isInterrupted() const {
  return std::ranges::any_of(szCheckUi_, [](const std::string& page) {
    return ccUIManage::GetInstance().f_CheckUIIsOpen(page);
  });
}

// --- What it finds ---

std::optional<GuidanceManage::Shown> GuidanceManage::f_Try(const GuidanceDT* step, bool isAside) {
  const std::optional<GuidanceTarget> target = step ? f_FindTarget(*step) : std::nullopt;
  return target ? std::optional(Shown{step, *target, isAside}) : std::nullopt;
}

std::optional<GuidanceManage::Shown> GuidanceManage::f_FindStep() const {
  const GuidanceDT* next = dueStep();
  if (const auto shown = f_Try(next)) return shown;
  for (int aside = kAside; rowOf(aside); ++aside)
    if (const auto hint = f_Try(rowOf(aside), true)) return hint;
  return next ? f_FindWay(*next) : std::nullopt;
}

// The nearest step that is there. On the current one's own page an earlier one would only lead
// round in circles.
std::optional<GuidanceManage::Shown> GuidanceManage::f_FindWay(const GuidanceDT& wanted) const {
  const bool isElsewhere = !f_IsPageOpen(wanted);
  const double patience = isElsewhere ? kSettled : kAnswered;
  if (world().clock().realTime() < changedAt_ + patience) return std::nullopt;
  const GuidanceDT *before = &wanted, *after = &wanted;
  while (before || after) {
    before = before ? rowOf(before->iId - 1) : nullptr;
    after = after ? rowOf(after->iId + 1) : nullptr;
    const bool leadsBack = isElsewhere && before && !isRequest(*before);
    if (const auto back = f_Try(leadsBack ? before : nullptr)) return back;
    if (const auto on = f_Try(after)) return on;
  }
  return std::nullopt;
}

// --- What it shows ---

// True when there is something to be said first.
bool GuidanceManage::f_PlayDialog(const Shown& next) {
  const int first = next.step->iDialog;
  if (first == 0 || first == iDialogID_) return false;
  iDialogID_ = first;
  const auto play = [first] {
    DialogPageParams story;
    story.mCondition = EM_DialogcCondition::BattleStart;
    const auto& lines = tables().m_GuidanceDialogSC;
    const GuidanceDialogDT* line = lines.f_GetSC(first);
    for (const int group = line ? line->iGroup : 0; line && line->iGroup == group;
         line = lines.f_GetSC(line->iId + 1))
      story.mDialogData.emplace_back(*line);
    if (!story.mDialogData.empty()) ccUIManage::f_Open(std::move(story));
  };
  nextLook_ = world().clock().realTime() + next.step->iDelay + kLookEvery;
  after(next.step->iDelay, {this, play});
  return true;
}

void GuidanceManage::show(const Shown& next) {
  constexpr int kAncestors = 4;
  shown_ = next;
  nextLook_ = kNever;
  const auto& [place, button] = next.target;
  mArr->f_Show(place, std::string(next.step->szText), next.step->szArrPos != "0");
  Handle<Node> above = place;
  for (int i = 0; i <= kAncestors && above && !scrollView_; ++i, above = above->parent())
    scrollView_ = above->get<ScrollView>();
  if (scrollView_) scrollView_->enabled(false);
  if (!next.isAside)
    ccUIManage::GetInstance().f_SetCurClickButton(button, {this, &GuidanceManage::f_Change});
}

// The button was tapped, and has done what it does.
void GuidanceManage::f_Change() {
  if (!shown_) return;
  const GuidanceDT& passed = *shown_->step;
  release();
  GuidancePool& pool = *pools().m_GuidancePool;
  pool.f_Pass(passed);
  if (!pool.m_GuidanceDT()) return pool.f_End();
  onPagesChanged();
}

void GuidanceManage::release() {
  if (!shown_) return;
  shown_.reset();
  mArr->f_Hide();
  if (scrollView_) scrollView_->enabled(true);
  scrollView_ = nullptr;
  ccUIManage::GetInstance().f_UnSetCurClickButton();
}

void GuidanceEsc::onClick() {
  constexpr int kTitle = 2119, kQuestion = 2120, kYes = 2121, kNo = 2122;
  const auto text = [](int id) { return std::string(CommonTools::f_GetTransLanguage(id)); };
  const auto skip = [] { pools().m_GuidancePool->f_Skip(); };
  ccUIManage::f_Open(PopupMenuParams{.mTitle = text(kTitle),
                                     .mContent = text(kQuestion),
                                     .mBtn1Label = text(kYes),
                                     .mBtn1ClickHandle = ccCallback(skip),
                                     .mBtn2Label = text(kNo)});
}
