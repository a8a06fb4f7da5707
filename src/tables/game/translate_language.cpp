/*
 * Puts real line breaks into both Chinese texts of a row before the table takes it.
 */
#include "tables/game/translate_language.h"

void TranslateLanguageSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  auto& row = static_cast<TranslateLanguageDT&>(*DataDT);
  ReplaceText(row.szChinese);
  ReplaceText(row.szComplexFont);
  TableOf::SaveItem(std::move(DataDT));
}

// Line breaks stand as "/n" in the table file.
void TranslateLanguageSC::ReplaceText(RowText& text) {
  if (text.find("/n") == text.npos) return;
  std::string broken = text;
  // The search resumes at the break just written, so "a/n/nb" ends up with two breaks.
  for (std::size_t at = 0; (at = broken.find("/n", at)) != broken.npos;) {
    broken.replace(at, 2, 1, '\n');
  }
  text = keep(std::move(broken));
}
