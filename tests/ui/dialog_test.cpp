// Story dialogs: which lines are due, and how a list of them plays.
#include "ui/dialog/dialog_page.h"

#include "support/pages_test.h"
#include "support/pools_test.h"
#include "tables/dungeon/dungeon_dialog.h"
#include "ui/dialog/dialog_pool.h"

namespace {

constexpr int kStage = 10101;  // has lines at the start and at the end
constexpr auto kStart = EM_DialogcCondition::BattleStart;

// Pause, resume and fight start each append a word to heard, so one string comparison checks which
// events came, how often and in what order.
struct DialogTest : test::WithPages<test::PoolsTest>, Tracked {
  DialogTest() {
    gameEvents().f_AddListener(MessageDef::PAUSEGAME, {this, [this] { heard += "停 "; }});
    gameEvents().f_AddListener(MessageDef::RESUMEGAME, {this, [this] { heard += "走 "; }});
    uiEvents().f_AddListener(UIMessageDef::DIALOGSTARBATTLE, {this, [this] { heard += "开战 "; }});
  }
  DialogPool& dialogs = *pools().m_DialogPool;
  std::string heard;

  // Side 1 is expected in LeftDialogItem and side 2 in RightDialogItem, which words() reports as L
  // and R.
  static DialogLine line(int modelId, int side, const char* text) {
    DungeonDialogDT row;
    row.iModeId = modelId;
    row.iAnchor = side;
    row.szDialog = text;
    return DialogLine(row);
  }
  // The end callback adds its own word to heard. pass(0) gives the page a turn, so a test can look
  // at it right away.
  void play(std::vector<DialogLine> lines) {
    const DialogPageParams params{std::move(lines), kStart, {this, [this] { heard += "完 "; }}};
    ccUIManage::f_Open(params);
    pass(0);
  }
  // The short turn after tick() lets the page take in what tick() set off before a test looks.
  void pass(double seconds) {
    app.turns(seconds);
    tick();
    app.turn(0.05);
  }
  static Handle<Node> part(const char* id) { return page("DialogPage")->f_GetObject(id); }
  // What can be read, with its side.
  std::string words() {
    // A closed page gives the empty string, so "" also means that the dialog is over.
    if (!isOpen("DialogPage")) return "";
    // side[0] turns the item's name into L or R. Labels with a font of 32 or less are passed over.
    for (const char* side : {"LeftDialogItem", "RightDialogItem"})
      if (const Handle<Node> item = part(side); item->active())
        for (const Handle<Label>& label : item->allBelow<Label>())
          if (label->font() > 32 && !label->text().empty()) return side[0] + label->text();
    return "";
  }
  void tapBeside() { tap({0, 300}); }
};

TEST_F(DialogTest, LinesAreDueUntilTheStageIsWon) {
  const auto due = [&](int battleType, bool isNext = true) {
    // The data of the current stage must be updated before each check, because the check takes
    // only the condition and works on what was stored last.
    dialogs.f_UpdateCurDialogData(battleType, kStage, isNext);
    return dialogs.f_CheckCurNeedDialog(kStart);
  };
  EXPECT_TRUE(due(1));
  EXPECT_EQ(dialogs.f_GetCurNeedDialog(kStart).size(), 2U);
  // The second argument narrows the choice: 0 finds the same two lines, 7 finds none.
  EXPECT_EQ(dialogs.f_GetCurNeedDialog(kStart, 0).size(), 2U);
  EXPECT_FALSE(dialogs.f_CheckCurNeedDialog(kStart, 7));
  EXPECT_FALSE(due(4)) << "no story stage";
  EXPECT_FALSE(due(1, false));
  // The first win is recorded for battle type 1 only, so type 2 on the same stage id is still due.
  dialogs.f_UpdateDialogDataByFirstWin(1, kStage);
  EXPECT_FALSE(due(1));
  EXPECT_TRUE(due(2)) << "each kind of stage for itself";
  // The switch overrules both the recorded win and isNext being false.
  dialogs.m_IgnoreDialogLimit = true;
  EXPECT_TRUE(due(1, false));
}

TEST_F(DialogTest, LinesWaitToBeRead) {
  play({line(14011, 1, "一"), line(14011, 1, "二"), line(14051, 2, "三")});
  EXPECT_EQ(heard, "停 ");
  EXPECT_FALSE(part("SkipBtn")->active());
  // A tap this early must not use up the first line, which is still there a second later.
  tapBeside();  // he is still walking in
  pass(1);
  EXPECT_EQ(words(), "L一");
  tapBeside();
  pass(1);
  EXPECT_EQ(words(), "L二");
  EXPECT_TRUE(part("SkipBtn")->active());
  // Nobody taps here: within four seconds a line gives way to the next by itself, and the last one
  // closes the page.
  pass(4);
  EXPECT_EQ(words(), "R三");
  pass(4);
  EXPECT_EQ(words(), "");
  // The caller's callback runs before the game resumes, and the start of the fight is announced
  // last.
  EXPECT_EQ(heard, "停 完 走 开战 ");
}

TEST_F(DialogTest, CanBeSkippedAndPlayedAgain) {
  // The second round opens the same page again and would show a state left over from the first,
  // such as a skip that still counts.
  for (int round = 0; round < 2; ++round) {
    heard = "";
    play({line(14011, 1, "一"), line(14011, 2, "二"), line(14051, 2, "三")});
    pass(1);
    tapBeside();
    pass(0.1);
    tap("DialogPage", "SkipBtn");
    // The wait is longer than a line stands unread, so a timer that outlived the skip would add a
    // second end to heard.
    pass(5);
    EXPECT_EQ(heard, "停 完 走 开战 ");
  }
}

TEST_F(DialogTest, WithoutLinesTheFightGoesOn) {
  play({});
  // An empty list neither pauses nor resumes the game, but the callback and the start of the fight
  // still come, or the caller would wait forever.
  EXPECT_EQ(heard, "完 开战 ");
  EXPECT_FALSE(isOpen("DialogPage"));
}

}  // namespace
