/*
 * Lets the player pick a refine level and spends the stones for it in one request. Opening adds up
 * the points of all stones owned and finds the highest level they reach, which limits the chooser.
 * Each choice works out how many of each stone it takes, and confirming sends the numbers of the
 * latest choice. stones_, items_ and Consome_ go by the same index, so their order must not be
 * changed separately.
 */
#include "equipment/manage/one_key_equip_refine.h"

#include <numeric>

#include "engine/ui/label.h"
#include "equipment/gear_levels.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/base_goods_pool.h"
#include "ui/count_chooser.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

void OneKeyEquipRefine::f_CustomAwake() {
  f_CloseBy({"CloseBtn", "AlpheBg"});
  f_RegClickEvent("SucBtn", this, &OneKeyEquipRefine::f_Refine);
}

void OneKeyEquipRefine::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<OneKeyRefineParam>();
  if (!param_ || !param_->m_EquipPoolDT)
    return MessageBox::ASSERT("一键精炼传入参数不能为Null或EquipPoolDt");
  const EquipPoolDT& equip = *param_->m_EquipPoolDT;
  stones_ = f_GetRefineStones();
  // Has to happen before items_ is filled, since that follows the order of stones_.
  std::ranges::reverse(stones_);
  items_.clear();
  int64_t exp = 0;
  for (const int stone : stones_) {
    items_.push_back({tables().m_BaseGoodsSC.f_GetSC(stone)->iEffectData,
                      pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(stone)});
    // The sum over all kinds: 3 stones of 10 points and 2 of 50 make 130.
    exp += items_.back().points * items_.back().num;
  }
  const int level = equip.m_lvRefine;
  // The walk starts with the points already gathered towards the next level, so these count along
  // with the stones.
  const int most =
      f_WalkUp({level, equip.m_iexpRefine}, exp, f_GetEquipRefineNeed(equip.m_EquipDT()->iColour))
          .level;
  // Not even one level can be reached, so there would be nothing to choose.
  if (most == level) {
    UI_CLOSE();
    return UITool::Ui_Trip("当前精炼石不足,无法进行一键精炼");
  }
  UITool::f_SetItem(f_GetObject("Item"), {EM_ResourceType::Equip, equip.m_iTempleteId(), 0});
  f_SetText("RefineLast", formatted("最高可达{0}级", most));
  // Choices run from the present level to the highest one the stones can pay for, so OnLevel need
  // not check for a shortage.
  f_GetObject<CountChooser>("RefineNum")
      ->f_Start({.start = level, .least = level, .limits = {{most}}},
                {this, &OneKeyEquipRefine::OnLevel});
}

void OneKeyEquipRefine::OnLevel(int level) {
  const EquipPoolDT& equip = *param_->m_EquipPoolDT;
  const int64_t exp =
      f_GetWayCost(equip.m_lvRefine, level, f_GetEquipRefineNeed(equip.m_EquipDT()->iColour));
  // Points the piece already has are not paid for again: if the way costs 300 and it has 40,
  // stones for 260 are picked.
  Consome_ = f_SplitPoints(exp - equip.m_iexpRefine, items_, Remainder::Covered);
  // The grid is given indices rather than stones, because a cell needs the entries of three lists.
  std::vector<std::size_t> places(stones_.size());
  std::iota(places.begin(), places.end(), 0);
  const auto draw = [this](Node& place, const std::size_t& i) {
    UITool::f_SetItem(place.child("Item"), {EM_ResourceType::Good, stones_[i], 0});
    setText(place, "Num", formatted("{0}/{1}", items_[i].num - Consome_[i], items_[i].num));
  };
  GridUtil::f_SetGridView(f_GetObject("Stones"), f_GetObject("Stone"), places, {this, draw});
}

void OneKeyEquipRefine::f_Refine() {
  std::vector<std::pair<int, int>> goods;
  for (std::size_t i = 0; i < stones_.size(); ++i) goods.emplace_back(stones_[i], Consome_[i]);
  // No stones are needed as long as the present level is chosen, so the player is asked to pick
  // one and nothing is sent.
  if (std::ranges::all_of(Consome_, [](int num) { return num == 0; }))
    return UITool::Ui_Trip("请选择精炼等级");
  const auto done = [this] {
    UI_CLOSE();
    // The level is read from the piece after the answer. param_ must outlast UI_CLOSE, as this
    // line and the callback still use it.
    UITool::Ui_Trip(formatted("装备成功精炼到{0}级", param_->m_EquipPoolDT->m_lvRefine));
    param_->m_Callback(OR_Succeed);
  };
  // The window stays open with the same choice, so the player can try again.
  const auto refused = [](const Arg& code) {
    UITool::Ui_Trip("一键精炼失败：" + UITool::f_GetReason(code.toInt()));
  };
  pools().m_EquipPool->f_EquipOneKeyRefine(param_->m_EquipPoolDT->iId(), goods,
                                           f_Wait({this, done}, {this, refused}));
}
