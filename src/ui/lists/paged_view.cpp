#include "ui/lists/paged_view.h"

#include "framework/game/events.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kRefreshed = 1229;  // text of the translation table

}  // namespace

PagedViewBase::PagedViewBase(Callback<> onShown) : onShown_(std::move(onShown)) {
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &PagedViewBase::onLineBack});
}

void PagedViewBase::open(PagedListBase& list, const Handle<ScrollView>& view) {
  list_ = &list;
  view_ = view;
  view_->onStoppedMoving({this, &PagedViewBase::onRest});
  if (!std::exchange(isAsking_, true)) UITool::f_OpenOrCloseWaitTip(true);
  list.f_First({this, &PagedViewBase::onFirst});
}

void PagedViewBase::onFirst(int result, bool /*isNew*/) {
  onAnswer(result);
  isMissing_ = result != OR_Succeed;
  showRows();
  rows_.f_ResetView();
  onShown_();
}

void PagedViewBase::onRest() {
  if (isAsking_ || !list_ || !view_->atEnd() || !list_->f_HasMore()) return;
  isAsking_ = true;
  UITool::f_OpenOrCloseWaitTip(true);
  list_->f_Next({this, &PagedViewBase::onNext});
}

// A redraw moves the view a little. After a failure there is none, so that only the player asks
// again.
void PagedViewBase::onNext(int result, bool isNew) {
  onAnswer(result);
  if (isNew) {
    if (result == OR_Succeed) UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kRefreshed));
    rows_.f_ResetView();
  } else if (result == OR_Succeed) {
    rows_.f_UpdateView();
  }
  onShown_();
}

// Else an empty ranking would stay as if nobody had a place.
void PagedViewBase::onLineBack() {
  if (isMissing_ && list_ && view_ && view_->node().activeInScene()) open(*list_, view_);
}

void PagedViewBase::onAnswer(int result) {
  if (std::exchange(isAsking_, false)) UITool::f_OpenOrCloseWaitTip(false);
  if (result != OR_Succeed) UITool::Ui_Trip(UITool::f_GetError(result));
}
