// What is said: the last lines of all channels, and with whom the player talks in private.
#pragma once

#include <set>
#include <string>

#include "net/conn/chat_socket.h"
#include "playerdata/lists/list_pool.h"

// The later a line came, the higher its number.
struct ChatPoolDT : BasePoolDT<int64_t> {
  EM_ChatChan m_Chan = EM_ChatChan::eChan_World;
  int64_t m_Id = 0;    // who says it; 0 = the player himself
  std::string m_Char;  // on one line, and never too long
  ccCallback refused;  // hears the code when the server does not take it
};

// Pages hear UIMessageDef::RECEIVEMESSAGE. Whom the player does not want to hear is not heard.
class ChatPool : public BasePool<ChatPoolDT> {
 public:
  static constexpr int limit = 50;                     // lines that are kept
  static constexpr std::size_t kMostBytes = 80;        // without emojis
  static constexpr std::size_t kMostBytesOfAll = 400;  // 100 characters
  static constexpr int kPause = 10;                    // seconds between two lines

  void RegSocketMessage() override;

  // The player's own line is there at once, since not every server answers. One that is refused
  // goes again.
  void f_Send(EM_ChatChan channel, const std::string& text, ccCallback refused);
  bool f_MayWrite() const;  // the last line was long enough ago

  // Of the private talk; 0 = none. Whom the player does not want to hear is none.
  int64_t m_Partner() const;
  void m_Partner(int64_t userId) { partner_ = userId; }

  // Lines that the player has not seen yet light the red dots of their channels.
  void f_Seen(EM_ChatChan channel);
  void f_CheckRedPoint() const;

 private:
  void f_AddChat(const RecordList<sMSG_CHAT2C_Notice>& line);
  void onResult(const stGameCommandReturn& result);
  void add(EM_ChatChan channel, int64_t sender, std::string_view text, ccCallback refused = {});

  int64_t partner_ = 0;
  int comingBack_ = 0;  // own lines that some servers send to their writer as well
  int64_t count_ = 0;
  double wroteAt_ = -kPause;  // by the real time, whatever the server's clock does
  std::set<EM_ChatChan> unseen_;
};
