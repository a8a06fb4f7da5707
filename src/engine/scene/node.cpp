/*
 * Keeps the tree of scene objects, in which each node owns its children and components. Places are
 * stored relative to the parent, and world places are worked out on demand along the chain of
 * parents. A change is made in the tree first and then reported to the world's turns as moved,
 * reordered or shown. Copying builds the whole shape before it fills in fields, so that references
 * can be turned towards the copies.
 */
#include "engine/scene/node.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/turns.h"
#include "engine/scene/world.h"

namespace engine {

namespace {

constexpr float kDegree = 0.017453292519943295F;

// Rotates by z, then mirrors as turning about x and y does on a flat screen.
Vec3 rotated(Vec3 p, Vec3 degrees) {
  if (degrees == Vec3{}) return p;
  const float z = degrees.z * kDegree;
  const float x = p.x * std::cos(z) - p.y * std::sin(z);
  const float y = p.x * std::sin(z) + p.y * std::cos(z);
  // Of a turn about x or y only the cosine counts: about y, 180 degrees make x = 10 into -10, and
  // 60 degrees make it 5. z passes through unchanged.
  return {x * std::cos(degrees.y * kDegree), y * std::cos(degrees.x * kDegree), p.z};
}

// Undoes rotated() in reverse order: the factors from x and y are divided out first, then the turn
// about z is taken back.
Vec3 unrotated(Vec3 p, Vec3 degrees) {
  if (degrees == Vec3{}) return p;
  const float flipX = std::cos(degrees.y * kDegree);
  const float flipY = std::cos(degrees.x * kDegree);
  const Vec3 flat{flipX == 0 ? 0 : p.x / flipX, flipY == 0 ? 0 : p.y / flipY, p.z};
  return rotated(flat, {0, 0, -degrees.z});
}

}  // namespace

Node::Node(World& world, std::string name) : world_(&world), name_(std::move(name)) {}

Node::~Node() {
  // Members are destroyed after this body, so all components have expired before the first of them
  // is freed.
  for (const auto& component : components_) component->expire();
}

void Node::name(std::string name) {
  name_ = std::move(name);
}

void Node::layer(std::string layer) {
  // The children take their copies first, because the string is moved away afterwards.
  for (const Owned& child : children_) child->layer(layer);
  layer_ = std::move(layer);
}

void Node::active(bool active) {
  if (active_ == active) return;
  active_ = active;
  // Only the node's own flag has changed so far; activeInScene() reads shown_, which is not set
  // here.
  world_->turns_->updateShown(*this);
}

void Node::position(Vec3 position) {
  if (position_ == position) return;
  position_ = position;
  world_->turns_->moved(*this);
}

void Node::rotation(Vec3 degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  world_->turns_->moved(*this);
}

void Node::scale(Vec3 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  world_->turns_->moved(*this);
}

void Node::resetPlace() {
  position({});
  rotation({});
  scale(1);
}

// Scale, then rotation, then offset. With scale 2, 90 degrees about z and position (100, 0), the
// point (10, 0) becomes (20, 0), (0, 20) and at last (100, 20).
Vec3 Node::toParent(Vec3 local) const {
  const Vec3 scaled{local.x * scale_.x, local.y * scale_.y, local.z * scale_.z};
  return rotated(scaled, rotation_) + position_;
}

Vec3 Node::toWorld(Vec3 local) const {
  for (const Node* node = this; node; node = node->parent_) local = node->toParent(local);
  return local;
}

// Recursion reaches the root first; on the way back each level takes off its offset, rotation and
// scale, the reverse of toParent(). An axis scaled to 0 gives 0, since its original value cannot
// be recovered.
Vec3 Node::toLocal(Vec3 world) const {
  const Vec3 here = parent_ ? parent_->toLocal(world) : world;
  const Vec3 p = unrotated(here - position_, rotation_);
  const auto divided = [](float value, float by) { return by == 0 ? 0 : value / by; };
  return {divided(p.x, scale_.x), divided(p.y, scale_.y), divided(p.z, scale_.z)};
}

Vec3 Node::worldPosition() const {
  return toWorld({});
}

void Node::worldPosition(Vec3 position) {
  this->position(parent_ ? parent_->toLocal(position) : position);
}

Handle<Node> Node::parent() const {
  return parent_;
}

bool Node::isBelow(const Node& other) const {
  const Node* node = this;
  while (node && node != &other) node = node->parent_;
  return node != nullptr;
}

void Node::parent(Node& parent, bool keepWorldPlace) {
  // isBelow() also counts the node itself, so it cannot become its own parent. A cycle would keep
  // loops along parent_, such as toWorld(), from ending.
  if (parent.isBelow(*this)) throw std::logic_error("对象不能放到自己下面：" + name_);
  // A node without a parent has no owner in the tree to take it from, so it stays where it is.
  if (parent_ == &parent || !parent_) return;
  // Has to be read before parent_ changes. Only the position can be kept this way; rotation and
  // scale stay relative to the new parent.
  const Vec3 world = worldPosition();
  auto& siblings = parent_->children_;
  const auto self = std::ranges::find(siblings, this, &Owned::get);
  // Ownership is taken out before the erase, which would otherwise delete this node.
  Owned owned = std::move(*self);
  siblings.erase(self);
  parent_ = &parent;
  parent.children_.push_back(std::move(owned));
  if (keepWorldPlace) worldPosition(world);
  world_->turns_->reordered();
  // Needed even if position_ is unchanged, since the new parent alone can shift the place in the
  // world.
  world_->turns_->moved(*this);
  world_->turns_->updateShown(*this);
}

Handle<Node> Node::child(int index) const {
  return index >= 0 && index < childCount() ? children_[index].get() : nullptr;
}

Handle<Node> Node::child(std::string_view name) const {
  const auto found = std::ranges::find(children_, name, &Node::name_);
  return found == children_.end() ? nullptr : found->get();
}

// Names may repeat among siblings, so a dead end below one match goes on to the next: with two
// children "A", "A/B" is found even if only the second has a "B".
Handle<Node> Node::find(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const Owned& child : children_) {
    if (child->name_ != first) continue;
    if (slash == std::string_view::npos) return child.get();
    if (const Handle<Node> found = child->find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

std::vector<Handle<Node>> Node::children() const {
  std::vector<Handle<Node>> all;
  all.reserve(children_.size());
  for (const Owned& child : children_) all.emplace_back(child.get());
  return all;
}

int Node::siblingIndex() const {
  if (!parent_) return 0;
  const auto& siblings = parent_->children_;
  return static_cast<int>(std::ranges::find(siblings, this, &Owned::get) - siblings.begin());
}

void Node::siblingIndex(int index) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  const int from = siblingIndex();
  const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  const auto first = siblings.begin();
  // Moves one entry and shifts those between. In A B C D, 0 to 2 gives B C A D, and 3 to 1 gives A
  // D B C. Indexes out of range were clamped to the ends.
  if (from < to) std::rotate(first + from, first + from + 1, first + to + 1);
  if (from > to) std::rotate(first + to, first + from, first + from + 1);
  if (from != to) world_->turns_->reordered();
}

Handle<Node> Node::addChild(std::string name) {
  Owned made(new Node(*world_, std::move(name)));
  Node& child = *made;
  child.parent_ = this;
  child.layer_ = layer_;
  children_.push_back(std::move(made));
  world_->turns_->reordered();
  world_->turns_->updateShown(child);
  return &child;
}

// attach() sets the node and type before create() is called, so the component can already reach
// its object there.
Component& Node::add(const ComponentType& type) {
  Component& made = attach(type);
  world_->turns_->create(made);
  world_->turns_->updateShown(*this);
  return made;
}

// An unknown name logs an error, a known one with an empty list does not; both give none.
Handle<Component> Node::add(std::string_view typeName) {
  const auto* types = world_->types().find(typeName);
  if (!types) logError("没有这种组件：" + std::string(typeName));
  Handle<Component> last;
  if (types)
    for (const ComponentType* type : *types) last = &add(*type);
  return last;
}

// The reference stays good when components_ grows, because the vector moves the pointers and not
// the components.
Component& Node::attach(const ComponentType& type) {
  std::unique_ptr<Component> made = type.make();
  made->node_ = this;
  made->type_ = &type;
  components_.push_back(std::move(made));
  return *components_.back();
}

Handle<Node> Node::copyTo(Node& parent, std::string name) const {
  Copying copying;
  Owned copy = shapeCopy(parent.world(), copying);
  // Starts only when the whole copy exists, as a field may refer to something further down the
  // tree. References to objects outside the copied tree are not in the map and keep their target.
  for (const auto& [from, to] : copying.components) {
    from->type_->copyFields(*from, *to, copying.map);
    if (const auto* lister = dynamic_cast<const ListedObjects*>(from))
      dynamic_cast<ListedObjects&>(*to).listed = copiedField(lister->listed, copying.map);
  }
  // Only the top node is renamed: "Shop" becomes "Shop(copy)", while paths below it stay the same.
  if (name.empty())
    copy->name_ += kCopyMark;
  else
    copy->name_ = std::move(name);
  return &world_->turns_->settle(std::move(copy), parent);
}

// Fills the map with nodes and components alike, since a reference can point to either. Runs no
// hooks and reports nothing to the turns; the topmost copy still has no parent when it is
// returned.
Node::Owned Node::shapeCopy(World& world, Copying& copying) const {
  Owned copy(new Node(world, name_));
  copying.map.emplace(this, copy.get());
  copy->layer_ = layer_;
  copy->position_ = position_;
  copy->rotation_ = rotation_;
  copy->scale_ = scale_;
  copy->active_ = active_;
  copy->children_.reserve(children_.size());
  copy->components_.reserve(components_.size());
  for (const auto& component : components_) {
    Component& made = copy->attach(*component->type_);
    copying.map.emplace(component.get(), &made);
    copying.components.emplace_back(component.get(), &made);
  }
  for (const Owned& child : children_) {
    copy->children_.push_back(child->shapeCopy(world, copying));
    copy->children_.back()->parent_ = copy.get();
  }
  return copy;
}

void Node::destroy() {
  world_->turns_->destroy(*this);
}

void Node::destroyAfter(double seconds) {
  world_->turns_->wait({.owner = this, .due = seconds, .call = {this, [this] { destroy(); }}});
}

// Ends because destroy() takes a node out of its parent at once; children go from last to first.
void Node::destroyChildren() {
  while (!children_.empty()) children_.back()->destroy();
}

}  // namespace engine
