/*
 * Shows up to two rebel armies, the player's standing in the crusade, and the ways to awards,
 * ranking and shop. Opening the page or coming back to it draws what the pool has and then asks
 * the server for more. The answers reach the pool, whose broadcast of UI_UPDATE_USERINFOR runs
 * UpdateGUI. Names of finders take a path of their own: they are asked for one by one, and each
 * answer draws the armies again.
 */
#include "challenges/rebels/rebel_army.h"

#include "challenges/rebels/rebel_award_panel.h"
#include "challenges/rebels/rebel_details_panel.h"
#include "challenges/rebels/rebel_rank_panel.h"
#include "challenges/rebels/rebel_rules.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/cards/card.h"
#include "tables/game/game_param_const.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kNotRanked = 954, kRank = 955, kFoundBy = 966;  // texts of the translation table

// The panels that lie on this page. Each is initialised in f_CustomAwake and closed with the page,
// so a new one must be named here.
constexpr const char* kPanels[] = {"ParticularsPanel", "RebelAward", "Rank"};

// The rules in five lines: where rebels are found, what attacks cost (1 token, or 2 for an all-out
// one, which costs 1 from 12 to 14 o'clock), sharing, what damage earns, and the awards by rank at
// the end of the day.
constexpr const char* kHelp =
    "1、在主线、精英、名将副本中战斗或扫荡时，有机会发现叛军。叛军在逃走之前可以反复讨伐\n"
    "2、普通攻击消耗1枚征讨令；全力一击伤害更高，消耗2枚征讨令，每日12点至14点只消耗1枚\n"
    "3、将发现的叛军分享出去，好友便会前来助战；你也可以讨伐他们分享的叛军\n"
    "4、造成的伤害越高，获得的功勋和战功越多。每日功勋可以领取功勋奖励，战功可以在战功商店兑换\n"
    "5、每日结束时，按照功勋排行和伤害排行发放战功奖励";

RebelArmyPool& pool() {
  return *pools().m_RebelArmyPool;
}

// Rank 0 stands for no rank. Value 500 with rank 3 gives "500(", text 955, "3)"; with rank 0 text
// 954 fills the brackets.
std::string withRank(const std::string& value, int rank) {
  return formatted("{0}({1})", value,
                   rank == 0 ? CommonTools::f_GetTransLanguage(kNotRanked)
                             : CommonTools::f_GetTransLanguage(kRank) + std::to_string(rank));
}

}  // namespace

void RebelArmy::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_CrusadeToken, eUserAttr_BattleFeat});
  UITool::f_LoadTexture(f_GetObject("TextureBg"), "UI/TextureRemove/RebelArmy/RebelBg");
  for (const char* panel : kPanels) f_GetObject<SubPanelBase>(panel)->f_Init(*this);
  f_RegClickEvent("Btn_Close", this, &RebelArmy::f_GoBack);
  f_RegClickEvent("Btn_Ranking", this, [this] { f_GetObject<SubPanelBase>("Rank")->f_Open(); });
  f_RegClickEvent("Btn_Exploit", this,
                  [this] { f_GetObject<SubPanelBase>("RebelAward")->f_Open(); });
  f_RegClickEvent("Btn_ExploitShop", this,
                  [this] { UITool::f_GotoPage(*this, Places::kBattleFeatShop); });
  f_RegClickEvent("Btn_Invite", this, [] { UITool::f_OpenPage("RecommendFriendPage"); });
  f_RegClickEvent("Btn_Embbatle", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("Rebel_Help", this, [] { ccUIManage::f_Open("CommonHelpPage", kHelp); });
  f_RegClickEvent("Rebel_GoToWay", this, [this] { UITool::f_GotoPage(*this, Places::kDungeon); });
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RebelArmy::UpdateGUI});
}

void RebelArmy::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("Btn_Exploit"), {EM_ReddotMsgType::RebelArmyAward});
}

void RebelArmy::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::RebelArmyAward);
}

void RebelArmy::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  AskForNews();
}

// He may have found rebels in the dungeon meanwhile.
void RebelArmy::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  AskForNews();
}

void RebelArmy::AskForNews() {
  // Comes before the drawing and asking, so that the red dot no longer counts finds that the
  // player is about to see.
  pool().f_Seen();
  UpdateGUI();
  // No callback for success is needed: the pool's broadcast draws the page when the answers are
  // in.
  pool().f_CrusadeRebelInit(f_Wait({}));
  pool().f_CrusadeRebelList(f_Wait({}));
}

