/*
 * Holds what the pages of the legion's dungeon share: buttons, the state of the next chapter, the
 * tries left, and some helpers for drawing camps. UpdateGUI reads everything from
 * LegionDungeonPool and the server's clock, and it runs on the legion's update event, on a timer
 * and when a countdown ends. On a new day the page asks the pool to load the dungeon again and
 * then lets the derived page react through f_OnAnew.
 */
#include "legion/dungeon/legion_dungeon_page.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_tool.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/monster.h"
#include "tables/legion/legion_tollgate.h"
#include "ui/countdown.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/buy_times_page.h"

namespace Rules = LegionDungeonRules;

namespace {

// Texts of the translation table.
enum Text {
  // NextTry to NoDamageRank count on from 645 as 646 to 649, so a new name between them would
  // shift the rest.
  BeginsAnew = 643,
  NextChapter = 645,
  NextTry,
  TriesLeft,
  NothingForSale,
  NoDamageRank,
};

constexpr auto kDot = EM_ReddotMsgType::LegionChapetAward;

LegionDungeonPool& pool() {
  return *pools().m_LegionDungeonPool;
}

// Tells why there is nothing to fight for today.
bool canStillFight() {
  const auto chapter = pool().f_GetForId(pool().m_iCurDungeonChapId());
  // Once the day's fights are over, f_IsInOpenTime gives both the answer and the tip, so a beaten
  // chapter adds no second one. Otherwise the hour is not looked at, and tries can be bought as
  // long as the current chapter has strength left. A chapter the pool does not know counts as
  // beaten.
  const bool isOver = Rules::f_IsOver(BaseSocket::f_GetServerTime());
  const bool isBeaten = !chapter || chapter->mTotalHp() == 0;
  if (isOver) return LegionDungeon::f_IsInOpenTime();
  if (isBeaten) UITool::Ui_Trip("今日关卡已全部通关，明日再来");
  return !isBeaten;
}

void buyTimes() {
  if (!canStillFight()) return;
  const int bought = pool().m_iDungeonBuyTimes(), limit = pool().m_iDungeonBuyTimesLimit();
  // Reaching the limit is enough: with 3 bought of 3 the tip comes and the window to buy stays
  // shut.
  if (bought >= limit) return UITool::Ui_Trip(NothingForSale);
  ccUIManage::f_Open(BuyTimesParam{.title = "军团副本挑战次数",
                                   .left = pool().f_GetLeftTimes(),
                                   .bought = bought,
                                   .limit = limit,
                                   .buy = {&pool(), &LegionDungeonPool::f_BuyDungeonTimes},
                                   .failText = "购买军团副本次数出错,code:",
                                   .isOfLegion = true});
}

}  // namespace

// --- Both pages ---

void LegionDungeonPage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution});
  f_RegClickEvent("AddTimesBtn", this, [] { buyTimes(); });
  f_RegClickEvent("Btn_Reset", this, [] {
    if (LegionTool::f_IsEnoughPermission(EM_LegionOperateType::SetResetDungeonChapter, true))
      ccUIManage::f_Open("LegionChapterResetPage");
  });
  f_RegClickEvent("Btn_PassAward", this, [] { ccUIManage::f_Open("LegionChapterAwardPage"); });
  f_RegClickEvent("Btn_DamageRank", this, [] { UITool::Ui_Trip(NoDamageRank); });
  // UpdateGUI is virtual, and a call through its member pointer still reaches the override, so a
  // derived page redraws its own part too.
  uiEvents().f_AddListener(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE,
                           {this, &LegionDungeonPage::UpdateGUI});
  // Who waits here sees it open.
  constexpr double kPause = 30;
  // Set once for the life of the page, so the timer has to check whether the window is open before
  // it draws.
  every(kPause, kPause, {this, [this] {
                           if (f_IsOpen()) UpdateGUI();
                         }});
}

void LegionDungeonPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("Btn_PassAward"), {kDot});
}

void LegionDungeonPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(kDot);
}

