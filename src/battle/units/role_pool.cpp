/*
 * Builds the units of a fight from the entries of its record and finds them again by id. An entry
 * is first resolved against the game tables into model, skills and dress; then a figure and a unit
 * are created and joined by RoleControl::f_Create. Entries stay in the map after a unit has
 * destroyed itself, so its handle has to be tested before use.
 */
#include "battle/units/role_pool.h"

#include "engine/scene/world.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "services/resource_manager.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/monster.h"
#include "tables/battle/role_model.h"
#include "tables/cards/card.h"
#include "tables/cards/fashionable_dress.h"

namespace {

constexpr int kHero = 1;  // as a record calls a player's hero
// The plain soldier has skills of his own, whatever is written elsewhere.
constexpr int kSoldier = 14011;
constexpr const char* kSkillsOfSoldier = "140111;140112;140113;140114";

// Fills in all that the tables know about an entry. If its id is in neither table, the model stays
// 0 and the skills empty; a missing row of the model table is left for f_CreateRole to refuse.
RoleControlDT dataOf(const stRoleInfor& role, EM_Factions side) {
  RoleControlDT data;
  data.m_iId = role.m_iId;
  data.m_EM_FormationPos = role.m_iPos;
  data.m_EM_Factions = side;
  data.m_iMaxHp = role.m_iMaxHp;
  int model = 0;
  std::string_view skills;
  // Side A is looked up among the cards whatever its type says. On the other side only a player's
  // hero is; the rest are monsters.
  if (side == EM_Factions::ePlayer_A || role.m_iRoleType == kHero) {
    if (const CardDT* card = tables().m_CardSC.f_GetSC(role.m_iTempId)) {
      // The first model has priority, and the second one serves when the first is 0.
      model = card->iStatelId1 != 0 ? card->iStatelId1 : card->iStatelId2;
      skills = card->szModelMagic1;
    }
  } else if (const MonsterDT* monster = tables().m_MonsterSC.f_GetSC(role.m_iTempId)) {
    model = monster->iStatelId1;
    skills = monster->szModelMagic;
  }
  data.m_RoleModelDT = tables().m_RoleModelSC.f_GetSC(model);
  // Decided by the model's figure and not by the entry's id, so it holds for cards and monsters
  // alike.
  if (data.m_RoleModelDT && data.m_RoleModelDT->iModel == kSoldier) skills = kSkillsOfSoldier;
  data.m_aModelMagic = ccMath::f_String2ArrayInt(skills, ";");
  data.m_FashionableDressDT = role.m_iFanshionDressId < 1
                                  ? nullptr
                                  : tables().m_FashionableDressSC.f_GetSC(role.m_iFanshionDressId);
  return data;
}

}  // namespace

void RolePool::f_CreateRole(const stRoleInfor& role, EM_Factions side, Node& parent, Vec3 Pos) {
  RoleControlDT data = dataOf(role, side);
  // A second unit with the same id would push the first out of the map, where nobody could reach
  // it any more.
  if (!data.m_RoleModelDT || roles_.contains(role.m_iId))
    return MessageBox::ASSERT("无法建立战斗角色 {0} {1}", role.m_iId, role.m_iTempId);
  const auto* dress = data.m_FashionableDressDT;
  // A dress replaces only the figure; the model row in the data, and with it f_GetModelId, remains
  // that of the unit.
  const Handle<Node> model =
      resources().f_CreateRole(dress ? dress->iModel : data.m_RoleModelDT->iModel);
  const Handle<Node> unit =
      parent.world().create("GamePrefab/Role", parent, std::to_string(role.m_iId));
  roles_[role.m_iId] = unit->get<RoleControl>();
  roles_[role.m_iId]->f_Create(std::move(data), model, Pos);
}

Handle<RoleControl> RolePool::f_GetRoleControl(int64_t iId) const {
  const auto found = roles_.find(iId);
  // For a unit that is gone this returns its empty handle without a report. Only an id that was
  // never entered is reported.
  if (found != roles_.end()) return found->second;
  MessageBox::ASSERT("未找到对应的角色信息{0}", iId);
  return nullptr;
}

void RolePool::f_ForEach(void (RoleControl::*action)()) const {
  // Units that are falling count as dead here and are passed over, though they can still be seen.
  for (const auto& [id, role] : roles_)
    if (role && !role->f_CheckIsDie()) (*role.*action)();
}

bool RolePool::isAnyoneFalling() const {
  return std::ranges::any_of(
      roles_, [](const auto& role) { return role.second && role.second->isFalling(); });
}
