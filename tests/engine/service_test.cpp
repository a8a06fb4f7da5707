// Files, settings, secrets, bundles, the device and sound.
#include <algorithm>
#include <chrono>
#include <complex>
#include <numbers>
#include <thread>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/service/bundle.h"
#include "engine/service/device.h"
#include "engine/service/files.h"
#include "engine/service/loudness.h"
#include "engine/service/settings.h"
#include "engine/service/sound.h"
#include "engine/service/tune.h"
#include "support/support.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using namespace std::string_literals;

// Writes a long text and then a short one, so that remains of the old content would show behind
// the new. Reading tells a missing file or a folder, which give nullopt, from an empty file, which
// gives no bytes.
TEST(Files, AreReplacedAsAWhole) {
  const test::TempFolder folder;
  const fs::path file = folder / "a" / "b.txt";
  EXPECT_EQ(files::read(file), std::nullopt);
  EXPECT_EQ(files::read(folder.path()), std::nullopt);
  EXPECT_TRUE(files::writeText(file, "第一次写入的长内容"));
  EXPECT_TRUE(files::writeText(file, "二"));
  EXPECT_TRUE(files::append(file, "三"));
  EXPECT_EQ(files::readText(file), "二三");
  EXPECT_TRUE(files::write(file, {}));
  EXPECT_EQ(files::read(file), files::Bytes());
  EXPECT_EQ(std::distance(fs::directory_iterator(file.parent_path()), {}), 1)
      << "nothing beside it";
  EXPECT_TRUE(files::remove(file));
  // There is nothing left to remove, and that counts as false.
  EXPECT_FALSE(files::remove(file));
}

TEST(Files, AFailedWriteLeavesTheOldOneAndAnErrorLine) {
  const test::TempFolder folder;
  fs::create_directories(folder / "taken" / "inside");
  const LogRecorder log;
  EXPECT_FALSE(files::writeText(folder / "taken", "x"));
  EXPECT_FALSE(files::append(folder / "taken", "x"));
  EXPECT_TRUE(files::writeText(folder / "file", "x"));
  EXPECT_FALSE(files::writeText(folder / "file" / "below", "y"));
  // One line each for writing over a folder, appending to a folder and writing below a plain file.
  EXPECT_EQ(log.errors().size(), 3u);
  EXPECT_TRUE(fs::exists(folder / "taken" / "inside"));
  EXPECT_EQ(files::readText(folder / "file"), "x");
}

TEST(Files, AFolderBelongsToOneProgramAtATime) {
  const test::TempFolder folder;
  {
    const files::FolderLock lock(folder / "data");
    // The lock holds against a second taker in the same process too, and is free again once the
    // first one leaves its block.
    EXPECT_THROW(files::FolderLock(folder / "data"), std::runtime_error);
  }
  const files::FolderLock free(folder / "data");
  // This path is the lock file within the folder, so it cannot serve as a folder itself.
  EXPECT_THROW(files::FolderLock(folder / "data/lock"), std::runtime_error) << "no folder";
}

TEST(Files, OnlyPathsWithoutAWayOutAreInside) {
  // Names that merely begin or end with two dots are ordinary ones; only a part that is exactly
  // ".." leads out. Below, the backslash counts as a separator too, whatever the platform.
  for (const char* path : {"a", "a/b.txt", "..a/b..", "./a"})
    EXPECT_TRUE(files::isInside(path)) << path;
  for (const char* path : {"", "/etc", "..", "a/../../b", "a\\..\\b", "\\a"})
    EXPECT_FALSE(files::isInside(path)) << path;
  // The length is given so that the zero byte is seen. As a plain C string this would end at "a"
  // and pass.
  EXPECT_FALSE(files::isInside(std::string_view("a\0b", 3)));
}

