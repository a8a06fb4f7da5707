// Both connections, from the first login to the second one after the line broke.
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/game/popup.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/conn/socket_states.h"
#include "net/messages/arena.h"
#include "net/messages/battle.h"
#include "server/local_server.h"
#include "support/app_test.h"
#include "support/peer.h"

namespace {

using Command = SocketCommand;
using Heard = std::vector<std::string>;

// The login body as the server reads it; the order in FIELDS is the layout on the wire. isAgain is
// 1 when a player comes back into a game that had started.
struct LoginBody {
  int32_t isAgain = 0, serverId = 0, version = 0;
  std::array<int32_t, 2> unused{};
  NameText name{}, password{};
  FIELDS(isAgain, serverId, version, unused, name, password)
};

// A page that keeps what it was opened with.
struct OpenedPage : ccUIBase {
  // Holds the object that the client passed, not a copy of its contents, so a test can set
  // callbacks in it through openedWith().
  Arg data;
  int renewals = 0;
  void UI_OPEN(const Arg& opened) override {
    ccUIBase::UI_OPEN(opened);
    data = opened;
  }
  void UI_UPDATE(const Arg&) override { ++renewals; }
};

// Plays the server for a real client. The two peers take the game and the chat connection, the
// client moves only when a test calls step(), and whatever its callbacks say is written to heard.
// The time given to step() is the game's own, so long limits can be tried without waiting for
// them.
struct ConnectionTest : test::AppTest, Tracked {
  test::Peer peer;
  test::Peer chatPeer;
  // What callbacks said, in order. Tests compare the whole list, so an extra or repeated call
  // fails as well as a missing one.
  Heard heard;
  GameSocket& socket = GameSocket::GetInstance();

  ConnectionTest() {
    gloData().glo_iSvrPort = peer.port();
    session().m_LoginName = "阿虎";
    session().m_LoginPwd = "secret";
    // Heard in each test here, so that a message box nobody expects spoils the comparison of
    // heard.
    gameEvents().f_AddListener(MessageDef::GAMEMESSAGEBOX, hears("notice "));
  }

  // The text is captured by value, since the callback runs long after this call has returned.
  ccCallback hears(const std::string& what) {
    return {this, [this, what](const Arg& result) {
              heard.push_back(what + std::to_string(result.toInt()));
            }};
  }
  // Success and failure differ by one sign: "sold 0" came through the first callback, "sold!999"
  // through the second.
  SocketCallbackDT both(const std::string& what) { return {hears(what + " "), hears(what + "!")}; }
  Heard take() { return std::exchange(heard, {}); }

  // One turn of the game by hand. The event lists come after the sockets, so that what a packet
  // has raised can be heard in the same step. With 0 seconds packets still travel, but no time
  // limit comes nearer.
  void step(double seconds) {
    app.turn(seconds);
    socket.f_Update();
    ChatSocket::GetInstance().f_Update();
    gameEvents().f_Update();
    uiEvents().f_Update();
  }
  void pass(double seconds) {
    // Small steps, so that limits run out in their proper order. The 0.01 absorbs rounding: ten
    // times 0.1 adds up to slightly less than 1, which would otherwise cost an eleventh step.
    for (double passed = 0; passed < seconds - 0.01; passed += 0.1) step(0.1);
  }
  // Until it is true, without letting time pass.
  bool soon(const std::function<bool()>& condition) {
    return test::comesTrue([&] {
      step(0);
      return condition();
    });
  }
  void accept(test::Peer& server) {
    // ASSERT leaves only this helper; the test itself goes on after a failure.
    ASSERT_TRUE(soon([&] { return server.accept(); })) << "nobody connects";
  }
  // Until it is true, with time going on while nothing is on its way.
  bool later(const std::function<bool()>& condition) {
    return test::comesTrue([&] {
      // Time moves by 0.1 only while the app is not busy, so a slow answer cannot run into a time
      // limit of the game.
      step(app.busy() ? 0 : 0.1);
      return condition();
    });
  }
  // The next packet for a server.
  test::Peer::Packet next(test::Peer& server) {
    EXPECT_TRUE(soon([&] { return server.hasPacket(); })) << "no packet came";
    return server.receive();
  }
  int32_t nextCommand() { return next(peer).command; }
  // Lets game time pass and looks at the game connection only, not at the chat.
  bool isQuiet(double seconds = 1) {
    pass(seconds);
    return !peer.hasPacket();
  }

  // Takes the next connection, and the login that comes first.
  LoginBody acceptLogin() {
    accept(peer);
    // Takes the first packet, whatever it is, so a client that sends something ahead of its login
    // fails here.
    const auto login = next(peer);
    EXPECT_EQ(login.command, int32_t(Command::CS_UserLogin));
    return StructCodec::BytesToRecord<LoginBody>(login.body).value_or(LoginBody{});
  }
  void replyToLogin(int32_t result) {
    // Later tests count on these numbers: 77 comes back in the login at the relation server, and
    // the server's time starts at 1,000,000.
    peer.send(Command::SC_UserLogin,
              CMsg_GTC_LoginRelt{.m_PlayerId = 77, .m_result = result, .m_iServerTime = 1'000'000});
  }
  // The result of a request, which names the command that it belongs to.
  void answer(CommandId command, int32_t result = OR_Succeed) {
    peer.send(Command::CONTROL_CTG_OperateResult, stGameCommandReturn{command, result});
  }
  // Until all that was sent has been heard.
  void settle() {
    EXPECT_TRUE(soon([&] { return !app.busy(); }));
    // One more step after the last packet, for events that it may have raised.
    step(0);
  }
  void goOnline() {
    socket.f_Login(hears("login "));
    acceptLogin();
    replyToLogin(OR_Succeed);
    EXPECT_EQ(nextCommand(), int32_t(Command::PING));
    // The login is followed by a ping. It is answered here, so that tests start with nothing
    // outstanding.
    peer.send(Command::PING_Reps, basicNode1{1'000'000});
    settle();
    EXPECT_EQ(socket.f_GetSocketStatic(), EM_SocketStatic::OnLine);
    EXPECT_EQ(take(), Heard{"login 0"});
  }

