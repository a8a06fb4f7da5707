/*
 * Builds the coloured texts and sprite names that pages show for skills, fates and talents.
 * Colours are written into the text as marks: a hex code in brackets opens one and [-] ends it.
 * Fates and talents share one helper, which lets the place of the closing mark tell what the hero
 * has from what is still to come.
 */
#include "cards/card_texts.h"

#include "tables/battle/magic.h"
#include "tables/cards/card_fate_data.h"
#include "tables/cards/card_talent.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"

namespace {

// On paper: what a hero has, and what is still to come.
constexpr const char* kNameColour = "a8561c";
constexpr const char* kLaterColour = "8c7c68";

// Texts of the translation table.
constexpr int kBothDefences = 116, kOpensAt = 117;
constexpr int kFirstTarget = 118;  // of target 2, and the others after it

// What is there has a coloured name before text in the label's own colour; what is to come is pale
// to the end.
std::string named(std::string_view name, const std::string& text, bool isThere) {
  return isThere ? formatted("[{0}][{1}][-]{2}", kNameColour, name, text)
                 : formatted("[{0}][{1}]{2}[-]", kLaterColour, name, text);
}

std::string targetOf(const CardTalentDT& talent) {
  constexpr int kEveryone = 2, kLastCamp = 6;
  // Targets 2 to 6 have texts 118 to 122, so target 4 reads text 120; others add nothing.
  const bool isWider = talent.iTarget >= kEveryone && talent.iTarget <= kLastCamp;
  return isWider ? CommonTools::f_GetTransLanguage(kFirstTarget + talent.iTarget - kEveryone) : "";
}

}  // namespace

std::vector<const MagicDT*> CardTexts::f_GetSkills(const CardDT& card) {
  constexpr int kHiddenClass = 4;  // the awakened form of a joint skill
  std::vector<const MagicDT*> skills;
  for (const MagicDT* skill : card.m_aMagicDT())
    if (skill && skill->iClass != kHiddenClass) skills.push_back(skill);
  return skills;
}

std::string CardTexts::f_GetSkillSprite(const MagicDT& skill) {
  constexpr const char* kSprites[] = {"", "Label_Pu", "Label_Ji", "Label_He"};
  return skill.iClass > 0 && skill.iClass < std::ssize(kSprites) ? kSprites[skill.iClass] : "";
}

std::string CardTexts::f_GetSkill(const MagicDT& skill) {
  return formatted("[{0}]{1}：[-]{2}", kNameColour, skill.szName, skill.szReadme);
}

std::string CardTexts::f_GetFate(const CardFate& fate) {
  return named(fate.row->szName, f_GetFateDesc(*fate.row), fate.isOk);
}

std::string CardTexts::f_GetFateName(const CardFate& fate) {
  return formatted("[{0}]{1}[-]", fate.isOk ? kNameColour : kLaterColour, fate.row->szName);
}

// The tables repeat the name before a colon.
std::string CardTexts::f_GetFateDesc(const CardFateDataDT& fate) {
  constexpr std::string_view kColon = "：";
  const std::string_view text = fate.szReadme;
  const std::size_t colon = text.find(kColon);
  // Skips the whole colon, which takes more than one byte in UTF-8; going on by 1 would cut the
  // character apart.
  if (colon != text.npos) return std::string(text.substr(colon + kColon.size()));
  // Without a colon, a text no longer than the name is taken for the name alone and gives no
  // description.
  return text.size() > fate.szName.size() ? std::string(text) : "";
}

// A second attribute is always the other defence.
std::string CardTexts::f_GetTalent(const CardTalentDT& talent, int opensAt) {
  std::string text = targetOf(talent);
  if (talent.iPropertyId1 != 0) {
    // With two attributes, one text stands for both names and the amount is taken from the first.
    text += talent.iPropertyId2 != 0 ? CommonTools::f_GetTransLanguage(kBothDefences)
                                     : UITool::f_GetProName(talent.iPropertyId1) + "+";
    text += UITool::f_GetPercentagePro(talent.iPropertyId1, talent.iPropertyNum1);
  }
  // The step is written for talents still to come; 0 both leaves it out and gives the name its
  // colour.
  if (opensAt > 0) text += CommonTools::f_GetTransLanguage(kOpensAt, opensAt);
  return named(talent.szName, text, opensAt == 0);
}

std::string CardTexts::f_GetRowName(const CardPoolDT& card) {
  constexpr int kCaiwenji = 1416, kHuangyueying = 1217;
  if (card.m_iTempleteId() == kCaiwenji) return "Caiwenji";
  if (card.m_iTempleteId() == kHuangyueying) return "Huangyueying";
  return card.isLeader() ? "Zhu" : "CardItem";
}
