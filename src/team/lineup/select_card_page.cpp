/*
 * Lets the player fill a place of the line-up or of the reinforcements. Opening copies the chosen
 * place from the team pool and lists the offers for it; a row binds its button to the hero's id,
 * and a tap turns that id into one of two requests. A change of the line-up also carries a
 * follow-up that tells the gain and has the cloth array checked.
 */
#include "team/lineup/select_card_page.h"

#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "team/cloth_array_data.h"
#include "team/lineup/place_gain.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

void SelectCardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_SetText("LabelTitle", "选择武将");
  const TeamPool& team = *pools().m_TeamPool;
  needReplacePos_ = team.CurrentSelectCardPos;
  auto offers = f_GetCardOffers(needReplacePos_, team.CurrentSelectReinforcePos);
  if (offers.empty()) UITool::Ui_Trip("暂无可上阵的神将！");
  f_ShowOffers(std::move(offers), {this, &SelectCardPage::OnOffer});
}

void SelectCardPage::OnOffer(Node& row, const CardOffer& offer) {
  const CardPoolDT& card = *offer.card;
  row.name(CardTexts::f_GetRowName(card));
  const Handle<Node> cell = row.child("Cell");
  UITool::f_SetItem(cell, {EM_ResourceType::Card, card.m_iTempleteId(), 0});
  UITool::f_SetCard(cell, card);
  row.find("LevelTitle/Level")->get<Label>()->text(std::to_string(card.m_iLv));
  row.find("QualityTitle/Quality")->get<Label>()->text(std::to_string(card.m_CardDT()->iImportant));
  const std::string fates = offer.fates > 0 ? formatted("可激活羁绊+{0}", offer.fates) : "";
  setText(row, "FateHint", offer.joint.empty() ? fates : offer.joint);
  f_RegClickEvent(row.child("BtnGoBattle"), this, [this, id = card.iId()] { f_Choose(id); });
}

void SelectCardPage::f_Choose(int64_t cardId) {
  TeamPool& team = *pools().m_TeamPool;
  const auto asked = [this](Callback<> then) {
    return f_Change("上阵成功！", "上阵失败，", std::move(then));
  };
  if (needReplacePos_ == eFormationPos_Reinforce)
    return team.f_ChangeReinforce(team.CurrentSelectReinforcePos, cardId, asked({}));
  // The capture is evaluated here, before the request goes out, so the gain remembers the old
  // standing. Made inside the body, it would compare the new line-up with itself.
  const auto placed = [gain = PlaceGain(needReplacePos_)] {
    gain.f_Tell();
    pools().m_ClosethArrayData->CheckAndCommitClothArray();
  };
  team.f_ChangeTeamCard(needReplacePos_, cardId, asked({this, placed}));
}
