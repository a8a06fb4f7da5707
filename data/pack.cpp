// Packs readable tables into the client's table file: pack FILE TABLE...
//
// A table is a text file named like its block. Lines that start with # are comments. The first
// other line names the columns, separated by " | ", the id first; each further line is a row. A
// field that no column names stays empty.
#include <algorithm>
#include <fstream>
#include <iostream>
#include <set>

#include "engine/service/files.h"
#include "framework/util/math.h"
#include "framework/util/parse.h"
#include "framework/util/zip_tools.h"
#include "tables/base/sc_pool.h"
#include "tables/base/table.h"
#include "tables/base/table_text.h"

using engine::files::Path;
using namespace table_text;

namespace {

using Cells = std::vector<std::string>;

// Splits a line at each "|" and strips the blanks around the cells, so columns may be lined up
// freely. Tabs are not stripped.
Cells cellsOf(const std::string& line) {
  Cells cells = ccMath::f_String2ArrayString(line, "|");
  for (std::string& cell : cells) {
    // In a cell of nothing but blanks the search gives npos, and this erases it all; below, npos +
    // 1 wraps to 0, which is still a valid place in the empty string.
    cell.erase(0, cell.find_first_not_of(' '));
    cell.erase(cell.find_last_not_of(' ') + 1);
  }
  return cells;
}

// Whether a cell may stand in a field of this kind. An empty cell is fine for numbers too.
bool fits(const std::string& cell, RowFields::Kind kind) {
  switch (kind) {
    case RowFields::Kind::Int:
      return cell.empty() || parseNumber<int32_t>(cell);
    case RowFields::Kind::Long:
      return cell.empty() || parseNumber<int64_t>(cell);
    case RowFields::Kind::Text:
      break;
  }
  // Only text gets here. A mark of the packed format inside it would be taken for the end of a
  // field or the begin of other rows or another block.
  const auto isIn = [&](std::string_view mark) { return cell.find(mark) != cell.npos; };
  return !isIn(kFieldSeparator) && !isIn(kRowsMark) && !isIn(kBlockSeparator);
}

// One table's text; says with file and line what is wrong in it.
class TableText {
 public:
  TableText(Path file, const RowFields& fields) : file_(std::move(file)), fields_(fields) {}

  // The rows as they stand in the table file.
  std::string pack() {
    std::string rows;
    std::ifstream text(file_);
    for (std::string line; std::getline(text, line);) {
      // Skipped lines count as well, so that complaints name the line as an editor shows it.
      ++line_;
      if (line.empty() || line.starts_with('#')) continue;
      if (columns_.empty()) {
        nameColumns(cellsOf(line));
      } else {
        if (!rows.empty()) rows += kRowSeparator;
        rows += packRow(cellsOf(line));
      }
    }
    return rows;
  }
  bool isGood() const { return isGood_; }

 private:
  // Complaints don't stop the work, here or in packRow(): one run tells as much as it can find.
  void nameColumns(Cells names) {
    columns_ = std::move(names);
    if (columns_.front() != "iId") complain("the first column is not iId");
    for (const std::string& name : columns_) {
      if (std::ranges::count(columns_, name) > 1) complain("column " + name + " stands twice");
      if (std::ranges::none_of(fields_, [&](const auto& field) { return field.name == name; })) {
        complain("the table has no field " + name);
      }
    }
  }

  // Puts the cells into the order of the table's fields, whatever order the columns have. With
  // fields iId, b and c and the columns iId | c, the cells 7 | 2 become 7, two separators, 2.
  std::string packRow(const Cells& cells) {
    if (cells.size() != columns_.size()) {
      complain(std::to_string(cells.size()) + " cells for " + std::to_string(columns_.size()) +
               " columns");
      // Leaves before the cells are looked up by the place of their column, which needs as many
      // cells as columns.
      return {};
    }
    // What is no number counts as 0 here, and so is refused like an id below 1.
    if (parseNumber<int>(cells.front()).value_or(0) < 1) complain("an id is a number from 1");
    if (!ids_.insert(cells.front()).second) complain("id " + cells.front() + " stands twice");
    std::string row;
    for (const RowFields::Field& field : fields_) {
      if (!row.empty()) row += kFieldSeparator;
      const auto column = std::ranges::find(columns_, field.name);
      // The separator has been added already, so a field without a column keeps its empty place.
      if (column == columns_.end()) continue;
      const std::string& cell = cells[column - columns_.begin()];
      if (!fits(cell, field.kind)) complain("column " + *column + " cannot hold " + cell);
      row += cell;
    }
    return row;
  }

  void complain(const std::string& what) {
    std::cerr << file_.string() << ':' << line_ << ": " << what << '\n';
    isGood_ = false;
  }

  Path file_;
  const RowFields& fields_;
  Cells columns_;
  std::set<std::string> ids_;
  int line_ = 0;
  bool isGood_ = true;
};

}  // namespace

int main(int count, char** arguments) {
  const SC_Pool tables;
  std::string text;
  bool isGood = true;
  for (const Path file : std::span(arguments, count).subspan(2)) {
    const std::string block = file.stem().string();
    const auto table = tables.blocks().find(block);
    if (table == tables.blocks().end()) {
      std::cerr << file.string() << ": there is no such table\n";
      isGood = false;
      continue;
    }
    TableText rows(file, table->second->fields());
    if (!text.empty()) text += kBlockSeparator;
    text.append(block).append(kRowsMark).append(rows.pack());
    // Good or not is known only after pack() has read the file.
    isGood &= rows.isGood();
  }
  const std::span bytes(reinterpret_cast<const uint8_t*>(text.data()), text.size());
  // One complaint about any table keeps the file from being written; the exit code is then 1, as
  // when writing fails.
  return isGood && engine::files::write(arguments[1], ZipTools::ccCompress(bytes)) ? 0 : 1;
}
