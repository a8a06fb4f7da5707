/*
 * Paints game data onto nodes: items, boxes, prices, cards, players, ranks, stars, figures and
 * effects. The painters find the parts of a cell by child name, and fillText and setSprite skip a
 * part that is absent, so one painter serves cells of different make. Icons given by number go
 * through f_GetIconSprite, which finds the atlas for them. Cells may be painted again, so a
 * painter empties what does not apply, and things added at run time get a fixed name by which the
 * next call finds them.
 */
#include "ui/painters.h"

#include "cards/card_pool_dt.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_commands.h"
#include "framework/ui/ui_event_listener.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/have_num.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/resource_info.h"
#include "services/resource_manager.h"
#include "tables/game/png_atlas.h"
#include "ui/first_use.h"
#include "ui/lists/grid_util.h"
#include "ui/texts/texts.h"

namespace {

constexpr const char* kTooLittle = "[cf3a26]{0}[-]";
constexpr const char* kGained = "[FFF700FF]（+{0}）";

// Goods that are not here show their own icon.
constexpr std::pair<int, const char*> kMoneySprites[] = {
    {eUserAttr_Sycee, "Icon_Sycee"},
    {eUserAttr_Money, "Icon_Money"},
    {eUserAttr_Gold, "Icon_Gold"},
    {eUserAttr_GodSoul, "Icon_GodSoul"},
    {eUserAttr_Fame, "Icon_Fame"},
    {eUserAttr_BattleFeat, "Icon_BattleFeat"},
    {eUserAttr_GeneralSoul, "Icon_GeneralSoul"},
    {eUserAttr_Prestige, "Icon_Prestige"},
    {eUserAttr_Vigor, "Icon_Vigor"},
    {eUserAttr_Energy, "Icon_Energy"},
    {eUserAttr_CrusadeToken, "Icon_CrusadeToken"},
    {eUserAttr_LegionContribution, "Icon_LegionContribution"},
    {eUserAttr_CrossServerScore, "Icon_CrossServerScore"},
    {109, "Icon_FormFragment"},
    {110, "Icon_EquipElite"},
    {111, "Icon_BattleToken"},
    {203, "Icon_FreshObj"},
    {206, "Icon_NorAd"},
    {207, "Icon_GenAd"},
};

// Parts that an object lacks are not drawn.
void fillText(const Handle<Node>& cell, std::string_view part, std::string text) {
  if (const Handle<Node> label = cell->child(part)) label->get<Label>()->text(std::move(text));
}

void setSprite(const Handle<Node>& cell, std::string_view part, std::string name) {
  if (const Handle<Node> sprite = cell->child(part)) sprite->get<Sprite>()->sprite(std::move(name));
}

void setNameAndFrame(const Handle<Node>& cell, int quality, std::string name) {
  fillText(cell, "Name", std::move(name));
  setSprite(cell, "Border", UITool::f_GetImporentCase(quality));
}

// An amount below 1 gives an empty text. Experience has its bonus added in brackets, but only if
// the formula yields one.
std::string numText(const ResourceCommonDT& thing) {
  if (thing.mResourceNum < 1) return "";
  std::string num = UITool::f_CountToChineseStr(thing.mResourceNum);
  const bool isExp = thing.isSame(EM_ResourceType::Money, eUserAttr_Exp);
  const int bonus = isExp ? GameFormula::f_Exp2AddExp(thing.mResourceNum) : 0;
  return bonus > 0 ? num + formatted(kGained, bonus) : num;
}

std::string haveText(const ResourceCommonDT& thing) {
  const int have = f_GetResourceHaveNum(thing.mResourceType, thing.mResourceId);
  return formatted("拥有：{0}", UITool::f_GetMoney(have));
}

std::string descText(const ResourceCommonDT& thing, const std::string& desc) {
  const std::string later = UITool::f_GetFirstUse(thing);
  return later.empty() ? desc : desc + "（" + later + "）";
}

// What a tap does where the page has registered nothing else.
void tellMore(const Handle<Node>& cell, const ResourceCommonDT& thing) {
  ccUIEventListener& tap = ccUIEventListener::Get(*cell);
  tap.m_strRecvMonoName = "ResourceCommonItemDetailPage";
  tap.m_strMsgType = BaseUIMessageDef::UI_OPEN;
  // The tap comes later than this call, so it gets a copy of its own and does not depend on the
  // caller's object.
  tap.m_oData = std::make_shared<ResourceCommonDT>(thing);
}

constexpr const char* kRole = "Model";
constexpr const char* kReddot = "Reddot";

// All a little smaller, where else only a narrow strip of the last thing could be seen.
void shrinkToFit(Node& things, std::size_t count, const ScrollView& view) {
  constexpr float kSmallest = 0.8F;
  // Back to full size first, or the bounds measured below would include the scale of an earlier
  // call.
  things.scale(1);
  const float seen = view.node().get<Panel>()->clipSize().x;
  const float all = view.contentBounds().width(), one = all / static_cast<float>(count);
  // Widens the view to a whole number of things. With 500 in sight and 8 things over 960, one
  // takes 120; 500 / 120 rounds up to 5, which need 600, so the share is 500 / 600 = 0.83 and five
  // fit. The min covers lists shorter than that. The count must not be 0.
  const float share = seen / std::min(all, std::ceil(seen / one) * one);
  // With 370 in sight and things of 120, four would need 480; that share of 0.77 is too small, so
  // the size stays 1. A share above 1 means that all fit, and nothing is enlarged.
  if (share >= kSmallest) things.scale(std::min(share, 1.0F));
}

}  // namespace

