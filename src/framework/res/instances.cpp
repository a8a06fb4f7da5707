// Handing out, taking back and throwing away.
#include "framework/res/instances.h"

#include <stdexcept>

#include "engine/scene/node.h"
#include "engine/scene/world.h"
#include "framework/events/engine_root.h"

namespace {

constexpr int kSweepSeconds = 6;
constexpr int kKeepSeconds = 60;

}  // namespace

ccResourceManager& ccResourceManager::GetInstance() {
  return EngineRoot::component<ccResourceManager>();
}

void ccResourceManager::onCreate() {
  everyReal(kSweepSeconds, kSweepSeconds, {this, &ccResourceManager::sweep});
}

void ccResourceManager::f_RegResource(const std::string& strModelName, std::string templatePath,
                                      ccCallback CallbackRecycle, Arg data) {
  add(strModelName, std::move(templatePath), std::move(CallbackRecycle), std::move(data));
}

void ccResourceManager::f_RegResource(const std::string& strModelName, Handle<Node> object,
                                      ccCallback CallbackRecycle, Arg data) {
  add(strModelName, object, std::move(CallbackRecycle), std::move(data));
  object->name(strModelName + "Model");
  object->active(false);
  object->parent(node());
}

void ccResourceManager::add(const std::string& name, std::variant<std::string, Handle<Node>> origin,
                            ccCallback recycled, Arg data) {
  if (f_CheckIsHave(name)) throw std::logic_error("已经包含有此对象 " + name);
  auto model = std::make_shared<Model>();
  model->iId(name);
  model->origin = std::move(origin);
  model->recycled = std::move(recycled);
  model->data = std::move(data);
  model->lastUse = now();
  models_.f_Save(std::move(model));
}

void ccResourceManager::f_UnRegResource(const std::string& strModelName) {
  if (const auto model = models_.f_GetForId(strModelName)) release(model);
}

bool ccResourceManager::f_CheckIsHave(const std::string& strModelName) const {
  return models_.f_CheckHaveForId(strModelName);
}

Handle<Node> ccResourceManager::f_Instantiate(const std::string& strModelName) {
  const auto model = models_.f_GetForId(strModelName);
  if (!model) throw std::logic_error("未找到模板对象" + strModelName);
  const auto lost = std::erase_if(model->free, [](const auto& free) { return !free.object; });
  if (lost > 0) logInfo("清除失效的资源");

  Handle<Node> object;
  if (model->free.empty()) {
    object = make(*model);
    if (!object) return nullptr;
  } else {
    object = model->free.front().object;
    model->free.erase(model->free.begin());
    object->parent(world().root());
  }
  model->inUse.push_back(object);
  model->lastUse = now();
  object->active(true);
  return object;
}

void ccResourceManager::f_UnInstantiate(Handle<Node> Obj) {
  if (!Obj) return;
  for (const auto& model : models_.f_GetAll()) {
    const auto isObj = [&](const auto& free) { return free.object == Obj; };
    if (std::ranges::any_of(model->free, isObj))
      throw std::logic_error("3未找到模板对象,回收失败" + Obj->name());
    if (std::erase(model->inUse, Obj) == 0) continue;
    Obj->active(false);
    Obj->parent(node());
    model->lastUse = now();
    model->free.push_back({Obj, now()});
    return;
  }
  throw std::logic_error("2未找到模板对象,回收失败" + Obj->name());
}

void ccResourceManager::f_ClearCatch() {
  for (const auto& model : models_.f_GetAll()) model->destroyInstances();
}

void ccResourceManager::f_Clear() {
  f_ClearCatch();
  models_.f_Clear();
}

void ccResourceManager::Model::destroyInstances() {
  for (const FreeInstance& instance : free)
    if (instance.object) instance.object->destroy();
  for (const Handle<Node>& object : inUse)
    if (object) object->destroy();
  free.clear();
  inUse.clear();
}

Handle<Node> ccResourceManager::make(const Model& model) const {
  if (const auto* path = std::get_if<std::string>(&model.origin))
    return world().create(*path, world().root());
  return std::get<Handle<Node>>(model.origin)->copyTo(world().root());
}

void ccResourceManager::release(const std::shared_ptr<Model>& model) {
  model->recycled(model->data);
  model->destroyInstances();
  models_.f_Delete(model->iId());
  if (const auto* object = std::get_if<Handle<Node>>(&model->origin); object && *object)
    (*object)->destroy();
}

// One instance or one model a sweep, so that nobody notices.
void ccResourceManager::sweep() {
  if (destroyOldInstance()) return;
  const auto& models = models_.f_GetAll();
  const auto unused = std::ranges::find_if(models, [this](const auto& m) { return isUnused(*m); });
  if (unused == models.end()) return;
  logInfo("强制回收 " + (*unused)->iId());
  release(std::shared_ptr(*unused));
}

bool ccResourceManager::destroyOldInstance() {
  for (const auto& model : models_.f_GetAll()) {
    const auto old = std::ranges::find_if(
        model->free, [this](const auto& free) { return isLongAgo(free.givenBackAt); });
    if (old == model->free.end()) continue;
    if (old->object) old->object->destroy();
    model->free.erase(old);
    return true;
  }
  return false;
}

bool ccResourceManager::isUnused(Model& model) const {
  if (model.inUse.empty()) return isLongAgo(model.lastUse);
  std::erase_if(model.inUse, [&](const Handle<Node>& object) {
    if (!object) return true;  // it has gone with its page, or with the scene
    if (object->parent() != &world().root()) return false;
    logInfo("错误资源，强制回收 " + model.iId());
    return true;
  });
  return false;
}

double ccResourceManager::now() const {
  return world().clock().realTime();
}

bool ccResourceManager::isLongAgo(double time) const {
  return static_cast<int>(now() - time) > kKeepSeconds;
}
