/*
 * Shows one of the two cities with its gates, the stars of both sides, a countdown and the board
 * for signing up. Opening it draws what the pool knows, then asks the server; the pool broadcasts
 * the news and UpdateGUI runs again. The page itself remembers only which city is shown and
 * whether the board is open, and reads the rest from the pool each time. A gate opens by a click,
 * or by the note of a fight once the answer is there.
 */
#include "legion/battle/legion_battle_page.h"

#include "battle/battle_config.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/battle/legion_battle_gate_page.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "legion/legion_tool.h"
#include "legion/members_only.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "ui/countdown.h"
#include "ui/navigation.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace Rules = LegionBattleRules;

namespace {

// Texts of the translation table.
enum Text {
  // The values are keys of the table and count up from here, so SignupFailed is 501. A new entry
  // in the middle would shift those after it, down to Defenders, which is set anew.
  EndsIn = 486,
  BeginsIn,
  TriesLeft,
  NoEnemy,
  StillMatching,
  NotNow,
  NobodyThere,
  TableFailed,
  Description,
  Each,
  SignupEndsIn,
  TooSmall,
  SignedUp,
  SignedUpBefore,
  TooFew,
  SignupFailed,
  Defenders = 509,
  StarsLost,
};

LegionBattlePool& pool() {
  return *pools().m_LegionBattlePool;
}

// "每周二，周四"
std::string weekdays() {
  std::string all = CommonTools::f_GetTransLanguage(Each);
  // The first day is known by its value, so the days must differ from each other.
  for (const int day : Rules::kWeekdays)
    all += (day == Rules::kWeekdays.front() ? "" : "，") + UITool::f_DayOfWeek2String(day);
  return all;
}

std::string itemOf(int gate) {
  return "BattleItem" + std::to_string(gate);
}

}  // namespace

void LegionBattlePage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  f_RegClickEvent("BtnBack", this, &LegionBattlePage::f_GoBack);
  f_RegClickEvent("BtnSelfLegion", this, [this] { f_ShowSide(true); });
  f_RegClickEvent("BtnEnemyLegion", this, [this] { f_ShowSide(false); });
  f_RegClickEvent("BtnLineup", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("BtnLegionBattleAward", this,
                  [] { ccUIManage::f_Open("LegionBattleAwardPage"); });
  f_RegClickEvent("BtnLegionBattleList", this, &LegionBattlePage::f_ShowTable);
  f_RegClickEvent("BtnSignup", this, &LegionBattlePage::f_OnSignupBtnClick);
  f_RegClickEvent("BtnCloseSignup", this, &LegionBattlePage::f_OnSigupPanelClose);
  for (int gate = 1; gate <= Rules::kGates; ++gate)
    f_RegClickEvent(itemOf(gate), this, [this, gate] { f_OnBattleItemClick(gate); });
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE,
                           {this, &LegionBattlePage::UpdateGUI});
  // As long as the server looks for an enemy, it is asked again. Nobody has to wait for that. Who
  // comes back after a broken line asks anyway.
  constexpr double kAgain = 10;  // seconds
  every(kAgain, kAgain, {this, [this] {
                           // The timer runs from the moment the page awakes, whether it is open or
                           // not, so each tick tests whether there is a reason to ask.
                           const bool isLost = GameSocket::GetInstance().f_IsLost();
                           if (f_IsOpen() && pool().f_IsMatching() && !isLost)
                             pool().f_LegionBattleInit({{this, &LegionBattlePage::UpdateGUI}, {}});
                         }});
}

void LegionBattlePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto note = data.object<Battle2MenuProcessParam>();
  // 0 stands for no gate: there was no note, or it was empty.
  const int gate = note && !note->m_Params.empty() ? note->m_Params[0].toInt() : 0;
  // Must be set before f_ShowSide, which draws the board too.
  isSignupOpen_ = true;
  f_GetObject<Toggle>("BtnEnemyLegion")->on(true);
  f_ShowSide(false);
  // It is counted who could fight. The home page leads here too, where nobody has asked yet.
  pools().m_LegionPlayerPool->f_ExecuteAfterLegionMemInit({});
  // The gate has to wait for the answer. Before the first one the signup time is 0, and a running
  // battle would look like one that the legion is not in. f_OpenGate takes the enemy's city, which
  // was chosen above.
  f_LegionBattleInit({this, [this, gate] {
                        if (gate != 0 && pool().f_IsInBattleTime()) f_OpenGate(gate);
                      }});
}

void LegionBattlePage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  f_LegionBattleInit();
}

void LegionBattlePage::f_LegionBattleInit(ccCallback then) {
  pool().f_LegionBattleInit(f_Wait(std::move(then)));
}

// --- What is seen ---

void LegionBattlePage::f_ShowSide(bool isOwn) {
  isOwn_ = isOwn;
  UpdateGUI();
}

// Stars are won at the gates of the other one.
void LegionBattlePage::UpdateGUI() {
  // While the server still looks for an enemy, the hours of battle may already run. Then the stars
  // stay at 0 and the gates show no figures.
  const bool isFighting = pool().f_IsInBattleTime() && !pool().f_IsMatching();
  const LegionBattlePoolDT& enemy = pool().f_GetSide(false);
  LegionBattlePoolDT& shown = pool().f_GetSide(isOwn_);
  f_SetText("SelfStarNum", std::to_string(isFighting ? enemy.m_iStarNum() : 0));
  f_SetText("EnemyStarNum", std::to_string(isFighting ? pool().f_GetSide(true).m_iStarNum() : 0));
  f_SetText("SelfLegionName", asWritten(pools().m_LegionInfor->f_getUserLegion()->LegionName));
  f_SetText("EnemyLegionName", !isFighting ? "尚未开战"
                               : enemy.m_szLegionName.empty()
                                   ? CommonTools::f_GetTransLanguage(NoEnemy)
                                   : asWritten(enemy.m_szLegionName));
  f_SetText("ChallengeTimes", CommonTools::f_GetTransLanguage(TriesLeft, pool().f_GetLeftTimes()));
  for (int gate = 1; gate <= Rules::kGates; ++gate) {
    const Handle<Node> item = f_GetObject(itemOf(gate));
    const LegionBattleGateNode& node = shown.f_GetGateNode(gate);
    // Without a legion on that side the figures are left blank, but the gates keep their names.
    const bool isKnown = isFighting && shown.m_lLegionId != 0;
    const auto write = [&](const char* label, int text, int value) {
      setText(*item, label, isKnown ? CommonTools::f_GetTransLanguage(text, value) : "");
    };
    setText(*item, "Name", Rules::f_GetGate(gate).name);
    write("Members", Defenders, node.m_iMemberNum);
    write("Stars", StarsLost, node.m_iStarNum);
  }
  f_ShowCountdown();
  f_ShowSignup();
}

// When it begins, and when it is over, everything is another.
void LegionBattlePage::f_ShowCountdown() {
  // A battle holds through its last second, so the end is counted to one second later: with an end
  // of 23:55:00 it is over at 23:55:01. Here only the time counts, so the end is also counted down
  // to while an enemy is being looked for.
  const Rules::Window battle = pool().f_GetBattleTime();
  const bool isFighting = pool().f_IsInBattleTime();
  const auto turn = [this] {
    // The board was perhaps closed for the last battle; it has to show again for the next. A
    // closed page asks when it is opened.
    isSignupOpen_ = true;
    if (f_IsOpen()) f_LegionBattleInit();
  };
  UITool::f_CountDown(f_GetObject("EndTip"), isFighting ? battle.end + 1 : battle.begin,
                      CommonTools::f_GetTransLanguage(isFighting ? EndsIn : BeginsIn),
                      {this, turn});
}

// --- Signing up, between the battles ---

