/*
 * Runs the home page: it fills in the player's figures, starts what is due on arrival, and handles
 * the way back from other pages and the two fold-out menus. f_CustomAwake finds the menus,
 * f_InitMessage wires the buttons and fills the page, and onStart deals with a pending level-up,
 * the return from a fight and the tutorial in that order. Later UI_UPDATE_USERINFOR refreshes the
 * figures while the page is open. A menu unfolds through open(), which hides the other, and
 * UI_HOLD hides both.
 */
#include "home/main_menu.h"

#include "cards/hero_look.h"
#include "engine/scene/world.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "home/battle_return.h"
#include "home/fold_out.h"
#include "home/guidance/guidance_pool.h"
#include "home/hero_ring.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/level_up.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "team/cloth_array_data.h"
#include "team/team_pool.h"
#include "ui/getway/get_way_page.h"
#include "ui/navigation.h"
#include "ui/notice/game_notice_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

// --- Its start, and the ways back to it ---

void MainMenu::f_CustomAwake() {
  UITool::f_LoadTexture(f_GetObject("TexBg"), "UI/TextureRemove/MainMenu/Tex_MainMenuBg");
  // Fetched here because f_InitMessage dereferences both when it registers their close buttons.
  more_ = f_GetObject<FoldOut>("MoreContent");
  backpack_ = f_GetObject<FoldOut>("ObjBackpack");
}

void MainMenu::f_InitMessage() {
  UIFramwork::f_InitMessage();
  f_RegClickEvent("BtnMore", this, &MainMenu::UI_More);
  f_RegClickEvent("BtnMoreContentClose", &*more_, &FoldOut::f_Close);
  f_RegClickEvent("Btn_Backpack", this, &MainMenu::UI_Btn_Backpack);
  f_RegClickEvent("BtnBackpackClose", &*backpack_, &FoldOut::f_Close);
  f_GetObject<HeroRing>("ModelPoint")->f_RegDrag(*f_GetObject("BtnSlide"));
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &MainMenu::onUserChanged});
  uiEvents().f_AddListener(
      UIMessageDef::UI_OpenGameNotice,
      {this, [](const Arg& notice) { ccUIManage::f_Open("GameNoticePage", notice); }});
  UpdateGUI();
}

void MainMenu::onStart() {
  constexpr double kBeforeLevelUp = 0.35;  // seconds, in which the page shows itself
  world().clock().timeScale(1);            // a fight may have been fast
  GameSocket::GetInstance().f_Ping();
  pools().m_GameNoticePool->f_StarTime();  // the last one may have gone with its scene
  pools().m_ClosethArrayData->CheckAndCommitClothArray();
  GuidancePool& guidance = *pools().m_GuidancePool;
  // Has to come before f_Enter, which goes by the step that is current then.
  if (staticValue().m_Param<PendingLevelUp>())
    guidance.f_ChangeGuidanceType(EM_GuidanceType::UpLevel);
  f_Battle2MenuProcess(*this);
  guidance.f_Enter();
  after(kBeforeLevelUp, {this, [] { f_ShowLevelUp(); }});
}

void MainMenu::UI_HOLD(const Arg& data) {
  OnContentReverseFinish();
  UIFramwork::UI_HOLD(data);
}

void MainMenu::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  findAgain();
}

// What the player was looking for when he went into a fight, on the page where he did.
void MainMenu::findAgain() {
  constexpr const char* kPages[] = {"CardBagPage", "EquipBagPage", "LineUpPage"};
  // A reference to the stored value, so setting kind below clears the stored request itself.
  auto& [kind, type, id] = staticValue().m_Param<GetWayToBattleParam>();
  if (kind == EM_GetWayToBattle::None) return;
  // Counted from CardBag, which gives 0 and so CardBagPage; the enum has to go on in the order of
  // kPages.
  const char* page = kPages[static_cast<int>(kind) - static_cast<int>(EM_GetWayToBattle::CardBag)];
  // The second page is handed the handler of the first, so it opens only once the first has. If
  // that fails, kind is cleared and the next return does not try again.
  if (UITool::f_GotoPage(*this, page))
    ccUIManage::f_Open(GetWayPageParam::kPage,
                       std::make_shared<GetWayPageParam>(
                           type, id, ccUIManage::GetInstance().f_GetUIHandler(page)));
  else
    kind = EM_GetWayToBattle::None;
}

// --- The player ---

// While another page lies above there is nobody to see it; the way back brings it up to date.
void MainMenu::onUserChanged() {
  if (f_IsOpen()) UpdateGUI();
}

void MainMenu::UpdateGUI() {
  const UserDataUnit& user = *pools().m_UserData;
  f_SetText("LabelLevel", std::to_string(user.f_GetProperty(eUserAttr_Level)));
  f_SetText("LabelVip", std::to_string(user.m_iVipLv()));
  f_SetText("LabelEnergyCount", std::to_string(user.f_GetProperty(eUserAttr_Energy)));
  f_SetText("LabelMoneyCount", UITool::f_CountToChineseStr2(user.f_GetProperty(eUserAttr_Money)));
  f_SetText("LabelSyceeCount", UITool::f_CountToChineseStr2(user.f_GetProperty(eUserAttr_Sycee)));
  f_SetText("LabelBattleFeat",
            UITool::f_CountToChineseStr(pools().m_TeamPool->f_GetTotalBattlePower()));
  // A negative share counts as empty. The text cuts off and does not round: 0.456 is shown as 45%,
  // while the slider gets 0.456.
  const float progress = std::max(user.mExpPercent(), 0.0F);
  f_SetText("LabelExValue", std::to_string(static_cast<int>(progress * 100)) + "%");
  f_GetObject<Slider>("SliderEx")->value(progress);
  showHead();
}

void MainMenu::showHead() {
  const auto leader = pools().m_TeamPool->f_GetFormationPosCardPoolDT(eFormationPos_Main);
  // Without a leader the head, its border and the name stay as they were.
  if (!leader) return;
  const int quality = leader->m_CardDT()->iImportant;
  f_GetObject<Sprite>("SpriteHead")->sprite(UITool::f_GetIconSprite(HeroLook(*leader).icon));
  f_GetObject<Sprite>("BorderHeadSprite")->sprite(UITool::f_GetImporentCase(quality));
  f_SetText("LabelName",
            UITool::f_GetImporentForName(quality, asWritten(pools().m_UserData->m_szRoleName())));
}

// --- The two menus ---

void MainMenu::UI_More() {
  open(*more_, *backpack_);
}

// A menu that is open is just put out of sight, and back.
void MainMenu::UI_Btn_Backpack() {
  if (backpack_->isOpen())
    backpack_->node().active(!backpack_->node().active());
  else
    open(*backpack_, *more_);
}

void MainMenu::open(FoldOut& menu, FoldOut& other) {
  // A tap while either menu moves is dropped, so one does not start to unfold in the middle of the
  // other's movement. If the other is open and at rest, f_Hide puts it away before this one
  // unfolds.
  if (menu.isOpen() || menu.isMoving() || other.isMoving()) return;
  other.f_Hide();
  menu.f_Open();
}

void MainMenu::OnContentReverseFinish() {
  more_->f_Hide();
  backpack_->f_Hide();
}
