/*
 * Looks up the text of a label's id when the component starts, and logs an error instead when the
 * label, a valid id or the table row is missing.
 */
#include "ui/texts/language_setting.h"

#include "engine/scene/node.h"
#include "engine/ui/label.h"
#include "tables/base/sc_pool.h"
#include "tables/game/translate_language.h"
#include "tables/util/common_tools.h"

void LanguageSetting::SetText() {
  const Handle<Label> label = node().get<Label>();
  if (!label) return logError("该物体没有UILabel组件");
  if (textId_ < 1) return logError("翻译文本id数据异常");
  if (!tables().m_TranslateLanguageSC.f_GetSC(textId_))
    return logError(formatted("翻译文本数据为空,id:{0}", textId_));
  const std::string text = CommonTools::f_GetTransLanguage(textId_);
  if (!text.empty()) label->text(text);  // else what the template says
}
