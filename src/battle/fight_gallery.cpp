#include "battle/fight_gallery.h"

#include "battle/fight.h"
#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "ui/grid_util.h"

namespace {

using enum EM_Fight_Enum;

struct Sample {
  const char* name;
  BattleCommonConfig fight;
};

constexpr int kFirstStage = 10101, kHardestStage = 30505;

const std::vector<Sample> kSamples = {
    {"首战", {eFight_DungeonMain, 1, kFirstStage}}, {"强敌", {eFight_Legend, 205, kHardestStage}},
    {"江岸", {eFight_DailyPve, 1, kFirstStage}},    {"皇城", {eFight_Arena, 1, kFirstStage}},
    {"雄关", {eFight_Guild, 1, kFirstStage}},       {"夜战", {eFight_Rebel, 1, kFirstStage}},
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
