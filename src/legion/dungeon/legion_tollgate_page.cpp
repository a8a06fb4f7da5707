/*
 * Shows a chapter's four camps with their hit points and killers, and runs the attack on one of
 * them. The first page finds its chapter by number or from a fight's note, then leads on to the
 * chests or, with a camp's number, to the attack page. That page keeps just the camp and looks up
 * the current chapter in the pool whenever it draws or attacks. Both draw what the pool holds, so
 * after a fight or a failed attack the pool is asked to fetch the state again.
 */
#include "legion/dungeon/legion_tollgate_page.h"

#include "battle/fight.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "tables/legion/legion_chapter.h"
#include "tables/legion/legion_tollgate.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace Rules = LegionDungeonRules;

namespace {

// Texts of the translation table.
enum Text {
  NoChapter = 654,
  Chapter = 656,
  ChestsOf = 657,
  ChestsAreGone = 664,
  // Counts on from the number above, as do the others without one: QueryFailed is 668, NoTriesLeft
  // 676. The gaps between the blocks have to stay.
  ChestsFailed,
  IsBeaten,
  AttackFailed,
  QueryFailed,
  Hp = 671,
  ForAFight,
  ForTheLegion,
  ForTheKill,
  TriesLeft,
  NoTriesLeft,
};

LegionDungeonPool& pool() {
  return *pools().m_LegionDungeonPool;
}

// Never 0 while somebody stands there.
int percentOf(const LegionTollgatePoolDT& camp) {
  constexpr int kWhole = 100;
  // Rounds up by adding mHpMax - 1 before the division: 1 of 1000 gives 1099 / 1000 = 1, while a
  // full camp still gives 100. Without a maximum the result is 0, which avoids a division by zero.
  return camp.mHpMax > 0 ? static_cast<int>((camp.mHp * kWhole + camp.mHpMax - 1) / camp.mHpMax)
                         : 0;
}

}  // namespace

// --- The chapter ---

void LegionTollgatePage::f_CustomAwake() {
  LegionDungeonPage::f_CustomAwake();
  f_RegClickEvent("BackBtn", this, &LegionTollgatePage::f_ToChapters);
  f_RegClickEvent("TollgateAwardBtn", this, &LegionTollgatePage::f_OpenBoxes);
  // The index from 0 goes to the click handler, which uses it on the array; the nodes are named
  // from 1.
  for (int i = 0; i < Rules::kCamps; ++i)
    f_RegClickEvent(f_GetCamp(i + 1), this, [this, i] { f_TollgateItemClick(i); });
}

void LegionTollgatePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto note = data.object<Battle2MenuProcessParam>();
  // The note of a fight has the chapter as its first parameter. Without a note, or with an empty
  // one, the argument itself is the number.
  const int chapter = note && !note->m_Params.empty() ? note->m_Params[0].toInt() : data.toInt();
  mCurInfo = pool().f_GetForId(chapter);
  if (!mCurInfo) {
    UITool::Ui_Trip(NoChapter);
    // Must leave here, since the code below reads mCurInfo.
    return f_ToChapters();
  }
  // The leaders are drawn once on opening; f_UpdateCamp leaves them alone at later redraws.
  for (const LegionTollgatePoolDT& camp : mCurInfo->mTollgates)
    LegionDungeon::f_SetLeader(f_GetCamp(camp.mCamp)->child("Role"), *camp.mTollgateTemplate);
  UpdateGUI();
  // After a fight the page first appears with what the pool has, then asks the server for the
  // progress and for this chapter, as the fight may have changed both.
  if (!note) return;
  pool().f_InitFiniChapter({});
  pool().f_InitChapter(chapter, f_Wait({}, QueryFailed));
}

void LegionTollgatePage::UpdateGUI() {
  if (!mCurInfo) return;
  LegionDungeonPage::UpdateGUI();
  const std::string name(mCurInfo->mChapterTemplate->szName);
  f_SetText("Title", CommonTools::f_GetTransLanguage(Chapter, mCurInfo->mChapterId()) + " " + name);
  f_SetText("TollgateAwardBtnLabel", CommonTools::f_GetTransLanguage(ChestsOf, name));
  for (const LegionTollgatePoolDT& camp : mCurInfo->mTollgates) f_UpdateCamp(camp);
}

Handle<Node> LegionTollgatePage::f_GetCamp(int camp) const {
  return f_GetObject("TollgateItem" + std::to_string(camp));
}

void LegionTollgatePage::f_UpdateCamp(const LegionTollgatePoolDT& camp) {
  const Handle<Node> front = f_GetCamp(camp.mCamp)->child("Front");
  const std::string killer = pools().m_GeneralPlayerPool->f_GetName(camp.mKillerId);
  front->child("Camp")->get<Sprite>()->sprite(LegionDungeon::f_GetCampSprite(camp.mCamp));
  setText(*front, "Name", std::string(camp.mTollgateTemplate->szName));
  LegionDungeon::f_SetHp(front->child("Hp"), camp.mHp, camp.mHpMax,
                         formatted("{0}%", percentOf(camp)));
  // The bar and the mark for a beaten camp exclude each other, so both are set at every redraw.
  front->child("Hp")->active(!camp.f_IsBeaten());
  front->child("Beaten")->active(camp.f_IsBeaten());
  // An empty name leaves the whole text out, so that no heading stands there without a killer.
  setText(*front, "Killer", killer.empty() ? "" : "击杀者\n" + killer);
}

