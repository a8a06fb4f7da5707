// HTTP through libcurl's multi interface: nothing here waits.
#include "engine/service/http.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/service/files.h"

namespace engine {

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr long kMostRedirects = 10;
// From this status on an answer counts as an error.
constexpr int kFirstErrorStatus = 400;

struct EasyEnd {
  void operator()(CURL* easy) const { curl_easy_cleanup(easy); }
};

// Joins the pairs as name=value with & between them. Names and values are escaped first, so "a b"
// with "1&2" becomes a%20b=1%262 and the & inside does not split the pair.
std::string encodeForm(const Http::Form& form) {
  const auto encode = [](const std::string& text) {
    const std::unique_ptr<char, decltype(&curl_free)> encoded(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), &curl_free);
    return std::string(encoded ? encoded.get() : "");
  };
  std::string body;
  for (const auto& [name, value] : form) {
    if (!body.empty()) body += '&';
    body.append(encode(name)).append("=").append(encode(value));
  }
  return body;
}

// A server on this machine is reached directly, whatever proxy is set.
std::string addressesWithoutProxy() {
  std::string list = "localhost,127.0.0.1,::1";
  // The option replaces what curl would read from no_proxy itself, so the user's list has to be
  // added by hand.
  if (const char* more = std::getenv("no_proxy")) list.append(",").append(more);
  return list;
}

}  // namespace

// One request on its way.
struct Http::Transfer {
  // Shared with the caller, who can read the result after the transfer is gone.
  std::shared_ptr<HttpRequest> request;
  std::unique_ptr<CURL, EasyEnd> easy{curl_easy_init()};
  HttpOptions options;
  std::optional<files::Output> file;  // takes the answer
  std::size_t received = 0;
  // curl writes into this buffer and holds pointers to the transfer, so a transfer must not change
  // its address while it runs. That is why they are kept by unique_ptr.
  char curlError[CURL_ERROR_SIZE] = "";
  // The refusal is our own reason for breaking off; curl would report just a failed write.
  std::string statusText, refusal;
  SteadyClock::time_point lastSign = SteadyClock::now();  // when something last moved
  curl_off_t moved = 0;
  bool ended = false;

  // Raises std::runtime_error when curl does not accept an option.
  template <class Value>
  void set(CURLoption option, Value value) {
    if (const CURLcode code = curl_easy_setopt(easy.get(), option, value); code != CURLE_OK) {
      throw std::runtime_error(curl_easy_strerror(code));
    }
  }

  // curl copies the texts given here, so temporaries will do. The private pointer leads poll back
  // from curl's handle to the transfer, and progress must be switched on for onProgress to be
  // called.
  void prepare(const std::string& url) {
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, kMostRedirects);
    set(CURLOPT_NOPROXY, addressesWithoutProxy().c_str());
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_ERRORBUFFER, &curlError[0]);
    set(CURLOPT_WRITEFUNCTION, &onBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &onHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, &onProgress);
    set(CURLOPT_XFERINFODATA, this);
  }

  // Just records the outcome; the callback follows in tell, once poll has taken the transfer out.
  void end(std::string error) {
    ended = true;
    request->result_.error = std::move(error);
  }

  // Picks the most telling reason: our refusal, then curl's own message, then the status line. To
  // curl a 404 is a success, so its status and body are kept and the error becomes "404 Not
  // Found"; below 400 the error stays empty.
  void end(CURLcode code) {
    if (!refusal.empty()) return end(refusal);
    if (code != CURLE_OK) return end(curlError[0] ? curlError : curl_easy_strerror(code));
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    request->result_.status = static_cast<int>(status);
    request->progress_ = 1;
    end(status < kFirstErrorStatus ? std::string() : statusText);
  }

  // Ends what curl itself would still wait for.
  void endIfUseless() {
    // Measures silence, not the whole duration: a long download may outlast the timeout as long as
    // bytes keep moving.
    const std::chrono::duration<double> silence = SteadyClock::now() - lastSign;
    if (request->cancelled_) {
      end("请求已取消");
    } else if (silence.count() > options.timeout) {
      end("连接超时");
    }
  }

  void tell() const {
    request->done_ = true;
    // Taken out of the request, so what the callback holds is released even if the caller keeps
    // the request. A cancelled request becomes done without its callback being called.
    const Then then = std::exchange(request->then_, {});
    if (!request->cancelled_) guarded(then.ownerName(), [&] { then(request->result_); });
  }

  // --- Called by curl ---

  static std::size_t onBody(char* data, std::size_t, std::size_t size, void* to) {
    auto& self = *static_cast<Transfer*>(to);
    self.received += size;
    // Tested before the part is stored, so neither the body nor the file grows past the limit.
    if (self.received > self.options.mostBytes) {
      self.refusal = "内容过长";
      return CURL_WRITEFUNC_ERROR;
    }
    // Returning anything but the size makes curl break the transfer off.
    if (self.file) return self.keep({data, size}) ? size : CURL_WRITEFUNC_ERROR;
    std::vector<uint8_t>& body = self.request->result_.body;
    body.insert(body.end(), data, data + size);
    return size;
  }

  // Adds to the file.
  bool keep(std::string_view part) {
    if (file->add(part)) return true;
    // takeFailure clears the reason, so asking again for a later part would replace it with an
    // empty text.
    if (refusal.empty()) refusal = files::takeFailure();  // the first reason is told once
    request->result_.diskFailed = true;
    return false;
  }

  static std::size_t onHeader(char* data, std::size_t, std::size_t size, void* to) {
    const std::string_view line(data, size);
    if (line.starts_with("HTTP/")) {  // "HTTP/1.1 404 Not Found"
      // In the example the first space is at 8 and the text runs from 9 up to 22, giving "404 Not
      // Found". Without a space start becomes the line's size and the text is empty. After a
      // redirect the later answer's line replaces the earlier one.
      const std::size_t start = std::min(line.find(' '), size - 1) + 1;
      const std::size_t end = line.find_last_not_of(" \r\n") + 1;
      static_cast<Transfer*>(to)->statusText = line.substr(start, std::max(start, end) - start);
    }
    return size;
  }

  static int onProgress(void* to, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t sent) {
    auto& self = *static_cast<Transfer*>(to);
    // curl calls this even when nothing moves, so a call alone is no sign of life; the sum of
    // received and sent bytes has to change.
    if (self.moved != now + sent) self.lastSign = SteadyClock::now();
    self.moved = now + sent;
    // The total is 0 while the length is unknown; progress then stays where it was.
    if (total > 0) {
      self.request->progress_ = static_cast<float>(now) / static_cast<float>(total);
    }
    return 0;
  }
};

