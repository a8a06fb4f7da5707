// Page, scene and item templates: text files below assets/, one per resource path.
//
//   <page class="ShopPage">              the root; class= names its component
//     <node name="Panel">
//       <label id="Title" pos="0 400" size="600 60" font="40" text="商店"/>
//       <button id="BtnClose" sprite="Btn_Close" pos="880 480"/>
//       <include path="UI/Common/WindowFrame" title="商店"/>
//       <node id="ShopItem" class="ShopItem" hidden="true">
//         <label name="Name" field="mName"/>      binds the field mName of the ShopItem above it
//       </node>
//     </node>
//   </page>
//
// An element is an object with the component that its tag names (label, sprite, texture, button,
// toggle, slider, input, panel, scroll, grid, table, figure, effect, touch, tween...; "node" has
// none); class= adds another. id= also puts it into the list of the page it stands in. pos, rot,
// scale, hidden, layer and name are the object's; all other attributes are authored fields of its
// components. <include> places another template; its name=, id=, pos= and so on hold for its root,
// and what stands inside the include is added below that root. "param:X" attributes of the include
// replace "$X" in the included text's attributes.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/tracked.h"

namespace engine {

class Node;
class ComponentTypes;

// Implemented by a page's component: gets every object that has an id, in the template's order.
class ListedObjects {
 public:
  virtual ~ListedObjects() = default;
  virtual void listObject(Handle<Node> object) = 0;
};

// One place of a template where something is wrong, for the test that opens them all.
struct TemplateFault {
  std::string path;
  int line = 0;
  std::string what;
};

class Templates {
 public:
  // Folders that hold templates, searched in order; bundles add theirs.
  explicit Templates(std::vector<std::string> folders);
  ~Templates();

  bool has(std::string_view path) const;
  std::vector<std::string> all() const;  // every resource path
  // Reads the file when it is not read yet; faults go to the log and into faults().
  const struct TemplateText* load(std::string_view path);
  void forget(std::string_view path);
  void forgetAll();
  const std::vector<TemplateFault>& faults() const { return faults_; }

 private:
  friend class TemplateBuilder;
  std::vector<std::string> folders_;
  std::map<std::string, std::unique_ptr<TemplateText>, std::less<>> texts_;
  std::vector<TemplateFault> faults_;
};

}  // namespace engine
