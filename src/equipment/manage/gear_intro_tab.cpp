// What there is to read of a piece or a treasure, section by section.
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "equipment/manage/gear_page.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void GearIntroTab::UpdateGUI() {
  // The facts come from whichever GearPage is above, so the same tab serves equipment and
  // treasures. What a page leaves empty is hidden below.
  const GearFacts facts = node().getAbove<GearPage>()->f_Facts();
  showFacts("ProTab", facts.level, "强化等级", facts.gives);
  showText("ProTab_Master1", facts.master.now);
  showText("ProTab_Master2", facts.master.next);
  f_GetObject("RefineTab")->active(facts.refined > 0);
  showFacts("RefineTab_Pro", facts.refined, "精炼等级", facts.refinedGives);
  showText("RefineTab_Master1", facts.refineMaster.now);
  showText("RefineTab_Master2", facts.refineMaster.next);
  showSuit(facts);
  showText("ParticularsTab_Label", facts.story);
  // The inner layout goes first, as the outer one stacks sections whose height depends on it. Both
  // wait until all texts and visibilities are set.
  f_GetObject<Layout>("RefineTab")->layOut();
  f_GetObject<Layout>("Sections")->layOut();
  f_GetObject<ScrollView>("IntroduceView")->reset();
}

void GearIntroTab::showFacts(const char* grid, int level, const char* levelName,
                             const std::vector<PropertyGain>& gives) {
  // The level is the first row, so the grid has one even if there are no gains.
  std::vector<std::pair<std::string, std::string>> facts = {{levelName, std::to_string(level)}};
  for (const auto& [property, value] : gives)
    if (property != 0)
      facts.emplace_back(UITool::f_GetProName(property),
                         UITool::f_GetPercentagePro(property, value));
  const auto draw = [](Node& item, const std::pair<std::string, std::string>& fact) {
    setText(item, "Name", fact.first);
    setText(item, "Value", fact.second);
  };
  GridUtil::f_SetGridView(f_GetObject(grid), f_GetObject("Fact"), facts, {draw});
}

void GearIntroTab::showText(const char* label, const std::string& text) {
  // An empty text hides its label, so that the layouts need keep no room for it.
  f_GetObject(label)->active(!text.empty());
  f_SetText(label, text);
}

void GearIntroTab::showSuit(const GearFacts& facts) {
  // The title and the body appear together. The grid and the text are still filled when there is
  // no suit, so nothing of the piece shown before remains.
  for (const char* part : {"SetTitle", "SetEuqipTab"})
    f_GetObject(part)->active(!facts.suit.empty());
  const auto draw = [](Node& cell, const GearFacts::SuitPiece& piece) {
    const ResourceCommonDT thing{EM_ResourceType::Equip, piece.equipId, 0};
    UITool::f_SetItem(&cell, thing);
    // All pieces of the suit are listed, but just the worn ones get the effect of their quality; 0
    // is passed for the others.
    UITool::f_SetEquipEffect(&cell, piece.isWorn ? thing.mImportant() : 0);
  };
  GridUtil::f_SetGridView(f_GetObject("SetEquipTab_Body"), f_GetObject("SuitPiece"), facts.suit,
                          {draw});
  showText("SetEquipPro", facts.suitGives);
}
