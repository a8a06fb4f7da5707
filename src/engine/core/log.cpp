// The engine log: prints each line and shows it to the watches.
#include "engine/core/log.h"

#include <algorithm>
#include <cstdio>
#include <exception>

#include "engine/core/listeners.h"

namespace engine {

namespace {

// Held while watches are called, so that none is called after its end.
std::recursive_mutex& watchMutex() {
  // Recursive because a receiver may log while its own thread holds the lock; a plain mutex would
  // deadlock there.
  static std::recursive_mutex mutex;
  return mutex;
}

ListenerList<LogWatch*, kBusRule>& watches() {
  static ListenerList<LogWatch*, kBusRule> list;
  return list;
}

const char* kindName(LogKind kind) {
  switch (kind) {
    case LogKind::Info:
      return "info";
    case LogKind::Warning:
      return "warning";
    case LogKind::Error:
      return "error";
    case LogKind::Assert:
      return "assert";
    case LogKind::Exception:
      return "exception";
  }
  return "";
}

}  // namespace

void logLine(LogKind kind, std::string_view text) {
  // The copy ends in a zero, which "%s" needs and a string_view does not promise.
  const std::string line(text);
  std::fprintf(stderr, "[%s] %s\n", kindName(kind), line.c_str());
  const std::lock_guard lock(watchMutex());
  // The lock covers the whole walk, so receivers run on one thread at a time and a slow one holds
  // up other threads that log.
  watches().forEach([&](LogWatch* watch) { watch->receive(kind, line); });
}

LogWatch::LogWatch(Receiver receiver) : receiver_(std::move(receiver)) {
  const std::lock_guard lock(watchMutex());
  watches().add(this);
}

LogWatch::~LogWatch() {
  // Waits for a walk on another thread to finish. Within a walk on this thread, the bus rule skips
  // the removed watch at once.
  const std::lock_guard lock(watchMutex());
  watches().remove(this);
}

void LogWatch::receive(LogKind kind, const std::string& text) {
  // Drops lines written by this watch's own receiver, including the one guarded writes when it
  // throws; without this they would recurse without end. Other watches still get them. The flag is
  // read and set under the watch mutex held by logLine.
  if (receiving_) return;
  receiving_ = true;
  guarded("LogWatch", [&] { receiver_(kind, text); });
  receiving_ = false;
}

// watch_ is declared last, so the mutex and the lines exist before it subscribes and outlive it on
// destruction.
LogRecorder::LogRecorder()
    : watch_([this](LogKind kind, const std::string& text) {
        const std::lock_guard lock(mutex_);
        lines_.push_back({kind, text});
      }) {}

std::vector<LogRecorder::Line> LogRecorder::lines() const {
  const std::lock_guard lock(mutex_);
  return lines_;
}

int LogRecorder::count(std::string_view part) const {
  const std::lock_guard lock(mutex_);
  // A line counts once however often it holds the part; an empty part matches all lines.
  return static_cast<int>(std::ranges::count_if(
      lines_, [&](const Line& line) { return line.text.find(part) != std::string::npos; }));
}

std::vector<std::string> LogRecorder::errors() const {
  const std::lock_guard lock(mutex_);
  std::vector<std::string> found;
  for (const Line& line : lines_) {
    // Relies on the order of LogKind, where Assert and Exception come after Error.
    if (line.kind >= LogKind::Error) found.push_back(line.text);
  }
  return found;
}

void LogRecorder::clear() {
  const std::lock_guard lock(mutex_);
  lines_.clear();
}

bool guarded(std::string_view owner, const std::function<void()>& work) {
  const auto report = [&](std::string_view what) {
    std::string line(owner);
    if (!line.empty()) line += ": ";
    logLine(LogKind::Exception, line.append(what));
    return false;
  };
  try {
    work();
    return true;
  } catch (const std::exception& error) {
    return report(error.what());
  } catch (...) {
    // What is thrown here need not derive from std::exception, so there is no message to read.
    return report("未知的错误");
  }
}

}  // namespace engine
