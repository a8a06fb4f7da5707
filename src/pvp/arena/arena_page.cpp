/*
 * Draws the arena and turns taps into requests to the pool. Opening shows at once what the pool
 * already knows and then asks for a new list; the answer arrives in f_OnList, which drops the
 * choice, redraws and may open the page of a new record. Challenge and sweep first check on the
 * spot what can be checked, then leave the request to the pool. A refusal ends in f_OnRefused,
 * which fetches the list again unless the line is down. The second class shows the pool's record
 * of a new best place.
 */
#include "pvp/arena/arena_page.h"

#include "battle/fight.h"
#include "cards/card_pool.h"
#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kCost = 743, kNotOnRank = 744, kNoAward = 745, kIsYourself = 747, kNotYourself = 749,
              kTopIsClosed = 750, kChallengeFailed = 752, kSweepFailed = 753, kListFailed = 754;

ArenaPool& pool() {
  return *pools().m_ArenaPool;
}

bool isSelf(const ArenaPoolDT& entry) {
  return entry.iId() == session().m_iUserId;
}

ResourceCommonDT vigor(int fights) {
  return {EM_ResourceType::Money, eUserAttr_Vigor, fights * GameParamConst::ArenaVigorCost};
}

std::string rankText(int rank) {
  // A positive rank is not enough: the pool must also count him as ranked, else the text for the
  // unranked is shown.
  return rank > 0 && pool().m_IsOnRank() ? std::to_string(rank)
                                         : CommonTools::f_GetTransLanguage(kNotOnRank);
}

}  // namespace

void ArenaPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Vigor, eUserAttr_Fame});
  f_RegClickEvent("Btn_Back", this, &ArenaPage::f_GoBack);
  f_RegClickEvent("Btn_FameShop", this,
                  [this] { UITool::f_GotoPage(*this, Places::kReputationShop); });
  f_RegClickEvent("Btn_Lineup", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("Btn_RankPage", this, [] { UITool::f_OpenPage("ArenaRankPage"); });
  f_SetText("ArenaCostLabel",
            CommonTools::f_GetTransLanguage(kCost, GameParamConst::ArenaVigorCost));
  // Only the player's own part is redrawn for this message; the list stays as it is.
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_MODELINFOR, {this, &ArenaPage::f_ShowSelf});
}

void ArenaPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_ShowSelf();
  UpdateGUI();
  f_AskList();
}

void ArenaPage::f_AskList() {
  pool().f_ArenaList(f_Wait({this, &ArenaPage::f_OnList}, f_TellFailure(kListFailed)));
}

void ArenaPage::f_OnList() {
  // Cleared before the list is drawn, because f_UpdateItem compares each entry with it. The scroll
  // goes back to the start only here, for a new list.
  chosen_ = 0;
  f_ShowArenaList();
  f_GetObject<ScrollView>("ArenaScrollView")->reset();
  if (pool().m_bShowInfo()) ccUIManage::f_Open("ArenaBreakAwardPage");
}

// --- The player ---

void ArenaPage::f_ShowSelf() {
  const auto leader = pools().m_CardPool->f_GetPlayerRolePoolDT();
  // Without a leader's card the figure is left out, while name and power are still written.
  if (leader) UITool::f_CreateRole(f_GetObject("RoleParent"), *leader);
  f_SetText("SelfName", asWritten(pools().m_UserData->m_szRoleName()));
  f_SetText("SelfPower", UITool::f_CountToChineseStr(pools().m_TeamPool->f_GetTotalBattlePower()));
}

void ArenaPage::UpdateGUI() {
  const AwardList award = pools().m_AwardPool->f_GetArenaRankAward(pool().m_iRank());
  f_SetText("RankLabel", rankText(pool().m_iRank()));
  f_SetText("TimesLabel", formatted("今日已战{0}场", pool().m_iTimes()));
  UITool::f_SetItems(f_GetObject("AwardGrid"), award);
  // The label is emptied when there is an award, or the text of an earlier drawing would stay.
  f_SetText("RankAwardNull", award.empty() ? CommonTools::f_GetTransLanguage(kNoAward) : "");
  f_ShowArenaList();
}

// --- The others ---

void ArenaPage::f_ShowArenaList() {
  // Each choice of an opponent draws the list again, and it must not jump away under the player's
  // finger.
  constexpr bool kFromStart = false;
  GridUtil::f_SetGridView(f_GetObject("ArenaGrid"), f_GetObject("ArenaItem"),
                          pool().f_GetArenaList(), {this, &ArenaPage::f_UpdateItem}, kFromStart);
  f_GetObject("ArenaGrid")->get<Layout>()->layOut();
}

