// Page, scene and item templates: text files below assets/, one per resource path.
//
//   <page class="ShopPage">              the root; class= names its component
//     <node name="Panel">
//       <label id="Title" pos="0 400" size="600 60" font="40" text="商店"/>
//       <button id="BtnClose" sprite="Btn_Close" pos="880 480"/>
//       <button id="BtnBuy" sprite="Btn_Yellow" size="220 80" caption="购买" font="32"/>
//       <include path="UI/Common/Window" pos="0 20" param:title="商店"/>
//       <node id="ShopItem" class="ShopItem" hidden="true">
//         <label name="Name" field="mName"/>      binds the field mName of the ShopItem above it
//       </node>
//     </node>
//   </page>
//
// An element is an object with the components that its tag stands for (ui/types.cpp has the list);
// "node" has none; class= adds others, such as "solid", which lets no touch through. These
// attributes are the object's:
//   name, pos, rot, scale, layer, hidden
//   at       the edge or corner of the widget or scroll view above it that pos counts from: "top"
//   fit      makes it as large as that one and so much larger: "-40 0"; with its own width: "own 0"
//   id       its name, and it is listed with the page, item or tab (ListedObjects) it stands in
//   field    binds it to the field of that name of the nearest component above that has one
//   caption  puts a label of the object's size on it; attributes that only a label has go there
// All others are authored fields of its components. A field that refers to objects takes their
// names, separated by blanks: <toggle shown="TabHeroes TabGoods"/>. The nearest of a name counts.
// <include> places the root of another template; its attributes and children add to that root, and
// each param:X replaces "$X" in the attributes of the included text. What is not given has the
// value of the param:X on the root of that text.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/tracked.h"

namespace engine {

class Node;

// Base of page, item and tab components: they get the objects with an id that stand in them, in the
// template's order, before their creation hook.
struct ListedObjects {
  virtual ~ListedObjects() = default;
  std::vector<Handle<Node>> listed;
};

// One place of a template where something is wrong, for the test that opens them all.
struct TemplateFault {
  std::string path;
  int line = 0;
  std::string what;
};

// One element as it stands in the text.
struct TemplateElement {
  std::string tag;
  int line = 0;
  std::vector<std::pair<std::string, std::string>> attributes;
  std::vector<TemplateElement> children;
  const std::string* attribute(std::string_view name) const;
};

class Templates {
 public:
  // Folders that hold templates, searched in order.
  explicit Templates(std::vector<std::string> folders);
  ~Templates();

  bool has(std::string_view path) const;
  std::vector<std::string> all() const;  // every resource path
  // The root element, read on first use; null, with a fault, when there is no sound text.
  const TemplateElement* load(std::string_view path);
  void add(std::string path, std::string_view text);  // from a downloaded bundle

  void fault(std::string_view path, int line, std::string what);  // also an error line
  const std::vector<TemplateFault>& faults() const { return faults_; }

 private:
  std::vector<std::string> folders_;
  std::map<std::string, std::unique_ptr<TemplateElement>, std::less<>> roots_;
  std::vector<TemplateFault> faults_;
};

}  // namespace engine
