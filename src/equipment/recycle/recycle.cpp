/*
 * Takes heroes, equipment or treasures back from the player, either several at a time as recycling
 * or a single one as rebirth, and shows what he gets for them. A tab sets tType_ and empties
 * chosen_; the list window works on ticked_, and f_CloseSele decides whether that replaces
 * chosen_. Then the server is asked for the returns, the preview shows them, and only its confirm
 * button sends the real request. What was gained is read from the award pool, which is cleared
 * before that request. Places on the screen follow the order of chosen_, so each change of it has
 * to end in drawPlaces.
 */
#include "equipment/recycle/recycle.h"

#include "cards/card_pool.h"
#include "cards/hero_look.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "equipment/recycle/recycling.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "services/audio_manager.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using Mode = EM_RecyleOrRebirth;

// Texts of the translation table.
enum Text {
  NothingToAdd = 353,
  NothingPutIn = 354,
  RebirthPreview = 355,
  RecyclePreview = 356,
  NoSycee = 357,
  RecycleDone = 362,
  RebirthDone = 363,
  NoEquips = 364,
  NoCards = 365,
  NoTreasures = 366,
  Level = 367,
  Refined = 368,
  Evolved = 369,
};

struct Tab {
  const char* button;
  Mode mode;
  int nothing;  // said when there is nothing to choose from
};
// The first row is the tab with which the page opens. Each mode needs a row, because updataSele
// dereferences what it finds here by mode.
constexpr Tab kTabs[] = {{"CardRecycleBtn", Mode::CardRecyle, NoCards},
                         {"CardRebirthBtn", Mode::CardRebirth, NoCards},
                         {"EquipRecycleBtn", Mode::EquipRecyle, NoEquips},
                         {"EquipRebirthBtn", Mode::EquipRebirth, NoEquips},
                         {"TreasureRebirthBtn", Mode::TreasureRebirth, NoTreasures}};

struct Place {
  const char* magic;
  const char* close;
};
// The place with index i shows chosen_[i], so the order here is the order in which the places
// fill.
constexpr Place kPlaces[] = {{"BottomMagic", "BottomClose"},
                             {"LeftMagic", "LeftClose"},
                             {"TopLeftMagic", "TopLeftClose"},
                             {"TopRightMagic", "TopRightClose"},
                             {"RightMagic", "RightClose"}};
static_assert(std::size(kPlaces) == kMostRecycled);
constexpr Place kRebirthPlace = {"RebirthBtn", "RebirthClose"};

std::string levelText(const RecycleItem& item) {
  return formatted("{0}：{1}", CommonTools::f_GetTransLanguage(Level), item.level);
}
std::string stepText(const RecycleItem& item) {
  const bool isHero = item.thing.mResourceType == EM_ResourceType::Card;
  // A thing that has not been evolved or refined yet gets an empty text, not a zero.
  return item.step < 1
             ? ""
             : formatted("{0}：{1}", CommonTools::f_GetTransLanguage(isHero ? Evolved : Refined),
                         item.step);
}
void showStars(const Handle<Node>& stars, const RecycleItem& item) {
  // Things without stars have allStars at 0, and their row of stars is hidden.
  stars->active(item.allStars > 0);
  UITool::f_UpdateStarNum(stars, item.stars, item.allStars);
}

// A hero looks as he is dressed.
void showThing(const Handle<Node>& cell, const RecycleItem& item) {
  UITool::f_SetItem(cell, item.thing);
  const bool isHero = item.thing.mResourceType == EM_ResourceType::Card;
  // Other things, and a hero no longer in the pool, keep the icon that f_SetItem gave them.
  if (const auto hero = isHero ? pools().m_CardPool->f_GetForId(item.id) : nullptr)
    cell->child("Icon")->get<Sprite>()->sprite(UITool::f_GetIconSprite(HeroLook(*hero).icon));
}

}  // namespace

