// A game server of the list that comes with the version text.
#pragma once

#include "tables/base/table.h"

enum class EM_ServerState { New = 1, Hot, UnOpen, Maintain, Unhindered, Preheat };

struct ServerInforDT : NBaseSCDT {
  RowText szName, szChannel;
  RowText szIP;
  int iPort = 0;
  int iServerId = 0;
  int iServState = 0;      // EM_ServerState
  RowText szLockChanel;    // channel types that do not see it, "3;7"
  RowText szAutoOpenTime;  // yyyyMMddHHmm; empty = none

  FIELDS(szName, szChannel, szIP, iPort, iServerId, iServState, szLockChanel, szAutoOpenTime)
};

class ServerInforSC : public TableOf<ServerInforDT> {
 public:
  // The list has a grammar of its own: rows separated by "1#QW", their fields by ",".
  void loadKept(std::string_view list) override { loadRows(list, "1#QW", ","); }
};