TEST(Settings, SurviveTheProgram) {
  const test::TempFolder folder;
  // Holds the tab, line break and backslash that could be mistaken for the file's own marks, and
  // one key has a tab as well. They must come back unchanged.
  const std::string text = "账号\t= \\n\\\n第二行";
  {
    // save() is not called in this block, so the values have to be in the file by the time this
    // object is gone.
    Settings settings(folder / "settings");
    settings.set("Int_BattleSpeed", -2);
    settings.set("Float_Volume", 0.1f);
    settings.set("名字\t=", text);
    settings.set("Empty", "");
    settings.set("Gone", 1);
    settings.remove("Gone");
  }
  Settings settings(folder / "settings");
  EXPECT_EQ(settings.getInt("Int_BattleSpeed"), -2);
  EXPECT_EQ(settings.getFloat("Float_Volume"), 0.1f);
  EXPECT_EQ(settings.getText("名字\t="), text);
  EXPECT_EQ(settings.getText("Empty", "none"), "");
  EXPECT_FALSE(settings.has("Gone"));
  // The value was stored as a whole number, so asking for a float gives the fallback, not -2.
  EXPECT_EQ(settings.getFloat("Int_BattleSpeed", 7), 7) << "another kind reads as none";
  settings.removeAll();
  settings.save();
  EXPECT_FALSE(Settings(folder / "settings").has("Empty"));
}

TEST(Settings, KeepWhatIsWholeOfADamagedFile) {
  const test::TempFolder folder;
  // A line is a key, a tab, a letter for the kind and the value. Six are damaged: b has no tab, c
  // has an x after its number, d has no kind, e is too large for an int, f has an unknown kind,
  // and one is empty. Each is reported, while a and g are kept.
  files::writeText(folder / "settings", "a\ti1\nb\nc\ti1x\nd\t\ne\ti99999999999\nf\tx1\n\ng\tt尾");
  const LogRecorder log;
  const Settings settings(folder / "settings");
  EXPECT_EQ(settings.getInt("a"), 1);
  EXPECT_EQ(settings.getText("g"), "尾");
  for (const char* key : {"b", "c", "d", "e", "f", ""}) EXPECT_FALSE(settings.has(key)) << key;
  EXPECT_EQ(log.count("损坏"), 6);
}

TEST(Secrets, AreEncryptedForTheirUserOnly) {
  const test::TempFolder folder;
  // The s suffix keeps the zero byte and what follows it; without it the password would end after
  // the "p".
  const std::string password = "p\0w 密码\n"s;
  {
    Secrets secrets(folder.path());
    EXPECT_EQ(secrets.get("Password"), std::nullopt);
    EXPECT_TRUE(secrets.set("Password", password));
    EXPECT_TRUE(secrets.set("Token", "t"));
    secrets.remove("Token");
  }
  EXPECT_EQ(Secrets(folder.path()).get("Password"), password);
  EXPECT_EQ(Secrets(folder.path()).get("Token"), std::nullopt);
  int count = 0;
  for (const auto& entry : fs::directory_iterator(folder.path())) {
    ++count;
    EXPECT_EQ(entry.status().permissions(), fs::perms::owner_read | fs::perms::owner_write);
    EXPECT_EQ(files::readText(entry.path())->find("密码"), std::string::npos);
  }
  // The key and the password's file. Removing the token took its file along.
  EXPECT_EQ(count, 2);
}

TEST(Secrets, StartAnewWhenTheKeyIsLost) {
  const test::TempFolder folder;
  Secrets secrets(folder.path());
  secrets.set("Password", "old");
  // A different key of 32 bytes: the old secret can no longer be read and counts as none instead
  // of raising. The same holds when the key is missing, and the next set() works with a new one.
  files::writeText(folder / "key", std::string(32, 'x'));
  EXPECT_EQ(secrets.get("Password"), std::nullopt);
  fs::remove(folder / "key");
  EXPECT_EQ(secrets.get("Password"), std::nullopt);
  EXPECT_TRUE(secrets.set("Password", "new"));
  EXPECT_EQ(secrets.get("Password"), "new");
  EXPECT_FALSE(Secrets(folder / "key").set("Password", "x")) << "a file is no folder";
}

