// The training ground: twenty places to train on, and what that has brought.
#pragma once

#include "dungeon/training/tarining_item.h"
#include "ui/ui_framwork.h"

class TariningPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void f_Update() override;   // the places
  void UpdateGUI() override;  // prices and tokens

 private:
  void UpdateMainUI();
  void OneTariningSend(int slot);
  void GetAwardSend(int slot);
  void Btn_SyceeTarining();
  void Btn_OneKeyTarining();
  void Btn_OneKeyGet();

  // Binds a button that rests while a card moves.
  void bind(const char* button, void (TariningPage::*handler)());
  bool IsTween() const;
  void Btn_OpenTactical();

  std::vector<Handle<TariningItem>> items_;
};
