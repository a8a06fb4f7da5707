/*
 * Presents gained things one after another. UI_OPEN clears the last show and runs f_ShowAll, which
 * adds a small head for each of several things and gives the large ones a covered card, then the
 * reveal. A tap during a show of several cancels the routine and jumps to the last thing; a tap
 * after f_End closes the page and calls the opener back. gain_, heads_ and isOver_ are shared by
 * the routine and the tap handler, so the routine must be cancelled before either is restarted or
 * skipped.
 */
#include "ui/windows/gain_equip_show_page.h"

#include "engine/ui/figure.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/util/message_box.h"
#include "services/audio_manager.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/equipment/equip.h"
#include "tables/equipment/treasure.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

using enum EM_ResourceType;

constexpr int kQuality = 1133;

// Seconds: for a card to be turned, for a hero to be looked at, for a head to appear.
constexpr double kSuspense = 1.1, kLook = 0.65, kHead = 0.22;
constexpr std::size_t kLeftHeads = 6;

struct Quality {
  AudioEffectType sound;
  const char* light;
};
// Picks sound and light together, so that the cover and the later reveal match. Qualities outside
// 4 to 6 get the white pair.
Quality qualityOf(const ResourceCommonDT& thing) {
  using enum AudioEffectType;
  switch (thing.mImportant()) {
    case 4:
      return {Gain_Purple, "kapai_kpsphc_zi_01"};
    case 5:
      return {Gain_Orange, "kapai_kpsphc_cheng_01"};
    case 6:
      return {Gain_Red, "kapai_kpsphc_hong_01"};
    default:
      return {Gain_Whith, "kapai_kpsphc_bai_01"};
  }
}

// Where a hero comes from and how he fights, or where a thing is worn.
struct Kind {
  const char* sign;  // on the covered card
  std::string camp, seal, type;
};
// Whatever is neither hero nor treasure is looked up as equipment. An id without a table record
// falls back to camp, fight type or site 0 instead of reading through null.
Kind kindOf(const ResourceCommonDT& thing) {
  const int id = thing.mResourceId;
  if (thing.mResourceType == Card) {
    const CardDT* card = tables().m_CardSC.f_GetSC(id);
    const int camp = card ? card->iCardCamp : 0;
    return {"将", UITool::f_GetCardCamp(camp), UITool::f_GetSpriteNameByCampName(camp),
            UITool::f_GetCardFightType(card ? card->iCardFightType : 0)};
  }
  if (thing.mResourceType == Treasure) {
    const TreasureDT* treasure = tables().m_TreasureSC.f_GetSC(id);
    return {"宝", "", "", UITool::f_GetEquipPart(treasure ? treasure->iSite : 0)};
  }
  const EquipDT* equip = tables().m_EquipSC.f_GetSC(id);
  return {"器", "", "", UITool::f_GetEquipPart(equip ? equip->iSite : 0)};
}

}  // namespace

void GainEquipShowPage::f_CustomAwake() {
  f_RegClickEvent("Texture_BG", this, &GainEquipShowPage::OnTouch);
}

void GainEquipShowPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Must come before the columns are emptied and gain_ is replaced, since a routine still waiting
  // from the last opening would add heads to the new show.
  cancel(showing_);
  for (const char* part : {"Cover", "ObjShowLater", "Hint"}) f_GetObject(part)->active(false);
  for (const char* column : {"TenLeft", "TenRight"}) f_GetObject(column)->destroyChildren();
  heads_ = 0;
  gain_ = data.object<const EquipSythesis>();
  isOver_ = !gain_ || gain_->things.empty();
  if (isOver_) return MessageBox::ASSERT("GainEquipShowPage 没有可以展示的东西");
  showing_ = run(f_ShowAll());
}

// Ten things of which just the last is large take 9 * 0.22 + 1.1 + 0.65 = 3.73 seconds. A single
// thing gets no head.
Routine GainEquipShowPage::f_ShowAll() {
  const AwardList things = gain_->things;
  for (std::size_t i = 0; i < things.size(); ++i) {
    if (things.size() > 1) f_AddHead(i);
    if (!isLarge(i)) {
      audioManager().f_PlayAudioEffect(AudioEffectType::TenRaffle);
      co_await seconds(kHead);
      continue;
    }
    f_Announce(things[i]);
    co_await seconds(kSuspense);
    f_Reveal(things[i]);
    co_await seconds(kLook);
  }
  f_End();
}

bool GainEquipShowPage::isLarge(std::size_t index) const {
  const AwardList& things = gain_->things;
  // The last thing counts as large whatever its quality, so a show ends with a full reveal, which
  // is also where a skipping tap lands. With largeQuality left at 0, things of quality 0 and up
  // are large.
  return index + 1 == things.size() || things[index].mImportant() >= gain_->largeQuality;
}

