/*
 * Turns a template's element tree into a tree of nodes with components, one prototype per path.
 * Building runs top down: a node gets the components of its tag, then those of its class, then its
 * attributes and at last its children, so a child can look up at what its ancestors already have.
 * Whatever depends on sizes or on objects elsewhere is noted in followers_ and references_ and
 * worked off once the whole tree stands. An include builds the root of another template in its
 * place and then furnishes that node a second time from the including element.
 */
#include "engine/scene/template_builder.h"

#include <algorithm>

#include "engine/core/words.h"
#include "engine/scene/world.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

namespace engine {

namespace {

constexpr std::string_view kInclude = "include";
constexpr std::string_view kParam = "param:";
constexpr char kParamSign = '$';
constexpr std::string_view kOwnSize = "own";
constexpr const char* kCaptionName = "Label";
constexpr float kCaptionShare = 0.88F;  // of the width that it is written on

bool isNameCharacter(char c) {
  return std::isalnum(static_cast<unsigned char>(c)) != 0;
}

// A name runs over the letters and digits behind the sign, so "$title2" asks for title2 and not
// for title. The first param of a name wins, and an unknown one leaves the text as it is.
std::string replaced(std::string value,
                     const std::vector<std::pair<std::string, std::string>>& params) {
  for (std::size_t at = 0; (at = value.find(kParamSign, at)) != std::string::npos;) {
    const auto end = std::find_if_not(value.begin() + at + 1, value.end(), isNameCharacter);
    const std::string name(value.begin() + at + 1, end);
    const auto param = std::ranges::find(params, name, &std::pair<std::string, std::string>::first);
    if (param != params.end()) value.replace(at, name.size() + 1, param->second);
    // Goes on behind the inserted text, so a "$" that came in with a value is not replaced again.
    at += param == params.end() ? 1 : param->second.size();
  }
  return value;
}

// What a part is placed and sized by.
std::optional<Rect> areaOf(const Node& node) {
  if (const Handle<Widget> widget = node.get<Widget>()) return widget->localRect();
  const Handle<Panel> panel = node.get<Panel>();
  return panel && panel->clips() ? std::optional(panel->clipRect()) : std::nullopt;
}

// "-40 0", "own 0"
bool fitFromText(std::array<std::optional<float>, 2>& fit, std::string_view text) {
  for (std::optional<float>& side : fit)
    if (const std::string_view word = takeWord(text);
        word != kOwnSize && !fieldFromText(side.emplace(), word))
      return false;
  return true;
}

void fitInto(Node& node, Rect above, const std::array<std::optional<float>, 2>& fit) {
  const auto fitted = [&](Vec2 own) {
    // With "-40 0" below an area of 600 by 400 the size becomes 560 by 400; an empty side keeps
    // the node's own measure.
    return Vec2{fit[0] ? above.width() + *fit[0] : own.x,
                fit[1] ? above.height() + *fit[1] : own.y};
  };
  if (const Handle<Widget> widget = node.get<Widget>())
    widget->size(fitted(widget->size()));
  else if (const Handle<Panel> panel = node.get<Panel>())
    panel->clipSize(fitted(panel->clipSize()));
}

}  // namespace

Node* TemplateBuilder::prototype(std::string_view path) {
  if (const auto found = prototypes_.find(path); found != prototypes_.end())
    return found->second.get();
  const TemplateElement* root = world_.templates().load(path);
  if (!root) return nullptr;
  including_ = {std::string(path)};
  Node::Owned made = build(*root, std::string(path), params(*root, {}), nullptr);
  if (!made) return nullptr;
  resolve(*made);
  return prototypes_.emplace(path, std::move(made)).first->second.get();
}

Node::Owned TemplateBuilder::build(const TemplateElement& element, const std::string& path,
                                   const Params& params, Node* above) {
  if (element.tag == kInclude) return include(element, path, params, above);
  Node::Owned made(new Node(world_, element.tag));
  // Set before anything is furnished, since ids and fields climb through the parent. The layer is
  // copied first too, so that a layer attribute can replace it.
  made->parent_ = above;
  if (above) made->layer_ = above->layer_;
  addComponents(*made, element.tag, {path, element.line});
  furnish(*made, element, path, params);
  return made;
}

Node::Owned TemplateBuilder::include(const TemplateElement& element, const std::string& path,
                                     const Params& params, Node* above) {
  const std::string* from = element.attribute("path");
  const std::string included = from ? replaced(*from, params) : "";
  if (std::ranges::find(including_, included) != including_.end()) {
    world_.templates().fault(path, element.line, "模板包含了自己：" + included);
    return nullptr;
  }
  const TemplateElement* root = world_.templates().load(included);
  if (!root) return nullptr;
  // The first of a name counts: given ones stand before the template's own.
  Params inner = this->params(element, params);
  std::ranges::move(this->params(*root, {}), std::back_inserter(inner));
  including_.push_back(included);
  Node::Owned made = build(*root, included, inner, above);
  // Popped before the include is furnished: its children belong to the including text and may use
  // the same template again without being a circle.
  including_.pop_back();
  // Comes second, so the include's attributes replace what the root set, and "$" in them is looked
  // up in the outer params.
  if (made) furnish(*made, element, path, params);
  return made;
}

TemplateBuilder::Params TemplateBuilder::params(const TemplateElement& element,
                                                const Params& outer) {
  Params given;
  for (const auto& [name, value] : element.attributes)
    if (name.starts_with(kParam))
      given.emplace_back(name.substr(kParam.size()), replaced(value, outer));
  return given;
}

void TemplateBuilder::furnish(Node& node, const TemplateElement& element, const std::string& path,
                              const Params& params) {
  const Place place{path, element.line};
  // The class first: attributes may be its fields, and children bind to them.
  if (const std::string* type = element.attribute("class"))
    for (const std::string& name : words(replaced(*type, params))) addComponents(node, name, place);
  const std::string* text = element.attribute("caption");
  // The label has to exist before the attributes are read, because those that the node's
  // components do not know go to it.
  const Handle<Label> label = text ? caption(node, replaced(*text, params)) : nullptr;
  const bool included = element.tag == kInclude;
  for (const auto& [name, value] : element.attributes) {
    const bool ofInclude = (included && name == "path") || name.starts_with(kParam);
    if (name != "class" && name != "caption" && !ofInclude)
      attribute(node, name, replaced(value, params), place);
  }
  // Waits for the attributes, which may set the width: 220 by 80 gives a label of 193.6 by 80.
  if (const Handle<Widget> widget = node.get<Widget>(); label && widget)
    label->size({widget->width() * kCaptionShare, widget->height()});
  for (const TemplateElement& child : element.children)
    if (Node::Owned made = build(child, path, params, &node))
      node.children_.push_back(std::move(made));
}

void TemplateBuilder::addComponents(Node& node, const std::string& typeName, const Place& place) {
  const auto* types = world_.types().find(typeName);
  if (!types) return world_.templates().fault(place.path, place.line, "没有这种组件：" + typeName);
  for (const ComponentType* type : *types) node.attach(*type);
}

void TemplateBuilder::attribute(Node& node, const std::string& name, const std::string& value,
                                const Place& place) {
  bool fine = true;
  if (name == "id") {
    // An empty id, such as one left by an empty param, keeps the name and is not listed.
    if (value.empty()) return;
    node.name_ = value;
    list(node, place);
  } else if (name == "name") {
    node.name_ = value;
  } else if (name == "hidden") {
    bool hidden = false;
    fine = fieldFromText(hidden, value);
    node.active_ = !hidden;
  } else if (name == "layer") {
    node.layer_ = value;
  } else if (name == "pos") {
    fine = fieldFromText(node.position_, value);
  } else if (name == "at") {
    // The area above may still change its size, so at and fit are noted here and applied in
    // followSizes.
    fine = fieldFromText(followerOf(node, place).at.emplace(), value);
  } else if (name == "fit") {
    fine = fitFromText(followerOf(node, place).fit.emplace(), value);
  } else if (name == "rot") {
    fine = fieldFromText(node.rotation_, value);
  } else if (name == "scale") {
    float all = 1;
    if (fieldFromText(all, value))
      node.scale_ = {all, all, all};
    else
      fine = fieldFromText(node.scale_, value);
  } else if (name == "field") {
    bind(node, value, place);
  } else if (!componentField(node, name, value, place)) {
    // The caption label is the second choice: font="32" on a button with a caption lands here if
    // no component of the button has such a field.
    const Handle<Node> label = node.child(kCaptionName);
    fine = label && componentField(*label, name, value, place);
  }
  if (!fine)
    world_.templates().fault(place.path, place.line, "属性无效：" + name + "=\"" + value + "\"");
}

bool TemplateBuilder::componentField(Node& node, const std::string& name, const std::string& value,
                                     const Place& place) {
  // The last component is the most special one.
  for (auto component = node.components_.rbegin(); component != node.components_.rend();
       ++component) {
    const ComponentType& type = *(*component)->type_;
    if (!type.hasField(name)) continue;
    // The names are kept until resolve, as the objects may not exist yet. The attribute counts as
    // fine for now; a name that is not found gets its fault there.
    if (type.refersToObjects(name)) references_.push_back({component->get(), name, value, place});
    return type.refersToObjects(name) || type.readField(**component, name, value);
  }
  return false;
}

void TemplateBuilder::list(Node& node, const Place& place) {
  // Starts at the parent, so a tab with an id is listed in the page around it and not in itself.
  // Attributes are read before children, which puts a parent ahead of its children in the list.
  // Without a lister above, nothing happens.
  for (Node* above = node.parent_; above; above = above->parent_)
    for (const auto& component : above->components_)
      if (auto* lister = dynamic_cast<ListedObjects*>(component.get())) {
        const auto same = [&](const Handle<Node>& other) { return other->name() == node.name(); };
        if (std::ranges::any_of(lister->listed, same))
          world_.templates().fault(place.path, place.line, "编号重复：" + node.name());
        lister->listed.emplace_back(&node);
        return;
      }
}

void TemplateBuilder::bind(Node& node, const std::string& fields, const Place& place) {
  for (const std::string& field : words(fields)) {
    bool bound = false;
    // Climbs until one component takes the field. With several names the same node is bound to
    // several fields, each by its own climb; the node's own components are not asked.
    for (Node* above = node.parent_; above && !bound; above = above->parent_)
      for (const auto& component : above->components_)
        bound = bound || component->type_->bindField(*component, field, node);
    if (!bound) world_.templates().fault(place.path, place.line, "上层没有这个字段：" + field);
  }
}

Handle<Label> TemplateBuilder::caption(Node& node, const std::string& text) {
  // An included root may have one already; it gets the new text.
  if (const Handle<Node> there = node.child(kCaptionName)) {
    const Handle<Label> label = there->get<Label>();
    if (label) label->text(text);
    return label;
  }
  Node::Owned made(new Node(world_, kCaptionName));
  made->parent_ = &node;
  made->layer_ = node.layer_;
  auto& label = static_cast<Label&>(made->attach(ComponentType::of<Label>()));
  label.text(text);
  node.children_.push_back(std::move(made));
  return &label;
}

TemplateBuilder::Follower& TemplateBuilder::followerOf(const Node& node, const Place& place) {
  return followers_.try_emplace(&node, Follower{{}, {}, place}).first->second;
}

// Sizes a node before visiting its children, so a child that fits sees the new size of what is
// above it. Without a widget or clipping panel above, as for the root of a prototype, there is a
// fault and the walk goes no deeper there.
void TemplateBuilder::followSizes(Node& node) {
  if (const auto found = followers_.find(&node); found != followers_.end()) {
    const auto& [at, fit, place] = found->second;
    const std::optional<Rect> above = node.parent_ ? areaOf(*node.parent_) : std::nullopt;
    if (!above)
      return world_.templates().fault(place.path, place.line, "上层没有大小，不能用 at 和 fit");
    if (fit) fitInto(node, *above, *fit);
    if (at) {
      const Vec2 share = pivotShare(*at);
      // pos becomes an offset from that point: in an area with left -300, bottom -200 and 600 by
      // 400, a share of (0.5, 1) adds (0, 200).
      node.position_ = node.position_ + Vec3(above->left + above->width() * share.x,
                                             above->bottom + above->height() * share.y);
    }
  }
  for (const Node::Owned& child : node.children_) followSizes(*child);
}

void TemplateBuilder::resolve(Node& root) {
  followSizes(root);
  // The keys are addresses of this tree's nodes and mean nothing for the next prototype.
  followers_.clear();
  for (const Reference& reference : std::exchange(references_, {}))
    for (const std::string& name : words(reference.names)) {
      // The nearest one: an included text has the same names each time.
      Handle<Node> target = root.name() == name ? &root : nullptr;
      // The root is tried before the climb because anywhereBelow does not match the node it starts
      // from. The climb searches below the component's own node, then below its parent, and so on
      // up.
      for (Node* near = &reference.component->node(); near && !target; near = near->parent_)
        target = anywhereBelow(*near, name);
      if (!target ||
          !reference.component->type_->bindField(*reference.component, reference.field, *target))
        world_.templates().fault(reference.place.path, reference.place.line,
                                 "找不到引用的对象：" + name);
    }
}

// The node's own children come first; after that the first subtree in child order that has the
// name wins, however deep it lies there.
Handle<Node> TemplateBuilder::anywhereBelow(Node& node, std::string_view name) {
  if (const Handle<Node> found = node.child(name)) return found;
  for (const Node::Owned& child : node.children_)
    if (const Handle<Node> found = anywhereBelow(*child, name)) return found;
  return nullptr;
}

}  // namespace engine
