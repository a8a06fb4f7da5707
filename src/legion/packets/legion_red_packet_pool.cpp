/*
 * Holds the legion's red packets, the player's counts for today and the ranking of givers, as the
 * server last reported them. Requests go out through ask, while the data returns separately, in
 * the messages registered by RegSocketMessage. An arriving list is merged by id, sorted, counted
 * for the red dot and then announced to the windows, in that order. When the legion is dissolved
 * or left, the packets and the ranking are dropped and the dot is counted again.
 */
#include "legion/packets/legion_red_packet_pool.h"

#include <tuple>

#include "framework/game/events.h"
#include "legion/legion_infor.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/empty_for_answer.h"
#include "playerdata/reddot_message_pool.h"

namespace {

// Type, Sycee, number of shares, icon. The type's number travels in the messages both ways, so the
// values of EM_RedPacket must stay as the server knows them.
constexpr RedPacketKind kKinds[] = {{EM_RedPacket::Packet200, 200, 10, "Icon_RedPacket5"},
                                    {EM_RedPacket::Packet500, 500, 15, "Icon_RedPacket10"},
                                    {EM_RedPacket::Packet1000, 1000, 20, "Icon_RedPacket20"}};

}  // namespace

// Both possible results are static, which is why packets may keep a pointer to them. The unknown
// kind has 0 Sycee and 0 shares, so f_IsEmpty is true for it (0 >= 0) and such a packet is neither
// offered nor counted.
const RedPacketKind& f_GetRedPacketKind(int type) {
  static const RedPacketKind unknown;
  const auto kind =
      std::ranges::find(kKinds, static_cast<EM_RedPacket>(type), &RedPacketKind::type);
  return kind == std::end(kKinds) ? unknown : *kind;
}

void LegionRedPacketPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionRedPacketPool::forget});
}

void LegionRedPacketPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(LegionSocketCmd::SC_LegionRedPacketInfo, this,
                    &LegionRedPacketPool::Callback_RedPacketInfo);
  game.f_RegMessage(LegionSocketCmd::SC_LegionAwardRedPacket, this, &LegionRedPacketPool::onSent);
  game.f_RegMessage(LegionSocketCmd::SC_LegionReceiveRedPacket, this,
                    &LegionRedPacketPool::onShare);
  game.f_RegMessage(LegionSocketCmd::RC_LegionRankList, this, &LegionRedPacketPool::Callback_Rank);
}

// The gate forgets too, so that f_CheckReddot can load for the next legion. Counting comes last,
// when no packets are left, and sets the dot to 0.
void LegionRedPacketPool::forget() {
  f_Clear();
  ranks_.clear();
  loaded_.f_Forget();
  countReddot();
}

// --- Packets ---

void LegionRedPacketPool::Callback_RedPacketInfo(
    const RecordList<SC_LegionRedPacketInfo>& packets) {
  // Two counts travel with the list: packets given today and shares still to take. They must be
  // set before countReddot, which depends on leftTimes_.
  sentTimes_ = packets.values[0];
  leftTimes_ = packets.values[1];
  for (const SC_LegionRedPacketInfo& message : packets) {
    // A known packet is updated in place, so those who hold its Ref see the new numbers. A new one
    // gets its id before it is saved, as the pool finds packets by it.
    Ref packet = f_GetForId(message.id);
    if (!packet) {
      packet = std::make_shared<LegionRedPacketPoolDT>();
      packet->iId(message.id);
      f_Save(packet);
    }
    // Set for new and known packets alike. f_SortData and f_IsEmpty read through this pointer
    // without a check.
    packet->m_Kind = &f_GetRedPacketKind(message.type);
    packet->m_PlayerId = message.userId;
    packet->m_CurCount = message.proc;
    // hasGet is the amount taken so far, not a flag; isGet below is the flag.
    packet->m_CurSycee = message.hasGet;
    packet->m_MyIsGet = message.isGet != 0;
  }
  f_SortData();
  countReddot();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE);
}

