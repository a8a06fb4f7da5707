// The patrols: how far lands are, when something happens there, and what the server is told.
#include "challenges/patrol/patrol_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"

namespace {

using enum EM_PatrolState;
using Record = CMsg_SC_PatrolInitNode;
using Event = CMsg_SC_PatrolEventInfoNode;

// Both halves of the friend's id are set, 5 below and 7 above, so a half that is lost or swapped
// shows up in the requests and in the log.
constexpr int64_t kHimself = 100001, kFriend = (int64_t{7} << 32) + 5;
constexpr int kTypeOf8Hours = 12, kPause = 30 * 60;
constexpr int kNow = 1'700'000'000;

// The tests play the server: tell() pushes the state of lands and happen() the events of one land,
// and then the pool is read. The session gets its user id first, because the pool finds the
// player's own lands by it.
struct PatrolTest : test::RequestTest {
  PatrolPool& patrols = *pools().m_PatrolPool;

  PatrolTest() {
    session().m_iUserId = kHimself;
    session().m_szRoleName = "阿虎";
    time(kNow);
  }
  // A 64-bit id travels as two 32-bit values, the lower one first. For kFriend and land 1 this
  // gives 5, 7, 1.
  static std::array<int32_t, 3> headOf(int64_t user, int land = 0) {
    return {static_cast<int32_t>(user), static_cast<int32_t>(user >> 32), land};
  }
  void tell(std::vector<Record> lands, int64_t user = kHimself) {
    push(SocketCommand::SC_PatrolInit,
         messageBody(SocketCommand::SC_PatrolInit, std::span(std::as_const(lands)),
                     {.values = headOf(user), .text = {}}));
  }
  void happen(int land, std::vector<Event> events, int64_t user = kHimself) {
    push(SocketCommand::SC_PatrolEvent,
         messageBody(SocketCommand::SC_PatrolEvent, std::span(std::as_const(events)),
                     {.values = headOf(user, land), .text = {}}));
  }
  // Neither pointer is checked, so the user must have been told of before, and the land must
  // exist.
  PatrolLandNode& land(int id, int64_t user = kHimself) {
    return *patrols.f_GetForId(user)->f_GetPatrolLandNode(id);
  }
  std::vector<EM_PatrolState> states() {
    std::vector<EM_PatrolState> states;
    for (const PatrolLandNode& one : patrols.m_SelfPatrolDt()->m_PatrolLands)
      states.push_back(one.m_State);
    return states;
  }
  static Record patrolled(int land, int since) {
    return {.landId = land, .cardId = 1201, .patrolId = kTypeOf8Hours, .beginTime = since};
  }
};

TEST_F(PatrolTest, AConqueredLandOpensTheNext) {
  EXPECT_EQ(patrols.m_SelfPatrolDt(), nullptr);
  tell({});
  EXPECT_EQ(states(), (std::vector{CanAttack, Lock, Lock, Lock, Lock, Lock}));
  EXPECT_EQ(land(2).m_szUnlockLandName(), "涿郡");
  EXPECT_EQ(land(1).m_szUnlockLandName(), "");
  // The empty message has already made all six lands. Land 99 is not among them and is ignored,
  // while land 2 counts as conquered because there is a record of it, and so opens land 3.
  tell({{.landId = 1}, {.landId = 99}, patrolled(2, kNow)});
  // A message changes just the lands it names: land 2 is not in this one and goes on patrolling.
  tell({{.landId = 1}});
  EXPECT_EQ(states(), (std::vector{CanPatrol, Patroling, CanAttack, Lock, Lock, Lock}));
}

TEST_F(PatrolTest, WhatAPatrolBringsStaysUntilItIsCollected) {
  Record record = patrolled(1, 1000);
  record.isAward = record.isRiot = 1;
  tell({record});
  // While the record has a begin time the hero is on his way, even though isAward is set already.
  EXPECT_EQ(land(1).m_State, Patroling);
  EXPECT_EQ(land(1).m_iEndTime, 1000 + 8 * 3600);
  EXPECT_TRUE(land(1).m_bIsRiot());
  // Index 9 does not follow on the one event in the list and is dropped; index 1 does, and so
  // event 3 comes second.
  happen(1, {{.idx = 0, .eventId = 1}, {.idx = 9, .eventId = 2}, {.idx = 1, .eventId = 3}});
  ASSERT_EQ(land(1).m_EventList.size(), 2);
  EXPECT_EQ(land(1).m_EventList[1].m_iEventId, 3);

  // No begin time but an award means that the hero is back. The riot is over then, though isRiot
  // is still 1 in the record, and the events stay. They go when isAward drops to 0, which is the
  // collecting.
  record.beginTime = 0;
  tell({record});
  EXPECT_EQ(land(1).m_State, GetAward);
  EXPECT_FALSE(land(1).m_bIsRiot());
  EXPECT_EQ(land(1).m_EventList.size(), 2);
  record.isAward = 0;
  tell({record});
  EXPECT_TRUE(land(1).m_EventList.empty());

  // A friend's next patrol begins while nobody looks.
  tell({patrolled(1, 1000)}, kFriend);
  // The begin time jumps from 1000 to 90,000 with no record of a collection between them. The new
  // time alone has to clear the old events, or they would be shown as those of the new patrol.
  happen(1, {{.eventId = 1}}, kFriend);
  tell({patrolled(1, 90'000)}, kFriend);
  EXPECT_TRUE(land(1, kFriend).m_EventList.empty());
}

// Events come every half hour, and the last one when the hero is back.
TEST_F(PatrolTest, EventsAreDueAtTheirTimes) {
  tell({patrolled(1, kNow)});
  const int64_t end = kNow + 8 * 3600;
  // Taken as it is, the gap would be 28,804 seconds, longer than the patrol. It is held to the
  // 28,800 of the whole patrol, and the one to the next event to the 1,800 of a pause.
  EXPECT_EQ(land(1).f_GetTimeGap(kNow - 4), end - kNow) << "the game's time is a little behind";
  EXPECT_EQ(land(1).f_GetEventTimeGap(kNow - 4), kPause);
  // The argument is the seconds left. With 1,800 left 27,000 have passed, which is 15 pauses, so
  // an event is due; one second to either side it is not. The order of these calls matters,
  // because an earlier call decides whether a time was passed over.
  const auto isDue = [&](int64_t left) { return land(1).f_IsEventDue(end - left); };
  EXPECT_FALSE(isDue(2 * kPause - 1));
  EXPECT_FALSE(isDue(kPause + 1));
  EXPECT_TRUE(isDue(kPause));
  EXPECT_FALSE(isDue(kPause - 1));
  EXPECT_FALSE(isDue(1));
  EXPECT_TRUE(isDue(0));
  EXPECT_FALSE(isDue(-1));
  tell({patrolled(1, kNow + 10'000'000)});
  EXPECT_TRUE(land(1).f_IsEventDue(kNow + 10'000'000)) << "he sets out";
  // 1,801 seconds after the start is one past the event. It still counts, because the call before
  // was at the start and the due second lies between the two. The call with one second less than
  // two pauses left had none before it in this patrol and said no.
  EXPECT_TRUE(land(1).f_IsEventDue(kNow + 10'000'001 + kPause)) << "its second was passed over";
}

TEST_F(PatrolTest, TablesWithoutTimesStopNothing) {
  // It is static because the land keeps the pointer after the test body has ended. It has no times
  // set, while the null pointer stands for a type that the tables lack, such as 99.
  static const PatrolTypeDT kind;
  Record record = patrolled(1, kNow);
  record.patrolId = 99;
  tell({record});
  for (const PatrolTypeDT* type : {static_cast<const PatrolTypeDT*>(nullptr), &kind}) {
    land(1).m_PatrolTypeTemplate = type;
    EXPECT_FALSE(land(1).f_IsEventDue(kNow));
    EXPECT_EQ(land(1).f_GetEventTimeGap(kNow), std::nullopt);
  }
}

TEST_F(PatrolTest, TheLogTellsWhatHasHappened) {
  tell({patrolled(1, kNow)});
  pools().m_GeneralPlayerPool->f_AddPlayer(kFriend, {.m_szName = "青衫故人"});
  // Each event is sent with index 0 and takes the place of the one before, so entry 0 is the
  // latest one. Its time, 3,661 seconds, is 01:01:01 in UTC, eight hours behind the log.
  const auto line = [&](Event event) {
    event.uTime = 3600 + 61;  // it is nine o'clock at home
    event.idx = 0;
    happen(1, {event});
    return land(1).m_EventList[0].m_szEventDesc();
  };
  // The last digit of the code tells of the doubling, which the text shows as 2倍, and the tens
  // digit of an award by skill. Of the same 6 sycee the skill brought 3 with code 10, but 2 with
  // code 11.
  const auto find = [&](int code) {
    return line({.eventId = 4, .awardNum = 6, .uParam0 = 0x101, .uParam1 = 7, .uParam2 = code});
  };
  EXPECT_EQ(line({.eventId = 1}), "[FF8830][09:01:01][-] 关羽出发巡逻，预计8小时后归来。");
  EXPECT_EQ(find(0), "[FF8830][09:01:01][-] 关羽剿灭一伙山贼，缴获元宝x6。");
  EXPECT_EQ(find(1), "[FF8830][09:01:01][-] 关羽剿灭一伙山贼，缴获元宝x6(2倍)。");
  EXPECT_EQ(land(1).m_EventList[0].f_GetSkillAward(), 0);
  find(10);
  EXPECT_EQ(land(1).m_EventList[0].f_GetSkillAward(), 3);
  find(11);
  EXPECT_EQ(land(1).m_EventList[0].f_GetSkillAward(), 2);
  const auto helped = [](std::string_view friendName) {
    return formatted("[FF8830][09:01:01][-] 好友{0}赶来相助，平息了暴动，并赠以精力x2。",
                     asWritten(friendName));
  };
  // The helper's id comes in two halves, 5 and 7 for kFriend, whose name is in the player pool.
  // The player's own id fits into the lower half, and his name is that of the session.
  EXPECT_EQ(line({.eventId = 101, .uParam0 = 5, .uParam1 = 7}), helped("青衫故人"));
  EXPECT_EQ(line({.eventId = 101, .uParam0 = static_cast<int>(kHimself)}), helped("阿虎"));
}

TEST_F(PatrolTest, SkillsGrowWithTheHoursOfALand) {
  // Level 9 is above the table and is held to 5, the last level, which is also its own next one.
  // Land 3 is not told of, so its skill is locked.
  tell({{.landId = 1, .lv = 2, .totalHours = 100}, {.landId = 2, .lv = 9}});
  const PatrolSkillNode first(land(1)), second(land(2)), third(land(3));
  EXPECT_EQ(first.m_Template->iLv, 2);
  EXPECT_EQ(first.m_LvUpTemplate->iLv, 3);
  EXPECT_EQ(first.m_iTotalTime, 100);
  EXPECT_EQ(second.m_iLv, 5);
  EXPECT_EQ(second.m_LvUpTemplate->iLv, 5);
  EXPECT_FALSE(second.m_bIsLock);
  EXPECT_TRUE(third.m_bIsLock);
}

TEST_F(PatrolTest, ADotTellsThatAHeroIsBack) {
  const auto dots = [&](const Record& record) {
    tell({record});
    return pools().m_ReddotMessagePool->f_GetNum(EM_ReddotMsgType::PatrolGetAward);
  };
  pools().m_UserData->f_UpdateLeader(f_GetSysOpenLevel(EM_NeedLevel::PatrolLevel), 0);
  EXPECT_EQ(dots(patrolled(1, kNow)), 0);
  // He was due back five seconds ago by the clock, and that is enough for the dot, with isAward
  // still 0.
  EXPECT_EQ(dots(patrolled(1, kNow - 8 * 3600 - 5)), 1) << "the server has not said so yet";
  EXPECT_EQ(dots({.landId = 1}), 0);
  EXPECT_EQ(dots({.landId = 1, .isAward = 1}), 1);
  // Below the level that opens patrols there is no dot, even with an award waiting.
  pools().m_UserData->f_UpdateLeader(1, 0);
  EXPECT_EQ(dots({.landId = 1, .isAward = 1}), 0);
}

TEST_F(PatrolTest, FriendsWhoNeedHelpComeFirst) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  const auto know = [&](int64_t id, int offlineTime) {
    players.f_AddPlayer(id, {})->f_SaveExtrend({.offlineTime = offlineTime});
  };
  const auto order = [&] {
    std::vector<int64_t> ids;
    for (const PatrolFriendInfoPoolDT& one : patrols.m_FriendInfoList()) ids.push_back(one.iId);
    return ids;
  };
  for (const auto& [id, offline] : {std::pair{1, 50}, {2, 0}, {3, 90}, {4, 50}}) know(id, offline);
  // Player 4 leads by the 1 in his last field, with the same offline time as player 1. Then come
  // 2, who is online with time 0, and 3 and 1, the later one to leave first. Player 9 has a 5 but
  // is not in the player pool, and so goes last.
  const std::vector<CMsg_RC_FriendPatrolNode> friends{
      {1, 6, 2, 0}, {9, 6, 2, 5}, {2, 6, 2, 0}, {3, 6, 2, 0}, {4, 6, 2, 1}};
  const Bytes body = messageBody(ChatSocketCommand::RC_FriendsPatrol, std::span(friends));
  push(ChatSocketCommand::RC_FriendsPatrol, body);
  EXPECT_EQ(order(), (std::vector<int64_t>{4, 2, 3, 1, 9})) << "nobody knows who the last one is";
  ChatSocket::GetInstance().route(int32_t(ChatSocketCommand::RC_FriendsPatrol), body);
  EXPECT_EQ(order().size(), 5) << "told on both connections, they are still the same";
}

// Who asks too soon is told at once that all is well; the others hear what became of theirs.
TEST_F(PatrolTest, EventsAreNotAskedForAllTheTime) {
  tell({patrolled(1, kNow), patrolled(2, kNow)});
  happen(1, {{.eventId = 1}});
  std::string heard;
  // The inner lambda copies id and name, since it runs after ask() has returned. A success adds
  // the name to what was heard and a failure adds "!", so the string shows both the outcome and
  // the order.
  const auto ask = [&](int id, const char* name) {
    return [&, id, name] {
      patrols.f_RequestEventByServer(
          *patrols.m_SelfPatrolDt(), land(id),
          {[&heard, name] { heard += name; }, [&heard] { heard += "!"; }});
    };
  };
  const auto answer = [](int code) {
    GameSocket::GetInstance().answer(int32_t(SocketCommand::CS_PatrolEvent), code);
  };
  // Eight zero bytes stand for the player himself, then come land 1 and a last byte with the
  // number of events already known, here 1.
  const std::string request = sent(ask(1, "a"));
  EXPECT_EQ(request, "13302 00-00-00-00-00-00-00-00-01-00-00-00-01");
  ask(2, "b")();
  // Land 1 has just been asked for, so "c" is heard at once and before "a", whose answer is still
  // to come. Land 2 has not been, so "b" has to wait for the server.
  ask(1, "c")();
  EXPECT_EQ(heard, "c");
  answer(OR_Succeed);
  EXPECT_EQ(heard, "ca");
  // The empty action reads what has gone out without asking anew: the request for land 2, with a
  // last byte of 0 as it has no events.
  EXPECT_EQ(sent([] {}), "13302 00-00-00-00-00-00-00-00-02-00-00-00-00");
  answer(eOR_ParamErr);
  EXPECT_EQ(heard, "ca!");
  // Two seconds later land 1 may be asked for again, and since no event was added the bytes are
  // the same.
  time(kNow + 2);
  EXPECT_EQ(sent(ask(1, "a")), request);
}

TEST_F(PatrolTest, Requests) {
  tell({patrolled(1, kNow)}, kFriend);
  tell({patrolled(1, kNow)});
  happen(1, {{.eventId = 1}});
  EXPECT_EQ(sent([&] { patrols.f_PatrolInit(kHimself, {}); }), "13300 00-00-00-00-00-00-00-00");
  EXPECT_EQ(sent([&] { patrols.f_PatrolChallenge(2, {}); }), "13301 02-00-00-00");
  EXPECT_EQ(sent([&] { patrols.f_PatrolBegin(2, 1201, *land(1).m_PatrolTypeTemplate, {}); }),
            "13303 02-00-00-00-B1-04-00-00-0C-00-00-00");
  EXPECT_EQ(sent([&] { patrols.f_PatrolPacify(kFriend, 3, {}); }),
            "13304 05-00-00-00-07-00-00-00-03-00-00-00");
  EXPECT_EQ(sent([&] { patrols.f_PatrolUpgrade(4, {}); }), "13305 04-00-00-00");
  EXPECT_EQ(sent([&] { patrols.f_PatrolAward(4, {}); }), "13306 04-00-00-00");
  // Behind the user comes one byte for each of the six lands with the number of its known events.
  // Only land 1 has one, from the happen() above.
  EXPECT_EQ(sent([&] { patrols.f_PatrolEventEx(*patrols.m_SelfPatrolDt(), {}); }),
            "13308 00-00-00-00-00-00-00-00-01-00-00-00-00-00");
}

}  // namespace
