/*
 * Builds chat lines from two templates and keeps a list for each of three channels. Add copies a
 * template, writes the words, fills in the head and then lays the list out and scrolls it. Another
 * player's head comes from the player pool through a callback, perhaps after the line has gone;
 * the player's own comes from local data at once.
 */
#include "ui/emoji/emoji_extension.h"

#include "cards/card_pool.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_event_listener.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/emoji/emoji.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kMostLines = 50;       // of a channel
constexpr Vec2 kBubbleEdge{28, 20};  // between the words and the rim

void showVip(const Node& line, int level) {
  line.child("Vip")->active(level > 0);
  line.child("Vip")->get<Sprite>()->sprite(formatted("Vip_ ({0})", level));
}

void write(const Node& line, std::string_view text) {
  const Handle<Label> label = line.child("Text")->get<Label>();
  label->text(asWritten(f_ShowEmojis(text)));
  label->size({label->textSize().x, 0});  // so that it keeps to its side
  // The bubble follows the measured text: words of 200 by 30 get a bubble of 256 by 70.
  line.child("Bubble")->get<Sprite>()->size(label->textSize() + kBubbleEdge * 2);
}

}  // namespace

void EmojiExtension::Add(std::string_view text, EM_ChatChan channel, int64_t sender) {
  const Handle<Node> list = listOf(channel);
  // A channel without a list drops the line silently.
  if (!list) return;
  const Handle<Node> line = (sender ? mLabelTemplate : mMyselfChat)->copyTo(*list);
  line->active(true);
  // New lines go to the end, so child 0 is the oldest. One is added and at most one removed per
  // call, which holds the list at 50.
  if (list->childCount() > kMostLines) list->child(0)->destroy();
  write(*line, text);
  if (sender)
    showOther(line, sender);
  else
    showOwn(*line);
  // Comes after the words and the bubble have their sizes, as the layout has to place the finished
  // line.
  list->get<Layout>()->layOut();
  list->getAbove<ScrollView>()->reset();  // to the newest
}

void EmojiExtension::Clear() {
  for (const Handle<Node>& list : {mWorldParent, mGroupParent, mPrivateParent})
    list->destroyChildren();
}

Handle<Node> EmojiExtension::listOf(EM_ChatChan channel) const {
  switch (channel) {
    case EM_ChatChan::eChan_World:
      return mWorldParent;
    case EM_ChatChan::eChan_Legion:
      return mGroupParent;
    case EM_ChatChan::eChan_Private:
      return mPrivateParent;
    default:
      return nullptr;
  }
}

// A sender of whom nothing is known yet gets his name and face when the server has told them.
void EmojiExtension::showOther(const Handle<Node>& line, int64_t sender) {
  showVip(*line, 0);
  const auto show = [line](const GeneralPlayerPool::Ref& player) {
    // The line may have been pushed out by newer ones or by Clear before the answer arrives; the
    // handle is then empty.
    if (!line) return;
    UITool::f_SetPlayer(line->child("Head"), *player);
    showVip(*line, player->m_iVip);
  };
  pools().m_GeneralPlayerPool->f_ReadInfor(sender, EM_ReadPlayerStep::Base, {this, show});
  ccUIEventListener::Get(*line->child("Head")).f_RegClick({this, &EmojiExtension::onHead}, sender);
}

void EmojiExtension::onHead(Node&, const Arg& sender) {
  // The head needed no more than the Base step; the page that opens from here gets the player with
  // Extend1 read.
  pools().m_GeneralPlayerPool->f_ReadInfor(sender.toLong(), EM_ReadPlayerStep::Extend1,
                                           {this, &EmojiExtension::lookAt});
}

// Whoever has left the chat meanwhile does not want to know any more.
void EmojiExtension::lookAt(const GeneralPlayerPool::Ref& player) {
  if (node().activeInScene()) ccUIManage::f_Open("LookPlayerInfoPage", player);
}

void EmojiExtension::showOwn(const Node& line) {
  const UserDataUnit& player = *pools().m_UserData;
  std::string name = asWritten(player.m_szRoleName());
  // Without a leader card the head stays as the template has it, and the name goes in undecorated.
  if (const CardPool::Ref leader = pools().m_CardPool->f_GetPlayerRolePoolDT()) {
    UITool::f_SetCard(line.child("Head"), *leader);
    name = UITool::f_GetImporentForName(leader->m_CardDT()->iImportant, name);
  }
  setText(line.child("Head"), "Name", name);
  showVip(line, player.m_iVipLv());
}