  // From now on the server knows this client again.
  void startGame() {
    uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, hears("start "));
    peer.send(Command::SC_RoleEnterGame, basicNode1{});
    EXPECT_TRUE(soon([&] { return !heard.empty(); }));
    EXPECT_EQ(take(), Heard{"start 0"});
  }
  SC_RelationServer relationServer() const {
    return {.iHost = 0x0100007F,
            .iPort = static_cast<uint16_t>(chatPeer.port()),
            .iLoginToken = 0x1122334455667788};
  }
  // Takes the next connection to the relation server. The body of its login.
  Bytes acceptChat() {
    accept(chatPeer);
    const auto login = next(chatPeer);
    EXPECT_EQ(login.command, int32_t(ChatSocketCommand::CR_Login));
    // The client pings after this reply too; that ping is taken from the queue but left
    // unanswered.
    chatPeer.send(ChatSocketCommand::RC_Login, CMsg_GTC_ChatLoginRelt{});
    EXPECT_EQ(next(chatPeer).command, int32_t(Command::PING));
    return login.body;
  }

  // The handlers write words of their own, so heard shows whether the message or the end of the
  // request came first.
  void onAward(const CMsg_SC_ArenaChooseAward&) { heard.emplace_back("chosen"); }
  void onBestFighters(const SC_CrusadeRebelDmgRank&) { heard.emplace_back("told"); }
  void onChatLine(const RecordList<sMSG_CHAT2C_Notice>& line) { heard.emplace_back(line.text); }

  // Registers a page, which keeps what it is opened with.
  void addPage(const std::string& name) {
    app.types().add<OpenedPage>("OpenedPage");
    app.templates().add(name, R"(<page class="OpenedPage"><node name="Panel"/></page>)");
    // The parent of the pages is made once; further pages find it there.
    if (!app.world().find("Pages")) app.world().addPersistent("Pages");
    ccUIManage::GetInstance().f_RegProfab(name, name, "Pages");
  }
  template <class Data>
  std::shared_ptr<Data> openedWith(const std::string& name) {
    const auto page = ccUIManage::GetInstance().f_GetUIHandler(name).as<OpenedPage>();
    // Null until the page is open, so tests can wait on it.
    return page ? page->data.object<Data>() : nullptr;
  }
};

TEST_F(ConnectionTest, LogsInWithTheAccountAndKeepsIt) {
  session().m_iServerId = 3;
  socket.f_Login(hears("login "));
  const LoginBody login = acceptLogin();
  EXPECT_EQ(login.isAgain, 0);
  EXPECT_EQ(login.serverId, 3);
  EXPECT_EQ(login.version, gloData().glo_iVer);
  EXPECT_EQ(login.name, "阿虎");
  EXPECT_EQ(login.password, "secret");
  replyToLogin(OR_Succeed);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  EXPECT_EQ(take(), Heard{"login 0"});
  EXPECT_EQ(session().m_iUserId, 77);

  // Empties the account in memory, so that what is read back can only come from what the login
  // stored.
  session().m_LoginName = session().m_LoginPwd = "";
  session().f_ReadAccountInfor();
  EXPECT_EQ(session().m_LoginName, "阿虎");
  EXPECT_EQ(session().m_LoginPwd, "secret");
  // The password must not get into the log.
  EXPECT_EQ(log.count("secret"), 0);
}

TEST_F(ConnectionTest, KeepsRequestsInOrderWhenTheLineBreaks) {
  goOnline();
  startGame();
  socket.f_Ask(Command::CS_SellItem, both("first"), int64_t{5}, 1);
  socket.f_Ask(Command::CS_SellItem, both("second"), int64_t{6}, 1);
  socket.f_Ask(Command::CS_CardLvUp, both("card"), int64_t{7});
  const auto sold = next(peer);
  EXPECT_EQ(sold.command, int32_t(Command::CS_SellItem));
  // 8 bytes for the id and 4 for the count: the body holds just the arguments.
  EXPECT_EQ(sold.body.size(), 12u);
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_CardLvUp));
  // The second sale waits for the result of the first, while the card, another command, has gone
  // out at once.
  EXPECT_TRUE(isQuiet()) << "requests of one command go out one after another";

  answer(Command::CS_SellItem);
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  answer(Command::CS_CardLvUp, eOR_Money);
  EXPECT_TRUE(soon([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"first 0", "card!50033"}));

  // By now the second sale has been sent and not answered, so it fails with 999 and is not sent
  // again: the server may have carried it out.
  peer.drop();
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"second!999"}) << "what was on its way is lost";
  // Asked while there is no line. No request of this command was lost, so it waits for the login
  // and is sent then; a command that was lost is refused instead, as
  // NobodyAsksTwiceBeforeHeKnowsWhatCameOfIt shows.
  socket.f_Ask(Command::CS_RoleDIY, both("waiting"));
  EXPECT_EQ(acceptLogin().isAgain, 1);
  replyToLogin(OR_Succeed);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_RoleDIY));
  answer(Command::CS_RoleDIY);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"waiting 0"});
}

