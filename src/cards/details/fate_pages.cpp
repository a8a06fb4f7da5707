/*
 * Tells what fates a hero has, as a short tip after a change in the line-up and as a full list.
 * Both pages have the team pool bring the fates up to date before they read m_aFateList, since the
 * flags stored there may be from an earlier line-up. The tip gathers its lines in a fixed order,
 * new fates, then masters, then attributes, and gives them to LineTipPage together.
 */
#include "cards/details/fate_pages.h"

#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "tables/cards/card_fate_data.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/texts/texts.h"

namespace {

using Lines = std::vector<std::string>;

void addMasters(Lines& lines, const std::array<int, 4>& levels) {
  constexpr const char* kNames[] = {"装备强化大师", "装备精炼大师", "法宝强化大师", "法宝精炼大师"};
  for (std::size_t i = 0; i < levels.size(); ++i) {
    // Level 1 or below brings no line.
    if (levels[i] > 1)
      lines.push_back(
          formatted("[fff700]{0}[-][3cff00]{1}[-][f6f3f0]级达成[-]", kNames[i], levels[i]));
  }
}

void addAttributes(Lines& lines, const FateTripParam& trip) {
  for (std::size_t i = 0; i < trip.m_Pro.size(); ++i) {
    const int property = static_cast<int>(i) + EM_RoleProperty::Atk;
    // The entry in m_Pro decides whether a line appears, also for hit points, whose amount then
    // comes from m_Hp.
    if (trip.m_Pro[i] == 0) continue;
    const int64_t by = property == EM_RoleProperty::Hp ? trip.m_Hp : trip.m_Pro[i];
    lines.push_back(LineTipPage::f_GetChange(property, by));
  }
}

}  // namespace

void FateTrip::UI_OPEN(const Arg& data) {
  LineTipPage::UI_OPEN(data);
  const auto trip = data.object<FateTripParam>();
  if (!trip || !trip->m_TeamPoolDT) return MessageBox::ASSERT("FateTrip 必须传入 FateTripParam");
  Lines lines;
  // A place without a hero has no fates to tell, but the lines for masters and attributes are
  // still added.
  if (const auto& card = trip->m_TeamPoolDT->m_CardPoolDT) {
    // The line's own text serves as the pattern, so it is read before f_ShowLines gets the
    // finished lines.
    const std::string pattern = f_GetObject("Line")->getBelow<Label>()->text();
    pools().m_TeamPool->f_UpdateCardFate(*card);
    for (const auto& [fate, isOk] : card->m_aFateList)
      if (isOk && !trip->m_KnownFates.contains(fate->iId))
        lines.push_back(formatted(pattern, UITool::f_GetCardName(*card), fate->szName));
  }
  addMasters(lines, trip->m_MasterLevel);
  addAttributes(lines, *trip);
  f_ShowLines(lines);
}

void FateIntroDetailPage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
}

void FateIntroDetailPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(data.toEnum<EM_FormationPos>());
  if (!card) return MessageBox::ASSERT("该位置没有武将 {0}", data.toInt());
  pools().m_TeamPool->f_UpdateCardFate(*card);
  f_SetText("Intro_Fate", UITool::f_GetCardName(*card));
  GridUtil::f_SetGridView(f_GetObject("FateGrid"), f_GetObject("Introduce_Fate"), card->m_aFateList,
                          {[](Node& line, const CardFate& fate) {
                            line.get<Label>()->text(CardTexts::f_GetFate(fate));
                          }});
  f_GetObject<ScrollView>("ScrollView")->reset();
}
