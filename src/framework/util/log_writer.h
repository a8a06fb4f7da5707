// Appends lines to one text file a day, from a thread of its own.
#pragma once

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "framework/engine.h"

// Bits, so that a mask can say which ones are written.
enum class LogLevel {
  NONE = 0,
  DEBUG = 1,
  INFO = 2,
  WARNING = 4,
  ERROR = 8,
  EXCEPT = 16,
  CRITICAL = 32
};

// The file is that of the day on which the writer was made: log_20260131.txt. It takes no more
// lines when it is very long.
class LogWriter {
 public:
  explicit LogWriter(const std::filesystem::path& folder);

  // Returns at once. With writeEditorLog the line also goes to the engine log.
  void WriteLog(std::string msg, LogLevel level, bool writeEditorLog);
  // Waits for the lines on their way and closes the file. Each later line is reported as lost.
  void Release();
  // Whether this is the writer's thread: what it logs must not come back to it.
  bool isWriting() const { return std::this_thread::get_id() == thread_.get_id(); }

 private:
  struct Line {
    std::string text;
    LogLevel level;
    bool toEngineLog;
  };
  void work(const std::stop_token& stop);
  void write(const Line& line);

  std::optional<std::ofstream> file_;  // none when it could not be opened
  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::deque<Line> lines_;  // a line leaves when it is written
  std::jthread thread_;     // last, because it uses all of the above
};
