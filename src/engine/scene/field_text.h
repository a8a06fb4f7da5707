// Authored fields: how each kind is read from a template's text, bound to an object, and copied.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/core/curve.h"
#include "engine/core/fields.h"
#include "engine/core/tracked.h"
#include "engine/core/vec.h"

namespace engine {

class Node;
class Component;

// Copied objects and components by their originals.
using CopyMap = std::unordered_map<const Tracked*, Tracked*>;

// Each answers false, and changes nothing, when the text is no value of the kind.
bool fieldFromText(bool& field, std::string_view text);  // true / false
bool fieldFromText(int& field, std::string_view text);
bool fieldFromText(float& field, std::string_view text);
bool fieldFromText(std::string& field, std::string_view text);
bool fieldFromText(Vec2& field, std::string_view text);   // 12 -40
bool fieldFromText(Vec3& field, std::string_view text);   // 12 -40 or 0 180 0
bool fieldFromText(Color& field, std::string_view text);  // RRGGBB, RRGGBBAA or "ink"
// Points of time and value, 0:0 0.5:1.2 1:1, "straight" before them for even speeds; or a curve by
// its name.
bool fieldFromText(Curve& field, std::string_view text);
// Enumerations name their values: constexpr const char* enumNames(ScrollWay) -> "vertical
// horizontal free"
bool enumFromText(int& value, std::string_view names, std::string_view text);
template <class E>
  requires std::is_enum_v<E>
bool fieldFromText(E& field, std::string_view text) {
  int value = 0;
  if (!enumFromText(value, enumNames(E{}), text)) return false;
  field = static_cast<E>(value);
  return true;
}
template <class T>
bool fieldFromText(Handle<T>&, std::string_view) {
  return false;  // references are bound with field="..." on the object they point to
}
template <class T>
bool fieldFromText(std::vector<T>& field, std::string_view text) {  // one value; the field grows
  T value{};
  if (!fieldFromText(value, text)) return false;
  field.push_back(std::move(value));
  return true;
}

// The object itself for a Handle<Node>, else its component of the field's kind.
template <class T>
bool bindFieldTo(T&, Node&) {
  return false;
}
template <class T>
bool bindFieldTo(Handle<T>& field, Node& target);
template <class T>
bool bindFieldTo(std::vector<Handle<T>>& field, Node& target) {
  Handle<T> one;
  if (!bindFieldTo(one, target)) return false;
  field.push_back(std::move(one));
  return true;
}

template <class T>
inline constexpr bool kRefersToObjects = false;
template <class T>
inline constexpr bool kRefersToObjects<Handle<T>> = true;
template <class T>
inline constexpr bool kRefersToObjects<std::vector<Handle<T>>> = true;

template <class T>
T copiedField(const T& value, const CopyMap&) {
  return value;
}
template <class T>
Handle<T> copiedField(const Handle<T>& value, const CopyMap& copies) {
  const auto found = copies.find(value.get());
  return found == copies.end() ? value : Handle<T>(dynamic_cast<T*>(found->second));
}
template <class T>
std::vector<Handle<T>> copiedField(const std::vector<Handle<T>>& list, const CopyMap& copies) {
  std::vector<Handle<T>> result;
  for (const Handle<T>& value : list) result.push_back(copiedField(value, copies));
  return result;
}

// Copies the listed fields of one object to another of the same type.
template <HasFields T>
void copyFieldList(const T& from, T& to, const CopyMap& copies) {
  const char* const fromStart = reinterpret_cast<const char*>(&from);
  const char* const toStart = reinterpret_cast<const char*>(&to);
  forEachField(to, [&](std::string_view, auto& field) {
    const auto offset = reinterpret_cast<const char*>(&field) - toStart;
    using Field = std::remove_reference_t<decltype(field)>;
    field = copiedField(*reinterpret_cast<const Field*>(fromStart + offset), copies);
  });
}

}  // namespace engine
