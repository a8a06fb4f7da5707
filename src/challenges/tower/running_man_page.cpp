/*
 * Draws the current chapter of the tower and leads the player through the run: fighting, sweeping,
 * resetting, and what is due behind a passed chapter. Opening and updating both end in reload,
 * which closes the windows above, waits for the pool to be loaded and then calls goOn. That method
 * redraws and takes the next step that is due, first the buff and then the chest. Requests that
 * change the run come back to goOn when they succeed, so the order is decided in one place.
 */
#include "challenges/tower/running_man_page.h"

#include "battle/battle_config.h"
#include "challenges/tower/buff_list.h"
#include "challenges/tower/running_man_buff_add_page.h"
#include "challenges/tower/tower_rules.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/red_dots.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  NewDay = 806,
  ResetsLeft = 807,
  SweepIsOver = 809,
  NothingToSweep = 810,
  AskSweep = 811,
  Title = 812,
  Yes = 813,
  No = 814,
  SweepFailed = 815,
  NoElite = 816,
  IsOver = 817,
  AllPassed = 818,
  NoResets = 819,
  NothingToReset = 820,
  AskReset = 821,
  BoxTaken = 822,
  BoxTitle = 823,
  BoxFailed = 824,
  ResetFailed = 825,
};

constexpr float kSmall = 0.7F;

// These show the tower as it was.
constexpr const char* kWindows[] = {"RunningManChallengePage", "RunningManBuffAddPage",
                                    "RunningManElitePage"};

RunningManPool& tower() {
  return *pools().m_RunningManPool;
}

// The limit hangs on the player's VIP level, so this is worked out anew each time.
bool canReset() {
  return tower().m_iResetTimes() < tower().m_iResetTimesLimit();
}

// Praises whoever has won something, and advises what can be done.
std::string textOfLostRun(int wins) {
  // The praise ends in a comma because the advice always follows it; without a win the advice
  // stands alone.
  const std::string praise = wins > 0 ? formatted("好厉害，您击败了{0}关，", wins) : "";
  return praise + (canReset() ? "[b63a2b]重置关卡[-]后可重新开始挑战" : "明日可重新开始挑战");
}

void ask(const std::string& question, ccCallback onYes) {
  ccUIManage::f_Open(PopupMenuParams{.mTitle = CommonTools::f_GetTransLanguage(Title),
                                     .mContent = question,
                                     .mBtn1Label = CommonTools::f_GetTransLanguage(Yes),
                                     .mBtn1ClickHandle = std::move(onYes),
                                     .mBtn2Label = CommonTools::f_GetTransLanguage(No)});
}

}  // namespace

void RunningManPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  UITool::f_LoadTexture(f_GetObject("Texture_BG"), "UI/TextureRemove/Challenge/Texture_RunningMan");
  f_RegClickEvent("BtnBack", this, &RunningManPage::f_GoBack);
  f_RegClickEvent("BtnChallenge", this, &RunningManPage::f_BtnChallenge);
  f_RegClickEvent("BtnReset", this, &RunningManPage::f_BtnReset);
  f_RegClickEvent("BtnSweep", this, &RunningManPage::f_BtnSweep);
  f_RegClickEvent("BtnEliteChallenge", this, &RunningManPage::f_BtnEliteChallenge);
  f_RegClickEvent("BtnRankList", this, [] { ccUIManage::f_Open("RunningManRankPage"); });
  f_RegClickEvent("BtnPassAward", this,
                  [] { ccUIManage::f_Open("RunningManAwardPage", tower().f_GetCurPoolDt()); });
  f_RegClickEvent("BtnRMShop", this, [this] { UITool::f_GotoPage(*this, Places::kTowerShop); });
}

void RunningManPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("BtnEliteChallenge"),
                       {EM_ReddotMsgType::RunningManEliteLeftTimes});
}

void RunningManPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::RunningManEliteLeftTimes);
}

void RunningManPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // This draws what is already known, without waiting for the server; goOn draws again once the
  // answer is there.
  UpdateGUI();
  const auto note = data.object<Battle2MenuProcessParam>();
  // The page is also opened without a note from a fight, and then the argument yields null.
  const bool wasElite = note && note->m_emType == EM_Battle2MenuProcess::RunningManElite;
  reload(wasElite ? Callback<>(this, &RunningManPage::f_BtnEliteChallenge) : Callback<>());
}

// When the line broke, a fight may have ended without an answer.
void RunningManPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  reload();
}

// --- What is due ---

// The server may have to be asked first.
void RunningManPage::reload(Callback<> then) {
  for (const char* window : kWindows) ccUIManage::f_Close(window);
  tower().f_ExecuteAfterRunningManInit(f_Wait({this,
                                               [this, then = std::move(then)] {
                                                 // The caller's step runs after goOn, so the elite
                                                 // page is opened after a buff page that goOn may
                                                 // have brought up.
                                                 goOn();
                                                 then();
                                               }},
                                              kNone));
}

void RunningManPage::goOn() {
  UpdateGUI();
  // With no chapter passed the id is 0, for which no record is expected, and nothing is due.
  const RunningManPool::Ref passed = tower().f_GetForId(tower().m_iCurPassChapter());
  if (!passed) return;
  // The buff comes before the chest. A chapter with buff 0 opens the choice, whose finish handler
  // calls goOn again; with buff 2 and no chest opened the chest is asked for; with both done
  // nothing happens. Only the highest passed chapter is looked at.
  if (passed->m_iBuffIdx == 0) {
    ccUIManage::f_Open(RunningManBuffAddPageParam{passed, {this, &RunningManPage::goOn}});
  } else if (passed->m_iBoxTimes == 0) {
    tower().f_RunningManChapBox(*passed,
                                f_Wait({this, [=, this] { f_ChapBoxHandle(passed); }}, BoxFailed));
  }
}

void RunningManPage::f_ChapBoxHandle(const RunningManPool::Ref& chapter) {
  UITool::Ui_Trip(BoxTaken);
  ccUIManage::f_Open(
      AwardTipPageParam{CommonTools::f_GetTransLanguage(BoxTitle), chapter->f_GetBoxAward()});
}

void RunningManPage::f_OnNewDay() {
  UITool::Ui_Trip(NewDay);
}

// --- Buttons ---

void RunningManPage::f_BtnChallenge() {
  if (tower().m_bIsLose()) return UITool::Ui_Trip(IsOver);
  const RunningManPool::Ref chapter = tower().f_GetCurPoolDt();
  // The number of passed stages is also the index of the next one. It reaches kStages only when
  // the last chapter is done, as otherwise the pool would give the chapter after it; the check
  // also keeps the index within the list.
  const int next = chapter->f_GetPassNum();
  if (next == TowerRules::kStages) return UITool::Ui_Trip(AllPassed);
  ccUIManage::f_Open("RunningManChallengePage", chapter->m_TollgatePoolDTs[next]);
}

void RunningManPage::f_BtnReset() {
  if (!canReset()) return UITool::Ui_Trip(NoResets);
  const int wins = tower().f_GetPassNum();
  // A run lost at its very first stage has no wins either, but may be reset; only an untouched run
  // is turned away.
  if (wins == 0 && !tower().m_bIsLose()) return UITool::Ui_Trip(NothingToReset);
  ask(CommonTools::f_GetTransLanguage(AskReset, wins),
      {this,
       [this] { tower().f_RunningManReset(f_Wait({this, &RunningManPage::goOn}, ResetFailed)); }});
}

