// The six places of a fight, between which the player drags his heroes.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "cards/hero_look.h"
#include "engine/scene/node.h"
#include "framework/engine.h"

struct ClothHero {
  HeroLook look;
  std::string name;
};

//   <include path="UI/Team/Field" id="Field"/>
class ClothField : public Component {
 public:
  static constexpr int kPlaces = 6;

  void f_Show(const std::array<std::optional<ClothHero>, kPlaces>& heroes);
  // For each place who stands there now, by where he has stood at first.
  const std::array<int, kPlaces>& f_GetStanding() const { return standing_; }

  void f_OnMoved(Callback<> moved) { moved_ = std::move(moved); }  // after each change

  void onCreate() override;
  FIELDS(mPlaces, mHeroes)

 private:
  void f_OnDrag(Node& hero, const Arg& isPressed, const Arg& index);
  void f_ShowPlaces();
  int nearestPlace(const Node& hero) const;

  Handle<Node> mPlaces, mHeroes;
  std::vector<Handle<Node>> heroes_;  // by where they have stood at first
  std::array<int, kPlaces> standing_{};
  Callback<> moved_;
};
