/*
 * Shows how a single grab has ended, from the answer kept in the pool. The opening leaves a mark
 * there, by which the treasure page decides whether to offer opponents again. Going on after a win
 * leads to the choice of a card, after a defeat to the base page's own way back.
 */
#include "equipment/grab/grab_treasure_finish_page.h"

#include "battle/fight.h"
#include "equipment/grab/grab_texts.h"
#include "equipment/grab_treasure_pool.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/windows/params.h"

constexpr int kNoFragment = 788;  // of the translation table

void GrabTreasureFinishPage::UI_OPEN(const Arg&) {
  GrabTreasurePool& grabs = *pools().m_GrabTreasurePool;
  const SC_GrabTreasure grab = grabs.m_GrabTreasure().value_or(SC_GrabTreasure{});
  const bool hasFragment = grab.treaFragId > 0;
  // Goes by the fragment and not by the stars: a won fight without a fragment sets the mark too.
  grabs.m_IsNeedChangeToRobotPage = !hasFragment;
  AwardList won;
  if (hasFragment) won.emplace_back(EM_ResourceType::TreasureFragment, grab.treaFragId, 1);
  BattleFinishPage::UI_OPEN(std::make_shared<BattleFinishParam>(BattleFinishParam{
      .StarNum = grab.star, .listAward = won, .VigorCost = GrabTreasurePool::kVigorCost}));
  f_GetObject("GetFrameHintLabel")->active(grab.star > 0);
  f_SetText("GetFrameHintLabel",
            f_GetGrabHint(grab.treaFragId, CommonTools::f_GetTransLanguage(kNoFragment)));
}

// What the server has given is the card that the player turns up.
void GrabTreasureFinishPage::f_Return() {
  const SC_GrabTreasure grab =
      pools().m_GrabTreasurePool->m_GrabTreasure().value_or(SC_GrabTreasure{});
  if (grab.star < 1) return BattleFinishPage::f_Return();
  const AwardList awards = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(grab.awardId);
  const auto given = std::ranges::find(awards, f_GetGrabAward(grab.awardNode));
  // The index is the place in the award list, so the third gives 2; an award that is not listed
  // gives kNone. The battle is left only by the callback.
  ccUIManage::f_Open(ChooseAwardParam{
      .mListData = awards,
      .mChooseIndex = given == awards.end() ? kNone : static_cast<int>(given - awards.begin()),
      .mOnReturnCallback = {[] { f_LeaveBattle(); }}});
  UI_CLOSE();
}
