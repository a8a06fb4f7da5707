// Finds rows by id: a flat hash table, since loading fills it a hundred thousand times at start-up.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

struct NBaseSCDT;

class RowIndex {
 public:
  // False when the id is taken; the row that has it stays.
  bool add(int id, const NBaseSCDT* row);
  const NBaseSCDT* find(int id) const;

 private:
  struct Slot {
    int id = 0;
    const NBaseSCDT* row = nullptr;  // null = free
  };
  const Slot& slotOf(int id) const;
  void grow();

  std::vector<Slot> slots_;  // their number is a power of two, and at most half are taken
  std::size_t taken_ = 0;
};
