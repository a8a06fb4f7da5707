/*
 * Shows the lands of one player at a time and keeps them current. The patrol on show is data_, a
 * reference shared with the pool, so what the pool learns appears at the next redraw. f_Show is
 * the one place that replaces it: with null on opening, with the player's own after the first
 * answer, and with a friend's during a visit. Redraws come from the pool's event and from
 * f_Update, which also lets the pool ask for events that are due.
 */
#include "challenges/patrol/patrol_page.h"

#include "challenges/patrol/land/patrol_land_page.h"
#include "challenges/patrol/patrol_visit_friend_page.h"
#include "engine/ui/grid.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_PatrolState;

// Texts of the translation table.
enum Text {
  OtherNumberOfLands = 869,
  PacifyTimesLeft = 870,
  ConquerFirst = 871,
  NobodyPatrols = 872,
  NothingToCollect = 873,
  CollectingFailed = 874,
  FriendsFailed = 875,
  BackAtHome = 876,
  LandsFailed = 877,
};

// Items and lands are matched by index: PatrolItem0 shows the first of m_PatrolLands, PatrolItem5
// the sixth.
constexpr std::size_t kItems = 6;

PatrolPool& pool() {
  return *pools().m_PatrolPool;
}

std::string titleOf(const PatrolPoolDT& patrol) {
  const auto player = pools().m_GeneralPlayerPool->f_GetForId(patrol.iId());
  // A friend whose player data is not there yet gets the plain title too, until a later redraw
  // finds his name.
  return patrol.m_bIsSelf() || !player ? "领地巡逻" : asWritten(player->m_szName) + "的领地";
}

}  // namespace

void PatrolPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Vigor});
  UITool::f_LoadTexture(f_GetObject("Texture_BG"), "UI/TextureRemove/Challenge/Texture_PatrolBg");
  f_RegClickEvent("BtnReturn", this, &PatrolPage::f_GoBack);
  f_RegClickEvent("BtnSkill", this, [] { ccUIManage::f_Open("PatrolSkillPage"); });
  f_RegClickEvent("BtnPatrolOnekey", this, [] { ccUIManage::f_Open("PatrolOnekeyPage"); });
  f_RegClickEvent("BtnGetAwardOnekey", this, &PatrolPage::f_BtnGetAwardOnekey);
  f_RegClickEvent("BtnVisitFriend", this, &PatrolPage::f_BtnVisitFriend);
  f_RegClickEvent("BtnReturnSelf", this, &PatrolPage::f_BtnReturnSelf);
  for (std::size_t i = 0; i < kItems; ++i)
    f_RegClickEvent(f_GetObject<PatrolItem>("PatrolItem" + std::to_string(i))->m_ClickItem, this,
                    [this, i] { f_PatrolItemClick(i); });
  uiEvents().f_AddListener(UIMessageDef::UI_PATROLEVENT_UPDATE, {this, &PatrolPage::UpdateGUI});
}

void PatrolPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Lands from the last opening must not be seen while the answer is awaited. The null also stops
  // f_Update and tells UI_UPDATE that the first answer is still missing.
  f_Show(nullptr);
  // UpdateGUI takes a land for each item by index, so the page does not go on with another number
  // of lands.
  if (tables().m_PatrolLandSC.f_GetAll().size() != kItems) {
    MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(OtherNumberOfLands));
    return f_GoBack();
  }
  f_AskForOwn(data.toInt() > 0);
}

// The line may have taken the first answer along.
void PatrolPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  // Once data_ is set nothing is asked here, as the pool itself asks anew for its patrols on the
  // same message.
  if (data == Arg(MessageDef::TheLineIsBack) && !data_) f_AskForOwn(false);
}

void PatrolPage::f_AskForOwn(bool visits) {
  const auto show = [this, visits] {
    // The lands have to be shown before the friends are offered, because f_BtnVisitFriend reads
    // the id of the player from data_.
    f_Show(pool().m_SelfPatrolDt());
    if (visits) f_BtnVisitFriend();
  };
  pool().f_PatrolInit(session().m_iUserId, f_Wait({this, show}, f_TellFailure(LandsFailed)));
}

void PatrolPage::f_Update() {
  const int64_t now = BaseSocket::f_GetServerTime();
  // Lets one call through for each new server time. With shownAt_ at 100, a call at 100 returns,
  // and one at 101 stores 101 and goes on.
  if (!data_ || std::exchange(shownAt_, now) == now) return;
  pool().f_CheckEvents(*data_);
  UpdateGUI();
}

// --- What is seen ---

void PatrolPage::f_Show(const PatrolPool::Ref& patrol) {
  data_ = patrol;
  UpdateGUI();
}

