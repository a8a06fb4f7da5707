// The life of pages: made, opened, held, and thrown away.
#include "framework/ui/ui_manage.h"

#include <algorithm>
#include <stdexcept>

#include "engine/app/app.h"
#include "engine/draw/canvas.h"
#include "engine/ui/sprite.h"
#include "framework/events/engine_root.h"
#include "framework/ui/game_static.h"

namespace {

constexpr int kSweepSeconds = 5;
constexpr int kKeepClosedSeconds = 120;
constexpr int kMostWaiting = 8;  // frames until a page is seen

}  // namespace

ccUIManage& ccUIManage::GetInstance() {
  return EngineRoot::component<ccUIManage>();
}

void ccUIManage::onCreate() {
  ComponentTypes& types = world().types();
  types.add<ccUIEventListener>("ccUIEventListener");
  types.add<Sprite, Toggle, ccUIEventListener>("toggle");  // its clicks count as those of a button
  types.add<ccGameStatic>("ccGameStatic");
  everyReal(kSweepSeconds, kSweepSeconds, {this, &ccUIManage::sweep});
}

bool ccUIManage::f_RegProfab(std::string strProfab, std::string strFullPath,
                             std::string strParent) {
  if (strParent.empty()) {
    logError("父级UI不能为空");
    return false;
  }
  if (strProfab.empty() || strFullPath.empty())
    logError("strProfab, strFullPath 不能为空");
  else
    templates_.try_emplace(std::move(strProfab),
                           UITemplate{std::move(strFullPath), std::move(strParent), {}});
  return true;
}

bool ccUIManage::f_SendMsg(std::string_view strName, std::string_view strMessageType,
                           const Arg& oData) {
  if (strName.empty() || strMessageType.empty()) return false;
  Handle<ccUIBase> page = f_GetUIHandler(strName);
  if (!page) page = load(strName);
  if (!page) return false;
  // Asked before the command runs, because UI_OPEN changes the answer. A failed opening throws
  // away only a page that load() made and that was not open already.
  const bool isOpening = strMessageType == BaseUIMessageDef::UI_OPEN && !page->isOpened();
  const bool isDone = page->DispatchEvent(strMessageType, oData);
  if (!isDone && isOpening && std::ranges::find(loaded_, page) != loaded_.end()) throwAway(page);
  return isDone;
}

Handle<ccUIBase> ccUIManage::f_GetUIHandler(std::string_view strUIName) const {
  const auto found = pages_.find(strUIName);
  return found == pages_.end() ? nullptr : found->second;
}

bool ccUIManage::f_CheckUIIsOpen(std::string_view strUIName) const {
  return std::ranges::any_of(opened_, [&](const Handle<ccUIBase>& page) {
    return page && page->m_strMonoName() == strUIName && page->f_IsOpen();
  });
}

bool ccUIManage::f_CheckHave(std::string_view strUIName) const {
  const auto found = templates_.find(strUIName);
  return f_GetUIHandler(strUIName) ||
         (found != templates_.end() && world().templates().has(found->second.path));
}

bool ccUIManage::f_UnRegUI(std::string_view strName) {
  const auto found = pages_.find(strName);
  if (found == pages_.end()) return false;
  pages_.erase(found);
  return true;
}

void ccUIManage::f_Replace(ccUIBase& page, std::string_view strName) {
  const int place = page.place();
  f_Close(page.m_strMonoName());
  if (!f_Open(strName)) return;
  const Handle<ccUIBase> next = f_GetUIHandler(strName);
  // Say the old page has place 5 and another lies above it at 7: the new page opens at 8, is put
  // back to 5, and show() gives it order 1000 and the other one 2000.
  next->place(place);
  next->show();
}

void ccUIManage::f_ComeBackTo(const ccUIBase& page) {
  ccUIHoldPool::GetInstance().f_DelAbove(page.place());
  // The loop runs over a copy, because a UI_CLOSE may open pages and so change opened_. Pages
  // below another parent are left alone.
  for (const Handle<ccUIBase>& other : std::vector(opened_))
    if (other && other->f_IsOpen() && other->place() > page.place() &&
        other->node().parent() == page.node().parent())
      f_Close(other->m_strMonoName());
}

