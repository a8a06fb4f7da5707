/*
 * Ties the server's parts together in the client's own process: the lines hand requests to the
 * desk, which works on the realm, while the web part serves HTTP. The thread of the lines calls
 * the desk with the shared mutex held, and resetting or dropping from outside takes the same mutex
 * first.
 */
#include "server/local_server.h"

#include "engine/app/app.h"
#include "engine/draw/writing.h"
#include "server/features/social/chat.h"
#include "server/game_data.h"
#include "server/people/legions.h"
#include "server/people/others.h"

namespace server {

namespace {

// The way to this server is always open.
struct ConnectedDevice : engine::Device {
  engine::Network network() const override { return engine::Network::Wired; }
};

}  // namespace

LocalServer::LocalServer(Options options)
    : lines_(mutex_, clock_, faults_, options.gamePort, options.chatPort),
      realm_(clock_, options.players),
      desk_(realm_, faults_, options.clientVersion, static_cast<uint16_t>(chatPort())),
      web_(mutex_, clock_, faults_,
           {.port = options.httpPort,
            .site = options.site,
            .tables = options.tables.empty() ? kTableFile : options.tables,
            .gamePort = gamePort(),
            .clientVersion = options.clientVersion}) {
  realm_.random.seed(options.seed);
  // Comes last because requests can arrive as soon as the thread runs, and they need a finished
  // desk_.
  lines_.start({[this](Line& line, int32_t command, std::span<const uint8_t> body) {
                  desk_.request(line, command, body);
                },
                [this](const Line& line) { desk_.ended(line); }});
}

LocalServer::~LocalServer() {
  // The thread has to stop first: desk_ and realm_ are destroyed before lines_, and a request
  // would still use them.
  lines_.stop();
}

void LocalServer::connect(engine::App& app) {
  app.device(std::make_unique<ConnectedDevice>());
  GloData& data = gloData();
  data.glo_iSvrPort = gamePort();
  data.glo_strHttpServer = data.glo_strCDNServer = httpServer();
  engine::writing().knowsOurs([this](std::string_view text) {
    constexpr char kEmojiBegins = '\xee';  // no other character does so
    const std::lock_guard lock(mutex_);
    // Without such a character find gives npos, and the whole text is looked up.
    return isNameOfOthers(text) || isOfFirstLegions(text) ||
           isLineOfOthers(realm_, text.substr(0, text.find(kEmojiBegins)));
  });
}

void LocalServer::reset(bool isRich) {
  const std::lock_guard lock(mutex_);
  lines_.dropAll();
  realm_.clear();
  realm_.isRich = isRich;
  realm_.isGuided = true;
  faults_ = {};
  web_.reset();
}

void LocalServer::dropLines() {
  const std::lock_guard lock(mutex_);
  lines_.dropAll();
}

bool LocalServer::busy() {
  const std::lock_guard lock(mutex_);
  return lines_.busy();
}

}  // namespace server
