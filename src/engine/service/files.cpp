// Reading, replacing and extending whole files.
#include "engine/service/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <fstream>
#include <system_error>

#include "engine/core/format.h"
#include "engine/core/log.h"

namespace engine::files {

namespace {

// Reads regular files, not folders or pipes. An empty file gives empty content, which differs from
// none.
template <class Content>
std::optional<Content> readAs(const Path& file) {
  std::error_code error;
  if (!std::filesystem::is_regular_file(file, error)) return std::nullopt;
  const auto size = std::filesystem::file_size(file, error);
  std::ifstream in(file, std::ios::binary);
  if (error || !in) return std::nullopt;
  Content content(size, {});
  in.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(size));
  // Meeting the end early sets other flags than bad, so a file that shrank after its size was
  // taken still counts as read; the resize below cuts the unused tail.
  if (in.bad()) return std::nullopt;
  content.resize(static_cast<std::size_t>(in.gcount()));
  return content;
}

// One value for the whole process, atomic because writes may run on several threads. A later
// failure replaces an earlier one, and 0 means none.
std::atomic<int> lastFailure = 0;

// The empty text for 0 is what takeFailure returns when nothing has failed.
std::string reasonOf(const std::error_code& error) {
  switch (error.value()) {
    case 0:
      return {};
    case ENOSPC:
    case EDQUOT:
      return "磁盘已满";
    case EROFS:
      return "磁盘是只读的";
    case EACCES:
    case EPERM:
      return "没有写入的权限";
    case ENOTDIR:
    case EEXIST:
      return "路径上有不是文件夹的文件";
    default:
      return error.message();
  }
}

// Notes the reason for takeFailure and logs it. The result is false so that callers can return it
// directly.
bool failed(const Path& file, const std::error_code& error) {
  lastFailure = error.value();
  logError(formatted("无法写入文件 {0}: {1}", file.string(), reasonOf(error)));
  return false;
}

// Must be asked right after the failed call, before another one changes errno.
std::error_code lastError() {
  return {errno, std::generic_category()};
}

std::error_code writeAll(int descriptor, std::span<const uint8_t> bytes) {
  std::error_code error;
  // The system may take fewer bytes than offered: of 10 it may write 4, and the next round offers
  // the other 6. An interrupted call is simply repeated.
  while (!bytes.empty() && !error) {
    const ssize_t written = ::write(descriptor, bytes.data(), bytes.size());
    if (written >= 0) {
      bytes = bytes.subspan(static_cast<std::size_t>(written));
    } else if (errno != EINTR) {
      error = lastError();
    }
  }
  return error;
}

// So that a crash of the machine leaves no empty file.
std::error_code writeToDisk(int descriptor, std::span<const uint8_t> bytes) {
  std::error_code error = writeAll(descriptor, bytes);
  if (!error && ::fsync(descriptor) != 0) error = lastError();
  // Closes even after a failure, so the descriptor does not leak, and keeps the first error since
  // that names the cause.
  if (::close(descriptor) != 0 && !error) error = lastError();
  return error;
}

std::error_code makeFolderOf(const Path& file) {
  std::error_code error;
  // A bare file name has no parent and needs no folder.
  if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), error);
  return error;
}

std::span<const uint8_t> bytesOf(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

}  // namespace

std::optional<Bytes> read(const Path& file) {
  return readAs<Bytes>(file);
}

std::optional<std::string> readText(const Path& file) {
  return readAs<std::string>(file);
}

std::optional<std::string> readText(std::span<const std::string> folders, const Path& file) {
  // A file that is there but cannot be read is passed over like a missing one.
  for (const std::string& folder : folders)
    if (auto text = readText(folder / file)) return text;
  return std::nullopt;
}

bool write(const Path& file, std::span<const uint8_t> bytes, Access access) {
  // "a.dat" is first written as "a.dat.new" in the same folder, so the rename stays within one
  // file system and can replace the old file in a single step.
  Path fresh = file;
  fresh += ".new";
  std::error_code error = makeFolderOf(file);
  if (!error) {
    ::unlink(fresh.c_str());  // one left by a crash may be open to others
    // The system's umask still takes rights away from 0666, while 0600 leaves the file to its
    // owner.
    const int mode = access == Access::OwnerOnly ? 0600 : 0666;
    // O_EXCL insists on a new file. An existing one would keep its own rights, and the mode would
    // have no effect.
    const int descriptor = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    error = descriptor < 0 ? lastError() : writeToDisk(descriptor, bytes);
  }
  // Comes after the data is on the disk. Until then the old file is untouched, and a failure
  // removes just the new one.
  if (!error) std::filesystem::rename(fresh, file, error);
  if (!error) return true;
  ::unlink(fresh.c_str());
  return failed(file, error);
}

bool writeText(const Path& file, std::string_view text) {
  return write(file, bytesOf(text));
}

bool append(const Path& file, std::string_view text) {
  // Opens, adds and closes within this one statement.
  return Output(file).add(text);
}

Output::Output(Path file) : file_(std::move(file)) {
  std::error_code error = makeFolderOf(file_);
  // With O_APPEND the system puts each write at the current end of the file.
  if (!error) descriptor_ = ::open(file_.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0666);
  if (!error && descriptor_ < 0) error = lastError();
  // Told once here. The descriptor stays -1, and add then returns false without another log line.
  if (error) failed(file_, error);
}

Output::~Output() {
  if (descriptor_ >= 0) ::close(descriptor_);
}

bool Output::add(std::string_view text) {
  if (descriptor_ < 0) return false;
  const std::error_code error = writeAll(descriptor_, bytesOf(text));
  return error ? failed(file_, error) : true;
}

std::string takeFailure() {
  // Reads and clears in one step, so a failure noted by another thread in between is not lost.
  return reasonOf({lastFailure.exchange(0), std::generic_category()});
}

bool remove(const Path& file) {
  std::error_code error;
  // Also false when there was no such file; nothing is logged.
  return std::filesystem::remove(file, error);
}

bool isInside(std::string_view relativePath) {
  // A zero byte would end the path early once it is passed on as a C string.
  if (relativePath.empty() || relativePath.find('\0') != std::string_view::npos) return false;
  std::string slashed(relativePath);
  // Linux takes a backslash for an ordinary character, so without this "a\..\b" would be a single
  // part and its ".." would go unnoticed.
  std::ranges::replace(slashed, '\\', '/');
  const Path path(slashed);
  // Compares whole parts: "a/../b" is refused, "a..b" is not.
  return path.is_relative() && std::ranges::find(path, Path("..")) == path.end();
}

FolderLock::FolderLock(const Path& folder) {
  const Path file = folder / "lock";
  std::error_code error = makeFolderOf(file);
  // The file's existence means nothing; the lock on the open descriptor counts. O_CLOEXEC keeps
  // programs started from here from inheriting it.
  file_ = error ? -1 : ::open(file.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
  if (file_ < 0) {
    if (!error) error = lastError();
    throw std::runtime_error(
        formatted("无法在文件夹 {0} 中保存游戏数据：{1}", folder.string(), reasonOf(error)));
  }
  // LOCK_NB fails at once instead of waiting for the other process. The system drops the lock when
  // the descriptor closes, even after a crash, so a lock file left behind does no harm.
  if (::flock(file_, LOCK_EX | LOCK_NB) == 0) return;
  ::close(file_);
  throw std::runtime_error(
      formatted("游戏已经在运行：另一个窗口正在使用文件夹 {0}", folder.string()));
}

FolderLock::~FolderLock() {
  ::close(file_);
}

}  // namespace engine::files
