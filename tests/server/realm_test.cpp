// What the local server keeps of its players, whatever happens to it.
#include "server/realm.h"

#include <sys/resource.h>

#include <csignal>
#include <fstream>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/service/files.h"
#include "net/messages/goods.h"
#include "support/support.h"

namespace {

namespace files = engine::files;
using server::Player;
using server::Realm;

// The tests register their own answers for this command, so what it does in the game plays no
// part.
constexpr CommandId kRequest = SocketCommand::CS_UseItem;

struct RealmTest : testing::Test {
  const test::TempFolder folder;
  // Built from folder, which therefore has to be declared before it. One test puts a plain file in
  // the place of "saved".
  const std::filesystem::path file = folder / "saved/players";
  server::Clock clock;
  engine::LogRecorder log;

  // A request that every player is asked, and what came of it.
  int32_t change(Realm& realm, const Realm::Answer& answer) {
    // Called again on the same realm, it has to replace the answer given before; the tests with
    // several outcomes rely on that.
    realm.on(kRequest, answer);
    return realm.carryOut(kRequest, [&] {
      ReadBuf request;
      // The first player is the one who asks, so a player must have been added. The request is
      // empty, and an answer that reads from it fails.
      return realm.answer(*realm.players().front(), kRequest, request);
    });
  }
};

struct Legions {
  std::vector<std::string> names;
  FIELDS(names)
};

// As long as it lives, files end after a few bytes, as on a full disk.
struct FullDisk {
  static constexpr rlim_t kBytes = 100;

  FullDisk() {
    // By default this signal ends the process when a file grows past the limit. Ignored, it lets
    // the write fail with an error that the realm can handle. It stays ignored afterwards.
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit is lowered. The hard one stays, because without privileges a process
    // could not raise it again in the destructor.
    const rlimit full{kBytes, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual); }
  rlimit usual{};
};

namespace early {
struct Patrol {
  int16_t lands = 0;
  int32_t gone = 0;
  std::map<int32_t, SC_ItemInit> found;
  FIELDS(lands, gone, found)
};
}  // namespace early

namespace late {
enum class Mood { Calm, Glad };
// The same record after a change: the fields are in another order, lands is wider, gone has been
// dropped, and mood and added are new.
struct Patrol {
  std::map<int32_t, SC_ItemInit> found;
  int64_t lands = 0;
  // Not the zero of its enum, so a field missing from old bytes can be told from one that was read
  // as 0.
  Mood mood = Mood::Glad;
  std::vector<double> added{1.5};
  FIELDS(found, lands, mood, added)
};
}  // namespace late

TEST_F(RealmTest, ReadsRecordsThatHaveChanged) {
  const early::Patrol before{.lands = -7, .gone = 1, .found = {{3, {.id = 1, .iNum = 9}}}};
  late::Patrol after;
  server::unpack(server::pack(before), after);
  EXPECT_EQ(after.lands, -7);
  EXPECT_EQ(after.found.at(3).iNum, 9);
  EXPECT_EQ(after.mood, late::Mood::Glad);
  EXPECT_EQ(after.added, std::vector{1.5});
  // These differ from the defaults, so the second round cannot pass merely because nothing was
  // read.
  after = {.found = {}, .mood = late::Mood::Calm, .added = {0.1, -2}};
  late::Patrol again;
  server::unpack(server::pack(after), again);
  EXPECT_EQ(again.mood, late::Mood::Calm);
  EXPECT_EQ(again.added, after.added);
}

TEST_F(RealmTest, KeepsWhatFeaturesKnow) {
  {
    // Each realm ends with its block, so the next one can know only what lies in the file.
    Realm realm(clock, file);
    realm.addPlayer("tiger").role.szRoleName = "阿虎";
    EXPECT_EQ(change(realm,
                     [](Player& player, ReadBuf& /*request*/) {
                       player.put(SC_ItemInit{.id = 5, .tempId = 101, .iNum = 3});
                       player.state<early::Patrol>().lands = 4;
                       // An empty name is included to show that it keeps its place in the list.
                       player.realm.state<Legions>().names = {"青龙", ""};
                       return OR_Succeed;
                     }),
              OR_Succeed);
  }
  // Compared as a whole: the owner may read and write, and nobody else may do anything.
  EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));
  {
    Realm realm(clock, file);  // leaves alone what nobody asks for
    realm.addPlayer("dragon");
    // This saves the file again without ever asking for the patrol or the legions, which still
    // have to be there below.
    change(realm, [](Player&, ReadBuf&) { return OR_Succeed; });
  }
  Realm realm(clock, file);
  Player& player = *realm.findAccount("tiger");
  EXPECT_EQ(player.role.szRoleName, "阿虎");
  EXPECT_EQ(player.find<SC_ItemInit>(5)->iNum, 3);
  EXPECT_EQ(player.state<early::Patrol>().lands, 4);
  EXPECT_EQ(realm.state<Legions>().names, (std::vector<std::string>{"青龙", ""}));
  // Ids go on after a restart and are not given twice.
  EXPECT_GT(realm.addPlayer("phoenix").id, realm.findAccount("dragon")->id);
}

