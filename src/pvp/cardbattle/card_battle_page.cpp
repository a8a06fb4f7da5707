/*
 * Decides which of two panels the card battle shows, lining up or fighting, and runs the tick that
 * both share. Opening the page and the turn of the day go the same way: both panels close, and the
 * pool is loaded if the battle is open. UpdateGUI then picks the panel by phase and line-up.
 */
#include "pvp/cardbattle/card_battle_page.h"

#include "net/messages/values.h"
#include "playerdata/data_pool.h"
#include "ui/ui_tool.h"

namespace {

constexpr double kSecond = 1;

CardBattlePool& pool() {
  return *pools().m_CardBattlePool;
}

}  // namespace

void CardBattlePage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_CrossServerScore});
  f_RegClickEvent("BtnReturn", this, &CardBattlePage::f_GoBack);
  apply_ = f_GetObject<SubPanelBase>("Apply");
  challenge_ = f_GetObject<SubPanelBase>("Challenge");
  apply_->f_Init(*this);
  challenge_->f_Init(*this);
}

void CardBattlePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_Begin();
}

// At midnight everybody is dealt anew.
void CardBattlePage::UI_UPDATE(const Arg& /*data*/) {
  f_Begin();
}

void CardBattlePage::f_Begin() {
  // Closed first because f_Open does nothing for a panel that is already showing; without this it
  // would keep yesterday's content.
  apply_->f_Close();
  challenge_->f_Close();
  f_SetText("OpenTime", CardBattlePool::f_GetOpenText());
  const bool isOpen = pool().f_GetState() != CardBattlePool::EM_CardBattleState::Invalid;
  f_GetObject("NotOpen")->active(!isOpen);
  if (isOpen) pool().f_CardBattleInit(f_WaitOrGoBack());
}

void CardBattlePage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  apply_->f_Close();
  challenge_->f_Close();
}

void CardBattlePage::UpdateGUI() {
  if (!f_IsOpen() || pool().f_GetState() == CardBattlePool::EM_CardBattleState::Invalid) return;
  // Whoever has no line-up stays with the cards even after the time for lining up is over.
  const bool isReady =
      pool().f_HasCloth() && pool().f_GetState() != CardBattlePool::EM_CardBattleState::InApply;
  (isReady ? apply_ : challenge_)->f_Close();
  (isReady ? challenge_ : apply_)->f_Open();
}

// --- Both panels ---

void CardBattlePanel::f_Open() {
  // UpdateGUI comes here on each run, so a showing panel must not be filled again or start a
  // second tick.
  if (mPanel->active()) return;
  SubPanelBase::f_Open();
  f_Show();
  f_UpdateBySecond();
  ticking_ = every(kSecond, kSecond, {this, &CardBattlePanel::f_UpdateBySecond});
}

void CardBattlePanel::f_Close() {
  SubPanelBase::f_Close();
  cancel(std::exchange(ticking_, 0));
}
