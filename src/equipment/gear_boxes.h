// What the pages of a piece of equipment and of a treasure are opened with.
#pragma once

#include "equipment/equip_pool_dt.h"
#include "equipment/treasure_pool_dt.h"

struct TeamPoolDT;

struct EquipBox {
  static constexpr const char* kPage = "EquipManage";

  enum class BoxTye { Intro, Inten, Refine, UpStar, GetWay };
  enum class OpenType { Battle, Bage, Master, SelectAward };

  std::shared_ptr<EquipPoolDT> tEquipPoolDT;
  BoxTye tType = BoxTye::Intro;  // the tab that is seen first
  OpenType oType = OpenType::Bage;
  std::shared_ptr<TeamPoolDT> m_TeamPool = {};  // who wears it, where that is the way here
};

struct TreasureBox {
  static constexpr const char* kPage = "TreasureManage";

  enum class BoxType { Intro, Inten, Refine, GetWay };

  std::shared_ptr<TreasurePoolDT> tTreasurePoolDT;
  BoxType tType = BoxType::Intro;
  bool IsShowChange = false;
  std::shared_ptr<TeamPoolDT> m_TeamPoolDT = {};
  bool IsMastr = false, IsSelectAward = false;  // who has opened it
};