void GainEquipShowPage::f_AddHead(std::size_t index) {
  // Indexes 0 to 5 go left, 6 and up go right.
  const Handle<Node> column = f_GetObject(index < kLeftHeads ? "TenLeft" : "TenRight");
  const Handle<Node> head = f_GetObject("ResourceCommonItem")->copyTo(*column);
  const ResourceCommonDT& hero = gain_->things[index];
  UITool::f_SetItem(head, {hero.mResourceType, hero.mResourceId, 0});
  if (isLarge(index)) UITool::f_SetEquipEffect(head, hero.mImportant());
  head->active(true);
  column->get<Layout>()->layOut();
  // Records how far the row has come, so that OnTouch can go on with the first missing head and
  // repeat none.
  heads_ = index + 1;
}

void GainEquipShowPage::f_Announce(const ResourceCommonDT& thing) {
  // Hides the previous thing while the next one is still covered.
  f_GetObject("ObjShowLater")->active(false);
  const auto& [sound, light] = qualityOf(thing);
  f_GetObject<Effect>("CoverLight")->effect(light);
  f_SetText("CoverSign", kindOf(thing).sign);
  f_GetObject("Cover")->active(true);
  audioManager().f_PlayAudioEffect(sound);
}

void GainEquipShowPage::f_Reveal(const ResourceCommonDT& thing) {
  f_GetObject("Cover")->active(false);
  f_GetObject<Effect>("Particle")->effect(qualityOf(thing).light);
  const bool isHero = thing.mResourceType == Card;
  f_GetObject("Equip")->active(!isHero);
  // The figure of the previous hero has to go even if an item follows, or it would stay beside the
  // icon.
  UITool::f_DestroyRole(f_GetObject("Card"));
  if (!isHero) {
    UITool::f_SetItem(f_GetObject("Equip"), thing, UITool::EM_CommonItemShowType::Icon);
  } else if (const auto hero = UITool::f_CreateRole(f_GetObject("Card"), thing.mResourceId)) {
    hero->play("Win", false);
    hero->then("Stand", true);
  }
  f_Describe(thing);
  f_GetObject("ObjShowLater")->active(true);
}

// The name also stands beside it as a brush writes it, over the seal of the camp.
void GainEquipShowPage::f_Describe(const ResourceCommonDT& thing) {
  constexpr float kCharacter = 136, kColumn = 660;
  const std::string name = thing.mName();
  const Kind kind = kindOf(thing);
  // A measured length of 10 counts as 5 characters; 5 * 136 = 680 is cut to the column's 660.
  const float characters = static_cast<float>(CommonTools::f_CheckLength(name, false)) / 2;
  const Handle<Sprite> writing = f_GetObject<Sprite>("Writing");
  writing->sprite("Ink_" + name);
  writing->height(std::min(kCharacter * characters, kColumn));
  // Depends on the height just set: 660 puts the seal at -660 - 68 = -728, half a character below
  // the writing.
  f_GetObject("Seal")->position(Vec2{0, -writing->height() - kCharacter / 2});
  f_GetObject<Sprite>("Seal")->sprite(kind.seal);

  const int quality = thing.mImportant();
  const std::string colour =
      CommonTools::f_GetTransLanguage(kQuality, UITool::f_GetImportantColorName(quality));
  f_SetText("GainTip", UITool::f_GetImporentForName(quality, name));
  f_SetText("GoodsNum", thing.mResourceNum > 1 ? formatted("X{0}", thing.mResourceNum) : "");
  f_SetText("TipColor", UITool::f_GetImporentForName(quality, colour));
  f_SetText("influence", kind.camp);
  f_SetText("Type", kind.type);
}

void GainEquipShowPage::f_End() {
  isOver_ = true;
  f_GetObject("Hint")->active(true);
}

// Who does not want to see all of several heroes goes on to the last one.
void GainEquipShowPage::OnTouch() {
  if (isOver_) {
    // Copied before the page goes back, as closing could lead to a new opening that replaces
    // gain_. Without gain_ an empty callback is used.
    const ccCallback closed = gain_ ? gain_->m_OnCloseCallback : ccCallback();
    f_GoBack();
    return closed({});
  }
  // A single thing has nothing to skip to, so taps wait for f_End.
  if (gain_->things.size() == 1) return;
  // The routine must stop first, or it would go on adding heads and covering cards after the jump.
  cancel(showing_);
  while (heads_ < gain_->things.size()) f_AddHead(heads_);
  // The jump leaves out f_Announce, which otherwise plays this sound.
  audioManager().f_PlayAudioEffect(qualityOf(gain_->things.back()).sound);
  f_Reveal(gain_->things.back());
  f_End();
}

void GainEquipShowPage::UI_CLOSE(const Arg& data) {
  // Closing in the middle of a show must end the routine too, or it would go on working on a
  // closed page.
  cancel(showing_);
  UITool::f_DestroyRole(f_GetObject("Card"));
  UIFramwork::UI_CLOSE(data);
}
