#include "boot/login/loading_page.h"

#include "boot/glo_main.h"
#include "engine/app/app.h"
#include "engine/draw/canvas.h"
#include "engine/ui/slider.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/game_socket.h"
#include "services/audio_manager.h"
#include "tables/util/common_tools.h"

namespace {

constexpr const char* kScenes[] = {"LoginScene", "GameMain", "BattleScene"};  // by EM_Scene

constexpr int kFirstHint = 2061, kLastHint = 2084;  // texts of the translation table

// The bar goes this share of the way that is left with each step.
constexpr float kQuick = 0.05F, kSlow = 0.01F;
constexpr float kLoaded = 0.88F;  // a scene that waits for its activation reports a little more
constexpr float kNearlyFull = 0.97F;

// What the server has to send before the game can begin does not come.
bool isKeptWaiting() {
  return !staticValue().isStartGame && GameSocket::GetInstance().f_IsLost();
}

// The notice that the server has sent the player away would go with the old scene, and leave him in
// a game without a line.
bool isSentAway() {
  return session().isKickedOut && staticValue().m_curScene != EM_Scene::Login;
}

}  // namespace

void LoadingPage::UI_OPEN(const Arg& scene) {
  UIFramwork::UI_OPEN(scene);
  App::get().canvas().comesWhole(Canvas::kForAScene);  // nobody can do anything now
  const auto next = scene.toEnum<EM_Scene>();
  staticValue().m_curScene = next;
  const bool second = next == EM_Scene::Login || App::get().random().range(0, 2) == 1;
  f_GetObject("Tex_Bg1")->active(!second);
  f_GetObject("Tex_Bg2")->active(second);
  const int hint = App::get().random().range(kFirstHint, kLastHint + 1);
  f_SetText("TextTips", CommonTools::f_GetTransLanguage(hint));
  pauseSounds();
  showProgress(0);
  load_ = world().loadScene(kScenes[static_cast<int>(next)]);
  load_->allowActivation = false;
  glo_Main::GetInstance().asyncOperation = load_;
}

void LoadingPage::pauseSounds() const {
  AudioManager& audio = audioManager();
  if (staticValue().m_isPlayMusic) audio.f_PauseAudioMusic();
  if (staticValue().m_isPlaySound) audio.f_PauseAudioButtle();
}

void LoadingPage::showProgress(float progress) {
  f_GetObject<Slider>("Slider")->value(progress);
  f_SetText("TxtLoading", isKeptWaiting()
                              ? "网络异常，正在重新连接……"
                              : formatted("loading...{0}%", static_cast<int>(progress * 100)));
}

void LoadingPage::f_Update() {
  if (!load_) return;
  const float pace = staticValue().isStartGame ? kQuick : kSlow;
  const auto approach = [&](float from, float to) { return from + (to - from) * pace; };
  const float loaded = load_->progress() >= kLoaded ? 1 : load_->progress();
  float progress = approach(f_GetObject<Slider>("Slider")->value(), loaded);
  if (progress >= kNearlyFull) {
    progress = approach(progress, 1);
    // Whoever unpacks assets for the main scene keeps it waiting.
    const bool isHeldBack = staticValue().m_curScene == EM_Scene::GameMain &&
                            ccUIManage::GetInstance().f_CheckUIIsOpen("ForceResLoadPage");
    if (staticValue().isStartGame && !isHeldBack && !isSentAway()) return enter();
  }
  showProgress(progress);
}

void LoadingPage::enter() {
  showProgress(1);
  load_->allowActivation = true;
  load_ = nullptr;
  glo_Main::GetInstance().f_ChangeScene();
}
