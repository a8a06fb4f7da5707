/*
 * Finds how many of a thing the player has by passing the id to the pool that keeps its type.
 * Nothing is stored here, so the answer is the pool's state at that moment. The pool in question
 * must have been made, or PoolOf raises GoneError.
 */
#include "playerdata/have_num.h"

#include "cards/card_fragment_pool.h"
#include "cards/card_pool.h"
#include "cards/fanshionable_dress_pool.h"
#include "equipment/awaken_equip_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "equipment/treasure_pool.h"
#include "framework/util/message_box.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/user_data_unit.h"

int f_GetResourceHaveNum(EM_ResourceType type, int id) {
  const Data_Pool& all = pools();
  switch (type) {
    case EM_ResourceType::Money:
      // For money the id is an EM_UserAttr, not a row of a table.
      return all.m_UserData->f_GetProperty(id);
    case EM_ResourceType::Good:
      return all.m_BaseGoodsPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::AwakenEquip:
      return all.m_AwakenEquipPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::Card:
      return all.m_CardPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::CardFragment:
      return all.m_CardFragmentPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::Equip:
      return all.m_EquipPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::EquipFragment:
      return all.m_EquipFragmentPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::Treasure:
      return all.m_TreasurePool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::TreasureFragment:
      return all.m_TreasureFragmentPool->f_GetHaveNumByTemplate(id);
    case EM_ResourceType::Fashion:
      return all.m_FanshionableDressPool->f_GetHaveNumByTemplate(id);
  }
  // Reached only by a type without a case above, since each case returns; the caller then gets 0,
  // as if the player had none.
  MessageBox::ASSERT("没有处理的资源类型：{0}", type);
  return 0;
}
