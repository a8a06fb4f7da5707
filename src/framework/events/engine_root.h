// The one scene object that lives as long as the program and carries the framework's components.
#pragma once

#include "engine/scene/node.h"

class EngineRoot {
 public:
  // Named "ccEngine", made on first use and again when it was destroyed.
  static engine::Node& Get();

  // The one component of its kind: ccTimeEvent, ccTaskManager, ccResourceManager.
  template <class T>
  static T& component() {
    return Get().getOrAdd<T>();
  }

 private:
  engine::Handle<engine::Node> node_;
};
