// What the pages of the game and their panels do in the same way.
#include "ui/ui_framwork.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "ui/texts/texts.h"
#include "ui/top_money_page.h"
#include "ui/ui_tool.h"

void UIFramwork::f_ShowMoney(std::vector<int> listMoneyType) {
  f_GetObject<TopMoneyPage>("TopMoney")->f_Show(std::move(listMoneyType));
}

void UIFramwork::f_GoBack() {
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  // Asked before f_Close, which ends the open state. A page in sight brings back what was held
  // below its place; one that was not in sight is just taken out of the pool, so that nothing
  // comes up beneath the page above it.
  const bool wasSeen = isOpened();
  ccUIManage::f_Close(m_strMonoName());
  if (wasSeen)
    waiting.f_UnHoldBelow(place());
  else
    waiting.f_DelHold(*this);  // what lies above has the player's attention
}

void UIFramwork::f_CloseBy(std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) f_RegClickEvent(button, this, [this] { UI_CLOSE(); });
}

void UIFramwork::UI_UPDATE(const Arg& data) {
  // f_OnNewDay may close this page or even destroy it; the handle can tell afterwards, the bare
  // pointer could not.
  const Handle<UIFramwork> self(this);
  if (data == Arg(MessageDef::TheNextDay)) f_OnNewDay();
  if (!self || !f_IsOpen()) return;  // it has closed
  ccUIBase::UI_UPDATE(data);
  // Goes over a copy, since f_Renew may lead to an f_Init, which appends to panels_ and would
  // invalidate the loop's iterators.
  for (const Handle<SubPanelBase>& panel : std::vector(panels_))
    if (panel && panel->mPanel->active()) panel->f_Renew();
}

SocketCallbackDT UIFramwork::f_Wait(ccCallback onSuccess, ccCallback onFail) {
  // Bound to nobody: the mask has to go also when the page has gone.
  const auto thenDraw = [redraw = Callback<>(this, &UIFramwork::UpdateGUI)](ccCallback step) {
    // The step goes first, so that UpdateGUI draws what it has changed. This happens after a
    // failure too.
    return ccCallback([=](const Arg& code) {
      step(code);
      redraw();
    });
  };
  return UITool::f_Wait(thenDraw(std::move(onSuccess)), thenDraw(std::move(onFail)));
}

SocketCallbackDT UIFramwork::f_Wait(ccCallback onSuccess, int failText) {
  return f_Wait(std::move(onSuccess), tipFor(failText));
}

SocketCallbackDT UIFramwork::f_WaitOrGoBack(int failText) {
  return f_Wait({}, {this, [this, tell = tipFor(failText)](const Arg& code) {
                       tell(code);
                       f_GoBack();
                     }});
}

ccCallback UIFramwork::tipFor(int failText) {
  return {this, [failText](const Arg& code) {
            UITool::Ui_Trip(failText == kNone ? UITool::f_GetError(code.toInt())
                                              : UITool::f_GetFailure(failText, code.toInt()));
          }};
}

void UIFramwork::onButtonMissing(std::string_view name) {
  MessageBox::ASSERT("没有找到对应的物件，注册失败 {0}", name);
}

void SubPanelBase::f_Init(UIFramwork& parentUI) {
  // The panel is hidden directly, as f_Close would call f_UnregEvent for listeners that were never
  // registered.
  mParentUI = &parentUI;
  parentUI.panels_.emplace_back(this);
  mPanel->active(false);
}

void SubPanelBase::f_Open() {
  // Together with the check in f_Close this keeps f_RegEvent and f_UnregEvent in pairs: opening
  // twice registers once.
  if (mPanel->active()) return;
  mPanel->active(true);
  f_RegEvent();
}

void SubPanelBase::f_Close() {
  if (!mPanel->active()) return;
  mPanel->active(false);
  f_UnregEvent();
}

void SubPanelBase::f_Renew() {
  // Without closing first, f_Open would return at once for an open panel and nothing would be
  // renewed.
  f_Close();
  f_Open();
}
