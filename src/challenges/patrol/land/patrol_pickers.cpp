/*
 * Lists the heroes, kinds and durations for a patrol and hands the choice to the callback in the
 * window's parameter. Each UI_OPEN reads that parameter and builds its rows, and a click closes
 * the window before it calls back, so the callback may open or redraw something else. Without a
 * parameter the hero and duration lists stay empty, while the kinds are still shown.
 */
#include "challenges/patrol/land/patrol_pickers.h"

#include <tuple>

#include "cards/card_fragment_pool.h"
#include "cards/card_pool.h"
#include "challenges/patrol/patrol_pool.h"
#include "engine/ui/sprite.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  Hours = 932,
  NeedsVip = 936,
  WithoutVip = 937,
  WithVip = 938,
  ForAll = 939,
};

using Cards = std::vector<const CardDT*>;

// Those who can go come first, of them those who fight, then the best.
Cards cardsFor(const std::set<int>& away) {
  // A set, because the player may own the same hero more than once; each template is offered one
  // time.
  std::set<int> owned;
  for (const auto& card : pools().m_CardPool->f_GetAllKnown())
    if (!card->isLeader()) owned.insert(card->m_iTempleteId());
  Cards cards;
  for (const int id : owned) cards.push_back(tables().m_CardSC.f_GetSC(id));
  const auto place = [&away](const CardDT* card) {
    // Tuples compare from the left, and false sorts before true, hence the negated team check.
    // (false, false, -5, 12) comes before (false, true, -6, 3): fighting outweighs importance. The
    // minus puts higher importance first, and the id settles ties.
    return std::tuple(away.contains(card->iId),
                      !pools().m_TeamPool->f_CheckInTeamForTempId(card->iId), -card->iImportant,
                      card->iId);
  };
  std::ranges::sort(cards, {}, place);
  return cards;
}

}  // namespace

// --- Who ---

void PatrolSelectCardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_SetText("LabelTitle", "选择巡逻武将");
  param_ = data.object<PatrolSelectCardParam>();
  f_ShowOffers(param_ ? cardsFor(param_->patrolingCardId) : Cards(),
               {this, &PatrolSelectCardPage::f_OnCard});
}

// Rows exist only when there was a parameter, so param_ can be read here without a check.
void PatrolSelectCardPage::f_OnCard(Node& row, const CardDT* const& card) {
  const int id = card->iId;
  const bool isAway = param_->patrolingCardId.contains(id);
  UITool::f_SetItem(row.child("Cell"), {EM_ResourceType::Card, id, 0});
  setText(row, "CardFragmentNum",
          formatted("拥有碎片：{0}", pools().m_CardFragmentPool->f_GetHaveNumByTemplate(id)));
  row.child("PatrolingTip")->active(isAway);
  row.child("BtnSelect")->active(!isAway);
  // Takes the id by value, so the click does not depend on the reference to the list's entry.
  f_RegClickEvent(row.child("BtnSelect"), this, [this, id] {
    UI_CLOSE();
    param_->callback_SelectCard(id);
  });
}

// --- In what way ---

void PatrolSelectTypePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<PatrolSelectTypeParam>();
  const int vip = pools().m_UserData->m_iVipLv();
  for (const EM_PatrolType kind : {EM_PatrolType::Low, EM_PatrolType::Mid, EM_PatrolType::Hight}) {
    const PatrolPool::Types types = PatrolPool::f_GetPatrolTypeByType(kind);
    // The scene numbers its items from one below the kind's value, so value 1 belongs to
    // SelectItem0.
    const Handle<Node> item =
        f_GetObject("SelectItem" + std::to_string(static_cast<int>(kind) - 1));
    item->active(!types.empty());
    if (types.empty()) continue;
    // The first type speaks for its whole kind: title, event interval and VIP level are read from
    // it.
    const PatrolTypeDT& type = *types.front();
    // A needed level of 0 gives ForAll. If 3 is needed, a player at 2 gets WithoutVip and one at 3
    // gets WithVip.
    const int text = type.iNeedVip < 1 ? ForAll : vip < type.iNeedVip ? WithoutVip : WithVip;
    setText(item, "Title", type.szDes);
    setText(item, "Content", CommonTools::f_GetTransLanguage(text, type.iEventCD, type.iNeedVip));
    // The reference leads to the row that the pointer names, not into the local list, so it
    // outlives this call.
    f_RegClickEvent(item, this, [this, &type] { f_Choose(type); });
  }
}

void PatrolSelectTypePage::f_Choose(const PatrolTypeDT& type) {
  // Too low a level leaves the window open, and the player can choose another kind.
  if (pools().m_UserData->m_iVipLv() < type.iNeedVip)
    return UITool::Ui_Trip(NeedsVip, type.iNeedVip);
  UI_CLOSE();
  if (param_) param_->m_SureCallback(EM_PatrolType{type.iType});
}

// --- How long ---

void PatrolSelectTimePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<PatrolSelectTimeParam>();
  GridUtil::f_SetGridView(
      f_GetObject("TimeItemParent"), f_GetObject("TimeItem"),
      param_ ? PatrolPool::f_GetPatrolTypeByType(param_->patrolType) : PatrolPool::Types(),
      {this, &PatrolSelectTimePage::f_OnTime});
}

void PatrolSelectTimePage::f_OnTime(Node& item, const PatrolTypeDT* const& type) {
  const int hours = type->iTime;
  setText(item, "TimeLabel", CommonTools::f_GetTransLanguage(Hours, hours));
  item.child("BtnChoose")->get<Sprite>()->sprite(formatted("Border_Time{0}", hours));
  f_RegClickEvent(item.child("BtnChoose"), this, [this, hours] {
    UI_CLOSE();
    param_->callback_SelectBtn(hours);
  });
}
