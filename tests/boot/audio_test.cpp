/*
 * Plays music, effects, magic and button sounds through AudioManager and checks them in two ways:
 * by the MessageBox lines of type 1, which collect in missing, and by what the engine's sound
 * reports. The fixture hooks into MessageBox before each test and lets go afterwards. Settings and
 * bundle files are put in place before the call that reads them.
 */
#include "engine/service/bundle.h"
#include "engine/service/files.h"
#include "framework/util/message_box.h"
#include "services/audio_manager.h"
#include "services/resource_manager.h"
#include "services/static_value.h"
#include "support/app_test.h"
#include "tables/prefs/local_data_manager.h"

namespace {

// Without a device music is known by its name, and effects are over at once.
struct AudioTest : test::AppTest {
  AudioTest() {
    MessageBox::f_RegLogCall([this](int type, const std::string& text) {
      if (type == 1) missing.push_back(text);
    });
  }
  // The callback holds this, so it has to go before missing does.
  ~AudioTest() override { MessageBox::f_RegLogCall({}); }
  AudioManager& audio = app.world().addPersistent("main")->add<AudioManager>();
  std::vector<std::string> missing;
};

TEST_F(AudioTest, AllMusicAndEffectsAreThere) {
  for (int i = 0; i < 3; ++i)  // some have a choice
    for (int type = 0; type <= static_cast<int>(AudioMusicType::BattleVictory); ++type)
      audio.f_PlayAudioMusic(static_cast<AudioMusicType>(type), false);
  for (int type = 1; type <= static_cast<int>(AudioEffectType::EquipStar); ++type)
    audio.f_PlayAudioEffect(static_cast<AudioEffectType>(type));
  EXPECT_EQ(missing, std::vector<std::string>());
  // An unknown name has to add one entry, which shows that the empty list above did not come from
  // a deaf callback.
  audio.f_PlayAudioMagic("14011a", 1);
  EXPECT_EQ(missing.size(), 1U);
}

TEST_F(AudioTest, BattlesHaveAChoiceOfMusic) {
  std::map<std::string, int> heard;
  for (int i = 0; i < 40; ++i) {
    audio.f_PlayAudioMusic(AudioMusicType::BattleMusic, true);
    ++heard[app.sound().music()];
  }
  // If one name took all 40 plays, the other would stay at 0.
  EXPECT_GT(heard["BattleMusic1"], 5);
  EXPECT_GT(heard["BattleMusic2"], 5);
}

TEST_F(AudioTest, SoundsComeWithBundlesToo) {
  const BundleAsset assets[] = {{AssetKind::Sound, "ButtonNormal", {'R', 'I', 'F', 'F'}}};
  // The list row below finds the file by this name; the sound itself is known by the asset name
  // inside the bundle.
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
  // Written before the second AudioManager is added, since that is when it reads the setting: 0.5
  // switches music off and leaves effects on.
  LocalDataManager::f_SetLocalData(LocalDataType::Float_MusicVolumn, 0.5F);
  make("<node/>")->add<AudioManager>();
  EXPECT_FALSE(staticValue().m_isPlayMusic);
  EXPECT_TRUE(staticValue().m_isPlaySound);
}

}  // namespace
