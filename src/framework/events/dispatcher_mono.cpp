// Ids of components, and events for whole object trees.
#include "framework/events/dispatcher_mono.h"

#include "engine/scene/node.h"
#include "framework/util/math.h"

void FLEventDispatcherMono::f_Create() {
  m_iMonoId_ = FrameworkMath::f_CreateUIKeyId();
  // A copy of the name at this moment; renaming the object later does not change it.
  m_strMonoName_ = name();
}

bool ccMessage::SendMessage(const Handle<Node>& target, std::string_view functionName,
                            bool includeChildren) {
  if (!target || functionName.empty()) return false;
  for (const auto& receiver : target->allBelow<FLEventDispatcherMono>())
    if (receiver && (includeChildren || &receiver->node() == target.get()))
      receiver->DispatchEvent(functionName, target);
  // True tells only that the event was sent, even if nobody listened or a handler failed.
  return true;
}
