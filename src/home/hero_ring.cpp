/*
 * Shows the line-up on six places of an ellipse and turns them under a drag. A HeroSlot shows one
 * formation position and can stand at a fractional place; HeroRing holds the turn as whole steps_
 * plus a part_ of the next and places the slots by the sum. Presses set the state; onStep follows
 * the pointer while pressed and, after a drag, moves on in way_ until a step is full. A changed
 * line-up or level refills the slots and resets the turn, at once if the ring is active, else when
 * it is next shown.
 */
#include "home/hero_ring.h"

#include <algorithm>
#include <cmath>

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/scene/node.h"
#include "framework/game/events.h"
#include "framework/ui/ui_event_listener.h"
#include "playerdata/data_pool.h"
#include "playerdata/resource_info.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "team/team_red_points.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kOpensPlaceAt = 1, kOpensAt = 8;

// Levels beyond which a hero glitters, and a light lies around him.
constexpr int kGlitterLevel = 4, kLightAwakening = 1;

constexpr float kPlateEdges = 36;  // of the plate beside a name

struct Place {
  Vec2 at;
  float scale;
  int order;  // what stands in front is drawn above
};
// Round the ring to the right, from the front on.
constexpr Place kPlaces[] = {{{0, -145}, 1, 12},           {{570, -57.04726F}, 0.9F, 8},
                             {{345, 120.4776F}, 0.7F, 4},  {{0, 145}, 0.63F, 2},
                             {{-345, 120.4776F}, 0.7F, 6}, {{-570, -57.04726F}, 0.9F, 10}};
constexpr int kPlaceCount = std::size(kPlaces);
// The first hero starts in front, the next two at the front left and right, the sixth at the back.
// HeroRing::turn indexes this by slot, so there may be no more than six slots.
constexpr int kFirstPlaces[] = {0, 5, 1, 4, 2, 3};  // by EM_FormationPos
constexpr Vec2 kRadius{620, 145};

constexpr float kDragPerPlace = 1000;
constexpr float kLeastDrag = 12;  // less is a tap
constexpr float kPartPerStep = 0.05F;

const Place& placeAt(int places) {
  // The second remainder keeps places to the left in range: -1 % 6 is -1, plus 6 is 5, the last
  // place.
  return kPlaces[(places % kPlaceCount + kPlaceCount) % kPlaceCount];
}

int levelOfPlayer() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

// The other coordinate of a point on the ring.
float onRing(float known, float itsRadius, float radius, float side) {
  // Solves the ellipse for the missing coordinate: at x = 285 with radii 620 and 145 the share is
  // 0.46 and y about 129, with the sign of side. The max keeps rounding at the ends from giving
  // the root a negative number.
  const float share = known / itsRadius;
  return std::copysign(radius * std::sqrt(std::max(0.0F, 1 - share * share)), side);
}

// On the way from one place to the next. Past the ends of the ring heroes move up or down, else to
// the side.
Vec2 between(Vec2 from, Vec2 to, float share) {
  const Vec2 straight = from + (to - from) * share, middle = from + to;
  // y changes its sign between places 1 and 2 and between 4 and 5; there y runs evenly and x comes
  // from the ring. Only the sign of middle is used, so the sum is not halved.
  const bool pastEnd = from.y * to.y < 0;
  if (pastEnd) return {onRing(straight.y, kRadius.y, kRadius.x, middle.x), straight.y};
  return {straight.x, onRing(straight.x, kRadius.x, kRadius.y, middle.y)};
}

}  // namespace

// --- One hero ---

void HeroSlot::f_Show(EM_FormationPos position) {
  const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(position);
  mHero->active(card != nullptr);
  mEmpty->active(card == nullptr);
  UITool::f_DestroyRole(mModel);
  ccUIEventListener::Get(*mTouch).f_RegClick({this, [this, position] { onClick(position); }});
  card ? showHero(*card) : showEmpty(position);
}

void HeroSlot::onClick(EM_FormationPos position) const {
  const int openLevel = f_GetTeamPosOpenLevel(position);
  if (levelOfPlayer() < openLevel)
    UITool::Ui_Trip(kOpensPlaceAt, openLevel);
  else
    UITool::f_GotoPage(*node().getAbove<ccUIBase>(), "LineUpPage", position);
}

void HeroSlot::showHero(const CardPoolDT& card) {
  UITool::f_CreateRole(mModel, card);
  const ResourceInfo hero = f_GetResourceInfo(EM_ResourceType::Card, card.m_iTempleteId());
  mName->text(UITool::f_GetImporentForName(hero.quality, hero.name));
  mPlate->width(mName->width() + kPlateEdges);
  mGlitter->active(card.m_iLv > kGlitterLevel);
  mLight->active(card.m_iLvAwaken > kLightAwakening);
}