void RebelArmy::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Otherwise a panel left open would still be there when the page opens again.
  for (const char* panel : kPanels) f_GetObject<SubPanelBase>(panel)->f_Close();
}

void RebelArmy::UpdateGUI() {
  // The listener set in f_CustomAwake also hears news while the page is closed.
  if (!f_IsOpen()) return;
  ShowTotals();
  UpdateRebel();
}

void RebelArmy::ShowTotals() {
  const SC_CrusadeRebelInit& state = pool().tRebelInit();
  f_SetText("ExploitLabel", withRank(std::to_string(state.uExploit), state.rankExploit));
  // The damage is written in units of ten thousand: 35 reads as 35万, which is 350,000.
  f_SetText("DPSLabel", withRank(formatted("{0}万", state.maxDmg), state.rankDmg));
  f_SetText("AbilityLabel",
            std::to_string(pools().m_UserData->f_GetProperty(eUserAttr_BattleFeat)));
}

// One alone stands in the middle.
void RebelArmy::UpdateRebel() {
  constexpr float kApart = 360;
  const auto rebels = pool().f_GetShown();
  AskForFinders(rebels);
  // The page has two places, as many as f_GetShown gives at most. Place 0 is "Rebel1" at x -360
  // and place 1 is "Rebel2" at 360; a single army gets x 0.
  for (std::size_t i = 0; i < 2; ++i) {
    const Handle<Node> place = f_GetObject("Rebel" + std::to_string(i + 1));
    place->active(i < rebels.size());
    if (i >= rebels.size()) continue;
    const float side = i == 0 ? -kApart : kApart;
    place->position({rebels.size() == 1 ? 0 : side, place->position().y});
    place->get<RebelItem>()->CreateRebelModel(*rebels[i]);
    // The click keeps the finder's id and not the record, which the pool may have dropped by then.
    const auto open = [this, finder = rebels[i]->iId()] {
      f_GetObject<RebelDetailsPanel>("ParticularsPanel")->UpdateParticylars(finder);
    };
    // The place is used again for each draw, so the click from when this army was alive must be
    // taken off.
    if (rebels[i]->isKilled())
      f_UnRegClickEvent(place);
    else
      f_RegClickEvent(place, this, open);
  }
  ShowNoRebel(rebels.empty());
}

// Their names come later when nobody has told of them yet. Somebody who is known and has no name
// is not asked for again.
void RebelArmy::AskForFinders(const std::vector<RebelArmyPool::Ref>& rebels) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  // An answer runs UpdateRebel, which comes back here. The second test ends that round for a
  // player whose record came without a name.
  for (const RebelArmyPool::Ref& rebel : rebels)
    if (players.f_GetName(rebel->iId()).empty() && !players.f_GetForId(rebel->iId()))
      players.f_ReadInfor(rebel->iId(), EM_ReadPlayerStep::Base, {this, &RebelArmy::UpdateRebel});
}

// The player's own leader looks out for them.
void RebelArmy::ShowNoRebel(bool isShown) {
  const Handle<Node> place = f_GetObject("NoRebel");
  // The model is made only when the place goes from hidden to shown, not at each redraw.
  if (isShown && !place->active())
    UITool::f_CreateRole(f_GetObject("Leader"), GameParamConst::PlayerRoleId);
  place->active(isShown);
}

void RebelItem::CreateRebelModel(const RebelArmyPoolDT& rebel) {
  const CardDT* hero = RebelRules::f_GetHero(rebel.ITempleteId);
  // The exchange stores the new hero and compares the old one, so news about the same hero leaves
  // the model alone. If the hero changes to none, an empty look replaces the model.
  if (std::exchange(shown_, hero) != hero)
    UITool::f_CreateRole(Model, hero ? HeroLook::ofCard(*hero) : HeroLook());
  Name->text(
      hero ? UITool::f_GetImporentForName(
                 rebel.m_Color, RebelRules::f_GetTitle(rebel.m_Color) + std::string(hero->szName))
           : "");
  // The slider takes a fraction: 45 percent becomes 0.45. Without the cast the division would be
  // one of integers and give 0 below 100.
  HP->value(static_cast<float>(rebel.hpPercent) / 100);
  Kill->active(rebel.isKilled());
  Finder->text(rebel.isKilled()
                   ? ""
                   : CommonTools::f_GetTransLanguage(
                         kFoundBy, pools().m_GeneralPlayerPool->f_GetName(rebel.iId())));
}
