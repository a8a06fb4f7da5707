// How bags show a piece of equipment or a treasure.
#pragma once

#include "engine/scene/node.h"
#include "playerdata/award.h"
#include "playerdata/properties/property_gain.h"

struct GearRow {
  ResourceCommonDT thing = {};
  int64_t id = 0;
  int level = 0, refined = 0;
  int refinedText = 0;                   // "精炼+{0}"
  PropertyGain first = {}, second = {};  // what it gives; none when there is nothing
};

// Fills an UI/Bags/GearRow.
void f_SetGearRow(Node& row, const GearRow& gear);
