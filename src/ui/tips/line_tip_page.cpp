/*
 * Formats attribute changes as coloured lines, fills the grid with them and closes the page when
 * their animation ends.
 */
#include "ui/tips/line_tip_page.h"

#include "engine/ui/label.h"
#include "ui/lists/grid_util.h"
#include "ui/texts/texts.h"
#include "ui/tips/tip_animation.h"

std::string LineTipPage::f_GetChange(int property, int64_t by) {
  constexpr int kGreen = 2, kRed = 6;  // qualities of these colours
  const std::string text = formatted("{0}  {1}{2}", UITool::f_GetProName(property),
                                     by > 0 ? "+" : "", UITool::f_GetAddProperty(property, by));
  // The quality colours serve as signals: green for a gain and also for 0, red for a loss.
  return UITool::f_GetImporentForName(by < 0 ? kRed : kGreen, text);
}

void LineTipPage::f_ShowLines(const std::vector<std::string>& lines) {
  GridUtil::f_SetGridView(
      f_GetObject("Lines"), f_GetObject("Line"), lines,
      {[](Node& line, const std::string& text) { line.getBelow<Label>()->text(text); }});
  TipUIAniTemplate::AddAni(*f_GetObject("Floating")).f_PlayAni("FloatingLines", {this, [this] {
                                                                                   UI_CLOSE();
                                                                                 }});
}
