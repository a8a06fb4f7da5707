/*
 * Shows the player's standing and leads him from a click on the match button into a fight. The
 * pool holds the data; its info message triggers UpdateGUI through an event. A click starts the
 * request and a routine side by side: the routine shows tips until the answer clears isAsking_,
 * then presents the opponent, counts down and enters the battle. f_SetMatching resets the page and
 * stops a running routine, as when the match fails or the page closes.
 */
#include "pvp/crossserver/cross_server_battle_page.h"

#include "battle/fight.h"
#include "cards/card_pool.h"
#include "engine/ui/grid.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/buy_times_page.h"

namespace {

// Texts of the translation table.
constexpr int kLoadFailed = 1012, kTimesLeft = 1013, kScore = 1014, kIsMatching = 1015,
              kNoTimes = 1016, kHelp = 1017, kNoTimesLeft = 1019, kMatchFailed = 1020,
              kNobody = 1021, kFirstTip = 1022;
constexpr int kTips = 3;

CrossServerBattlePool& pool() {
  return *pools().m_CrossServerBattlePool;
}

std::string score(int points) {
  return CommonTools::f_GetTransLanguage(kScore, points);
}

std::string zoneText(const CrossServerBattleZoneDT& zone) {
  // An upper bound of 0 means that the zone is open at the top: it reads as its name, the lower
  // bound and "Max".
  return formatted("{0}{1}-{2}", zone.szName, UITool::f_CountToChineseStr(zone.iBeginPower),
                   zone.iEndPower == 0 ? "Max" : UITool::f_CountToChineseStr(zone.iEndPower));
}

}  // namespace

void CrossServerBattlePage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  f_RegClickEvent("BtnReturn", this, &CrossServerBattlePage::f_GoBack);
  f_RegClickEvent("BtnMatch", this, &CrossServerBattlePage::f_OnMatchBtnClick);
  f_RegClickEvent("BtnBuyTimes", this, &CrossServerBattlePage::f_OnBuyBtnClick);
  f_RegClickEvent("BtnShop", this, [this] { UITool::f_GotoPage(*this, Places::kCrossServerShop); });
  f_RegClickEvent("BtnRank", this, [] { UITool::f_OpenPage("CrossServerBattleRankPage"); });
  f_RegClickEvent("BtnHelp", this, [] {
    ccUIManage::f_Open("CommonHelpPage", CommonTools::f_GetTransLanguage(kHelp));
  });
  uiEvents().f_AddListener(UIMessageDef::UI_CrossServerBattle_TimesUpdate,
                           {this, &CrossServerBattlePage::UpdateGUI});
}

void CrossServerBattlePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Has to come before UpdateGUI, which returns at once while isMatching_ is set.
  f_SetMatching(false);
  f_ShowSelf();
  UpdateGUI();
  pool().f_CrossServerBattleInit(f_WaitOrGoBack(kLoadFailed));
}

void CrossServerBattlePage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Cancels the routine, so that it cannot enter the battle from a closed page.
  f_SetMatching(false);
}

// What a fight has brought is told after it.
void CrossServerBattlePage::UpdateGUI() {
  if (isMatching_) return;
  const CrossServerBattleZoneDT& zone = pool().ZoneTemplate();
  const CrossServerBattleTitleDT& title = pool().TitleTemplate();
  f_SetText("Score", std::to_string(pools().m_UserData->f_GetProperty(eUserAttr_CrossServerScore)));
  f_SetText("JobTitle", title.szName);
  UITool::f_UpdateStarNum(f_GetObject("StarGrid"), pool().TitleStar(), title.iStarNum);
  f_GetObject("StarGrid")->get<Layout>()->layOut();
  f_GetObject<Sprite>("BtnMatch")->grey(pool().BattleLeftTimes() <= 0);
  f_SetText("LeftBattleTimes",
            CommonTools::f_GetTransLanguage(kTimesLeft, pool().BattleLeftTimes()));
  f_SetText("BattleZone", zoneText(zone));
  f_SetText("WinAward", score(zone.iWinAward));
  f_SetText("LoseAward", score(zone.iLoseAward));
  // What the streak adds to the next win, as f_MatchBattle reckons it: with a streak of 3 and 5
  // points a step, 15.
  f_SetText("WinStreakAward", score(pool().Winstreak() * zone.iWinSteakAward));
  f_SetText("JobTitleAward", score(title.iAwardScore));
  f_SetText("CurWinStreak", formatted("[5F9434]{0}", pool().Winstreak()));
}

void CrossServerBattlePage::f_ShowSelf() {
  const UserDataUnit& user = *pools().m_UserData;
  const auto leader = pools().m_CardPool->f_GetPlayerRolePoolDT();
  if (leader) UITool::f_CreateRole(f_GetObject("SelfRoleParent"), *leader);
  f_SetText("SelfServerInfo", user.m_strServerName());
  f_SetText("SelfPlayerName", leader ? UITool::f_GetImporentForName(leader->m_CardDT()->iImportant,
                                                                    asWritten(user.m_szRoleName()))
                                     : "");
  f_SetText("SelfPlayerPower",
            UITool::f_CountToChineseStr(pools().m_TeamPool->f_GetTotalBattlePower()));
}

