// The two kinds of connections: one that receives packets, and one for records of a fixed size.
#pragma once

#include "net/transport/packet_reader.h"
#include "net/transport/socket_client.h"

class ccSoket : public SocketClient {
 public:
  // See SocketClient::connect; iTime is in milliseconds.
  bool Connect(const std::string& strSvrIP, int iPort, RecvCallback func, ccCallback tccCallback,
               int iTime);
};

// Hands over whole records of iRecvBufLen bytes, with 0 and an empty head.
class ccBufSoket : public SocketClient {
 public:
  bool Connect(const std::string& strSvrIP, int iPort, RecvCallback func, ccCallback tccCallback,
               int iRecvBufLen, int iTime);
};
