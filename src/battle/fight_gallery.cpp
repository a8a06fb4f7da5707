#include "battle/fight_gallery.h"

#include "battle/fight.h"
#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "ui/lists/grid_util.h"

namespace {

using enum EM_Fight_Enum;

struct Sample {
  const char* name;
  BattleCommonConfig fight;
};

constexpr int kFirstStage = 10101, kEndOfChapter = 10106, kHardestStage = 30505;

const std::vector<Sample> kSamples = {
    {"首战", {eFight_DungeonMain, 1, kFirstStage}},    // with words before and after it
    {"终章", {eFight_DungeonMain, 1, kEndOfChapter}},  // and a piece of a formation
    {"强敌", {eFight_Legend, 205, kHardestStage}},     // long enough for joint skills
    {"江岸", {eFight_DailyPve, 1, kFirstStage}},       // the result that it waits for never comes
    {"皇城", {eFight_Arena, 1, kFirstStage}},          // nor does this one
    {"雄关", {eFight_Guild, 1, kFirstStage}},          // only for its place
    {"夜战", {eFight_Rebel, 1, kFirstStage}},          // and this one too
};

}  // namespace

void FightGallery::f_CustomAwake() {
  GridUtil::f_SetGridView(f_GetObject("Buttons"), f_GetObject("Button"), kSamples,
                          {this, [this](Node& button, const Sample& sample) {
                             button.name(sample.name);
                             button.getBelow<Label>()->text(sample.name);
                             f_RegClickEvent(&button, this, [this, &sample] {
                               pools().m_DungeonPool->f_DungeonChallenge(
                                   sample.fight.m_iTollgateId, f_Fight(*this, sample.fight));
                             });
                           }});
}
