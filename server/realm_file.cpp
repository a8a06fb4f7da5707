#include "server/realm_file.h"

#include <unistd.h>

#include <cerrno>
#include <stdexcept>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/service/files.h"
#include "framework/util/md5.h"
#include "net/codec/fixed_text.h"
#include "net/codec/socket_buf.h"
#include "server/player.h"

namespace server {

namespace {

namespace files = engine::files;

constexpr std::string_view kMark = "三国存档";
constexpr int kVersion = 2;

struct Head {
  FixedText<16> mark{};
  int32_t version = 0;
  FixedText<33> digest{};  // of what follows
  FIELDS(mark, version, digest)
};

// Nothing when it cannot be read.
std::optional<Bytes> contentOf(ByteSpan file) {
  const auto head = StructCodec::BytesToRecord<Head>(file);
  if (!head || head->mark != kMark || head->version != kVersion) return std::nullopt;
  const ByteSpan content = file.subspan(wireSize<Head>);
  if (head->digest != md5(content)) return std::nullopt;
  return Bytes(content.begin(), content.end());
}

files::Path copyOf(files::Path file) {
  return file += ".before";
}

// Puts these bytes in the file's place, and what was there in that of the copy. That comes last:
// until something newer is there, the copy has to be a file of its own.
bool replace(const files::Path& file, ByteSpan bytes) {
  const files::Path copy = copyOf(file);
  files::Path old = file;
  old += ".old";
  std::error_code error;
  // A full disk has no room for three of them.
  if (std::filesystem::exists(file, error) &&
      std::filesystem::space(file, error).available < 2 * bytes.size())
    std::filesystem::remove(copy, error);
  std::filesystem::remove(old, error);
  std::filesystem::create_hard_link(file, old, error);  // the new file will be another one
  if (error) std::filesystem::copy_file(file, old, error);
  const bool isKept = !error;
  if (!files::write(file, bytes, files::Access::OwnerOnly)) return false;
  if (isKept) std::filesystem::rename(old, copy, error);
  return true;
}

std::optional<Bytes> readWhole(const files::Path& file) {
  const auto bytes = files::read(file);
  return bytes ? contentOf(*bytes) : std::nullopt;
}

// One that belongs to somebody else, as after sudo, is not damaged.
void checkAccess(const files::Path& file) {
  if (::access(file.c_str(), R_OK) != 0 && errno == EACCES)
    throw std::runtime_error(engine::formatted("没有读取存档的权限：{0}", file.string()));
}

files::Path freeNameFor(const files::Path& file) {
  for (int number = 1;; ++number) {
    files::Path name = file;
    name += ".unreadable-" + std::to_string(number);
    if (!std::filesystem::exists(name)) return name;
  }
}

// Gives a line with its new name.
std::string setAside(const files::Path& file) {
  const files::Path aside = freeNameFor(file);
  std::error_code error;
  std::filesystem::rename(file, aside, error);
  if (error)
    throw std::runtime_error(
        engine::formatted("存档无法读取，也无法移开：{0}（{1}）", file.string(), error.message()));
  return "\n" + aside.string();
}

}  // namespace

RealmRead readRealm(const files::Path& file) {
  const files::Path copy = copyOf(file);
  const bool wasThere = std::filesystem::exists(file);
  if (!wasThere && !std::filesystem::exists(copy)) return {};
  checkAccess(file);
  if (auto realm = readWhole(file)) return {*std::move(realm), ""};
  checkAccess(copy);

  std::string aside = wasThere ? setAside(file) : "";
  auto realm = readWhole(copy);
  if (!realm && std::filesystem::exists(copy)) aside += setAside(copy);
  // In its place at once: the next start finds it there, also when nothing is saved until then. On
  // a full disk the copy stays all that there is.
  if (realm) writeRealm(file, *realm);
  const std::string trouble =
      std::string(wasThere ? "存档已损坏" : "存档不见了") +
      (realm ? "，游戏将从上一份存档继续。" : "，也没有可用的备份，游戏只能重新开始。") +
      (aside.empty() ? "" : "损坏的文件保留为：" + aside);
  engine::logError(trouble);
  return {std::move(realm).value_or(Bytes()), trouble};
}

bool writeRealm(const files::Path& file, ByteSpan realm) {
  Bytes bytes = StructCodec::RecordToBytes(Head{kMark, kVersion, md5(realm)});
  bytes.insert(bytes.end(), realm.begin(), realm.end());
  return replace(file, bytes);
}

}  // namespace server
