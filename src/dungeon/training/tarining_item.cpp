/*
 * Draws one training place, either at once through UpdateItem or with a movement through f_Follow.
 * tResourceCommonDT holds what the card shows, and f_Follow compares it with the slot to choose
 * between turning up a new award and sending off an old one. While isTween_ is set, further calls
 * to f_Follow do nothing, so it has to be called repeatedly to catch up.
 */
#include "dungeon/training/tarining_item.h"

#include "engine/ui/touch.h"
#include "engine/ui/tween.h"
#include "ui/painters.h"

namespace {

ResourceCommonDT awardOf(const TariningInfoItem& slot) {
  if (slot.TimeStamp == 0) return {};
  return {static_cast<EM_ResourceType>(slot.awardType), slot.awardId, slot.Num};
}

// Shown again, an effect starts anew.
void restart(Node& effect) {
  effect.active(false);
  effect.active(true);
}

}  // namespace

void TariningItem::UpdateItem(const TariningInfoItem& slot) {
  // A movement may have been broken off halfway, so all that the routines change is put back: the
  // flag, the rotation, the flying line and the rising label.
  cancelWaits();
  isTween_ = false;
  node().rotation({});
  TariningLine->active(false);
  EffectLabel->node().active(false);
  show(awardOf(slot));
}

void TariningItem::f_Follow(const TariningInfoItem& slot, const Handle<Node>& goal) {
  const ResourceCommonDT award = awardOf(slot);
  if (isTween_ || award == tResourceCommonDT) return;
  isTween_ = true;
  // When one award has replaced another, the old one leaves first and the card is free; the next
  // call then turns up the new one.
  if (tResourceCommonDT == ResourceCommonDT())
    run(PlayTween(award));
  else
    run(GetAwardEffect(tResourceCommonDT, goal));
}

void TariningItem::show(const ResourceCommonDT& award) {
  tResourceCommonDT = award;
  const bool isFree = award == ResourceCommonDT();
  tFree->active(isFree);
  ResourceItem->active(!isFree);
  Btn_GetAward->active(!isFree);
  ItemBg->get<TouchArea>()->enabled(isFree);
  if (!isFree) UITool::f_SetItem(ResourceItem, award);
}

Routine TariningItem::PlayTween(ResourceCommonDT award) {
  constexpr float kHalf = 0.2F, kEdgeOn = 90;
  ItemBg->get<TouchArea>()->enabled(false);
  // At 90 degrees the card is seen edge-on, so its content can be changed unnoticed before it
  // turns back.
  Tween::begin(node(), TweenKind::Rotation, kHalf, {0, kEdgeOn, 0});
  co_await seconds(kHalf);
  show(award);
  Tween::begin(node(), TweenKind::Rotation, kHalf, {});
  co_await seconds(kHalf);
  isTween_ = false;
}

Routine TariningItem::GetAwardEffect(ResourceCommonDT award, Handle<Node> goal) {
  constexpr float kFlight = 0.4F, kRise = 0.7F, kHeight = 70;
  // This overwrites tResourceCommonDT, from which the award was passed; the routine works on its
  // own copy.
  show({});
  if (award.mResourceType == EM_ResourceType::Good) {
    TariningLine->position({});
    TariningLine->active(true);
    Tween::begin(*TariningLine, TweenKind::Position, kFlight,
                 node().toLocal(goal->worldPosition()));
    co_await seconds(kFlight);
    TariningLine->active(false);
    restart(*goal);
  } else if (award.mResourceType == EM_ResourceType::Money) {
    Node& label = EffectLabel->node();
    EffectLabel->text("+" + std::to_string(award.mResourceNum));
    // The last run faded the label out and left it raised, so both are reset before it is shown.
    EffectLabel->alpha(1);
    label.position({});
    label.active(true);
    Tween::begin(label, TweenKind::Position, kRise, {0, kHeight, 0});
    Tween::begin(label, TweenKind::Alpha, kRise, {});
    co_await seconds(kRise);
    label.active(false);
  }
  // Awards that are neither goods nor money come here without a wait and simply vanish from the
  // card.
  isTween_ = false;
}
