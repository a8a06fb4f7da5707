// Sells further fights of the day for ingots, for every mode that counts them.
#pragma once

#include <string>

#include "net/conn/base_socket.h"
#include "ui/ui_framwork.h"

//   LegionChapterPool& pool = ...;
//   ccUIManage::f_Open(BuyTimesParam{.title = "军团副本挑战次数",
//                                    .left = pool.m_iLeftTimes(),
//                                    .bought = pool.m_iBuyTimes(),
//                                    .limit = pool.m_iBuyTimesLimit(),
//                                    .buy = {&pool, &LegionChapterPool::f_BuyTimes},
//                                    .failText = "购买军团副本次数出错,code:"});
struct BuyTimesParam {
  static constexpr const char* kPage = "LegionDungeonBuyPage";
  std::string title = {};
  int left = 0;               // fights that the player still has
  int bought = 0, limit = 0;  // today
  int price = 10;             // of the first one of a day; each further one costs as much more
  Callback<int, SocketCallbackDT> buy = {};
  std::string failText = {};  // followed by the server's code
  bool isOfLegion = false;    // closes when the player leaves his legion
};

class LegionDungeonBuyPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override { UI_CLOSE(); }

 private:
  int costOf(int times) const;
  int payable() const;
  void f_OnCount(int times);
  void f_OnSure();
  void f_OnLegionLeft();
  void f_OnBought(const Arg& result);

  std::shared_ptr<BuyTimesParam> param_;
};
