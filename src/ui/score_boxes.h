// Boxes that open one after the other for the points that the player gathers, along a bar that
// fills.
#pragma once

#include <vector>

#include "engine/scene/node.h"
#include "engine/ui/slider.h"
#include "playerdata/score_box.h"

//   <include path="UI/Common/ScoreBoxes" id="Boxes" size="1200 150"/>
//   f_GetObject<ScoreBoxes>("Boxes")->f_Show(pool.f_GetBoxes(), pool.m_iScore(), "{0}积分",
//                                            {this, &DrawPage::f_GetBox});
class ScoreBoxes : public Component {
 public:
  // A tap on a box shows what it holds; what is to be done with one that is open is up to the
  // callback, which gets its place from 0.
  void f_Show(std::vector<ScoreBox> boxes, int score, std::string need, Callback<int> onGet);

  FIELDS(Bar, Boxes, Box)

 private:
  void open(int index);

  Handle<Slider> Bar;
  Handle<Node> Boxes, Box;
  std::vector<ScoreBox> boxes_;
  std::string need_;
  Callback<int> onGet_;
};
