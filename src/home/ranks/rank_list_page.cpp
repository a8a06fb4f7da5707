/*
 * Draws the two rankings of RankListPool, each in a sub panel of its own, of which the page keeps
 * one open. A panel hands the pool's list to its paged view, which calls back to draw the rows and
 * the player's own place. Taps on a player's row either send a praise through the pool or open
 * that player's page. The counts on display are read from the pool at each draw and are not kept
 * here.
 */
#include "home/ranks/rank_list_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "framework/game/session.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kPower = 1224, kPraises = 1225, kLegionPower = 1226, kNoPraiseLeft = 1230,
              kPraised = 1232, kPraiseFailed = 1233, kIsHimself = 1234, kPraisesLeft = 1236;

template <class Value>
void write(const Node& row, const char* label, int text, const Value& value) {
  setText(row, label, CommonTools::f_GetTransLanguage(text, value));
}

// Draws list rows and the player's own row alike. m_PlayerInfo must be set, which the pool sees to
// before it lists an entry or hands out the player's own.
void drawPlayer(Node& row, const RankListPowerPoolDT& entry) {
  const BasePlayerPoolDT& player = *entry.m_PlayerInfo;
  UITool::f_SetRank(&row, entry.m_Rank);
  UITool::f_SetPlayer(&row, player);
  setText(row, "Note", player.m_szLegion.empty() ? "未加入军团" : asWritten(player.m_szLegion));
  write(row, "Power", kPower, UITool::f_CountToChineseStr(player.m_iBattlePower));
  write(row, "Praises", kPraises, entry.m_PraiseTimes);
}

void drawLegion(Node& row, const RankListLegionPoolDT& entry) {
  const LegionInfoPoolDT& legion = entry.m_LegionInfo;
  UITool::f_SetRank(&row, entry.m_Rank);
  row.child("Icon")->get<Sprite>()->sprite(UITool::f_GetIconSprite(legion.Icon));
  setText(row, "Name", asWritten(legion.LegionName));
  setText(row, "Note", formatted("LV. {0}", legion.Lv));
  write(row, "Power", kLegionPower, UITool::f_CountToChineseStr(entry.m_LegionPower));
}

}  // namespace

// --- The page ---

void RankListPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnBack", this, &RankListPage::f_GoBack);
  f_RegClickEvent("PowerTypeTab", this, &RankListPage::f_ShowPower);
  f_RegClickEvent("LegionTypeTab", this, &RankListPage::f_ShowLegion);
  m_PowerSubPanel_ = f_GetObject<SubPanelBase>("PowerSubPanel");
  m_LegionSubPanel_ = f_GetObject<SubPanelBase>("LegionSubPanel");
  // The panels get their page here, before UI_OPEN opens one of them.
  m_PowerSubPanel_->f_Init(*this);
  m_LegionSubPanel_->f_Init(*this);
}

void RankListPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UITool::f_LoadTexture(f_GetObject("LeftBg"), "UI/TextureRemove/RankList/Tex_RankListBg");
  UITool::f_LoadTexture(f_GetObject("Tex_Title"), "UI/TextureRemove/RankList/Tex_RankListTitle");
  f_GetObject<Toggle>("PowerTypeTab")->on(true);
  // An open panel ignores f_Open. If the page was left with this panel open, closing it first
  // makes f_ShowPower open the list anew.
  m_PowerSubPanel_->f_Close();
  f_ShowPower();
}

void RankListPage::f_ShowPower() {
  // The other panel closes first, so the two never stand open together. A second tap on the same
  // tab changes nothing.
  m_LegionSubPanel_->f_Close();
  m_PowerSubPanel_->f_Open();
}

void RankListPage::f_ShowLegion() {
  m_PowerSubPanel_->f_Close();
  m_LegionSubPanel_->f_Open();
}

// --- Players ---

PagedList<RankListPowerPoolDT>& RankListPowerSubPanel::f_GetRankList() const {
  return pools().m_RankListPool->f_GetPowerList();
}

void RankListPowerSubPanel::f_RankListUpdateByInfo(Node& row, const Entry& entry) {
  drawPlayer(row, *entry);
  // This is about the player's own praises, not about this entry, so the button goes from all rows
  // at once when they are redrawn.
  const bool alreadyPraise = pools().m_RankListPool->AlreadyPraise();
  row.child("AlreadyPraise")->active(alreadyPraise);
  row.child("BtnPraise")->active(!alreadyPraise);
  // The handlers are set at each draw, to fit the entry the row now shows. They capture the shared
  // pointer by value, which keeps the entry alive until the tap.
  f_RegClickEvent(row.child("BtnPraise"), this, [=, this] { f_OnPraiseBtnClick(*entry); });
  f_RegClickEvent(row.child("Head"), this, [=] { f_OnPlayerIconClick(*entry); });
}

void RankListPowerSubPanel::f_UpdateSelfItem() {
  const std::vector<Entry>& all = f_GetRankList().f_GetAll();
  const int first = all.empty() ? 0 : all[0]->m_PlayerInfo->m_CardId();
  // The exchange stores the new card and compares the old one, so the figure is built again only
  // when the first place shows another card. An empty list counts as card 0 and gets a HeroLook
  // without a card.
  if (std::exchange(mRole_, first) != first)
    UITool::f_CreateRole(mRoleParent, first == 0 ? HeroLook() : HeroLook(first));
  RankListPool& ranks = *pools().m_RankListPool;
  mSelfItemGo->active(true);
  drawPlayer(*mSelfItemGo, *ranks.f_GetSelfPower());
  // With a limit of 1, this shows 1 before the praise and 0 after it.
  write(*mSelfItemGo, "PraisesLeft", kPraisesLeft,
        RankListPool::SelfPraiseTimesLimit - ranks.m_SelfPraiseTimes());
}

void RankListPowerSubPanel::f_OnPraiseBtnClick(const RankListPowerPoolDT& entry) {
  RankListPool& ranks = *pools().m_RankListPool;
  // A button tells only how things stood when its row was drawn, so the limit is checked again at
  // the tap.
  if (ranks.AlreadyPraise()) return UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kNoPraiseLeft));
  ranks.f_PowerPraise(
      entry.iId(), mParentUI->f_Wait({this, &RankListPowerSubPanel::f_OnPraised}, kPraiseFailed));
}

void RankListPowerSubPanel::f_OnPraised() {
  UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kPraised, RankListPool::PraiseAwardSyceeNum));
  // Redrawing the rows swaps their praise buttons. The counts are not raised here but come from
  // the pool, which takes them from the server's messages.
  view_.f_UpdateView();
  f_UpdateSelfItem();
}

void RankListPowerSubPanel::f_OnPlayerIconClick(const RankListPowerPoolDT& entry) {
  if (entry.iId() == session().m_iUserId)
    UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kIsHimself));
  else
    UITool::f_OpenPage("LookPlayerInfoPage", 0, entry.m_PlayerInfo);
}

// --- Legions ---

PagedList<RankListLegionPoolDT>& RankListLegionSubPanel::f_GetRankList() const {
  return pools().m_RankListPool->f_GetLegionList();
}

void RankListLegionSubPanel::f_RankListUpdateByInfo(Node& row, const Entry& entry) {
  drawLegion(row, *entry);
}

void RankListLegionSubPanel::f_UpdateSelfItem() {
  // Null means that there is no legion to show: the tip then takes the place of the row, and
  // nothing is drawn.
  const Entry& own = pools().m_RankListPool->f_GetSelfLegion();
  mNullLegionTip->active(!own);
  mSelfItemGo->active(own != nullptr);
  if (own) drawLegion(*mSelfItemGo, *own);
}
