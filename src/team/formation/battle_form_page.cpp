/*
 * Shows a formation as a circle of points and plays the lighting of the next one. Opening the
 * page, choosing a formation and news of the player all end in UpdateGUI, which draws from the
 * pool's progress. f_Light sends the request, and its success starts f_LightSuc. From the request
 * until the circle rests, isLighting_ holds back choices and redraws. Meanwhile shining_ keeps the
 * point whose gain is untold, for either the routine or f_Leave to take.
 */
#include "team/formation/battle_form_page.h"

#include <numeric>

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/properties/role_property_tools.h"
#include "services/audio_manager.h"
#include "team/battle_form_pool.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
constexpr int kFirstPoem = 297;  // two lines for each formation
// Two lines each fill the ids 297 to 338, right up to kForAll.
constexpr int kPoems = 21;
constexpr int kForAll = 339, kNoEffect = 340, kEffect = 341, kCost = 342, kFormation = 345;
constexpr int kQuality = 346, kLit = 347, kFailed = 348;

constexpr int kFragment = 109;  // goods that light most points
// 360 / 9 = 40 degrees from one point to the next.
constexpr float kAngle = 360.0F / BattleFormPool::kPoints;

// Those that formations raise.
constexpr int kAttributes[] = {EM_RoleProperty::Atk, EM_RoleProperty::Hp, EM_RoleProperty::Def,
                               EM_RoleProperty::MDef};

BattleFormPool& pool() {
  return *pools().m_BattleFormPool;
}

std::string text(int id) {
  return CommonTools::f_GetTransLanguage(id);
}

}  // namespace

void BattleFormPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, kFragment});
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_BattleFormBg");
  UITool::f_LoadTexture(f_GetObject("TexMagic"), "UI/TextureRemove/MainMenu/TexMagic");
  f_RegClickEvent("BtnReturn", this, &BattleFormPage::f_Leave);
  f_RegClickEvent("BtnLight", this, &BattleFormPage::f_Light);
  f_RegClickEvent("BtnAddPro", this, &BattleFormPage::f_ShowAddPro);
  f_RegClickEvent("ShowAddProBlack", this, [this] { f_GetObject("AddPro")->active(false); });
  // Child 0 of the circle is position 1, so the children have to be in the order of the positions.
  for (int position = 1; position <= BattleFormPool::kPoints; ++position)
    f_RegClickEvent(f_GetObject("TexMagic")->child(position - 1), this,
                    [this, position] { f_ShowDescribe(position); });
  // BattleFormPool::onProgress broadcasts this once the new progress is stored, which is how the
  // page learns of it.
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &BattleFormPage::UpdateGUI});
}

void BattleFormPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Without one whole formation f_GetFormation would give 0, for which there is no row to show.
  if (BattleFormPool::f_GetFormations() == 0) return f_GoBack();
  // If the page was left during a lighting, the flag is still set and would block f_Choose and
  // UpdateGUI.
  isLighting_ = false;
  shining_ = nullptr;
  f_GetObject("AddPro")->active(false);
  std::vector<int> formations(BattleFormPool::f_GetFormations());
  std::iota(formations.begin(), formations.end(), 1);
  constexpr int kLine = 84, kLines = 13;
  formations_.f_Show(kLine, 1, 0, kLines, f_GetObject("BattleFormItemParent"),
                     f_GetObject("BtnBattleFormItem"), std::move(formations),
                     {this, &BattleFormPage::OnFormation});
  f_ShowCurrent();
  // The page is drawn from what is known first, and again when the query succeeds, which is at
  // once if the pool has its progress.
  pool().f_QueryBattleForm(f_Wait({this, &BattleFormPage::f_ShowCurrent}));
}

void BattleFormPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  cancelWaits();
  // The page may close within the second that the tip is shown; it must not be there at the next
  // opening.
  f_GetObject("PointTip")->active(false);
}

// --- Formations ---

void BattleFormPage::f_ShowCurrent() {
  constexpr int kSeen = 10;
  f_Choose(pool().f_GetFormation());
  // The list counts from 0, formations from 1.
  formations_.f_ViewGotoRealIdx(formation_ - 1, kSeen);
}

void BattleFormPage::f_Choose(int formation) {
  // f_LightSuc turns the circle of formation_ and compares it at the end, so it must not change
  // meanwhile.
  if (isLighting_) return;
  formation_ = formation;
  UpdateGUI();
}

