// The writer's thread, and what it does with a line.
#include "framework/util/log_writer.h"

LogWriter::LogWriter(const std::filesystem::path& folder) {
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  const DateTime now = Clock().localNow();
  const auto path = folder / formatted("log_{0:d4}{1:d2}{2:d2}.txt", now.year, now.month, now.day);
  file_.emplace(path, std::ios::app | std::ios::ate);
  if (!file_->is_open()) {
    logError(formatted("日志文件无法打开 {0}", path.string()));
    file_.reset();
  }
  thread_ = std::jthread([this](const std::stop_token& stop) { work(stop); });
}

void LogWriter::WriteLog(std::string msg, LogLevel level, bool writeEditorLog) {
  const std::lock_guard lock(mutex_);
  lines_.push_back({std::move(msg), level, writeEditorLog});
  changed_.notify_all();
}

void LogWriter::Release() {
  std::unique_lock lock(mutex_);
  changed_.wait(lock, [this] { return lines_.empty(); });
  if (file_) file_->close();
}

void LogWriter::work(const std::stop_token& stop) {
  std::unique_lock lock(mutex_);
  while (changed_.wait(lock, stop, [this] { return !lines_.empty(); })) {
    const Line line = lines_.front();
    lock.unlock();
    write(line);
    lock.lock();
    lines_.pop_front();
    changed_.notify_all();
  }
}

void LogWriter::write(const Line& line) {
  if (line.toEngineLog) {
    const bool isError = line.level >= LogLevel::ERROR;
    const bool isWarning = line.level == LogLevel::WARNING;
    logLine(isError ? LogKind::Error : isWarning ? LogKind::Warning : LogKind::Info, line.text);
  }
  // A server that sends nonsense without end fills no disk.
  constexpr std::streamoff kMostBytes = 32 << 20;
  if (!file_ || file_->tellp() >= kMostBytes) return;
  *file_ << line.text << std::endl;
  if (*file_) return;
  file_->clear();
  logError("日志写入失败");
}
