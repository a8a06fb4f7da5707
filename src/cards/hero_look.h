// How a hero looks: ids of his figure and of his icon.
#pragma once

struct CardDT;
struct CardPoolDT;

// A card stands for its hero, whether the player owns it or it is only known by its id:
//   UITool::f_CreateRole(f_GetObject("HeroPoint"), *card);
//   UITool::f_CreateRole(f_GetObject("HeroPoint"), GameParamConst::PlayerRoleId);
struct HeroLook {
  int figure = 0, icon = 0;  // 0 = none

  HeroLook() = default;
  HeroLook(const CardPoolDT& card);  // with the dress that he wears
  // An id without a card may be a dress; PlayerRoleId is the player's leader, as he is dressed.
  HeroLook(int cardId);
  static HeroLook ofCard(const CardDT& card);
  static HeroLook ofDress(int dressId);
  static HeroLook ofModel(int modelId);  // of the role-model table

 private:
  HeroLook(int figure, int icon) : figure(figure), icon(icon) {}
};
