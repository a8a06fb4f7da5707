// What all pages do in the same way.
#include "framework/ui/ui_base.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"

namespace {

constexpr const char* kPanel = "Panel";

}  // namespace

void ccUIBase::onCreate() {
  f_Create();
  // Reached only when f_Create has not thrown. ccUIManage::load keeps a page with this flag and
  // destroys one without it.
  isMade_ = true;
}

void ccUIBase::f_Create() {
  FLEventDispatcherMono::f_Create();
  panel_ = node().child(kPanel);
  // Where two listed objects share a name, emplace keeps the first one.
  for (const Handle<Node>& object : listed)
    if (object) objects_.emplace(object->name(), object);
  if (!isPartOfPage()) {
    if (!panel_)
      report(LogKind::Info, "UI模板没有找到相应的Panel, f_Create,功能失效 " + m_strMonoName());
    // A sortingOrder of 0 lets show() number the page; with any other value show() leaves the
    // order alone.
    comesToFront_ = node().getOrAdd<Panel>().sortingOrder() == 0;
    // The page is registered before the hooks below run, so that they can already reach it by
    // name, provided no other page holds that name.
    ccUIManage::GetInstance().registerPage(*this);
  }
  f_CustomAwake();
  f_InitMessage();
  InitRaddot();
}

void ccUIBase::f_SetText(std::string_view strName, std::string text) const {
  f_GetObject<Label>(strName)->text(std::move(text));
}

void ccUIBase::f_InitMessage() {
  AddEventListener(BaseUIMessageDef::UI_OPEN, {this, &ccUIBase::UI_OPEN});
  AddEventListener(BaseUIMessageDef::UI_CLOSE, {this, &ccUIBase::UI_CLOSE});
  AddEventListener(BaseUIMessageDef::UI_HOLD, {this, &ccUIBase::UI_HOLD});
  AddEventListener(BaseUIMessageDef::UI_UNHOLD, {this, &ccUIBase::UI_UNHOLD});
  AddEventListener(BaseUIMessageDef::UI_UPDATE, {this, &ccUIBase::UI_UPDATE});
}

void ccUIBase::UI_OPEN(const Arg& /*data*/) {
  const Handle<Node> panel = panelFor("UI_OPEN");
  if (!panel) return;
  ccUIManage& pages = ccUIManage::GetInstance();
  // A page that is in sight already keeps its place; one that was closed or held gets a new,
  // higher one.
  if (!isOpened()) place_ = pages.newPlace();
  // An update that was waiting for UI_UNHOLD is dropped, since this opening takes its place.
  isOutdated_ = false;
  news_ = {};
  show();
  UpdateReddotUI();
  pages.opened(*this);
}

void ccUIBase::UI_CLOSE(const Arg& /*data*/) {
  const Handle<Node> panel = panelFor("UI_CLOSE");
  if (!panel) return;
  panel->active(false);
  // From here closedFor() counts, by which the manager's sweep decides when to throw the page
  // away.
  isClosed_ = true;
  closedAt_ = world().clock().realTime();
  ccUIManage::GetInstance().changed();
}

// isClosed_ stays as it is: for a page that was open, closedFor() remains at -1 however long it
// waits.
void ccUIBase::UI_HOLD(const Arg& /*data*/) {
  const Handle<Node> panel = panelFor("UI_HOLD");
  if (!panel) return;
  panel->active(false);
  ccUIManage::GetInstance().changed();
}

void ccUIBase::UI_UNHOLD(const Arg& /*data*/) {
  if (!panelFor("UI_UNHOLD")) return;
  UpdateReddotUI();
  show();
  // The flag and the event are cleared before UI_UPDATE runs, so an update that waited is sent
  // once, with the event that f_Renew remembered.
  std::exchange(isOutdated_, false) ? UI_UPDATE(std::exchange(news_, {})) : UpdateGUI();
}

void ccUIBase::UI_UPDATE(const Arg& /*data*/) {
  UpdateGUI();
}

// A hidden page only notes that it is outdated. Several events may come meanwhile: the last one
// with a value stays, and a later empty one does not wipe it.
void ccUIBase::f_Renew(const Arg& news) {
  isOutdated_ = !panel_ || !panel_->active();
  if (!isOutdated_) return void(DispatchEvent(BaseUIMessageDef::UI_UPDATE, news));
  if (!news.isNone()) news_ = news;
}

