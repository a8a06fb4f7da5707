/*
 * Lets flows steer the local server by the command "server". The second word picks an order from a
 * table, and the order gets all the words. Orders reach into the server through
 * LocalServer::with(), many of them by way of toAll(), which acts on each player, or fault(),
 * which changes how the server misbehaves. Registering the command also ties the server's clock to
 * the application's.
 */
#include "server/commands.h"

#include <cstdio>
#include <stdexcept>

#include "engine/app/app.h"
#include "server/features/legion/membership.h"
#include "server/payments.h"
#include "server/people/daily_player.h"

namespace server {

namespace {

constexpr int kClientsLag = 10;  // seconds that their clocks may be behind

using engine::Flow;
using Words = Flow::Words;  // "server", what to do, and with what

int number(const Words& words, std::size_t index) {
  return static_cast<int>(Flow::number(words, index));
}

// Reads a time of the game's home and gives seconds in UTC: 08:00:00 becomes midnight UTC of the
// same day. All six numbers have to be there.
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
  // The order holds its own copy of the change, since the table keeps it long after fault() has
  // returned.
  return [=](LocalServer& server, const Words& words) {
    server.with([&](Inside inside) { change(inside.faults, words); });
  };
}

// Something that happens to every player.
template <class Act>
Order toAll(Act act) {
  return [=](LocalServer& server, const Words& words) {
    server.with([&](Inside inside) {
      for (const auto& player : inside.realm.players()) act(*player, words);
    });
  };
}

// The words still begin with "server" and the order's name, so what an order works with starts at
// index 2.
const std::map<std::string, Order, std::less<>> kOrders = {
    {"fresh", [](LocalServer& server,
                 const Words& words) { server.reset(words.size() > 2 && words[2] == "rich"); }},
    {"tutorial",
     [](LocalServer& server, const Words& words) {
       // Any word but "off" turns it on.
       const bool isOn = Flow::word(words, 2) != "off";
       server.with([&](Inside inside) { inside.realm.isGuided = isOn; });
     }},
    {"clock",
     [](LocalServer& server, const Words& words) {
       // Date and time arrive as two words and are joined again for readTime().
       server.clock().set(readTime(Flow::word(words, 2) + " " + Flow::word(words, 3)));
     }},
    {"give", toAll([](Player& player, const Words& words) {
       player.give(static_cast<EM_ResourceType>(number(words, 2)), number(words, 3),
                   number(words, 4));
     })},
    {"played", toAll([](Player& player, const Words& words) {
       playUpTo(player, static_cast<int16_t>(number(words, 2)));
     })},
    {"deed", toAll([](Player& player, const Words& words) {
       note(player, static_cast<Deed>(number(words, 2)), number(words, 3));
     })},
    {"pay",
     toAll([](Player& player, const Words& words) { receivePayment(player, number(words, 2)); })},
    {"paid", toAll([](Player& player, const Words& words) {
       receiveOrder(player, Flow::word(words, 2), number(words, 3));
     })},
    {"hurry", [](LocalServer& server,
                 const Words&) { server.with([](Inside inside) { inside.realm.hurry(); }); }},
    {"expel", toAll([](Player& player, const Words&) { leaveLegion(player); })},
    {"kick", toAll([](Player& player, const Words& words) {
       player.push(basicNode1{number(words, 2)}, SocketCommand::SC_Kickout);
     })},
    {"notice", toAll([](Player& player, const Words& words) {
       // The notice begins a little in the past, so that a client whose clock is behind shows it
       // at once: at second 1000 and for 20 seconds it runs from 990 to 1020.
       const int now = player.realm.clock.seconds();
       player.push(CMsc_SC_GameNotice{.uStartTime = now - kClientsLag,
                                      .uOverTime = now + number(words, 3),
                                      .uQuitGame = words.size() > 4 && words[4] == "leave",
                                      .szContext = Flow::word(words, 2)});
     })},
    {"drop", [](LocalServer& server, const Words&) { server.dropLines(); }},
    {"silent", fault([](Faults& faults, const Words& words) {
       faults.silent = Flow::word(words, 2) == "on";
     })},
    {"late",
     fault([](Faults& faults, const Words& words) { faults.late = Flow::number(words, 2); })},
    {"refuse", fault([](Faults& faults, const Words& words) {
       const int command = number(words, 2);
       // A code of 0 has to remove the entry. The desk takes whatever it finds here as the result,
       // so a stored 0 would take the place of the real answer.
       if (const int code = number(words, 3))
         faults.refused[command] = code;
       else
         faults.refused.erase(command);
     })},
    {"http", fault([](Faults& faults, const Words& words) {
       // "well" clears all addresses at once. Otherwise this word is "cut" or a status, and the
       // next one is the part of the address it holds for.
       const std::string& what = Flow::word(words, 2);
       if (what == "well")
         faults.http.clear();
       else
         faults.http[Flow::word(words, 3)] = what == "cut" ? Faults::kCut : number(words, 2);
     })},
    {"newest",
     [](LocalServer& server, const Words& words) {
       server.with([&](Inside inside) { inside.web.site.newestVersion = number(words, 2); });
     }},
    {"cut", fault([](Faults& faults, const Words& words) {
       // Without a command this sets a mere flag, which the desk turns into Faults::kAnyCommand at
       // the next request that is not a ping. So the cut begins with that request.
       if (words.size() > 2)
         faults.cut = number(words, 2);
       else
         faults.cutsAnswer = true;
     })},
    {"garbage", fault([](Faults& faults, const Words&) { faults.garbageNext = true; })},
};

}  // namespace

// Both functions handed over here keep a reference to the server and run for as long as the flow
// and the application call them.
void addServerCommands(engine::Flow& flow, LocalServer& server) {
  flow.addCommand("server", [&server](const Words& words) {
    const auto order = kOrders.find(Flow::word(words, 1));
    // A misspelt order stops with an error instead of doing nothing.
    if (order == kOrders.end()) throw std::runtime_error("服务器不懂：" + words[1]);
    order->second(server, words);
  });
  engine::App& app = engine::App::get();
  const auto follow = [&server, &app] { server.clock().follow(app.clock().utcMilliseconds()); };
  // Once right away, so that the server's clock is right before the application first asks whether
  // it is busy.
  follow();
  app.addBusy([&server, follow] {
    // The clock moves first, so that the server is asked at the client's present time.
    follow();
    return server.busy();
  });
}

}  // namespace server
