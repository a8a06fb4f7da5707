// What stands beside the tables: rounding, numbered fields, sprite sets and local preferences.
#include "engine/service/files.h"
#include "support/app_test.h"
#include "tables/base/numbered.h"
#include "tables/game/get_way.h"
#include "tables/prefs/local_data_manager.h"
#include "tables/util/math_ex.h"
#include "tables/util/mul_sprite.h"

namespace {

// Up means away from zero and down towards it, so -372 to tens gives -380 and -370. Negative
// digits count places before the decimal point.
TEST(MathExTest, RoundsAsDecimalNumbersDo) {
  struct Case {
    double value;
    int digits;
    double up, down;
  };
  // 0.57 is stored slightly below its decimal value and 1.1 slightly above. Rounding the stored
  // values as they are would turn them into 0.56 and 1.2, yet a number that already has so few
  // digits must stay as it is.
  for (const Case& c : {Case{372, -1, 380, 370},
                        {-372, -1, -380, -370},
                        {370, -1, 370, 370},
                        {2.001, 2, 2.01, 2},
                        {2.009, 2, 2.01, 2},
                        {1.1, 1, 1.1, 1.1},
                        {0.57, 2, 0.57, 0.57},
                        {5, 0, 5, 5},
                        {-0.5, 0, -1, 0}}) {
    EXPECT_DOUBLE_EQ(MathEx::RoundUp(c.value, c.digits), c.up) << c.value;
    EXPECT_DOUBLE_EQ(MathEx::RoundDown(c.value, c.digits), c.down) << c.value;
  }
}

// The result is ordered by the number at the end of the field's name, so iParam2 comes second and
// unset fields keep their place as 0.
TEST(NumberedTest, ListsTheFieldsOfOneName) {
  GetWayDT way;
  way.iParam2 = 7;
  way.szGetWayName5 = "商店";
  EXPECT_EQ(numbered(way, "iParam"), (std::vector<int>{0, 7, 0, 0, 0}));
  EXPECT_EQ(numbered<RowText>(way, "szGetWayName").back(), "商店");
  // The name has to match up to the number: "iPara" begins iParam2 as well, but "m2" is no number.
  EXPECT_TRUE(numbered(way, "iPara").empty());
}

TEST(MulSpriteTest, FindsSpritesByNameAndGroup) {
  // A group is the name without its last number, so "Guan" takes in Guan_1, Guan_2 and the bare
  // Guan, while the underscore inside Zhang_Fei does not split that name.
  std::vector<MulSprite::Sprite> pictures(4);
  const char* names[] = {"Guan_1", "Zhang_Fei_1", "Guan_2", "Guan"};
  for (std::size_t i = 0; i < pictures.size(); ++i) pictures[i].name = names[i];
  const MulSprite set(pictures);
  // The pointer leads into the set's own list, which keeps the order it was given.
  EXPECT_EQ(set.f_Read("Guan_2"), &set.f_GetAll()[2]);
  EXPECT_EQ(set.f_Read("Liu"), nullptr);
  EXPECT_EQ(set.f_ReadRoleSprite("Guan").size(), 3u);
  EXPECT_EQ(set.f_ReadRoleSprite("Zhang_Fei").size(), 1u);
  // A second sprite of the same name is refused when the set is built, as f_Read could return only
  // one of them.
  pictures.push_back(pictures[0]);
  EXPECT_THROW(MulSprite{pictures}, std::runtime_error);
}

// Data is used through static calls, which keep their values in the running app. The tests
// therefore also look at app.settings(), app.secrets() and the files in folder directly.
struct LocalDataTest : test::AppTest {
  using Data = LocalDataManager;
  using Type = LocalDataType;
};

TEST_F(LocalDataTest, KeepsEachKind) {
  Data::f_SetLocalData(Type::Float_MusicVolumn, 0.5f);
  Data::f_SetLocalData(Type::Bool_ShowLog, true);
  // Beyond the range of 32 bits, so a narrower store on the way would show.
  Data::f_SetLocalData(Type::Long_LastLoginUserID, int64_t{-5'000'000'000});
  Data::f_SetLocalData(Type::String_UserName, "阿虎");
  EXPECT_FLOAT_EQ(Data::f_GetLocalData<float>(Type::Float_MusicVolumn), 0.5f);
  EXPECT_TRUE(Data::f_GetLocalData<bool>(Type::Bool_ShowLog));
  EXPECT_EQ(Data::f_GetLocalData<int64_t>(Type::Long_LastLoginUserID), -5'000'000'000);
  EXPECT_EQ(Data::f_GetLocalData<std::string>(Type::String_UserName), "阿虎");
  // The key is "localdata" followed by the name of the kind, and true is stored as 1. Any change
  // to this would lose the preferences that players already have.
  EXPECT_EQ(app.settings().getInt("localdataBool_ShowLog"), 1);
  // Only 1 is read as true; the 2 gives false without logging an error.
  app.settings().set("localdataBool_ShowLog", 2);
  EXPECT_FALSE(Data::f_GetLocalData<bool>(Type::Bool_ShowLog));
  EXPECT_TRUE(log.errors().empty());
}

TEST_F(LocalDataTest, MissingValuesGetTheirDefault) {
  // Reading a missing value returns 0 and logs two errors; it does not store the 0.
  EXPECT_EQ(Data::f_GetLocalData<int>(Type::Int_BattleSpeed), 0);
  EXPECT_EQ(log.errors().size(), 2u);
  // This one stores the default that it returns, so the next call finds a value, returns false and
  // leaves the 1 instead of writing 3.
  EXPECT_EQ(Data::f_GetLocalDataIfNotExitSetData(Type::Int_BattleSpeed, 1), 1);
  EXPECT_FALSE(Data::f_SetLocalDataIfDataNotExist(Type::Int_BattleSpeed, 3));
  EXPECT_EQ(Data::f_GetLocalData<int>(Type::Int_BattleSpeed), 1);
  Data::f_DeleteLocalData(Type::Int_BattleSpeed);
  EXPECT_FALSE(Data::f_HasLocalData(Type::Int_BattleSpeed));
}

TEST_F(LocalDataTest, PasswordNeverLiesInTheOpen) {
  Data::f_SetLocalData(Type::String_Password, "open sesame");
  EXPECT_TRUE(Data::f_HasLocalData(Type::String_Password));
  EXPECT_EQ(Data::f_GetLocalData<std::string>(Type::String_Password), "open sesame");
  // Goes through each file that the app has written and looks for a part of the password as plain
  // text.
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path())) {
    if (!file.is_regular_file()) continue;
    EXPECT_EQ(engine::files::readText(file.path()).value().find("sesame"), std::string::npos)
        << file;
  }
  Data::f_DeleteAllLocalData();
  EXPECT_FALSE(Data::f_HasLocalData(Type::String_Password));
}

TEST_F(LocalDataTest, AnAccountNeverHasAnothersPassword) {
  using Account = std::pair<std::string, std::string>;
  const auto saved = [] {
    return Account(Data::f_GetLocalData<std::string>(Type::String_UserName),
                   Data::f_GetLocalData<std::string>(Type::String_Password));
  };
  // A bare password beside a name, written without f_SetAccount, must still be accepted.
  app.settings().set("localdataString_UserName", "ahu");
  app.secrets().set("localdataString_Password", "as earlier versions kept it");
  EXPECT_EQ(saved().second, "as earlier versions kept it");
  Data::f_SetAccount("ahu", "one");
  EXPECT_EQ(saved(), Account("ahu", "one"));

  Data::f_SetAccount("long", "two");
  EXPECT_EQ(saved(), Account("long", "two"));
  // Only the name changes while the stored password is still that of "long". The password
  // therefore has to be tied to its account, or "ahu" would be given "two".
  app.settings().set("localdataString_UserName", "ahu");  // as if it had stopped half-way
  EXPECT_NE(saved().second, "two");
}

}  // namespace
