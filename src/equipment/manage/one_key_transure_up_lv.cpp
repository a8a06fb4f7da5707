/*
 * Takes one treasure, finds the highest level that all the food in the bag can lead it to, and
 * offers the player the levels from the present one up to that. A change of the count or of the
 * toggle has the food counted anew and drawn as a list of things with their numbers. If not even
 * one level can be reached, opening ends in a tip and the page closes at once through ClosePage,
 * which also tells the caller.
 */
#include "equipment/manage/one_key_transure_up_lv.h"

#include "engine/ui/touch.h"
#include "equipment/treasure_food.h"
#include "framework/util/message_box.h"
#include "ui/count_chooser.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

void OneKeyTransureUpLv::f_CustomAwake() {
  f_RegClickEvent("Btn_ClosePage", this, &OneKeyTransureUpLv::ClosePage);
  f_GetObject<Toggle>("ToggleConsume")->onChange({this, [this] {
                                                    // The toggle can report a change before a treasure
                                                    // has been handed in, and UpdateConsume reads param_
                                                    // unchecked.
                                                    if (param_) UpdateConsume();
                                                  }});
}

void OneKeyTransureUpLv::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<OneKeyTransureUpLvParam>();
  if (!param_ || !param_->m_TreasurePoolDT) return MessageBox::ASSERT("一键强化传入参数错误");
  const TreasurePoolDT& treasure = *param_->m_TreasurePoolDT;
  const int level = treasure.m_lvIntensify, most = f_GetLevelForAllFood(treasure);
  if (most == level) {
    UITool::Ui_Trip("当前法宝不足升级一级");
    return ClosePage();
  }
  UITool::f_SetItem(f_GetObject("Item"), {EM_ResourceType::Treasure, treasure.m_iTempleteId(), 0});
  f_SetText("RefineNow", formatted("当前等级：{0}级", level));
  f_GetObject<Toggle>("ToggleConsume")->on(false);
  f_GetObject<CountChooser>("RefineNum")
      ->f_Start({.start = level,
                 .least = level,
                 .limits = {{most, "当前背包法宝加成经验最多升级到{0}级"}}},
                {this, &OneKeyTransureUpLv::UpdateConsume});
}

void OneKeyTransureUpLv::UpdateConsume() {
  AwardList food;
  for (const auto& [id, num] :
       f_CountFoodFor(*param_->m_TreasurePoolDT, f_GetObject<CountChooser>("RefineNum")->f_Count(),
                      f_GetObject<Toggle>("ToggleConsume")->on())) {
    const int kind = pools().m_TreasurePool->f_GetForId(id)->m_iTempleteId();
    food.emplace_back(EM_ResourceType::Treasure, kind, num);
  }
  UITool::f_SetItems(f_GetObject("Consume"), food);
}

void OneKeyTransureUpLv::ClosePage() {
  // Copied before closing, so that the call below does not depend on what becomes of param_.
  const auto closed = param_->m_ccCallback;
  UI_CLOSE();
  closed({});
}
