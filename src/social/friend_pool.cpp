/*
 * Keeps three sets of player ids as the server last told them: friends, those who ask, and the
 * blacklist. f_Load requests them, the registered messages fill them, mostly through update, and
 * the f_CheckIs questions are answered from the sets alone. A request such as f_Blacklist only
 * sends; its effect shows once the server's message has come.
 */
#include "social/friend_pool.h"

#include "framework/game/events.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"

void FriendPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::RC_InitFriend, this, &FriendPool::onFriends);
  chat.f_RegMessage(ChatSocketCommand::RC_RemoveFriend, this, &FriendPool::onRemoved);
  chat.f_RegMessage(ChatSocketCommand::RC_InitFriendApply, this, &FriendPool::onAsking);
  chat.f_RegMessage(ChatSocketCommand::RC_InitBlack, this, &FriendPool::onBlack);
  // The sets are marked, not emptied, so the questions keep their old answers until the new list
  // starts.
  gameEvents().f_AddListener(MessageDef::TheLineIsBack,
                             {this, [this] {
                                for (Circle* circle : {&friends_, &asking_, &black_})
                                  circle->isOld = true;
                              }});
}

void FriendPool::f_Load() {
  const auto load = [](Circle& circle, ChatSocketCommand request) {
    circle.loaded.f_Load({}, [request](SocketCallbackDT answer) {
      ChatSocket::GetInstance().f_Ask(request, std::move(answer));
    });
  };
  load(friends_, ChatSocketCommand::CR_InitFriend);
  load(asking_, ChatSocketCommand::CR_InitFriendApply);
  load(black_, ChatSocketCommand::CR_InitBlack);
}

void FriendPool::f_ApplyFriend(int64_t playerId, SocketCallbackDT callbacks) {
  ChatSocket::GetInstance().f_Ask(ChatSocketCommand::CR_ApplyFriend, std::move(callbacks),
                                  playerId);
}

void FriendPool::f_RemoveFriend(int64_t playerId, SocketCallbackDT callbacks) {
  ChatSocket::GetInstance().f_Ask(ChatSocketCommand::CR_RemoveFriend, std::move(callbacks),
                                  playerId);
}

void FriendPool::f_Blacklist(int64_t playerId, SocketCallbackDT callbacks) {
  ChatSocket::GetInstance().f_Ask(ChatSocketCommand::CR_Black, std::move(callbacks), playerId);
}

// After a broken line the list comes again. Who has gone meanwhile is not on it.
template <class Record>
void FriendPool::update(Circle& circle, const RecordList<Record>& records) {
  const auto change = static_cast<EM_Change>(records.values[0]);
  // With 5 and 7 known and the line broken, a Start with 5 and 9 leaves 5 and 9. isOld is false
  // from then on, so another Start with 11 adds to them. The exchange runs for a Start only; other
  // changes leave the mark alone.
  if (change == EM_Change::Start && std::exchange(circle.isOld, false)) circle.players.clear();
  for (const Record& record : records) {
    if (change == EM_Change::Removed)
      circle.players.erase(firstNumber(record));
    else
      circle.players.insert(firstNumber(record));
  }
}

void FriendPool::onFriends(const RecordList<RC_InitFriend>& friends) {
  update(friends_, friends);
  for (const auto& [id, view, extra] : friends)
    pools().m_GeneralPlayerPool->f_AddPlayer(id, view)->f_SaveExtrend(extra);
}