TEST_F(ConnectionTest, OneResultAnswersAllThatWaitForIt) {
  goOnline();
  socket.f_RegCommandReturn(Command::CS_SellItem, both("a"));
  // A second waiter for the same command, which registers a third one while the result is being
  // handed out and then throws. The third must not get the result that is just being delivered,
  // and the exception must end in the log.
  socket.f_RegCommandReturn(Command::CS_SellItem, {{this,
                                                    [this](const Arg&) {
                                                      socket.f_RegCommandReturn(
                                                          Command::CS_SellItem, both("next"));
                                                      throw std::runtime_error("broken page");
                                                    }},
                                                   {}});
  answer(Command::CS_SellItem);
  EXPECT_TRUE(soon([&] { return heard.size() == 1; }));
  // Reaches only the one that was registered meanwhile; the first two have had their answer.
  answer(Command::CS_SellItem, 5);
  EXPECT_TRUE(soon([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"a 0", "next!5"}));
  EXPECT_EQ(log.count("broken page"), 1);
}

TEST_F(ConnectionTest, TheOtherServerAnswersWhereTheCatalogueSaysSo) {
  goOnline();
  // Its answer comes from the relation server, which is not connected yet, so this request stays
  // behind while the sale passes it.
  socket.f_Ask(Command::CS_ArenaList, both("arena"));
  socket.f_Ask(Command::CS_SellItem, both("sold"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem)) << "nobody could answer the first one";
  answer(Command::CS_SellItem);
  peer.send(Command::SC_RelationServer, relationServer());
  acceptChat();
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_ArenaList));
  // A result on the game connection must not end the arena request: 50031, sent by the relation
  // server below, is what it hears.
  answer(Command::CS_ArenaList);  // here it would be ahead of the list
  answer(Command::CS_SellItem);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  chatPeer.send(Command::CONTROL_CTG_OperateResult,
                stGameCommandReturn{CommandId(Command::CS_ArenaList), eOR_TimesLimit});
  EXPECT_TRUE(soon([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"sold 0", "arena!50031"}));

  ChatSocket::GetInstance().f_Ask(ChatSocketCommand::CR_FriendsPatrol, both("friends"));
  EXPECT_EQ(next(chatPeer).command, int32_t(ChatSocketCommand::CR_FriendsPatrol));
  // The other way round: asked on the chat connection, answered on the game connection.
  answer(ChatSocketCommand::CR_FriendsPatrol);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"friends 0"});

  socket.f_Ask(Command::CS_ArenaList, both("arena"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_ArenaList));
  // The request went out on the game connection, which still stands, but its answer was due on
  // this one, so it fails.
  chatPeer.drop();
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"arena!999"}) << "the answer was lost with its line";

  EXPECT_EQ(log.count("该走的连接"), 0);
  // f_SendBuf takes the connection it is called on. For a command that belongs to the other one
  // this leaves a line in the log, and none of the requests above had caused one.
  ChatSocket::GetInstance().f_SendBuf(Command::CS_ArenaList);
  EXPECT_EQ(log.count("该走的连接"), 1);
}

