/*
 * Turns a number of decimal digits into effects around a unit. Each digit has its own effect, made
 * when it is first needed and after that only switched on and off, until f_Destory gives them all
 * back to the resource manager.
 */
#include "battle/units/buf_controll.h"

#include "framework/util/message_box.h"
#include "services/resource_manager.h"

namespace {

constexpr int kFirstEffect = 20001;

}  // namespace

// The lowest digit comes first: 10010 shows effects 1 and 4. kNoBuf needs no case of its own, as
// -99 yields the digits -9, -9, 0, 0, 0, and none of them is 1.
void BufControll::f_UpdateBuf(int value) {
  if (value != kNoBuf) MessageBox::DEBUG("Buf {0}", value);
  for (std::size_t digit = 0; digit < effects_.size(); ++digit, value /= 10)
    show(digit, value % 10 == 1);
}

void BufControll::show(std::size_t digit, bool isOn) {
  Handle<Figure>& effect = effects_[digit];
  if (isOn && !effect) {
    const Handle<Node> made = resources().f_CreateMagic(kFirstEffect + static_cast<int>(digit));
    // The slot stays empty, so the next call with this digit set tries again.
    if (!made) return;
    made->parent(*holder_);
    made->resetPlace();
    effect = made->get<Figure>();
    effect->play("animation", true);
    // An effect made late has missed the earlier f_UpdateDepth calls, hence the remembered depth.
    effect->sortingOrder(depth_);
  }
  if (effect) effect->node().active(isOn);
}

void BufControll::f_UpdateDepth(int depth) {
  depth_ = depth;
  for (const Handle<Figure>& effect : effects_)
    if (effect) effect->sortingOrder(depth);
}

void BufControll::f_Destory() {
  for (const Handle<Figure>& effect : effects_)
    if (effect) resources().f_DestorySD(&effect->node());
}
