/*
 * Shows the line-up's heroes on the field and commits every move the player makes. UpdateGUI takes
 * the array from CheckClothArray, keeps it in heroes_ and hands the field the matching cards. When
 * the field reports a move, f_Save translates its indices back through heroes_, so both have to be
 * set together.
 */
#include "team/arrangement/cloth_array_page.h"

#include "framework/game/events.h"
#include "team/arrangement/cloth_field.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

void ClothArrayPage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_ClothArrayBg");
  for (const char* button : {"BtnBlack", "BtnClose"})
    f_RegClickEvent(button, this, &ClothArrayPage::f_Leave);
  f_GetObject<ClothField>("Field")->f_OnMoved({this, &ClothArrayPage::f_Save});
}

void ClothArrayPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
}

void ClothArrayPage::UpdateGUI() {
  heroes_ = pools().m_ClosethArrayData->CheckClothArray();
  std::array<std::optional<ClothHero>, ClothField::kPlaces> shown;
  std::ranges::transform(heroes_, shown.begin(), [](auto position) -> std::optional<ClothHero> {
    const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(position);
    // A position without a card leaves its place on the field empty.
    if (!card) return std::nullopt;
    return ClothHero{*card, UITool::f_GetCardName(*card)};
  });
  f_GetObject<ClothField>("Field")->f_Show(shown);
}

// Refused, they stand as before.
void ClothArrayPage::f_Save() {
  const auto fail = [this](const Arg& code) {
    UITool::Ui_Trip("布阵没有保存，" + UITool::f_GetError(code.toInt()));
    UpdateGUI();
  };
  ClothArrayData::Array array;
  // Each number is an index into heroes_: a standing of 1, 0, 2, 3, 4, 5 swaps the first two
  // entries and leaves the others.
  std::ranges::transform(f_GetObject<ClothField>("Field")->f_GetStanding(), array.begin(),
                         [this](int hero) { return heroes_.at(hero); });
  pools().m_ClosethArrayData->CommitData(array, UITool::f_Wait({}, {this, fail}));
}

void ClothArrayPage::f_Leave() {
  UI_CLOSE();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
}
