/*
 * Turns the table row of a legion's level into its four chests, and tells whether one of them is
 * ready for the player: not yet taken, and its progress reached.
 */
#include "legion/offering/legion_boxes.h"

#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_award.h"

LegionBoxes f_GetLegionBoxes(int legionLv) {
  const LegionAwardDT* row = tables().m_LegionAwardSC.f_GetSC(legionLv);
  // Without a row all four chests need 0 and iMax is 0, which callers have to treat as no chest.
  if (!row) return {};
  const auto box = [](int need, const RowText& name, int type, int id, int num) {
    return LegionBox{need, std::string(name), {static_cast<EM_ResourceType>(type), id, num}};
  };
  return {{box(row->iNeedNum1, row->szName1, row->iGoodsType1, row->iGoodsId1, row->iGoodsNum1),
           box(row->iNeedNum2, row->szName2, row->iGoodsType2, row->iGoodsId2, row->iGoodsNum2),
           box(row->iNeedNum3, row->szName3, row->iGoodsType3, row->iGoodsId3, row->iGoodsNum3),
           box(row->iNeedNum4, row->szName4, row->iGoodsType4, row->iGoodsId4, row->iGoodsNum4)},
          row->iMax};
}

bool f_IsLegionBoxWaiting() {
  const LegionInfor& legion = *pools().m_LegionInfor;
  if (!legion.f_IsMember()) return false;
  int number = 0;
  return std::ranges::any_of(f_GetLegionBoxes(legion.f_getUserLegion()->Lv).all,
                             [&](const LegionBox& box) {
                               // The number is raised in the first test, which runs for every
                               // chest looked at. Placed behind another condition it could be
                               // skipped, and later chests would be asked for under a wrong
                               // number.
                               return !legion.f_IsBoxTaken(++number) && box.iNeedNum > 0 &&
                                      legion.m_iSacrifice() >= box.iNeedNum;
                             });
}
