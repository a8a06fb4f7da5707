// The chat: what is kept of it, and who may say what.
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "net/conn/chat_socket.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "social/chat/chat_pool.h"
#include "support/team_test.h"
#include "support/tips_test.h"
#include "ui/dialog/dialog_pool.h"
#include "ui/emoji/emoji_extension.h"

namespace {

using enum EM_ChatChan;

constexpr int64_t kSelf = 100'001, kBull = 7;
constexpr int kNow = 1'700'000'000;

// Level 20 and a VIP value of 11 are just enough to speak: one less of either closes the chat,
// which the tests below use.
struct ChatTest : test::WithTips<test::TeamTest> {
  ChatTest() {
    session().m_iUserId = kSelf;
    time(kNow);
    own(eUserAttr_Vip, 11);
    pools().m_UserData->f_UpdateLeader(20, 0);
  }
  void hear(int64_t who, EM_ChatChan channel, std::string_view text) {
    const sMSG_CHAT2C_Notice line{static_cast<uint8_t>(channel), who};
    push(ChatSocketCommand::CR_Chat,
         messageBody(ChatSocketCommand::CR_Chat, line, {.values = {}, .text = text}));
  }
  // What the page says to this line; empty = it has been sent.
  std::string say(std::string_view text) {
    page("ChatManage")->f_GetObject<Input>("Input")->text(std::string(text));
    tap("ChatManage", "Send");
    return tip();
  }
  std::string answer(int32_t result) {
    const stGameCommandReturn answer{CommandId(ChatSocketCommand::CR_Chat), result};
    ChatSocket::GetInstance().route(CommandId(SocketCommand::CONTROL_CTG_OperateResult),
                                    StructCodec::RecordToBytes(answer));
    return tip();
  }
  std::string left() { return page("ChatManage")->f_GetObject<Input>("Input")->text(); }

