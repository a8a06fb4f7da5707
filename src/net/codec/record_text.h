// Records as text, for log lines and test failures.
#pragma once

#include <string>
#include <string_view>

#include "net/codec/record_codec.h"

namespace wire {

// Writes names and values one after another.
class Printer {
 public:
  template <class T>
  void add(const T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
      text_ += std::to_string(value);
    } else if constexpr (IsArray<T>::value) {
      text_ += '[';
      for (const auto& element : value) {
        next('[');
        add(element);
      }
      text_ += ']';
    } else if constexpr (engine::HasFields<T>) {
      text_ += '{';
      engine::forEachField(value, [this](std::string_view name, const auto& field) {
        addName(name);
        add(field);
      });
      text_ += '}';
    } else {
      addText(value);
    }
  }

  std::string take() { return std::move(text_); }

 private:
  void next(char opening);  // a blank, except after the opening bracket
  void addName(std::string_view name);
  void addText(std::string_view text);

  std::string text_;
};

}  // namespace wire

// {id=7 szRoleName="阿虎" Param=[1 2]}
template <SockBaseDT T>
std::string printRecord(const T& record) {
  wire::Printer printer;
  printer.add(record);
  return printer.take();
}
