/*
 * Lets the player choose a treasure, shows the fragments it takes, and starts making it or
 * grabbing what is missing. The choice lives in GrabTreasurePool, where it outlasts this page and
 * where the one-key page reads it too. draw() renews the list and the number that can be made, and
 * the other methods work with these. A click on the list draws at once, while news about the
 * player only marks the page as outdated until f_Update().
 */
#include "equipment/grab/grab_treasure_page.h"

#include "battle/battle_config.h"
#include "cards/exchange/exchange.h"
#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/have_num.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param_const.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
enum Text {
  MixSeveral = 768,
  MixOne = 769,
  MixFailed = 771,
  NoSmelting = 774,
  NoQuickGrab = 775,
  FragmentsMissing = 776,
  MixTitle = 777,
  MixHint = 778,
  AlreadyComplete = 781,
  NoVigor = 782,
  NoVigorPills = 783,
};

constexpr int kFewestPlaces = 3, kMostPlaces = 6;  // on the circles of fragments
constexpr int kTigerTally = 5004;                  // what everybody makes first

GrabTreasurePool& grabs() {
  return *pools().m_GrabTreasurePool;
}

// What the page was opened for.
int treasureOf(const Arg& data) {
  // After a battle the choice kept in the pool still counts. Otherwise a stack of fragments names
  // its treasure, and plain data is taken as the treasure's id. An id that is not in the list is
  // replaced later, in draw().
  if (data.object<Battle2MenuProcessParam>()) return grabs().curSelectTreasure;
  if (const auto stack = data.object<TreasureFragmentPoolDT>())
    return stack->m_TreasureFragmentsDT()->iTreasureId;
  return data.toInt();
}

constexpr Unlock kOneKey{"一键夺宝", GrabTreasurePool::m_OnKeyGrabTreasureOpenLv,
                         EM_VipPrivilege::GrabOneKey};

// As if it were touched, when it can be.
void click(const Handle<Node>& button) {
  // The touch test at the button's own position keeps the key from reaching a button that lies
  // covered by something else.
  if (button->activeInScene() &&
      App::get().touches().objectAt(button->worldPosition().xy()) == button)
    ccUIEventListener::Get(*button).onClick();
}

}  // namespace

void GrabTreasurePage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Vigor, eUserAttr_Energy});
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/Challenge/Texture_GrabTreasure");
  f_RegClickEvent("BtnReturn", this, &GrabTreasurePage::f_GoBack);
  f_RegClickEvent("BtnSmelting", this, [] { UITool::Ui_Trip(NoSmelting); });
  f_RegClickEvent("BtnQuickGrab", this, [] { UITool::Ui_Trip(NoQuickGrab); });
  f_RegClickEvent("BtnFurnace", this,
                  [this] { UITool::f_GotoPage(*this, "TransmigrationTreasurePage"); });
  f_RegClickEvent("BtnMix", this, &GrabTreasurePage::OnBtnMixClick);
  f_RegClickEvent("BtnOnKey", this, &GrabTreasurePage::OnBtnOpenOnKeyGrabTreasure);
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &GrabTreasurePage::UpdateGUI});
}

void GrabTreasurePage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject("BtnFurnace"), {EM_ReddotMsgType::TransmigrationTreasure});
}

void GrabTreasurePage::UpdateReddotUI() {
  Exchange::f_CheckTransTreasureRedPoint();
}

void GrabTreasurePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Must come before draw(), which reads the choice and may replace it.
  grabs().curSelectTreasure = treasureOf(data);
  draw();
  // draw() scrolls only if the list has changed. Opening with the same list but another treasure
  // needs this call to bring that one into view.
  showProgress();
  // Read and cleared in one step, whatever the page was opened for. A mark that stayed behind
  // would bring up the opponents after some later, unrelated battle.
  const bool triesAgain = std::exchange(grabs().m_IsNeedChangeToRobotPage, false);
  if (triesAgain && data.object<Battle2MenuProcessParam>())
    ccUIManage::f_Open("SelectOpponentPage", grabs().curTreasureFlagClickID);
}

void GrabTreasurePage::f_Update() {
  if (isOutdated_) draw();
}

// For who plays with a keyboard.
void GrabTreasurePage::onFrame() {
  if (!App::get().touches().commandPressed("W")) return;
  // While the treasure can be made, showContent() keeps BtnOnKey hidden, so the key then works on
  // BtnMix alone.
  click(f_GetObject("BtnMix"));
  click(f_GetObject("BtnOnKey"));
}

