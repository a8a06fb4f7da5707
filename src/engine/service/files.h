// Whole-file helpers. A write goes beside the file and is then renamed, so no half file is left.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine::files {

using Path = std::filesystem::path;
using Bytes = std::vector<uint8_t>;

enum class Access { Usual, OwnerOnly };  // who may read a new file

std::optional<Bytes> read(const Path& file);  // none when it cannot be read
std::optional<std::string> readText(const Path& file);
// From the first of these folders that has the file.
std::optional<std::string> readText(std::span<const std::string> folders, const Path& file);
// Makes missing folders. False, with an error line, when nothing was written; the old file stays.
// Writing may happen on any thread.
bool write(const Path& file, std::span<const uint8_t> bytes, Access access = Access::Usual);
bool writeText(const Path& file, std::string_view text);
bool append(const Path& file, std::string_view text);
// A file that takes text after text, behind what it holds. Adding fails as writing does.
class Output {
 public:
  explicit Output(Path file);
  ~Output();
  Output(const Output&) = delete;
  Output& operator=(const Output&) = delete;
  bool add(std::string_view text);

 private:
  const Path file_;
  int descriptor_ = -1;
};
// Why the last write failed, as "磁盘已满"; empty when none has failed since it was asked.
std::string takeFailure();
bool remove(const Path& file);
// A relative path without ".." parts: safe to join to a folder of ours, whoever sent it.
bool isInside(std::string_view relativePath);

// Keeps a folder for this process as long as it lives. Raises std::runtime_error, with a text for
// the player, when another one has it or nothing can be written there.
class FolderLock {
 public:
  explicit FolderLock(const Path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int file_;
};

}  // namespace engine::files
