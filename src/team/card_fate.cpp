/*
 * Lists the fates of a kind of hero and tests each one. The hero's row names the fates, each
 * fate's row names its goods, and its type decides whether they are sought among the place's
 * equipment, its treasures or, through isThere, the heroes.
 */
#include "team/card_fate.h"

#include "framework/util/math.h"
#include "tables/cards/card_fate.h"
#include "tables/cards/card_fate_data.h"

namespace {

// The ids of a text like "1001;0;1002", without those that mean nothing.
std::vector<int> idsOf(std::string_view text) {
  std::vector<int> ids = ccMath::f_String2ArrayInt(text, ";");
  // A 0 left in the list would have to be found as well where a fate needs all its goods.
  std::erase_if(ids, [](int id) { return id <= 0; });
  return ids;
}

// The test keeps a reference to the pieces and must not outlive them; empty slots never match.
template <class Pieces>
auto isAmong(const Pieces& pieces) {
  return [&pieces](int templateId) {
    return std::ranges::any_of(pieces, [templateId](const auto& piece) {
      return piece && piece->m_iTempleteId() == templateId;
    });
  };
}

// One of the pieces is enough; treasures and companions have to be there together.
bool isFulfilled(const CardFateDataDT& fate, const TeamPoolDT& place,
                 const std::function<bool(int)>& isThere) {
  // With an empty list, any_of is false and all_of is true.
  const std::vector<int> wanted = f_GetFateGoods(fate);
  switch (static_cast<EM_ResourceType>(fate.iGoodsType)) {
    case EM_ResourceType::Equip:
      return std::ranges::any_of(wanted, isAmong(place.m_aEquipPoolDT));
    case EM_ResourceType::Treasure:
      return std::ranges::all_of(wanted, isAmong(place.m_aTreamPoolDT));
    case EM_ResourceType::Card:
      return std::ranges::all_of(wanted, isThere);
    default:
      MessageBox::ASSERT("非法的缘分类型类型 {0}", fate.iGoodsType);
      return false;
  }
}

}  // namespace

std::vector<int> f_GetFateGoods(const CardFateDataDT& fate) {
  return idsOf(fate.szGoodsId);
}

std::vector<CardFate> f_GetCardFates(int templateId, const TeamPoolDT* place,
                                     const std::function<bool(int)>& isThere) {
  std::vector<CardFate> fates;
  const CardFateDT* row = tables().m_CardFateSC.f_GetSC(templateId);
  if (!row) return fates;
  for (const int id : idsOf(row->szFateId)) {
    // An id without a row is left out, and without a place isFulfilled is not called.
    if (const CardFateDataDT* fate = tables().m_CardFateDataSC.f_GetSC(id))
      fates.push_back({fate, place && isFulfilled(*fate, *place, isThere)});
  }
  return fates;
}
