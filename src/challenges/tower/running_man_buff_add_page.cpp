/*
 * Lets the player pick one of three buffs for a passed chapter and pay for it with stars left over
 * from the run. A click on an item only marks its place and redraws; the challenge button sends
 * the marked place to the pool, and success closes the page and calls the handler of whoever
 * opened it. The star balance stays in the pool.
 */
#include "challenges/tower/running_man_buff_add_page.h"

#include "challenges/tower/buff_list.h"
#include "challenges/tower/tower_rules.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/challenges/running_man_buff.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  NoChapter = 850,
  TooFewStars = 851,
  NoChoice = 852,
  Chosen = 853,
  ChoiceFailed = 854,
};

constexpr int kOffers = 3;

RunningManPool& tower() {
  return *pools().m_RunningManPool;
}

bool canPay(int place) {
  return tower().m_iLeftStarNum() >= TowerRules::f_GetBuffCost(place);
}

}  // namespace

void RunningManBuffAddPage::f_CustomAwake() {
  // Places count from 1 but the nodes from 0, so place 1 is AddItem0. The click handler copies the
  // place, as the loop is long over when it runs.
  for (int place = 1; place <= kOffers; ++place)
    f_RegClickEvent("AddItem" + std::to_string(place - 1), this,
                    [=, this] { f_BtnAddItem(place); });
  f_RegClickEvent("BtnChallenge", this, &RunningManBuffAddPage::f_BtnChallenge);
}

void RunningManBuffAddPage::UI_OPEN(const Arg& data) {
  const auto param = data.object<RunningManBuffAddPageParam>();
  if (!param) return MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(NoChapter));
  UIFramwork::UI_OPEN(data);
  param_ = *param;
  // A choice left from an earlier opening would otherwise be drawn as marked and could be sent for
  // the new chapter.
  buffIdx_ = 0;
  draw();
}

void RunningManBuffAddPage::draw() {
  for (int place = 1; place <= kOffers; ++place)
    f_GetObject<RunningManBuffAddItem>("AddItem" + std::to_string(place - 1))
        ->f_UpdateByInfo(place, param_.m_PoolDt->m_Buff.at(place - 1), place == buffIdx_);
  f_SetText("StarNumLabel", std::to_string(tower().m_iLeftStarNum()));
  f_GetObject<TowerBuffList>("BuffList")->f_ShowReferrerProperty(tower().m_BuffPropertyList());
}

void RunningManBuffAddPage::f_BtnAddItem(int place) {
  if (!canPay(place)) return UITool::Ui_Trip(TooFewStars);
  buffIdx_ = place;
  draw();
}

void RunningManBuffAddPage::f_BtnChallenge() {
  if (buffIdx_ == 0) return UITool::Ui_Trip(NoChoice);
  tower().f_RunningManBuff(
      *param_.m_PoolDt, buffIdx_,
      f_Wait({this, &RunningManBuffAddPage::f_RuningManBuffHandle}, ChoiceFailed));
}

void RunningManBuffAddPage::f_RuningManBuffHandle() {
  UITool::Ui_Trip(Chosen);
  // Closing comes before the handler, which may open pages of its own, this one among them.
  UI_CLOSE();
  param_.m_FinishHandle();
}

void RunningManBuffAddItem::f_UpdateByInfo(int place, int buffId, bool isChosen) {
  // An id that the table does not hold leaves the label empty. The value depends on the place as
  // well as on the buff.
  const RunningManBuffDT* buff = tables().m_RunningManBuffSC.f_GetSC(buffId);
  mPropertyLabel->text(
      buff ? f_GetBuffText({buff->iAttrId, TowerRules::f_GetBuffValue(*buff, place)}) : "");
  mStarCostLabel->text(formatted("{0}{1}", canPay(place) ? "[FFFFFF]" : "[FF0000]",
                                 TowerRules::f_GetBuffCost(place)));
  mSelectIcon->active(isChosen);
}
