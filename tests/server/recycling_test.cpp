// Recycling on the local server: what the client shows before is what the player gets.
#include "equipment/recycle/recycling.h"
#include "cards/card_pool_dt.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/recycle/returns.h"
#include "equipment/treasure_pool_dt.h"
#include "server/gear_costs.h"
#include "support/realm_test.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

// Raises heroes, swords and treasures, asks the client's own calculation what they would bring
// back, and then has the server recycle or reset them. bringsBack() ties the two together: it
// counts the same things before and after the request and compares the gain with the list shown.
// What was spent on stones and stars is not in the records themselves, so it is read from the
// player's state and handed to the calculation. The last two tests check what counts as spent and
// what may not be recycled.
constexpr int kHero = 1201, kSword = 3032, kBook = 5012;

struct RecyclingTest : test::RealmTest {
  RecyclingTest() {
    // Plenty of each good, so that no step of raising fails for want of material.
    for (int good = 100; good <= 130; ++good) give(Good, good, 100'000);
    give(Money, eUserAttr_Exp, 10'000'000);
    player().attribute(eUserAttr_Money, 500'000'000);
    player().attribute(eUserAttr_Sycee, 100'000);
    // The fragments of a sword have its number plus 1000, here 4032.
    give(EquipFragment, kSword + 1000, 1000);
  }

  template <class Record, class Message>
  Record shown(int64_t id) {  // as the client knows it
    // Fills the client's record from the server's message, so that both sides work from the same
    // values. An id that the player does not have makes value() throw.
    Record record;
    record.f_UpdateInfo(player().find<Message>(id).value());
    return record;
  }

  // --- Raised as far as it goes quickly ---
  int64_t raisedHero() {
    const int64_t hero = own<SC_CardInit>(Card, kHero);
    // Level and experience are written straight into the record; evolving and sky destiny go
    // through requests, since the server has to note their costs.
    SC_CardInit learnt = card(hero);
    learnt.lv = 40;
    learnt.uExp = 77;
    player().put(learnt);
    give(Card, kHero, 8);
    for (int step = 0; step < 5; ++step) EXPECT_EQ(ask(Command::CS_CardEvolve, hero), OR_Succeed);
    EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, 5), OR_Succeed);
    return hero;
  }
  int64_t raisedSword() {
    const int64_t sword = own<SC_EquipInfo>(Equip, kSword);
    EXPECT_EQ(ask(Command::CS_EquipIntensifyOneKey, sword, int16_t{20}), OR_Succeed);
    EXPECT_EQ(ask(Command::CS_EquipRefine, sword, 104, 3), OR_Succeed);
    // A star for each of the three ways to pay; 2 is ingots, so the sword has ingots to give back.
    for (const uint8_t payment : {1, 2, 3})
      EXPECT_EQ(ask(Command::CS_EquipStarsup, sword, payment), OR_Succeed);
    return sword;
  }

  // What there is of the same things; the request has to bring exactly the rest.
  template <class Request>
  void bringsBack(const AwardList& returns, int paid, Request request) {
    // The list was worked out by the caller before the request runs; afterwards the records would
    // show nothing to return.
    std::vector<int64_t> before;
    // In the order of the list, so that before[i] belongs to returns[i]. Each entry is compared
    // with the whole gain of its thing, so nothing may be listed twice.
    for (const ResourceCommonDT& back : returns) before.push_back(count(back));
    const int sycee = player().attribute(eUserAttr_Sycee);
    ASSERT_EQ(request(), OR_Succeed);
    for (std::size_t i = 0; i < returns.size(); ++i) {
      // The fee and the returned ingots meet in one balance: 120 back for a fee of 50 would show
      // as 70.
      const bool isPaidWith = returns[i].isSame(Money, eUserAttr_Sycee);
      EXPECT_EQ(count(returns[i]) - before[i], returns[i].mResourceNum - (isPaidWith ? paid : 0))
          << returns[i].mName();
    }
    // Also holds when the list has no ingots: then nothing beyond the fee may be gone.
    EXPECT_GE(player().attribute(eUserAttr_Sycee), sycee - paid);
  }

