/*
 * Shows the days of the sign calendar in a scrolling grid and signs the player in for the next
 * one. f_Draw numbers the rows of the pool from 1 and hands them to the list, which calls
 * OnContentItemUpdate to fill a cell. The sign button and the cell of the day that can be signed
 * lead to the same handler.
 */
#include "activities/daily/act_user_sign_ctl.h"

#include <numeric>

#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text { Doubled = 1293, SignedToday, NotSigned = 1296 };

constexpr int kPerLine = 10, kLinesSeen = 3;

SignPool& pool() {
  return *pools().m_SignPool;
}

int signedDays() {
  return pool().f_GetSignedCount(SignType::DaySign);
}

// At most one day passes: with 4 signed it is day 5, and none once today's sign is done.
bool canSign(int day) {
  return day == signedDays() + 1 && !pool().CheckIsSignToday(SignType::DaySign);
}

}  // namespace

ActUserSignCtl::ActUserSignCtl() : DataTab(NotSigned) {}

void ActUserSignCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnSign, this, &ActUserSignCtl::OnUserSignClick);
}

void ActUserSignCtl::f_Open() {
  DataTab::f_Open();
  // The list counts from 0, so with 12 signed the index 11 is day 12, the last one signed. With
  // none signed it stays at 0.
  list_.f_ViewGotoRealIdx(std::max(signedDays() - 1, 0), kPerLine * kLinesSeen);
}

void ActUserSignCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_RequestIsSignToday(std::move(callbacks));
}

void ActUserSignCtl::f_Draw() {
  constexpr int kWidth = 132, kPitch = 204;
  days_ = pool().f_GetSignData();
  std::vector<int> numbers(days_.size());
  std::iota(numbers.begin(), numbers.end(), 1);
  list_.f_Show(kPitch, kPerLine, kWidth, kLinesSeen + 2, GridContentParent, ContentSignItem,
               std::move(numbers), {this, &ActUserSignCtl::OnContentItemUpdate});
  const bool isDone = pool().CheckIsSignToday(SignType::DaySign);
  setText(BtnSign, "Label", isDone ? "今日已签到" : "签到");
  BtnSign->get<Sprite>()->grey(isDone);
  LabelCount->text(formatted("本轮已签到{0}天", signedDays()));
}

void ActUserSignCtl::OnContentItemUpdate(Node& item, const int& day) {
  // Days start at 1 and rows at 0; days_ has to match the numbers given to the list, or at throws.
  const SignedDT& row = *days_.at(static_cast<std::size_t>(day - 1));
  const ResourceCommonDT award{static_cast<EM_ResourceType>(row.iAwardType), row.iAwardID,
                               row.iAwardNum};
  const Handle<Node> cell = item.child("Cell");
  // The cell may still have the handler of an earlier drawing, which must not stay on a day that
  // cannot be signed.
  mParentUI->f_UnRegClickEvent(cell);
  UITool::f_SetItem(cell, award);
  if (canSign(day)) f_RegClickEvent(cell, this, &ActUserSignCtl::OnUserSignClick);
  UITool::f_SetEquipEffect(cell, canSign(day) ? award.mImportant() : 0);
  setText(item, "Day", formatted("第{0}天", day));
  setText(item, "Vip",
          row.iVipRange > 0 ? CommonTools::f_GetTransLanguage(Doubled, row.iVipRange) : "");
  item.child("HasGet")->active(day <= signedDays());
}

void ActUserSignCtl::OnUserSignClick() {
  if (pool().CheckIsSignToday(SignType::DaySign)) return UITool::Ui_Trip(SignedToday);
  pool().f_Sign(SignType::DaySign, f_Gain(NotSigned));
}
