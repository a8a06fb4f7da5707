// The window with another player's line-up.
#include "team/visit/view_player_line_up_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "tables/cards/fashionable_dress.h"

namespace {

constexpr int kGuanYu = 1201, kUnknown = 1099;
constexpr int kDragonRobe = 1052;

struct ViewPlayerLineUpTest : test::WithPages<test::TeamTest> {
  // The name comes from whoever opens the window, not from the answer, and the page shows it for
  // the leader in place of a hero's name.
  ViewPlayerLineUpTest() { ccUIManage::f_Open(ViewPlayerLineUpPageParam{7, "青衫故人"}); }

  // The server's answer.
  void tell(const std::vector<OtherCardInfo>& heroes, int dress = 0) {
    // The list of heroes travels with three further values, the last of which is the dress. The
    // body has to be pushed before the answer that ends the request.
    const CommandId command = SocketCommand::SC_QueryOtherFormation;
    push(command, messageBody(command, std::span(heroes), {.values = {1, 2, dress}}));
    answer(SocketCommand::CS_QueryOtherFormation);
  }
  Handle<Node> object(const char* name) { return page("ViewPlayerLineUpPage")->f_GetObject(name); }
  std::string text(const char* label) { return object(label)->get<Label>()->text(); }
  // Counts by the picture, since the stars that are not lit are children of the same node.
  int litStars() {
    return static_cast<int>(std::ranges::count_if(
        object("AwakenStar")->children(),
        [](const Handle<Node>& star) { return star->get<Sprite>()->sprite() == "Icon_RMStar"; }));
  }
};

TEST_F(ViewPlayerLineUpTest, ShowsWhoStandsThereAndWhatHeWears) {
  EXPECT_FALSE(object("BtnCardMain")->active()) << "nothing is known yet";
  // The heroes are listed by place: the leader, Guan Yu, a kind that no table knows, and an entry
  // with nothing in it. Places 4 and 5 are not sent at all.
  tell({{.tempId = kLeader, .evolveId = 100003},
        {.tempId = kGuanYu,
         .lvAwaken = 25,
         .otherEquipInfo = {{{.tempId = 3000, .lvIntensify = 60}}}},
        {.tempId = kUnknown},
        {}},
       kDragonRobe);
  EXPECT_EQ(text("LabelCardName"), "[ff00ff]青衫故人+3[-]");
  const auto& team = pools().m_ViewPlayerLineUpPool->mDicTeamPoolDT();
  EXPECT_EQ(team[0]->m_CardPoolDT->m_FashionableDressDT->iId, kDragonRobe);
  EXPECT_TRUE(object("BtnCardAssist1")->active());
  // Three ways of having nobody: an unknown kind, an empty entry and a place beyond the end of the
  // list. All of them must look the same.
  for (const char* empty : {"BtnCardAssist2", "BtnCardAssist3", "BtnCardAssist5"})
    EXPECT_FALSE(object(empty)->active()) << empty;

  tap("ViewPlayerLineUpPage", "BtnCardAssist1");
  // No step was sent for him, so there is no number after his name, unlike the +3 that came from
  // 100003 for the leader.
  EXPECT_EQ(text("LabelCardName"), "[ff0000]关羽[-]");
  EXPECT_EQ(litStars(), 2);
  EXPECT_TRUE(object("BtnWeapon")->active());
  EXPECT_FALSE(object("BtnArmour")->active());
}

TEST_F(ViewPlayerLineUpTest, MoreHeroesThanPlacesAreDropped) {
  // Nine entries for six places: the sixth is still shown, and the three after it must not disturb
  // the page.
  tell(std::vector<OtherCardInfo>(9, {.tempId = kGuanYu}));
  EXPECT_TRUE(object("BtnCardAssist5")->active());
}

TEST_F(ViewPlayerLineUpTest, SaysWhenTheServerRefuses) {
  answer(SocketCommand::CS_QueryOtherFormation, eOR_UserNotFound);
  EXPECT_TRUE(object("NoTeam")->active());
  // The window stays open after a refusal, so that the player can read why it is empty.
  EXPECT_TRUE(isOpen("ViewPlayerLineUpPage"));
}

}  // namespace