void UITool::f_SetItem(const Handle<Node>& cell, const ResourceCommonDT& thing,
                       EM_CommonItemShowType show) {
  const ResourceInfo info = f_GetResourceInfo(thing.mResourceType, thing.mResourceId);
  const bool isWhole = show == EM_CommonItemShowType::All;
  setNameAndFrame(cell, info.quality, isWhole ? f_GetImporentForName(info.quality, info.name) : "");
  // Emptied rather than left alone, so that a cell painted before does not keep its old number.
  fillText(cell, "Num", isWhole ? numText(thing) : "");
  if (const Handle<Node> icon = cell->child("Icon"))
    f_SetIconSprite(icon, thing.mResourceType, thing.mResourceId);
  // fillText would skip a missing part anyway; the check here saves working out the text for it.
  if (cell->child("Have")) fillText(cell, "Have", haveText(thing));
  if (cell->child("Desc")) fillText(cell, "Desc", descText(thing, info.desc));
  tellMore(cell, thing);
}

void UITool::f_SetItems(const Handle<Node>& list, const AwardList& things,
                        EM_CommonItemShowType show) {
  GridUtil::f_SetGridView(
      list->child("Grid"), list->child("Item"), things,
      {[show](Node& cell, const ResourceCommonDT& thing) { f_SetItem(&cell, thing, show); }});
  if (const Handle<Node> more = list->child("More")) more->active(false);  // it is no thing
  const Handle<ScrollView> view = list->get<ScrollView>();
  // shrinkToFit divides by the count, so an empty list must not reach it.
  if (!things.empty()) shrinkToFit(*list->child("Grid"), things.size(), *view);
  // Asked after the shrinking, since a list that was a little too wide may fit now. It is centred
  // then, and otherwise starts at the left.
  view->pivot(view->contentFits() ? Pivot::Centre : Pivot::Left);
  view->reset();
}

void UITool::f_ShowItemsEffect(const Handle<Node>& list) {
  // Cells that are switched off are passed over. Each effect removes itself after its life of 2.
  for (const Handle<Node>& cell : list->child("Grid")->children())
    if (cell->active()) f_CreateEffect(cell, "zhandoushengli_wupin_01", {.life = 2});
}

void UITool::f_SetBox(const Handle<Node>& box, EM_BoxType type, EM_BoxGetState state,
                      const std::string& need, bool hasEffect) {
  using enum EM_BoxGetState;
  // An Invalid box is only hidden; the rest is still painted, so Plate, ReadyEffect and LockEffect
  // must be there in any case.
  box->active(state != Invalid);
  const bool isReady = state == CanGet;
  // A state other than CanGet and Lock shows the third picture.
  setSprite(box, "Icon", isReady ? "Icon_BoxOpen" : state == Lock ? "Icon_Box" : "Icon_BoxGet");
  fillText(box, "Need",
           type == EM_BoxType::Chapter && !need.empty() ? "[f8dd9a]★[-]" + need : need);
  box->child("Plate")->active(!need.empty());
  f_UpdateReddot(box, isReady ? 1 : 0);
  box->child("ReadyEffect")->active(hasEffect && isReady);
  box->child("LockEffect")->active(hasEffect && state == Lock);
}

void UITool::f_SetPrice(const Handle<Node>& price, const ResourceCommonDT& cost) {
  // Painted as an income first; the number is then written over in red if the player has too
  // little.
  f_SetIncome(price, cost);
  const int have = f_GetResourceHaveNum(cost.mResourceType, cost.mResourceId);
  if (have < cost.mResourceNum)
    fillText(price, "Num", formatted(kTooLittle, f_CountToChineseStr(cost.mResourceNum)));
}

