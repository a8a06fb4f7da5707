/*
 * Writes one row from a GearRow: cell, two properties, level, refinement and wearer. Each label is
 * set on every call, so no text of an earlier piece stays behind.
 */
#include "bags/gear_row.h"

#include "engine/ui/label.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/gear_texts.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kWorn = 230;

void showProperty(const Handle<Node>& part, const PropertyGain& gain) {
  // The texts below are written even when a gain of 0 hides the part.
  part->active(gain.value != 0);
  part->get<Label>()->text(UITool::f_GetProName(gain.propertyId));
  setText(part, "Value", UITool::f_GetPercentagePro(gain.propertyId, gain.value));
}

}  // namespace

void f_SetGearRow(Node& row, const GearRow& gear) {
  const auto write = [&](const char* label, std::string text) {
    setText(row, label, std::move(text));
  };
  UITool::f_SetItem(row.child("Cell"), gear.thing);
  showProperty(row.child("QualityTitle"), gear.first);
  showProperty(row.child("QualityTitle2"), gear.second);
  write("Level", std::to_string(gear.level));
  // Unrefined gear gets an empty label instead of a zero.
  write("Refine",
        gear.refined > 0 ? CommonTools::f_GetTransLanguage(gear.refinedText, gear.refined) : "");
  const std::string wearer = UITool::f_GetHowEquip(gear.id);
  write("FitOut", wearer.empty() ? "" : wearer + CommonTools::f_GetTransLanguage(kWorn));
}
