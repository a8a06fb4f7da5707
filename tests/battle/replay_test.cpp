// Fights that are replayed from records written by hand.
#include "assembly/ui_profab_pool.h"
#include "framework/ui/ui_manage.h"
#include "support/fight_test.h"
#include "tables/prefs/local_data_manager.h"

namespace {

using test::FightRecord;

// Two heroes, who face each other in front.
constexpr int kOwn = 1, kEnemy = 2;
constexpr int kGuanYu = 1201, kZhangFei = 1202;

// A test writes its turns into fight, calls play() and lets time pass in small steps. Meanwhile
// turns gathers the number of each turn that begins, so "12" means that the second is running, and
// ends counts how often the fight has been reported as over.
struct ReplayTest : test::FightTest {
  FightRecord fight = [] {
    FightRecord made;
    made.roles[0] = {kOwn, 0, kGuanYu, 0, 1000, 0};
    made.roles[6] = {kEnemy, 1, kZhangFei, 0, 1000, 0};
    return made;
  }();

  // An attack by one of the two, at the other; slot 2 is a great skill, 3 a joint one.
  static FightRecord::Attack attack(int64_t by, std::vector<stBeAttackInfor> hits, int slot = 1) {
    // The skill is made from hero and slot: 1201 with slot 3 gives 120113, and 1202 with slot 1
    // gives 120211.
    const int skill = (by == kOwn ? kGuanYu : kZhangFei) * 100 + 10 + slot;
    return {{by, skill, by == kOwn ? eStay_BeforeB : eStay_BeforeA, 1}, std::move(hits)};
  }
  // Clears what the last fight has left, because some tests play several in a row. The record is
  // sent before the scene is entered, so the fight need not wait for it.
  void play() {
    turns = "";
    ends = 0;
    receive(fight);
    enter();
  }
  // Waits for exactly this text, so it has to be called before a later turn begins: once turns
  // reads "123", waiting for "12" would never end.
  void untilTurn(std::string_view all) {  // "12" = the second one has begun
    while (turns != all) pass(0.1);
  }
  // For fighters who are still on the field; unit() gives an empty handle for one who has gone.
  static int64_t hp(int64_t id) { return unit(id)->m_RoleControlDT().m_iHp; }
  static float alpha(int64_t id) { return unit(id)->node().get<Widget>()->alpha(); }
  static void skip() { uiEvents().f_Broadcast(UIMessageDef::UI_SHOWLASTTURN); }
};

TEST_F(ReplayTest, PlaysAFightFromItsStartToItsEnd) {
  fight.turns = {{attack(kOwn, {{kEnemy, 0, -400}}), attack(kEnemy, {{kOwn, 0, -100}})},
                 {attack(kOwn, {{kEnemy, eHit_Fatal, -700}})}};
  // Enters before there is a record, the other way round than play().
  enter();
  pass(5);
  EXPECT_EQ(turns, "");  // the record may come late
  receive(fight);
  pass(1.2);
  EXPECT_LT(unit(kOwn)->node().worldPosition().x, 0);
  EXPECT_GT(unit(kEnemy)->node().worldPosition().x, 0);
  pass(5);
  // 1000 less the 400 of the first attack; the blow of 700 belongs to the second turn.
  EXPECT_EQ(hp(kEnemy), 600);
  playToItsEnd();
  EXPECT_EQ(turns, "12");
  // Long enough for a second report of the end to show itself, if there were one.
  pass(20);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(unit(kOwn)->node().active()) << "the winner is still there";
  // The record is used up with its fight, so that the next fight waits for its own.
  EXPECT_FALSE(pools().m_BattleDataPool->f_CheckIsLoadSuc());
}

TEST_F(ReplayTest, EndsWhateverTheServerSends) {
  // Nothing, nobody, a record of which nothing can be read.
  enter();
  // Without any record the fight waits for a while, as one may come late, but gives up within 20
  // seconds.
  EXPECT_LT(playToItsEnd(), 20);
  fight.roles = {};
  fight.turns = {{attack(kOwn, {{kEnemy, 0, -1}})}};
  play();
  playToItsEnd();
  // Cleared by hand, because play() is not used for a record that is pushed as raw bytes.
  ends = 0;
  push(SocketCommand::SC_FightRet, FightRecord::message(Bytes(CreateAttackBuf::kLeastSize, 1)));
  enter();
  // An unreadable record is an answer, so there is nothing to wait for and the end comes within a
  // second.
  EXPECT_LT(playToItsEnd(), 1);
}

TEST_F(ReplayTest, GoesOnWithoutThoseWhoAreMissing) {
  fight.roles[1] = {3, 0, kGuanYu, 6, 1000, 0};   // no such place
  fight.roles[2] = {4, 0, 999999, 2, 1000, 0};    // no such hero
  fight.roles[3] = {kOwn, 0, kGuanYu, 3, 10, 0};  // no id of his own
  // An attack without hits by an id that has no fighter on the field: 3 and 4 could not be placed,
  // and 99 is in no role at all.
  const auto nobody = [](int64_t id) { return FightRecord::Attack{{id, 120111, 200, 0}, {}}; };
  fight.turns = {{nobody(3), nobody(4), nobody(99), attack(kOwn, {{99, 0, -10}, {kEnemy, 0, -10}}),
                  // Dies of what comes before his own attack, and is to strike again.
                  attack(kEnemy, {{kEnemy, eHit_Fatal, -10, 0, 0, eBufBegin}, {kOwn, 0, -10}}),
                  attack(kOwn, {{kEnemy, 0, -10}})}};
  // Enough attacks of the fallen enemy to keep the last blow at him back until he has been taken
  // off the field. They are inserted before that blow, which then strikes someone who is no longer
  // there.
  constexpr int kUntilHeIsGone = 60;
  fight.turns[0].insert(fight.turns[0].end() - 1, kUntilHeIsGone, attack(kEnemy, {{kOwn, 0, -10}}));
  play();
  pass(2.5);
  // The hit on 99 is dropped, but the one on the enemy in the same attack still counts: 1000 - 10.
  EXPECT_EQ(hp(kEnemy), 990);
  pass(3);
  // The fighter and his panel, which is found by his id, must both go.
  EXPECT_FALSE(unit(kEnemy));
  EXPECT_FALSE(app.world().find("HPPanel")->child(std::to_string(kEnemy)));
  playToItsEnd();
}

TEST_F(ReplayTest, ChangesHitPointsAsTheRecordSays) {
  fight.turns = {
      {attack(kOwn, {{kEnemy, 0, -5000}, {kOwn, 0, 700}, {kOwn, 0, 500, 0, 0, eBufBegin}}, 3),
       attack(kOwn, {{kEnemy, eHit_Miss, 0}})}};
  play();
  pass(5);
  // 1000 - 5000 stops at 1, because the hit is not marked as fatal.
  EXPECT_EQ(hp(kEnemy), 1);   // only a fatal blow kills
  // 1000 + 700 + 500, well above the 1000 he began with; if the opening hit counted twice, it
  // would be 2700.
  EXPECT_EQ(hp(kOwn), 2200);  // what a joint skill begins with counts once
  playToItsEnd();
}

TEST_F(ReplayTest, ShowsAngerAndBuffs) {
  // The anger of 123 is to appear as a level of 3 with "-2" beside it, and the later 7 as a plain
  // level of 7. The buff numbers show an effect for each digit that is 1: 10101 gives the first,
  // third and fifth, and 100, read as 00100, the third alone.
  fight.turns = {{attack(kOwn, {{kEnemy, 0, -250, 123}, {kOwn, 0, 0, 0, 10101, eRoleEndEffect}})},
                 {attack(kOwn, {{kEnemy, eHit_Miss, 0, 7}, {kOwn, 0, 0, 0, 100, eRoleEndEffect}})},
                 {}};
  play();
  const auto panel = [this](int64_t id) {
    return app.world().find("HPPanel")->child(std::to_string(id))->get<HpMpPanel>();
  };
  const auto pips = [&](int64_t id) {
    return std::ranges::count_if(panel(id)->m_aMPObj,
                                 [](const auto& pip) { return pip->active(); });
  };
  const auto bufs = [](int64_t id) {
    std::string shown;
    for (const auto& effect : unit(id)->m_BufParent->allBelow<Figure>(false))
      shown += effect->figure() + " ";
    return shown;
  };
  // A turn has been shown completely, with the effects at its end, once the next one begins. That
  // is why the fight has an empty third turn: it marks the end of the second.
  untilTurn("12");
  EXPECT_EQ(panel(kEnemy)->f_GetMp(), 3);
  EXPECT_EQ(pips(kEnemy), 3);
  EXPECT_EQ(panel(kEnemy)->m_AngerNum->m_AddHpText->text(), "-2");
  // 250 of 1000 are gone; the miss in the second turn must leave the bar there.
  EXPECT_FLOAT_EQ(panel(kEnemy)->m_HPPanel->value(), 0.75F);
  EXPECT_EQ(pips(kOwn), 1);
  EXPECT_EQ(bufs(kOwn), "20001 20003 20005 ");
  untilTurn("123");
  EXPECT_EQ(panel(kEnemy)->m_HpText->m_AddHpText->text(), "Miss");
  EXPECT_FLOAT_EQ(panel(kEnemy)->m_HPPanel->value(), 0.75F);
  // The row of pips ends at four, so the level of 7 is told by the text.
  EXPECT_EQ(pips(kEnemy), 4);
  EXPECT_EQ(panel(kEnemy)->m_MPText->text(), "X7");
  EXPECT_EQ(bufs(kOwn), "20003 ");
}

TEST_F(ReplayTest, AMissLeavesAFullBar) {
  // The hit leaves out its damage, which makes it 0, and the empty second turn tells when the
  // first is over.
  fight.turns = {{attack(kOwn, {{kEnemy, eHit_Miss}})}, {}};
  play();
  untilTurn("12");
  const Handle<Node> panel = app.world().find("HPPanel")->child(std::to_string(kEnemy));
  EXPECT_TRUE(panel->get<HpMpPanel>()->m_Bars->active());
  EXPECT_FLOAT_EQ(panel->get<HpMpPanel>()->m_HPPanel->value(), 1);
}

TEST_F(ReplayTest, ANumberIsShownOnce) {
  // He burns, and leaves to strike.
  fight.turns = {{attack(kOwn, {{kOwn, 0, -50, 0, 0, eBufBegin}, {kEnemy, 0, -10}})}, {}};
  play();
  untilTurn("12");
  const Handle<Node> panel = app.world().find("HPPanel")->child(std::to_string(kOwn));
  // His panel is back by now, and must not bring the number of the burn with it again.
  EXPECT_FALSE(panel->get<HpMpPanel>()->m_HpText->node().active());
}

TEST_F(ReplayTest, SkipsToItsEndFromAnywhereAndEndsOnce) {
  fight.turns = {{attack(kOwn, {{kEnemy, 0, -100}})},
                 {attack(kOwn, {{kEnemy, eHit_Fatal, -5000}})}};
  // What has happened by the time of the skip, from nothing at all to a blow in the air. The
  // fading takes steps of 0.01 seconds to catch its very start, where a skip could leave him half
  // transparent.
  const std::function<void()> moments[] = {[] {},
                                           [&] { pass(0.5); },
                                           [&] { pass(2); },
                                           [&] {  // he fades, to strike
                                             while (alpha(kOwn) == 1) pass(0.01);
                                           },
                                           [&] { untilTurn("12"); },
                                           [&] {  // the last blow is on its way
                                             untilTurn("12");
                                             pass(1.5);
                                           }};
  for (const auto& moment : moments) {
    play();
    moment();
    skip();
    pass(0.2);
    // Both blows have been counted, 100 and 5000, and the hit points stop at 1; that he falls is
    // shown afterwards.
    EXPECT_EQ(hp(kEnemy), 1);
    EXPECT_EQ(alpha(kOwn), 1);
    // A second skip while the last turn is shown must not bring a second end.
    skip();
    pass(10);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(unit(kOwn));
    EXPECT_FALSE(unit(kEnemy));
  }
  // In the pause behind the last attack.
  play();
  // Played once in full to learn its length, then again up to 0.15 seconds before the end. This
  // relies on both runs taking the same time.
  const double length = playToItsEnd();
  play();
  pass(length - 0.15);
  EXPECT_EQ(ends, 0);
  skip();
  pass(10);
  EXPECT_EQ(ends, 1);
}

TEST_F(ReplayTest, TheFallenAreSeenBeforeAJointSkillCoversTheField) {
  UIProfabPool::f_Init();
  constexpr int kFalls = 3;
  fight.roles[7] = {kFalls, 1, kZhangFei, 1, 1000, 0};
  // He falls by the mark alone, as the damage is 0, and at the end of the attack, directly before
  // the joint skill opens its page. Triple speed leaves the least time between the two.
  fight.turns = {{attack(kOwn, {{kFalls, eHit_Fatal, 0, 0, 0, eBufEnd}}),
                  attack(kOwn, {{kEnemy, 0, -10}}, 3)}};
  LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, 3);
  play();
  while (!ccUIManage::GetInstance().f_CheckUIIsOpen("FitSkillPage")) pass(0.1);
  EXPECT_FALSE(unit(kFalls));
}

