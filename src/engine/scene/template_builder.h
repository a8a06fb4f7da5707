// Makes the prototype of a template: objects and components with their authored fields, hooks not
// run. Every use of the template is a copy of it.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/ui/widget.h"

namespace engine {

class Label;

class TemplateBuilder {
 public:
  explicit TemplateBuilder(World& world) : world_(world) {}

  // The prototype of a resource path; null, with a fault, when there is none.
  Node* prototype(std::string_view path);

 private:
  struct Place {  // where an attribute or element stands, for faults
    std::string path;
    int line;
  };
  using Params = std::vector<std::pair<std::string, std::string>>;
  struct Reference {  // a field whose objects are known when all is built
    Component* component;
    std::string field, names;
    Place place;
  };
  struct Follower {  // place and size that follow what is above, when that is complete
    std::optional<Pivot> at;
    std::optional<std::array<std::optional<float>, 2>> fit;  // none = its own
    Place place;
  };

  Node::Owned build(const TemplateElement& element, const std::string& path, const Params& params,
                    Node* above);
  Node::Owned include(const TemplateElement& element, const std::string& path, const Params& params,
                      Node* above);
  static Params params(const TemplateElement& element, const Params& outer);
  void furnish(Node& node, const TemplateElement& element, const std::string& path,
               const Params& params);
  void addComponents(Node& node, const std::string& typeName, const Place& place);
  void attribute(Node& node, const std::string& name, const std::string& value, const Place& place);
  bool componentField(Node& node, const std::string& name, const std::string& value,
                      const Place& place);
  void list(Node& node, const Place& place);
  void bind(Node& node, const std::string& fields, const Place& place);
  Handle<Label> caption(Node& node, const std::string& text);
  Follower& followerOf(const Node& node, const Place& place);
  void followSizes(Node& node);
  void resolve(Node& root);
  static Handle<Node> anywhereBelow(Node& node, std::string_view name);

  World& world_;
  std::map<std::string, Node::Owned, std::less<>> prototypes_;
  std::vector<Reference> references_;
  std::map<const Node*, Follower> followers_;
  std::vector<std::string> including_;  // paths being built, against circles
};

}  // namespace engine