void LegionDungeonPage::UpdateGUI() {
  const int64_t now = BaseSocket::f_GetServerTime();
  const int next = pool().m_iResetChapterId();
  // With chapter 4 as current and 5 as next, the bar is full at mTotalHpMax, whatever the pool
  // holds as left. If 4 itself comes again, it shows what is left there. An id without a chapter
  // leaves the bar as it was.
  if (const auto chapter = pool().f_GetForId(next)) {
    // Where nobody has been yet they are all there.
    const bool isNew = next > pool().m_iCurDungeonChapId();
    const int64_t all = chapter->mTotalHpMax(), hp = isNew ? all : chapter->mTotalHp();
    LegionDungeon::f_SetHp(
        f_GetObject("ResetHpSlider"), hp, all,
        formatted("{0}/{1}", UITool::f_CountToChineseStr(hp), UITool::f_CountToChineseStr(all)));
  }
  // "{0}" is passed as an argument so that the finished text still has a place where the countdown
  // can write the time.
  UITool::f_CountDown(f_GetObject("ChapterResetTip"), Rules::f_GetMidnight(now),
                      CommonTools::f_GetTransLanguage(NextChapter, "{0}", next));
  f_SetText("ChallengeTimesLabel",
            CommonTools::f_GetTransLanguage(TriesLeft, pool().f_GetLeftTimes()));
  const bool isOpen = Rules::f_IsOpen(now);
  f_GetObject("RecoverTipLabel")->active(isOpen);
  // When the countdown ends UpdateGUI runs again, which counts the regained try and starts the
  // next countdown, or hides the label if the dungeon has closed.
  if (isOpen)
    UITool::f_CountDown(
        f_GetObject("RecoverTipLabel"), Rules::f_GetNextTry(now),
        CommonTools::f_GetTransLanguage(NextTry, Rules::kOpens, Rules::kCloses, "{0}"),
        {this, &LegionDungeonPage::UpdateGUI});
}

// f_OnAnew waits for the answers, because until then the pool still has yesterday's current
// chapter.
void LegionDungeonPage::f_OnNewDay() {
  UITool::Ui_Trip(BeginsAnew);
  pool().f_InitFiniChapterAndInitCurChapter(f_Wait({this, [this] { f_OnAnew(); }}));
}

// --- Their windows ---

bool LegionDungeon::f_IsInOpenTime() {
  const bool isOpen = Rules::f_IsOpen(BaseSocket::f_GetServerTime());
  if (!isOpen) UITool::Ui_Trip(formatted("每天{0}点-{1}点可攻打", Rules::kOpens, Rules::kCloses));
  return isOpen;
}

void LegionDungeon::f_SetHp(const Handle<Node>& progress, int64_t hp, int64_t hpMax,
                            const std::string& text) {
  // The casts come before the division, as whole numbers would give 0 for anything but a full bar:
  // 250 of 1000 gives 0.25. A maximum of 0 gives an empty bar instead of a division by zero.
  progress->get<Slider>()->value(hpMax > 0 ? float(hp) / float(hpMax) : 0);
  setText(*progress, "Text", text);
}

// He stands in the middle of the second line.
void LegionDungeon::f_SetLeader(const Handle<Node>& point, const LegionTollgateDT& camp) {
  // A camp whose fifth place has no monster in the table gets a default HeroLook.
  const MonsterDT* leader = tables().m_MonsterSC.f_GetSC(camp.iMonster5);
  UITool::f_CreateRole(point, leader ? HeroLook::ofModel(leader->iStatelId1) : HeroLook());
}

std::string LegionDungeon::f_GetCampSprite(int camp) {
  // The blank first entry lets camps count from 1. There are names for four, so a larger kCamps
  // needs more entries here; other numbers give an empty string.
  constexpr const char* kSprites[] = {"", "Icon_Wei", "Icon_Shu", "Icon_Wu", "Icon_Qun"};
  return camp > 0 && camp <= Rules::kCamps ? kSprites[camp] : "";
}
