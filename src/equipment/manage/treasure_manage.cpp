/*
 * Supplies the general gear page with what is particular to a treasure: its tabs, its facts, its
 * red points and the piece worn in a given slot. UI_OPEN takes the treasure from the box and then
 * lets GearPage open the wanted tab. The other methods read treasure_ unchecked, so they need a
 * successful opening first.
 */
#include "equipment/manage/treasure_manage.h"

#include "framework/util/message_box.h"

namespace {

using BoxType = TreasureBox::BoxType;

}  // namespace

void TreasureManage::f_CustomAwake() {
  GearPage::f_CustomAwake();
  // The order is binding: f_Open gets a BoxType cast to an index, and f_IsOffered casts the index
  // back.
  f_AddTabs({{"Btn_Introduce", "Introduce"},  // by BoxType
             {"Btn_Intensify", "Intensify"},
             {"Btn_Refine", "Refine"},
             {"Btn_GetWay", "GetWay"}});
}

void TreasureManage::UI_OPEN(const Arg& data) {
  GearPage::UI_OPEN(data);
  const auto box = data.object<TreasureBox>();
  if (!box || !box->tTreasurePoolDT)
    return MessageBox::ASSERT("TreasureManage 必须传入 TreasureBox");
  // Stopped while treasure_ is still the former one, because the tabs reach their treasure through
  // this page.
  f_StopTabs();
  treasure_ = box->tTreasurePoolDT;
  // An award that is only looked at begins with the introduction, whatever tType says, and it has
  // no wearer.
  f_Open({.wearer = box->IsShowChange || box->IsSelectAward ? nullptr : box->m_TeamPoolDT,
          .isLookedAt = box->IsSelectAward,
          .isAboveWindow = box->IsMastr || box->IsSelectAward},
         static_cast<int>(box->IsSelectAward ? BoxType::Intro : box->tType));
}

ResourceCommonDT TreasureManage::f_Thing() const {
  return {EM_ResourceType::Treasure, treasure_->m_iTempleteId(), 1};
}

GearPage::Gear TreasureManage::f_Gear() const {
  const auto part = static_cast<EM_EquipPart>(treasure_->m_TreasureDT()->iSite);
  return {treasure_->iId(), part,
          f_Way().wearer ? f_CheckTeamTreasureRedPoint(treasure_.get(), part) : EquipRedPoint{}};
}

bool TreasureManage::f_Take(const TeamPoolDT& wearer, EM_EquipPart part) {
  const TreasurePool::Ref& worn = wearer.f_GetTreasurePoolDT(part);
  // With nothing worn in that slot the present treasure stays, and false tells the caller so.
  if (worn) treasure_ = worn;
  return worn != nullptr;
}

bool TreasureManage::f_IsOffered(int tab) const {
  const TreasureDT& row = *treasure_->m_TreasureDT();
  // Neither a treasure merely looked at nor one that serves only as food gets the tabs that raise
  // it.
  const bool canBeRaised = !f_Way().isLookedAt && !row.isOnlyFood();
  switch (static_cast<BoxType>(tab)) {
    case BoxType::Intro:
      return true;
    case BoxType::Inten:
      return canBeRaised;
    case BoxType::Refine:
      return canBeRaised && row.canBeRefined();
    case BoxType::GetWay:
      return f_Way().isLookedAt;
  }
  return false;
}

GearFacts TreasureManage::f_Facts() const {
  const TreasureDT& row = *treasure_->m_TreasureDT();
  const auto given = treasure_->f_GetTreasurePro(), refined = treasure_->f_GetTreasureRefinePro();
  return {
      .level = treasure_->m_lvIntensify,
      .refined = treasure_->m_lvRefine,
      .gives = {{row.iIntenProId1, given[0]}, {row.iIntenProId2, given[1]}},
      .refinedGives = {{row.iRefinProId1, refined[0]}, {row.iRefinProId2, refined[1]}},
      .master = UITool::f_GetMasterTexts(EM_Master::TreasureIntensify, treasure_->m_lvIntensify),
      .refineMaster = UITool::f_GetMasterTexts(EM_Master::TreasureRefine, treasure_->m_lvRefine),
      .story = row.szDescribe};
}