TEST_F(ConnectionTest, WhoIsNotAnsweredIsToldSoAndNothingHappensLater) {
  goOnline();
  startGame();
  socket.f_Ask(Command::CS_SellItem, both("ignored"));
  socket.f_Ask(Command::CS_SellItem, both("behind it"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  // Six seconds without an answer make the line count as lost, and the client pings to find out.
  // An answered ping takes that back, but the sale itself is still open.
  pass(6);
  EXPECT_TRUE(socket.f_IsLost());
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  peer.send(Command::PING_Reps, basicNode1{1'000'000});
  EXPECT_TRUE(soon([&] { return !socket.f_IsLost(); }));
  // After some 31 seconds in all the sale is given up. The one behind it fails too, though it was
  // never sent.
  pass(25);
  EXPECT_EQ(take(), (Heard{"ignored!999", "behind it!999"}));
  answer(Command::CS_SellItem);  // much too late, and for nobody: the line is closed
  socket.f_Ask(Command::CS_CardLvUp, both("waits"));
  // This login is left without a reply. The waiting request runs out of time meanwhile, and the
  // client tries a new login.
  acceptLogin();
  pass(42);  // until the next login
  EXPECT_EQ(take(), Heard{"waits!999"});
  acceptLogin();
  replyToLogin(OR_Succeed);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  peer.send(Command::PING_Reps, basicNode1{1'000'000});
  // After the login that succeeds, nothing of what was given up may be sent.
  EXPECT_TRUE(isQuiet());
  EXPECT_FALSE(socket.f_IsLost());
}

// The server has done it, and the line took the answer along.
TEST_F(ConnectionTest, NobodyAsksTwiceBeforeHeKnowsWhatCameOfIt) {
  addPage("ShopPage");
  ccUIManage::f_Open("ShopPage");
  const auto shop = ccUIManage::GetInstance().f_GetUIHandler("ShopPage").as<OpenedPage>();
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, hears("back "));
  goOnline();
  startGame();
  // A first login is no return: neither "back" nor anything else is heard.
  EXPECT_EQ(take(), Heard{});
  socket.f_Ask(Command::CS_SellItem, both("first"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  peer.drop();
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  // Nobody knows yet whether the first sale took place, so the same command is refused with 999
  // and not kept for the new line.
  socket.f_Ask(Command::CS_SellItem, both("second"));
  step(0.1);
  EXPECT_EQ(take(), (Heard{"first!999", "second!999"}));
  acceptLogin();
  replyToLogin(OR_Succeed);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  EXPECT_TRUE(isQuiet());
  EXPECT_EQ(shop->renewals, 0) << "the data are still on their way";
  // The answer to the ping is the sign that what the server sent after the login has arrived. Only
  // then are pages renewed and TheLineIsBack raised, and the command may be asked again.
  peer.send(Command::PING_Reps, basicNode1{1'000'000});
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"back 0"});
  EXPECT_GE(shop->renewals, 1);
  socket.f_Ask(Command::CS_SellItem, both("third"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  answer(Command::CS_SellItem);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"third 0"});
}

TEST_F(ConnectionTest, WhoInsistsIsToldSoOnceAStep) {
  goOnline();
  startGame();
  socket.f_Ask(Command::CS_SellItem, both("first"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  peer.drop();
  int failures = 0;
  // Asks again from within its own failure. Were the refusal delivered at once, this would never
  // end.
  const std::function<void()> insist = [&] {
    ++failures;
    socket.f_Ask(Command::CS_SellItem, {{}, {this, insist}});
  };
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  // The direct call is the first failure, and the step brings the second; the request made by that
  // one has to wait for another step.
  insist();
  step(0.1);
  EXPECT_EQ(failures, 2);
}

// The award that was chosen comes as a message of its own.
TEST_F(ConnectionTest, WhatIsAskedForEndsTheRequest) {
  goOnline();
  const auto choose = [&](const char* name) {
    socket.f_Ask(Command::CS_ArenaChooseAward, both(name), uint8_t{1});
    EXPECT_EQ(nextCommand(), int32_t(Command::CS_ArenaChooseAward));
  };
  socket.f_RegMessage(Command::SC_ArenaChooseAward, this, &ConnectionTest::onAward);
  choose("award");
  // No result is sent: the message alone ends the request, and its handler hears it before the one
  // who asked.
  peer.send(Command::SC_ArenaChooseAward, CMsg_SC_ArenaChooseAward{});
  EXPECT_TRUE(soon([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"chosen", "award 0"}));
  choose("next");
  // The result of the first request arrives only after the second has been sent. It must be taken
  // as the late one, so the 50031 that follows is what the second hears.
  answer(Command::CS_ArenaChooseAward);  // of the first one
  answer(Command::CS_ArenaChooseAward, eOR_TimesLimit);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"next!50031"});
}

// A server may say that all went well, and never send what was asked for.
TEST_F(ConnectionTest, WhatNeverComesDoesNotBreakTheLine) {
  goOnline();
  startGame();
  socket.f_Ask(Command::CS_ShopGiftInfo, both("gifts"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_ShopGiftInfo));
  // Success without the data leaves the request open.
  answer(Command::CS_ShopGiftInfo);
  // Six rounds of 5.2 seconds make 31.2. With its pings answered the line stays up, and until the
  // last round, after 26 seconds, nothing is heard.
  for (int ping = 0; ping < 6; ++ping) {
    EXPECT_EQ(take(), Heard{});
    pass(5.2);
    while (peer.hasPacket()) peer.receive();
    peer.send(Command::PING_Reps, basicNode1{1'000'000});
    settle();
  }
  // The code is 1 and not 999, since no line was lost; the connection stays.
  EXPECT_EQ(take(), Heard{"gifts!1"});
  EXPECT_EQ(socket.f_GetSocketStatic(), EM_SocketStatic::OnLine);
  // The command is free again, and a request that loses its line now fails in the usual way.
  socket.f_Ask(Command::CS_ShopGiftInfo, both("again"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_ShopGiftInfo));
  peer.drop();
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"again!999"});
}

// The best rebel fighters are asked for on one connection and told on the other.
TEST_F(ConnectionTest, WhatIsAskedForMayComeOnTheOtherConnection) {
  ChatSocket::GetInstance().f_RegMessage(SocketCommand::SC_CrusadeRebelDmgRank, this,
                                         &ConnectionTest::onBestFighters);
  goOnline();
  peer.send(Command::SC_RelationServer, relationServer());
  acceptChat();
  socket.f_Ask(Command::CS_CrusadeRebelDmgRank, both("best"));
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_CrusadeRebelDmgRank));
  // No result is sent on either connection; this message on the chat line ends the request made on
  // the game line.
  chatPeer.send(Command::SC_CrusadeRebelDmgRank, SC_CrusadeRebelDmgRank{});
  EXPECT_TRUE(soon([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"told", "best 0"}));
}