void HeroSlot::showEmpty(EM_FormationPos position) {
  const int openLevel = f_GetTeamPosOpenLevel(position);
  const bool isOpen = levelOfPlayer() >= openLevel;
  mOpen->active(isOpen);
  mLock->active(!isOpen);
  mOpenLevel->text(CommonTools::f_GetTransLanguage(kOpensAt, openLevel));
}

void HeroSlot::f_Place(float places) {
  // floor and not a plain cast, so that -0.25 becomes place -1 with a share of 0.75, between
  // places 5 and 0.
  const int last = static_cast<int>(std::floor(places));
  const float share = places - static_cast<float>(last);
  const Place &from = placeAt(last), &to = placeAt(last + 1);
  node().position(between(from.at, to.at, share));
  const float scale = from.scale + (to.scale - from.scale) * share;
  node().scale({scale, scale, 1});
  const Place& nearest = share < 0.5F ? from : to;
  node().get<Panel>()->sortingOrder(nearest.order);
  // Below the feet, and over the heads at the back: those in front hide what is below.
  constexpr float kBelow = -48, kAbove = 345;
  const float back = std::clamp(node().position().y / kRadius.y, 0.0F, 1.0F);
  // The plate is at its full height before the very back: at y = 120.4776 back is 0.83, times 1.3
  // is over 1, so places 2 to 4 share the height 345.
  mPlate->node().position({0, kBelow + (kAbove - kBelow) * std::min(1.0F, 1.3F * back), 0});
  // Figures look to the left; those on that side turn to the others.
  mModel->rotation({0, nearest.at.x < 0 ? 180.0F : 0.0F, 0});
}

// --- All of them ---

void HeroRing::onCreate() {
  slots_ = node().allBelow<HeroSlot>();
  for (const Handle<HeroSlot>& slot : slots_) f_RegDrag(*slot->mTouch);
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_MODELINFOR, {this, &HeroRing::onChanged});
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, [this] {
                                                                 if (active()) onShow();
                                                               }});
}

void HeroRing::f_RegDrag(Node& touch) {
  ccUIEventListener::Get(touch).f_RegPress({this, &HeroRing::onPress});
}

// Levels open places.
void HeroRing::onShow() {
  if (isOutdated_ || shownLevel_ != levelOfPlayer()) InitOrUpdateModelData();
}

void HeroRing::onChanged() {
  isOutdated_ = true;
  if (active()) InitOrUpdateModelData();
}

void HeroRing::InitOrUpdateModelData() {
  isOutdated_ = false;
  shownLevel_ = levelOfPlayer();
  for (std::size_t i = 0; i < slots_.size(); ++i)
    slots_[i]->f_Show(static_cast<EM_FormationPos>(i));
  steps_ = way_ = 0;
  turn(0);
}

void HeroRing::turn(float part) {
  part_ = part;
  // Counts one step at most and drops what goes beyond it. steps_ itself is not wrapped; placeAt
  // does that.
  if (std::abs(part_) >= 1) {
    steps_ += part_ > 0 ? 1 : -1;
    part_ = 0;
  }
  for (std::size_t i = 0; i < slots_.size(); ++i)
    slots_[i]->f_Place(static_cast<float>(kFirstPlaces[i] + steps_) + part_);
}

void HeroRing::onPress(Node& /*touched*/, const Arg& isPressed) {
  // While the ring turns by itself, presses and releases are ignored, so way_ keeps its direction
  // until onStep clears it.
  if (way_ != 0) return;
  const float x = App::get().touches().pointer().x;
  isPressed_ = isPressed.toBool();
  if (!isPressed_ && isDragged_) way_ = x > pressedAt_ ? 1 : -1;
  isDragged_ = false;
  pressedAt_ = draggedFrom_ = x;
}

void HeroRing::onStep() {
  if (isPressed_) drag();
  if (way_ == 0) return;
  const int before = steps_;
  turn(part_ + kPartPerStep * static_cast<float>(way_));
  if (steps_ != before) way_ = 0;
}

void HeroRing::drag() {
  const float x = App::get().touches().pointer().x, way = x - draggedFrom_;
  if (std::abs(way) <= kLeastDrag) return;
  isDragged_ = true;
  const int before = steps_;
  turn(way / kDragPerPlace);
  // The next place is measured from here, or the same 1000 units would count again on the next
  // call.
  if (steps_ != before) draggedFrom_ = x;
}
