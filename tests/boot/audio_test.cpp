#include "boot/audio_manager.h"
#include "boot/resource_manager.h"
#include "boot/static_value.h"
#include "engine/service/bundle.h"
#include "engine/service/files.h"
#include "support/app_test.h"
#include "tables/prefs/local_data_manager.h"

namespace {

// Without a device music is known by its name, and effects are over at once.
struct AudioTest : test::AppTest {
  void SetUp() override {
    const std::string_view wave = "RIFF";
    const std::span bytes(reinterpret_cast<const uint8_t*>(wave.data()), wave.size());
    for (const char* name : {"MainMusic", "BattleMusic1", "BattleMusic2", "BattleFail"})
      app.sound().add(name, bytes);
  }
  AudioManager& audio = app.world().addPersistent("main")->add<AudioManager>();
};

TEST_F(AudioTest, BattlesHaveAChoiceOfMusic) {
  std::map<std::string, int> heard;
  for (int i = 0; i < 40; ++i) {
    audio.f_PlayAudioMusic(AudioMusicType::BattleMusic, true);
    ++heard[app.sound().music()];
  }
  EXPECT_GT(heard["BattleMusic1"], 5);
  EXPECT_GT(heard["BattleMusic2"], 5);
}

TEST_F(AudioTest, AMissingClipEndsTheMusicBefore) {
  audio.f_PlayAudioMusic(AudioMusicType::MainBg, true);
  audio.f_PlayAudioMusic(AudioMusicType::challenge, true);
  EXPECT_EQ(app.sound().music(), "");
}

TEST_F(AudioTest, SoundsComeWithBundlesToo) {
  const BundleAsset assets[] = {{AssetKind::Sound, "ButtonNormal", {'R', 'I', 'F', 'F'}}};
  files::write(ResourceTools::f_GetLocalMainPath() / "buttonnormal_wav.bytes",
               Bundle::write(assets));
  const auto list = std::make_shared<ResourceSC>();
  list->f_LoadSCForData("heading\r\nheading\r\n1,0,0,0,buttonnormal_wav.bytes,,");
  resources().m_ResourceSC(list);
  audio.f_PlayAudioButtle(AudioButtle::ButtonNormal);
  EXPECT_TRUE(app.sound().has("ButtonNormal"));
}

TEST_F(AudioTest, OnlyTheFullVolumeCountsAsOn) {
  EXPECT_TRUE(staticValue().m_isPlayMusic);
  LocalDataManager::f_SetLocalData(LocalDataType::Float_MusicVolumn, 0.5F);
  make("<node/>")->add<AudioManager>();
  EXPECT_FALSE(staticValue().m_isPlayMusic);
  EXPECT_TRUE(staticValue().m_isPlaySound);
}

}  // namespace
