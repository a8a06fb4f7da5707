/*
 * Shows the gifts of one player level at a time: a list of levels, the gifts of the chosen one,
 * and its time left. The parts share currentSelectLevel_; opening the page or clicking a level
 * sets it, and UpdateGUI then draws from it and from the pool. Purchases go to the pool, and
 * UI_UPDATE_USERINFOR brings the page back to UpdateGUI. For a level not yet reached, the button
 * leads to the fights instead of the page that the gifts name.
 */
#include "activities/gifts/rank_gift_page.h"

#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "ui/countdown.h"
#include "ui/discount_item.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text { NoStages = 1461, Over, TimeLeft, OpensAt = 1465, NoInfo = 1468, NotBought, Level };

using State = RankGiftPool::GiftState;

RankGiftPool& pool() {
  return *pools().m_RankGiftPool;
}

Handle<ccUIBase> home() {
  return ccUIManage::GetInstance().f_GetUIHandler("MainMenu");
}

// The highest one that the player has reached.
int startLevel() {
  // Later levels in the list replace earlier ones, so f_GetLevels has to give them in rising
  // order. Of 10, 20 and 30 with the first two reached it is 20, with none reached 10; an empty
  // list gives 0.
  const std::vector<int> levels = RankGiftPool::f_GetLevels();
  int start = levels.empty() ? 0 : levels.front();
  for (const int level : levels)
    if (pool().f_IsReached(level)) start = level;
  return start;
}

}  // namespace

void RankGiftPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnLvUp", this, &RankGiftPage::OnBtnLvUp);
  f_RegClickEvent("BtnGoto", this, [this] {
    const RankGiftPool::Gifts gifts = RankGiftPool::f_GetGifts(currentSelectLevel_);
    if (gifts.empty()) return;
    UITool::f_GotoFromWindow(*this, home(), std::string_view(gifts.front()->szGetWayGoPage));
  });
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RankGiftPage::UpdateGUI});
}

void RankGiftPage::UI_OPEN(const Arg& data) {
  constexpr int kLevelsSeen = 5;
  WindowPage::UI_OPEN(data);
  // Chosen first, as UpdateGUI draws by it; the list in turn is filled before it is scrolled to
  // the level's place. What the pool knows already shows at once, and the request comes last.
  currentSelectLevel_ = startLevel();
  UpdateGUI();
  const std::vector<int> levels = RankGiftPool::f_GetLevels();
  const auto place = std::ranges::find(levels, currentSelectLevel_) - levels.begin();
  levels_.f_ViewGotoRealIdx(static_cast<int>(place), kLevelsSeen);
  pool().f_RequestRankGiftInfo(f_Wait({}, NoInfo));
}

// The home page, on which it lies, comes back with it.
void RankGiftPage::UI_UNHOLD(const Arg& data) {
  WindowPage::UI_UNHOLD(data);
  UpdateGUI();
  UITool::f_ShowBelow();
}

// What was done when the line broke shows now.
void RankGiftPage::UI_UPDATE(const Arg& data) {
  WindowPage::UI_UPDATE(data);
  pool().f_RequestRankGiftInfo({});
}

// Fights raise the level: to the chapter in which the player is.
void RankGiftPage::OnBtnLvUp() {
  constexpr EM_DungeonType kMain = EM_DungeonType::Main;
  DungeonPool& dungeon = *pools().m_DungeonPool;
  const int place = dungeon.f_GetFightChapterIdx(kMain, 0);
  const DungeonPool::Ref chapter = dungeon.f_GetChapters(kMain).at(static_cast<std::size_t>(place));
  // Takes the chapter by value, since it may run after OnBtnLvUp has returned.
  const auto open = [this, chapter] {
    UITool::f_GotoFromWindow(*this, home(), DungeonTollgatePageParam{chapter});
  };
  dungeon.f_DungeonTollgate(chapter, f_Wait({this, open}, f_TellFailure(NoStages)));
}

// --- Levels ---

void RankGiftPage::UpdateGUI() {
  constexpr int kLevelPitch = 134, kGiftPitch = 182, kRows = 8;
  // The listener can call while the page is closed.
  if (!f_IsOpen()) return;
  levels_.f_Show(kLevelPitch, 1, 0, kRows, f_GetObject("LevelGridParent"),
                 f_GetObject("LevelBgItem"), RankGiftPool::f_GetLevels(),
                 {this, &RankGiftPage::OnLevel});
  RankGiftPool::Gifts gifts = RankGiftPool::f_GetGifts(currentSelectLevel_);
  // Title and text come from the level's first row, so they are read before the partition can move
  // that row.
  f_SetText("LabelTitle", gifts.empty() ? "" : std::string(gifts.front()->szTitile));
  f_SetText("LabelFunc", gifts.empty() ? "" : std::string(gifts.front()->szDescribe));
  // Gifts in state HasGet sink to the end; the others keep their order.
  std::ranges::stable_partition(
      gifts, [](const RankGiftDT* gift) { return pool().f_GetState(*gift) != State::HasGet; });
  gifts_.f_Show(kGiftPitch, 1, 0, kRows, f_GetObject("GridContentParent"),
                f_GetObject("ContentItem"), std::move(gifts), {this, &RankGiftPage::OnGift});
  const bool isReached = pool().f_IsReached(currentSelectLevel_);
  f_GetObject("BtnGoto")->active(isReached);
  f_GetObject("BtnLvUp")->active(!isReached);
  // Has to follow the title, as drawTime reads LabelTitle back for its OpensAt text.
  drawTime();
}

