// The windows that all features share, and what each of them wants to know.
#pragma once

#include <string>

#include "framework/ui/ui_base.h"
#include "playerdata/award.h"
#include "playerdata/award_box.h"

//   ccUIManage::f_Open(GainAwardShowParam{pools().m_AwardPool->m_GetLoginAward});

// --- Awards ---

// What the player has just gained, over everything else.
struct GainAwardShowParam {
  static constexpr const char* kPage = "GainAwardShowPage";
  AwardList awards = {};
  Handle<ccUIBase> mNeedHoldUI = {};  // waits together with the window
};

// A hero, a piece of equipment or a treasure that the player has made or won, in all its glory. Its
// opener waits behind:
//   UITool::f_GotoPage(*this, EquipSythesis{.things = {{Card, 1201, 1}}});
struct EquipSythesis {
  static constexpr const char* kPage = "GainEquipShowPage";
  AwardList things = {};  // of several, the last one and those of this quality get all the glory
  int largeQuality = 0;
  ccCallback m_OnCloseCallback = {};
};

// A strip with the awards of the award table that rises and fades; several come one by one.
struct AwardTipPageParam {
  static constexpr const char* kPage = "AwardTipPage";
  std::string m_szTitle = {};
  int m_iAwardId = 0;
};

// A list of any length, with what each thing is for.
struct ItemShowPageParam {
  static constexpr const char* kPage = "ItemsShowPage";
  std::string m_title = {};
  AwardList m_listItem = {};
};

// Things to take, and a button for it. What that does is up to the opener, who also closes the
// page.
struct AwardGetSubPageParam {
  static constexpr const char* kPage = "AwardGetSubPage";
  EM_BoxGetState m_eGetState = EM_BoxGetState::Lock;
  std::string m_szTitle = {};
  std::string m_szContent = {};
  AwardList m_AwardList = {};
  ccCallback m_Callback_Click = {};
  Arg m_Callback_Value = {};           // for the callback
  Handle<ccUIBase> m_NeedHoldUI = {};  // waits together with the window
};

// The same for what a chest holds.
struct PreviewBoxPageParam {
  static constexpr const char* kPage = "CommonBoxPage";
  int iAwardId = 0;  // of the award table
  int iBoxId = 0;    // for the callback
  std::string szTitle = {};
  std::string szDesc = {};
  EM_BoxGetState AwardGetState = EM_BoxGetState::Lock;
  ccCallback m_GetBoxCallback = {};
};

// The same for the chests of chapters, stages and tasks, which all say the same.
struct BoxGetSubPageParam {
  static constexpr const char* kPage = "BoxGetSubPage";
  int mBoxId = 0;                // of the award table
  int mBoxIdx = 0;               // for the callback
  std::string mExtradInfo = {};  // the stars, the stage or the points that it needs
  EM_BoxType mBoxType = EM_BoxType::Chapter;
  EM_BoxGetState mBoxState = EM_BoxGetState::Lock;
  ccCallback mClickHandle = {};
  Handle<ccUIBase> mNeedHoldUI = {};  // waits together with the window
};

// --- Choices ---

// Three covered cards behind a fight: the player turns one, and sees what the others were.
struct ChooseAwardParam {
  static constexpr const char* kPage = "ChooseAwardPage";
  AwardList mListData = {};  // at least three
  int mChooseIndex = 0;      // the one that the server gave
  ccCallback mOnReturnCallback = {};
  Arg mObj = {};  // for the callback
};

// How many to sell. The callback gets the number, and sells them.
struct SellPageParam {
  static constexpr const char* kPage = "SellPage";
  ResourceCommonDT goods = {};  // as many as the player could sell
  int moneyType = 0;
  int SellNum = 0;  // what one brings
  Callback<int> onConfirmBuyCallback = {};
  std::string title = "批量出售";
};

// How often to do something: to open, to use, to compose.
struct MutiOperateParam {
  static constexpr const char* kPage = "MutiOperatePage";
  ResourceCommonDT goods = {};
  int canUserTimes = 0;  // at most; 0 = as often as he likes
  int startTimes = 0;    // what he is asked first; 0 = the most
  std::string userHint = {};
  Callback<int> onConfirmOperateCallback = {};
  std::string title = "批量使用";
};

// One of these goods to use, or one more from the item shop.
struct GoodUseAndBuyPageParam {
  static constexpr const char* kPage = "GoodUseAndBuyPage";
  int m_iGoodId = 0;                 // of the goods table
  Callback<> m_CallbackHandle = {};  // when the page closes
};

// --- Ways to get things ---

// Where something can be obtained, and the way there.
struct GetWayPageParam {
  static constexpr const char* kPage = "GetWayPage";
  EM_ResourceType resourceType = {};
  int resourceId = 0;
  Handle<ccUIBase> m_UIBase = {};  // the page that asks; it waits until the player is back
};
