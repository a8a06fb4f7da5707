// The card battle between servers: first the player lines up heroes of those whom he was dealt,
// then he fights rivals with them.
#pragma once

#include "engine/ui/label.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "ui/ui_framwork.h"

class CardBattlePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  // Who still lines up gets the cards, the others get their rivals.
  void UpdateGUI() override;

 private:
  void f_Begin();

  Handle<SubPanelBase> apply_, challenge_;
};

// One of its two panels; each second it shows how long the player has to wait.
class CardBattlePanel : public SubPanelBase {
 public:
  void f_Open() override;
  void f_Close() override;

 protected:
  virtual void f_Show() = 0;
  virtual void f_UpdateBySecond() = 0;

 private:
  WaitId ticking_ = 0;
};

// A tap on a card takes it up, and one on a place puts it down there.
class CardBattleApplyPage : public CardBattlePanel {
 public:
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(SubPanelBase, mCards, mCard, mPlaces, mBtnDeal, mBtnSure, mWaitLabel, mLeftLabel)

 protected:
  void f_Show() override;
  void f_UpdateBySecond() override;

 private:
  void f_ShowCards();
  void f_UpdateCard(Node& cell, const CardDT* const& card);
  void f_OnCard(const CardDT* card);
  void f_OnPlace(std::size_t place);
  void f_OnDeal();
  void f_OnSure();

  Handle<Node> mCards, mCard, mPlaces, mBtnDeal, mBtnSure;
  Handle<Label> mWaitLabel, mLeftLabel;
  CardBattleCloth cloth_{};
  const CardDT* taken_ = nullptr;  // the one in his hand
};

class CardBattleChallengePage : public CardBattlePanel {
 public:
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(SubPanelBase, mEnemyItemParent, mEnemyItem, mAllFought, mBtnRefreshEnemy,
               mBtnRefreshEnemyGray, mBtnRefreshEnemyGrayLabel, mChallengeTimes, mChallengeEndTime,
               mBtnHelp, mBtnClothArray, mCloth, mRoleParent, mSelfName, mSelfRecord)

 protected:
  void f_Show() override;
  void f_UpdateBySecond() override;

 private:
  void f_ShowEnemies();
  void f_OnEnemyItemUpdate(Node& row, const CardBattlePool::Enemy& enemy);
  void f_OnBtnRefreshEnemyClick();
  void f_RefreshEnemies(ccCallback onDone);
  void f_OnChallengeBtnClick(const CardBattlePool::Enemy& enemy);
  void f_OnBtnHelpClick();

  Handle<Node> mEnemyItemParent, mEnemyItem, mAllFought, mBtnRefreshEnemy, mBtnRefreshEnemyGray,
      mBtnHelp, mBtnClothArray, mCloth, mRoleParent;
  Handle<Label> mBtnRefreshEnemyGrayLabel, mChallengeTimes, mChallengeEndTime, mSelfName,
      mSelfRecord;
};