void UITool::f_SetIncome(const Handle<Node>& price, const ResourceCommonDT& income) {
  // Leans on the order of EM_ResourceType: types up to Good take their picture by id from the
  // money table, and later ones use their own icon. A type inserted before Good would be taken for
  // money.
  const bool isMoney = income.mResourceType <= EM_ResourceType::Good;
  setSprite(price, "Icon",
            isMoney ? f_GetMoneySpriteName(income.mResourceId) : f_GetIconSprite(income.mIcon()));
  fillText(price, "Num", f_CountToChineseStr(income.mResourceNum));
}

bool UITool::f_SetHaveNum(const Handle<Node>& label, const ResourceCommonDT& need) {
  return f_SetHaveNum(label, f_GetResourceHaveNum(need.mResourceType, need.mResourceId),
                      need.mResourceNum);
}

bool UITool::f_SetHaveNum(const Handle<Node>& label, int have, int need) {
  const bool isEnough = have >= need;
  const std::string num = f_CountToChineseStr(have);
  // Only the first number turns red: with 3 of 5 the colour tags enclose the 3, and the slash and
  // the 5 stay plain.
  label->get<Label>()->text((isEnough ? num : formatted(kTooLittle, num)) + "/" +
                            f_CountToChineseStr(need));
  return isEnough;
}

void UITool::f_SetCard(const Handle<Node>& cell, const CardPoolDT& card) {
  setNameAndFrame(cell, card.m_CardDT()->iImportant, f_GetCardName(card));
  setSprite(cell, "Icon", f_GetIconSprite(HeroLook(card).icon));
  fillText(cell, "Lv", std::to_string(card.m_iLv));
}

void UITool::f_SetPlayer(const Handle<Node>& cell, const BasePlayerPoolDT& player) {
  // A frame below 1 is raised to 1, and the same value serves as the quality that colours the
  // name.
  const int frame = std::max(player.m_iFrameId, 1);
  setNameAndFrame(cell, frame, f_GetImporentForName(frame, asWritten(player.m_szName)));
  setSprite(cell, "Icon", f_GetIconSprite(HeroLook(player.m_CardId()).icon));
  fillText(cell, "Lv", player.m_iLv > 0 ? std::to_string(player.m_iLv) : "");
  // Without a VIP level the sprite name is empty, which replaces the badge of a player painted
  // here before.
  setSprite(cell, "Vip", player.m_iVip > 0 ? formatted("Vip_ ({0})", player.m_iVip) : "");
}

void UITool::f_SetRank(const Handle<Node>& row, int rank) {
  constexpr int kMedals = 3;
  // Ranks 1 to 3 show a medal and no number, 4 and above show the number, and 0 or less shows the
  // text for unranked.
  const bool hasMedal = rank > 0 && rank <= kMedals;
  row->child("Winner")->active(hasMedal);
  setSprite(row, "Medal", hasMedal ? formatted("Icon_RankListTip{0}", rank) : "");
  fillText(row, "Rank", hasMedal ? "" : rank > 0 ? std::to_string(rank) : "未上榜");
}

Handle<Figure> UITool::f_CreateRole(const Handle<Node>& point, const HeroLook& hero, int order) {
  if (!point) return nullptr;
  // The old figure goes before the new one is made, so a point holds one at a time. This also
  // means that a look with figure 0 just clears the point.
  f_DestroyRole(point);
  if (hero.figure == 0) return nullptr;
  const Handle<Node> role = resources().f_CreateRole(hero.figure);
  // f_DestroyRole finds the figure by this name; without it, figures would pile up on the point.
  role->name(kRole);
  role->parent(*point);
  const Handle<Figure> figure = role->get<Figure>();
  figure->sortingOrder(order);
  figure->play("Stand", true);
  return figure;
}

void UITool::f_DestroyRole(const Handle<Node>& point) {
  // The point itself must not be null here; f_CreateRole checks that before it calls.
  if (const Handle<Node> role = point->child(kRole)) resources().f_DestorySD(role);
}

void UITool::f_UpdateStarNum(const Handle<Node>& stars, int lit, int shown) {
  for (int i = 0; i < stars->childCount(); ++i) {
    const Handle<Node> star = stars->child(i);
    // shown = 0 means all of them. With five stars, lit 2 and shown 3, the first two are lit, the
    // third is unlit and the last two are hidden.
    star->active(shown == 0 || i < shown);
    star->get<Sprite>()->sprite(i < lit ? "Icon_RMStar" : "Icon_RMStar2");
  }
}

