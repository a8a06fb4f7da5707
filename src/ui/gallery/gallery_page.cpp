/*
 * Fills a page with fixed samples so that the shared painters can be seen side by side. Things,
 * heroes and marks are drawn once when the page awakes, from constants and from player and card
 * objects made on the spot, each into a node that the template has to provide by name.
 */
#include "ui/gallery/gallery_page.h"

#include "cards/card_pool_dt.h"
#include "playerdata/general_player_pool.h"
#include "tables/game/game_param_const.h"
#include "ui/discount_item.h"
#include "ui/painters.h"

namespace {

using enum EM_ResourceType;

constexpr int kGuanYu = 1201;

// drawThings picks from this list by position: the first three, index 3 and index 5. A new entry
// belongs at the end, or those samples change.
const AwardList kThings = {
    {Money, eUserAttr_Sycee, 888}, {Money, eUserAttr_Money, 1'234'567},
    {CardFragment, 1300, 30},      {Good, 200, 10},
    {AwakenEquip, 2101, 3},        {Card, kGuanYu, 1},
    {Money, eUserAttr_Exp, 5000},  {Equip, 3016, 1},
    {EquipFragment, 4000, 12},     {Treasure, 5012, 1},
    {TreasureFragment, 6081, 2},   {Fashion, 1050, 1},
};

}  // namespace

void GalleryPage::f_CustomAwake() {
  drawThings();
  drawHeroes();
  drawMarks();
}

void GalleryPage::drawThings() {
  UITool::f_SetItems(f_GetObject("AllThings"), kThings);
  UITool::f_SetItems(f_GetObject("FewThings"), {kThings.begin(), kThings.begin() + 3});
  UITool::f_SetItem(f_GetObject("OnlyIcon"), kThings[5], UITool::EM_CommonItemShowType::Icon);
  // Ten of good 200 at 75 hundredths: the full price 100 becomes 75. Zero purchases keep the
  // button to buy visible.
  f_GetObject<DiscountItem>("Discount")->SetData(kThings[3], 75, 100, 75, eUserAttr_Sycee, 0);
  UITool::f_SetPrice(f_GetObject("Cheap"), {Money, eUserAttr_Money, 100});
  // A very long number to test the width of the label; it still fits a 32-bit int, whose limit is
  // 2,147,483,647.
  UITool::f_SetPrice(f_GetObject("Dear"), {Money, eUserAttr_Sycee, 2'000'000'000});
  UITool::f_SetHaveNum(f_GetObject("Enough"), {Good, 200, 5});
  UITool::f_SetHaveNum(f_GetObject("Short"), {Good, 200, 5000});
}

void GalleryPage::drawHeroes() {
  CardPoolDT card;
  card.m_iTempleteId(kGuanYu);
  // Counted from the card's own table row, so the template id has to be set first.
  card.m_iEvolveId(card.m_CardDT()->iEvolveId + 2);
  card.m_iLv = 35;
  UITool::f_SetCard(f_GetObject("Card"), card);
  BasePlayerPoolDT player;
  player.m_szName = "阿虎";
  player.m_iSex = 1001;
  player.m_iFrameId = 5;
  player.m_iLv = 60;
  UITool::f_SetPlayer(f_GetObject("Player"), player);
  UITool::f_CreateRole(f_GetObject("LeaderPoint"), GameParamConst::PlayerRoleId);
  UITool::f_CreateRole(f_GetObject("HeroPoint"), kGuanYu);
  UITool::f_CreateEffect(f_GetObject("EffectPoint"), "zhandoushengli_wupin_01");
}

void GalleryPage::drawMarks() {
  UITool::f_UpdateStarNum(f_GetObject("Stars"), 3);
  UITool::f_UpdateStarNum(f_GetObject("FewStars"), 1, 3);
  UITool::f_UpdateReddot(f_GetObject("BtnDot"), 1);
  for (int quality = 1; quality <= 7; ++quality)
    UITool::f_SetEquipEffect(f_GetObject("Lights")->child(quality - 1), quality);
}
