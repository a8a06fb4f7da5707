// The tutorial: where it goes on, what the server is told, and that its words hide nothing.
#include "tables/game/guidance.h"
#include "home/guidance/guidance_arr.h"
#include "home/guidance/guidance_pool.h"
#include "net/messages/battle.h"
#include "support/request_test.h"

namespace {

// Checks where the tutorial puts its words and its girl, which step a player is at, and what the
// server is sent. The first two tests only call f_PlaceBeside. The others log in with some
// progress, pass a step and play the server's part: a passed step stays unconfirmed until the
// request or fight behind it has succeeded, and only then is progress sent. What is sent is
// compared as text, the command followed by the bytes of the body.
TEST(GuidanceArrTest, StandsBesideWhatItShows) {
  constexpr Vec2 kWords{500, 150};
  constexpr Vec2 kSizes[] = {{60, 60}, {300, 124}, {400, 620}, {1000, 80}};
  for (const Rect screen : {Rect::around({}, {1920, 1080}), Rect::around({}, {1920, 1440})}) {
    for (const Vec2 size : kSizes) {
      for (float x = -0.5F; x <= 0.5F; x += 0.125F) {
        for (float y = -0.5F; y <= 0.5F; y += 0.125F) {
          // Only the room left over is shared out, so the thing stays on the screen: 60 wide on
          // 1920, its middle goes from -930 to 930. Steps of 0.125 are exact in a float, so the
          // loops do reach 0.5.
          const Vec2 room = screen.size() - size;
          const Rect thing = Rect::around({room.x * x, room.y * y}, size);
          const GuidancePlace place = f_PlaceBeside(thing, screen, kWords);
          for (const Rect box : {place.words, place.girl}) {
            const std::array seen = {Seen{thing, 1, {}}};
            EXPECT_EQ(hiddenBelow(box, seen), 0) << size.x << " at " << x << " " << y;
            EXPECT_EQ(box.common(screen), box) << size.x << " at " << x << " " << y;
          }
        }
      }
    }
  }
}

TEST(GuidanceArrTest, HidesWhatMattersLeast) {
  const Rect screen = Rect::around({}, {1920, 1080});
  // A way back in the corner: the title beside it, a count below it.
  const Rect back = Rect::around({-894, 494}, {88, 88});
  const std::array page = {Seen{Rect::around({-780, 494}, {100, 44}), 1, "阵容"},
                           Seen{Rect::around({-800, 364}, {80, 30}), 1, "3/18"},
                           Seen{Rect::around({-500, 100}, {150, 140}), 1, {}}};
  EXPECT_EQ(f_PlaceBeside(back, screen, {300, 100}, page).hidden(page), 0);
  // Nothing is free: pictures are covered, and no text.
  std::vector<Seen> full = {Seen{Rect::around({0, 0}, {1920, 1080}), 0.5F, {}}, page[0], page[1]};
  // The picture is entered with 0.5 and the texts with 1, so a result below 1 allows for the
  // picture but not for a whole text.
  EXPECT_LT(f_PlaceBeside(back, screen, {300, 100}, full).hidden(full), 1);
}

struct GuidanceTest : test::RequestTest {
  using Progress = std::vector<CMsc_SC_NewbieStep>;

  // A new login, with what the server has kept.
  void login(const Progress& progress) {
    // The pools must be new before the push, since progress told later in a login does not move
    // the step.
    Data_Pool::f_InitPool();
    push(SocketCommand::SC_NewbieStep, progress);
  }
  GuidancePool& pool() { return *pools().m_GuidancePool; }
  int step() {
    const GuidanceDT* row = pool().m_GuidanceDT();
    // 0 stands for no step at all.
    return row ? row->iId : 0;
  }
  void answer(SocketCommand command, int32_t result) {
    GameSocket::GetInstance().answer(static_cast<int32_t>(command), result);
    push(SocketCommand::CONTROL_CTG_OperateResult,
         stGameCommandReturn{static_cast<int32_t>(command), result});
  }
};

TEST_F(GuidanceTest, GoesOnWhereThePlayerLeft) {
  // Without progress the tutorial begins at step 1. The -99 is what f_Skip sends: it ends its own
  // group, while a step kept under another number, such as 2012 under 2, still goes on.
  const struct {
    Progress progress;
    int step;
  } cases[] = {{{}, 1},
               {{{1, {9, 1}}}, 9},
               {{{1, {9, 0}}}, 0},  // not the client's
               {{{1, {-99, 1}}}, 0},
               {{{1, {-99, 1}}, {2, {2012, 1}}}, 2012},
               {{{4, {-99, 1}}, {1, {-99, 1}}, {6, {6100, 1}}}, 6100}};
  for (const auto& [progress, expected] : cases) {
    login(progress);
    EXPECT_EQ(step(), expected);
  }
}

TEST_F(GuidanceTest, SavesWhatTheServerHasAgreedTo) {
  login({{1, {7, 1}}});
  const GuidanceDT& recruiting = *pool().m_GuidanceDT();
  // Passing moves the player on at once, from 7 to 8, though the server has agreed to nothing yet.
  pool().f_Pass(recruiting);
  EXPECT_EQ(step(), 8);
  answer(SocketCommand::CS_ShopLotteryBuy, eOR_ParamErr);
  EXPECT_EQ(pool().f_GetUnconfirmed(), &recruiting) << "it is shown again";
  pool().f_Pass(recruiting);
  EXPECT_EQ(step(), 8);
  // The body is 1 in one byte, then 9 and 1 in two bytes each, low byte first. The step sent is 9,
  // although the one being shown is 8.
  EXPECT_EQ(sent([&] { answer(SocketCommand::CS_ShopLotteryBuy, OR_Succeed); }),
            "10013 01-09-00-01-00");
  EXPECT_FALSE(pool().f_GetUnconfirmed());

  // A refusal is no reason to forget it, nor to ask all the time.
  answer(SocketCommand::CS_SetNewbieStep, eOR_ParamErr);
  app.turns(10);
  // Only the second ten seconds are recorded: the request is still repeated by then, and is in
  // them just once.
  EXPECT_EQ(sent([&] { app.turns(10); }), "10013 01-09-00-01-00");
  answer(SocketCommand::CS_SetNewbieStep, OR_Succeed);

  // What is told now is no news.
  push(SocketCommand::SC_NewbieStep, Progress{{1, {2, 1}}});
  EXPECT_EQ(step(), 8);
  // 9D-FF is -99 in two bytes, low byte first.
  EXPECT_EQ(sent([&] { pool().f_Skip(); }), "10013 01-9D-FF-01-00");
  EXPECT_EQ(step(), 0);
}

TEST_F(GuidanceTest, AFightCountsWhenItIsWon) {
  login({{1, {3, 1}}});
  const GuidanceDT& fighting = *pool().m_GuidanceDT();
  pool().f_Pass(fighting);
  // The lost fight leaves the step unconfirmed, and the later win confirms it without another
  // f_Pass.
  push(SocketCommand::SC_DungeonFinish, SC_DungeonFinishInfo{0, 0});
  EXPECT_EQ(pool().f_GetUnconfirmed(), &fighting);
  EXPECT_EQ(sent([&] { push(SocketCommand::SC_DungeonFinish, SC_DungeonFinishInfo{3, 1}); }),
            "10013 01-06-00-01-00");
}

}  // namespace