void BattleFormPage::OnFormation(Node& item, const int& formation) {
  constexpr Color kOpen = Color::hex(0xffffff), kLater = Color::hex(0x86b9b6);
  const std::string name(BattleFormPool::f_GetPoint(formation, 1)->szTypeName);
  const Handle<Label> label = item.child("Name")->get<Label>();
  label->text(name);
  // Later formations differ in colour but can still be chosen; showNextPoint then offers no
  // lighting.
  label->color(formation <= pool().f_GetFormation() ? kOpen : kLater);
  item.child("Chosen")->active(formation == formation_);
  item.find("Chosen/Name")->get<Label>()->text(name);
  f_RegClickEvent(Handle<Node>(&item), this, [this, formation] { f_Choose(formation); });
}

void BattleFormPage::UpdateGUI() {
  // The news of the new progress can come while the star still shines; drawing now would turn the
  // circle too early. f_LightSuc catches up at its end.
  if (isLighting_ || !f_IsOpen()) return;
  formations_.f_UpdateView();
  const std::string name(BattleFormPool::f_GetPoint(formation_, 1)->szTypeName);
  // Formation 1 has the texts 297 and 298, formation 21 has 337 and 338, and formation 22 begins
  // again at 297.
  const int poem = kFirstPoem + (formation_ - 1) % kPoems * 2;
  f_SetText("LabelTitle", CommonTools::f_GetVerticleStr(name + text(kFormation)));
  f_SetText("LabelHint1", CommonTools::f_GetVerticleStr(text(poem)));
  f_SetText("LabelHint2", CommonTools::f_GetVerticleStr(text(poem + 1)));
  showPoints();
}

// The next point is at the top.
void BattleFormPage::showPoints() {
  const int lit = pool().f_GetLitPoints(formation_);
  const bool isWhole = lit == BattleFormPool::kPoints;
  const Handle<Node> circle = f_GetObject("TexMagic");
  // With 3 points lit the circle turns by -120 degrees, which brings child 3, the fourth point, to
  // the top.
  circle->rotation({0, 0, -kAngle * static_cast<float>(lit)});
  for (int i = 0; i < BattleFormPool::kPoints; ++i) {
    circle->child(i)->child("Lit")->active(i < lit);
    circle->child(i)->child("Next")->active(i == lit);
  }
  f_GetObject<Slider>("SliderPoints")
      ->value(static_cast<float>(lit) / static_cast<float>(BattleFormPool::kPoints));
  f_SetText("LabelPoints", formatted("{0}/{1}", lit, BattleFormPool::kPoints));
  f_GetObject("Need")->active(!isWhole);
  f_GetObject("Whole")->active(isWhole);
  // Here lit is at most 8, so lit + 1 is a position of the formation, and its row exists because
  // f_GetFormations counts whole formations only.
  isWhole ? showWhole() : showNextPoint(*BattleFormPool::f_GetPoint(formation_, lit + 1));
}

void BattleFormPage::showNextPoint(const BattleFormationsDT& point) {
  f_SetText("LabelLightEffect", text(kEffect) + "\n" + std::string(point.szDescribe));
  const ResourceCommonDT cost{EM_ResourceType::Good, point.iActivePorpID, point.iActivePorpCount};
  f_SetText("LabelNeed", text(kCost));
  UITool::f_SetItem(f_GetObject("NeedGoods"), cost, UITool::EM_CommonItemShowType::Icon);
  UITool::f_SetHaveNum(f_GetObject("LabelNeedNum"), cost);
  // Both pointers come from the same table, so one address means one row. The first point of a
  // later formation is not the pool's next and gets the waiting button.
  const bool isNext = &point == pool().f_GetNext();
  f_GetObject("BtnLight")->active(isNext);
  f_GetObject("BtnWaitLight")->active(!isNext);
}

void BattleFormPage::showWhole() {
  // The table tool sums up from the first point, so a formation's own share is a difference: for
  // formation 2, the sum at 18 less that at 9.
  const int last = formation_ * BattleFormPool::kPoints;
  const RoleProperty gives =
      RolePropertyTools::f_GetDestinyAddProperty(last) -
      RolePropertyTools::f_GetDestinyAddProperty(last - BattleFormPool::kPoints);
  std::string lines;
  for (const int attribute : kAttributes)
    lines += (lines.empty() ? "" : "\n") + text(kForAll) + UITool::f_GetProName(attribute) + ":+" +
             std::to_string(gives.f_GetProperty(attribute));
  f_SetText("LabelLightEffect", lines);
}

