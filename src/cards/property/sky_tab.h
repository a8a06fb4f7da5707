// Raises a hero's sky destiny: each try brings some experience, and may bring the level at once.
#pragma once

#include "cards/property/card_tab.h"
#include "net/messages/goods.h"

struct CardSkyDestinyDT;

// The server answers with all tries of a request together, and the player sees them one by one. In
// automatic mode one request follows the other until the level rises.
class SkyTab : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;

 private:
  // What the player sees while tries are shown.
  struct Shown {
    int lv = 0, exp = 0, stones = 0;
  };

  const CardSkyDestinyDT& row() const;  // of the next level, or of the last one
  bool isAuto() const;
  void setAuto(bool on);
  void SendSky();
  void ask(bool waits);
  void SkyFail(const Arg& code);
  void AnalogySkyUp(const Arg& code);
  void AnalogySkyUI();
  void finish();
  void pause();

  void draw();
  void UpdateSkyLeg();
  std::vector<Step> stepsFrom(int now, bool hasNext) const;  // else it is the top
  void UI_SkySucTrip();

  bool isTrying_ = false;
  int run_ = 0;  // answers to requests of earlier ones count for nothing
  Shown shown_;
  CMsc_SC_CardSkyDestiny result_;
  int replayed_ = 0;
};
