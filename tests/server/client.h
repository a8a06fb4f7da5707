// A client that knows nothing but the wire.
#pragma once

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "net/codec/packet.h"
#include "net/codec/socket_buf.h"
#include "net/messages/catalogue.h"
#include "net/messages/common.h"

namespace test {

// The body stays raw bytes until as() is told which record to read from it.
struct Packet {
  int32_t command = 0;
  Bytes body;

  // The catalogue entry of the command gives the mode by which cutBody() finds the record bytes,
  // so the command must be in the catalogue. A body that can't be read as Record gives a default
  // one, which a test then sees as wrong values and not as a crash.
  template <SockBaseDT Record>
  Record as() const {
    const MessageBody parts = cutBody(findMessage(command)->mode, wireSize<Record>, body);
    return StructCodec::BytesToRecord<Record>(parts.bytes).value_or(Record{});
  }
};

// One plain connection.
class Client {
 public:
  explicit Client(int port) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // Without a time limit a missing answer would block recv() for good; with it, the read comes
    // back short after 60 seconds and the test goes on to fail.
    const timeval patience{.tv_sec = 60, .tv_usec = 0};
    setsockopt(socket_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
    EXPECT_EQ(connect(socket_, reinterpret_cast<sockaddr*>(&address), sizeof(address)), 0);
  }
  ~Client() { close(socket_); }
  // A copy would close the same descriptor a second time.
  Client(const Client&) = delete;

  void send(CommandId command, const CreateSocketBuf& body = {}) {
    sendBytes(StructCodec::PackHeadAndBody(StructCodec::MakeHead(command, 6, 8), body.f_GetBuf()));
  }
  // MSG_NOSIGNAL turns writing to a closed connection into an error that the expectation reports;
  // otherwise SIGPIPE would end the whole test program.
  void sendBytes(const Bytes& bytes) {
    EXPECT_EQ(::send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL), ssize_t(bytes.size()));
  }

  // Nothing when the line ended, or what came is no packet.
  std::optional<Packet> receive() {
    PacketHead head;
    Bytes bytes = read(wireSize<PacketHead>);
    if (bytes.size() < wireSize<PacketHead>) return std::nullopt;
    wire::read(bytes.data(), head);
    // The head carries its length twice, and a packet whose two values differ is refused before
    // its body is read.
    if (head.wLen != head.wTemp) return std::nullopt;
    // wLen counts the head too, so the body is what remains after HEADLEN bytes.
    bytes = read(head.wLen - PacketConst::HEADLEN);
    if (int(bytes.size()) != head.wLen - PacketConst::HEADLEN) return std::nullopt;
    return Packet{head.wAssistantCmd, bytes};
  }
  // All that comes until the line ends, which need be no packets.
  std::string receiveText() {
    std::string text;
    // An empty read means the end of the line, an error or the time limit.
    for (Bytes more = read(1); !more.empty(); more = read(1)) text.push_back(char(more[0]));
    return text;
  }
  // Whether something has come that was not read yet.
  bool hasMore() const {
    // MSG_PEEK leaves the byte for the next receive(), and MSG_DONTWAIT answers at once. A closed
    // line gives 0 and so counts as nothing.
    char byte = 0;
    return recv(socket_, &byte, 1, MSG_PEEK | MSG_DONTWAIT) > 0;
  }
  // The next packet of this command; fails without one.
  Packet await(CommandId command) {
    // Packets of other commands on the way are dropped, so tests must await packets in the order
    // in which they arrive.
    while (const std::optional<Packet> packet = receive())
      if (packet->command == command) return *packet;
    ADD_FAILURE() << "no " << command;
    return {};
  }
  // All commands up to this one.
  std::vector<int32_t> commandsUntil(CommandId last) {
    // The last command is part of the list; if the line ends first, the list stops short without
    // it.
    std::vector<int32_t> commands;
    do {
      const std::optional<Packet> packet = receive();
      if (!packet) break;
      commands.push_back(packet->command);
    } while (commands.back() != last);
    return commands;
  }
  int32_t resultOf(CommandId command) {
    // Takes the next operate result whatever it is about, then checks that it belongs to this
    // command.
    const auto result = await(SocketCommand::CONTROL_CTG_OperateResult).as<stGameCommandReturn>();
    EXPECT_EQ(result.iCommand, command);
    return result.iResult;
  }

  // Sends five numbers, then name and password in kNameBytes each; the order is that of the wire.
  // It also keeps the player's id from the reply, whatever the result.
  int32_t login(std::string_view name, std::string_view password = "secret", int again = 0,
                int version = 200015) {
    CreateSocketBuf body;
    for (const int number : {again, 1, version, 0, 0}) body.f_Add(number);
    body.f_Add(name, kNameBytes);
    body.f_Add(password, kNameBytes);
    send(SocketCommand::CS_UserLogin, body);
    const auto reply = await(SocketCommand::SC_UserLogin).as<CMsg_GTC_LoginRelt>();
    id = reply.m_PlayerId;
    return reply.m_result;
  }
  // Doesn't wait for an answer; the caller awaits what should follow.
  void makeRole(std::string_view name) {
    CreateSocketBuf body;
    body.f_Add(1);
    body.f_Add(name, kNameBytes);
    send(SocketCommand::CS_RoleDIY, body);
  }

  int64_t id = 0;

 private:
  // MSG_WAITALL gathers the full size even when it comes in pieces. Fewer bytes mean that the line
  // ended or time ran out, and an error (-1) becomes an empty result.
  Bytes read(std::size_t size) {
    Bytes bytes(size);
    const ssize_t got = recv(socket_, bytes.data(), size, MSG_WAITALL);
    bytes.resize(std::max<ssize_t>(got, 0));
    return bytes;
  }

  int socket_;
};

}  // namespace test
