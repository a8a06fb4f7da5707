/*
 * Shows the visits of the wealth man and the bowl they fill, and sends the requests to receive a
 * visit's gift or the bowl's fortune. f_Draw reads the common data and sets the countdown, the
 * buttons and the icon in the bowl from it. Clicks read that data anew, so they do not depend on
 * what was last drawn. The text of hint serves both as the label and as the tip for a bowl that
 * cannot be taken yet.
 */
#include "activities/daily/act_wealth_man_ctl.h"

#include "activities/daily/activity_common_data.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "ui/countdown.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  Bowl = 1322,
  NoMore,
  OnHisWay,
  TimesToday,
  Gathered = 1327,
  Full = 1329,
  Empty = 1331,
  Gained,
  NotReceived,
  NotTaken,
  NoInfo,
  BowlNote = 1557
};

constexpr int kVisits = ActivityCommonData::kVisits;
constexpr int kVisitsABowl = ActivityCommonData::kVisitsABowl;

ActivityCommonData& data() {
  return *pools().m_ActivityCommonData;
}

ResourceCommonDT giftOf(const WealthManDT& row) {
  return {static_cast<EM_ResourceType>(row.iOneRewardType), row.iOneRewardId, row.iOneRewardCount};
}

// The type and id come from the row, but the amount is what the visits have gathered so far.
ResourceCommonDT fortuneOf(const WealthManDT& row) {
  return {static_cast<EM_ResourceType>(row.iTotalRewardType), row.iTotalRewardId,
          data().WealthTotalFortune()};
}

}  // namespace

ActWealthManCtl::ActWealthManCtl() : DataTab(NoInfo) {}

void ActWealthManCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnWealth, this, &ActWealthManCtl::OnWelcomeMoneyClick);
  f_RegClickEvent(BtnTreasureBowl, this, &ActWealthManCtl::OnBtnTreasureBowlClick);
}

void ActWealthManCtl::f_Ask(SocketCallbackDT callbacks) {
  data().f_QueryWealthManInfo(std::move(callbacks));
}

// It is full once a day, and empty after that.
bool ActWealthManCtl::isBowlTaken() {
  // The visits still count after the bowl has been taken, so enough of them with nothing to get
  // means that it is gone.
  return data().WealthTotalTimes() >= kVisitsABowl && !data().WealthBoxCanGet();
}

void ActWealthManCtl::f_Draw() {
  const int today = data().WealthDayTimes();
  const int64_t next = data().f_GetNextVisit();
  // With today's visits used up there is nothing to wait for, even if the next one lies ahead.
  const bool waits = today < kVisits && next > BaseSocket::f_GetServerTime();
  LabelWealthTimes->text(CommonTools::f_GetTransLanguage(TimesToday, today, kVisits));
  Waiting->active(waits);
  // The countdown gets f_Draw as its callback, so the waiting part and the grey button are worked
  // out anew from the clock.
  UITool::f_CountDown(Waiting->child("LabelTimeLeft"), waits ? next : 0,
                      CommonTools::f_GetTransLanguage(OnHisWay) + "{0}",
                      {this, &ActWealthManCtl::f_Draw});
  BtnWealth->get<Sprite>()->grey(today >= kVisits || waits);
  LabelHint->text(hint());
  const int gathered = isBowlTaken() ? 0 : data().WealthTotalTimes();
  SliderBowl->value(static_cast<float>(gathered) / kVisitsABowl);
  constexpr float kRise = 12;  // of the ingots in the bowl, with each visit
  IconSycee->active(gathered > 0);
  // The icon rises to 0 as the bowl fills: with six visits to a bowl, one puts it at 12 * (1 - 6)
  // = -60 and the sixth at 0.
  IconSycee->position({0, kRise * static_cast<float>(gathered - kVisitsABowl)});
  UITool::f_UpdateReddot(BtnTreasureBowl, data().WealthBoxCanGet() ? 1 : 0);
}

std::string ActWealthManCtl::hint() const {
  const WealthManDT* row = data().f_GetWealthMan();
  const int visits = data().WealthTotalTimes();
  if (!row || visits == 0 || isBowlTaken()) return CommonTools::f_GetTransLanguage(Empty);
  const ResourceCommonDT fortune = fortuneOf(*row);
  // Both texts get the same arguments; the last is the number of visits still needed, 2 when 4 of
  // six are made.
  return CommonTools::f_GetTransLanguage(data().WealthBoxCanGet() ? Full : Gathered,
                                         UITool::f_CountToChineseStr(fortune.mResourceNum),
                                         fortune.mName(), kVisitsABowl - visits);
}

void ActWealthManCtl::OnWelcomeMoneyClick() {
  const int64_t left = data().f_GetNextVisit() - BaseSocket::f_GetServerTime();
  // The limit is checked before the wait, so that nobody is told to wait for a visit that today no
  // longer allows.
  if (data().WealthDayTimes() >= kVisits) return UITool::Ui_Trip(NoMore, kVisits);
  if (left > 0)
    return UITool::Ui_Trip(CommonTools::f_GetTransLanguage(OnHisWay) +
                           CommonTools::f_GetStringBySecond(static_cast<int>(left)));
  // The row is looked up when the answer comes, so the tip follows the player's level at that
  // moment.
  const auto tell = [] {
    if (const WealthManDT* row = data().f_GetWealthMan())
      UITool::Ui_Trip(CommonTools::f_GetTransLanguage(Gained) +
                      formatted("{0}{1}", row->iOneRewardCount, giftOf(*row).mName()));
  };
  data().f_WealthManGet(mParentUI->f_Wait({this, tell}, NotReceived));
}

void ActWealthManCtl::OnBtnTreasureBowlClick() {
  const WealthManDT* row = data().f_GetWealthMan();
  // Without a row there is no fortune to show, and the page below needs one.
  if (!row || !data().WealthBoxCanGet()) return UITool::Ui_Trip(hint());
  const auto take = [this] {
    ccUIManage::f_Close(AwardGetSubPageParam::kPage);
    data().f_WealthManFortune(f_Gain(NotTaken));
  };
  ccUIManage::f_Open(AwardGetSubPageParam{.m_eGetState = EM_BoxGetState::CanGet,
                                          .m_szTitle = CommonTools::f_GetTransLanguage(Bowl),
                                          .m_szContent = CommonTools::f_GetTransLanguage(BowlNote),
                                          .m_AwardList = {fortuneOf(*row)},
                                          .m_Callback_Click = {this, take}});
}
