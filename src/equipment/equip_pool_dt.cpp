/*
 * Works out what a piece of equipment costs to improve and what its levels and stars add. The
 * piece holds only its levels, experience and luck as the server last sent them; everything else
 * is computed on each call from the table rows that its template id and colour lead to.
 */
#include "equipment/equip_pool_dt.h"

#include "equipment/gear_levels.h"
#include "framework/util/math.h"
#include "net/messages/goods.h"
#include "playerdata/properties/role_property_tools.h"
#include "tables/equipment/equip_up_star.h"

namespace {

constexpr int kStarsOfAPiece = 100;  // ids that belong to one piece
constexpr int kOrange = 5, kRed = 6;
constexpr int kLuckStep = 150, kRateOfAStep = 500;

}  // namespace

void EquipPoolDT::f_UpdateInfo(const SC_EquipInfo& message) {
  m_iTempleteId(message.tempId);
  m_lvIntensify = message.lvIntensify;
  m_lvRefine = message.lvRefine;
  m_iexpRefine = message.expRefine;
  m_sstars = message.stars;
  m_sexpStars = message.expStars;
  m_slucky = message.lucky;
}

int EquipPoolDT::f_GetEquipIntenCon(int levels) const {
  // Adds up the steps from the present level to the one wanted, at the prices for the piece's
  // colour.
  return ccMath::f_ToInt(f_GetWayCost(m_lvIntensify, m_lvIntensify + levels,
                                      f_GetEquipIntenNeed(m_EquipDT()->iColour)));
}

std::array<int, 2> EquipPoolDT::f_GetEquipRefinePro() const {
  return {m_EquipDT()->iRefinPro1 * m_lvRefine, m_EquipDT()->iRefinPro2 * m_lvRefine};
}

int EquipPoolDT::f_GetEquipPro() const {
  using P = EM_RoleProperty;
  RoleProperty property;
  // Fills the empty set with this piece alone, so nothing else that is worn counts in the maximum.
  RolePropertyTools::f_DispEquip(property, *this);
  return std::max({property.f_GetProperty(P::Atk), property.f_GetProperty(P::Hp),
                   property.f_GetProperty(P::Def), property.f_GetProperty(P::MDef)});
}

int EquipPoolDT::m_iMaxStars() const {
  const int colour = m_EquipDT()->iColour;
  return colour == kRed ? 5 : colour == kOrange ? 3 : 0;
}

const EquipUpStarDT* EquipPoolDT::f_GetStar(int star) const {
  // Piece 1203 with star 2 has the row 120302.
  return tables().m_EquipUpStarSC.f_GetSC(m_iTempleteId() * kStarsOfAPiece + star);
}

const EquipUpStarDT* EquipPoolDT::f_GetEquipUpStar() const {
  // A red piece with 2 full stars gives star 3, and with 5 full it stays at 5.
  return f_GetStar(std::min(m_sstars + 1, m_iMaxStars()));
}

int EquipPoolDT::f_GetEquipStarPro() const {
  int sum = 0;
  for (int star = 1; star <= m_sstars; ++star)
    if (const EquipUpStarDT* row = f_GetStar(star)) sum += row->iAddPro + row->iAddNum;
  return sum;
}

int EquipPoolDT::f_GetStarSucRate() const {
  const EquipUpStarDT* star = f_GetEquipUpStar();
  // Only whole steps of luck count, so the division must come first: 449 / 150 is 2, which adds
  // 1000.
  return star ? star->iInitial + m_slucky / kLuckStep * kRateOfAStep : 0;
}