Http::Http() : multi_(curl_multi_init()) {
  if (!multi_) throw std::runtime_error("无法初始化网络");
}

Http::~Http() {
  // Handles must leave the multi handle before they are cleaned up, and that one goes last.
  // Requests still running end without their callbacks.
  for (const auto& transfer : running_) curl_multi_remove_handle(multi_, transfer->easy.get());
  running_.clear();
  curl_multi_cleanup(multi_);
}

std::shared_ptr<HttpRequest> Http::get(std::string url, Then then, HttpOptions options) {
  return start(url, nullptr, std::move(then), std::move(options));
}

std::shared_ptr<HttpRequest> Http::post(std::string url, Form form, Then then,
                                        HttpOptions options) {
  return start(url, &form, std::move(then), std::move(options));
}

// Sets the request up and queues it; the sending happens in poll. If an option fails, the
// exception leaves running_ unchanged.
std::shared_ptr<HttpRequest> Http::start(const std::string& url, const Form* form, Then then,
                                         HttpOptions options) {
  auto transfer = std::make_unique<Transfer>();
  transfer->request = std::make_shared<HttpRequest>();
  transfer->request->then_ = std::move(then);
  transfer->options = std::move(options);
  if (const files::Path& file = transfer->options.file; !file.empty()) {
    // Output adds behind what a file holds, so an older one has to go first.
    files::remove(file);
    transfer->file.emplace(file);
    transfer->keep({});  // tells when there is no such file
  }
  transfer->prepare(url);
  if (form) {
    const std::string body = encodeForm(*form);
    // The size must be set before the copy, since it tells curl how many bytes to take. The copy
    // is needed because body ends with this block.
    transfer->set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
    transfer->set(CURLOPT_COPYPOSTFIELDS, body.c_str());
  }
  curl_multi_add_handle(multi_, transfer->easy.get());
  return running_.emplace_back(std::move(transfer))->request;
}

void Http::poll() {
  int count = 0;
  // Does what is possible without waiting and runs the body, header and progress functions above.
  // Requests move on through these calls, so poll has to be called again and again.
  curl_multi_perform(multi_, &count);
  while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    transfer->end(message->data.result);
  }
  for (const auto& transfer : running_) {
    // What curl has already finished keeps its outcome, even if it was cancelled or timed out in
    // the meantime.
    if (!transfer->ended) transfer->endIfUseless();
  }
  // Taken out first: a callback may start further requests.
  const auto firstEnded = std::ranges::stable_partition(
      running_, [](const auto& transfer) { return !transfer->ended; });
  // The partition is stable, so callbacks come in the order in which the requests were started.
  std::vector<std::unique_ptr<Transfer>> ended(std::move_iterator(firstEnded.begin()),
                                               std::move_iterator(firstEnded.end()));
  running_.erase(firstEnded.begin(), firstEnded.end());
  for (const auto& transfer : ended) {
    // Done before the callback; the transfers themselves are destroyed when poll returns, after
    // the last callback.
    curl_multi_remove_handle(multi_, transfer->easy.get());
    transfer->tell();
  }
}

bool Http::busy() const {
  // Requests that have ended no longer count while their callbacks run.
  return !running_.empty();
}

}  // namespace engine
