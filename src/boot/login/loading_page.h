// Stands between two scenes: loads the next one, and waits until the server has started the game.
#pragma once

#include "engine/scene/world.h"
#include "ui/ui_framwork.h"

//   ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
class LoadingPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& scene) override;
  void f_Update() override;

 private:
  void pauseSounds() const;
  void showProgress(float progress);
  void enter();

  std::shared_ptr<SceneLoad> load_;
};