void LegionRedPacketPool::f_SortData() {
  // False sorts before true: packets the player has not had come first, those with Sycee and
  // shares left ahead of the used up ones, then lower ids. If packet 7 is used up and 9 is not, 9
  // stands before 7.
  const auto place = [](const Ref& packet) {
    return std::tuple(packet->m_MyIsGet, packet->m_CurSycee >= packet->m_Kind->iSycee,
                      packet->m_CurCount >= packet->m_Kind->iCount, packet->iId());
  };
  std::ranges::sort(f_GetAll(), {}, place);
}

// The day's count applies to the whole list: once leftTimes_ is 0 no packet is open, and the red
// dot goes to 0 however many still hold something.
bool LegionRedPacketPool::f_IsOpen(const LegionRedPacketPoolDT& packet) const {
  return leftTimes_ > 0 && !packet.m_MyIsGet && !packet.f_IsEmpty();
}

void LegionRedPacketPool::f_Remove(int64_t packetId) {
  f_Delete(packetId);
  countReddot();
}

void LegionRedPacketPool::countReddot() const {
  const auto open =
      std::ranges::count_if(f_GetAll(), [this](const Ref& packet) { return f_IsOpen(*packet); });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::LegionRedPacket, static_cast<int>(open));
}

// Sets the dot at once from what is held. For a member the gate may then load the list, and its
// arrival counts again in Callback_RedPacketInfo.
void LegionRedPacketPool::f_CheckReddot() {
  countReddot();
  if (pools().m_LegionInfor->f_IsMember())
    loaded_.f_Load({}, [this](SocketCallbackDT answer) { f_GetRedPacketInfo(std::move(answer)); });
}

// The packet itself comes with the others.
void LegionRedPacketPool::onSent(const SC_LegionAwardRedPacket& sent) {
  MessageBox::DEBUG("收到发红包回调{0}", sent.money);
}

void LegionRedPacketPool::onShare(const SC_LegionReceiveRedPacket& share) {
  // Empties the slot before the call, so one share is reported once and the handler may start a
  // new request that fills the slot again.
  std::exchange(onGetSycee_, {})(share.getSycee);
}

// --- Who has given most ---

void LegionRedPacketPool::Callback_Rank(const RecordList<SC_LegionRedPacketRank>& players) {
  // The ranking is replaced as a whole, unlike the packets, which are merged.
  ranks_.clear();
  for (const auto& [userId, sycee] : players) {
    const auto& rank = ranks_.emplace_back(std::make_shared<LegionRedPacketRankPoolDT>());
    rank->iId(userId);
    rank->m_SyceeCount = sycee;
  }
  // Both parts sort downwards, so of players 3 and 8 with 500 each, 8 comes first. Ranks then run
  // 1, 2, 3 without shared places.
  const auto place = [](const auto& one) { return std::tuple(one->m_SyceeCount, one->iId()); };
  std::ranges::sort(ranks_, std::greater(), place);
  for (int number = 0; const auto& rank : ranks_) rank->m_Rank = ++number;
}

// Taken from the last ranking received, so it is 0 before one has come and for a player who is not
// in it.
int LegionRedPacketPool::m_MySendSyceeCount() const {
  const auto own =
      std::ranges::find(ranks_, session().m_iUserId, [](const auto& one) { return one->iId(); });
  return own == ranks_.end() ? 0 : (*own)->m_SyceeCount;
}

// --- Requests ---

// What is gone meanwhile is not told of any more.
void LegionRedPacketPool::f_GetRedPacketInfo(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionRedPacketInfo, f_EmptyForAnswer(*this, std::move(callbacks)));
}

// The kind goes out as a single byte, for example 2 for Packet500.
void LegionRedPacketPool::f_SendRedPacket(EM_RedPacket type, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionAwardRedPacket, std::move(callbacks), static_cast<uint8_t>(type));
}

void LegionRedPacketPool::f_ReceiveRedPacket(int64_t packetId, SocketCallbackDT callbacks,
                                             Callback<int> onGetSycee) {
  // Stored before asking, since the share precedes the result. There is one slot, so a later
  // request replaces the callback of an earlier one.
  onGetSycee_ = std::move(onGetSycee);
  ask(LegionSocketCmd::CS_LegionReceiveRedPacket, std::move(callbacks), packetId);
}

void LegionRedPacketPool::f_GetRankInfo(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionRankList, std::move(callbacks));
}
