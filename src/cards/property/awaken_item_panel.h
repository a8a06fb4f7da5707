// An item that a hero needs for his awakening: placed, made of others, or looked for.
#pragma once

#include "cards/property/awaken_tab.h"

struct AwakenEquipDT;

class AwakenItemPanel : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override { tab().UpdateGUI(); }

  // With the place that it can go to, or kNone while the player has none.
  void Equip_Btn(const AwakenEquipDT& item, int place);

 private:
  struct Part {
    const AwakenEquipDT* item = nullptr;
    int need = 0, have = 0;
  };

  AwakenTab& tab() const { return *node().getAbove<AwakenTab>(); }
  static std::vector<Part> partsOf(const AwakenEquipDT& item);
  void EquipTo_Btn();
  void UpdateSytheUI(const AwakenEquipDT& item);
  void drawPart(Node& cell, const Part& part);
  void OnPart(const Part& part);
  void AwakenEquipSythe();
  void close() { node().active(false); }

  const AwakenEquipDT* item_ = nullptr;  // the one that is shown
  int place_ = kNone;
};
