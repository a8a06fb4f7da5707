#include "social/chat/chat_pool.h"

#include "engine/core/utf8.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "social/friends/friend_pool.h"

namespace {

using enum EM_ChatChan;

// The team has no tab on which its lines could be seen.
constexpr std::pair<EM_ChatChan, EM_ReddotMsgType> kDots[] = {
    {eChan_World, EM_ReddotMsgType::ChatWordNewMsg},
    {eChan_Legion, EM_ReddotMsgType::ChatLegionNewMsg},
    {eChan_Private, EM_ReddotMsgType::ChatPrivateNewMsg},
};

// Nobody can fill the others' screen.
std::string onOneLine(std::string_view text) {
  std::string line(cutToBytes(text, ChatPool::kMostBytesOfAll));
  std::ranges::replace_if(line, [](char c) { return static_cast<unsigned char>(c) < ' '; }, ' ');
  return typedLine(line);
}

}  // namespace

void ChatPool::RegSocketMessage() {
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::CR_Chat, this, &ChatPool::f_AddChat);
}

void ChatPool::f_AddChat(const RecordList<sMSG_CHAT2C_Notice>& line) {
  const auto [channel, userId] = line[0];
  if (pools().m_FriendPool->f_CheckIsInBlackList(userId)) return;
  const bool isOwn = userId == session().m_iUserId;
  if (isOwn && std::exchange(isShown_, false)) return;
  add(static_cast<EM_ChatChan>(channel), isOwn ? 0 : userId, line.text);
  if (!isOwn) return;
  isHeard_ = true;
  ChatSocket::GetInstance().answer(CommandId(ChatSocketCommand::CR_Chat), OR_Succeed);
}

void ChatPool::add(EM_ChatChan channel, int64_t sender, std::string_view text) {
  const auto said = std::make_shared<ChatPoolDT>();
  said->iId(++count_);
  said->m_Chan = channel;
  said->m_Id = sender;
  said->m_Char = onOneLine(text);
  if (f_Count() >= limit) f_Delete(f_GetAll().front()->iId());
  f_Save(said);
  if (sender != 0) unseen_.insert(channel);
  f_CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::RECEIVEMESSAGE);
}

// Some servers send the line back to its writer, others only say that it was taken.
void ChatPool::f_Send(EM_ChatChan channel, const std::string& text, SocketCallbackDT callbacks) {
  const bool waits = f_MayWrite();  // emojis do not wait, nor add to it
  isHeard_ = isShown_ = false;
  const auto taken = [=, this, step = callbacks.m_ccCallbackSuc](const Arg& result) {
    if (waits) wroteAt_ = BaseSocket::f_GetServerTime();
    if (!isHeard_) {
      add(channel, 0, text);
      isShown_ = true;
    }
    step(result);
  };
  ChatSocket::GetInstance().f_SendMessage(channel == eChan_Private ? m_Partner() : 0, channel, text,
                                          {{this, taken}, callbacks.m_ccCallbackFail});
}

int64_t ChatPool::m_Partner() const {
  return pools().m_FriendPool->f_CheckIsInBlackList(partner_) ? 0 : partner_;
}

bool ChatPool::f_MayWrite() const {
  return BaseSocket::f_GetServerTime() - wroteAt_ >= kPause;
}

void ChatPool::f_Seen(EM_ChatChan channel) {
  if (unseen_.erase(channel) > 0) f_CheckRedPoint();
}

void ChatPool::f_CheckRedPoint() const {
  for (const auto& [channel, dot] : kDots)
    pools().m_ReddotMessagePool->f_MsgSet(dot, unseen_.contains(channel) ? 1 : 0);
}
