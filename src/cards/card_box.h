// What the page of a hero is opened with.
#pragma once

#include <memory>

#include "cards/card_pool_dt.h"

// The opener waits behind it:
//   UITool::f_GotoPage(*this, CardBox{card, CardBox::OpenType::Bag});
// From the handbook and from a choice of awards, which are windows, the page below them waits too:
//   UITool::f_GotoFromWindow(*this, below, CardBox{card, CardBox::OpenType::handbook});
struct CardBox {
  static constexpr const char* kPage = "CardProperty";

  enum class OpenType { handbook, battleArray, Bag, SelectAward, CardBattlePage };
  enum class BoxType { Intro, Inten, Refine, Awaken, Sky, GetWay, Fate, Artifact };

  std::shared_ptr<CardPoolDT> m_Card;
  OpenType m_oType = OpenType::Bag;
  BoxType m_bType = BoxType::Intro;  // the tab that is seen first
};
