/*
 * Shows what is left of three recovering resources and picks the closing text by whether all of
 * them are spent. It redraws on opening and at each change of the user's data.
 */
#include "home/sleep_time_page.h"

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "playerdata/recovery.h"
#include "playerdata/user_data_unit.h"

namespace {

// Pairs a label of the page with the resource it shows. UpdateGUI runs through this table, so a
// further resource needs an entry here and a label of that name.
constexpr std::pair<const char*, Recovery> kLeft[] = {{"EnergyValue", kEnergyRecovery},
                                                      {"VigorValue", kVigorRecovery},
                                                      {"ChallengeValue", kCrusadeTokenRecovery}};

}  // namespace

void SleepTimePage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &SleepTimePage::UpdateGUI});
}

void SleepTimePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
}

// What the player has goes on growing while he is away.
void SleepTimePage::UpdateGUI() {
  bool isAllSpent = true;
  for (const auto& [label, recovery] : kLeft) {
    const int left = pools().m_UserData->f_GetProperty(recovery.kind);
    f_SetText(label, formatted("{0}/{1}", left, recovery.full));
    // One resource with at least 1 left decides it: 0, 0 and 3 give the text about unfinished
    // tasks.
    isAllSpent = isAllSpent && left < 1;
  }
  f_SetText("LabelContent", isAllSpent ? "您已10分钟没有操作了，将军你快来哦！"
                                       : "您已10分钟没有操作了，今日任务还没完成，请加倍努力哦！");
}
