// The grammar of the table file's text: blocks; in each its name, a mark and rows; in each its
// fields. Nothing is escaped.
#pragma once

#include <string_view>

namespace table_text {

inline constexpr std::string_view kBlockSeparator = "#1SD#";
inline constexpr std::string_view kRowsMark = "1#QW";
inline constexpr std::string_view kRowSeparator = "|";
inline constexpr std::string_view kFieldSeparator = "@,";

}  // namespace table_text
