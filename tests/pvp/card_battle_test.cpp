// The card battle: when it is open, what the player is dealt, and how he lines it up.
#include "pvp/cardbattle/card_battle_pool.h"
#include "support/pools_test.h"
#include "support/tips_test.h"
#include "tables/cards/card.h"
#include "tables/game/game_param.h"

namespace {

constexpr int kDay = 24 * 3600;
constexpr int kMidnight = 1'699'977'600;  // of a Wednesday at home

struct CardBattleTest : test::WithTips<test::PoolsTest> {
  using State = CardBattlePool::EM_CardBattleState;
  CardBattlePool& battle = *pools().m_CardBattlePool;

  // The day of opening counts as the first. Seven days before kMidnight therefore makes the day
  // that begins there the eighth.
  CardBattleTest() { open(kMidnight - 7 * kDay + 3600); }
  void open(int serverTime) { push(SocketCommand::SC_OpenServTime, OpenSeverTime{serverTime}); }
  State stateAt(int64_t now) {
    time(now);
    return battle.f_GetState();
  }
  // The cards are copied into an array of fixed length, so no more may be given than it holds.
  void deal(std::initializer_list<int> cards) {
    CMsg_SC_CrossCardBattleRandCard hand;
    std::ranges::copy(cards, hand.aRandCardTempId.begin());
    push(SocketCommand::SC_CrossCardBattleRandCard, hand);
  }
  // A row of the game parameters has other values for a while.
  struct Param {
    // This writes into the shared table itself, so a changed row is seen by whatever reads it
    // while the object lives.
    Param(int id, int hour, int minute, int minutes)
        : row(const_cast<GameParamDT&>(*tables().m_GameParamSC.f_GetSC(id))), before(row) {
      row.iParam1 = hour;
      row.iParam2 = minute;
      row.iParam3 = minutes;
    }
    // Other tests use the same table, so the row gets its old values back when the scope ends.
    ~Param() { row = before; }
    // It has to be declared before the copy: members are initialised in this order, and the copy
    // is read through the reference.
    GameParamDT& row;
    const GameParamDT before;
  };
  static Handle<Node> object(const char* name) {
    return page("CardBattlePage")->m_Panel()->find(name);
  }
};

TEST_F(CardBattleTest, OpensOnTheEighthDayAndThenDaily) {
  // One minute earlier it is still the seventh day, and the battle is closed.
  EXPECT_EQ(stateAt(kMidnight - 60), State::Invalid);
  // The last of these hours is 5 o'clock on the following day, which shows that the opening
  // repeats.
  for (const int hours : {1, 12, 23, 24 + 5})
    EXPECT_EQ(stateAt(kMidnight + hours * 3600), State::InBattle);
  open(0);
  EXPECT_EQ(stateAt(kMidnight + 3600), State::Invalid) << "nobody knows yet when the server opened";
  EXPECT_EQ(CardBattlePool::f_GetOpenText(), "开服第8天起，每日0:00-24:00");
}

TEST_F(CardBattleTest, EachCardIsDealtOnce) {
  // The empty place, the repeated 1201 and the unknown 77 are left out. The other cards move up in
  // their order, so 1203 is third.
  deal({1201, 1202, 0, 1201, 77, 1203});
  ASSERT_EQ(battle.f_GetTeam().size(), 3U);
  EXPECT_EQ(battle.f_GetTeam()[2]->iId, 1203);
}

TEST_F(CardBattleTest, SixCardsArePutOnTheirPlaces) {
  time(kMidnight + 3600);
  ccUIManage::f_Open("CardBattlePage");
  // The sign-up data and the hand come before the answer, because the answer is what lets the page
  // show them.
  push(SocketCommand::SC_CrossCardBattleInfor, CMsg_SC_CrossCardBattleInfor{10, 3, 0, 0});
  deal({1201, 1202, 1203, 1204, 1301, 1302});
  answer(SocketCommand::CS_CrossCardBattleInfor);
  const auto tapOn = [&](const char* below, int index) {
    tap(object(below)->child(index)->worldPosition().xy());
  };
  const auto hasHero = [&](int place) {
    return object("Apply/Panel/Places")->child(place)->child("Hero")->active();
  };
  // A card is picked first and its place second. Five pairs leave the last place empty, so the
  // line-up is refused.
  for (int i = 0; i < 5; ++i) {
    tapOn("Apply/Panel/Cards", i);
    tapOn("Apply/Panel/Places", i);
  }
  tap(object("Apply/Panel/BtnSure")->worldPosition().xy());
  EXPECT_EQ(tip(), "请先为六个位置都选好武将");
  tapOn("Apply/Panel/Cards", 0);  // he moves from the first place to the last
  tapOn("Apply/Panel/Places", 5);
  EXPECT_FALSE(hasHero(0));
  EXPECT_TRUE(hasHero(5));
  tapOn("Apply/Panel/Places", 5);  // he is taken up again, and put down
  EXPECT_FALSE(hasHero(5));
  tapOn("Apply/Panel/Places", 5);
  EXPECT_TRUE(hasHero(5));
  // Place 0 has been free since its hero moved to the end, so the sixth card completes the
  // line-up.
  tapOn("Apply/Panel/Cards", 5);
  tapOn("Apply/Panel/Places", 0);
  tap(object("Apply/Panel/BtnSure")->worldPosition().xy());
  // The server sends back the same line-up in the order of the places: 1302 first, 1201 last. With
  // the answer, the page goes on to the challenges.
  push(SocketCommand::SC_CrossCardBattleFormation,
       CMsg_SC_CrossCardBattleFormation{{1302, 1202, 1203, 1204, 1301, 1201}});
  answer(SocketCommand::CS_CrossCardSaveFormation);
  EXPECT_TRUE(object("Challenge/Panel")->active());
  EXPECT_FALSE(object("Apply/Panel")->active());
}

TEST_F(CardBattleTest, ThereIsNoBoardWhileItIsClosed) {
  time(kMidnight - 60);
  ccUIManage::f_Open("CardBattlePage");
  // The page is drawn at once so that its parts can be looked at without a turn of the app.
  ccUIManage::GetInstance().f_Redraw();
  EXPECT_TRUE(object("NotOpen")->active());
  EXPECT_FALSE(object("Apply/Panel")->active());
}

TEST_F(CardBattleTest, ALineUpCanBeChangedUntilTheSignUpIsOver) {
  // Start hour, start minute and length in minutes: the sign-up runs from 9:00 to 17:55 and the
  // fights from 18:30 to midnight. Both objects have to live until the end, or the rows go back to
  // their old values.
  const Param apply(77, 9, 0, 535), fight(78, 18, 30, 330);
  const auto openAt = [&](int hour) {
    time(kMidnight + hour * 3600);
    // Closing first makes the page start afresh, so it picks its board by the new time and not by
    // what it showed before.
    ccUIManage::f_Close("CardBattlePage");
    ccUIManage::f_Open("CardBattlePage");
    push(SocketCommand::SC_CrossCardBattleInfor, CMsg_SC_CrossCardBattleInfor{10, 3, 0, 0});
    deal({1201, 1202, 1203, 1204, 1301, 1302, 1303});
    push(SocketCommand::SC_CrossCardBattleFormation,
         CMsg_SC_CrossCardBattleFormation{{1302, 1202, 1203, 1204, 1301, 1201}});
    answer(SocketCommand::CS_CrossCardBattleInfor);
  };
  // Noon lies within the sign-up, so the board with the places is shown, filled with the saved
  // line-up.
  openAt(12);
  EXPECT_TRUE(object("Apply/Panel/Places")->child(5)->child("Hero")->active());
  // 18:00 lies between the two spans: the opponents are already listed, but a challenge is
  // answered with the time when the fights begin.
  openAt(18);
  push(SocketCommand::SC_CrossCardBattlePlayer,
       CMsg_SC_CrossCardBattlePlayer{{CMsg_SC_CrossUser{.userId = 7}}});
  answer(SocketCommand::CS_CrossCardRandUser);
  tap(object("Challenge/Panel/Enemies")->child(0)->child("BtnChallenge")->worldPosition().xy());
  EXPECT_EQ(tip(), "斗将数据正在准备中，战斗18点30正式开启");
}

}  // namespace
