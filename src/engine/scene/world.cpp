/*
 * Holds the scene objects under two roots, one emptied at a scene change and one that outlives it.
 * The application drives it through step, frame and quit, which pass the work on to the turns
 * object. A scene load is merely noted when asked for; frame carries it out in stages after the
 * frame turn, so the objects are not swapped in the middle of it.
 */
#include "engine/scene/world.h"

#include "engine/draw/canvas.h"
#include "engine/scene/template_builder.h"
#include "engine/scene/turns.h"

namespace engine {

namespace {

constexpr const char* kSceneFolder = "Scenes/";
constexpr float kReadyToActivate = 0.9F;

// Goes depth first, a node before its own children. A node with the right name but the wrong state
// is still searched below.
Handle<Node> findActiveFirst(const Node& below, std::string_view name, bool active) {
  for (const Handle<Node>& child : below.children()) {
    if (child->name() == name && child->activeInScene() == active) return child;
    if (const Handle<Node> found = findActiveFirst(*child, name, active)) return found;
  }
  return nullptr;
}

}  // namespace

World::World(Clock& clock, ComponentTypes& types, Templates& templates, Canvas& canvas)
    : clock_(clock),
      types_(types),
      templates_(templates),
      canvas_(canvas),
      turns_(std::make_unique<Turns>(*this, canvas)),
      builder_(std::make_unique<TemplateBuilder>(*this)),
      root_(new Node(*this, "scene")),
      kept_(new Node(*this, "kept")) {
  // Needs both roots, which are built after turns_, so it cannot happen earlier than here.
  turns_->updateShown(*root_);
  turns_->updateShown(*kept_);
  canvas_.show(this);
}

World::~World() {
  root_->destroyChildren();
  kept_->destroyChildren();
  turns_->buryDead();
  canvas_.show(nullptr);
}

Handle<Node> World::addPersistent(std::string name) {
  return kept_->addChild(std::move(name));
}

void World::keepAcrossScenes(Node& node) {
  node.parent(*kept_, true);
}

// The state is the outer loop, so an active kept object wins over an inactive one of the current
// scene.
Handle<Node> World::find(std::string_view name) const {
  for (const bool active : {true, false})
    for (const Node* below : {root_.get(), kept_.get()})
      if (const Handle<Node> found = findActiveFirst(*below, name, active)) return found;
  return nullptr;
}

Handle<Node> World::create(std::string_view templatePath, Node& parent, std::string name) {
  const Node* prototype = builder_->prototype(templatePath);
  return prototype ? prototype->copyTo(parent, std::move(name)) : nullptr;
}

std::shared_ptr<SceneLoad> World::loadScene(std::string name) {
  // A second call before the first load is through replaces it; from then on the newer one is
  // advanced.
  loading_ = std::make_shared<SceneLoad>();
  loading_->scene_ = std::move(name);
  return loading_;
}

void World::step() {
  turns_->step();
}

void World::frame() {
  turns_->frame();
  advanceSceneLoad();
  turns_->startNewcomers();  // nobody sees them before
  turns_->buryDead();
}

void World::quit() {
  turns_->quit(*root_);
  turns_->quit(*kept_);
}

void World::advanceSceneLoad() {
  if (!loading_) return;
  // Keeps the load alive after loading_ is cleared, even if the caller has dropped its own
  // pointer.
  const std::shared_ptr<SceneLoad> load = loading_;
  if (load->progress_ < kReadyToActivate) {
    const bool exists = builder_->prototype(kSceneFolder + load->scene_);
    // A missing scene jumps to 1, so whoever waits for done() goes on, while the objects and
    // sceneName_ stay as they were.
    load->progress_ = exists ? kReadyToActivate : 1;
    if (!exists) loading_ = nullptr;
    return;
  }
  // Reached at the earliest one frame after the template was found, since that stage returns at
  // 0.9.
  if (!load->allowActivation) return;
  loading_ = nullptr;
  sceneName_ = load->scene_;
  canvas_.comesWhole(Canvas::kForAScene);
  root_->destroyChildren();
  create(kSceneFolder + load->scene_, *root_);
  load->progress_ = 1;
}

}  // namespace engine
