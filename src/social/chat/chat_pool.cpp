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
  std::ranges::replace_if(
      line, [](char c) { return static_cast<unsigned char>(c) < ' '; }, ' ');
  return line;
}

}  // namespace

void ChatPool::RegSocketMessage() {
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::CR_Chat, this, &ChatPool::f_AddChat);
}

void ChatPool::f_AddChat(const RecordList<sMSG_CHAT2C_Notice>& line) {
  const auto [channel, userId] = line[0];
  if (pools().m_FriendPool->f_CheckIsInBlackList(userId)) return;
  const bool isOwn = userId == session().m_iUserId;
  const auto said = std::make_shared<ChatPoolDT>();
  said->iId(++count_);
  said->m_Chan = static_cast<EM_ChatChan>(channel);
  said->m_Id = isOwn ? 0 : userId;
  said->m_Char = onOneLine(line.text);
  if (f_Count() >= limit) f_Delete(f_GetAll().front()->iId());
  f_Save(said);
  if (!isOwn) unseen_.insert(said->m_Chan);
  f_CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::RECEIVEMESSAGE);
}

void ChatPool::f_Send(EM_ChatChan channel, std::string_view text) {
  if (f_MayWrite()) wroteAt_ = BaseSocket::f_GetServerTime();  // emojis do not wait, nor add to it
  ChatSocket::GetInstance().f_SendMessage(channel == eChan_Private ? m_Partner : 0, channel, text);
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
