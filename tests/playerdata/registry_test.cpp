// Red dots, other players and blocked words.
#include "engine/service/files.h"
#include "net/conn/chat_socket.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "support/peer.h"
#include "support/pools_test.h"

namespace {

using Shown = std::vector<int>;
using Type = EM_ReddotMsgType;

struct RegistryTest : test::PoolsTest {
  // The callback keeps a reference to the list, so the list has to outlive the last message that
  // can reach it.
  ccCallback shows(Shown& shown) {
    return [&shown](const Arg& count) { shown.push_back(count.toInt()); };
  }

  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
};

TEST_F(RegistryTest, ButtonsShowTheirCount) {
  const Handle<Node> button = make("<node/>"), other = make("<node/>");
  Shown first, second, third;
  dots.f_Reg(Type::UserSign, button, shows(first));
  // Registering the same button again for a single kind adds a second callback, and both are
  // called from then on.
  dots.f_Reg(Type::UserSign, button, shows(second));
  dots.f_Reg(Type::UserSign, other, shows(third));
  EXPECT_EQ(first, Shown{}) << "it is drawn with the next change";
  // The count does not fall below zero, yet the buttons are told, which is where the 0 at the head
  // of the lists comes from.
  dots.f_MsgSubtract(Type::UserSign);
  dots.f_MsgAdd(Type::UserSign);
  dots.f_MsgAdd(Type::GrandSign);
  // This takes away one of the button's two callbacks, the older one, so the second list still
  // receives the 2.
  dots.f_UnReg(Type::UserSign, button);
  // A destroyed node needs no f_UnReg: its callback is simply not called any more.
  other->destroy();
  dots.f_MsgAdd(Type::UserSign);
  EXPECT_EQ(first, (Shown{0, 1}));
  EXPECT_EQ(second, (Shown{0, 1, 2}));
  EXPECT_EQ(third, (Shown{0, 1}));
  // Both the counts and the registrations go, so the forced update afterwards reaches nobody.
  dots.f_Clear();
  dots.f_ForceUpdateUI(Type::UserSign);
  EXPECT_EQ(second.size(), 3U);
  EXPECT_EQ(dots.f_GetNum(Type::UserSign), 0);
}

TEST_F(RegistryTest, AGroupStandsForAllItsKinds) {
  const Handle<Node> button = make("<node/>");
  Shown old, shown;
  dots.f_Reg(Type::FriendVigor, button, shows(old), true);
  // Within a group the same button has one callback. This one replaces the one above, unlike two
  // registrations for a single kind.
  dots.f_Reg(Type::FriendApply, button, shows(shown), true);
  // A group shows 99 as soon as something waits and 0 otherwise, whatever the real count is, here
  // 3.
  dots.f_MsgSet(Type::FriendApply, 3);
  // The other kind has no message of its own, but the update still shows 99 because the group is
  // looked at as a whole.
  dots.f_ForceUpdateUI(Type::FriendVigor);
  dots.f_MsgReset(Type::FriendApply);
  EXPECT_EQ(shown, (Shown{99, 99, 0}));
  // After this, one of the next two messages reaches the button: the kind that was taken out is
  // silent, and the other goes on.
  dots.f_UnReg(Type::FriendVigor, button, true);
  dots.f_MsgAdd(Type::FriendVigor);
  dots.f_MsgAdd(Type::FriendApply);
  dots.f_UnReg(Type::FriendApply, button, true);
  dots.f_MsgAdd(Type::FriendApply);
  EXPECT_EQ(shown, (Shown{99, 99, 0, 99}));
  EXPECT_EQ(old, Shown{});
  dots.f_Reg(Type::FriendApply, button, shows(old), true);
  button->destroy();
  dots.f_MsgAdd(Type::FriendApply);
  EXPECT_EQ(old, Shown{}) << "its button has gone";
}

// --- Other players ---

struct Page : Tracked {
  std::vector<std::string> seen;
  void show(const GeneralPlayerPool::Ref& player) { seen.push_back(player->m_szName); }
  // The mark tells which of the two handlers was called.
  void showToo(const GeneralPlayerPool::Ref& player) { seen.push_back(player->m_szName + "!"); }
};

TEST_F(RegistryTest, PlayersAreReadOnce) {
  using enum ChatSocketCommand;
  Page page, other;
  const auto ask = [&](int64_t id, EM_ReadPlayerStep step, Page& asker) {
    players.f_ReadInfor(id, step, {&asker, &Page::show});
  };
  const auto tell = [&](int64_t id, const char* name) {
    push(RC_UserView, ::RC_UserView{id, {.uSex = 1, .m_szName = name}});
  };
  const auto tellMore = [&](int64_t id) {
    push(RC_UserExtra, ::RC_UserExtra{id, {.iLv = 9, .iBattlePower = 77}});
  };
  ask(1, EM_ReadPlayerStep::Base, page);
  // An asker waits for one player at a time. This question drops the page's earlier one, so the
  // name of player 1 is not shown when it arrives.
  ask(2, EM_ReadPlayerStep::Base, page);
  ask(2, EM_ReadPlayerStep::Extend1, other);
  // The same player asked for again with another handler keeps both, and they are called in the
  // order of asking.
  players.f_ReadInfor(2, EM_ReadPlayerStep::Base, {&page, &Page::showToo});
  tell(1, "张三");
  tell(2, "李四");
  EXPECT_EQ(page.seen, (std::vector<std::string>{"李四", "李四!"})) << "the last tap wins";
  EXPECT_EQ(other.seen, std::vector<std::string>()) << "who wanted more waits for it";

  // The reference is kept to show that later messages change this very object instead of putting a
  // new one in its place.
  const auto known = players.f_GetForId(2);
  tellMore(2);
  EXPECT_EQ(other.seen, std::vector<std::string>{"李四"});
  // Extra data for somebody unknown creates no player, so the count stays at 2.
  tellMore(3);
  EXPECT_EQ(players.f_Count(), 2);
  EXPECT_EQ(known->m_iLv, 9);
  tell(2, "李五");
  EXPECT_EQ(known->m_szName, "李五");
  // A fresh base view renews the name without lowering the step already reached.
  EXPECT_EQ(known->m_eReadPlayerStep(), EM_ReadPlayerStep::Extend1);
  // The data is there, so the handler runs within the call and no message is pushed.
  ask(2, EM_ReadPlayerStep::Extend1, other);
  EXPECT_EQ(other.seen.back(), "李五") << "known already";
}

TEST_F(RegistryTest, PlayersAreAskedForAgainWhenTheLineIsBack) {
  test::Peer server;
  ChatSocket& chat = ChatSocket::GetInstance();
  bool isConnected = false;
  chat.Connect({"127.0.0.1", server.port()}, [&] { isConnected = true; });
  // The connection is made by f_Update, so it has to be called until the callback has run.
  ASSERT_TRUE(test::comesTrue([&] {
    chat.f_Update();
    return isConnected;
  }));
  ASSERT_TRUE(server.accept());
  const auto expectQuestion = [&] {
    // Questions are collected in a buffer, and nothing reaches the server before it is sent off.
    chat.f_DispSendCatchBuf();
    EXPECT_EQ(server.receive().command, static_cast<int>(ChatSocketCommand::CR_UserExtra));
  };
  Page page;
  players.f_ReadInfor(1, EM_ReadPlayerStep::Base, {&page, &Page::show});
  expectQuestion();
  // The first question is still unanswered, so it goes out once more.
  gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack);
  expectQuestion();
}