  ChatPool& chat = *pools().m_ChatPool;
};

TEST_F(ChatTest, KeepsTheLastLines) {
  // One line more than the pool keeps: the oldest falls out, so the first one left has id 2.
  // However many are unread, the channel shows one dot.
  for (int line = 1; line <= ChatPool::limit + 1; ++line) hear(kBull, eChan_World, "集合");
  EXPECT_EQ(chat.f_Count(), ChatPool::limit);
  EXPECT_EQ(chat.f_GetAll().front()->iId(), 2);
  EXPECT_EQ(dots(EM_ReddotMsgType::ChatWordNewMsg), 1);
  chat.f_Seen(eChan_World);
  EXPECT_EQ(dots(EM_ReddotMsgType::ChatWordNewMsg), 0);
}

TEST_F(ChatTest, OwnLinesAndThoseOfTheBlacklistLightNoDot) {
  hear(kSelf, eChan_Legion, "是我");
  push(ChatSocketCommand::RC_InitBlack, std::vector<stPoolDelData>{{kBull}}, EM_Change::Gained);
  hear(kBull, eChan_Legion, "骂你");
  EXPECT_EQ(chat.f_Count(), 1);
  EXPECT_EQ(dots(EM_ReddotMsgType::ChatLegionNewMsg), 0);
  hear(8, eChan_Team, "来人");
  EXPECT_EQ(dots(EM_ReddotMsgType::ChatTeamNewMsg), 0) << "nobody could put it out";
}

TEST_F(ChatTest, NobodyFillsTheOthersScreen) {
  // Line breaks turn into spaces, and the text is cut by bytes. The last character lies behind
  // 9000 of them and is lost.
  hear(kBull, eChan_World, std::string(9000, '\n') + "远");
  EXPECT_EQ(chat.f_GetAll().front()->m_Char, std::string(ChatPool::kMostBytesOfAll, ' '));
}

TEST_F(ChatTest, APageLooksAtLinesBeforeItSendsThem) {
  ccUIManage::f_Open("ChatManage");
  // Each of these characters takes three bytes in UTF-8, so 26 make 78 and fit into 80, while 27
  // make 81.
  const std::string long27 = [] {
    std::string text;
    for (int i = 0; i < 27; ++i) text += "万";
    return text;
  }();
  EXPECT_EQ(say("  "), "请输入聊天内容");
  EXPECT_EQ(say(long27), "内容过长，最多26个汉字或80个字母") << "that is 81 bytes";
  EXPECT_EQ(left(), long27);
  EXPECT_EQ(say(" DialogLimitOff "), "命令已执行");
  EXPECT_TRUE(pools().m_DialogPool->m_IgnoreDialogLimit);
  // No tip means that this has gone out as a line, and the ten seconds that stop the next one run
  // from it.
  EXPECT_EQ(say("dialoglimiton"), "");
  EXPECT_EQ(left(), "");
  EXPECT_EQ(say("又一句"), "每10秒可发言一次");
  app.clock().advance(5);
  // Five seconds into the pause and 93 bytes long, this still goes out: neither check holds back a
  // line with an emoji.
  EXPECT_EQ(say("又一句#1@" + long27), "") << "with emojis";
  time(kNow - 8 * 3600);  // the clock was set back
  // Thirteen seconds have passed since the plain line, but eight since the one with emojis, which
  // has not started a new pause. Setting back the server's time does not matter either, as the
  // pause runs on the application's clock.
  app.clock().advance(8);
  EXPECT_EQ(say("又一句"), "") << "the pause is that of the first line";

  pools().m_UserData->f_UpdateLeader(19, 0);
  EXPECT_NE(say("又一句"), "");
  own(eUserAttr_Vip, 10);
  // Level and payment are both too low now, and the payment is named first.
  EXPECT_EQ(say("又一句"), "需要充值50元及以上方可发言");
}

TEST_F(ChatTest, TheEmptyFieldTellsWhoMayNotWriteYet) {
  const auto hint = [] {
    ccUIManage::f_Open("ChatManage");
    return page("ChatManage")->f_GetObject("Input")->child("Label")->get<Label>()->text();
  };
  EXPECT_EQ(hint(), "请输入聊天内容");
  pools().m_UserData->f_UpdateLeader(19, 0);
  EXPECT_EQ(hint(), "聊天20级开启");
  own(eUserAttr_Vip, 10);
  EXPECT_EQ(hint(), "需要充值50元及以上方可发言");
}

// Some servers never say anything to a line, others send it back or tell that they have taken it.
TEST_F(ChatTest, ALineStandsUnlessTheServerRefusesIt) {
  ccUIManage::f_Open("ChatManage");
  const auto seen = [&] {
    tick();
    return page("ChatManage")->f_GetObject<EmojiExtension>("Chat")->mWorldParent->childCount();
  };
  EXPECT_EQ(say("集合"), "");
  EXPECT_EQ(left(), "");
  EXPECT_EQ(seen(), 1);
  // The server's copy of an own line takes the place of the one already shown, so the next line
  // makes two and not three.
  hear(kSelf, eChan_World, "集合");
  EXPECT_EQ(answer(OR_Succeed), "");
  // The emoji lets this line out at once; a plain one would still have to wait after the first.
  EXPECT_EQ(say("出发#1@"), "");
  EXPECT_EQ(seen(), 2) << "the first one has come back";

  // A refusal takes the line off the page and puts its text back into the field, unless something
  // new has been written there.
  EXPECT_EQ(answer(eOR_ParamErr), "操作失败：50057");
  EXPECT_EQ(left(), "出发#1@");
  EXPECT_EQ(seen(), 1);
  EXPECT_EQ(say("出发"), "") << "nobody has to wait after a line that was refused";
  page("ChatManage")->f_GetObject<Input>("Input")->text("下一句");
  answer(eOR_ParamErr);
  EXPECT_EQ(left(), "下一句") << "he writes the next one already";
  EXPECT_EQ(seen(), 1);
}

TEST_F(ChatTest, APrivateTalkNeedsSomebody) {
  ccUIManage::f_Open("ChatManage");
  tap("ChatManage", "PrivateBtn");
  EXPECT_EQ(say("在吗"), "请先选择私聊对象");
  push(ChatSocketCommand::RC_UserView, ::RC_UserView{kBull, {.m_szName = "阿牛"}});
  ccUIManage::f_Open("LookPlayerInfoPage", pools().m_GeneralPlayerPool->f_GetForId(kBull));
  tap("LookPlayerInfoPage", "PrivateChatBtn");
  const auto partner = [&] { return page("ChatManage")->f_GetObject<Label>("Partner")->text(); };
  EXPECT_EQ(partner(), "与 阿牛 私聊");
  EXPECT_EQ(left(), "在吗") << "what he has written is for him";
  EXPECT_EQ(say("在吗"), "");
  push(ChatSocketCommand::RC_InitBlack, std::vector<stPoolDelData>{{kBull}}, EM_Change::Gained);
  tick();
  EXPECT_EQ(partner(), "点玩家头像，选择私聊对象");
  // Twenty seconds are past the pause, so the tip is about the missing partner and not about
  // waiting.
  app.clock().advance(20);
  EXPECT_EQ(say("在吗"), "请先选择私聊对象");
}

}  // namespace
