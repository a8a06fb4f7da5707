// The numbered fields of a row as one list.
#pragma once

#include <algorithm>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/fields.h"

// numbered(*task, "iScore") holds iScore1 to iScore11; numbered<RowText>(*fund, "szAward")
// texts.
template <class Value = int, engine::HasFields Row>
std::vector<Value> numbered(const Row& row, std::string_view name) {
  std::vector<Value> values;
  engine::forEachField(row, [&](std::string_view field, const auto& value) {
    if constexpr (std::is_same_v<std::decay_t<decltype(value)>, Value>) {
      if (!field.starts_with(name)) return;
      field.remove_prefix(name.size());
      const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
      if (!field.empty() && std::ranges::all_of(field, isDigit)) values.push_back(value);
    }
  });
  return values;
}