void UITool::f_UpdateReddot(const Handle<Node>& button, int count) {
  if (!button) return;
  Handle<Node> dot = button->child(kReddot);
  // The dot is made when it is first needed. Later calls only switch it on or off, and a button
  // that never had one stays without it at a count of 0.
  if (!dot && count > 0) {
    dot = resources().f_CreateReddot(*button);
    constexpr Vec2 kOntoIt{-9, -9};  // also the corner of a round button
    const Handle<Widget> widget = button->get<Widget>();
    // Sets the dot at the upper right corner, moved inwards by 9 each way. A button without a
    // Widget has no such corner, so the dot stays where it was created.
    if (widget) dot->position(Vec2{widget->localRect().right, widget->localRect().top} + kOntoIt);
    dot->name(kReddot);
  }
  if (dot) dot->active(count > 0);
}

Handle<Effect> UITool::f_CreateEffect(const Handle<Node>& point, std::string_view name,
                                      const EffectPlace& place) {
  if (!point) return nullptr;
  const Handle<Node> object = point->addChild(std::string(name));
  object->position(place.position);
  object->scale(place.scale);
  // Without a life the effect stays until someone else removes it or its point.
  if (place.life > 0) object->destroyAfter(place.life);
  Effect& effect = object->add<Effect>();
  effect.effect(std::string(name));
  return &effect;
}

void UITool::f_SetEquipEffect(const Handle<Node>& cell, int quality) {
  constexpr const char* kName = "effect";
  constexpr const char* kLights[] = {"lv", "lv", "lan", "zi", "cheng", "hong", "hong"};
  constexpr float kFrameSize = 184;
  // The old light goes before the quality is checked, so a cell that now holds something of a
  // quality without a light loses it.
  if (const Handle<Node> light = cell->child(kName)) light->destroy();
  if (quality < 1 || quality > static_cast<int>(std::size(kLights))) return;
  const Handle<Effect> light =
      f_CreateEffect(cell, formatted("biankuangliuguang_{0}", kLights[quality - 1]),
                     {.scale = cell->get<Widget>()->height() / kFrameSize});
  // f_CreateEffect names the node after its effect, which differs by quality. The fixed name lets
  // the next call find and remove it.
  light->node().name(kName);
}

std::string UITool::f_GetIconSprite(int iconId) {
  constexpr int kUnknownIcon = 999999, kItsAtlas = 2;
  const PngAtlasSC& atlases = tables().m_PngAtlasSC;
  // Both ends of a row's range belong to it, and the first row that holds the id wins. An id
  // outside every range gets the unknown icon, or an empty name if the atlas row for that is
  // missing too.
  const auto atlas = std::ranges::find_if(atlases.f_GetAll(), [&](const PngAtlasDT* row) {
    return row->iStartId <= iconId && iconId <= row->iEndId;
  });
  if (atlas != atlases.f_GetAll().end()) return resources().f_CreateIcon(**atlas, iconId);
  const PngAtlasDT* unknown = atlases.f_GetSC(kItsAtlas);
  return unknown ? resources().f_CreateIcon(*unknown, kUnknownIcon) : "";
}

std::string UITool::f_GetDungeonSprite(int iconId) {
  constexpr int kAnyChapter = 30010;
  return f_GetIconSprite(iconId != 0 ? iconId : kAnyChapter);
}

std::string UITool::f_GetMoneySpriteName(int money) {
  const auto sprite = std::ranges::find(kMoneySprites, money, &std::pair<int, const char*>::first);
  return sprite == std::end(kMoneySprites) ? f_GetIconSprite(moneyOf(money, 0).mIcon())
                                           : sprite->second;
}

void UITool::f_SetIconSprite(const Handle<Node>& sprite, EM_ResourceType type, int id) {
  using enum EM_ResourceType;
  sprite->get<Sprite>()->sprite(f_GetIconSprite(f_GetResourceInfo(type, id).icon));
  // A mark is created only when first needed and then switched on or off, so a sprite that shows a
  // fragment now and a whole thing later loses the mark again. The name given on creation must be
  // the one looked up here.
  const auto mark = [&](const char* name, const char* path, bool isMarked) {
    const Handle<Node> there = sprite->child(name);
    if (there) there->active(isMarked);
    if (!there && isMarked) sprite->world().create(path, *sprite, name);
  };
  mark("fragementLabel_", "UI/UIPrefab/GameMain/LabelFragment",
       type == CardFragment || type == EquipFragment);
  mark("Torn", "UI/Common/Torn", type == TreasureFragment);
}

void UITool::f_LoadTexture(const Handle<Node>& texture, const std::string& path) {
  const Handle<Texture> picture = texture->get<Texture>();
  // A node that already has a picture keeps it, so a second call with another path changes
  // nothing.
  if (!picture->hasPicture()) picture->path(resources().f_CreateResourceTexture2D(path));
}
