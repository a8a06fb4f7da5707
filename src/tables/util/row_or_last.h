// Tables that end somewhere, while levels and counts go on.
#pragma once

#include "tables/base/table.h"

// The row with this id, or the last one when there is none; null when the table is empty.
template <class Row>
const Row* f_GetRowOrLast(const TableOf<Row>& table, int id) {
  if (const Row* row = table.f_GetSC(id)) return row;
  return table.f_GetAll().empty() ? nullptr : table.f_GetAll().back();
}
