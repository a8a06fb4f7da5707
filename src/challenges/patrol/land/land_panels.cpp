/*
 * Fills and drives the panels of a land's page: the attack, the choice of a patrol, and the patrol
 * itself. f_Init registers the clicks, f_Start draws the land when a panel is shown, and the
 * patrolling panel also redraws in f_Refresh and counts down in f_UpdateTime. CanPatrolPanel holds
 * the chosen hero and patrol type until f_BtnBeginPatrol sends them. Requests go through the
 * patrol pool, with callbacks built around the parent window by f_Wait or f_Fight.
 */
#include "challenges/patrol/land/land_panels.h"

#include "battle/fight.h"
#include "challenges/patrol/land/patrol_pickers.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/role_model.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  Power = 879,
  AttackFailed = 882,
  Hero = 883,
  Heroes = 884,
  Things = 885,
  SetOut = 887,
  SetOutFailed = 888,
  NextEvent = 889,
  IsBack = 890,
  NotBackYet = 892,
  CollectingFailed = 893,
  NoPacifyTimes = 896,
  PacifyFailed = 897,
  PacifyCode = 898,
};

PatrolPool& pool() {
  return *pools().m_PatrolPool;
}

std::string heroName(int cardId) {
  const ResourceCommonDT card(EM_ResourceType::Card, cardId, 1);
  return UITool::f_GetImporentForName(card.mImportant(), card.mName());
}

}  // namespace

// --- To be conquered ---

void CanAttackPanel::f_Init(UIFramwork& parentUI) {
  PatrolLandPanel::f_Init(parentUI);
  f_RegClickEvent(object("BtnChallenge"), this, &CanAttackPanel::f_BtnChallenge);
}

// The look comes from the model id itself, the name from the model's row; without a row the name
// stays empty and the rest is still drawn.
void CanAttackPanel::f_Start() {
  const PatrolLandDT& row = *land().m_Template;
  const RoleModelDT* guard = tables().m_RoleModelSC.f_GetSC(row.iModelId);
  f_SetRole(HeroLook::ofModel(row.iModelId));
  f_Write("ModelName", std::string(guard ? guard->szName : RowText()));
  f_Write("LandDesc", row.szDesc);
  f_Write("Power", CommonTools::f_GetTransLanguage(Power, UITool::f_CountToChineseStr(row.iPower)));
  UITool::f_SetItems(object("AttackAwardGrid"), readAwards(row.szPassAward));
}

void CanAttackPanel::f_BtnChallenge() {
  const int id = land().m_iTemplateId();
  pool().f_PatrolChallenge(
      id, f_Fight(*mParentUI, {EM_Fight_Enum::eFight_Patrol, 0, id}, f_TellFailure(AttackFailed)));
}

// --- To be patrolled ---

void PatrolTypeTimeItem::f_UpdateInfo(const PatrolTypeDT& type, bool isChosen) {
  m_Desc->text(formatted("巡逻{0}小时", type.iTime));
  m_SelectIcon->active(isChosen);
}

void CanPatrolPanel::f_Init(UIFramwork& parentUI) {
  PatrolLandPanel::f_Init(parentUI);
  f_RegClickEvent(object("BtnSelectCard"), this, &CanPatrolPanel::f_BtnSelectCard);
  f_RegClickEvent(object("BtnChangeCard"), this, &CanPatrolPanel::f_BtnSelectCard);
  f_RegClickEvent(object("BtnSelectType"), this, &CanPatrolPanel::f_BtnSelectType);
  f_RegClickEvent(object("BtnBeginPatrol"), this, &CanPatrolPanel::f_BtnBeginPatrol);
}

// The type has to be set before the card, since f_UpdateCard hands curPatrolTypeDt_ on to the
// drawing of the patrol type.
void CanPatrolPanel::f_Start() {
  curPatrolTypeDt_ = PatrolPool::f_GetUsualPatrolType(land());
  f_UpdateCard(land().m_iCardId);
}

