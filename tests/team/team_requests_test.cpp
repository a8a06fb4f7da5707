// Changes of the line-up, as the server gets them.
#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"
#include "team/battle_form_pool.h"
#include "team/cloth_array_data.h"

namespace {

using TeamRequestsTest = test::RequestTest;

TEST_F(TeamRequestsTest, HaveTheFormOfTheServer) {
  // The id is 5 as eight bytes, lowest byte first. A request is written as its command number and
  // then its bytes in hexadecimal, in the order in which they are sent.
  const std::string id = "05-00-00-00-00-00-00-00";
  EXPECT_EQ(sent([&] { team.f_ChangeTeamCard(eFormationPos_Assist2, 5, {}); }), "10401 02-" + id);
  EXPECT_EQ(sent([&] { team.f_ChangeTeamEquip(eFormationPos_Assist2, 5, eEquipPart_Helmet, {}); }),
            "10402 02-" + id + "-03");
  // The same method serves treasures, but the part decides the command: 10404 here instead of the
  // 10402 for equipment.
  EXPECT_EQ(sent([&] { team.f_ChangeTeamEquip(eFormationPos_Main, 5, eEquipPare_MagicRight, {}); }),
            "10404 00-" + id + "-06");
  EXPECT_EQ(sent([&] { team.f_ChangeReinforce(eReinforcePos_B6, 5, {}); }), "13401 05-" + id);
}

TEST_F(TeamRequestsTest, NewHeroesFindAPlaceInTheFight) {
  const ClothArrayData& array = *pools().m_ClosethArrayData;
  // The same hero may stand in all five places, because only whether a place is taken matters
  // here.
  for (const int position : {0, 1, 2, 3, 4}) place(position, kLeader);
  const auto check = [&] { array.CheckAndCommitClothArray(); };
  check();
  push(SocketCommand::SC_FightPos, SC_ClothArrayInfo{{0, 1, 8, 2, 8, 4}});
  // Place 3 is taken but missing from the order, so it goes to the first 8. Nobody stands in place
  // 5 yet, so the second 8 has to stay.
  EXPECT_EQ(sent(check), "10403 00-01-03-02-08-04")
      << "the first request: nothing was known before";
  answer(SocketCommand::CS_FightPos);
  push(SocketCommand::SC_FightPos, SC_ClothArrayInfo{{0, 1, 3, 2, 8, 4}});
  // All five taken places are in the order now, so this check has nobody to add.
  check();
  place(5, kLeader);
  EXPECT_EQ(sent(check), "10403 00-01-03-02-05-04");
}

TEST_F(TeamRequestsTest, WhatALegionGivesCountsFromTheStart) {
  // The request has no body, so nothing follows the number but the space.
  EXPECT_EQ(sent([&] { push(SocketCommand::SC_RoleEnterGame, basicNode1{}); }), "13052 ");
}

TEST_F(TeamRequestsTest, DestinyIsAskedOnce) {
  BattleFormPool& destiny = *pools().m_BattleFormPool;
  const auto redraws = countRedraws(UIMessageDef::UI_UPDATE_USERINFOR);
  EXPECT_EQ(sent([&] { destiny.f_QueryBattleForm({}); }), "11500 ");
  push(SocketCommand::SC_BattleForm, SC_BattleForm{0});
  int answers = 0;
  // The form is known by now, so the callback runs at once, without waiting for another answer.
  destiny.f_QueryBattleForm({[&] { ++answers; }, {}});
  EXPECT_EQ(answers, 1);
  tick();
  EXPECT_EQ(*redraws, 1);
  push(SocketCommand::CONTROL_CTG_OperateResult,
       stGameCommandReturn{.iCommand = 11500, .iResult = OR_Succeed});
  // When the line is back the form is asked for again, although it was known: what was received
  // before the break is not relied on.
  EXPECT_EQ(sent([] { gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack); }), "11500 ");

  // The first point costs goods, and is open from a level on.
  const auto dots = [] {
    return pools().m_ReddotMessagePool->f_GetNum(EM_ReddotMsgType::BattleForm_CanAct);
  };
  push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{1, 109, 999}});
  // The goods are there, but the player's level is still too low. The dot is counted anew when the
  // form is queried, so the query is repeated after the level has changed.
  destiny.f_QueryBattleForm({});
  EXPECT_EQ(dots(), 0);
  ownHeroes({kLeader}, 80);
  destiny.f_QueryBattleForm({});
  EXPECT_EQ(dots(), 1);
  // A new form counts the dot again by itself, with no query in between.
  push(SocketCommand::SC_BattleForm, SC_BattleForm{100'000});
  EXPECT_EQ(dots(), 0) << "there are no further points";
}

}  // namespace