void LegionTollgatePage::f_TollgateItemClick(int index) {
  // Outside the opening hours the click ends here, before the camp is looked at.
  if (!mCurInfo || !LegionDungeon::f_IsInOpenTime()) return;
  const LegionTollgatePoolDT& camp = mCurInfo->mTollgates.at(static_cast<std::size_t>(index));
  if (camp.f_IsBeaten())
    return UITool::Ui_Trip(IsBeaten, std::string(camp.mTollgateTemplate->szName));
  // Only the camp's number goes along; the attack page takes the chapter from the pool's
  // m_iCurDungeonChapId.
  ccUIManage::f_Open("LegionTollgateChallengePage", camp.mCamp);
}

void LegionTollgatePage::f_OpenBoxes() {
  if (!mCurInfo) return;
  const int chapter = mCurInfo->mChapterId();
  if (!pool().f_IsOpenForChests(chapter)) return UITool::Ui_Trip(ChestsAreGone);
  // Runs once the chests of all camps have come, because the award page draws them from the pool.
  // The chapter is captured by value and stays the one that was clicked.
  const auto open = [chapter] { ccUIManage::f_Open("LegionTollgateAwardPage", chapter); };
  pool().f_InitTollgates(chapter, f_Wait({this, open}, ChestsFailed));
}

void LegionTollgatePage::f_ToChapters() {
  UI_CLOSE();
  ccUIManage::f_Open("LegionChapterPage");
}

// --- The attack ---

void LegionTollgateChallengePage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  f_RegClickEvent("LineupBtn", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("ChallengeBtn", this, &LegionTollgateChallengePage::f_Challenge);
}

void LegionTollgateChallengePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Keeps the later index camp_ - 1 inside the array: an argument of 0 becomes 1, and 7 becomes 4.
  camp_ = std::clamp(data.toInt(), 1, Rules::kCamps);
  LegionDungeon::f_SetLeader(f_GetObject("RoleParent"),
                             Rules::f_GetTollgate(pool().m_iCurDungeonChapId(), camp_));
  UpdateGUI();
}

void LegionTollgateChallengePage::UpdateGUI() {
  const auto chapter = pool().f_GetForId(pool().m_iCurDungeonChapId());
  // camp_ is 0 until the page has been opened, and the pool may not know the current chapter yet.
  if (!chapter || camp_ == 0) return;
  const LegionTollgatePoolDT& camp = chapter->mTollgates.at(static_cast<std::size_t>(camp_ - 1));
  const LegionTollgateDT& row = *camp.mTollgateTemplate;
  const auto write = [this](const char* label, int text, const auto&... values) {
    f_SetText(label, CommonTools::f_GetTransLanguage(text, values...));
  };
  LegionDungeon::f_SetHp(f_GetObject("HpSlider"), camp.mHp, camp.mHpMax,
                         CommonTools::f_GetTransLanguage(Hp, camp.mHp, camp.mHpMax));
  f_GetObject<Sprite>("CampSprite")->sprite(LegionDungeon::f_GetCampSprite(camp_));
  f_SetText("TollgateName", row.szName);
  // The least and the most that a fight can bring: a row with 100 gives 100 and 120.
  write("ContriLabel", ForAFight, row.iContri, row.iContri + Rules::kExtraContri);
  write("KillContriLabel", ForTheKill, row.iKillContri);
  write("FiniExpLabel", ForTheLegion, row.iFiniExp);
  write("ChallengeTimesLabel", TriesLeft, pool().f_GetLeftTimes());
}

// Another member may have been faster: then the camps are drawn as they are now.
void LegionTollgateChallengePage::f_Challenge() {
  if (pool().f_GetLeftTimes() <= 0) return UITool::Ui_Trip(NoTriesLeft);
  const int chapter = pool().m_iCurDungeonChapId();
  const LegionTollgateDT& row = Rules::f_GetTollgate(chapter, camp_);
  // The page closes before the pool asks for the progress and the current chapter. That request
  // has no callbacks, so nothing in it depends on the closed page.
  const auto onFail = [this] {
    UITool::Ui_Trip(AttackFailed);
    UI_CLOSE();
    pool().f_InitFiniChapterAndInitCurChapter({});
  };
  // The request names the camp by its place from 1 to 4, while the fight's own data carries the id
  // of the camp's table row. The two must not be mixed up.
  pool().f_Challenge(camp_, f_Fight(*this,
                                    {.m_eBattleType = EM_Fight_Enum::eFight_LegionDungeon,
                                     .m_iChapterId = chapter,
                                     .m_iTollgateId = row.iId},
                                    {this, onFail}));
}
