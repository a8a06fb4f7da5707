// HTTP requests against a server on this machine.
#include <httplib.h>

#include <atomic>
#include <chrono>
#include <thread>

#include "engine/core/log.h"
#include "engine/service/files.h"
#include "engine/service/http.h"
#include "support/support.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

// Runs an httplib server on a thread of its own while the test thread drives Http by polling.
// Requests made with record() leave their outcome in results and last, and finish() polls until
// nothing is under way, so a test asks, finishes and then looks at last.
class HttpTest : public testing::Test {
 protected:
  HttpTest() {
    server.Get("/text", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content("你好 " + request.get_param_value("name"), "text/plain");
    });
    server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content(
          request.get_param_value("a") + "|" + request.get_param_value("b&=") + "|" + request.body,
          "text/plain");
    });
    server.Get("/moved", [](const httplib::Request&, httplib::Response& response) {
      response.set_redirect("/text");
    });
    server.Get("/away", [](const httplib::Request&, httplib::Response& response) {
      response.set_redirect("file:///etc/passwd");
    });
    server.Get("/denied", [](const httplib::Request&, httplib::Response& response) {
      response.status = 403;
      response.set_content("no", "text/plain");
    });
    // Never answers: it holds its connection until the destructor sets ends.
    server.Get("/silent", [this](const httplib::Request&, httplib::Response&) {
      while (!ends) std::this_thread::sleep_for(1ms);
    });
    // Half of what it promises, then the connection ends.
    server.Get("/half", [](const httplib::Request&, httplib::Response& response) {
      // Promises 1000 bytes. The first call, at offset 0, sends 500; the next comes with offset
      // 500, waits a little and returns false, which breaks the connection off.
      response.set_content_provider(1000, "text/plain",
                                    [](size_t offset, size_t, httplib::DataSink& sink) {
                                      if (offset > 0)
                                        return std::this_thread::sleep_for(100ms), false;
                                      return sink.write(std::string(500, 'x').data(), 500);
                                    });
    });
    // The system picks a free port, so it is known only after binding. The constructor then waits
    // until the server runs, so that no test asks too early.
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~HttpTest() override {
    http.reset();  // the server waits for open connections
    // Must come before stop() and join(): a /silent handler still in its loop would keep the
    // server's thread from ending.
    ends = true;
    server.stop();
    thread.join();
  }

  std::string url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port) + path;
  }

  // The callback holds this, so the fixture has to outlive each request it is given to.
  Http::Then record() {
    return Http::Then([this](const HttpResult& result) {
      ++results;
      last = result;
    });
  }

  void finish() {
    // The limit turns a request that hangs into a failed test instead of an endless one.
    const auto end = std::chrono::steady_clock::now() + 60s;
    while (http->busy() && std::chrono::steady_clock::now() < end) {
      http->poll();
      std::this_thread::sleep_for(1ms);
    }
    EXPECT_FALSE(http->busy());
  }

  // Atomic because the test thread sets it while a handler on a server thread reads it.
  std::atomic<bool> ends = false;
  httplib::Server server;
  int port = 0;
  std::thread thread;
  std::unique_ptr<Http> http = std::make_unique<Http>();
  int results = 0;
  HttpResult last;
};

TEST_F(HttpTest, GetsAndPosts) {
  const auto request = http->get(url("/text?name=%E8%99%8E"), record());
  EXPECT_FALSE(request->done());
  finish();
  EXPECT_TRUE(request->done());
  EXPECT_EQ(request->progress(), 1);
  EXPECT_EQ(last.status, 200);
  EXPECT_EQ(last.text(), "你好 虎");
  http->post(url("/form"), {{"a", "1 +虎"}, {"b&=", ""}}, record());
  finish();
  // The last part is the raw body: space, plus, & and = are escaped in names and values alike, so
  // "b&=" travels as b%26%3D. Nothing stands between the bars because its value is empty.
  EXPECT_EQ(last.text(), "1 +虎||a=1%20%2B%E8%99%8E&b%26%3D=");
  http->get(url("/moved"), record());
  finish();
  // The redirect leads to /text without a name, so only the greeting comes back.
  EXPECT_EQ(last.text(), "你好 ");
  EXPECT_EQ(results, 3);
}

TEST_F(HttpTest, EveryFailureEndsWithOneResultAndAnErrorText) {
  struct Case {
    std::string url;
    int status;
    std::string error;  // a part of it
  };
  const Case cases[] = {
      {url("/denied"), 403, "403 Forbidden"},
      {url("/none"), 404, "404 Not Found"},
      {url("/half"), 0, ""},
      {url("/away"), 0, "file"},
      {"http://127.0.0.1:1/", 0, ""},
      {"file:///etc/passwd", 0, "file"},
      {"ftp://127.0.0.1/", 0, "ftp"},
      {"", 0, ""},
  };
  for (const Case& c : cases) {
    results = 0;
    http->get(c.url, record());
    finish();
    EXPECT_EQ(results, 1) << c.url;
    EXPECT_FALSE(last.ok()) << c.url;
    EXPECT_EQ(last.status, c.status) << c.url;
    // An empty expected text is found in every string, so those cases check only the status and
    // the single result.
    EXPECT_NE(last.error.find(c.error), std::string::npos) << last.error;
  }
}

TEST_F(HttpTest, SilenceEndsARequestAndCancellingItsCallback) {
  const auto silent = http->get(url("/silent"), record(), {.timeout = 0.1});
  const auto cancelled = http->get(url("/text"), record());
  cancelled->cancel();
  finish();
  // The one result is the timeout's. The cancelled request counts as done too, but its callback
  // never runs.
  EXPECT_EQ(results, 1);
  EXPECT_TRUE(silent->done() && cancelled->done());
  EXPECT_EQ(silent->result().error, "连接超时");
}

TEST_F(HttpTest, AnswersGoToAFileAndAreNeverLongerThanExpected) {
  const test::TempFolder folder;
  const auto file = folder / "sub/answer";
  // The answer is 7 bytes long, two characters of 3 bytes and a space, so a limit of 7 lets it
  // through and 6 does not. The folder "sub" does not exist beforehand.
  http->get(url("/text"), record(), {.mostBytes = 7, .file = file});
  finish();
  EXPECT_TRUE(last.ok()) << last.error;
  EXPECT_TRUE(last.body.empty());
  EXPECT_EQ(files::readText(file), "你好 ");
  http->get(url("/text"), record(), {.mostBytes = 6});
  finish();
  EXPECT_EQ(last.error, "内容过长");
  // The first answer was saved as a plain file here, so no folder can be made in its place.
  http->get(url("/text"), record(), {.file = file / "below a file"});
  finish();
  EXPECT_TRUE(last.diskFailed);
  EXPECT_EQ(last.error, "路径上有不是文件夹的文件");
}

TEST_F(HttpTest, ACallbackMayAskAgainAndRaise) {
  const LogRecorder log;
  // The new request starts inside a callback that then throws. The error must end in the log, and
  // the new request must still bring its result.
  http->get(url("/text"), Http::Then([&] {
              http->get(url("/denied"), record());
              throw std::runtime_error("坏了");
            }));
  finish();
  EXPECT_EQ(results, 1);
  EXPECT_EQ(log.errors(), std::vector<std::string>{"坏了"});
}

TEST_F(HttpTest, CanEndWithRequestsOnTheirWay) {
  http->get(url("/silent"), record());
  http->poll();
  // Drops Http while the server is still holding back its answer; this must return, and without
  // calling back.
  http.reset();
  EXPECT_EQ(results, 0);
}

}  // namespace
}  // namespace engine
