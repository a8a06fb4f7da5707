/*
 * Fills the page with the difficulties of one daily stage and starts the fight for the one that is
 * clicked. UI_OPEN keeps the stage's record and gives each difficulty an item with its own click
 * handler. The same level test decides how an item looks and whether a click goes through. The
 * record is shared with the pool, so later news can be checked against it to close the page.
 */
#include "dungeon/daily/select_difficulty_page.h"

#include "battle/fight.h"
#include "dungeon/daily/daily_pve_info_pool.h"
#include "engine/ui/panel.h"
#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// The page looks for nodes named Item1 to Item6, so a difficulty beyond the sixth gets no item.
constexpr std::size_t kItems = 6;

bool isHighEnough(const DailyPveGateDT& gate) {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= gate.iLevelLimit1;
}

}  // namespace

void SelectDifficultyPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  // This listens from awaking on and not from opening, so news can come while the page is closed
  // or has no stage yet. That is why onNews() asks for both first.
  uiEvents().f_AddListener(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE,
                           {this, &SelectDifficultyPage::onNews});
}

// It may have been won although the line broke with the answer.
void SelectDifficultyPage::onNews() {
  if (f_IsOpen() && stage_ && !DailyPveInfoPool::f_CanBeWon(*stage_)) UI_CLOSE();
}

void SelectDifficultyPage::f_OnNewDay() {
  onNews();
}

void SelectDifficultyPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  stage_ = data.object<DailyPveInfoPoolDT>();
  if (!stage_) MessageBox::ASSERT("SelectDifficultyPage 必须传入 DailyPveInfoPoolDT");
  // Without a stage the list is empty, and the loop below hides all the items instead of reading a
  // null record.
  const DailyPveInfoPool::Gates gates =
      stage_ ? DailyPveInfoPool::f_GetGates(stage_->iId()) : DailyPveInfoPool::Gates{};
  for (std::size_t i = 0; i < kItems; ++i) {
    const Handle<Node> object = f_GetObject("Item" + std::to_string(i + 1));
    object->active(i < gates.size());
    if (i >= gates.size()) continue;
    const auto item = object->get<SelectDifficultyItem>();
    item->InitData(*gates[i]);
    // The handler runs long after the local list is gone, so it holds the pointer to the table row
    // and not a place in the list.
    f_RegClickEvent(item->BtnCharllenge, this,
                    [this, gate = gates[i]] { OnBtnCharllengeClick(*gate); });
  }
  f_GetObject<ScrollView>("ItemScrollView")->reset();
}

// Nothing is said of a refusal.
void SelectDifficultyPage::OnBtnCharllengeClick(const DailyPveGateDT& gate) {
  // InitData hides the button below the needed level, but the click tests the level for itself
  // before anything is sent.
  if (!isHighEnough(gate)) return UITool::Ui_Trip("等级不足！");
  const auto onFail = [](const Arg& code) {
    MessageBox::DEBUG("DailyPve Error! code:{0}", code.toInt());
  };
  pools().m_DailyPveInfoPool->f_Challenge(
      gate, f_Fight(*this, {EM_Fight_Enum::eFight_DailyPve, gate.iType, gate.iId}, {this, onFail}));
}

void SelectDifficultyItem::InitData(const DailyPveGateDT& gate) {
  // The limit itself is enough: with a limit of 30, level 30 shows button and power, while level
  // 29 shows only the text with the 30 in it.
  const bool isOpen = isHighEnough(gate);
  LabelName->text(gate.szLevelName1);
  LabelOpenLevel->node().active(!isOpen);
  LabelOpenLevel->text(formatted("{0}级解锁", gate.iLevelLimit1));
  BtnCharllenge->active(isOpen);
  LabelBattlePower->node().active(isOpen);
  LabelBattlePower->text("[F4BF3BFF]" + gate.szZhanLi1);
  UITool::f_SetItems(AwardParent, readAwards(gate.szAward));
}
