/*
 * Shows what the two kinds of draw cost, sends a draw and presents the heroes it brought. The
 * buttons, labels and red dots of both kinds come from one table, kRecruiting, which the loops
 * here go through. OnDraw empties the card pool's list of newly added heroes before it asks, and
 * f_Show reads that list once the answer is there. If the line breaks instead, isLost_ remembers
 * it until the shop page calls f_ShowLost. f_CountDown keeps the waiting times and the free state
 * current while the part is visible.
 */
#include "shop/recruit_page.h"

#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/messages/result_codes.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/util/common_tools.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_BuyMode;
using enum EM_ResourceType;

// The texts for the numbers one to ten must follow each other from One on, as roundText computes
// their ids.
enum Text {
  IsFree = 1099,
  FreeIn = 1100,
  NewRound = 1110,
  ThisRound = 1111,
  DrawsLeft = 1112,
  ForAGoodHero = 1113,
  NotYetFree = 1115,
  HalfPrice = 1117,
  BagIsFull = 1118,
  One = 1597,  // and the numbers up to ten
};

// What the page has to know of one kind of draw: its nodes, its red dot and which heroes to make
// much of.
struct Recruiting {
  EM_RecruitType type;
  const char *one, *ten;  // buttons
  const char* freeIn;
  EM_ReddotMsgType dot;
  int largeQuality;  // of ten heroes, those that are worth a closer look
};
// CheckRedDot in ShopLotteryPool has its own list of kinds and dots, so a new kind has to be added
// in both places.
constexpr Recruiting kRecruiting[] = {
    {EM_RecruitType::NorAd, "BtnBuyOneNorAdmiral", "BtnBuyTenNorAdmiral", "LabelNorAdFreeLeft",
     EM_ReddotMsgType::NorAdmiralFree, 4},
    {EM_RecruitType::GenAd, "BtnBuyOneGenAdmiral", "BtnBuyTenGenAdmiral", "LabelGenAdFreeLeft",
     EM_ReddotMsgType::GenAdmiralFree, 5}};

ShopLotteryPool::Ref find(EM_RecruitType type) {
  return pools().m_ShopLotteryPool->f_GetForId(static_cast<int>(type));
}

RecruitCost costOf(const ShopLotteryPoolDT& kind, EM_BuyMode mode) {
  // Counts the tickets anew at each call. RefreshUI and OnDraw both go through here, so the price
  // shown and the price asked follow one rule.
  return kind.f_GetCost(mode, f_GetResourceHaveNum(Good, kind.f_GetTicket()));
}

void showCost(const Handle<Node>& button, const RecruitCost& cost, bool isFree) {
  const Handle<Node> price = button->child("IconProp");
  constexpr float kRoomForHint = 70;
  price->active(!isFree);
  // At half price the icon moves 70 to the left to make room for the hint behind the number.
  // Otherwise it goes back to 0, as the same node is used again after the half price is gone.
  price->position(Vec2{cost.isHalf ? -kRoomForHint : 0, price->position().y});
  button->child("LabelFree")->active(isFree);
  price->child("IconSycee")
      ->get<Sprite>()
      ->sprite(UITool::f_GetMoneySpriteName(cost.price.mResourceId));
  setText(price, "LabelCount",
          std::to_string(cost.price.mResourceNum) +
              (cost.isHalf ? CommonTools::f_GetTransLanguage(HalfPrice) : ""));
}

std::string freeText(const ShopLotteryPoolDT& kind) {
  // A draw is free once less than 0 seconds are left, so at exactly 0 the countdown is still
  // shown.
  if (kind.isFree()) return CommonTools::f_GetTransLanguage(IsFree);
  return "[1eff00]" + CommonTools::f_GetStringBySecond(kind.f_GetFreeLeft()) +
         CommonTools::f_GetTransLanguage(FreeIn);
}

// "本轮招募：再招募三次必得紫色武将"
std::string roundText(int draws) {
  // After 17 draws, done is 7 and 3 are left: the id is 1597 + 10 - 7 - 1 = 1599, the text for
  // three. After 20 draws, done is 0, so a new round is announced with ten left, id 1606.
  const int done = draws % ShopLotteryPoolDT::kRound;
  std::string text;
  // The conversions to int give the parts one common type, without which the list in this loop
  // would not compile.
  for (const int part : {done == 0 ? int{NewRound} : int{ThisRound}, int{DrawsLeft},
                         One + ShopLotteryPoolDT::kRound - done - 1, int{ForAGoodHero}})
    text += CommonTools::f_GetTransLanguage(part);
  return text;
}

}  // namespace

void RecruitPage::f_CustomAwake() {
  for (const Recruiting& kind : kRecruiting) {
    f_RegClickEvent(kind.one, this, &RecruitPage::OnDraw, kind.type, BuyOne);
    f_RegClickEvent(kind.ten, this, &RecruitPage::OnDraw, kind.type, BuyTen);
  }
  every(0, 1, {this, &RecruitPage::f_CountDown});
}

