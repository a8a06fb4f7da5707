// What the engine knows of a component type: how to make it, which hooks it has, and how its
// authored fields are read from a template and copied.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/fields.h"
#include "engine/scene/component.h"
#include "engine/scene/field_text.h"

namespace engine {

class Panel;
class Widget;

class ComponentType {
 public:
  // The type of T, made on first use.
  template <class T>
  static const ComponentType& of();

  const std::string& name() const { return name_; }
  std::unique_ptr<Component> make() const { return make_(); }

  // Sets one authored field from its text in a template; false when there is no such field.
  bool readField(Component& to, std::string_view field, std::string_view text) const {
    return readField_(to, field, text);
  }
  // Copies all authored fields; references are looked up in the map of copied objects.
  void copyFields(const Component& from, Component& to, const CopyMap& copies) const {
    copyFields_(from, to, copies);
  }
  // Binds a reference field to an object, or to its component of the field's kind.
  bool bindField(Component& to, std::string_view field, Node& target) const {
    return bindField_(to, field, target);
  }
  bool hasField(std::string_view field) const { return hasField_(field); }
  bool refersToObjects(std::string_view field) const { return refersToObjects_(field); }

  bool hasFrame = false, hasStep = false;
  bool isWidget = false, isPanel = false;  // the canvas looks for these

 private:
  std::string name_;
  std::unique_ptr<Component> (*make_)() = nullptr;
  bool (*readField_)(Component&, std::string_view, std::string_view) = nullptr;
  void (*copyFields_)(const Component&, Component&, const CopyMap&) = nullptr;
  bool (*bindField_)(Component&, std::string_view, Node&) = nullptr;
  bool (*hasField_)(std::string_view) = nullptr;
  bool (*refersToObjects_)(std::string_view) = nullptr;
};

// Component types by the name that templates use: one type, or several for a tag that stands for
// them all. Each folder fills it with one plain function:
//   void registerShopTypes(ComponentTypes& types) { types.add<ShopPage>("ShopPage"); }
class ComponentTypes {
 public:
  template <class... T>
  void add(std::string name) {
    byName_.insert_or_assign(std::move(name),
                             std::vector<const ComponentType*>{&ComponentType::of<T>()...});
  }
  // Empty list = an object without components; null = unknown.
  const std::vector<const ComponentType*>* find(std::string_view name) const;

 private:
  std::map<std::string, std::vector<const ComponentType*>, std::less<>> byName_;
};

template <class T>
const ComponentType& ComponentType::of() {
  static const ComponentType type = [] {
    ComponentType t;
    t.name_ = typeName(typeid(T));
    t.make_ = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    // A hook that nobody overrides still has the base's type.
    t.hasFrame = !std::is_same_v<decltype(&T::onFrame), void (Component::*)()>;
    t.hasStep = !std::is_same_v<decltype(&T::onStep), void (Component::*)()>;
    t.isWidget = std::is_base_of_v<Widget, T>;
    t.isPanel = std::is_base_of_v<Panel, T>;
    t.readField_ = [](Component& to, std::string_view field, std::string_view text) {
      bool found = false;
      if constexpr (HasFields<T>)
        forEachField(static_cast<T&>(to), [&](std::string_view name, auto& value) {
          if (name == field) found = fieldFromText(value, text);
        });
      return found;
    };
    t.copyFields_ = [](const Component& from, Component& to, const CopyMap& copies) {
      if constexpr (HasFields<T>)
        copyFieldList(static_cast<const T&>(from), static_cast<T&>(to), copies);
    };
    t.bindField_ = [](Component& to, std::string_view field, Node& target) {
      bool found = false;
      if constexpr (HasFields<T>)
        forEachField(static_cast<T&>(to), [&](std::string_view name, auto& value) {
          if (name == field) found = bindFieldTo(value, target);
        });
      return found;
    };
    t.hasField_ = [](std::string_view field) {
      bool found = false;
      if constexpr (HasFields<T>)
        forEachFieldType<T>(
            [&]<class F>(std::string_view name) { found = found || name == field; });
      return found;
    };
    t.refersToObjects_ = [](std::string_view field) {
      bool refers = false;
      if constexpr (HasFields<T>)
        forEachFieldType<T>([&]<class F>(std::string_view name) {
          if (name == field) refers = kRefersToObjects<F>;
        });
      return refers;
    };
    return t;
  }();
  return type;
}

}  // namespace engine
