// Whether the movements and effects of all heroes bring the whole damage of their skills.
#include "engine/ui/puppets.h"
#include "framework/util/math.h"
#include "support/fight_test.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/magic.h"
#include "tables/battle/role_model.h"
#include "tables/cards/card.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/prefs/local_data_manager.h"

namespace {

// Seconds of a movement that pass before its effect begins, when fights at triple speed see every
// tenth of a second.
constexpr float kLate = 0.3F;

struct SkillMovementsTest : test::AppTest {
  SkillMovementsTest() { test::loadTables(); }

  static std::vector<float> timesOf(int puppet, const std::string& movement, const char* what) {
    std::vector<float> times;
    const Puppet* found = Puppets::get().figure(std::to_string(puppet));
    const Puppet::Clip* clip = found ? found->clip(movement) : nullptr;
    for (const auto& [time, event] : clip ? clip->events : Puppet::Clip().events)
      if (event.name == what) times.push_back(time);
    return times;
  }

  // The first event of the movement calls the effect, whose events bring a piece each; so do
  // further ones of the movement. What comes after its end is lost.
  static void check(int figure, int slot, std::string_view effects, int pieces) {
    const std::string skill = "Skill_" + std::to_string(slot);
    SCOPED_TRACE(std::to_string(figure) + " " + skill);
    const std::vector<int> pair = ccMath::f_String2ArrayInt(effects, ";");
    ASSERT_EQ(pair.size(), 2U);
    EXPECT_EQ(pair[0], 0) << "nothing flies in fights";
    const auto calls = timesOf(figure, skill, "OnCreateMagicHarm");
    const auto strikes = timesOf(pair[1], "animation", "OnCreateMagicHarm");
    const auto end = timesOf(figure, skill, "Skill_Complete");
    ASSERT_TRUE(!calls.empty() && !strikes.empty() && end.size() == 1);
    EXPECT_EQ(calls.size() - 1 + strikes.size(), static_cast<std::size_t>(pieces));
    EXPECT_GE(end[0], calls[0] + strikes.back() + kLate);
    EXPECT_EQ(timesOf(pair[1], "animation", "Skill_Complete").size(), 1U);
  }
};

using TripleSpeedTest = test::FightTest;

TEST_F(SkillMovementsTest, EveryPieceOfDamageIsShown) {
  constexpr int kLastId = 99'999;
  constexpr int kLeader = 10'001;
  const auto checkAll = [](const auto& look, const RoleModelDT& model) {
    check(look.iModel, 1, look.szMagic1, model.iMagicHarm1);
    check(look.iModel, 2, look.szMagic2, model.iMagicHarm2);
    check(look.iModel, 3, look.szMagic3, model.iMagicHarm3);
    check(look.iModel, 4, look.szMagic4, model.iMagicHarm4);
  };
  int looks = 0;
  for (int id = 1; id <= kLastId; ++id) {
    if (const RoleModelDT* model = tables().m_RoleModelSC.f_GetSC(id)) {
      checkAll(*model, *model);
      ++looks;
    }
    // Dresses have effects of their own, but come in as many pieces as the leader's.
    if (const FashionableDressDT* dress = tables().m_FashionableDressSC.f_GetSC(id))
      checkAll(*dress, *tables().m_RoleModelSC.f_GetSC(kLeader));
  }
  EXPECT_GT(looks, 50);
}

// One hero of each way to fight, with all his skills; each strikes all six enemies.
TEST_F(TripleSpeedTest, NoDamageIsLost) {
  constexpr int kAttackers[] = {1201, 1203, 1206, 1204};
  constexpr int kPlaces = 6, kFirstTarget = 11;
  constexpr int kHp = 1'000'000, kDamage = 1000;
  test::FightRecord fight;
  std::vector<stBeAttackInfor> hits;
  for (int i = 0; i < kPlaces; ++i) {
    fight.roles[kPlaces + i] = {kFirstTarget + i, 1, kAttackers[0], i, kHp, 0};
    hits.push_back({kFirstTarget + i, 0, -kDamage, 0, 0, 0});
  }
  fight.turns.emplace_back();
  for (int i = 0; i < std::ssize(kAttackers); ++i) {
    fight.roles[i] = {i + 1, 1, kAttackers[i], i, kHp, 0};
    for (const MagicDT* skill : tables().m_CardSC.f_GetSC(kAttackers[i])->m_aMagicDT())
      fight.turns[0].push_back({{i + 1, skill->iId, eStay_BeforeB, 0}, hits});
  }
  fight.turns.emplace_back();
  LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, 3);
  receive(fight);
  enter();
  const auto hp = [](int target) { return unit(kFirstTarget + target)->m_RoleControlDT().m_iHp; };
  constexpr double kFrame = 0.25;  // so long that a blow can begin and end in one
  while (turns != "12") {
    tick();
    app.turn(kFrame);
    for (int i = 1; i < kPlaces; ++i) ASSERT_EQ(hp(i), hp(0)) << "they are struck at once";
  }
  EXPECT_EQ(hp(0), kHp - std::ssize(fight.turns[0]) * kDamage);
}

}  // namespace
