// How many? A number between buttons for -10, -1, +1 and +10, the same for using, selling, buying.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/node.h"
#include "engine/ui/label.h"
#include "framework/engine.h"

// The number that somebody can reach, and what he is told who wants more.
struct CountLimit {
  int most = 0;
  std::string tip = {};  // "{0}" stands for the number; empty = he is told nothing
};

struct CountRange {
  int start = 1;
  int least = 1;
  std::string leastTip = {};            // for who comes down to it; empty = he is told nothing
  std::vector<CountLimit> limits = {};  // the closest one counts
};

//   <include path="UI/Common/CountChooser" id="Count"/>
//
//   f_GetObject<CountChooser>("Count")->f_Start(
//       {.limits = {{left, "今日最多可购买{0}次"}, {payable, "元宝不足，最多可购买{0}次"}}},
//       {this, &BuyPage::OnCount});
class CountChooser : public Component {
 public:
  // Calls back at once with the first number, and then with each new one.
  void f_Start(CountRange range, Callback<int> changed = {});
  int f_Count() const { return count_; }

  void onCreate() override;

  FIELDS(label_)

 private:
  void change(Node& button, const Arg& step);
  void show(int count);

  Handle<Label> label_;
  CountRange range_;
  Callback<int> changed_;
  int count_ = 0;
};