void Recycle::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_GeneralSoul, eUserAttr_Prestige});
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_RecycleBg");
  f_RegClickEvent("Back", this, &Recycle::f_GoBack);
  for (const Tab& tab : kTabs)
    f_GetObject<Toggle>(tab.button)->onChange({this, [this, mode = tab.mode](bool isOn) {
                                                 // The toggle that goes off reports too; without this
                                                 // test the tab being left could set its own mode
                                                 // again.
                                                 if (isOn) f_SetMode(mode);
                                               }});
  for (std::size_t i = 0; i < std::size(kPlaces); ++i)
    f_RegClickEvent(kPlaces[i].close, this, [this, i] {
      RecycleItems left = chosen_;
      // The test covers a place with nothing in it. Those behind move up: of A, B, C, closing
      // place 1 leaves A, C in places 0 and 1.
      if (i < left.size()) left.erase(left.begin() + static_cast<std::ptrdiff_t>(i));
      f_Put(left);
    });
  f_RegClickEvent(kRebirthPlace.close, this, [this] { f_Put({}); });
  f_RegClickEvent("AutoAddBtn", this, &Recycle::UI_AutoAdd);
  for (const char* button : {"RecycleSucBtn", "RebirthSucBtn"})
    f_RegClickEvent(button, this, &Recycle::EquipOrCardRebith);
  f_RegClickEvent("Preview_Suc", this, &Recycle::RecycleOrRebith);
  for (const char* button : {"Preview_Close", "Preview_Bg"})
    f_RegClickEvent(button, this, [this] { f_GetObject("Recycle_Preview")->active(false); });
  f_RegClickEvent("Sele_SucBtn", this, [this] { f_CloseSele(true); });
  for (const char* button : {"Sele_CloseBtn", "Sele_Bg"})
    f_RegClickEvent(button, this, [this] { f_CloseSele(false); });
  f_RegClickEvent("Btn_RMShop", this, [this] { UITool::f_GotoPage(*this, Places::kTowerShop); });
  f_RegClickEvent("Btn_CardShop", this, [this] { UITool::f_GotoPage(*this, Places::kHeroShop); });
}

void Recycle::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject("Sele")->active(false);
  f_GetObject("Recycle_Preview")->active(false);
  const Handle<Toggle> first = f_GetObject<Toggle>(kTabs[0].button);
  // A toggle that is already on has no change to report, so the mode is set directly; otherwise
  // switching it on sets the mode through onChange.
  first->on() ? f_SetMode(kTabs[0].mode) : first->on(true);
}

void Recycle::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  preview_.reset();
}

void Recycle::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  // A preview asked for earlier may name things that are gone by now, so its callback's owner is
  // dropped and both windows are closed before the choice is sorted out.
  preview_.reset();
  f_GetObject("Sele")->active(false);
  f_GetObject("Recycle_Preview")->active(false);
  f_DropGone();
}

// --- What is put in ---

void Recycle::f_SetMode(Mode mode) {
  tType_ = mode;
  // Emptied because the things belong to the former mode; later steps take the type of the first
  // one for all.
  f_Put({});
}

// Taken by value, so that callers may pass chosen_ itself.
void Recycle::f_Put(RecycleItems items) {
  chosen_ = std::move(items);
  drawPlaces();
}

// The line may have broken after the server had taken them.
void Recycle::f_DropGone() {
  const RecycleItems offered = f_GetRecycleItems(tType_);
  // Compares by id with what the present mode offers now; the rest keeps its order and moves up.
  std::erase_if(chosen_, [&](const RecycleItem& item) {
    return std::ranges::find(offered, item.id, &RecycleItem::id) == offered.end();
  });
  drawPlaces();
}

void Recycle::UI_AutoAdd() {
  const RecycleItems items = f_GetAutoItems(tType_);
  if (items.empty()) UITool::Ui_Trip(NothingToAdd);
  // Replaces what had been put in, and empties the places when there is nothing to add.
  f_Put(items);
}

