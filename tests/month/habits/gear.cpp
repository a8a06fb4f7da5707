// Equipment and treasures: worn, raised, and given up.
#include <set>

#include "equipment/treasure_pool.h"
#include "month/habit.h"
#include "month/team.h"
#include "net/messages/friends.h"
#include "server/spare.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/equipment/treasure_fragments.h"
#include "tables/equipment/treasure_refine_consume.h"
#include "tables/social/task_daily.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;

// The highest quality of equipment that is given up. Treasures that are not mere food must be
// below it to be fed.
constexpr int kPurple = 4;

// Equipment and treasures share equipId, so one set serves for both.
std::set<int64_t> wornIds(const Bot& bot) {
  std::set<int64_t> worn;
  for (const SC_FormationInfo& place : bot.all<SC_FormationInfo>())
    worn.insert(place.equipId.begin(), place.equipId.end());
  return worn;
}

// The best thing for each part that nobody wears, where it is better than the one that is there.
template <class Message>
void dress(Bot& bot, Command command, int firstPart, int lastPart, auto partOf, auto qualityOf) {
  for (const SC_FormationInfo& entry : bot.all<SC_FormationInfo>()) {
    if (entry.cardId == 0) continue;
    for (int part = firstPart; part <= lastPart; ++part) {
      // Read anew for each part: a piece just put on one hero must not be asked for again for the
      // next one.
      const std::set<int64_t> worn = wornIds(bot);
      // Parts count from 1, the ids in equipId from 0.
      const auto own = bot.find<Message>(entry.equipId.at(part - 1));
      // An empty part counts as 0, so anything of a higher quality fills it. Equal quality is no
      // reason to change, which keeps pieces from being swapped to and fro.
      int quality = own ? qualityOf(*own) : 0;
      int64_t best = 0;
      // Quality rises with each better find, and the first among equals stays. With a 3 worn and
      // 4, 5, 5 in the bag, the first 5 is taken.
      for (const Message& piece : bot.all<Message>())
        if (partOf(piece) == part && qualityOf(piece) > quality && !worn.contains(piece.id))
          best = piece.id, quality = qualityOf(piece);
      if (best != 0) bot.ask(command, entry.eFormationPos, best, static_cast<uint8_t>(part));
    }
  }
}

// The tempId must have a row in the table, as the result is used without a check.
const EquipDT& rowOf(const SC_EquipInfo& piece) {
  return *tables().m_EquipSC.f_GetSC(piece.tempId);
}
const TreasureDT& rowOf(const SC_TreasureInfo& treasure) {
  return *tables().m_TreasureSC.f_GetSC(treasure.tempId);
}

void wearPieces(Bot& bot) {
  // The last part is the one before eEquipPare_MagicLeft, where the parts for treasures begin.
  dress<SC_EquipInfo>(
      bot, Command::CS_FormationChangeEquip, eEquipPart_Weapon, eEquipPare_MagicLeft - 1,
      [](const SC_EquipInfo& piece) { return rowOf(piece).iSite; },
      [](const SC_EquipInfo& piece) { return rowOf(piece).iColour; });
}

void wearTreasures(Bot& bot) {
  // Treasures that are only food are given part 0, which dress never asks for, so they are not
  // worn.
  dress<SC_TreasureInfo>(
      bot, Command::CS_FormationChangeTreasure, eEquipPare_MagicLeft, eEquipPare_MagicLeft + 1,
      [](const SC_TreasureInfo& one) { return rowOf(one).isOnlyFood() ? 0 : rowOf(one).iSite; },
      [](const SC_TreasureInfo& one) { return rowOf(one).iImportant; });
}

// --- Equipment ---

