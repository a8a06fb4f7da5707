// Friends: found, given vigour, and helped.
#include <set>

#include "month/habit.h"
#include "net/messages/common.h"
#include "net/messages/friends.h"
#include "tables/game/game_param_const.h"

namespace month {

namespace {

using Command = ChatSocketCommand;

// With this many friends he asks no more strangers, though he still answers those who ask him.
constexpr int kEnoughFriends = 12;

void findFriends(Bot& bot) {
  bot.look(Command::CR_InitFriendApply);
  for (const stPoolDelData& asking : bot.heard<stPoolDelData>(Command::RC_InitFriendApply))
    bot.ask(Command::CR_ReplyFriend, asking.iId, uint8_t{1});
  // Asked for after the replies, so that friends made by them can count towards the twelve.
  bot.look(Command::CR_InitFriend);
  if (std::ssize(bot.heard<RC_InitFriend>()) >= kEnoughFriends) return;
  bot.look(Command::CR_RecomFriend);
  // An id of 0 stands for nobody and is passed over.
  for (const int64_t id : bot.toldOne<CMsg_RTC_RecomFriend>().recomUserId)
    if (id != 0) bot.ask(Command::CR_ApplyFriend, id);
}

void shareVigour(Bot& bot) {
  enum Flag : uint8_t { Given = 0, Waiting = 1 };
  bot.look(Command::CR_InitFriend);
  std::set<int64_t> friends;  // one who has just become one is told twice
  for (const RC_InitFriend& one : bot.heard<RC_InitFriend>()) friends.insert(one.userId);
  bot.look(Command::CR_VigorHistory);
  // Read once before the loop, so a friend listed twice would pass the same test twice and be sent
  // vigour again.
  const auto gifts = bot.heard<CMsg_RTC_VigorHistory>();
  for (const int64_t one : friends)
    if (std::ranges::none_of(gifts, [&](const CMsg_RTC_VigorHistory& gift) {
          // Both must match: a gift that waits from a friend doesn't count as one given to him.
          return gift.uMask == Given && gift.friendId == one;
        }))
      bot.ask(Command::CR_SendVigor, one);
  // However many gifts wait, a single request goes out, with 0 as its id.
  const bool waits = std::ranges::count(gifts, Waiting, &CMsg_RTC_VigorHistory::uMask) > 0;
  if (waits && bot.toldOne<CMsg_RTC_RelationUser>().vigorTimes < GameParamConst::RecvVigorMaxNum)
    bot.ask(Command::CR_RecvVigor, int64_t{0});
}

// One request goes out however many friends have riots, and none once todayTimes has reached 5.
void calmRiots(Bot& bot) {
  constexpr int kADay = 5;
  bot.look(Command::CR_FriendsPatrol);
  const auto friends = bot.heard<CMsg_RC_FriendPatrolNode>();
  if (bot.toldOne<CMsg_SC_PatrolPacify>().todayTimes < kADay &&
      std::ranges::any_of(friends, [](const auto& one) { return one.riotNum > 0; }))
    bot.ask(SocketCommand::CS_PatrolPacifyOnekey);
}

void praiseBest(Bot& bot) {
  if (bot.hasDoneSoToday()) return;
  bot.look(SocketCommand::CS_RankerUserPower, uint8_t{0});
  const auto ranks = bot.heard<RC_RankerUserPowerNode>();
  // The check for an empty list must come first, since front() needs an entry.
  if (!ranks.empty() && bot.toldOne<RC_RankerUserPowerSelfNode>().iPraiseNum0 == 0)
    bot.ask(SocketCommand::CS_UserPowerPraise, ranks.front().userId);
}

}  // namespace

Habits friendHabits() {
  return {{"finding friends", 1, findFriends},
          {"vigour of friends", 1, shareVigour},
          {"riots of friends", EM_NeedLevel::PatrolLevel, calmRiots},
          {"praise", 1, praiseBest}};
}

}  // namespace month
