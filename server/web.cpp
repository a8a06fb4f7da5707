#include "server/web.h"

#include <httplib.h>

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/format.h"
#include "engine/service/bundle.h"
#include "engine/service/files.h"
#include "framework/util/md5.h"

namespace server {

namespace {

namespace files = engine::files;
using engine::AssetKind;

constexpr const char* kHost = "127.0.0.1";
constexpr int kNotFound = 404, kTooLarge = 413, kWrongHost = 421;
constexpr std::size_t kMostBytes = std::size_t{1} << 20;  // of what is sent in at once
constexpr std::size_t kMostUploads = 100;                 // the last ones are kept
constexpr int kLogSeconds = 60;  // from one sending of log lines to the next

constexpr const char* kType = "application/octet-stream";

enum ServerState { kNew = 1, kHot = 2, kMaintained = 4, kComing = 6 };

struct ListedServer {
  const char* name;
  ServerState state;
};

// Clients propose the last one that is open.
constexpr ListedServer kServers[] = {
    {"华容古道", kMaintained}, {"定军山下", kComing}, {"虎牢关前", kHot}, {"桃园结义", kNew}};

constexpr int kSpriteSet = 5;
constexpr int kOneAsset = 1;

AssetKind kindOf(const files::Path& file) {
  static const std::map<std::string, AssetKind> kinds = {
      {".png", AssetKind::Picture}, {".svg", AssetKind::Picture},   {".wav", AssetKind::Sound},
      {".ogg", AssetKind::Sound},   {".figure", AssetKind::Figure}, {".xml", AssetKind::Template},
      {".txt", AssetKind::Text}};
  const auto found = kinds.find(file.extension().string());
  return found == kinds.end() ? AssetKind::Data : found->second;
}

std::vector<files::Path> sorted(const files::Path& folder) {
  std::vector<files::Path> paths;
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
    paths.push_back(entry.path());
  }
  std::ranges::sort(paths);
  return paths;
}

std::span<const uint8_t> bytes(const std::string& text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

}  // namespace

Web::Web(std::mutex& mutex, const Clock& clock, const Faults& faults, Options options)
    : mutex_(mutex),
      clock_(clock),
      faults_(faults),
      options_(std::move(options)),
      http_(std::make_unique<httplib::Server>()) {
  reset();
  readAssets(options_.site / "assets");
  page(".*/ver/LoadVer\\.php", [this](const auto&) { return versionText(); });
  page(".*/ver/ccData_A\\.bytes", [this](const auto&) { return tableFile(); });
  page(".*/assetbundles/Android/Resource\\.csv", [this](const auto&) { return assetList(); });
  page(".*/assetbundles/Android/(.+)",
       [this](const auto& request) { return asset(request.matches[1]); });
  page(".*/GameService/(\\w+\\.bytes)", [this](const auto& request) {
    return files::readText(options_.site / "GameService" / request.matches[1].str());
  });
  page(".*/BrovtalPay/CheckPay\\.php",
       [this](const auto&) { return site.takesPay ? "open" : "ok"; });
  page(".*/Log/SaveLog\\.php", [this](const auto& request) {
    uploads.push_back({request.get_param_value("iUserId"), request.get_param_value("strLog")});
    if (uploads.size() > kMostUploads) uploads.erase(uploads.begin());
    return "saved";
  });

  port_ = options_.port;
  if (port_ == 0)
    port_ = http_->bind_to_any_port(kHost);
  else if (!http_->bind_to_port(kHost, port_))
    port_ = -1;
  if (port_ < 0) throw std::runtime_error("port " + std::to_string(options_.port) + " is taken");
  refuseStrangers();
  thread_ = std::thread([this] { http_->listen_after_bind(); });
  while (!http_->is_running()) std::this_thread::yield();  // or it could not be stopped
}

Web::~Web() {
  http_->stop();
  thread_.join();
}

void Web::reset() {
  site = {.newestVersion = options_.clientVersion};
  uploads.clear();
}

void Web::page(const std::string& pattern, Page page) {
  const auto answer = [this, page](const httplib::Request& request, httplib::Response& response) {
    const std::lock_guard lock(mutex_);
    const std::optional<std::string> content = page(request);
    const auto fault = std::ranges::find_if(faults_.http, [&](const auto& one) {
      return request.path.find(one.first) != std::string::npos;
    });
    if (fault != faults_.http.end() && fault->second != Faults::kCut) {
      response.status = fault->second;
    } else if (!content) {
      response.status = kNotFound;
    } else if (fault != faults_.http.end()) {
      response.set_content_provider(content->size(), kType,
                                    [half = content->substr(0, content->size() / 2)](
                                        std::size_t, std::size_t, httplib::DataSink& sink) {
                                      sink.write(half.data(), half.size());
                                      return false;
                                    });
    } else {
      response.set_content(*content, kType);
    }
  };
  http_->Get(pattern, answer);
  http_->Post(pattern, answer);
}

// Before anything of a body is read. Whoever asks for another host is a web page whose address
// leads here, and a body without a length could go on for ever. Each line takes one request, so
// that the body of one that was refused is not taken for the next.
void Web::refuseStrangers() {
  http_->set_keep_alive_max_count(1);
  http_->set_payload_max_length(kMostBytes);
  const std::string host = kHost + (":" + std::to_string(port_));
  http_->set_pre_routing_handler(
      [host](const httplib::Request& request, httplib::Response& response) {
        if (request.get_header_value("Host") != host)
          response.status = kWrongHost;
        else if (request.has_header("Transfer-Encoding"))
          response.status = kTooLarge;
        else
          return httplib::Server::HandlerResponse::Unhandled;
        return httplib::Server::HandlerResponse::Handled;
      });
}

void Web::readAssets(const files::Path& folder) {
  for (const files::Path& bundle : sorted(folder)) {
    std::vector<engine::BundleAsset> parts;
    for (const files::Path& file : sorted(bundle)) {
      parts.push_back(
          {kindOf(file), file.stem().string(), files::read(file).value_or(files::Bytes())});
    }
    const files::Bytes whole = engine::Bundle::write(parts);
    assets_.push_back({bundle.filename().string(), {whole.begin(), whole.end()}, md5(whole)});
  }
}

std::optional<std::string> Web::tableFile() const {
  const std::optional<files::Bytes> packed = files::read(options_.tables);
  if (!packed) return std::nullopt;
  return std::string(packed->begin(), packed->end());
}

// tables-0-0-0-assets : servers : whether and how often to send log lines : newest client
std::string Web::versionText() const {
  const std::string tables = md5(bytes(tableFile().value_or("")));
  return tables + "-0-0-0-" + md5(bytes(assetList())) + ":" + serverList() + ":" +
         (site.collectsLogs ? "1:" : "0:") + std::to_string(kLogSeconds) + ":" +
         std::to_string(site.newestVersion);
}

// id, name, channel, address, port, number, state, channels that do not see it, opening time: by
// the client's own clock, which is all that it has before it logs in. Only the new one needs it;
// the others stay in sight when somebody sets that clock back.
std::string Web::serverList() const {
  const int64_t now = std::min<int64_t>(clock_.seconds(), clock_.running() / 1000);
  const engine::DateTime opened = engine::fromSeconds(now + Clock::kHomeZone - Clock::kDay);
  const std::string date = engine::formatted("{0}{1:d2}{2:d2}{3:d2}{4:d2}", opened.year,
                                             opened.month, opened.day, opened.hour, opened.minute);
  std::string list;
  for (int id = 1; const ListedServer& one : kServers) {
    if (id > 1) list += "1#QW";
    list +=
        engine::formatted("{0},{1},,{2},{3},{0},{4},,{5}", id++, one.name, kHost, options_.gamePort,
                          static_cast<int>(one.state), one.state == kNew ? date : "");
  }
  return list;
}

// Two lines that nobody reads, then a row for each bundle.
std::string Web::assetList() const {
  std::string list = "资源列表\r\nid,type,priority,in package,path,digest,needs";
  int id = 0;
  for (const Asset& asset : assets_) {
    const int type = asset.path.ends_with("_png.bytes") ? kSpriteSet : kOneAsset;
    list += engine::formatted("\r\n{0},{1},2,0,{2},{3},", ++id, type, asset.path, asset.digest);
  }
  return list;
}

std::optional<std::string> Web::asset(const std::string& path) const {
  const auto found = std::ranges::find(assets_, path, &Asset::path);
  return found == assets_.end() ? std::nullopt : std::optional(found->content);
}

}  // namespace server
