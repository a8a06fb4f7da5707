// Where the player gives up what he does not need, or makes it new again, for what it has cost.
#pragma once

#include <optional>

#include "equipment/recycle/recycle_items.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class Recycle : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;

 private:
  using Mode = EM_RecyleOrRebirth;

  // --- What is put in ---
  void f_SetMode(Mode mode);
  void f_Put(RecycleItems items);
  void f_DropGone();
  void UI_AutoAdd();
  void drawPlaces();
  void drawPlace(const char* place, const char* close, const RecycleItem* item);

  // --- The window in which it is chosen ---
  void updataSele();
  void OnItem(Node& row, const RecycleItem& item);
  void OnItemClick(Node& row, const RecycleItem& item);
  void f_CloseSele(bool isTaken);

  // --- What comes back ---
  void EquipOrCardRebith();
  void showPreview(const AwardList& returns);
  void RecycleOrRebith();
  void OnRecycled();
  void OnReborn();
  static void showGained();

  Mode tType_ = Mode::CardRecyle;
  RecycleItems chosen_, ticked_;  // in the places; in the window
  UIWrapComponent list_;
  std::optional<Tracked> preview_;  // that is asked for; answers for an earlier one find it gone
};
