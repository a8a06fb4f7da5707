// Game-data tables: rows with an id, read once from text and then only looked up.
#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/fields.h"
#include "tables/base/row_index.h"
#include "tables/base/row_text.h"

// Base of all rows. Rows live as long as the process and never change, so everyone keeps plain
// const pointers to them.
struct NBaseSCDT {
  static constexpr bool livesForever = true;
  static constexpr bool hasList = true;  // false = rows are only looked up by id

  virtual ~NBaseSCDT() = default;

  int iId = 0;  // from 1
};

// The fields of a row type in file order, the id first. All tables are read by them, so that a
// hundred row types need no parser each.
class RowFields {
 public:
  enum class Kind : uint8_t { Int, Long, Text };
  struct Field {
    std::string_view name;
    Kind kind;
    std::ptrdiff_t offset;  // from the start of the row
  };

  template <class Row>
  explicit RowFields(const Row& row) : row_(&row) {
    (*this)("iId", row.iId);
    engine::forEachField(row, *this);
  }
  std::size_t size() const { return fields_.size(); }
  auto begin() const { return fields_.begin(); }
  auto end() const { return fields_.end(); }

  void operator()(std::string_view name, const int32_t& field) { add(name, Kind::Int, &field); }
  void operator()(std::string_view name, const int64_t& field) { add(name, Kind::Long, &field); }
  void operator()(std::string_view name, const RowText& field) { add(name, Kind::Text, &field); }
  void operator()(std::string_view name,
                  const auto& field) = delete;  // no conversion: it is a place

 private:
  void add(std::string_view name, Kind kind, const void* field);

  const NBaseSCDT* row_;  // the example that the offsets are taken from
  std::vector<Field> fields_;
};

class NBaseSC {
 public:
  virtual ~NBaseSC() = default;
  NBaseSC(const NBaseSC&) = delete;
  NBaseSC& operator=(const NBaseSC&) = delete;

  // Adds the rows of a block of the table file: name, "1#QW", rows. A damaged row costs that row
  // and a log line; a block without "1#QW", or with a thousand of them, raises.
  void f_LoadSCForData(std::string_view strData) { loadKept(keep(std::string(strData))); }
  // The same for a text that stays in memory as long as the rows.
  virtual void loadKept(std::string_view block);
  // Raises when the row's id is taken.
  virtual void SaveItem(std::unique_ptr<NBaseSCDT> DataDT);
  // Forgets all rows; only for those that nobody has seen.
  virtual void clear();

  const RowFields& fields() const { return fields_; }

 protected:
  NBaseSC(const std::type_info& rowType, RowFields fields)
      : rowType_(rowType), fields_(std::move(fields)) {}
  virtual NBaseSCDT* newRow() const = 0;
  // A text of a row that does not stand in the block.
  RowText keep(std::string text) { return RowText(texts_.emplace_back(std::move(text))); }
  void loadRows(std::string_view rows, std::string_view rowSeparator,
                std::string_view fieldSeparator);

  std::vector<std::unique_ptr<NBaseSCDT>> rows_;
  RowIndex index_;
  mutable std::shared_ptr<void> list_;  // of the table's own type; follows rows_ when asked for

 private:
  void loadRow(std::string_view row, std::string_view separator);

  const std::type_info& rowType_;
  const RowFields fields_;
  std::deque<std::string> texts_;
};

// The table of one row type.
template <class Row>
class TableOf : public NBaseSC {
 public:
  TableOf() : NBaseSC(typeid(Row), RowFields(Row())) {}

  // The row with this id, or null.
  const Row* f_GetSC(int iId) const { return static_cast<const Row*>(index_.find(iId)); }
  template <class Enum>
    requires std::is_enum_v<Enum>
  const Row* f_GetSC(Enum id) const {
    return f_GetSC(static_cast<int>(id));
  }

  // All rows in file order.
  const std::vector<const Row*>& f_GetAll() const
    requires Row::hasList
  {
    using List = std::vector<const Row*>;
    if (!list_) list_ = std::make_shared<List>();
    List& list = *static_cast<List*>(list_.get());
    while (list.size() < rows_.size())
      list.push_back(static_cast<const Row*>(rows_[list.size()].get()));
    return list;
  }

 protected:
  NBaseSCDT* newRow() const override { return new Row; }
};