TEST(Bundle, GivesBackItsAssets) {
  // Two assets share a name and differ in kind. Looking by name alone finds the first, and adding
  // the kind tells them apart. The third has an empty name and more content than a 16-bit length
  // could express.
  const BundleAsset assets[] = {{AssetKind::Picture, "英雄/1", {1, 2, 3}},
                                {AssetKind::Text, "英雄/1", {}},
                                {AssetKind::Data, "", std::vector<uint8_t>(70'000, 9)}};
  const auto bytes = Bundle::write(assets);
  const auto bundle = Bundle::read(bytes);
  ASSERT_TRUE(bundle);
  ASSERT_EQ(bundle->assets().size(), 3u);
  EXPECT_EQ(bundle->find("英雄/1")->content, assets[0].content);
  EXPECT_EQ(bundle->find(AssetKind::Text, "英雄/1")->kind, AssetKind::Text);
  EXPECT_EQ(bundle->find(AssetKind::Data, "")->content, assets[2].content);
  EXPECT_EQ(bundle->find("英雄"), nullptr);
  EXPECT_EQ(bundle->find(AssetKind::Sound, "英雄/1"), nullptr);
  const BundleAsset longName[] = {{AssetKind::Text, std::string(70'000, 'x'), {}}};
  // The limit is on names: 70,000 bytes are fine as content but refused here.
  EXPECT_THROW(Bundle::write(longName), std::length_error);
}

TEST(Bundle, RefusesWhatIsNoWholeBundle) {
  const BundleAsset assets[] = {{AssetKind::Sound, "ab", {1, 2}}, {AssetKind::Text, "c", {3}}};
  const auto whole = Bundle::write(assets);
  // Tries every shorter beginning, from nothing up to one byte less than the whole.
  for (std::size_t size = 0; size < whole.size(); ++size) {
    // A copy of its own size, so that the sanitizer sees a read past its end.
    EXPECT_FALSE(Bundle::read(std::vector<uint8_t>(whole.begin(), whole.begin() + size))) << size;
  }
  for (std::size_t at = 0; at < whole.size(); ++at) {
    auto changed = whole;
    changed[at] = 0xFF;
    // The result is not checked, since a changed byte of content can still leave a readable
    // bundle. What counts is that read() returns without raising or reading out of bounds.
    Bundle::read(changed);
  }
  auto longer = whole;
  longer.push_back(0);
  EXPECT_FALSE(Bundle::read(longer));
  auto many = Bundle::write({});
  // Fills the last four bytes of an empty bundle with ones; read() must refuse what they claim.
  std::fill(many.end() - 4, many.end(), 0xFF);
  EXPECT_FALSE(Bundle::read(many));
}

TEST(Device, KnowsItselfAndOpensWebAddressesOnly) {
  Device device;
  EXPECT_EQ(device.id().size(), 32u);
  // A second Device gives the same id, so it is not drawn anew for each object.
  EXPECT_EQ(device.id(), Device().id());
  EXPECT_FALSE(device.model().empty());
  EXPECT_FALSE(device.system().empty());
  EXPECT_GT(device.processorCount(), 0);
  EXPECT_GT(device.memoryMegabytes(), 0);
  const LogRecorder log;
  device.openAddress("file:///etc/passwd");
  device.openAddress("-x http://");
  EXPECT_EQ(log.errors().size(), 2u);
}

// A WAV file of silence.
std::vector<uint8_t> wave(double seconds) {
  constexpr uint32_t kRate = 8000;
  const auto size = static_cast<uint32_t>(kRate * seconds);
  std::vector<uint8_t> bytes;
  const auto text = [&](std::string_view part) {
    bytes.insert(bytes.end(), part.begin(), part.end());
  };
  // Writes the lowest byte first, as WAV files want it: 8000 is 0x1F40 and becomes 40 1F 00 00 in
  // four bytes.
  const auto number = [&](uint32_t value, int count) {
    for (int i = 0; i < count; ++i) bytes.push_back(static_cast<uint8_t>(value >> (8 * i)));
  };
  // The size here leaves out the first 8 bytes of the 44 byte head, hence 36 plus the data.
  text("RIFF"), number(36 + size, 4), text("WAVEfmt "), number(16, 4);
  number(1, 2), number(1, 2), number(kRate, 4), number(kRate, 4), number(1, 2), number(8, 2);
  text("data"), number(size, 4);
  // Samples of 8 bits are unsigned in WAV files, so silence is 128 and not 0.
  bytes.resize(bytes.size() + size, 128);
  return bytes;
}

// Runs each test twice, with the parameter going to Sound as true and as false; both ways must
// behave alike.
class SoundTest : public testing::TestWithParam<bool> {
 protected:
  Sound sound{GetParam()};

  // Effects end in real time, so this polls; the limit makes one that never ends fail the test.
  bool endsSoon(SoundId id) const {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    while (sound.playing(id) && steady_clock::now() - start < 60s) std::this_thread::sleep_for(5ms);
    return !sound.playing(id);
  }
};
INSTANTIATE_TEST_SUITE_P(WithAndWithoutDevice, SoundTest, testing::Bool());

TEST_P(SoundTest, PlaysEffectsUntilTheyEndOrAreStopped) {
  EXPECT_TRUE(sound.add("短", wave(0.05)));
  EXPECT_FALSE(sound.add("文本", std::vector<uint8_t>{'a', 'b', 'c'}));
  EXPECT_FALSE(sound.has("文本"));
  // An unknown sound gives the id 0, which never counts as playing, so callers need no check of
  // their own.
  EXPECT_EQ(sound.play("文本"), 0);
  const SoundId once = sound.play("短", 0.5f, 2);
  const SoundId looped = sound.play("短", 1, 0.5f, true);
  EXPECT_NE(once, looped);
  EXPECT_TRUE(endsSoon(once));
  EXPECT_TRUE(sound.playing(looped));
  // The id of a sound that has already ended must not stop another that still plays.
  sound.stop(once);
  EXPECT_TRUE(sound.playing(looped));
  sound.stop(looped);
  EXPECT_FALSE(sound.playing(looped));
  EXPECT_FALSE(sound.playing(0));
}

TEST_P(SoundTest, PlaysOneMusicAtATime) {
  sound.add("一", wave(0.05));
  sound.add("二", wave(0.05));
  sound.musicVolume(2);
  sound.playMusic("一");
  sound.playMusic("二", false);
  // Replaces the data under the running music, which must stay the current one.
  sound.add("二", wave(0.1));  // while it plays
  EXPECT_EQ(sound.music(), "二");
  sound.pauseMusic();
  sound.resumeMusic();
  // An unknown name still ends the music before it and leaves none.
  sound.playMusic("没有");
  EXPECT_EQ(sound.music(), "");
}

// Has to be the rate at which playTune() writes, or strengthOf() would measure at the wrong pitch.
constexpr int kTuneRate = 22050;

// Skips the head and joins two bytes to a signed sample between -1 and 1: the bytes 00 C0 give
// 0xC000, which is -16384 and so -0.5.
Samples samplesOf(std::span<const uint8_t> wave) {
  constexpr std::size_t kHead = 44;
  Samples samples;
  for (std::size_t i = kHead; i < wave.size(); i += 2)
    samples.push_back(static_cast<float>(static_cast<int16_t>(wave[i] | wave[i + 1] << 8)) / 32768);
  return samples;
}

// How much of a tone there is in the beginning of a tune.
double strengthOf(double pitch, std::span<const uint8_t> wave) {
  // About 0.36 seconds, long enough to separate pitches some 3 Hz apart. The wave must have at
  // least this many samples, as the loop does not check.
  constexpr std::size_t kLength = 8000;
  const Samples samples = samplesOf(wave);
  std::complex<double> sum;
  for (std::size_t i = 0; i < kLength; ++i)
    sum += std::polar<double>(samples[i],
                              -2 * std::numbers::pi * pitch * static_cast<double>(i) / kTuneRate);
  return std::abs(sum) / kLength;
}

TEST(TuneTest, InstrumentsPlayInTune) {
  for (const char* instrument : {"zither", "flute", "bell"})
    for (const auto& [note, pitch] : {std::pair{"1", 440.0}, {"5,", 329.6}, {"2'", 987.8}}) {
      SCOPED_TRACE(std::string(instrument) + " " + note);
      // With 1 on a4 at 440 Hz, "5," is the e below it and "2'" the b more than an octave above.
      const auto wave = playTune(formatted("key a4\nbeat 1\n{0} 1 {1}", instrument, note));
      // A quarter tone is the 24th root of 2, about 1.03. A note out of tune by that much would be
      // as strong beside its pitch as on it.
      constexpr double kQuarterTone = 1.03;
      EXPECT_GT(strengthOf(pitch, wave), 5 * strengthOf(pitch * kQuarterTone, wave));
      EXPECT_GT(strengthOf(pitch, wave), 5 * strengthOf(pitch / kQuarterTone, wave));
    }
}

TEST(TuneTest, LinesOfAnInstrumentFollowEachOther) {
  const std::string_view lines = "beat 0.5\nloops\nflute 1 1 2 | 3_ 3_ -\nflute 1 0 -_\ndrum 1 1";
  constexpr std::size_t kBytesPerSecond = 44100;
  // The flute's first line lasts 1 + 1 + 0.5 + 0.5 + 1 = 4 beats and its second 1 + 0.5, the
  // number after the name being no note. At 0.5 seconds a beat, 5.5 beats are 2.75 seconds. The
  // drum plays alongside and adds nothing.
  EXPECT_NEAR(playTune(lines).size(), 2.75 * kBytesPerSecond, 100);
  const LogRecorder log;
  playTune("piano 1 1\nbeat fast\nkey A4\n");
  // Each of the three lines has a mistake and is logged once, without ending the program.
  EXPECT_EQ(log.lines().size(), 3U);
}

// As small speakers play them, which leave out what is low.
TEST(TuneTest, SoundsAreEquallyLoudAndGreatMomentsLouder) {
  const auto loudnessOf = [](const std::string& notes) {
    const Samples samples = samplesOf(playTune("key d4\nbeat 0.4\n" + notes));
    const auto [lowest, highest] = std::ranges::minmax(samples);
    // Peaks stay clear of 1, where samples would be clipped, and the last sample is near zero, as
    // an abrupt end would click.
    EXPECT_LT(std::max(-lowest, highest), 0.9F) << notes;
    EXPECT_LT(std::abs(samples.back()), 0.001F) << notes << " is cut off";
    return loudness(samples, kTuneRate);
  };
  // The others are compared with this tune, so the test does not depend on the scale of
  // loudness().
  const float usual = loudnessOf("flute 1 1'");
  for (const char* notes :
       {"flute 1 1+3+5", "zither 1 1 3", "wind 1 1'' 1'", "bell 1 5\ndrum 1 1'"})
    EXPECT_NEAR(loudnessOf(notes) / usual, 1, 0.15) << notes;
  EXPECT_NEAR(loudnessOf("loud 1.5\nflute 1 1'") / usual, 1.5, 0.1);
}

TEST_P(SoundTest, ADamagedSoundIsSilent) {
  auto damaged = wave(0.05);
  // Cuts into the 44 byte head. The beginning is still that of a WAV file, so add() takes it,
  // unlike the plain text in the test above, and playing it must simply stay silent.
  damaged.resize(30);
  EXPECT_TRUE(sound.add("坏", damaged));
  EXPECT_FALSE(sound.playing(sound.play("坏")));
  sound.playMusic("坏");
}

}  // namespace
}  // namespace engine
