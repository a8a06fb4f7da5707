// What the festival sells for less.
#pragma once

#include "net/messages/activity.h"
#include "shop/goods_pool.h"
#include "tables/events/new_year_selling.h"

struct NewYearSellingPoolDT : SoldDT<NewYearSellingDT> {
  bool isOffered() const;  // today, to players of this level
  int f_GetLeft() const { return std::max(m_Template->iBuyTime - m_iBuyTimes, 0); }
};

class NewYearSellingPool : public GoodsPool<NewYearSellingPoolDT, SC_NewYearSellingInfo> {
 public:
  NewYearSellingPool();

  List f_GetOffered() const;
  // Counts anew what the player could buy, for EM_ReddotMsgType::NewYearSelling.
  void f_CheckRedPoint() const;
  void f_NewYearSellingBuy(int id, int count, SocketCallbackDT callbacks);
};
