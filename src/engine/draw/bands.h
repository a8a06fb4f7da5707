// Shares the rows of a picture among threads.
#pragma once

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

namespace engine {

// Calls paint(first row, rows) for bands of this height until all rows are done.
template <class Paint>
void inBands(int rows, int height, int threads, const Paint& paint) {
  std::atomic<int> next = 0;
  const auto work = [&] {
    for (int first = 0; (first = next.fetch_add(height)) < rows;)
      paint(first, std::min(height, rows - first));
  };
  std::vector<std::jthread> others;
  for (int i = 1; i < threads; ++i) others.emplace_back(work);
  work();
}

inline int processors() {
  return std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
}

}  // namespace engine
