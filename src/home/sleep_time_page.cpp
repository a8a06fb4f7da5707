#include "home/sleep_time_page.h"

#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"

namespace {

struct Left {
  const char* label;
  EM_UserAttr what;
  int most;
};
constexpr Left kLeft[] = {{"EnergyValue", eUserAttr_Energy, 100},
                          {"VigorValue", eUserAttr_Vigor, 30},
                          {"ChallengeValue", eUserAttr_CrusadeToken, 10}};

}  // namespace

void SleepTimePage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
}

void SleepTimePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  bool isAllSpent = true;
  for (const auto& [label, what, most] : kLeft) {
    const int left = pools().m_UserData->f_GetProperty(what);
    f_SetText(label, formatted("{0}/{1}", left, most));
    isAllSpent = isAllSpent && left < 1;
  }
  f_SetText("LabelContent", isAllSpent ? "您已10分钟没有操作了，将军你快来哦！"
                                       : "您已10分钟没有操作了，今日任务还没完成，请加倍努力哦！");
}
