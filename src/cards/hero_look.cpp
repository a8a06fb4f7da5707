/*
 * Turns a card, a card id, a dress id or a model id into a figure and an icon. A dress brings both
 * itself, while a card goes through the role-model table. An id that leads nowhere ends as an
 * empty look.
 */
#include "cards/hero_look.h"

#include "cards/card_pool.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "tables/battle/role_model.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/game/game_param_const.h"

HeroLook::HeroLook(const CardPoolDT& card) {
  const FashionableDressDT* dress = card.m_FashionableDressDT;
  *this = dress ? HeroLook(dress->iModel, dress->iIcon) : ofCard(*card.m_CardDT());
}

HeroLook::HeroLook(int cardId) {
  // The leader is tested before the table, so that the dress he wears counts.
  if (cardId == GameParamConst::PlayerRoleId) {
    const auto leader = pools().m_CardPool->f_GetPlayerRolePoolDT();
    *this = leader ? HeroLook(*leader) : HeroLook();
  } else {
    const CardDT* card = tables().m_CardSC.f_GetSC(cardId);
    *this = card ? ofCard(*card) : ofDress(cardId);
  }
}

HeroLook HeroLook::ofCard(const CardDT& card) {
  // iStatelId1 goes first: 0 and 7 give model 7. With 0 in both, no assert is raised.
  return ofModel(card.iStatelId1 != 0 ? card.iStatelId1 : card.iStatelId2);
}

HeroLook HeroLook::ofDress(int dressId) {
  const FashionableDressDT* dress = tables().m_FashionableDressSC.f_GetSC(dressId);
  if (dress) return {dress->iModel, dress->iIcon};
  MessageBox::ASSERT("没有武将或时装 {0}", dressId);
  return {};
}

HeroLook HeroLook::ofModel(int modelId) {
  const RoleModelDT* model = tables().m_RoleModelSC.f_GetSC(modelId);
  if (model) return {model->iModel, model->iIcon};
  if (modelId != 0) MessageBox::ASSERT("没有角色模型 {0}", modelId);
  return {};
}
