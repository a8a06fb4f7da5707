// Keyed record pools.
#include "framework/pool/base_pool.h"

#include <gtest/gtest.h>

namespace {

// Saves heroes in a pool and checks their order, the uniqueness of their keys and the search by
// number. Hero puts its colour into iData1 and its level into iData2, the two fields that the pool
// sorts and searches by. The fixture's save returns the stored pointer, so tests can tell a record
// from another with the same key.
struct Hero : BasePoolDT<int64_t> {
  Hero(int64_t id, int colour, int level = 0) {
    iId(id);
    iData1(colour);
    iData2(level);
  }
};

class PoolTest : public testing::Test {
 protected:
  std::vector<int64_t> ids(const ccBasePool<Hero>::List& heroes) {
    std::vector<int64_t> ids;
    for (const auto& hero : heroes) ids.push_back(hero->iId());
    return ids;
  }
  std::shared_ptr<Hero> save(int64_t id, int colour = 0, int level = 0) {
    auto hero = std::make_shared<Hero>(id, colour, level);
    pool.f_Save(hero);
    return hero;
  }

  using Ids = std::vector<int64_t>;
  ccBasePool<Hero> pool{"HeroDT"};
};

TEST_F(PoolTest, KeepsOrderOfSavingUntilSorted) {
  save(3, 1, 5), save(1, 2, -1), save(2, 1, 3);
  EXPECT_EQ(ids(pool.f_GetAll()), (Ids{3, 1, 2}));
  EXPECT_EQ(pool.f_FindIndex(2), 2);
  EXPECT_EQ(pool.f_FindIndex(9), -1);
  // Colours are 1, 2, 1 for ids 3, 1, 2, so 3 stays before 2 and 1 goes last.
  pool.f_SortData1();  // equal ones keep their order
  EXPECT_EQ(ids(pool.f_GetAll()), (Ids{3, 2, 1}));
  pool.f_SortData2();
  EXPECT_EQ(ids(pool.f_GetAll()), (Ids{1, 2, 3}));
}

TEST_F(PoolTest, AKeyIsInItOnce) {
  const auto first = save(5);
  // With true a second record of the same key is dropped and the first stays; without it f_Save
  // throws.
  pool.f_Save(std::make_shared<Hero>(5, 1), true);
  EXPECT_EQ(pool.f_GetForId(5), first);
  try {
    save(5);
    ADD_FAILURE() << "saved twice";
  } catch (const std::logic_error& error) {
    EXPECT_STREQ(error.what(), "目标键值已经存在 HeroDT");
  }
  EXPECT_EQ(pool.f_Count(), 1);
  EXPECT_FALSE(pool.f_Delete(6));
  EXPECT_TRUE(pool.f_Delete(5));
  // Would throw if f_Delete had left the key behind; the last save checks the same for f_Clear.
  save(5);
  pool.f_Clear();
  save(5);
}

TEST_F(PoolTest, FindsByNumber) {
  const auto a = save(1, 7), b = save(2, 7);
  // Of several matches the one saved first is returned.
  EXPECT_EQ(pool.f_GetForData1(7), a);
  EXPECT_EQ(ids(pool.f_GetAllForData1(7)), (Ids{1, 2}));
  EXPECT_FALSE(pool.f_CheckHaveForData1(8));
  EXPECT_TRUE(pool.f_GetAllForData1(8).empty());
  EXPECT_EQ(pool.f_GetForData2(7), nullptr);
}

}  // namespace