// Runs at the start and as the callback of the hero picker. Card 0 stands for no hero: then the
// land's possible finds are shown in place of the patrol settings.
void CanPatrolPanel::f_UpdateCard(int cardId) {
  cardId_ = cardId;
  object("CardParent")->active(cardId != 0);
  object("NullCardParent")->active(cardId == 0);
  f_SetRole(cardId == 0 ? HeroLook() : HeroLook(cardId));
  if (cardId != 0) {
    f_Write("CanPatrolRoleDesc", CommonTools::f_GetTransLanguage(Hero, heroName(cardId)));
    return f_UpdateByPatrolType(curPatrolTypeDt_);
  }
  const std::string name(land().m_Template->szName);
  AwardList things = readAwards(land().m_Template->szPatrolAwardShow), heroes;
  // The predicate also does the sorting out: std::erase_if asks it once per award, so each hero
  // moves into its own list and leaves this one, and both keep the order of the table.
  std::erase_if(things, [&heroes](const ResourceCommonDT& award) {
    const bool isHero = award.mResourceType == EM_ResourceType::Card;
    if (isHero) heroes.push_back(award);
    return isHero;
  });
  f_Write("IdleDesc", land().m_Template->szDesc);
  f_Write("NullCardAwardTitle", CommonTools::f_GetTransLanguage(Heroes, name));
  f_Write("NullOtherAwardTitle", CommonTools::f_GetTransLanguage(Things, name));
  UITool::f_SetItems(object("NullCardAwardGrid"), heroes);
  UITool::f_SetItems(object("NullOtherAwardGrid"), things);
  object("NullCardAward")->active(!heroes.empty());
}

// The items show the durations that the kind of the given type offers. With two durations, items 0
// and 1 are active and item 2 is hidden; with a null type the list is empty and every item is
// hidden.
void CanPatrolPanel::f_UpdateByPatrolType(const PatrolTypeDT* type) {
  constexpr std::size_t kItems = 3;
  curPatrolTypeDt_ = type;
  const PatrolPool::Types types =
      type ? PatrolPool::f_GetPatrolTypeByType(EM_PatrolType{type->iType}) : PatrolPool::Types{};
  for (std::size_t i = 0; i < kItems; ++i) {
    const auto item = object<PatrolTypeTimeItem>("TypeTimeItem" + std::to_string(i));
    item->node().active(i < types.size());
    if (i >= types.size()) continue;
    // A null type never gets here, because its list is empty and the loop has already gone on.
    item->f_UpdateInfo(*types[i], types[i]->iTime == type->iTime);
    // Registered again at each redraw, since the same item may now stand for a type of another
    // kind. The pointer is captured by value, as the list of types ends with this call.
    f_RegClickEvent(item->ClickItem, this, [this, one = types[i]] { f_UpdateByPatrolType(one); });
  }
  if (!type) return;
  f_Write("PatrolTypeLabel", type->szDes);
  UITool::f_SetPrice(object("PatrolCost"), moneyOf(type->iCoinId, type->iCoinNum));
  // First what the hero brings of himself.
  AwardList awards = readAwards(land().m_Template->szPatrolAwardShow);
  // The table may name fragments of the same hero. They are taken out first, so that he appears
  // once, in front, with the least number that this type brings.
  std::erase_if(awards, [this](const ResourceCommonDT& award) {
    return award.isSame(EM_ResourceType::CardFragment, cardId_);
  });
  awards.emplace(awards.begin(), EM_ResourceType::CardFragment, cardId_, type->iMinFragment);
  UITool::f_SetItems(object("CanPatrolAwardGrid"), awards);
}

// The hero chosen now counts as away, so he cannot be picked a second time. This land's own
// m_iCardId is left out, which keeps that hero free once another one has been chosen here.
void CanPatrolPanel::f_BtnSelectCard() {
  std::set<int> away{cardId_};
  for (const PatrolLandNode& one : patrol().m_PatrolLands)
    if (&one != &land()) away.insert(one.m_iCardId);
  ccUIManage::f_Open(PatrolSelectCardParam{away, {this, &CanPatrolPanel::f_UpdateCard}});
}

void CanPatrolPanel::f_BtnSelectType() {
  const auto choose = [this](EM_PatrolType type) {
    const PatrolPool::Types types = PatrolPool::f_GetPatrolTypeByType(type);
    // Picking the kind already in use changes nothing, so a duration chosen within it is kept.
    // Another kind starts with the last type of its list.
    const bool isOther = !curPatrolTypeDt_ || EM_PatrolType{curPatrolTypeDt_->iType} != type;
    if (isOther && !types.empty()) f_UpdateByPatrolType(types.back());
  };
  ccUIManage::f_Open(PatrolSelectTypeParam{{this, choose}});
}

// Without a hero or a type the click does nothing. The price is checked before the request, so a
// player who cannot pay sends none.
void CanPatrolPanel::f_BtnBeginPatrol() {
  const PatrolTypeDT* type = curPatrolTypeDt_;
  if (cardId_ == 0 || !type) return;
  if (!UITool::f_IsEnough(moneyOf(type->iCoinId, type->iCoinNum))) return;
  pool().f_PatrolBegin(land().m_iTemplateId(), cardId_, *type,
                       mParentUI->f_Wait({this, [] { UITool::Ui_Trip(SetOut); }}, SetOutFailed));
}