void RecruitPage::InitRaddot() {
  for (const Recruiting& kind : kRecruiting)
    UITool::f_BindReddot(f_GetObject(kind.one), {kind.dot});
}

void RecruitPage::UpdateReddotUI() {
  for (const Recruiting& kind : kRecruiting) pools().m_ReddotMessagePool->f_ForceUpdateUI(kind.dot);
}

void RecruitPage::RefreshUI() {
  for (const Recruiting& button : kRecruiting) {
    const ShopLotteryPool::Ref kind = find(button.type);
    if (!kind) continue;
    showCost(f_GetObject(button.one), costOf(*kind, BuyOne), kind->isFree());
    // Ten draws at once are never free, whatever the state of the single draw.
    showCost(f_GetObject(button.ten), costOf(*kind, BuyTen), false);
    f_SetText(button.freeIn, freeText(*kind));
  }
  if (const ShopLotteryPool::Ref kind = find(EM_RecruitType::NorAd))
    f_SetText("LabelSendAdHint", roundText(kind->totalTimes));
}

void RecruitPage::f_CountDown() {
  // The timer goes on while the other tab is shown, when the shop page has switched this part off.
  if (!active()) return;
  const ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  for (const Recruiting& button : kRecruiting) {
    const ShopLotteryPool::Ref kind = find(button.type);
    if (!kind) continue;
    f_SetText(button.freeIn, freeText(*kind));
    // The dot remembers the free state as it was last set. As long as it agrees with the clock,
    // setting the text is enough; when they differ, CheckRedDot brings the dot in line and the
    // buttons are redrawn, so that this happens at a change and not on each tick.
    if (kind->isFree() == (dots.f_GetNum(button.dot) > 0)) continue;
    pools().m_ShopLotteryPool->CheckRedDot();  // it has just fallen due
    RefreshUI();
  }
}

void RecruitPage::OnDraw(Node&, const Arg& type, const Arg& mode) {
  // Kept for the answer: f_Show looks up by it which heroes deserve a closer look.
  m_CurRecruitType_ = type.toEnum<EM_RecruitType>();
  const ShopLotteryPool::Ref kind = find(m_CurRecruitType_);
  if (!kind) return;
  CardPool& cards = *pools().m_CardPool;
  if (cards.f_Count() > f_GetBagCapacity()) return UITool::Ui_Trip(BagIsFull);
  const auto buy = mode.toEnum<EM_BuyMode>();
  // Free applies to the single draw alone, and it skips the price test. The cost is worked out
  // even then, because the request also says whether it is in ingots.
  const bool isFree = buy == BuyOne && kind->isFree();
  const RecruitCost cost = costOf(*kind, buy);
  if (!isFree && !UITool::f_IsEnough(cost.price)) return;

  // Has to happen before the request, or heroes of an earlier draw would be shown again with the
  // new ones.
  cards.listLastAddCardTempID.clear();
  // Reads the list when the answer comes, not now, when it is still empty.
  const auto drawn = [this] { f_Show(pools().m_CardPool->listLastAddCardTempID); };
  const auto failed = [this](const Arg& code) {
    // Set on each failure, so a later refusal of another sort also clears the mark of a lost
    // answer.
    isLost_ = code.toInt() == OR_Error_Disconnect;
    if (isLost_) pools().m_AwardPool->f_TakeLost();  // heroes are shown here
    code.toInt() == eOR_NotyetFreeTime ? UITool::Ui_Trip(NotYetFree)
                                       : UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
  };
  pools().m_ShopLotteryPool->f_Buy(m_CurRecruitType_, buy, cost.isSycee(), isFree,
                                   f_Wait({this, drawn}, {this, failed}));
}

void RecruitPage::f_ShowLost() {
  // Reading the mark clears it, so a second return of the line does not show the same heroes
  // again. If the draw brought nobody, the list is empty and f_Show does nothing.
  if (std::exchange(isLost_, false)) f_Show(pools().m_CardPool->listLastAddCardTempID);
}

// Two are shown one after the other, more of them together.
void RecruitPage::f_Show(const std::vector<int>& heroes) {
  if (heroes.empty()) return;
  // Always finds a row: m_CurRecruitType_ is either its default or a type that a button got from
  // this same table.
  const auto kind = std::ranges::find(kRecruiting, m_CurRecruitType_, &Recruiting::type);
  EquipSythesis gain{.largeQuality = kind->largeQuality};
  for (const int hero : heroes) gain.things.emplace_back(Card, hero, 1);
  // For two heroes the last one is taken out and shown when the first window closes. That call
  // passes a list of one, so it does not come here again. The id is copied, since the list may be
  // gone or refilled by then.
  if (heroes.size() == 2) {
    gain.things.pop_back();
    gain.m_OnCloseCallback = {this, [this, second = heroes.back()] { f_Show({second}); }};
  }
  // The search starts at the parent because this is only a part; the page to leave is the one
  // around it.
  UITool::f_GotoPage(*node().parent()->getAbove<UIFramwork>(), std::move(gain));
}
