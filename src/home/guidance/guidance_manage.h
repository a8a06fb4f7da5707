// The tutorial's overlay: shows one step after the other.
#pragma once

#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "home/guidance/guidance_arr.h"
#include "home/guidance/guidance_target.h"

// A step may begin with a story. Then the arrow points at its button, and nothing else can be
// tapped until that is done. Whatever gets in the way can be used freely: the click guard stands
// only while the arrow points at something that can be tapped.
//
// It looks for the button when pages have come or gone, and for a moment after that. When there is
// none, the last step before it leads back; when it is not offered any more, a later one leads on.
class GuidanceManage : public Component {
 public:
  void onCreate() override;
  void onStep() override;
  void onDestroy() override;

  const GuidanceDT* step() const { return shown_ ? shown_->step : nullptr; }
  Handle<Node> button() const { return shown_ ? shown_->target.button : nullptr; }

  const GuidancePlace& place() const { return mArr->place(); }  // of the arrow and the words

  FIELDS(mArr, mEsc)

 private:
  struct Shown {
    const GuidanceDT* step;
    GuidanceTarget target;
    bool isAside = false;  // a hint, no step of the run
    friend bool operator==(const Shown&, const Shown&) = default;
  };

  void onPagesChanged();
  void lookUp();
  void placeEsc();
  bool isInterrupted() const;
  static std::optional<Shown> f_Try(const GuidanceDT* step, bool isAside = false);
  std::optional<Shown> f_FindStep() const;
  std::optional<Shown> f_FindWay(const GuidanceDT& wanted) const;
  bool f_PlayDialog(const Shown& next);
  void show(const Shown& next);
  void f_Change();
  void release();

  Handle<GuidanceArr> mArr;
  Handle<Node> mEsc;
  std::vector<std::string> szCheckUi_;  // pages that interrupt a step
  std::optional<Shown> shown_;
  Handle<ScrollView> scrollView_;  // stands still meanwhile
  int iDialogID_ = 0;              // the last story that was told
  double changedAt_ = 0, nextLook_ = 0;
};

// The way out of the tutorial, which no click guard keeps away.
class GuidanceEsc : public TouchTaker {
 public:
  void onClick() override;
};