TEST_F(ConnectionTest, AServerThatNeverStopsDoesNotHoldUpTheGame) {
  goOnline();
  Bytes packets;
  // The packets carry 0 to 99,999 as the server's time, so the time heard tells how many of them
  // the client has handled.
  for (int i = 0; i < 100'000; ++i) {
    const Bytes one = SocketClient::f_CreateSocketPack(
        CommandId(Command::PING_Reps), messageBody(Command::PING_Reps, basicNode1{i}), 0, 0);
    packets.insert(packets.end(), one.begin(), one.end());
  }
  // Sent from a thread of its own, because this one has to keep stepping the client meanwhile.
  std::thread flood([&] { peer.send(packets); });
  const auto heardTime = [] { return session().m_iNewServerTime(); };
  // goOnline() has set the time to 1,000,000; a smaller one means that the flood has arrived.
  EXPECT_TRUE(soon([&] { return heardTime() < 1'000'000; }));
  int most = 0;
  for (int before = heardTime(); before < 99'999; before = heardTime()) {
    step(0);
    // Each packet adds 1 to the time, so the difference is the number handled in one step. It must
    // stay within the queue's limit, however many are waiting.
    most = std::max(most, heardTime() - before);
  }
  EXPECT_LE(most, int{PacketQueue::kMostPackets});
  // The thread reads packets, which must outlive it, and a std::thread that is destroyed unjoined
  // ends the program.
  flood.join();
}

TEST_F(ConnectionTest, PingsAndComesBackWhenTheServerFallsSilent) {
  goOnline();
  startGame();
  pass(59.5);
  // f_GetServerTime() runs 5 seconds behind what the server said: 1,000,000 + 59 - 5. The same
  // holds for 1,999,995 below.
  EXPECT_EQ(session().f_GetServerTime(), 1'000'054);
  EXPECT_FALSE(peer.hasPacket());
  // The ping is due after a minute: not yet at 59.5 seconds, but at 60.5.
  pass(1);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  socket.f_Ask(Command::CS_SellItem, both("sold"));
  EXPECT_TRUE(isQuiet()) << "requests wait for the answer";
  peer.send(Command::PING_Reps, basicNode1{2'000'000});
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_SellItem));
  answer(Command::CS_SellItem);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"sold 0"});
  EXPECT_EQ(ChatSocket::GetInstance().f_GetServerTime(), 1'999'995);

  engine::Clock& wall = app.clock();
  // Only the wall clock jumps, by 28,800 seconds, as it does when a machine wakes up. The client
  // must ask for the time at once rather than wait for the next minute.
  wall.setUtcSeconds(wall.utcSeconds() + 8 * 3600);
  pass(0.1);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING)) << "the machine has slept";
  peer.send(Command::PING_Reps, basicNode1{2'028'800});
  EXPECT_TRUE(soon([] { return session().m_iNewServerTime() == 2'028'800; }));

  pass(60);
  int pings = 0;
  for (; peer.hasPacket(); peer.receive()) ++pings;
  EXPECT_EQ(pings, 1);
  // Unanswered, the ping is repeated: three more come within 20 seconds. About 6 seconds later the
  // client gives the line up and logs in again.
  pass(20);
  for (; peer.hasPacket(); peer.receive()) ++pings;
  EXPECT_EQ(pings, 4);
  pass(6);
  EXPECT_EQ(acceptLogin().isAgain, 1);
}

TEST_F(ConnectionTest, UntilTheGameHasStartedOnlyThePlayerTriesAgain) {
  gameEvents().f_AddListener(MessageDef::LOGINEROINFOR, hears("lost "));
  // Refuses the next login for a wrong password and is true if the client then leaves it at that.
  // The minute of quiet runs first, so the state is looked at after it.
  const auto isRefused = [&] {
    acceptLogin();
    replyToLogin(OR_Error_Password);
    EXPECT_TRUE(soon([&] { return !heard.empty(); }));
    return isQuiet(60) && socket.f_GetSocketStatic() != EM_SocketStatic::Connecting;
  };
  socket.f_Login(hears("login "));
  EXPECT_TRUE(isRefused());
  // The first refusal goes to the callback of f_Login. Once that has heard its success, refusals
  // come through LOGINEROINFOR, as "lost".
  EXPECT_EQ(take(), Heard{"login 50003"});

  // A line that breaks on the way into the game is soon made again, from the start.
  goOnline();
  peer.drop();
  EXPECT_TRUE(later([&] { return socket.f_IsLost(); }));
  // startGame() was not called, so the client logs in as if for the first time.
  EXPECT_EQ(acceptLogin().isAgain, 0);
  replyToLogin(OR_Succeed);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  peer.drop();
  EXPECT_TRUE(later([&] { return socket.f_IsLost(); }));
  EXPECT_TRUE(isRefused());
  EXPECT_EQ(take(), Heard{"lost 50003"});

  goOnline();
  startGame();
  peer.drop();
  EXPECT_TRUE(later([&] { return socket.f_IsLost(); }));
  // During maintenance the client keeps trying about every 10 seconds without a word to the
  // player, and still with isAgain 1.
  for (int tries = 0; tries < 2; ++tries) {
    EXPECT_EQ(acceptLogin().isAgain, 1);
    replyToLogin(OR_Error_SeverMaintain);
    EXPECT_TRUE(soon([&] { return socket.f_GetSocketStatic() == EM_SocketStatic::LoginEro; }));
    pass(10.5);
  }
  EXPECT_EQ(take(), Heard{});

  // What no further try can change is told also to who is playing.
  EXPECT_TRUE(isRefused());
  EXPECT_EQ(take(), Heard{"lost 50003"});
  // A wrong password marks the session as kicked out even in the middle of a game.
  EXPECT_TRUE(session().isKickedOut);
}

TEST_F(ConnectionTest, NobodyMakesAnotherRoleInTheMiddleOfTheGame) {
  gameEvents().f_AddListener(MessageDef::LOGINEROINFOR, hears("lost "));
  goOnline();
  startGame();
  peer.drop();
  EXPECT_TRUE(later([&] { return socket.f_IsLost(); }));
  acceptLogin();
  // At a first login this result opens the page for a new role and is heard as 50007. With a game
  // running it must not; the player hears 21 instead.
  replyToLogin(eOR_CreateAndLogin);
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"lost 21"});
}

