// The dungeons: fights for stages, and how far each player is.
#include "framework/util/math.h"
#include "net/messages/battle.h"
#include "server/awards.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/dungeon_chapter.h"
#include "tables/dungeon_tollgate.h"

namespace server {

namespace {

constexpr int kChanged = 2;     // the kind of list in which a client expects both of these
constexpr int kFromAFight = 1;  // source of the awards

// Keyed by the id of the stage. Entries come into being when stageOf() first asks for them, so a
// stage that was merely shown has one too, with 0 stars.
struct Dungeons {
  std::map<int32_t, SC_DungeonTollgateInfo> stages;
  FIELDS(stages)
};

std::vector<int> stagesOf(const DungeonChapterDT& chapter) {
  return ccMath::f_String2ArrayInt(chapter.szTollgateId, ";");
}

// Searches the lists of all chapters and parses each on the way. Null when no chapter names the
// stage.
const DungeonChapterDT* chapterOf(int stage) {
  const auto& all = gameData().m_DungeonChapterSC.f_GetAll();
  const auto found = std::ranges::find_if(all, [=](const DungeonChapterDT* chapter) {
    const std::vector<int> stages = stagesOf(*chapter);
    return std::ranges::find(stages, stage) != stages.end();
  });
  return found == all.end() ? nullptr : *found;
}

// The id is written each time because a new entry starts without it. References stay valid while
// other stages are added, as a map does not move its entries.
SC_DungeonTollgateInfo& stageOf(Player& player, int id) {
  SC_DungeonTollgateInfo& stage = player.state<Dungeons>().stages[id];
  stage.uTollgateId = id;
  return stage;
}

// Sends every stage of the chapter, including those not yet fought.
void tellStages(Player& player, const DungeonChapterDT& chapter) {
  std::vector<SC_DungeonTollgateInfo> stages;
  for (const int id : stagesOf(chapter)) stages.push_back(stageOf(player, id));
  player.push(stages, {.values = {kChanged, chapter.iId}, .text = {}});
}

void tellChapter(Player& player, const DungeonChapterDT& chapter) {
  SC_DungeonChapterInfo told{.uChapterId = chapter.iId};
  for (const int id : stagesOf(chapter)) {
    const SC_DungeonTollgateInfo& stage = stageOf(player, id);
    // The comparison adds 1 for a stage with stars: stages with 3, 1 and 0 stars give 2 stages and
    // 4 stars.
    told.uTollgates += stage.uStars > 0;
    told.uStars += stage.uStars;
  }
  // A list of one, sent with the same kind as the stages.
  player.push(std::vector{told}, {.values = {kChanged}, .text = {}});
}

int32_t tellChapters(Player& player, ReadBuf& /*request*/) {
  for (const DungeonChapterDT* chapter : gameData().m_DungeonChapterSC.f_GetAll())
    tellChapter(player, *chapter);
  return OR_Succeed;
}

int32_t openChapter(Player& player, ReadBuf& request) {
  const DungeonChapterDT* chapter = gameData().m_DungeonChapterSC.f_GetSC(request.f_ReadInt());
  if (!chapter) return eOR_ParamErr;
  tellStages(player, *chapter);
  return OR_Succeed;
}

// Only a win costs energy.
int32_t challenge(Player& player, ReadBuf& request) {
  const DungeonTollgateDT* row = gameData().m_DungeonTollgateSC.f_GetSC(request.f_ReadInt());
  // A stage that belongs to no chapter is refused, since the answer below reports on its chapter.
  const DungeonChapterDT* chapter = row ? chapterOf(row->iId) : nullptr;
  if (!chapter) return eOR_ParamErr;
  // Checked before the fight although energy is taken after it, so that a win can be paid for.
  if (player.attribute(eUserAttr_Energy) < row->iEnergyCost) return eOR_Energy;

  const std::vector<int> enemies = ccMath::f_String2ArrayInt(row->szMonsterId, ";");
  const FightResult result = fight(player, lineUp(player), monsters(enemies));
  SC_DungeonTollgateInfo& stage = stageOf(player, row->iId);
  // Must be read before the stars are raised below, or no win would count as the first.
  const bool isFirstWin = result.isWon && stage.uStars == 0;
  // Defeats count as well.
  ++stage.times;
  // Keeps the best result: 3 stars followed by 1 remain 3. The cast gives std::max two arguments
  // of one type.
  stage.uStars = std::max(stage.uStars, static_cast<uint8_t>(result.stars()));
  if (result.isWon) {
    payForFight(player, eUserAttr_Energy, row->iEnergyCost);
    // Paid once per stage, on top of the award drawn for each win.
    if (isFirstWin) player.give(EM_ResourceType::Money, eUserAttr_Sycee, row->iFirstWinSycee);
    giveAwards(player, drawAward(player, row->iPond), kFromAFight);
  }
  // The stage and the totals of its chapter go out after a defeat too, as the number of fights has
  // changed.
  tellStages(player, *chapter);
  tellChapter(player, *chapter);
  player.push(SC_DungeonFinishInfo{static_cast<uint8_t>(result.stars()), isFirstWin});
  return OR_Succeed;
}

}  // namespace

void addDungeon(Realm& realm) {
  realm.on(SocketCommand::CS_DungeonChapter, tellChapters);
  realm.on(SocketCommand::CS_DungeonTollgate, openChapter);
  realm.on(SocketCommand::CS_DungeonChallenge, challenge);
}

}  // namespace server
