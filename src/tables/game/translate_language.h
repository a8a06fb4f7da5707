// A text of the user interface in simplified and traditional Chinese.
#pragma once

#include "tables/base/table.h"

struct TranslateLanguageDT : NBaseSCDT {
  RowText szSign;  // a label for the authors
  RowText szChinese, szComplexFont;

  FIELDS(szSign, szChinese, szComplexFont)
};

class TranslateLanguageSC : public TableOf<TranslateLanguageDT> {
 public:
  void SaveItem(std::unique_ptr<NBaseSCDT> DataDT) override;

 private:
  void ReplaceText(RowText& text);
};
