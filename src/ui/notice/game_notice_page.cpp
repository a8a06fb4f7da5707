/*
 * Shows the notice it is opened with, counts down on its button and decides when it may be closed.
 * f_Update refreshes the button and the hint as time passes. Closing by a tap goes through
 * f_CloseThis, which also sets the notice pool looking for the next one.
 */
#include "ui/notice/game_notice_page.h"

#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "services/sdk/sdk_component.h"
#include "ui/notice/game_notice_pool.h"

void GameNoticePage::f_CustomAwake() {
  f_RegClickEvent("BtnSuc", this, &GameNoticePage::f_CloseThis);
  f_RegClickEvent("BtnBlack", this, &GameNoticePage::onBeside);
  f_RegClickEvent("BtnExit", this, [] { storeSDK().f_Exit(); });
}

void GameNoticePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  notice_ = data.object<CMsc_SC_GameNotice>();
  if (!notice_ || session().f_GetServerTime() < notice_->uStartTime || secondsLeft() <= 0)
    return f_CloseThis();
  if (!notice_->szTitle.empty()) f_SetText("Title", notice_->szTitle);
  f_SetText("LabelContent", notice_->szContext);
  f_GetObject<ScrollView>("ScrollView")->reset();
  f_GetObject("BtnExit")->active(notice_->uQuitGame == 1);
  f_GetObject("BtnSuc")->active(notice_->uQuitGame != 1);
}

// The button counts down and works when the notice is over.
void GameNoticePage::f_Update() {
  // The helpers below read the notice without a check of their own.
  if (!notice_) return;
  const int left = secondsLeft();
  f_GetObject<Button>("BtnSuc")->enabled(left <= 0);
  f_GetObject("BtnSuc")->getBelow<Label>()->text(left > 0 ? std::to_string(left) : "确定");
  f_GetObject("Hint")->active(closesBeside());
}

int GameNoticePage::secondsLeft() const {
  // Goes negative after the end, so callers test for <= 0.
  return ccMath::f_ToInt(notice_->uOverTime - session().f_GetServerTime());
}

bool GameNoticePage::closesBeside() const {
  // A notice that ends the game cannot be closed this way; a modal one can once its time is up,
  // and others at any time.
  return notice_->uQuitGame != 1 && (notice_->uModal != 1 || secondsLeft() <= 0);
}

void GameNoticePage::onBeside() {
  if (closesBeside()) f_CloseThis();
}

void GameNoticePage::f_CloseThis() {
  UI_CLOSE();
  pools().m_GameNoticePool->f_StarTime();
}
