// The last lines of a chat, each with who says it; one list for each channel.
#pragma once

#include <string_view>

#include "engine/scene/node.h"
#include "net/conn/chat_socket.h"
#include "playerdata/general_player_pool.h"

// Its template binds the lists, tables in scroll views, and the two templates of a line:
//   <node id="Chat" class="EmojiExtension">
//     <scroll size="900 600" pivot="bottom"> <table field="mWorldParent" pivot="top"/> </scroll>
//     ... <include path="UI/Common/ChatLine" field="mLabelTemplate" hidden="true"/> <include
//     path="UI/Common/OwnChatLine" field="mMyselfChat" hidden="true"/>
//   </node>
class EmojiExtension : public Component {
 public:
  // What another player says, or without a sender the player himself. A tap on a head tells more
  // of the sender.
  void Add(std::string_view text, EM_ChatChan channel, int64_t sender = 0);
  void Clear();

  Handle<Node> mWorldParent, mGroupParent, mPrivateParent;
  Handle<Node> mLabelTemplate, mMyselfChat;
  FIELDS(mWorldParent, mGroupParent, mPrivateParent, mLabelTemplate, mMyselfChat)

 private:
  Handle<Node> listOf(EM_ChatChan channel) const;
  void showOther(const Handle<Node>& line, int64_t sender);
  void onHead(Node& head, const Arg& sender);
  void lookAt(const GeneralPlayerPool::Ref& player);
  static void showOwn(const Node& line);
};