Handle<Node> ccUIBase::f_GetObject(std::string_view strName) const {
  const auto found = objects_.find(strName);
  if (found != objects_.end()) return found->second;
  // Once a name: this is how a template is found to lack what the code asks for.
  if (missing_.emplace(strName).second)
    logInfo(formatted("页面模板缺少对象 {0}/{1}", m_strMonoName(), strName));
  return nullptr;
}

void ccUIBase::f_RegClickEvent(std::string_view name, VoidDelegateV2 callback, Arg data1,
                               Arg data2) {
  if (const Handle<Node> object = f_GetObject(name))
    f_RegClickEvent(object, std::move(callback), std::move(data1), std::move(data2));
  else
    onButtonMissing(name);
}

void ccUIBase::onButtonMissing(std::string_view /*name*/) {
  report(LogKind::Info, "f_RegClickEvent失败,对象未找到" + m_strMonoName());
}

void ccUIBase::f_RegClickEvent(const Handle<Node>& object, VoidDelegateV2 callback, Arg data1,
                               Arg data2) {
  if (object)
    ccUIEventListener::Get(*object).f_RegClick(std::move(callback), std::move(data1),
                                               std::move(data2));
  else
    onButtonMissing({});
}

void ccUIBase::f_RegPressEvent(std::string_view name, VoidDelegateV2 callback, Arg data1) {
  f_RegPressEvent(f_GetObject(name), std::move(callback), std::move(data1));
}

void ccUIBase::f_RegPressEvent(const Handle<Node>& object, VoidDelegateV2 callback, Arg data1) {
  if (object)
    ccUIEventListener::Get(*object).f_RegPress(std::move(callback), std::move(data1));
  else
    report(LogKind::Info, "f_RegClickEvent失败,对象未找到" + m_strMonoName());
}

void ccUIBase::f_UnRegClickEvent(const Handle<Node>& object) {
  const auto listener = object ? object->get<ccUIEventListener>() : nullptr;
  if (listener) listener->destroy();
}

bool ccUIBase::f_IsOpen() {
  const Handle<Node> panel = panelFor("f_IsOpen,");
  return panel && panel->active();
}

double ccUIBase::closedFor() const {
  return isClosed_ ? world().clock().realTime() - closedAt_ : -1;
}

void ccUIBase::onStep() {
  if (hasNoPanel_ || (panel_ && panel_->active())) f_Update();
}

// Climbs towards the root and asks at each parent whether it has a page and whether the child just
// left is that page's Panel. A row at Panel/List/Row is found at the third step; an object beside
// the Panel does not match.
bool ccUIBase::isPartOfPage() const {
  for (Handle<Node> below = &node(), above; (above = below->parent()); below = above)
    if (above->get<ccUIBase>() && above->child(kPanel) == below) return true;
  return false;
}

// Only pages in sight have orders, so that these stay low however often pages open.
void ccUIBase::show() {
  if (!panel_) return;
  panel_->active(true);
  isClosed_ = false;
  std::vector<Handle<ccUIBase>> pages;
  for (const Handle<Node>& object : node().parent()->children()) {
    const Handle<ccUIBase> page = object->get<ccUIBase>();
    if (page && page->comesToFront_ && page->isOpened()) pages.push_back(page);
  }
  // Orders are dealt out anew by place, so place_ must be set before show() is called. Open pages
  // with places 4, 9 and 12 get 1000, 2000 and 3000; when the first has closed, the next show()
  // starts with 1000 at place 9.
  std::ranges::stable_sort(pages, {}, [](const auto& page) { return page->place_; });
  for (int order = 0; const Handle<ccUIBase>& page : pages)
    page->node().get<Panel>()->sortingOrder(order += kPageOrders);
  ccUIManage::GetInstance().changed();
}

Handle<Node> ccUIBase::panelFor(std::string_view what) {
  if (!panel_)
    report(LogKind::Error,
           formatted("UI模板没有找到相应的Panel, {0}功能失效 {1}", what, m_strMonoName()));
  return panel_;
}

void ccUIBase::report(LogKind kind, std::string text) {
  logLine(kind, text);
  lastError_ = std::move(text);
}
