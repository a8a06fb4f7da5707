// The HTTP side: what a client fetches before it logs in, and what it sends in.
//
// Below the folder "site" lie texts as they are sent, and the assets: a folder for each bundle,
// with its pictures, sounds and figures as files. Whatever is put there is downloaded.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "server/clock.h"
#include "server/faults.h"

namespace httplib {
class Server;
struct Request;
}  // namespace httplib

namespace server {

// What the version text and the texts beside it tell.
struct Site {
  int newestVersion;          // of the client
  bool collectsLogs = false;  // clients are to send in their log lines
  bool takesPay = true;
};

// Log lines that a client has sent in.
struct LogUpload {
  std::string user;
  std::string lines;
};

class Web {
 public:
  struct Options {
    int port = 0;  // 0 = a free one
    std::filesystem::path site;
    std::filesystem::path tables;
    int gamePort = 0;
    int clientVersion = 0;
  };

  Web(std::mutex& mutex, const Clock& clock, const Faults& faults, Options options);
  ~Web();
  int port() const { return port_; }

  // --- Under the mutex ---
  void reset();
  Site site;
  std::vector<LogUpload> uploads;  // the last ones

 private:
  struct Asset {
    std::string path;
    std::string content;
    std::string digest;
  };
  // Nothing where no such page is.
  using Page = std::function<std::optional<std::string>(const httplib::Request&)>;

  void page(const std::string& pattern, Page page);
  void refuseStrangers();
  void readAssets(const std::filesystem::path& folder);
  std::optional<std::string> tableFile() const;
  std::string versionText() const;
  std::string serverList() const;
  std::string assetList() const;
  std::optional<std::string> asset(const std::string& path) const;

  std::mutex& mutex_;
  const Clock& clock_;
  const Faults& faults_;
  const Options options_;
  std::vector<Asset> assets_;
  std::unique_ptr<httplib::Server> http_;
  int port_ = 0;
  std::thread thread_;
};

}  // namespace server
