/*
 * Lets the player move the heroes of his card battle line-up, and shows how a card fight ended.
 * The line-up goes from the pool into the field when the page opens; on leaving, the field tells
 * who stands where, and a changed line-up goes back through the pool as a request. Neither page
 * keeps a line-up or a result of its own.
 */
#include "pvp/cardbattle/card_battle_windows.h"

#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "tables/cards/card.h"
#include "team/arrangement/cloth_field.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

CardBattlePool& pool() {
  return *pools().m_CardBattlePool;
}

}  // namespace

// --- Places ---

void CardBattleClothPage::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_ClothArrayBg");
  for (const char* button : {"BtnBlack", "BtnClose"})
    f_RegClickEvent(button, this, &CardBattleClothPage::f_OnBtnCloseClick);
}

void CardBattleClothPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  std::array<std::optional<ClothHero>, ClothField::kPlaces> heroes;
  std::ranges::transform(
      pool().ClothList(), heroes.begin(), [](const CardDT* card) -> std::optional<ClothHero> {
        // An empty place stays in the list, so a hero's index here is his place in the pool's
        // line-up.
        if (!card) return std::nullopt;
        return ClothHero{HeroLook::ofCard(*card),
                         UITool::f_GetImporentForName(card->iImportant, card->szName)};
      });
  f_GetObject<ClothField>("Field")->f_Show(heroes);
}

void CardBattleClothPage::f_OnBtnCloseClick() {
  const CardBattleCloth& before = pool().ClothList();
  CardBattleCloth cloth{};
  // Each place gets the index of the hero now standing there, as he was shown at opening. With
  // heroes 0 and 1 swapped, cloth[0] is before[1] and cloth[1] is before[0].
  std::ranges::transform(f_GetObject<ClothField>("Field")->f_GetStanding(), cloth.begin(),
                         [&](int hero) { return before.at(hero); });
  if (cloth == before) {
    UITool::Ui_Trip("阵容没变化");
    return UI_CLOSE();
  }
  // One callback serves both outcomes, as f_OnSaved tells them apart by the code.
  const ccCallback saved(this, &CardBattleClothPage::f_OnSaved);
  pool().f_SetClothArray(cloth, f_Wait(saved, saved));
}

// Refused, they stand as before.
void CardBattleClothPage::f_OnSaved(const Arg& result) {
  UITool::Ui_Trip(result.toInt() == OR_Succeed ? "设置成功"
                                               : formatted("设置失败,code:{0}", result.toInt()));
  UI_CLOSE();
  uiEvents().f_Broadcast(UIMessageDef::UI_CardBattleClothPage_UpdateCloth);
}

// --- The end of a fight ---

void CardBattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  f_ShowResult(pool().IsWon());
  f_SetText("Record", formatted("今日战绩：{0}胜{1}负", pool().WinTimes(), pool().LoseTimes()));
}
