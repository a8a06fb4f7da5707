// A whole login: what the local server tells a rich player's client, and what the pools make of it.
#include "cards/card_pool.h"
#include "playerdata/achievement.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/user_data_unit.h"
#include "server/client.h"
#include "server/local_server.h"
#include "support/pools_test.h"
#include "team/battle_form_pool.h"
#include "team/team_pool.h"

namespace {

using enum SocketCommand;

// Runs a client against a local server and passes its packets through the same sockets and routes
// that feed the pools. The constructor logs in, makes a role and listens until the game is
// entered, so each test begins with filled pools. After that a test sends requests with ask, which
// listens up to the operation's result, and then reads the pools. Pushes and ticks can be mixed
// in, since the fixture is also a PoolsTest.
struct LoginTest : test::PoolsTest {
  // Hands everything that the server says to the pools, up to this command.
  void hear(CommandId last) {
    // An empty packet ends the wait. The failure noted below does not stop the test, so later
    // checks may fail as a consequence.
    while (const std::optional<test::Packet> packet = client.receive()) {
      // Commands that are no message of the game connection are not routed, but they can still end
      // the wait.
      if (findMessage(packet->command, Connection::Game))
        socketOf(packet->command).route(packet->command, packet->body);
      if (packet->command == last) return;
    }
    ADD_FAILURE() << "no " << last;
  }

  LoginTest() {
    // The realm has to be rich before the role is made in it, as the tests count on a full line-up
    // and many goods.
    server.with([](server::Inside inside) { inside.realm.isRich = true; });
    client.login("tiger");
    client.makeRole("阿虎");
    hear(SC_RoleEnterGame);
  }

  template <class... Fields>
  void ask(CommandId command, const Fields&... fields) {
    // The fields go into the buffer in the order of the arguments and with their own types, which
    // is why callers spell out uint8_t and int64_t.
    CreateSocketBuf request;
    (request.f_Add(fields), ...);
    client.send(command, request);
    // The result's value is not checked, so a refused request returns just like a granted one.
    // What the server sent ahead of the result is in the pools by then.
    hear(CONTROL_CTG_OperateResult);
  }

