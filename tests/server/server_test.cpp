// The local server, seen by clients that know nothing but the wire.
#include "server/local_server.h"

#include <set>
#include <thread>

#include "framework/util/zip_tools.h"
#include "net/messages/battle.h"
#include "net/messages/friends.h"
#include "net/messages/goods.h"
#include "net/messages/result_codes.h"
#include "server/client.h"
#include "support/support.h"

namespace {

using enum SocketCommand;
using test::Client;
using test::Packet;

// Starts a server for each test and talks to it through clients that send packets and wait for the
// answers, on a game connection and on a chat connection whose port and token the game connection
// brings. Packets are awaited in the order in which they have to come, and a ping often marks the
// end of what came before it. What the wire does not tell is read or changed through with(), which
// gives access to the realm and the faults, and time is moved through the server's clock.
struct ServerTest : testing::Test {
  // Has to stand before the client, which needs its port; it is also destroyed after it.
  server::LocalServer server;
  Client client{server.gamePort()};

  // In the game, with all its pushes read; leaves where and how to log in to the chat.
  ::SC_RelationServer enter(Client& player, std::string_view name) {
    // Works only for a name that has no account yet, as others are answered differently.
    EXPECT_EQ(player.login(name), eOR_CreateAndLogin);
    player.makeRole(name);
    // This one comes before the role enters the game, so it has to be picked up first.
    const auto relation = player.await(SC_RelationServer).as<::SC_RelationServer>();
    player.await(SC_RoleEnterGame);
    return relation;
  }
  void loginToChat(Client& chat, int64_t id, uint64_t token, int32_t result) {
    CreateSocketBuf body;
    // Id, then token, with eight bytes each; the server reads them in this order.
    body.f_Add(id);
    body.f_Add(token);
    chat.send(ChatSocketCommand::CR_Login, body);
    EXPECT_EQ(chat.await(ChatSocketCommand::RC_Login).as<CMsg_GTC_ChatLoginRelt>().m_result,
              result);
  }
};

TEST_F(ServerTest, StartsAGameForANewRoleAndOnceForEachClient) {
  EXPECT_EQ(client.login("tiger"), eOR_CreateAndLogin);
  CreateSocketBuf girl;
  girl.f_Add(1);
  client.send(CS_QueryRandRoleName, girl);
  const auto name = client.await(SC_ReturnRandRoleName).as<::SC_ReturnRandRoleName>().szRoleName;
  EXPECT_FALSE(name.empty());

  client.makeRole(name);
  // From here on the order counts: the result, the attributes, the leader, the formation that
  // names him, and at last the entry into the game.
  EXPECT_EQ(client.await(SC_RoleDIY).as<::SC_RoleDIY>().orCode, OR_Succeed);
  EXPECT_EQ(client.await(SC_UserAttrInit).as<CMsg_GTC_AccountLoginRelt>().szRoleName, name.view());
  const auto leader = client.await(SC_CardInit).as<::SC_CardInit>();
  EXPECT_EQ(leader.tempId, 1001);
  EXPECT_EQ(client.await(SC_FormationInfo).as<::SC_FormationInfo>().cardId, leader.id);
  client.await(SC_RoleEnterGame);

  Client back(server.gamePort());
  // With 1 as the third argument the cards are told again, but not the entry into the game; the
  // plain login further down brings it.
  EXPECT_EQ(back.login("tiger", "secret", 1), OR_Succeed);
  // The answer to the ping ends the list, so that a missing command can be told from a late one.
  back.send(PING);
  const std::vector<int32_t> told = back.commandsUntil(PING_Reps);
  EXPECT_EQ(std::ranges::count(told, int32_t(SC_CardInit)), 1) << "a card may have gone meanwhile";
  EXPECT_EQ(std::ranges::count(told, int32_t(SC_RoleEnterGame)), 0);
  Client again(server.gamePort());
  EXPECT_EQ(again.login("tiger"), OR_Succeed);
  again.await(SC_RoleEnterGame);
}

TEST_F(ServerTest, KnowsPlayersAgainAfterARestart) {
  const test::TempFolder folder;
  const server::Options options{.players = folder / "players"};
  int64_t card = 0;
  {
    // The end of this block stops the first server before the second one opens the same folder.
    server::LocalServer first(options);
    Client player(first.gamePort());
    enter(player, "tiger");
    // The card's id is taken from inside, to compare it with what the second server sends.
    first.with([&](server::Inside inside) {
      card = inside.realm.findRole("tiger")->find<::SC_FormationInfo>()->cardId;
    });
  }
  server::LocalServer second(options);
  Client player(second.gamePort());
  // Passwords outlast the restart too, and after a wrong one the same connection may try again.
  EXPECT_EQ(player.login("tiger", "guess"), OR_Error_Password);
  EXPECT_EQ(player.login("tiger"), OR_Succeed);
  EXPECT_EQ(player.await(SC_CardInit).as<::SC_CardInit>().id, card);
  player.await(SC_RoleEnterGame);
}

TEST_F(ServerTest, TurnsAwayWrongPasswordsVersionsAndTakenNames) {
  enter(client, "tiger");
  Client other(server.gamePort());
  EXPECT_EQ(other.login("tiger", "guess"), OR_Error_Password);
  EXPECT_EQ(other.login("tiger", "secret", 0, 1), OR_Error_VersionNotMatch);
  // Without a login the request is refused, but the connection stays and can log in below.
  other.send(CS_FightPos);
  EXPECT_EQ(other.resultOf(CS_FightPos), OR_Error_NoAccount);
  EXPECT_EQ(other.login("dragon"), eOR_CreateAndLogin);
  // The account is a new one; it is the name of the role that is taken.
  other.makeRole("tiger");
  EXPECT_EQ(other.await(SC_RoleDIY).as<::SC_RoleDIY>().orCode, eOR_DuplicateRoleName);
}

TEST_F(ServerTest, TellsWhatPlayersEarnAndSpend) {
  enter(client, "tiger");
  server.with([](server::Inside inside) {
    server::Player& player = *inside.realm.findRole("tiger");
    player.give(EM_ResourceType::Good, 101, 5);
    player.give(EM_ResourceType::Card, 1100, 2);
    // There are 5, so 6 are refused whole, and a negative number must not add any. Then 3 leave 2,
    // and 2 leave none, which is told as a removal and not as a change to 0.
    EXPECT_FALSE(player.take(EM_ResourceType::Good, 101, 6));
    EXPECT_FALSE(player.take(EM_ResourceType::Good, 101, -1));
    EXPECT_TRUE(player.take(EM_ResourceType::Good, 101, 3));
    EXPECT_TRUE(player.take(EM_ResourceType::Good, 101, 2));
    EXPECT_TRUE(player.take(EM_ResourceType::Card, 1100, 1));
    player.push(CMsc_SC_GameNotice{.szTitle = "维护"});  // whose number takes more than 16 bits
  });
  // The first number of the body tells the two pushes apart: 1 for a new item, 2 for a changed
  // one.
  const auto kind = [](const Packet& packet) {
    return cutBody(RouteMode::List1, 1, packet.body).values[0];
  };
  const Packet gained = client.await(SC_ItemInfo);
  EXPECT_EQ(kind(gained), 1);
  EXPECT_EQ(gained.as<SC_ItemInit>().iNum, 5);
  const Packet changed = client.await(SC_ItemInfo);
  EXPECT_EQ(kind(changed), 2);
  // Had a refused take been pushed as well, this would still be 5.
  EXPECT_EQ(changed.as<SC_ItemInit>().iNum, 2);
  EXPECT_EQ(client.await(SC_ItemRemove).as<stPoolDelData>().iId, gained.as<SC_ItemInit>().id);
  client.await(SC_CardRemove);
  EXPECT_EQ(client.await(SC_GameNotice).as<CMsc_SC_GameNotice>().szTitle, "维护");
}

TEST_F(ServerTest, PaysForMainTasksOnce) {
  enter(client, "tiger");
  const auto ask = [this](CommandId request, int32_t task) {
    CreateSocketBuf body;
    body.f_Add(task);
    client.send(request, body);
    // Waits for the general result, so it serves only requests that are answered with one.
    return client.await(CONTROL_CTG_OperateResult).as<stGameCommandReturn>().iResult;
  };
  const auto progress = [this] {
    return server.with([](server::Inside inside) {
      return inside.realm.findRole("tiger")->find<::SC_TaskMainInit>().value();
    });
  };
  constexpr int kReachLevel3 = 102, kNoTask = 9999;
  // No task has been taken on yet, so there is nothing to pay for.
  EXPECT_EQ(ask(CS_TaskMainAward, 0), eOR_ParamErr);
  EXPECT_EQ(ask(CS_TaskMainInit, kNoTask), eOR_ParamErr);
  EXPECT_EQ(ask(CS_TaskMainInit, kReachLevel3), OR_Succeed);
  // A new role stands at 1, too little for the award.
  EXPECT_EQ(progress().uValue, 1);
  EXPECT_EQ(ask(CS_TaskMainAward, 0), eOR_ParamErr);
  server.with([&](server::Inside inside) {
    // Writes the progress directly instead of raising the role to level 3.
    inside.realm.findRole("tiger")->put(::SC_TaskMainInit{.uTaskId = kReachLevel3, .uValue = 3});
  });
  EXPECT_EQ(ask(CS_TaskMainAward, 0), OR_Succeed);
  // The count of awards is what keeps the next request from being paid again.
  EXPECT_EQ(progress().uAwardTimes, 1);
  EXPECT_EQ(ask(CS_TaskMainAward, 0), eOR_ParamErr);
}

TEST_F(ServerTest, TakesEachGiftCodeOnce) {
  enter(client, "tiger");
  const auto redeem = [this](std::string_view code) {
    constexpr int kCodeLength = 65;
    CreateSocketBuf body;
    // The code goes out in a field of fixed width, whatever its own length.
    body.f_Add(FixedField{code, kCodeLength});
    client.send(CS_CdkeyAward, body);
    return client.await(CONTROL_CTG_OperateResult).as<stGameCommandReturn>().iResult;
  };
  EXPECT_EQ(redeem("SANGUO777"), eOR_CdkeyInvalid);
  EXPECT_EQ(redeem("SANGUO888"), OR_Succeed);
  EXPECT_EQ(redeem("SANGUO888"), eOR_CdkeyUserLimit);
}

TEST_F(ServerTest, HasNewsNowAndThen) {
  server.clock().set(1'700'020'800);  // a day on which no friend sends him anything
  const auto relation = enter(client, "tiger");
  Client chat(relation.iPort);
  loginToChat(chat, client.id, relation.iLoginToken, OR_Succeed);
  // The jump makes news due, and the ping gives the server something to handle after it.
  server.clock().set(server.clock().seconds() + 100);
  client.send(PING);
  const auto player = chat.await(ChatSocketCommand::RC_UserView).as<RC_UserView>();
  const auto hero = chat.await(ChatSocketCommand::RC_OrangeCard).as<RC_OrangeCard>();
  EXPECT_EQ(hero.userId, player.id) << "whose name has to be known before";
  const auto notice = chat.await(ChatSocketCommand::BS_HourseLight).as<RC_ServerNotice>();
  EXPECT_LE(notice.uStartTime, server.clock().seconds());
  // Time has not been moved again, so another ping must bring no second round of news. Its answer
  // shows that the server has got that far.
  client.send(PING);
  client.await(PING_Reps);
  EXPECT_FALSE(chat.hasMore());
}

TEST_F(ServerTest, LetsAnAccountInOnlyOnce) {
  enter(client, "tiger");
  Client second(server.gamePort());
  EXPECT_EQ(second.login("tiger"), OR_Succeed);
  // The older connection loses: it is told why and then closed, while the newer one stays in.
  EXPECT_EQ(client.await(SC_Kickout).as<basicNode1>().value1, OR_Error_ElseWhereLogin);
  EXPECT_FALSE(client.receive());
}

TEST_F(ServerTest, PassesChatLinesOn) {
  const auto relation = enter(client, "tiger");
  Client friends(server.gamePort());
  const auto other = enter(friends, "dragon");
  EXPECT_EQ(relation.iPort, server.chatPort());
  Client a(relation.iPort), b(relation.iPort);
  // A wrong token is refused without closing the connection, which then logs in with the right
  // one.
  loginToChat(a, client.id, relation.iLoginToken + 1, OR_Fail);
  loginToChat(a, client.id, relation.iLoginToken, OR_Succeed);
  loginToChat(b, friends.id, other.iLoginToken, OR_Succeed);

  CreateSocketBuf line;
  line.f_Add(uint8_t{1});
  line.f_Add(int64_t{0});
  line.f_AddEndString("你好");
  a.send(ChatSocketCommand::CR_Chat, line);
  // The line goes to everyone in the chat, its sender included.
  for (Client* reader : {&a, &b}) {
    const Packet said = reader->await(ChatSocketCommand::CR_Chat);
    EXPECT_EQ(said.as<sMSG_CHAT2C_Notice>().userId, client.id);
    // The text follows the fixed part of the notice, so the body is cut at that size.
    EXPECT_EQ(cutBody(RouteMode::EndString, wireSize<sMSG_CHAT2C_Notice>, said.body).text, "你好");
  }
}

TEST_F(ServerTest, AnswersEachRequestOnTheConnectionThatTheCatalogueNames) {
  const auto relation = enter(client, "tiger");
  Client chat(relation.iPort);
  loginToChat(chat, client.id, relation.iLoginToken, OR_Succeed);
  // Asked on one connection and answered on the other, first from game to chat, then the other way
  // round.
  client.send(CS_ArenaList);
  EXPECT_EQ(chat.resultOf(CS_ArenaList), OR_Succeed);
  chat.send(ChatSocketCommand::CR_FriendsPatrol);
  EXPECT_EQ(client.resultOf(ChatSocketCommand::CR_FriendsPatrol), OR_Succeed);
  chat.send(CS_ArenaList);  // which is no request of this connection
  // Answers keep their order on a connection, so one to the request before would have arrived
  // ahead of this one.
  chat.send(PING);
  chat.await(PING_Reps);
  EXPECT_FALSE(chat.hasMore());
}

TEST_F(ServerTest, AnswersWhatItDoesNotKnowAndSurvivesNonsense) {
  enter(client, "tiger");
  client.send(CS_TaskDaily);
  EXPECT_EQ(client.resultOf(CS_TaskDaily), OR_Succeed);
  // An empty body gets an error as its answer, and the connection goes on.
  client.send(CS_FormationChangeCard);  // without what it needs
  EXPECT_EQ(client.resultOf(CS_FormationChangeCard), eOR_ParamErr);

  Client noise(server.gamePort());
  // Bytes that cannot be the head of a packet end the connection without an answer.
  noise.sendBytes(Bytes(100, 0xFF));
  EXPECT_FALSE(noise.receive());

  server.clock().set(1'767'283'190);
  client.send(PING);
  // The ping tells the server's time in seconds; a little may pass before the answer.
  EXPECT_NEAR(client.await(PING_Reps).as<basicNode1>().value1, 1'767'283'190, 5);
}

// A web page can have a browser post whatever it likes to a port of this machine.
TEST_F(ServerTest, CarriesOutNothingBehindWhatIsNoPacket) {
  // The letters are 0x50 and 0x4F, read with the low byte first as 0x4F50, or 20304. With the two
  // bytes of the length itself that makes 20306, so what is added behind begins just where the
  // supposed packet ends.
  Bytes post(20'306, ' ');  // "PO" as the length of a packet
  const std::string head = "POST / HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n";
  std::ranges::copy(head, post.begin());
  CreateSocketBuf account;
  account.f_Add(200015);
  account.f_Add("tiger", 28);
  account.f_Add("secret", 28);
  // A complete and valid request for an account, which would be carried out if reading went on
  // after the false packet.
  const Bytes behind = StructCodec::PackHeadAndBody(
      StructCodec::MakeHead(CommandId(CS_UserCreate), 6, 8), account.f_GetBuf());
  post.insert(post.end(), behind.begin(), behind.end());
  client.sendBytes(post);
  EXPECT_FALSE(client.receive());
  // The client only sees the closed line, so the realm itself is asked whether an account was
  // made.
  server.with([](server::Inside inside) { EXPECT_FALSE(inside.realm.findAccount("tiger")); });
}

TEST_F(ServerTest, OnlyMakesARoleForWhoHasNone) {
  ASSERT_EQ(client.login("tiger"), eOR_CreateAndLogin);
  // What may be sent without a role; everything else has to be refused.
  const std::set<int32_t> allowed = {CommandId(PING),         CommandId(CS_QueryRandRoleName),
                                     CommandId(CS_RoleDIY),   CommandId(CS_UserCreate),
                                     CommandId(CS_UserLogin), CommandId(CS_UserLoginChannel)};
  CreateSocketBuf body;
  // 32 bytes, so that a request is less likely to fail merely for a short body.
  for (int i = 0; i < 8; ++i) body.f_Add(1);
  int refused = 0;
  for (const MessageInfo& message : messageCatalogue()) {
    // Only what is asked and answered on the game connection, since the loop waits for each result
    // there.
    const bool isRequest = !message.record && message.connection == Connection::Game &&
                           message.answeredOn == Connection::Game;
    if (!isRequest || allowed.contains(message.command)) continue;
    client.send(message.command, body);
    EXPECT_NE(client.resultOf(message.command), OR_Succeed) << message.name;
    ++refused;
  }
  // Guards against a catalogue or a filter that leaves the loop with hardly anything to check.
  EXPECT_GT(refused, 200);
  // After all the refusals the same connection can still make its role.
  client.makeRole("tiger");
  client.await(SC_RoleEnterGame);
}

TEST_F(ServerTest, HasTimeForPlayersWhoeverElseMakesAccounts) {
  const int64_t now = server.clock().running();
  // Holds the time still, so that no allowance for new accounts grows back during the loop.
  server.clock().follow(now);  // all at once
  const auto isMade = [&](int number) {
    return client.login(std::to_string(number)) == eOR_CreateAndLogin;
  };
  int made = 0;
  while (made < 100 && isMade(made)) ++made;
  // Numbers 0 to 9 get an account and the eleventh is turned away.
  EXPECT_EQ(made, 10);
  EXPECT_TRUE(isMade(0)) << "accounts that are there";
  // 3000 milliseconds allow one more account: number 10 gets it, number 11 does not.
  server.clock().follow(now + 3000);
  EXPECT_TRUE(isMade(10));
  EXPECT_FALSE(isMade(11));

  // Four wrong passwords, a right one and a fifth wrong one: that one is still answered, then the
  // line is closed. The right one in between does not start the count anew.
  for (int guess = 0; guess < 4; ++guess) EXPECT_EQ(client.login("0", "guess"), OR_Error_Password);
  EXPECT_EQ(client.login("0"), eOR_CreateAndLogin);
  EXPECT_EQ(client.login("0", "guess"), OR_Error_Password);
  EXPECT_FALSE(client.receive());
}

TEST_F(ServerTest, MisbehavesOnRequest) {
  const auto set = [this](auto change) {
    server.with([&](server::Inside inside) { change(inside.faults); });
  };
  enter(client, "tiger");
  set([](auto& faults) { faults.refused[CommandId(CS_TaskBox)] = eOR_TimesLimit; });
  client.send(CS_TaskBox);
  EXPECT_EQ(client.resultOf(CS_TaskBox), eOR_TimesLimit);

  set([](auto& faults) { faults.silent = true; });
  // The fault has to stay until the server has dealt with this request; lifted sooner, it would be
  // answered after all.
  client.send(CS_TaskDaily);
  while (server.busy()) std::this_thread::yield();
  set([](auto& faults) { faults = {.late = 0.05}; });
  // From here time stands still, so that lateness can be measured: 0.05 seconds are 50
  // milliseconds, and after 49 nothing may have come.
  const int64_t now = server.clock().running();
  server.clock().follow(now);
  client.send(CS_ItemInfo);
  while (server.busy()) std::this_thread::yield();
  server.clock().follow(now + 49);
  EXPECT_FALSE(client.hasMore());
  server.clock().follow(0);                             // goes on with the wall clock
  EXPECT_EQ(client.resultOf(CS_ItemInfo), OR_Succeed);  // and nothing for the one before it

  set([](auto& faults) { faults = {.garbageNext = true}; });
  // The next answer is garbage, which the client cannot read as a packet.
  client.send(PING);
  EXPECT_FALSE(client.receive());

  // Connects before the fault is set; the line before it is of no use any more.
  Client second(server.gamePort());
  set([](auto& faults) { faults.cut = server::Faults::kAnyCommand; });
  second.send(PING);
  EXPECT_FALSE(second.receive());

  // No fault is lifted before this one, so its ping also shows that the cut happens only once.
  Client third(server.gamePort());
  third.send(PING);
  third.await(PING_Reps);
  // The ping has shown that the line was open, so it is this call that closes it.
  server.dropLines();
  EXPECT_FALSE(third.receive());
}

// The whole record can be read, before anything tells how the fight ended.
TEST_F(ServerTest, FightsForAStage) {
  enter(client, "tiger");
  CreateSocketBuf stage;
  stage.f_Add(10101);
  client.send(CS_DungeonChallenge, stage);

  const Packet fight = client.await(SC_FightRet);
  // One number, the size after unpacking, and then the packed record.
  const MessageBody body = cutBody(RouteMode::Buffer1, 1, fight.body);
  const Bytes record = ZipTools::ccUnCompressRaw(body.bytes, body.values[0]);
  ReadBuf read;
  read.f_Save(record, static_cast<int>(record.size()));
  // All twelve places are in the record, the empty ones with id 0, and have to be read to get to
  // what follows. Here one fighter stands in place 0 and three in 6 to 8.
  for (int slot = 0; slot < 12; ++slot) {
    const auto role = read.f_ReadObj<stRoleInfor>();
    EXPECT_EQ(role->m_iId > 0, slot == 0 || (slot > 5 && slot < 9)) << slot;
  }
  const int turns = read.f_ReadObj<stFightInfor>()->iMaxTurn;
  for (int turn = 1; turn <= turns; ++turn) {
    const auto head = read.f_ReadObj<stTurnInfor>();
    EXPECT_EQ(head->m_iCurTurns, turn);
    // Each head tells how many records follow: a turn its attacks, an attack its hits. One read
    // too many or too few would shift everything after it.
    for (int i = 0; i < head->iAttacks; ++i)
      for (int hits = read.f_ReadObj<stAttackInfor>()->iHits; hits > 0; --hits)
        EXPECT_TRUE(read.f_ReadObj<stBeAttackInfor>());
  }
  // Nothing may be left over, which shows that the counts added up.
  EXPECT_FALSE(read.f_ReadObj<basicNode1>());

  std::vector<int32_t> told = client.commandsUntil(SC_DungeonFinish);
  // Pushes about tasks may come in between; without them the last four have a fixed order.
  for (const CommandId tasks : {CommandId(SC_TaskDaily), CommandId(SC_RedPacketTaskInfo)})
    std::erase(told, static_cast<int32_t>(tasks));
  const std::vector<int32_t> last(told.end() - 4, told.end());
  EXPECT_EQ(last,
            (std::vector<int32_t>{CommandId(SC_RandAward), CommandId(SC_DungeonTollgate),
                                  CommandId(SC_DungeonChapter), CommandId(SC_DungeonFinish)}));
  // The result comes last, after the stage has been told as finished.
  EXPECT_EQ(client.resultOf(CS_DungeonChallenge), OR_Succeed);
}

TEST_F(ServerTest, HasRoomForPlayersWhateverElseConnects) {
  enter(client, "tiger");
  std::vector<std::unique_ptr<Client>> strangers;
  // They connect but never log in, and the list keeps their lines open on this side.
  for (int i = 0; i < 100; ++i) strangers.push_back(std::make_unique<Client>(server.gamePort()));
  // The one that came first has to make room, although the clock has not been moved yet; the
  // player who is logged in stays.
  EXPECT_FALSE(strangers.front()->receive());
  client.send(PING);
  client.await(PING_Reps);
  Client dragon(server.gamePort());
  EXPECT_EQ(dragon.login("dragon"), eOR_CreateAndLogin);

  // A minute on, in milliseconds: silence now ends the newest stranger's line too, while the
  // player's remains.
  server.clock().follow(server.clock().running() + 60'000);
  server.with([](server::Inside) {});  // has it look
  EXPECT_FALSE(strangers.back()->receive()) << "who says nothing has to leave";
  client.send(PING);
  client.await(PING_Reps);
}

}  // namespace
