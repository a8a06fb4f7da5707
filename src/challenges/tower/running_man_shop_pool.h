// The tower's shop: how often the player has bought each of its goods.
#pragma once

#include "net/messages/shop.h"
#include "playerdata/lists/list_pool.h"
#include "tables/shop/running_man_shop.h"

struct RunningManShopPoolDT : BasePoolDT<int64_t> {
  const RunningManShopDT* m_Template = nullptr;
  int m_iBuyTimes = 0;
};

// Every good has its record from the start.
class RunningManShopPool : public BasePool<RunningManShopPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // Asks each time what has been bought.
  void f_ExecuteAferShopInit(SocketCallbackDT callbacks);
  void f_RunningManShopBuy(int id, int count, SocketCallbackDT callbacks);
  void f_Reset();  // purchases that are counted anew each day

 private:
  void onBought(const RecordList<CMsg_SC_RunningManShopNode>& goods);
};
