// The red dots of the home page: which button shows what waits, and what is counted for them.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "framework/engine.h"
#include "playerdata/reddot_message_pool.h"

// A button has a dot while any of these waits, and a touch leads to where it waits.
struct HomeDot {
  const char* button;
  std::vector<EM_ReddotMsgType> waiting;
  bool (*alsoWaits)() = nullptr;  // looked at whenever the page comes up
  std::string_view menu{};        // the button that unfolds it, and has a dot with it
};

// Pools count by themselves what they hear of. Others have to be told, or ask the server.
using HomeQuery = void (*)();

// assembly/home_page.cpp has both.
std::span<const HomeDot> homeDots();
std::span<const HomeQuery> homeQueries();

// Lies on the Panel of the home page. homeDots() and homeQueries() tell what it shows and asks.
class HomeDots : public Component {
 public:
  void onStart() override;
  void onShow() override;  // has everything counted anew; pages above have dots too

 private:
  void show(const HomeDot& dot) const;

  // As far as they were known when the dots were counted.
  int serverOpened_ = 0;
  int payments_ = 0;
};
