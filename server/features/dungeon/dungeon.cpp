// The dungeons: fights and sweeps for stages, their chests, and how far each player is.
#include "server/features/dungeon/dungeon.h"

#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "server/awards.h"
#include "server/features/challenges/rebels.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

constexpr int kChanged = 2;                      // the list in which a client expects stages
constexpr int kFromAFight = 1, kFromASweep = 2;  // sources of awards

// One player's saved state. Stages are keyed by the template id of the stage and kept in the very
// struct that is sent to the client. A chapter's totals are not here: they are stored apart as
// SC_DungeonChapterInfo, and keep() writes both so that they agree.
struct Dungeons {
  std::map<int32_t, SC_DungeonTollgateInfo> stages;
  int32_t day = 0;  // whose fights are counted
  int32_t legendFights = 0;
  FIELDS(stages, day, legendFights)
};

// A chapter as the player's client knows it: both go by the same rules.
using Chapter = std::shared_ptr<DungeonPoolDT>;
using Stage = DungeonTollgatePoolDT;

// Goes through the tables and not through the saved stages, because only a stage built from its
// row can tell whether its fights come back the next day. Stars and opened boxes are left as they
// are.
void startDay(Dungeons& dungeons) {
  dungeons.legendFights = 0;
  for (const DungeonChapterDT* row : gameData().m_DungeonChapterSC.f_GetAll()) {
    // The temporary pool lives until the loop ends, since the loop binds to its member. The list
    // of a pool that a function returned by reference would not be protected like that.
    for (const Stage& stage : DungeonPoolDT(*row).mTollgateList) {
      const auto kept = dungeons.stages.find(stage.mTollgateTemplate->iId);
      if (kept == dungeons.stages.end()) continue;
      kept->second.resetTimes = 0;
      if (stage.m_bResetByNextDay()) kept->second.times = 0;
    }
  }
}

// The day's reset happens here, on access, so read the state through this function. keep() goes
// straight to the state and relies on chapterOf() having come this way earlier in the same
// request.
Dungeons& dungeonsOf(Player& player) {
  Dungeons& dungeons = player.state<Dungeons>();
  if (isNewDay(dungeons.day, player)) startDay(dungeons);
  return dungeons;
}

// Builds a fresh working copy: first the table row, then the saved progress of the chapter, then
// that of its stages. Changes to the copy are lost unless it is passed to keep().
Chapter chapterOf(Player& player, const DungeonChapterDT& row) {
  const Dungeons& dungeons = dungeonsOf(player);
  const auto chapter = std::make_shared<DungeonPoolDT>(row);
  if (const auto progress = player.find<SC_DungeonChapterInfo>(row.iId))
    chapter->f_UpdateInfo(*progress);
  for (Stage& stage : chapter->mTollgateList) {
    const auto kept = dungeons.stages.find(stage.mTollgateTemplate->iId);
    // A stage that has never been saved stays as its row made it.
    if (kept != dungeons.stages.end()) stage.f_UpdateInfo(kept->second);
  }
  return chapter;
}

// The chapter that a stage belongs to; null when there is no such stage.
Chapter chapterWith(Player& player, int stage) {
  // Chapters are built one after another until one has the stage. The result owns its stages, so a
  // caller must hold on to it for as long as it uses a reference to one of them.
  for (const DungeonChapterDT* row : gameData().m_DungeonChapterSC.f_GetAll()) {
    const Chapter chapter = chapterOf(player, *row);
    if (chapter->f_GetTollgateData(stage)) return chapter;
  }
  return nullptr;
}

SC_DungeonTollgateInfo messageOf(const Stage& stage) {
  // Each count has to fit in one byte, in the saved state as well as in the message, because both
  // use this struct.
  const auto byte = [](int value) { return static_cast<uint8_t>(value); };
  return {stage.mTollgateTemplate->iId, byte(stage.mStarNum), byte(stage.mBoxTimes),
          byte(stage.mTimes), byte(stage.mResetTimes)};
}

void tellStages(Player& player, const DungeonPoolDT& chapter) {
  std::vector<SC_DungeonTollgateInfo> stages;
  std::ranges::transform(chapter.mTollgateList, std::back_inserter(stages), messageOf);
  player.push(stages, {.values = {kChanged, chapter.m_ChapterTemplate->iId}, .text = {}});
}

// Saves what has changed in it, and tells the player.
void keep(Player& player, const DungeonPoolDT& chapter) {
  // The totals are counted anew from all stages instead of being raised, so they can't drift from
  // the stages that are saved beside them.
  SC_DungeonChapterInfo progress{.uChapterId = chapter.m_ChapterTemplate->iId};
  for (const Stage& stage : chapter.mTollgateList) {
    player.state<Dungeons>().stages[stage.mTollgateTemplate->iId] = messageOf(stage);
    progress.uTollgates += stage.mStarNum > 0;
    progress.uStars += stage.mStarNum;
    progress.uToBoxGetNum += stage.mBoxTimes > 0;
  }
  // Packs the star boxes into decimal digits, the first box leftmost: taken, not taken, taken
  // gives 1, then 10, then 101. Leading boxes that are not taken leave no digit, so 0, 1, 1
  // becomes 11.
  for (const bool isTaken : chapter.mBoxGet) progress.uBoxFlag = progress.uBoxFlag * 10 + isTaken;
  tellStages(player, chapter);
  player.put(progress);
}

