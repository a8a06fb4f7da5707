// HTTP requests, polled on the main thread. Every request ends with exactly one result: an answer,
// or an error once nothing has come for the time-out, or too much.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"

namespace engine {

struct HttpResult {
  int status = 0;           // 0 = no answer came
  std::string error;        // empty = it worked; also set for status 400 and above
  bool diskFailed = false;  // the file did not take the answer; the error says why
  std::vector<uint8_t> body;
  bool ok() const { return error.empty(); }
  std::string_view text() const {
    return {reinterpret_cast<const char*>(body.data()), body.size()};
  }
};

struct HttpOptions {
  double timeout = 30;                           // seconds without a sign of life
  std::size_t mostBytes = std::size_t{4} << 20;  // of the answer; enough for any text
  std::filesystem::path file{};                  // takes the answer, instead of the result's body
};

class HttpRequest {
 public:
  float progress() const { return progress_; }  // 0 to 1, as far as the length is known
  bool done() const { return done_; }
  const HttpResult& result() const { return result_; }
  void cancel() { cancelled_ = true; }  // its callback is not called any more

 private:
  friend class Http;
  float progress_ = 0;
  bool done_ = false;
  bool cancelled_ = false;
  HttpResult result_;
  Callback<const HttpResult&> then_;
};

class Http {
 public:
  using Then = Callback<const HttpResult&>;
  using Form = std::vector<std::pair<std::string, std::string>>;

  Http();
  ~Http();
  std::shared_ptr<HttpRequest> get(std::string url, Then then = {}, HttpOptions options = {});
  std::shared_ptr<HttpRequest> post(std::string url, Form form, Then then = {},
                                    HttpOptions options = {});
  void poll();  // once a frame
  bool busy() const;

 private:
  struct Transfer;
  std::shared_ptr<HttpRequest> start(const std::string& url, const Form* form, Then then,
                                     HttpOptions options);
  void* multi_;  // libcurl's set of transfers
  std::vector<std::unique_ptr<Transfer>> running_;
};

}  // namespace engine
