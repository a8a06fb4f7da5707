#include "team/lineup/select_card_page.h"

#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "team/cloth_array_data.h"
#include "team/lineup/place_gain.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/texts.h"
#include "ui/ui_tool.h"

void SelectCardPage::f_CustomAwake() {
  f_RegClickEvent("BtnBlack", this, [this] { UI_CLOSE(); });
}

void SelectCardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const TeamPool& team = *pools().m_TeamPool;
  needReplacePos_ = team.CurrentSelectCardPos;
  auto offers = f_GetCardOffers(needReplacePos_, team.CurrentSelectReinforcePos);
  f_GetObject("NoHave")->active(offers.empty());
  if (offers.empty()) UITool::Ui_Trip("暂无可上阵的神将！");
  constexpr int kLine = 188, kInLine = 2, kColumn = 800, kLines = 7;
  rows_.f_Show(kLine, kInLine, kColumn, kLines, f_GetObject("CardItemParent"),
               f_GetObject("CardItem"), std::move(offers), {this, &SelectCardPage::OnOffer});
  rows_.f_ResetView();
}

void SelectCardPage::OnOffer(Node& row, const CardOffer& offer) {
  const CardPoolDT& card = *offer.card;
  row.name(CardTexts::f_GetRowName(card));
  const Handle<Node> cell = row.child("Cell");
  UITool::f_SetItem(cell, {EM_ResourceType::Card, card.m_iTempleteId(), 0});
  UITool::f_SetCard(cell, card);
  row.find("LevelTitle/Level")->get<Label>()->text(std::to_string(card.m_iLv));
  row.find("QualityTitle/Quality")->get<Label>()->text(std::to_string(card.m_CardDT()->iImportant));
  const std::string fates = offer.fates > 0 ? format("可激活羁绊+{0}", offer.fates) : "";
  row.child("FateHint")->get<Label>()->text(offer.joint.empty() ? fates : offer.joint);
  f_RegClickEvent(row.child("BtnGoBattle"), this, [this, offer] { f_Choose(offer); });
}

void SelectCardPage::f_Choose(const CardOffer& offer) {
  TeamPool& team = *pools().m_TeamPool;
  const int64_t id = offer.card->iId();
  const auto fail = [](const Arg& code) {
    UITool::Ui_Trip("上阵失败，" + UITool::f_GetError(code.toInt()));
  };
  if (needReplacePos_ == eFormationPos_Reinforce) {
    team.f_ChangeReinforce(team.CurrentSelectReinforcePos, id,
                           f_Wait({this, &SelectCardPage::OnPlaced}, {this, fail}));
  } else if (needReplacePos_ <= eFormationPos_Assist5) {
    const auto placed = [this, gain = PlaceGain(needReplacePos_)] {
      OnPlaced();
      gain.f_Tell();
      pools().m_ClosethArrayData->CheckAndCommitClothArray();
    };
    team.f_ChangeTeamCard(needReplacePos_, id, f_Wait({this, placed}, {this, fail}));
  }
}

void SelectCardPage::OnPlaced() {
  UITool::Ui_Trip("上阵成功！");
  UI_CLOSE();
}
