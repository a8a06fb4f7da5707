/*
 * Turns the "/n" marks in both texts into line breaks while the row is still at hand, then passes
 * it on.
 */
#include "tables/translate_language.h"

void TranslateLanguageSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  auto& row = static_cast<TranslateLanguageDT&>(*DataDT);
  ReplaceText(row.szChinese);
  ReplaceText(row.szComplexFont);
  TableOf::SaveItem(std::move(DataDT));
}

void TranslateLanguageSC::ReplaceText(std::string& text) {
  for (std::size_t at = 0; (at = text.find("/n", at)) != text.npos;) text.replace(at, 2, 1, '\n');
}
