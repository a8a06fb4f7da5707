// The home page: where every feature begins.
#pragma once

#include "ui/ui_framwork.h"

class FoldOut;

// It lies in the main scene from the start, and is held while another page fills the screen.
//
// What belongs to it is a component in its template and looks after itself: onShow tells it that
// the player sees the page, at the start and each time another page has given way.
class MainMenu : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void f_InitMessage() override;
  void onStart() override;
  void UI_HOLD(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

  // Both menus are gone at once, for buttons that open something.
  void OnContentReverseFinish();

 private:
  void findAgain();
  void onUserChanged();
  void showHead();

  void UI_More();
  void UI_Btn_Backpack();
  static void open(FoldOut& menu, FoldOut& other);

  Handle<FoldOut> more_, backpack_;
};