void PatrolPage::UpdateGUI() {
  f_GetObject("Content")->active(data_ != nullptr);
  if (!data_) return;
  const bool isSelf = data_->m_bIsSelf(), isBack = data_->f_HasLand(GetAward);
  f_SetText("Title", titleOf(*data_));
  f_SetText("PacifyRiotTimes",
            CommonTools::f_GetTransLanguage(PacifyTimesLeft, pool().f_GetPacifyTimesLeft()));
  f_GetObject("BtnSkill")->active(isSelf);
  // Collecting comes before sending out: while a hero's award waits, the button for new patrols
  // stays hidden even if other lands are free.
  f_GetObject("BtnGetAwardOnekey")->active(isSelf && isBack);
  f_GetObject("BtnPatrolOnekey")->active(isSelf && !isBack && data_->f_HasLand(CanPatrol));
  f_GetObject("BtnReturnSelf")->active(!isSelf);
  f_GetObject<Grid>("Buttons")->layOut();
  for (std::size_t i = 0; i < kItems; ++i)
    f_GetObject<PatrolItem>("PatrolItem" + std::to_string(i))
        ->f_UpdateByInfo(data_->m_PatrolLands.at(i), BaseSocket::f_GetServerTime());
}

void PatrolItem::f_UpdateByInfo(const PatrolLandNode& land, int64_t now) {
  m_NameLabel->text(land.m_Template->szName);
  m_LandIcon->sprite(land.f_GetIcon());
  m_LandIcon->grey(land.m_State == Lock);
  m_RoitTip->active(land.m_bIsRiot());
  m_FightTip->active(land.m_State == CanAttack);
  m_AwardTip->active(land.m_State == GetAward);
  // Only for a free land without a remembered hero; one where somebody has patrolled before keeps
  // his card id and gets no tip.
  m_AddTip->active(land.m_State == CanPatrol && land.m_iCardId == 0);
  m_LockTip->active(land.m_State == Lock);
  m_LvTip->active(land.m_iLv > 0);
  m_Lv->text(std::to_string(land.m_iLv));
  // With the end at 4600, the begin at 1000 and a clock still at 998, 3600 seconds are left, not
  // 3602. Without a patrol the end is 0, the result is negative and the label is hidden.
  const int64_t left = land.f_GetTimeGap(now);
  m_TimeLabel->node().active(left >= 0);
  m_TimeLabel->text(CommonTools::f_GetStringBySecond(ccMath::f_ToInt(left)));
}

// --- What is touched ---

// What has happened there is asked for first; the land can be seen also without it.
void PatrolPage::f_PatrolItemClick(std::size_t index) {
  const PatrolLandNode& land = data_->m_PatrolLands.at(index);
  const bool isSelf = data_->m_bIsSelf();
  // Holds the patrol and the land's id by value, since the answer may come when data_ already
  // shows another player.
  const auto open = [patrol = data_, id = land.m_iTemplateId()] {
    ccUIManage::f_Open(PatrolLandPageParam{patrol, id});
  };
  // This has to come first: at a friend's only lands with a patrol open, so the checks below for
  // locked and free lands concern the player's own.
  if (!isSelf && land.m_State != Patroling) return UITool::Ui_Trip(NobodyPatrols);
  if (land.m_State == Lock) return UITool::Ui_Trip(ConquerFirst, land.m_szUnlockLandName());
  if (land.m_State == CanAttack || land.m_State == CanPatrol) return open();
  // Only lands with a patrol under way or an award waiting get here.
  pool().f_RequestEventByServer(*data_, land, f_Wait({this, open}, {this, open}));
}

void PatrolPage::f_BtnGetAwardOnekey() {
  if (!data_->f_HasLand(GetAward)) return UITool::Ui_Trip(NothingToCollect);
  const auto open = [] { ccUIManage::f_Open("PatrolAwardOnekeyPage"); };
  const auto fail = [] {
    UITool::UI_ShowFailContent(CommonTools::f_GetTransLanguage(CollectingFailed));
  };
  // The events of all lands are fetched before the award page opens; unlike a click on one land, a
  // failure here opens nothing.
  pool().f_PatrolEventEx(*data_, f_Wait({this, open}, {this, fail}));
}

void PatrolPage::f_BtnVisitFriend() {
  const auto open = [this] {
    // A visit shows what the pool holds for the chosen id, so his lands must have been loaded by
    // then; an unknown id would give null and hide the content.
    ccUIManage::f_Open(PatrolVisitFriendParam{
        .curUserId = data_->iId(),
        .onVisit = {this, [this](int64_t id) { f_Show(pool().f_GetForId(id)); }}});
  };
  pool().f_RequestPatrolFriendInfo(f_Wait({this, open}, FriendsFailed));
}

void PatrolPage::f_BtnReturnSelf() {
  UITool::Ui_Trip(BackAtHome);
  f_Show(pool().m_SelfPatrolDt());
}
