/*
 * Shows the player's legion and leads to what its members do. Opening first turns away anyone
 * without a legion, then draws, then goes on to the page of the fight he comes from, if there is
 * one. Buttons are driven by a table and open their page once the member data is there. The window
 * for raising the level and the clouds in the sky are here as well; the clouds keep themselves
 * going by starting a new one whenever one has crossed.
 */
#include "legion/menu/legion_menu_page.h"

#include "battle/battle_config.h"
#include "engine/ui/grid.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "legion/members_only.h"
#include "legion/offering/legion_boxes.h"
#include "playerdata/data_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

// What it opens, once the members are known.
struct LegionButton {
  const char* name;
  std::string_view page;
  bool isWindow = false;  // else this page waits behind it
  int tab = kNone;
};

namespace {

constexpr int kMembersFailed = 477;  // text of the translation table

// The click handlers keep references to these entries, which works because the table lives as long
// as the program. A new entry needs a node of that name on the page.
constexpr LegionButton kButtons[] = {
    {.name = "HallBtn", .page = "LegionHallPage", .isWindow = true},
    {.name = "SkillBtn", .page = "LegionSkillPage", .isWindow = true},
    {.name = "Btn_LegionRank", .page = "LegionRankPage", .isWindow = true},
    {.name = "RedPacketBtn", .page = "LegionRedPacketPage"},
    {.name = "Btn_Sacrifice", .page = "LegionSacrifice"},
    {.name = "DungeonBtn", .page = "LegionChapterPage"},
    {.name = "BtnLegionBattle", .page = "LegionBattlePage"},
    {.name = "ShopBtn", .page = Places::kLegionShop.page, .tab = Places::kLegionShop.tab},
};

// Used twice: to bind the dots to their buttons and to refresh them, so a button added here gets
// both.
constexpr std::pair<const char*, EM_ReddotMsgType> kDots[] = {
    {"HallBtn", EM_ReddotMsgType::LegionApplicantList},
    {"DungeonBtn", EM_ReddotMsgType::LegionChapetAward},
    {"RedPacketBtn", EM_ReddotMsgType::LegionRedPacket},
};

// Where a fight was begun.
const char* pageOf(const Battle2MenuProcessParam& note) {
  using enum EM_Battle2MenuProcess;
  if (note.m_emType == LegionDungeon) return "LegionTollgatePage";
  return note.m_emType == LegionBattle ? "LegionBattlePage" : nullptr;
}

LegionInfor& legions() {
  return *pools().m_LegionInfor;
}

// Its chief may raise it when it has more experience than that takes.
bool canRise(const LegionInfoPoolDT& legion) {
  const int needed = LegionTool::f_GetLvUpExpValue(legion.Lv);
  // Exactly the needed amount is not enough: with 500 needed, 500 stays and 501 may rise. A level
  // or a cost of zero never rises.
  return legion.Lv > 0 && needed > 0 && legion.Exp > needed;
}

}  // namespace

// --- The page ---

void LegionMenuPage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  f_RegClickEvent("BackBtn", this, &LegionMenuPage::f_GoBack);
  f_RegClickEvent("Btn_LegionUp", this, &LegionMenuPage::f_LegionUpLv);
  for (const LegionButton& button : kButtons)
    f_RegClickEvent(button.name, this, [this, &button] { f_OnButton(button); });
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, &LegionMenuPage::UpdateGUI});
}

void LegionMenuPage::InitRaddot() {
  for (const auto& [button, type] : kDots) UITool::f_BindReddot(f_GetObject(button), {type});
}

void LegionMenuPage::UpdateReddotUI() {
  for (const auto& [button, type] : kDots) pools().m_ReddotMessagePool->f_ForceUpdateUI(type);
}

// Who has lost his legion during a fight is at home already.
void LegionMenuPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Has to come before UpdateGUI, which reads the player's legion without asking whether there is
  // one.
  if (!legions().f_IsMember()) return f_GoBack();
  UpdateGUI();
  const auto note = data.object<Battle2MenuProcessParam>();
  // Other kinds of fight have no page here, and he stays on this one. The note is handed on, so
  // that the next page can read it too.
  if (note && pageOf(*note)) UITool::f_GotoPage(*this, pageOf(*note), kNone, data);
  // Asked for without waiting; the dot on the offering button depends on this progress.
  legions().f_SendSacrificeInfo({});
  legions().f_CheckReddot();
}