// Whoever is hit, dies, passes or is not there at all.
TEST_F(ReplayTest, ComesToAnEndWhateverHappens) {
  LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, 3);
  // A fixed seed gives the same fights in each run, so a failure can be repeated.
  Random random(7);
  const auto oneOf = [&](auto... all) {
    const std::array values{all...};
    // The upper bound of range() is never drawn, or this would read behind the array. For the same
    // reason someone() gives 1 to 13: the twelve fighters and one who is not there.
    return values[random.range(0, static_cast<int>(values.size()))];
  };
  const auto someone = [&] { return random.range(1, 14); };
  for (int round = 0; round < 2; ++round) {
    for (int i = 0; i < 12; ++i)
      fight.roles[i] = {i + 1, i % 2, oneOf(kGuanYu, kZhangFei, 1101, 1001), i % 6, 1000, 0};
    fight.turns.assign(2, {});
    for (FightRecord::Turn& turn : fight.turns) {
      for (int attacks = random.range(0, 12); attacks > 0; --attacks) {
        FightRecord::Attack& attack = turn.emplace_back();
        // Attacker, skill and place are drawn independently of each other, so a hero may use the
        // skill of another, and one who has fallen may strike again.
        attack.head = {someone(),
                       oneOf(kGuanYu, kZhangFei, 1101, 14011) * 100 + random.range(11, 15),
                       oneOf(0, 7, 13, 28, 9990, -1, 14), random.range(0, 9)};
        for (int hits = random.range(0, 9); hits > 0; --hits)
          attack.hits.push_back({someone(), static_cast<uint8_t>(oneOf(0, 2, 3, 99)),
                                 oneOf(-1500, -300, 0, 200),
                                 static_cast<uint8_t>(random.range(0, 256)), oneOf(-99, 0, 11011),
                                 static_cast<uint8_t>(random.range(0, 6))});
      }
    }
    play();
    // Nothing is expected of the outcome, which is random; the fight just has to reach its end.
    playToItsEnd();
  }
}

TEST_F(ReplayTest, IsAsFastAsThePlayerWants) {
  fight.turns = {{attack(kOwn, {{kEnemy, 0, -100}}, 2), attack(kEnemy, {{kOwn, 0, -100}}, 2)}};
  const auto secondsAt = [this](int speed) {
    LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, speed);
    play();
    return playToItsEnd();
  };
  const double usual = secondsAt(1);
  EXPECT_GT(usual, secondsAt(3) + 3);

  const auto change = [](int speed) {
    uiEvents().f_Broadcast(UIMessageDef::UI_BATTLE_SPEED, speed);
  };
  play();
  pass(2);
  change(0);
  pass(usual);
  // 2 seconds more than the whole fight takes at speed 1 have gone by, so a speed of 0 must have
  // held it back.
  EXPECT_EQ(ends, 0);
  change(99);
  EXPECT_GT(playToItsEnd(), usual);
}

}  // namespace
