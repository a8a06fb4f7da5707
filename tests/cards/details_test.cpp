// The small windows and tips that tell more of a hero.
#include "cards/card_texts.h"
#include "cards/details/fate_pages.h"
#include "cards/details/skill_pages.h"
#include "engine/ui/sprite.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "tables/cards/card_fate_data.h"

namespace {

constexpr int kLiuBei = 1200, kGuanYu = 1201, kZhangFei = 1202;

using Texts = std::vector<std::string>;

struct DetailsTest : test::WithPages<test::TeamTest> {
  Texts lines(const char* pageName, const char* grid) {
    Texts texts;
    // Lines that are switched off are left out, so the size of the result is the number of lines
    // seen.
    for (const Handle<Node>& line : page(pageName)->f_GetObject(grid)->children())
      if (line->active()) texts.push_back(line->getBelow<Label>()->text());
    return texts;
  }
};

TEST_F(DetailsTest, AChangeOfTheLineUpTellsWhatItBrings) {
  ownHeroes({kLeader, kLiuBei, kGuanYu, kZhangFei});
  place(0, kLeader);
  place(1, kLiuBei);
  place(2, kZhangFei);
  place(3, kGuanYu);
  // Of the master levels only the 2 gets a line; 1, 0 and -1 bring none. The attributes skip the 0
  // as well, and the hit points are written from m_Hp, not from the 1 in m_Pro. Five billion would
  // not fit into 32 bits.
  FateTripParam trip{.m_TeamPoolDT = team.f_GetForId(3),
                     .m_Pro = {30, 1, 0, -7},
                     .m_Hp = 5'000'000'000,
                     .m_MasterLevel = {1, 2, 0, -1}};
  ccUIManage::f_Open(trip);
  EXPECT_EQ(lines("FateTrip", "Lines"),
            (Texts{"[ff0000]关羽[-] 激活缘分 [fff700]桃园结义[-]",
                   "[fff700]装备精炼大师[-][3cff00]2[-][f6f3f0]级达成[-]", "[3cff00]攻击  +30[-]",
                   "[3cff00]生命  +5000000000[-]", "[ff0000]法防  -7[-]"}));
  // m_Hp keeps its five billion, yet its line has to go too once the second entry of m_Pro is 0.
  trip.m_Pro = {};
  trip.m_MasterLevel = {};
  ccUIManage::f_Open(trip);
  EXPECT_EQ(lines("FateTrip", "Lines").size(), 1U) << "without a change there is no line";

  ccUIManage::f_Open("FateIntroDetailPage", 3);
  const Texts fates = lines("FateIntroDetailPage", "FateGrid");
  ASSERT_GT(fates.size(), 1U);
  // Both partners of this fate are placed, and its name has another colour than that of the next
  // one.
  EXPECT_EQ(fates[0], "[a8561c][桃园结义][-]与刘备、张飞同时上阵，攻击+20%，生命+20%");
  EXPECT_TRUE(fates[1].starts_with("[8c7c68][父子同袍]")) << fates[1];
}

TEST_F(DetailsTest, AFateNeedsNoSoundText) {
  CardFateDataDT fate;
  fate.szName = "桃园结义";
  const auto desc = [&](const char* text) {
    fate.szReadme = text;
    return CardTexts::f_GetFateDesc(fate);
  };
  // The name and the colon are cut off in front. A text without them stays whole, and one shorter
  // than the name gives an empty text instead of a failure.
  EXPECT_EQ(desc("桃园结义：攻击+20%"), "攻击+20%");
  EXPECT_EQ(desc("与刘备同时上阵，攻击+20%"), "与刘备同时上阵，攻击+20%");
  EXPECT_EQ(desc("桃园"), "");
}

TEST_F(DetailsTest, SkillsShowTheirQuality) {
  const auto border = [&](int icon) {
    ccUIManage::f_Open(SkillInfoPageParam{.iconId = icon, .mSkillName = "擂鼓"});
    return page("SkillInfoPage")->f_GetObject<Sprite>("Icon_Border")->sprite();
  };
  EXPECT_EQ(border(3), "Icon_Blue");
  EXPECT_EQ(text("SkillInfoPage", "LabelName"), "[00b9fd]擂鼓[-]");
  // Icons 0 and 7 end with the same red border, while 3 has a blue one.
  EXPECT_EQ(border(0), "Icon_Red");
  EXPECT_EQ(border(7), "Icon_Red");
}

TEST_F(DetailsTest, AllAttributesAreListed) {
  const auto property = std::make_shared<RoleProperty>();
  property->f_UpdateHp(5'000'000'000);
  property->f_AddProperty(EM_RoleProperty::Energy, 1500);
  ccUIManage::f_Open("CardPropertyDetailPage", property);
  const Handle<Node> grid = page("CardPropertyDetailPage")->f_GetObject("Propers");
  const auto value = [&](int id) {
    // The ids of the attributes start at 1 and the rows at 0.
    return grid->child(id - 1)->child("Value")->get<Label>()->text();
  };
  EXPECT_EQ(grid->childCount(), 19);
  EXPECT_EQ(value(EM_RoleProperty::Hp), "5000000000");
  // The energy is kept in hundredths of a percent, so 1500 reads 15.0%, while hit points are
  // written as they are.
  EXPECT_EQ(value(EM_RoleProperty::Energy), "15.0%");
}

}  // namespace
