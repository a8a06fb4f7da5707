// The engine log: console lines with a level, watched by whoever subscribes.
#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogKind { Info, Warning, Error, Assert, Exception };

// May be called from any thread.
void logLine(LogKind kind, std::string_view text);
inline void logInfo(std::string_view text) {
  logLine(LogKind::Info, text);
}
inline void logWarning(std::string_view text) {
  logLine(LogKind::Warning, text);
}
inline void logError(std::string_view text) {
  logLine(LogKind::Error, text);
}

// Sees every line, on the thread that wrote it, until destroyed; but none that its receiver writes.
class LogWatch {
 public:
  using Receiver = std::function<void(LogKind, const std::string& text)>;
  explicit LogWatch(Receiver receiver);
  ~LogWatch();
  LogWatch(const LogWatch&) = delete;
  LogWatch& operator=(const LogWatch&) = delete;

 private:
  friend void logLine(LogKind, std::string_view);
  void receive(LogKind kind, const std::string& text);
  Receiver receiver_;
  bool receiving_ = false;
};

// Keeps all lines of its lifetime, so that tests and flows can ask for them.
class LogRecorder {
 public:
  struct Line {
    LogKind kind;
    std::string text;
  };
  LogRecorder();
  std::vector<Line> lines() const;
  // How many lines hold this text.
  int count(std::string_view part) const;
  // Error, assertion and exception lines.
  std::vector<std::string> errors() const;
  void clear();

 private:
  mutable std::mutex mutex_;
  std::vector<Line> lines_;
  LogWatch watch_;
};

// Runs work; an error that leaves it becomes a log line with the owner's name. True when none did.
bool guarded(std::string_view owner, const std::function<void()>& work);

}  // namespace engine
