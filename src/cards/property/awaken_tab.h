// Awakens a hero, step by step up to six stars: each step asks for items first, then for pills.
#pragma once

#include "cards/property/card_tab.h"

struct AwakenCardDT;
struct AwakenEquipDT;

class AwakenTab : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;
  void f_TellPlaced(const RoleProperty& gained);  // by items

 private:
  // A place for an item of the next level.
  struct Place {
    int index = 0;
    const AwakenEquipDT* item = nullptr;
    bool isPlaced = false;
    bool isOwned = false;
    bool canPlace() const { return !isPlaced && isOwned; }
  };

  std::vector<Place> places() const;
  void showStep(const AwakenCardDT& next);
  void showCosts(const AwakenCardDT& next);
  void drawPlace(Node& object, const Place& place);
  void OnPlace(const Place& place);

  void Awaken_Btn();
  void placeAll(const AwakenCardDT& next);
  void awaken(const AwakenCardDT& next);
  void AwakenSuc(const AwakenCardDT& reached);
  int pillsFor(const AwakenCardDT& next) const;
};