 private:
  template <class Stack>
  int64_t countOf(int kind) {
    int64_t num = 0;
    // The binding fits only records of exactly three fields, in the order id, kind and number.
    for (const auto& [id, ofKind, more] : player().all<Stack>()) num += ofKind == kind ? more : 0;
    return num;
  }
  int64_t treasures(int kind) {
    int64_t num = 0;
    for (const SC_TreasureInfo& one : player().all<SC_TreasureInfo>())
      num += one.tempId == kind ? one.Num : 0;
    return num;
  }
  int64_t count(const ResourceCommonDT& thing) {
    const int id = thing.mResourceId;
    // Whatever has no case of its own is counted as a treasure, so a new type in a list needs a
    // case here.
    switch (thing.mResourceType) {
      case Money:
        return player().attribute(static_cast<EM_UserAttr>(id));
      case Good:
        return countOf<SC_ItemInit>(id);
      case AwakenEquip:
        return countOf<SC_AwakenEquipInfo>(id);
      case CardFragment:
        return countOf<SC_CardFragmentInfo>(id);
      case EquipFragment:
        return countOf<SC_EquipFragmentInfo>(id);
      default:
        return treasures(id);
    }
  }
};

TEST_F(RecyclingTest, HeroesBringWhatWasShown) {
  const int64_t hero = raisedHero(), other = raisedHero();
  // Looks again at each call, because the rebirth sets the count back.
  const auto stones = [&] { return player().state<server::SkyStones>().spent[hero]; };
  EXPECT_GT(stones(), 0);
  bringsBack(Returns::CardRebirth(shown<CardPoolDT, SC_CardInit>(hero), stones()), kRebirthSycee,
             [&] { return ask(Command::CS_Rebirth, uint8_t{4}, hero); });
  // The second pair of brackets keeps the comma between the template arguments from splitting the
  // macro's argument.
  EXPECT_TRUE((shown<CardPoolDT, SC_CardInit>(hero).isUntouched()));
  EXPECT_EQ(stones(), 0);
  // Both heroes go in one request, so their lists are merged into one with a single entry for each
  // thing. The first was reborn and has no stones left, the other still has his.
  AwardList both = Returns::CardRecycle(shown<CardPoolDT, SC_CardInit>(other),
                                        player().state<server::SkyStones>().spent[other]);
  for (const ResourceCommonDT& back : Returns::CardRecycle(shown<CardPoolDT, SC_CardInit>(hero), 0))
    addAward(both, back.mResourceType, back.mResourceId, back.mResourceNum);
  // Recycling is free, and the gap between the two ids must not hide the second.
  bringsBack(both, 0,
             [&] { return ask(Command::CS_Recycle, uint8_t{4}, Recycled{{hero, 0, other}}); });
  EXPECT_FALSE(player().find<SC_CardInit>(hero) || player().find<SC_CardInit>(other));
}

TEST_F(RecyclingTest, GearBringsWhatWasShown) {
  const int64_t sword = raisedSword();
  const auto spent = [&] { return player().state<server::GearCosts>().spent[sword]; };
  EXPECT_GT(spent().totalSycee, 0);
  bringsBack(Returns::EquipRebirth(shown<EquipPoolDT, SC_EquipInfo>(sword), spent()), kRebirthSycee,
             [&] { return ask(Command::CS_Rebirth, uint8_t{6}, sword); });
  // Strengthening starts at 1, while refining, as with the book below, starts at 0.
  EXPECT_EQ(player().find<SC_EquipInfo>(sword)->lvIntensify, 1);
  // No costs are passed: had the rebirth left them noted, the server would now pay them a second
  // time.
  bringsBack(Returns::EquipRecyle(shown<EquipPoolDT, SC_EquipInfo>(sword), {}), 0,
             [&] { return ask(Command::CS_Recycle, uint8_t{6}, Recycled{{sword}}); });

  // Put in place ready raised, with a level begun, instead of through requests.
  const SC_TreasureInfo book{.id = player().newId(),
                             .tempId = kBook,
                             .Num = 1,
                             .lvIntensify = 30,
                             .expIntensify = 7,
                             .lvRefine = 4};
  player().put(book);
  bringsBack(Returns::TreasureRebirth(shown<TreasurePoolDT, SC_TreasureInfo>(book.id)),
             kRebirthSycee, [&] { return ask(Command::CS_Rebirth, uint8_t{8}, book.id); });
  EXPECT_EQ(player().find<SC_TreasureInfo>(book.id)->lvRefine, 0);
}

