// The main component: starts the client, and keeps everything in it going in a fixed order.
#pragma once

#include <memory>

#include "boot/static_value.h"
#include "engine/scene/world.h"
#include "framework/events/dispatcher_mono.h"
#include "framework/game/events.h"
#include "tables/base/sc_pool.h"

class AudioManager;  // boot/audio_manager.h
class SDKComponent;  // boot/sdk_component.h

// There is one as long as the program runs; another one destroys itself.
class glo_Main : public FLEventDispatcherMono {
 public:
  static glo_Main& GetInstance();

  // --- What all features use. Shorter: gameEvents(), uiEvents(), tables() ---
  ccMessagePoolV2& m_GameMessagePool = gameEvents();
  ccMessagePoolV2& m_UIMessagePool = uiEvents();
  SC_Pool& m_SC_Pool = tables();
  // These two stand on the main object. Who uses one includes its header.
  template <class T = AudioManager>
  T& m_AdudioManager() const {
    return node().getOrAdd<T>();
  }
  template <class T = SDKComponent>
  T& m_SDKCmponent() const {
    return node().getOrAdd<T>();
  }

  // --- Scenes ---
  // Takes leave of the current one: its pages and their listeners go.
  void f_ChangeScene();
  std::shared_ptr<SceneLoad> asyncOperation;  // the next one, set by the loading page

  void onCreate() override;
  void onStep() override;
  void onFrame() override;
};
