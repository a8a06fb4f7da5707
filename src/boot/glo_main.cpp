#include "boot/glo_main.h"

#include "boot/moments.h"
#include "engine/app/app.h"
#include "framework/ui/ui_manage.h"

namespace {

Handle<glo_Main>& instance() {
  return App::get().single<Handle<glo_Main>>();
}

}  // namespace

Moments& moments() {
  return App::get().single<Moments>();
}

glo_Main& glo_Main::GetInstance() {
  return *instance();
}

void glo_Main::onCreate() {
  if (instance()) {
    logWarning("主组件已经存在");
    node().destroy();
    return;
  }
  instance() = this;
  world().keepAcrossScenes(node());
}

void glo_Main::onStep() {
  gameEvents().f_Update();
  uiEvents().f_Update();
}

void glo_Main::onFrame() {
  if (!asyncOperation || !asyncOperation->done()) return;
  asyncOperation = nullptr;
  if (staticValue().m_curScene == EM_Scene::Login)
    gameEvents().f_Broadcast(MessageDef::LOADING_LOGIN_SCENE_SUC);
}

void glo_Main::f_ChangeScene() {
  uiEvents().f_Clear();
  ccUIHoldPool::GetInstance().f_ClearHold();
  ccUIManage::GetInstance().f_Clear();
  Moments::call(moments().sceneEnds);
}