TEST_F(RecyclingTest, IngotsCountAsSpentOnceHoweverOftenTheyComeBack) {
  constexpr uint8_t kIngots = 2;
  const auto counted = [&] { return server::timesOf(player(), server::Deed::SyceeSpent); };
  const auto payForStar = [&] {
    const int before = player().attribute(eUserAttr_Sycee);
    const int64_t sword = own<SC_EquipInfo>(Equip, kSword);
    EXPECT_EQ(ask(Command::CS_EquipStarsup, sword, kIngots), OR_Succeed);
    EXPECT_EQ(ask(Command::CS_Recycle, uint8_t{6}, Recycled{{sword}}), OR_Succeed);
    // Recycling gives back all that the star cost.
    EXPECT_EQ(player().attribute(eUserAttr_Sycee), before);
  };
  payForStar();
  // Say a star costs 20. The first counts 20; the second is paid with the 20 that came back and
  // counts nothing. Of the 27 taken at the end, 20 came back before and 7 are new, which makes 27.
  const int once = counted();
  EXPECT_GT(once, 0);
  payForStar();
  EXPECT_EQ(counted(), once);
  player().take(Money, eUserAttr_Sycee, once + 7);
  EXPECT_EQ(counted(), once + 7);
}

TEST_F(RecyclingTest, WhatIsInUseStays) {
  const int64_t leader = player().find<SC_FormationInfo>(0)->cardId;
  const int64_t hero = own<SC_CardInit>(Card, kHero), sword = own<SC_EquipInfo>(Equip, kSword);
  // In the second place of the formation with his sword, so neither may be recycled.
  player().put(SC_FormationInfo{.eFormationPos = 1, .cardId = hero, .equipId = {sword}});
  const auto recycle = [&](uint8_t type, std::array<int64_t, 5> ids) {
    return ask(Command::CS_Recycle, type, Recycled{ids});
  };
  EXPECT_EQ(recycle(4, {hero}), eOR_CardError);
  EXPECT_EQ(recycle(6, {sword}), eOR_EquipError);
  const int64_t idle = own<SC_CardInit>(Card, kHero);
  EXPECT_EQ(recycle(4, {idle, idle}), eOR_CardError) << "there is one of him";
  EXPECT_EQ(recycle(4, {}), eOR_CardError);
  EXPECT_EQ(ask(Command::CS_Rebirth, uint8_t{4}, hero), eOR_CardError);
  reachLevel(30);
  const auto rebirth = [&] { return ask(Command::CS_Rebirth, uint8_t{4}, leader); };
  EXPECT_EQ(rebirth(), eOR_CardError) << "he has nothing to give back";
  ASSERT_EQ(ask(Command::CS_CardEvolve, leader), OR_Succeed);
  player().attribute(eUserAttr_Sycee, kRebirthSycee - 1);
  EXPECT_EQ(rebirth(), eOR_Sycee);
  player().attribute(eUserAttr_Sycee, 2 * kRebirthSycee);
  EXPECT_EQ(rebirth(), OR_Succeed);
  // The leader keeps his level, and a level alone gave him nothing to return before.
  EXPECT_EQ(card(leader).lv, 30);
  EXPECT_EQ(rebirth(), eOR_CardError) << "nor has he any more after a broken line";
  // One of the two fees is left, so the refused request took none.
  EXPECT_EQ(player().attribute(eUserAttr_Sycee), kRebirthSycee);
}

}  // namespace
