/*
 * Builds the list of heroes who can be put at a place of the line-up, each with the joint attack
 * and the number of fates he would complete there. f_GetCardOffers first has Companions collect
 * what the staying heroes bring, then walks the sorted bag, drops those who can't come and asks
 * Companions about the rest. Heroes are compared by template id, so two cards of one kind count as
 * the same hero.
 */
#include "team/lineup/card_offers.h"

#include <set>

#include "tables/battle/magic.h"
#include "tables/cards/card_fate_data.h"
#include "team/card_fate.h"
#include "team/team_pool.h"

namespace {

using Kinds = std::vector<int>;

constexpr int kJointClass = 3;

// Columns of zero or less are unused and dropped, and a group needs two heroes to count: 5, 9, 0
// gives {5, 9}, while 5, 0, 0 adds nothing.
void addJointSkills(std::vector<Kinds>& groups, const CardDT& card) {
  for (const MagicDT* skill : card.m_aMagicDT()) {
    if (!skill || skill->iClass != kJointClass) continue;
    Kinds heroes{skill->iGroupHero1, skill->iGroupHero2, skill->iGroupHero3};
    std::erase_if(heroes, [](int hero) { return hero <= 0; });
    if (heroes.size() > 1) groups.push_back(std::move(heroes));
  }
}

// Those who stay, whoever comes to the place.
class Companions {
 public:
  Companions(EM_FormationPos position, const CardPool::Ref& replaced) {
    std::set<int> known;
    for (const auto& entry : pools().m_TeamPool->f_GetAll()) {
      const auto& card = entry->m_CardPoolDT;
      if (!card || entry->m_eFormationPos() == position) continue;
      fighting_.insert(card->m_iTempleteId());
      addJointSkills(jointGroups_, *card->m_CardDT());
      for (const CardFate& fate : card->m_aFateList) addFate(*fate.row, known);
    }
    // Has to follow the loop, as it starts from the finished set of fighters. Reinforcements are
    // then added to bound_ alone, which keeps them out of joint attacks.
    bound_ = fighting_;
    for (const auto& card : pools().m_TeamPool->dicReinforceCardId())
      if (card && card != replaced) bound_.insert(card->m_iTempleteId());
  }

  // His own groups are searched before those of the companions, so they are named first. With
  // fighters {9, 12, 20}, hero 5 completes {5, 9, 12}, and the text names 9 and 12. A partner
  // without a row in the card table is left out of the names.
  std::string jointWith(const CardDT& card) const {
    std::vector<Kinds> groups;
    addJointSkills(groups, card);
    groups.insert(groups.end(), jointGroups_.begin(), jointGroups_.end());
    const auto group = std::ranges::find_if(
        groups, [&](const Kinds& heroes) { return isWhole(heroes, card.iId, fighting_); });
    if (group == groups.end()) return "";
    std::string names;
    for (const int hero : *group) {
      const CardDT* partner = tables().m_CardSC.f_GetSC(hero);
      if (hero == card.iId || !partner) continue;
      names += (names.empty() ? "" : "、") + std::string(partner->szName);
    }
    return "与" + names + "达成合击";
  }

  int fatesWith(int kind) const {
    return static_cast<int>(std::ranges::count_if(
        fates_, [&](const Kinds& heroes) { return isWhole(heroes, kind, bound_); }));
  }

 private:
  void addFate(const CardFateDataDT& fate, std::set<int>& known) {
    if (fate.iGoodsType != static_cast<int>(EM_ResourceType::Card)) return;
    // The set is shared by the whole loop of the constructor, so a fate row that two heroes have
    // is counted once.
    if (!known.insert(fate.iId).second) return;
    fates_.push_back(f_GetFateGoods(fate));
  }

  // With this one, who has to be among them.
  static bool isWhole(const Kinds& heroes, int kind, const std::set<int>& others) {
    // Without this test a group that is already complete among the others would be credited to
    // every candidate.
    return std::ranges::find(heroes, kind) != heroes.end() &&
           std::ranges::all_of(heroes,
                               [&](int hero) { return hero == kind || others.contains(hero); });
  }

  std::set<int> fighting_, bound_;  // kinds; fates also count those who reinforce
  std::vector<Kinds> jointGroups_, fates_;
};

// Who is replaced may be so by another of his kind.
CardPool::Ref replacedAt(EM_FormationPos position, EM_ReinforcePos reinforcement) {
  const TeamPool& team = *pools().m_TeamPool;
  if (position == eFormationPos_Reinforce) return team.dicReinforceCardId().at(reinforcement);
  return team.f_GetFormationPosCardPoolDT(position);
}

}  // namespace

std::vector<CardOffer> f_GetCardOffers(EM_FormationPos position, EM_ReinforcePos reinforcement) {
  const auto replaced = replacedAt(position, reinforcement);
  const Companions companions(position, replaced);
  CardPool& cards = *pools().m_CardPool;
  cards.f_SortList();
  std::vector<CardOffer> offers;
  for (const CardPool::Ref& card : cards.f_GetAllKnown()) {
    const int kind = card->m_iTempleteId();
    const bool isOfHisKind = replaced && replaced->m_iTempleteId() == kind;
    if (card == replaced || card->isLeader()) continue;
    // Another card of the replaced hero's kind may pass although that kind is in the team, because
    // the old card leaves as the new one comes.
    if (!isOfHisKind && pools().m_TeamPool->f_CheckHaveCardForTemp(kind)) continue;
    offers.push_back({card,
                      position == eFormationPos_Reinforce ? std::string()
                                                          : companions.jointWith(*card->m_CardDT()),
                      companions.fatesWith(kind)});
  }
  // The number of fates doesn't matter here: one fate and three fates both rank 1. The sort has to
  // be stable to keep the order of f_SortList within a rank.
  std::ranges::stable_sort(offers, std::greater{}, [](const CardOffer& offer) {
    return !offer.joint.empty() ? 2 : offer.fates > 0 ? 1 : 0;
  });
  return offers;
}