void ccUIManage::f_Renew(const Arg& news) {
  std::vector<Handle<ccUIBase>> fromTop;
  for (const auto& [name, page] : pages_)
    if (page) fromTop.push_back(page);
  // Handles are gathered first because an upper page may destroy others while it updates; a
  // destroyed one is then empty and is skipped. Pages that were never opened have place 0 and come
  // last.
  std::ranges::stable_sort(fromTop, std::greater(), [](const auto& page) { return page->place(); });
  for (const Handle<ccUIBase>& page : fromTop)
    if (page) page->f_Renew(news);
}

void ccUIManage::f_Redraw() {
  for (const auto& [name, page] : std::map(pages_))
    if (page && page->isOpened()) guarded(name, [&] { page->UpdateGUI(); });
}

void ccUIManage::f_Clear() {
  pages_.clear();
  opened_.clear();
  loaded_.clear();
}

void ccUIManage::f_SetCurClickButton(Handle<Node> button, Callback<> clicked) {
  awaited_ = std::move(button);
  awaitedClicked_ = std::move(clicked);
}

void ccUIManage::f_RegClickSleep(int iSecond, ccCallback tccCallback) {
  sleepAfter_ = iSecond;
  sleepCallback_ = std::move(tccCallback);
  idleSeconds_ = 0;
}

void ccUIManage::registerPage(ccUIBase& page) {
  Handle<ccUIBase>& registered = pages_[page.m_strMonoName()];
  if (!registered) registered = &page;
  changed();
}

void ccUIManage::opened(ccUIBase& page) {
  std::erase_if(opened_, [&](const auto& other) { return !other || other.get() == &page; });
  // The first one of a scene takes as long as that.
  App::get().canvas().comesWhole(opened_.empty() ? engine::Canvas::kForAScene : kMostWaiting);
  opened_.emplace_back(&page);
}

bool ccUIManage::touched(const Node& object) {
  idleSeconds_ = 0;
  // The guard lapses when its callback is gone or its button is destroyed or hidden, or else a
  // vanished button would block all clicks. Even a refused touch resets the idle time.
  const bool isGuarded = awaitedClicked_ && awaited_ && awaited_->activeInScene();
  return isAwaited(object) || !isGuarded;
}

void ccUIManage::clicked(bool isAwaited) {
  clicked_();
  if (isAwaited) awaitedClicked_();
}

Handle<ccUIBase> ccUIManage::load(std::string_view name) {
  const auto found = templates_.find(name);
  if (found == templates_.end()) {
    logError(formatted("UI的Profab未找到{0}", name));
    return nullptr;
  }
  auto& [path, parentName, parent] = found->second;
  if (!parent) parent = world().find(parentName);
  if (!parent) {
    logError(formatted("未找到注册的父级资源 {0}", parentName));
    return nullptr;
  }
  const Handle<Node> object = world().create(path, *parent, std::string(name));
  if (!object) return nullptr;
  object->resetPlace();
  object->layer(parent->layer());
  const Handle<ccUIBase> page = object->get<ccUIBase>();
  if (page && page->isMade()) return loaded_.emplace_back(page);
  if (!page) logError(formatted("UI模板没有页面组件 {0}", path));
  object->destroy();
  return nullptr;
}

void ccUIManage::throwAway(Handle<ccUIBase> page) {
  // The handle came by value, since sweep() passes an element of loaded_ that this line erases.
  // The page is unregistered before On_Destory, so commands sent by name no longer find it, and it
  // is tested again afterwards because On_Destory may have destroyed it.
  std::erase(loaded_, page);
  if (!page) return;
  f_UnRegUI(*page);
  ccUIHoldPool::GetInstance().f_DelHold(*page);
  guarded(page->m_strMonoName(), [&] { page->On_Destory(); });
  if (page) page->node().destroy();
}

