/*
 * Shows one land in the panel that fits its state and changes the panel when the state does.
 * UI_OPEN checks the land and keeps the parameter; UpdateGUI, also called by the patrol event,
 * then either refreshes the current panel or closes it and shows another. f_Update passes each
 * tick to the panel for its countdown.
 */
#include "challenges/patrol/land/patrol_land_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kNoLand = 878;  // text of the translation table
constexpr int kRoleOrder = 10;
constexpr const char* kPanels[] = {"CanAttackPanel", "CanPatrolPanel", "PatrolingPanel"};

// On a friend's land there is nothing to do but to watch, and to help.
const char* panelOf(const PatrolPoolDT& patrol, const PatrolLandNode& land) {
  const bool isSelf = patrol.m_bIsSelf();
  if (isSelf && land.m_State == EM_PatrolState::CanAttack) return "CanAttackPanel";
  if (isSelf && land.m_State == EM_PatrolState::CanPatrol) return "CanPatrolPanel";
  // Takes what is left over: a friend's land in whatever state, and an own land in neither of the
  // two states above.
  return "PatrolingPanel";
}

}  // namespace

// --- What the panels share ---

void PatrolLandPanel::f_Show(const PatrolLandPageParam& land) {
  // Comes first, because patrol() and land() read land_, and f_Start uses them at once.
  land_ = land;
  f_Open();
  f_Start();
}

void PatrolLandPanel::f_Write(std::string_view label, const std::string& text) const {
  object<Label>(label)->text(text);
}

void PatrolLandPanel::f_SetRole(const HeroLook& look) const {
  UITool::f_CreateRole(object("RoleParent"), look, kRoleOrder);
}

// --- The page ---

void PatrolLandPage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("TexPatrolLandBg"),
                        "UI/TextureRemove/Challenge/Texture_PatrolLandBg");
  WindowPage::f_CustomAwake();
  for (const char* panel : kPanels) f_GetObject<PatrolLandPanel>(panel)->f_Init(*this);
  uiEvents().f_AddListener(UIMessageDef::UI_PATROLEVENT_UPDATE, {this, &PatrolLandPage::UpdateGUI});
}

void PatrolLandPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<PatrolLandPageParam>();
  const PatrolLandNode* land =
      param_ && param_->patrol ? param_->patrol->f_GetPatrolLandNode(param_->landId) : nullptr;
  if (!land) {
    // Without the parameter UpdateGUI returns early, so an unknown land is never looked up again.
    param_ = nullptr;
    return MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(kNoLand));
  }
  f_SetText("LandName", land->m_Template->szName);
  f_GetObject<Sprite>("LandIcon")->sprite(land->f_GetIcon());
  UpdateGUI();
}

void PatrolLandPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  if (panel_) panel_->f_Close();
  // Forgetting the panel makes the next opening go through f_Show and f_Start, where a mere
  // refresh would keep the former choices.
  panel_ = nullptr;
}

void PatrolLandPage::f_Update() {
  if (panel_) panel_->f_UpdateTime();
}

void PatrolLandPage::UpdateGUI() {
  if (!param_ || !f_IsOpen()) return;
  const auto panel = f_GetObject<PatrolLandPanel>(
      panelOf(*param_->patrol, *param_->patrol->f_GetPatrolLandNode(param_->landId)));
  // A panel that stays is not started again. A hero chosen in CanPatrolPanel thus survives an
  // event that leaves the land's state alone.
  if (panel == panel_) return panel->f_Refresh();
  if (panel_) panel_->f_Close();
  panel_ = panel;
  panel->f_Show(*param_);
}
