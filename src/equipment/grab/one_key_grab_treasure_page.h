// Grabs one fragment after the other, until the treasure can be made or the player has no vigour.
#pragma once

#include <optional>

#include "equipment/grab/grab_results_page.h"

// For the treasure that the grab page shows.
class OneKeyGrabTreasurePage : public GrabResultsPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;

 private:
  void SendOneKey();
  void refillVigor();
  void OnRefilled();
  void OnGrabbed();
  Routine f_ShowNewResults();
  void f_Finish();
  SocketCallbackDT f_Answer(void (OneKeyGrabTreasurePage::*onSuccess)(), int failText);
  void showGoods();
  void OnClose();

  // From the opening until the end, however it comes. Answers that come later find it gone.
  std::optional<Tracked> run_;
  std::size_t Index_ = 0;  // of the next result to be shown
  WaitId showing_ = 0;
};
