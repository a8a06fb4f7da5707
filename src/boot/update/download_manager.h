// Fetches many files over HTTP, a few at a time, until all of them have arrived.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "boot/update/pause.h"
#include "engine/service/http.h"
#include "framework/engine.h"

// Files go straight to the disk, and take their place once they are whole. One that fails is tried
// again, after a pause that becomes longer. What is still missing after some times is told to the
// player by UIMessageDef::UI_DOWNLOADRESERO, and goes on being tried.
class DownloadManager : public Tracked {
 public:
  explicit DownloadManager(std::size_t mostBytes = HttpOptions().mostBytes)
      : mostBytes_(mostBytes) {}
  ~DownloadManager() override;

  // The callback is called once the file is written. A file whose digest is another one has failed;
  // a digest that is no MD5 says nothing.
  void f_RegDownload(std::string strUrl, std::filesystem::path localFile, ccCallback done = {},
                     Arg data = {}, std::string digest = {});
  // Called each time that nothing is left to fetch.
  void f_RegCompleteCallBack(ccCallback done) { complete_ = std::move(done); }
  void f_Update();  // from time to time

  // What lies below this folder of downloads that the end of the client has cut off.
  static void f_RemoveParts(const std::filesystem::path& folder);

 private:
  struct DownloadItem {
    std::string url;
    std::filesystem::path localFile;
    ccCallback done;
    Arg data;
    std::string digest;
    int retryTimes;
    Pause pause{};
    std::shared_ptr<HttpRequest> request = nullptr;
    std::string diskError{};  // why the disk has not taken it

    std::filesystem::path part() const;  // the file while it comes
    // Empty when the file has arrived and lies in its place.
    std::string store();
  };

  void start();
  void finish();
  void endBatch();

  const std::size_t mostBytes_;  // of a file
  ccCallback complete_;
  std::vector<DownloadItem> waiting_, loading_, failed_;
};

// Whether a file is there with the digest that is stated for it: as it is, or with the key of
// GloData laid over its start. Every file has a digest that is no MD5.
bool hasDigest(const std::filesystem::path& file, std::string_view digest);
