#include "server/commands.h"

#include <cstdio>
#include <stdexcept>

#include "engine/app/app.h"

namespace server {

namespace {

using Words = engine::Flow::Words;  // "server", what to do, and with what

const std::string& word(const Words& words, std::size_t index) {
  if (index >= words.size()) throw std::runtime_error("这一步没有写完");
  return words[index];
}

int64_t readTime(const std::string& text) {
  engine::DateTime time;
  if (std::sscanf(text.c_str(), "%d-%d-%d %d:%d:%d", &time.year, &time.month, &time.day, &time.hour,
                  &time.minute, &time.second) != 6)
    throw std::runtime_error("时间应写成 2026-01-01 23:59:50");
  return engine::toSeconds(time) - Clock::kHomeZone;
}

using Order = std::function<void(LocalServer&, const Words&)>;

// Something that the server does from now on, or once.
template <class Change>
Order fault(Change change) {
  return [=](LocalServer& server, const Words& words) {
    server.with([&](Inside inside) { change(inside.faults, words); });
  };
}

const std::map<std::string, Order, std::less<>> kOrders = {
    {"fresh", [](LocalServer& server,
                 const Words& words) { server.reset(words.size() > 2 && words[2] == "rich"); }},
    {"clock",
     [](LocalServer& server, const Words& words) {
       server.clock().set(readTime(word(words, 2) + " " + word(words, 3)));
     }},
    {"drop", [](LocalServer& server, const Words&) { server.dropLines(); }},
    {"silent",
     fault([](Faults& faults, const Words& words) { faults.silent = word(words, 2) == "on"; })},
    {"late",
     fault([](Faults& faults, const Words& words) { faults.late = std::stod(word(words, 2)); })},
    {"refuse", fault([](Faults& faults, const Words& words) {
       const int command = std::stoi(word(words, 2));
       if (const int code = std::stoi(word(words, 3)))
         faults.refused[command] = code;
       else
         faults.refused.erase(command);
     })},
    {"http", fault([](Faults& faults, const Words& words) {
       const std::string& what = word(words, 2);
       if (what == "well")
         faults.http.clear();
       else
         faults.http[word(words, 3)] = what == "cut" ? Faults::kCut : std::stoi(what);
     })},
    {"newest",
     [](LocalServer& server, const Words& words) {
       server.with(
           [&](Inside inside) { inside.web.site.newestVersion = std::stoi(word(words, 2)); });
     }},
    {"cut", fault([](Faults& faults, const Words&) { faults.cutNext = true; })},
    {"garbage", fault([](Faults& faults, const Words&) { faults.garbageNext = true; })},
};

}  // namespace

void addServerCommands(engine::Flow& flow, LocalServer& server) {
  flow.addCommand("server", [&server](const Words& words) {
    const auto order = kOrders.find(word(words, 1));
    if (order == kOrders.end()) throw std::runtime_error("服务器不懂：" + words[1]);
    order->second(server, words);
  });
  engine::App& app = engine::App::get();
  app.addBusy([&] {
    server.clock().follow(app.clock().utcMilliseconds());
    return server.busy();
  });
}

}  // namespace server
