/*
 * Fills the award windows from their parameter objects: each UI_OPEN takes its own type out of the
 * Arg, and asserts and stops when it is not there. PreviewBoxPage and BoxGetSubPage turn theirs
 * into an AwardGetSubPageParam, which f_Show of their base draws and keeps for the button. Windows
 * derived from AwardWindow share mNeedHoldUI, the page that is held and released along with them;
 * it is set on opening.
 */
#include "ui/windows/award_pages.h"

#include <iterator>

#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/level_up.h"
#include "services/moments.h"
#include "ui/first_use.h"
#include "ui/painters.h"

namespace {

struct BoxTexts {
  const char* title;
  const char* condition;
};
constexpr BoxTexts kBoxTexts[] = {{"副本奖励", "达到 [b63a2b]★{0}[-] 可领取"},
                                  {"关卡宝箱奖励", "通关 [b63a2b]{0}[-] 可领取"},
                                  {"任务宝箱奖励", "达到 [b63a2b]{0}[-] 可领取"}};

BoxTexts textsOf(EM_BoxType type) {
  const auto index = static_cast<std::size_t>(type);
  // The cast turns a negative value into a huge one, so one comparison covers both ends; a type
  // without a row gets empty texts.
  return index < std::size(kBoxTexts) ? kBoxTexts[index] : BoxTexts{"", ""};
}

}  // namespace

void AwardWindow::UI_HOLD(const Arg& data) {
  UIFramwork::UI_HOLD(data);
  if (mNeedHoldUI) ccUIHoldPool::GetInstance().f_Hold(*mNeedHoldUI);
}

void AwardWindow::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (mNeedHoldUI) ccUIHoldPool::GetInstance().f_UnHold();
}

void GainAwardShowPage::f_CustomAwake() {
  f_RegClickEvent("MaskClose", this, &GainAwardShowPage::MaskCloseHandle);
}

void GainAwardShowPage::UI_OPEN(const Arg& data) {
  AwardWindow::UI_OPEN(data);
  // Stands before the check of the parameter, so the level-up is held even when that fails;
  // UI_CLOSE ends this with f_ShowLevelUp.
  f_HoldLevelUp(*this);
  const auto gain = data.object<GainAwardShowParam>();
  if (!gain) return MessageBox::ASSERT("GainAwardShowPage 必须传入 GainAwardShowParam");
  mNeedHoldUI = gain->mNeedHoldUI;
  UITool::f_SetItems(f_GetObject("AwardGrid"), gain->awards);
  UITool::f_ShowItemsEffect(f_GetObject("AwardGrid"));
  // Awards without a first use are left out. If the second and third of three awards have one, the
  // text is the second's name and use, four spaces, then the third's. If none has, it is empty and
  // wipes what an earlier opening left.
  std::string later;
  for (const ResourceCommonDT& award : gain->awards)
    if (const std::string use = UITool::f_GetFirstUse(award); !use.empty())
      later += (later.empty() ? "" : "    ") + award.mName() + use;
  f_SetText("Later", later);
  f_GetObject<Tween>("TexTitle")->restart();
}

void GainAwardShowPage::UI_CLOSE(const Arg& data) {
  AwardWindow::UI_CLOSE(data);
  f_ShowLevelUp();
}

void GainAwardShowPage::MaskCloseHandle() {
  // A tap reports the moment before the window closes; UI_CLOSE by itself does not report it.
  Moments::call(moments().awardsTaken);
  UI_CLOSE({});
}

void ItemsShowPage::f_CustomAwake() {
  f_CloseBy({"MaskClose"});
}

