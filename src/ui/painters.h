// Draws what the game shows on every other page: things, heroes, players, prices, stars, effects.
#pragma once

#include <string>
#include <string_view>

#include "cards/hero_look.h"
#include "engine/scene/node.h"
#include "engine/ui/figure.h"
#include "playerdata/award.h"
#include "playerdata/award_box.h"

struct BasePlayerPoolDT;

// Each one fills a template of assets/UI/Common, or those of its parts that an object has. Called
// again, it shows something else.
//
//   <include path="UI/Common/ItemCell" name="Cell" pos="-400 0"/>
//   <include path="UI/Common/Price" name="Price" pos="220 0"/>
//
//   using enum EM_ResourceType;
//   void ShopPage::OnGoods(Node& row, const ShopGoodsDT& goods) {
//     UITool::f_SetItem(row.child("Cell"), {Good, goods.iTempId, goods.iNum});
//     UITool::f_SetPrice(row.child("Price"), {Money, eUserAttr_Sycee, goods.iCost});
//   }
namespace UITool {

enum class EM_CommonItemShowType { All, Icon };  // Icon = without name and number

// --- Things ---
// ItemCell, or ItemHead for all that there is to say. A tap on it tells more, unless the page has
// registered a click there.
void f_SetItem(const Handle<Node>& cell, const ResourceCommonDT& thing,
               EM_CommonItemShowType show = EM_CommonItemShowType::All);
// AwardList.
void f_SetItems(const Handle<Node>& list, const AwardList& things,
                EM_CommonItemShowType show = EM_CommonItemShowType::All);
// A short glitter on each thing of an AwardList.
void f_ShowItemsEffect(const Handle<Node>& list);
// Box: a chest, with the stars, the stage or the points that it needs.
void f_SetBox(const Handle<Node>& box, EM_BoxType type, EM_BoxGetState state,
              const std::string& need, bool hasEffect = false);
// Price: red when the player has less.
void f_SetPrice(const Handle<Node>& price, const ResourceCommonDT& cost);
// The same for what he gets.
void f_SetIncome(const Handle<Node>& price, const ResourceCommonDT& income);
// "12/20" on a label, red when it is not enough. Tells whether it is.
bool f_SetHaveNum(const Handle<Node>& label, const ResourceCommonDT& need);
bool f_SetHaveNum(const Handle<Node>& label, int have, int need);  // not all that he has may count

// --- Heroes and players ---
// HeroCell. A hero has his breakthroughs behind his name: "关羽+3".
void f_SetCard(const Handle<Node>& cell, const CardPoolDT& card);
void f_SetPlayer(const Handle<Node>& cell, const BasePlayerPoolDT& player);
// The place of a RankRow, from 1: a medal for the first three; 0 = not ranked.
void f_SetRank(const Handle<Node>& row, int rank);
// The figure of a hero, who stands with his feet on the point; its scale says how large he is: 150
// makes him 300 high. He takes the place of the one who stood there.
Handle<Figure> f_CreateRole(const Handle<Node>& point, const HeroLook& hero, int order = 0);
void f_DestroyRole(const Handle<Node>& point);

// --- Marks ---
// The object's children are the stars. With "shown" there are only so many.
void f_UpdateStarNum(const Handle<Node>& stars, int lit, int shown = 0);
// A red dot at the upper right corner of a button, while something waits behind it.
void f_UpdateReddot(const Handle<Node>& button, int count);

// --- Effects; none when the point has gone meanwhile ---
struct EffectPlace {
  float life = 0;  // seconds; 0 = until somebody destroys it
  float scale = 1;
  Vec2 position = {};
};
Handle<Effect> f_CreateEffect(const Handle<Node>& point, std::string_view name,
                              const EffectPlace& place = {});
// The light that runs around the frame of something good; quality 0 puts it out.
void f_SetEquipEffect(const Handle<Node>& cell, int quality);

// --- Single pictures ---
// Names for sprites: of an icon, and of a kind of money as prices name it.
std::string f_GetIconSprite(int iconId);
std::string f_GetDungeonSprite(int iconId);  // of a chapter; 0 = the picture that all share
std::string f_GetMoneySpriteName(int money);
// The icon of a thing; fragments are marked as such.
void f_SetIconSprite(const Handle<Node>& sprite, EM_ResourceType type, int id);
// A large picture, loaded when its page is first opened.
void f_LoadTexture(const Handle<Node>& texture, const std::string& path);

}  // namespace UITool
