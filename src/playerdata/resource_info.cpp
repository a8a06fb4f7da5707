/*
 * Turns a resource type and an id into the name, icon, quality and description that a player sees.
 * f_GetResourceInfo picks the source by type: a built-in list for money, one table for most goods,
 * and the card table, joined with the fragment table where needed, for heroes. An id without a row
 * in its table gives a default ResourceInfo, with empty texts, icon 0 and quality 1. Nothing is
 * cached, so the accessors of ResourceCommonDT make the whole lookup anew and keep one field of
 * it; code that needs several fields does better with one call of f_GetResourceInfo.
 */
#include "playerdata/resource_info.h"

#include <algorithm>

#include "cards/hero_look.h"
#include "framework/game/session.h"
#include "framework/util/message_box.h"
#include "playerdata/award.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/cards/card_fragment.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/equipment/equip.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/equipment/treasure.h"
#include "tables/equipment/treasure_fragments.h"
#include "tables/game/base_goods.h"
#include "tables/util/common_tools.h"

namespace {

constexpr int kLeader = 1;  // type of his card

struct Money {
  int id;
  const char* name;
  int icon, quality;
  const char* desc;
};

// Searched from the front by id, so the order is free, but a second entry with the same id would
// never be reached.
constexpr Money kMoney[] = {
    {eUserAttr_Exp, "经验", 1007, 5, "积累后可提升主角等级"},
    {eUserAttr_Vip, "vip经验", 6, 5, "vip经验，可以提升vip等级"},
    {eUserAttr_Sycee, "元宝", 7, 7, "金光闪闪的元宝，无所不能，有了元宝一切都不是问题"},
    {eUserAttr_Money, "银币", 8, 1, "市面上通用的货币，武将升级、进阶，提升战力必不可少"},
    {eUserAttr_GodSoul, "神魂", 10, 5, "可用于领悟商店兑换领悟道具，神魂可通过名将副本和活动获得"},
    {eUserAttr_Fame, "声望", 11, 5, "竞技场所得，可在声望商店兑换"},
    {eUserAttr_BattleFeat, "战功", 12, 5, "讨伐叛军所得，可在战功商店兑换"},
    {eUserAttr_GeneralSoul, "将魂", 13, 5, "可用于神将商店兑换武将或道具，攻打名将副本可获得将魂"},
    {eUserAttr_Prestige, "威名", 14, 5,
     "过关斩将挑战胜利可获得威名，威名可在[ff0000]神装商店[-]中兑换武将装备"},
    {eUserAttr_Vigor, "精力", 15, 5,
     "参加竞技场、夺宝、巡礼等活动需要消耗精力，每天可以自动恢复到30点"},
    {eUserAttr_Energy, "体力", 16, 5, "挑战副本需要消耗体力，会随时间恢复"},
    {eUserAttr_CrusadeToken, "征讨令", 17, 5, "讨伐叛军时消耗，会随时间恢复"},
    {eUserAttr_LegionContribution, "军团贡献", 18, 5,
     "可用于军团商店兑换道具，加入军团每日祈福或攻打军团副本可获得"},
    {eUserAttr_CrossServerScore, "积分", 19, 5, "跨服演武所得，可在跨服商店兑换"},
    {eUserAttr_TaskScore, "积分", 1006, 5, "日常任务积分，累积积分可以领取积分宝箱"},
};

// An id that is not in kMoney is reported, and the caller still gets something to draw: a
// translated name, icon 0, quality 5 and no description.
ResourceInfo moneyInfo(int id) {
  const Money* money = std::ranges::find(kMoney, id, &Money::id);
  if (money != std::end(kMoney)) return {money->name, money->icon, money->quality, money->desc};
  MessageBox::ASSERT("前端存在没有处理的货币类型:Type = {0}", id);
  constexpr int kGold = 1909, kOther = 1920;  // texts of the translation table
  return {CommonTools::f_GetTransLanguage(id == eUserAttr_Gold ? kGold : kOther), 0, 5, ""};
}

// The pointers to members let one function serve tables whose columns have different names:
// equipment keeps its quality in iColour, the others in iImportant. The name has no such
// parameter, so a Row must have szName.
template <class Row>
ResourceInfo rowInfo(const TableOf<Row>& table, int id, int Row::* icon, int Row::* quality,
                     RowText Row::* desc) {
  const Row* row = table.f_GetSC(id);
  return row ? ResourceInfo{row->szName, row->*icon, row->*quality, row->*desc} : ResourceInfo{};
}

ResourceInfo cardInfo(int id) {
  const CardDT* card = tables().m_CardSC.f_GetSC(id);
  if (!card) return {};
  const bool isLeader = card->iCardType == kLeader;
  // The leader goes by the name the player chose, not by the one in the table.
  return {isLeader ? asWritten(session().m_szRoleName) : card->szName, HeroLook::ofCard(*card).icon,
          card->iImportant, card->szCardDesc};
}

ResourceInfo cardFragmentInfo(int id) {
  const CardFragmentDT* fragment = tables().m_CardFragmentSC.f_GetSC(id);
  if (!fragment) return {};
  // A fragment has the same id as its card, and the picture is the card's. Without a card the icon
  // is 0, while the other fields still come from the fragment's row.
  const CardDT* card = tables().m_CardSC.f_GetSC(id);
  return {fragment->szName, card ? HeroLook::ofCard(*card).icon : 0, fragment->iImportant,
          fragment->szReadme};
}

}  // namespace

