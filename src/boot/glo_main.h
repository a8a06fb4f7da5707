// The main component: starts the client, and keeps everything in it going in a fixed order.
#pragma once

#include <memory>

#include "boot/log_upload.h"
#include "boot/update/load_resource.h"
#include "engine/scene/world.h"
#include "framework/events/dispatcher_mono.h"
#include "services/static_value.h"

// There is one as long as the program runs; another one destroys itself.
class glo_Main : public FLEventDispatcherMono {
 public:
  static glo_Main& GetInstance();

  // --- Scenes ---
  // Takes leave of the current one: its pages and their listeners go.
  void f_ChangeScene();
  std::shared_ptr<SceneLoad> asyncOperation;  // the next one, set by the loading page

  void f_StartLog() { log_.f_StartLog(); }

  void onCreate() override;
  void onStart() override;
  void onStep() override;
  void onFrame() override;
  void onQuit() override;

 private:
  void Callback_LoadResSuc();
  void Callback_ClickSleep();
  // The account in use, and the store that it may come from.
  bool answerByKey();
  static void tellFailedWrites();
  void listenForAccount();
  void onStartGame();
  void onRoleChanged();
  void SwichAccountCheck() const;
  void onLoginLost(const Arg& result);
  void f_OnSDKExitByGameUI(const Arg& exit);
  void f_OnSDKChangeAccount(const Arg& state);
  void f_OnLoadingLoginSceneSuc();

  LogUpload log_;
  LoadResource load_;
  double startLoadResourceTime_ = 0;
  bool isAsked_ = false;  // a question was open in the last frame already
};
