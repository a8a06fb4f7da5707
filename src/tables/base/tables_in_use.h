// Other tables than the game's own, for formulas that read tables().
#pragma once

class SC_Pool;

// As long as it lives, tables() are these on this thread.
class TablesInUse {
 public:
  explicit TablesInUse(SC_Pool& pool);
  ~TablesInUse();
  TablesInUse(const TablesInUse&) = delete;
  TablesInUse& operator=(const TablesInUse&) = delete;

 private:
  SC_Pool* const before_;
};