void RunningManPage::f_BtnSweep() {
  if (tower().m_bIsLose()) return UITool::Ui_Trip(SweepIsOver);
  // A sweep reaches as far as the best chapter once passed with full stars, so that one has to lie
  // ahead of what this run has passed.
  if (tower().m_iCurPassChapter() >= tower().m_iHistory3StarsChapter())
    return UITool::Ui_Trip(NothingToSweep);
  // The record may lie beyond the last chapter in the tables. The question names a stage and not a
  // chapter: up to chapter 4 it says 12.
  const int last = std::min(tower().m_iHistory3StarsChapter(), tower().m_iChapterMaxId());
  const auto show = [this] {
    // The result page is opened first, so a buff choice that goOn finds due is opened after it.
    ccUIManage::f_Open("RunningManSweepPage");
    goOn();
  };
  ask(CommonTools::f_GetTransLanguage(AskSweep, last * TowerRules::kStages),
      {this, [=, this] {
         // Asked only when the player agrees, since an earlier sweep may still be waiting for its
         // answer by then.
         if (tower().m_bIsSweeping()) return UITool::Ui_Trip("等待服务器返回");
         tower().f_RunningManSweep(f_Wait({this, show}, SweepFailed));
       }});
}

void RunningManPage::f_BtnEliteChallenge() {
  if (tower().m_iHistoryChapter() < 1) return UITool::Ui_Trip(NoElite);
  ccUIManage::f_Open("RunningManElitePage");
}

// --- What is seen ---

void RunningManPage::UpdateGUI() {
  const RunningManPool::Ref chapter = tower().f_GetCurPoolDt();
  const int next = chapter->f_GetPassNum();
  // kNone marks a run that still goes on, which keeps it apart from a run lost without a single
  // win, where the number is 0.
  const int winsOfLostRun = tower().m_bIsLose() ? tower().f_GetPassNum() : kNone;
  for (int i = 0; i < TowerRules::kStages; ++i)
    f_GetObject<RunningManItem>("TollgateItem" + std::to_string(i))
        ->f_UpdateByInfo(*chapter->m_TollgatePoolDTs[i], i == next, winsOfLostRun);
  f_GetObject<Sprite>("BtnChallenge")->grey(tower().m_bIsLose());
  f_GetObject("ResetIsNext")->active(tower().m_bIsLose() && canReset());
  f_SetText("ChapterName", std::string(chapter->m_ChapterTemplate->szName));
  f_SetText("PrestigeLabel", std::to_string(pools().m_UserData->f_GetProperty(eUserAttr_Prestige)));
  f_SetText("HistoryStarLabel", std::to_string(tower().m_iHistoryStarNum()));
  f_SetText("CurStarLabel", std::to_string(tower().m_iCurStarNum()));
  f_SetText("LeftStarLabel", std::to_string(tower().m_iLeftStarNum()));
  f_SetText("ResetTimesLabel",
            CommonTools::f_GetTransLanguage(
                ResetsLeft, std::max(tower().m_iResetTimesLimit() - tower().m_iResetTimes(), 0)));
  f_GetObject<TowerBuffList>("BuffList")->f_ShowReferrerProperty(tower().m_BuffPropertyList());
}

void RunningManItem::f_UpdateByInfo(const RunningManTollgatePoolDT& stage, bool isCurrent,
                                    int winsOfLostRun) {
  // A positive result is the number of stars won, 0 means not yet won and a negative one a defeat.
  // The end of the run is shown only on the current stage, and only when a number of wins was
  // handed in.
  const bool isWon = stage.m_iResult > 0, isEnd = isCurrent && winsOfLostRun != kNone;
  node().scale(isCurrent ? 1 : kSmall);
  mCurTip->active(isCurrent);
  mPassTip->active(isWon);
  mStarsParent->active(isWon);
  UITool::f_UpdateStarNum(mStarsParent, stage.m_iResult);
  mLabelParent->active(!isWon);
  mIdxLabel->text(formatted("第{0}关", stage.m_iTollgateId));
  mNameLabel->text(stage.m_TollgateTemplate->szName);
  mFailParent->active(isEnd);
  if (isEnd) mFailDesc->text(textOfLostRun(winsOfLostRun));
  // The old model is swapped out and compared, so redrawing the same stage leaves its figure
  // standing.
  if (std::exchange(role_, stage.m_iMonsterId) != stage.m_iMonsterId)
    UITool::f_CreateRole(mRoleParent, HeroLook::ofModel(stage.m_iMonsterId));
}
