/*
 * Two pools take messages from the chat socket, keep them and announce them as UI events; the
 * texts themselves are then fetched with f_Take. Won heroes are handed out once and forgotten.
 * Notices stay, each with its own timer that announces it again until its time is over and then
 * removes it. RegSocketMessage has to run before a pool receives anything.
 */
#include "home/broadcast_pool.h"

#include <algorithm>

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/resource_info.h"
#include "playerdata/time_window.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"

namespace {

// Of the translation table.
constexpr int kHasWon = 9;
struct WayText {
  CommandId way;  // the request that brought the hero
  int text;
};
constexpr WayText kWays[] = {{SocketCommand::CS_UseItem, 10},
                             {SocketCommand::CS_ShopLotteryBuy, 11},
                             {SocketCommand::CS_CardSynthesis, 12}};

std::string wayOf(int request) {
  const auto* way =
      std::ranges::find(kWays, request, [](const WayText& one) { return int{one.way}; });
  // Other requests give an empty text, so the line is still written, only without a way.
  return way == std::end(kWays) ? "" : CommonTools::f_GetTransLanguage(way->text);
}

}  // namespace

// --- Heroes that were won ---

void BroadcastPool::RegSocketMessage() {
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::RC_OrangeCard, this,
                                         &BroadcastPool::OnRCOrangeCardCallback);
}

void BroadcastPool::OnRCOrangeCardCallback(const RC_OrangeCard& card) {
  constexpr std::size_t kMost = 10;  // who has been away for hours is not told of all of them
  // The oldest makes room: an eleventh hero pushes out the first.
  if (waiting_.size() >= kMost) waiting_.erase(waiting_.begin());
  waiting_.push_back(card);
  uiEvents().f_Broadcast(UIMessageDef::UI_ServerBroadcast);
}

std::vector<std::string> BroadcastPool::f_Take() {
  std::vector<std::string> lines;
  // The list is emptied as it is taken, so heroes skipped below for want of a known player are
  // dropped too and not tried again.
  for (const RC_OrangeCard& card : std::exchange(waiting_, {})) {
    const auto player = pools().m_GeneralPlayerPool->f_GetForId(card.userId);
    if (!player) continue;
    const ResourceInfo hero = f_GetResourceInfo(EM_ResourceType::Card, card.cardTempId);
    // The order of the values decides which place of the translated text each one fills.
    lines.push_back(
        CommonTools::f_GetTransLanguage(kHasWon, asWritten(player->m_szName), wayOf(card.opType),
                                        UITool::f_GetImportantColorName(hero.quality),
                                        UITool::f_GetImporentForName(hero.quality, hero.name)));
  }
  return lines;
}

// --- Notices ---

void BroadcastNoticePool::RegSocketMessage() {
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::BS_HourseLight, this,
                                         &BroadcastNoticePool::OnServerNoticeCardCallback);
}

bool BroadcastNoticePool::Notice::isDue() const {
  const int64_t now = session().f_GetServerTime();
  // Both ends count: a notice from 100 to 200 may run at 100 and still at 200, provided no pause
  // is left since it was last shown.
  return text.uStartTime <= now && now <= text.uOverTime &&
         f_GetPauseLeft(lastShowTime, text.uShowDeleTime) == 0;
}

std::optional<std::string> BroadcastNoticePool::f_Take() {
  // Notices stand in order of first arrival, so the earliest due one wins.
  const auto due = std::ranges::find_if(notices_, &Notice::isDue);
  if (due == notices_.end()) return {};
  // Stamping it starts its pause, which lets the next call reach a later notice.
  due->lastShowTime = session().f_GetServerTime();
  return std::string(due->text.szContext.view());
}

BroadcastNoticePool::Notices::iterator BroadcastNoticePool::find(int id) {
  return std::ranges::find(notices_, id, [](const Notice& one) { return one.text.uMsgId; });
}

void BroadcastNoticePool::OnServerNoticeCardCallback(const RC_ServerNotice& text) {
  auto notice = find(text.uMsgId);
  // find gave the end, so this appends. The returned iterator must be kept, because growing the
  // vector invalidates the old one.
  if (notice == notices_.end()) notice = notices_.emplace(notice);
  // Only the text is replaced. A notice sent again under the same id keeps lastShowTime and so
  // does not skip its pause.
  notice->text = text;
  ccTimeEvent& timers = ccTimeEvent::GetInstance();
  // The interval may have changed with the new text, and a second timer for the same id must not
  // remain.
  timers.f_UnRegEvent(notice->timer);
  // One second more than the pause: with 30 the timer runs at 31, when a notice shown promptly is
  // due again. It carries the id, not a pointer, since elements move within the vector.
  notice->timer = timers.f_RegEvent(text.uShowDeleTime + 1.0, true, text.uMsgId,
                                    {this, &BroadcastNoticePool::ShowNotice});
  // This goes out even before uStartTime; isDue decides in f_Take whether anything is shown.
  uiEvents().f_Broadcast(UIMessageDef::UI_ServerNoticeBroadcast);
}

void BroadcastNoticePool::ShowNotice(const Arg& id) {
  // The result is used unchecked. That relies on a timer living no longer than its notice, so
  // whoever removes a notice elsewhere must remove its timer too.
  const auto notice = find(id.toInt());
  if (session().f_GetServerTime() <= notice->text.uOverTime) {
    uiEvents().f_Broadcast(UIMessageDef::UI_ServerNoticeBroadcast);
    return;
  }
  // The timer's id is stored in the notice, so it has to be unregistered before the notice is
  // erased.
  ccTimeEvent::GetInstance().f_UnRegEvent(notice->timer);
  notices_.erase(notice);
}
