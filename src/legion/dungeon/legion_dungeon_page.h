// What both pages of the legion's dungeon show below: the chapter that comes at midnight, and the
// player's tries.
#pragma once

#include "legion/dungeon/legion_dungeon_pool.h"
#include "ui/ui_framwork.h"

// Its template has a UI/Legion/DungeonState.
class LegionDungeonPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UpdateGUI() override;
  void f_OnNewDay() override;

 protected:
  // The dungeon has begun anew, and the pool knows how.
  virtual void f_OnAnew() = 0;
};

namespace LegionDungeon {

// Whether the camps can be attacked at this hour; a tip tells when.
bool f_IsInOpenTime();
// Of one of the pool's camps: how much is left, on a UI/Common/Progress.
void f_SetHp(const Handle<Node>& progress, int64_t hp, int64_t hpMax, const std::string& text);
// The figure of the one who leads a camp.
void f_SetLeader(const Handle<Node>& point, const LegionTollgateDT& camp);
std::string f_GetCampSprite(int camp);

}  // namespace LegionDungeon
