/*
 * Shows the circle of tactics, lets the player drag one to a hero, and studies the next one for
 * tokens. The pool holds the data; the page draws what it has on opening, asks for the rest and
 * draws again when the answer or a broadcast comes. A drag ends in f_SetSkill, which hands the
 * changed set to the pool. A study goes from Btn_Study through the server to StudySuc, which plays
 * the effects and turns the circle. Meanwhile isStudying_ keeps broadcasts from redrawing the
 * circle early, and isTurning_ blocks dragging and the close button.
 */
#include "dungeon/training/tactical_page.h"

#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "framework/game/events.h"
#include "playerdata/base_goods_pool.h"
#include "tables/dungeon/tactical.h"
#include "team/cloth_array_data.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using Pool = TariningAndTacticalPool;

constexpr int kAllStudied = 1634, kTooFewTokens = 1635, kStudyFailed = 1636;  // texts
// With ten tactics this is 36 degrees.
constexpr float kAngle = 360.0F / Pool::kTactics;  // from one tactic to the next

Pool& pool() {
  return *pools().m_TariningAndTacticalPool;
}

// How many of the ten have been studied at least once.
int known() {
  // Studies go round the ten in turn, so maxFormatId grows past ten: 7 studies give 7 known
  // tactics, 23 give 10.
  return std::min(pool().m_TacticalInfo().maxFormatId, Pool::kTactics);
}

// The text is empty when the pool has no studied row for the tactic.
std::string gainOf(int tactic) {
  const TacticalDT* row = pool().f_GetTactical(tactic);
  return row ? formatted("{0}+{1}", UITool::f_GetProName(row->iProId),
                         UITool::f_GetPercentagePro(row->iProId, row->iProNum))
             : "";
}

// Of the line-up, for a place in the fight.
EM_FormationPos positionAt(int place) {
  return pools().m_ClosethArrayData->m_aClothArrayTeamPoolID().at(place);
}

void setIcon(const Handle<Node>& icon, int tactic) {
  icon->get<Sprite>()->sprite("Tactical_" + std::to_string(tactic));
}

}  // namespace

// --- One tactic ---

void TacticalItem::f_Show(int tactic) {
  // Rows are numbered by study, so rows 1 to 10 are the first studies of the ten tactics. That row
  // is enough for the name; the level comes from the pool.
  const TacticalDT* row = tables().m_TacticalSC.f_GetSC(tactic);
  node().active(true);
  setIcon(SkillIcon, tactic);
  SkillName->text(row ? formatted("{0}\nLv.{1}", row->szSkillName, pool().f_GetTacticalLv(tactic))
                      : "");
}

void TacticalItem::f_ShowDesc(const std::string& desc) {
  constexpr double kShown = 1;
  SkillDesc->active(true);
  SkillLabel->text(desc);
  hiding_ = after(kShown, {this, &TacticalItem::f_HideDesc});
}

// This serves both the timer and callers that hide the text early. Cancelling the wait keeps an
// old timer from cutting short a text shown later.
void TacticalItem::f_HideDesc() {
  cancel(hiding_);
  SkillDesc->active(false);
}

// --- The page ---

void TacticalPage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("Bg"), "UI/TextureRemove/Tarining/Texture_TacticalBg");
  UITool::f_LoadTexture(f_GetObject("In"), "UI/TextureRemove/Tarining/Texture_TacticalIn");
  UITool::f_LoadTexture(f_GetObject("CricleOut"), "UI/TextureRemove/Tarining/Texture_TacticalOut");
  UITool::f_CreateEffect(f_GetObject("CricleEffectParent"), "fazhen_guangquan_01");
  f_RegClickEvent("Btn_Study", this, &TacticalPage::Btn_Study);
  f_RegClickEvent("Btn_Close", this, [this] {
    if (!isTurning_) f_GoBack();
  });
  // Tactics count from 1 and items_ from 0, hence the tactic - 1 wherever items_ is read. The
  // items must be added in this order.
  for (int tactic = 1; tactic <= Pool::kTactics; ++tactic) {
    const Handle<Node> item =
        f_GetObject("SkillItem")
            ->copyTo(*f_GetObject("SkillItemParent"), "SkillItem" + std::to_string(tactic));
    items_.push_back(item->get<TacticalItem>());
    f_RegPressEvent(item, this, [this, tactic](Node& touched, const Arg& isPressed) {
      Btn_Drag(touched, isPressed.toBool(), tactic);
    });
  }
  for (int place = 0; place < f_GetObject("CardParent")->childCount(); ++place)
    f_RegClickEvent(f_GetObject("CardParent")->child(place)->child("Card"), this,
                    [this, place] { Btn_OpenTeam(place); });
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &TacticalPage::UpdateGUI});
}

void TacticalPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("Btn_Study"), {EM_ReddotMsgType::TacticalStdySkill});
}

void TacticalPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::TacticalStdySkill);
}

void TacticalPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // A study may have been under way when the page was last closed. A flag left over from it would
  // make Btn_Study or Btn_Drag ignore the player.
  isStudying_ = isTurning_ = false;
  UpdateMain();
  pool().f_TacticalSendInfo(f_Wait({this, &TacticalPage::UpdateMain}));
}

void TacticalPage::UpdateMain() {
  UpdateCardSkill();
  UpdateGoods();
  UpdateCricleOut();
}

// There may be news of a study whose result was lost with the line.
void TacticalPage::UpdateGUI() {
  UpdateCardSkill();
  // During a study the goods and the circle belong to StudySuc, which updates them in step with
  // its effects. Drawn here, the new tactic would appear before the circle has turned.
  if (isStudying_) return;
  UpdateGoods();
  // A change of heroes is broadcast too. Redrawing the circle for it would set an item that is
  // gliding back from a drag to its place at once and hide its description.
  if (shownStudies_ != pool().m_TacticalInfo().maxFormatId) UpdateCricleOut();
}

void TacticalPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  UpdateMain();
}

void TacticalPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  cancelWaits();
  for (const Handle<TacticalItem>& item : items_) item->f_HideDesc();
}

void TacticalPage::f_Update() {
  // The items do not turn with the circle by themselves; they are set to its moving points on each
  // update.
  if (isTurning_) placeItems();
}

// --- Heroes ---

void TacticalPage::UpdateCardSkill() {
  // One index runs through three lists: the children of CardParent, the places of the line-up and
  // the tactics of the pool. A place without a hero shows no tactic, even if one is stored for it.
  const Pool::Places& tactics = pool().f_GetTacticals();
  for (int place = 0; place < std::ssize(tactics); ++place) {
    const Handle<Node> object = f_GetObject("CardParent")->child(place);
    const auto hero = pools().m_TeamPool->f_GetFormationPosCardPoolDT(positionAt(place));
    const TacticalDT* tactic = hero ? tables().m_TacticalSC.f_GetSC(tactics.at(place)) : nullptr;
    object->child("Card")->active(hero != nullptr);
    object->child("NoCard")->active(hero == nullptr);
    if (hero) UITool::f_SetCard(object->child("Card"), *hero);
    const Handle<Node> skill = object->child("SkillBg");
    skill->child("SkillIcon")->active(tactic != nullptr);
    skill->child("SkillName")->active(tactic != nullptr);
    if (!tactic) continue;
    setIcon(skill->child("SkillIcon"), tactic->iSkillType);
    setText(skill, "SkillName", tactic->szSkillName);
  }
}

void TacticalPage::Btn_OpenTeam(int place) {
  UITool::f_GotoPage(*this, "LineUpPage", positionAt(place));
}

int TacticalPage::f_GetSkillPos(const Node& item) const {
  constexpr float kReach = 80;
  const std::vector<Handle<Node>> heroes = f_GetObject("CardParent")->children();
  for (int place = 0; place < std::ssize(heroes); ++place) {
    const Handle<Node>& object = heroes[place];
    // Distance is measured in world space, since the item and the heroes have different parents,
    // and depth is left out. Places without a hero are passed over, and the first one within reach
    // is taken.
    const Vec2 way = object->child("SkillBg")->worldPosition().xy() - item.worldPosition().xy();
    if (object->child("Card")->active() && std::hypot(way.x, way.y) < kReach) return place;
  }
  return kNone;
}

// It serves one hero at most. The server is told at once: however the page is left, they keep it.
void TacticalPage::f_SetSkill(int place, int tactic) {
  // The work is done on a copy, so that it can be compared with the present set. Dropping tactic 5
  // on place 1 of {3,0,5,0,0,0} first clears it to {3,0,0,0,0,0}, then gives {3,5,0,0,0,0}.
  // Dropped on the hero who has it already, it leaves the set equal and nothing is sent.
  Pool::Places tactics = pool().f_GetTacticals();
  std::ranges::replace(tactics, static_cast<uint8_t>(tactic), uint8_t{0});
  tactics.at(place) = static_cast<uint8_t>(tactic);
  if (tactics == pool().f_GetTacticals()) return;
  pool().f_TacticalAppCard(tactics, f_Wait({this, [tactic] { UITool::Ui_Trip(gainOf(tactic)); }}));
}

// --- The circle ---

// The one that was studied last is at the top.
void TacticalPage::UpdateCricleOut() {
  // One study needs no turn, and neither does none, thanks to the max. After 13 studies it is 12 %
  // 10 = 2 turns, or -72 degrees, which brings tactic 3 to the top.
  const int turns = std::max(pool().m_TacticalInfo().maxFormatId - 1, 0) % Pool::kTactics;
  f_GetObject("CricleOut")->rotation({0, 0, -kAngle * static_cast<float>(turns)});
  for (int tactic = 1; tactic <= Pool::kTactics; ++tactic) {
    items_[tactic - 1]->f_HideDesc();
    items_[tactic - 1]->node().active(false);
  }
  UpdateSkill();
}

