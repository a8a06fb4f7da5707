// A TCP connection: opened within a time limit, written to by its owner, read by a thread of its
// own.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <thread>

#include "framework/engine.h"
#include "net/codec/packet.h"

// What sending gives instead of a length.
enum ccSocketCode : int {
  SOCKET_ERROR = -1,      // there is no connection
  SOCKET_SEND_FAIL = -2,  // there is none any more: the peer does not take the bytes
};

class SocketClient {
 public:
  SocketClient() = default;
  ~SocketClient() { Close(); }
  SocketClient(const SocketClient&) = delete;
  SocketClient& operator=(const SocketClient&) = delete;

  // Ends the connection, or the attempt at one, which then has no result.
  void Close();
  bool f_TestSocket() const { return isConnected_; }
  // True while the result of an attempt is not known yet.
  bool isConnecting() const;
  // True while something has arrived that the receiver has not had yet, be it the end.
  bool isReceiving() const;
  // Called regularly by the owner, who learns the result of an attempt in here.
  void f_Update();

  static Bytes f_CreateSocketPack(int32_t wAssistantCmd, std::span<const uint8_t> bBodyBuf,
                                  int32_t iServerType, int32_t byVar);
  // These give the number of bytes when all are out, else a ccSocketCode.
  int f_SendBuf(int32_t wAssistantCmd, std::span<const uint8_t> bBodyBuf, int32_t iServerType,
                int32_t byVar) {
    return f_Send(f_CreateSocketPack(wAssistantCmd, bBodyBuf, iServerType, byVar));
  }
  int f_Send(std::span<const uint8_t> bytes);

 protected:
  // Gets each piece of the received stream, and an empty one when the peer has ended it. False
  // ends the connection. Runs on the receive thread.
  using Receiver = std::function<bool(std::span<const uint8_t> piece)>;

  // Begins to connect; tccCallback gets true or false, once. False at once when the address is no
  // numeric one, or when there is a connection already.
  bool connect(const std::string& strSvrIP, int iPort, int iTime, ccCallback tccCallback,
               Receiver receiver);

 private:
  using Time = std::chrono::steady_clock;

  void receive(const Receiver& receiver);
  bool takePiece(const Receiver& receiver, std::span<uint8_t> space);  // false at the end

  int socket_ = -1;
  std::atomic<bool> isConnected_ = false;
  std::atomic<bool> isTaking_ = false;  // a piece, from before it is read until it is handed over
  ccCallback connectResult_;            // set while an attempt is under way
  Time::time_point connectUntil_;
  Receiver receiver_;
  std::thread thread_;
};
