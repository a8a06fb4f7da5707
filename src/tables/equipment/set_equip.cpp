/*
 * Files each suit under its four pieces as it loads, so that one piece leads to its suit.
 */
#include "tables/equipment/set_equip.h"

#include <stdexcept>

void SetEquipSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  const auto& suit = static_cast<const SetEquipDT&>(*DataDT);
  TableOf::SaveItem(std::move(DataDT));
  for (int piece : {suit.iEquipId1, suit.iEquipId2, suit.iEquipId3, suit.iEquipId4}) {
    if (!suits_.add(piece, &suit)) throw std::runtime_error("equipment of two suits");
  }
}

void SetEquipSC::clear() {
  // The index points at the rows, so it is emptied first.
  suits_ = {};
  TableOf::clear();
}