void RankGiftPage::drawTime() {
  const Handle<Node> label = f_GetObject("LabelTime");
  const int64_t end = pool().f_GetEnd(currentSelectLevel_);
  const bool isReached = pool().f_IsReached(currentSelectLevel_);
  // Once the time is up, UpdateGUI leads here again and, with the end no longer ahead, on to the
  // Over text.
  if (isReached && end > BaseSocket::f_GetServerTime())
    return UITool::f_CountDown(label, end, CommonTools::f_GetTransLanguage(TimeLeft),
                               {this, &RankGiftPage::UpdateGUI});
  // Countdown and plain text share one label, so the countdown is reset before the text is
  // written.
  UITool::f_CountDown(label, 0, "");
  f_SetText("LabelTime",
            isReached ? CommonTools::f_GetTransLanguage(Over)
                      : CommonTools::f_GetTransLanguage(OpensAt, currentSelectLevel_,
                                                        f_GetObject<Label>("LabelTitle")->text()));
}

void RankGiftPage::OnLevel(Node& item, const int& level) {
  // The list of levels may hold just those with a gift, as front() below needs one.
  const RankGiftPool::Gifts gifts = RankGiftPool::f_GetGifts(level);
  setText(item, "Level", CommonTools::f_GetTransLanguage(Level, level));
  setText(item, "Title", std::string(gifts.front()->szTitile));
  item.child("Chosen")->active(level == currentSelectLevel_);
  item.child("Lock")->active(!pool().f_IsReached(level));
  UITool::f_UpdateReddot(&item, pool().f_HasOffer(level) ? 1 : 0);
  f_RegClickEvent(&item, this, [this, level] { OnLevelItemClick(level); });
}

void RankGiftPage::OnLevelItemClick(int level) {
  currentSelectLevel_ = level;
  UpdateGUI();
  gifts_.f_ResetView();
}

// --- Gifts ---

void RankGiftPage::OnGift(Node& item, const RankGiftDT* const& gift) {
  constexpr int kWhole = 100;
  const State state = pool().f_GetState(*gift);
  // The discount is the percentage still paid: a price of 60 at 75 gives a former one of 60 * 100
  // / 75 = 80, rounded down where it does not divide. At 0 or 100 there is no former price, which
  // also keeps the division from zero.
  const bool isCheaper = gift->iDiscount > 0 && gift->iDiscount < kWhole;
  item.get<DiscountItem>()->SetData(RankGiftPool::f_GetThing(*gift), gift->iDiscount,
                                    isCheaper ? gift->iBuyPrice * kWhole / gift->iDiscount : 0,
                                    gift->iBuyPrice, eUserAttr_Sycee, 0);
  for (const char* part : {"Discount", "OriPrice", "Struck"}) item.child(part)->active(isCheaper);
  item.child("BtnBuy")->active(state == State::CanGet);
  item.child("BtnHasBuy")->active(state == State::HasGet);
  // Three cases in this order: level not reached, the level needed; reached but WaitGet, nothing;
  // otherwise the times bought and allowed, such as 1/3.
  setText(item, "Times",
          !pool().f_IsReached(gift->iOpenLevel) ? formatted("（等级{0}级可购买）", gift->iOpenLevel)
          : state == State::WaitGet
              ? ""
              : formatted("（购买次数:{0}/{1}次）", pool().f_GetBuyTimes(*gift), gift->iBuyTime));
  f_RegClickEvent(item.child("BtnBuy"), this, [this, gift] { OnBtnGetClick(*gift); });
}

void RankGiftPage::OnBtnGetClick(const RankGiftDT& gift) {
  if (!UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Sycee, gift.iBuyPrice})) return;
  // The reference is to the row that the click's pointer names, not to a local, so it does not end
  // with this method.
  const auto show = [&gift] {
    ccUIManage::f_Open(GainAwardShowParam{{RankGiftPool::f_GetThing(gift)}});
  };
  pool().f_BuyRankGift(gift.iId, f_Wait({this, show}, NotBought));
}
