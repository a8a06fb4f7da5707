/*
 * Lets a hero change what he wears at one place, with equipment and treasures shown in the same
 * kind of row. Opening copies hero and place from the team pool; an offer is turned into a Gear by
 * the describe for its type, and the button keeps the id. A tap sends the request for that id,
 * with a PlaceGain to tell afterwards.
 */
#include "team/lineup/select_equip_page.h"

#include "engine/ui/label.h"
#include "playerdata/properties/property_gain.h"
#include "team/lineup/gear_places.h"
#include "team/lineup/place_gain.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

// What a row says of it.
struct Gear {
  ResourceCommonDT thing;
  int level = 0;
  std::vector<PropertyGain> gives;
};

Gear describe(const EquipPoolDT& equip) {
  const EquipDT& row = *equip.m_EquipDT();
  // Of the refine values only the second is told, so it has to stay paired with iRefinProId2.
  return {{EM_ResourceType::Equip, row.iId, 0},
          equip.m_lvIntensify,
          {{row.iIntenProId, equip.f_GetEquipPro()},
           {row.iRefinProId2, equip.f_GetEquipRefinePro()[1]}}};
}

Gear describe(const TreasurePoolDT& treasure) {
  const TreasureDT& row = *treasure.m_TreasureDT();
  const auto gives = treasure.f_GetTreasurePro();
  // A count is handed on for stacks alone: 3 of a kind give 3, a single one gives 0, as equipment
  // does.
  return {{EM_ResourceType::Treasure, row.iId, treasure.m_iNum > 1 ? treasure.m_iNum : 0},
          treasure.m_lvIntensify,
          {{row.iIntenProId1, gives[0]}, {row.iIntenProId2, gives[1]}}};
}

std::string textOf(const std::vector<PropertyGain>& gives) {
  std::string text;
  // The separator depends on the text so far, not on the index, because zero values are skipped:
  // values 0 and 5 give one entry without leading blanks.
  for (const auto& [property, value] : gives) {
    if (value == 0) continue;
    text += (text.empty() ? "" : "  ") + UITool::f_GetProName(property) + "+" +
            UITool::f_GetPercentagePro(property, value);
  }
  return text;
}

}  // namespace

void SelectEquipPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const TeamPool& team = *pools().m_TeamPool;
  needReplaceCardPos_ = team.CurrentSelectCardPos;
  needReplacePos_ = team.CurrentSelectEquipPart;
  f_SetText("LabelTitle", isTreasure(needReplacePos_) ? "更换法宝" : "更换装备");
  f_ShowOffers(f_GetGearOffers(needReplaceCardPos_, needReplacePos_),
               {this, &SelectEquipPage::OnOffer});
}

void SelectEquipPage::OnOffer(Node& row, const GearOffer& offer) {
  constexpr int kCangLang = 3000;  // the tutorial points at its row
  // An offer without equipment must hold a treasure, which is read untested.
  const Gear gear = offer.equip ? describe(*offer.equip) : describe(*offer.treasure);
  const int64_t id = offer.equip ? offer.equip->iId() : offer.treasure->iId();
  row.name(gear.thing.mResourceId == kCangLang ? "CangLang" : "EquipItem");
  UITool::f_SetItem(row.child("Cell"), gear.thing);
  row.find("LevelTitle/Level")->get<Label>()->text(std::to_string(gear.level));
  setText(row, "Gives", textOf(gear.gives));
  setText(row, "FateHint", offer.fates > 0 ? formatted("可激活缘分+{0}", offer.fates) : "");
  f_RegClickEvent(row.child("BtnEquip"), this, [this, id] { f_Choose(id); });
}

void SelectEquipPage::f_Choose(int64_t id) {
  // Captured before the request, while the old piece still counts.
  const auto worn = [gain = PlaceGain(needReplaceCardPos_)] { gain.f_Tell(); };
  pools().m_TeamPool->f_ChangeTeamEquip(needReplaceCardPos_, id, needReplacePos_,
                                        f_Change("装备成功！", "装备失败，", {this, worn}));
}
