// What the measurements share. ./bench prints a line for each: name, value, unit.
//
// A benchmark reports its time, or the figures that it puts into state.counters, named by their
// unit.
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <limits>
#include <string>

inline constexpr double kFrame = 1.0 / 30;  // seconds

// The program given one of these, and a path, is a client that measures itself.
inline constexpr const char* kStartClient = "--start-client";
int startClient(const std::filesystem::path& folder);
inline constexpr const char* kOpenPages = "--open-pages";
int openPages(const std::filesystem::path& flow);
// What that one prints; empty when it failed.
std::string measuredBy(const char* what, const std::filesystem::path& path);

// Of all processors together.
inline double processorSeconds() {
  timespec time{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

template <class Work>
double secondsOf(Work& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  benchmark::ClobberMemory();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Reports how many times as long as the yardstick the work takes. Both run in turns, and their best
// times count, so that a busy machine changes little.
template <class Work, class Yardstick>
void compare(benchmark::State& state, Work work, const std::string& yardstickName,
             Yardstick yardstick) {
  double ours = std::numeric_limits<double>::max();
  double theirs = ours;
  for ([[maybe_unused]] const auto turn : state) {
    ours = std::min(ours, secondsOf(work));
    theirs = std::min(theirs, secondsOf(yardstick));
  }
  state.counters["times " + yardstickName] = ours / theirs;
}
