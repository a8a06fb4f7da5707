// Two people with one computer: they play in turns, and each of them starts the game anew.
#include "legion/legion_tool.h"
#include "net/conn/chat_socket.h"
#include "net/messages/battle.h"
#include "net/messages/friends.h"
#include "server/client.h"
#include "server/features/challenges/rebels.h"
#include "server/local_server.h"
#include "server/people/legions.h"
#include "support/support.h"

namespace {

using enum ChatSocketCommand;
using Command = SocketCommand;
using Legions = LegionSocketCmd;
using test::Client;

// This is 20605 whole days after the epoch, which is midnight in UTC and 8:00 where clocks are
// eight hours ahead.
constexpr int32_t kMonday = 1'780'272'000;  // 8:00
constexpr int kMinute = 60, kHour = 3600, kDay = 24 * kHour;
constexpr const char *kTiger = "阿虎", *kDragon = "小龙";

// The program runs, and one of them is in the game.
struct Turn {
  // Each turn starts a server of its own on the players' file, so whatever one turn leaves to the
  // next goes through that file.
  Turn(const std::filesystem::path& file, int32_t now, const char* name)
      : server({.players = file}) {
    server.clock().set(now);
    server.with([](server::Inside inside) { inside.realm.isRich = true; });
    // A role is made for a new name only; a name that the file knows comes back to its old role.
    if (game.login(name) == eOR_CreateAndLogin) game.makeRole(name);
    token = game.await(Command::SC_RelationServer).as<SC_RelationServer>().iLoginToken;
    game.await(Command::SC_RoleEnterGame);
  }

  // What was said to him in private.
  std::vector<std::string> comeIntoChat() {
    CreateSocketBuf body;
    body.f_Add(game.id);
    body.f_Add(token);
    chat.send(CR_Login, body);
    // The reply to this ping marks the end of what the login brought, so the loop can stop there
    // without knowing the number of lines. It also stops when nothing can be received.
    chat.send(Command::PING);
    std::vector<std::string> lines;
    for (auto packet = chat.receive(); packet && packet->command != CommandId(Command::PING_Reps);
         packet = chat.receive())
      if (packet->command == CommandId(CR_Chat))
        lines.emplace_back(
            cutBody(RouteMode::EndString, wireSize<sMSG_CHAT2C_Notice>, packet->body).text);
    return lines;
  }
  template <class... Values>
  int32_t ask(CommandId command, const Values&... values) {
    CreateSocketBuf body;
    (body.f_Add(values), ...);
    // A command may be sent on one connection and answered on the other, so both are looked up.
    // The command has to be known to findMessage, as its result is used unchecked.
    const auto* message = findMessage(command);
    (message->connection == Connection::Chat ? chat : game).send(command, body);
    return (message->answeredOn == Connection::Chat ? chat : game).resultOf(command);
  }
  // The answers that go by themselves come in time.
  void pass(int minutes) {
    // Time goes by in steps of one minute, with passTime() after each, instead of in one jump.
    for (; minutes > 0; --minutes)
      server.with([](server::Inside inside) {
        inside.realm.clock.set(inside.realm.clock.seconds() + kMinute);
        inside.realm.passTime();
      });
  }
  void findRebels() {
    const auto look = [this] {
      server.with([this](server::Inside in) { server::lookForRebels(*in.realm.find(game.id)); });
    };
    look();
    pass(16);
    look();
  }

