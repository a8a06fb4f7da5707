/*
 * Hashes an id to a starting slot and walks on from there, wrapping round at the end, until it
 * meets the id or a free slot.
 */
#include "tables/base/row_index.h"

namespace {
constexpr std::size_t kFirstSlots = 16;
constexpr uint32_t kSpread = 0x9E3779B9;  // spreads ids that follow a pattern
}  // namespace

const RowIndex::Slot& RowIndex::slotOf(int id) const {
  const std::size_t last = slots_.size() - 1;
  uint32_t hash = static_cast<uint32_t>(id) * kSpread;
  std::size_t at = (hash ^ hash >> 16) & last;
  while (slots_[at].row && slots_[at].id != id) at = (at + 1) & last;
  return slots_[at];
}

const NBaseSCDT* RowIndex::find(int id) const {
  return slots_.empty() ? nullptr : slotOf(id).row;
}

bool RowIndex::add(int id, const NBaseSCDT* row) {
  // Growing comes before the search: it guarantees the free slot that ends a walk for an absent
  // id, and it would invalidate the reference taken next.
  if (taken_ * 2 >= slots_.size()) grow();
  Slot& slot = const_cast<Slot&>(slotOf(id));
  if (slot.row) return false;
  slot = {id, row};
  ++taken_;
  return true;
}

void RowIndex::grow() {
  std::vector<Slot> old(slots_.empty() ? kFirstSlots : slots_.size() * 2);
  old.swap(slots_);
  for (const Slot& slot : old) {
    if (slot.row) const_cast<Slot&>(slotOf(slot.id)) = slot;
  }
}