void ArenaPage::f_UpdateItem(Node& item, const Entry& entry) {
  constexpr int kTop = 10;
  const bool isOwn = isSelf(*entry);
  // A smaller number is a better place: from 50 he can sweep the one at 80 but has to challenge
  // the one at 30. Without a rank he can only challenge. Others thus show exactly one of the two
  // buttons, and his own entry shows neither.
  const bool canSweep = pool().m_IsOnRank() && pool().m_iRank() < entry->m_iRank;
  UITool::f_SetPlayer(item.child("Head"), *entry->m_PlayerInfo);
  // His own entry may be unranked, so it goes through rankText; the others show their number as it
  // is.
  setText(item, "Rank", isOwn ? rankText(entry->m_iRank) : std::to_string(entry->m_iRank));
  setText(item, "Power", UITool::f_CountToChineseStr(entry->m_PlayerInfo->m_iBattlePower));
  item.child("Top")->active(entry->m_iRank <= kTop);
  item.child("Chosen")->active(entry->iId() == chosen_);
  item.child("SelfTip")->active(isOwn);
  item.child("BtnSweep")->active(canSweep && !isOwn);
  item.child("BtnChallenge")->active(!canSweep && !isOwn);
  // The handlers capture the shared pointer by value, so an entry lives on for them when the pool
  // clears its list.
  f_RegClickEvent(item.child("Select"), this, [=, this] { f_SelectItem(entry); });
  f_RegClickEvent(item.child("Head"), this, [=, this] { f_ClickPortrait(entry); });
  f_RegClickEvent(item.child("BtnChallenge"), this, [=, this] { f_Challenge(entry); });
  f_RegClickEvent(item.child("BtnSweep"), this, [=, this] { f_Sweep(entry); });
}

void ArenaPage::f_SelectItem(const Entry& entry) {
  if (isSelf(*entry)) return UITool::Ui_Trip(kIsYourself);
  chosen_ = entry->iId();
  // Drawing everything again also takes the mark off the one chosen before.
  f_ShowArenaList();
}

// The first tap picks him out, the second one challenges him.
void ArenaPage::f_ClickPortrait(const Entry& entry) {
  const bool isChosen = entry->iId() == chosen_;
  isChosen ? f_Challenge(entry) : f_SelectItem(entry);
}

void ArenaPage::f_Challenge(const Entry& entry) {
  // His own entry has no challenge button, but a portrait tap can lead here, so this is checked
  // again. Each check that fails ends the attempt before anything is sent.
  if (isSelf(*entry)) return UITool::Ui_Trip(kNotYourself);
  if (!UITool::f_IsEnough(vigor(1))) return;
  if (pool().f_CheckChallengeRankLimit(entry->m_iRank)) return UITool::Ui_Trip(kTopIsClosed);
  const auto refused = [this](const Arg& code) { f_OnRefused(kChallengeFailed, code.toInt()); };
  using enum EM_Fight_Enum;
  // When the dungeon pool has no arena stage, a configuration that names just the kind of fight
  // takes its place.
  const DungeonTollgatePoolDT* stage =
      pools().m_DungeonPool->f_GetTollgatePoolDTByType(eFight_Arena);
  pool().f_ArenaChallenge(
      entry->m_iRank, f_Fight(*this, stage ? stage->f_GetFight() : BattleCommonConfig{eFight_Arena},
                              {this, refused}));
}

void ArenaPage::f_Sweep(const Entry& entry) {
  // The vigor for all the fights of a sweep must be there beforehand. Rank and self are not
  // checked, since f_UpdateItem shows this button only on others who stand below him.
  if (!UITool::f_IsEnough(vigor(ArenaPool::SWEEP_MAX_NUM))) return;
  const auto refused = [this](const Arg& code) { f_OnRefused(kSweepFailed, code.toInt()); };
  pool().f_ArenaSweep(entry->m_iRank,
                      f_Wait({[] { ccUIManage::f_Open("ArenaSweepPage"); }}, {this, refused}));
}

// Somebody else may stand there by now.
void ArenaPage::f_OnRefused(int text, int code) {
  // This code gets a text of its own; any other gets the one of the request that was refused.
  if (code == eOR_UserNotFound)
    UITool::Ui_Trip("对手的名次已变动，请重新选择");
  else
    f_TellFailure(text)(code);
  // After a lost line there is no use in asking now; ArenaPool asks by itself when the line is
  // back.
  if (code != OR_Error_Disconnect) f_AskList();
}

// --- A new best place ---

void ArenaBreakAwardPage::f_CustomAwake() {
  f_CloseBy({"MaskClose"});
}

void ArenaBreakAwardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Without a record the page opens with the defaults of an empty one.
  const ArenaBreakRankInfo record = pool().f_GetInfo().value_or(ArenaBreakRankInfo{});
  f_SetText("CurRankLabel", std::to_string(record.mCurRank));
  f_SetText("BreakRankLabel", std::to_string(record.mRankBreakNum));
  f_SetText("BreakSyceeLabel", std::to_string(record.mBreakSyceeNum));
  // Started again on each opening, so that the title moves every time.
  f_GetObject<Tween>("Title")->restart();
}