void CrossServerBattlePage::f_ShowEnemy() {
  // f_Match calls this after it has checked that there is an opponent; an empty EnemyInfo must not
  // be dereferenced.
  const CrossServerBattlePoolDT& enemy = *pool().EnemyInfo();
  UITool::f_CreateRole(f_GetObject("EnemyRoleParent"), HeroLook(enemy.m_CardId));
  f_SetText("EnemyServerInfo", enemy.m_ServerName);
  f_SetText("EnemyPlayerName",
            UITool::f_GetImporentForName(enemy.m_FrameId, asWritten(enemy.m_PlayerName)));
  f_SetText("EnemyPlayerPower", UITool::f_CountToChineseStr(enemy.m_Power));
  f_GetObject("MatchEnemy")->active(false);
  f_GetObject("EndMatchEnemy")->active(true);
}

void CrossServerBattlePage::f_OnBuyBtnClick() {
  ccUIManage::f_Open(BuyTimesParam{.title = "跨服演武挑战次数",
                                   .left = pool().BattleLeftTimes(),
                                   .bought = pool().BattleBuyTimes(),
                                   .limit = pool().BattleBuyTimesLimit(),
                                   .price = CrossServerBattlePool::BuyTimesSyceeParam(),
                                   .buy = {&pool(), &CrossServerBattlePool::f_BuyTimes},
                                   .failText = "购买跨服演武挑战次数出错,code:"});
}

// --- Finding an opponent ---

void CrossServerBattlePage::f_OnMatchBtnClick() {
  if (isMatching_) return UITool::Ui_Trip(kIsMatching);
  if (pool().BattleLeftTimes() < 1) return UITool::Ui_Trip(kNoTimes);
  // Both flags are set before asking, since the callbacks of the request clear them.
  f_SetMatching(true);
  isAsking_ = true;
  pool().f_MatchBattle(f_Fight(*this, {EM_Fight_Enum::eFight_CrossServerBattle},
                               {this, [this] { isAsking_ = false; }},
                               {this, &CrossServerBattlePage::f_OnMatchFailed}));
  // If the request was refused at once, f_OnMatchFailed has already cleared the flag, and no
  // routine may start.
  if (isMatching_) matching_ = run(f_Match());
}

void CrossServerBattlePage::f_OnMatchFailed(const Arg& code) {
  f_SetMatching(false);
  if (code.toInt() == eOR_CrossBattleTims) return UITool::Ui_Trip(kNoTimesLeft);
  UITool::Ui_Trip(UITool::f_GetFailure(kMatchFailed, code.toInt()));
}

// Puts the page into one of two states. Either way the old routine is cancelled, and the texts,
// the opponent and the effect of an earlier match are cleared, so false also serves as a plain
// reset.
void CrossServerBattlePage::f_SetMatching(bool isMatching) {
  isMatching_ = isMatching;
  cancel(std::exchange(matching_, 0));
  for (const char* text : {"MatchTip", "ShowEnemyTime"}) f_SetText(text, "");
  for (const char* part : {"MatchMask", "BtnMatchGray"}) f_GetObject(part)->active(isMatching);
  f_GetObject("BtnMatch")->active(!isMatching);
  f_GetObject("MatchEnemy")->active(true);
  f_GetObject("EndMatchEnemy")->active(false);
  f_GetObject("MagicParent")->destroyChildren();
}

// The one way into the battle: it ends with the page.
Routine CrossServerBattlePage::f_Match() {
  constexpr double kTipTime = 0.5, kSecond = 1;
  constexpr int kLeastTips = 2, kTimeToLook = 3;
  // Runs until the request is answered, but for at least two tips, or one second. An answer after
  // 0.2 s ends it at 1 s; one after 1.7 s ends it at 2 s, with the texts 1022, 1023, 1024 and 1022
  // shown.
  for (int tip = 0; isAsking_ || tip < kLeastTips; ++tip) {
    f_SetText("MatchTip", CommonTools::f_GetTransLanguage(kFirstTip + tip % kTips));
    co_await seconds(kTipTime);
  }
  // f_MatchBattle emptied the opponent, so none here means that the request was answered without
  // onEnemy having filled it.
  if (!pool().EnemyInfo()) {
    UITool::Ui_Trip(kNobody);
    // The routine is ending by itself; without this, f_SetMatching would cancel it while it is
    // still running.
    matching_ = 0;
    f_SetMatching(false);
  } else {
    f_ShowEnemy();
    f_SetText("MatchTip", "");
    UITool::f_CreateEffect(f_GetObject("MagicParent"), "effect_vs_pipei_01");
    for (int left = kTimeToLook; left > 0; --left) {
      f_SetText("ShowEnemyTime", std::to_string(left));
      co_await seconds(kSecond);
    }
    // isMatching_ stays set, so UpdateGUI leaves the page as it is until the page closes or opens
    // again.
    f_EnterBattle();
  }
}
