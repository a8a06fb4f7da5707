// A strip at the top of the home page, across which lines run one behind the other.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/label.h"
#include "home/fold_out.h"

// The strip is open while there are lines on it. What comes while the page is hidden waits until it
// is back, and then takes the place of the lines that still run.
class Ticker : public Component {
 public:
  void onCreate() override;
  void onShow() override;
  void onFrame() override;

  Handle<FoldOut> mStrip;
  Handle<Node> mRoot;   // carries the lines
  Handle<Label> mLine;  // a hidden one, from which they are copied
  FIELDS(mStrip, mRoot, mLine)

 private:
  virtual const char* newsEvent() const = 0;
  virtual std::vector<std::string> takeNews() = 0;

  void begin();
  bool isFree() const;
  void check();
  void add(const std::string& text);

  double freeFrom_ = 0;
};

// Tells of heroes that players have won.
class CardTicker : public Ticker {
  const char* newsEvent() const override;
  std::vector<std::string> takeNews() override;
};

// Tells what the makers of the game have to say, one notice at a time.
class NoticeTicker : public Ticker {
  const char* newsEvent() const override;
  std::vector<std::string> takeNews() override;
};
