/*
 * Keeps a list of the pages that need membership and closes them when the player has lost his
 * legion. Pages enter themselves once; the watch hears of the loss, tells the player and has the
 * pages closed, at once if he quit himself, else when he presses the button.
 */
#include "legion/members_only.h"

#include "engine/app/app.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_player_pool.h"
#include "playerdata/data_pool.h"
#include "ui/popups/params.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
constexpr int kLost = 473, kLostTitle = 474, kUnderstood = 475, kLeft = 476;

struct MembersPages {
  std::vector<Handle<UIFramwork>> all;
};

std::vector<Handle<UIFramwork>>& pagesForMembers() {
  return App::get().single<MembersPages>().all;
}

// What lies behind them comes back, unless another page covers that as well.
void closePages() {
  constexpr int kNobody = INT_MAX;
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  int lowest = kNobody;                                         // of those that are seen
  uiEvents().f_Broadcast(UIMessageDef::UI_LEGION_FORCE_CLOSE);  // for windows that others use too
  // Runs over a copy, as closing a page may change the list meanwhile.
  for (const Handle<UIFramwork>& page : std::vector(pagesForMembers())) {
    if (!page) continue;
    const bool isSeen = page->isOpened();
    if (!isSeen && !waiting.holds(*page)) continue;
    // The place has to be read before the page is closed. With pages seen at places 3 and 5,
    // lowest ends as 3, and what waits below 3 is brought back.
    if (isSeen) lowest = std::min(lowest, page->place());
    waiting.f_DelHold(*page);
    ccUIManage::f_Close(page->m_strMonoName());
  }
  // No such page was in sight, so nothing needs uncovering; those that waited have been taken out
  // all the same.
  if (lowest == kNobody) return;
  f_DropLegionQuestions();
  if (waiting.f_GetHoldNum() > 0) waiting.f_UnHoldBelow(lowest);
}

}  // namespace

void f_ForMembersOnly(UIFramwork& page) {
  // Handles of destroyed pages are dropped here, so the list does not grow with each page made.
  std::erase_if(pagesForMembers(), [](const Handle<UIFramwork>& one) { return !one; });
  pagesForMembers().push_back(&page);
}

void f_DropLegionQuestions() {
  ccUIManage::f_Close(AwardGetSubPageParam::kPage);
  ccUIManage::f_Close(LabelPopupMenuPageParam::kPage);
  if (const Handle<ccUIBase> box = ccUIManage::GetInstance().f_GetUIHandler(PopupMenuParams::kPage))
    box->UI_UPDATE();  // which leaves one that only tells something
}

void LegionWatch::onCreate() {
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_WARN_SHOW, {this, &LegionWatch::tell});
  // Catches a loss that was noted before this listener existed.
  after(0, {this, &LegionWatch::tell});
}

void LegionWatch::tell() {
  const auto outType = pools().m_LegionPlayerPool->f_TakeOutType();
  if (!outType) return;
  if (*outType == EM_LegionOutType::Quit) {
    closePages();
    return UITool::Ui_Trip(kLeft);
  }
  ccUIManage::f_Open(PopupMenuParams{.mTitle = CommonTools::f_GetTransLanguage(kLostTitle),
                                     .mContent = CommonTools::f_GetTransLanguage(kLost),
                                     .mBtn1Label = CommonTools::f_GetTransLanguage(kUnderstood),
                                     .mBtn1ClickHandle = [] { closePages(); }});
}
