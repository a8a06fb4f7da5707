// Heroes talk: one line after the other, each by its speaker, on the left or on the right.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "ui/dialog/dialog_line.h"
#include "ui/ui_framwork.h"

// One of the two places for speakers. A new speaker walks in before his words appear; the words of
// one who goes on fade first.
class DialogItem : public Component {
 public:
  void f_ShowDialog(const DialogLine& line, Callback<> finished);
  void f_ShowOver();

  FIELDS(role_, words_, name_, content_)

 private:
  void showSpeaker(const DialogLine& line);
  void write(const std::string& text, const Callback<>& finished);

  Handle<Tween> role_;   // brings in the object that the figure stands on
  Handle<Tween> words_;  // makes the box with the words appear
  Handle<Label> name_, content_;
  int modelId_ = 0;  // 0 = nobody is there
};

// A fight stands still meanwhile. Each line waits some seconds to be read; a tap goes on at once.
class DialogPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;

 private:
  void f_PlayNextDialog();
  void f_PlayDialogItemFinish();
  void f_MaskClose();
  void f_PlayDialogFinish();
  void stopWaiting();

  std::shared_ptr<DialogPageParams> params_;
  int mDialogIdx_ = 0;  // of the next line
  bool mIsPlaying_ = false;
  int waiting_ = kNone;
};
