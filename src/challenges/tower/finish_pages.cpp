/*
 * Shows the outcome of a tower fight, for usual and for elite stages. Each page opens its base
 * first, reads the last result from the pool and looks up the stage it belongs to. A result whose
 * stage cannot be found is shown as a defeat, and the stage's data is not touched.
 */
#include "challenges/tower/finish_pages.h"

#include "challenges/tower/running_man_pool.h"
#include "challenges/tower/tower_rules.h"
#include "engine/ui/label.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"

void RunningManBattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const RunningManPool& tower = *pools().m_RunningManPool;
  const CMsg_SC_RunningManRet& result = tower.m_ChallengeFinishRet();
  const RunningManPool::Ref chapter = tower.f_GetForId(result.uChap);
  // idx counts from one, and this check covers the access at idx - 1 further down.
  const bool isKnown = chapter && result.idx >= 1 && result.idx <= TowerRules::kStages;
  const bool isWon = isKnown && result.iRet > 0;
  // The result is shown before the unknown stage is reported, so even then the page has an
  // outcome.
  f_ShowResult(isWon, isWon ? result.iRet : 0);
  if (!isKnown)
    return MessageBox::ASSERT("过关斩将结果的关卡不存在 {0} {1}", result.uChap, result.idx);

  const RunningManTollgateDT& stage =
      *chapter->m_TollgatePoolDTs[result.idx - 1]->m_TollgateTemplate;
  // The sign of iRet tells victory from defeat, its size the grade tried: 3 is a win at grade 3,
  // -2 a defeat at grade 2.
  const int stars = std::abs(result.iRet);
  const std::string condition = TowerRules::f_GetPassDesc(stage, stars);
  const auto write = [&](const char* part, const std::string& text) {
    // Each outcome has its own labels, such as WinDesc and LoseDesc.
    f_GetObject<Label>((isWon ? "Win" : "Lose") + std::string(part))->text(text);
  };
  // A defeat pays 0, whatever the grade and rate say.
  const auto pay = [&](const char* name, int usual, int rate) {
    return isWon ? formatted("{0}：{1}{2}", name, TowerRules::f_GetPay(usual, rate),
                             TowerRules::f_GetCritDesc(rate))
                 : formatted("{0}：0", name);
  };
  const TowerRules::Grade grade = TowerRules::f_GetGrade(stage, stars);
  write("MoneyLabel", pay("银币", grade.money, result.uAwardMoneyRate));
  write("PrestigeLabel", pay("威名", grade.prestige, result.uAwardPrestRate));
  write("Desc", formatted(isWon ? "恭喜您达成过关条件：{0}，胜利过关！"
                                : "未达成过关条件：{0}，请再接再厉！",
                          condition));
}

void RunningManEliteFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const RunningManPool& tower = *pools().m_RunningManPool;
  const CMsg_SC_RunningManEliteRet& result = tower.m_EliteChallengeFinishRet();
  const RunningManPool::Elite stage = tower.f_GetEliteData(result.uTollgate);
  // isWon implies a stage and isFirst implies isWon, so both branches below can read the template.
  const bool isWon = stage && result.isWin != 0, isFirst = isWon && result.isFirst != 0;
  f_ShowResult(isWon);
  f_SetText("WinDesc", isFirst ? "首次通关" : "");
  AwardList awards;
  // The award for the first win comes on top of the usual ones and is listed before them.
  if (isFirst)
    awards.push_back({EM_ResourceType::Money, eUserAttr_Prestige, stage->m_Template->iAwardFirst});
  if (isWon)
    for (const ResourceCommonDT& award : readAwards(stage->m_Template->szAward))
      awards.push_back(award);
  f_ShowAwards(awards);
}