void BattleFormPage::f_ShowDescribe(int position) {
  constexpr double kShown = 1;
  const std::string_view describe = BattleFormPool::f_GetPoint(formation_, position)->szDescribe;
  const Handle<Node> tip = f_GetObject("PointTip");
  tip->active(true);
  tip->worldPosition(f_GetObject("TexMagic")->child(position - 1)->worldPosition());
  tip->getBelow<Label>()->text(describe.empty() ? text(kNoEffect) : std::string(describe));
  // Otherwise the wait of an earlier tap would hide this tip before its second is over.
  cancel(hiding_);
  hiding_ = after(kShown, {this, [tip] { tip->active(false); }});
}

void BattleFormPage::f_ShowAddPro() {
  const RoleProperty all = RolePropertyTools::f_GetDestinyAddProperty(pool().iDestinyProgress());
  f_GetObject("AddPro")->active(true);
  // The labels carry the property's number in their names, so the layout needs one for each of
  // kAttributes.
  for (const int attribute : kAttributes)
    f_GetObject<Label>(formatted("AddPro{0}", attribute))
        ->text(formatted("+{0}", all.f_GetProperty(attribute)));
}

// --- Lighting ---

void BattleFormPage::f_Light() {
  const BattleFormationsDT* next = pool().f_GetNext();
  // The flag also stops a second tap while the first request is under way.
  if (isLighting_ || !next) return;
  if (!UITool::f_HasAll(*this, {UITool::f_Cost({EM_ResourceType::Good, next->iActivePorpID,
                                                next->iActivePorpCount})}))
    return;
  isLighting_ = true;
  // Emptied before asking, so that f_TellGain does not show goods from an earlier occasion.
  pools().m_AwardPool->m_GetLoginAward.clear();
  // The row is captured now, because the pool may have moved on to the following point by the time
  // of success.
  const auto succeed = [this, next] {
    shining_ = next;
    run(f_LightSuc(*next));
  };
  const auto fail = [this] {
    isLighting_ = false;
    UITool::Ui_Trip(kFailed);
  };
  pool().f_BattleForm(f_Wait({this, succeed}, ccCallback(this, fail)));
}

// The point shines up, then the circle turns on to the next one.
Routine BattleFormPage::f_LightSuc(const BattleFormationsDT& point) {
  constexpr double kShining = 1.7;
  constexpr float kTurn = 0.45F;
  Node& circle = *f_GetObject("TexMagic");
  const Handle<Node> star = circle.child(point.iPosition - 1);
  audioManager().f_PlayAudioEffect(AudioEffectType::BattleFormLight);
  UITool::f_CreateEffect(star, "ztdl_dianliang_01", {.life = 2.5F});
  star->child("Lit")->active(true);
  co_await seconds(kShining);
  // Taking the point clears it, so f_Leave cannot tell it again. The routine must not resume after
  // f_Leave has taken it, as it is dereferenced here.
  f_TellGain(*std::exchange(shining_, nullptr));
  // Position 3 ends at -120 degrees, just where showPoints puts the circle with 3 lit, so the
  // redraw does not jump.
  Tween::begin(circle, TweenKind::Rotation, kTurn,
               {0, 0, -kAngle * static_cast<float>(point.iPosition)});
  co_await seconds(kTurn);
  // Cleared before the redraw, since both ways below return early while it is set.
  isLighting_ = false;
  // After the ninth point f_GetFormation is already 2, so the page moves on from formation 1. In
  // the last formation it stays the same, and UpdateGUI shows that one as whole.
  const bool isWhole = formation_ != pool().f_GetFormation();
  isWhole ? f_ShowCurrent() : UpdateGUI();
}

// Who does not wait for the light hears at once what it brings.
void BattleFormPage::f_Leave() {
  f_GoBack();
  // Empty while the request is still unanswered and after the gain has been told; nothing is said
  // then.
  if (shining_) f_TellGain(*std::exchange(shining_, nullptr));
}

// A quality comes before goods. A row that promises goods of which none have arrived gets the
// plain message.
void BattleFormPage::f_TellGain(const BattleFormationsDT& point) {
  const AwardList& gained = pools().m_AwardPool->m_GetLoginAward;
  if (point.iRoleQuality != 0) {
    UITool::Ui_Trip(kQuality, UITool::f_GetImportantColorName(point.iRoleQuality));
    uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
  } else if ((point.iPropID != 0 || point.iDropID != 0) && !gained.empty()) {
    ccUIManage::f_Open(GainAwardShowParam{gained});
  } else {
    UITool::Ui_Trip(kLit);
  }
}