TEST_F(ConnectionTest, TellsThePlayerWhenTheServerDoesNotAnswer) {
  socket.f_Login(hears("login "));
  acceptLogin();
  // The limit for a login lies between 29 and 31 seconds and gives 996; the one for a new account
  // between 14 and 16 seconds and gives 995.
  pass(29);
  EXPECT_EQ(take(), Heard{});
  pass(2);
  EXPECT_EQ(take(), Heard{"login 996"});

  socket.f_CreateAccount("阿虎", "secret", hears("account "));
  accept(peer);
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_UserCreate));
  pass(14);
  EXPECT_EQ(take(), Heard{});
  pass(2);
  EXPECT_EQ(take(), Heard{"account 995"});
  peer.send(Command::SC_UserCreate, CMsg_AccountCreateRelt{OR_Succeed});
  socket.f_RegMessage(Command::SC_ArenaChooseAward, this, &ConnectionTest::onAward);
  // A marker: packets are handled in order, so once "chosen" is heard, the late answer before it
  // has been dealt with. It must not bring the client online.
  peer.send(Command::SC_ArenaChooseAward, CMsg_SC_ArenaChooseAward{});
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_NE(socket.f_GetSocketStatic(), EM_SocketStatic::OnLine) << "it came too late";
}

TEST_F(ConnectionTest, RegistersOnOneConnectionUntilTheNameIsFree) {
  socket.f_CreateAccount("阿虎", "secret", hears("taken "));
  // Accepted only once, before the loop, so the second name has to arrive on the same connection
  // as the first.
  accept(peer);
  for (const int result : {int{OR_Error_AccountRepetition}, int{OR_Succeed}}) {
    const auto request = next(peer);
    EXPECT_EQ(request.command, int32_t(Command::CS_UserCreate));
    EXPECT_EQ(request.body.size(), 60u);
    peer.send(Command::SC_UserCreate, CMsg_AccountCreateRelt{result});
    EXPECT_TRUE(soon([&] { return heard.size() == (result == OR_Succeed ? 2u : 1u); }));
    if (result != OR_Succeed) socket.f_CreateAccount("阿豹", "secret", hears("free "));
  }
  EXPECT_EQ(take(), (Heard{"taken 50002", "free 0"}));
  // 20 seconds are longer than the limit for an answer, so a limit still running after the success
  // would show.
  EXPECT_TRUE(isQuiet(20));
  EXPECT_EQ(take(), Heard{});
}

TEST_F(ConnectionTest, TriesToConnectUntilThereIsAServer) {
  // One address where nobody is expected to listen, and one that is no address; both must end in
  // the same notice.
  for (const std::string address : {"127.0.0.1", "no address"}) {
    gloData().glo_strSvrIP = address;
    gloData().glo_iSvrPort = 1;
    socket.f_Login(hears("login "));
    EXPECT_TRUE(soon([&] { return socket.f_GetSocketStatic() == EM_SocketStatic::OffLine; }));
    // Failing does not bring the notice at once: it comes between 5.5 and 6.5 seconds.
    pass(5.5);
    EXPECT_EQ(take(), Heard{});
    pass(1);
    EXPECT_EQ(take(), Heard{"notice 994"}) << address;
    gameEvents().f_ForceBroadcast(MessageDef::RETRYCONNECT);
    // The new try says something without any time passing; what it says is not compared.
    EXPECT_TRUE(soon([&] { return !heard.empty(); }));
    take();
  }
  gloData().glo_strSvrIP = "127.0.0.1";
  gloData().glo_iSvrPort = peer.port();
  goOnline();
  // The same event that starts a new try above must do nothing while the connection is good.
  gameEvents().f_ForceBroadcast(MessageDef::RETRYCONNECT);
  EXPECT_TRUE(isQuiet(20)) << "nothing disturbs a connection that stands";
  EXPECT_EQ(take(), Heard{});
}

TEST_F(ConnectionTest, StaysOutAfterAKickOut) {
  addPage("TopPopupMenuPage");
  goOnline();
  // The reason is sent ahead of the break, so the client knows it when the line goes and does not
  // log in again, not even within 200 seconds.
  peer.send(Command::SC_Kickout, basicNode1{OR_Error_ElseWhereLogin});
  peer.drop();
  EXPECT_TRUE(soon([&] { return session().isKickedOut; }));
  const auto notice = openedWith<TopPopupMenuParams>("TopPopupMenuPage");
  ASSERT_TRUE(notice);
  EXPECT_EQ(notice->mContent, "账号在其他地方登陆");
  pass(200);
  EXPECT_EQ(socket.f_GetSocketStatic(), EM_SocketStatic::OffLine);
  // The player himself may still log in again; only the automatic return is off.
  goOnline();
  // The button of the notice quits the application.
  notice->mBtn1ClickHandle({});
  EXPECT_TRUE(app.quitting());
}

