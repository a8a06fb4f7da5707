// Emojis in chat lines: which codes are pictures, and where they stand in a text.
#include "ui/emoji/emoji.h"

#include "engine/core/utf8.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "ui/emoji/emoji_extension.h"
#include "ui/emoji/emoji_manage.h"
#include "ui/types.h"

namespace {

TEST(EmojiTest, CodesBecomePictures) {
  // Picture n is the character 0xE000 + n, from the private use area of Unicode, so #16 becomes
  // 0xE010.
  std::string one, sixteen;
  appendCharacter(one, 0xE001);
  appendCharacter(sixteen, 0xE010);
  // A # with a number from 1 to 16 becomes a picture, and an @ is dropped even where no code
  // stands before it. Numbers out of range, with a leading zero or too long for an int stay as
  // they were typed.
  const std::pair<const char*, std::string> cases[] = {
      {"a#1b", "a" + one + "b"},
      {"#16@#1@", sixteen + one},
      {"甲@乙", "甲乙"},
      {"#a ##", "#a ##"},
      {"#17", "#17"},
      {"#01", "#01"},
      {"#1234567890123", "#1234567890123"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(f_ShowEmojis(text), shown) << text;
  // What f_EmojiCode writes for a picture must be read back as the same picture.
  EXPECT_EQ(f_ShowEmojis(f_EmojiCode(16)), sixteen);
}

using EmojiLabelTest = test::AppTest;

TEST_F(EmojiLabelTest, PicturesTakeTheRoomOfACharacter) {
  const Handle<Label> label = make("<label font='30' size='150 0'/>")->get<Label>();
  label->text(f_ShowEmojis("一#1二#2"));
  // Two characters and two pictures at font 30 make 4 * 30 = 120, which fits into the width of
  // 150.
  EXPECT_EQ(label->textSize().x, 120);
  label->text(f_ShowEmojis("一二三四五#1"));
  // Six signs need 6 * 30 = 180, more than 150, so a picture must count when the line is broken.
  EXPECT_EQ(label->lineCount(), 2);
}

// The fixture builds the chat from markup whose field attributes fill the members of
// EmojiExtension. One table serves as both mGroupParent and mPrivateParent, so a count taken
// through either is the count of that same table. The two line templates are hidden and lie
// outside the tables, so they aren't counted.
struct ChatViewTest : test::WithPages<test::PoolsTest> {
  ChatViewTest() {
    chat = make(
               "<node class='EmojiExtension'>"
               "<scroll size='900 600' pivot='bottom'><table field='mWorldParent' "
               "pivot='top'/></scroll>"
               "<scroll size='900 600'><table field='mGroupParent mPrivateParent'/></scroll>"
               "<include path='UI/Common/ChatLine' field='mLabelTemplate' hidden='true'/>"
               "<include path='UI/Common/OwnChatLine' field='mMyselfChat' hidden='true'/></node>")
               ->get<EmojiExtension>();
  }
  Handle<EmojiExtension> chat;
  static std::string name(const Handle<Node>& line) {
    return line->find("Head/Name")->get<Label>()->text();
  }
};

TEST_F(ChatViewTest, UnknownSpeakersAreNamedWhenTheServerKnowsThem) {
  constexpr int64_t kSender = 77;
  // The line appears at once, before anything is known of the sender, and its name stays empty
  // until the server's view of him arrives.
  chat->Add("集合#2@", EM_ChatChan::eChan_World, kSender);
  const Handle<Node> line = chat->mWorldParent->child(0);
  EXPECT_EQ(line->child("Text")->get<Label>()->text(), f_ShowEmojis("集合#2"));
  EXPECT_EQ(name(line), "");
  RC_UserView player;
  player.id = kSender;
  player.m_UserView.m_szName = "阿牛";
  push(ChatSocketCommand::RC_UserView, player);
  // The name only has to be contained, so the label may show more around it.
  EXPECT_NE(name(line).find("阿牛"), std::string::npos);
}

TEST_F(ChatViewTest, TapsOnHeadsTellMoreToThoseWhoAreStillThere) {
  // The two rounds use different senders, so the second doesn't profit from what the first has
  // made known.
  for (const bool hasLeft : {true, false}) {
    const int64_t sender = hasLeft ? 77 : 78;
    chat->node().active(true);
    chat->Add("集合", EM_ChatChan::eChan_World, sender);
    push(ChatSocketCommand::RC_UserView, RC_UserView{sender});
    const Handle<Node> lines = chat->mWorldParent;
    // The line added last is the last child, which picks this round's line although the earlier
    // one is still in the table.
    lines->child(lines->childCount() - 1)->child("Head")->get<ccUIEventListener>()->onClick();
    // The chat is hidden between the tap and the answer. An answer that comes to a hidden chat
    // must not open a page over whatever the player is doing now.
    chat->node().active(!hasLeft);
    push(ChatSocketCommand::RC_UserExtra, RC_UserExtra{sender});
    EXPECT_EQ(isOpen("LookPlayerInfoPage"), !hasLeft);
  }
}

TEST_F(ChatViewTest, TheNewestLineStandsAtTheBottom) {
  // The place is checked after each added line, so it must hold for a nearly empty list as well as
  // for a longer one.
  for (int lines = 1; lines <= 7; ++lines) {
    chat->Add("集合", EM_ChatChan::eChan_World);
    const Vec2 newest = chat->mWorldParent->child(lines - 1)->worldPosition().xy();
    EXPECT_NEAR(newest.x, 0, 10);
    EXPECT_NEAR(newest.y, -225, 10);
  }
}

TEST_F(ChatViewTest, ABusyChannelTakesNoLinesFromTheOthers) {
  chat->Add("集合", EM_ChatChan::eChan_Private);
  // Sixty lines are ten more than a channel keeps. The private line is older than all of them and
  // would be the first to go if the limit of 50 were shared.
  for (int lines = 0; lines < 60; ++lines) chat->Add("买卖", EM_ChatChan::eChan_World);
  EXPECT_EQ(chat->mPrivateParent->childCount(), 1);
  EXPECT_EQ(chat->mWorldParent->childCount(), 50);
}

TEST_F(ChatViewTest, EachChannelHasItsList) {
  session().m_szRoleName = "阿虎";
  chat->Add("一", EM_ChatChan::eChan_World);
  chat->Add("二", EM_ChatChan::eChan_Legion);
  chat->Add("三", EM_ChatChan::eChan_Team);
  chat->Add("四", EM_ChatChan::eChan_Private);
  EXPECT_EQ(chat->mWorldParent->childCount(), 1);
  EXPECT_EQ(chat->mGroupParent->childCount(), 2);
  // A line added without a sender is the player's own and bears the role name of the session.
  EXPECT_EQ(name(chat->mWorldParent->child(0)), "阿虎");
}

struct EmojiPickerTest : test::AppTest {};

TEST_F(EmojiPickerTest, TapsAddTheirCodesToTheLine) {
  registerUiTypes(app.types());
  // The picker finds its target by the name in its input attribute, which must match the name of
  // the input.
  const Handle<Node> chat = make(
      "<node><input name='Line' size='400 60' text='杀'/>"
      "<include path='UI/Common/EmojiPicker' pos='0 300' input='Line'/></node>");
  const std::vector<Handle<InputEmoji>> emojis = chat->allBelow<InputEmoji>(false);
  // The test stops here if the count is wrong, since the indexes below reach up to 15.
  ASSERT_EQ(emojis.size(), kEmojis);
  app.turn(0.1);
  const Handle<EmojiManage> picker = chat->getBelow<EmojiManage>();
  // Codes count from 1 and the list from 0, so index 2 adds #3@ and index 15 adds #16@.
  for (const int tapped : {2, 15}) {
    // A tap closes the picker, so it has to be opened again before the next one.
    picker->node().active(true);
    app.touches().tap(emojis[tapped]->node().worldPosition().xy());
    EXPECT_FALSE(picker->node().active()) << "one at a time";
  }
  // Codes go behind the text that was there, and the second tap keeps what the first has added.
  EXPECT_EQ(chat->child("Line")->get<Input>()->text(), "杀#3@#16@");
  picker->node().active(true);
  app.touches().tap(picker->f_GetObject("ExitBtn")->worldPosition().xy());
  EXPECT_FALSE(emojis[0]->active());
}

}  // namespace
