/*
 * Shows the player's leader, record and line-up next to the rivals he can fight, and sends his
 * challenges. On showing, the rivals already known are drawn first, and new ones are asked for
 * only if no waiting time is left. The answer draws the list and the refresh button again. A tick
 * each second keeps that button in step with the waiting time, while the line-up follows an event
 * from the page where it is rearranged. Requests go through the parent page, and refusals come
 * back as codes that are turned into texts.
 */
#include "battle/fight.h"
#include "cards/card_pool.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "pvp/cardbattle/card_battle_page.h"
#include "tables/cards/card.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

CardBattlePool& pool() {
  return *pools().m_CardBattlePool;
}

// A place without a card is hidden rather than skipped, because the cells are used again and might
// still show an earlier hero.
void showCloth(const Handle<Node>& cells, const CardBattleCloth& cloth) {
  for (std::size_t place = 0; place < cloth.size(); ++place) {
    const Handle<Node> cell = cells->child(static_cast<int>(place));
    cell->active(cloth.at(place) != nullptr);
    if (cloth.at(place)) UITool::f_SetItem(cell, {EM_ResourceType::Card, cloth.at(place)->iId, 0});
  }
}

// The end of a day reads 24:00:00.
std::string endText(int64_t end) {
  // Asked for the second before and counted up by one, since midnight itself would give 0. An end
  // at midnight becomes 86399 + 1 = 86400 and reads 24:00:00; an end at 18:00 becomes 64799 + 1 =
  // 64800 and reads 18:00:00.
  const int seconds = ccMath::f_GetSecondOfDayByTime(end - 1) + 1;
  return formatted("[ff8439]结束时间: [72ff00]{0:d2}:{1:d2}:{2:d2}[-][-]", seconds / 3600,
                   seconds % 3600 / 60, seconds % 60);
}

// "战斗18点正式开启", or "战斗18点30正式开启".
void tellOfBattle() {
  const DateTime begin = ccMath::time_t2DateTime(CardBattlePool::f_GetTimes().battleBegin);
  UITool::Ui_Trip(formatted("斗将数据正在准备中，战斗{0}点{1}正式开启", begin.hour,
                            begin.minute == 0 ? "" : std::to_string(begin.minute)));
}

void tellFailure(const char* text, const Arg& code) {
  if (code.toInt() == eOR_CrossCardBattleNoRegedit)
    return UITool::Ui_Trip("跨服斗将未报名不能进行战斗");
  if (code.toInt() == eOR_CrossCardBattleIsResult) return UITool::Ui_Trip("跨服斗将今日已结算");
  UITool::Ui_Trip(UITool::f_GetFailure(text, code.toInt()));
}

}  // namespace

void CardBattleChallengePage::f_Init(UIFramwork& parentUI) {
  CardBattlePanel::f_Init(parentUI);
  f_RegClickEvent(mBtnRefreshEnemy, this, &CardBattleChallengePage::f_OnBtnRefreshEnemyClick);
  f_RegClickEvent(mBtnHelp, this, &CardBattleChallengePage::f_OnBtnHelpClick);
  f_RegClickEvent(mBtnClothArray, this, [] { ccUIManage::f_Open("CardBattleClothPage"); });
  // The line-up can change while this panel is showing; only its cells are drawn again, the rivals
  // stay as they are.
  uiEvents().f_AddListener(UIMessageDef::UI_CardBattleClothPage_UpdateCloth,
                           {this, [this] { showCloth(mCloth, pool().ClothList()); }});
}

void CardBattleChallengePage::f_Show() {
  // There may be no leader, in which case no figure is made and the name is left blank.
  const auto leader = pools().m_CardPool->f_GetPlayerRolePoolDT();
  if (leader) UITool::f_CreateRole(mRoleParent, *leader);
  mSelfName->text(leader
                      ? UITool::f_GetImporentForName(leader->m_CardDT()->iImportant,
                                                     asWritten(pools().m_UserData->m_szRoleName()))
                      : "");
  mSelfRecord->text(
      formatted("[A2C7DE]当前战绩：[-] {0}胜{1}负", pool().WinTimes(), pool().LoseTimes()));
  mChallengeTimes->text(
      formatted("[F6F3F0]今日剩余挑战次数：[FF174E]{0} [-]次[-]", pool().LeftChallengeTimes()));
  mChallengeEndTime->text(endText(CardBattlePool::f_GetTimes().battleEnd));
  showCloth(mCloth, pool().ClothList());
  f_ShowEnemies();
  if (pool().f_GetRefreshEnemyWait() == 0) f_RefreshEnemies({});
}

