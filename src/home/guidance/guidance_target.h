// Finds what a step of the tutorial wants the player to tap.
#pragma once

#include <optional>

#include "engine/scene/node.h"
#include "framework/engine.h"

struct GuidanceDT;

struct GuidanceTarget {
  Handle<Node> place;   // what the arrow points at
  Handle<Node> button;  // what is to be tapped: the same, or what lies on it, below it or beside it
  friend bool operator==(const GuidanceTarget&, const GuidanceTarget&) = default;
};

// None when the player cannot tap it now. A list shows the row that is meant.
std::optional<GuidanceTarget> f_FindTarget(const GuidanceDT& step);
// Whether the page is there on which it would be.
bool f_IsPageOpen(const GuidanceDT& step);
