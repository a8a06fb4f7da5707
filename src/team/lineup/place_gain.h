// What a change of a place in the line-up brings, told in a tip.
#pragma once

#include <array>
#include <cstdint>
#include <set>

#include "team/team_places.h"

// Made before the change, and asked to tell after it:
//   team.f_ChangeTeamCard(position, id, f_Wait({this, [gain = PlaceGain(position)] { gain.f_Tell();
//   }}));
class PlaceGain {
 public:
  explicit PlaceGain(EM_FormationPos position) : position_(position), before_(now()) {}
  // Only what is new. Attributes of somebody else than before are no gain.
  void f_Tell() const;

 private:
  struct Standing {
    int64_t cardId = 0;
    std::array<int64_t, 4> attributes{};  // attack, hit points, defences
    std::array<int, 4> masters{};
    std::set<int> fates;
  };
  Standing now() const;

  EM_FormationPos position_;
  Standing before_;
};
