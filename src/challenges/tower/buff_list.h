// What the buffs of a run add, as the tower's pages list it.
#pragma once

#include "challenges/tower/running_man_pool.h"

class TowerBuffList : public Component {
 public:
  void f_ShowReferrerProperty(const RunningManPool::BuffList& buffs);

  FIELDS(NullProperty, ItemGrid, ShowItem)

 private:
  Handle<Node> NullProperty, ItemGrid, ShowItem;
};

// "攻击加成 +2.5%"
std::string f_GetBuffText(const RunningManBuffProperty& buff);