// --- Patrolled ---

void PatrolingPanel::f_Init(UIFramwork& parentUI) {
  PatrolLandPanel::f_Init(parentUI);
  // Both buttons share one handler. The gray one shows while the hero is still away, and the state
  // check in f_BtnGetAward then answers it with a message.
  for (const char* button : {"BtnGetAward", "BtnGetAwardGray"})
    f_RegClickEvent(object(button), this, &PatrolingPanel::f_BtnGetAward);
  f_RegClickEvent(object("BtnPacifyRiot"), this, &PatrolingPanel::f_BtnPacifyRiot);
}

void PatrolingPanel::f_Start() {
  f_SetRole(HeroLook(land().m_iCardId));
  f_Refresh();
  object<ScrollView>("EventScrollView")->reset();
}

// On the player's own land one of the two award buttons is shown, depending on whether the hero is
// back. On a friend's land both are hidden, and the button to calm a riot appears while there is
// one.
void PatrolingPanel::f_Refresh() {
  const bool isSelf = patrol().m_bIsSelf(), isRiot = land().m_bIsRiot();
  const bool isBack = land().m_State == EM_PatrolState::GetAward;
  std::string events;
  for (const PatrolEventNode& event : land().m_EventList)
    events += (events.empty() ? "" : "\n") + event.m_szEventDesc();
  f_Write("EventDesc", events);
  f_Write("PatrolFinishDesc",
          isBack ? CommonTools::f_GetTransLanguage(IsBack, heroName(land().m_iCardId)) : "");
  UITool::f_SetItems(object("PatrolingAwardGrid"), land().f_GetAwards());
  object("PatrolingTip")->active(!isBack && !isRiot);
  object("GetAwardTip")->active(isBack);
  object("RiotingTip")->active(isRiot);
  object("BtnGetAward")->active(isSelf && isBack);
  object("BtnGetAwardGray")->active(isSelf && !isBack);
  object("BtnPacifyRiot")->active(!isSelf && isRiot);
  // Makes the next f_UpdateTime write the times even within the same second; otherwise it would
  // return early and leave the old texts standing.
  shownAt_ = 0;
}

void PatrolingPanel::f_UpdateTime() {
  constexpr int kMinute = 60;
  const int64_t now = BaseSocket::f_GetServerTime();
  // The page calls this on every update, but the texts change once a second. The exchange stores
  // the new time and compares the old one in a single step.
  if (std::exchange(shownAt_, now) == now) return;
  const int64_t left = land().f_GetTimeGap(now);
  const auto untilEvent = land().f_GetEventTimeGap(now);
  f_Write("PatrolTimeShow", left < 0 ? ""
                                     : formatted("[32f62d]{0}[-]", CommonTools::f_GetStringBySecond(
                                                                       static_cast<int>(left))));
  // Whole minutes and the seconds left over are passed separately: 125 seconds become 2 and 5.
  // Without a coming event the text is emptied.
  f_Write("EventCDTimeShow", untilEvent
                                 ? CommonTools::f_GetTransLanguage(NextEvent, *untilEvent / kMinute,
                                                                   *untilEvent % kMinute)
                                 : "");
}

void PatrolingPanel::f_BtnGetAward() {
  if (land().m_State != EM_PatrolState::GetAward) return UITool::Ui_Trip(NotBackYet);
  // The awards are copied before the request goes out. Once they are collected, the land's update
  // clears its event list, and f_GetAwards would find nothing to show.
  const auto show = [awards = land().f_GetAwards()] {
    ccUIManage::f_Open(GainAwardShowParam{awards});
  };
  pool().f_PatrolAward(land().m_iTemplateId(), mParentUI->f_Wait({this, show}, CollectingFailed));
}

void PatrolingPanel::f_BtnPacifyRiot() {
  if (pool().f_GetPacifyTimesLeft() == 0) return UITool::Ui_Trip(NoPacifyTimes);
  // The player reads a plain message, while the code of the server goes into the assertion.
  const auto fail = [](const Arg& code) {
    UITool::Ui_Trip(PacifyFailed);
    MessageBox::ASSERT("{0}{1}", CommonTools::f_GetTransLanguage(PacifyCode), code.toInt());
  };
  pool().f_PatrolPacify(
      patrol().iId(), land().m_iTemplateId(),
      mParentUI->f_Wait({this, [] { ccUIManage::f_Open("PatrolPacifyAwardPage"); }}, {this, fail}));
}
