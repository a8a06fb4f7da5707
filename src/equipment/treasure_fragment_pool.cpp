/*
 * Keeps the stacks of treasure fragments and works out which treasures can be made of them. A
 * treasure needs its different kinds together, so the scarcest one sets how many can be made. When
 * the stacks change, the red dot is set anew and an update is broadcast to the user interface.
 * Making a treasure only sends a request; the stacks are not touched by it here.
 */
#include "equipment/treasure_fragment_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "playerdata/privileges.h"

namespace {

constexpr int kFirstForAll = 5004, kLastForAll = 5007;  // treasures that everybody can grab

}  // namespace

TreasureFragmentPool::TreasureFragmentPool()
    : StackPool(EM_ResourceType::TreasureFragment, SocketCommand::SC_TreasureFragmentInfo,
                SocketCommand::SC_TreasureFragmentRemove) {}

void TreasureFragmentPool::f_ListChanged() {
  f_CheckCanFixTreasure();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void TreasureFragmentPool::f_SortList() {
  std::ranges::stable_sort(f_GetAll(), std::greater(), [](const Ref& stack) {
    return stack->m_TreasureFragmentsDT()->iImportant;
  });
}

std::vector<const TreasureFragmentsDT*> TreasureFragmentPool::f_GetTreasureFragmentDT(
    int treasureId) {
  std::vector<const TreasureFragmentsDT*> kinds;
  std::ranges::copy_if(
      tables().m_TreasureFragmentsSC.f_GetAll(), std::back_inserter(kinds),
      [=](const TreasureFragmentsDT* row) { return row->iTreasureId == treasureId; });
  return kinds;
}

// Held counts of 3, 5 and 2 allow 2, and a kind that is not held allows 0. The optional lets the
// first count start the minimum, and a treasure without kinds gives 0.
int TreasureFragmentPool::f_CheckTreasureCanMixMaxCount(int treasureId) const {
  std::optional<int> count;
  for (const TreasureFragmentsDT* row : f_GetTreasureFragmentDT(treasureId)) {
    const int held = f_GetHaveNumByTemplate(row->iId);
    count = std::min(count.value_or(held), held);
  }
  return count.value_or(0);
}

bool TreasureFragmentPool::f_CheckHasTreasureFragment(int treasureId) const {
  if (treasureId >= kFirstForAll && treasureId <= kLastForAll) return true;
  return std::ranges::any_of(f_GetAll(), [treasureId](const Ref& stack) {
    return stack->m_TreasureFragmentsDT()->iTreasureId == treasureId;
  });
}

std::vector<const TreasureDT*> TreasureFragmentPool::f_GetListNeedFixTreasure() const {
  std::vector<const TreasureDT*> treasures;
  std::ranges::copy_if(
      tables().m_TreasureSC.f_GetAll(), std::back_inserter(treasures),
      [this](const TreasureDT* treasure) { return f_CheckHasTreasureFragment(treasure->iId); });
  // Those that can be made come first and share the second key 0, so the stable sort leaves them
  // in table order. The others follow by falling quality: (false, 6) comes before (false, 4).
  std::ranges::stable_sort(treasures, std::greater(), [this](const TreasureDT* treasure) {
    const bool canMake = f_CheckTreasureCanMixMaxCount(treasure->iId) > 0;
    return std::pair(canMake, canMake ? 0 : treasure->iImportant);
  });
  return treasures;
}

bool TreasureFragmentPool::f_CheckCanFixTreasure() const {
  const bool canMake = std::ranges::any_of(f_GetAll(), [this](const Ref& stack) {
    return f_CheckTreasureCanMixMaxCount(stack->m_TreasureFragmentsDT()->iTreasureId) > 0;
  });
  // Only the dot depends on the system being open; the result tells whether something can be made
  // even while it is closed.
  const bool isShown = canMake && f_GetIsOpensystem(EM_NeedLevel::GrabTreasureLevel);
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::TreasureCanFix, isShown ? 1 : 0);
  return canMake;
}

void TreasureFragmentPool::f_Synthesis(int treasureId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TreasureSynthesis, std::move(callbacks), treasureId);
}
