// The local server's HTTP side, fetched from as the client does.
#include <gtest/gtest.h>

#include "engine/service/bundle.h"
#include "engine/service/http.h"
#include "framework/util/md5.h"
#include "server/client.h"
#include "server/local_server.h"

namespace {

// A local server runs inside the test, and its pages are fetched over real HTTP with the engine's
// own client. Requests make progress while wait() polls them, so a test blocks there until its
// answer has come. What the server keeps, and the faults it is to show, are reached through
// server.with(). One test speaks through a raw connection instead, to send a request that it
// writes out itself.
struct WebTest : testing::Test {
  server::LocalServer server;
  engine::Http http;
  // Members are initialised in the order of their declaration, so the server has to stand above
  // the address that is made from it.
  const std::string address = "http://" + server.httpServer() + "/drelmosk_bt/";

  engine::HttpResult wait(const std::shared_ptr<engine::HttpRequest>& request) {
    while (!request->done()) http.poll();
    return request->result();
  }
  engine::HttpResult get(const std::string& path) { return wait(http.get(address + path)); }
};

std::vector<std::string> split(std::string_view text, std::string_view mark) {
  std::vector<std::string> parts;
  // The end itself still counts as a start, so a closing mark leaves an empty last part: "a,b,"
  // gives "a", "b" and "". An empty text gives one empty part. The mark must not be empty, or the
  // position would never move on.
  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t end = std::min(text.find(mark, at), text.size());
    parts.emplace_back(text.substr(at, end - at));
    at = end + mark.size();
  }
  return parts;
}

TEST_F(WebTest, OffersAssetsAsTheVersionTextTells) {
  const auto version = split(get("ver/LoadVer.php").text(), ":");
  ASSERT_EQ(version.size(), 5U);
  EXPECT_EQ(version[4], "200015");
  // The first field is itself divided by dashes: its first part is the checksum of the data file,
  // its fifth that of the asset list.
  EXPECT_EQ(split(version[0], "-").at(0), md5(get("ver/ccData_A.bytes").body));
  const auto servers = split(version[1], "1#QW");
  EXPECT_EQ(split(servers.back(), ",").at(4), std::to_string(server.gamePort()));
  EXPECT_EQ(split(servers.back(), ",").size(), 9U);

  const engine::HttpResult list = get("assetbundles/Android/Resource.csv");
  EXPECT_EQ(split(version[0], "-").at(4), md5(list.body));
  const auto rows = split(list.text(), "\r\n");
  ASSERT_GE(rows.size(), 5U);
  // The first two rows name no files. A line end after the last row would add an empty one with a
  // single field, so the list must end without it.
  for (std::size_t i = 2; i < rows.size(); ++i) {
    const auto fields = split(rows[i], ",");
    ASSERT_EQ(fields.size(), 7U);
    const engine::HttpResult file = get("assetbundles/Android/" + fields[4]);
    EXPECT_EQ(md5(file.body), fields[5]);
    const auto bundle = engine::Bundle::read(file.body);
    ASSERT_TRUE(bundle) << fields[4];
    EXPECT_FALSE(bundle->assets().empty());
  }
}

TEST_F(WebTest, KeepsLogLinesAndTellsWhetherPayingIsPossible) {
  EXPECT_TRUE(
      wait(http.post(address + "Log/SaveLog.php", {{"iUserId", "7"}, {"strLog", "一\n二\n"}}))
          .ok());
  server.with([](server::Inside inside) {
    // An ASSERT leaves just this lambda, and the test goes on after it. Here it keeps uploads[0]
    // from being read when there is none.
    ASSERT_EQ(inside.web.uploads.size(), 1U);
    EXPECT_EQ(inside.web.uploads[0].user, "7");
    EXPECT_EQ(inside.web.uploads[0].lines, "一\n二\n");
    inside.web.site.takesPay = false;
  });
  EXPECT_EQ(wait(http.post(address + "BrovtalPay/CheckPay.php", {})).text(), "ok");
  EXPECT_EQ(split(get("GameService/Notice.bytes").text(), "AAABBB").size(), 2U);
}

// A page can lead its own name to this machine, and bodies may have no end.
TEST_F(WebTest, TakesLittleAndNothingFromStrangers) {
  // The search starts behind the colon of "http:", which is at 4, and so finds the one before the
  // port. The path comes along with it.
  const std::string port = address.substr(address.find(':', 5));
  EXPECT_EQ(wait(http.get("http://localhost" + port + "ver/LoadVer.php")).status, 421);
  const auto log = [&](std::size_t size) {
    const std::string lines(size, 'x');
    return wait(http.post(address + "Log/SaveLog.php", {{"iUserId", "7"}, {"strLog", lines}}));
  };
  EXPECT_EQ(log(2'000'000).status, 413);
  // All 150 are accepted, yet no more than 100 are kept.
  for (int i = 0; i < 150; ++i) EXPECT_TRUE(log(100).ok());
  server.with([](server::Inside inside) { EXPECT_EQ(inside.web.uploads.size(), 100U); });

  const std::string host = server.httpServer();
  test::Client chunked(std::stoi(host.substr(host.find(':') + 1)));
  // The host is the server's own, so the name is no reason to refuse. No length is told and no
  // chunk follows: the answer has to come from the headers alone.
  const std::string request = "POST /x/Log/SaveLog.php HTTP/1.1\r\nHost: " + host +
                              "\r\nTransfer-Encoding: chunked\r\n\r\n";
  chunked.sendBytes({request.begin(), request.end()});
  EXPECT_EQ(chunked.receiveText().substr(0, 12), "HTTP/1.1 413");
}

TEST_F(WebTest, FailsOnRequest) {
  EXPECT_EQ(get("assetbundles/Android/unknown").status, 404);
  server.with([](server::Inside inside) {
    // Each fault is chosen by a part of the path, so the version text below is still delivered.
    inside.faults.http = {{"Notice", 503}, {"GMInfor", server::Faults::kCut}};
  });
  EXPECT_EQ(get("GameService/Notice.bytes").status, 503);
  EXPECT_FALSE(get("GameService/GMInfor.bytes").ok());
  EXPECT_TRUE(get("ver/LoadVer.php").ok());
}

}  // namespace
