// Lists that come page by page: what is asked for, and when they begin anew.
#include "playerdata/lists/paged_list.h"

#include "framework/game/session.h"
#include "support/app_test.h"

namespace {

// Plays the server for a PagedList. The list's fetch function notes the page number and keeps the
// answer, and come delivers rows and then success. Requests and answers are written into one
// string, so an expectation checks their order as well as their number. The clock is set by hand,
// because age decides whether the next call continues the list or begins it anew.
constexpr int kTenOClock = 1'700'000'000 / 3600 * 3600, kHour = 3600;

struct PagedListTest : test::AppTest, Tracked {
  PagedListTest() { time(kTenOClock); }
  static void time(int seconds) { session().m_iNewServerTime(seconds); }

  // heard and asked are declared further down and do not exist yet while the list is built, so it
  // must not fetch from its constructor.
  PagedList<int> list{{.isFresh = PageRule::forThisHour(), .pages = 3},
                      [this](int page, SocketCallbackDT answer) {
                        heard += std::to_string(page);
                        asked = std::move(answer);
                      }};
  SocketCallbackDT asked;
  std::string heard;  // pages that were asked for, and answers: + - = success, failure; ! = anew

  const PagedListBase::Answer hear{this, [this](int result, bool isNew) {
                                     heard += result == OR_Succeed ? "+" : "-";
                                     if (isNew) heard += "!";
                                   }};
  void come(int rows) {
    // The rows have to be in before the answer, as the list judges by them whether the page was
    // full.
    for (int i = 0; i < rows; ++i) list.f_Add(std::make_shared<int>(i));
    asked.m_ccCallbackSuc(OR_Succeed);
  }
  // Empties the record too, so the next expectation starts from nothing.
  std::string happened() { return std::exchange(heard, ""); }
};

TEST_F(PagedListTest, AShortPageIsTheLast) {
  list.f_First(hear);
  come(10);
  list.f_First(hear);
  EXPECT_EQ(happened(), "0+!+") << "the second time it is there already";
  list.f_Next(hear);
  // Ten rows make a full page here; three are fewer, so no other page is expected.
  come(3);
  EXPECT_FALSE(list.f_HasMore());
  list.f_Next(hear);
  EXPECT_EQ(happened(), "1++");
  EXPECT_EQ(list.f_GetAll().size(), 13U);
}

TEST_F(PagedListTest, NoMorePagesThanTheRuleSays) {
  list.f_First(hear);
  // The third call of f_Next finds the limit of three pages reached and is answered at once, so
  // the string ends in a plus without a page number before it.
  for (int page = 0; page < 3; ++page, list.f_Next(hear)) come(10);
  EXPECT_EQ(happened(), "0+!1+2++");
}

TEST_F(PagedListTest, OnlyPagesThatCameCount) {
  list.f_First(hear);
  asked.m_ccCallbackFail(OR_Fail);
  // The failed start was already told as new, so the repeated page 0 brings a plus without the
  // mark.
  list.f_First(hear);
  come(10);
  list.f_Next(hear);
  list.f_Next(hear);  // hears the same
  // A row that arrived before the line broke is taken back with the failure; otherwise page 1
  // would bring it a second time.
  list.f_Add(std::make_shared<int>(0));
  asked.m_ccCallbackFail(OR_Error_Disconnect);
  EXPECT_EQ(list.f_GetAll().size(), 10U) << "nothing stands there twice";
  list.f_Next(hear);
  come(10);
  EXPECT_EQ(happened(), "0-!0+1--1+");
}

TEST_F(PagedListTest, BeginsAnewWhenItIsOld) {
  time(kTenOClock + kHour / 2);
  list.f_First(hear);
  come(10);
  // Only an hour has passed, but the clock went from 10:30 to 11:30 in the terms of this test, and
  // the rule compares whole hours.
  time(kTenOClock + kHour * 3 / 2);
  EXPECT_TRUE(list.f_HasMore());
  // With an old list the call for the next page asks for page 0, and the old rows go before the
  // answer is there.
  list.f_Next(hear);
  EXPECT_TRUE(list.f_GetAll().empty());
  come(4);
  EXPECT_EQ(happened(), "0+!0+!");
  const PageRule::Freshness brief = PageRule::forSeconds(30), today = PageRule::forToday();
  // The limit is inclusive: at an age of exactly 30 seconds the rows still count as fresh.
  EXPECT_TRUE(brief(100, 130));
  EXPECT_FALSE(brief(100, 131));
  EXPECT_TRUE(today(kTenOClock, kTenOClock + 60));
  EXPECT_FALSE(today(kTenOClock, kTenOClock + 24 * kHour));
}

TEST_F(PagedListTest, MayLastAsLongAsItIsRead) {
  std::string pages;
  PagedList<int> brief{{.isFresh = PageRule::forSeconds(30), .lastsWhileRead = true},
                       [&](int page, SocketCallbackDT answer) {
                         pages += std::to_string(page);
                         // The answer comes from within the request, so rows are added while
                         // f_First or f_Next is still running.
                         for (int i = 0; i < 10; ++i) brief.f_Add(std::make_shared<int>(i));
                         answer.m_ccCallbackSuc(OR_Succeed);
                       }};
  brief.f_First(hear);
  time(kTenOClock + 60);
  // The rows are 60 seconds old and the rule allows 30, yet reading on adds page 1 to them.
  brief.f_Next(hear);
  EXPECT_EQ(brief.f_GetAll().size(), 20U);
  // Going back to the start is no reading on, so age counts again and page 0 is fetched anew.
  brief.f_First(hear);
  EXPECT_EQ(pages + happened(), "010+!++!");
}

}  // namespace
