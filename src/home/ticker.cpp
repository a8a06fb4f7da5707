/*
 * Runs lines of news from right to left, each a copy of mLine that destroys itself at the far end.
 * News stays in its pool until the ticker is free, that is, active and past the pause after
 * onShow; begin and check then take it. The subclasses only name the event and the source.
 */
#include "home/ticker.h"

#include "engine/scene/node.h"
#include "engine/scene/world.h"
#include "framework/game/events.h"
#include "home/broadcast_pool.h"
#include "playerdata/data_pool.h"

namespace {

constexpr float kEdge = 570;   // half the width across which the lines run
constexpr float kGap = 80;     // between two lines
constexpr float kSpeed = 100;  // units per second

}  // namespace

void Ticker::onCreate() {
  uiEvents().f_AddListener(newsEvent(), {this, &Ticker::check});
}

// Who has just come home looks at his heroes first.
void Ticker::onShow() {
  constexpr double kArriving = 4;  // seconds
  // Each showing moves this time on, so a begin left over from an earlier showing finds the ticker
  // not yet free.
  freeFrom_ = world().clock().realTime() + kArriving;
  after(kArriving, {this, &Ticker::begin});
}

void Ticker::begin() {
  if (!isFree()) return;
  const std::vector<std::string> news = takeNews();
  // Lines still running are removed only when there is something to replace them.
  if (!news.empty()) mRoot->destroyChildren();
  for (const std::string& text : news) add(text);
}

bool Ticker::isFree() const {
  return active() && world().clock().realTime() >= freeFrom_;
}

void Ticker::onFrame() {
  mRoot->childCount() > 0 ? mStrip->f_Open() : mStrip->f_Close();
}

void Ticker::check() {
  if (!isFree()) return;
  for (const std::string& text : takeNews()) add(text);
}

void Ticker::add(const std::string& text) {
  float start = kEdge;
  if (const int lines = mRoot->childCount()) {
    const Handle<Label> last = mRoot->child(lines - 1)->get<Label>();
    // A last line at 500 with a width of 200 puts the next at 780. From 100 it would be 380, so
    // the edge at 570 wins.
    start = std::max(start, last->node().position().x + last->width() + kGap);
  }
  const Handle<Node> line = mLine->node().copyTo(*mRoot);
  line->position({start, 0});
  line->active(true);
  line->get<Label>()->text(text);
  // A width of 200 ends at -770, which is 1340 units from 570 and takes 13.4 seconds. Longer lines
  // take longer instead of running faster.
  const float end = -kEdge - line->get<Label>()->width();
  Tween::begin(*line, TweenKind::Position, (start - end) / kSpeed, {end, 0})
      .onEnd({line.get(), &Node::destroy});
}

const char* CardTicker::newsEvent() const {
  return UIMessageDef::UI_ServerBroadcast;
}

std::vector<std::string> CardTicker::takeNews() {
  return pools().m_BroadcastPool->f_Take();
}

const char* NoticeTicker::newsEvent() const {
  return UIMessageDef::UI_ServerNoticeBroadcast;
}

std::vector<std::string> NoticeTicker::takeNews() {
  const auto notice = pools().m_BroadcastNoticePool->f_Take();
  return notice ? std::vector{*notice} : std::vector<std::string>();
}