void TacticalPage::UpdateSkill() {
  // UpdateGUI compares this number with the pool's to see whether the circle is out of date.
  shownStudies_ = pool().m_TacticalInfo().maxFormatId;
  for (int tactic = 1; tactic <= known(); ++tactic) items_[tactic - 1]->f_Show(tactic);
  placeItems();
}

void TacticalPage::placeItems() {
  for (int tactic = 1; tactic <= Pool::kTactics; ++tactic)
    items_[tactic - 1]->node().position(pointOf(tactic));
}

Vec3 TacticalPage::pointOf(int tactic) const {
  // The children of CricleOut mark the points, in the order of the tactics. Going through world
  // space takes in the circle's present rotation.
  return f_GetObject("SkillItemParent")
      ->toLocal(f_GetObject("CricleOut")->child(tactic - 1)->worldPosition());
}

void TacticalPage::Btn_Drag(Node& item, bool isPressed, int tactic) {
  constexpr float kWayBack = 0.2F;
  if (isTurning_) return;
  const Handle<TacticalItem> widget = items_[tactic - 1];
  if (isPressed) {
    if (!widget->f_IsDescShown()) widget->f_ShowDesc(gainOf(tactic));
    return;
  }
  // The place is looked up before the way back begins, while the item is still where the player
  // let go of it.
  const int place = f_GetSkillPos(item);
  Tween::begin(item, TweenKind::Position, kWayBack, pointOf(tactic));
  if (place != kNone) f_SetSkill(place, tactic);
}

// --- Studies ---

void TacticalPage::UpdateGoods() {
  const int have = pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(Pool::TacticalGoodsId);
  UITool::f_SetItem(f_GetObject("TacticalGoods"),
                    {EM_ResourceType::Good, Pool::TacticalGoodsId, have},
                    UITool::EM_CommonItemShowType::Icon);
  // There is no price once all is studied, so a plain 0 stands in place of the count.
  const TacticalDT* next = pool().f_GetNextStudy();
  if (next)
    UITool::f_SetHaveNum(f_GetObject("GoodsNum"), have, next->iNeedConsume);
  else
    f_SetText("GoodsNum", "0");
}

void TacticalPage::Btn_Study() {
  if (isStudying_) return;
  const TacticalDT* next = pool().f_GetNextStudy();
  if (!next) return UITool::Ui_Trip(kAllStudied);
  if (pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(Pool::TacticalGoodsId) < next->iNeedConsume)
    return UITool::Ui_Trip(kTooFewTokens);
  // Set before the request goes out, this stops a second tap from paying twice and holds back
  // UpdateGUI when the new count arrives. It is cleared in onFail or near the end of StudySuc.
  isStudying_ = true;
  const auto onFail = [this](const Arg& code) {
    isStudying_ = false;
    UITool::Ui_Trip(UITool::f_GetFailure(kStudyFailed, code.toInt()));
  };
  pool().f_TacticalStudy(f_Wait({this, [this] { run(StudySuc()); }}, {this, onFail}));
}

// What has been learned shines up, then the circle turns on to it.
Routine TacticalPage::StudySuc() {
  constexpr double kLearning = 0.96;
  constexpr float kTurn = 0.6F;
  pools().m_ReddotMessagePool->f_MsgSubtract(EM_ReddotMsgType::TacticalStdySkill);
  UITool::f_CreateEffect(f_GetObject("Effect"), "zhenfa_xuexi_01", {.life = 3});
  co_await seconds(kLearning);
  UITool::f_CreateEffect(f_GetObject("Effect"), "fazhen_fangkuang_01", {.life = 1});
  UpdateGoods();
  const int studies = pool().m_TacticalInfo().maxFormatId;
  // The first tactic is at the top already. Later studies turn the circle by one step from where
  // it stands, which ends at the angle UpdateCricleOut would set.
  if (studies > 1) {
    isTurning_ = true;
    Node& circle = *f_GetObject("CricleOut");
    Tween::begin(circle, TweenKind::Rotation, kTurn, {0, 0, circle.rotation().z - kAngle});
    co_await seconds(kTurn);
  }
  // The flags are cleared first, then UpdateSkill shows the new tactic and sets the items to the
  // circle's final points, as f_Update no longer does so.
  isStudying_ = isTurning_ = false;
  UpdateSkill();
  // After 12 studies this is items_[1], the item of tactic 2.
  UITool::f_CreateEffect(&items_[(studies - 1) % Pool::kTactics]->node(), "fazhen_yuankuang_01",
                         {.life = 2});
}
