// The rankings of legions: by their level, and by how far they have come in their dungeon.
#include "net/messages/legion.h"
#include "server/features/legion/news.h"
#include "server/realm.h"

namespace server {

namespace {

constexpr std::size_t kRanks = 30;

// Each legion comes before the list that names it.
template <class Rank, class Place, class Read>
Realm::Answer ranking(Place place, Read read) {
  // Captures by value, as the handler is kept and runs long after ranking has returned.
  return [=](Player& player, ReadBuf& /*request*/) -> int32_t {
    std::vector<const Legion*> all;
    for (const auto& [id, legion] : player.realm.state<Legions>().byId) all.push_back(&legion);
    // Highest first. Legions that tie keep the order they have in byId.
    std::ranges::stable_sort(all, std::greater(), place);
    // The minimum matters: resizing to 30 with fewer legions would add null pointers.
    all.resize(std::min(all.size(), kRanks));
    std::vector<Rank> ranks;
    for (const Legion* legion : all) {
      tellLegion(player, *legion);
      const Player* chief = player.realm.find(legion->chief());
      Rank& rank = ranks.emplace_back(read(*legion));
      rank.legionId = legion->id;
      // The size after adding is the place, so ranks begin at 1.
      rank.rank = static_cast<int16_t>(ranks.size());
      // If the chief is not found, the legion keeps its rank and the name stays as it was made.
      if (chief) rank.m_szLeaderName = chief->role.szRoleName;
    }
    player.push(ranks);
    return OR_Succeed;
  };
}

}  // namespace

void addLegionRanks(Realm& realm) {
  // Pairs compare level first, then exp: level 5 with 10 exp stands above level 4 with 900. The
  // entry needs neither, as tellLegion has sent both.
  realm.on(LegionSocketCmd::CS_LegionLvRankList,
           ranking<RC_LegionLvRankList>(
               [](const Legion* legion) { return std::pair(legion->level, legion->exp); },
               [](const Legion&) { return RC_LegionLvRankList{}; }));
  realm.on(
      LegionSocketCmd::CS_LegionPveRankList,
      ranking<RC_LegionPveRankList>([](const Legion* legion) { return legion->stage; },
                                    [](const Legion& legion) {
                                      // Stage is not part of what tellLegion sends, so this list
                                      // carries it itself.
                                      return RC_LegionPveRankList{.LegionTollgate = legion.stage};
                                    }));
}

}  // namespace server