// --- What is seen ---

void GrabTreasurePage::draw() {
  isOutdated_ = false;
  // The former list is kept to tell at the end whether anything has changed.
  const auto before = std::exchange(listNeedFixTreasure_,
                                    pools().m_TreasureFragmentPool->f_GetListNeedFixTreasure());
  // A reference into the pool: replacing the choice here changes it for the other pages too.
  int& chosen = grabs().curSelectTreasure;
  // A choice that has left the list, or the 0 from before the first choice, gives way to the first
  // entry. This relies on the list having at least one.
  if (std::ranges::find(listNeedFixTreasure_, chosen, &TreasureDT::iId) ==
      listNeedFixTreasure_.end())
    chosen = listNeedFixTreasure_.front()->iId;
  // Counted only after the choice is settled, since the number belongs to the chosen treasure.
  mixTreasureCount_ = pools().m_TreasureFragmentPool->f_CheckTreasureCanMixMaxCount(chosen);
  showList();
  showContent();
  // Scrolling on a changed list only leaves the view where it is when the player just clicks
  // another entry. The comparison is of pointers to table rows, in their order.
  if (before != listNeedFixTreasure_) showProgress();
}

void GrabTreasurePage::showList() {
  GridUtil::f_SetGridView(f_GetObject("ItemParent"), f_GetObject("TreasureItem"),
                          listNeedFixTreasure_, {this, &GrabTreasurePage::OnShowItemData});
  f_GetObject<ScrollView>("MenuScrollView")->updateBars();
}

void GrabTreasurePage::OnShowItemData(Node& item, const TreasureDT* const& treasure) {
  const int id = treasure->iId;
  item.name(id == kTigerTally ? "HuFu" : "TreasureItem");
  UITool::f_SetItem(&item, {Treasure, id, 0});
  item.child("SelectEffect")->active(id == grabs().curSelectTreasure);
  // The dot depends on how many of this row's treasure can be made, not on the chosen one.
  UITool::f_UpdateReddot(&item, pools().m_TreasureFragmentPool->f_CheckTreasureCanMixMaxCount(id));
  f_RegClickEvent(&item, this, [this, id] { OnTreasureIconClick(id); });
}

// Brings the chosen one into view.
void GrabTreasurePage::showProgress() {
  // Relies on draw() having run, which makes sure that the choice is in the list. Its place
  // becomes a share of the whole way: the third of five entries gives 2 / 4 = 0.5.
  const auto chosen =
      std::ranges::find(listNeedFixTreasure_, grabs().curSelectTreasure, &TreasureDT::iId);
  const auto place = static_cast<float>(chosen - listNeedFixTreasure_.begin());
  f_GetObject<ScrollView>("MenuScrollView")->reset();
  f_GetObject<Slider>("TreaProgressBar")
      ->value(place / static_cast<float>(listNeedFixTreasure_.size() - 1));
}

void GrabTreasurePage::showContent() {
  const ResourceCommonDT treasure(Treasure, grabs().curSelectTreasure, 1);
  const auto fragments = TreasureFragmentPool::f_GetTreasureFragmentDT(treasure.mResourceId);
  const bool canMix = mixTreasureCount_ > 0;
  f_SetText("LabelTreasureName",
            UITool::f_GetImporentForName(treasure.mImportant(), treasure.mName()));
  // There is one circle for each number of places from 3 to 6, and the one that matches the number
  // of fragments is shown. With four fragments ItemCircle4 is filled and the other three are
  // hidden; fragment 0 goes to the child named "1", fragment 3 to "4".
  for (int places = kFewestPlaces; places <= kMostPlaces; ++places) {
    const Handle<Node> circle = f_GetObject("ItemCircle" + std::to_string(places));
    circle->active(places == std::ssize(fragments));
    if (!circle->active()) continue;
    UITool::f_SetItem(circle->child("Icon"), treasure, UITool::EM_CommonItemShowType::Icon);
    UITool::f_SetEquipEffect(circle->child("Icon"), canMix ? treasure.mImportant() : 0);
    for (int i = 0; i < places; ++i)
      showFragment(circle->child(std::to_string(i + 1)), *fragments[i]);
  }
  setText(f_GetObject("BtnMix"), "Label",
          CommonTools::f_GetTransLanguage(mixTreasureCount_ > 1 ? MixSeveral : MixOne));
  // Grabbing in series, and its switch for vigour pills, are offered only while no treasure can be
  // made.
  f_GetObject("BtnOnKey")->active(!canMix);
  UITool::f_GreyUntil(*f_GetObject("BtnOnKey"), kOneKey);
  f_GetObject("AutoCommVigor")->active(!canMix);
  f_GetObject("BtnFurnace")->active(UITool::f_IsOpenPage("TransmigrationTreasurePage"));
}

