// The line-up: who fights, what they wear, and who reinforces them.
#pragma once

#include <map>
#include <set>

#include "net/messages/goods.h"
#include "tables/equipment/master.h"
#include "team/team_pool_dt.h"

// It holds a record for each place that is taken. Heroes, pieces and treasures are those of their
// own pools.
class TeamPool : public ListPool<TeamPoolDT, SC_FormationInfo> {
 public:
  using Cards = std::vector<std::shared_ptr<CardPoolDT>>;
  using Equips = std::vector<std::shared_ptr<EquipPoolDT>>;
  using Treasures = std::vector<std::shared_ptr<TreasurePoolDT>>;

  TeamPool();
  void RegSocketMessage() override;

  // --- Who and what is in it ---
  const Cards& f_GetCards() const { return index_.cards; }
  Equips f_GetEquips() const;        // all that they wear
  Treasures f_GetTreasures() const;  // the same
  std::shared_ptr<CardPoolDT> f_GetFormationPosCardPoolDT(EM_FormationPos position) const;
  // Those who reinforce, by EM_ReinforcePos; null for free places.
  const std::array<std::shared_ptr<CardPoolDT>, 6>& dicReinforceCardId() const {
    return reinforcements_;
  }

  // --- Quick to ask of everything that the player owns ---
  bool f_CheckInTeamByKeyId(int64_t cardId) const {
    return f_GetTeamPoolDTForCard(cardId) != nullptr;
  }
  bool f_CheckInReinforce(int64_t cardId) const { return index_.reinforcements.contains(cardId); }
  // Whether a hero of this kind fights, reinforces, or does one of the two.
  bool f_CheckInTeamForTempId(int templateId) const { return index_.kinds.contains(templateId); }
  bool f_CheckReinforceCardForTempId(int templateId) const {
    return index_.reinforcingKinds.contains(templateId);
  }
  bool f_CheckHaveCardForTemp(int templateId) const {
    return f_CheckInTeamForTempId(templateId) || f_CheckReinforceCardForTempId(templateId);
  }
  // The place of the hero, or of him who wears it; null when it has none.
  Ref f_GetTeamPoolDTForCard(int64_t cardId) const { return find(index_.places, cardId); }
  Ref f_GetTeamPoolDTForEquip(int64_t equipId) const { return find(index_.equips, equipId); }
  Ref f_GetTeamPoolDTForTreasure(int64_t treasureId) const {
    return find(index_.treasures, treasureId);
  }

  // --- Strength ---
  // Of a hero with what he wears; also of one who is not in the line-up.
  RoleProperty f_GetCardAllProperty(CardPoolDT& card) const;
  int f_GetTotalBattlePower();
  // How many levels of a master the hero at this place has reached; -1 when he has nothing on a
  // place that counts.
  int f_GetMasterLevel(EM_Master master, EM_FormationPos position) const;
  // Sees anew which fates of a hero are fulfilled. Nobody's are who is not in the line-up.
  void f_UpdateCardFate(CardPoolDT& card) const;

  // --- For those who change it ---
  // Heroes, pieces or treasures have come, changed or gone.
  void f_Relink();
  // Something else that counts for the attributes of the line-up has changed.
  void f_AttributesChanged() { power_.reset(); }

  // --- Requests ---
  void f_ChangeTeamCard(EM_FormationPos position, int64_t cardId, SocketCallbackDT callbacks);
  // A piece of equipment or a treasure, as the part says.
  void f_ChangeTeamEquip(EM_FormationPos position, int64_t id, EM_EquipPart part,
                         SocketCallbackDT callbacks);
  void f_ChangeReinforce(EM_ReinforcePos position, int64_t cardId, SocketCallbackDT callbacks);

  // --- What the player has chosen on the line-up page, for the pages that it opens ---
  EM_FormationPos CurrentSelectCardPos = eFormationPos_Main;
  EM_EquipPart CurrentSelectEquipPart = eEquipPart_INVALID;
  EM_ReinforcePos CurrentSelectReinforcePos = eReinforcePos_B1;

 private:
  using Places = std::map<int64_t, Ref>;

  // Made anew with every change of the line-up.
  struct Index {
    Places places, equips, treasures;  // by the id of what is there
    Cards cards;
    std::set<int64_t> reinforcements;
    std::set<int> kinds, reinforcingKinds;
  };

  static Ref find(const Places& places, int64_t id);

  void f_Read(TeamPoolDT& entry, const SC_FormationInfo& message) override;
  void f_Take(const Ref& entry, const SC_FormationInfo& message, EM_Change change) override;
  void f_ListChanged() override;
  void onReinforcements(const SC_ReinforceInfo& message);
  void link(const Ref& entry);
  void tellProgress() const;

  std::array<int64_t, 6> reinforcementIds_{};
  std::array<std::shared_ptr<CardPoolDT>, 6> reinforcements_;
  Index index_;
  std::optional<int> power_;
};
