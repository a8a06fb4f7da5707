// The hero cards that the player owns.
#pragma once

#include "cards/card_pool_dt.h"
#include "net/messages/goods.h"

// A stack of goods from which a hero learns.
struct CardFood {
  int64_t goodsId = 0;
  int32_t num = 0;
  FIELDS(goodsId, num)
};
// What one request can take; places may be empty.
struct CardFoods {
  std::array<CardFood, 4> food{};
  FIELDS(food)
};

// The player's level and experience are those of the leader, and follow him.
class CardPool : public OwnedPool<CardPoolDT, SC_CardInit> {
 public:
  CardPool();
  void RegSocketMessage() override;

  Ref f_GetPlayerRolePoolDT() const;  // the leader, or none before the server has sent him
  std::string f_GetRoleJob() const;   // what he is called, or "无"
  // Whether a hero is there whose kind neither fights nor reinforces yet.
  bool f_CheckHasCardLeft() const;
  // Whether he can be spent: untouched, and no reinforcement. Those who fight count for
  // breakthroughs and awakening, not for exchanges.
  static bool f_IsSpare(const CardPoolDT& card, bool mayFight);
  int f_GetSpareNum(int templateId, bool mayFight) const;
  // Kinds of the cards that came since somebody emptied the list.
  std::vector<int> listLastAddCardTempID;

  // The leader first, then those who fight, then those who reinforce, then by quality.
  void f_SortList();

  // --- How far artifacts can be raised at a level of the player ---
  static int f_GetArtifactLvMax(int roleLv);              // 0 = not at all yet
  static int f_GetArtifactUpgradeNeedRoleLv(int roleLv);  // that raises it next; 0 = none does

  // --- Requests ---
  void f_LevelUp(int64_t cardId, const CardFoods& foods, SocketCallbackDT callbacks);
  void f_Sell(int64_t cardId, SocketCallbackDT callbacks);
  void f_Evolve(int64_t cardId, SocketCallbackDT callbacks);
  void f_CardAwaken(int64_t cardId, SocketCallbackDT callbacks);
  void f_CardArtifactUpgrade(int64_t cardId, SocketCallbackDT callbacks);
  // So many tries at the next level of sky destiny.
  void f_CardSky(int64_t cardId, int tries, SocketCallbackDT callbacks);
  // What the card's sky destiny has cost.
  void f_GetCardSkyNum(int64_t cardId, SocketCallbackDT callbacks);

  // --- What the last two of them have brought, once they have succeeded ---
  const CMsc_SC_CardSkyDestiny& m_SkyDestiny() const { return skyDestiny_; }
  int m_SkyDestinyCost() const { return skyDestinyCost_; }

 private:
  void f_Read(CardPoolDT& card, const SC_CardInit& message) override { card.f_UpdateInfo(message); }
  void f_Changed(const Ref& card, EM_Change change) override;
  void f_ListChanged() override;
  void onSkyDestiny(const CMsc_SC_CardSkyDestiny& result) { skyDestiny_ = result; }
  void onCost(const SC_CardCostHistory& cost) { skyDestinyCost_ = cost.totalSkyDestinyItem; }

  CMsc_SC_CardSkyDestiny skyDestiny_;
  int skyDestinyCost_ = 0;
};