// --- Answers ---

int32_t tellChapters(Player& player, ReadBuf& /*request*/) {
  // Only chapters with saved progress are listed.
  player.push(player.all<SC_DungeonChapterInfo>(), {.values = {kChanged}, .text = {}});
  return OR_Succeed;
}

int32_t openChapter(Player& player, ReadBuf& request) {
  const DungeonChapterDT* row = gameData().m_DungeonChapterSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  tellStages(player, *chapterOf(player, *row));
  return OR_Succeed;
}

int32_t tellLegend(Player& player, ReadBuf& /*request*/) {
  player.push(basicNode1{dungeonsOf(player).legendFights}, SocketCommand::SC_DungeonLegend);
  return OR_Succeed;
}

// Whether the player can win so often more there.
int32_t check(Player& player, const Stage& stage, int times) {
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  if (times > stage.f_GetLeftTimes()) return eOR_TimesLimit;
  // Legend stages share a second limit, counted over all of them for the day, beside the one that
  // each stage has for itself.
  if (stage.isLegendFight() &&
      dungeonsOf(player).legendFights >= player.privilege(EM_VipPrivilege::LegendFights))
    return eOR_TimesLimit;
  // Energy must cover all the wins at once: 5 at a cost of 6 need 30, so 29 is refused and 30 is
  // enough.
  return player.attribute(eUserAttr_Energy) < times * row.iEnergyCost ? eOR_Energy : OR_Succeed;
}

// Settles a single win. A sweep calls it once for each, so every win draws an award of its own.
void pay(Player& player, const DungeonTollgateDT& row, int source) {
  payForFight(player, eUserAttr_Energy, row.iEnergyCost);
  giveAwards(player, drawAward(player, row.iPond), source);
}

void count(Player& player, const Stage& stage, int wins) {
  constexpr Deed kDeeds[] = {Deed::MainStage, Deed::EliteStage, Deed::LegendStage};
  // Chapter types start at 1, in the order of this array; a type beyond 3 would need a deed added
  // here.
  note(player, kDeeds[stage.mChapterType - 1], wins);
}

// Who has come through a chapter of the main dungeon has a piece of its battle plans.
void payForFirstWin(Player& player, const DungeonPoolDT& chapter, const DungeonTollgateDT& row) {
  constexpr int kPlans = 109;
  player.give(EM_ResourceType::Money, eUserAttr_Sycee, row.iFirstWinSycee);
  const Stage& last = chapter.mTollgateList.back();
  // Compares addresses, so row must be the one that the stage itself points to, not a copy of it.
  if (last.mChapterType == static_cast<int>(EM_DungeonType::Main) && last.mTollgateTemplate == &row)
    player.give(EM_ResourceType::Good, kPlans, 1);
}

// Only a win costs energy, and one of the day's fights.
int32_t challenge(Player& player, ReadBuf& request) {
  const int id = request.f_ReadInt();
  const Chapter chapter = chapterWith(player, id);
  if (!chapter) return eOR_ParamErr;
  // Can't be null, as chapterWith() has just found the stage in this chapter. The reference points
  // into the chapter, so what is changed through it is what keep() saves.
  Stage& stage = *chapter->f_GetTollgateData(id);
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  if (const int32_t refusal = check(player, stage, 1)) return refusal;

  const std::vector<int> enemies = ccMath::f_String2ArrayInt(row.szMonsterId, ";");
  const FightResult result = fight(player, lineUp(player), monsters(enemies));
  // Has to be settled before the stars are raised below; afterwards no win would look like the
  // first.
  const bool isFirstWin = result.isWon && stage.mStarNum == 0;
  if (result.isWon) {
    ++stage.mTimes;
    // The best result stays: one star after an earlier three leaves three.
    stage.mStarNum = std::max(stage.mStarNum, result.stars());
    if (isFirstWin) payForFirstWin(player, *chapter, row);
    pay(player, row, kFromAFight);
    keep(player, *chapter);
    count(player, stage, 1);
    lookForRebels(player);
  }
  if (result.isWon && stage.isLegendFight()) {
    // This count lies in the state itself and not in the chapter, so keep() doesn't cover it.
    ++dungeonsOf(player).legendFights;
    tellLegend(player, request);
  }
  // Sent after a defeat too. A lost fight is a valid answer, not a refusal.
  player.push(SC_DungeonFinishInfo{static_cast<uint8_t>(result.stars()), isFirstWin});
  return OR_Succeed;
}

