// Fetches many files over HTTP, a few at a time, until all of them have arrived.
#pragma once

#include <deque>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "framework/engine.h"

namespace engine {
class HttpRequest;
}

// A file that fails is tried again some times. What is missing then starts anew, after
// UIMessageDef::UI_DOWNLOADRESERO with a text for the player.
class DownloadManager : public Tracked {
 public:
  ~DownloadManager() override;

  // The callback is called once the file is written. A file whose digest is another one has failed;
  // a digest that is no MD5 says nothing.
  void f_RegDownload(std::string strUrl, std::filesystem::path localFile, ccCallback done = {},
                     Arg data = {}, std::string digest = {});
  // Called each time that nothing is left to fetch.
  void f_RegCompleteCallBack(ccCallback done) { complete_ = std::move(done); }
  void f_Update();  // from time to time

 private:
  struct DownloadItem {
    std::string url;
    std::filesystem::path localFile;
    ccCallback done;
    Arg data;
    std::string digest;
    int retryTimes;
    std::shared_ptr<HttpRequest> request = nullptr;
  };

  void start();
  void finish();
  void endBatch();

  ccCallback complete_;
  std::deque<DownloadItem> waiting_;
  std::vector<DownloadItem> loading_, failed_;
};

// Whether a file has the digest that is stated for it: as it is, or with the key of GloData laid
// over its start.
bool hasDigest(std::vector<uint8_t> content, std::string_view digest);
