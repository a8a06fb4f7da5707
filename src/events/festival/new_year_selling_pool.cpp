/*
 * Narrows the sale's records to those the player may see, and derives the red dot from them and
 * from the player's sycee.
 */
#include "events/festival/new_year_selling_pool.h"

#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

// Both ends matter: the window must be open, and iRankDownLimit is the lowest level admitted,
// itself included.
bool NewYearSellingPoolDT::isOffered() const {
  return TimeWindow::ofDays(m_Template->iStarTime, m_Template->iEndTime).isOpen() &&
         pools().m_UserData->f_GetProperty(eUserAttr_Level) >= m_Template->iRankDownLimit;
}

NewYearSellingPool::NewYearSellingPool()
    : GoodsPool(tables().m_NewYearSellingSC, SocketCommand::SC_NewYearSellingInfo,
                SocketCommand::CS_NewYearSellingInfo) {}

NewYearSellingPool::List NewYearSellingPool::f_GetOffered() const {
  List offered;
  // Goods that are sold out stay in the list, which lets the page show them as such.
  std::ranges::copy_if(f_GetAll(), std::back_inserter(offered), &NewYearSellingPoolDT::isOffered);
  return offered;
}

void NewYearSellingPool::f_CheckRedPoint() const {
  const int sycee = pools().m_UserData->f_GetProperty(eUserAttr_Sycee);
  const bool canBuy = f_GetIsOpensystem(EM_NeedLevel::Festivals) &&
                      std::ranges::any_of(f_GetOffered(), [sycee](const Ref& goods) {
                        // One affordable piece is enough to light the dot.
                        return goods->f_GetLeft() > 0 && goods->m_Template->iDiscountPrice <= sycee;
                      });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::NewYearSelling, canBuy ? 1 : 0);
}

void NewYearSellingPool::f_NewYearSellingBuy(int id, int count, SocketCallbackDT callbacks) {
  // The count is sent as 16 bits, so it must not exceed 32767; the sale page offers at most 99.
  ask(SocketCommand::CS_NewYearSellingBuy, std::move(callbacks), id, static_cast<int16_t>(count));
}
