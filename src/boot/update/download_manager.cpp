/*
 * Moves each file through a few lists: f_RegDownload queues it in waiting_, start sends the
 * request and moves it to loading_, and finish delivers it, queues it again or puts it into
 * failed_. Nothing happens unless f_Update is called repeatedly. Once waiting_ and loading_ are
 * both empty, endBatch reports completion, or tells the player what failed and queues those files
 * again. Data goes to a part file first, which gets its final name only after the request and the
 * digest check have succeeded.
 */
#include "boot/update/download_manager.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <fstream>

#include "engine/service/files.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/util/md5.h"
#include "framework/util/message_box.h"

namespace {

constexpr std::size_t kMostAtOnce = 5;
constexpr int kRetries = 3;
constexpr double kTimeOut = 200;  // seconds without a sign of life
constexpr std::size_t kMaskedBytes = 100;
constexpr std::size_t kMd5Digits = 32;
constexpr const char* kPart = ".part";  // the end of a file's name while it comes

bool isMd5(std::string_view digest) {
  return digest.size() == kMd5Digits &&
         digest.find_first_not_of("0123456789abcdefABCDEF") == digest.npos;
}

// With the mask laid over its start.
std::string digestOf(const std::filesystem::path& file, std::string_view mask) {
  std::ifstream in(file, std::ios::binary);
  std::array<char, 64 * 1024> part;
  Md5 digest;
  // The last read usually comes up short and ends the loop, but gcount still gives its bytes to
  // the digest.
  for (bool isStart = true; in; isStart = false) {
    in.read(part.data(), part.size());
    const auto size = static_cast<std::size_t>(in.gcount());
    // Only the first 100 bytes of the file change, and the mask repeats: with 8 bytes of mask,
    // byte 10 is combined with mask byte 2. An empty mask is skipped, as the remainder would
    // divide by zero.
    for (std::size_t i = 0; isStart && !mask.empty() && i < std::min(size, kMaskedBytes); ++i)
      part[i] ^= mask[i % mask.size()];
    digest.add({reinterpret_cast<const uint8_t*>(part.data()), size});
  }
  return digest.digits();
}

}  // namespace

bool hasDigest(const std::filesystem::path& file, std::string_view digest) {
  if (!std::filesystem::is_regular_file(file)) return false;
  if (!isMd5(digest)) return true;
  std::string expected(digest);
  // The digests are compared as text, so upper case in the stated one must not matter.
  std::ranges::transform(expected, expected.begin(),
                         [](unsigned char c) { return std::tolower(c); });
  return digestOf(file, {}) == expected || digestOf(file, gloData().glo_strResourcePwd) == expected;
}

std::filesystem::path DownloadManager::DownloadItem::part() const {
  return localFile.string() + kPart;
}

// Needs a request that is done. The result is the reason for a failure; diskError is filled only
// when the disk was the cause, which endBatch uses to pick its message.
std::string DownloadManager::DownloadItem::store() {
  const HttpResult& result = request->result();
  diskError = result.diskFailed ? result.error : "";
  if (!result.ok()) return result.error;
  if (!hasDigest(part(), digest)) return "MD5不符";
  std::error_code error;
  std::filesystem::rename(part(), localFile, error);
  return diskError = error ? error.message() : "";
}

DownloadManager::~DownloadManager() {
  for (const DownloadItem& item : loading_) item.request->cancel();
}

void DownloadManager::f_RegDownload(std::string strUrl, std::filesystem::path localFile,
                                    ccCallback done, Arg data, std::string digest) {
  waiting_.push_back({std::move(strUrl), std::move(localFile), std::move(done), std::move(data),
                      std::move(digest), kRetries});
}

void DownloadManager::f_Update() {
  // Without this, an idle manager would report completion at every call.
  if (waiting_.empty() && loading_.empty()) return;
  start();
  finish();
  // Asked again, since callbacks run by finish may have registered more files.
  if (waiting_.empty() && loading_.empty()) endBatch();
}

void DownloadManager::f_RemoveParts(const std::filesystem::path& folder) {
  // Collected first and removed afterwards, so that the folder does not change under the iterator.
  std::vector<std::filesystem::path> parts;
  std::error_code error;
  std::filesystem::recursive_directory_iterator file(folder, error), end;
  for (; !error && file != end; file.increment(error))
    if (file->path().extension() == kPart) parts.push_back(file->path());
  for (const std::filesystem::path& part : parts) files::remove(part);
}

void DownloadManager::start() {
  for (auto item = waiting_.begin(); item != waiting_.end() && loading_.size() < kMostAtOnce;) {
    // An item that is still pausing is passed over and does not hold up those behind it.
    if (!item->pause.isOver()) {
      ++item;
      continue;
    }
    item->request = App::get().http().get(
        item->url, {}, {.timeout = kTimeOut, .mostBytes = mostBytes_, .file = item->part()});
    loading_.push_back(std::move(*item));
    item = waiting_.erase(item);
  }
}

void DownloadManager::finish() {
  std::vector<DownloadItem> arrived;
  // The list is emptied first, so that unfinished items can be put back during the loop.
  for (DownloadItem& item : std::exchange(loading_, {})) {
    if (!item.request->done()) {
      loading_.push_back(std::move(item));
      continue;
    }
    const std::string error = item.store();
    if (error.empty()) {
      MessageBox::DEBUG("加载成功 {0} {1}", item.url, item.localFile.string());
      arrived.push_back(std::move(item));
      continue;
    }
    MessageBox::DEBUG("加载失败 {0} [{1}]", item.url, error);
    files::remove(item.part());
    item.pause.begin();
    // Counts the retries after the first try: 3, 2 and 1 lead back to waiting_, and 0 leads to
    // failed_, after four tries.
    auto& next = item.retryTimes-- > 0 ? waiting_ : failed_;
    next.push_back(std::move(item));
  }
  // Called when the lists are settled, so a callback may register further files.
  for (const DownloadItem& item : arrived) item.done(item.data);
}

void DownloadManager::endBatch() {
  if (failed_.empty()) return complete_({});
  const auto unsaved = std::ranges::find_if(
      failed_, [](const DownloadItem& item) { return !item.diskError.empty(); });
  uiEvents().f_Broadcast(UIMessageDef::UI_DOWNLOADRESERO,
                         unsaved == failed_.end()
                             ? formatted("下载资源失败,请重试.({0})", failed_.size())
                             : formatted("无法保存下载的资源：{0}", unsaved->diskError));
  for (DownloadItem& item : std::exchange(failed_, {})) {
    // From now on each round has one try per file, so the player hears of a lasting failure after
    // every round.
    item.retryTimes = 0;
    waiting_.push_back(std::move(item));
  }
}
