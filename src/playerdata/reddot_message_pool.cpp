/*
 * Keeps a count for each kind of red dot and tells the bound buttons about it. Counts are set
 * through f_MsgSet, which notes the order of lighting and then calls f_ForceUpdateUI; binding
 * alone draws nothing. Buttons that are gone are dropped at the next such update.
 */
#include "playerdata/reddot_message_pool.h"

#include <algorithm>

namespace {

constexpr int kSomething = 99;  // what a group shows

}  // namespace

bool ReddotMessagePool::Binding::shows(EM_ReddotMsgType type) const {
  return std::ranges::find(types, type) != types.end();
}

void ReddotMessagePool::f_Reg(EM_ReddotMsgType type, Handle<Node> object, ccCallback show,
                              bool isGroup) {
  const auto group = std::ranges::find_if(bindings_, [&](const Binding& one) {
    return isGroup && one.isGroup && one.object == object;
  });
  // A binding that isn't a group is appended even if the button has one already, and then both are
  // called.
  if (group == bindings_.end()) {
    bindings_.push_back({std::move(object), std::move(show), {type}, isGroup});
    return;
  }
  group->show = std::move(show);
  if (!group->shows(type)) group->types.push_back(type);
}

void ReddotMessagePool::f_UnReg(EM_ReddotMsgType type, const Handle<Node>& object, bool isGroup) {
  const auto bound = std::ranges::find_if(bindings_, [&](const Binding& one) {
    return one.isGroup == isGroup && one.object == object && one.shows(type);
  });
  if (bound == bindings_.end()) return;
  // A group loses just this kind and ends with its last one.
  std::erase(bound->types, type);
  if (bound->types.empty()) bindings_.erase(bound);
}

void ReddotMessagePool::f_MsgSet(EM_ReddotMsgType type, int count) {
  // Only a step up from 0 moves the kind to the end; going from 1 to 2 leaves its place.
  if (std::exchange(counts_[type], count) == 0 && count > 0) {
    std::erase(lit_, type);
    lit_.push_back(type);
  }
  f_ForceUpdateUI(type);
}

int ReddotMessagePool::f_GetNum(EM_ReddotMsgType type) const {
  const auto count = counts_.find(type);
  return count == counts_.end() ? 0 : count->second;
}

// Kinds stay in the list when their count falls to 0, so the order outlives the dot.
int ReddotMessagePool::f_GetLitOrder(EM_ReddotMsgType type) const {
  const auto lit = std::ranges::find(lit_, type);
  return lit == lit_.end() ? 0 : static_cast<int>(lit - lit_.begin()) + 1;
}

void ReddotMessagePool::f_ForceUpdateUI(EM_ReddotMsgType type) {
  std::erase_if(bindings_, [](const Binding& one) { return one.isGone(); });
  std::vector<Binding> shown;  // a callback may bind others
  std::ranges::copy_if(bindings_, std::back_inserter(shown),
                       [type](const Binding& one) { return one.shows(type); });
  // A group asks about all its kinds, so it still shows 99 after one is reset while another waits.
  const auto waits = [this](EM_ReddotMsgType one) { return f_GetNum(one) > 0; };
  for (const Binding& one : shown) {
    const int something = std::ranges::any_of(one.types, waits) ? kSomething : 0;
    guarded(one.show.ownerName(), [&] { one.show(one.isGroup ? something : f_GetNum(type)); });
  }
}

void ReddotMessagePool::f_Clear() {
  bindings_.clear();
  counts_.clear();
}
