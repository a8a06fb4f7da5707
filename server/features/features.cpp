/*
 * Sets up a realm by handing it to the add function of one feature after another, each of which
 * registers its own handlers there, as addGoods does for using and selling. The functions are
 * declared here by hand instead of through headers, so this list is the one place that ties the
 * features together. No state is kept here; what the features share lies in the realm.
 */
#include "server/features/features.h"

namespace server {

// These have to match the definitions in name, parameter and namespace; a mismatch shows up only
// when the program is linked.
void addArena(Realm& realm);
void addAwardCentre(Realm& realm);
void addCardBattle(Realm& realm);
void addCards(Realm& realm);
void addChat(Realm& realm);
void addCrossServerBattle(Realm& realm);
void addDailyStages(Realm& realm);
void addDeeds(Realm& realm);
void addDungeon(Realm& realm);
void addEquipment(Realm& realm);
void addFriends(Realm& realm);
void addFixedShops(Realm& realm);
void addGoods(Realm& realm);
void addGrabbing(Realm& realm);
void addItemShop(Realm& realm);
void addLegionBattle(Realm& realm);
void addLegionDungeon(Realm& realm);
void addLegionOfferings(Realm& realm);
void addLegionPackets(Realm& realm);
void addLegionRanks(Realm& realm);
void addLegionShop(Realm& realm);
void addLegionSkills(Realm& realm);
void addLegions(Realm& realm);
void addNews(Realm& realm);
void addPatrols(Realm& realm);
void addRandomStores(Realm& realm);
void addRanks(Realm& realm);
void addRebels(Realm& realm);
void addRecharging(Realm& realm);
void addRecovery(Realm& realm);
void addRecruiting(Realm& realm);
void addRecycling(Realm& realm);
void addRiches(Realm& realm);
void addRoles(Realm& realm);
void addTasks(Realm& realm);
void addTeam(Realm& realm);
void addTower(Realm& realm);
void addTraining(Realm& realm);
void addTreasures(Realm& realm);
void addTutorial(Realm& realm);
void addVip(Realm& realm);
void addVisits(Realm& realm);

// A feature needs both a declaration above and a call here. If the call is forgotten, the program
// still builds, but the feature's handlers are not registered from here.
void addFeatures(Realm& realm) {
  addArena(realm);
  addAwardCentre(realm);
  addCardBattle(realm);
  addCards(realm);
  addChat(realm);
  addCrossServerBattle(realm);
  addDailyStages(realm);
  addDeeds(realm);
  addDungeon(realm);
  addEquipment(realm);
  addFriends(realm);
  addFixedShops(realm);
  addGoods(realm);
  addGrabbing(realm);
  addItemShop(realm);
  addLegionBattle(realm);
  addLegionDungeon(realm);
  addLegionOfferings(realm);
  addLegionPackets(realm);
  addLegionRanks(realm);
  addLegionShop(realm);
  addLegionSkills(realm);
  addLegions(realm);
  addNews(realm);
  addPatrols(realm);
  addRandomStores(realm);
  addRanks(realm);
  addRebels(realm);
  addRecharging(realm);
  addRecovery(realm);
  addRecruiting(realm);
  addRecycling(realm);
  addRoles(realm);
  addTasks(realm);
  addTeam(realm);
  addTower(realm);
  addTraining(realm);
  addTreasures(realm);
  addTutorial(realm);
  addVip(realm);
  addVisits(realm);
  addRiches(realm);
}

}  // namespace server
