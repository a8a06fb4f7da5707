// Awards as the tables describe them: drawn, given, and told.
#pragma once

#include <array>
#include <vector>

#include "playerdata/award.h"
#include "server/player.h"
#include "tables/game/award.h"

namespace server {

// What a row of the award table brings this time. Where the player chooses, from 1, it is that one.
std::vector<AwardNode> drawAward(Player& player, int awardId, int choice = 0);
AwardList drawnThings(Player& player, int awardId);  // to be kept rather than given

// The source is an EM_AwardSource of the client's, which shows these awards by it; 0 = it knows
// from its tables what there is to show.
void giveAwards(Player& player, const std::vector<AwardNode>& awards, int source = 0);

// The same without a word.
void giveAwards(Player& player, const AwardList& awards);

// Gives what a row brings in so many draws, for a message that tells it.
std::vector<SC_CenterAwardNode> giveDrawn(Player& player, int awardId, int draws);

// Keeps them in the award centre until the player takes them. The texts are those of that row of
// its table, with these values.
void leaveInAwardCentre(Player& player, uint8_t row, std::array<int32_t, 2> values,
                        const AwardList& awards);

// Ingots that were spent and have come back. As many of those that the player spends next are no
// deed: so the same ones count once, however often they go round.
struct Refunds {
  int32_t sycee = 0;
  FIELDS(sycee)
};

// Takes what something costs, one thing after the other. When one is short this gives the code that
// tells so, and the handler refuses with it.
int32_t takeCosts(Player& player, const AwardList& costs);

// Takes the energy or vigour that a fight costs, and gives the money and experience that it pays.
void payForFight(Player& player, EM_UserAttr cost, int amount);

}  // namespace server