  // Declared before the client, whose initializer needs the port; members are destroyed in
  // reverse, so the client goes before its server.
  server::LocalServer server;
  test::Client client{server.gamePort()};
};

TEST_F(LoginTest, FillsThePools) {
  EXPECT_EQ(pools().m_UserData->m_szRoleName(), "阿虎");
  EXPECT_GT(pools().m_UserData->f_GetProperty(eUserAttr_Fame), 10'000);
  const BaseGoodsPool& goods = *pools().m_BaseGoodsPool;
  EXPECT_GT(goods.f_Count(), 30);
  // Goods of a kind that the tables lack are counted but not known, so equal sizes mean that each
  // kind was found.
  EXPECT_EQ(goods.f_GetAllKnown().size(), goods.f_GetAll().size());
  // The text says that no handler was found for a command; its absence shows that the login's
  // messages were all taken.
  EXPECT_EQ(log.count("未找到对应的处理方法"), 0);
}

TEST_F(LoginTest, TheLineUpFollowsWhatThePlayerDoes) {
  TeamPool& team = *pools().m_TeamPool;
  EXPECT_EQ(team.f_GetCards().size(), 6U);
  // Six cards with four pieces each make 24, and two treasures each make 12.
  EXPECT_EQ(team.f_GetEquips().size(), 24U);
  EXPECT_EQ(team.f_GetTreasures().size(), 12U);
  const int power = team.f_GetTotalBattlePower();
  EXPECT_GT(power, 100'000);

  const uint8_t place = eFormationPos_Assist2;
  const auto spare = pools().m_CardPool->f_GetForData1(1300);
  // An id of zero empties the slot, so one piece fewer is worn and the power falls.
  ask(CS_FormationChangeEquip, place, int64_t{0}, uint8_t{eEquipPart_Weapon});
  EXPECT_EQ(team.f_GetEquips().size(), 23U);
  EXPECT_LT(team.f_GetTotalBattlePower(), power);
  ask(CS_FormationChangeTreasure, place, int64_t{0}, uint8_t{eEquipPare_MagicRight});
  EXPECT_EQ(team.f_GetTreasures().size(), 11U);
  ask(CS_ReinforceFight, uint8_t{eReinforcePos_B3}, spare->iId());
  EXPECT_EQ(team.dicReinforceCardId()[eReinforcePos_B3], spare);
  // The spare card stands among the reinforcements now, so the server does not let it into the
  // line-up as well.
  ask(CS_FormationChangeCard, place, spare->iId());
  EXPECT_NE(team.f_GetFormationPosCardPoolDT(eFormationPos_Assist2), spare) << "he reinforces";
  // Once the reinforcement slot is emptied, the same request as before goes through.
  ask(CS_ReinforceFight, uint8_t{eReinforcePos_B3}, int64_t{0});
  ask(CS_FormationChangeCard, place, spare->iId());
  EXPECT_EQ(team.f_GetFormationPosCardPoolDT(eFormationPos_Assist2), spare);

  const BattleFormPool& destiny = *pools().m_BattleFormPool;
  ask(CS_QueryBattleFormation);
  ask(CS_BattleFormation);
  EXPECT_EQ(destiny.iDestinyProgress(), 1);
}

TEST_F(LoginTest, ManyChangesCostOneRedrawAndNoNewSum) {
  TeamPool& team = *pools().m_TeamPool;
  tick();
  const int power = team.f_GetTotalBattlePower();
  EXPECT_GT(power, 100'000);
  // Work left over from the login is done before the counters below are attached, or it would be
  // counted with the changes.
  tick();
  int sums = 0;
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, [&](const Arg& data) {
    const auto progress = data.object<AchievementProgress>();
    // Progress is reported for other conditions too; the comparison adds one for power and zero
    // for the rest.
    sums += progress->condition == EM_AchievementTaskCondition::eAchv_Power;
  });
  const auto redraws = countRedraws(UIMessageDef::UI_UPDATE_USERINFOR);
  std::vector<struct SC_UserAttr> ten;
  // Ten records for the attributes 7 to 16, sent in one message.
  for (uint8_t which = 7; which < 17; ++which) ten.push_back({which, 100});
  push(SC_UserAttr, ten);
  tick();
  EXPECT_EQ(team.f_GetTotalBattlePower(), power);
  tick();
  EXPECT_EQ(*redraws, 1);
  EXPECT_EQ(sums, 0);
}

TEST_F(LoginTest, GoodsDoWhatTheySay) {
  staticValue().m_curScene = EM_Scene::GameMain;
  const BaseGoodsPool& goods = *pools().m_BaseGoodsPool;
  const auto use = [&](int kind, int count, int choice) {
    ask(CS_UseItem, goods.f_GetForData5(kind)->iId(), count, choice);
  };
  const int energy = pools().m_UserData->f_GetProperty(eUserAttr_Energy);
  const int pills = goods.f_GetHaveNumByTemplate(200);
  use(200, 2, 0);
  EXPECT_EQ(goods.f_GetHaveNumByTemplate(200), pills - 2);
  EXPECT_EQ(pools().m_UserData->f_GetProperty(eUserAttr_Energy), energy + 2 * 25);
  // A box of one's choice, and one that holds five things.
  const AwardPool& awards = *pools().m_AwardPool;
  // The third argument picks from the box, and here it leads to the card 1103.
  use(313, 1, 2);
  EXPECT_EQ(awards.f_GetAwardPoolDTByType(EM_AwardSource::eAward_UseItem),
            (AwardList{{EM_ResourceType::Card, 1103, 1}}));
  use(301, 1, 0);
  // Five and not six: the card from the box before is no longer in the list, which holds what the
  // latest use gave.
  EXPECT_EQ(awards.f_GetAwardPoolDTByType(EM_AwardSource::eAward_UseItem).size(), 5U);
}

}  // namespace
