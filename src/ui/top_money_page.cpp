#include "ui/top_money_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "playerdata/have_num.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/texts.h"
#include "ui/windows/params.h"

namespace {

constexpr int kSlots = 5;

}  // namespace

void TopMoneyPage::f_InitMessage() {
  UIFramwork::f_InitMessage();
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &TopMoneyPage::draw});
}

void TopMoneyPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  if (const auto param = data.object<TopMoneyParam>()) listMoneyType_ = param->listMoneyType;
  if (listMoneyType_.size() > kSlots) logWarning("只能最多显示5个金钱UI");
  draw();
}

void TopMoneyPage::draw() {
  for (int i = 0; i < kSlots; ++i) {
    const bool isUsed = i < static_cast<int>(listMoneyType_.size());
    f_GetObject(format("SprMoney{0}", i))->active(isUsed);
    if (isUsed) drawKind(i, listMoneyType_[i]);
  }
}

void TopMoneyPage::drawKind(int slot, int money) {
  const ResourceCommonDT kind = moneyOf(money, 0);
  const int have = f_GetResourceHaveNum(kind.mResourceType, kind.mResourceId);
  f_GetObject(format("SprMoney{0}", slot))
      ->child("Icon")
      ->get<Sprite>()
      ->sprite(UITool::f_GetMoneySpriteName(money));
  f_GetObject<Label>(format("LabelCount{0}", slot))->text(UITool::f_CountToChineseStr2(have));
  const Handle<Node> more = f_GetObject(format("BtnAdd{0}", slot));
  more->active(UITool::f_CanGetMore(money));
  f_RegClickEvent(more, this, &TopMoneyPage::onMore, money);
}

void TopMoneyPage::onMore(Node&, const Arg& money) {
  UITool::f_GetMore(money.toInt());
}
