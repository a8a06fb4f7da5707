/*
 * Fills the sections of the hero's description from his own data and the tables. UpdateGUI writes
 * them one after another, then arranges them and scrolls back to the start. Fates and talents hide
 * their whole section when they have no lines.
 */
#include "cards/property/intro_tab.h"

#include "cards/card_texts.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "tables/battle/magic.h"
#include "tables/cards/card_talent.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"

// The sections lie one below the other, each as high as its lines.
void IntroTab::UpdateGUI() {
  showAttributes();
  showSkills();
  showFates();
  showTalents();
  f_SetText("Introduce_Desc", card().m_CardDT()->szCardDesc);
  // The heights depend on the lines just written, so this comes after every section is filled.
  f_GetObject<Layout>("Sections")->layOut();
  f_GetObject<ScrollView>("IntroduceView")->reset();
}

void IntroTab::showAttributes() {
  const auto write = [this](const char* label, int64_t value) {
    f_SetText(label, std::to_string(value));
  };
  const RoleProperty& property = page().Pro();
  write("IntroducePro_Hp", property.f_GetHp());
  write("IntroducePro_Atk", property.f_GetProperty(EM_RoleProperty::Atk));
  write("IntroducePro_PhyDef", property.f_GetProperty(EM_RoleProperty::Def));
  write("IntroducePro_MagDef", property.f_GetProperty(EM_RoleProperty::MDef));
  write("IntroducePro_CardLv", card().m_iLv);
  write("IntroducePro_CardMFLv", card().m_iEvolveLv());
  // In the book he is only looked at, so his level and breakthroughs are hidden; the layout below
  // then closes up without them.
  f_GetObject("Levels")->active(!page().isBook());
  f_GetObject<Layout>("IntroducePro")->layOut();
}

void IntroTab::showSkills() {
  GridUtil::f_SetGridView(
      f_GetObject("Intro_Ability"), f_GetObject("Introduce_Abi"),
      CardTexts::f_GetSkills(*card().m_CardDT()), {[](Node& line, const MagicDT* const& skill) {
        line.child("Class")->get<Sprite>()->sprite(CardTexts::f_GetSkillSprite(*skill));
        setText(line, "Text", CardTexts::f_GetSkill(*skill));
      }});
}

void IntroTab::showFates() {
  // The fates are brought up to date before the list is tested and drawn.
  pools().m_TeamPool->f_UpdateCardFate(card());
  f_GetObject("FateSection")->active(!card().m_aFateList.empty());
  GridUtil::f_SetGridView(f_GetObject("Intro_Fate"), f_GetObject("Introduce_Line"),
                          card().m_aFateList, {[](Node& line, const CardFate& fate) {
                            line.get<Label>()->text(CardTexts::f_GetFate(fate));
                          }});
}

void IntroTab::showTalents() {
  std::vector<std::string> lines;
  // Talents are numbered from 1 in list order, one for each breakthrough. At breakthrough 2 the
  // first two pass 0, as already open, and the third passes 3, the step that opens it.
  for (int step = 1; const CardTalentDT* talent : card().f_GetCardTalent()) {
    lines.push_back(CardTexts::f_GetTalent(*talent, step > card().m_iEvolveLv() ? step : 0));
    ++step;
  }
  f_GetObject("TalentSection")->active(!lines.empty());
  GridUtil::f_SetGridView(
      f_GetObject("Intro_Talent"), f_GetObject("Introduce_Line"), lines,
      {[](Node& line, const std::string& text) { line.get<Label>()->text(text); }});
}
