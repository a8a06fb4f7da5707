// The player's legion: what he is told of it, what he asks, and how he loses it.
#include "legion/legion_infor.h"

#include "legion/legion_player_pool.h"
#include "legion/legion_skill_pool.h"
#include "legion/packets/legion_red_packet_pool.h"
#include "legion/skills/legion_skill_limits.h"
#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"
#include "support/tips_test.h"

namespace {

using Command = LegionSocketCmd;

constexpr int64_t kHimself = 100001, kLegion = 7;
constexpr int kNow = 1'700'000'000;

struct LegionTest : test::RequestTest {
  LegionInfor& legions = *pools().m_LegionInfor;
  LegionPlayerPool& players = *pools().m_LegionPlayerPool;
  LegionRedPacketPool& packets = *pools().m_LegionRedPacketPool;

  LegionTest() {
    session().m_iUserId = kHimself;
    time(kNow);
  }
  template <class Record>
  void tell(Command command, const std::vector<Record>& records, const BodyExtras& extras) {
    push(command, messageBody(command, std::span(records), extras));
  }
  // The third value of the message says what happens to the ids: Start gives a list, Gained and
  // Removed change it. The first two values stay 0 here.
  void tellIds(Command list, EM_Change change, const std::vector<CMsg_LongNode>& ids) {
    tell(list, ids, {.values = {0, 0, static_cast<int32_t>(change)}, .text = {}});
  }
  // Legion 0 means that he belongs to none, which is how the tests take his legion away.
  void belong(int64_t legion, EM_LegionPostionEnum post = eLegion_Normal) {
    push(Command::SC_UserLegionInit,
         CMsg_GTC_UserLegionInit{.legionId = legion, .pos = static_cast<uint8_t>(post)});
  }
  // The text holds name, manifesto and notice in this order, parted by #, so by default the notice
  // is "在".
  void tellLegion(const CMsg_RTC_LegionInfo& legion, std::string_view text = "青龙#来#在") {
    tell(Command::RC_LegionInfo, std::vector{legion}, {.values = {}, .text = text});
  }
  // Battle power is kept with the general player and the post with the legion's member, so two
  // pools have to be filled before a member can be sorted.
  void know(int64_t id, EM_LegionPostionEnum post, int power, int today = 0) {
    pools().m_GeneralPlayerPool->f_AddPlayer(id, {})->f_SaveExtrend({.iBattlePower = power});
    push(Command::RC_UserLegion, CMsg_RTC_UserLegion{.userId = id,
                                                     .legionId = kLegion,
                                                     .uPos = static_cast<uint8_t>(post),
                                                     .todayContri = today});
  }
  // Ends a request that is under way. Records pushed before this call belong to the request, so
  // the order of push and answer matters in the tests below.
  static void answer(BaseSocket& socket, Command command, int code = OR_Succeed) {
    socket.answer(static_cast<int32_t>(command), code);
  }
  template <class Ref>
  static std::vector<int64_t> idsOf(const std::vector<Ref>& records) {
    std::vector<int64_t> ids;
    for (const Ref& record : records) ids.push_back(record->iId());
    return ids;
  }
};

TEST_F(LegionTest, TextsOfALegionMayBeShortOrHoldTheirMark) {
  const auto read = [&](std::string_view text) {
    LegionInfoPoolDT legion;
    legion.f_UpdateInfo({}, text);
    return std::vector{legion.LegionName, legion.Manifesto, legion.Notice};
  };
  using Texts = std::vector<std::string>;
  EXPECT_EQ(read("青龙#来#在"), (Texts{"青龙", "来", "在"}));
  EXPECT_EQ(read("青龙"), (Texts{"青龙", "", ""}));
  EXPECT_EQ(read(""), (Texts{"", "", ""}));
  // The length is given because the text holds zero bytes, at which a plain C string would end.
  // Zeros at the end of a part are cut off, and only the first two marks divide: the third part
  // keeps its own # and reads "1#".
  EXPECT_EQ(read(std::string_view("青龙\0#来\0#1#\0\0", 16)), (Texts{"青龙", "来", "1#"}));
}

TEST_F(LegionTest, PostsDecideWhoMayDoWhat) {
  using enum EM_LegionOperateType;
  const auto may = [](EM_LegionOperateType what, EM_LegionPostionEnum post) {
    return LegionTool::f_IsEnoughPermission(what, false, post);
  };
  for (const auto what : {ApplicantList, AcceptApplicant, DisacceptApplicant, SetNotice,
                          SetManifesto, OpenOrUpSkill, LegionBattleSignUp})
    EXPECT_TRUE(may(what, eLegion_Deputy) && !may(what, eLegion_Normal)) << int(what);
  for (const auto what : {DissolveLegion, SetResetDungeonChapter, LevelUpLegion})
    EXPECT_TRUE(may(what, eLegion_Chief) && !may(what, eLegion_Deputy)) << int(what);
  // For an operation without a rule of its own the client does not stand in the way, even for a
  // normal member.
  EXPECT_TRUE(may(static_cast<EM_LegionOperateType>(12), eLegion_Normal)) << "the server decides";
  belong(kLegion);
  // eLegion_NONE is replaced by the player's own post, here eLegion_Normal from the line before,
  // and that one may not set a notice.
  EXPECT_FALSE(may(SetNotice, eLegion_NONE)) << "that is the player himself";
}

TEST_F(LegionTest, WhatTheTablesDoNotKnowCountsAsNothing) {
  EXPECT_EQ(LegionTool::f_GetLvUpExpValue(1), 1500);
  EXPECT_EQ(LegionTool::f_GetLvUpExpValue(10), 0);
  EXPECT_EQ(LegionTool::f_GetMemberLimit(99), 0);
  EXPECT_EQ(LegionTool::f_GetPosDesc(4), "暂无职位");
  EXPECT_EQ(LegionTool::f_GetPosFlagName(7), "Icon_NormalFlag");
  EXPECT_EQ(LegionTool::f_GetBuyDungeonTimesSyceeCost(0, 1), 10);
  EXPECT_EQ(LegionTool::f_GetBuyDungeonTimesSyceeCost(2, 3), 120);
  EXPECT_EQ(LegionTool::f_GetBuyBattleTimesSyceeCost(5, 0), 0);
  // The limit after level 0 differs by skill: the first one needs legion level 1, the third level
  // 2. Where no further limit exists the result is empty, so callers have to check it before they
  // read iLegionLv.
  EXPECT_EQ(f_GetNextSkillLimit(1, 0)->iLegionLv, 1);
  EXPECT_EQ(f_GetNextSkillLimit(3, 0)->iLegionLv, 2);
  EXPECT_FALSE(f_GetNextSkillLimit(1, 20));
  EXPECT_FALSE(f_GetNextSkillLimit(10, 0));
}

TEST_F(LegionTest, AManifestoTellsWhomALegionTakes) {
  // The number counts only directly before "级以上", wherever that stands in the text. Without digits
  // the level is 0, and so it is for 99999999999, which does not fit into an int.
  const std::pair<const char*, int> cases[] = {
      {"30级以上的将军请进", 30}, {"请30级以上的进", 30}, {"欢迎", 0}, {"级以上", 0}, {"", 0},
      {"99999999999级以上", 0}};
  for (const auto& [manifesto, level] : cases)
    EXPECT_EQ(LegionTool::f_GetLeastLevel(manifesto), level) << manifesto;
}

// Two pages of the list; a legion that comes again stays where it is.
TEST_F(LegionTest, TheListGrowsByFullPagesAndLastsHalfAMinute) {
  std::string heard;
  // Collects the answers in one string: "new" when the callback is told that the list is new,
  // otherwise the result code, which is 0 for success.
  const auto hear = [&](int code, bool isNew) { heard += isNew ? "new" : std::to_string(code); };
  // A page is a run of pushed legions closed by the answer. Smaller ids get a later foundTime, and
  // odd ids level 1 against 0 for even ones, so that the sorting below has something to decide.
  const auto sendPage = [&](int first, int count) {
    for (int id = first; id < first + count; ++id)
      tellLegion({.id = id, .foundTime = 100 - id, .lv = static_cast<uint8_t>(id % 2)});
    answer(ChatSocket::GetInstance(), Command::CR_LegionInfo);
  };
  auto& list = legions.f_GetLegionList();
  list.f_First({hear});
  sendPage(1, 10);
  EXPECT_EQ(heard, "new");
  // It comes while no page is awaited, so it can be found by its id but must not be counted in the
  // list.
  tellLegion({.id = 50});  // of a ranking
  list.f_Next({hear});
  // Legion 10 comes a second time: 10 + 3 records make 12 entries. Three are less than a full
  // page, which is how the list knows that nothing follows.
  sendPage(10, 3);
  EXPECT_EQ(list.f_GetAll().size(), 12U);
  EXPECT_FALSE(list.f_HasMore());
  EXPECT_TRUE(legions.f_LegionSerch(50));
  EXPECT_FALSE(legions.f_LegionSerch(51));

  tellIds(Command::SC_LegionApplyList, EM_Change::Start, {{4}, {6}});
  // Id 99 was never applied for; removing it must change nothing, so 2 - 1 = 1 application is
  // left.
  tellIds(Command::SC_LegionApplyList, EM_Change::Removed, {{6}, {99}});
  EXPECT_EQ(legions.m_iSelfApplyLegionNum(), 1);
  legions.f_SortLegionList();
  // Legion 4 leads because he has applied there. Then level 1 comes before level 0, and within a
  // level the smaller foundTime first: 11 has 89 and stands before 9 with 91. Legion 6 is back
  // among the others, as its application was removed.
  EXPECT_EQ(idsOf(list.f_GetAll()), (std::vector<int64_t>{4, 11, 9, 7, 5, 3, 1, 12, 10, 8, 6, 2}));
  // At 30 seconds the list is still good and f_First answers at once with 0, after the 0 of
  // f_Next. One second later it is emptied and has to be asked for again.
  time(kNow + 30);
  list.f_First({hear});
  EXPECT_EQ(heard, "new00");
  time(kNow + 31);
  list.f_First({hear});
  EXPECT_TRUE(list.f_GetAll().empty());
}

using LegionTipsTest = test::WithTips<LegionTest>;

TEST_F(LegionTipsTest, ARefusalIsToldButNotToWhoIsTakenThere) {
  // The tip does not come with the message but some time later, so the clock has to run past that
  // delay before each check.
  constexpr double kSettled = 0.6;
  tellIds(Command::SC_LegionApplyList, EM_Change::Start, {{6}, {kLegion}});
  tellIds(Command::SC_LegionApplyList, EM_Change::Removed, {{6}});
  app.turn(kSettled);
  EXPECT_EQ(tip(), "军团婉拒了你的申请");
  // Being accepted also removes the application, and the membership is told only afterwards. Were
  // the tip shown at once, he would read of a refusal by the legion that has just taken him.
  tellIds(Command::SC_LegionApplyList, EM_Change::Removed, {{kLegion}});
  belong(kLegion);
  app.turn(kSettled);
  EXPECT_EQ(tip(), "");
}

TEST_F(LegionTest, MembersStandByTheirPostsAndPower) {
  std::string heard;
  // Both callbacks wait for the same list; the single answer below has to call them both, in the
  // order in which they were handed in.
  players.f_ExecuteAfterLegionMemInit({[&] { heard += "a"; }, {}});
  players.f_ExecuteAfterLegionMemInit({[&] { heard += "b"; }, {}});
  for (const auto& [id, post, power, today] : {std::tuple(1, eLegion_Normal, 90, 0),
                                               {2, eLegion_Deputy, 50, 20},
                                               {3, eLegion_Chief, 10, 5},
                                               {4, eLegion_Normal, 95, 0}})
    know(id, post, power, today);
  tellIds(Command::RC_LegionMemInit, EM_Change::Start, {{1}, {2}, {3}, {4}, {5}, {kHimself}});
  answer(ChatSocket::GetInstance(), Command::CR_LegionMemInit);
  EXPECT_EQ(heard, "ab");
  EXPECT_EQ(players.f_GetAll().at(1)->PlayerInfo().m_szName, "") << "nobody knows him yet";
  // The player himself comes first, then 5, whose post was never told, then chief 3 and deputy 2.
  // Of the two normal members, 4 with power 95 stands before 1 with 90.
  EXPECT_EQ(idsOf(players.f_GetAll()), (std::vector<int64_t>{kHimself, 5, 3, 2, 4, 1}));
  // Members 2 and 3 have given 20 and 5 today; those with 0 do not count.
  EXPECT_EQ(players.m_iTodayContriMemberNum(), 2);

  EXPECT_EQ(players.m_iDeputyNum(), 1);
  // The same news twice must not count twice: member 4 becomes one more deputy, so 1 turns into 2
  // and not 3.
  for (int time = 0; time < 2; ++time) know(4, eLegion_Deputy, 95);
  EXPECT_EQ(players.m_iDeputyNum(), 2);
  // A member who leaves has to be taken out of the count of deputies as well.
  tellIds(Command::RC_LegionMemInit, EM_Change::Removed, {{2}});
  EXPECT_EQ(players.m_iDeputyNum(), 1);
  // A forced broadcast reaches its listeners at once, so no tick is needed before the
  // contributions of the day are seen to be gone.
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(players.m_iTodayContriMemberNum(), 0);
}

// A server may need several packets for one list.
TEST_F(LegionTest, MembersMayComeInParts) {
  players.f_ExecuteAfterLegionMemInit({});
  tellIds(Command::RC_LegionMemInit, EM_Change::Start, {{1}, {2}});
  // While the request is unanswered, a further Start adds to the list instead of replacing it: 2 +
  // 1 = 3. The answer alone ends the list.
  tellIds(Command::RC_LegionMemInit, EM_Change::Start, {{3}});
  EXPECT_EQ(players.m_iMemberNum(), 3);
  answer(ChatSocket::GetInstance(), Command::CR_LegionMemInit);
}

TEST_F(LegionTest, OnlyThoseWhoDecideHaveADotForApplicants) {
  constexpr auto kDot = EM_ReddotMsgType::LegionApplicantList;
  belong(kLegion, eLegion_Deputy);
  tellIds(Command::RC_LegionApplicantList, EM_Change::Start, {{1}, {2}});
  // Applicant 2 is already in the list and is not counted again, so two and two make 3.
  tellIds(Command::RC_LegionApplicantList, EM_Change::Gained, {{2}, {3}});
  EXPECT_EQ(dots(kDot), 3);
  tellIds(Command::RC_LegionApplicantList, EM_Change::Removed, {{1}});
  EXPECT_EQ(dots(kDot), 2);
  // The applicants are still known, but his new post may not decide on them, so the dot has to
  // follow the post and not only the list.
  belong(kLegion, eLegion_Normal);
  EXPECT_EQ(dots(kDot), 0);
}

// Whatever belongs to a legion is gone with it, but for what the player has learned there.
TEST_F(LegionTest, HeLosesItAndIsToldHow) {
  // Takes the legion away, lets one tick pass so that the loss is dealt with, and then fetches its
  // reason. Without a loss, as with belong(0) further down, the reason is empty.
  const auto lose = [&] {
    belong(0, eLegion_NONE);
    tick();
    return players.f_TakeOutType();
  };
  // A reference into the pool, not a copy: the checks below see what later messages do to the same
  // skill.
  const auto& skill = *pools().m_LegionSkillPool->f_GetAll().front();
  belong(0);
  tick();
  EXPECT_FALSE(players.f_TakeOutType()) << "he had none";

  belong(kLegion, eLegion_Chief);
  tellLegion({.id = kLegion, .lv = 3});
  tellIds(Command::RC_LegionMemInit, EM_Change::Start, {{1}});
  tellIds(Command::RC_LegionApplicantList, EM_Change::Gained, {{2}});
  push(Command::SC_LegionSkillInfo, SC_LegionLimitSkillInfo{{5}});
  tell(Command::SC_LegionSkillLv, std::vector<SC_LegionPersionSkillInfo>{{1, 4}}, {});
  EXPECT_EQ(legions.f_getUserLegion()->LegionName, "青龙");
  EXPECT_EQ(skill.m_SkillLevelMax, 5);
  // He has not asked to quit, so the loss can only mean that the legion was dissolved.
  EXPECT_EQ(lose(), EM_LegionOutType::Dissolve);
  EXPECT_EQ(legions.f_getUserLegion()->Lv, 0);
  EXPECT_EQ(players.m_iMemberNum() + players.f_GetApplicantList().size(), 0);
  // The limit of 5 came from the legion and goes with it, while the level of 4 is his own and
  // stays.
  EXPECT_EQ(skill.m_SkillLevelMax, 0);
  EXPECT_EQ(skill.m_SkillLevel, 4);

  // A refusal does not colour what happens later; an answer that was lost does.
  GameSocket& game = GameSocket::GetInstance();
  // After a refusal he is still a member, so a later loss has nothing to do with his request.
  // After a lost connection the server may well have carried it out, so the loss counts as his
  // quitting.
  for (const auto& [code, type] : {std::pair(int{eOR_ParamErr}, EM_LegionOutType::Dissolve),
                                   {int{OR_Error_Disconnect}, EM_LegionOutType::Quit}}) {
    belong(kLegion);
    players.f_LegionQuit({});
    answer(game, Command::CS_LegionQuit, code);
    EXPECT_EQ(lose(), type);
  }
  // The loss may also arrive before the answer to the request; a request still under way is enough
  // to make it a Quit.
  belong(kLegion);
  players.f_LegionQuit({});
  EXPECT_EQ(lose(), EM_LegionOutType::Quit);
}

TEST_F(LegionTest, ATextCountsOnceTheServerHasTakenIt) {
  belong(kLegion, eLegion_Chief);
  tellLegion({.id = kLegion});
  // Sends a new notice, answers with the given code and returns what the client then holds. The
  // refused one comes first, so that "在" from tellLegion is still there to be kept.
  const auto write = [&](int code) {
    legions.f_LegionNotice("新", {});
    answer(GameSocket::GetInstance(), Command::CS_Notice, code);
    return legions.f_getUserLegion()->Notice;
  };
  EXPECT_EQ(write(eOR_LegionRankLimit), "在");
  EXPECT_EQ(write(OR_Succeed), "新");
}

TEST_F(LegionTest, OfferingsAndTheirChests) {
  belong(kLegion);
  push(Command::SC_LegionInit, SC_LegionInit{.uSacrifice = 40, .level = 2, .exp = 900});
  EXPECT_EQ(legions.m_iSacrifice(), 40);
  EXPECT_EQ(legions.f_getUserLegion()->Exp, 900);
  // The flags are decimal digits and not bits, the first of four standing for box 1: 1010 gives
  // boxes 1 and 3, while 1 is read as 0001 and gives box 4. Box 5 has no digit and is never taken.
  const auto taken = [&](int16_t flags) {
    push(Command::SC_UserLegionInit,
         CMsg_GTC_UserLegionInit{.legionId = kLegion, .SacrificeAward = flags});
    std::vector<int> boxes;
    for (int box = 1; box <= 5; ++box)
      if (legions.f_IsBoxTaken(box)) boxes.push_back(box);
    return boxes;
  };
  EXPECT_EQ(taken(0), (std::vector<int>{}));
  EXPECT_EQ(taken(1), (std::vector<int>{4}));
  EXPECT_EQ(taken(1010), (std::vector<int>{1, 3}));
}

TEST_F(LegionTest, RedPacketsThatAreOpenComeFirst) {
  constexpr auto kDot = EM_ReddotMsgType::LegionRedPacket;
  const std::vector<SC_LegionRedPacketInfo> told = {
      {.id = 1, .type = 1, .proc = 3, .hasGet = 50, .isGet = 1},
      {.id = 2, .type = 1, .proc = 10, .hasGet = 150},
      {.id = 3, .type = 2, .proc = 1, .hasGet = 30},
      {.id = 4, .type = 3},
      {.id = 5, .type = 9}};  // of a later version
  // The second value tells how many packets he may still take today, and it decides about the dots
  // along with the packets themselves.
  const auto tellPackets = [&](int left) {
    tell(Command::SC_LegionRedPacketInfo, told, {.values = {2, left, 0}, .text = {}});
  };
  // Sent twice, the list has to stay at five packets and the dots at 2.
  for (int time = 0; time < 2; ++time) tellPackets(1);
  // Packets 3 and 4 lead and make the 2 dots. Packet 1, which he has already taken, goes to the
  // end, and 5 with its unknown type is kept without harm.
  EXPECT_EQ(idsOf(packets.f_GetAll()), (std::vector<int64_t>{3, 4, 2, 5, 1}));
  EXPECT_EQ(dots(kDot), 2);
  // The packets are the same, but with nothing left to take a dot would lead him nowhere.
  tellPackets(0);
  EXPECT_EQ(dots(kDot), 0);

  const std::vector<SC_LegionRedPacketRank> ranks = {{5, 200}, {6, 500}, {9, 200}};
  tell(Command::RC_LegionRankList, ranks, {});
  // The greatest sum comes first; of the two with 200 the larger id, 9, stands before 5.
  EXPECT_EQ(idsOf(packets.listBlissRank()), (std::vector<int64_t>{6, 9, 5}));
  EXPECT_EQ(packets.m_MySendSyceeCount(), 0);
}

// Each string is the number of the command and then its body in hex, byte by byte. Numbers stand
// with their lowest byte first, so legion 5 is 05 and seven zeros.
TEST_F(LegionTest, Requests) {
  EXPECT_EQ(sent([&] { legions.f_LegionApply(5, {}); }), "13012 05-00-00-00-00-00-00-00");
  EXPECT_EQ(sent([&] { legions.f_LegionUpLv({}); }), "13040 01-00-00-00");
  EXPECT_EQ(sent([&] { legions.f_SendSacrifice(2, {}); }), "13041 02");
  EXPECT_EQ(sent([&] { legions.f_SendGetBox(4, {}); }), "13042 04");
  // 201 is C9 in hex, then comes the 0, then "AB" as 41-42. The name has a fixed width, so zeros
  // fill the rest.
  EXPECT_EQ(sent([&] { legions.f_LegionFound(201, 0, "AB", {}); }),
            "13010 C9-00-41-42-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00");
  EXPECT_EQ(sent([&] { players.f_LegionRespond(5, true, {}); }),
            "13014 05-00-00-00-00-00-00-00-01");
  EXPECT_EQ(sent([&] { packets.f_SendRedPacket(EM_RedPacket::Packet500, {}); }), "13070 02");
}

}  // namespace