void Recycle::drawPlaces() {
  const bool isRebirth = f_IsRebirth(tType_);
  f_GetObject("RecycleParent")->active(!isRebirth);
  f_GetObject("RebirthParent")->active(isRebirth);
  const auto itemAt = [this](std::size_t index) {
    return index < chosen_.size() ? &chosen_[index] : nullptr;
  };
  for (std::size_t i = 0; !isRebirth && i < std::size(kPlaces); ++i)
    drawPlace(kPlaces[i].magic, kPlaces[i].close, itemAt(i));
  // Rebirth takes a single thing, so from here on only the first entry counts.
  if (!isRebirth) return;
  drawPlace(kRebirthPlace.magic, kRebirthPlace.close, itemAt(0));
  UITool::f_SetPrice(f_GetObject("RebirthPrice"),
                     {EM_ResourceType::Money, eUserAttr_Sycee, kRebirthSycee});
  f_GetObject("RebirthShowPro")->active(!chosen_.empty());
  // The texts and stars below read front(), which needs an entry.
  if (chosen_.empty()) return;
  f_SetText("Lv", levelText(chosen_.front()));
  f_SetText("Fow", stepText(chosen_.front()));
  showStars(f_GetObject("Stars"), chosen_.front());
}

void Recycle::drawPlace(const char* place, const char* close, const RecycleItem* item) {
  const Handle<Node> magic = f_GetObject(place);
  const Handle<Node> cell = magic->child("Cell"), empty = magic->child("Empty");
  empty->active(!item);
  cell->active(item != nullptr);
  f_GetObject(close)->active(item != nullptr);
  if (item) showThing(cell, *item);
  // A click on a filled place opens the list as well, so a choice can be changed without taking
  // the thing out first.
  for (const Handle<Node>& part : {empty, cell}) f_RegClickEvent(part, this, &Recycle::updataSele);
}

// --- The window in which it is chosen ---

void Recycle::updataSele() {
  constexpr int kLine = 188, kColumn = 800, kLines = 7;
  RecycleItems items = f_GetRecycleItems(tType_);
  if (items.empty()) return UITool::Ui_Trip(std::ranges::find(kTabs, tType_, &Tab::mode)->nothing);
  // The window works on a copy, so closing it without confirming leaves chosen_ as it was.
  ticked_ = chosen_;
  f_GetObject("Sele")->active(true);
  // In rebirth a click on a row takes it at once, and there is nothing left to confirm.
  f_GetObject("Sele_SucBtn")->active(!f_IsRebirth(tType_));
  list_.f_Show(kLine, 2, kColumn, kLines, f_GetObject("SeleItemParent"), f_GetObject("SeleItem"),
               std::move(items), {this, &Recycle::OnItem}, {this, &Recycle::OnItemClick});
  list_.f_ResetView();
}

void Recycle::OnItem(Node& row, const RecycleItem& item) {
  showThing(row.child("Cell"), item);
  setText(row, "Lv", levelText(item));
  setText(row, "Step", stepText(item));
  showStars(row.child("Stars"), item);
  // Matched by id, as the list holds fresh copies of the items.
  const bool isTicked = std::ranges::find(ticked_, item.id, &RecycleItem::id) != ticked_.end();
  row.child("Toggle")->active(!f_IsRebirth(tType_));
  row.find("Toggle/Check")->active(isTicked);
}

void Recycle::OnItemClick(Node& row, const RecycleItem& item) {
  if (f_IsRebirth(tType_)) {
    ticked_ = {item};
    return f_CloseSele(true);
  }
  // Erasing does two jobs: it takes the tick away and tells whether there was one.
  const bool wasTicked =
      std::erase_if(ticked_, [&](const RecycleItem& one) { return one.id == item.id; }) > 0;
  // With five already ticked a sixth is not added; one has to be unticked first.
  if (!wasTicked && ticked_.size() < kMostRecycled) ticked_.push_back(item);
  // Redraws this row only, as no other tick has changed.
  OnItem(row, item);
  // Full places close the window by themselves. Taking a tick away does not, since wasTicked is
  // then true.
  if (!wasTicked && ticked_.size() == kMostRecycled) f_CloseSele(true);
}

