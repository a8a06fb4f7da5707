/*
 * Keeps the lines of all channels in one list, the player's own as well as those that the server
 * brings. A line that he sends goes into the list before the server has it; its echo is then
 * swallowed, and a refusal takes the line out again. Both rest on sender 0 standing for the player
 * himself, the echo also on the count in comingBack_. Whatever is added also sets the red dots and
 * tells the pages.
 */
#include "social/chat/chat_pool.h"

#include <ranges>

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
  // Without the cast a signed char would make each byte above 127 negative, thus smaller than the
  // blank, and Chinese text in UTF-8 would turn into blanks.
  std::ranges::replace_if(line, [](char c) { return static_cast<unsigned char>(c) < ' '; }, ' ');
  return typedLine(line);
}

}  // namespace

void ChatPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::CR_Chat, this, &ChatPool::f_AddChat);
  chat.f_RegMessage(SocketCommand::CONTROL_CTG_OperateResult, this, &ChatPool::onResult);
}

void ChatPool::f_AddChat(const RecordList<sMSG_CHAT2C_Notice>& line) {
  const auto [channel, userId] = line[0];
  if (pools().m_FriendPool->f_CheckIsInBlackList(userId)) return;
  const bool isOwn = userId == session().m_iUserId;
  // f_Send has shown this line already. With comingBack_ at 1 the first echo brings it to 0 and
  // ends here; at 0 an own line is added.
  if (isOwn && comingBack_ > 0) return void(--comingBack_);
  add(static_cast<EM_ChatChan>(channel), isOwn ? 0 : userId, line.text);
}

void ChatPool::add(EM_ChatChan channel, int64_t sender, std::string_view text, ccCallback refused) {
  const auto said = std::make_shared<ChatPoolDT>();
  said->iId(++count_);
  said->m_Chan = channel;
  said->m_Id = sender;
  said->m_Char = onOneLine(text);
  said->refused = std::move(refused);
  if (f_Count() >= limit) f_Delete(f_GetAll().front()->iId());
  f_Save(said);
  if (sender != 0) unseen_.insert(channel);
  f_CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::RECEIVEMESSAGE);
}

void ChatPool::f_Send(EM_ChatChan channel, const std::string& text, ccCallback refused) {
  // After a text at 100, an emoji at 104 leaves wroteAt_ at 100, so the next text may go at 110
  // and not at 114.
  if (f_MayWrite()) wroteAt_ = App::get().clock().realTime();  // emojis do not wait, nor add to it
  add(channel, 0, text, std::move(refused));
  ++comingBack_;
  ChatSocket::GetInstance().f_SendMessage(channel == eChan_Private ? m_Partner() : 0, channel,
                                          text);
}

// It is about the last line, since a refusal comes at once. Nobody has to wait after that one.
void ChatPool::onResult(const stGameCommandReturn& result) {
  if (result.iCommand != CommandId(ChatSocketCommand::CR_Chat) || result.iResult == OR_Succeed)
    return;
  const auto newestFirst = f_GetAll() | std::views::reverse;
  const auto line = std::ranges::find(newestFirst, 0, &ChatPoolDT::m_Id);
  if (line == newestFirst.end()) return;
  // Copied first, since the line may not outlive f_Delete. It is called last, when f_MayWrite is
  // already true again.
  const ccCallback refused = (*line)->refused;
  f_Delete((*line)->iId());
  wroteAt_ = -kPause;
  --comingBack_;
  refused(result.iResult);
}

int64_t ChatPool::m_Partner() const {
  return pools().m_FriendPool->f_CheckIsInBlackList(partner_) ? 0 : partner_;
}

bool ChatPool::f_MayWrite() const {
  return App::get().clock().realTime() - wroteAt_ >= kPause;
}

void ChatPool::f_Seen(EM_ChatChan channel) {
  if (unseen_.erase(channel) > 0) f_CheckRedPoint();
}

void ChatPool::f_CheckRedPoint() const {
  for (const auto& [channel, dot] : kDots)
    pools().m_ReddotMessagePool->f_MsgSet(dot, unseen_.contains(channel) ? 1 : 0);
}
