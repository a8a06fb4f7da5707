// What stands in a line of the log file, and what is written at all.
#include "framework/util/logger.h"

#include <execinfo.h>

#include <array>
#include <atomic>
#include <cstdlib>
#include <memory>
#include <mutex>

#include "engine/app/app.h"

namespace {

constexpr int kAllLevels = 63;

struct Settings {
  std::atomic<int> levels = kAllLevels;
  std::atomic<uint64_t> debugLines = 0;
  std::mutex mutex;  // guards the filter
  std::string filter;
};
Settings& settings() {
  static Settings settings;
  return settings;
}

bool isOn(LogLevel level) {
  return settings().levels & static_cast<int>(level);
}
bool passes(std::string_view filter) {
  const std::lock_guard lock(settings().mutex);
  return settings().filter.empty() || settings().filter == filter;
}

std::string stamped(std::string_view body) {
  const DateTime now = Clock().localNow();
  return formatted("{0:d4}-{1:d2}-{2:d2} {3:d2}:{4:d2}:{5:d2},{6:d3}{7}", now.year, now.month,
                   now.day, now.hour, now.minute, now.second, now.millisecond, body);
}

LogLevel levelOf(LogKind kind) {
  switch (kind) {
    case LogKind::Warning:
      return LogLevel::WARNING;
    case LogKind::Error:
      return LogLevel::ERROR;
    case LogKind::Exception:
      return LogLevel::EXCEPT;
    default:
      return LogLevel::DEBUG;
  }
}

// The file, and the engine's lines that go into it too.
struct Output {
  LogWriter writer{App::get().options().dataFolder / "log"};
  LogWatch engineLines{[this](LogKind kind, const std::string& text) {
    const LogLevel level = levelOf(kind);
    if (writer.isWriting() || !isOn(level)) return;
    static const std::map<LogLevel, const char*> names{{LogLevel::WARNING, "WARNING"},
                                                       {LogLevel::ERROR, "ERROR"},
                                                       {LogLevel::EXCEPT, "EXCEPT"},
                                                       {LogLevel::DEBUG, "DEBUG"}};
    writer.WriteLog(stamped(formatted(" [SYS_{0}]: {1}", names.at(level), text)), level, false);
  }};
};
Output& output() {
  static Output output;
  return output;
}

void write(LogLevel level, std::string_view name, std::string_view text) {
  output().writer.WriteLog(stamped(formatted(" [{0}]: {1}", name, text)), level, true);
}

// "ShopPage.OnClose(): " out of "void ShopPage::OnClose(int)"
std::string callerPrefix(ccLogger::Stack stack, const std::source_location& where) {
  if (stack == ccLogger::Stack::Hide) return {};
  std::string name = where.function_name();
  name.resize(std::min(name.find('('), name.size()));
  name.erase(0, name.rfind(' ') + 1);
  if (const std::size_t scope = name.rfind("::"); scope != std::string::npos)
    name.replace(scope, 2, ".");
  return name + "(): ";
}

std::string stackText(ccLogger::Stack stack) {
  constexpr int kOwnFrames = 2;
  if (stack == ccLogger::Stack::Hide) return {};
  std::array<void*, 64> frames{};
  const int count = backtrace(frames.data(), static_cast<int>(frames.size()));
  const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(frames.data(), count),
                                                           &std::free);
  std::string text;
  for (int i = kOwnFrames; names && i < count; ++i) text.append("\n").append(names.get()[i]);
  return text;
}

std::string innermostText(const std::exception& error) {
  try {
    std::rethrow_if_nested(error);
  } catch (const std::exception& cause) {
    return innermostText(cause);
  } catch (...) {
  }
  return error.what();
}

}  // namespace

void ccLogger::levels(int mask) {
  settings().levels = mask;
}
void ccLogger::debugFilter(std::string filter) {
  const std::lock_guard lock(settings().mutex);
  settings().filter = std::move(filter);
}

void ccLogger::Debug(std::string_view message, Stack stack, Where where) {
  if (!passes({}) || !isOn(LogLevel::DEBUG)) return;
  const uint64_t index = settings().debugLines++;
  write(LogLevel::DEBUG, "DEBUG",
        formatted("{0}{1} Index = {2}", callerPrefix(stack, where), message, index));
}
void ccLogger::Debug(std::string_view filter, std::string_view message, Stack stack, Where where) {
  if (!passes(filter) || !isOn(LogLevel::DEBUG)) return;
  write(LogLevel::DEBUG, "DEBUG", callerPrefix(stack, where).append(message));
}
void ccLogger::Info(std::string_view message, Stack stack, Where where) {
  if (isOn(LogLevel::INFO))
    write(LogLevel::INFO, "INFO", callerPrefix(stack, where).append(message));
}
void ccLogger::Warning(std::string_view message, Stack stack, Where where) {
  if (isOn(LogLevel::WARNING))
    write(LogLevel::WARNING, "WARNING", callerPrefix(stack, where).append(message));
}
void ccLogger::Error(std::string_view message, Stack stack) {
  if (isOn(LogLevel::ERROR))
    write(LogLevel::ERROR, "ERROR", std::string(message) + stackText(stack));
}
void ccLogger::Critical(std::string_view message, Stack stack) {
  if (isOn(LogLevel::CRITICAL))
    write(LogLevel::CRITICAL, "CRITICAL", std::string(message) + stackText(stack));
}
void ccLogger::Except(const std::exception& ex, std::string_view message) {
  if (!isOn(LogLevel::EXCEPT)) return;
  std::string text(message);
  if (!message.empty()) text += "\n";
  text += ex.what();
  if (const std::string cause = innermostText(ex); cause != ex.what()) text += "\n" + cause;
  write(LogLevel::CRITICAL, "EXCEPT", text + stackText(Stack::Show));
}

void ccLogger::Release() {
  output().writer.Release();
}
