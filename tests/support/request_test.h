// What pools ask the server, byte by byte.
#pragma once

#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "support/peer.h"
#include "support/team_test.h"

namespace test {

struct RequestTest : TeamTest {
  RequestTest() {
    GameSocket& game = GameSocket::GetInstance();
    bool isConnected = false;
    game.Connect({"127.0.0.1", server.port()}, [&] { isConnected = true; });
    EXPECT_TRUE(comesTrue([&] {
      game.f_Update();
      return isConnected;
    }));
    EXPECT_TRUE(server.accept());
    // Some requests wait until the relation server is there to answer them.
    ChatSocket::GetInstance().f_SetSocketStatic(EM_SocketStatic::OnLine);
  }

  // The command, and each byte of its body: "10103 05-00-00-00-00-00-00-00"
  template <class Ask>
  std::string sent(Ask ask) {
    ask();
    GameSocket::GetInstance().f_DispSendCatchBuf();
    const Peer::Packet packet = server.receive();
    ReadBuf body;
    const int length = static_cast<int>(packet.body.size());
    body.f_Save(packet.body, length);
    return std::to_string(packet.command) + " " + body.f_ReadString(length);
  }

  Peer server;
};

}  // namespace test