TEST_F(ConnectionTest, ANewPlayerMakesARole) {
  addPage("CreateRolePage");
  socket.f_Login(hears("login "));
  acceptLogin();
  replyToLogin(eOR_CreateAndLogin);
  EXPECT_EQ(nextCommand(), int32_t(Command::PING));
  EXPECT_TRUE(soon([&] { return openedWith<LoginPage2SelCharacer>("CreateRolePage") != nullptr; }));
  EXPECT_FALSE(session().m_isHaveRole);

  // The object joins the page and the network code: the page calls its Sel_ functions, and the
  // answers come back through the callbacks set here.
  const auto page = openedWith<LoginPage2SelCharacer>("CreateRolePage");
  std::string name;
  page->Login_RequestNewNameResp = {this, [&](const Arg& given) { name = given.text(); }};
  page->Login_SubmitResp = hears("role ");
  page->Sel_RequestNewName(1);
  // The argument 1 as four bytes.
  EXPECT_EQ(next(peer).body, (Bytes{1, 0, 0, 0}));
  peer.send(Command::SC_ReturnRandRoleName, SC_ReturnRandRoleName{"常山赵子龙"});
  EXPECT_TRUE(soon([&] { return !name.empty(); }));
  EXPECT_EQ(name, "常山赵子龙");

  // After a name that is taken, the same page can submit again on the same line; only success puts
  // the name into the session.
  for (const int result : {int{eOR_DuplicateRoleName}, int{OR_Succeed}}) {
    page->Sel_RequestSubmit(1, "阿虎");
    const auto request = next(peer);
    EXPECT_EQ(request.command, int32_t(Command::CS_RoleDIY));
    EXPECT_EQ(request.body.size(), 32u);
    peer.send(Command::SC_RoleDIY, SC_RoleDIY{result});
    // back() needs a list that is not empty: "login 50007" is still in it, as nothing is taken out
    // before the end.
    EXPECT_TRUE(soon([&] { return heard.back() == "role " + std::to_string(result); }));
  }
  EXPECT_EQ(session().m_szRoleName, "阿虎");
  EXPECT_EQ(take(), (Heard{"login 50007", "role 50021", "role 0"}));
}

TEST_F(ConnectionTest, ARoleCanBeMadeOverSeveralLines) {
  addPage("CreateRolePage");
  const auto login = [&] {
    // No game has started, so each new line begins with a first login.
    EXPECT_EQ(acceptLogin().isAgain, 0);
    replyToLogin(eOR_CreateAndLogin);
    EXPECT_EQ(nextCommand(), int32_t(Command::PING));
    peer.send(Command::PING_Reps, basicNode1{1'000'000});
    settle();
  };
  // Without a callback, so that heard holds only what the page is told.
  socket.f_Login({});
  login();
  EXPECT_TRUE(soon([&] { return openedWith<LoginPage2SelCharacer>("CreateRolePage") != nullptr; }));
  const auto page = openedWith<LoginPage2SelCharacer>("CreateRolePage");
  page->Login_NoNameResp = hears("no name ");
  page->Login_SubmitResp = hears("role ");

  page->Sel_RequestNewName(1);
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_QueryRandRoleName));
  // The request for a name is lost with its line, and the page is told through the callback for a
  // missing name.
  peer.drop();
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"no name 999"});
  login();
  page->Sel_RequestSubmit(1, "阿虎");
  EXPECT_EQ(nextCommand(), int32_t(Command::CS_RoleDIY));
  // Beyond the limit of about half a minute for a request. Silence fails the request, and the
  // client then leaves the line and logs in once more.
  pass(32);  // and not a word
  EXPECT_EQ(take(), Heard{"role 999"});
  EXPECT_TRUE(later([&] { return socket.f_GetSocketStatic() != EM_SocketStatic::OnLine; }));
  login();
  // The very same object, so the page was not opened a second time over what the player had
  // entered.
  EXPECT_EQ(openedWith<LoginPage2SelCharacer>("CreateRolePage"), page) << "as the player left it";
}

TEST_F(ConnectionTest, HandsOverToTheRelationServer) {
  goOnline();
  SC_RelationServer server = relationServer();
  // The login at the relation server: the player's id from the game login in 8 bytes, then the
  // token.
  const auto bodyOf = [](const SC_RelationServer& named) {
    CreateSocketBuf body;
    body.f_Add(int64_t{77});
    body.f_Add(named.iLoginToken);
    return body.f_GetBuf();
  };
  peer.send(Command::SC_RelationServer, server);
  EXPECT_EQ(acceptChat(), bodyOf(server));
  // The token lets its holder log in, so it must not get into the log.
  EXPECT_EQ(log.count(std::to_string(server.iLoginToken)), 0);

  ChatSocket::GetInstance().f_SendMessage(0, EM_ChatChan::eChan_World, "abc");
  // The text is led by its length, 3, in four bytes, and has no closing zero.
  EXPECT_EQ(next(chatPeer).body, (Bytes{1, 0, 0, 0, 0, 0, 0, 0, 0, 3, 0, 0, 0, 'a', 'b', 'c'}));

  server.iLoginToken = 5;
  // A new token while the chat line stands; it is to be used for the next login there.
  peer.send(Command::SC_RelationServer, server);
  // A marker: when this time is heard, the message with the token, sent before it, has been
  // handled.
  peer.send(Command::PING_Reps, basicNode1{2'000'000});
  EXPECT_TRUE(soon([] { return session().m_iNewServerTime() == 2'000'000; }));
  chatPeer.drop();
  EXPECT_TRUE(soon([&] { return log.count("ChatSocket 游戏接收数据错误") > 0; }));
  // On a broken chat line, sending is what makes the client connect again. The login with the new
  // token goes first, then the packet.
  ChatSocket::GetInstance().f_SendBuf(ChatSocketCommand::CR_InitFriend);
  EXPECT_EQ(acceptChat(), bodyOf(server));
  EXPECT_EQ(next(chatPeer).command, int32_t(ChatSocketCommand::CR_InitFriend));
}