void CardBattleChallengePage::f_UpdateBySecond() {
  const int wait = pool().f_GetRefreshEnemyWait();
  // Two buttons share the place: the live one without a waiting time, the grey one with the
  // seconds while it runs. The live one also turns grey when no fights are left, but it can still
  // be tapped, and the tap is answered with the reason.
  mBtnRefreshEnemy->active(wait == 0);
  mBtnRefreshEnemy->get<Sprite>()->grey(pool().LeftChallengeTimes() < 1);
  mBtnRefreshEnemyGray->active(wait > 0);
  mBtnRefreshEnemyGrayLabel->text(formatted("刷新（{0}）", wait));
}

// --- Rivals ---

void CardBattleChallengePage::f_ShowEnemies() {
  GridUtil::f_SetGridView(mEnemyItemParent, mEnemyItem, pool().EnemyList(),
                          {this, &CardBattleChallengePage::f_OnEnemyItemUpdate});
  // An empty list alone is not enough: while fights are left it may only mean that no rivals have
  // come yet.
  mAllFought->active(pool().EnemyList().empty() && pool().LeftChallengeTimes() < 1);
}

void CardBattleChallengePage::f_OnEnemyItemUpdate(Node& row, const CardBattlePool::Enemy& enemy) {
  setText(row, "Server", enemy->ServerName);
  setText(row, "Name", asWritten(enemy->PlayerName));
  showCloth(row.child("Heroes"), enemy->m_Cloth);
  // The rival is captured by value, so the tap still has his record after the pool has replaced
  // its list.
  f_RegClickEvent(row.child("BtnChallenge"), this, [this, enemy] { f_OnChallengeBtnClick(enemy); });
}

void CardBattleChallengePage::f_RefreshEnemies(ccCallback onDone) {
  const auto show = [this, onDone = std::move(onDone)](const Arg& result) {
    f_ShowEnemies();
    // Called at once, or the button would look ready until the next tick.
    f_UpdateBySecond();
    onDone(result);
  };
  const auto fail = [](const Arg& code) {
    const int result = code.toInt();
    // These two refusals pass without a word, as f_Show also asks for rivals without the player
    // having tapped anything. A challenge does tell of them, through tellFailure.
    if (result != eOR_CrossCardBattleNoRegedit && result != eOR_CrossCardBattleIsResult)
      tellFailure("跨服斗将刷新对手出错，code:", code);
  };
  pool().f_RefreshEnemyList(mParentUI->f_Wait({this, show}, {this, fail}));
}

void CardBattleChallengePage::f_OnBtnRefreshEnemyClick() {
  if (pool().LeftChallengeTimes() < 1) return UITool::Ui_Trip("今日挑战次数已用完,无需刷新");
  if (const int wait = pool().f_GetRefreshEnemyWait())
    return UITool::Ui_Trip(formatted("刷新太频繁，{0}秒后再试", wait));
  f_RefreshEnemies({[] { UITool::Ui_Trip("刷新成功"); }});
}

void CardBattleChallengePage::f_OnChallengeBtnClick(const CardBattlePool::Enemy& enemy) {
  // With the usual hours lining up ends at 17:55 and the battle begins at 18:00. In these five
  // minutes whoever has a line-up already sees this panel, so the tap has to be turned away here.
  if (pool().f_GetState() == CardBattlePool::EM_CardBattleState::BetweenApplyBattle)
    return tellOfBattle();
  if (pool().LeftChallengeTimes() < 1) return UITool::Ui_Trip("今日挑战次数已用完");
  const auto refused = [](const Arg& code) { tellFailure("跨服斗将挑战出错，code:", code); };
  pool().f_ChallengeEnemy(enemy->iId,
                          f_Fight(*mParentUI, {EM_Fight_Enum::eFight_CardBattle}, {this, refused}));
}

// Only the opening hours follow the tables; the three new deals and ten fights are fixed in the
// text.
void CardBattleChallengePage::f_OnBtnHelpClick() {
  ccUIManage::f_Open("CommonHelpPage",
                     "1、跨服斗将需先布置好阵容才能进行挑战\n"
                     "2、布阵时有3次重新发牌的机会。点选武将，再点选位置，最后确定战斗阵容\n"
                     "3、武将之间的缘分会提升阵容的战斗力\n"
                     "4、确定阵容后，可以拖动武将调整站位，但不能更换武将\n"
                     "5、每日有10次挑战次数，根据胜利次数发放奖励\n"
                     "6、活动开启时间：" +
                         CardBattlePool::f_GetOpenText() + "\n7、奖励发放时间：每日24点");
}
