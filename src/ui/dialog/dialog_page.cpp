/*
 * Plays a dialog line by line on two speaker places. f_PlayNextDialog hides one place and gives
 * the line to the other, which runs its tweens and then calls f_PlayDialogItemFinish. That starts
 * the reading timer, and the timer or a tap leads back to f_PlayNextDialog. After the last line,
 * or by the skip button, f_PlayDialogFinish tells the caller and closes the page.
 */
#include "ui/dialog/dialog_page.h"

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/util/message_box.h"
#include "tables/game/game_param_const.h"
#include "ui/painters.h"

namespace {

constexpr double kReadTime = 3;  // seconds until the next line comes by itself
constexpr int kFigureOrder = 1;  // above the page behind him, below the words

}  // namespace

void DialogItem::f_ShowDialog(const DialogLine& line, Callback<> finished) {
  // A place that f_ShowOver has hidden counts as new, so a speaker who returns to it walks in
  // again even with the same model.
  const bool isNew = !node().active() || line.modelId != modelId_;
  // The text is copied because this runs at the end of a tween, long after the call that lent the
  // line has returned.
  const Callback<> begin(this, [this, text = line.text, finished] { write(text, finished); });
  node().active(true);
  modelId_ = line.modelId;
  if (isNew) {
    showSpeaker(line);
    words_->stop();
    words_->progress(0);
    role_->onEnd(begin);
    role_->restart();
  } else {
    words_->onEnd(begin);
    words_->backward();
  }
}

void DialogItem::showSpeaker(const DialogLine& line) {
  const bool isPlayer = line.modelId == GameParamConst::PlayerRoleId;
  UITool::f_CreateRole(&role_->node(),
                       isPlayer ? HeroLook(line.modelId) : HeroLook::ofModel(line.modelId),
                       kFigureOrder);
  name_->text(isPlayer ? asWritten(session().m_szRoleName) : line.name);
}

void DialogItem::write(const std::string& text, const Callback<>& finished) {
  content_->text(text);
  words_->onEnd(finished);
  words_->forward();
}

void DialogItem::f_ShowOver() {
  node().active(false);
}

void DialogPage::f_CustomAwake() {
  f_RegClickEvent("SkipBtn", this, &DialogPage::f_PlayDialogFinish);
  f_RegClickEvent("MaskClose", this, &DialogPage::f_MaskClose);
}

void DialogPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  params_ = data.object<DialogPageParams>();
  if (!params_) return MessageBox::ASSERT("DialogPage 必须传入 DialogPageParams参数");
  for (const char* side : {"LeftDialogItem", "RightDialogItem"})
    f_GetObject<DialogItem>(side)->f_ShowOver();
  mDialogIdx_ = 0;
  // Without lines the game is not paused, and f_PlayNextDialog goes straight to
  // f_PlayDialogFinish, which by the same test does not resume it.
  if (!params_->mDialogData.empty()) gameEvents().f_Broadcast(MessageDef::PAUSEGAME);
  f_PlayNextDialog();
}

void DialogPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  stopWaiting();
  if (params_ && params_->mCondition == EM_DialogcCondition::BattleStart)
    uiEvents().f_Broadcast(UIMessageDef::DIALOGSTARBATTLE);
  // A second close finds no params and so does not broadcast the start of the battle again.
  params_ = nullptr;
}

void DialogPage::f_PlayNextDialog() {
  // After a tap the timer of the line before is still running; left alone, it would cut the next
  // line short.
  stopWaiting();
  if (mDialogIdx_ >= static_cast<int>(params_->mDialogData.size())) return f_PlayDialogFinish();
  f_GetObject("SkipBtn")->active(mDialogIdx_ > 0);
  const DialogLine& line = params_->mDialogData[mDialogIdx_++];
  const auto item = [&](bool left) {
    return f_GetObject<DialogItem>(left ? "LeftDialogItem" : "RightDialogItem");
  };
  mIsPlaying_ = true;
  item(!line.isLeft)->f_ShowOver();
  item(line.isLeft)->f_ShowDialog(line, {this, &DialogPage::f_PlayDialogItemFinish});
}

void DialogPage::f_PlayDialogItemFinish() {
  mIsPlaying_ = false;
  waiting_ = ccTimeEvent::GetInstance().f_RegEvent(kReadTime, false, {},
                                                   {this, &DialogPage::f_PlayNextDialog}, true);
}

void DialogPage::f_MaskClose() {
  if (params_ && !mIsPlaying_) f_PlayNextDialog();
}

void DialogPage::f_PlayDialogFinish() {
  // An own reference, because UI_CLOSE sets params_ to null and the callback may lead there before
  // the page is closed below.
  const auto params = params_;
  if (!params) return;
  if (!params->mDialogData.empty()) gameEvents().f_Broadcast(MessageDef::RESUMEGAME);
  params->mDialogFinishCallBack(params->mCondition);
  UI_CLOSE({});
}

void DialogPage::stopWaiting() {
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(waiting_, kNone));
}
