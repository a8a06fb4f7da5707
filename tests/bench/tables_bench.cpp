// How fast the table file is loaded.
#include <random>

#include "bench.h"
#include "engine/core/utf8.h"
#include "framework/util/zip_tools.h"
#include "tables/base/sc_pool.h"
#include "tables/base/table.h"

namespace {

// Rows of all tables with fields like those of a real table file: many small numbers, ids that
// count up, names, sentences and award lists.
class MadeTables {
 public:
  explicit MadeTables(std::size_t rows) {
    for (std::string& word : words_) word = characters(2 + random_() % 3);
    const SC_Pool pool;
    for (const auto& [block, table] : pool.blocks()) {
      text_ += (text_.empty() ? "" : "#1SD#") + std::string(block) + "1#QW";
      for (std::size_t row = 1; row <= rows / pool.blocks().size() + 1; ++row) {
        if (row > 1) text_ += '|';
        addRow(table->fields(), row);
      }
    }
  }
  ZipTools::Bytes file() const {
    return ZipTools::ccCompress(
        std::span(reinterpret_cast<const uint8_t*>(text_.data()), text_.size()));
  }

 private:
  void addRow(const RowFields& fields, std::size_t row) {
    text_ += std::to_string(row);
    std::size_t column = 0;
    for (const RowFields::Field& field : fields) {
      if (column++ == 0) continue;
      text_ += "@,";
      text_ += field.kind == RowFields::Kind::Text ? textFor(column) : numberFor(column, row);
    }
  }

  std::string numberFor(std::size_t column, std::size_t row) {
    switch (column % 10) {
      case 1:
      case 8:
        return std::to_string(random_() % 7);
      case 2:
        return std::to_string(random_() % 100 * 50);
      case 3:
      case 4:
      case 5:
      case 6:  // ids; no two columns share one, as no two suits share a piece of equipment
        return std::to_string(column * 10000 + row);
      default:
        return "0";
    }
  }

  std::string textFor(std::size_t column) {
    switch (column % 4) {
      case 0:
        return {};
      case 1:
        return word();
      case 2:
        return word() + word() + word() + "，" + word() + word() + word();
      default:
        return "2;" + std::to_string(100 + random_() % 90) + ";5#1;7;100";
    }
  }

  std::string characters(std::size_t count) {
    std::string text;
    for (; count > 0; --count) engine::appendCharacter(text, U'一' + random_() % 2000);
    return text;
  }
  const std::string& word() { return words_[std::min(random_() % 600, random_() % 600)]; }

  std::mt19937 random_{1};
  std::string words_[600];
  std::string text_;
};

void loadTables(benchmark::State& state) {
  const ZipTools::Bytes file = MadeTables(200000).file();
  std::vector<std::unique_ptr<SC_Pool>> pools;  // all kept, since rows never go in the game
  const auto load = [&] { pools.emplace_back(std::make_unique<SC_Pool>())->f_LoadSC(file); };
  compare(state, load, "inflating it", [&] { ZipTools::ccUnCompress(file); });
}
BENCHMARK(loadTables)->Name("Load 200,000 table rows")->Iterations(5);

}  // namespace
