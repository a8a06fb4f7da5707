/*
 * Keeps one row for each skill and fills it from two separate messages: what the legion allows,
 * and what the player has learned. The rows are made once in f_Init, and the handlers only change
 * them, so f_Init has to come before any message. Each message about levels ends in new totals for
 * the user data and a word to the team. Levels and limits are asked for on entering the game and
 * again when the line is back.
 */
#include "legion/legion_skill_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/properties/property_gain.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_skill.h"
#include "team/team_pool.h"

namespace {

constexpr int kSkills = 9;

}  // namespace

void LegionSkillPool::f_Init() {
  // Ids run from 1 to 9 and must include kExpSkill, since onLevel reads that row without a test
  // for null.
  for (int type = 1; type <= kSkills; ++type) {
    auto skill = std::make_shared<LegionSkillPoolDT>();
    skill->iId(type);
    f_Save(std::move(skill));
  }
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionSkillPool::forgetLimits});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, [this] { f_QueryInfo({}); }});
}

// What he has learned stays his.
void LegionSkillPool::forgetLimits() {
  // Level and table row are left alone, so f_GetLegionSkillAddProperty gives the same sum without
  // a legion.
  for (const auto& skill : f_GetAll()) skill->m_SkillLevelMax = 0;
}

void LegionSkillPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_RoleEnterGame, this, &LegionSkillPool::onStartGame);
  game.f_RegMessage(LegionSocketCmd::SC_LegionSkillInfo, this, &LegionSkillPool::onLimits);
  game.f_RegMessage(LegionSocketCmd::SC_LegionSkillLv, this, &LegionSkillPool::onLevel);
}

// The power of all heroes depends on them.
void LegionSkillPool::onStartGame(const basicNode1& /*message*/) {
  f_QueryInfo({});
}

void LegionSkillPool::onLimits(const SC_LegionLimitSkillInfo& limits) {
  // The array counts from 0 and the ids from 1: skill 1 reads entry 0, skill 9 entry 8. An entry
  // that is not there throws instead of reading past the end.
  for (const auto& skill : f_GetAll())
    skill->m_SkillLevelMax = limits.lvLimitArray.at(static_cast<std::size_t>(skill->iId() - 1));
}

void LegionSkillPool::onLevel(const RecordList<SC_LegionPersionSkillInfo>& skills) {
  for (const auto& [type, level] : skills) {
    const Ref skill = f_GetForId(type);
    // A type without a row is passed over, and skills that the message does not name keep their
    // level.
    if (!skill) continue;
    skill->m_SkillLevel = level;
    skill->m_LegionSkillDT = f_GetLegionSkillDT(type, level);
  }
  // Done after the loop, because the sum goes over all skills and not just those told. The totals
  // have to be stored before the team is told that attributes have changed.
  pools().m_UserData->m_Learned = {f_GetLegionSkillAddProperty(),
                                   f_GetForId(kExpSkill)->m_LegionSkillDT};
  pools().m_TeamPool->f_AttributesChanged();
}

const LegionSkillDT* LegionSkillPool::f_GetLegionSkillDT(int skillType, int skillLevel) {
  const auto& rows = tables().m_LegionSkillSC.f_GetAll();
  const auto found = std::ranges::find_if(rows, [&](const LegionSkillDT* row) {
    // Type and level together pick the row. A level that the table lacks gives null, and such a
    // skill adds nothing to the sum.
    return row->iType == skillType && row->iLevel == skillLevel;
  });
  return found == rows.end() ? nullptr : *found;
}

RoleProperty LegionSkillPool::f_GetLegionSkillAddProperty() const {
  RoleProperty property;
  for (const auto& skill : f_GetAll()) {
    if (const LegionSkillDT* row = skill->m_LegionSkillDT)
      addGains(property, {{row->iBuffID, row->iBuffCount}});
  }
  return property;
}

void LegionSkillPool::f_QueryInfo(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionSkillInfo, std::move(callbacks));
}

void LegionSkillPool::f_OpenSkill(int skillType, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionSkillOpen, std::move(callbacks), static_cast<uint8_t>(skillType));
}

void LegionSkillPool::f_UpSkill(int skillType, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionSkillUp, std::move(callbacks), static_cast<uint8_t>(skillType));
}
