/*
 * Checks what the player must have or have reached before an action, and answers a lack with a tip
 * or with the window of ways to get the thing. f_Cost turns a price into a Need, and f_HasAll
 * judges a list of them.
 */
#include "ui/needs.h"

#include <algorithm>

#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/have_num.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

UITool::Need UITool::f_Cost(const ResourceCommonDT& cost, int tip) {
  // The amount is read once, here, so a Need that is kept for later does not follow what the
  // player gains or spends.
  const int have = f_GetResourceHaveNum(cost.mResourceType, cost.mResourceId);
  return {.isMet = have >= cost.mResourceNum, .tip = tip, .wanted = cost};
}

bool UITool::f_IsUnlocked(const Unlock& feature) {
  if (feature.isOpen()) return true;
  Ui_Trip(feature.requirement());
  return false;
}

void UITool::f_GreyUntil(Node& button, const Unlock& feature) {
  button.get<Sprite>()->grey(!feature.isOpen());
}

bool UITool::f_HasAll(ccUIBase& page, std::initializer_list<Need> needs) {
  const Need* missing = std::ranges::find(needs, false, &Need::isMet);
  if (missing == needs.end()) return true;
  if (missing->tip != 0)
    Ui_Trip(missing->tip, missing->tipValue);
  else
    f_ShowWays(page, missing->wanted.mResourceType, missing->wanted.mResourceId);
  return false;
}

void UITool::f_ShowWays(ccUIBase& page, EM_ResourceType type, int id) {
  ccUIManage::f_Open(GetWayPageParam{type, id, &page});
}