void Recycle::f_CloseSele(bool isTaken) {
  f_GetObject("Sele")->active(false);
  f_Put(isTaken ? ticked_ : chosen_);
}

// --- What comes back ---

void Recycle::EquipOrCardRebith() {
  // Things that have gone meanwhile must not be sent, so the choice is sorted out before it is
  // tested for being empty.
  f_DropGone();
  if (chosen_.empty()) return UITool::Ui_Trip(NothingPutIn);
  // Shared between the request that fills it and the callback that shows it, so it outlives this
  // method until the reply is there.
  const auto returns = std::make_shared<AwardList>();
  const auto show = [this, returns] { showPreview(*returns); };
  // The callback is bound to a new preview_ each time, not to the page, so it can be let go while
  // the page stays open.
  f_AskReturns(tType_, chosen_, returns, f_Wait({&preview_.emplace(), show}));
}

void Recycle::showPreview(const AwardList& returns) {
  f_GetObject("Recycle_Preview")->active(true);
  f_SetText("Preview_Title",
            CommonTools::f_GetTransLanguage(f_IsRebirth(tType_) ? RebirthPreview : RecyclePreview));
  GridUtil::f_SetGridView(
      f_GetObject("ReturnParent"), f_GetObject("ReturnItem"), returns,
      {[](Node& cell, const ResourceCommonDT& back) { UITool::f_SetItem(&cell, back); }});
  // Back to the start, as the view may still be scrolled from the preview before.
  f_GetObject<ScrollView>("ReturnView")->reset();
}

void Recycle::RecycleOrRebith() {
  const bool isRebirth = f_IsRebirth(tType_);
  // Sycee is tested only here, so the player can see the preview of a rebirth that he cannot pay
  // for yet.
  if (isRebirth && f_GetResourceHaveNum(EM_ResourceType::Money, eUserAttr_Sycee) < kRebirthSycee)
    return UITool::Ui_Trip(NoSycee);
  f_GetObject("Recycle_Preview")->active(false);
  // Cleared before the request, so that showGained finds only what this one brought.
  pools().m_AwardPool->m_GetLoginAward.clear();
  // The first entry speaks for all: a change of mode empties chosen_, so types do not mix. There
  // is an entry, since an empty choice gets no preview.
  const EM_ResourceType type = chosen_.front().thing.mResourceType;
  if (isRebirth) return f_Rebirth(type, chosen_.front().id, f_Wait({this, &Recycle::OnReborn}));
  Recycled things;
  // Ids are written from the front, and the entries behind them keep their defaults. The array has
  // to be at least as long as chosen_.
  std::ranges::transform(chosen_, things.ids.begin(), &RecycleItem::id);
  f_Recycle(type, things, f_Wait({this, &Recycle::OnRecycled}));
}

// They scatter before what they bring is shown; until then nothing can be touched.
void Recycle::OnRecycled() {
  constexpr float kScatterTime = 0.9F;  // after a second the mask would ask him to wait
  UITool::Ui_Trip(RecycleDone);
  // The index in chosen_ is also the place, so the effects have to be made before the list is
  // cleared.
  for (std::size_t i = 0; i < chosen_.size(); ++i)
    UITool::f_CreateEffect(f_GetObject(kPlaces[i].magic), "huishou_fenjie_01",
                           {.life = kScatterTime});
  audioManager().f_PlayAudioEffect(AudioEffectType::Recycle_02);
  // Cleared at once but not drawn yet: the things stay in view while they scatter, and the timer
  // below empties the places.
  chosen_.clear();
  UITool::f_OpenOrCloseWaitTip(true);
  after(kScatterTime, [this] {
    UITool::f_OpenOrCloseWaitTip(false);
    drawPlaces();
    showGained();
  });
}

void Recycle::OnReborn() {
  UITool::Ui_Trip(RebirthDone);
  f_Put({});
  showGained();
}

void Recycle::showGained() {
  const AwardList& gained = pools().m_AwardPool->m_GetLoginAward;
  // With nothing gained no window opens.
  if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
}
