// The red packets that members of the legion give each other: who gives one pays it, and others
// take a share each until it is empty.
#pragma once

#include "net/messages/legion.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/load_gate.h"

enum class EM_RedPacket { Packet200 = 1, Packet500, Packet1000 };

struct RedPacketKind {
  EM_RedPacket type{};
  int iSycee = 0;  // what it costs, and what its shares are together
  int iCount = 0;  // of shares
  const char* icon = "";
};
// Nothing for a kind that this client does not know.
const RedPacketKind& f_GetRedPacketKind(int type);

struct LegionRedPacketPoolDT : BasePoolDT<int64_t> {
  const RedPacketKind* m_Kind = nullptr;  // never null in the pool
  int64_t m_PlayerId = 0;                 // who gives it
  int m_CurCount = 0, m_CurSycee = 0;     // taken
  bool m_MyIsGet = false;                 // the player has had his share

  bool f_IsEmpty() const { return m_CurSycee >= m_Kind->iSycee || m_CurCount >= m_Kind->iCount; }
};

struct LegionRedPacketRankPoolDT : BasePoolDT<int64_t> {
  int m_Rank = 0;
  int m_SyceeCount = 0;  // given away
};

class LegionRedPacketPool : public BasePool<LegionRedPacketPoolDT> {
 public:
  static constexpr int m_DaySendPacketTimes = 5;  // at most

  void f_Init() override;
  void RegSocketMessage() override;

  // --- Packets: first those that the player can take from ---
  int m_curSendPacketTimes() const { return sentTimes_; }    // today
  int m_TodayLeftRecvTimes() const { return leftTimes_; }    // shares that he may still take
  bool f_IsOpen(const LegionRedPacketPoolDT& packet) const;  // he can take one of this
  void f_Remove(int64_t packetId);                           // it has turned out to be gone
  // Has EM_ReddotMsgType::LegionRedPacket counted anew, and asks for what that needs.
  void f_CheckReddot();

  // --- Who has given most ---
  const std::vector<std::shared_ptr<LegionRedPacketRankPoolDT>>& listBlissRank() const {
    return ranks_;
  }
  int m_MySendSyceeCount() const;

  // --- Requests ---
  void f_GetRedPacketInfo(SocketCallbackDT callbacks);
  void f_SendRedPacket(EM_RedPacket type, SocketCallbackDT callbacks);
  // The share comes before the result of the request.
  void f_ReceiveRedPacket(int64_t packetId, SocketCallbackDT callbacks, Callback<int> onGetSycee);
  void f_GetRankInfo(SocketCallbackDT callbacks);

 private:
  void Callback_RedPacketInfo(const RecordList<SC_LegionRedPacketInfo>& packets);
  void onSent(const SC_LegionAwardRedPacket& sent);
  void onShare(const SC_LegionReceiveRedPacket& share);
  void Callback_Rank(const RecordList<SC_LegionRedPacketRank>& players);
  void forget();
  void countReddot() const;
  void f_SortData();

  int sentTimes_ = 0, leftTimes_ = 0;
  std::vector<std::shared_ptr<LegionRedPacketRankPoolDT>> ranks_;
  Callback<int> onGetSycee_;
  LoadGate loaded_{LoadGate::Again::NextDay};
};
