// The skills of a legion: its leaders open them, its members learn them.
#include "legion/skills/legion_skill_limits.h"

#include "legion/legion_skill_pool.h"
#include "server/awards.h"
#include "server/features/legion/news.h"
#include "server/realm.h"
#include "tables/legion/legion_skill.h"

namespace server {

namespace {

// What he has learned he keeps, also without a legion; who joins none has nothing to learn.
int32_t tellSkills(Player& player, ReadBuf& /*request*/) {
  const Legion* legion = legionOf(player);
  player.push(SC_LegionLimitSkillInfo{legion ? legion->skillLimits : std::array<uint8_t, 9>{}});
  player.push(player.all<SC_LegionPersionSkillInfo>());
  return OR_Succeed;
}

int32_t openSkill(Player& player, ReadBuf& request) {
  const std::size_t skill = request.f_ReadByte();
  // The legion is dereferenced right after this, so mayDo has to refuse whoever has none.
  if (!mayDo(player, EM_LegionOperateType::OpenOrUpSkill)) return eOR_LegionRankLimit;
  Legion& legion = *legionOf(player);
  // Skills count from 1 and the array from 0, so skill 3 is at index 2. Without the check a 0
  // would wrap around to a huge index.
  if (skill < 1 || skill > legion.skillLimits.size()) return eOR_ParamErr;
  uint8_t& limit = legion.skillLimits[skill - 1];
  // The step after the present limit; there is none once the last one is reached.
  const auto next = f_GetNextSkillLimit(static_cast<int>(skill), limit);
  if (!next || next->iLegionLv > legion.level) return eOR_ParamErr;
  // The legion pays with its own experience, not the member who asks.
  if (legion.exp < next->iSkillCost) return eOR_LegionExpLimit;
  legion.exp -= next->iSkillCost;
  limit = static_cast<uint8_t>(next->iSkillLimit);
  // The limits are shared, so those who listen to this legion are told at once, not just the one
  // who opened the skill.
  for (Player* reader : listenersOf(player.realm, legion))
    reader->push(SC_LegionLimitSkillInfo{legion.skillLimits});
  tellLegionChanged(player.realm, legion);
  return OR_Succeed;
}

int32_t learnSkill(Player& player, ReadBuf& request) {
  const uint8_t skill = request.f_ReadByte();
  const Legion* legion = legionOf(player);
  if (!legion) return eOR_LegionNone;
  if (skill < 1 || skill > legion->skillLimits.size()) return eOR_ParamErr;
  // A skill that he has not learned yet has no record, so he starts with a fresh one, which is
  // stored only after he has paid.
  auto learned = player.find<SC_LegionPersionSkillInfo>(skill).value_or(
      SC_LegionPersionSkillInfo{.skillId = skill});
  const LegionSkillDT* next = LegionSkillPool::f_GetLegionSkillDT(skill, learned.lv + 1);
  // The limit itself can still be reached: with a limit of 5, level 4 may go to 5, and level 5 is
  // refused.
  if (!next || learned.lv >= legion->skillLimits[skill - 1]) return eOR_ParamErr;
  const ResourceCommonDT cost(EM_ResourceType::Money, eUserAttr_LegionContribution,
                              next->iLevelUpCost);
  // Whatever the reason of the refusal, the client hears that contribution is lacking.
  if (takeCosts(player, {cost}) != OR_Succeed) return eOR_LegionContriLimit;
  ++learned.lv;
  player.put(learned);
  return OR_Succeed;
}

}  // namespace

void addLegionSkills(Realm& realm) {
  realm.on(LegionSocketCmd::CS_LegionSkillInfo, tellSkills);
  realm.on(LegionSocketCmd::CS_LegionSkillOpen, openSkill);
  realm.on(LegionSocketCmd::CS_LegionSkillUp, learnSkill);
}

}  // namespace server
