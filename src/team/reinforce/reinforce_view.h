// The reinforcements: heroes who do not fight, but fulfil fates of those who do.
#pragma once

#include "cards/card_pool.h"
#include "team/team_places.h"
#include "ui/ui_framwork.h"

// A panel of the line-up page, which stands there in place of the chosen hero.
class ReinforceView : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;  // again for a line-up that has changed

 private:
  void ShowForceModelContent();
  void showFighter(const Handle<Node>& place, const CardPool::Ref& card);
  void SetForceItemLockState(EM_ReinforcePos position, bool hasCardLeft);
  void OnForceItemClick(EM_ReinforcePos position);
  void OnViewFateEffectClick();
  void showFates(bool areShown);
};
