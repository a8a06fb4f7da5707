#include "server/features/features.h"

namespace server {

void addAwardCentre(Realm& realm);
void addBanquets(Realm& realm);
void addCards(Realm& realm);
void addChat(Realm& realm);
void addDailyStages(Realm& realm);
void addDeeds(Realm& realm);
void addDiscounts(Realm& realm);
void addDungeon(Realm& realm);
void addEquipment(Realm& realm);
void addFriends(Realm& realm);
void addFixedShops(Realm& realm);
void addGoods(Realm& realm);
void addGrabbing(Realm& realm);
void addItemShop(Realm& realm);
void addLevelGifts(Realm& realm);
void addLoginGifts(Realm& realm);
void addLuckySymbol(Realm& realm);
void addMonthCards(Realm& realm);
void addNews(Realm& realm);
void addOnlineAwards(Realm& realm);
void addOpenFund(Realm& realm);
void addPatrols(Realm& realm);
void addRanks(Realm& realm);
void addRebels(Realm& realm);
void addRecovery(Realm& realm);
void addRecruiting(Realm& realm);
void addRecycling(Realm& realm);
void addRiches(Realm& realm);
void addRoles(Realm& realm);
<<<<<<< HEAD
void addSevenDays(Realm& realm);
=======
void addRoses(Realm& realm);
void addSigns(Realm& realm);
>>>>>>> activities
void addTasks(Realm& realm);
void addTeam(Realm& realm);
void addTenSycee(Realm& realm);
void addTower(Realm& realm);
void addTraining(Realm& realm);
void addTreasures(Realm& realm);
void addTutorial(Realm& realm);
void addVisits(Realm& realm);
void addWealthMan(Realm& realm);
void addWeekFunds(Realm& realm);

void addFeatures(Realm& realm) {
  addAwardCentre(realm);
  addBanquets(realm);
  addCards(realm);
  addChat(realm);
  addDailyStages(realm);
  addDeeds(realm);
  addDiscounts(realm);
  addDungeon(realm);
  addEquipment(realm);
  addFriends(realm);
  addFixedShops(realm);
  addGoods(realm);
  addGrabbing(realm);
  addItemShop(realm);
  addLevelGifts(realm);
  addLoginGifts(realm);
  addLuckySymbol(realm);
  addMonthCards(realm);
  addNews(realm);
  addOnlineAwards(realm);
  addOpenFund(realm);
  addPatrols(realm);
  addRanks(realm);
  addRebels(realm);
  addRecovery(realm);
  addRecruiting(realm);
  addRecycling(realm);
  addRoles(realm);
<<<<<<< HEAD
  addSevenDays(realm);
=======
  addRoses(realm);
  addSigns(realm);
>>>>>>> activities
  addTasks(realm);
  addTeam(realm);
  addTenSycee(realm);
  addTower(realm);
  addTraining(realm);
  addTreasures(realm);
  addTutorial(realm);
  addVisits(realm);
  addWealthMan(realm);
  addWeekFunds(realm);
  addRiches(realm);
}

}  // namespace server
