/*
 * Turns a skill id into the data an attack is shown with. The place of the id among the unit's
 * skills picks a row of kSlots, and the row's member pointers say which columns of the model or
 * the dress are copied into the attack.
 */
#include "battle/attack/skill_slots.h"

#include <algorithm>

#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "tables/battle/role_model.h"
#include "tables/cards/fashionable_dress.h"

namespace {

struct Slot {
  RowText RoleModelDT::* effects;
  RowText FashionableDressDT::* effectsOfDress;
  int RoleModelDT::* attackPos;
  int RoleModelDT::* segments;
  int RoleModelDT::* type;
  int RoleModelDT::* fit;
};

using Model = RoleModelDT;
using Dress = FashionableDressDT;

// The order of the rows is the slot number less one: the third skill has index 2, reads the
// szMagic3 row and is returned as 3, which is kJointSlot.
constexpr Slot kSlots[] = {
    {&Model::szMagic1, &Dress::szMagic1, &Model::iAttackPos1, &Model::iMagicHarm1,
     &Model::iMagicType1, &Model::iFitMagic1},
    {&Model::szMagic2, &Dress::szMagic2, &Model::iAttackPos2, &Model::iMagicHarm2,
     &Model::iMagicType2, &Model::iFitMagic2},
    {&Model::szMagic3, &Dress::szMagic3, &Model::iAttackPos3, &Model::iMagicHarm3,
     &Model::iMagicType3, &Model::iFitMagic3},
    {&Model::szMagic4, &Dress::szMagic4, &Model::iAttackPos4, &Model::iMagicHarm4,
     &Model::iMagicType4, &Model::iFitMagic4},
};

// "12;34" gives m_iTrajectoryC 12 and m_iTrajectoryH 34. Empty text leaves both as they were, and
// so does a wrong count, after a report.
void readEffects(RoleAttack& attack, std::string_view pair) {
  if (pair.empty()) return;
  const std::vector<int> ids = ccMath::f_String2ArrayInt(pair, ";");
  if (ids.size() != 2) return MessageBox::ASSERT("攻击弹道类型错误：{0}", attack.m_iMagicId);
  attack.m_iTrajectoryC = ids[0];
  attack.m_iTrajectoryH = ids[1];
}

}  // namespace

int f_CreateMagicData(RoleAttack& attack, const RoleControlDT& role) {
  const Model& model = *role.m_RoleModelDT;
  const Dress* dress = role.m_FashionableDressDT;
  const auto& skills = role.m_aModelMagic;
  const auto index =
      static_cast<std::size_t>(std::ranges::find(skills, attack.m_iMagicId) - skills.begin());
  // An id that is not found gives skills.size(), which fails here; the smaller bound also keeps a
  // fifth skill from reading past kSlots.
  if (index >= std::min(skills.size(), std::size(kSlots))) {
    MessageBox::ASSERT("技能序号错误 {0} {1}", model.iId, attack.m_iMagicId);
    return 0;
  }
  const Slot& slot = kSlots[index];
  attack.m_iMaxHarmNum = model.*slot.segments;
  attack.m_iMagicAttackPos = model.*slot.attackPos;
  attack.m_iMagicType = model.*slot.type;
  attack.m_iFitMagic = model.*slot.fit;
  // A dress replaces the effects alone. If its text is empty, the model's effects do not step in.
  readEffects(attack, dress ? dress->*slot.effectsOfDress : model.*slot.effects);
  if (!attack.CreateHarmData())
    MessageBox::ASSERT("未定义的伤害次数：{0} {1}", model.iId, attack.m_iMagicId);
  return static_cast<int>(index) + 1;
}
