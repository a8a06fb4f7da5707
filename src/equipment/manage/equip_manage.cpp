/*
 * Fills the common gear page with a piece of equipment. Opening takes the piece out of an EquipBox
 * and turns the place it was opened from into settings for the base page, which then draws the
 * head and starts the tab. The base calls back for the data of the head, for the tabs on offer and
 * for what the hero wears at another place. The tabs read the piece through the page, so equip_ is
 * shared by them all and is replaced after they have been stopped.
 */
#include "equipment/manage/equip_manage.h"

#include "engine/ui/grid.h"
#include "framework/util/message_box.h"
#include "playerdata/privileges.h"
#include "tables/equipment/set_equip.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

using BoxTye = EquipBox::BoxTye;
using OpenType = EquipBox::OpenType;

// Texts of the translation table.
constexpr int kTwoPieces = 1733, kThreePieces = 1734, kFourPieces = 1735;

std::string gainText(int property, int value) {
  return UITool::f_GetProName(property) + "+" + UITool::f_GetPercentagePro(property, value);
}

}  // namespace

void EquipManage::f_CustomAwake() {
  GearPage::f_CustomAwake();
  // The position in this list is the tab's number: UI_OPEN casts a BoxTye to it and f_IsOffered
  // casts it back. A new tab needs the same place in both.
  f_AddTabs({{"Btn_Introduce", "Introduce"},  // by BoxTye
             {"Btn_Intensify", "Intensify"},
             {"Btn_Refine", "Refine"},
             {"Btn_UpStars", "UpStars"},
             {"Btn_GetWay", "GetWay"}});
}

void EquipManage::UI_OPEN(const Arg& data) {
  GearPage::UI_OPEN(data);
  const auto box = data.object<EquipBox>();
  if (!box || !box->tEquipPoolDT) return MessageBox::ASSERT("EquipManage 必须传入 EquipBox");
  // This has to come before equip_ is replaced, because tabs finish their work on the old piece
  // when they stop: the refining tab sends the stones used so far, and the star tab disowns the
  // answers still on their way.
  f_StopTabs();
  equip_ = box->tEquipPoolDT;
  const OpenType from = box->oType;
  // A wearer is passed on for Battle alone. Without one the base page hides the buttons for
  // stepping, changing and taking off.
  f_Open({.wearer = from == OpenType::Battle ? box->m_TeamPool : nullptr,
          .isLookedAt = from == OpenType::SelectAward,
          .isAboveWindow = from == OpenType::Master || from == OpenType::SelectAward},
         static_cast<int>(box->tType));
}

void EquipManage::UpdateHead() {
  GearPage::UpdateHead();
  // While the feature is locked the piece counts as having no stars, so the row is hidden as it is
  // for a piece whose maximum is 0.
  const int stars = f_GetIsOpensystem(EM_NeedLevel::EquipUpStar) ? equip_->m_iMaxStars() : 0;
  f_GetObject("Stars")->active(stars > 0);
  UITool::f_UpdateStarNum(f_GetObject("Stars"), equip_->m_sstars, stars);
  f_GetObject<Layout>("Stars")->layOut();
}

ResourceCommonDT EquipManage::f_Thing() const {
  return {EM_ResourceType::Equip, equip_->m_iTempleteId(), 1};
}

GearPage::Gear EquipManage::f_Gear() const {
  const auto part = static_cast<EM_EquipPart>(equip_->m_EquipDT()->iSite);
  // Somebody else's piece gets an empty red point, so neither raising nor changing is hinted at.
  return {equip_->iId(), part,
          f_Way().isLookedAt ? EquipRedPoint{} : f_CheckTeamEquipRedPoint(equip_.get(), part)};
}

bool EquipManage::f_Take(const TeamPoolDT& wearer, EM_EquipPart part) {
  // An empty place leaves equip_ as it was and gives false, which makes UI_Step try the next
  // place.
  const EquipPool::Ref& worn = wearer.f_GetEquipPoolDT(part);
  if (worn) equip_ = worn;
  return worn != nullptr;
}

bool EquipManage::f_IsOffered(int tab) const {
  // Looking at a piece and raising it exclude each other: a looked-at piece has Intro and GetWay,
  // an owned one has Intro, Inten and whatever of Refine and UpStar is open.
  const bool isLookedAt = f_Way().isLookedAt;
  switch (static_cast<BoxTye>(tab)) {
    case BoxTye::Intro:
      return true;
    case BoxTye::Inten:
      return !isLookedAt;
    case BoxTye::Refine:
      return !isLookedAt && f_GetIsOpensystem(EM_NeedLevel::EquipRefine);
    case BoxTye::UpStar:
      return !isLookedAt && equip_->m_iMaxStars() > 0 &&
             f_GetIsOpensystem(EM_NeedLevel::EquipUpStar);
    case BoxTye::GetWay:
      return isLookedAt;
  }
  return false;
}

// --- What there is to read ---

GearFacts EquipManage::f_Facts() const {
  const EquipDT& row = *equip_->m_EquipDT();
  const auto [first, second] = equip_->f_GetEquipRefinePro();
  // The master texts are left at their defaults, as equipment sets none here.
  GearFacts facts{.level = equip_->m_lvIntensify,
                  .refined = equip_->m_lvRefine,
                  .gives = {{row.iIntenProId, equip_->f_GetEquipPro()}},
                  .refinedGives = {{row.iRefinProId1, first}, {row.iRefinProId2, second}},
                  .story = row.szDescribe};
  addSuit(facts);
  return facts;
}

void EquipManage::addSuit(GearFacts& facts) const {
  const SetEquipDT* suit = tables().m_SetEquipSC.M_SetEquipSC(equip_->m_iTempleteId());
  // With no suit the list stays empty, which is how the intro tab knows to hide that section.
  if (!suit) return;
  const auto wearer = pools().m_TeamPool->f_GetTeamPoolDTForEquip(equip_->iId());
  // If nobody wears the piece, a default state stands in, so the suit is still listed. Its flags
  // run in the same order as the four ids below.
  const SetEquipPoolDT worn = wearer ? wearer->f_GetSetEquip(*equip_) : SetEquipPoolDT{};
  const int pieces[] = {suit->iEquipId1, suit->iEquipId2, suit->iEquipId3, suit->iEquipId4};
  for (std::size_t i = 0; i < std::size(pieces); ++i)
    facts.suit.push_back({pieces[i], worn.m_aSetIsOk[i]});
  // The [-] ends the colour markup of the heading, so that the gain after it does not take on that
  // colour.
  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id) + "[-]"; };
  facts.suitGives = text(kTwoPieces) + gainText(suit->iTwoEquipProId, suit->iTwoPro) + "\n" +
                    text(kThreePieces) + gainText(suit->iThreeEquipProId, suit->iThreePro) + "\n" +
                    text(kFourPieces) + gainText(suit->iFourEquipProId1, suit->iFourPro1) + "  " +
                    gainText(suit->iFourEquipProId2, suit->iFourPro2);
}
