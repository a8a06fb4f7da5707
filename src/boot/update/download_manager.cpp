#include "boot/update/download_manager.h"

#include <algorithm>
#include <cctype>

#include "engine/app/app.h"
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

bool isMd5(std::string_view digest) {
  return digest.size() == kMd5Digits &&
         digest.find_first_not_of("0123456789abcdefABCDEF") == digest.npos;
}

// Empty when the file has arrived and lies in its place.
std::string store(const HttpResult& result, const std::filesystem::path& to,
                  std::string_view digest) {
  if (!result.ok()) return result.error;
  if (!hasDigest(result.body, digest)) return "MD5不符";
  return files::write(to, result.body) ? "" : "无法写入";
}

}  // namespace

bool hasDigest(std::vector<uint8_t> content, std::string_view digest) {
  if (!isMd5(digest)) return true;
  std::string expected(digest);
  std::ranges::transform(expected, expected.begin(),
                         [](unsigned char c) { return std::tolower(c); });
  if (md5(content) == expected) return true;
  const std::string& key = gloData().glo_strResourcePwd;
  for (std::size_t i = 0; i < std::min(content.size(), kMaskedBytes) && !key.empty(); ++i)
    content[i] ^= static_cast<uint8_t>(key[i % key.size()]);
  return md5(content) == expected;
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
  if (waiting_.empty() && loading_.empty()) return;
  start();
  finish();
  if (waiting_.empty() && loading_.empty()) endBatch();
}

void DownloadManager::start() {
  while (!waiting_.empty() && loading_.size() < kMostAtOnce) {
    loading_.push_back(std::move(waiting_.front()));
    waiting_.pop_front();
    loading_.back().request = App::get().http().get(loading_.back().url, {}, kTimeOut);
  }
}

void DownloadManager::finish() {
  std::vector<DownloadItem> arrived;
  for (DownloadItem& item : std::exchange(loading_, {})) {
    if (!item.request->done()) {
      loading_.push_back(std::move(item));
      continue;
    }
    const std::string error = store(item.request->result(), item.localFile, item.digest);
    if (error.empty()) {
      MessageBox::DEBUG("加载成功 {0} {1}", item.url, item.localFile.string());
      arrived.push_back(std::move(item));
      continue;
    }
    MessageBox::DEBUG("加载失败 {0} [{1}]", item.url, error);
    const bool again = item.retryTimes-- > 0;
    if (again) item.request = App::get().http().get(item.url, {}, kTimeOut);
    (again ? loading_ : failed_).push_back(std::move(item));
  }
  for (const DownloadItem& item : arrived) item.done(item.data);
}

void DownloadManager::endBatch() {
  if (failed_.empty()) return complete_({});
  uiEvents().f_Broadcast(UIMessageDef::UI_DOWNLOADRESERO,
                         format("下载资源失败,请重试.({0})", failed_.size()));
  for (DownloadItem& item : std::exchange(failed_, {})) {
    item.retryTimes = 0;
    waiting_.push_back(std::move(item));
  }
}
