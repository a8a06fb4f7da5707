// A whole login: what the local server tells a rich player's client, and what the pools make of it.
#include "net/messages/goods.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/user_data_unit.h"
#include "server/client.h"
#include "server/local_server.h"
#include "support/pools_test.h"

namespace {

using enum SocketCommand;

struct LoginTest : test::PoolsTest {
  // Hands everything that the server says to the pools, up to this command.
  void hear(CommandId last) {
    while (const std::optional<test::Packet> packet = client.receive()) {
      if (findMessage(packet->command, Connection::Game))
        socketOf(packet->command).route(packet->command, packet->body);
      if (packet->command == last) return;
    }
    ADD_FAILURE() << "no " << last;
  }

  server::LocalServer server;
  test::Client client{server.gamePort()};
};

TEST_F(LoginTest, FillsThePools) {
  server.reset(true);
  client.login("tiger");
  client.makeRole("阿虎");
  hear(SC_RoleEnterGame);
  EXPECT_EQ(pools().m_UserData->m_szRoleName(), "阿虎");
  EXPECT_GT(pools().m_UserData->f_GetProperty(eUserAttr_Fame), 10'000);
  const BaseGoodsPool& goods = *pools().m_BaseGoodsPool;
  EXPECT_GT(goods.f_Count(), 30);
  EXPECT_EQ(goods.f_GetAllKnown().size(), goods.f_GetAll().size());
}

}  // namespace
