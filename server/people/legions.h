// The legions of this server, and who is in them. A dozen are there from the start.
#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "legion/legion_tool.h"
#include "server/player.h"

namespace server {

// What has happened there since midnight.
struct LegionDay {
  int32_t number = 0;                        // as the clock counts it
  int32_t progress = 0;                      // of the offerings
  std::map<int64_t, int32_t> contributed{};  // by member
  bool isPlanned = false;                    // what those who are always there will do
  bool hasRisen = false;                     // to its present level
  FIELDS(number, progress, contributed, isPlanned, hasRisen)
};

struct Legion {
  int64_t id = 0;
  std::string name, manifesto, notice;
  uint8_t icon = 0, level = 1;
  int32_t exp = 0;
  int32_t foundedAt = 0;
  std::vector<int64_t> members;  // the chief first
  std::set<int64_t> deputies{}, applicants{};
  std::map<int64_t, int32_t> contributions{};  // by member, since he has joined
  std::array<uint8_t, 9> skillLimits{};        // how far members may learn each skill
  int16_t stage = 0;                           // the last one of its dungeon that has fallen
  LegionDay lastDay{}, dayBefore{};            // see dayOf
  FIELDS(id, name, manifesto, notice, icon, level, exp, foundedAt, members, deputies, applicants,
         contributions, skillLimits, stage, lastDay, dayBefore)

  int64_t chief() const { return members.empty() ? 0 : members.front(); }
  bool isFull() const;
};

//   for (auto& [id, legion] : realm.state<Legions>().byId) ...
struct Legions {
  std::map<int64_t, Legion> byId = firstLegions();
  int64_t lastId = std::ssize(byId);  // none is given twice
  FIELDS(byId, lastId)

  static std::map<int64_t, Legion> firstLegions();
};

// Their names, and what their chiefs have written.
bool isOfFirstLegions(std::string_view text);

Legion* findLegion(Realm& realm, int64_t id);  // null = there is none
Legion* legionOf(Player& player);              // null = he is in none
Legion* legionOf(Realm& realm, int64_t member);
EM_LegionPostionEnum postOf(const Legion& legion, int64_t member);
bool mayDo(Player& player, EM_LegionOperateType what);  // in the legion that he is in

// The lowest level that its chief lets in, as long as he is one of those who are always there: he
// writes it.
int doorOf(const Legion& legion);

// Today's, which has begun anew at midnight.
LegionDay& dayOf(const Realm& realm, Legion& legion);
int32_t contributionToday(const Realm& realm, Legion& legion, int64_t member);
// A member has done something for his legion, and has so much more to spend.
void contribute(Player& member, Legion& legion, int32_t amount);
// All that a member has done for his legion. In the first ones that began before anybody came.
int32_t contributionOf(const Legion& legion, int64_t member);
// One level more, and the skills that go with it when its chief is always there. Chests that the
// day's offerings have opened stay open, though the new level asks more for them.
void raiseLevel(const Realm& realm, Legion& legion);
// How strong all of them are together.
int64_t powerOf(Realm& realm, const Legion& legion);
// Members who log in: those who have to hear what happens.
std::vector<Player*> listenersOf(Realm& realm, const Legion& legion);

}  // namespace server