ResourceInfo f_GetResourceInfo(EM_ResourceType type, int id) {
  const SC_Pool& sc = tables();
  using Dress = FashionableDressDT;
  switch (type) {
    case EM_ResourceType::Money:
      return moneyInfo(id);
    case EM_ResourceType::Good:
      return rowInfo(sc.m_BaseGoodsSC, id, &BaseGoodsDT::iIcon, &BaseGoodsDT::iImportant,
                     &BaseGoodsDT::szReadme);
    case EM_ResourceType::AwakenEquip:
      return rowInfo(sc.m_AwakenEquipSC, id, &AwakenEquipDT::iIcon, &AwakenEquipDT::iImportant,
                     &AwakenEquipDT::szDesc);
    case EM_ResourceType::Card:
      return cardInfo(id);
    case EM_ResourceType::CardFragment:
      return cardFragmentInfo(id);
    case EM_ResourceType::Equip:
      return rowInfo(sc.m_EquipSC, id, &EquipDT::iIcon, &EquipDT::iColour, &EquipDT::szDescribe);
    case EM_ResourceType::EquipFragment:
      return rowInfo(sc.m_EquipFragmentsSC, id, &EquipFragmentsDT::iIcon,
                     &EquipFragmentsDT::iColour, &EquipFragmentsDT::szDescribe);
    case EM_ResourceType::Treasure:
      return rowInfo(sc.m_TreasureSC, id, &TreasureDT::iIcon, &TreasureDT::iImportant,
                     &TreasureDT::szDescribe);
    case EM_ResourceType::TreasureFragment:
      return rowInfo(sc.m_TreasureFragmentsSC, id, &TreasureFragmentsDT::iIcon,
                     &TreasureFragmentsDT::iImportant, &TreasureFragmentsDT::szDescribe);
    case EM_ResourceType::Fashion:
      // A dress has its name in place of a description.
      return rowInfo(sc.m_FashionableDressSC, id, &Dress::iIcon, &Dress::iImportant,
                     &Dress::szName);
  }
  // Each case returns, so only a type without a case gets here. As there is no default, a compiler
  // that checks switches over enums can point out a type that was added and forgotten.
  MessageBox::ASSERT("存在未定义的资源类型：Type = {0}", type);
  return {};
}

std::string ResourceCommonDT::mName() const {
  return f_GetResourceInfo(mResourceType, mResourceId).name;
}

int ResourceCommonDT::mIcon() const {
  return f_GetResourceInfo(mResourceType, mResourceId).icon;
}

int ResourceCommonDT::mImportant() const {
  return f_GetResourceInfo(mResourceType, mResourceId).quality;
}

std::string ResourceCommonDT::mDesc() const {
  return f_GetResourceInfo(mResourceType, mResourceId).desc;
}
