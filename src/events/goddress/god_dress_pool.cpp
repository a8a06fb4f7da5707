/*
 * Keeps the server's last word on draws, boxes and ranking, and joins it with the table rows when
 * a page asks. Each message replaces the part it belongs to as a whole, while requests change
 * nothing here: counters move only when the next message arrives, so a page has to draw again
 * after an answer. The event itself is not stored but looked up by the clock on each call.
 */
#include "events/goddress/god_dress_pool.h"

#include <algorithm>

#include "framework/game/session.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/events/god_dress_box.h"
#include "tables/events/god_dress_rank_award.h"

namespace {

constexpr int kDay = 24 * 3600;

// The numbers do not follow the course of a box: 0 is locked, 1 is already taken, and any other
// value counts as ready to be taken.
EM_BoxGetState stateOf(uint8_t told) {
  return told == 0   ? EM_BoxGetState::Lock
         : told == 1 ? EM_BoxGetState::AlreadyGet
                     : EM_BoxGetState::CanGet;
}

}  // namespace

void GodDressPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_GodDressInfo, this, &GodDressPool::CallbackGodDressInfo);
  game.f_RegMessage(SocketCommand::SC_GodDressBox, this, &GodDressPool::CallbackGodDressBoxInfo);
  game.f_RegMessage(SocketCommand::SC_GodDressRankInfo, this,
                    &GodDressPool::CallbackGodDressRankInfo);
  game.f_RegMessage(SocketCommand::SC_GodDressBuy, this, &GodDressPool::AddAward);
}

void GodDressPool::AddAward(const RecordList<SC_CenterAwardNode>& awards) {
  // Without this the awards of earlier draws would be shown again with the new ones.
  drawn_.clear();
  for (const auto& [type, id, num] : awards)
    addAward(drawn_, static_cast<EM_ResourceType>(type), id, num);
}

// --- The event ---

TimeWindow GodDressPool::f_GetDrawDays(const GodDressDT& event) {
  return TimeWindow::ofDays(event.iBeginTime, event.iEndTime);
}

const GodDressDT* GodDressPool::f_GetEvent() const {
  const auto& events = tables().m_GodDressSC.f_GetAll();
  // The first row in table order wins. If the extra day of one event overlaps the start of the
  // next, the row that stands first hides the other.
  const auto event = std::ranges::find_if(events, [](const GodDressDT* row) {
    const TimeWindow days = f_GetDrawDays(*row);
    return TimeWindow{days.begin, days.end + kDay}.isOpen();
  });
  return event == events.end() ? nullptr : *event;
}

std::vector<GodRankData> GodDressPool::f_GetRankAwards(const GodDressDT& event) {
  // The same column is the key for the boxes in f_GetBoxes, so one iBoxAwardID has to fit both
  // tables. A missing row gives an empty list.
  const GodDressRankAwardDT* row = tables().m_GodDressRankAwardSC.f_GetSC(event.iBoxAwardID);
  if (!row) return {};
  const GodDressRankAwardDT& r = *row;
  // Ten entries come back whatever the columns hold; unused bands are not dropped.
  return {{r.iRankBeg1, r.iRankEnd1, readAwards(r.szAward1)},
          {r.iRankBeg2, r.iRankEnd2, readAwards(r.szAward2)},
          {r.iRankBeg3, r.iRankEnd3, readAwards(r.szAward3)},
          {r.iRankBeg4, r.iRankEnd4, readAwards(r.szAward4)},
          {r.iRankBeg5, r.iRankEnd5, readAwards(r.szAward5)},
          {r.iRankBeg6, r.iRankEnd6, readAwards(r.szAward6)},
          {r.iRankBeg7, r.iRankEnd7, readAwards(r.szAward7)},
          {r.iRankBeg8, r.iRankEnd8, readAwards(r.szAward8)},
          {r.iRankBeg9, r.iRankEnd9, readAwards(r.szAward9)},
          {r.iRankBeg10, r.iRankEnd10, readAwards(r.szAward10)}};
}

std::vector<ScoreBox> GodDressPool::f_GetBoxes(const GodDressDT& event) const {
  const GodDressBoxDT* row = tables().m_GodDressBoxSC.f_GetSC(event.iBoxAwardID);
  if (!row) return {};
  // Columns count from 1 and the server's states from 0, so box 1 goes with uBoxState[0].
  return {{row->iAwardBox1, row->iParam1, stateOf(boxes_.uBoxState[0])},
          {row->iAwardBox2, row->iParam2, stateOf(boxes_.uBoxState[1])},
          {row->iAwardBox3, row->iParam3, stateOf(boxes_.uBoxState[2])},
          {row->iAwardBox4, row->iParam4, stateOf(boxes_.uBoxState[3])}};
}

// --- Requests ---

int GodDressPool::f_GetPrice(const GodDressDT& event, bool isTen) const {
  constexpr int kFirstOfDay = 10;  // costs a tenth
  if (isTen) return event.iTenPrice;
  // The division drops the remainder: a price of 288 becomes 28. Ten draws at once get no such
  // discount, even as the first of the day.
  return m_TodayCurCount() == 0 ? event.iOnePrice / kFirstOfDay : event.iOnePrice;
}

void GodDressPool::f_QueryGodDressInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GodDressInfo, std::move(callbacks));
}

void GodDressPool::f_QueryGodDressBuy(const GodDressDT& event, bool isTen,
                                      SocketCallbackDT callbacks) {
  enum Kind : uint8_t { One = 1, Ten };
  // The event's id is cut to 16 bits, so ids in the table have to stay below 32768.
  ask(SocketCommand::CS_GodDressBuy, std::move(callbacks), static_cast<int16_t>(event.iId),
      static_cast<uint8_t>(isTen ? Ten : One));
}

void GodDressPool::f_QueryGodDressBox(int index, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_GodDressBox, std::move(callbacks), static_cast<uint8_t>(index));
}
