#include "tables/base/table.h"

#include <stdexcept>

#include "engine/core/callback.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "tables/base/table_text.h"

using namespace table_text;

namespace {

constexpr int kMostDamaged = 1000;  // rows; beyond that it is no table

// Not damage: another start in the same process reads all rows again.
struct IdTaken : std::runtime_error {
  IdTaken() : std::runtime_error("the id is taken") {}
};

// Looks for the '#' first, since the text is full of the mark's "1".
std::size_t findRowsMark(std::string_view text) {
  std::size_t at = text.find(kRowsMark.substr(1));
  while (at != text.npos && !text.substr(at - (at > 0)).starts_with(kRowsMark)) {
    at = text.find(kRowsMark.substr(1), at + 1);
  }
  return at == text.npos ? at : at - 1;
}

// Takes the fields off the text of one row, one after another. Raises when none is left.
class RowReader {
 public:
  RowReader(std::string_view row, std::string_view separator)
      : at_(row.data()), end_(at_ + row.size()), separator_(separator) {}

  std::string_view text() {
    if (!at_) throw std::runtime_error("fields are missing");
    const char* start = at_;
    const char* at = start;
    while (at < end_ && !isSeparator(at)) ++at;
    moveBehind(at);
    return {start, at};
  }

  // Nearly all numbers are short, plain digits, which are read without finding their end first.
  // False when this one is not; then it is still there.
  bool plainNumber(int& value) {
    constexpr std::ptrdiff_t kSafeDigits = 9;  // so many always fit
    if (!at_) return false;
    const char* at = at_;
    const char* stop = at + std::min(end_ - at, kSafeDigits);
    value = 0;
    for (; at < stop && *at >= '0' && *at <= '9'; ++at) value = value * 10 + (*at - '0');
    if (at < end_ && !isSeparator(at)) return false;
    moveBehind(at);
    return true;
  }

 private:
  bool isSeparator(const char* at) const {
    return *at == separator_[0] &&
           (separator_.size() == 1 || (at + 1 < end_ && at[1] == separator_[1]));
  }
  void moveBehind(const char* fieldEnd) {
    at_ = fieldEnd == end_ ? nullptr : fieldEnd + separator_.size();
  }

  const char* at_;  // start of the next field; null after the last one
  const char* end_;
  std::string_view separator_;
};

}  // namespace

void RowFields::add(std::string_view name, Kind kind, const void* field) {
  const auto* start = reinterpret_cast<const char*>(row_);
  fields_.push_back({name, kind, static_cast<const char*>(field) - start});
}

void NBaseSC::loadKept(std::string_view block) {
  const std::size_t name = findRowsMark(block);
  if (name == block.npos) throw std::runtime_error("a table without rows");
  const std::string_view rows = block.substr(name + kRowsMark.size());
  loadRows(rows.substr(0, findRowsMark(rows)), kRowSeparator, kFieldSeparator);
}

void NBaseSC::loadRows(std::string_view rows, std::string_view rowSeparator,
                       std::string_view fieldSeparator) {
  for (int i = 0, damaged = 0;; ++i) {
    const std::size_t length = rows.find(rowSeparator);
    const std::string_view row = rows.substr(0, length);
    if (row.empty()) {
      MessageBox::DEBUG("{0}脚本存在空记录, {1}", engine::typeName(rowType_), i);
    } else {
      try {
        loadRow(row, fieldSeparator);
      } catch (const std::runtime_error& error) {
        MessageBox::DEBUG("{0}脚本记录存在错误, {1}", engine::typeName(rowType_), i);
        if (!dynamic_cast<const IdTaken*>(&error) && ++damaged > kMostDamaged) throw;
      }
    }
    if (length == rows.npos) return;
    rows.remove_prefix(length + rowSeparator.size());
  }
}

void NBaseSC::loadRow(std::string_view text, std::string_view separator) {
  RowReader reader(text, separator);
  std::unique_ptr<NBaseSCDT> row(newRow());
  for (const RowFields::Field& field : fields_) {
    void* to = reinterpret_cast<char*>(row.get()) + field.offset;
    int number = 0;
    if (field.kind == RowFields::Kind::Text) {
      *static_cast<RowText*>(to) = RowText(reader.text());
    } else if (field.kind == RowFields::Kind::Int) {
      *static_cast<int32_t*>(to) =
          reader.plainNumber(number) ? number : ccMath::atoi(reader.text());
    } else {
      *static_cast<int64_t*>(to) =
          reader.plainNumber(number) ? number : ccMath::atol(reader.text());
    }
  }
  if (row->iId < 1) MessageBox::ASSERT("Id错误");
  SaveItem(std::move(row));
}

void NBaseSC::SaveItem(std::unique_ptr<NBaseSCDT> DataDT) {
  if (!index_.add(DataDT->iId, DataDT.get())) throw IdTaken();
  rows_.push_back(std::move(DataDT));
}

void NBaseSC::clear() {
  index_ = {};
  list_ = nullptr;
  rows_.clear();
  texts_.clear();
}