// The lowest ones first, as long as the silver lasts. Only a task has him touch what he saves.
void strengthen(Bot& bot) {
  // The task counts while it is about strengthening and its value is still below what it wants.
  // Then savings are not held back.
  const auto task = bot.find<SC_TaskMainInit>();
  const TaskDailyDT* asked = task ? tables().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  const bool isAsked =
      asked && asked->iCondition == static_cast<int>(EM_DailyTaskCondition::EquipIntensify) &&
      task->uValue < asked->iConditionParam;
  auto pieces = wornBy(bot, &TeamPoolDT::m_aEquipPoolDT);
  // This can be negative when he has less than his savings. Then any cost is too high, the pieces
  // drop out one by one, and nothing is asked.
  int64_t silver = bot.has(eUserAttr_Money) - (isAsked ? 0 : savings(bot));
  std::map<int64_t, int16_t> wanted;
  // Levels are first raised on these local copies. With levels 3 and 5, 100 silver and a steady
  // cost of 20, the first goes to 7 and the second to 6, in two requests instead of five. Each
  // turn either drops a piece or spends silver, so the loop ends.
  while (!pieces.empty()) {
    const auto place = std::ranges::min_element(
        pieces, {}, [](const auto& piece) { return piece->m_lvIntensify; });
    EquipPoolDT& lowest = **place;
    const int cost = lowest.f_GetEquipIntenCon(1);
    // A piece may reach twice his own level: 60 for a bot of level 30.
    if (cost <= 0 || cost > silver || lowest.m_lvIntensify >= bot.level() * 2) {
      pieces.erase(place);  // others may cost less
      continue;
    }
    silver -= cost;
    // Keyed by piece, so a later level replaces the former and the request names just the last
    // one.
    wanted[lowest.iId()] = static_cast<int16_t>(++lowest.m_lvIntensify);
  }
  for (const auto& [id, level] : wanted) bot.ask(Command::CS_EquipIntensifyOneKey, id, level);
}

void refine(Bot& bot) {
  for (const int stone : {104, 103, 102, 101}) {
    // Read anew for each kind of stone, since the stones before may have made another piece the
    // lowest. The whole stack goes to that one piece.
    const auto pieces = wornBy(bot, &TeamPoolDT::m_aEquipPoolDT);
    const int stones = bot.goods(stone);
    if (pieces.empty() || stones == 0) continue;
    const auto lowest =
        std::ranges::min(pieces, {}, [](const auto& one) { return one->m_lvRefine; });
    bot.ask(Command::CS_EquipRefine, lowest->iId(), stone, stones);
  }
}

// By fragments of the piece that are left over, else by silver when there is plenty.
bool tryStar(Bot& bot, int64_t id) {
  enum Payment : uint8_t { kSilver = 1, kFragments = 3 };
  constexpr int kPlenty = 20;
  // Built from the latest message at each call, so a repeated try starts from the stars reached by
  // then. The id must be one he holds.
  const auto piece = known<EquipPoolDT>(*bot.find<SC_EquipInfo>(id));
  const EquipUpStarDT* star = piece.f_GetStar(piece.m_sstars + 1);
  if (!star || piece.m_sstars >= piece.m_iMaxStars()) return false;
  const auto fragments = bot.all<SC_EquipFragmentInfo>();
  const auto part = std::ranges::find(fragments, star->iDebrisId, &SC_EquipFragmentInfo::tempId);
  if (part != fragments.end() && part->num >= star->iDebrisNum)
    return bot.ask(Command::CS_EquipStarsup, id, kFragments);
  // Silver must exceed twenty times the price: at a price of 1000 he needs more than 20000. The
  // result of the request tells addStars whether to go on.
  return bot.has(eUserAttr_Money) > star->iSilverNum1 * kPlenty &&
         bot.ask(Command::CS_EquipStarsup, id, kSilver);
}

void addStars(Bot& bot) {
  constexpr int kTries = 10;
  // The work is done in the loop's condition. A piece is left at the first try that fails, or
  // after ten.
  for (const auto& piece : wornBy(bot, &TeamPoolDT::m_aEquipPoolDT))
    for (int tries = 0; tries < kTries && tryStar(bot, piece->iId()); ++tries) {
    }
}

void giveUpPieces(Bot& bot) {
  constexpr std::size_t kAll = 24;
  // While fewer than 24 pieces are worn, one that lies idle may still be wanted.
  if (wornBy(bot, &TeamPoolDT::m_aEquipPoolDT).size() < kAll) return;
  const std::set<int64_t> worn = wornIds(bot);
  std::vector<int64_t> spare;
  // Compared by id and not by kind, so a second copy of a worn piece can go.
  for (const SC_EquipInfo& piece : bot.all<SC_EquipInfo>())
    if (!worn.contains(piece.id) && rowOf(piece).iColour <= kPurple) spare.push_back(piece.id);
  giveUp(bot, EM_ResourceType::Equip, spare);
}

// --- Treasures ---

