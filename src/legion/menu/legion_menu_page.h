// The legion's own place: how it stands, and the way to everything that its members do together.
#pragma once

#include "ui/ui_framwork.h"
#include "ui/window_page.h"

// Opened with the note of a fight that the player comes from, it leads him on to where he was.
class LegionMenuPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_OnButton(const struct LegionButton& button);
  void f_LegionUpLv();
};

// Asks its chief whether the legion shall have one level more.
class LegionUpSuc : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_Raise();
};

// Clouds that drift across its sky, each in its own height and at its own pace.
class LegionClouds : public Component {
 public:
  void onStart() override;

  FIELDS(Examples)

 private:
  void add(int kind, bool isFirst);
  void addAny();

  Handle<Node> Examples;
};
