// Some thousands of players who are always there: to be ranked, met, asked, robbed and fought.
//
// They have heroes, gear and a legion like everybody else, so whatever works with a Player works
// with them; each is made when somebody first asks for him on a day, so that the best known can
// grow. Nobody logs in as them: what a feature has to remember of them, it keeps by their ids,
// which never change. What they do after a while is planned with people/soon.h.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "server/player.h"

namespace server {

// Everybody knows the first ones. The level falls from one to the next in both parts.
inline constexpr int64_t kFirstOther = 1, kLastKnown = 48, kLastOther = 5000;

// Leads a legion, and has not been seen for more than a week.
inline constexpr int64_t kMissing = 28;

inline bool isOther(int64_t id) {
  return id >= kFirstOther && id <= kLastOther;
}

std::unique_ptr<Player> makeOther(Realm& realm, int64_t id);

// What is known of them before they are made. Later ids have names that nobody here has.
std::string nameOfOther(int64_t id);
int16_t levelOfOther(int64_t id);
int64_t otherCalled(std::string_view name);  // 0 = nobody is
bool isNameOfOthers(std::string_view name);  // here or on another server

}  // namespace server