  // The clients take their ports from the server, so it has to stand before them. On leaving, the
  // members are destroyed in reverse order, the server after the clients.
  server::LocalServer server;
  Client game{server.gamePort()}, chat{server.chatPort()};
  uint64_t token = 0;
};

TEST(HouseholdTest, WhoIsAwayIsTreatedAsAway) {
  test::loadTables();
  const test::TempFolder folder;
  const auto turn = [&](const char* name, int32_t since) {
    return std::make_unique<Turn>(folder / "players", kMonday + since, name);
  };
  const auto say = [](Turn& turn, int64_t whom, std::string_view text) {
    return turn.ask(CR_Chat, static_cast<uint8_t>(EM_ChatChan::eChan_Private), whom,
                    EndString{text});
  };
  // This turn ends with the statement; just the id is kept.
  const int64_t tiger = turn(kTiger, 0)->game.id;
  int64_t dragon = 0, legion = 0;
  {
    const auto now = turn(kDragon, kHour);
    dragon = now->game.id;
    now->comeIntoChat();
    EXPECT_EQ(now->ask(CR_ApplyFriendByName, FixedField{kTiger, kNameBytes}), OR_Succeed);
    now->server.with([&](server::Inside inside) {
      constexpr int kPlenty = 1'000'000;
      inside.realm.find(dragon)->give(EM_ResourceType::Money, eUserAttr_Vip, kPlenty);
    });
    ASSERT_EQ(now->ask(Legions::CS_LegionFound, uint8_t{201}, uint8_t{0}, FixedField{"青龙会", 20}),
              OR_Succeed);
    legion = now->server.with(
        [&](server::Inside inside) { return server::legionOf(*inside.realm.find(dragon))->id; });
    // Twenty lines are kept for somebody who is away. Of 21 the oldest is dropped, so he later
    // hears 2 to 21.
    for (int line = 1; line <= 21; ++line)
      EXPECT_EQ(say(*now, tiger, std::to_string(line)), OR_Succeed);
  }
  {
    const auto now = turn(kTiger, 2 * kHour);
    const std::vector<std::string> lines = now->comeIntoChat();
    ASSERT_EQ(lines.size(), 20U);
    EXPECT_EQ(lines.front(), "2");
    EXPECT_EQ(lines.back(), "21");
    EXPECT_TRUE(now->comeIntoChat().empty()) << "he has heard them";
    EXPECT_EQ(now->ask(CR_ReplyFriend, dragon, uint8_t{1}), OR_Succeed);
    EXPECT_EQ(now->ask(Legions::CS_LegionApply, legion), OR_Succeed);
    now->findRebels();
    EXPECT_EQ(now->ask(Command::CS_CrusadeRebelShare, 0), OR_Succeed);
    now->pass(30);
  }
  {
    const auto now = turn(kDragon, 4 * kHour);
    now->comeIntoChat();
    // Sent by hand rather than with ask(), because the merits are needed as well as the result.
    now->game.send(Command::CS_CrusadeRebelInit);
    const auto merits = now->game.await(Command::SC_CrusadeRebelInit).as<SC_CrusadeRebelInit>();
    EXPECT_EQ(now->game.resultOf(Command::CS_CrusadeRebelInit), OR_Succeed);
    EXPECT_EQ(merits.uExploit, 0) << "others have fought, and he was not there";
    EXPECT_EQ(merits.rankDmg, 0);
    EXPECT_EQ(now->ask(Legions::CS_LegionRespond, tiger, uint8_t{1}), OR_Succeed);
  }
  // The chief was last there on Monday at 12:00. Five days later at 11:00 he has been away for 4
  // days and 23 hours, which is too short. Two hours after that it is 5 days and 1 hour, and the
  // impeachment goes through.
  for (const int day : {1, 3, 5}) {
    const auto now = turn(kTiger, day * kDay + 3 * kHour);
    now->comeIntoChat();
    EXPECT_EQ(now->ask(Legions::CS_LegionImpeach), eOR_LegionImpeachErr) << day;
    now->chat.send(CR_UserExtra, [&] {
      CreateSocketBuf body;
      body.f_Add(dragon);
      return body;
    }());
    EXPECT_EQ(now->chat.await(RC_UserExtra).as<::RC_UserExtra>().m_UserExtra.offlineTime,
              kMonday + 4 * kHour);
  }
  const auto now = turn(kTiger, 5 * kDay + 5 * kHour);
  EXPECT_EQ(now->ask(Legions::CS_LegionImpeach), OR_Succeed);
}

}  // namespace
