// What a hero of the line-up owes to those and to the things that are with him.
#pragma once

#include <array>
#include <set>

#include "ui/tips/line_tip_page.h"

struct TeamPoolDT;

// A short tip after a change of a place in the line-up.
struct FateTripParam {
  static constexpr const char* kPage = "FateTrip";
  std::shared_ptr<TeamPoolDT> m_TeamPoolDT = {};
  std::array<int, 4> m_Pro = {};  // by how much attack, hit points and defences have changed
  int64_t m_Hp = 0;               // stands for that of the hit points
  std::array<int, 4> m_MasterLevel = {};  // by EM_Master, from the first one on
  std::set<int> m_KnownFates = {};        // ids of those that he had before
};

class FateTrip : public LineTipPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

// All his fates, with what they ask for. Opens with an EM_FormationPos.
class FateIntroDetailPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};