void ItemsShowPage::UI_OPEN(const Arg& data) {
  constexpr int kRowPitch = 166, kRows = 6;
  UIFramwork::UI_OPEN(data);
  const auto items = data.object<ItemShowPageParam>();
  if (!items) return MessageBox::ASSERT("ItemsShowPage 必须传入 ItemShowPageParam");
  f_SetText("LabelTitle", items->m_title);
  m_contentWrapComponent.f_Show(kRowPitch, 1, 0, kRows, f_GetObject("ItemParent"),
                                f_GetObject("GoodItem"), items->m_listItem,
                                {this, &ItemsShowPage::OnUpdateItem});
  m_contentWrapComponent.f_ResetView();
}

void ItemsShowPage::OnUpdateItem(Node& row, const ResourceCommonDT& thing) {
  UITool::f_SetItem(row.child("Item"), thing);
}

void AwardGetSubPage::f_CustomAwake() {
  f_RegClickEvent("GetBtn", this, &AwardGetSubPage::f_GetBtn);
  f_CloseBy({"CloseMask"});
}

void AwardGetSubPage::UI_OPEN(const Arg& data) {
  AwardWindow::UI_OPEN(data);
  const auto param = data.object<AwardGetSubPageParam>();
  if (!param) return MessageBox::ASSERT("AwardGetSubPage 必须传入 AwardGetSunpageParam");
  f_Show(*param);
}

void AwardGetSubPage::f_Show(const AwardGetSubPageParam& param) {
  mParam = param;
  mNeedHoldUI = param.m_NeedHoldUI;
  f_SetText("Title", param.m_szTitle);
  f_SetText("Content", param.m_szContent);
  // The three states exclude one another: CanGet shows GetBtn and hides LockBtn and GetTip. All
  // three are set each time, since the window may have shown another state before.
  f_GetObject("LockBtn")->active(param.m_eGetState == EM_BoxGetState::Lock);
  f_GetObject("GetBtn")->active(param.m_eGetState == EM_BoxGetState::CanGet);
  f_GetObject("GetTip")->active(param.m_eGetState == EM_BoxGetState::AlreadyGet);
  UITool::f_SetItems(f_GetObject("CommonItemGrid"), param.m_AwardList);
}

// Works with what the latest f_Show has kept. The window is not closed here; UI_UPDATE does that.
void AwardGetSubPage::f_GetBtn() {
  const Arg value = mParam.m_Callback_Value;  // the handler may open the window anew
  mParam.m_Callback_Click(value);
}

void PreviewBoxPage::UI_OPEN(const Arg& data) {
  // Calls the version of AwardWindow, not that of AwardGetSubPage, which would look for an
  // AwardGetSubPageParam and assert.
  AwardWindow::UI_OPEN(data);
  const auto box = data.object<PreviewBoxPageParam>();
  if (!box) return MessageBox::ASSERT("PreviewBoxPage 必须传入 PreviewBoxPageParam");
  f_Show({.m_eGetState = box->AwardGetState,
          .m_szTitle = box->szTitle,
          .m_szContent = box->szDesc,
          .m_AwardList = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(box->iAwardId),
          .m_Callback_Click = box->m_GetBoxCallback,
          .m_Callback_Value = box->iBoxId});
}

void BoxGetSubPage::UI_OPEN(const Arg& data) {
  AwardWindow::UI_OPEN(data);
  const auto box = data.object<BoxGetSubPageParam>();
  if (!box) return MessageBox::ASSERT("BoxGetSubPage 必须传入 BoxGetSubPageParam");
  const BoxTexts texts = textsOf(box->mBoxType);
  // mBoxId finds the awards, while mBoxIdx is what the click handler receives. With the first row
  // of kBoxTexts, an mExtradInfo of 15 takes the place of {0}, and the condition reads ★15.
  f_Show({.m_eGetState = box->mBoxState,
          .m_szTitle = texts.title,
          .m_szContent = formatted(texts.condition, box->mExtradInfo),
          .m_AwardList = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(box->mBoxId),
          .m_Callback_Click = box->mClickHandle,
          .m_Callback_Value = box->mBoxIdx,
          .m_NeedHoldUI = box->mNeedHoldUI});
}
