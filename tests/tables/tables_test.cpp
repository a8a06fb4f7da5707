// Game-data tables: how they are read, what damage costs, and the tables that do more than hold
// rows.
#include <gtest/gtest.h>

#include "framework/util/message_box.h"
#include "framework/util/zip_tools.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/magic.h"
#include "tables/cards/card.h"
#include "tables/challenges/rebel_army.h"
#include "tables/equipment/set_equip.h"
#include "tables/game/server_infor.h"
#include "tables/game/translate_language.h"
#include "tables/game/ver_manage.h"
#include "tables/pvp/arena_rank_award.h"
#include "tables/shop/pccaccy.h"

namespace {

using Lines = std::vector<std::string>;

// Collects what loading reports on both channels: messages to the player's box end up in lines,
// logged errors in log. The pool belongs to the test, so damaged data loaded into it does not
// reach the shared tables().
struct TablesTest : testing::Test {
  TablesTest() {
    MessageBox::f_RegLogCall([this](int, const std::string& text) { lines.push_back(text); });
  }
  // The callback holds this fixture, so it has to go before the fixture does; a later message
  // would write into destroyed lines.
  ~TablesTest() override { MessageBox::f_RegLogCall({}); }

  // The pool loads its file compressed, so tests write plain text and pack it here.
  static ZipTools::Bytes packed(std::string_view text) {
    return ZipTools::ccCompress(
        std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
  }

  Lines lines;  // what the tables complained about
  LogRecorder log;
  SC_Pool pool;
};

// Rows follow the #QW, "|" parts them and "@," parts their fields. The number that ends a
// complaint is the row's position, counted from 0: the trailing "|" in the second case leaves an
// empty row 1. Rows keep the order of the text, the first of two equal ids wins, and good rows
// after a bad one still load. Fields beyond the last are ignored, and an id of 0 is complained
// about but kept.
TEST_F(TablesTest, ReadsRowsAndDropsDamagedOnes) {
  struct Case {
    std::string rows;
    std::vector<int> ids;
    Lines lines;
  };
  const std::string type = "ArenaRankAwardDT";
  for (const Case& c : std::vector<Case>{
           {"3@,1@,2@,a|1@,3@,4@,b", {3, 1}, {}},
           {"1@,1@,2@,a|", {1}, {type + "脚本存在空记录, 1"}},
           {"", {}, {type + "脚本存在空记录, 0"}},
           {"7@,1@,2@,a|7@,3@,4@,b|8@,3@,4@,c", {7, 8}, {type + "脚本记录存在错误, 1"}},
           {"1@,1@,2|2@,1@,2@,a@,more", {2}, {type + "脚本记录存在错误, 0"}},
           {"0@,1@,2@,a", {0}, {"Id错误"}},
           {"1@,1@,2@,a1#QW2@,1@,2@,a", {1}, {}},
       }) {
    // The fixture's list outlives one case, so it is emptied before each.
    lines.clear();
    ArenaRankAwardSC table;
    table.f_LoadSCForData("ArenaRankAward1#QW" + c.rows);
    std::vector<int> ids;
    for (const ArenaRankAwardDT* row : table.f_GetAll()) ids.push_back(row->iId);
    EXPECT_EQ(ids, c.ids) << c.rows;
    EXPECT_EQ(lines, c.lines) << c.rows;
    for (int id : ids) EXPECT_EQ(table.f_GetSC(id)->iId, id);
    EXPECT_EQ(table.f_GetSC(99), nullptr);
  }
}

TEST_F(TablesTest, ReadsEachKindOfField) {
  ArenaRankAwardSC awards;
  // Only "@," parts fields, so the lone @ in " a@b " stays, as do the spaces around a text.
  // Numbers may have spaces around them, and an empty one is 0 without an error; the "x" becomes 0
  // as well but is logged.
  awards.f_LoadSCForData("ArenaRankAward1#QW1@, 12 @,@, a@b |2@,-5@,x@,2;101;5#4;1001;1");
  EXPECT_EQ(awards.f_GetSC(1)->iMin, 12);
  EXPECT_EQ(awards.f_GetSC(1)->iMax, 0);
  EXPECT_EQ(awards.f_GetSC(1)->szAward, " a@b ");
  EXPECT_EQ(awards.f_GetSC(2)->iMin, -5);
  EXPECT_EQ(awards.f_GetSC(2)->iMax, 0);
  EXPECT_EQ(awards.f_GetSC(2)->szAward, "2;101;5#4;1001;1");
  EXPECT_EQ(log.errors().size(), 1u);  // the "x"

  RebelArmySC rebels;
  // The largest 32-bit value must survive, and the 9000000000 needs a 64-bit field.
  rebels.f_LoadSCForData("RebelArmy1#QW1@,@,@,@,@,2147483647@,9000000000@,@,@,@,@,@,@,");
  EXPECT_EQ(rebels.f_GetSC(1)->iAtk, 2147483647);
  EXPECT_EQ(rebels.f_GetSC(1)->lHp, 9'000'000'000);
}

TEST_F(TablesTest, FileFillsTheTablesThatItNames) {
  EXPECT_FALSE(pool.f_CheckLoadSuc());
  // "#1SD#" parts the tables, so the one at the very start yields a table with an empty name.
  // VERManage comes twice and the second part adds to the first: its row 1 is a duplicate and
  // dropped, its row 2 is added.
  pool.f_LoadSC(
      packed("#1SD#Pay1#QW1@,25@,月卡@,0@,0#1SD#ServerInfor1#QW1@,a#1SD#VERManage1#QW1@,a"
             "#1SD#VERManage1#QW1@,b|2@,c"));
  EXPECT_TRUE(pool.f_CheckLoadSuc());
  EXPECT_EQ(pool.m_PaySC.f_GetSC(1)->iPccaccyNum, 25);
  EXPECT_EQ(pool.m_VERManageSC.f_GetSC(1)->szOpenIcon, "a");
  EXPECT_EQ(pool.m_VERManageSC.f_GetSC(2)->szOpenIcon, "c");
  // The file's part for this table is passed over; the server list is loaded by itself, as
  // ServerListHasItsOwnGrammar does.
  EXPECT_TRUE(pool.m_ServerInforSC.f_GetAll().empty());
  EXPECT_EQ(log.count("表数据没有使用"), 2);  // the empty name and ServerInfor
  EXPECT_EQ(lines, (Lines{"解析脚本", "VERManageDT脚本记录存在错误, 0", "解析脚本成功"}));
}

TEST_F(TablesTest, DamagedFileRaisesAndMakesWayForTheNext) {
  const std::string text = "VERManage1#QW1@,old#1SD#Pay";
  ZipTools::Bytes cut = packed(text);
  cut.resize(cut.size() / 2);
  std::string nonsense = "VERManage1#QW";
  for (int i = 0; i < 2000; ++i) nonsense += "x|";
  // In turn: nothing at all, three zero bytes, half of a packed file, a file whose second table
  // has a name but no #QW, and a table of 2000 unreadable rows.
  for (const auto& damaged :
       {ZipTools::Bytes{}, ZipTools::Bytes(3), cut, packed(text), packed(nonsense)}) {
    EXPECT_THROW(pool.f_LoadSC(damaged), std::runtime_error);
    EXPECT_FALSE(pool.f_CheckLoadSuc());
  }
  lines.clear();
  pool.f_LoadSC(packed("VERManage1#QW1@,new"));
  // Had the failed loads left their row 1 behind, the new row would be dropped as a duplicate and
  // "old" would remain.
  EXPECT_EQ(pool.m_VERManageSC.f_GetSC(1)->szOpenIcon, "new");
  // Just the start and the success, with no complaint about a row.
  EXPECT_EQ(lines.size(), 2u);
}

TEST_F(TablesTest, TextsBreakLines) {
  // The mark for a line break is "/n", and it is replaced in szChinese but left alone in szSign.
  // The last field holds a backslash, an n and a slash, which is not that mark.
  pool.loadText("TranslateLanguage1#QW5@,a/nb@,一/n二/n@,\\n/");
  const TranslateLanguageDT* row = pool.m_TranslateLanguageSC.f_GetSC(5);
  EXPECT_EQ(row->szSign, "a/nb");
  EXPECT_EQ(row->szChinese, "一\n二\n");
  EXPECT_EQ(row->szComplexFont, "\\n/");
}

TEST_F(TablesTest, EquipmentKnowsItsSuit) {
  // Fills the columns behind the four pieces, which do not matter here.
  const std::string bonus = "@,0@,0@,0@,0@,0@,0@,0@,0";
  // Piece 12 stands in both suits. The first suit keeps it, and the second is complained about as
  // row 1. Its piece 21, read before the clash, is still found, and the row itself stays in the
  // table.
  pool.loadText("SetEquip1#QW1@,甲@,11@,12@,13@,14" + bonus + "|2@,乙@,21@,12@,23@,24" + bonus);
  const SetEquipSC& suits = pool.m_SetEquipSC;
  EXPECT_EQ(suits.M_SetEquipSC(14)->szName, "甲");
  EXPECT_EQ(suits.M_SetEquipSC(21)->szName, "乙");
  EXPECT_EQ(suits.M_SetEquipSC(12)->szName, "甲");
  EXPECT_EQ(suits.M_SetEquipSC(23), nullptr);  // what follows the piece of two suits
  EXPECT_EQ(suits.f_GetAll().size(), 2u);
  EXPECT_EQ(lines, Lines{"SetEquipDT脚本记录存在错误, 1"});
}

TEST_F(TablesTest, ServerListHasItsOwnGrammar) {
  // Here plain commas part the fields, and #QW stands between servers instead of before the rows.
  // "3;7" stays one text. The second entry has too few fields and is dropped.
  pool.m_ServerInforSC.f_LoadSCForData("1,桃园,a,127.0.0.1,7000,1,2,3;7,1#QW2,缺");
  ASSERT_EQ(pool.m_ServerInforSC.f_GetAll().size(), 1u);
  EXPECT_EQ(pool.m_ServerInforSC.f_GetAll()[0]->iPort, 7000);
  EXPECT_EQ(pool.m_ServerInforSC.f_GetAll()[0]->szLockChanel, "3;7");
  EXPECT_EQ(lines, Lines{"ServerInforDT脚本记录存在错误, 1"});
}

TEST_F(TablesTest, CardsFindTheirSkills) {
  auto skill = std::make_unique<MagicDT>();
  skill->iId = 987654;
  // SaveItem takes over the row, so its address is kept for the comparisons. The row stays in the
  // shared tables() after this test.
  const MagicDT* known = skill.get();
  tables().m_MagicSC.SaveItem(std::move(skill));
  CardDT card;
  // While the second text is "0", the first one counts. An id without a skill, here 1, leaves its
  // slot null, and so does the missing fourth id.
  card.szModelMagic1 = "987654;1;987654";
  card.szModelMagic2 = "0";
  EXPECT_EQ(card.m_aMagicDT(), (std::array<const MagicDT*, 4>{known, nullptr, known, nullptr}));
  // Now the second text takes the place of the first; its fifth id has no slot and is dropped.
  card.szModelMagic2 = "1;2;3;987654;987654";
  EXPECT_EQ(card.m_aMagicDT(), (std::array<const MagicDT*, 4>{nullptr, nullptr, nullptr, known}));
}

}  // namespace