TEST_F(RegistryTest, PlayersStandForThemselves) {
  BasePlayerPoolDT player;
  // The values 0 and 1 turn into the cards 1000 and 1001, while a larger number is taken as the
  // card itself.
  for (const auto& [sex, card] :
       std::vector<std::pair<int, int>>{{0, 1000}, {1, 1001}, {1050, 1050}}) {
    player.m_iSex = sex;
    EXPECT_EQ(player.m_CardId(), card);
  }
}

// --- Blocked words ---

TEST(BlockWords, AreMasked) {
  test::TempFolder assets;
  // The list also holds an entry of mere stars, one ending in a star, and a line break after the
  // last comma. None of these may make harmless text invalid.
  ASSERT_TRUE(files::writeText(assets / "Texts/Pingbici.txt", "大坏蛋,坏蛋,**,ab*,\n"));
  AppOptions options;
  options.window = options.draws = false;
  options.dataFolder = assets / "data";
  options.assetFolders = {assets.path().string()};
  // The app brings in the asset folder that holds the list, so it has to exist before f_Init.
  const App app(options);
  BlockWordPool words;
  words.f_Init();
  // A word becomes four stars whatever its length. In the last case the text first turns into
  // ab****; then ab* matches and becomes four stars in front of the remaining three, seven
  // together.
  for (const auto& [text, masked] : std::vector<std::pair<std::string, std::string>>{
           {"", ""},
           {"好人**", "好人**"},
           {"坏蛋和坏蛋", "****和****"},
           {"大坏蛋", "****"},
           {"大大坏蛋坏蛋", "大********"},
           {"ab坏蛋", "*******"},
       }) {
    // The check masks the text in place, so it works on a copy and the original is left for
    // comparison.
    std::string checked = text;
    EXPECT_EQ(words.f_CheckValidity(checked), text == masked) << text;
    EXPECT_EQ(checked, masked);
  }
}

}  // namespace