void ccUIManage::sweep() {
  countIdle();
  // Empty handles go first, because isKept is given what each handle points to. At most one page
  // is thrown away per sweep: three that are due take three sweeps.
  std::erase_if(loaded_, [](const auto& page) { return !page; });
  std::erase_if(pages_, [](const auto& entry) { return !entry.second; });
  const auto old = std::ranges::find_if_not(loaded_, [this](const auto& p) { return isKept(*p); });
  if (old != loaded_.end()) throwAway(*old);
}

void ccUIManage::countIdle() {
  // With sleepAfter_ at 12 and no touch, the sweeps find 0, 5, 10 and 15, and the fourth calls
  // back with 15. The count restarts at zero, so the callback comes again three sweeps later.
  if (sleepCallback_ && idleSeconds_ > sleepAfter_) {
    const int seconds = std::exchange(idleSeconds_, 0);
    sleepCallback_(seconds);
  }
  idleSeconds_ += kSweepSeconds;
}

bool ccUIManage::isKept(const ccUIBase& page) const {
  // closedFor() is negative for a page that is not closed, so such a page is kept. The cast drops
  // fractions: 120.9 s still counts as 120, and a page is due from 121 s on. One that waits in the
  // hold pool stays in any case.
  return static_cast<int>(page.closedFor()) <= kKeepClosedSeconds ||
         ccUIHoldPool::GetInstance().holds(page);
}

ccUIHoldPool& ccUIHoldPool::GetInstance() {
  return App::get().single<ccUIHoldPool>();
}

void ccUIHoldPool::f_Hold(ccUIBase& page) {
  // The place is noted before UI_HOLD can change it, and the entry is pushed even when UI_HOLD
  // fails, so a later f_UnHold finds it.
  const Held held{&page, page.place()};
  guarded(page.m_strMonoName(), [&] { page.UI_HOLD(); });
  held_.push_back(held);
}

bool ccUIHoldPool::f_UnHold(const Arg& oData) {
  if (held_.empty()) throw std::logic_error("缓存队列为空UnHole操作失败");
  return bringBack(held_.end() - 1, oData);
}

bool ccUIHoldPool::f_UnHoldBelow(int place) {
  const auto below = std::find_if(held_.rbegin(), held_.rend(),
                                  [place](const Held& held) { return held.place < place; });
  // With waiting places 2, 5 and 8, place 7 finds 5, the last entry below it; base() - 1 is the
  // forward iterator to that same entry. When nothing lies lower, the top entry comes back
  // instead.
  return below == held_.rend() ? f_UnHold() : bringBack(below.base() - 1, {});
}

bool ccUIHoldPool::bringBack(std::vector<Held>::iterator which, const Arg& data) {
  // A copy, because erase ends the entry, and that happens before UI_UNHOLD so that the page no
  // longer counts as waiting. The place is restored first because show() sorts by it; when
  // UI_UNHOLD fails, show() still brings the page into sight.
  const Held held = *which;
  if (!held.page) return false;
  held_.erase(which);
  held.page->place(held.place);
  const bool isBack = guarded(held.page->m_strMonoName(), [&] { held.page->UI_UNHOLD(data); });
  if (!isBack && held.page) held.page->show();
  return true;
}

void ccUIHoldPool::f_DelLastHold() {
  if (!held_.empty()) held_.pop_back();
}

void ccUIHoldPool::f_DelHold(std::string_view strName) {
  const auto found = std::ranges::find_if(
      held_, [&](const Held& held) { return held.page && held.page->m_strMonoName() == strName; });
  if (found != held_.end()) held_.erase(found);
}

void ccUIHoldPool::f_DelHold(const ccUIBase& page) {
  std::erase_if(held_, [&](const Held& held) { return held.page.get() == &page; });
}

void ccUIHoldPool::f_DelAbove(int place) {
  // The comparison is strict, so an entry at exactly this place stays.
  std::erase_if(held_, [place](const Held& held) { return held.place > place; });
}

bool ccUIHoldPool::holds(const ccUIBase& page) const {
  return std::ranges::any_of(held_, [&](const Held& held) { return held.page.get() == &page; });
}
