/*
 * Lists the awards for exploits and lets the player take one or all of them. Opening first asks
 * the server for the crusade state, then picks the list for the player's level and draws it. An
 * award's place in tAward_ ties everything together: it selects the digit in uAwardFlag, and place
 * plus one is the number sent to the server. Taking starts from a row or from the button for all,
 * and both end in GetAward().
 */
#include "challenges/rebels/rebel_award_panel.h"

#include "challenges/rebels/rebel_army_pool.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/challenges/exploit_award.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  Needed = 957,
  TooFew = 958,
  Enough = 959,
  NothingToTake = 960,
  Taken = 961,
  NotTaken = 962,
};

RebelArmyPool& pool() {
  return *pools().m_RebelArmyPool;
}

ResourceCommonDT thingOf(const ExploitAwardDT& award) {
  return {static_cast<EM_ResourceType>(award.iAwardType), award.iAward, award.iNum};
}

}  // namespace

void RebelAwardPanel::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  for (const char* button : {"CloseRebelAward", "CloseRebelAward2"})
    f_RegClickEvent(parentUI.f_GetObject(button), this, [this] { f_Close(); });
  f_RegClickEvent(OneKeyGet, this, &RebelAwardPanel::GetAll);
}

// Nothing shows until the server has answered, since rows need both its exploits and its flags.
// The list is chosen here alone, so later redraws keep it and only read the state anew.
void RebelAwardPanel::f_Open() {
  const auto open = [this] {
    tAward_ = RebelRules::f_GetExploitAwards(pools().m_UserData->f_GetProperty(eUserAttr_Level));
    SubPanelBase::f_Open();
    draw();
    AwardWrap_.f_ResetView();
  };
  pool().f_CrusadeRebelInit(mParentUI->f_Wait({this, open}));
}

void RebelAwardPanel::f_RegEvent() {
  // Taking an award does not redraw the rows itself; they change when this event calls draw().
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RebelAwardPanel::draw});
}

void RebelAwardPanel::f_UnregEvent() {
  uiEvents().f_RemoveListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RebelAwardPanel::draw});
}

void RebelAwardPanel::draw() {
  constexpr int kPitch = 150, kRows = 6;
  AwardWrap_.f_Show(kPitch, 1, 0, kRows, AwaedItemParent, AwardItem, &tAward_,
                    {this, &RebelAwardPanel::UpdateAwardInfo});
}

// Reaching the requirement exactly is enough: 500 exploits open an award that needs 500. The place
// must lie within tAward_, as it is not checked here.
bool RebelAwardPanel::canGet(std::size_t place) const {
  const SC_CrusadeRebelInit& state = pool().tRebelInit();
  return tAward_[place]->iRequirement <= state.uExploit &&
         !RebelRules::f_IsTaken(state.uAwardFlag, place);
}

void RebelAwardPanel::UpdateAwardInfo(Node& item, const Award& award) {
  const SC_CrusadeRebelInit& state = pool().tRebelInit();
  // The list hands over the award without its place, so it is looked up by pointer.
  const auto place = static_cast<std::size_t>(std::ranges::find(tAward_, award) - tAward_.begin());
  const bool isReached = state.uExploit >= award->iRequirement;
  UITool::f_SetItem(item.child("Item"), thingOf(*award));
  setText(item, "RankPro", CommonTools::f_GetTransLanguage(Needed, award->iRequirement));
  setText(item, "CapacityNum",
          CommonTools::f_GetTransLanguage(isReached ? Enough : TooFew, state.uExploit,
                                          award->iRequirement));
  item.child("geted")->active(RebelRules::f_IsTaken(state.uAwardFlag, place));
  item.child("Get")->active(canGet(place));
  // Registered on each filling, so the click carries the place of the award the row shows now. The
  // third award has place 2 and asks for number 3, because 0 stands for all.
  f_RegClickEvent(item.child("Get"), this,
                  [this, place] { GetAward(static_cast<int>(place) + 1); });
}

// --- Taking them ---

void RebelAwardPanel::GetAll() {
  // One award that can be taken is reason enough to ask, and that single request covers all of
  // them. Without any, the server is not asked.
  for (std::size_t place = 0; place < tAward_.size(); ++place)
    if (canGet(place)) return GetAward(0);
  UITool::Ui_Trip(NothingToTake);
}

// Takes idx 0 for all awards, otherwise place plus one. The flags are copied before asking,
// because OneGet() must compare them with those the pool holds after the answer.
void RebelAwardPanel::GetAward(int idx) {
  const auto onTaken = [this, idx, before = pool().tRebelInit().uAwardFlag] {
    if (idx == 0)
      OneGet(before);
    else
      UITool::Ui_Trip(Taken);
  };
  // It may have been taken although the answer was lost.
  const auto onFail = [] {
    UITool::Ui_Trip(NotTaken);
    pool().f_CrusadeRebelInit({});
  };
  pool().f_CrusadeRebelExploitAward(idx, mParentUI->f_Wait({this, onTaken}, {this, onFail}));
}

// What has just been taken.
void RebelAwardPanel::OneGet(const RebelRules::AwardFlags& before) const {
  AwardList gained;
  for (std::size_t place = 0; place < tAward_.size(); ++place) {
    // Keeps what was not taken before and is now. If the first number went from 1000000000 to
    // 1110000000, place 0 is skipped and places 1 and 2 are shown.
    if (RebelRules::f_IsTaken(before, place) ||
        !RebelRules::f_IsTaken(pool().tRebelInit().uAwardFlag, place))
      continue;
    const ResourceCommonDT thing = thingOf(*tAward_[place]);
    addAward(gained, thing.mResourceType, thing.mResourceId, thing.mResourceNum);
  }
  ccUIManage::f_Open(GainAwardShowParam{gained});
}
