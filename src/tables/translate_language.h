// A text of the user interface in simplified and traditional Chinese.
#pragma once

#include "tables/base/table.h"

struct TranslateLanguageDT : NBaseSCDT {
  std::string szSign;  // a label for the authors
  std::string szChinese, szComplexFont;

  FIELDS(szSign, szChinese, szComplexFont)
};

class TranslateLanguageSC : public TableOf<TranslateLanguageDT> {
 public:
  void SaveItem(std::unique_ptr<NBaseSCDT> DataDT) override;
  // Line breaks stand as "/n" in the table file.
  static void ReplaceText(std::string& text);
};