void LegionMenuPage::UpdateGUI() {
  const LegionInfoPoolDT& legion = *legions().f_getUserLegion();
  f_GetObject<Sprite>("LegionIcon")->sprite(UITool::f_GetIconSprite(legion.Icon));
  f_SetText("LegionNameLabel", asWritten(legion.LegionName));
  f_SetText("LegionLv", formatted("{0}级", legion.Lv));
  f_ShowLegionExp(f_GetObject("ExpSlider"));
  f_SetText("Notice", legion.Notice.empty() ? LegionConst::LEGION_NOTICE_DEFAULT_VALUE
                                            : asWritten(legion.Notice));
  // Shown to members of every rank; whether he may use it is tested on the click.
  f_GetObject("Btn_LegionUp")->active(canRise(legion));
  UITool::f_UpdateReddot(f_GetObject("Btn_Sacrifice"), f_IsLegionBoxWaiting() ? 1 : 0);
  // Laid out last, after the button for raising has been shown or hidden.
  f_GetObject<Grid>("BtnBottomRightGrid")->layOut();
}

void LegionMenuPage::f_OnButton(const LegionButton& button) {
  const auto open = [this, &button] {
    if (button.isWindow)
      UITool::f_OpenPage(button.page, button.tab);
    else
      UITool::f_GotoPage(*this, button.page, button.tab);
  };
  // The page opens only when the members are loaded; if that fails he stays here and is told so.
  // The button is captured by reference, which holds although this runs later, as it points into
  // the table.
  pools().m_LegionPlayerPool->f_ExecuteAfterLegionMemInit(f_Wait({this, open}, kMembersFailed));
}

void LegionMenuPage::f_LegionUpLv() {
  if (LegionTool::f_IsEnoughPermission(EM_LegionOperateType::LevelUpLegion, true))
    ccUIManage::f_Open("LegionUpSuc");
}

// --- One level more ---

void LegionUpSuc::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  f_RegClickEvent("Suc", this, &LegionUpSuc::f_Raise);
}

void LegionUpSuc::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const int level = legions().f_getUserLegion()->Lv;
  const auto write = [this](const char* now, const char* then, int before, int after) {
    f_SetText(now, std::to_string(before));
    f_SetText(then, std::to_string(after));
  };
  // Left the level now, right the one after: at level 4 the first pair reads 4 and 5, and the
  // second the member limits of those two levels.
  write("LvNum", "LvNumNext", level, level + 1);
  write("PeopleNum", "PeopleNumNext", LegionTool::f_GetMemberLimit(level),
        LegionTool::f_GetMemberLimit(level + 1));
}

void LegionUpSuc::f_Raise() {
  const auto onRaised = [this] {
    UITool::Ui_Trip("升级成功");
    UI_CLOSE();
  };
  // A refusal leaves the window open; only success closes it.
  const auto onRefused = [](const Arg& code) {
    UITool::Ui_Trip(code.toInt() == eOR_LegionExpLimit ? "军团经验不足" : "升级出错");
  };
  legions().f_LegionUpLv(f_Wait({this, onRaised}, {this, onRefused}));
}

// --- Clouds ---

void LegionClouds::onStart() {
  constexpr double kSecond = 3, kThird = 6;
  // Four clouds start together and one more follows after each of the two delays. As each finished
  // cloud adds one, the number then stays at six.
  for (const int kind : {1, 1, 2, 3}) add(kind, true);
  for (const double later : {kSecond, kThird}) after(later, {this, &LegionClouds::addAny});
}

void LegionClouds::addAny() {
  constexpr int kKinds = 3;
  add(ccMath::f_GetRand(1, kKinds + 1), false);
}

// The first ones are on their way already. The higher one is, the slower.
void LegionClouds::add(int kind, bool isFirst) {
  constexpr int kLowest = 30, kHighest = 390, kFurthest = 2000;
  constexpr float kEdge = 1300, kFastest = 25, kSlower = 5;
  const auto height = static_cast<float>(ccMath::f_GetRand(kLowest, kHighest));
  const float start = kEdge - (isFirst ? static_cast<float>(ccMath::f_GetRand(0, kFurthest)) : 0);
  // Kinds count from 1, children from 0, so Examples needs one child for each kind.
  const Handle<Node> cloud = Examples->child(kind - 1)->copyTo(node());
  cloud->active(true);
  cloud->position({start, height, 0});
  // The part of the way still to go, so that a cloud starting midway keeps its pace: from 1300 it
  // is 1, from 0 it is 0.5.
  const float share = (start + kEdge) / (2 * kEdge);
  // The whole way takes 25 at height 30 and 65 at height 230, as (230 - 30) / 5 + 25. Starting at
  // 0, the latter takes 32.5.
  Tween& flight =
      Tween::begin(*cloud, TweenKind::Position, ((height - kLowest) / kSlower + kFastest) * share,
                   {-kEdge, height, 0});
  flight.onEnd({this, [this, cloud] {
                  // The cloud may be gone already; a new one is added either way, or the sky would
                  // slowly empty.
                  if (cloud) cloud->destroy();
                  addAny();
                }});
}