void LegionBattlePage::f_ShowSignup() {
  const Rules::Window battle = pool().f_GetBattleTime();
  const bool isSignedUp = pool().m_iSignupTime() != 0;
  // The board gives way to the battle even when nobody has closed it. For a legion that has not
  // signed up, f_IsInBattleTime looks at the next battle, so the board stays during the current
  // one.
  f_GetObject("SigupSubPanel")->active(isSignupOpen_ && !pool().f_IsInBattleTime());
  f_GetObject("BtnSignup")->active(!isSignedUp);
  f_GetObject("AlreadySignupTip")->active(isSignedUp);
  constexpr int kHour = 3600;
  // 23 and 55 agree with kEnd in legion_battle_rules.cpp, which the header doesn't offer, so both
  // places must change together. The last value is 86400 / 3600 = 24 hours.
  f_SetText("Desc",
            CommonTools::f_GetTransLanguage(Description, weekdays(), 23, 55, Rules::kMembers,
                                            Rules::kLevel, Rules::kMembersSince / kHour));
  // No callback is needed here, since the countdown of f_ShowCountdown ends at the same moment and
  // asks the server.
  UITool::f_CountDown(f_GetObject("BeginTime"), battle.begin,
                      CommonTools::f_GetTransLanguage(SignupEndsIn));
}

void LegionBattlePage::f_OnSignupBtnClick() {
  if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::LegionBattleSignUp, true)) return;
  // Level 5 with 21 members is refused here without a request, and so is level 4 with 30. The
  // number of members comes from the list that UI_OPEN has asked for. The server may still refuse,
  // which fail handles.
  if (pools().m_LegionInfor->f_getUserLegion()->Lv < Rules::kLevel ||
      pools().m_LegionPlayerPool->m_iMemberNum() < Rules::kMembers)
    return UITool::Ui_Trip(TooSmall, Rules::kLevel, Rules::kMembers);
  const auto fail = [](const Arg& code) {
    if (code.toInt() == eOR_TimesLimit) return UITool::Ui_Trip(SignedUpBefore);
    if (code.toInt() == eOR_LegionMenNotEnough)
      return UITool::Ui_Trip(TooFew, Rules::kMembers, Rules::kLevel);
    UITool::Ui_Trip(SignupFailed);
  };
  pool().f_LegionBattleApply(f_Wait({this, [] { UITool::Ui_Trip(SignedUp); }}, {this, fail}));
}

// There is nothing to see for a legion that does not take part.
void LegionBattlePage::f_OnSigupPanelClose() {
  // Cleared before UpdateGUI, which would otherwise draw the board again.
  isSignupOpen_ = false;
  if (pool().m_iSignupTime() == 0) return f_GoBack();
  UpdateGUI();
}

// --- Gates ---

void LegionBattlePage::f_OnBattleItemClick(int gate) {
  // Asked first, because the enemy's id may still be 0 while matching, and the player would be
  // told that nobody is there.
  if (pool().f_IsMatching()) return UITool::Ui_Trip(StillMatching);
  if (!pool().f_IsInBattleTime()) return UITool::Ui_Trip(NotNow);
  if (pool().f_GetSide(isOwn_).m_lLegionId == 0) return UITool::Ui_Trip(NobodyThere);
  f_OpenGate(gate);
}

// Checks nothing itself: a click and the way back from a fight both do that before they call it.
void LegionBattlePage::f_OpenGate(int gate) {
  UITool::f_GotoPage(*this, LegionBattleGatePageParam{.m_bSelfLegion = isOwn_, .m_iGate = gate});
}

// The list opens on success alone. If the pool has loaded the table within the last 30 seconds,
// that comes at once and without a request.
void LegionBattlePage::f_ShowTable() {
  pool().f_LegionBattleTable(
      f_Wait({this, [] { ccUIManage::f_Open("LegionBattleListPage"); }}, TableFailed));
}