TEST_F(ConnectionTest, AnnouncesTheNextDayAfterMidnight) {
  gameEvents().f_AddListener(MessageDef::TheNextDay, hears("day "));
  uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, hears("start "));
  goOnline();
  // 1,000,000 / 86400 is 11 whole days, or 950,400 seconds; 16 hours more make 1,008,000. 16:00
  // UTC is midnight in UTC+8.
  constexpr int kMidnight = 1'000'000 / 86400 * 86400 + 16 * 3600;  // in China
  peer.send(Command::PING_Reps, basicNode1{kMidnight - 10});
  peer.send(Command::SC_RoleEnterGame, basicNode1{});
  EXPECT_TRUE(soon([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"start 0"});
  // The server is now 4 seconds past midnight, but the client runs 5 seconds behind it and says
  // nothing yet.
  pass(14);
  peer.send(Command::PING_Reps, basicNode1{kMidnight - 11});
  EXPECT_TRUE(soon([&] { return session().m_iNewServerTime() == kMidnight - 11; }));
  // Counted from the new time, the server is again 4 seconds past midnight and the client 1 second
  // before it. Two seconds more carry the client over.
  pass(15);
  EXPECT_EQ(take(), Heard{}) << "the server has set its clock back";
  pass(2);
  EXPECT_EQ(take(), Heard{"day 0"});
  EXPECT_EQ(socket.mNextDayTime().second, 0);
  constexpr int kDayAfter = kMidnight + 86400 + 3600;
  peer.send(Command::PING_Reps, basicNode1{kDayAfter});
  EXPECT_TRUE(soon([&] { return session().m_iNewServerTime() == kDayAfter; }));
  pass(2);
  EXPECT_EQ(take(), Heard{"day 0"}) << "the server has set its clock beyond midnight";
  // From one o'clock back to half past midnight: no midnight lies between, and yet the day is
  // announced again.
  peer.send(Command::PING_Reps, basicNode1{kDayAfter - 1800});
  EXPECT_TRUE(soon([&] { return session().m_iNewServerTime() == kDayAfter - 1800; }));
  pass(2);
  EXPECT_EQ(take(), Heard{"day 0"}) << "all counts and moments may be others";
}

TEST_F(ConnectionTest, TimeStandsStillForAnAnswerButNotForEver) {
  goOnline();
  EXPECT_FALSE(app.busy());
  socket.f_Ask(Command::CS_SellItem, both("sold"));
  // A request counts as busy from the moment it is asked, so later() does not let time pass
  // between asking and sending.
  EXPECT_TRUE(app.busy()) << "it has not been sent yet";
  nextCommand();
  EXPECT_TRUE(app.busy());
  answer(Command::CS_SellItem);
  while (app.busy()) step(0);
  EXPECT_EQ(take(), Heard{"sold 0"});

  socket.f_Ask(Command::CS_SellItem, both("silence"));
  nextCommand();
  EXPECT_TRUE(app.busy());
  // Unlike soon(), this wait does not step the client. busy() has to end although no answer comes,
  // or later() would hold the time still for good and no limit could run out.
  EXPECT_TRUE(test::comesTrue([&] { return !app.busy(); }));
}

// Everything at once, with a server that knows the whole game.
TEST_F(ConnectionTest, PlaysOnTheLocalServer) {
  addPage("CreateRolePage");
  server::LocalServer server;
  // While the server still works, the app counts as busy and later() lets no time pass.
  app.addBusy([&] { return server.busy(); });
  gloData().glo_iSvrPort = server.gamePort();
  uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, hears("start "));
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::CR_Chat, this,
                                         &ConnectionTest::onChatLine);
  socket.f_Login(hears("login "));
  // ASSERT, since the next line uses the object without asking whether it is there.
  ASSERT_TRUE(
      later([&] { return openedWith<LoginPage2SelCharacer>("CreateRolePage") != nullptr; }));
  openedWith<LoginPage2SelCharacer>("CreateRolePage")->Sel_RequestSubmit(1, "阿虎");
  ASSERT_TRUE(later([&] { return heard.size() == 2; }));
  EXPECT_EQ(take(), (Heard{"login 50007", "start 0"}));

  ChatSocket::GetInstance().f_SendMessage(0, EM_ChatChan::eChan_World, "大家好");
  ASSERT_TRUE(later([&] { return !heard.empty(); }));
  EXPECT_EQ(take(), Heard{"大家好"});

  server.dropLines();
  // Both lines have to break, and each leaves one such entry in the log.
  ASSERT_TRUE(later([&] { return log.count("游戏接收数据错误") == 2; }));
  // Both are given to the client while its lines are down, and must arrive once it has come back
  // by itself.
  ChatSocket::GetInstance().f_SendMessage(0, EM_ChatChan::eChan_World, "我回来了");
  socket.f_Ask(Command::CS_QueryRandRoleName, both("asked"), 1);
  ASSERT_TRUE(later([&] { return heard.size() == 2; }));
  // Two connections have no common order, so the list is sorted first. Latin letters come before
  // Chinese ones in UTF-8.
  std::ranges::sort(heard);
  EXPECT_EQ(take(), (Heard{"asked 0", "我回来了"}));
}

}  // namespace
