/*
 * Runs three windows over the state in LegionDungeonPool: the row of chapters, the awards for
 * passed chapters, and the choice of what comes after the reset. The first draws what the pool
 * has, asks the server for the current state and then scrolls to the current chapter; a click
 * loads a chapter before its own page opens. The awards are drawn again whenever the legion's
 * update event comes. The reset window works on a copy of the flag and sends it when it is closed.
 */
#include "legion/dungeon/legion_chapter_page.h"

#include <tuple>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_infor.h"
#include "legion/legion_tool.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_chapter.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace Rules = LegionDungeonRules;

namespace {

// Texts of the translation table.
enum Text {
  // The names without a number count on from 650, which makes PassFirst 651 and QueryFailed 652,
  // so their order matters.
  Chapter = 644,
  LegionIsLow = 650,
  PassFirst,
  QueryFailed,
};

LegionDungeonPool& pool() {
  return *pools().m_LegionDungeonPool;
}

std::string nameOf(int chapter) {
  const LegionChapterDT* row = tables().m_LegionChapterSC.f_GetSC(chapter);
  return row ? std::string(row->szName) : "";
}

}  // namespace

// --- Chapters ---

void LegionChapterPage::f_CustomAwake() {
  LegionDungeonPage::f_CustomAwake();
  f_RegClickEvent("BackBtn", this, &LegionChapterPage::f_GoBack);
}

// Draws the pool's present state at once, so that the window is not empty while the two requests
// run. Their success draws it again and scrolls.
void LegionChapterPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  pool().f_InitFiniChapterAndInitCurChapter(f_Wait({this, [this] { f_ToCurrent(); }}, QueryFailed));
}

void LegionChapterPage::f_ToCurrent() {
  constexpr int kSeen = 5;
  UpdateGUI();
  // Chapter ids begin at 1 and list places at 0, so chapter 8 is found at place 7.
  chapters_.f_ViewGotoRealIdx(pool().m_iCurDungeonChapId() - 1, kSeen);
}

void LegionChapterPage::UpdateGUI() {
  constexpr int kWide = 350, kSeen = 7;
  LegionDungeonPage::UpdateGUI();
  chapters_.f_Show(kWide, 1, 0, kSeen, f_GetObject("ChapterItemParent"), f_GetObject("ChapterItem"),
                   &pool().f_GetAll(), {this, &LegionChapterPage::f_ChapterItemUpdateByInfo},
                   {this, &LegionChapterPage::f_ChapterItemClick});
}

void LegionChapterPage::f_ChapterItemUpdateByInfo(Node& item, const Ref& chapter) {
  const int current = pool().m_iCurDungeonChapId(), id = chapter->mChapterId();
  // With chapter 5 as the current one, 3 counts as passed by its id, and 5 does once its camps
  // have no strength left. A chapter beyond 5 that was finished today counts too, but it is
  // locked, and the lock hides its "Passed" mark below.
  const bool isPassed =
      id < current || pool().f_IsFinisChapterToday(id) || (id == current && !chapter->mTotalHp());
  const bool isLocked = id > current;
  const bool isFought = id == current && !isPassed;
  const Handle<Sprite> image = item.child("Image")->get<Sprite>();
  image->sprite(UITool::f_GetIconSprite(chapter->mChapterTemplate->iImage));
  image->grey(isLocked);
  setText(item, "Index", CommonTools::f_GetTransLanguage(Chapter, id));
  setText(item, "Name", std::string(chapter->mChapterTemplate->szName));
  item.child("Passed")->active(isPassed && !isLocked);
  item.child("Lock")->active(isLocked);
  item.child("Hp")->active(isFought);
  setText(item, "Tip",
          isFought ? formatted("每日{0}点-{1}点可攻打", Rules::kOpens, Rules::kCloses) : "");
  LegionDungeon::f_SetHp(item.child("Hp"), chapter->mTotalHp(), chapter->mTotalHpMax(),
                         formatted("{0}/{1}", UITool::f_CountToChineseStr(chapter->mTotalHp()),
                                   UITool::f_CountToChineseStr(chapter->mTotalHpMax())));
}

// The legion's level is checked before its progress, so a chapter that fails both gives the tip
// about the level. PassFirst names the chapter just before the clicked one: with 4 as current, a
// click on 6 names 5.
void LegionChapterPage::f_ChapterItemClick(Node& /*item*/, const Ref& chapter) {
  const int id = chapter->mChapterId();
  if (id > LegionTool::f_GetChapterLimit(pools().m_LegionInfor->f_getUserLegion()->Lv))
    return UITool::Ui_Trip(LegionIsLow);
  if (id > pool().m_iCurDungeonChapId()) return UITool::Ui_Trip(PassFirst, nameOf(id - 1));
  // Runs after the answer to f_InitChapter, so the next page finds the strength of the camps in
  // the pool. It keeps id by value because this call has ended by then.
  const auto open = [this, id] {
    UI_CLOSE();
    ccUIManage::f_Open("LegionTollgatePage", id);
  };
  pool().f_InitChapter(id, f_Wait({this, open}, QueryFailed));
}

// --- Awards ---

void LegionChapterAwardPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, &LegionChapterAwardPage::UpdateGUI});
}

void LegionChapterAwardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  // Stands here and not in UpdateGUI, which also runs for events while the player is looking at
  // the list.
  rows_.f_ResetView();
}

// What is taken stands at the end.
void LegionChapterAwardPage::UpdateGUI() {
  constexpr int kLine = 180, kLines = 6;
  const int passed = pool().m_iDungeonPassChap();
  f_SetText("PassChapterLabel",
            "[f5bf3d]通关进度：[-]" +
                (passed > 0 ? formatted("第{0}章 {1}", passed, nameOf(passed)) : "无"));
  std::vector<const LegionChapterDT*> chapters;
  for (const LegionChapterDT* row : tables().m_LegionChapterSC.f_GetAll()) chapters.push_back(row);
  // False sorts before true, so what is not yet taken leads, and ids rise within both groups. With
  // five chapters and the awards up to 3 taken, the order is 4, 5, 1, 2, 3.
  std::ranges::stable_sort(chapters, {}, [](const LegionChapterDT* row) {
    return std::tuple(row->iId <= pool().m_iAwardChapter(), row->iId);
  });
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("ChapterAwardParent"),
               f_GetObject("ChapterAwardItem"), std::move(chapters),
               {this, &LegionChapterAwardPage::f_OnRow});
}

void LegionChapterAwardPage::f_OnRow(Node& row, const LegionChapterDT* const& chapter) {
  const int id = chapter->iId;
  // Exactly one of the three buttons shows: taken comes first, then passed, and what is neither is
  // locked.
  const bool isPassed = id <= pool().m_iDungeonPassChap(), isTaken = id <= pool().m_iAwardChapter();
  setText(row, "Title", formatted("通关第{0}章  {1}", id, std::string(chapter->szName)));
  UITool::f_SetItems(row.child("Awards"), readAwards(chapter->szAward, "LegionChapter"));
  row.child("GetBtn")->active(isPassed && !isTaken);
  row.child("LockBtn")->active(!isPassed && !isTaken);
  row.child("AlreadyGetBtn")->active(isTaken);
  // Bound at each fill with the id the row shows now, as the same row may have stood for another
  // chapter before.
  f_RegClickEvent(row.child("GetBtn"), this, [this, id] { f_ChapterAwardItemClick(id); });
}

void LegionChapterAwardPage::f_ChapterAwardItemClick(int chapter) {
  // m_iAwardChapter is the last one taken. With 3 taken only 4 can be asked for, even if 5 has
  // been passed as well.
  if (chapter != pool().m_iAwardChapter() + 1) return UITool::Ui_Trip("请先领取前面的奖励");
  pool().f_ChapterAward(chapter, f_Wait({this, [] { UITool::Ui_Trip("领取成功"); }}));
}

// --- What comes at midnight ---

void LegionChapterResetPage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_RegClickEvent("CloseBtn", this, &LegionChapterResetPage::f_OnCloseBtnClick);
  f_RegClickEvent("ResetNormalBtn", this, [this] { f_SelectBtnClick(false); });
  f_RegClickEvent("ResetBackBtn", this, [this] { f_SelectBtnClick(true); });
}

void LegionChapterResetPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Clicks change this copy alone; the pool's flag stays the measure of whether there is anything
  // to send on closing.
  isBack_ = pool().m_ResetFlag();
  UpdateGUI();
}

void LegionChapterResetPage::UpdateGUI() {
  const int passed = pool().m_iDungeonPassChap();
  const auto write = [this](const char* label, bool isBack) {
    f_SetText(label, formatted("可重置至{0}章", pool().f_GetResetChapter(isBack)));
  };
  write("NormalLabel", false);
  write("BackLabel", true);
  // Shows the chapter after the last passed one, but none beyond the end: of 10 chapters, 6 passed
  // gives 7, and 10 passed gives 10. With none passed it is the current chapter.
  f_SetText("PassChapterLabel",
            formatted("历史最高章节：[f5c14c]{0}章[-]",
                      passed > 0 ? std::min(passed + 1, Rules::f_GetLastChapter())
                                 : pool().m_iCurDungeonChapId()));
  f_GetObject("NormalSelect")->active(!isBack_);
  f_GetObject("BackSelect")->active(isBack_);
}

void LegionChapterResetPage::f_SelectBtnClick(bool isBack) {
  if (isBack && pool().m_iDungeonPassChap() == 0) return UITool::Ui_Trip("当前是最小章节");
  isBack_ = isBack;
  UpdateGUI();
}

void LegionChapterResetPage::f_OnCloseBtnClick() {
  if (isBack_ == pool().m_ResetFlag()) return UI_CLOSE();
  // Success and failure both show their tip and close the window, so a failed request drops the
  // choice. The pool's flag is not set here; it follows when the server sends the chapters again.
  const auto close = [this](const char* tip) {
    return ccCallback(this, [this, tip] {
      UITool::Ui_Trip(tip);
      UI_CLOSE();
    });
  };
  pool().f_ResetForServer(isBack_, f_Wait(close("设置成功"), close("设置失败")));
}
