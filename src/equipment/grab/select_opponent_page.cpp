/*
 * Offers opponents for one fragment and starts a single fight or a sweep against the one chosen.
 * The opening and the change button send the same request, and its success draws the grid from the
 * pool. The heroes and the index come from the server, while name and level are made up whenever a
 * cell is filled. A single grab goes on into battle; a sweep opens its result page.
 */
#include "equipment/grab/select_opponent_page.h"

#include "battle/fight.h"
#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "equipment/grab_treasure_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/car_lv_up.h"
#include "tables/game/rand_name.h"
#include "tables/util/common_tools.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// The player is shown names and levels that belong to nobody: the server tells line-ups only.
std::string randRobotName() {
  const auto& rows = tables().m_RandNameSC.f_GetAll();
  if (rows.empty()) return "";
  Random& random = App::get().random();
  const auto draw = [&]() -> const RandNameDT& {
    // The upper bound is never drawn, so the size itself is the right limit for an index.
    return *rows[random.range(0, static_cast<int>(rows.size()))];
  };
  constexpr int kTries = 20, kShortest = 2 * 2;  // two Chinese characters
  std::string name;
  // Draws again while the name is shorter than 4, which is two Chinese characters. After 20 tries
  // the last name stands, however short.
  for (int tries = 0; tries < kTries && CommonTools::f_CheckLength(name, false) < kShortest;
       ++tries) {
    // A name is put together from three separate draws; this row gives the last part, from one of
    // its two columns at even chance.
    const RandNameDT& last = draw();
    name = std::string(draw().szName1) + std::string(draw().szName2) +
           std::string(random.range(0, 2) == 0 ? last.szNameM : last.szNameW);
  }
  return name;
}

int randLevel() {
  constexpr int kFurthest = 3;
  const int own = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  // At level 50 this gives 47 to 53; the 1 is added because the upper bound is left out. A level
  // above the player's own that the table lacks is lowered step by step, at the furthest to his
  // own.
  int level = own + App::get().random().range(-kFurthest, kFurthest + 1);
  while (level > own && !tables().m_CarLvUpSC.f_GetSC(level)) --level;  // nobody is above the top
  return level;
}

bool hasVigor() {
  return UITool::f_IsEnough(
      {EM_ResourceType::Money, eUserAttr_Vigor, GrabTreasurePool::kVigorCost});
}

Unlock fiveTimes() {
  return {"夺宝5次", f_GetSysOpenLevel(EM_NeedLevel::GrabTreasureFiveLevel),
          EM_VipPrivilege::GrabFiveTimes};
}

ccCallback tell(const char* text) {
  // Only the pointer is kept, so the text must outlive the callback; the callers here pass
  // literals.
  return [text] { UITool::Ui_Trip(text); };
}

}  // namespace

void SelectOpponentPage::f_CustomAwake() {
  f_CloseBy({"BtnBlackBg", "BtnClose"});
  f_RegClickEvent("BtnChange", this, &SelectOpponentPage::askForOpponents);
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR,
                           {this, &SelectOpponentPage::showVigor});
}

void SelectOpponentPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  treasureFragID_ = data.toInt();
  // Hidden until the answer comes, since the grid may still show the opponents for another
  // fragment.
  f_GetObject("ItemParent")->active(false);
  showVigor();
  askForOpponents();
}

void SelectOpponentPage::showVigor() {
  f_SetText("LabelVigorNow", formatted("[E3B950]当前精力：[F7F3F0]{0}/30",
                                       pools().m_UserData->f_GetProperty(eUserAttr_Vigor)));
}

void SelectOpponentPage::askForOpponents() {
  pools().m_GrabTreasurePool->f_RequestRobotInfo(
      treasureFragID_, f_Wait({this, &SelectOpponentPage::showOpponents}, tell("查询失败！")));
}

void SelectOpponentPage::showOpponents() {
  const auto& robots = pools().m_GrabTreasurePool->robotInfoArray();
  f_GetObject("ItemParent")->active(true);
  GridUtil::f_SetGridView(f_GetObject("ItemParent"), f_GetObject("RobotItem"),
                          std::vector(robots.begin(), robots.end()),
                          {this, &SelectOpponentPage::UpdataRobotItem});
}

void SelectOpponentPage::UpdataRobotItem(Node& item, const SC_GrabTreasureInfoNode& robot) {
  setText(item, "LabelRobotName", randRobotName());
  setText(item, "LabelRobotLevel", formatted("{0}级", randLevel()));
  std::vector<int> heroes;
  // Entries of 0 or less are no heroes and would take up cells: {7, 0, 9} fills two.
  std::ranges::copy_if(robot.tempCardIDArray, std::back_inserter(heroes),
                       [](int card) { return card > 0; });
  GridUtil::f_SetGridView(item.child("Cards"), f_GetObject("Card"), heroes,
                          {[](Node& cell, int card) {
                            UITool::f_SetItem(&cell, {EM_ResourceType::Card, card, 0},
                                              UITool::EM_CommonItemShowType::Icon);
                          }});
  // The index is copied into the handler, because the node may be gone or overwritten by the time
  // of the click. It is what names the opponent in the request.
  f_RegClickEvent(item.child("BtnGrab"), this,
                  [this, index = robot.index] { OnBtnGrabClick(index); });
  UITool::f_GreyUntil(*item.child("BtnFiveGrab"), fiveTimes());
  f_RegClickEvent(item.child("BtnFiveGrab"), this,
                  [this, index = robot.index] { OnBtnFiveGrabClick(index); });
}

void SelectOpponentPage::OnBtnGrabClick(int robot) {
  if (!hasVigor()) return;
  pools().m_GrabTreasurePool->f_GrabTreasure(
      treasureFragID_, robot,
      f_Fight(*this, {EM_Fight_Enum::eFight_GrabTreasure}, tell("夺宝请求失败！")));
}

void SelectOpponentPage::OnBtnFiveGrabClick(int robot) {
  // The vigour check is the same as for a single fight, a cost of 2; the request does not say how
  // many fights are wanted.
  if (!hasVigor() || !UITool::f_IsUnlocked(fiveTimes())) return;
  // Noted before the request: the result page opens only after the answer, when the level may
  // already have risen.
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo();
  pools().m_GrabTreasurePool->f_GrabTreasureSweep(
      treasureFragID_, robot,
      f_Wait([] { ccUIManage::f_Open("GrabSweepResultPage"); }, tell("扫荡请求失败！")));
}
