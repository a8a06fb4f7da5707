/*
 * Shows a joint skill in place of the battle page, then lets the attack go on. UI_OPEN hides that
 * page and fills the effect while it is switched off; end, which the effect holds as its callback,
 * undoes this and calls the change it was given.
 */
#include "battle/fit_skill.h"

#include "battle/fit_skill_param.h"
#include "battle/units/role_control.h"
#include "cards/card_pool.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "services/audio_manager.h"
#include "tables/battle/magic.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"

void MagicEffect::f_SetCardHead(const MagicDT& skill) {
  // A 0 stands for no hero: 7, 0, 9 gives two heads, not three with a gap.
  std::vector<int> heroes{skill.iGroupHero1, skill.iGroupHero2, skill.iGroupHero3};
  std::erase(heroes, 0);
  GridUtil::f_SetGridView(CardHeadGrid, CardHead, heroes,
                          {this, [](Node& head, const int& hero) {
                             UITool::f_SetItem(&head, {EM_ResourceType::Card, hero, 1},
                                               UITool::EM_CommonItemShowType::Icon);
                           }});
}

void MagicEffect::f_SetCardPoint(const std::string& figure) {
  CardPoint->figure(figure);
  CardPoint->play("Stand", true);
}

void MagicEffect::f_SetEffectBgColor(int Important) {
  constexpr Color kGold = Color::hex(0xffcf5c);
  constexpr Color kColors[] = {kGold,
                               kGold,  // nobody has it
                               Color::hex(0x7fd069),
                               Color::hex(0x6cb4f2),
                               Color::hex(0xc084f0),
                               Color::hex(0xff9a4a),
                               Color::hex(0xf2604c),
                               kGold};
  // Values from 0 to 7 pick a colour, 4 for instance the purple 0xc084f0; others leave the colour
  // as it was.
  if (Important >= 0 && Important < static_cast<int>(std::size(kColors)))
    EffectBgColor->color(kColors[Important]);
}

// The name and the heads get the same turn as the node that carries them: 180 and 180 make 360, so
// they stay readable while the rest is mirrored.
void MagicEffect::f_SetRotation(bool isTurned) {
  const Vec3 turn{0, isTurned ? 180.0F : 0.0F, 0};
  node().rotation(turn);
  for (Node* upright : {&MagicName->node(), &*CardHeadGrid}) upright->rotation(turn);
}

void MagicEffect::onShow() {
  // A wait left from an earlier showing would otherwise end this one too soon.
  cancelWaits();
  after(Time, {this, &MagicEffect::f_DeleGameobjectEvent});
}

void FitSkill::UI_OPEN(const Arg& data) {
  const auto param = data.object<FitSkillParam>();
  // Checked before anything is hidden, so a wrong parameter leaves the battle page in view.
  if (!param || !param->m_MagicDT) return MessageBox::ASSERT("技能DT传入参数错误");
  UIFramwork::UI_OPEN(data);
  uiEvents().f_Broadcast(UIMessageDef::UI_BATTLE_ACTIVE, false);
  audioManager().f_PlayAudioEffect(AudioEffectType::FitMagic);

  MagicEffect& show = *f_GetObject<MagicEffect>("FX_skill_Item");
  show.node().active(false);
  show.f_SetCardHead(*param->m_MagicDT);
  show.f_SetMagicName(param->m_MagicDT->szName);
  show.f_SetChangeAttack({this, [this, change = param->m_Change] { end(change); }});
  // Without a hero, the figure, colour and direction stay as they are, and the show still runs.
  if (const Handle<RoleControl> hero = param->m_Ossik) {
    show.f_SetCardPoint(hero->f_GetModel()->get<Figure>()->figure());
    show.f_SetEffectBgColor(hero->f_GetRoleAttack()->m_iFitMagic);
    // Turned when the card pool has a card for the hero's id.
    show.f_SetRotation(pools().m_CardPool->f_GetForId(hero->m_iId()) != nullptr);
  }
  show.node().active(true);
}

void FitSkill::end(const Callback<>& change) {
  f_GetObject("FX_skill_Item")->active(false);
  uiEvents().f_ForceBroadcast(UIMessageDef::UI_BATTLE_ACTIVE, true);  // before the page is gone
  UI_CLOSE();
  // Comes last, so the attack moves on with the battle page back and this one closed.
  change();
}
