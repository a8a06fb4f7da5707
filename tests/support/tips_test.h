// Pages that tell the player something in passing.
#pragma once

#include "engine/ui/label.h"
#include "support/pages_test.h"

namespace test {

template <class Base>
struct WithTips : WithPages<Base> {
  // What has been told since the last time; empty = nothing.
  std::string tip() {
    this->app.turn(0.1);
    const Handle<ccUIBase> tips = this->page("LabelTipPage");
    const Handle<Label> said = tips ? tips->m_Panel()->template getBelow<Label>(false) : nullptr;
    const std::string text = said ? said->text() : "";
    if (tips) tips->node().destroy();
    this->app.turn(1.1);
    return text;
  }
};

}  // namespace test
