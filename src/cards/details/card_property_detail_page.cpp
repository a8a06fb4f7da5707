/*
 * Fills a grid with one line for each listed attribute of the RoleProperty it is opened with,
 * giving its name and its value; without one it asserts and draws nothing.
 */
#include "cards/details/card_property_detail_page.h"

#include <numeric>

#include "engine/ui/label.h"
#include "framework/util/message_box.h"
#include "playerdata/properties/role_property.h"
#include "ui/lists/grid_util.h"
#include "ui/texts/texts.h"

void CardPropertyDetailPage::f_CustomAwake() {
  f_CloseBy({"CloseMask"});
}

void CardPropertyDetailPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto property = data.object<RoleProperty>();
  if (!property) return MessageBox::ASSERT("请出入属性参数：RoleProperty");
  // As many ids as the value of Deadly, counted upwards from Atk.
  std::vector<int> shown(EM_RoleProperty::Deadly);
  std::iota(shown.begin(), shown.end(), int{EM_RoleProperty::Atk});
  GridUtil::f_SetGridView(
      f_GetObject("Propers"), f_GetObject("Proper"), shown, {[&](Node& line, int id) {
        // Hit points have a getter of their own, so they are read apart from the rest.
        const int64_t value =
            id == EM_RoleProperty::Hp ? property->f_GetHp() : property->f_GetProperty(id);
        setText(line, "Name", UITool::f_GetProName(id));
        setText(line, "Value", UITool::f_GetAddProperty(id, value));
      }});
}
