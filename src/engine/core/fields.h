// Field lists: a type names its fields once, and everything that walks them follows from that.
//
//   struct SC_ItemInit {
//     int64_t id = 0;
//     int32_t tempId = 0;
//     FIELDS(id, tempId)
//   };
//
// forEachField(record, [](std::string_view name, auto& field) { ... }) visits them in order.
#pragma once

#include <cstddef>
#include <string_view>
#include <type_traits>

namespace engine {

// The name under which a member stands in texts: without the trailing "_" of private members.
constexpr std::string_view fieldName(std::string_view member) {
  if (member.ends_with('_')) member.remove_suffix(1);
  return member;
}

template <class T>
concept HasFields = requires { typename std::remove_const_t<T>::FieldListOwner; };

// Visits the fields of a record in order. Fields of a base that lists its own come first.
template <HasFields T, class Visitor>
constexpr void forEachField(T& record, Visitor&& visit) {
  std::remove_const_t<T>::visitFields(record, visit);
}

// Names and types alone, without a record:
// forEachFieldType<T>([]<class Field>(std::string_view name) { ... }).
template <HasFields T, class Visitor>
constexpr void forEachFieldType(Visitor&& visit) {
  std::remove_const_t<T>::visitFieldTypes(visit);
}

// Types and places in memory, for records of standard layout:
// forEachFieldOffset<T>([]<class Field>(std::size_t offset) { ... }).
template <HasFields T, class Visitor>
constexpr void forEachFieldOffset(Visitor&& visit) {
  T::template visitFieldOffsets<T>(visit);
}

template <HasFields T>
consteval std::size_t fieldCount() {
  return std::remove_const_t<T>::ownFieldCount;
}

}  // namespace engine

// Expands call(x) for each argument; up to 256 of them.
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) \
  ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) \
  ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) \
  ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_EACH(call, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_STEP(call, __VA_ARGS__)))
#define ENGINE_EACH_STEP(call, x, ...) \
  call(x) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(call, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH_STEP

#define ENGINE_VISIT_FIELD(member) visit(::engine::fieldName(#member), self.member);
#define ENGINE_TYPE_FIELD(member) \
  visit.template operator()<decltype(member)>(::engine::fieldName(#member));
#define ENGINE_PLACE_FIELD(member) \
  visit.template operator()<decltype(member)>(__builtin_offsetof(Self, member));
#define ENGINE_COUNT_FIELD(member) +1

#define FIELDS(...)                                                                            \
  struct FieldListOwner {};                                                                    \
  static constexpr std::size_t ownFieldCount = 0 ENGINE_EACH(ENGINE_COUNT_FIELD, __VA_ARGS__); \
  template <class Visitor>                                                                     \
  static constexpr void visitFieldTypes(Visitor& visit) {                                      \
    ENGINE_EACH(ENGINE_TYPE_FIELD, __VA_ARGS__)                                                \
  }                                                                                            \
  template <class Self, class Visitor>                                                         \
  static constexpr void visitFieldOffsets(Visitor& visit) {                                    \
    ENGINE_EACH(ENGINE_PLACE_FIELD, __VA_ARGS__)                                               \
  }                                                                                            \
  template <class Self, class Visitor>                                                         \
  static constexpr void visitFields(Self& self, Visitor& visit) {                              \
    ENGINE_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)                                               \
  }

// The same for a type whose base lists fields too; those come first.
#define FIELDS_AFTER(Base, ...)                                         \
  struct FieldListOwner {};                                             \
  static constexpr std::size_t ownFieldCount =                          \
      Base::ownFieldCount ENGINE_EACH(ENGINE_COUNT_FIELD, __VA_ARGS__); \
  template <class Visitor>                                              \
  static constexpr void visitFieldTypes(Visitor& visit) {               \
    Base::visitFieldTypes(visit);                                       \
    ENGINE_EACH(ENGINE_TYPE_FIELD, __VA_ARGS__)                         \
  }                                                                     \
  template <class Self, class Visitor>                                  \
  static constexpr void visitFieldOffsets(Visitor& visit) {             \
    Base::template visitFieldOffsets<Self>(visit);                      \
    ENGINE_EACH(ENGINE_PLACE_FIELD, __VA_ARGS__)                        \
  }                                                                     \
  template <class Self, class Visitor>                                  \
  static constexpr void visitFields(Self& self, Visitor& visit) {       \
    Base::visitFields(self, visit);                                     \
    ENGINE_EACH(ENGINE_VISIT_FIELD, __VA_ARGS__)                        \
  }
