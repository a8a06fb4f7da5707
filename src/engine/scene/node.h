// A scene object: name, place, children and the components it carries.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/tracked.h"
#include "engine/core/vec.h"
#include "engine/scene/component.h"
#include "engine/scene/component_type.h"

namespace engine {

// Ends the names of copies, so that none equals the name of a page or of its original.
inline constexpr std::string_view kCopyMark = "(copy)";

// A parent owns its children; everybody else keeps a Handle<Node>. Looking something up that is
// not there gives none. Properties are methods of one name: x.name() reads, x.name(v) writes.
class Node final : public Tracked {
 public:
  // --- Identity ---
  const std::string& name() const { return name_; }
  void name(std::string name);
  const std::string& layer() const { return layer_; }
  void layer(std::string layer);  // with everything below it
  World& world() const { return *world_; }

  // --- Shown or not ---
  bool active() const { return active_; }  // its own flag
  void active(bool active);
  bool activeInScene() const { return shown_; }  // it and all above it, in the scene

  // --- Place, relative to the parent; y up, degrees ---
  Vec3 position() const { return position_; }
  void position(Vec3 position);
  Vec3 rotation() const { return rotation_; }  // (0, 180, 0) mirrors left and right
  void rotation(Vec3 degrees);
  Vec3 scale() const { return scale_; }
  void scale(Vec3 scale);
  void scale(float all) { scale({all, all, all}); }
  void resetPlace();  // no offset, no rotation, scale one
  Vec3 worldPosition() const;
  void worldPosition(Vec3 position);
  Vec3 toParent(Vec3 local) const;
  Vec3 toWorld(Vec3 local) const;
  Vec3 toLocal(Vec3 world) const;

  // --- Tree ---
  Handle<Node> parent() const;
  void parent(Node& parent, bool keepWorldPlace = false);
  bool isBelow(const Node& other) const;  // or the same
  int childCount() const { return static_cast<int>(children_.size()); }
  Handle<Node> child(int index) const;
  Handle<Node> child(std::string_view name) const;  // direct children only
  Handle<Node> find(std::string_view path) const;   // "Panel/Top/Name", below this one
  std::vector<Handle<Node>> children() const;
  int siblingIndex() const;
  void siblingIndex(int index);
  Handle<Node> addChild(std::string name);  // a new empty one

  // --- Components ---
  template <class T>
  T& add() {
    return static_cast<T&>(add(ComponentType::of<T>()));
  }
  template <class T>
  Handle<T> get() const;  // first of the kind on this object
  template <class T>
  std::vector<Handle<T>> all() const;  // every one of the kind on this object
  template <class T>
  bool has() const;  // T may also be an interface that is no component
  template <class T>
  T& getOrAdd() {
    const Handle<T> there = get<T>();
    return there ? *there : add<T>();
  }
  template <class T>
  Handle<T> getBelow(bool alsoInactive = true) const;  // on it or first below it, depth first
  template <class T>
  Handle<T> getAbove() const;  // on it or next above it
  template <class T>
  std::vector<Handle<T>> allBelow(bool alsoInactive = true) const;
  Component& add(const ComponentType& type);
  // All components that the name stands for; gives the last, or none, with an error line.
  Handle<Component> add(std::string_view typeName);

  // --- Copies and end ---
  // A deep copy under a parent: references between the copied objects point into the copy,
  // authored field values come along, creation hooks run. Without a name it gets one of its own.
  Handle<Node> copyTo(Node& parent, std::string name = {}) const;
  // Out of its parent and out of every look-up at once; the memory goes at the end of the turn.
  void destroy();
  void destroyAfter(double seconds);
  void destroyChildren();

 private:
  friend class Canvas;
  friend class World;
  friend class TemplateBuilder;
  friend class Component;
  friend class Turns;
  explicit Node(World& world, std::string name);
  ~Node() override;
  struct Deleter {
    void operator()(Node* node) const { delete node; }
  };
  using Owned = std::unique_ptr<Node, Deleter>;
  struct Copying {
    CopyMap map;
    std::vector<std::pair<const Component*, Component*>> components;
  };

  Component& attach(const ComponentType& type);           // without its hooks
  Owned shapeCopy(World& world, Copying& copying) const;  // objects and components, fields unset

  World* world_;
  Node* parent_ = nullptr;
  std::string name_;
  std::string layer_;
  Vec3 position_, rotation_, scale_{1, 1, 1};
  bool active_ = true;
  bool shown_ = false;
  std::vector<Owned> children_;
  std::vector<std::unique_ptr<Component>> components_;
  int canvasPlace_ = -1;  // where the canvas lists it; may be out of date
};

template <class T>
Handle<T> Node::get() const {
  for (const auto& component : components_)
    if (auto* found = dynamic_cast<T*>(component.get())) return found;
  return nullptr;
}

template <class T>
std::vector<Handle<T>> Node::all() const {
  std::vector<Handle<T>> found;
  for (const auto& component : components_)
    if (auto* one = dynamic_cast<T*>(component.get())) found.emplace_back(one);
  return found;
}

template <class T>
bool Node::has() const {
  for (const auto& component : components_)
    if (dynamic_cast<T*>(component.get())) return true;
  return false;
}

template <class T>
Handle<T> Node::getBelow(bool alsoInactive) const {
  if (!alsoInactive && !active_) return nullptr;
  if (Handle<T> found = get<T>()) return found;
  for (const Owned& child : children_)
    if (Handle<T> found = child->getBelow<T>(alsoInactive)) return found;
  return nullptr;
}

template <class T>
Handle<T> Node::getAbove() const {
  for (const Node* node = this; node; node = node->parent_)
    if (Handle<T> found = node->get<T>()) return found;
  return nullptr;
}

template <class T>
std::vector<Handle<T>> Node::allBelow(bool alsoInactive) const {
  std::vector<Handle<T>> all;
  if (!alsoInactive && !active_) return all;
  for (const auto& component : components_)
    if (auto* found = dynamic_cast<T*>(component.get())) all.emplace_back(found);
  for (const Owned& child : children_)
    for (Handle<T>& found : child->allBelow<T>(alsoInactive)) all.push_back(std::move(found));
  return all;
}

template <class T>
bool bindFieldTo(Handle<T>& field, Node& target) {
  if constexpr (std::is_same_v<T, Node>)
    field = &target;
  else
    field = target.get<T>();
  return static_cast<bool>(field);
}

}  // namespace engine