int32_t sweep(Player& player, Stage& stage, ReadBuf& request) {
  const int times = request.f_ReadByte();
  // No fight is played here, so the player must have earned the required stars on the stage
  // before.
  if (times < 1 || stage.mStarNum < GameParamConst::StarNumPreTollgate) return eOR_ParamErr;
  // All the wins are checked together before the first is paid, so that the loop doesn't stop
  // halfway. atStage() saves the raised count afterwards.
  if (const int32_t refusal = check(player, stage, times)) return refusal;
  for (int i = 0; i < times; ++i) pay(player, *stage.mTollgateTemplate, kFromASweep);
  stage.mTimes += times;
  count(player, stage, times);
  lookForRebels(player);
  return OR_Succeed;
}

int32_t reset(Player& player, Stage& stage, ReadBuf& /*request*/) {
  if (stage.mResetTimes >= player.privilege(EM_VipPrivilege::StageResets)) return eOR_TimesLimit;
  // The price follows from the resets already made today, so it is read before the count goes up.
  // With a privilege of 2 and one reset made, the price is that for 1, the count becomes 2, and
  // the next request is refused.
  const int price = GameFormula::f_TollgateResetCost(stage.mResetTimes);
  if (const int32_t refusal = takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, price}}))
    return refusal;
  ++stage.mResetTimes;
  stage.mTimes = 0;
  return OR_Succeed;
}

int32_t takeStageBox(Player& player, Stage& stage, ReadBuf& /*request*/) {
  if (stage.f_GetBoxState() != EM_BoxGetState::CanGet) return eOR_ParamErr;
  giveAwards(player, drawAward(player, stage.mTollgateTemplate->iBoxId));
  // Recorded in the working copy; atStage() saves it, and keep() then counts this stage among
  // those whose box was opened.
  ++stage.mBoxTimes;
  return OR_Succeed;
}

// For a request that begins with a stage. What is changed there is kept, unless it is refused.
Realm::Answer atStage(int32_t (*answer)(Player& player, Stage& stage, ReadBuf& request)) {
  return [answer](Player& player, ReadBuf& request) -> int32_t {
    // Takes the stage id off the request, so the wrapped function reads on from what follows it,
    // as sweep() does with its number of times.
    const int id = request.f_ReadInt();
    const Chapter chapter = chapterWith(player, id);
    if (!chapter) return eOR_ParamErr;
    const int32_t result = answer(player, *chapter->f_GetTollgateData(id), request);
    // After a refusal the working copy is simply dropped. That undoes changes to the stage, but
    // not what was already given to or taken from the player.
    if (result == OR_Succeed) keep(player, *chapter);
    return result;
  };
}

int32_t takeStarBox(Player& player, ReadBuf& request) {
  const DungeonChapterDT* row = gameData().m_DungeonChapterSC.f_GetSC(request.f_ReadInt());
  // The client counts boxes from 1: box 1 becomes index 0, and a 0 becomes -1 and is refused. The
  // chapter id comes first in the request, so these two reads must keep their order.
  const int index = request.f_ReadByte() - 1;
  if (!row || index < 0 || index >= DungeonPoolDT::kStarBoxes) return eOR_ParamErr;
  const Chapter chapter = chapterOf(player, *row);
  const ScoreBox box = chapter->f_GetStarBox(index);
  if (box.state != EM_BoxGetState::CanGet) return eOR_ParamErr;
  giveAwards(player, drawAward(player, box.award));
  // Must be set before keep(), which packs these flags into the saved progress.
  chapter->mBoxGet.at(index) = true;
  keep(player, *chapter);
  return OR_Succeed;
}

}  // namespace

// Works from the saved chapter totals alone, without the stages or the day's reset, which is why a
// const player will do. Chapters without saved progress add nothing.
DungeonProgress progressIn(const Player& player, EM_DungeonType type) {
  DungeonProgress all;
  for (const SC_DungeonChapterInfo& told : player.all<SC_DungeonChapterInfo>()) {
    const DungeonChapterDT* row = gameData().m_DungeonChapterSC.f_GetSC(told.uChapterId);
    if (!row || row->iChapterType != static_cast<int>(type)) continue;
    DungeonPoolDT chapter(*row);
    chapter.f_UpdateInfo(told);
    all.stars += chapter.mStarNum;
    all.passedChapters += chapter.isPassed();
  }
  return all;
}

// Requests about one stage go through atStage(), which saves on success. challenge() is registered
// directly, because it succeeds after a defeat as well and saves only when the fight is won.
void addDungeon(Realm& realm) {
  realm.on(SocketCommand::CS_DungeonChapter, tellChapters);
  realm.on(SocketCommand::CS_DungeonTollgate, openChapter);
  realm.on(SocketCommand::CS_DungeonChallenge, challenge);
  realm.on(SocketCommand::CS_DungeonSweep, atStage(sweep));
  realm.on(SocketCommand::CS_DungeonTollgateBox, atStage(takeStageBox));
  realm.on(SocketCommand::CS_DungeonChapterBox, takeStarBox);
  realm.on(SocketCommand::CS_DungeonLegend, tellLegend);
  realm.on(SocketCommand::CS_DungeonReset, atStage(reset));
}

}  // namespace server
