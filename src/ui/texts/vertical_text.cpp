/*
 * Splits UTF-8 text by whole characters and joins them with line breaks, none at the end.
 */
#include "ui/texts/vertical_text.h"

#include "engine/core/utf8.h"

std::string UITool::f_GetVertical(std::string_view text) {
  std::string lines;
  while (!text.empty()) {
    if (!lines.empty()) lines += '\n';
    engine::appendCharacter(lines, engine::takeCharacter(text));
  }
  return lines;
}
