// All scene objects, the scenes they come from, and the turns that call their hooks.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/clock.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace engine {

class Canvas;
class TemplateBuilder;
class Turns;

// A scene being loaded. It stops at 0.9 until its activation is allowed; then, between two turns,
// the old scene's objects go and the new ones come. When there is no such scene, the old one stays.
class SceneLoad {
 public:
  float progress() const { return progress_; }
  bool done() const { return progress_ >= 1; }
  bool allowActivation = true;

 private:
  friend class World;
  std::string scene_;
  float progress_ = 0;
};

class World {
 public:
  World(Clock& clock, ComponentTypes& types, Templates& templates, Canvas& canvas);
  ~World();

  Clock& clock() { return clock_; }
  ComponentTypes& types() { return types_; }
  Templates& templates() { return templates_; }
  Canvas& canvas() { return canvas_; }

  // --- Objects ---
  Node& root() { return *root_; }                // objects of the current scene
  Handle<Node> addPersistent(std::string name);  // a new object that every scene change leaves
  void keepAcrossScenes(Node& node);
  std::vector<Handle<Node>> roots() const { return {root_.get(), kept_.get()}; }
  // Any object of any scene by name, active ones first.
  Handle<Node> find(std::string_view name) const;
  template <class T>
  Handle<T> findFirst() const {
    if (Handle<T> found = root_->getBelow<T>()) return found;
    return kept_->getBelow<T>();
  }
  template <class T>
  std::vector<Handle<T>> findAll() const {
    auto all = root_->allBelow<T>();
    for (auto& found : kept_->allBelow<T>()) all.push_back(std::move(found));
    return all;
  }
  // Copies the template of a resource path under a parent; none, with an error line, without one.
  Handle<Node> create(std::string_view templatePath, Node& parent, std::string name = {});

  // --- Scenes: templates below "Scenes/" ---
  std::shared_ptr<SceneLoad> loadScene(std::string name);
  const std::string& sceneName() const { return sceneName_; }

  // --- Turns, called by the application ---
  void step();   // fixed step: start hooks, step hooks
  void frame();  // start hooks, frame hooks, waits and routines; then scene changes and the dead
  void quit();   // quit hooks

 private:
  friend class Canvas;
  friend class Component;
  friend class Node;
  friend class Turns;
  void advanceSceneLoad();

  Clock& clock_;
  ComponentTypes& types_;
  Templates& templates_;
  Canvas& canvas_;
  std::unique_ptr<Turns> turns_;
  std::unique_ptr<TemplateBuilder> builder_;
  Node::Owned root_;
  Node::Owned kept_;
  std::string sceneName_;
  std::shared_ptr<SceneLoad> loading_;
};

}  // namespace engine
