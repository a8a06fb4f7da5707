/*
 * Draws one grid item for each kind of money that f_Show was given. The list is kept, so that a
 * change of the user's data or the page's return can draw it again without the page naming the
 * kinds anew.
 */
#include "ui/top_money_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_event_listener.h"
#include "playerdata/have_num.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void TopMoneyPage::onCreate() {
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &TopMoneyPage::draw});
}

void TopMoneyPage::f_Show(std::vector<int> listMoneyType) {
  constexpr std::size_t kMost = 5;
  if (listMoneyType.size() > kMost) {
    logWarning("只能最多显示5个金钱UI");
    listMoneyType.resize(kMost);
  }
  listMoneyType_ = std::move(listMoneyType);
  draw();
}

// Out of sight there is nobody to see it; onShow brings it up to date.
void TopMoneyPage::draw() {
  if (node().activeInScene())
    GridUtil::f_SetGridView(grid_, item_, listMoneyType_, {this, &TopMoneyPage::drawKind});
}

void TopMoneyPage::drawKind(Node& item, const int& money) {
  // The amount 0 has no meaning here; just the type and id are used, to look up what the player
  // has.
  const ResourceCommonDT kind = moneyOf(money, 0);
  const int have = f_GetResourceHaveNum(kind.mResourceType, kind.mResourceId);
  item.child("Icon")->get<Sprite>()->sprite(UITool::f_GetMoneySpriteName(money));
  setText(item, "Count", UITool::f_CountToChineseStr2(have));
  const Handle<Node> more = item.child("BtnAdd");
  more->active(UITool::f_CanGetMore(money));
  // The kind is captured by value, as the reference points into listMoneyType_, which the next
  // f_Show replaces.
  ccUIEventListener::Get(*more).f_RegClick({this, [money] { UITool::f_GetMore(money); }});
}