void GrabTreasurePage::showFragment(const Handle<Node>& place,
                                    const TreasureFragmentsDT& fragment) {
  // The held number travels with the fragment into the click handler, which decides by it. It is
  // therefore the number at the time of drawing, and a change shows its effect after the next
  // draw().
  const int held = f_GetResourceHaveNum(TreasureFragment, fragment.iId);
  const ResourceCommonDT shown(TreasureFragment, fragment.iId, held);
  UITool::f_SetItem(place, shown);
  setText(place, "Num", std::to_string(held));
  for (const char* part : {"Icon", "Border"}) place->child(part)->get<Sprite>()->grey(held == 0);
  place->child("Grab")->active(held == 0);
  f_RegClickEvent(place, this, [this, shown] { OnItemCircleClick(shown); });
}

// --- What can be done ---

void GrabTreasurePage::OnTreasureIconClick(int treasure) {
  grabs().curSelectTreasure = treasure;
  draw();
}

void GrabTreasurePage::OnItemCircleClick(const ResourceCommonDT& fragment) {
  // With at least one in hand the click tells about the fragment; with none it looks for opponents
  // who may have it.
  if (fragment.mResourceNum > 0) {
    ccUIManage::f_Open("ResourceCommonItemDetailPage",
                       std::make_shared<ResourceCommonDT>(fragment));
    return;
  }
  // Kept in the pool because UI_OPEN() needs it to offer the opponents again when a fight has not
  // brought the fragment.
  grabs().curTreasureFlagClickID = fragment.mResourceId;
  ccUIManage::f_Open("SelectOpponentPage", fragment.mResourceId);
}

void GrabTreasurePage::OnBtnMixClick() {
  if (mixTreasureCount_ < 1) {
    ccUIManage::f_Open("LabelCenterTipPage", CommonTools::f_GetTransLanguage(FragmentsMissing));
    return;
  }
  // A single one is made without asking. From two on, the dialog lets the player choose a number
  // up to mixTreasureCount_ and hands it to f_Mix().
  if (mixTreasureCount_ == 1) return f_Mix(1);
  ccUIManage::f_Open(
      MutiOperateParam{.goods = {Treasure, grabs().curSelectTreasure, 1},
                       .canUserTimes = mixTreasureCount_,
                       .userHint = CommonTools::f_GetTransLanguage(MixHint, mixTreasureCount_),
                       .onConfirmOperateCallback = {this, &GrabTreasurePage::f_Mix},
                       .title = CommonTools::f_GetTransLanguage(MixTitle)});
}

void GrabTreasurePage::f_Mix(int count) {
  // Fixed before the request goes out: the choice may change before the answer comes, and the
  // result page must show what was asked for.
  const ResourceCommonDT made(Treasure, grabs().curSelectTreasure, count);
  const auto show = [this, made] { UITool::f_GotoPage(*this, EquipSythesis{.things = {made}}); };
  grabs().f_TreasureSynthes(made.mResourceId, count, f_Wait({this, show}, MixFailed));
}

void GrabTreasurePage::OnBtnOpenOnKeyGrabTreasure() {
  if (!UITool::f_IsUnlocked(kOneKey)) return;
  if (mixTreasureCount_ > 0) return UITool::Ui_Trip(AlreadyComplete);
  // Stored in the pool even if a later check fails; the series reads it there when vigour runs
  // short.
  const bool isAuto = grabs().mbIsAutoGoods = f_GetObject<Toggle>("AutoCommVigor")->on();
  // With 1 vigour and a cost of 2, the series may still start if the switch is on and a pill is at
  // hand. The pill is not used here but by the page that runs the series.
  if (f_GetResourceHaveNum(Money, eUserAttr_Vigor) < GrabTreasurePool::kVigorCost) {
    if (!isAuto) return UITool::Ui_Trip(NoVigor);
    if (f_GetResourceHaveNum(Good, GameParamConst::VigorGoodId) == 0)
      return UITool::Ui_Trip(NoVigorPills);
  }
  ccUIManage::f_Open("OneKeyGrabTreasurePage");
}
