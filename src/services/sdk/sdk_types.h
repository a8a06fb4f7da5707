// What the client and the store that the game came from tell each other.
#pragma once

#include <cstdint>
#include <string>

#include "framework/engine.h"

enum class EM_PccaccyResult {
  Success,
  Cancel,
  Failed,
  UnsettledPay = 9997,
  Whitelist,  // nobody was asked for money: the game server decides
  Invalid
};

enum class EM_SDKAccountState { Invalid, LoginOut, SwitchSuc };

enum class EM_SetRoleInfoType { EnterGame, CreateRole, LvUpRole };

// The player's role, as stores want to know it.
struct SDKRoleInfo {
  int iServerId = 0;
  std::string strServerName{}, strRoleName{};
  int64_t iRoleId = 0;
  int iBalance = 0, iVipLevel = 0, iRoleLevel = 0;
  std::string strLegionName{}, strCreateTime{}, strGender{};
  int iPower = 0;
  int64_t iLegionId = 0;
  int iJobId = 0;
  std::string strJobName{};
  int iLegionPositionId = 0;
  std::string strLegionPositionName{};
  std::string strFriends = "无";
};

struct SDKOrder {
  int iGoodsId = 0;  // the pay tier
  std::string strGoodsName{};
  double fAmount = 0;  // in hundredths of the currency unit; the store gets whole units
  int iCount = 1;
  std::string strCPOrderId{};  // ours
  std::string strExtras{};     // come back with the result
  float fPrice = 0;
  std::string strUnit{}, strDescription{};
};

// Goes with "SDK_PAY_RESULT".
class SDKPccaccyResult {
 public:
  static constexpr std::size_t ORDERID_MAX_LEN = 33;  // of the field that the order travels in

  // Too long an order id is reported, and kept whole.
  SDKPccaccyResult(EM_PccaccyResult result, int payTemplateId, std::string orderId);
  EM_PccaccyResult m_Result() const { return result_; }
  int m_PayTemplateId() const { return payTemplateId_; }
  const std::string& m_OrderId() const { return orderId_; }

 private:
  EM_PccaccyResult result_;
  int payTemplateId_;
  std::string orderId_;
};
