// The goods bag: pills, materials, boxes, currencies of single features.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/stack_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"

struct BaseGoodsPoolDT : OwnedDT<BaseGoodsDT> {
  BaseGoodsPoolDT() : OwnedDT(tables().m_BaseGoodsSC) {}
  const BaseGoodsDT* m_BaseGoodsDT() const { return m_Row(); }
};

class BaseGoodsPool : public StackPool<BaseGoodsPoolDT, SC_ItemInit> {
 public:
  BaseGoodsPool();
  void f_SortList();  // as the table has them

  // The goods that do this when they are used, by their ids.
  static std::vector<int> f_GetGoodsForEffect(int effect);

  // The gained awards start anew, so that they hold what this use gives. The choice counts from 1,
  // for boxes that leave one; 0 for others.
  void f_Use(int64_t id, int num, int choice, SocketCallbackDT callbacks);
  void f_Sell(int64_t id, int num, SocketCallbackDT callbacks);

 private:
  void f_Changed(const Ref& goods, EM_Change change) override;
  void f_ListChanged() override;
};
