// A log with levels that is kept in a file a day, together with the lines of the engine log.
#pragma once

#include <exception>
#include <source_location>
#include <string>
#include <string_view>

#include "framework/util/log_writer.h"

// The file is made at the first line. May be called from any thread.
class ccLogger {
 public:
  using Where = std::source_location;
  // Whether the caller's name stands before the message, or the call stack behind an error.
  enum class Stack { Hide, Show };

  static void levels(int mask);  // the LogLevels that are written; all at first
  // While it is not empty, only debug lines with this filter are written.
  static void debugFilter(std::string filter);

  static void Debug(std::string_view message, Stack stack = Stack::Show,
                    Where where = Where::current());
  static void Debug(std::string_view filter, std::string_view message, Stack stack = Stack::Show,
                    Where where = Where::current());
  static void Info(std::string_view message, Stack stack = Stack::Show,
                   Where where = Where::current());
  static void Warning(std::string_view message, Stack stack = Stack::Show,
                      Where where = Where::current());
  static void Error(std::string_view message, Stack stack = Stack::Show);
  static void Critical(std::string_view message, Stack stack = Stack::Show);
  // With the innermost cause, when errors are nested.
  static void Except(const std::exception& ex, std::string_view message = {});
  static void Release();
};