void combineTreasures(Bot& bot) {
  std::map<int, bool> isWhole;
  for (const TreasureFragmentsDT* part : tables().m_TreasureFragmentsSC.f_GetAll()) {
    const auto held = bot.all<SC_TreasureFragmentInfo>();
    const bool hasPart = std::ranges::count(held, part->iId, &SC_TreasureFragmentInfo::tempId) > 0;
    // The first fragment of a treasure enters true, and one that is missing turns it false for
    // good. With the first and third of three held, it goes true, false, false.
    isWhole.try_emplace(part->iTreasureId, true).first->second &= hasPart;
  }
  for (const auto& [treasure, canMake] : isWhole)
    if (canMake) bot.ask(Command::CS_TreasureSynthesisOnKey, treasure, 1);
}

// Those that serve for nothing else are fed to the lowest one, and blue ones that nobody wears.
void feedTreasures(Bot& bot) {
  const auto treasures = wornBy(bot, &TeamPoolDT::m_aTreamPoolDT);
  if (treasures.empty()) return;
  const auto lowest =
      std::ranges::min(treasures, {}, [](const auto& one) { return one->m_lvIntensify; });
  TreasureFood food;
  auto place = food.ids.begin();
  int silver = bot.has(eUserAttr_Money) - savings(bot);
  const auto isFood = [&](const SC_TreasureInfo& one) {
    return rowOf(one).isOnlyFood() ||
           (rowOf(one).iImportant < kPurple && server::isSpare(bot.player(), one));
  };
  // A stack fills one slot for each copy, all with the same id. The price is its iExp, and it is
  // taken off even when silver falls short, so after that nothing more is added: with 500 silver
  // and prices of 300, 300 and 100, one is fed.
  for (const SC_TreasureInfo& one : bot.all<SC_TreasureInfo>())
    for (int i = 0; isFood(one) && i < one.Num && place != food.ids.end(); ++i)
      if ((silver -= rowOf(one).iExp) >= 0) *place++ = one.id;
  // A first id of 0 means that nothing was chosen.
  if (food.ids.front() != 0) bot.ask(Command::CS_TreasureIntensify, lowest->iId(), food);
}

void refineTreasures(Bot& bot) {
  for (const auto& treasure : wornBy(bot, &TeamPoolDT::m_aTreamPoolDT)) {
    if (!treasure->m_TreasureDT()->canBeRefined()) continue;
    const TreasureRefineConsumeDT* step = treasure->f_GetTreasureRefinePillNum();
    int copies = 0;
    // Just spare copies of the same kind count, and a stack counts with its full number. They are
    // read anew for each treasure, as the one before may have used some up.
    for (const SC_TreasureInfo& one : bot.all<SC_TreasureInfo>())
      if (one.tempId == treasure->m_iTempleteId() && server::isSpare(bot.player(), one))
        copies += one.Num;
    // There may be no further step, so this is checked before its costs are read.
    if (step && copies >= step->iTreasureNum &&
        bot.goods(step->iRefinePillId) >= step->iRefineNum &&
        bot.has(eUserAttr_Money) >= step->iGoldNum)
      bot.ask(Command::CS_TreasureRefine, treasure->iId());
  }
}

}  // namespace

void combinePieces(Bot& bot) {
  for (const SC_EquipFragmentInfo& part : bot.all<SC_EquipFragmentInfo>()) {
    const EquipFragmentsDT* row = tables().m_EquipFragmentsSC.f_GetSC(part.tempId);
    // The division rounds down: 25 fragments at 10 a piece make 2, and 5 are left.
    if (part.num >= row->iBondNum)
      bot.ask(Command::CS_EquipSynthesis, part.tempId, part.num / row->iBondNum);
  }
}

// Combining stands before wearing and wearing before giving up. In this order a new piece can be
// put on, and the old one freed, before spare ones are chosen.
Habits gearHabits() {
  return {{"equipment of fragments", 1, combinePieces},
          {"equipment", 1, wearPieces},
          {"treasures of fragments", GrabTreasureLevel, combineTreasures},
          {"treasures", OpenTreasureLevel, wearTreasures},
          {"equipment given up", 1, giveUpPieces},
          {"refining", EquipRefine, refine},
          {"star-up", EquipUpStar, addStars},
          {"feeding treasures", OpenTreasureLevel, feedTreasures},
          {"refining treasures", OpenTreasureLevel, refineTreasures},
          {"strengthening", 1, strengthen}};
}

}  // namespace month