TEST_F(RealmTest, ChangesNothingWhenItRefusesFailsOrCannotSave) {
  Realm realm(clock, file);
  Player& player = realm.addPlayer("tiger");
  // Makes an answer that changes an attribute, a state and the list of players before it returns
  // its result, so that each kind of change has to be undone.
  const auto spend = [](int32_t result) {
    return [result](Player& player, ReadBuf& request) {
      player.attribute(eUserAttr_Money, player.attribute(eUserAttr_Money) + 10);
      player.state<early::Patrol>().lands += 1;
      player.realm.addPlayer("dragon");
      if (result == OR_Fail) request.f_ReadInt();  // which is not there
      return result;
    };
  };
  EXPECT_EQ(change(realm, spend(eOR_Money)), eOR_Money);
  // The failed read decides the outcome, so the client gets eOR_ParamErr and not the OR_Fail that
  // would have been returned.
  EXPECT_EQ(change(realm, spend(OR_Fail)), eOR_ParamErr);
  // A plain file now has the name of the folder, so "saved/players" cannot be written.
  files::writeText(folder / "saved", "no folder");
  EXPECT_EQ(change(realm, spend(OR_Succeed)), OR_Fail);
  // This reference was taken before the three failures, so undoing them has to restore the same
  // player object and not put a new one in its place.
  EXPECT_EQ(player.attribute(eUserAttr_Money), 0);
  EXPECT_EQ(player.state<early::Patrol>().lands, 0);
  EXPECT_EQ(realm.players().size(), 1U);

  files::remove(folder / "saved");
  EXPECT_EQ(change(realm, spend(OR_Succeed)), OR_Succeed);
  // 10 and not 40: of four attempts only the last has counted, and it is read back from the file
  // by a new realm.
  EXPECT_EQ(Realm(clock, file).findAccount("tiger")->attribute(eUserAttr_Money), 10);
}

TEST_F(RealmTest, GoesOnWhenSomethingFailsThatHappensByItself) {
  Realm realm(clock, file);
  Player& player = realm.addPlayer("tiger");
  // It changes something before it throws, so the 0 at the end shows that the change was undone.
  const auto fail = [](Player& one) {
    one.state<early::Patrol>().lands += 1;
    throw std::out_of_range("no such land");
  };
  int told = 0;
  // The failing one is registered first, so that the counter after it runs only if the realm goes
  // on.
  realm.onArrival(fail);
  realm.onArrival([&](Player&) { ++told; });
  realm.every(0, [&] { fail(player); });
  realm.every(0, [&] { ++told; });
  realm.arrive(player);
  realm.passTime();
  // One from the arrival and one from the timer.
  EXPECT_EQ(told, 2);
  EXPECT_EQ(player.state<early::Patrol>().lands, 0);
}

TEST_F(RealmTest, GoesOnWithTheLastGoodCopy) {
  const auto accept = [](Player&, ReadBuf&) { return OR_Succeed; };
  {
    Realm realm(clock, file);
    // Saving after each player leaves an older state with tiger alone and a newer one with both,
    // so tiger is known whichever is used.
    for (const char* account : {"tiger", "dragon"}) {
      realm.addPlayer(account);
      change(realm, accept);
    }
    // Declared after the realm, so the limit is lifted before the realm goes. Further down the
    // order is reversed, and the realm reads, saves and ends on the full disk.
    const FullDisk disk;
    realm.addPlayer("phoenix");
    EXPECT_EQ(change(realm, accept), OR_Fail);
  }
  const auto startsWith = [&](const char* account, bool isTold) {
    Realm realm(clock, file);
    EXPECT_TRUE(realm.findAccount(account));
    // Trouble has to be empty exactly when nothing is to be told, hence the comparison for being
    // unequal.
    EXPECT_NE(realm.trouble().empty(), isTold);
  };
  // Opened for reading and writing, the file keeps its length and only its first byte changes in
  // place.
  std::fstream(file, std::ios::in | std::ios::out).put('x');  // damages all that share its bytes
  startsWith("tiger", true);
  // The first start has put things right, so the second one finds nothing to tell.
  startsWith("tiger", false);
  for (const files::Bytes& damaged :
       {files::Bytes(1000, 'x'), files::Bytes(), files::Bytes(4096, 0)}) {
    files::write(file, damaged);
    startsWith("tiger", true);
    startsWith("tiger", false);  // who has done nothing yet when he starts the game again
  }
  files::write(file, files::Bytes(1000, 'x'));
  int32_t result = OR_Succeed;
  {
    const FullDisk disk;
    Realm realm(clock, file);
    realm.addPlayer("phoenix");
    result = change(realm, accept);
  }
  EXPECT_EQ(result, OR_Fail);
  // The start on the full disk could not repair the file, so the trouble is told again, and the
  // good copy must have outlived that attempt.
  startsWith("tiger", true);
  startsWith("tiger", false);
  {
    Realm realm(clock, file);
    realm.addPlayer("phoenix");
    change(realm, accept);
  }
  // A missing file is treated like a damaged one, and not like a first start, as long as there is
  // a copy.
  files::remove(file);
  startsWith("tiger", true);
  startsWith("tiger", false);
}

TEST_F(RealmTest, SetsAsideWhatItCannotRead) {
  {
    Realm realm(clock, file);
    realm.addPlayer("tiger");
    // Saved only once, so there is no earlier copy to go on with.
    change(realm, [](Player&, ReadBuf&) { return OR_Succeed; });
  }
  files::Bytes damaged = files::read(file).value();
  // One flipped bit at the very end, with the length unchanged, must be enough to be noticed.
  damaged.back() ^= 1;
  int number = 0;
  for (const files::Bytes& bytes :
       {damaged, files::Bytes(damaged.begin(), damaged.end() - 1), files::Bytes(1000, 'x'),
        files::Bytes(), files::Bytes(4096, 0)}) {
    files::write(file, bytes);
    Realm realm(clock, file);
    EXPECT_TRUE(realm.players().empty());
    // The number grows from 1 to 5, so what was set aside earlier is never overwritten.
    const auto aside = file.string() + ".unreadable-" + std::to_string(++number);
    EXPECT_EQ(files::read(aside), bytes);
    EXPECT_EQ(log.count(aside), 1);
  }
}

}  // namespace
