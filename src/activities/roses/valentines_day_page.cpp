/*
 * Lets the player give 1 or 10 roses to the chosen lady and collect boxes as the score grows.
 * Opening draws what the pool already holds and then asks the server; the pool's broadcast leads
 * back to UpdateGUI, which redraws ladies, boxes and the rose count. The chosen lady is kept on
 * the page, by place, while scores and taken boxes are read from the pool at each redraw.
 */
#include "activities/roses/valentines_day_page.h"

#include "activities/roses/valentines_day_pool.h"
#include "engine/ui/figure.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/game/game_param.h"
#include "ui/countdown.h"
#include "ui/gained.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;
using Pool = ValentinesDayPool;

Pool& pool() {
  return *pools().m_ValentinesDayPool;
}

int needed(int box) {
  return Pool::f_GetParam(tables().m_GameParamSC.f_GetSC(Pool::Scores), box);
}

}  // namespace

void ValentinesDayPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  f_RegClickEvent("CloseBtn", this, &ValentinesDayPage::f_GoBack);
  f_RegClickEvent("PresentOne", this, [this] { _PresentBtn(1); });
  f_RegClickEvent("PresentTen", this, [this] { _PresentBtn(10); });
  // Children are matched by place, so the nodes under Role must follow the order of kLadies. The
  // index is captured by value because the loop variable is gone when a click comes.
  for (int lady = 0; lady < static_cast<int>(Pool::kLadies.size()); ++lady)
    f_RegClickEvent(f_GetObject("Role")->child(lady), this, [this, lady] { _RoleBtn(lady); });
  for (int box = 0; box < Pool::kBoxes; ++box)
    f_RegClickEvent(f_GetObject("GiftBoxes")->child(box), this, [this, box] { _BoxBtn(box); });
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR,
                           {this, &ValentinesDayPage::UpdateGUI});
}

void ValentinesDayPage::UI_OPEN(const Arg& data) {
  constexpr std::size_t kGiftsShown = 9;
  UIFramwork::UI_OPEN(data);
  _SelectRole = 0;
  UITool::f_CountDown(f_GetObject("OverTime"), pool().f_GetEnd(), "倒计时结束时间:{0}",
                      {this, &ValentinesDayPage::f_GoBack});
  const GameParamDT* gifts = tables().m_GameParamSC.f_GetSC(Pool::Gifts);
  AwardList awards =
      gifts ? pools().m_AwardPool->f_GetAwardPoolDTByAwardId(gifts->iParam1) : AwardList{};
  // The list is the page's own, so cutting it to nine leaves the pool's awards as they are.
  if (awards.size() > kGiftsShown) awards.resize(kGiftsShown);
  UITool::f_SetItems(f_GetObject("GoodsParent"), awards);
  UpdateGUI();
  pool().f_ValentinesInfo(f_Wait({}, f_TipFailure("情人节活动初始化失败")));
}

void ValentinesDayPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (!f_IsValentine()) return f_GoBack();  // it ended meanwhile
  UpdateGUI();
}

// What was done when the line broke shows now.
void ValentinesDayPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  pool().f_ValentinesInfo({});
}

void ValentinesDayPage::UpdateGUI() {
  // The listener is registered in f_CustomAwake, and other pools send the same broadcast, so this
  // can be called while the page is closed.
  if (!f_IsOpen()) return;
  drawLadies();
  drawBoxes();
  f_SetText("RoseNum", formatted("鲜花数量:{0}", f_GetResourceHaveNum(Good, Pool::kRose)));
}

void ValentinesDayPage::drawLadies() {
  for (std::size_t lady = 0; lady < Pool::kLadies.size(); ++lady) {
    const auto place = static_cast<int>(lady);
    const Handle<Node> slot = f_GetObject("Role")->child(place);
    const CardDT* card = tables().m_CardSC.f_GetSC(Pool::kLadies[lady]);
    setText(slot, "RoleName", card ? std::string(card->szName) : "");
    setText(slot, "RoseNum", formatted("已赠[b3610f]{0}[-]朵花", pool().f_GetRoses(place)));
    slot->child("Chosen")->active(place == _SelectRole);
  }
}

void ValentinesDayPage::drawBoxes() {
  using enum EM_BoxGetState;
  constexpr int kMostShown = 2000;
  // The last box sets the full length of the slider, at least 1 so that a missing row can't cause
  // a division by zero. With 800 for the last box, a score of 200 fills a quarter.
  const int most = std::max(needed(Pool::kBoxes - 1), 1);
  f_GetObject<Slider>("HeartPlan")
      ->value(static_cast<float>(pool().m_iGrade()) / static_cast<float>(most));
  // Only the label stops at 2000; the slider and the box states use the full score.
  f_SetText("SroceNum", formatted("爱心值:{0}", std::min(pool().m_iGrade(), kMostShown)));
  // Taken is tested before the score, since a taken box that still has enough points would
  // otherwise show as CanGet.
  for (int box = 0; box < Pool::kBoxes; ++box)
    UITool::f_SetBox(f_GetObject("GiftBoxes")->child(box), EM_BoxType::Task,
                     pool().f_IsTaken(box)              ? AlreadyGet
                     : pool().m_iGrade() >= needed(box) ? CanGet
                                                        : Lock,
                     std::to_string(needed(box)), true);
}

void ValentinesDayPage::_RoleBtn(int lady) {
  _SelectRole = lady;
  drawLadies();
}

void ValentinesDayPage::_PresentBtn(int roses) {
  if (f_GetResourceHaveNum(Good, Pool::kRose) < roses) {
    UITool::Ui_Trip("鲜花数量不够");
    return UITool::f_ShowWays(*this, Good, Pool::kRose);
  }
  // The awards are read when this runs, not when the button is pressed: f_ValentinesSendRose
  // empties the list and _AddAward fills it as messages arrive. An empty list opens no window.
  const auto show = [] {
    const AwardList& awards = pool().m_ValentinesDayAwardList;
    if (!awards.empty()) ccUIManage::f_Open(GainAwardShowParam{awards});
  };
  pool().f_ValentinesSendRose(_SelectRole, roses, f_Wait({this, show}, f_TipFailure("送花失败")));
}

void ValentinesDayPage::_BoxBtn(int box) {
  const int award = Pool::f_GetParam(tables().m_GameParamSC.f_GetSC(Pool::Boxes), box);
  if (award == 0) return UITool::Ui_Trip("宝箱暂无配置");
  const bool isTaken = pool().f_IsTaken(box);
  // A taken or still locked box opens a preview and sends no request. A score equal to the one
  // needed is enough to collect.
  if (isTaken || pool().m_iGrade() < needed(box)) {
    ccUIManage::f_Open(PreviewBoxPageParam{
        .iAwardId = award,
        .iBoxId = box,
        .szTitle = "宝箱预览",
        .AwardGetState = isTaken ? EM_BoxGetState::AlreadyGet : EM_BoxGetState::Lock});
    return;
  }
  pool().f_ValentinesGetBox(box, UITool::f_WaitForAwards(*this, {}, f_TipFailure("领取宝箱失败")));
}
