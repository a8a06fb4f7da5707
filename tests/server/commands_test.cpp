// Flows that speak to the local server.
#include "server/commands.h"

#include "engine/service/files.h"
#include "server/client.h"
#include "support/app_test.h"

namespace {

// The order of the members matters: flow needs app from the base, and client connects to the port
// of a server that must already be there. On the way out the client closes first.
struct CommandsTest : test::AppTest {
  server::LocalServer server;
  engine::Flow flow{app, ""};
  test::Client client{server.gamePort()};

  CommandsTest() { server::addServerCommands(flow, server); }
  // Runs the steps as a flow file and tells whether the flow went through.
  bool play(std::string_view steps) {
    engine::files::writeText(folder / "flow.txt", steps);
    return flow.play(folder / "flow.txt");
  }
  int32_t serverTime() {
    client.send(SocketCommand::PING);
    return client.await(SocketCommand::PING_Reps).as<basicNode1>().value1;
  }
};

TEST_F(CommandsTest, SetTheClockAndGoOnWithTheClients) {
  EXPECT_TRUE(play("server clock 2026-01-01 23:59:50\nwait 30"));
  // The number is 15:59:50 UTC, which is 23:59:50 at UTC+8. The wait of 30 carries the clock past
  // midnight, and the tolerance of 1 allows for a second turning meanwhile.
  EXPECT_NEAR(serverTime(), 1'767'283'190 + 30, 1);

  EXPECT_TRUE(play("server late 2"));
  // The answer is held back for 2 seconds: after 1 nothing has come, after 1 + 1.5 = 2.5 it is
  // there.
  client.send(SocketCommand::PING);
  EXPECT_TRUE(play("wait 1"));
  EXPECT_FALSE(client.hasMore());
  EXPECT_TRUE(play("wait 1.5"));
  client.await(SocketCommand::PING_Reps);
}

TEST_F(CommandsTest, ChangeWhatTheServerKnowsAndDoes) {
  EXPECT_EQ(client.login("tiger"), eOR_CreateAndLogin);
  client.makeRole("tiger");
  client.await(SocketCommand::SC_RoleEnterGame);
  EXPECT_TRUE(play("server give 1 7 500\nserver refuse 10900 50031\nserver http 404 Notice"));
  const auto sycee = client.await(SocketCommand::SC_UserAttr).as<::SC_UserAttr>();
  EXPECT_EQ(sycee.attrEnum, eUserAttr_Sycee);
  // Looks at the server's own state, to show that the steps changed it and not just what the
  // client was told. The 50031 of the step is eOR_TimesLimit here.
  server.with([&](server::Inside inside) {
    EXPECT_EQ(inside.realm.findRole("tiger")->attribute(eUserAttr_Sycee), sycee.iValue);
    EXPECT_EQ(inside.faults.refused.at(10900), eOR_TimesLimit);
    EXPECT_EQ(inside.faults.http.at("Notice"), 404);
  });
  EXPECT_TRUE(play("server fresh rich"));
  // A fresh start leaves the old connection without a further packet.
  EXPECT_FALSE(client.receive());
  // An unknown word and a delay that is no number both make the flow fail.
  EXPECT_FALSE(play("server dance"));
  EXPECT_FALSE(play("server late soon"));
}

}  // namespace
